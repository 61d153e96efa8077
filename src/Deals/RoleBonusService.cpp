#include "Deals/RoleBonusService.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Deals/ContractValueService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusText.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "World/ClubFinanceService.h"

namespace RoleBonusService {

// ---- What the club chooses ----

static int PoolCount(ClubPayStyle style, double roll) {
    if (style == ClubPayStyle::BonusHeavy) return 2;
    return style == ClubPayStyle::WageHeavy && roll < 0.5 ? 0 : 1;
}

std::vector<BonusKind> Pick(std::string_view positionId, ClubPayStyle style,
                            const std::string& clubId, int season) {
    constexpr int kCountSalt = 1380928561, kPickSalt = 1380928562;
    const auto all = RoleBonusCatalog::Pool(positionId);
    std::vector<BonusKind> pool(all.begin(), all.end());
    std::vector<BonusKind> kinds = {RoleBonusCatalog::Main(positionId)};
    const int wanted = PoolCount(style, ClubFinanceService::Roll(clubId, season, kCountSalt));
    for (int pick = 0; pick < wanted && !pool.empty(); ++pick) {
        const double roll = ClubFinanceService::Roll(clubId, season, kPickSalt + pick);
        const auto chosen =
            pool.begin() + static_cast<int>(roll * static_cast<double>(pool.size()));
        kinds.push_back(*chosen);
        pool.erase(chosen);
    }
    return kinds;
}

// ---- What it is worth ----

static double SeasonsOf(const ContractOffer& offer) {
    return std::max(1, offer.seasons);
}

// His goals taken back to those of a striker, who is paid for nothing else.
static double TargetValue(const ContractOffer& offer, const PositionDef* position,
                          const BalanceConfig& config) {
    const double output = std::max(0.02, static_cast<double>(position ? position->goalsOutput : 1));
    return static_cast<double>(offer.expGoals) / output * static_cast<double>(offer.goalBonus) *
           SeasonsOf(offer) * (1 + static_cast<double>(config.contractCupOutputShare));
}

void Build(ContractOffer& offer, const PositionDef* position, const std::string& clubId, int season,
           const BalanceConfig& config) {
    if (offer.isLoan) return;
    const std::string_view positionId = position ? std::string_view(position->id) : "";
    const std::vector<BonusKind> kinds = Pick(positionId, offer.payStyle, clubId, season);
    const auto wage = static_cast<double>(std::max<int64_t>(1, offer.wagePerWeek));
    const auto share = [&](BonusKind kind) {
        return static_cast<double>(RoleBonusCatalog::AmountShare(kind)) * wage;
    };
    const bool goalFromPool = kinds.front() != BonusKind::Goal && Contains(kinds, BonusKind::Goal);
    const double goal =
        static_cast<double>(RoleBonusCatalog::GoalShare(positionId, goalFromPool)) * wage;
    const double assist = Contains(kinds, BonusKind::Assist) ? share(BonusKind::Assist) : 0;

    offer.clauses.clear();
    double worth =
        goal * ContractValueService::ItemValue(TalkItem::GoalBonus, 1, offer, config) +
        assist * ContractValueService::ItemValue(TalkItem::AssistBonus, 1, offer, config);
    for (BonusKind kind : kinds) {
        if (kind == BonusKind::Goal || kind == BonusKind::Assist) continue;
        offer.clauses.push_back({kind, 1, RoleBonusCatalog::DefaultThreshold(kind),
                                 RoleBonusCatalog::Rate(positionId, kind)});
        worth += share(kind) * ContractValueService::Expected(offer.clauses.back(), offer, config);
    }
    const double target = TargetValue(offer, position, config);
    const double scale = target > 0 && worth > 1e-9 ? target / worth : 1;
    const auto scaled = [&](double amount) {
        return std::max<int64_t>(1, RoundToInt64(amount * scale));
    };
    offer.goalBonus = scaled(goal);
    if (assist > 0) offer.assistBonus = scaled(assist);
    for (BonusClause& clause : offer.clauses)
        clause.amount = scaled(share(clause.kind));
}

// ---- A match ----

// The goal after which the opponent could no longer draw level was his.
static bool WonByHim(const MatchResult& result) {
    if (result.teamScore <= result.opponentScore) return false;
    int before = 0;
    for (const GoalMark& goal : result.goalMarks)
        if (goal.own && before++ == result.opponentScore) return goal.byPlayer;
    return false;
}

int Hits(const BonusClause& clause, const MatchResult& result) {
    const MatchAxisTally& axis = result.axis;
    const bool played = result.minutes > 0;
    const int least = clause.threshold;
    switch (clause.kind) {
        case BonusKind::WinningGoal:
            return WonByHim(result);
        case BonusKind::Brace:
            return result.playerGoals >= 2;
        case BonusKind::Penalty:
            return std::max(0, result.penaltyGoals);
        case BonusKind::KeyPasses:
            return axis.playmakingWon >= least;
        case BonusKind::GoalAndAssist:
            return result.playerGoals >= 1 && result.playerAssists >= 1;
        case BonusKind::CleanSheet:
            return result.opponentScore == 0 && played && result.minutes >= least;
        case BonusKind::Tackles:
            return axis.tackles + axis.interceptions >= least;
        case BonusKind::Duels:
            return axis.duels >= least;
        case BonusKind::Blocks:
            return axis.blocks >= least;
        case BonusKind::Rating:
            return played && result.rating * 10 >= static_cast<float>(least) - 0.001f;
        default:
            return 0;
    }
}

int64_t MatchMoney(const MatchResult& result, const CareerState& career) {
    int64_t money = 0;
    for (const BonusClause& clause : career.clauses)
        money += clause.amount * Hits(clause, result);
    return money;
}

std::vector<std::string> HitTitles(const MatchResult& result, const CareerState& career) {
    std::vector<std::string> titles;
    for (const BonusClause& clause : career.clauses)
        if (clause.amount > 0) RoleBonusText::AddTitle(titles, clause, Hits(clause, result));
    return titles;
}

}  // namespace RoleBonusService
