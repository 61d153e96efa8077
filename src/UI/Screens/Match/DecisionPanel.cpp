#include "UI/Screens/Match/DecisionPanel.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchSound.h"
#include "UI/Screens/Match/MatchWords.h"

using namespace Parts;

void DecisionPanel::Fill(Element& parent, LiveMatch& match, Pitch shown) {
    pitch = std::move(shown);
    shownTenths = lastTick = -1;
    const PendingMoment& moment = match.Asked();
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
    situation.NewLabel("match-spoken", MatchWords::Standing(match));
    situation.NewLabel("", moment.situation);

    Element& options = Options(panel);
    options.ToggleClass("options--corners", penalty && moment.penalty->step == 0);
    for (int i = 0; i < static_cast<int>(moment.options.size()); ++i)
        AddOption(options, match, i);
    UiMotion::StaggerReveal(options, 4, 6, 30);
    Step(match);
}

// The edge tells how likely it is.
static ChoiceTone ToneOf(float chance) {
    return chance < 0.5f    ? ChoiceTone::Risky
           : chance < 0.65f ? ChoiceTone::Diplomatic
                            : ChoiceTone::Safe;
}

void DecisionPanel::AddOption(Element& options, LiveMatch& match, int index) {
    const PendingMoment& moment = match.Asked();
    const MomentOption& choice = moment.options[static_cast<size_t>(index)];
    Element& option =
        Option(options, choice.Title(), [&match, index] { match.Choose(index); },
               {.hint = choice.hint, .skill = choice.skill, .tone = ToneOf(choice.chance)});
    option.name = "option-" + std::to_string(index);
    option.Child(0)->AddClass("t-head");  // all of them must be in view

    if (moment.penalty && moment.penalty->step == 0) AddAim(option, index);

    const auto note = [&](std::string_view text, Tone tone = Tone::Plain) {
        if (!text.empty()) Dress(option.NewLabel("t-note", text), tone);
    };
    if (choice.LeadsToNext()) note(L::T("мяч останется у тебя"));
    note(L::T(MatchFormula::ContextNote(choice.moment, moment.stance)),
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

// Points as the kick will go on the pitch.
void DecisionPanel::AddAim(Element& option, int corner) const {
    Element& aim = option.New("glyph glyph--aim option__aim");
    option.Insert(0, aim.Hold());
    const int degrees = 38 * (corner - 1) + (pitch.endsChanged ? 180 : 0);
    aim.Set(Style::Transform, "rotate(" + std::to_string(degrees) + "deg)");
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
