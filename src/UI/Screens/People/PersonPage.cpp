#include "UI/Screens/People/PersonPage.h"

#include "Context/HisClub.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/AgentService.h"
#include "Deals/InterestService.h"
#include "Deals/PeopleResults.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Window.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Deals/Suitors.h"
#include "UI/Screens/People/BriefSheet.h"
#include "UI/Screens/People/Specialists.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

void AddHead(Element& body, const Specialist& person) {
    Element& head = body.New("person-head");
    Portraits::RenderStaffPortrait(FaceTile(head, FaceSize::Large), person.role,
                                   Portraits::StaffPlace(person.role, person.name), person.Age());
    Element& copy = head.New("person-head__copy");
    Label(copy, Type::Strong, person.specialty);
    Label(copy, Type::Note, person.cost);
    Element& rating = head.New("person-head__rating");
    Element& figure = Label(rating, Type::Figure, person.rating);
    if (!person.isNewcomer) RatingTone::Apply(figure, person.score);
    Label(rating, Type::Note, L::T("Рейтинг"));
}

void AddResults(Element& body, const CareerState& state, PeopleRole role) {
    const auto [result, previous] = PeopleResults::ReadForDisplay(state, role);
    SectionHead(body, previous ? L::T("Результат за прошлый сезон") : L::T("Результат за сезон"));
    if (!result) {
        Label(Inset(body), Type::Body,
              L::T("Пока нет записей — статистика появится после первых результатов."),
              Tone::Quiet);
        return;
    }
    Element& figures = Figures(body);
    const auto add = [&figures](const std::string& value, const char* label) {
        Figure(figures, value, L::T(label));
    };
    if (role == PeopleRole::Agent) {
        add(std::to_string(result->contacts), "Новые клубы");
        add(std::to_string(result->offers), "Предложения в окнах");
    } else if (role == PeopleRole::Marketer) {
        add(std::to_string(result->offers), "Предложения");
        add(std::to_string(result->deals), "Подписания и продления");
    } else {
        add("+" + std::to_string(result->trainingXp), "Дополнительный XP");
    }
    add(Money::Format(result->paid), "Выплачено");
    if (role == PeopleRole::Marketer)
        Fact(body, L::T("Реклама на руки"), Money::Format(result->netIncome));
    Label(
        Inset(body), Type::Note,
        L::F(previous ? "Прошлый сезон, с {0}-й недели — пока он работал с тобой."
                      : "С {0}-й недели этого сезона — пока он работает с тобой.",
             result->sinceWeek) +
            " " +
            L::T(role == PeopleRole::Coach ? "XP — с тренировок и матчей."
                                           : "Предложения могут приходить и независимо от него."));
}

}  // namespace

void OpenPerson(CareerScreen& screen, PeopleRole role) {
    if (GameFlow::HiredPerson(*screen.career, role))
        screen.Open<PersonPage>(role);
    else
        OpenCandidates(screen, role);
}

void PersonPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const auto person = GameFlow::HiredPerson(career, role);
    PageHead(page, person ? person->name : RoleName(role), {.back = [this] { Close(); }});
    Element& body = Body(page);
    if (!person) {
        Empty(body, L::T("Специалист не нанят"), "");
        return;
    }
    AddHead(body, *person);
    AddBrief(body);
    Element& work = Inset(body);
    AddWorkStatus(work, career, role);
    Label(work, Type::Note,
          role == PeopleRole::Coach
              ? TrainerGains(*person, career.hero.ageYears)
              : std::string(L::T("Поручение влияет на поиск, но не гарантирует предложение.")));
    AddResults(body, career.state, role);
    if (role == PeopleRole::Agent) AddClubs(body);
    if (role == PeopleRole::Marketer)
        Row(body, L::T("Рекламные контракты"), [this] {
            Screen().Open<ContractPage>(Contracts::Brands);
        }).name = "people-contracts";
    AddEffects(body, *person);
    SectionHead(body, L::T("О специалисте"));
    Element& about = Inset(body);
    Label(about, Type::Note, person->biography);
    if (!person->flaw.empty()) Label(about, Type::Note, person->flaw);
    if (role == PeopleRole::Agent)
        Label(about, Type::Note,
              L::F("Всем агентам за карьеру: {0}", Money::Format(career.state.agentPaidTotal)));
    AddWaysOut(body, *person);
}

void PersonPage::AddBrief(Element& body) {
    if (role == PeopleRole::Agent) AddAgentBrief(body, Screen());
    if (role == PeopleRole::Marketer) AddMarketerBrief(body, Screen());
}

