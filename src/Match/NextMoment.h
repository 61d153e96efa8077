// Which decision comes to the hero: one that a perk gives him, a scene, or any that his position
// and the way his team plays bring.
#pragma once

#include "Match/MatchEngine.h"

namespace MatchPlay {

// Without options where the content has nothing for his position.
PendingMoment NextMoment(MatchEngine& match, const MatchEngine::Slot& slot);

}  // namespace MatchPlay
