#include "UI/Screens/People/PeopleTab.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/PeopleResults.h"
#include "Deals/TrainerService.h"
#include "Flow/Week/AdRewards.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/People/ComparePage.h"
#include "UI/Screens/People/PersonPage.h"
#include "UI/Screens/People/Specialists.h"

using namespace Parts;

namespace {

std::string ResultLine(const CareerState& state, PeopleRole role) {
    const auto [result, previous] = PeopleResults::ReadForDisplay(state, role);
    if (!result) return L::T("Результаты начнут записываться с ближайших событий");
    const std::string work =
        role == PeopleRole::Agent
            ? L::F("новых клубов {0} · предложений {1}", result->contacts, result->offers)
        : role == PeopleRole::Marketer
            ? L::F("предложений {0} · сделок {1}", result->offers, result->deals)
            : L::F("+{0} XP от тренера", result->trainingXp);
    return previous ? L::F("Прошлый сезон: {0}", work) : L::F("За сезон: {0}", work);
}

// What he saves without an agent.
std::string CommissionHint(const Career& career) {
    const std::vector<AgentState>& agents = career.state.agentOffers;
    float least = career.content.balance.agentSharePercent, most = least;
    if (!agents.empty()) {
        const auto [low, high] = std::minmax_element(
            agents.begin(), agents.end(), [](const AgentState& one, const AgentState& other) {
                return one.commission < other.commission;
            });
        least = low->commission;
        most = high->commission;
    }
    return RoundToInt(least * 100) == RoundToInt(most * 100)
               ? L::F("Без агента комиссии нет. Обычно агент берёт около {0:P0}.", least)
               : L::F("Без агента комиссии нет. Сейчас кандидаты берут {0:P0}–{1:P0}.", least,
                      most);
}

}  // namespace

std::string_view PeopleTab::HelpTopic() const {
    return role == PeopleRole::Agent      ? "profile.people.agent"
           : role == PeopleRole::Marketer ? "profile.people.marketer"
                                          : "profile.people.coach";
}

// ---- The page ----

void PeopleTab::Fill(ScrollView& body, const Desk& desk) {
    Switch(
        body,
        {RoleName(PeopleRole::Agent), RoleName(PeopleRole::Marketer), RoleName(PeopleRole::Coach)},
        static_cast<int>(role), [this, desk](int chosen) {
            role = static_cast<PeopleRole>(chosen);
            desk.Refill();
        });
    const StaffFaces faces(desk.career, role);
    AddHired(body, desk.screen, faces);
    const auto person = GameFlow::HiredPerson(desk.career, role);
    const auto before = std::exchange(hired, person ? person->id : "");
    if (before && before != hired)  // whom he has found far below stands above
        body.After(50, [&body] { body.ScrollTo(Point{}); });
    if (desk.career.hero.retired) return;
    AddCandidates(body, desk, faces);
    AddNewcomers(body, desk);
}

// He wears a pass on the club's tape.
void PeopleTab::AddHired(Element& body, CareerScreen& screen, const StaffFaces& faces) const {
    Career& career = *screen.career;
    const auto person = GameFlow::HiredPerson(career, role);
    if (!person) {
        Element& none = Band(body);
        Label(none, Type::Name, L::T("Специалист не нанят"));
        if (role == PeopleRole::Agent && !career.hero.retired)
            Label(none, Type::Note, CommissionHint(career));
        return;
    }
    Element& pass = Card(body);
    pass.AddClass("pass");
    pass.New("pass__tape");
    Element& facts = CardFacts(pass);
    const std::string surname = Text::Surname(person->name);
    const IdentityHead head = Identity(
        facts, surname,
        {.first =
             std::string(Text::Trim(person->name.substr(0, person->name.size() - surname.size()))),
         .figureLabel = L::T("Рейтинг"),
         .figure = person->rating,
         .rating = person->score});
    faces.Show(head.face, *person);
    if (!career.hero.retired) AddWorkStatus(facts, career, role);
    for (const std::string& line :
         {person->specialty, person->cost, ResultLine(career.state, role)})
        Label(facts, Type::Note, line);
    if (career.hero.retired) return;
    Move(pass, L::T(role == PeopleRole::Coach ? "Работа и развитие" : "Работа и поручение"),
         [&screen, role = role] { screen.Open<PersonPage>(role); })
        .name = "people-open";
}

// ---- The market ----

