#include "Flow/MatchInPlay.h"

#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Season/LeagueService.h"

namespace GameFlow {

ScoreSheet SheetOf(Career& career, const MatchInPlay& match) {
    const std::string& own = career.state.clubId;
    if (match.League()) {
        LeagueState* table = PlayerDivision(career);
        return {{.table = table, .fixture = LeagueService::PlayerFixture(*table, own)}};
    }
    CupState* cup = match.cupId.empty() ? nullptr : career.data.world.FindCup(match.cupId);
    return cup ? ScoreSheet{CupService::MatchOf(*cup, own), cup} : ScoreSheet();
}

MatchCompetition CompetitionOf(CupKind kind) {
    switch (kind) {
        case CupKind::ContinentalSuper:
            return MatchCompetition::ContinentalSuperCup;
        case CupKind::Continental:
            return MatchCompetition::Continental;
        case CupKind::National:
            return MatchCompetition::DomesticCup;
        case CupKind::Super:
            return MatchCompetition::SuperCup;
        case CupKind::League:
            break;
    }
    return MatchCompetition::LeagueCup;
}

}  // namespace GameFlow
