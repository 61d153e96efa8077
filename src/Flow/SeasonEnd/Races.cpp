// The races that a season decides, and what each of them tells the hero.
#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Awards.h"
#include "Honours/AwardBarService.h"
#include "Honours/AwardCalendar.h"
#include "Honours/AwardRaceService.h"
#include "Honours/SeasonScoreService.h"
#include "Honours/WorldAwards.h"
#include "Platform/Lists.h"
#include "World/ScorerService.h"
#include "World/WorldPlayersService.h"
#include "World/WorldStatsService.h"

namespace GameFlow {

namespace {

using SeasonScoreService::Line;
using SeasonScoreService::RoleProfiles;
using SeasonScoreService::Trophies;

float GoldenShoeWeight(const CountryDef& country) {
    const int rank = country.accessRank;
    return rank < 1 || rank > 22 ? 1.0f : rank <= 5 ? 2.0f : 1.5f;
}

class AwardRaces {
public:
    AwardRaces(Career& career, const LeagueState& division, SeasonRecord& record)
        : career(career),
          division(division),
          record(record),
          config(career.content.balance),
          ctx(career.World()),
          season(career.hero.seasonTotals),
          totals(career.hero.LeagueTotals()),
          divisionName(ctx.DivisionName(division.leagueId)),
          clubMatches(AwardBarService::ClubLeagueMatches(division, record.clubId)),
          inRace(PlayedEnough(totals)),
          inWorldRace(PlayedEnough(season)) {}

    SeasonAwards Decide() {
        DecideScorers();
        RankPlayers();
        ExplainBar();
        DecideBest();
        DecideGoldenBall();
        DecideOthers();
        WorldPlayersService::CountAwards(career.data.world, Counted());
        return std::move(awards);
    }

private:
    bool PlayedEnough(const CareerTotals& played) const {
        return AwardBarService::PlayedEnough(played.matches, clubMatches, config);
    }
    void Won(bool& flag, int reputation, std::string text) {
        flag = true;
        career.state.reputationLegacy += reputation;
        awards.lines.push_back({LineKind::Event, LineTone::Good, std::move(text)});
    }
    void Told(std::string text, int playerId = 0) {
        awards.lines.push_back({LineKind::Event, LineTone::Plain, std::move(text), playerId});
    }
    void Better(std::string text, int playerId = 0) {
        awards.others.push_back(text);
        Told(std::move(text), playerId);
    }

    // ---- Goals and assists ----

    static std::string IfLevel(int best, int own) {
        return own == best && own > 0 ? " " + L::T("При равных цифрах приз отдали ему.") : "";
    }

    void DecideScorers() {
        WorldState& world = career.data.world;
        const auto scorers = ScorerService::TopScorers(world, division, AwardRaceService::Places);
        const auto assists = ScorerService::TopAssists(world, division, AwardRaceService::Places);
        AwardCandidate hero{career.hero.FullName(), record.clubId, totals.goals, totals.assists};
        hero.isPlayer = true;
        awards.scorerRace = AwardRaceService::Scorers(scorers, hero, &AwardCandidate::goals,
                                                      AwardRaceService::Places);
        awards.assistRace = AwardRaceService::Scorers(assists, hero, &AwardCandidate::assists,
                                                      AwardRaceService::Places);
        const ScorerState none{L::T("никто"), {}};
        const ScorerState& scorer = scorers.empty() ? none : *scorers[0];
        if (inRace && totals.goals > scorer.goals)
            Won(record.goldenBoot, config.reputationGoldenBootBonus,
                L::F("Золотая бутса твоя: {0}!", Plural::Goals(totals.goals)));
        else
            Told(L::F("Лучший бомбардир: {0} — {1} (у тебя {2}).", scorer.name, scorer.goals,
                      totals.goals) +
                     IfLevel(scorer.goals, totals.goals),
                 scorer.id);
        const ScorerState& helper = assists.empty() ? none : *assists[0];
        if (inRace && totals.assists > helper.assists)
            Won(record.assistCrown, config.reputationAssistCrownBonus,
                L::F("Лучший ассистент дивизиона — ты: {0}.", Plural::Assists(totals.assists)));
        else
            Told(L::F("Лучший ассистент: {0} — {1} (у тебя {2}).", helper.name, helper.assists,
                      totals.assists) +
                     IfLevel(helper.assists, totals.assists),
                 helper.id);
    }

