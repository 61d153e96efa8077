// What a footballer can get hurt by, how likely each of it is, and for how long it keeps him out.
#pragma once

#include <span>
#include <string_view>

class Random;
struct BalanceConfig;

namespace InjuryService {

struct InjuryKind {
    const char* name;  // Russian source texts
    int minWeeks, maxWeeks;
    int weight;
    const char* momentText;  // told when it happens
};
std::span<const InjuryKind> Kinds();
const InjuryKind* Find(std::string_view name);

// How much more likely a tired man is to be hurt, and how much more likely it is something bad.
float FatigueFactor(float energy01, const BalanceConfig& config);
float Weight(const InjuryKind& kind, float energy01, const BalanceConfig& config);
float Exhaustion(float energy01, const BalanceConfig& config);  // 0 while it brings nothing bad

const InjuryKind& Roll(Random& random, float energy01, const BalanceConfig& config);
int Weeks(const InjuryKind& kind, Random& random);

}  // namespace InjuryService
