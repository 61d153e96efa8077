#include "Data/MomentDef.h"

#include <algorithm>

#include "Core/L.h"
#include "Platform/Random.h"
#include "Platform/Text.h"

static bool Fits(const std::vector<std::string>& positions, std::string_view id) {
    return positions.empty() ||
           std::find(positions.begin(), positions.end(), id) != positions.end();
}

static bool ContainsAny(std::string_view text, std::initializer_list<std::string_view> stems) {
    const std::string lower = Text::Lower(text);
    return std::any_of(stems.begin(), stems.end(),
                       [&](std::string_view stem) { return lower.find(stem) != lower.npos; });
}

static const std::string* AnyOf(const std::vector<std::string>& texts, Random& random) {
    return texts.empty() ? nullptr
                         : &texts[static_cast<size_t>(random.Next(static_cast<int>(texts.size())))];
}

bool MomentTypeDef::FitsPosition(std::string_view positionId) const {
    return Fits(positions, positionId);
}

const std::string& MomentTypeDef::OutcomeKey(bool success, Random& random) const {
    const std::string* variant = AnyOf(success ? successTexts : failTexts, random);
    if (variant) return *variant;
    return success ? successText : failText;
}

std::string MomentTypeDef::Outcome(bool success, Random& random) const {
    return std::string(L::T(OutcomeKey(success, random)));
}

std::string MomentTypeDef::FoulOutcome(Random& random) const {
    const std::string* variant = AnyOf(foulTexts, random);
    return variant ? std::string(L::T(*variant)) : Outcome(false, random);
}

bool MomentTypeDef::IsKeeperSave(std::string_view text) const {
    return isGoalAttempt && id != "empty_net" && ContainsAny(text, {"вратар"});
}

bool MomentTypeDef::IsDefenderBlock(std::string_view text) const {
    return isGoalAttempt && !IsKeeperSave(text) &&
           ContainsAny(text, {"защитник", "стенк", "накрыва", "подставить ногу"});
}

bool MomentTypeDef::IsWoodworkHit(std::string_view text) {
    return ContainsAny(text, {"в штангу", "в перекладин", "в каркас", "от штанги", "о штангу",
                              "об перекладин", "крестовин"});
}

MomentFailKind MomentTypeDef::ClassifyFailKind(std::string_view text) const {
    if (text.empty()) return MomentFailKind::None;
    if (ContainsAny(text, {"офсайд", "вне игры"})) return MomentFailKind::Offside;
    if (isGoalAttempt && ContainsAny(text, {"с линии"})) return MomentFailKind::GoalLineClearance;
    if (IsKeeperSave(text)) return MomentFailKind::KeeperSave;
    if (isGoalAttempt && IsWoodworkHit(text)) return MomentFailKind::Woodwork;
    if (ContainsAny(text, {"догнал", "в подкате"})) return MomentFailKind::DefenderTackle;
    if (IsDefenderBlock(text)) return MomentFailKind::DefenderBlock;
    if (isGoalAttempt) return MomentFailKind::MissWide;
    return ContainsAny(text, {"перехват"}) ? MomentFailKind::Intercepted : MomentFailKind::None;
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
    return Fits(positions, positionId);
}

bool SituationDef::IsUsable() const {
    const auto playable = std::count_if(
        options.begin(), options.end(),
        [](const SituationOption& option) { return option.actions.moment != nullptr; });
    return !sceneText.empty() && playable >= 2;
}
