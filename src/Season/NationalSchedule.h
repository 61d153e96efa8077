// The season of one national team: which match it plays on each of the ten dates. Entries are made
// anew from the groups, cups and friendlies that are saved.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Platform/Date.h"

struct CupState;
struct CupTie;
struct Fixture;
struct LeagueState;
struct NationalFriendly;
struct NationalState;
struct WorldContext;
struct WorldState;
class Random;

namespace NationalSchedule {

enum class Kind { Qualifier, Friendly, NationsLeague };

struct Entry {
    int season = 0, slot = 0;
    Date date{};
    Kind kind = Kind::Qualifier;
    std::string opponentId;
    bool home = false, neutral = false, played = false;
    int goalsFor = 0, goalsAgainst = 0;
    std::string tournamentId;
    int finalsSeason = 0;  // of a qualifier; the edition of a nations league
    int matchday = -1;
    int nationsTier = -1;
    LeagueState* group = nullptr;  // of a match that counts for a table
    Fixture* fixture = nullptr;
    CupState* cup = nullptr;  // of a knockout match
    CupTie* tie = nullptr;

    bool Competitive() const { return kind != Kind::Friendly; }
};

std::optional<Entry> At(const NationalState& national, WorldState& world, const std::string& homeId,
                        int season, int slot);
std::vector<Entry> Season(const NationalState& national, WorldState& world,
                          const std::string& homeId, int season);
NationalFriendly* FriendlyAt(NationalState& national, int season, int slot);  // or none
// "Лига наций · лига A"
std::string NationsLeagueLabel(const Entry& entry);
// What it is played for, in the middle of a sentence.
std::string Label(const Entry& entry);

// Fills the free dates from a day on with friendlies among equals.
void EnsureFriendlies(NationalState& national, const WorldContext& ctx, const std::string& homeId,
                      int season, int today, Random& random);

}  // namespace NationalSchedule
