// What happens to the hero in a match: the moments that he decides, and the scenes that put a
// choice of moments before him.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/Attributes.h"
#include "Data/PitchArchetype.h"

class Random;

enum class MomentCategory { Attack, Playmaking, Defense, Situational };
ENUM_NAMES(MomentCategory, Attack, Playmaking, Defense, Situational)

// How an action uses a foot; a weak one makes it harder.
enum class FootUse { None, Foot, Delivery, InsideShot };
ENUM_NAMES(FootUse, None, Foot, Delivery, InsideShot)

enum class MomentFailKind {
    None,
    KeeperSave,
    DefenderBlock,
    DefenderTackle,
    GoalLineClearance,
    Woodwork,
    MissWide,
    Intercepted,
    Offside,
};

// Where the ball is sent: far to the other wing, near to the nearest man; none when it isn't
// passed, across when the words don't say.
enum class PassWay { None, Forward, Back, Far, Near, Inside, Wide, Across };
ENUM_NAMES(PassWay, None, Forward, Back, Far, Near, Inside, Wide, Across)

// What he does himself, where he doesn't pass. With none he runs with the ball.
enum class HeroMove {
    None,
    Stand,  // with the ball or without
    // His side has the ball
    Shoot,
    Dribble,
    GoOutside,  // past his man, along the line
    RoundKeeper,
    TakeDown,  // on his chest
    ToCornerFlag,
    ScreenKeeper,
    GuardBreak,  // while all others attack
    // They have it, or nobody
    Tackle,
    Press,
    StayClose,  // to a man who has his back to the goal
    FaceHim,
    GiveGround,
    Block,
    Track,  // his own man
    Cover,  // for a team-mate
    DropBack,
    Intercept,
    StandInLane,  // of their pass
    StepUp,       // with all of his line
    Jump,
    MeetCross,
    Clear,
    GoalLine,
    NearPost,
    FarPost,
    MarkMan,
    StayUpfield
};
ENUM_NAMES(HeroMove, None, Stand, Shoot, Dribble, GoOutside, RoundKeeper, TakeDown, ToCornerFlag,
           ScreenKeeper, GuardBreak, Tackle, Press, StayClose, FaceHim, GiveGround, Block, Track,
           Cover, DropBack, Intercept, StandInLane, StepUp, Jump, MeetCross, Clear, GoalLine,
           NearPost, FarPost, MarkMan, StayUpfield)

// What a won action is in the statistics.
enum class CountsAs { Nothing, Tackle, Interception, Duel, Block };
ENUM_NAMES(CountsAs, Nothing, Tackle, Interception, Duel, Block)

// What a text tells of the ball on its way. Whoever has it keeps it or plays it on; a pass is lost
// at the feet of whom it was for, behind him, to a rival who was there before him, or to the
// keeper, else on its way. Where the hero defends, it may come off him. Unsaid when the pitch shows
// only who has it in the end.
enum class BallTold { Unsaid, Kept, Passed, Touched, AtHisFeet, PastHim, Beaten, ToKeeper };

struct BallTexts {
    std::vector<std::string> successTexts, failTexts;
    RECORD(BallTexts, successTexts, failTexts)
};

// All texts are Russian source texts. The fail texts tell by their words how the attempt ended, and
// the pitch shows it so.
struct MomentTypeDef {
    std::string id, displayName;
    std::string like;  // another's id: what code knows of that one holds for this one, too
    MomentCategory category = MomentCategory::Attack;
    std::vector<std::string> positions;  // empty for all
    bool sceneOnly = false;              // never comes on its own

    // A scene may say the first two otherwise.
    PitchArchetype picture = PitchArchetype::MidfieldDuel;
    PassWay pass = PassWay::None;
    HeroMove move = HeroMove::None;
    CountsAs counts = CountsAs::Nothing;

    std::string promptText;
    std::vector<std::string> successTexts, failTexts, foulTexts;
    std::string successText, failText;  // where there are no variants
    // These stand among successTexts and failTexts, too.
    BallTexts kept, passed, touched, atHisFeet, pastHim, beaten, toKeeper;

    float baseChance = 0.35f;
    std::vector<AttributeWeight> attributeWeights;
    float opponentWeight = 0.15f;
    FootUse footUse = FootUse::None;
    bool isGoalAttempt = false;
    float shotCurveShare = 1;   // how much a shot depends on the shooter's quality
    bool createsChance = true;  // for a team-mate, or for a counter-attack
    float assistReach = 1;

    float energyCost = 0.03f, ratingOnSuccess = 0.4f, ratingOnFail = -0.3f;
    float foulChanceOnFail = 0, straightRedShare = 0;
    bool inPenaltyBox = false;   // his own: his foul is a penalty
    bool mayWinPenalty = false;  // when it fails, he may have been fouled in theirs
    RECORD(MomentTypeDef, id, displayName, like, category, positions, sceneOnly, picture, pass,
           move, counts, promptText, successTexts, failTexts, foulTexts, successText, failText,
           kept, passed, touched, atHisFeet, pastHim, beaten, toKeeper, baseChance,
           attributeWeights, opponentWeight, footUse, isGoalAttempt, shotCurveShare, createsChance,
           assistReach, energyCost, ratingOnSuccess, ratingOnFail, foulChanceOnFail,
           straightRedShare, inPenaltyBox, mayWinPenalty)

