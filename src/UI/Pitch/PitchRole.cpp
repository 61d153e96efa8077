#include "UI/Pitch/PitchRole.h"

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
