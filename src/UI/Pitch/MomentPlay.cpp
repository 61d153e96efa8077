#include "UI/Pitch/MomentPlay.h"

#include <algorithm>
#include <cmath>

#include "UI/Pitch/OutcomeWriter.h"
#include "UI/Pitch/PitchShot.h"

using Pitch::Between;
using Pitch::Distance;

// Whose ball lies behind him has his back to the goal.
static void TurnToBall(PitchClip::Runner& man, Point ball) {
    constexpr float kBehind = 0.5f, kForGood = 1000;
    const float ahead = ball.x - man.way.back().place.x;
    if (man.own ? ahead < -kBehind : ahead > kBehind) man.turned = kForGood;
}

PitchClip WriteArrival(const PitchScene& scene, Point from, bool isNextStep) {
    constexpr float kArrival = 0.7f, kLongest = 1.9f;  // seconds
    constexpr float kFarPass = 36;                     // metres a second
    PitchClip clip;
    // The ball comes from where it was in play, and the men run in while it flies.
    const float away = scene.IsDeadBall() ? 0 : Distance(from, scene.ball);
    const float arrives = std::clamp(away / kFarPass, kArrival - 0.1f, kLongest);
    const bool waits = scene.IsDeadBall() || isNextStep;
    for (const PitchScene::Actor& actor : scene.actors) {
        Point start = actor.place;
        if (actor.runs) {
            constexpr float kSpeed = 7;
            const float far = std::max(Distance(start, *actor.runs), 0.1f);
            start = Between(start, *actor.runs, -kSpeed * arrives / far);
        } else if (!waits && !actor.keeper) {
            const float inward = actor.place.y < 34 ? 1.0f : -1.0f;
            start = actor.own ? Point{start.x - 3.2f, start.y + 1.2f * inward}
                              : Point{start.x + 2.8f, start.y - inward};
        }
        clip.runners.push_back(
            {actor.own, actor.keeper, actor.hero, {{0, start}, {arrives + 0.1f, actor.place}}});
        clip.runners.back().runs = actor.runs;
        clip.runners.back().inWall = actor.inWall;
    }
    clip.view = scene.opening.value_or(scene.view);
    clip.seenAt = clip.length = clip.actionAt = arrives + 0.35f;
    clip.ballStart = scene.ball;
    if (scene.IsDeadBall()) {
        clip.Lie(clip.length);
        return clip;
    }
    clip.ballStart = from;
    const int carrier = scene.Carrier();
    if (carrier >= 0) TurnToBall(clip.runners[static_cast<size_t>(carrier)], scene.ball);
    if (carrier >= 0)
        clip.Pass(carrier, arrives, {away > 26 ? 0.6f : 0.15f, 0, true});
    else
        clip.Fly(scene.ball, arrives, {scene.ballHeight, 0, scene.ballHeight <= 0});
    if (carrier >= 0) clip.Carry(carrier, clip.length);
    clip.BendRoundMen();
    return clip;
}

PitchScene NextScene(const PitchScene& before, const PitchClip& played,
                     const PendingMoment& moment) {
    PitchScene scene = before;
    scene.archetype = ResolveArchetype(moment);
    scene.ownBall = true;
    scene.ballHeight = 0;
    scene.threat.reset();
    scene.opening.reset();
    scene.actors.clear();
    for (const PitchClip::Runner& man : played.runners)
        scene.actors.push_back({man.At(played.length), man.own, man.hero, man.keeper});
    const Point hero = scene.Hero().place;
    scene.ball = {hero.x + 1.4f, hero.y};
    for (const PitchScene::Actor& actor : scene.actors)
        if (actor.keeper && !actor.own && actor.place.x < hero.x) scene.keeperBeaten = true;
    scene.view.centre = Between(scene.view.centre, hero, 0.5f);
    // From the line he sees the whole box.
    constexpr float kBox = 88.5f, kWing = 15, kZoom = 1.62f;
    const float aside = hero.y - Pitch::kMiddle;
    if (hero.x > kBox && std::abs(aside) > kWing)
        scene.view = {{92, Pitch::kMiddle + 0.35f * aside}, std::min(scene.view.zoom, kZoom)};
    return scene;
}

std::optional<ChanceEnd> HeroAnswer::MateShot() const {
    return result.assist ? ChanceEnd::Goal : result.mateShot;
}

static PitchClip WriteHisPenalty(const HeroAnswer& answer) {
    constexpr ChanceEnd kEnds[] = {ChanceEnd::Goal, ChanceEnd::Save, ChanceEnd::Miss,
                                   ChanceEnd::Post, ChanceEnd::Over};
    const auto outcome = static_cast<size_t>(*answer.penalty);
    const float corner = answer.aim.value_or(OptionAim{}).to.y;
    return WritePenalty({.own = true, .byHero = true, .end = kEnds[outcome]}, corner < 33   ? 0
                                                                              : corner > 35 ? 2
                                                                                            : 1);
}

bool PlaysAgainstIt(const PitchScene& scene, const HeroAnswer& answer) {
    if (!answer.aim) return scene.IsDefensive();
    const MomentTypeDef* const action = answer.result.moment;
    if (GuardsBreak(scene, action)) return true;
    const bool defends =
        scene.IsDefensive() || (action && action->category == MomentCategory::Defense);
    return defends && !answer.result.goal && !answer.MateShot();
}

PitchClip WriteOutcome(const PitchScene& scene, const PitchClip& arrival,
                       const HeroAnswer& answer) {
    if (answer.penalty) return WriteHisPenalty(answer);
    return PlaysAgainstIt(scene, answer) ? WriteWithoutBall(scene, arrival, answer)
                                         : WriteWithBall(scene, arrival, answer);
}

PitchClip WritePenalty(const MatchChance& chance, int corner) {
    PitchClip clip;
    clip.ballStart = Pitch::kPenaltySpot;
    clip.view = PitchClip::View{{92, 34}, 2.05f};
    const Point taker{90.6f, 34.4f};
    constexpr float kRunUp = 0.75f;
    clip.runners.push_back(
        {true,
         false,
         chance.byHero,
         {{0, taker}, {0.2f, {taker.x - 0.8f, taker.y}}, {kRunUp, {92.2f, 34.1f}}}});
    clip.runners.push_back({false, true, false, {{0, {103.5f, 34}}}});
    for (const float y : {23.0f, 45.0f})
        clip.runners.push_back({true, false, false, {{0, {86.4f, y}}}});
    for (const float y : {28.4f, 39.6f})
        clip.runners.push_back({false, false, false, {{0, {84.6f, y}}}});
    clip.Lie(kRunUp);
    clip.actionAt = kRunUp - 0.05f;
    PitchShot shot;
    shot.shooter = 0;
    shot.keeper = 1;
    shot.end = chance.end;
    const float corners[] = {31.1f, 34.05f, 36.9f};
    shot.aim = corners[std::clamp(corner, 0, 2)];
    shot.flight.height = chance.end == ChanceEnd::Miss ? 0.9f : 0.3f;
    shot.caught = corner == 1;
    WriteShot(clip, shot);
    clip.Finish();
    if (!chance.own) clip.Mirror();
    return clip;
}
