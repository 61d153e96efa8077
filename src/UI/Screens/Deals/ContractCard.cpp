#include "UI/Screens/Deals/ContractCard.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/ContractClauseService.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SquadPromiseService.h"
#include "Flow/Dates.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Window.h"
#include "Life/WageDelayService.h"
#include "Season/DeadlineLabels.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/ContractTalkPage.h"
#include "UI/Screens/Deals/TalkPage.h"

using namespace Parts;

namespace {

constexpr int kMostSeasons = 5;  // that the strip has room for

void AddTerm(Element& panel, const Career& career) {
    const CareerState& state = career.state;
    Element& line = Line(panel);
    if (LoanContractService::OnLoan(state)) {
        Label(line, Type::Strong, L::T("Аренда"));
        Label(line, Type::Strong, L::T("До конца сезона"));
        Label(panel, Type::Note,
              L::F("Родной клуб: {0}", career.World().ClubName(state.loanParent.clubId)));
        const int seasons = std::max(1, state.loanParent.seasonsLeft);
        const Date end = GameCalendar::ContractEnd(state.season, seasons);
        Label(panel, Type::Note, L::F("Контракт с ним: до {0}", SeasonDate::Of(end).Long()));
        if (const std::string after = GameFlow::AfterLoan(career); !after.empty())
            Label(panel, Type::Note, after, Tone::Warn);
        return;
    }
    const int left = std::max(0, state.contractSeasonsLeft);
    Label(line, Type::Strong, L::T("Срок договора"));
    Label(line, Type::Strong,
          left < 1 ? L::T("Истекает 30 июня")
                   : L::F("До {0}", SeasonDate::Of(GameCalendar::ContractEnd(state)).Long()));
    Element& seasons = Strip(panel);
    for (int i = 0; i < std::clamp(left, 1, kMostSeasons); ++i)
        StripCell(seasons, SeasonService::SeasonLabel(state.season + i), {}, {.on = i == 0});
}

void AddFacts(Element& body, const CareerState& state) {
    const bool loan = LoanContractService::OnLoan(state);
    const int weeks = state.starterGuaranteeWeeksLeft;
    if (state.role != RolePromise::None)
        Fact(body, L::T("Роль в составе"), SquadPromiseService::RoleTitle(state.role),
             {.words = true});
    if (state.role == RolePromise::None || weeks > 0)
        Fact(body, L::T("Гарантия места"),
             weeks < 1 ? std::string(L::T("Не действует")) : L::F("Ещё {0}", Plural::Weeks(weeks)),
             {.words = true});
    const int64_t release = loan ? state.loanParent.releaseFee : state.releaseFee;
    Fact(body, L::T("Сумма выкупа"),
         release < 1 ? std::string(L::T("Нет")) : Money::Format(release), {.words = release < 1});
}

// What he is paid for at his position, and how far he has come with it.
void AddClauses(Element& bonuses, const Career& career) {
    const bool inEurope = career.World().InEurope(career.state.clubId);
    bool any = false;
    for (const BonusClause& clause : career.state.clauses) {
        if (clause.amount < 1) continue;
        any = true;
        Fact(bonuses, RoleBonusText::Title(clause, inEurope), Money::Format(clause.amount));
        Element& notes = Inset(bonuses);
        notes.AddClass("clause");
        Label(notes, Type::Note, RoleBonusText::Condition(clause, career.hero.positionId));
        const std::string progress = RoleBonusText::Progress(clause, career.state);
        if (!progress.empty()) Label(notes, Type::Note, progress);
    }
    if (!any) return;
    Element& notes = Inset(bonuses);
    Label(notes, Type::Note, RoleBonusText::FieldNote(career.state.clauses));
    if (!career.state.seasonBonusSkip) return;
    const std::string later = GameFlow::SeasonBonusNote(career, career.state.clauses);
    if (!later.empty()) Label(notes, Type::Note, later);
}

// Goals, matches and trophies always have a line; the rest only when it is paid.
void AddBonuses(Element& body, const Career& career) {
    const CareerState& state = career.state;
    Element& bonuses =
        Fold(body, L::T("Премии и условия"), L::T("Суммы до налога и комиссии агента")).Content();
    AddClauses(bonuses, career);
    Fact(bonuses, L::T("За гол"), Money::Format(state.goalBonus));
    Fact(bonuses, L::T("За матч"), Money::Format(state.matchBonus));
    Fact(bonuses, L::T("За трофей"), Money::Format(state.trophyBonus));
    const std::pair<std::string, int64_t> others[] = {
        {L::T("За передачу"), state.assistBonus},
        {L::T("За матч сборной"), state.capBonus},
        {L::T("За награду"), state.awardBonus},
        {L::T("За лояльность"), state.loyaltyBonus},
    };
    for (const auto& [name, amount] : others)
        if (amount > 0) Fact(bonuses, name, Money::Format(amount));
    if (state.trophyBonus > 0)
        Label(Inset(bonuses), Type::Note, ContractClauseService::TrophyNote());
    if (state.loyaltyBonus > 0)
        Label(Inset(bonuses), Type::Note, ContractClauseService::LoyaltyNote());
    const std::string changes = ContractClauseService::Describe(state, career.content.balance);
    if (!changes.empty()) Fact(bonuses, L::T("Зарплата меняется"), changes, {.words = true});
    if (state.negotiatedExtras > 0)
        NoticeLine(bonuses, L::T("Выторгованные бонусы повышают ожидания клуба от твоей игры."),
                   Tone::Warn);
}

}  // namespace

