// What a choice costs and brings, read from its effect before the player makes it: one to three
// pips for how much is at stake, and a tone for what kind of choice it is.
#pragma once

#include <cstdint>
#include <string>

struct EventEffect;

enum class ChoiceTone { Safe, Diplomatic, Risky, Bold, Deal };

namespace ChoiceRead {

int Pips(const EventEffect& effect, int64_t wagePerWeek);
ChoiceTone Classify(const EventEffect& effect, int64_t wagePerWeek);

float SocialLoss(const EventEffect& effect);  // with coach, team, fans and the public

std::string ToneWord(ChoiceTone tone);
// What it takes most of, besides money; empty when it takes nothing.
std::string Price(const EventEffect& effect);
std::string ToneClass(ChoiceTone tone);
std::string PipsClass(ChoiceTone tone);

}  // namespace ChoiceRead
