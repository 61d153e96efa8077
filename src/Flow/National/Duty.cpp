#include "Flow/National/Duty.h"

#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Status.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/TelemetryEvents.h"
#include "Flow/Week/EndWeek.h"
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

std::shared_ptr<MatchSetup> NationalSetup(Career& career, const MatchInPlay& match) {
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

void LaunchNational(Career& career, MatchInPlay match, std::shared_ptr<MatchSetup> setup,
                    bool knockout, NationalFinish finished) {
    if (!career.view) return;
    Random random = MatchRandom(career, match.opponentId);
    setup->seed = random.Next();
    ChooseNationalRole(career, match, *setup, knockout, random);
    match.strengthGap = setup->opponentStrength - setup->teamStrength;
    match.greatDay = setup->greatDay;
    IssueMatchTasks(*setup, {});
    TelemetryEvents::MatchStarted(career, match);
    PlayMatch(career, std::move(setup), [&career, match, finished](const MatchResult& result) {
        EndMatch(career);
        finished(match, result);
    });
}

// ---- The end of the day ----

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
    career.Tell(LineKind::Event, CheckAchievements(career), LineTone::Good);
    career.ShowReport();
    career.Save();
    ShowCareer(career);
}

void ComeHome(Career& career) {
    EndWeek(career, {.matchBonus = career.content.balance.nationalAppearanceFee,
                     .playsClubFootball = false,
                     .nationalTrip = true});
}

}  // namespace GameFlow
