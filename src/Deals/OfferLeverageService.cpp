#include "Deals/OfferLeverageService.h"

#include <algorithm>
#include <cmath>

#include "Context/ClubRating.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/NegotiationService.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace OfferLeverageService {

const ContractOffer* BestOther(const StableList<ContractOffer>& offers,
                               const ContractOffer& offer) {
    const ContractOffer* best = nullptr;
    for (const ContractOffer& other : offers)
        if (&other != &offer && !other.isLoan &&  // his own club would pay him there
            (!best || other.wagePerWeek > best->wagePerWeek))
            best = &other;
    return best;
}

bool Available(const ContractOffer& offer, const StableList<ContractOffer>& offers) {
    const ContractOffer* other = BestOther(offers, offer);
    if (offer.isLoan || offer.wageFrozen || offer.leverage != LeverageOutcome::None || !other ||
        other->wagePerWeek <= offer.wagePerWeek)
        return false;
    const ContractTalkState& talk = offer.talk;
    const TalkTerm* wage = talk.Find(TalkItem::Wage);
    return talk.round == 0 && talk.wageBeforeCashOut < 1 && (!wage || !wage->locked);
}

Odds Chances(const ContractOffer& offer, const Case& with) {
    const BalanceConfig& config = with.config;
    const auto base = static_cast<float>(std::max<int64_t>(1, NegotiationService::BaseWage(offer)));
    const float better =
        std::clamp(static_cast<float>(with.other.wagePerWeek) / base - 1, -0.5f, 1.0f);
    const float need =
        std::clamp(offer.margin / std::max(0.01f, config.leverageNeedScale), -1.0f, 1.0f);
    const float agent = config.leverageAgentPerPoint *
                        static_cast<float>(AgentService::NegotiationBonus(with.career));
    constexpr int kFiveStars = 10;
    const float pride =
        ClubRating::HalfStars(with.clubStrength) >= kFiveStars ? config.leverageGrandPride : 0;
    Odds odds;
    odds.raise = std::clamp(config.leverageRaiseBase + better * config.leverageRaisePerBetter +
                                need * config.leverageRaisePerNeed + agent,
                            0.05f, 0.85f);
    if (!with.canWithdraw) return odds;
    odds.withdraw =
        std::clamp(config.leverageWithdrawBase - better * config.leverageWithdrawPerBetter -
                       need * config.leverageWithdrawPerNeed + pride - agent,
                   0.03f, 0.5f);
    odds.withdraw = std::min(odds.withdraw, 0.95f - odds.raise);
    return odds;
}

static int RaisedHeadroom(const ContractOffer& offer, const BalanceConfig& config) {
    if (offer.isLoan || offer.wageFrozen || !offer.talk.Started()) return 0;
    return std::min(config.wageAskMaxPercent, std::max(0, offer.talk.wageHeadroomPercent) +
                                                  std::max(0, config.leverageCeilingBonus));
}

int RaisePercent(const ContractOffer& offer, const BalanceConfig& config) {
    const int room = RaisedHeadroom(offer, config), step = std::max(1, config.wageAskStepPercent);
    const int steps = RoundToInt(
        static_cast<float>(RoundToInt(config.leverageHeadroomShare * static_cast<float>(room))) /
        static_cast<float>(step));
    return room < step ? 0 : std::min(step * std::max(1, steps), room / step * step);
}

// What the club could pay in all grows a little; the rest of it is still there to talk about.
static void Raise(ContractOffer& offer, const BalanceConfig& config) {
    const auto base = static_cast<double>(NegotiationService::BaseWage(offer));
    const double ceiling = base * (1 + RaisedHeadroom(offer, config) / 100.0);
    const int64_t wage = NegotiationService::AskedWage(offer, RaisePercent(offer, config), config);
    const double left = ceiling / static_cast<double>(std::max<int64_t>(1, wage)) - 1;
    offer.talk.wageHeadroomPercent =
        std::clamp(static_cast<int>(std::floor(left * 100 + 0.0001)), 0, config.wageAskMaxPercent);
    offer.baseWage = offer.wagePerWeek = offer.leverageWage = wage;
    *offer.talk.Find(TalkItem::Wage) = {TalkItem::Wage, wage};
}

LeverageOutcome Resolve(ContractOffer& offer, const Case& with, int32_t seed) {
    if (offer.leverage != LeverageOutcome::None) return LeverageOutcome::None;
    const Odds odds = Chances(offer, with);
    const double roll = Random(seed).NextDouble();
    const bool mayRaise = RaisePercent(offer, with.config) >= 1;
    offer.leverageClubId = with.other.clubId;
    offer.leverage = roll < static_cast<double>(odds.raise)
                         ? (mayRaise ? LeverageOutcome::Raised : LeverageOutcome::Held)
                     : roll < static_cast<double>(odds.raise + odds.withdraw)
                         ? LeverageOutcome::Withdrawn
                         : LeverageOutcome::Held;
    if (offer.leverage == LeverageOutcome::Raised) Raise(offer, with.config);
    return offer.leverage;
}

}  // namespace OfferLeverageService