    // ---- The best ----

    SeasonScoreService::Season Judged(const CareerTotals& played) const {
        SeasonScoreService::Season judged;
        judged.name = career.hero.FullName();
        judged.clubId = record.clubId;
        // He may have left the team since, or have come to it later.
        const auto* summer = career.data.national.SummerBefore(record.season);
        if (summer && summer->won) judged.countryId = career.state.countryId;
        judged.goals = played.goals;
        judged.assists = played.assists;
        judged.averageRating = played.AverageRating();
        judged.position = SeasonScoreService::PositionProfile::Of(PlayerPosition(career));
        judged.isPlayer = true;
        return judged;
    }

    static int PlaceIn(const std::vector<Line>& race) {
        const Line* hero = FirstOf(race, [](const Line& line) { return line.isPlayer; });
        return hero ? 1 + static_cast<int>(hero - race.data()) : 0;
    }

    void RankPlayers() {
        const Trophies trophies = Trophies::Collect(career.data.world);
        const RoleProfiles positions(career.content.positions);
        const SeasonScoreService::Season here = Judged(totals), anywhere = Judged(season);
        leagueRace = SeasonScoreService::Ranking({{division.leagueId}, &here}, ctx, trophies,
                                                 positions, config);
        worldRace =
            SeasonScoreService::Ranking({SeasonScoreService::BallonDorScope(ctx, config), &anywhere,
                                         WorldPlayersService::MaxBallonDorAge, true},
                                        ctx, trophies, positions, config);
        LeaveOutRival();
        wouldBeBest = PlaceIn(leagueRace) == 1;
        const auto isHero = [](const Line& line) { return line.isPlayer; };
        if (!inRace) std::erase_if(leagueRace, isHero);
        if (!inWorldRace) std::erase_if(worldRace, isHero);
    }

    // A champion's men are all rated alike, but his rival plays only when he doesn't.
    void LeaveOutRival() {
        const int played =
            WorldStatsService::MatchesOfRival(career.data, StatScope::League, clubMatches);
        const int rivalId = career.state.rival.playerId;
        if (rivalId < 1 || AwardBarService::PlayedEnough(played, clubMatches, config)) return;
        for (std::vector<Line>* race : {&leagueRace, &worldRace})
            std::erase_if(*race, [rivalId](const Line& line) { return line.playerId == rivalId; });
    }

    void ExplainBar() {
        if (inRace || clubMatches < 1) return;
        if (wouldBeBest || AwardBarService::LedButBenched(career.data.world, division, career.hero))
            Better(
                L::F("Цифры лучшие в дивизионе, но на приз нужно сыграть {0} лиги из {1} — у тебя "
                     "{2}.",
                     Plural::Matches(AwardBarService::MatchesNeeded(clubMatches, config)),
                     clubMatches, totals.matches));
    }

    void DecideBest() {
        const int place = PlaceIn(leagueRace);
        record.leaguePlayerOfSeason = place == 1;
        record.divisionPlace = place;
        awards.leagueRace = AwardRaceService::Take(leagueRace, AwardRaceService::Places);
        awards.defenderRace = AwardRaceService::Defenders(leagueRace, AwardRaceService::Places);
        if (place == 1 || leagueRace.empty()) return;
        constexpr int kWorthTelling = 20;
        const Line& best = leagueRace[0];
        const std::string club = ctx.ClubName(best.clubId);
        Better(place < 1 || place > kWorthTelling
                   ? L::F("{0}: игрок сезона — {1} («{2}»).", divisionName, best.name, club)
                   : L::F("{0}: игрок сезона — {1} («{2}»). Ты в этой гонке {3}-й.", divisionName,
                          best.name, club, place),
               best.playerId);
    }

