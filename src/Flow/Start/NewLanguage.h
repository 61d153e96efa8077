// What a career keeps as it was told to the player, for when he reads another language.
#pragma once

struct Career;

namespace GameFlow {

// Tells it anew. Lines of the last week whose source can't be found are left out.
void TellInNewLanguage(Career& career);

}  // namespace GameFlow
