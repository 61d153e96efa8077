#include "UI/Screens/Honours/HisHonours.h"

#include <algorithm>
#include <span>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Trophies.h"
#include "Platform/Lists.h"
#include "Season/ContinentalCups.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"

namespace {

int MonthlyAwards(const CareerState& state) {
    const auto& history = state.monthlyAwards.history;
    return static_cast<int>(std::count_if(history.begin(), history.end(),
                                          [](const auto& month) { return month.winner.isPlayer; }));
}

int NationalAwards(const NationalState& national) {
    int awards = 0;
    for (const NationalTournamentRecord& tournament : national.tournamentHistory)
        for (const auto& best : {tournament.bestPlayer, tournament.topScorer})
            awards += best && best->isPlayer;
    return awards;
}

// Each continent has its own.
std::string NationsLeague(const Career& career) {
    const CountryDef* country = GameFlow::HomeCountry(career);
    return NationsLeagueService::Name(country ? country->confederation : Confederation{});
}

// What he was awarded in these seasons takes its places among the others.
template <class Seasons>
std::vector<Honour> Arrange(const Seasons& seasons, const char* SeasonAward::*name,
                            int SeasonAward::*place, std::vector<Honour> honours) {
    for (const SeasonAward& award : kSeasonAwards)
        honours.push_back({award.*place, award.trophy, L::T(award.*name), award.CountIn(seasons)});
    std::erase_if(honours, [](const Honour& honour) { return honour.count < 1; });
    std::stable_sort(honours.begin(), honours.end(),
                     [](const Honour& a, const Honour& b) { return a.place < b.place; });
    return honours;
}

}  // namespace

std::vector<Honour> HonoursOf(const Career& career) {
    const NationalState& national = career.data.national;
    const auto seasons = [&](auto won) {
        int count = 0;
        for (const SeasonRecord& season : career.state.history)
            count += won(season);
        return count;
    };
    int titles = seasons([](const SeasonRecord& season) { return season.Won(ClubTrophy::Title); });
    int cups = seasons([](const SeasonRecord& season) { return season.CupsWon(); });
    const int promotions = seasons([](const SeasonRecord& season) { return season.promoted; });
    if (!career.hero.retired)  // else they stand in his last season
        for (const TrophyWon& won : GameFlow::TrophiesOfSeason(career))
            ++(won.trophy == ClubTrophy::Title ? titles : cups);
    return Arrange(
        career.state.history, &SeasonAward::ofCareer, &SeasonAward::careerPlace,
        {{6, TrophyKind::Player, L::T("игрок месяца"), MonthlyAwards(career.state)},
         {6, TrophyKind::Cup, L::T("чемпион"), titles},
         {6, TrophyKind::Cup, L::T("кубок"), cups},
         {9, TrophyKind::Cup, L::T("повышение"), promotions},
         {9, TrophyKind::Cup, L::T("турнир со сборной"), national.tournamentsWon},
         {9, TrophyKind::Cup, NationsLeague(career), national.nationsLeagueTitles},
         {9, TrophyKind::Player, L::T("личная награда сборной"), NationalAwards(national)}});
}

std::vector<Honour> HonoursOf(const Career& career, const SeasonRecord& season) {
    using enum ClubTrophy;
    const NationalTournamentRecord* summer = career.data.national.SummerBefore(season.season);
    const auto cup = [&](int place, std::string name, std::initializer_list<ClubTrophy> kinds) {
        Honour honour{place, TrophyKind::Cup, std::move(name)};
        for (const TrophyWon& won : season.Trophies()) {
            if (!Contains(kinds, won.trophy)) continue;
            ++honour.count;
            if (won.clubId == season.clubId) continue;
            honour.club = career.World().ClubName(won.clubId);
            honour.winnerId = won.clubId;
        }
        if (honour.count > 1) honour.name = honour.Counted();
        return honour;
    };
    return Arrange(
        std::span(&season, 1), &SeasonAward::ofSeason, &SeasonAward::seasonPlace,
        {{1, TrophyKind::Cup, summer ? L::ToUpperGame(NationsService::NameOf(*summer)) : "",
          summer && summer->won, "", career.state.countryId},
         cup(1, QualificationService::BadgeOf(season.continentalCupId), {ContinentalCup}),
         cup(1, L::T("ЧЕМПИОН"), {Title}),
         cup(4, L::T("КУБОК СТРАНЫ"), {NationalCup}),
         cup(9, L::T("КУБОК ЛИГИ"), {LeagueCup}),
         cup(9, L::T("СУПЕРКУБОК"), {SuperCup, ContinentalSuperCup})});
}

std::string WithoutHonours(const Career& career) {
    return L::T(career.hero.retired ? "Полка пуста — но история прожита."
                                    : "Первые трофеи ещё впереди");
}