    // Whoever is the world's best needs no smaller words.
    void DecideGoldenBall() {
        record.worldPlace = PlaceIn(worldRace);
        record.worldRaceSize = static_cast<int>(worldRace.size());
        record.ballonDorTop = AwardRaceService::Take(worldRace, AwardRaceService::Places);
        record.ballonDorCeremonyDay = GameCalendar::ToDay(
            AwardCalendar::BallonDorDate(SeasonService::Year(record.season + 1)));
        if (record.worldPlace == 1)
            return Won(record.ballonDor, config.reputationBallonDorBonus,
                       L::T("ЗОЛОТОЙ МЯЧ — ты лучший игрок мира в этом сезоне!"));
        if (record.leaguePlayerOfSeason)
            Won(record.leaguePlayerOfSeason, config.reputationPlayerOfSeasonBonus,
                L::F("{0}: игрок сезона — ты.", divisionName));
        if (worldRace.empty()) return;
        const Line& best = worldRace[0];
        Told(L::F("Золотой мяч в этом году получает {0} («{1}»).", best.name,
                  ctx.ClubName(best.clubId)),
             best.playerId);
    }

    // ---- Others ----

    // Goals in a strong league count for more.
    bool WinsEuropeanShoe() const {
        const auto inEurope = [&](const LeagueState& league) {
            const CountryDef* country =
                SeasonService::CountryOfTopDivision(*ctx.def, league.leagueId);
            return country && country->confederation == Confederation::Uefa ? country : nullptr;
        };
        const CountryDef* home = inEurope(division);
        if (!inRace || !home) return false;
        float best = 0;
        for (const LeagueState& other : career.data.world.divisions) {
            const CountryDef* country = inEurope(other);
            if (!country) continue;
            const auto top = ScorerService::TopScorers(career.data.world, other, 1);
            if (!top.empty())
                best =
                    std::max(best, GoldenShoeWeight(*country) * static_cast<float>(top[0]->goals));
        }
        return GoldenShoeWeight(*home) * static_cast<float>(totals.goals) > best;
    }

    bool IsYoungPlayerOfYear() const {
        return career.hero.ageYears <= config.youngPlayerMaxAge &&
               season.matches >= config.seasonMinMatches &&
               record.AverageRating() >= config.youngPlayerMinRating &&
               season.goals + season.assists >= config.youngPlayerMinContribution;
    }

    void DecideOthers() {
        if (WinsEuropeanShoe())
            Won(record.europeanShoe, config.reputationEuropeanShoeBonus,
                L::F("Золотая бутса Европы твоя: {0} в сильной лиге.",
                     Plural::Goals(totals.goals)));
        if (IsYoungPlayerOfYear())
            Won(record.youngPlayer, config.reputationYoungPlayerBonus,
                L::F("Лучший молодой игрок ({0}) — это ты.", career.hero.ageYears));
        const Line* defender = SeasonScoreService::BestDefender(leagueRace);
        if (defender && defender->isPlayer)
            Won(record.defenderOfSeason, config.reputationAssistCrownBonus,
                L::F("{0}: лучший защитник — ты.", divisionName));
        else if (defender && !defender->name.empty())
            Better(L::F("Лучшим защитником дивизиона признан {0}.", defender->name),
                   defender->playerId);
        const std::vector<Line> team = SeasonScoreService::TeamOfSeason(worldRace);
        record.seasonTeam = AwardRaceService::Take(team, team.size());
        record.teamOfSeason = PlaceIn(team) > 0;
        if (record.teamOfSeason) career.state.reputationLegacy += config.reputationSeasonTeamBonus;
    }

    // What the world's players will be remembered for.
    WorldPlayersService::SeasonAwards Counted() {
        topDivisions = WorldPlayersService::TopDivisionIds(ctx);
        return {&topDivisions, leagueRace.empty() ? nullptr : &leagueRace[0], &worldRace,
                record.goldenBoot ? division.leagueId : std::string()};
    }

    Career& career;
    const LeagueState& division;
    SeasonRecord& record;
    const BalanceConfig& config;
    const WorldContext ctx;
    const CareerTotals season;  // wherever he played it
    const CareerTotals totals;  // in this division
    const std::string divisionName;
    const int clubMatches;
    const bool inRace, inWorldRace;  // who hardly played wins nothing

    bool wouldBeBest = false;
    std::vector<Line> leagueRace, worldRace;
    std::vector<std::string> topDivisions;
    SeasonAwards awards;
};

}  // namespace

SeasonAwards ResolveAwards(Career& career, const LeagueState& division, SeasonRecord& record) {
    return AwardRaces(career, division, record).Decide();
}

}  // namespace GameFlow
