#include "Match/MatchTask.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Platform/Rounding.h"

using Kind = MatchTaskKind;

std::vector<const MatchTask*> MatchTaskSet::Active() const {
    std::vector<const MatchTask*> active;
    for (const MatchTask& task : tasks)
        if (task.Counts()) active.push_back(&task);
    return active;
}

void MatchTaskSet::Add(MatchTask task, size_t place) {
    task.number = static_cast<int>(tasks.size());
    tasks.insert(tasks.begin() + static_cast<ptrdiff_t>(place), task);
}

int MatchTaskSet::Issued() const {
    return static_cast<int>(std::count_if(tasks.begin(), tasks.end(),
                                          [](const MatchTask& task) { return task.Counts(); }));
}

int MatchTaskSet::DoneCount() const {
    return static_cast<int>(std::count_if(tasks.begin(), tasks.end(), [](const MatchTask& task) {
        return task.Counts() && task.state == MatchTaskState::Done;
    }));
}

// The state of an open task once its progress is known.
static MatchTaskState Judge(const MatchTask& task, const MatchTaskSnapshot& now) {
    const bool over = now.finished || now.exit != MatchExit::Full;
    if (MatchTaskSet::IsInstant(task.kind)) {
        if (task.progress >= task.bar) return MatchTaskState::Done;
        return over ? MatchTaskState::Failed : MatchTaskState::Open;
    }
    if (!over) return MatchTaskState::Open;
    // The team plays on for a hero who was taken off, not for one who walked off.
    const bool byResult = task.kind == Kind::Win || task.kind == Kind::NotLose;
    if (byResult && !now.finished) {
        const bool walkedOff = now.exit == MatchExit::AskedOff || now.exit == MatchExit::SentOff;
        return walkedOff ? MatchTaskState::Failed : MatchTaskState::Open;
    }
    return MatchTaskSet::Met(task.kind, task.bar, now) ? MatchTaskState::Done
                                                       : MatchTaskState::Failed;
}

std::vector<const MatchTask*> MatchTaskSet::Update(const MatchTaskSnapshot& now) {
    std::vector<const MatchTask*> done;
    for (MatchTask& task : tasks) {
        if (!task.Counts() || task.state != MatchTaskState::Open) continue;
        task.progress = Value(task.kind, now);
        task.state = Judge(task, now);
        if (task.state == MatchTaskState::Done) done.push_back(&task);
    }
    return done;
}

float MatchTaskSet::Value(MatchTaskKind kind, const MatchTaskSnapshot& now) {
    const auto count = [](int value) { return static_cast<float>(value); };
    switch (kind) {
        case Kind::AttackWon:
            return count(now.attackWon);
        case Kind::PlaymakingWon:
            return count(now.playmakingWon);
        case Kind::DefenseWon:
            return count(now.defenseWon);
        case Kind::EpisodesWon:
            return count(now.decisionsWon);
        case Kind::Goals:
            return count(now.goals);
        case Kind::Assists:
            return count(now.assists);
        case Kind::GoalInvolvement:
            return count(now.goals + now.assists);
        case Kind::Rating:
            return now.rating;
        case Kind::NotLose:
        case Kind::Win:
            return count(now.teamScore - now.opponentScore);
        case Kind::NoCards:
            return count(now.yellowCards + (now.sendOff != CardKind::None));
        case Kind::EnergyLeft:
            return now.energy;
    }
    return 0;
}

float MatchTaskSet::Shown(MatchTaskKind kind, float value) {
    const double steps = kind == Kind::Rating ? 10 : kind == Kind::EnergyLeft ? 100 : 0;
    if (steps == 0) return value;
    return static_cast<float>(RoundToInt(static_cast<double>(value) * steps) / steps);
}