    void AfterRead();
    // The id by which code asks what is special about it.
    const std::string& KnownAs() const { return like.empty() ? id : like; }
    bool FitsPosition(std::string_view positionId) const;
    const std::string& OutcomeKey(bool success, Random& random) const;  // not translated
    const std::string& FoulKey(Random& random) const;                   // not translated
    std::string Outcome(bool success, Random& random) const;
    std::string FoulOutcome(Random& random) const;

    // What an untranslated fail text tells: all that its words name, and the one that counts.
    std::vector<MomentFailKind> FailKindsIn(std::string_view failText) const;
    MomentFailKind ClassifyFailKind(std::string_view failText) const;
    bool IsKeeperSave(std::string_view failText) const;
    bool IsDefenderBlock(std::string_view failText) const;
    static bool IsWoodworkHit(std::string_view failText);
    BallTold BallIn(std::string_view text) const;
    // Won or lost, some text tells that the ball was played on.
    bool TellsOfPasses() const { return !passed.successTexts.empty() && !passed.failTexts.empty(); }
};

enum class SceneScore { Any, Leading, Level, Trailing };
ENUM_NAMES(SceneScore, Any, Leading, Level, Trailing)

enum class SetPieceRole { None, Taker, Receiver, Defending };
ENUM_NAMES(SetPieceRole, None, Taker, Receiver, Defending)

// Where a scene happens, seen from the hero's own goal.
enum class SceneArea { OwnBox, Middle, TheirBox };
ENUM_NAMES(SceneArea, OwnBox, Middle, TheirBox)

// Where they send the hero himself: on the way of their pass, for example. None when his action
// says it.
enum class RunWay { None, Forward, Back, Inside, Wide, OnPass, Stay };
ENUM_NAMES(RunWay, None, Forward, Back, Inside, Wide, OnPass, Stay)

// Off whom a corner or a free kick comes out of their box to him.
enum class BallOff { Nobody, Defender, Keeper };
ENUM_NAMES(BallOff, Nobody, Defender, Keeper)

// The moments that ids stand for, found when content is loaded.
struct SituationActions {
    const MomentTypeDef* moment = nullptr;
    std::vector<const MomentTypeDef*> next;
};

struct SituationOption {
    std::string moment;  // id
    std::string label;
    PassWay pass = PassWay::None;
    RunWay run = RunWay::None;
    BallOff off = BallOff::Nobody;
    std::vector<std::string> next;  // ids of the moments that follow
    SituationActions actions;
    RECORD_WITH_CACHE(SituationOption, actions, moment, label, pass, run, off, next)

    bool LeadsToNext() const { return !next.empty(); }
};

// Metres along the pitch, from his own goal, and from its middle towards his wing.
struct SceneSpot {
    float x = 0, y = 0;
    RECORD(SceneSpot, x, y)
};

struct ScenePlace {
    float x = 0, y = 0;
    std::optional<SceneSpot> runs;  // there, while the player chooses
    RECORD(ScenePlace, x, y, runs)
};

// Who stands where, as far as the words of a scene say it; the others stand as in its picture.
struct SceneMen {
    std::optional<ScenePlace> hero, keeper;  // the keeper is theirs
    std::vector<ScenePlace> own, rivals;
    std::optional<ScenePlace> ball;     // whoever stands beside it has it
    std::optional<SceneSpot> dribbles;  // whoever else than the hero has it runs there with it
    RECORD(SceneMen, hero, keeper, own, rivals, ball, dribbles)
};

struct SituationDef {
    std::string id, displayName;
    MomentCategory category = MomentCategory::Attack;
    std::vector<std::string> positions;  // empty for all
    std::string sceneText;
    // What the words are a picture of, and where; of a set piece, the first alone.
    PitchArchetype picture = PitchArchetype::MidfieldDuel;
    SceneArea area = SceneArea::Middle;
    SceneMen men;
    bool substituteChasing = false;  // for a substitute whose side is behind
    bool fromBench = false;          // only for somebody who has come on
    std::vector<SituationOption> options;
    SceneScore score = SceneScore::Any;
    int fromMinute = 0;
    bool inOwnBox = false;
    SetPieceRole setPiece = SetPieceRole::None;
    RECORD(SituationDef, id, displayName, category, positions, sceneText, picture, area, men,
           substituteChasing, fromBench, options, score, fromMinute, inOwnBox, setPiece)

    bool IsOwnSetPiece() const {
        return setPiece == SetPieceRole::Taker || setPiece == SetPieceRole::Receiver;
    }
    bool FitsContext(int minute, int scoreDifference) const;
    bool FitsPosition(std::string_view positionId) const;
    bool IsUsable() const;
};
