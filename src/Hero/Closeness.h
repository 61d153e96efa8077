// How close the hero is to his parents and to whom he lives with, and whether they talk to him.
#pragma once

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct RelationsState;

enum class RelationsLine { Parents, Home };

namespace RelationsService {

constexpr float Absent = -1;

inline bool Has(float line) {
    return line >= 0;
}
float LineValue(const RelationsState& relations, RelationsLine line);
float Average(const RelationsState& relations);  // `Absent` without any line
enum class Closeness { Far, Between, Near };     // far from them, failures hit him harder
Closeness ClosenessOf(float line, const BalanceConfig& config);
bool LineFrozen(const RelationsState& relations, RelationsLine line, int today);
bool Speaks(const RelationsState& relations, RelationsLine line, int today);  // they talk at all
bool Speaks(const PlayerState& player, const CareerState& career, RelationsLine line);
float SoftenDrop(float moraleDelta, const RelationsState& relations, const BalanceConfig& config);

}  // namespace RelationsService
