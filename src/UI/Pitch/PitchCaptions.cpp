#include "UI/Pitch/PitchCaptions.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "UI/Art/Colours.h"

namespace {

constexpr float kReadable = 2.4f;  // seconds

struct Shouted {
    const char* text;
    const char* tone;  // a class
    float seconds;
};

// `good`: for the hero's team.
Shouted ShoutFor(PitchBeat beat, bool good) {
    const char* const tone = good ? "pitch__shout--good" : "pitch__shout--info";
    switch (beat) {
        case PitchBeat::Net:
            return {"ГОЛ!", good ? "" : "pitch__shout--against", 1.9f};
        case PitchBeat::Save:
            return {"ВРАТАРЬ ОТБИЛ!", tone, 1.25f};
        case PitchBeat::Post:
            return {"ШТАНГА!", "pitch__shout--gold", 1.3f};
        case PitchBeat::Bar:
            return {"ПЕРЕКЛАДИНА!", "pitch__shout--gold", 1.3f};
        case PitchBeat::Block:
            return {"БЛОК!", tone, 1.1f};
        case PitchBeat::OffTheLine:
            return {"С ЛИНИИ!", tone, 1.15f};
        case PitchBeat::Miss:
            return {"МИМО!", tone, 1.05f};
        case PitchBeat::Over:
            return {"ВЫШЕ!", tone, 1.05f};
        case PitchBeat::Offside:
            return {"ОФСАЙД!", "pitch__shout--gold", 1.2f};
        case PitchBeat::Tackle:
            return {"ОТБОР!", tone, 1.1f};
        case PitchBeat::Interception:
            return {"ПЕРЕХВАТ!", tone, 1.1f};
        case PitchBeat::Foul:
            return {"ПЕНАЛЬТИ!", "pitch__shout--gold", 2.2f};
        case PitchBeat::HisFoul:
            return {"ФОЛ!", "pitch__shout--info", 1.2f};
        default:
            return {"ВЫНОС!", tone, 1.1f};
    }
}

}  // namespace

PitchCaptions::PitchCaptions(Element& pitch)
    : word(pitch.NewLabel("pitch__word t-strong")),
      shout(pitch.NewLabel("pitch__shout t-verb hidden")) {}

void PitchCaptions::Step(float seconds) {
    wordLeft -= seconds;
    quietFor -= seconds;
    if (shoutLeft <= 0) return;
    shoutLeft -= seconds;
    if (shoutLeft <= 0) shout.AddClass("hidden");
}

void PitchCaptions::Say(const std::string& text, const Rgba& colour, float seconds, bool loud) {
    const Rgba light = KitColours::Bright(colour);
    word.SetText(text);
    word.RemoveClass("hidden");
    word.Set(Style::BorderLeftColor, Css(light));
    if (loud) {
        word.Set(Style::BackgroundColor, Css(light));
        word.Set(Style::Color, Colours::Luminance(light) > 0.55f ? "#12171a" : "#f4efe3");
    } else {
        word.Unset(Style::BackgroundColor);
        word.Unset(Style::Color);
    }
    wordLeft = seconds;
}

void PitchCaptions::SayInPlay(const std::string& text, const Rgba& colour) {
    constexpr float kSeconds = 2;
    if (!inClip) return Say(text, colour, kSeconds);
    later = text;
    laterSide = colour;
}

// How long a word stands when the match runs faster, in seconds.
static float Hurried(float unhurried, int speed, float least = 0.7f) {
    return std::max(least, unhurried / static_cast<float>(std::max(speed, 1)));
}

void PitchCaptions::Follow(const LivePlay& play, const PitchKits& kits, int speed) {
    if (play.waits > 0) return;  // nobody presses yet
    if (shoutLeft > 0) return;   // one thing at a time
    const float before = std::exchange(pressure, play.news.pressure);
    const Rgba& onTop = kits.Side(play.news.pressure >= 0).shirt;
    if (knowsPressure && std::abs(pressure - before) >= 0.24f) {
        quietFor = 4.5f;
        return Say(L::T("Контратака"), kits.Side(pressure > before).shirt, Hurried(1.55f, speed));
    }
    knowsPressure = true;
    // Nobody presses at a kick-off, nor where the last words have the others.
    const auto half = static_cast<float>(play.news.half.value_or(0));
    const auto presses = [&](float side) { return !play.WarmsUp() && side * half >= 0; };
    const float gathers = presses(play.news.coming) ? play.news.coming : 0;
    const float foretold = std::exchange(coming, gathers);
    if (coming != 0 && coming != foretold) {
        quietFor = 6.5f;
        return Say(L::T("Давление"), kits.Side(coming > 0).shirt, Hurried(2.4f, speed));
    }
    if (wordLeft > 0) return;
    if (std::abs(pressure) >= 0.46f && presses(pressure) && quietFor <= 0) {
        quietFor = 6.5f;
        return Say(L::T("Давление"), onTop, Hurried(1.65f, speed));
    }
    constexpr float kUnchanged = 1.2f;
    Say(std::string(L::T(play.Mood())), kits.Side(play.own).shirt,
        Hurried(kReadable, speed, kUnchanged), false);
}

void PitchCaptions::BeginHighlight(const Highlight& highlight, const Rgba& colour) {
    inClip = true;
    side = colour;
    subtitle = L::T(highlight.subtitle);
    shot = highlight.shotMetres > 0 ? L::F("Удар с {0} м", highlight.shotMetres) : "";
    shotAt = highlight.shotAt;
    Say(L::T("Опасная атака"), side, 1.35f);
}

void PitchCaptions::BeginScene(const Rgba& colour) {
    inClip = true;
    side = colour;
    subtitle.clear();
    shot.clear();
    word.AddClass("hidden");
}

void PitchCaptions::FollowClip(float second) {
    if (!inClip) return;
    if (second >= shotAt && !shot.empty())
        Say(std::exchange(shot, {}), side, 9, false);
    else if (wordLeft <= 0 && !subtitle.empty())
        Say(std::exchange(subtitle, {}), side, 9, false);
}

void PitchCaptions::Hush() {
    wordLeft = 0;
    word.AddClass("hidden");
}

void PitchCaptions::EndClip() {
    inClip = false;
    Hush();
    knowsPressure = false;
    if (!later.empty()) SayInPlay(std::exchange(later, {}), laterSide);
}

void PitchCaptions::PutUp(std::string_view text, std::string_view tone, float seconds, bool right) {
    shout.SetText(L::T(text));
    std::string classes = "pitch__shout t-verb ";
    shout.SetClasses((classes += tone) += right ? " pitch__shout--right" : "");
    shoutLeft = seconds;
}

void PitchCaptions::ShoutRedCard() {
    PutUp("Удаление", "pitch__shout--against", 1.45f, false);
    shout.Unset(Style::BackgroundColor);
    shout.Unset(Style::Color);
}

void PitchCaptions::Shout(PitchBeat beat, bool good, bool assisted, bool onTheRight) {
    const Shouted said = ShoutFor(beat, good);
    const bool his = beat == PitchBeat::Net && assisted;
    PutUp(his ? "АССИСТ!" : said.text, said.tone, said.seconds, !onTheRight);
    // The colour of whoever scored.
    if (beat == PitchBeat::Net) {
        const Rgba light = KitColours::Bright(side);
        shout.Set(Style::BackgroundColor, Css(light));
        shout.Set(Style::Color, Colours::Luminance(light) > 0.55f ? "#12171a" : "#f4efe3");
    } else {
        shout.Unset(Style::BackgroundColor);
        shout.Unset(Style::Color);
    }
}
