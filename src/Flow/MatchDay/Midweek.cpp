#include "Flow/MatchDay/Midweek.h"

#include "Context/GameCalendar.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/LeagueRound.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/EnergyService.h"
#include "Hero/MeetingMemory.h"
#include "Life/LifestyleService.h"
#include "Platform/Lists.h"

namespace GameFlow {

std::string MidweekId(const MatchInPlay& match) {
    return match.cupId.empty() ? std::string(LeagueMidweekId) : match.cupId;
}

static bool CountsNow(const CareerState& state) {
    return state.midweekDoneWeek == state.matchWeek;
}

static void MarkMidweekDone(CareerState& state, const std::string& id) {
    if (!CountsNow(state)) state.midweekDoneCups.clear();
    state.midweekDoneWeek = state.matchWeek;
    if (!Contains(state.midweekDoneCups, id)) state.midweekDoneCups.push_back(id);
}

// Days of rest until the next game; the end of the week gives back the others.
static void Rest(Career& career, bool continental, bool more) {
    CareerState& state = career.state;
    int days = 0;
    if (more || (state.recoveredDays > 0 && MidweekGamesDone(state) > 1))
        days = EnergyService::MidweekBetweenCupsDays;
    else if (state.recoveredDays == 0)
        days = EnergyService::MidweekToWeekendDays;
    if (days == 0) return;
    const auto recovery =
        continental ? EnergyService::ContinentalRecovery : EnergyService::Recovery;
    PlayerState& hero = career.hero;
    const float comfort = LifestyleService::WeeklyEnergyBonus(hero, career.content.lifestyle);
    EnergyService::Add(hero,
                       recovery(hero, career.content.balance, comfort, days, PlayerOrigin(career)));
    state.recoveredDays += days;
}

void EndMidweek(Career& career, const MidweekGame& game) {
    CareerState& state = career.state;
    state.thisWeek.injuredInMatch = false;  // the end of this week counts it already
    MarkMidweekDone(state, game.id);
    const bool more = MidweekGamesAhead(career) > 0;
    Rest(career, game.continental, more);
    WeekMoney money{.bonuses = PayFootball(career, game.matchBonus),
                    .brands = PayEndorsement(career, game.brandBonus)};
    if (!more) {
        CloseMidweek(career);
        money.bonuses += PayFootball(career, TakeBenchPoints(career));
    }
    TellMoney(career, money);
    RefreshSquadRole(career);
}

void CloseMidweek(Career& career) {
    if (!MidweekOpen(career)) return;
    CareerState& state = career.state;
    state.midweekDoneWeek = 0;
    state.midweekDoneCups.clear();
    state.midweekPlayed = state.matchWeek;
    WorldSeason run = WorldRun(career);
    run.onCupRound = [&career](int round) { RecordDemandCupRound(career, round); };
    run.onMissedMatch = [&state](const std::string& opponentId, Goals goals) {
        MeetingMemory::Record(state, opponentId, goals.home, goals.away);
    };
    career.Tell(SeasonCups::ResolveRounds(run));
    PlayLeagueRound(career, SeasonRounds::PlayMidweek,
                    GameCalendar::Midweek(state.season, state.week));
}

}  // namespace GameFlow
