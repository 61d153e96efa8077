// The people of the hero's story: those he met, those who worked for him, his father.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Records/Staff.h"

enum class PersonRole { Coach, Rival, Teammate, NationalTeammate };
ENUM_NAMES(PersonRole, Coach, Rival, Teammate, NationalTeammate)

// Somebody whom the hero remembers.
struct PersonMemory {
    std::string name;
    PersonRole role = PersonRole::Coach;
    std::string clubId;  // where they met
    int fromSeason = 0, toSeason = 0;
    CoachBias bias = CoachBias::Result;  // of a coach
    bool playerHeldPlace = false;        // the hero had his place in the team when they parted
    int playerId = 0, trustAtParting = 0;
    int together = 0;  // national matches
    RECORD(PersonMemory, name, role, clubId, fromSeason, toSeason, bias, playerHeldPlace, playerId,
           trustAtParting, together)
};

enum class PeopleRole { Agent, Marketer, Coach };  // the last is his own trainer
ENUM_NAMES(PeopleRole, Agent, Marketer, Coach)

// What a season of somebody's work brought the hero.
struct PeopleSeasonResult {
    std::string personId;
    PeopleRole role = PeopleRole::Agent;
    int season = 0, sinceWeek = 0;
    int contacts = 0, offers = 0, deals = 0;
    int64_t paid = 0, netIncome = 0, trainingXp = 0;
    RECORD(PeopleSeasonResult, personId, role, season, sinceWeek, contacts, offers, deals, paid,
           netIncome, trainingXp)
};

// The earlier hero whose son or pupil this one is.
struct FatherRecord {
    int64_t key = 0;  // of his career; 0 for a first career
    std::string name;
    int rank = 0;
    std::string clubId, clubName;  // his last club
    int goals = 0, trophies = 0, caps = 0, ballonDors = 0;
    int generation = 1;  // his own; the hero's is one more
    bool pupil = false;  // a pupil, not a son
    std::vector<std::string> clubIds;
    int passed = 0;       // his marks that the hero has passed, a bit each
    int shirtNumber = 0;  // 0 when it wasn't kept
    RECORD(FatherRecord, key, name, rank, clubId, clubName, goals, trophies, caps, ballonDors,
           generation, pupil, clubIds, passed, shirtNumber)
};

enum class LateGoal { None = -1, HoldPlace, Captain, HomeComeback, LastTrophy, LastTournament };
ENUM_NAMES(LateGoal, None, HoldPlace, Captain, HomeComeback, LastTrophy, LastTournament)

// A goal of the late career.
struct LateChapterRecord {
    LateGoal goal = LateGoal::HoldPlace;
    int season = 0, closedSeason = 0;
    bool done = false;
    std::string clubId;
    RECORD(LateChapterRecord, goal, season, closedSeason, done, clubId)
};
