// Super cups: last season's champion against the cup winner, four clubs in some countries, and the
// two best continental cup winners against each other.
#pragma once

#include <string>
#include <vector>

struct CupState;
struct WorldContext;

namespace SuperCupService {

void Capture(const WorldContext& ctx);
std::vector<std::string> Pick(const std::vector<std::string>& table,
                              const std::vector<std::string>& wanted);
std::string Finalist(const CupState* cup);
void CreateAll(const WorldContext& ctx, int season);
std::string CountryName(const WorldContext& ctx, const std::string& countryId);

}  // namespace SuperCupService
