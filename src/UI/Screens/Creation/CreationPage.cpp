#include "UI/Screens/Creation/CreationPage.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Platform/Json.h"
#include "Save/SaveService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

struct StepTexts {
    std::string_view title, name;
};
static constexpr StepTexts kSteps[] = {
    {"С ЧЕГО НАЧНЁШЬ", "НАЧАЛО"}, {"КТО ТЫ", "ИГРОК"},         {"ПОЗИЦИЯ", "ПОЗИЦИЯ"},
    {"СТРАНА", "СТРАНА"},         {"КУДА ТЕБЯ ЗОВУТ", "КЛУБ"}, {"ПРОВЕРЬ И НАЧНИ", ""},
};

// His country's colours; before he has one, the game's own.
ClubIdentity CreationPage::ShirtLook() {
    if (countryChosen) return Screen().content.world.CrestOf(Form().country->id);
    ClubIdentity look;
    look.primary = {0.08f, 0.22f, 0.36f, 1};
    look.secondary = {0.78f, 1, 0.18f, 1};
    return look;
}

HeroForm& CreationPage::Form() {
    if (form) return *form;
    form = std::make_unique<HeroForm>(Screen().content, kept.beginning);
    if (kept.slot > 0) GoOn();
    return *form;
}

void CreationPage::Fill(Element& page) {
    constexpr int kKeepMs = 500;  // he may be typing
    countries = nullptr;
    Form();
    keeping.Cancel();
    keeping = page.Every(kKeepMs, [this] { Keep(); });
    Keep();
    ClubTheme::Apply(page, ShirtLook());
    AddHead(page);
    FillStep(page);
    if (enters != 0) UiMotion::RevealX(*page.FindKind<ScrollView>(), std::exchange(enters, 0));
}

void CreationPage::FillStep(Element& page) {
    switch (step) {
        case Origin:
            return FillOrigin(page);
        case Player:
            return FillPlayer(page);
        case Position:
            return FillPosition(page);
        case Country:
            return FillCountry(page);
        case Club:
            return FillClub(page);
        case Summary:
            return FillSummary(page);
    }
}

void CreationPage::AddHead(Element& page) {
    Element& head = page.New("creation__head");
    head.name = "head-" + std::to_string(step);  // a quick thumb goes back one step
    Element& back = head.NewButton("creation__back t-label",
                                   step == Origin ? L::T("← В меню") : L::T("← Назад"));
    back.name = "creation-back";
    back.OnClick([this] { StepBack(); });
    Label(head, Type::Note, L::T(Presets::Eyebrow(Form().beginning)), Tone::Quiet);
    Label(head, Type::Title, L::T(kSteps[step].title)).SetRole("heading");
    if (step == Summary)
        Label(head, Type::Head, L::T("ГОТОВО"), Tone::Now);
    else
        Label(head, Type::Verb, std::to_string(step + 1) + " / 5");
    std::vector<std::string> names;
    for (int i = Origin; i <= Club; ++i)
        names.emplace_back(L::T(kSteps[i].name));
    Steps(page, names, step, [this](int to) { GoTo(static_cast<Step>(to)); });
    const std::string note = Presets::Note(Form().beginning, step, Screen().content.world);
    if (!note.empty()) Label(page, Type::Note, note).AddClass("creation__given");
}

void CreationPage::Explain(Element& body, std::string_view text) {
    if (Presets::Note(Form().beginning, step, Screen().content.world).empty())
        Label(body, Type::Note, text, Tone::Quiet).AddClass("creation__note");
}

// ---- While the page may go ----

void CreationPage::GoOn() {
    form->Read(kept);
    countryChosen = kept.countryChosen;
    step = static_cast<Step>(std::clamp<int>(kept.step, Origin, Summary));
    if (!form->IsComplete()) step = std::min(step, form->position ? Country : Position);
    if (step <= Country) return;
    seed = kept.seed;
    MakeWorld();
    offer = kept.offer;
    if (!PickedOffer()) step = Club;
}

// Only of a career that will be saved.
void CreationPage::Keep() {
    const SaveService* saves = OpenCareer().saves;
    if (!saves) return;
    HeroDraft draft;
    draft.slot = saves->Slot();
    draft.step = step;
    draft.offer = offer;
    draft.seed = seed;
    draft.countryChosen = countryChosen;
    Form().Write(draft);
    if (WriteJson(draft) == WriteJson(kept)) return;
    kept = std::move(draft);
    kept.Keep();
}

// ---- The ticket ----

Element& CreationPage::AddPicked(Element& page, std::string_view picked) {
    Element& ticket = Ticket(page);
    Element& line = Line(CardFacts(ticket));
    Label(line, Type::Label, L::T("ВЫБРАНО"));
    Label(line, Type::Head, picked);
    return ticket;
}

Element& CreationPage::AddNext(Element& ticket, std::string_view verb, bool enabled) {
    Element& move = Move(ticket, verb, [this] { Next(); }, {.enabled = enabled});
    move.name = "creation-next";
    ticket.name = "step-" + std::to_string(step);  // the same word, but another question
    return move;
}

// ---- From step to step ----

void CreationPage::GoTo(Step to) {
    enters = to > step ? 10.0f : -10.0f;
    step = to;
    Refill();
}

bool CreationPage::StepBack() {
    if (step == Origin)
        LeaveCareer();
    else
        GoTo(static_cast<Step>(step - 1));
    return true;
}

void CreationPage::Next() {
    if (step == Summary) return Sign();
    // Each pass makes the hero, his world and his offers anew.
    if (step == Country) {
        if (!Form().IsComplete()) return;
        offer = -1;
        seed = Random().Next();
        MakeWorld();
    }
    GoTo(static_cast<Step>(step + 1));
}

void CreationPage::MakeWorld() {
    OpenCareer().random = Random(seed);
    GameFlow::BeginCareer(OpenCareer(), form->Hero());
    OpenCareer().hero.portraitId = form->portrait;
}

std::string_view GapPrompt(CreationGap gap) {
    switch (gap) {
        case CreationGap::FirstName:
            return "ВВЕДИ ИМЯ";
        case CreationGap::LastName:
            return "ВВЕДИ ФАМИЛИЮ";
        case CreationGap::BothNames:
            return "ВВЕДИ ИМЯ И ФАМИЛИЮ";
        case CreationGap::FirstNameLatin:
            return "ИМЯ — ТОЛЬКО ЛАТИНИЦЕЙ";
        case CreationGap::LastNameLatin:
            return "ФАМИЛИЯ — ТОЛЬКО ЛАТИНИЦЕЙ";
        case CreationGap::Number:
            return "ВВЕДИ НОМЕР ОТ 1 ДО 99";
        case CreationGap::None:
            break;
    }
    return "ДАЛЕЕ";
}