std::vector<Specialist> PeopleTab::Sorted(const Career& career) const {
    std::vector<Specialist> people = GameFlow::Candidates(career, role);
    const auto sort = [&people](auto comesFirst) {
        std::stable_sort(people.begin(), people.end(), comesFirst);
    };
    sort([](const Specialist& one, const Specialist& other) {
        return Text::CompareForReader(one.name, other.name) < 0;
    });
    if (order == Order::Price)
        sort([](const Specialist& one, const Specialist& other) { return one.fee < other.fee; });
    else if (order == Order::Specialty)
        sort([](const Specialist& one, const Specialist& other) {
            return Text::CompareForReader(one.specialty, other.specialty) < 0;
        });
    else
        sort([](const Specialist& one, const Specialist& other) {
            const auto rank = [](const Specialist& person) {
                return std::tuple(!person.blocker.empty(), -person.score, person.fee);
            };
            return rank(one) < rank(other);
        });
    return people;
}

void PeopleTab::AddCandidates(Element& body, const Desk& desk, const StaffFaces& faces) {
    const Career& career = desk.career;
    const std::vector<Specialist> people = Sorted(career);
    SectionHead(body, L::F("Кандидаты · {0}", static_cast<int>(people.size())));
    if (role == PeopleRole::Coach && career.hero.reputation < TrainerService::FirstReputation)
        NoticeLine(body,
                   L::F("Личный тренер пойдёт к тебе с репутации {0}. Сейчас {1}.",
                        TrainerService::FirstReputation, career.hero.reputation),
                   Tone::Warn);
    if (people.size() > 1)
        Chips(body, {L::T("Сначала доступные"), L::T("Цена"), L::T("Специализация")},
              static_cast<int>(order), [this, desk](int chosen) {
                  order = static_cast<Order>(chosen);
                  desk.Refill();
              });
    for (const Specialist& person : people)
        AddCandidate(body, desk, person, faces);
    if (people.empty())
        Label(Inset(body), Type::Body,
              L::T("Сейчас кандидатов нет. Новый список появится при обновлении рынка."),
              Tone::Quiet);
}

void PeopleTab::AddNewcomers(Element& body, const Desk& desk) const {
    const Career& career = desk.career;
    Element& foot = Inset(body);
    if (GameFlow::CanAdReroll(career, role)) {
        Button(foot, L::T("Новые кандидаты"),
               [desk, role = role] {
                   GameFlow::AdRerollMarket(desk.career, role);
                   desk.Refill();
               },
               {.wide = true})
            .name = "people-reroll";
        Label(
            foot, Type::Note,
            L::F("Бесплатно, раз в {0}", Plural::Weeks(career.content.balance.adStaffRerollWeeks)),
            Tone::Quiet);
    }
    Label(foot, Type::Note,
          L::T(role == PeopleRole::Coach ? "Новые кандидаты — в межсезонье и середине сезона"
                                         : "Новые кандидаты — в межсезонье"));
}

void PeopleTab::AddCandidate(Element& body, const Desk& desk, const Specialist& person,
                             const StaffFaces& faces) const {
    const Career& career = desk.career;
    Element& card = body.New("candidate");
    const PersonRow head = Person(card, person.name,
                                  {.state = person.specialty + " · " + person.cost,
                                   .end = person.rating,
                                   .rating = person.isNewcomer ? 0 : person.score});
    faces.Show(head.face, person);
    Element& terms = card.New("candidate__terms");
    Element& words = terms.New("candidate__words");
    if (person.isNewcomer)
        Label(words, Type::Note, L::T("Новичок · насколько он полезен, станет ясно после найма"));
    if (role == PeopleRole::Coach)
        Label(words, Type::Note, TrainerGains(person, career.hero.ageYears));
    if (!person.flaw.empty()) Label(words, Type::Note, person.flaw);
    Label(words, Type::Strong, L::F("Взнос {0}", Money::Format(person.fee)));
    if (!person.blocker.empty()) Label(words, Type::Note, person.blocker, Tone::Warn);

    Element& ways = terms.New("candidate__ways");
    Button(ways, L::T("Сравнить") + " ›", [desk, role = role, id = person.id] {
        desk.screen.Open<ComparePage>(role, id);
    }).name = "people-compare-" + person.id;
    if (person.isNewcomer && !person.outOfReach && GameFlow::CanAdReveal(career))
        Button(ways, L::T("Точный рейтинг"), [desk, role = role, id = person.id] {
            GameFlow::AdReveal(desk.career, role, id);
            desk.Refill();
        }).name = "people-reveal-" + person.id;
}
