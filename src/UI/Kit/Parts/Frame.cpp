// The frame of a page, its blocks, and everything that is pressed.
#include <algorithm>

#include "Core/L.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Parts/RowCopy.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Kit/UiMotion.h"

using namespace Parts;

namespace {

const char* ClassOf(Tone tone) {
    switch (tone) {
        case Tone::Good:
            return "is-good";
        case Tone::Warn:
            return "is-warn";
        case Tone::Bad:
            return "is-bad";
        case Tone::Gold:
            return "is-gold";
        case Tone::Now:
            return "is-now";
        case Tone::Quiet:
            return "is-quiet";
        case Tone::Plain:
            break;
    }
    return "";
}

const char* ClassOf(Type type) {
    switch (type) {
        case Type::Poster:
            return "t-poster fit";
        case Type::Kit:
            return "t-kit fit";
        case Type::Figure:
            return "t-figure fit";
        case Type::Title:
            return "t-title fit";
        case Type::Verb:
            return "t-verb fit";
        case Type::Name:
            return "t-name fit";
        case Type::Head:
            return "t-head fit";
        case Type::Value:
            return "t-value fit";
        case Type::Strong:
            return "t-strong fit";
        case Type::Label:
            return "t-label fit";
        case Type::Mini:
            return "t-mini fit";
        case Type::Body:
            return "t-body";
        case Type::Note:
            return "t-note";
    }
    return "";
}

// One of several buttons, of which one is chosen.
void AddChoices(Element& host, const Choices& choices, int chosen, const Choose& choose,
                const std::string& item, std::string_view role) {
    for (size_t i = 0; i < choices.size(); ++i) {
        const bool on = static_cast<int>(i) == chosen;
        Element& button = host.NewButton(on ? item + " " + item + "--on" : item);
        button.SetText(choices[i].text);
        button.SetRole(role);
        button.SetChosen(on);
        if (choices[i].news) button.New("dot");
        if (!on) button.OnClick([choose, i] { choose(static_cast<int>(i)); });
    }
}

}  // namespace

// ---- Text ----

Element& Parts::Label(Element& parent, Type type, std::string_view text, Tone tone) {
    Element& label = parent.NewLabel(ClassOf(type), text);
    Dress(label, tone);
    return label;
}

void Parts::Dress(Element& label, Tone tone) {
    if (tone != Tone::Plain) label.AddClass(ClassOf(tone));
}

// ---- The frame of a page ----

Element& Parts::PageHead(Element& page, std::string_view title, const HeadLook& look) {
    Element& head = page.New("page-head");
    if (look.back) IconButton(head, "back", L::T("Назад"), look.back);
    Element& name = head.NewLabel("page-head__title fit", title);
    name.SetRole("title");
    if (!look.value.empty() || !look.aside.empty()) {
        Element& aside = head.New("page-head__aside");
        if (!look.value.empty()) aside.NewLabel("page-head__value rolls", look.value);
        if (!look.aside.empty()) aside.NewLabel("", look.aside);
    }
    if (!look.note.empty()) head.NewLabel("page-head__note", look.note);
    return head;
}

// One that stands beyond the edge would leave him without a word on where he is.
static void ShowChosen(ScrollView& row, int chosen) {
    if (const Element* on = row.Child(static_cast<size_t>(std::max(chosen, 0))))
        row.After(0, [&row, on] { row.ScrollTo(*on); });
}

void Parts::Tabs(Element& page, const Choices& pages, int chosen, Choose choose) {
    auto& tabs = page.New<ScrollView>("tabs", true);
    tabs.SetRole("tablist");
    AddChoices(tabs, pages, chosen, choose, "tab", "tab");
    ShowChosen(tabs, chosen);
    if (Element* on = tabs.FindClass("tab--on")) on->OnClick([&page] { ToTop(page); });
}

ScrollView& Parts::Body(Element& page, std::string_view name) {
    auto& body = page.New<ScrollView>();
    body.name = name;
    return body;
}

