// The moments that follow from an answer: the next step of a chain, and a counter-press.
#pragma once

#include <optional>

#include "Match/MatchEngine.h"

namespace MatchPlay {

// A perk's chance to win back at once what was just lost; none when its actions leave no choice.
std::optional<PendingMoment> CounterPressMoment(MatchEngine& match, int minute);

}  // namespace MatchPlay
