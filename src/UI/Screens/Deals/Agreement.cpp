#include "UI/Screens/Deals/Agreement.h"

#include <algorithm>
#include <vector>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/ContractClauseService.h"
#include "Deals/DemandService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Flow/LastSeason.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Deals/TermText.h"

using namespace Parts;

namespace {

constexpr const char* kNothing = "—";

class Agreement {
public:
    Agreement(Element& body, const Career& career, const ContractOffer& offer)
        : body(body),
          career(career),
          state(career.state),
          offer(offer),
          agreed(GameFlow::Agreed(career, offer)),
          onLoan(LoanContractService::OnLoan(state)),
          bound(onLoan || state.contractSeasonsLeft > 0 ||
                (state.wagePerWeek > 0 && !state.clubId.empty())) {}

    void Add() {
        AddWageChange();
        table = &Compare(body, L::T("Сейчас"), L::T("После подписи"));
        AddCrests();
        AddMain();
        AddBonuses();
        AddClauses();
        AddConditions();
        AddUnchanged();
        AddNotes();
    }

private:
    struct Same {
        std::string name, value;
    };

    // What stays as it is needs no reading.
    void Row(std::string_view name, std::string_view now, std::string_view then) {
        if (now == then)
            same.push_back({std::string(name), std::string(now)});
        else
            CompareRow(*table, name, now, then);
    }
    void Sum(std::string_view name, int64_t now, int64_t then) {
        if (now < 1 && then < 1) return;
        Row(name, bound ? Money::Format(now) : kNothing, Money::Format(then));
    }

    // Over the two columns.
    void AddCrests() {
        const std::string clubs[] = {state.clubId, agreed.clubId};
        for (size_t i = 0; i < std::size(clubs); ++i)
            ClubLook::Crest(*table->Children()[i + 1], career.World(), clubs[i]);
    }

    void AddWageChange() {
        const int64_t change = agreed.wagePerWeek - state.wagePerWeek;
        if (!bound || change == 0) return;
        Element& band = Band(body);
        Element& line = Line(band);
        Label(line, Type::Body, L::T("Изменение зарплаты в неделю"));
        Label(line, Type::Figure, Money::Signed(change), change > 0 ? Tone::Good : Tone::Bad);
        if (const auto why = GameFlow::LowerWage(career, agreed, true))
            Label(band, Type::Note, why->title + " · " + why->text);
    }

    std::string TermNow() const {
        if (onLoan) return L::T("До конца сезона");
        if (state.contractSeasonsLeft < 1) return L::T("Истекает 30 июня");
        return L::F("До {0}", SeasonDate::Of(GameCalendar::ContractEnd(state)).Long());
    }

    void AddMain() {
        const WorldContext world = career.World();
        if (agreed.clubId != state.clubId)
            CompareRow(*table, L::T("Клуб"), world.ClubName(state.clubId),
                       world.ClubName(agreed.clubId));
        CompareRow(*table, L::T("Зарплата в неделю"),
                   bound ? Money::Format(state.wagePerWeek) : kNothing,
                   Money::Format(agreed.wagePerWeek));
        CompareRow(*table, L::T("Срок договора"), TermNow(),
                   Text::UpperFirst(GameFlow::SummaryOf(career, agreed).term));
    }

    void AddBonuses() {
        Sum(L::T("За гол"), state.goalBonus, agreed.goalBonus);
        Sum(L::T("За матч"), state.matchBonus, agreed.matchBonus);
        Sum(L::T("За трофей"), state.trophyBonus, agreed.trophyBonus);
        if (agreed.signingBonus > 0)
            Row(L::T("Бонус за подпись"), kNothing, Money::Format(agreed.signingBonus));
        Sum(L::T("За передачу"), state.assistBonus, agreed.assistBonus);
        Sum(L::T("За матч сборной"), state.capBonus, agreed.capBonus);
        Sum(L::T("За награду"), state.awardBonus, agreed.awardBonus);
        Sum(L::T("За лояльность"), state.loyaltyBonus, agreed.loyaltyBonus);
    }

    static const BonusClause* ClauseOf(const std::vector<BonusClause>& clauses, BonusKind kind) {
        return FirstOf(clauses, [kind](const BonusClause& clause) {
            return clause.kind == kind && clause.amount > 0;
        });
    }
    void AddClauses() {
        const std::vector<BonusClause> none;
        const std::vector<BonusClause>& present = bound ? state.clauses : none;
        const WorldContext world = career.World();
        const auto title = [&world](const BonusClause& clause, const std::string& clubId) {
            return RoleBonusText::Title(clause, world.InEurope(clubId));
        };
        for (const BonusClause& clause : agreed.clauses) {
            if (clause.amount < 1) continue;
            const BonusClause* now = ClauseOf(present, clause.kind);
            Row(title(clause, agreed.clubId), now ? Money::Format(now->amount) : kNothing,
                Money::Format(clause.amount));
        }
        for (const BonusClause& clause : present)
            if (clause.amount > 0 && !ClauseOf(agreed.clauses, clause.kind))
                Row(title(clause, state.clubId), Money::Format(clause.amount), kNothing);
    }

