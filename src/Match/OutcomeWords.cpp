#include "Match/OutcomeWords.h"

#include <algorithm>

#include "Platform/Lists.h"

namespace MatchPlay {

bool Defends(const PendingMoment& asked) {
    if (asked.setPiece != SetPieceRole::None) return asked.setPiece == SetPieceRole::Defending;
    const auto defends = [](const MomentOption& option) {
        return option.moment && option.moment->category == MomentCategory::Defense;
    };
    const auto duels = [](const MomentOption& option) {
        return option.moment && option.moment->move == HeroMove::Tackle;
    };
    const auto& all = asked.options;
    return std::any_of(all.begin(), all.end(), defends) &&
           std::all_of(all.begin(), all.end(), [&](const MomentOption& option) {
               return defends(option) || duels(option);
           });
}

bool IsAtHisFeet(const PendingMoment& asked) {
    using enum PitchArchetype;
    constexpr PitchArchetype kElsewhere[] = {HeaderBox,      LongBall,     PenaltyKick, CornerKick,
                                             FreeKickDirect, FreeKickWide, FreeKickDeep};
    const bool placed = asked.men && asked.men->ball;
    return asked.picture && !placed && !Contains(kElsewhere, *asked.picture);
}

bool IsNetEmpty(const PendingMoment& asked) {
    return asked.picture == PitchArchetype::EmptyNet ||
           std::any_of(asked.options.begin(), asked.options.end(), [](const MomentOption& option) {
               return option.moment && option.moment->picture == PitchArchetype::EmptyNet;
           });
}

PassWay WayOf(const MomentOption& option) {
    return option.pass ? *option.pass : option.moment ? option.moment->pass : PassWay::None;
}

bool GetsItBack(const MomentTypeDef& action) {
    constexpr std::string_view kComesBack[] = {"one_two", "sp_corner_short", "fullback_underlap"};
    return Contains(kComesBack, action.KnownAs());
}

GoalCorner CornerOf(const PendingMoment& asked, const MomentOption& option) {
    const std::string& known = option.moment->KnownAs();
    if (known == "near_post_drive" || known == "near_post_run") return GoalCorner::Near;
    if (known == "defender_corner") return GoalCorner::Far;
    int before = 0;
    for (const MomentOption& other : asked.options) {
        if (&other == &option) break;
        before += other.moment && other.moment->isGoalAttempt;
    }
    return before == 0 ? GoalCorner::Far : before == 1 ? GoalCorner::Near : GoalCorner::Middle;
}

// Of a shot whose corner the words name: he has aimed for it.
static bool FitsCorner(const PendingMoment& asked, const MomentOption& option,
                       std::string_view text) {
    const MomentTypeDef& action = *option.moment;
    if (action.move != HeroMove::Shoot || action.KnownAs() == "near_post_flick") return true;
    const GoalCorner corner = CornerOf(asked, option);
    const bool far = text.find("альн") != text.npos;   // not shown
    const bool near = text.find("лижн") != text.npos;  // not shown
    return (!far || corner == GoalCorner::Far) && (!near || corner == GoalCorner::Near);
}

bool CanBeTold(const PendingMoment& asked, const MomentOption& option, std::string_view text) {
    if (IsNetEmpty(asked) && text.find("ратар") != text.npos) return false;  // not shown
    const MomentTypeDef& action = *option.moment;
    const MomentFailKind end = action.ClassifyFailKind(text);
    const PassWay way = WayOf(option);
    if (!FitsCorner(asked, option, text)) return false;
    if (end == MomentFailKind::Offside) {
        if (asked.picture == PitchArchetype::LongBall) return false;  // it is in the air already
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
    return ball != BallTold::Passed && ball != BallTold::AtHisFeet && ball != BallTold::PastHim;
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
