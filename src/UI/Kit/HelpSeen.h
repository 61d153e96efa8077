// Which explanations the player has read, over all careers. Help topics, first-time tips and the
// match's tips share it.
#pragma once

#include <string_view>

namespace HelpSeen {

bool IsSeen(std::string_view id);
void MarkSeen(std::string_view id);
void ResetAll();

}  // namespace HelpSeen
