// The coach's tasks for one match of the hero: up to three, an easy, a medium and a hard one.
#pragma once

#include <string>
#include <vector>

#include "Match/MatchExit.h"
#include "Platform/EnumNames.h"
#include "Platform/Record.h"

struct BalanceConfig;
struct PositionDef;

// What a task counts. The first seven are counts and are done as soon as they are reached.
enum class MatchTaskKind {
    AttackWon,
    PlaymakingWon,
    DefenseWon,
    EpisodesWon,
    Goals,
    Assists,
    GoalInvolvement,
    Rating,
    NotLose,
    Win,
    NoCards,
    EnergyLeft,
};
ENUM_NAMES(MatchTaskKind, AttackWon, PlaymakingWon, DefenseWon, EpisodesWon, Goals, Assists,
           GoalInvolvement, Rating, NotLose, Win, NoCards, EnergyLeft)
constexpr int MatchTaskKinds = 12;

enum class MatchTaskTier { Easy, Medium, Hard };
ENUM_NAMES(MatchTaskTier, Easy, Medium, Hard)
enum class MatchTaskState { Open, Done, Failed };
ENUM_NAMES(MatchTaskState, Open, Done, Failed)
enum class MatchTaskCoachStyle { Other, Result, Worker };

// How the coach leans when he changes a task at half-time.
struct MatchTaskCoach {
    MatchTaskCoachStyle style = MatchTaskCoachStyle::Other;
};

// The hero's match at one instant, as far as tasks ask about it.
struct MatchTaskSnapshot {
    int attackWon = 0, playmakingWon = 0, defenseWon = 0, decisionsWon = 0;
    int goals = 0, assists = 0, yellowCards = 0;
    float rating = 0, energy = 0;
    int teamScore = 0, opponentScore = 0;
    bool finished = false;
    MatchExit exit = MatchExit::Full;
    CardKind sendOff = CardKind::None;
    bool penaltiesWon = false, penaltiesLost = false;
};

struct MatchTask {
    MatchTaskKind kind = MatchTaskKind::AttackWon;
    MatchTaskTier tier = MatchTaskTier::Easy;
    float bar = 0;       // a count, a rating, an energy from 0 to 1, or 1 for yes and no
    float progress = 0;  // when it was last looked at
    MatchTaskState state = MatchTaskState::Open;
    int replacedBy = -1;  // the place in the set of the task that took over at half-time
    int number = 0;       // in the order of being set: tells it from the match's other tasks
    RECORD(MatchTask, kind, tier, bar, progress, state, replacedBy, number)

    bool Counts() const { return replacedBy < 0; }
};

struct MatchTaskSet {
    std::vector<MatchTask> tasks;  // a task that took over follows the one it replaced
    std::string halfTimeLine;      // what the coach said when he changed one, in Russian
    RECORD(MatchTaskSet, tasks, halfTimeLine)

    std::vector<const MatchTask*> Active() const;
    // Gives it its number.
    void Add(MatchTask task, size_t place);
    int Issued() const;
    int DoneCount() const;
    // Judges the open tasks; returns those that were done just now.
    std::vector<const MatchTask*> Update(const MatchTaskSnapshot& now);

    static float Value(MatchTaskKind kind, const MatchTaskSnapshot& now);
    static float Shown(MatchTaskKind kind, float value);  // as precisely as the player reads it
    static bool Met(MatchTaskKind kind, float bar, const MatchTaskSnapshot& now);
    // Nothing that still comes can meet it.
    static bool IsLost(const MatchTask& task, const MatchTaskSnapshot& now);
    static bool IsBinary(MatchTaskKind kind);   // done or not, with nothing to count
    static bool IsInstant(MatchTaskKind kind);  // done as soon as it is reached
    static int Xp(MatchTaskTier tier, const BalanceConfig& config);
};

namespace MatchTaskRules {

bool Fits(MatchTaskKind kind, const PositionDef* position);
// Whether two tasks would ask for much the same.
bool Clashes(MatchTaskKind one, MatchTaskKind other);
bool ClashesWithSet(MatchTaskKind kind, const MatchTaskSet& set, const MatchTask* except = nullptr);

// What the coach would rather see after a first half that ends with this lead, the most wanted
// first.
std::vector<MatchTaskKind> HalfTimeWish(int lead, MatchTaskCoachStyle style);
const char* HalfTimeLine(int lead, MatchTaskKind kind);  // in Russian
// The open task that is farthest from being met.
MatchTask* Weakest(MatchTaskSet& set, const MatchTaskSnapshot& now);

}  // namespace MatchTaskRules

namespace MatchTaskText {
std::string Title(const MatchTask& task);
std::string Short(const MatchTask& task);  // with the progress
std::string Tier(MatchTaskTier tier);
std::string Episodes(int count);
std::string Number(float value);
}  // namespace MatchTaskText
