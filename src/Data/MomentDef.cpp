#include "Data/MomentDef.h"

#include <algorithm>
#include <span>

#include "Core/L.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Text.h"

// What a fail text tells, by the stems of its words; not shown.
constexpr std::string_view kOffside[] = {"офсайд", "вне игры"};
constexpr std::string_view kOffTheLine[] = {"с линии"};
constexpr std::string_view kKeeper[] = {"вратар"};
constexpr std::string_view kWoodwork[] = {"в штангу", "в перекладин",  "в каркас", "от штанги",
                                          "о штангу", "об перекладин", "крестовин"};
constexpr std::string_view kTackle[] = {"догнал", "в подкате"};
constexpr std::string_view kBlock[] = {"защитник", "стенк", "накрыва", "подставить ногу"};
constexpr std::string_view kInterception[] = {"перехват"};

static bool ContainsAny(std::string_view text, std::span<const std::string_view> stems) {
    const std::string lower = Text::Lower(text);
    return std::any_of(stems.begin(), stems.end(),
                       [&](std::string_view stem) { return lower.find(stem) != lower.npos; });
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

bool MomentTypeDef::IsKeeperSave(std::string_view text) const {
    return isGoalAttempt && id != "empty_net" && ContainsAny(text, kKeeper);
}

bool MomentTypeDef::IsDefenderBlock(std::string_view text) const {
    return isGoalAttempt && !IsKeeperSave(text) && ContainsAny(text, kBlock);
}

bool MomentTypeDef::IsWoodworkHit(std::string_view text) {
    return ContainsAny(text, kWoodwork);
}

MomentFailKind MomentTypeDef::ClassifyFailKind(std::string_view text) const {
    if (text.empty()) return MomentFailKind::None;
    if (ContainsAny(text, kOffside)) return MomentFailKind::Offside;
    if (isGoalAttempt && ContainsAny(text, kOffTheLine)) return MomentFailKind::GoalLineClearance;
    if (IsKeeperSave(text)) return MomentFailKind::KeeperSave;
    if (isGoalAttempt && IsWoodworkHit(text)) return MomentFailKind::Woodwork;
    if (ContainsAny(text, kTackle)) return MomentFailKind::DefenderTackle;
    if (IsDefenderBlock(text)) return MomentFailKind::DefenderBlock;
    if (isGoalAttempt) return MomentFailKind::MissWide;
    return ContainsAny(text, kInterception) ? MomentFailKind::Intercepted : MomentFailKind::None;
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
