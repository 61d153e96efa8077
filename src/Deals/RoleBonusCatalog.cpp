#include "Deals/RoleBonusCatalog.h"

#include <array>

#include "Platform/Lists.h"
#include "Records/Contracts.h"

namespace RoleBonusCatalog {

using enum BonusKind;

// How often a match brings each, as clubs reckon: from a winning goal to an assist, in the order of
// the kinds. `./measure contracts` shows it beside what is real.
using Rates = std::array<float, 12>;

struct Role {
    std::array<std::string_view, 2> positions;
    BonusKind main;
    std::array<BonusKind, 4> pool;
    size_t poolSize;
    float goalShare;
    Rates rates;
};

static constexpr float kSixth = 1.0f / 6;

static constexpr Role kRoles[] = {
    {{"st"},
     Goal,
     {WinningGoal, Brace, Penalty, Rating},
     4,
     0.25f,
     {0.115f, 0.056f, 0.031f, 0, 0.024f, 0.189f, 0.01f, 0, 0, 0.294f, 0.423f, 0.056f}},
    {{"lw", "rw"},
     Goal,
     {Assist, GoalAndAssist, KeyPasses, Rating},
     4,
     0.25f,
     {0.089f, 0.031f, 0.033f, 0.102f, 0.044f, 0.144f, 0.024f, 0, 0, 0.305f, 0.254f, 0.184f}},
    {{"attacking_mid"},
     Assist,
     {Goal, KeyPasses, GoalAndAssist, Rating},
     4,
     kSixth,
     {0.045f, 0.004f, 0.025f, 0.139f, 0.016f, 0.168f, 0.033f, 0, 0, 0.23f, 0.123f, 0.184f}},
    {{"cm"},
     Assist,
     {KeyPasses, Tackles, Rating, Goal},
     4,
     kSixth,
     {0.06f, 0, 0.004f, 0.106f, 0.032f, 0.215f, 0.134f, 0, 0, 0.246f, 0.141f, 0.099f}},
    {{"defensive_mid"},
     Tackles,
     {CleanSheet, Assist, Rating},
     3,
     0.125f,
     {0.012f, 0.004f, 0.008f, 0.024f, 0.004f, 0.144f, 0.184f, 0, 0, 0.168f, 0.048f, 0.036f}},
    {{"cb"},
     CleanSheet,
     {Blocks, Duels, Rating, Goal},
     4,
     0.125f,
     {0.013f, 0.005f, 0.005f, 0.01f, 0, 0.207f, 0.008f, 0.242f, 0.081f, 0.28f, 0.045f, 0.013f}},
    {{"lb", "rb"},
     CleanSheet,
     {Assist, Tackles, KeyPasses, Rating},
     4,
     kSixth,
     {0.009f, 0, 0.016f, 0.079f, 0.01f, 0.165f, 0.169f, 0.009f, 0.01f, 0.239f, 0.037f, 0.138f}},
};

static const Role* RoleOf(std::string_view positionId) {
    if (positionId.empty()) return nullptr;
    return FirstOf(kRoles, [&](const Role& role) { return Contains(role.positions, positionId); });
}

BonusKind Main(std::string_view positionId) {
    const Role* role = RoleOf(positionId);
    return role ? role->main : Goal;
}

std::span<const BonusKind> Pool(std::string_view positionId) {
    const Role* role = RoleOf(positionId);
    if (!role) return {};
    return {role->pool.data(), role->poolSize};
}

int DefaultThreshold(BonusKind kind) {
    switch (kind) {
        case KeyPasses:
            return 3;
        case CleanSheet:
            return 60;
        case Tackles:
        case Duels:
        case Blocks:
            return 2;
        case Rating:
            return 75;
        default:
            return 0;
    }
}

float Rate(std::string_view positionId, BonusKind kind) {
    const Role* role = RoleOf(positionId);
    if (!role || kind < WinningGoal || kind > Assist) return 0;
    return role->rates[static_cast<size_t>(kind) - 1];
}

float AmountShare(BonusKind kind) {
    switch (kind) {
        case WinningGoal:
            return 1.0f / 3;
        case Brace:
            return 0.5f;
        case GoalAndAssist:
        case Goal:
            return 0.25f;
        case CleanSheet:
        case TeamWin:
            return 0.2f;
        case Rating:
        case Started:
            return kSixth;
        case Penalty:
        case KeyPasses:
        case Tackles:
        case Duels:
        case Blocks:
        case Assist:
            return 0.125f;
        case LeaguePoints:
        case UnusedSub:
            return 0.05f;
        default:
            return 0;
    }
}

float GoalShare(std::string_view positionId, bool fromPool) {
    const Role* role = RoleOf(positionId);
    return role && !fromPool ? role->goalShare : 0.25f;
}

bool IsTeam(BonusKind kind) {
    return kind >= TeamWin && kind <= UnusedSub;
}
bool IsSeason(BonusKind kind) {
    return kind >= Survival && kind <= SeasonTarget;
}
bool IsRaise(BonusKind kind) {
    return kind == StartsRaise || kind == CapsRaise;
}
bool IsWageFunded(BonusKind kind) {
    return kind >= TeamWin;
}

}  // namespace RoleBonusCatalog
