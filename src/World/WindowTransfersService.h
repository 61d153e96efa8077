// The list of a season's transfers between clubs: what its windows have brought so far.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CareerState;
struct WorldContext;

namespace WindowTransfersService {

struct Row {
    int playerId = 0;
    std::string name;
    std::string role;  // in short; empty when he has left the world
    std::string fromClubId, toClubId;
    int64_t fee = 0;
    int day = 0;
};

enum class Scope { League, Country, World };  // the hero's league and country
enum class Sort { Fee, Date };                // the dearest first, or the latest

std::vector<Row> Rows(const WorldContext& ctx, const CareerState* career, bool winter, Scope scope,
                      Sort sort);

}  // namespace WindowTransfersService
