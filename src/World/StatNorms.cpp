#include "World/StatNorms.h"

#include <algorithm>
#include <array>

#include "Platform/Hash.h"
#include "Records/Statistics.h"

namespace StatNorms {

using Norms = std::array<float, 5>;  // tackles, interceptions, duels, blocks, key passes

struct Role {
    std::string_view id, other;  // the same on the other side
    Norms background, episodes;
};

constexpr Role Roles[] = {
    {"attacking_mid", "", {0.8f, 0.5f, 2.6f, 0.2f, 2.2f}, {0.27f, 0.39f, 0, 0, 1.9f}},
    {"defensive_mid", "", {1.9f, 1.4f, 3.8f, 0.9f, 0.8f}, {0.22f, 0.7f, 0.36f, 0.38f, 1.32f}},
    {"cb", "", {1.2f, 1.3f, 3.5f, 3.0f, 0.3f}, {0.45f, 1.0f, 0.58f, 0.51f, 0.74f}},
    {"lb", "rb", {1.6f, 1.1f, 3.0f, 1.2f, 0.9f}, {0.35f, 0.48f, 0.44f, 0.42f, 1.26f}},
    {"cm", "", {1.3f, 0.9f, 3.0f, 0.6f, 1.3f}, {0.38f, 0.65f, 0, 0, 1.36f}},
    {"st", "", {0.4f, 0.2f, 3.2f, 0.2f, 1.1f}, {0.16f, 0.19f, 0, 0, 0.86f}},
    {"lw", "rw", {0.7f, 0.4f, 2.6f, 0.2f, 1.8f}, {0.37f, 0, 0, 0, 2.0f}},
};
constexpr Role AnyRole = {"", "", {1.0f, 0.8f, 3.0f, 0.6f, 1.0f}, {0.3f, 0.5f, 0.2f, 0.2f, 1.2f}};

static const Role& RoleOf(std::string_view id) {
    for (const Role& role : Roles)
        if (role.id == id || (!role.other.empty() && role.other == id)) return role;
    return AnyRole;
}

static int Index(StatKind kind) {
    constexpr StatKind kKinds[] = {StatKind::Tackles, StatKind::Interceptions, StatKind::Duels,
                                   StatKind::Blocks, StatKind::KeyPasses};
    const auto* found = std::find(std::begin(kKinds), std::end(kKinds), kind);
    return found == std::end(kKinds) ? -1 : static_cast<int>(found - kKinds);
}
static float Of(const Norms& norms, StatKind kind) {
    const int index = Index(kind);
    return index < 0 ? 0 : norms[static_cast<size_t>(index)];
}

bool HasBackground(StatKind kind) {
    return Index(kind) >= 0;
}

float OvrFactor(int ovr) {
    return 0.85f + 0.3f * std::clamp(static_cast<float>(ovr - 40) / 50, 0.0f, 1.0f);
}

float Background(std::string_view role, StatKind kind) {
    return Of(RoleOf(role).background, kind);
}

float ExpectedEpisodes(std::string_view role, StatKind kind, int ovr) {
    return std::clamp(1 + static_cast<float>(ovr - 70) * 0.011f, 0.6f, 1.4f) *
           Of(RoleOf(role).episodes, kind);
}

float Character(int id, std::string_view name, StatKind kind) {
    const uint32_t person =
        id != 0 ? (static_cast<uint32_t>(id) ^ Hash::kFnvStart) * 16777619u : Hash::Fnv1a(name);
    uint32_t bits = (static_cast<uint32_t>(kind) ^ person) * 16777619u;
    bits = (bits ^ (bits >> 13)) * 1540483477u;
    bits ^= bits >> 15;
    return 0.85f + 0.3f * static_cast<float>(bits % 1000) / 999;
}

}  // namespace StatNorms
