#include "Match/OutcomeWords.h"

#include <algorithm>
#include <initializer_list>

namespace MatchPlay {

using Words = std::initializer_list<std::string_view>;
static bool HasAny(std::string_view text, Words words) {
    return std::any_of(words.begin(), words.end(),
                       [text](std::string_view one) { return text.find(one) != text.npos; });
}

// He comes out for a pass; not shown.
static bool IsTakenByKeeper(std::string_view text) {
    return HasAny(text, {"ратарь выходит", "ратарь выбегает", "ратарь успевает", "у вратаря",
                         "достаётся вратарю"});
}

// Of the hero's, which he has played; not shown.
static bool SpeaksOfAPass(std::string_view text) {
    return HasAny(text, {"отдаёшь", " пас ", " пас,", " пас.", "Пас "});
}

// Of a ball that stays with him; not shown.
static bool SpeaksOfKeepingIt(std::string_view text) {
    return HasAny(text, {"наступаешь на мяч", "Мяч всё там же", "Мяч этого не замечает"});
}

bool IsNetEmpty(const PendingMoment& asked) {
    return asked.picture == PitchArchetype::EmptyNet ||
           std::any_of(asked.options.begin(), asked.options.end(), [](const MomentOption& option) {
               return option.moment && option.moment->id == "empty_net";
           });
}

bool CanBeTold(const PendingMoment& asked, const MomentOption& option, std::string_view text) {
    if (IsNetEmpty(asked) && text.find("ратар") != text.npos) return false;  // not shown
    const MomentFailKind end = option.moment->ClassifyFailKind(text);
    if (end == MomentFailKind::Offside && option.pass)
        return *option.pass == PassWay::Forward || *option.pass == PassWay::None;
    if (option.pass.value_or(PassWay::None) != PassWay::None && SpeaksOfKeepingIt(text))
        return false;
    // He has held it for somebody.
    const bool gives = option.moment->id == "hold_up_link" || end == MomentFailKind::Intercepted;
    return option.pass != PassWay::None || gives || option.moment->isGoalAttempt ||
           option.moment->category == MomentCategory::Defense || !SpeaksOfAPass(text);
}

void ReadFailure(MomentResult& result, std::string_view text) {
    const MomentTypeDef& action = *result.moment;
    result.failKind = action.ClassifyFailKind(text);
    result.keeperSaved = action.IsKeeperSave(text);
    result.blocked = action.IsDefenderBlock(text);
    result.hitBar = text.find("перекладин") != text.npos;  // not shown
    result.keeperTakes = !action.isGoalAttempt && IsTakenByKeeper(text);
}

}  // namespace MatchPlay
