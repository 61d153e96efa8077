#include "Players/LifePlayer.h"

#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/Names.h"
#include "Flow/Week/Consumables.h"
#include "Hero/Closeness.h"
#include "Life/ConsumableService.h"
#include "Life/FreeEvening.h"
#include "Life/FreeTimeService.h"
#include "Life/HomeService.h"
#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeContext.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Life/SavingsGoalService.h"

namespace {

using Pool = LifestyleService::Pool;
constexpr LifestyleCategory kPossessions[] = {LifestyleCategory::Housing, LifestyleCategory::Car};

// ---- Evenings ----

// Every other story ends the other way.
bool GoOnWithStory(Career& career) {
    const LifeStoryDef* story =
        LifeStoryDirector::Visible(career.hero, career.state, career.content.tales);
    if (!story) return false;
    const LifeStoryState* state = LifeStoryService::State(career.state, story->number);
    return LifeStoryService::Choose(career.hero, career.state, career.content.balance, *story,
                                    state ? state->step : 0, story->number % 2);
}

void SpendEvening(Career& career) {
    constexpr float kTired = 0.5f;
    const BalanceConfig& config = career.content.balance;
    if (FreeTimeService::Used(career.state)) return;
    const auto offer = FreeTimeService::Offer(career.hero, career.state, config);
    const bool rests = career.hero.energy < kTired || offer.size() < 2;
    if (!rests && GoOnWithStory(career)) return;
    FreeTimeService::Take(rests ? offer[0] : offer[1], career.hero, career.state, config);
}

void AnswerMoment(Career& career) {
    const LifeMomentDef* moment = LifeMomentService::Active(career.state, career.content.tales);
    if (!moment) return;
    const int wish = career.state.season % 2;
    for (const int choice : {wish, 1 - wish})
        if (!LifeMomentService::Choose(career.hero, career.state, career.content.balance, *moment,
                                       choice, GameFlow::HomeNameBank(career))
                 .told.empty())
            return;
}

// ---- Money ----

// What he could spend and still be paid up for half a year.
int64_t Spare(const Career& career) {
    constexpr int64_t kWeeks = 26;
    return career.hero.money - kWeeks * LifestyleService::WeeklyOutgo(
                                            career.hero, career.content.lifestyle, career.state);
}

void FollowProjects(Career& career) {
    const LifeContext life = GameFlow::LifeOf(career);
    for (const LifeProjectDef& project : life.tales.projects) {
        const LifestyleItemDef* item = LifestyleService::Find(life.pool, project.itemId);
        if (!item || item->price * 4 < Spare(career)) LifeProjectService::Start(life, project);
        if (!LifeProjectService::IsReady(life, project)) continue;
        const int step = LifeProjectService::State(life.career, project)->step;
        LifeProjectService::Advance(life, {project, step, step == 2});
    }
}

// He sells what he lived with before, and doesn't pay for two.
void MoveIn(Career& career, const LifestyleItemDef& item) {
    const LifeContext life = GameFlow::LifeOf(career);
    const auto* before = LifestyleService::Active(life.player, life.pool, item.category);
    if (LifestyleService::TryBuy(life, item, true) && before) LifestyleService::Sell(life, *before);
}

// The next home or car that his income carries.
const LifestyleItemDef* NextWish(const Career& career) {
    constexpr int64_t kSavingWeeks = 60, kUpkeepShare = 8;
    const Pool& pool = career.content.lifestyle;
    const int64_t surplus = GameFlow::WeeklySurplus(career);
    const LifestyleItemDef* wish = nullptr;
    for (const LifestyleItemDef& item : pool) {
        if (!LifestyleKinds::IsPossession(item.category)) continue;
        const auto* now = LifestyleService::Active(career.hero, pool, item.category);
        if ((!now || item.price > now->price) && item.minReputation <= career.hero.reputation &&
            item.price < Spare(career) + surplus * kSavingWeeks &&
            item.weeklyUpkeep * kUpkeepShare < surplus && (!wish || item.price > wish->price))
            wish = &item;
    }
    return wish;
}

void Save(Career& career) {
    CareerState& state = career.state;
    if (!SavingsGoalService::Active(state))
        if (const LifestyleItemDef* wish = NextWish(career))
            SavingsGoalService::SetItem(state, *wish, GameFlow::PlayerOrigin(career));
    if (!SavingsGoalService::Active(state) || Spare(career) < state.lifeGoalAmount) return;
    if (const auto* item = LifestyleService::Find(career.content.lifestyle, state.lifeGoalRef))
        MoveIn(career, *item);
}

void FurnishHome(Career& career) {
    for (const HomeUpgradeDef& upgrade : HomeService::All())
        if (upgrade.price * 4 < Spare(career))
            HomeService::Buy(GameFlow::LifeOf(career), upgrade.id);
}

void Invest(Career& career, int64_t most, int riskBand) {
    for (const LifestyleItemDef* venture : InvestmentOpportunityService::Offers(
             career.hero, career.state, career.content.lifestyle, GameFlow::WeeklyIncome(career)))
        if (venture->price <= most && venture->riskBand == riskBand)
            InvestmentOpportunityService::Place(career.hero, career.state, *venture, career.random);
}

// ---- Help ----

void UseServices(Career& career) {
    constexpr int64_t kShare = 20;
    const BalanceConfig& config = career.content.balance;
    for (const LifeSupport kind : {LifeSupport::Meals, LifeSupport::Recovery})
        if (LifeSupportService::Price(kind, config) * kShare < Spare(career))
            LifeSupportService::Buy(career.hero, career.state, kind, config);
    const ConsumableDef* best = nullptr;  // the dearest that he doesn't feel
    for (const ConsumableDef& service : career.content.consumables)
        if (GameFlow::ConsumableBlocker(career, service).empty() &&
            ConsumableService::PriceOf(service, career.state) * kShare < Spare(career) &&
            (!best || service.price > best->price))
            best = &service;
    if (best) GameFlow::BuyConsumable(career, *best);
}

void LiveWithCare(Career& career) {
    constexpr float kDistant = 0.5f;
    AnswerMoment(career);
    FollowProjects(career);
    SpendEvening(career);
    const RelationsState& relations = career.hero.relations;
    for (const RelationsLine line : {RelationsLine::Parents, RelationsLine::Home})
        if (RelationsService::LineValue(relations, line) < kDistant &&
            RelationsService::VisitCost(career.state, career.content.balance) < Spare(career))
            RelationsService::Visit(career.hero, career.state, line, career.content.balance);
    Save(career);
    FurnishHome(career);
    Invest(career, Spare(career) / 8, 1);
    UseServices(career);
}

// ---- Beyond his means ----

void SpendAll(Career& career) {
    const LifeContext life = GameFlow::LifeOf(career);
    for (const LifestyleCategory category : kPossessions) {
        const LifestyleItemDef* dearest = nullptr;
        for (const LifestyleItemDef& item : life.pool)
            if (item.category == category && LifestyleService::CanBuy(life, item) &&
                (!dearest || item.price > dearest->price))
                dearest = &item;
        if (dearest) LifestyleService::TryBuy(life, *dearest, true);
    }
    Invest(career, career.hero.money, 3);
}

// What stands idle goes.
void ClearOut(Career& career) {
    const LifeContext life = GameFlow::LifeOf(career);
    for (const LifestyleItemDef& item : life.pool)
        if (LifestyleService::IsIdle(life.player, item)) LifestyleService::Sell(life, item);
}

}  // namespace

void LifePlayer::LiveWeek(Career& career, Living living) {
    constexpr int kGrownUp = 27;
    if (living == Living::Ignores || career.hero.retired) return;
    if (living == Living::Prodigal && career.hero.ageYears < kGrownUp) return SpendAll(career);
    if (living == Living::Prodigal) ClearOut(career);
    LiveWithCare(career);
}
