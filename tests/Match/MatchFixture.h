// A small world to play matches in: three positions, a pool of actions of every kind and some
// scenes.
#pragma once

#include <vector>

#include "Data/BalanceConfig.h"
#include "Data/MomentDef.h"
#include "Data/PositionDef.h"
#include "Match/MatchSimulator.h"

struct MatchContent {
    std::vector<PositionDef> positions;
    std::vector<MomentTypeDef> moments;
    std::vector<SituationDef> scenes;

    const PositionDef& Position(std::string_view id) const;
    const MomentTypeDef& Moment(std::string_view id) const;
};
const MatchContent& TestContent();

// A match of equals at home, in which a hero of this position plays from the start.
MatchSetup MakeSetup(int seed, std::string_view positionId = "cm");

// Plays to the end without a user.
void Finish(MatchEngine& match, int choiceSeed = 1);
// Plays until a decision waits for the hero; false when none comes.
bool AdvanceToDecision(MatchEngine& match);

int CountEvents(const MatchEngine& match, MatchEventType type);
bool Tells(const MatchEngine& match, std::string_view text);