void Parts::ToTop(Element& page) {
    for (const auto& part : page.Children())
        if (auto* body = dynamic_cast<ScrollView*>(part.get()); body && !body->horizontal)
            body->ScrollTo(Point{});
}

void Parts::Switch(Element& parent, const Choices& views, int chosen, Choose choose) {
    Element& row = parent.New("tswitch tswitch--wide");
    AddChoices(row, views, chosen, choose, "tswitch__item", "radio");
}

Element& Parts::SwitchRow(Element& parent, std::string_view name, const Choices& values, int chosen,
                          Choose choose, const SettingLook& look) {
    Element& row = parent.New("row");
    AddRowCopy(row, name, look.state);
    Element& group = row.New("tswitch");
    group.SetRole("radiogroup");
    group.SetSpokenName(name);
    AddChoices(group, values, chosen, choose, "tswitch__item", "radio");
    return row;
}

void Parts::Toggle(Element& parent, std::string_view name, bool on,
                   std::function<void(bool)> change, const SettingLook& look) {
    Element& row = parent.NewButton(on ? "row toggle toggle--on" : "row toggle");
    AddRowCopy(row, name, look.state);
    row.SetRole("switch");
    row.SetChosen(on);
    row.OnClick([&row, change] {
        const bool now = !row.HasClass("toggle--on");
        row.ToggleClass("toggle--on", now);
        row.SetChosen(now);
        change(now);
    });
}

void Parts::Chips(Element& parent, const Choices& filters, int chosen, Choose choose) {
    auto& chips = parent.New<ScrollView>("chips", true);
    for (size_t i = 0; i < filters.size(); ++i) {
        const bool on = static_cast<int>(i) == chosen;
        Element& chip = chips.NewButton(on ? "chip chip--on" : "chip");
        chip.NewLabel("chip__face", filters[i].text);
        chip.SetChosen(on);
        chip.OnClick([choose, i] { choose(static_cast<int>(i)); });
    }
    if (chosen > 0) ShowChosen(chips, chosen);
}

// ---- Blocks ----

Element& Parts::Band(Element& parent, bool near) {
    return parent.New(near ? "band band--near" : "band");
}
Element& Parts::Inset(Element& parent) {
    return parent.New("inset");
}
Element& Parts::Split(Element& parent) {
    return parent.New("split");
}
Element& Parts::Line(Element& parent) {
    return parent.New("line line--middle");
}

// ---- Buttons ----

Element& Parts::Button(Element& parent, std::string_view text, Tap tap, const ButtonLook& look) {
    std::string classes = "button";
    if (look.wide) classes += " button--wide";
    if (look.danger) classes += " button--danger";
    if (look.link) classes += " button--link";
    Element& button = parent.NewButton(classes, text);
    button.SetEnabled(look.enabled);
    button.OnClick(std::move(tap));
    return button;
}
Element& Parts::Buttons(Element& parent) {
    return parent.New("buttons");
}

Element& Parts::Glyph(Element& parent, std::string_view glyph) {
    return parent.New("glyph glyph--" + std::string(glyph));
}
Element& Parts::IconButton(Element& parent, std::string_view glyph, std::string_view label, Tap tap,
                           const IconLook& look) {
    Element& button = parent.NewButton(look.go ? "icon-button icon-button--go" : "icon-button");
    Glyph(button, glyph);
    button.SetSpokenName(label);
    button.SetEnabled(look.enabled);
    button.OnClick(std::move(tap));
    return button;
}

// ---- Ticket ----

