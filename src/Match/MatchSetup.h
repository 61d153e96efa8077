// Everything that a match of the hero is given. A match follows from its setup, its seed and the
// hero's choices alone.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "Data/Attributes.h"
#include "Data/ClubIdentity.h"
#include "Match/GreatDay.h"
#include "Match/MatchMark.h"
#include "Match/MatchPerkEffects.h"
#include "Match/MatchScorer.h"
#include "Match/MatchTask.h"
#include "Records/Kicks.h"

struct BalanceConfig;
struct MatchCommentary;
struct MomentTypeDef;
struct PositionDef;
struct SituationDef;
namespace SeasonStakes {
struct Read;
}

// Players by name, each with the club where the hero knew him.
using KnownPlayers = std::vector<std::pair<std::string, std::string>>;

struct MatchSetup {
    const BalanceConfig* config = nullptr;  // both are always given
    const MatchCommentary* commentary = nullptr;
    int32_t seed = 0;

    // The hero
    std::optional<std::array<int, AttributeCount>> attributes;
    const PositionDef* position = nullptr;
    Foot preferredFoot = Foot::Right;
    int weakFootStars = 2;
    float energy01 = 1, morale01 = 0.7f;
    bool captain = false;
    bool firstGoal = false;     // he has scored in no match that counts
    int enterMinute = 0;        // 0: he starts; else he comes on as a substitute
    std::string replacingName;  // whom he comes on for
    std::string rivalName;      // who competes for his place and comes on when he leaves

    // His set pieces
    int penaltySkill = 0;  // 0: his attributes tell
    std::optional<PenaltyHistory> penaltyHistory;
    float penaltyPerkBonus = 0;
    bool penaltyTakerPerk = false, setPiecePerk = false;
    int teamTopScorerSkill = 0;  // of the usual taker; 0: the team's strength tells

    // What his perks, his life and his form do to the match
    MatchPerkEffects perks;
    float injuryRiskMultiplier = 1, originInjuryMultiplier = 1, yellowCardMultiplier = 1;
    float assistConversionMultiplier = 1, xpMultiplier = 1, energyDrainMultiplier = 1;
    float energyFloorLift = 0, formPenalty = 0;
    std::string yellowWarning;  // when one more card keeps him out of the next match

    // Both sides
    std::string teamName, opponentName;
    float teamStrength = 60, opponentStrength = 60;  // with the advantage of playing at home
    ClubIdentity teamCrest, opponentCrest;
    bool hasTeamCrest = false, hasOpponentCrest = false;
    const CrestFigureLibrary* crestFigures = nullptr;
    std::string teamCrestPicture;  // as an element's background, instead of the drawn crest
    std::string opponentCrestPicture;
    std::string teamCountry, opponentCountry;  // of national teams: they show its flag
    std::vector<MatchScorer> teamScorers, opponentScorers;
    bool independentScorerRandom = false;  // names never change what happens
    KnownPlayers formerTeammates, formerRivals, nationalPartners;  // among the opponents

    // The fixture
    bool isHome = true, neutral = false;
    bool tablePoints = true;
    bool knockout = false;  // a draw does not end the tie
    bool noExtraTime = false, noPenalties = false;
    int firstLegTeamGoals = 0, firstLegOpponentGoals = 0;
    MatchMark mark = MatchMark::None;
    GreatDay greatDay;
    std::shared_ptr<const SeasonStakes::Read> stakes;  // what the league match is worth

    // What may happen to the hero
    std::span<const MomentTypeDef> momentPool;
    std::span<const SituationDef> situationPool;
    std::vector<std::string> recentScenes;     // of his last matches, newest last
    std::span<const std::string> recentLines;  // told in them, newest last
    int decisionMoments = 0;                   // 0: as many as the balance says
    int extraDecisions = 0;
    float episodeMean = 0;  // what decisionMoments was rolled from

    // What the coach asks
    std::optional<MatchTaskSet> tasks;
    std::optional<MatchTaskCoach> taskCoach;

    bool OwnOnBoardLeft() const { return isHome || neutral; }  // of the scoreboard
    std::span<const int> AttributeValues() const {
        return attributes ? std::span<const int>(*attributes) : std::span<const int>();
    }
};
