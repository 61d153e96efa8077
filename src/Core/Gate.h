// What is said when something needs a better-known player, or more money than he has.
#pragma once

#include <cstdint>
#include <string>

namespace Gate {

std::string Reputation(int need, int have);      // "Не хватает 20 репутации"
std::string ReputationSoft(int need, int have);  // the same inside a sentence
std::string Money(int64_t price, int64_t have);  // "Не хватает $500"; empty when he can pay

}  // namespace Gate