void AddContract(Element& body, Career& career, Tap toTransfers) {
    const CareerState& state = career.state;
    const PlayerState& hero = career.hero;
    Element& panel = ClubPanel(body, career.World(), state.clubId,
                               {.shirtNumber = hero.shirtNumber, .shirtName = hero.lastName});
    if (state.captain) Badge(panel, L::T("КАПИТАН КЛУБА"), BadgeKind::Hot);
    // What he had there isn't known any more.
    if (hero.retired && state.wagePerWeek < 1 && !state.history.empty()) {
        Figure(panel, SeasonService::SeasonLabel(state.history.back().season),
               L::T("Карьера завершена"), FigureSize::Poster);
        return;
    }
    Figure(panel, Money::Format(state.wagePerWeek), L::T("Зарплата в неделю"), FigureSize::Poster);
    if (!hero.retired) AddTerm(panel, career);
    AddFacts(body, state);
    if (hero.retired) return AddBonuses(body, career);  // his last one: nothing comes after it
    if (const std::string wage = WageDelayService::Notice(state); !wage.empty())
        NoticeLine(body, wage, Tone::Warn);
    const std::string deadline = DeadlineLabels::Contract(&state, GameFlow::CalendarDate(career));
    if (!deadline.empty()) NoticeLine(body, deadline, Tone::Warn);
    if (state.hasPreContract)
        NoticeLine(body,
                   L::F("С 1 июля — «{0}»", career.World().ClubName(state.preContract.clubId)),
                   Tone::Good);
    if (GameFlow::IsForSale(career))
        NoticeLine(body, ClubTalkService::ListedLine(state, hero), Tone::Warn);
    if (GameFlow::IsForLoan(career)) NoticeLine(body, ClubTalkService::LoanLine(state), Tone::Good);
    AddBonuses(body, career);
    const std::string window = GameFlow::WindowLine(career);
    const std::string link = toTransfers ? L::T("Трансферы") + " ›" : "";
    Row(body, L::T("Трансферное окно"), std::move(toTransfers),
        {.state = window.empty() ? std::string(L::T("Сейчас закрыто")) : window, .end = link});
}

void AddTalk(Element& body, Element& page, CareerScreen& screen) {
    Career& career = *screen.career;
    const bool raise = career.state.offers.pendingRaise;
    const std::string state = ClubTalkService::StateOfTalk(
        career.state, {.agreed = "Клуб согласился — осталось договориться об условиях.",
                       .canTalk = "Можно поговорить с клубом — один раз за сезон.",
                       .hasTalked = "Разговор уже состоялся. Следующий — в новом сезоне."});
    const Tap open = [&screen, &career, raise] {
        if (raise)
            ContractTalkPage::Open(screen, GameFlow::OpenRenewalTalk(career));
        else
            screen.Open<TalkPage>();
    };
    if (!raise && !GameFlow::CanTalkToClub(career)) {
        Row(body, L::T("Обсудить с клубом"), open, {.state = state}).name = "contract-talk";
        return;
    }
    Element& ticket = Ticket(page);
    Element& facts = CardFacts(ticket);
    if (career.state.captain)
        Label(facts, Type::Note,
              L::T("С тобой считаются: повязка повышает шанс согласия клуба. Успех не "
                   "гарантирован."));
    Label(facts, Type::Body, state);
    Move(ticket, L::T(raise ? "Переговоры" : "Обсудить с клубом"), open).name = "contract-talk";
}
