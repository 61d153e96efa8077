// A decision that waits for the hero, and what came of it.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "Data/MomentDef.h"
#include "Match/MatchChance.h"
#include "Match/MatchFormula.h"

enum class PenCorner { Left, Centre, Right };

struct MomentOption {
    const MomentTypeDef* moment = nullptr;  // none for the options of a penalty
    float chance = 0;
    std::string hint, skill;  // the chance in words, and the attributes that carry it
    std::string footNote;     // when it falls to his weak foot
    std::string perks;        // that help him with it
    std::string label;        // shown instead of the action's name
    std::span<const MomentTypeDef* const> next;  // what he can go on with
    // As the words of a scene say it; else the action does.
    std::optional<PassWay> pass;
    RunWay run = RunWay::None;
    BallOff off = BallOff::Nobody;

    bool LeadsToNext() const { return !next.empty(); }
    std::string Title() const;
};

// A penalty takes two decisions: the corner, then low or high.
struct PenaltyState {
    int step = 0;
    PenCorner corner = PenCorner::Left;
    bool shootout = false;
};

struct PendingMoment {
    int number = 0;  // of the match's decisions, from 1: tells it from all others
    int minute = 0;
    MomentCategory category = MomentCategory::Attack;
    std::vector<MomentOption> options;
    std::string situation;
    MatchFormula::Stance stance{};  // what the score asks for
    bool isChainStep = false;       // goes on from the choice before
    std::optional<PenaltyState> penalty;

    // When it was written as a scene
    bool fromScene = false;
    std::string sceneId;
    std::optional<PitchArchetype> picture;  // as the scene says it; else the options do
    const SceneMen* men = nullptr;          // whom its words place
    SceneArea area = SceneArea::Middle;
    bool sceneInOwnBox = false;
    SetPieceRole setPiece = SetPieceRole::None;

    float footRoll = -1;  // which foot the ball falls to; below 0 until it is rolled
};

struct MomentResult {
    const MomentTypeDef* moment = nullptr;
    int minute = 0;
    float chance = 0;
    bool success = false;
    bool goal = false, assist = false;
    std::string text;
    std::string headline;  // for penalties only
    bool keeperSaved = false, blocked = false;
    bool hitBar = false;  // and not a post
    bool held = false;    // by whoever saved the last shot; else it comes off him
    BallTold ball = BallTold::Unsaid;
    MomentFailKind failKind = MomentFailKind::None;
    std::optional<ChanceEnd> mateShot;   // what a team-mate made of it, when it was no goal
    std::string shotText;                // of a team-mate, or of a rival, when it was no goal
    bool fromHisPass = false;            // as the words about the team-mate's shot have it
    bool penaltyWon = false;             // he was brought down in their box
    bool foul = false;                   // of his
    bool penaltyAgainst = false;         // for it
    std::optional<ChanceEnd> theirShot;  // that followed, where he has failed before his goal

    const std::string& Ending() const { return shotText.empty() ? text : shotText; }
};
