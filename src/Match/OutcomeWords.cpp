#include "Match/OutcomeWords.h"

#include <algorithm>

namespace MatchPlay {

bool IsNetEmpty(const PendingMoment& asked) {
    return asked.picture == PitchArchetype::EmptyNet ||
           std::any_of(asked.options.begin(), asked.options.end(), [](const MomentOption& option) {
               return option.moment && option.moment->id == "empty_net";
           });
}

PassWay WayOf(const MomentOption& option) {
    return option.pass ? *option.pass : option.moment ? option.moment->pass : PassWay::None;
}

bool CanBeTold(const PendingMoment& asked, const MomentOption& option, std::string_view text) {
    if (IsNetEmpty(asked) && text.find("ратар") != text.npos) return false;  // not shown
    const MomentTypeDef& action = *option.moment;
    const MomentFailKind end = action.ClassifyFailKind(text);
    const PassWay way = WayOf(option);
    if (end == MomentFailKind::Offside) {
        // Nobody has played it to him: it lies there, and he runs to it.
        const bool lies = asked.men && asked.men->ball;
        return way == PassWay::Forward || (way == PassWay::None && !lies);
    }
    const BallTold ball = action.BallIn(text);
    if (option.run == RunWay::OnPass) return ball == BallTold::Passed;
    if (action.category == MomentCategory::Defense) {
        const bool coversAnother = option.run == RunWay::Wide || option.run == RunWay::Inside;
        return !coversAnother || ball == BallTold::Passed || !action.TellsOfPasses();
    }
    if (way != PassWay::None) return ball != BallTold::Kept;
    return ball == BallTold::Unsaid || ball == BallTold::Kept || ball == BallTold::ToKeeper;
}

bool TellsThatHeHoldsIt(std::string_view text) {
    // clang-format off
    static constexpr std::string_view kSaid[] = {
        "в руки", "во вратаря", "летит в него",                 // not shown
        "ложится на", "падает на мяч", "лечь", "накрывает",     // not shown
        "снимает", "без труда", "на месте", "уже там", "уже стоит там"};  // not shown
    // clang-format on
    return std::any_of(std::begin(kSaid), std::end(kSaid),
                       [text](std::string_view words) { return text.find(words) != text.npos; });
}

void ReadOutcome(MomentResult& result, std::string_view text) {
    const MomentTypeDef& action = *result.moment;
    result.ball = action.BallIn(text);
    if (result.success) return;
    result.failKind = action.ClassifyFailKind(text);
    result.keeperSaved = action.IsKeeperSave(text);
    result.blocked = action.IsDefenderBlock(text);
    result.hitBar = text.find("перекладин") != text.npos;  // not shown
    result.held = TellsThatHeHoldsIt(text);
}

}  // namespace MatchPlay
