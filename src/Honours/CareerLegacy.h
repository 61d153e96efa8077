// The last chapter of a career: the way he came, what he leaves behind, and what he does next.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct CareerState;
struct LifeTales;
struct NationalState;
struct OriginDef;
struct PlayerState;
enum class CareerRank;

namespace CareerLegacy {

std::vector<std::string> Clubs(const CareerState& career);  // whom he played for, each once
// The club of most of his seasons; of two alike, the one that got there last.
std::string MainClub(const CareerState& career);
// How his last club let him go. The name is empty when he had none.
std::string Farewell(const CareerState& career, const std::string& clubName);
// Where he came from, and at most four things of all that he left behind.
std::vector<std::string> PathLines(const PlayerState& player, const CareerState& career,
                                   const NationalState& national, const LifeTales& tales,
                                   const OriginDef* origin);

// What he may do after football. The key is what the hall of fame keeps of his choice.
struct AfterOption {
    std::string title, line, key;
};
std::vector<AfterOption> AfterOptions(const PlayerState& player, const CareerState& career,
                                      CareerRank rank, const LifeTales& tales,
                                      const OriginDef* origin);
std::string AfterLine(std::string_view key, const OriginDef* origin);  // empty for an unknown one

}  // namespace CareerLegacy