Element& Parts::Card(Element& parent) {
    return parent.New("inset").New("card");
}
Element& Parts::Ticket(Element& page) {
    return page.New("foot card");
}
Element& Parts::CardFacts(Element& card) {
    return card.New("card__facts");
}
Element& Parts::CardPaper(Element& card) {
    return card.New("card__paper");
}
Element& Parts::CardAside(Element& card, std::string_view text, Tap tap) {
    Element& aside = card.NewButton("card__facts card__aside t-strong", text);
    aside.OnClick(std::move(tap));
    return aside;
}
Element& Parts::Move(Element& card, std::string_view verb, Tap tap, const MoveLook& look) {
    Element& move = card.NewButton(look.danger ? "card__move card__move--danger" : "card__move");
    move.NewLabel("card__verb fit", verb);
    if (!look.note.empty()) move.NewLabel("card__note t-note fit", look.note);
    move.New(look.done ? "card__arrow card__arrow--done glyph glyph--done"
                       : "card__arrow glyph glyph--back");
    move.SetEnabled(look.enabled);
    move.OnClick([&move, tap = std::move(tap)] {
        UiMotion::TearOff(move);
        tap();
    });
    return move;
}

Element& Parts::Stubs(Element& parent) {
    return parent.New("stubs");
}
Element& Parts::Stub(Element& parent, std::string_view text, Tap tap, const StubLook& look) {
    Element& stub = parent.NewButton("stub", text);
    if (!look.note.empty()) stub.NewLabel("t-mini", look.note);
    if (look.gathered >= 0) {
        stub.New("stub__gathered").Set(Style::Value, Number(std::min(look.gathered, 1.0f)));
        stub.ToggleClass("stub--near", look.gathered >= 0.75f);
    }
    stub.SetEnabled(look.enabled);
    stub.OnClick(std::move(tap));
    return stub;
}

// ---- A decision ----

static const char* ClassOf(ChoiceTone tone) {
    switch (tone) {
        case ChoiceTone::Safe:
            return "option option--good";
        case ChoiceTone::Diplomatic:
            return "option option--calm";
        case ChoiceTone::Risky:
            return "option option--risky";
        case ChoiceTone::Bold:
            return "option option--bold";
        case ChoiceTone::Deal:
            return "option option--deal";
    }
    return "option";
}

Element& Parts::Options(Element& parent) {
    return parent.New("options");
}
Element& Parts::Option(Element& options, std::string_view name, Tap tap, const OptionLook& look) {
    Element& option = options.NewButton(ClassOf(look.tone));
    option.Set(Style::Strength, std::to_string(look.strength));
    option.NewLabel("option__name", name);
    if (!look.hint.empty() || !look.skill.empty()) {
        Element& foot = option.New("option__foot");
        if (!look.hint.empty()) foot.NewLabel("option__hint", look.hint);
        if (!look.skill.empty())
            RatingTone::SetNumericText(foot.NewLabel("option__skill"), look.skill);
    }
    option.SetEnabled(look.enabled);
    option.OnClick(std::move(tap));
    return option;
}
void Parts::ShowTaken(Element& options, int taken) {
    for (size_t i = 0; i < options.Children().size(); ++i) {
        Element& option = *options.Child(i);
        option.AddClass(static_cast<int>(i) == taken ? "option--on" : "option--dropped");
        option.IgnorePointer();
    }
}
void Parts::Take(Element& options, int taken, Tap then) {
    ShowTaken(options, taken);
    options.After(UiMotion::TapMs, std::move(then));
}

Element& Parts::Answers(Element& parent) {
    return parent.New("inset answers");
}
Element& Parts::Answer(Element& answers, std::string_view name, Tap tap, const AnswerLook& look) {
    Element& answer = answers.NewButton("answer");
    Element& copy = answer.New("answer__copy");
    copy.NewLabel("card__verb fit", name);
    if (!look.note.empty()) copy.NewLabel("t-note", look.note);
    answer.New("card__arrow glyph glyph--back");
    answer.SetEnabled(look.enabled);
    answer.OnClick(std::move(tap));
    return answer;
}

Element& Parts::Pick(Element& parent, std::string_view name, Tap tap, const PickLook& look) {
    Element& pick = parent.NewButton(look.on ? "pick pick--on" : "pick");
    Element& copy = pick.New("pick__copy");
    copy.NewLabel("pick__name", name);
    if (!look.note.empty()) copy.NewLabel("pick__note", look.note);
    pick.SetChosen(look.on);
    pick.SetEnabled(look.enabled);
    pick.OnClick(std::move(tap));
    return pick;
}
