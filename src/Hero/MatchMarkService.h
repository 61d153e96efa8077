// What a coming match means to the hero beyond its points.
#pragma once

#include <string>

struct CareerState;
struct WorldContext;

enum class MatchMark;

namespace MatchMarkService {

MatchMark For(const WorldContext& ctx, const CareerState& career, const std::string& opponentId);
// Also when he left it in mid-season; not while he is back, nor while it has only lent him out.
bool WasHisClub(const CareerState& career, const std::string& clubId);

}  // namespace MatchMarkService
