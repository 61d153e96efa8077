// What is said when something needs a better-known player.
#pragma once

#include <string>

namespace Gate {

std::string Reputation(int need, int have);      // "Не хватает 20 репутации"
std::string ReputationSoft(int need, int have);  // the same inside a sentence

}  // namespace Gate
