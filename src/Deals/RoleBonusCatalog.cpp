#include "Deals/RoleBonusCatalog.h"

#include <array>

#include "Platform/Lists.h"
#include "Records/Contracts.h"

namespace RoleBonusCatalog {

using enum BonusKind;

// How often a match brings each, from a winning goal to an assist, in the order of the kinds.
// `./measure contracts` shows what is real: measure again when moments or matches have changed.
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
     {0.25f, 0.23f, 0.01f, 0.15f, 0.12f, 0.38f, 0.1f, 0, 0, 0.58f, 0.88f, 0.2f}},
    {{"lw", "rw"},
     Goal,
     {Assist, GoalAndAssist, KeyPasses, Rating},
     4,
     0.25f,
     {0.11f, 0.06f, 0.01f, 0.29f, 0.11f, 0.39f, 0.12f, 0, 0, 0.51f, 0.39f, 0.4f}},
    {{"attacking_mid"},
     Assist,
     {Goal, KeyPasses, GoalAndAssist, Rating},
     4,
     kSixth,
     {0.08f, 0.04f, 0.01f, 0.59f, 0.11f, 0.41f, 0.09f, 0, 0, 0.65f, 0.28f, 0.67f}},
    {{"cm"},
     Assist,
     {KeyPasses, Tackles, Rating, Goal},
     4,
     kSixth,
     {0.08f, 0.03f, 0.02f, 0.47f, 0.08f, 0.42f, 0.28f, 0, 0, 0.64f, 0.25f, 0.46f}},
    {{"defensive_mid"},
     Tackles,
     {CleanSheet, Assist, Rating},
     3,
     0.125f,
     {0.02f, 0, 0, 0.1f, 0, 0.45f, 0.59f, 0, 0.01f, 0.42f, 0.07f, 0.1f}},
    {{"cb"},
     CleanSheet,
     {Blocks, Duels, Rating, Goal},
     4,
     0.125f,
     {0.05f, 0.01f, 0, 0.01f, 0, 0.5f, 0.6f, 0.09f, 0.14f, 0.44f, 0.13f, 0.02f}},
    {{"lb", "rb"},
     CleanSheet,
     {Assist, Tackles, KeyPasses, Rating},
     4,
     kSixth,
     {0.02f, 0, 0, 0.12f, 0.01f, 0.45f, 0.45f, 0.02f, 0.11f, 0.48f, 0.05f, 0.23f}},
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