// Whoever reads the asked figure on his screen has reached it.
bool MatchTaskSet::Met(MatchTaskKind kind, float bar, const MatchTaskSnapshot& now) {
    switch (kind) {
        case Kind::Rating:
        case Kind::EnergyLeft:
            return Shown(kind, Value(kind, now)) >= Shown(kind, bar);
        case Kind::NotLose:
            return now.teamScore >= now.opponentScore && !now.penaltiesLost;
        case Kind::Win:
            return now.teamScore > now.opponentScore || now.penaltiesWon;
        case Kind::NoCards:
            return now.yellowCards == 0 && now.sendOff == CardKind::None;
        default:
            return Value(kind, now) >= bar;
    }
}

bool MatchTaskSet::IsLost(const MatchTask& task, const MatchTaskSnapshot& now) {
    const bool booked = task.kind == Kind::NoCards && !Met(task.kind, task.bar, now);
    return task.state == MatchTaskState::Failed || (task.state == MatchTaskState::Open && booked);
}

bool MatchTaskSet::IsBinary(MatchTaskKind kind) {
    return kind == Kind::NotLose || kind == Kind::Win || kind == Kind::NoCards;
}

bool MatchTaskSet::IsInstant(MatchTaskKind kind) {
    return kind <= Kind::GoalInvolvement;
}

int MatchTaskSet::Xp(MatchTaskTier tier, const BalanceConfig& config) {
    switch (tier) {
        case MatchTaskTier::Medium:
            return config.matchTaskXpMedium;
        case MatchTaskTier::Hard:
            return config.matchTaskXpHard;
        default:
            return config.matchTaskXpEasy;
    }
}

namespace MatchTaskRules {

bool Fits(MatchTaskKind kind, const PositionDef* position) {
    constexpr float kLeastShare = 0.15f;
    if (!position) return true;
    switch (kind) {
        case Kind::AttackWon:
            return position->attackShare >= kLeastShare;
        case Kind::PlaymakingWon:
            return position->playmakingShare >= kLeastShare;
        case Kind::DefenseWon:
            return position->defenseShare >= kLeastShare;
        default:
            return true;
    }
}

bool Clashes(MatchTaskKind one, MatchTaskKind other) {
    if (one > other) std::swap(one, other);
    return one == other || (one == Kind::Goals && other == Kind::GoalInvolvement) ||
           (one == Kind::Assists && other == Kind::GoalInvolvement) ||
           (one == Kind::NotLose && other == Kind::Win);
}

bool ClashesWithSet(MatchTaskKind kind, const MatchTaskSet& set, const MatchTask* except) {
    return std::any_of(set.tasks.begin(), set.tasks.end(), [&](const MatchTask& task) {
        return task.Counts() && &task != except && Clashes(kind, task.kind);
    });
}

std::vector<MatchTaskKind> HalfTimeWish(int lead, MatchTaskCoachStyle style) {
    if (lead < 0) return {Kind::GoalInvolvement, Kind::AttackWon};
    if (lead == 1) return {Kind::Win, Kind::DefenseWon};
    if (lead > 1) return {Kind::NoCards, Kind::EnergyLeft};
    switch (style) {
        case MatchTaskCoachStyle::Worker:
            return {Kind::PlaymakingWon, Kind::DefenseWon};
        case MatchTaskCoachStyle::Result:
            return {Kind::Goals, Kind::GoalInvolvement};
        default:
            return {};
    }
}

// How far a task is, from 0 to 1.
static float Nearness(const MatchTask& task, const MatchTaskSnapshot& now) {
    if (MatchTaskSet::Met(task.kind, task.bar, now)) return 1;
    if (MatchTaskSet::IsBinary(task.kind)) return 0;
    if (task.bar <= 0) return 1;
    return std::clamp(MatchTaskSet::Value(task.kind, now) / task.bar, 0.0f, 1.0f);
}

MatchTask* Weakest(MatchTaskSet& set, const MatchTaskSnapshot& now) {
    MatchTask* weakest = nullptr;
    float least = 0;
    for (MatchTask& task : set.tasks) {
        if (!task.Counts() || task.state != MatchTaskState::Open) continue;
        const float nearness = Nearness(task, now);
        if (weakest && nearness >= least) continue;
        weakest = &task;
        least = nearness;
    }
    return weakest;
}

}  // namespace MatchTaskRules
