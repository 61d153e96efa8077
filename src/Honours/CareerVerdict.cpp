#include "Honours/CareerVerdict.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace CareerVerdict {

Tally Collect(const PlayerState& player, const CareerState& career, const NationalState& national) {
    static constexpr std::pair<ClubTrophy, int Tally::*> kTrophies[] = {
        {ClubTrophy::Title, &Tally::titles},
        {ClubTrophy::NationalCup, &Tally::nationalCups},
        {ClubTrophy::ContinentalCup, &Tally::continentalCups},
        {ClubTrophy::LeagueCup, &Tally::leagueCups},
        {ClubTrophy::SuperCup, &Tally::superCups},
        {ClubTrophy::ContinentalSuperCup, &Tally::superCups},
    };
    Tally tally;
    tally.matches = player.totals.matches;
    tally.caps = national.caps;
    tally.withCountry = national.tournamentsWon + national.nationsLeagueTitles;
    tally.reputation = player.reputation;
    tally.challengeMedal = career.challengeMedal;
    for (const SeasonRecord& season : career.history) {
        tally.ballonDors += season.ballonDor;
        tally.promotions += season.promoted;
        for (const auto& [trophy, count] : kTrophies)
            tally.*count += season.Won(trophy);
        tally.reputation = std::max(tally.reputation, season.reputation);
        const int place = season.worldPlace;
        if (place < 1) continue;
        tally.topThree += place <= 3;
        if (tally.bestWorldPlace == 0 || place < tally.bestWorldPlace) tally.bestWorldPlace = place;
    }
    return tally;
}

static Result Make(CareerRank rank, std::string reason) {
    return {rank, TitleOf(rank, 0), std::move(reason)};
}

// Of a man who has won no title, national or continental cup with his clubs.
static std::string_view OfProfessional(const Tally& tally) {
    if (tally.withCountry > 0) return "{0} за карьеру. Главный трофей пришёл со сборной.";
    return tally.Trophies() > 0 || tally.challengeMedal > 0
               ? "{0} за карьеру. Трофеи не самые громкие, зато свои."
               : "{0} за карьеру. Трофеев нет, но и работы хватило.";
}

Result Of(const Tally& tally) {
    using enum CareerRank;
    if (tally.ballonDors == 1)
        return Make(Legend, L::T("Золотой мяч — один раз в жизни, и он твой."));
    if (tally.ballonDors > 1)
        return Make(Legend, L::F("Золотых мячей {0}. Спорить не с кем.", tally.ballonDors));
    if (tally.topThree == 2 && tally.continentalCups > 0)
        return Make(Legend, L::T("Дважды в тройке лучших мира и континентальный кубок на полке."));
    if (tally.topThree > 2 && tally.continentalCups > 0)
        return Make(Legend,
                    L::F("Сезонов в тройке лучших мира: {0}, и континентальный кубок на полке.",
                         tally.topThree));
    if (tally.continentalCups == 1)
        return Make(Star, L::T("Континентальный кубок — из тех вечеров, которые помнят все."));
    if (tally.continentalCups > 1)
        return Make(Star, L::F("Континентальных кубков на полке: {0}. Такие вечера помнят все.",
                               tally.continentalCups));
    if (tally.titles > 0 && tally.reputation >= StarReputation)
        return Make(Star, L::F("Чемпионства: {0}, и твоё имя знали далеко за пределами лиги.",
                               tally.titles));
    if (tally.topThree > 0)
        return Make(Star, L::F("Ты поднимался до {0}-го места в мире.", tally.bestWorldPlace));
    if (tally.titles > 0)
        return Make(NationalName, L::F("Чемпионства: {0}. Дома тебя не забудут.", tally.titles));
    if (tally.nationalCups > 0)
        return Make(NationalName,
                    L::F("Кубки страны: {0}. Дома тебя не забудут.", tally.nationalCups));
    if (tally.caps >= NationalCaps)
        return Make(NationalName, L::F("{0} за сборную — это и есть имя в своей стране.",
                                       Plural::Matches(tally.caps)));
    if (tally.matches >= ProfessionalMatches)
        return Make(Professional, L::F(OfProfessional(tally), Plural::Matches(tally.matches)));
    if (tally.challengeMedal > 0)
        return {Unfulfilled, TitleOf(Unfulfilled, tally.challengeMedal),
                L::T("Взялся за одно дело и довёл его до конца.")};
    if (tally.matches > 0)
        return Make(Unfulfilled,
                    L::F("{0} — на большее не хватило.", Plural::Matches(tally.matches)));
    return Make(Unfulfilled, L::T("Настоящей карьеры не вышло."));
}

std::string TitleOf(CareerRank rank, int challengeMedal) {
    switch (rank) {
        case CareerRank::Legend:
            return L::T("Легенда мирового футбола");
        case CareerRank::Star:
            return L::T("Звезда своего времени");
        case CareerRank::NationalName:
            return L::T("Имя в своей стране");
        case CareerRank::Professional:
            return L::T("Крепкий профессионал");
        default:
            return L::T(challengeMedal > 0 ? "Своего добился" : "Не сложилось");
    }
}

}  // namespace CareerVerdict
