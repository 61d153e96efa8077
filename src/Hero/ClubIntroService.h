// How a new club welcomes the hero: the event of his first weeks there.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

struct CareerState;
struct PlayerState;
struct WorldContext;
enum class ClubIntroKind;

namespace ClubIntroService {

// Of a move for good; asked before it.
ClubIntroKind KindOf(const PlayerState& player, const CareerState& career,
                     const WorldContext& world, const std::string& toClubId, int64_t fee);
std::string_view EventId(ClubIntroKind kind);
bool Expired(int today, int arrivalDay);

}  // namespace ClubIntroService
