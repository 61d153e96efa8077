#include "Flow/MatchDay/ForCountry.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Results.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Status.h"
#include "Flow/TelemetryEvents.h"
#include "Hero/EnergyService.h"
#include "Life/LifestyleService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "World/NationalSquadService.h"
#include "World/ScorerService.h"

namespace GameFlow {

// ---- Before it ----

static std::vector<MatchScorer> ScorersOf(const Career& career, const std::string& countryId) {
    std::vector<MatchScorer> scorers;
    for (const ScorerState* player : NationalSquadService::SquadOf(career.data.world, countryId))
        if (player)
            scorers.push_back({player->name, ScorerService::GoalShareOf(player->share),
                               ScorerService::AssistShareOf(player->share)});
    return scorers;
}

std::shared_ptr<MatchSetup> MakeNationalSetup(Career& career, const MatchInPlay& match) {
    auto setup = std::make_shared<MatchSetup>();
    SetHero(career, match, *setup);
    constexpr float kHostBonus = 0;  // a country is as strong abroad as at home
    SetSides(career.World(), {career.state.countryId, match.opponentId, match.home, match.neutral},
             kHostBonus, *setup);
    setup->teamScorers = ScorersOf(career, career.state.countryId);
    setup->opponentScorers = ScorersOf(career, match.opponentId);
    setup->independentScorerRandom = true;
    return setup;
}

void SetUpNationalMatch(Career& career, MatchInPlay& match,
                        const std::shared_ptr<MatchSetup>& setup, bool knockout) {
    Random random = MatchRandom(career, match.opponentId);
    setup->seed = random.Next();
    ChooseNationalRole(career, match, *setup, knockout, random);
    match.strengthGap = setup->opponentStrength - setup->teamStrength;
    match.greatDay = setup->greatDay;
    match.setup = setup;
    IssueMatchTasks(*setup, {});
    TelemetryEvents::MatchStarted(career, match);
}

// ---- The end of the day ----

void TellNationalScore(Career& career, const std::string& title, const std::string& opponentId,
                       const MatchResult& result, const std::string& decided) {
    career.Tell(LineKind::National,
                L::F(decided.empty() ? "{0}, соперник — {1}: {2} {3}:{4}, рейтинг {5:F1}."
                                     : "{0}, соперник — {1}: {2} {3}:{4}{6}, рейтинг {5:F1}.",
                     title, career.World().ClubName(opponentId), OutcomeWord(result),
                     result.teamScore, result.opponentScore, result.rating, decided));
}

void StayInCamp(Career& career, bool played) {
    constexpr int kDays = 3;
    PlayerState& hero = career.hero;
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    if (state.recoveredDays == 0) {
        const float comfort = LifestyleService::WeeklyEnergyBonus(hero, career.content.lifestyle);
        EnergyService::Add(
            hero, EnergyService::CampRecovery(hero, config, comfort, kDays, PlayerOrigin(career)));
        state.recoveredDays = kDays;
    }
    if (played) TellMoney(career, {.bonuses = PayFootball(career, config.nationalAppearanceFee)});
}

WeekEnd ComeHome(const Career& career, bool played) {
    return {.matchBonus = played ? career.content.balance.nationalAppearanceFee : 0,
            .playsClubFootball = false,
            .nationalTrip = true};
}

}  // namespace GameFlow
