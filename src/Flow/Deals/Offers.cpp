// The offers on the table, and the hero's answer.
#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Deals/InterestService.h"
#include "Deals/NegotiationService.h"
#include "Deals/ReleaseFeeService.h"
#include "Flow/Career.h"
#include "Flow/Club/Events.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Challenge.h"
#include "Hero/OriginService.h"
#include "Hero/TrustService.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Season/CalendarService.h"

namespace GameFlow {

const StableList<ContractOffer>& PendingOffers(const Career& career) {
    return career.state.offers.pending;
}
bool MustChoose(const Career& career) {
    return !career.state.offers.pending.empty() && !career.state.offers.optional;
}
int LoanRefusalCost(const Career& career) {
    return OriginService::LoanRefusalTrust(PlayerOrigin(career), career.state);
}

// Who was bought for his place, what came back of his money: he reads it after his answer.
static bool IsNewsAtHisClub(const ReportLine& line) {
    return line.ofInterest || (line.kind == LineKind::Week && line.tone != LineTone::Plain);
}

// What he has decided comes first. Beside it stays how his country has played, for offers come in
// the middle of a tournament, too, and, if he stays, who else follows him and what is new.
static void ShowAnswer(Career& career, const std::vector<std::string>& lines, bool moves) {
    ReportLines before = std::exchange(career.state.lastReport, {});
    for (const std::string& line : lines)
        career.AddToReport(LineKind::Event, line);
    for (ReportLine& line : before) {
        if (line.kind != LineKind::National && (moves || !IsNewsAtHisClub(line))) continue;
        ReportLines& report = career.state.lastReport;
        report.insert(line.forcedSale ? report.begin() : report.end(), std::move(line));
    }
    career.Save();
    ShowCareer(career);
}

// ---- Yes ----

// He goes when his contract has run out.
static std::string AgreePreContract(Career& career, const ContractOffer& offer) {
    CareerState& state = career.state;
    state.preContract = offer;
    state.preContract.byAgent = InterestService::BroughtByAgent(state, offer.clubId);
    state.hasPreContract = true;
    LeaveOffers(career);
    state.offers = {};
    state.interest.clear();
    return L::F(
        "Договорились с клубом «{0}»: переход бесплатно, с 1 июля. До конца сезона играешь за клуб "
        "«{1}».",
        career.World().ClubName(state.preContract.clubId), career.World().ClubName(state.clubId));
}

void AcceptOffer(Career& career, int index) {
    const auto& waiting = career.state.offers.pending;
    if (index < 0 || index >= static_cast<int>(waiting.size())) return;
    ContractOffer offer = waiting[static_cast<size_t>(index)];
    if (ReleaseFeeService::BlocksExit(offer, career.state)) return;
    ReleaseFeeService::EnsureOpening(
        offer, ReleaseFeeService::Value(MarketOf(career), offer.clubId), career.content.balance);
    if (offer.talk.Started())
        offer = Agreed(career, offer);
    else
        NegotiationService::Apply(offer);
    const std::vector<std::string> told = offer.isPreContract
                                              ? std::vector{AgreePreContract(career, offer)}
                                              : SignContract(career, offer);
    IntroWeek(career);  // before his first match there
    CheckChallenge(career, false);
    ShowAnswer(career, told, !offer.isRenewal);
}

// ---- No ----

// A family that had an opinion on a move abroad has been heard.
static void HearFamily(Career& career) {
    const auto& offers = career.state.offers.pending;
    if (std::any_of(offers.begin(), offers.end(), [&](const ContractOffer& offer) {
            return IsAbroadMove(career, offer.clubId) && FamilyOnMove(career, offer.clubId);
        }))
        RelationsService::OnDecisionWithVoice(career.hero.relations);
}

void LeaveOffers(Career& career) {
    for (const ContractOffer& offer : career.state.offers.pending)
        InterestService::TurnDownOffer(career.state, offer);
}

void LoseOffer(Career& career, int index) {
    CareerState& state = career.state;
    const ContractOffer& offer = state.offers.pending[static_cast<size_t>(index)];
    InterestService::TurnDownOffer(state, offer);
    if (offer.isRenewal) state.offers.EndRaise();  // it won't talk about a new contract again
    state.offers.Withdraw(static_cast<size_t>(index));
}

static std::string StayLine(const Career& career, bool onlyRenewals, int loanCost) {
    const std::string line =
        L::T(onlyRenewals ? "Ты остался на прежних условиях — контракт не пересматривали."
             : CalendarService::IsDeadlineWeek(TodaySaturday(career))
                 ? "Ты остался в клубе — окно закрылось без тебя."
                 : "Ты остался в клубе — эти предложения отклонены.");
    return loanCost < 1 ? line
                        : line + " " +
                              L::F("Тренер просил поехать в аренду и запомнил отказ: доверие −{0}.",
                                   loanCost);
}

void DeclineOffers(Career& career) {
    CareerState& state = career.state;
    if (!state.offers.optional) return;
    HearFamily(career);
    const auto& waiting = state.offers.pending;
    const bool onlyRenewals = std::all_of(waiting.begin(), waiting.end(),
                                          [](const auto& offer) { return offer.isRenewal; });
    const bool ownersWait = state.offers.ownerRaiseSeason > 0 &&
                            state.offers.ownerRaiseSeason == state.season &&
                            std::none_of(waiting.begin(), waiting.end(),
                                         [](const auto& offer) { return offer.isRenewal; });
    const int loanCost = LoanRefusalCost(career);
    const std::string line = StayLine(career, onlyRenewals, loanCost);
    LeaveOffers(career);
    TrustService::Shift(state, {.coach = -loanCost});
    if (!ownersWait) state.offers.pendingRaise = false;
    state.offers.Clear();
    ShowAnswer(career, {line}, false);
}

}  // namespace GameFlow
