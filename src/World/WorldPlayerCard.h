// What there is to read about a named player of the world, on the pitch or long retired.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct CareerState;
struct ScorerState;
struct WorldState;

struct WorldPlayerCard {
    std::string name, clubId;
    std::string nat;       // a country id
    std::string position;  // in short
    int id = 0, age = 0, ovr = 0;
    int careerGoals = 0, careerAssists = 0;  // with this season's
    int boots = 0, pots = 0, balls = 0, top3 = 0;
    int retiredSeason = 0;
    int moves = 0;
    int64_t bestFee = 0;
    std::string bestFeeClub;         // who paid it
    std::vector<std::string> clubs;  // his former ones, the oldest first
    bool hasData = false;            // without it only name and club are known
    bool retired = false, isRival = false;
    bool attacks = false;  // on his own place, whatever the hero plays

    // By his id, or by his name when that is below 1: first at this club, then anywhere.
    static WorldPlayerCard Find(const WorldState& world, int playerId, const std::string& name,
                                const std::string& clubId);
    // The hero's rival is shown as the hero meets him: at his own position.
    void ApplyRival(const CareerState& career, std::string_view heroPosition);
    bool HasUncountedPast(const CareerState& career) const;
    static std::string_view RoleOf(int share);

private:
    void Fill(const ScorerState& player, int seasonGoals, int seasonAssists);
};
