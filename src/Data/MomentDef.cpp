#include "Data/MomentDef.h"

#include <algorithm>

#include "Core/L.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Text.h"

struct FailCause {
    MomentFailKind kind;
    enum { Always, OfShots, OfOthers } told;
    std::vector<std::string_view> stems;
};

// The words by which a fail text tells how the attempt ended; not shown. The first cause counts.
static const FailCause kFailCauses[] = {
    {MomentFailKind::Offside, FailCause::Always, {"офсайд", "вне игры"}},
    {MomentFailKind::GoalLineClearance, FailCause::OfShots, {"с линии"}},
    {MomentFailKind::KeeperSave, FailCause::OfShots, {"вратар"}},
    {MomentFailKind::Woodwork,
     FailCause::OfShots,
     {"в штангу", "в перекладин", "в каркас", "от штанги", "о штангу", "об перекладин",
      "крестовин"}},
    {MomentFailKind::DefenderTackle, FailCause::Always, {"догнал", "в подкате"}},
    {MomentFailKind::DefenderBlock,
     FailCause::OfShots,
     {"защитник", "стенк", "накрыва", "подставить ногу"}},
    {MomentFailKind::Intercepted, FailCause::OfOthers, {"перехват"}},
};

static bool IsTold(const FailCause& cause, std::string_view lowerText) {
    return std::any_of(cause.stems.begin(), cause.stems.end(), [&](std::string_view stem) {
        return lowerText.find(stem) != lowerText.npos;
    });
}

struct BallGroup {
    BallTold ball;
    BallTexts MomentTypeDef::*texts;
};
static constexpr BallGroup kBallGroups[] = {
    {BallTold::Kept, &MomentTypeDef::kept},        {BallTold::Passed, &MomentTypeDef::passed},
    {BallTold::Touched, &MomentTypeDef::touched},  {BallTold::AtHisFeet, &MomentTypeDef::atHisFeet},
    {BallTold::PastHim, &MomentTypeDef::pastHim},  {BallTold::Beaten, &MomentTypeDef::beaten},
    {BallTold::ToKeeper, &MomentTypeDef::toKeeper}};

void MomentTypeDef::AfterRead() {
    for (const BallGroup& group : kBallGroups) {
        const BallTexts& texts = this->*group.texts;
        successTexts.insert(successTexts.end(), texts.successTexts.begin(),
                            texts.successTexts.end());
        failTexts.insert(failTexts.end(), texts.failTexts.begin(), texts.failTexts.end());
    }
}

BallTold MomentTypeDef::BallIn(std::string_view text) const {
    const BallGroup* const found = FirstOf(kBallGroups, [&](const BallGroup& group) {
        const BallTexts& texts = this->*group.texts;
        return Contains(texts.successTexts, text) || Contains(texts.failTexts, text);
    });
    return found ? found->ball : BallTold::Unsaid;
}

bool MomentTypeDef::FitsPosition(std::string_view positionId) const {
    return positions.empty() || Contains(positions, positionId);
}

const std::string& MomentTypeDef::OutcomeKey(bool success, Random& random) const {
    const std::vector<std::string>& variants = success ? successTexts : failTexts;
    if (!variants.empty()) return random.OneOf(variants);
    return success ? successText : failText;
}

std::string MomentTypeDef::Outcome(bool success, Random& random) const {
    return L::T(OutcomeKey(success, random));
}

const std::string& MomentTypeDef::FoulKey(Random& random) const {
    return foulTexts.empty() ? OutcomeKey(false, random) : random.OneOf(foulTexts);
}

std::string MomentTypeDef::FoulOutcome(Random& random) const {
    return L::T(FoulKey(random));
}

std::vector<MomentFailKind> MomentTypeDef::FailKindsIn(std::string_view text) const {
    const std::string lower = Text::Lower(text);
    std::vector<MomentFailKind> kinds;
    for (const FailCause& cause : kFailCauses) {
        if (cause.told == (isGoalAttempt ? FailCause::OfOthers : FailCause::OfShots)) continue;
        if (cause.kind == MomentFailKind::KeeperSave && picture == PitchArchetype::EmptyNet)
            continue;
        if (IsTold(cause, lower)) kinds.push_back(cause.kind);
    }
    return kinds;
}

bool MomentTypeDef::IsKeeperSave(std::string_view text) const {
    return Contains(FailKindsIn(text), MomentFailKind::KeeperSave);
}

bool MomentTypeDef::IsDefenderBlock(std::string_view text) const {
    return Contains(FailKindsIn(text), MomentFailKind::DefenderBlock) && !IsKeeperSave(text);
}

bool MomentTypeDef::IsWoodworkHit(std::string_view text) {
    const std::string lower = Text::Lower(text);
    return std::any_of(std::begin(kFailCauses), std::end(kFailCauses), [&](const FailCause& cause) {
        return cause.kind == MomentFailKind::Woodwork && IsTold(cause, lower);
    });
}

MomentFailKind MomentTypeDef::ClassifyFailKind(std::string_view text) const {
    const std::vector<MomentFailKind> kinds = FailKindsIn(text);
    if (!kinds.empty()) return kinds[0];
    return isGoalAttempt && !text.empty() ? MomentFailKind::MissWide : MomentFailKind::None;
}

bool SituationDef::FitsContext(int minute, int scoreDifference) const {
    if (minute < fromMinute) return false;
    switch (score) {
        case SceneScore::Leading:
            return scoreDifference > 0;
        case SceneScore::Level:
            return scoreDifference == 0;
        case SceneScore::Trailing:
            return scoreDifference < 0;
        default:
            return true;
    }
}

bool SituationDef::FitsPosition(std::string_view positionId) const {
    return positions.empty() || Contains(positions, positionId);
}

bool SituationDef::IsUsable() const {
    const auto playable = std::count_if(
        options.begin(), options.end(),
        [](const SituationOption& option) { return option.actions.moment != nullptr; });
    return !sceneText.empty() && playable >= 2;
}