// The clubs that he talks to for the hero.
void PersonPage::AddClubs(Element& body) {
    Career& career = OpenCareer();
    const BalanceConfig& config = career.content.balance;
    SectionHead(body, L::T("Над чем работает"),
                {.note = L::F("ведёт {0} из {1}", InterestService::RespondedCount(career.state),
                              AgentService::InterestSlots(career.state, config))});
    Element& slabs = Slabs(body);
    for (const ClubInterest& club : GameFlow::InterestList(career))
        if (club.responded)
            ClubSlab(slabs, career.World(), club.clubId, SlabSize::Row,
                     {.line = WordsOf(career, club).line, .tap = ToClub(Screen(), club.clubId)});
    const bool mayTalk =
        !LoanContractService::LeavesInSummer(career.state) && !GameFlow::LastWindowOver(career);
    if (slabs.Children().empty())
        Empty(body, L::T("Сейчас он ни за кого не взялся."),
              mayTalk ? L::T("Скажи ему, каким клубом заняться, — в разделе «Контракты → "
                             "Трансферы». Там же видно, кто за тобой следит.")
                      : "");
    Row(body, L::F("Все, кто следит · {0}", static_cast<int>(career.state.interest.size())),
        [this] { Screen().Open<ContractPage>(Contracts::Transfers); })
        .name = "people-suitors";
}

void PersonPage::AddEffects(Element& body, const Specialist& person) {
    SectionHead(body, L::T("Что он даёт"));
    const std::vector<PersonEffect> effects = GameFlow::EffectsOf(OpenCareer(), {}, person);
    const auto add = [&effects](Element& parent, bool minor) {
        Element& table = Compare(parent, L::T("Без него"), L::T("С ним"));
        for (const PersonEffect& effect : effects)
            if (effect.minor == minor)
                CompareRow(table, effect.name, effect.before, effect.after,
                           effect.better > 0   ? Tone::Good
                           : effect.better < 0 ? Tone::Bad
                                               : Tone::Plain);
    };
    add(body, false);
    if (role == PeopleRole::Agent) add(Fold(body, L::T("Все эффекты агента")).Content(), true);
    if (role == PeopleRole::Marketer) AddTopBrands(body, person);
}

void PersonPage::AddWaysOut(Element& body, const Specialist& person) {
    Row(body, L::T("Подобрать замену"), [this] { OpenCandidates(Screen(), role); }).name =
        "people-replace";
    Row(body, L::T(person.role == PeopleRole::Coach ? "Уволить тренера" : "Разорвать договор"),
        [this] { Screen().Open<DismissSheet>(role); })
        .name = "people-dismiss";
}

// ---- Parting ----

void DismissSheet::Fill(Element& sheet) {
    Career& career = OpenCareer();
    sheet.NewLabel("sheet__title", L::T("Завершить работу"));
    const auto person = GameFlow::HiredPerson(career, role);
    if (!person) return;
    const int64_t fee = GameFlow::BreakFee(career, role);
    std::string rest =
        role == PeopleRole::Coach
            ? std::string(L::T("Взнос не возвращается. Другого тренера можно нанять сразу."))
            : std::string(L::T("До следующего сезона нового специалиста нанять нельзя."));
    if (role == PeopleRole::Marketer) rest += " " + L::T("Рекламные контракты останутся в силе.");
    if (role == PeopleRole::Agent && InterestService::RespondedCount(career.state) > 0)
        rest += " " + L::T("Договорённости с клубами сбросятся.");
    if (role == PeopleRole::Agent)
        rest = Text::Sentences({rest, AgentService::KeptWords(career.state)});
    sheet.NewLabel("sheet__text", person->name);
    Element& ticket = Ticket(sheet);
    Element& facts = CardFacts(ticket);
    Fact(facts, L::T("Неустойка"), Money::Format(fee));
    Label(facts, Type::Note, rest, Tone::Warn);
    const auto part = [this, &career, fee, id = person->id] {
        const auto hired = GameFlow::HiredPerson(career, role);
        if (!hired || hired->id != id || GameFlow::BreakFee(career, role) != fee) return Refill();
        GameFlow::Dismiss(career, role);
        OpenCandidates(Screen(), role);  // closes this question, too
    };
    if (const std::string lack = Gate::Money(fee, career.hero.money); !lack.empty()) {
        Label(facts, Type::Note, lack, Tone::Bad);
    } else {
        Element& aside = CardAside(ticket, L::T("Подтвердить завершение"), part);
        aside.name = "people-part";
        Dress(aside, Tone::Bad);
    }
    // It comes up where he has just tapped: whoever taps twice keeps his man.
    Move(ticket, L::T("Продолжить работу"), [this] { Close(); }).name = "people-keep";
}
