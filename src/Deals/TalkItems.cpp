// How far an ask may go in talks, item by item, and the rules that no talks can change.
#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractTalkService.h"
#include "Deals/ContractValueService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Hero/AgingService.h"
#include "Records/Contracts.h"

namespace ContractTalkService {

using enum TalkItem;

int64_t Min(TalkItem item, const ContractOffer& offer, const BalanceConfig& config) {
    switch (item) {
        case Wage:
            return ContractValueService::WageFloor(NegotiationService::BaseWage(offer), config);
        case Seasons:
            return std::max(1, offer.seasons - 2);
        case Demand:
            return -1;
        default:
            return 0;
    }
}

// What is usually paid, where the club offers less.
static int64_t Usual(TalkItem item, const ContractOffer& offer, const BalanceConfig& config) {
    const int64_t wage = NegotiationService::BaseWage(offer);
    switch (item) {
        case SigningBonus:
            return NegotiationService::SigningBonus(offer, 0, config);
        case MatchBonus:
            return NegotiationService::MatchBonus(offer, config);
        case TrophyBonus:
            return NegotiationService::TrophyBonus(offer, config);
        case AssistBonus:
            return std::max<int64_t>(1, offer.goalBonus / 2);
        case CapBonus:
            return std::max<int64_t>(1, wage / 2);
        case LoyaltyBonus:
            return 4 * wage;
        case AwardBonus:
            return wage;
        default:
            return 0;
    }
}

int64_t Max(TalkItem item, const ContractOffer& offer, const BalanceConfig& config) {
    const int64_t opening = Opening(item, offer);
    switch (item) {
        case Wage:
            return offer.wageFrozen
                       ? opening
                       : NegotiationService::AskedWage(offer, config.wageAskMaxPercent, config);
        case GoalBonus:
            return std::max<int64_t>(1, 2 * opening);
        case Seasons:
            return std::min(AgingService::LongestContract, offer.seasons + 2);
        case Guarantee:
        case Demand:
        case PromotionRaise:
        case RelegationCut:
            return 1;
        case Release:
            return std::max(opening, ReleaseFeeService::Opening(offer.releaseValueRef, config));
        case Role:
            return static_cast<int64_t>(RolePromise::Key);
        case WageRise:
            return 10;
        default:
            if (item >= Clause1) return offer.wageFrozen ? opening : 2 * opening;
            return 2 * std::max(opening, Usual(item, offer, config));
    }
}

int64_t ReleaseFloor(const ContractOffer& offer, const BalanceConfig& config) {
    const int64_t opening = offer.releaseOpening > 0
                                ? offer.releaseOpening
                                : ReleaseFeeService::Opening(offer.releaseValueRef, config);
    return ReleaseFeeService::FloorFor(offer.releaseValueRef, opening, config);
}

static int64_t RoundUnitOf(int64_t step) {
    for (const int64_t unit : {100'000, 10'000, 1'000, 100, 10})
        if (step >= 5 * unit) return unit;
    return 1;
}
int64_t Range::RoundUnit() const {
    return RoundUnitOf(step);
}

// A step is about a sixteenth of the way, in a round sum. It goes by the club's figure, so that
// plus and minus undo each other.
Range RangeOf(TalkItem item, const ContractOffer& offer, const BalanceConfig& config) {
    Range range;
    range.least = item == Release ? ReleaseFloor(offer, config) : Min(item, offer, config);
    range.most = std::max(range.least, Max(item, offer, config));
    const int64_t step =
        std::max(std::max<int64_t>(1, range.most - range.least) / 16, Opening(item, offer) / 20);
    const int64_t unit = RoundUnitOf(step);
    range.step = std::max<int64_t>(1, step / unit * unit);
    return range;
}

// ---- The rules ----

static const char* LoanRefusal(TalkItem item) {
    switch (item) {
        case Wage:
            return "Зарплату в аренде не обсуждают: её платит родной клуб";
        case GoalBonus:
            return "Бонус за гол в аренде платит родной клуб";
        case Seasons:
            return "Аренда — до конца сезона";
        case SigningBonus:
            return "За аренду бонус за подпись не платят";
        case Release:
            return "Из аренды ты и так вернёшься — отпускать тебя некому";
        default:
            return item >= Role && item <= AwardBonus ? "В аренде такого не обещают" : nullptr;
    }
}

static std::string ClauseRefusal(TalkItem item, int64_t asked, const ContractOffer& offer) {
    const BonusClause* clause = ClauseAt(offer, item);
    if (!clause) return L::T("Этого пункта в предложении нет");
    if (clause->amount < 1 && asked > 0 && RoleBonusCatalog::IsWageFunded(clause->kind))
        return L::T("Эту премию ты уже добавил к зарплате");
    return {};
}

static std::string DemandRefusal(int64_t asked, DemandLevel level) {
    if (asked >= 1 && level == DemandLevel::Leader)
        return L::T("Строже уже некуда: с тебя и так спросят как с лидера");
    if (asked < 0 && level <= DemandLevel::Rotation)
        return L::T("Мягче некуда: от тебя и так ждут немногого");
    return {};
}

std::string Refusal(TalkItem item, int64_t asked, const ContractTalk& talk) {
    const auto& [offer, player, career, config] = talk;
    if (asked == Opening(item, offer)) return {};
    if (const char* reason = offer.isLoan ? LoanRefusal(item) : nullptr) return L::T(reason);
    if (item >= Role && item <= AwardBonus && !offer.usesRole)
        return L::T("Этого пункта в предложении нет");
    const bool wantsMore = asked > Opening(item, offer);
    if (offer.wageFrozen && wantsMore && (item == Wage || ClauseAt(offer, item)))
        return L::T("Клуб в кризисе: прибавки не будет — обсуждать можно срок и условия");
    if (item >= Clause1) return ClauseRefusal(item, asked, offer);
    switch (item) {
        case Guarantee:
            if (offer.usesRole) return L::T("Вместо гарантии места клуб обещает роль в составе");
            if (!offer.guaranteeAvailable)
                return L::T("На твоей позиции стоит игрок сильнее — такого не пообещают");
            break;
        case WageRise:
            if (asked != 0 && asked != 5 && asked != 10)
                return L::T("Рост зарплаты — 5 или 10% в год");
            break;
        case Release:
            if (const int64_t floor = ReleaseFloor(offer, config); asked > 0 && asked < floor)
                return L::F("Ниже {0} клуб не опустится", Money::Format(floor));
            break;
        case Wage:
            if (const int64_t least = Min(item, offer, config); asked < least)
                return L::F("Меньше {0} клуб не предложит: на это не живут", Money::Format(least));
            break;
        case Seasons:
            if (const int most = AgingService::MaxContractSeasons(player, config); asked > most)
                return L::F("В твоём возрасте дольше {0} не подписывают",
                            Plural::Of(most, "сезона", "сезонов", "сезонов"));
            break;
        case Demand:
            return DemandRefusal(asked, offer.demandLevel);
        default:
            break;
    }
    return {};
}

}  // namespace ContractTalkService
