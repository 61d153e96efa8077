#include "Deals/ContractTalkService.h"

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/ContractValueService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Deals/TeamBonusService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace ContractTalkService {

constexpr double kHair = 0.5;  // of a coin: nobody quarrels over less

// ---- What the club can spend ----

static double PointMoney(const ContractOffer& offer, const BalanceConfig& config) {
    return std::max(1.0, ContractValueService::PointMoney(offer, config));
}

// What he keeps from earlier talks is spent already: else every new contract would pay more.
double Limit(const ContractOffer& offer, const BalanceConfig& config) {
    const double weeks = config.seasonWeeks * std::max(1, offer.seasons);
    const double headroom = std::max(0, offer.talk.wageHeadroomPercent) / 100.0 *
                            static_cast<double>(ContractValueService::PointWage(offer));
    return std::max(0.0, PointMoney(offer, config) * offer.negotiationBudget +
                             weeks * (headroom - static_cast<double>(offer.keptWage)));
}

static int HeadroomPercent(const ContractTalk& talk, int seed) {
    const auto& [offer, player, career, config] = talk;
    if (offer.wageFrozen) return 0;
    float percent = (config.wageAskBaseChance - config.wageHeadroomChance +
                     offer.margin * config.wageAskChancePerMargin +
                     config.wageAskChancePerReputation * static_cast<float>(player.reputation) +
                     AgentService::WageTalkEdge(career, config)) /
                    std::max(0.0001f, config.wageHeadroomPerPercent);
    if (const int jitter = config.wageHeadroomJitter; jitter > 0)
        percent += static_cast<float>(Random(seed).Next(-jitter, jitter + 1));
    return std::clamp(RoundToInt(percent), 0, config.wageAskMaxPercent);
}

// ---- Asking ----

void Begin(const ContractTalk& talk, int seed) {
    ContractOffer& offer = talk.offer;
    if (offer.talk.Started()) return;
    ContractTalkState state;
    state.seed = seed;
    state.wageHeadroomPercent = HeadroomPercent(talk, seed);
    state.roleDiscountPercent = AgentService::RoleDiscountPercent(talk.career, talk.config);
    state.openingGoalBonus = offer.goalBonus;
    state.openingSigningBonus = offer.signingBonus;
    state.openingMatchBonus = offer.matchBonus;
    state.openingTrophyBonus = offer.trophyBonus;
    state.openingSeasons = offer.seasons;
    for (TalkItem item : Items())
        state.terms.push_back({item, Opening(item, offer)});
    offer.talk = std::move(state);
}

static void Reopen(TalkTerm& term, int64_t asked) {
    term = {term.item, asked};
}

// An item that he can still change, or none.
static TalkTerm* OpenTerm(ContractOffer& offer, TalkItem item) {
    TalkTerm* term = offer.talk.Find(item);
    return term && !term->locked && !offer.talk.finalWord ? term : nullptr;
}

// What he gives the club for what he wants.
static bool IsGift(const TalkTerm& term, const ContractOffer& offer, const BalanceConfig& config) {
    return term.status == TalkStatus::Agreed &&
           ContractValueService::Delta(term.item, term.asked, offer, config) < 0;
}

// The club has reckoned with it in what it named: whoever touches it has to ask for that again.
static void TouchGift(ContractOffer& offer, TalkItem item, const BalanceConfig& config) {
    const TalkTerm* gift = offer.talk.Find(item);
    if (!gift || !IsGift(*gift, offer, config)) return;
    for (TalkTerm& term : offer.talk.terms)
        if (!term.locked && (term.status == TalkStatus::Counter || term.status == TalkStatus::Link))
            Reopen(term, term.asked);
}

void SetAsked(const ContractTalk& talk, TalkItem item, int64_t value) {
    TalkTerm* term = OpenTerm(talk.offer, item);
    if (!term) return;
    TouchGift(talk.offer, item, talk.config);
    Reopen(*term, value);
}

// ---- The club counts ----

static bool IsMoney(TalkItem item) {
    using enum TalkItem;
    return item >= Clause1 || item == SigningBonus || item == MatchBonus || item == TrophyBonus ||
           (item >= AssistBonus && item <= AwardBonus);
}

static int64_t StepOf(TalkItem item) {
    using enum TalkItem;
    switch (item) {
        case WageRise:
            return 5;
        case Seasons:
        case Role:
        case PromotionRaise:
        case RelegationCut:
            return 1;
        default:
            return 0;  // any amount
    }
}

// The last value on the way from one to the other that still passes.
template <class Test>
static int64_t Furthest(int64_t from, int64_t to, Test passes) {
    while (std::abs(to - from) > 1) {
        const int64_t middle = from + (to - from) / 2;
        (passes(middle) ? from : to) = middle;
    }
    return passes(to) ? to : from;
}

// What comes nearest to his ask for so much money.
static int64_t AmountForMoney(TalkItem item, int64_t asked, double money,
                              const ContractOffer& offer, const BalanceConfig& config) {
    const auto fits = [&](int64_t value) {
        return ContractValueService::Delta(item, value, offer, config) <= money + kHair;
    };
    if (fits(asked)) return asked;
    const int64_t opening = Opening(item, offer);
    if (const int64_t step = StepOf(item); step > 0) {
        while (std::abs(asked - opening) > step) {
            asked += asked > opening ? -step : step;
            if (fits(asked)) return asked;
        }
        return opening;
    }
    if (item != TalkItem::Release) return Furthest(opening, asked, fits);
    // A clause that it didn't offer begins at the usual fee.
    const int64_t usual =
        opening > 0 ? opening : ReleaseFeeService::Opening(offer.releaseValueRef, config);
    if (!fits(usual)) return opening;
    return Furthest(usual, std::min(usual, ReleaseFloor(offer, config)), fits);
}

// Asks beyond the limit are cut back, extras first and the wage late. Guarantees and demands have
// no half measure. Returns what is still too much.
using Asks = std::map<TalkItem, int64_t*>;
static double CutBack(const Asks& asks, double over, const ContractOffer& offer,
                      const BalanceConfig& config) {
    using enum TalkItem;
    static constexpr TalkItem kOrder[] = {
        SigningBonus,   AwardBonus, LoyaltyBonus, CapBonus,      TrophyBonus, MatchBonus, Clause5,
        Clause4,        Clause3,    Clause2,      Clause1,       AssistBonus, GoalBonus,  WageRise,
        PromotionRaise, Role,       Release,      RelegationCut, Wage,        Seasons,
    };
    for (TalkItem item : kOrder) {
        const auto found = asks.find(item);
        if (over <= kHair || found == asks.end()) continue;
        int64_t& value = *found->second;
        const double cost = ContractValueService::Delta(item, value, offer, config);
        if (cost <= 0) continue;
        value = AmountForMoney(item, value, cost - std::min(cost, over), offer, config);
        over -= cost - ContractValueService::Delta(item, value, offer, config);
    }
    return over;
}

// ---- The club answers ----

namespace {

class Answer {
public:
    explicit Answer(const ContractTalk& talk) : talk(talk), offer(talk.offer), config(talk.config) {
        for (TalkTerm& term : offer.talk.terms)
            Judge(term);
        over = sum - Limit(offer, config);
        if (over > kHair) Settle(over);
    }
    double over = 0;  // what he asked for beyond the limit

private:
    double Cost(const TalkTerm& term) const {
        return ContractValueService::Delta(term.item, term.asked, offer, config);
    }

    void Judge(TalkTerm& term) {
        if (!term.locked) {
            Reopen(term, term.asked);
            term.reason = Refusal(term.item, term.asked, talk);
            term.status = term.reason.empty() ? TalkStatus::Agreed : TalkStatus::Refused;
            if (!term.reason.empty()) {
                term.asked = Opening(term.item, offer);
                term.locked = true;
            } else if (term.asked != Opening(term.item, offer)) {
                open.push_back(&term);
            }
        }
        if (term.status == TalkStatus::Agreed) sum += Cost(term);
    }

    TalkTerm* OpenAsk(TalkItem item) const {
        const auto found = FirstOf(open, [&](const TalkTerm* term) { return term->item == item; });
        return found ? *found : nullptr;
    }

    static void Link(TalkTerm& term, TalkItem item, int64_t value) {
        term.status = TalkStatus::Link;
        term.hasLink = true;
        term.linkItem = item;
        term.linkValue = value;
    }

    // He may have a certain place instead of a bonus that costs as much as he overdid it.
    bool OfferPlaceForBonus(TalkTerm& guarantee, double tooMuch) const {
        if (tooMuch - Cost(guarantee) > kHair) return false;  // the rest is too much by itself
        const TalkTerm* least = nullptr;
        for (const TalkTerm* term : open)
            if (IsMoney(term->item) && Cost(*term) >= tooMuch - kHair &&
                (!least || Cost(*term) < Cost(*least)))
                least = term;
        if (least) Link(guarantee, least->item, Opening(least->item, offer));
        return least;
    }

    // Or if the club may expect more of him.
    bool OfferPlaceForDemands(TalkTerm& guarantee, double tooMuch) const {
        const TalkTerm* demand = offer.talk.Find(TalkItem::Demand);
        if (!demand || demand->locked || demand->asked > 0 ||
            !Refusal(TalkItem::Demand, 1, talk).empty())
            return false;
        const double gain = std::max(0.0, Cost(*demand)) -
                            ContractValueService::Delta(TalkItem::Demand, 1, offer, config);
        if (gain < tooMuch - kHair) return false;
        Link(guarantee, TalkItem::Demand, 1);
        return true;
    }

    void Refuse(TalkTerm& term) const {
        term.status = TalkStatus::Refused;
        term.reason = L::T("На это у клуба нет запаса");
    }

    // The club names a round sum. Hardly more than it has offered is a no, and what reads like his
    // ask a yes.
    void NameCounter(TalkTerm& term) const {
        int64_t counter = std::exchange(term.counter, 0);
        if (counter == term.asked) return;
        const int64_t opening = Opening(term.item, offer);
        int64_t least = 1;
        if (StepOf(term.item) == 0) {
            const Range range = RangeOf(term.item, offer, config);
            const int64_t unit = range.RoundUnit();
            const bool wantsLess = counter > term.asked;
            counter = (counter + (wantsLess ? unit - 1 : 0)) / unit * unit;
            least = range.step;
            if (Money::Format(counter) == Money::Format(term.asked)) {
                term.asked = counter;
                return;
            }
        }
        if (std::abs(counter - opening) < least) {
            Refuse(term);
            term.asked = opening;
            return;
        }
        term.status = TalkStatus::Counter;
        term.counter = counter;
    }

    void Settle(double tooMuch) {
        TalkTerm* guarantee = OpenAsk(TalkItem::Guarantee);
        if (guarantee && OfferPlaceForBonus(*guarantee, tooMuch)) return;
        Asks asks;
        for (TalkTerm* term : open) {
            term->counter = term->asked;
            asks[term->item] = &term->counter;
        }
        tooMuch = CutBack(asks, tooMuch, offer, config);
        for (TalkTerm* term : open)
            NameCounter(*term);
        if (!guarantee || tooMuch <= kHair || OfferPlaceForDemands(*guarantee, tooMuch)) return;
        Refuse(*guarantee);
    }

    const ContractTalk& talk;
    ContractOffer& offer;
    const BalanceConfig& config;
    double sum = 0;
    std::vector<TalkTerm*> open;
};

}  // namespace

static TalkOutcome SayFinalWord(ContractOffer& offer) {
    for (TalkTerm& term : offer.talk.terms) {
        if (term.status == TalkStatus::Counter) term.asked = term.counter;
        const bool refused =
            term.status == TalkStatus::Link || (term.status == TalkStatus::Refused && !term.locked);
        if (refused) {
            term.asked = Opening(term.item, offer);
            if (term.reason.empty()) term.reason = L::T("Последнее слово клуба — без этого");
        }
        if (term.status != TalkStatus::Refused)
            term.status = refused ? TalkStatus::Refused : TalkStatus::Agreed;
        term.hasLink = false;
        term.locked = true;
    }
    offer.talk.finalWord = true;
    return TalkOutcome::FinalWord;
}

TalkOutcome Respond(const ContractTalk& talk, bool canWithdraw) {
    const auto& [offer, player, career, config] = talk;
    ContractTalkState& state = offer.talk;
    if (!state.Started()) return TalkOutcome::Answered;
    if (state.finalWord) return TalkOutcome::FinalWord;
    ++state.round;
    const double point = PointMoney(offer, config);
    const double over = std::max(0.0, Answer(talk).over);
    const double share = std::min(1.0, over / std::max(Limit(offer, config), point));
    state.patience -= config.talkPatienceRound +
                      RoundToInt(static_cast<double>(config.talkPatiencePerOvershoot) * share);
    if (over >= point * config.talkGrossPoints) {
        constexpr int kAtTheEdge = 29;
        if (++state.grossStrikes >= 2)
            return canWithdraw ? TalkOutcome::Withdrawn : SayFinalWord(offer);
        state.patience = std::clamp(state.patience, 1, kAtTheEdge);
    }
    if (state.round >= config.talkRounds || state.patience < 1) return SayFinalWord(offer);
    const bool all = std::all_of(state.terms.begin(), state.terms.end(), [](const TalkTerm& term) {
        return term.status == TalkStatus::Agreed;
    });
    return all ? TalkOutcome::AllAgreed : TalkOutcome::Answered;
}

// ---- He takes what he is given ----

static void Settle(TalkTerm& term, int64_t value) {
    Reopen(term, value);
    term.status = TalkStatus::Agreed;
    term.locked = true;
}

// What he has given up for it is settled, too.
static void SettleGifts(const ContractTalk& talk) {
    for (TalkTerm& term : talk.offer.talk.terms)
        if (!term.locked && IsGift(term, talk.offer, talk.config)) Settle(term, term.asked);
}

bool Accept(const ContractTalk& talk, TalkItem item) {
    ContractOffer& offer = talk.offer;
    TalkTerm* term = OpenTerm(offer, item);
    if (!term) return false;
    if (term->status == TalkStatus::Counter) {
        Settle(*term, term->counter);
        SettleGifts(talk);
        return true;
    }
    TalkTerm* linked = term->hasLink ? offer.talk.Find(term->linkItem) : nullptr;
    if (!linked || (linked->locked && linked->asked != term->linkValue)) return false;
    Settle(*linked, term->linkValue);
    Settle(*term, term->asked);
    SettleGifts(talk);
    return true;
}

// ---- One bonus for another ----

static BonusClause* Clause(ContractOffer& offer, TalkItem item) {
    return const_cast<BonusClause*>(ClauseAt(offer, item));
}
// Whether talks have settled it already; without talks nothing has.
static bool Settled(ContractOffer& offer, TalkItem item) {
    return offer.talk.Started() && !OpenTerm(offer, item);
}

std::vector<BonusKind> SwapsFor(const ContractOffer& offer, TalkItem item,
                                std::string_view positionId) {
    const BonusClause* clause = ClauseAt(offer, item);
    if (!clause || clause->rate <= 0 || RoleBonusCatalog::IsWageFunded(clause->kind) ||
        clause->kind == RoleBonusCatalog::Main(positionId))
        return {};
    std::vector<BonusKind> kinds;
    for (const BonusKind kind : RoleBonusCatalog::Pool(positionId))
        if (kind != BonusKind::Goal && kind != BonusKind::Assist &&
            !FirstOf(offer.clauses, [kind](const auto& other) { return other.kind == kind; }))
            kinds.push_back(kind);
    return kinds;
}

bool SwapClause(const ContractTalk& talk, TalkItem item, BonusKind to) {
    ContractOffer& offer = talk.offer;
    const std::string& positionId = talk.player.positionId;
    if (!Contains(SwapsFor(offer, item, positionId), to) || Settled(offer, item)) return false;
    TouchGift(offer, item, talk.config);
    BonusClause& clause = *Clause(offer, item);
    const float rate = RoleBonusCatalog::Rate(positionId, to);
    const double worth = static_cast<double>(clause.amount) * static_cast<double>(clause.rate);
    clause = {to, std::max<int64_t>(1, RoundToInt64(worth / static_cast<double>(rate))),
              RoleBonusCatalog::DefaultThreshold(to), rate};
    SetAsked(talk, item, clause.amount);
    return true;
}

bool CashedOut(const ContractOffer& offer, TalkItem item) {
    const BonusClause* clause = ClauseAt(offer, item);
    return clause && RoleBonusCatalog::IsWageFunded(clause->kind) && clause->amount < 1;
}

int64_t CashOutWage(const ContractOffer& offer, TalkItem item, const BalanceConfig& config) {
    constexpr double kShare = 0.8;  // a sure thing for a hope
    const BonusClause* clause = ClauseAt(offer, item);
    if (!clause) return 0;
    return RoundToInt64(kShare * ContractValueService::Expected(*clause, offer, config) /
                        ContractValueService::ItemValue(TalkItem::Wage, 1, offer, config));
}

bool CanCashOut(const ContractOffer& offer, TalkItem item) {
    const BonusClause* clause = ClauseAt(offer, item);
    return clause && RoleBonusCatalog::IsWageFunded(clause->kind) && clause->amount >= 1 &&
           !offer.isLoan && !offer.wageFrozen;
}

bool CashOutClause(ContractOffer& offer, TalkItem item, const BalanceConfig& config) {
    if (!CanCashOut(offer, item) || Settled(offer, item)) return false;
    TouchGift(offer, item, config);
    const int64_t more = CashOutWage(offer, item, config);
    const int64_t base = NegotiationService::BaseWage(offer);
    ContractTalkState& talk = offer.talk;
    if (talk.wageBeforeCashOut < 1) talk.wageBeforeCashOut = base;
    Clause(offer, item)->amount = 0;
    offer.baseWage = base + more;
    offer.wagePerWeek += more;
    if (TalkTerm* term = talk.Find(item)) Settle(*term, 0);
    if (TalkTerm* wage = talk.Find(TalkItem::Wage)) {
        wage->asked += more;
        if (wage->status == TalkStatus::Counter) wage->counter += more;
    }
    return true;
}

// ---- What he knows meanwhile ----

TalkHint Hint(const ContractTalk& talk, TalkItem item) {
    const auto& [offer, player, career, config] = talk;
    const TalkTerm* term = offer.talk.Find(item);
    if (!term) return TalkHint::Fits;
    if (term->locked)
        return term->status == TalkStatus::Refused ? TalkHint::Closed : TalkHint::Fits;
    if (!Refusal(item, term->asked, talk).empty()) return TalkHint::Closed;
    // What he gives is never too much, whatever he wants besides.
    if (ContractValueService::Delta(item, term->asked, offer, config) <= 0) return TalkHint::Fits;
    double sum = 0;
    for (const TalkTerm& other : offer.talk.terms)
        if (other.locked ? other.status == TalkStatus::Agreed
                         : Refusal(other.item, other.asked, talk).empty())
            sum += ContractValueService::Delta(other.item, other.asked, offer, config);
    // The better the agent, the nearer his guess; it stays the same throughout the talks.
    const double point = PointMoney(offer, config);
    const double roll = Random(offer.talk.seed ^ 0x5BD1E995).NextDouble();
    const double guess = static_cast<double>(config.talkHintNoiseMax) * (2 * roll - 1) *
                         (1 - static_cast<double>(AgentService::Skill01(career)));
    const double limit = Limit(offer, config) + point * guess;
    return sum <= limit - point   ? TalkHint::Fits
           : sum <= limit + point ? TalkHint::Edge
                                  : TalkHint::Over;
}

static int ExtrasFor(double money, const ContractOffer& offer, const BalanceConfig& config) {
    return std::max(0, RoundToInt(money / PointMoney(offer, config) *
                                  static_cast<double>(config.talkExtrasPerPoint)));
}

int ExtrasPoints(const ContractOffer& offer, const BalanceConfig& config) {
    double money = 0;
    for (const TalkTerm& term : offer.talk.terms)
        if (term.item != TalkItem::Demand && !(term.locked && term.status == TalkStatus::Refused))
            money += ContractValueService::Delta(term.item, term.asked, offer, config);
    return ExtrasFor(money, offer, config);
}

std::string PatienceLabel(int patience) {
    return L::T(patience >= 60   ? "клуб спокоен"
                : patience >= 30 ? "клуб теряет терпение"
                                 : "клуб на пределе");
}
std::string HintLabel(TalkHint hint) {
    return L::T(hint == TalkHint::Fits   ? "согласятся"
                : hint == TalkHint::Edge ? "на грани"
                : hint == TalkHint::Over ? "перебор"
                                         : "не дадут");
}

// ---- The contract ----

namespace {

// A bonus that has become wage makes nothing else dearer.
ContractOffer BeforeCashOut(ContractOffer offer) {
    if (offer.talk.wageBeforeCashOut < 1) return offer;
    const int64_t more = NegotiationService::BaseWage(offer) - offer.talk.wageBeforeCashOut;
    offer.baseWage -= more;
    offer.wagePerWeek -= more;
    if (TalkTerm* wage = offer.talk.Find(TalkItem::Wage)) wage->asked -= more;
    return offer;
}

// What was agreed, and what the club has offered for the rest.
class Agreement {
public:
    explicit Agreement(const ContractTalk& talk)
        : offer(BeforeCashOut(talk.offer)),
          cashedOut(NegotiationService::BaseWage(talk.offer) - NegotiationService::BaseWage(offer)),
          config(talk.config) {
        for (TalkItem item : Items()) {
            const TalkTerm* term = offer.talk.Find(item);
            values[item] =
                term && term->status == TalkStatus::Agreed ? term->asked : Opening(item, offer);
        }
        KeepWithinLimit();
        extras = ExtrasFor(Cost() - CostOf(TalkItem::Demand), offer, config);
    }
    int64_t operator[](TalkItem item) const {
        return values.at(item) + (item == TalkItem::Wage ? cashedOut : 0);
    }
    int extras = 0;

private:
    double CostOf(TalkItem item) const {
        return ContractValueService::Delta(item, values.at(item), offer, config);
    }
    double Cost() const {
        double cost = 0;
        for (TalkItem item : Items())
            cost += CostOf(item);
        return cost;
    }

    // What he gave up in exchange he can't take back at the table: then the rest shrinks, too, but
    // for what is settled.
    void KeepWithinLimit() {
        Asks asks;
        for (auto& [item, value] : values) {
            const TalkTerm* term = offer.talk.Find(item);
            if (!term || !term->locked) asks[item] = &value;
        }
        CutBack(asks, Cost() - Limit(offer, config), offer, config);
    }

    const ContractOffer offer;
    const int64_t cashedOut;
    const BalanceConfig& config;
    std::map<TalkItem, int64_t> values;
};

void TakeDemand(ContractOffer& offer, int64_t agreed) {
    offer.demandRaised = agreed > 0;
    if (agreed > 0) offer.demandLevel = NegotiationService::Raised(offer.demandLevel);
    if (agreed < 0) offer.demandLevel = NegotiationService::Lowered(offer.demandLevel);
}

void TakeRoleTerms(ContractOffer& offer, const Agreement& agreed) {
    using enum TalkItem;
    offer.role = static_cast<RolePromise>(agreed[Role]);
    offer.wageRisePercent = static_cast<int>(agreed[WageRise]);
    offer.promotionRaise = agreed[PromotionRaise] > 0;
    offer.relegationCut = agreed[RelegationCut] > 0;
    offer.assistBonus = agreed[AssistBonus];
    offer.capBonus = agreed[CapBonus];
    offer.loyaltyBonus = agreed[LoyaltyBonus];
    offer.awardBonus = agreed[AwardBonus];
}

void TakeMainTerms(ContractOffer& offer, const Agreement& agreed) {
    using enum TalkItem;
    const int seasons = static_cast<int>(agreed[Seasons]);
    TeamBonusService::RescaleRaises(offer, offer.seasons, seasons);
    offer.wagePerWeek = agreed[Wage];
    offer.goalBonus = agreed[GoalBonus];
    offer.seasons = seasons;
    offer.signingBonus = agreed[SigningBonus];
    for (size_t i = 0; i < offer.clauses.size(); ++i)
        offer.clauses[i].amount =
            std::max<int64_t>(0, agreed[static_cast<TalkItem>(static_cast<size_t>(Clause1) + i)]);
}

}  // namespace

void ApplyAgreed(const ContractTalk& talk) {
    using enum TalkItem;
    ContractOffer& offer = talk.offer;
    if (!offer.talk.Started()) return;
    const Agreement agreed(talk);
    offer.baseWage = NegotiationService::BaseWage(offer);
    if (offer.isLoan) {
        offer.wagePerWeek = offer.baseWage;
        offer.signingBonus = 0;
    } else {
        TakeMainTerms(offer, agreed);
    }
    offer.matchBonus = agreed[MatchBonus];
    offer.trophyBonus = agreed[TrophyBonus];
    offer.guaranteeWeeks =
        agreed[Guarantee] > 0 ? NegotiationService::GuaranteeWeeks(talk.career, talk.config) : 0;
    offer.releaseClause = false;
    offer.releaseFee = offer.isLoan ? 0 : agreed[Release];
    if (offer.usesRole) TakeRoleTerms(offer, agreed);
    TakeDemand(offer, agreed[Demand]);
    offer.negotiatedExtras = agreed.extras;
}

}  // namespace ContractTalkService
