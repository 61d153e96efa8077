#include "Players/Bargainer.h"

#include "Deals/ContractValueService.h"
#include "Deals/OfferItems.h"
#include "Flow/Career.h"
#include "Flow/Deals/Talks.h"

namespace Bargainer {

using ContractTalkService::TalkOutcome;

// The wage that his agent thinks the club would just pay.
static void AskFairWage(Career& career, int index) {
    const ContractOffer& offer = *GameFlow::OfferAt(career, index);
    const int64_t opening = ContractTalkService::Opening(TalkItem::Wage, offer);
    int64_t asked = opening;
    for (int percent = 5; percent <= 60; percent += 5) {
        GameFlow::SetTalk(career, index, TalkItem::Wage, opening + opening * percent / 100);
        if (GameFlow::TalkHint(career, index, TalkItem::Wage) !=
            ContractTalkService::TalkHint::Fits)
            break;
        asked = offer.talk.Find(TalkItem::Wage)->asked;
    }
    GameFlow::SetTalk(career, index, TalkItem::Wage, asked);
}

// Whichever end of an item costs the club more.
static void AskMost(Career& career, int index, TalkItem item) {
    const BalanceConfig& config = career.content.balance;
    const ContractOffer& offer = *GameFlow::OfferAt(career, index);
    const auto [least, most, step] = ContractTalkService::RangeOf(item, offer, config);
    const bool wantsLess = ContractValueService::Delta(item, least, offer, config) >
                           ContractValueService::Delta(item, most, offer, config);
    GameFlow::SetTalk(career, index, item, wantsLess ? least : most);
}

static void Ask(Career& career, int index, Bargaining way) {
    if (way == Bargaining::Repeating) return AskMost(career, index, TalkItem::Wage);
    if (way != Bargaining::Greedy) return AskFairWage(career, index);
    for (TalkItem item : ContractTalkService::Items())
        AskMost(career, index, item);
}

static void TakeWhatIsGiven(Career& career, int index) {
    for (TalkItem item : ContractTalkService::Items())
        GameFlow::AcceptTalk(career, index, item);
}

bool Talk(Career& career, int index, Bargaining way) {
    if (way == Bargaining::None) return true;
    GameFlow::BeginTalk(career, index);
    const bool insists = way == Bargaining::Greedy || way == Bargaining::Repeating;
    for (;;) {
        Ask(career, index, way);
        const TalkOutcome outcome = GameFlow::SendTalk(career, index);
        if (outcome == TalkOutcome::Withdrawn) return false;
        if (outcome == TalkOutcome::Answered && insists) continue;
        TakeWhatIsGiven(career, index);
        return true;
    }
}

bool PlayAgainstEachOther(Career& career) {
    for (int i = 0; GameFlow::OfferAt(career, i); ++i)
        if (!GameFlow::Leverage(career, i).empty()) return true;
    return false;
}

}  // namespace Bargainer
