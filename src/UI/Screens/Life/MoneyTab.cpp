#include "UI/Screens/Life/MoneyTab.h"

#include <algorithm>

#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Life/DepositService.h"
#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeContext.h"
#include "Life/LifeNewsService.h"
#include "Life/Things.h"
#include "Life/WageDelayService.h"
#include "Platform/Rounding.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

namespace {

// ---- The wallet ----

void AddWallet(Element& body, const Career& career) {
    const PlayerState& hero = career.hero;
    Element& wallet = Inset(body).New("wallet");
    ClubTheme::Apply(wallet, ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    if (hero.shirtNumber > 0)
        Label(wallet, Type::Kit, std::to_string(hero.shirtNumber)).AddClass("wallet__number");
    Element& head = Line(wallet);
    Label(head, Type::Strong, L::T("Кошелёк"));
    ClubLook::Crest(head, career.World(), career.state.clubId);
    Label(wallet, Type::Poster, Money::Format(hero.money));
    Label(wallet, Type::Name, hero.FullName());
}

void AddWeek(Element& body, const Career& career) {
    const int64_t income = GameFlow::WeeklyIncome(career), rest = GameFlow::WeeklySurplus(career);
    const int64_t upkeep = income - rest;
    SectionHead(body, L::T("За неделю"));
    Element& figures = Figures(body);
    Figure(figures, Money::Format(income), L::T("Приходит"));
    Figure(figures, Money::Format(upkeep), L::T("Уходит"));
    Figure(figures, Money::Format(rest), L::T("Остаётся"), FigureSize::Plain,
           rest < 0 ? Tone::Bad : Tone::Good);
    const int64_t scale = std::max<int64_t>({1, income, upkeep});
    Element& bar = Inset(body).New("bar bar--parts flow");
    const auto add = [&](const char* part, int64_t money) {
        if (money > 0)
            bar.New(part).Set(Style::Share,
                              Number(static_cast<float>(money) / static_cast<float>(scale)));
    };
    add(rest < 0 ? "flow__deficit" : "flow__out", upkeep);
    add("flow__rest", rest);
    if (const std::string wage = WageDelayService::Notice(career.state); !wage.empty())
        NoticeLine(body, wage, Tone::Warn);
}

void AddAlarm(Element& body, const LifeDesk& desk) {
    const int64_t rest = GameFlow::WeeklySurplus(desk.career);
    if (rest >= 0) return;
    Element& band = Band(body);
    Label(band, Type::Head, L::T("Расходы выше дохода"), Tone::Bad);
    Label(band, Type::Body, DeficitNote(desk.career.hero.money, rest));
    Button(band, L::T("Открыть имущество"), [desk] { desk.go({LifeTab::Comfort}); });
}

// ---- Ventures ----

struct Risk {
    const char* word;
    Tone tone;
    int pips;
};
Risk RiskOf(int band) {
    if (band == 1) return {"Надёжное", Tone::Good, 1};
    if (band == 3) return {"Рискованное", Tone::Bad, 3};
    return {"Обычное", Tone::Warn, 2};
}

int64_t Part(float share, int64_t price) {
    return RoundToInt64(static_cast<double>(share * static_cast<float>(price)));
}

// How likely it goes well, brings less than it took, or is lost.
void AddOdds(Element& card, const LifestyleItemDef& venture) {
    const DepositService::Chances odds = DepositService::Odds(venture.riskBand);
    const float lost = 1 - odds.hit - odds.meh;
    Element& bar = card.New("bar bar--parts gamble");
    const std::pair<const char*, float> kParts[] = {
        {"gamble__hit", odds.hit}, {"gamble__meh", odds.meh}, {"gamble__lost", lost}};
    for (const auto& [part, share] : kParts)
        bar.New(part).Set(Style::Share, Number(share));
    Element& figures = Figures(card);
    Figure(figures, "+" + Money::Format(Part(venture.expectedReturn, venture.price)),
           L::T("В среднем"));
    Figure(figures,
           "+" + Money::Format(Part(DepositService::SuccessMultiple(venture), venture.price) -
                               venture.price),
           L::T("Если повезло"), FigureSize::Plain, Tone::Good);
    Figure(figures, L::F("{0:P0}", lost), L::T("Шанс потерять всё"), FigureSize::Plain, Tone::Bad);
}

void AddRunning(Element& body, const Career& career) {
    const auto& deposits = career.hero.deposits;
    if (deposits.empty()) {
        Empty(body, L::T("В работе"),
              L::T("Вложений в работе пока нет. Выбери проект в «Возможностях»."));
        return;
    }
    for (const Deposit& deposit : deposits) {
        const auto* item = LifestyleService::Find(career.content.lifestyle, deposit.id);
        const std::string title = !deposit.title.empty() ? std::string(L::T(deposit.title))
                                  : item                 ? std::string(L::T(item->displayName))
                                                         : std::string(L::T("Вложение"));
        Element& band = Band(body);
        Element& line = Line(band);
        Label(line, Type::Head, title);
        Label(line, Type::Value, Money::Format(deposit.stake));
        Label(band, Type::Body, L::F("До результата: {0}", Plural::WeeksAlone(deposit.weeksLeft)));
        const Risk risk = RiskOf(deposit.riskBand);
        Label(band, Type::Note, L::T(risk.word), risk.tone);
    }
    Label(Inset(body), Type::Note,
          L::T("Деньги заняты до окончания проекта. Еженедельных выплат нет."));
}

void AddResult(Element& body, const InvestmentResult& result) {
    using enum DepositService::Outcome;
    const int64_t gain = result.returned - result.stake;
    const char* kind = result.outcome == Hit   ? "Проект удался"
                       : result.outcome == Meh ? "Частичный возврат"
                                               : "Проект закрылся";
    Row(body, L::T(result.title), {},
        {.state = L::T(kind) + " · " + L::F("Было вложено {0}", Money::Format(result.stake)),
         .end = Money::Signed(gain),
         .tone = gain < 0 ? Tone::Bad : Tone::Good});
}

void AddResults(Element& body, const PlayerState& hero) {
    int64_t running = 0;
    for (const Deposit& deposit : hero.deposits)
        running += deposit.stake;
    const int64_t net = running + hero.depositsReturned - hero.depositsPlaced;
    Element& band = Band(body);
    Label(band, Type::Label, L::C("вложения", "За карьеру"));
    Label(band, Type::Name, L::F("Итог завершённых: {0}", Money::Signed(net)),
          net < 0 ? Tone::Bad : Tone::Plain);
    Label(band, Type::Note,
          L::F("В работе {0} · всего вернулось {1}", Money::Format(running),
               Money::Format(hero.depositsReturned)));
    if (hero.investmentResults.empty()) {
        Empty(body, L::T("Итоги"),
              L::T("Когда проект завершится, здесь появятся возврат и реальная прибыль "
                   "или убыток."));
        return;
    }
    SectionHead(body, L::T("Последние результаты")).name = "life-results";
    for (size_t i = hero.investmentResults.size(); i-- > 0;)
        AddResult(body, hero.investmentResults[i]);
}

}  // namespace

void MoneyTab::Fill(Element& body, const LifeDesk& desk) {
    AddWallet(body, desk.career);
    AddWeek(body, desk.career);
    AddAlarm(body, desk);
    goal.Fill(body, desk);
    AddVentures(body, desk);
}

void MoneyTab::AddVentures(Element& body, const LifeDesk& desk) {
    const PlayerState& hero = desk.career.hero;
    Switch(body,
           {L::T("Возможности"), L::F("В работе · {0}", static_cast<int>(hero.deposits.size())),
            L::T("Итоги")},
           static_cast<int>(view), [this, desk](int chosen) {
               view = static_cast<View>(chosen);
               desk.Refill();
           });
    switch (view) {
        case View::Offers:
            return AddOffers(body, desk);
        case View::Running:
            return AddRunning(body, desk.career);
        case View::Results:
            return AddResults(body, hero);
    }
}

void MoneyTab::AddOffers(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const LifeContext life = GameFlow::LifeOf(career);
    SectionHead(
        body,
        L::F("Предложения до {0}",
             SeasonDate::Of(InvestmentOpportunityService::NextRefresh(career.state)).DayMonth()),
        {.note = L::F("{0} из {1} в работе", static_cast<int>(career.hero.deposits.size()),
                      DepositService::MaxActive)});
    for (const LifestyleItemDef* venture : InvestmentOpportunityService::Offers(
             life.player, life.career, life.pool, GameFlow::WeeklyIncome(career)))
        AddOffer(body, desk, *venture);
    if (desk.IsSeen() && LifeNewsService::Remember(life, LifestyleKind::Portfolio))
        career.SaveSoon();
}

void MoneyTab::AddOffer(Element& body, const LifeDesk& desk, const LifestyleItemDef& venture) {
    const Risk risk = RiskOf(venture.riskBand);
    Element& card = Card(body);
    card.name = "venture-" + venture.id;
    Element& facts = CardFacts(card);
    Label(facts, Type::Name, L::T(venture.displayName));
    Label(facts, Type::Note, L::T(venture.description));
    Element& head = Line(facts);
    Label(head, Type::Value,
          Money::Format(venture.price) + " · " + Plural::WeeksAlone(venture.weeksToOpen));
    Element& word = head.New("risk");
    Dress(word, risk.tone);
    Pips(word, risk.pips);
    word.NewLabel("t-strong", L::T(risk.word));
    AddOdds(facts, venture);
    AddStake(card, desk, venture);
}

void MoneyTab::AddStake(Element& card, const LifeDesk& desk, const LifestyleItemDef& venture) {
    const Career& career = desk.career;
    Element& facts = *card.Child(0);
    if (DepositService::Of(career.hero, venture.id)) {
        Label(facts, Type::Strong, L::T("Уже вложено — деньги в работе"), Tone::Good);
        return;
    }
    if (InvestmentOpportunityService::Taken(career.state, venture.id)) {
        Label(facts, Type::Strong, L::T("Вложено в этом полугодии"), Tone::Quiet);
        return;
    }
    std::string blocked = DepositService::ClosedReason(
        career.hero, venture, InvestmentOpportunityService::IsOffered(career.state, venture.id));
    const int64_t missing = InvestmentOpportunityService::Stretch(career.hero, venture);
    if (blocked.empty() && missing > 0) blocked = L::F("Накопить ещё {0}", Money::Format(missing));
    if (!blocked.empty()) {
        Label(facts, Type::Note, blocked);
        return;
    }
    const auto place = [this, desk, &venture] {
        Career& now = desk.career;
        if (InvestmentOpportunityService::Place(now.hero, now.state, venture, now.random))
            view = View::Running;
        desk.Done();
    };
    // In a sheet: on the last card a second tap would meet the confirmation.
    Move(card, L::T("Рассмотреть вложение"), [desk, &venture, place] {
        Ask(desk, L::T(venture.displayName),
            L::F("Сейчас спишется {0}. На счёте останется {1}.", Money::Format(venture.price),
                 Money::Format(desk.career.hero.money - venture.price)) +
                " " +
                L::F("С шансом {0:P0} вернётся только {1}.",
                     DepositService::Odds(venture.riskBand).meh,
                     Money::Format(DepositService::Partly(venture.price))),
            L::T("Подтвердить вложение"), place);
    }).name = "venture-weigh";
}
