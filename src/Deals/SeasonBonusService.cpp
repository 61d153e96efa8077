#include "Deals/SeasonBonusService.h"

#include <algorithm>
#include <utility>

#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusService.h"
#include "Deals/RoleBonusText.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Records/Career.h"

namespace SeasonBonusService {

void ResetForContract(CareerState& career, bool sameClub, bool inWinter) {
    career.contractStarts = career.contractCaps = 0;
    career.startsRaisePaid = career.capsRaisePaid = false;
    if (sameClub) return;
    career.seasonTargetHits = 0;
    career.seasonBonusSkip = inWinter;
}

static const BonusClause* Find(const CareerState& career, BonusKind kind) {
    return FirstOf(career.clauses, [&](const BonusClause& clause) {
        return clause.kind == kind && clause.amount >= 1;
    });
}

// ---- Match by match ----

// What his position is paid for first.
static int MainHits(const MatchResult& result, std::string_view positionId) {
    const BonusKind main = RoleBonusCatalog::Main(positionId);
    if (main == BonusKind::Goal) return std::max(0, result.playerGoals);
    if (main == BonusKind::Assist) return std::max(0, result.playerAssists);
    return RoleBonusService::Hits({main, 0, RoleBonusCatalog::DefaultThreshold(main)}, result);
}

static std::string CountTowardsRaise(CareerState& career, BonusKind kind, int& count, bool& paid) {
    const BonusClause* clause = Find(career, kind);
    if (!clause || ++count < clause->threshold || std::exchange(paid, true)) return {};
    career.wagePerWeek += clause->amount;
    return RoleBonusText::RaiseLine(*clause);
}

std::string CountMatch(CareerState& career, const MatchResult& result, bool startedInLeague,
                       std::string_view positionId) {
    if (result.minutes < 1) return {};
    // A contract that is signed on the way may ask for it.
    career.seasonTargetHits += MainHits(result, positionId);
    return startedInLeague ? CountTowardsRaise(career, BonusKind::StartsRaise,
                                               career.contractStarts, career.startsRaisePaid)
                           : std::string();
}

std::string CountCap(CareerState& career) {
    return CountTowardsRaise(career, BonusKind::CapsRaise, career.contractCaps,
                             career.capsRaisePaid);
}

// ---- The season is over ----

static bool Earned(const BonusClause& clause, const Season& season, int targetHits) {
    switch (clause.kind) {
        case BonusKind::Survival:
            return !season.relegated;
        case BonusKind::Europe:
            return season.continental;
        case BonusKind::Place:
            return season.place >= 1 && season.place <= clause.threshold;
        case BonusKind::SeasonTarget:
            return targetHits >= clause.threshold;
        default:
            return false;
    }
}

int64_t SeasonMoney(CareerState& career, const Season& season, std::vector<std::string>& titles) {
    const int targetHits = std::exchange(career.seasonTargetHits, 0);
    if (std::exchange(career.seasonBonusSkip, false)) return 0;
    int64_t money = 0;
    for (const BonusClause& clause : career.clauses) {
        if (clause.amount < 1 || !Earned(clause, season, targetHits)) continue;
        money += clause.amount;
        titles.push_back(RoleBonusText::Title(clause, season.inEurope));
    }
    return money;
}

}  // namespace SeasonBonusService
