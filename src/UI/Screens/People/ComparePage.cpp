#include "UI/Screens/People/ComparePage.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/AgentService.h"
#include "Deals/InterestService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/People/Specialists.h"

using namespace Parts;

namespace {

void AddSide(Element& pair, const Specialist& person, std::string_view when, bool isNew,
             const StaffFaces& faces) {
    Element& side = pair.New(isNew ? "beside__one beside__one--new" : "beside__one");
    faces.Show(side.New("beside__face"), person);
    Element& rating = Label(side, Type::Verb, person.rating);
    rating.AddClass("beside__rating");
    if (!person.isNewcomer) RatingTone::Apply(rating, person.score);
    Element& words = side.New("beside__words");
    Label(words, Type::Note, when);
    Label(words, Type::Name, Text::Surname(person.name));
    Label(words, Type::Note, person.specialty);
}

void AddNobody(Element& pair) {
    Element& words = pair.New("beside__one").New("beside__words");
    Label(words, Type::Note, L::T("Сейчас"));
    Label(words, Type::Name, L::T("Никого"));
}

void AddEffect(Element& list, const PersonEffect& effect) {
    Element& row = list.New("beside__row");
    Label(row, Type::Name, effect.before, Tone::Quiet);
    Label(row, Type::Body, effect.name);
    Label(row, effect.isOpen ? Type::Note : Type::Name, effect.after,
          effect.better > 0   ? Tone::Good
          : effect.better < 0 ? Tone::Bad
                              : Tone::Plain);
}

// Who has nobody yet gives nothing up.
std::string Consequence(PeopleRole role, const CareerState& career) {
    switch (role) {
        case PeopleRole::Agent:
            if (InterestService::RespondedCount(career) == 0)
                return L::T("Агента меняют не чаще раза в сезон") + ".";
            return Text::Sentences({L::T("Разговоры с клубами начнутся заново. Следующая смена — в "
                                         "новом сезоне."),
                                    AgentService::KeptWords(career)});
        case PeopleRole::Marketer:
            return L::T(
                "Подписанные рекламные сделки сохранят условия. Следующая смена — в новом "
                "сезоне.");
        case PeopleRole::Coach:
            break;
    }
    if (!career.personalCoach) return {};
    return L::T(
        "Новый тренер заменит прежнего. Старый взнос не возвращается. Зарплата "
        "списывается каждую неделю.");
}

}  // namespace

void ComparePage::Fill(Element& page) {
    const Career& career = OpenCareer();
    PageHead(page, L::T("Сравнение"), {.back = [this] { Close(); }});
    Element& body = Body(page);
    const std::vector<Specialist> people = GameFlow::Candidates(career, role);
    const Specialist* then =
        FirstOf(people, [this](const Specialist& one) { return one.id == id; });
    if (!then) {
        Empty(body, L::T("Кандидат больше недоступен"), "");
        return;
    }
    const std::optional<Specialist> now = GameFlow::HiredPerson(career, role);
    Element& pair = body.New("beside");
    const StaffFaces faces(career, role);
    if (now)
        AddSide(pair, *now, L::T("Сейчас"), false, faces);
    else
        AddNobody(pair);
    AddSide(pair, *then, L::T("С ним"), true, faces);

    const std::vector<PersonEffect> effects = GameFlow::EffectsOf(career, now, *then);
    for (const PersonEffect& effect : effects)
        if (!effect.minor) AddEffect(body, effect);
    if (std::any_of(effects.begin(), effects.end(), [](const auto& one) { return one.minor; })) {
        Element& rest = Fold(body, L::T("Все эффекты агента")).Content();
        for (const PersonEffect& effect : effects)
            if (effect.minor) AddEffect(rest, effect);
    }
    if (role == PeopleRole::Marketer) AddTopBrands(body, *then);
    Element& about = Inset(body);
    if (then->isNewcomer)
        Label(about, Type::Note,
              L::T("Новичок: точные эффекты станут известны после найма. Цена и комиссия известны "
                   "заранее."),
              Tone::Warn);
    Label(about, Type::Note, then->biography);
    if (!then->flaw.empty()) Label(about, Type::Note, then->flaw, Tone::Warn);
    AddPrice(page, now, *then);
}

// What stands on the ticket is what he pays: a price that has changed is shown before it is taken.
void ComparePage::AddPrice(Element& page, const std::optional<Specialist>& now,
                           const Specialist& then) {
    Career& career = OpenCareer();
    const int64_t parting = now ? GameFlow::BreakFee(career, role) : 0;
    const int64_t total = parting + then.fee;
    Element& ticket = Ticket(page);
    Element& facts = CardFacts(ticket);
    if (now) {
        Fact(facts, L::T("Гонорар нового специалиста"), Money::Format(then.fee));
        Fact(facts, L::T("Неустойка нынешнему"), Money::Format(parting));
    }
    Fact(facts, L::T("После найма"), then.cost, {.words = true});
    const std::string note = then.blocker.empty() ? Consequence(role, career.state) : then.blocker;
    if (!note.empty()) Label(facts, Type::Note, note, Tone::Warn);
    if (role == PeopleRole::Marketer) AddLackForBrands(facts, career, then);
    Move(
        ticket,
        total > 0 ? L::F(now ? "Заменить за {0}" : "Нанять за {0}", Money::Format(total))
                  : std::string(L::T(now ? "Заменить бесплатно" : "Нанять бесплатно")),
        [this, &career, total, fee = then.fee] {
            if (fee + GameFlow::BreakFee(career, role) == total && GameFlow::Hire(career, role, id))
                Close();
            else
                Refill();
        },
        {.enabled = then.blocker.empty()})
        .name = "people-hire";
}
