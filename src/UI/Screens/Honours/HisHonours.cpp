#include "UI/Screens/Honours/HisHonours.h"

#include <algorithm>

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

}  // namespace

std::vector<Honour> HonoursOf(const Career& career) {
    const NationalState& national = career.data.national;
    const auto seasons = [&](auto won) {
        int count = 0;
        for (const SeasonRecord& season : career.state.history)
            count += won(season);
        return count;
    };
    const auto flag = [&](bool SeasonRecord::*won) {
        return seasons([won](const SeasonRecord& season) { return season.*won; });
    };
    int titles = seasons([](const SeasonRecord& season) { return season.Won(ClubTrophy::Title); });
    int cups = seasons([](const SeasonRecord& season) { return season.CupsWon(); });
    if (!career.hero.retired)  // else they stand in his last season
        for (const TrophyWon& won : GameFlow::TrophiesOfSeason(career))
            ++(won.trophy == ClubTrophy::Title ? titles : cups);
    std::vector<Honour> honours = {
        {TrophyKind::GoldenBall, L::T("Золотой мяч"), flag(&SeasonRecord::ballonDor)},
        {TrophyKind::Player, L::T("игрок сезона"), flag(&SeasonRecord::leaguePlayerOfSeason)},
        {TrophyKind::GoldenBoot, L::T("золотая бутса Европы"), flag(&SeasonRecord::europeanShoe)},
        {TrophyKind::YoungPlayer, L::T("лучший молодой"), flag(&SeasonRecord::youngPlayer)},
        {TrophyKind::Defender, L::T("лучший защитник"), flag(&SeasonRecord::defenderOfSeason)},
        {TrophyKind::SeasonTeam, L::T("сборная сезона"), flag(&SeasonRecord::teamOfSeason)},
        {TrophyKind::Player, L::T("игрок месяца"), MonthlyAwards(career.state)},
        {TrophyKind::Cup, L::T("чемпион"), titles},
        {TrophyKind::Cup, L::T("кубок"), cups},
        {TrophyKind::GoldenBoot, L::T("золотая бутса"), flag(&SeasonRecord::goldenBoot)},
        {TrophyKind::Playmaker, L::T("лучший ассистент"), flag(&SeasonRecord::assistCrown)},
        {TrophyKind::Cup, L::T("повышение"), flag(&SeasonRecord::promoted)},
        {TrophyKind::Cup, L::T("турнир со сборной"), national.tournamentsWon},
        {TrophyKind::Cup, NationsLeague(career), national.nationsLeagueTitles},
        {TrophyKind::Player, L::T("личная награда сборной"), NationalAwards(national)},
    };
    std::erase_if(honours, [](const Honour& honour) { return honour.count < 1; });
    return honours;
}

std::vector<Honour> HonoursOf(const Career& career, const SeasonRecord& season) {
    using enum ClubTrophy;
    const NationalTournamentRecord* summer = career.data.national.SummerBefore(season.season);
    const auto cup = [&](std::string name, std::initializer_list<ClubTrophy> kinds) {
        Honour honour{TrophyKind::Cup, std::move(name)};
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
    std::vector<Honour> honours = {
        {TrophyKind::GoldenBall, L::T("ЗОЛОТОЙ МЯЧ"), season.ballonDor},
        {TrophyKind::Cup,
         summer ? L::ToUpperGame(NationsService::NameOf(*summer)) : "",
         summer && summer->won,
         {},
         career.state.countryId},
        cup(QualificationService::BadgeOf(season.continentalCupId), {ContinentalCup}),
        cup(L::T("ЧЕМПИОН"), {Title}),
        {TrophyKind::GoldenBoot, L::T("БУТСА ЕВРОПЫ"), season.europeanShoe},
        {TrophyKind::Player, L::T("ИГРОК СЕЗОНА"), season.leaguePlayerOfSeason},
        cup(L::T("КУБОК СТРАНЫ"), {NationalCup}),
        {TrophyKind::GoldenBoot, L::T("ЗОЛОТАЯ БУТСА"), season.goldenBoot},
        {TrophyKind::Defender, L::T("ЛУЧШИЙ ЗАЩИТНИК"), season.defenderOfSeason},
        {TrophyKind::Playmaker, L::T("АССИСТЕНТ"), season.assistCrown},
        {TrophyKind::YoungPlayer, L::T("МОЛОДОЙ ГОДА"), season.youngPlayer},
        cup(L::T("КУБОК ЛИГИ"), {LeagueCup}),
        cup(L::T("СУПЕРКУБОК"), {SuperCup, ContinentalSuperCup}),
        {TrophyKind::SeasonTeam, L::T("СБОРНАЯ СЕЗОНА"), season.teamOfSeason},
    };
    std::erase_if(honours, [](const Honour& honour) { return honour.count < 1; });
    return honours;
}

std::string WithoutHonours(const Career& career) {
    return L::T(career.hero.retired ? "Полка пуста — но история прожита."
                                    : "Первые трофеи ещё впереди");
}
