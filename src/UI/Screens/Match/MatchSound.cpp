#include "UI/Screens/Match/MatchSound.h"

#include <algorithm>
#include <cmath>

#include "UI/Screens/Match/LiveMatch.h"

MatchSound::MatchSound() {
    if (GameAudio::Instance) GameAudio::Instance->SetMatchActive(true);
}
MatchSound::~MatchSound() {
    if (!GameAudio::Instance) return;
    GameAudio::Instance->SetMatchActive(false);
    GameAudio::Instance->Stadium(0);
}

void MatchSound::Play(SoundCue cue) {
    if (GameAudio::Instance) GameAudio::Instance->Play(cue);
}

void MatchSound::Tell(const MatchNews& news) {
    if (news.answer) return;  // his touch of the ball and the whistle have been heard
    // The crowd roars and groans at every kick, also where the score stays.
    if (const std::optional<MatchChance>& chance = news.event.chance;
        chance && chance->start == ChanceStart::Penalty && chance->end != ChanceEnd::NoShot)
        return Play(chance->own == (chance->end == ChanceEnd::Goal) ? SoundCue::Goal
                                                                    : SoundCue::Conceded);
    switch (news.event.type) {
        case MatchEventType::TeamGoal:
            return Play(SoundCue::Goal);
        case MatchEventType::OpponentGoal:
            return Play(SoundCue::Conceded);
        case MatchEventType::Card:  // what it is for has been whistled
            return news.card == MatchNews::Card::Injury ? Play(SoundCue::Whistle) : void();
        case MatchEventType::Chance:
            return Play(SoundCue::Chance);
        default:
            return;
    }
}

static float LevelOf(const LiveMatch& match) {
    constexpr float kMurmur = 0.08f, kPlay = 0.24f, kLoudest = 0.62f;
    if (match.Now() == LiveMatch::Scene::Result) return 0;
    if (match.Now() == LiveMatch::Scene::Break || match.Speed() == 0) return kMurmur;
    const KnownMatch& known = match.Known();
    float level = kPlay + 0.22f * std::abs(known.momentum.At(known.momentum.PlayedTo()));
    if (known.IsTense()) level += 0.10f;
    if (match.Now() == LiveMatch::Scene::Decision) level += 0.14f;
    return std::clamp(level, kPlay, kLoudest);
}

void MatchSound::Follow(const LiveMatch& match) {
    if (GameAudio::Instance) GameAudio::Instance->Stadium(LevelOf(match));
}
