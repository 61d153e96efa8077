#include "UI/Screens/Deals/TermText.h"

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/DemandService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Hero/OriginService.h"

namespace TermText {

// In the order of TalkItem, up to the clauses.
static constexpr const char* kTitles[] = {
    "Ставка",
    "Бонус за гол",
    "Срок, сезонов",
    "Бонус за подпись",
    "Премия за матч",
    "Премия за трофей",
    "Гарантия места",
    "Сумма выкупа",
    "Ожидания",
    "Роль в составе",
    "Рост зарплаты в год",
    "Прибавка при выходе",
    "Снижение при вылете",
    "Бонус за передачу",
    "Бонус за матч сборной",
    "Бонус за лояльность",
    "Бонус за награду",
};

std::string Title(const Career& career, const ContractOffer& offer, TalkItem item) {
    if (item == TalkItem::Wage) return L::C("зарплата", "Ставка");
    if (item < TalkItem::Clause1) return L::T(kTitles[static_cast<size_t>(item)]);
    const BonusClause* clause = ContractTalkService::ClauseAt(offer, item);
    if (!clause) return L::T("Премии");
    return L::F("Премия: {0}",
                RoleBonusText::Title(*clause, career.World().InEurope(offer.clubId)));
}

static std::string Demand(const Career& career, const ContractOffer& offer, int64_t value) {
    const DemandLevel level = value > 0   ? NegotiationService::Raised(offer.demandLevel)
                              : value < 0 ? NegotiationService::Lowered(offer.demandLevel)
                                          : offer.demandLevel;
    return DemandService::LevelTitle(OriginService::EaseDemand(
        GameFlow::PlayerOrigin(career), level, offer.clubId != career.state.clubId));
}

std::string Value(const Career& career, const ContractOffer& offer, TalkItem item, int64_t value,
                  Side side) {
    const BalanceConfig& config = career.content.balance;
    switch (item) {
        case TalkItem::Wage:
            return Money::PerWeek(value);
        case TalkItem::Seasons:
            return std::to_string(value);
        case TalkItem::Demand:
            return Demand(career, offer, value);
        case TalkItem::Role:
            return SquadPromiseService::RoleTitle(static_cast<RolePromise>(value));
        case TalkItem::Release:
        case TalkItem::WageRise:
        case TalkItem::PromotionRaise:
        case TalkItem::RelegationCut:
            if (value < 1) return L::T("нет");
            break;
        default:
            if (value < 1) return L::T(side == Side::Club ? "нет" : "не просишь");
            break;
    }
    switch (item) {
        case TalkItem::Guarantee:
            return L::F("в основе {0}",
                        Plural::Weeks(NegotiationService::GuaranteeWeeks(career.state, config)));
        case TalkItem::WageRise:
            return L::F("+{0}% в год", value);
        case TalkItem::PromotionRaise:
            return "+" + L::Percent(config.promotionRaisePercent);
        case TalkItem::RelegationCut:
            return "−" + L::Percent(config.relegationCutPercent);
        default:
            return Money::Format(value);
    }
}

}  // namespace TermText
