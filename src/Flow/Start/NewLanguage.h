// Texts that a career has saved, translated when the player chooses another language.
#pragma once

struct Career;

namespace GameFlow {

// Tells it anew. Lines of the last week whose source can't be found are left out.
void TellInNewLanguage(Career& career);

}  // namespace GameFlow
