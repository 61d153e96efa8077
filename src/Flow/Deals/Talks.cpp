#include "Flow/Deals/Talks.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/ReleaseFeeService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Honours/Challenge.h"
#include "Platform/Hash.h"

namespace GameFlow {

using ContractTalkService::TalkOutcome;

ContractOffer* OfferAt(Career& career, int index) {
    auto& offers = career.state.offers.pending;
    return index < 0 || index >= static_cast<int>(offers.size())
               ? nullptr
               : &offers[static_cast<size_t>(index)];
}

int PlaceOfOffer(const Career& career, const std::string& clubId) {
    const auto& offers = career.state.offers.pending;
    const auto found = std::find_if(offers.begin(), offers.end(),
                                    [&](const auto& offer) { return offer.clubId == clubId; });
    return found == offers.end() ? -1 : static_cast<int>(found - offers.begin());
}

static ContractTalk TalkOn(const Career& career, ContractOffer& offer) {
    return {offer, career.hero, career.state, career.content.balance};
}

ContractOffer* BeginTalk(Career& career, int index) {
    ContractOffer* offer = OfferAt(career, index);
    if (!offer || offer->talk.Started()) return offer;
    ReleaseFeeService::EnsureOpening(
        *offer, ReleaseFeeService::Value(MarketOf(career), offer->clubId), career.content.balance);
    const uint32_t seed =
        Hash::Fnv1a(offer->clubId) + static_cast<uint32_t>(career.state.weeksLived) * 7919u;
    ContractTalkService::Begin(TalkOn(career, *offer), static_cast<int32_t>(seed));
    if (offer->isLoan) offer->talk.step = 1;  // the first is on money, which his own club pays
    career.Save();
    return offer;
}

void SetTalk(Career& career, int index, TalkItem item, int64_t value) {
    ContractOffer* offer = OfferAt(career, index);
    if (!offer) return;
    ContractTalkService::SetAsked(
        TalkOn(career, *offer), item,
        std::clamp(value, ContractTalkService::Min(item, *offer, career.content.balance),
                   ContractTalkService::Max(item, *offer, career.content.balance)));
    career.SaveSoon();
}

TalkOutcome SendTalk(Career& career, int index) {
    ContractOffer* offer = OfferAt(career, index);
    if (!offer) return TalkOutcome::Answered;
    const TalkOutcome outcome =
        ContractTalkService::Respond(TalkOn(career, *offer), career.state.offers.optional);
    if (outcome == TalkOutcome::Withdrawn) {
        career.AddToReport(LineKind::Event,
                           L::F("Клуб «{0}» прекратил переговоры и забрал предложение.",
                                career.World().ClubName(offer->clubId)));
        LoseOffer(career, index);
    }
    career.Save();
    return outcome;
}

static bool Saved(Career& career, bool changed) {
    if (changed) career.Save();
    return changed;
}

bool AcceptTalk(Career& career, int index, TalkItem item) {
    ContractOffer* offer = OfferAt(career, index);
    return offer && Saved(career, ContractTalkService::Accept(TalkOn(career, *offer), item));
}
bool SwapTalkClause(Career& career, int index, TalkItem item, BonusKind to) {
    ContractOffer* offer = OfferAt(career, index);
    return offer &&
           Saved(career, ContractTalkService::SwapClause(TalkOn(career, *offer), item, to));
}
bool CashOutTalkClause(Career& career, int index, TalkItem item) {
    ContractOffer* offer = OfferAt(career, index);
    return offer &&
           Saved(career, ContractTalkService::CashOutClause(*offer, item, career.content.balance));
}

ContractTalkService::TalkHint TalkHint(Career& career, int index, TalkItem item) {
    ContractOffer* offer = OfferAt(career, index);
    return offer ? ContractTalkService::Hint(TalkOn(career, *offer), item)
                 : ContractTalkService::TalkHint::Fits;
}

ContractOffer Agreed(const Career& career, const ContractOffer& offer) {
    ContractOffer agreed = offer;
    ContractTalkService::ApplyAgreed(TalkOn(career, agreed));
    return agreed;
}

// ---- Telling it what another club pays ----

bool LeverageAvailable(Career& career, int index) {
    const ContractOffer* offer = OfferAt(career, index);
    return offer && OfferLeverageService::Available(*offer, career.state.offers.pending);
}

const ContractOffer* LeverageOther(Career& career, int index) {
    const ContractOffer* offer = OfferAt(career, index);
    return offer ? OfferLeverageService::BestOther(career.state.offers.pending, *offer) : nullptr;
}

static OfferLeverageService::Case CaseFor(const Career& career, const ContractOffer& offer,
                                          const ContractOffer& other) {
    const CareerState& state = career.state;
    // Where any other club would end his challenge, his own can't leave him without an offer.
    const bool hasToStay = offer.clubId == state.clubId && OfferBreaksChallenge(career, other);
    const bool hasOthers = state.offers.optional || state.offers.pending.size() > 1;
    return {other, state, career.World().Strength(offer.clubId), hasOthers && !hasToStay,
            career.content.balance};
}

OfferLeverageService::Odds LeverageOdds(Career& career, int index) {
    const ContractOffer* other = LeverageOther(career, index);
    if (!other) return {};
    const ContractOffer& offer = *OfferAt(career, index);
    return OfferLeverageService::Chances(offer, CaseFor(career, offer, *other));
}

static std::string LeverageLine(const std::string& club, bool own, const ContractOffer& offer) {
    const std::string wage = Money::Format(offer.leverageWage);
    switch (offer.leverage) {
        case LeverageOutcome::Withdrawn:
            return own ? std::string(L::T("Клуб обиделся: продления не будет."))
                       : L::F("Клуб «{0}» обиделся и забрал предложение.", club);
        case LeverageOutcome::Raised:
            return own ? L::F("Клуб не хочет тебя отпускать: зарплата до {0} в неделю.", wage)
                       : L::F(
                             "Клуб «{0}» поднял зарплату до {1} в неделю. Торговаться можно и "
                             "дальше.",
                             club, wage);
        default:
            return L::F("«{0}»: «Мы своё слово сказали». Условия прежние.", club);
    }
}

std::string Leverage(Career& career, int index) {
    if (!LeverageAvailable(career, index)) return {};
    ContractOffer& offer = *BeginTalk(career, index);
    const uint32_t seed = static_cast<uint32_t>(offer.talk.seed) * 31u + 7u;
    const LeverageOutcome answer = OfferLeverageService::Resolve(
        offer, CaseFor(career, offer, *LeverageOther(career, index)), static_cast<int32_t>(seed));
    const bool own = offer.isRenewal || offer.clubId == career.state.clubId;
    std::string line = LeverageLine(career.World().ClubName(offer.clubId), own, offer);
    if (answer == LeverageOutcome::Withdrawn) LoseOffer(career, index);
    career.Save();
    return line;
}

}  // namespace GameFlow
