#include "Match/MatchAxisTally.h"

#include <array>
#include <utility>

#include "Data/MomentDef.h"
#include "Records/Statistics.h"

void MatchAxisTally::Count(const MomentTypeDef& moment, bool success) {
    if (!success) return;
    switch (moment.category) {
        case MomentCategory::Attack:
            ++attackWon;
            break;
        case MomentCategory::Playmaking:
            ++playmakingWon;
            break;
        case MomentCategory::Defense:
            ++defenseWon;
            break;
        case MomentCategory::Situational:
            break;
    }
    const std::optional<StatKind> kind = MomentStatKind::Of(moment);
    if (!kind) return;
    switch (*kind) {
        case StatKind::Duels:
            ++duels;
            break;
        case StatKind::Interceptions:
            ++interceptions;
            break;
        case StatKind::Tackles:
            ++tackles;
            break;
        default:
            ++blocks;
            break;
    }
}

// Defensive actions that are no interceptions.
static constexpr std::pair<std::string_view, StatKind> kDefensiveActions[] = {
    {"tackle", StatKind::Tackles},
    {"slide_tackle_wing", StatKind::Tackles},
    {"one_v_one_defend", StatKind::Tackles},
    {"hold_off", StatKind::Tackles},
    {"win_back_high", StatKind::Tackles},
    {"press_and_recover", StatKind::Tackles},
    {"counter_press", StatKind::Tackles},
    {"chase_back", StatKind::Tackles},
    {"track_back", StatKind::Tackles},
    {"press_fullback", StatKind::Tackles},
    {"press_keeper", StatKind::Tackles},
    {"press_trigger", StatKind::Tackles},
    {"aerial_duel", StatKind::Duels},
    {"clear_header_duel", StatKind::Duels},
    {"box_header", StatKind::Duels},
    {"sp_mark_man", StatKind::Duels},
    {"block_shot", StatKind::Blocks},
    {"clearance", StatKind::Blocks},
    {"header_clearance_setpiece", StatKind::Blocks},
    {"sp_hold_zone", StatKind::Blocks},
    {"sp_near_post_clear", StatKind::Blocks},
    {"sp_wall_block", StatKind::Blocks},
    {"sp_far_post_cover", StatKind::Blocks},
};

std::optional<StatKind> MomentStatKind::Of(const MomentTypeDef& moment) {
    if (moment.category != MomentCategory::Defense) return std::nullopt;
    for (const auto& [id, kind] : kDefensiveActions)
        if (moment.id == id) return kind;
    return StatKind::Interceptions;
}
