#include "Life/DepositService.h"

#include <algorithm>

#include "Core/Gate.h"
#include "Core/L.h"
#include "Life/LifeChronicle.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"

namespace DepositService {

constexpr float kMehShare = 0.9f;
constexpr size_t kResultsKept = 20;

Chances Odds(int riskBand) {
    if (riskBand == 1) return {0.8f, 0.17f};
    if (riskBand == 3) return {0.4f, 0.25f};
    return {0.6f, 0.25f};
}

static Outcome OutcomeOf(int riskBand, double roll) {
    const Chances odds = Odds(riskBand);
    return roll < odds.hit              ? Outcome::Hit
           : roll < odds.hit + odds.meh ? Outcome::Meh
                                        : Outcome::Burned;
}

float SuccessMultiple(const LifestyleItemDef& item) {
    const Chances odds = Odds(item.riskBand);
    return (item.expectedReturn + 1 - kMehShare * odds.meh) / odds.hit;
}

int64_t Partly(int64_t stake) {
    return RoundToInt64(kMehShare * static_cast<float>(stake));
}

// Older deposits kept neither their term nor what they return.
static float OldSuccessMultiple(int riskBand, int weeks) {
    const auto multiple = [&](float weekly, float meh, float hit) {
        return (weekly * static_cast<float>(std::max(1, weeks)) + 1 - meh) / hit;
    };
    if (riskBand == 1) return multiple(0.002f, 0.243f, 0.7f);
    if (riskBand == 3) return multiple(-0.003f, 0.225f, 0.4f);
    return multiple(0.0005f, 0.27f, 0.55f);
}

const Deposit* Of(const PlayerState& player, std::string_view itemId) {
    if (itemId.empty()) return nullptr;
    for (const Deposit& deposit : player.deposits)
        if (deposit.id == itemId) return &deposit;
    return nullptr;
}

int DoorReputation(const PlayerState& player) {
    return std::max(player.reputation, player.peakReputation);
}

std::string ClosedReason(const PlayerState& player, const LifestyleItemDef& item, bool offered) {
    if (Of(player, item.id)) return L::T("Уже вложено");
    if (player.deposits.size() >= MaxActive) return L::T("Уже два вклада в работе");
    if (item.minAge > 0 && player.ageYears < item.minAge)
        return L::F("Не раньше {0} лет", item.minAge);
    if (DoorReputation(player) < item.minReputation)
        return Gate::Reputation(item.minReputation, DoorReputation(player));
    return offered ? "" : L::T("Сейчас этого предложения нет");
}

std::string BlockReason(const PlayerState& player, const LifestyleItemDef& item, bool offered) {
    const std::string closed = ClosedReason(player, item, offered);
    return closed.empty() ? Gate::Money(item.price, player.money) : closed;
}

bool TryPlace(PlayerState& player, const LifestyleItemDef& item, When when, bool offered,
              Random& random) {
    if (!BlockReason(player, item, offered).empty()) return false;
    const int weeks = std::max(1, item.weeksToOpen);
    Deposit deposit{item.id, item.price, weeks, when.week, item.riskBand, weeks, item.displayName};
    deposit.successReturn = RoundToInt64(SuccessMultiple(item) * static_cast<float>(item.price));
    deposit.outcomeLocked = true;
    deposit.lockedOutcome = OutcomeOf(item.riskBand, random.NextDouble());
    player.money -= item.price;
    player.depositsPlaced += item.price;
    player.deposits.push_back(std::move(deposit));
    LifeChronicle::Add(player, when, LifeRecordKind::Deposit, "Вложено", -item.price, item.id);
    return true;
}

static int64_t Back(const Deposit& deposit, const LifestyleItemDef* item, Outcome outcome) {
    if (outcome == Outcome::Burned) return 0;
    if (outcome == Outcome::Meh) return Partly(deposit.stake);
    if (deposit.totalWeeks > 0) return deposit.successReturn;
    return RoundToInt64(OldSuccessMultiple(deposit.riskBand, item ? item->weeksToOpen : 1) *
                        static_cast<float>(deposit.stake));
}

std::vector<Resolution> Tick(PlayerState& player, const Pool& pool, Random& random) {
    std::vector<Resolution> resolved;
    for (size_t i = player.deposits.size(); i-- > 0;) {
        if (--player.deposits[i].weeksLeft > 0) continue;
        const Deposit deposit = player.deposits[i];
        player.deposits.erase(player.deposits.begin() + static_cast<std::ptrdiff_t>(i));
        const LifestyleItemDef* item = LifestyleService::Find(pool, deposit.id);
        const Outcome outcome = deposit.outcomeLocked
                                    ? deposit.lockedOutcome
                                    : OutcomeOf(deposit.riskBand, random.NextDouble());
        const int64_t back = Back(deposit, item, outcome);
        player.money += back;
        player.depositsReturned += back;
        if (outcome == Outcome::Burned) ++player.depositsBurned;
        std::string title = deposit.title;
        if (title.empty()) title = item ? item->displayName : std::string(L::T("Вложение"));
        player.investmentResults.push_back({deposit.id, title, deposit.stake, back, outcome});
        if (player.investmentResults.size() > kResultsKept)
            player.investmentResults.erase(player.investmentResults.begin());
        resolved.push_back({item, deposit.stake, back, outcome});
    }
    return resolved;
}

}  // namespace DepositService
