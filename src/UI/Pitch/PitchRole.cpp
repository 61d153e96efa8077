#include "UI/Pitch/PitchRole.h"

#include "UI/Pitch/PitchFrame.h"

PitchRole RoleOf(std::string_view id) {
    if (id == "st") return PitchRole::Striker;
    if (id == "lw" || id == "rw") return PitchRole::Winger;
    if (id == "attacking_mid") return PitchRole::AttackingMid;
    if (id == "defensive_mid") return PitchRole::DefensiveMid;
    if (id == "lb" || id == "rb") return PitchRole::Fullback;
    if (id == "cb") return PitchRole::CentreBack;
    return PitchRole::CentralMid;
}

float FlankOf(std::string_view id, int seed) {
    if (id == "lw" || id == "lb") return -1;
    if (id == "rw" || id == "rb") return 1;
    return seed % 2 != 0 ? 1 : -1;
}

Point HomeOf(std::string_view positionId, int seed) {
    struct Home {
        float x, aside;  // from the own goal, and from the middle towards his flank
    };
    static constexpr Home kHomes[] = {
        {70, 5},   // Striker
        {66, 22},  // Winger
        {61, 5},   // AttackingMid
        {53, 8},   // CentralMid
        {44, 6},   // DefensiveMid
        {38, 23},  // Fullback
        {32, 8},   // CentreBack
    };
    const Home& home = kHomes[static_cast<size_t>(RoleOf(positionId))];
    return {home.x, Pitch::kMiddle + home.aside * FlankOf(positionId, seed)};
}
