// Agent, marketer and personal trainer as their pages show them: whoever works for the hero, those
// who would, and what one of them changes beside another.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "Records/People.h"
#include "Records/Staff.h"

struct Career;

struct Specialist {
    PeopleRole role = PeopleRole::Agent;
    std::string id, name;
    std::string specialty;
    std::string rating;  // of a newcomer a range
    std::string cost;    // what he takes once he is hired
    std::string flaw, biography;
    int64_t fee = 0;
    int score = 0;
    std::string blocker;      // why he can't be hired now; empty when he can
    bool outOfReach = false;  // of the hero's reputation
    bool isNewcomer = false;  // what he can really do shows when he is hired
    std::variant<AgentState, MarketerState, TrainerState> state;

    int Age() const {
        return std::visit([](const auto& person) { return person.ageYears; }, state);
    }
};

// What somebody changes: a line of the comparison.
struct PersonEffect {
    std::string name, before, after;
    int better = 0;       // 1, or -1 when it gets worse
    bool minor = false;   // few compare by it
    bool isOpen = false;  // nobody knows it before he is hired
};

namespace GameFlow {

std::optional<Specialist> HiredPerson(const Career& career, PeopleRole role);
std::vector<Specialist> Candidates(const Career& career, PeopleRole role);

// ---- Hiring and parting: both cost ----
int64_t BreakFee(const Career& career, PeopleRole role);  // to part with whoever is hired
// False when it can't be; else the report tells of it.
bool Hire(Career& career, PeopleRole role, const std::string& id);
bool Dismiss(Career& career, PeopleRole role);

// Beside whoever does the same today; `before` is none for a hero on his own.
std::vector<PersonEffect> EffectsOf(const Career& career, const std::optional<Specialist>& before,
                                    const Specialist& after);
bool ReachesTopBrands(const Specialist& marketer);

}  // namespace GameFlow
