#include "Flow/Club/Rival.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Club/Events.h"
#include "Flow/Names.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryService.h"
#include "Hero/RivalService.h"
#include "Hero/SquadService.h"
#include "Season/PreseasonService.h"
#include "World/WorldRivalService.h"

namespace GameFlow {

WorldRivalService::Hero RivalHero(Career& career) {
    return {career.state, career.World(), career.content.balance, career.hero.positionId,
            career.hero.lastName};
}
void BindWorldRival(Career& career) {
    WorldRivalService::Bind(RivalHero(career));
}

void MeetRival(Career& career, int offset) {
    MeetStranger(career, offset);
    BindWorldRival(career);
    // He has been there before the hero.
    career.state.rival.weeksAtClub = career.content.balance.rivalNewcomerWeeks + 1;
}

void MeetStranger(Career& career, int offset) {
    CareerState& state = career.state;
    SquadService::AssignRival(state, career.World().Strength(state.clubId), HomeNameBank(career),
                              career.random, career.content.balance, career.hero.lastName);
    state.rival.ovrAdjust = offset;
    state.rival.ovr = std::max(1, state.rival.ovr + offset);
}

static std::string MeetNewRival(Career& career, bool isKnown) {
    const RivalState& rival = career.state.rival;
    MeetStranger(career, RivalService::ReplacementOffset(career.state, career.content.balance));
    BindWorldRival(career);
    return isKnown ? L::F("{0} освоился и теперь борется за твоё место.", rival.name)
                   : L::F("На твою позицию пришёл {0} — OVR {1}.", rival.name, rival.ovr);
}

static std::string Recovered(const std::string& name) {
    return L::F("{0} вылечился и снова готов играть.", name);
}

std::string RivalWeek(Career& career, bool playerAvailable) {
    CareerState& state = career.state;
    state.thisWeek.rivalPlayed = true;
    const BalanceConfig& config = career.content.balance;
    const std::string name = state.rival.name;
    const bool isKnown = state.rival.incomingId > 0;  // signed and told when the last one left
    const RivalService::WeekNews news =
        RivalService::Week(state.rival, state.squadRole, playerAvailable, career.random, config);
    RivalService::PracticeWeek(state.rival, career.hero, config);
    PreseasonService::FadeRound(state);
    const bool canStart =
        playerAvailable && !InjuryService::IsInjured(career.hero) &&
        CareerProgression::SuspensionFor(career.hero, MatchCompetition::League) < 1;
    std::string line;
    if (news.injuredForWeeks > 0)
        line = L::F(canStart ? "{0} травмирован — вне игры {1}. Место в старте твоё."
                             : "{0} травмирован — вне игры {1}.",
                    name, Plural::Weeks(news.injuredForWeeks));
    else if (news.recovered)
        line = Recovered(name);
    else if (news.replacementDue)
        line = MeetNewRival(career, isKnown);
    if (!isKnown || !news.replacementDue)
        RaiseDirectedEvent(career, RivalService::DirectedEventId(news));
    return line;
}

void RestRival(Career& career) {
    CareerState& state = career.state;
    if (!std::exchange(state.thisWeek.rivalPlayed, false) && RivalService::Rest(state.rival))
        career.Tell(LineKind::Week, Recovered(state.rival.name));
}

}  // namespace GameFlow
