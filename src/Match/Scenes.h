// Decisions that were written as a scene: late situations, set pieces, a substitute's chance to
// turn the match; and the extra moments that a perk gives.
#pragma once

#include <optional>
#include <string>

#include "Match/MatchEngine.h"

namespace MatchPlay {

std::optional<PendingMoment> ScopedExtraMoment(MatchEngine& match, int minute);
bool HasSituationalScene(const MatchEngine& match, int minute);
const SituationDef* PickSituation(MatchEngine& match, MomentCategory category, int minute);
// What a scene alone says of its moment: the match adds its words and the chances.
PendingMoment MomentOfScene(const SituationDef& scene, int minute);
PendingMoment BuildSituationMoment(MatchEngine& match, const SituationDef& scene, int minute);
// The line above an ordinary moment: where the match stands.
std::string BuildSituation(const MatchEngine& match, int minute);

}  // namespace MatchPlay
