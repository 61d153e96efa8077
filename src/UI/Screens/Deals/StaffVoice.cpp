#include "UI/Screens/Deals/StaffVoice.h"

#include "Deals/StaffVoiceService.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Flow/Week/Rest.h"
#include "UI/Kit/Parts.h"

using StaffVoiceService::Opponent;

static Opponent OpponentOf(const Career& career, const NextMatch& next) {
    const WorldContext world = career.World();
    return {.strength = world.Strength(next.opponentId),
            .ownStrength = world.Strength(career.state.clubId),
            .form = GameFlow::FormOf(career, next.opponentId),
            .bigMatch = !next.National() && !GameFlow::IsBanned(career.hero, next) &&
                        (next.isFinal || GameFlow::IsDerby(career, next)),
            .inEurope = world.InEurope(next.opponentId)};
}

void StaffVoice::Add(Element& parent, Career& career, VoiceCue cue, const NextMatch* next) {
    const bool meets = next && next->exists;
    const Opponent opponent = meets ? OpponentOf(career, *next) : Opponent{};
    std::optional<float> afterMatches;
    if (cue == VoiceCue::WeekChoice) afterMatches = GameFlow::EnergyAfterMatches(career);
    Random random(career.state.season * 1000 + career.state.week);
    const auto voice = StaffVoiceService::Speak(
        cue,
        {career.hero, career.state, career.content.lifestyle, GameFlow::PlayerOrigin(career),
         career.content.balance, meets ? &opponent : nullptr, GameFlow::PlayerPosition(career),
         afterMatches},
        random);
    if (!voice || voice->line.empty()) return;
    Parts::Label(parent, Parts::Type::Note, voice->speaker + ": " + voice->line)
        .AddClass("staff-voice");
}
