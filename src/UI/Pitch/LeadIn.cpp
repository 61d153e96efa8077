#include "UI/Pitch/LeadIn.h"

// A corner follows from a ball that the other side has put out beside its goal.
static LivePlay::Next LeadIntoCorner(bool own, bool lower) {
    constexpr float kOut = 1.8f, kBesideGoal = 17;
    return {{own ? Pitch::kLength + kOut : -kOut,
             Pitch::kMiddle + (lower ? kBesideGoal : -kBesideGoal)},
            !own,
            true};
}

LivePlay::Next LeadIntoPenalty(bool own) {
    constexpr Point kBroughtDown{95, 28};
    return {own ? kBroughtDown : Point{Pitch::kLength - kBroughtDown.x, kBroughtDown.y}, own, true};
}

static LivePlay::Next LeadIntoBall(const PitchScene& scene) {
    using enum PitchArchetype;
    if (scene.archetype == PenaltyKick) return LeadIntoPenalty(true);
    if (scene.archetype == CornerKick || scene.archetype == CornerDefend)
        return LeadIntoCorner(scene.ownBall, scene.ball.y > Pitch::kMiddle);
    const std::optional<bool> own = scene.IsLoose() ? std::nullopt : std::optional(scene.ownBall);
    return {scene.ball, own, scene.IsDeadBall()};
}

LivePlay::Next LeadInto(const PitchScene& scene) {
    LivePlay::Next next = LeadIntoBall(scene);
    next.hero = scene.Hero().place;
    return next;
}

LivePlay::Next LeadInto(const MatchChance& chance, const HighlightPattern& move, Point ball) {
    if (chance.start == ChanceStart::Counter) return {ball, chance.own, true};
    const float side = move.SideFor(ball);
    const Point start = move.BallStart(side);
    const bool own = chance.own != move.IsStolen();
    if (move.IsDeadBall() && move.kind != HighlightPattern::FreeKick)
        return LeadIntoCorner(chance.own, start.y > Pitch::kMiddle);
    return {chance.own ? start : Point{Pitch::kLength - start.x, start.y}, own, move.IsDeadBall()};
}