    std::string WageChanges(const RoleTerms& terms) const {
        const std::string text = ContractClauseService::Describe(terms, career.content.balance);
        return text.empty() ? kNothing : text;
    }

    void AddConditions() {
        const auto role = [](RolePromise promise) {
            return SquadPromiseService::RoleTitle(promise);
        };
        if (agreed.usesRole || state.role != RolePromise::None)
            Row(L::T("Роль в составе"), bound ? role(state.role) : kNothing, role(agreed.role));
        const std::string now = bound ? WageChanges(state) : kNothing;
        const std::string then = WageChanges(agreed);
        if (now != kNothing || then != kNothing) Row(L::T("Зарплата меняется"), now, then);

        const int weeks = bound ? state.starterGuaranteeWeeksLeft : 0;
        const std::string none(L::T("Не действует"));
        Row(L::T("Гарантия места"), weeks > 0 ? L::F("Ещё {0}", Plural::Weeks(weeks)) : none,
            agreed.guaranteeWeeks > 0 ? Plural::WeeksAlone(agreed.guaranteeWeeks) : none);
        const int64_t release = bound && !onLoan ? state.releaseFee : 0;
        Row(L::T("Сумма выкупа"), release > 0 ? Money::Format(release) : kNothing,
            agreed.releaseFee > 0 ? Money::Format(agreed.releaseFee) : kNothing);
        if (const TalkTerm* demand = offer.talk.Find(TalkItem::Demand))
            Row(L::T("Ожидания"),
                bound && state.demand.level != DemandLevel::None
                    ? DemandService::LevelTitle(state.demand.level)
                    : kNothing,
                TermText::Value(career, offer, TalkItem::Demand,
                                demand->status == TalkStatus::Agreed ? demand->asked : 0));
        Sum(L::T("Доплата за выполненную задачу"), state.demand.premiumPerTask,
            agreed.demandRaised ? NegotiationService::TaskPremium(agreed, career.content.balance)
                                : 0);
    }

    void AddUnchanged() {
        if (same.empty()) return;
        Element& list = Fold(body, L::F("Без изменений · {0}", same.size())).Content();
        for (const Same& one : same)
            Fact(list, one.name, one.value, {.words = true});
    }

    void AddNotes() {
        Element& notes = Inset(body);
        const auto note = [&notes](std::string_view text) { Label(notes, Type::Note, text); };
        note(L::T("Суммы до налога и комиссии агента"));
        if (const int64_t cut = GameFlow::AgentCut(career, agreed); cut > 0)
            note(L::F("Доля агента с перехода: {0}.", Money::Format(cut)));
        if (agreed.signingBonus > 0) note(L::T("Бонус за подпись выплачивается один раз."));
        if (agreed.trophyBonus > 0) note(ContractClauseService::TrophyNote());
        if (agreed.loyaltyBonus > 0) note(ContractClauseService::LoyaltyNote());
        if (const std::string season = GameFlow::SummaryOf(career, agreed).seasonNote;
            !season.empty())
            note(season);
        if (agreed.isLoan) {
            note(L::T("На время аренды. Условия родного клуба сохраняются."));
            note(L::T(GameFlow::PlaysLastSeason(career)
                          ? "Зарплату и премию за гол платит он, остальные свои премии — нет."
                          : "Зарплату и премию за гол платит он, остальные свои премии — только "
                            "после возвращения."));
        }
        if (agreed.isPreContract) note(L::T("Новые условия вступят в силу после перехода летом."));
        const bool left = std::any_of(
            offer.talk.terms.begin(), offer.talk.terms.end(), [&](const TalkTerm& term) {
                return term.status != TalkStatus::Agreed &&
                       term.asked != ContractTalkService::Opening(term.item, offer);
            });
        if (left)
            note(L::T("Чего клуб не принял, в контракт не войдёт — там останутся его условия."));
    }

    Element& body;
    const Career& career;
    const CareerState& state;
    const ContractOffer& offer;
    const ContractOffer agreed;
    const bool onLoan, bound;  // until its last day, 30 June, a contract holds
    Element* table = nullptr;
    std::vector<Same> same;
};

}  // namespace

void AddAgreement(Element& body, const Career& career, const ContractOffer& offer) {
    Agreement(body, career, offer).Add();
}
