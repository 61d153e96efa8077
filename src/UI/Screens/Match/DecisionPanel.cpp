#include "UI/Screens/Match/DecisionPanel.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Core/L.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "UI/Kit/OddsOption.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchSound.h"
#include "UI/Screens/Match/MatchWords.h"

using namespace Parts;

static std::string_view NoteOf(const PendingMoment& moment, const MomentOption& option) {
    return MatchFormula::ContextNote(option.moment, moment.stance);
}

// That the score asks for a risk is said once when every option is one.
static std::string_view NoteOfAll(const PendingMoment& moment) {
    const std::string_view note = NoteOf(moment, moment.options.front());
    const bool same =
        std::all_of(moment.options.begin(), moment.options.end(), [&](const MomentOption& one) {
            return !MatchFormula::IsCalm(one.moment) && NoteOf(moment, one) == note;
        });
    return same ? note : std::string_view();
}

void DecisionPanel::Fill(Element& parent, LiveMatch& match, Pitch shown) {
    pitch = std::move(shown);
    shownTenths = lastTick = -1;
    const PendingMoment& moment = match.Asked();
    // What takes more than two lines, and a name that takes more than one.
    constexpr size_t kTwoLines = 76, kLongName = 21;
    crowded = Text::Length(moment.situation) > kTwoLines;
    for (const MomentOption& option : moment.options)
        crowded |= Text::Length(option.Title()) > kLongName;
    crowded &= moment.options.size() > 2;
    const bool penalty = moment.penalty.has_value();
    auto& panel = parent.New<ScrollView>(penalty ? "decision decision--penalty" : "decision");
    panel.name = "decision";
    Element& head = panel.New("decision__head");
    head.NewLabel("decision__title t-head fit", MatchWords::DecisionTitle(moment))
        .SetRole("heading");
    seconds = &head.NewLabel("decision__seconds t-name");
    seconds->SetRole("timer");
    clock = &panel.New("decision__clock");
    bar = Bar(*clock, 1, {.tone = Tone::Now}).Child(0);
    Element& situation = panel.New("decision__situation");
    situation.SetRole("alert");
    situation.NewLabel("spoken", MatchWords::Standing(match));
    situation.NewLabel("", moment.situation);
    if (const std::string_view note = NoteOfAll(moment); !note.empty())
        situation.NewLabel("t-note", L::T(note));

    Element& options = Options(panel);
    options.ToggleClass("options--corners", penalty && moment.penalty->step == 0);
    for (int i = 0; i < static_cast<int>(moment.options.size()); ++i)
        AddOption(options, match, i);
    UiMotion::StaggerReveal(options, 4, 6, 30);
    Step(match);
}

static const char* GlyphOf(OptionAim::Kind kind) {
    switch (kind) {
        case OptionAim::Shot:
            return "glyph--shot";
        case OptionAim::Pass:
            return "glyph--pass";
        case OptionAim::Tackle:
            return "glyph--tackle";
        case OptionAim::Clearance:
            return "glyph--clear";
        case OptionAim::Stand:
            return "";
        default:
            return "glyph--run";
    }
}

// The arrow points as the ball or he will go on the pitch. The corners of a goal are too near to
// each other for that: there it says which.
int DecisionPanel::DegreesOf(const PendingMoment& moment, int option) const {
    constexpr int kToCorner = 38;
    const OptionAim& aim = (*pitch.aims)[static_cast<size_t>(option)];
    const float angle = std::atan2(aim.to.y - aim.from.y, aim.to.x - aim.from.x);
    const int degrees = moment.penalty ? kToCorner * (option - 1)
                                       : RoundToInt(angle * 180 / std::numbers::pi_v<float>);
    return degrees + (pitch.endsChanged ? 180 : 0);
}

void DecisionPanel::AddOption(Element& options, LiveMatch& match, int index) {
    const PendingMoment& moment = match.Asked();
    const MomentOption& choice = moment.options[static_cast<size_t>(index)];
    const bool isShot = moment.penalty || (choice.moment && choice.moment->isGoalAttempt);
    OddsLook look{.chance = choice.chance,
                  .tone = MatchFormula::ReadChance(choice.chance, isShot).tone,
                  .hint = choice.hint,
                  .skill = choice.skill};
    const bool sameWay = moment.penalty && moment.penalty->step > 0;
    if (static_cast<size_t>(index) < pitch.aims->size() && !sameWay) {
        // A run that ends with a shot is one: its short bar is the chance of a goal.
        look.way = isShot ? "glyph--shot" : GlyphOf((*pitch.aims)[static_cast<size_t>(index)].kind);
        look.degrees = DegreesOf(moment, index);
    }
    Element& option = OddsOption(
        options, choice.Title(), [&match, index] { match.Choose(index); }, look);
    option.name = "option-" + std::to_string(index);

    Element* notes = nullptr;
    const auto note = [&](std::string_view text, Tone tone = Tone::Plain) {
        if (text.empty()) return;
        if (!notes) notes = &option.New("odds__notes");
        Dress(notes->NewLabel("t-note", text), tone);
        crowded |= moment.options.size() > 2;
    };
    if (choice.LeadsToNext()) note(L::T("мяч останется у тебя"));
    if (NoteOfAll(moment).empty())
        note(L::T(NoteOf(moment, choice)),
             moment.stance == MatchFormula::Stance::Chasing && MatchFormula::IsCalm(choice.moment)
                 ? Tone::Warn
                 : Tone::Plain);
    note(choice.footNote, Tone::Warn);
    if (!choice.perks.empty()) note(L::F("Навыки для приёма: {0}", choice.perks));

    for (const EventKind kind :
         {EventKind::PointerEnter, EventKind::PointerDown, EventKind::FocusIn})
        option.On(
            kind, [this, index](Event&) { pitch.pointAt(index); }, true);
    option.On(EventKind::PointerLeave, [this](Event&) { pitch.pointAt(-1); });
}

void DecisionPanel::Step(const LiveMatch& match) {
    const float left = match.DecisionLeft(), total = match.DecisionSeconds();
    const int tenths = static_cast<int>(std::ceil(left * 10));
    if (tenths == shownTenths) return;
    shownTenths = tenths;
    seconds->SetText(L::F("{0:F1} с", static_cast<float>(tenths) / 10));
    bar->Set(Style::Value, Number(std::clamp(left / total, 0.0f, 1.0f)));
    const bool low = left <= 0.35f * total;
    clock->ToggleClass("decision__clock--low", low);
    const int whole = static_cast<int>(std::ceil(left));
    if (whole < 1 || whole > 3 || whole == lastTick) return;
    lastTick = whole;
    MatchSound::Play(SoundCue::Tick);
    UiMotion::Pop(*seconds, 1.3f, 420);
}
