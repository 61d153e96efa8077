#include "UI/Pitch/OutcomeWriter.h"

#include <algorithm>

using Pitch::Between;
using Pitch::Distance;

OutcomeWriter::OutcomeWriter(const PitchScene& scene, const PitchClip& arrival,
                             const HeroAnswer& answer)
    : scene(scene),
      answer(answer),
      action(answer.result.moment),
      aim(answer.aim.value_or(OptionAim{})) {
    for (const PitchClip::Runner& man : arrival.runners) {
        clip.runners.push_back({man.own, man.keeper, man.hero, {{0, man.At(arrival.length)}}});
        clip.runners.back().turned = man.turned;
        clip.runners.back().inWall = man.inWall;
        runs.push_back(man.runs.has_value());
        const bool kicksIt =
            aim.kind == OptionAim::Shot || (aim.kind == OptionAim::Pass && man.turned <= 0);
        const bool stops = man.hero && !kicksIt;
        if (man.runs && !stops) {  // he goes on as he did, unless he has something else to do
            PitchClip::Runner& now = clip.runners.back();
            now.RunTo(*man.runs, 0, Distance(now.way.front().place, *man.runs) / kRunning);
        }
    }
    clip.goesOn = true;
    const PitchClip::Ball ball = arrival.BallAt(arrival.length);
    clip.ballStart = ball.place;
    carrier = ball.carrier;
    hero = clip.Hero();
    clip.view = scene.view;
    if (scene.IsLoose()) ReachBall();
}

// Whoever is first at a ball that nobody had: what follows is written as if he had it from the
// start.
void OutcomeWriter::ReachBall() {
    constexpr float kAtTheBall = 2.5f, kSprint = 7.5f;
    const bool goesForIt = answer.aim && Distance(aim.to, scene.ball) < kAtTheBall;
    if (!scene.ownBall && goesForIt && answer.result.success) return;  // he wins it himself
    first = scene.ownBall ? hero : RivalAt(clip.ballStart);
    if (first < 0) return;
    PitchClip::Stand& start = Man(first).way.front();
    comesFrom = start.place;
    start.place = BesideBall(clip.ballStart, {-99, 0}, comesFrom);
    reaches = std::clamp(Distance(comesFrom, start.place) / kSprint, 0.3f, 1.6f);
    carrier = first;
}

PitchClip OutcomeWriter::Write() {
    const bool foul = answer.aim && answer.result.foul;
    if (foul && IsHandball())
        Handball();
    else if (const int rival = foul ? Fouled() : -1; rival >= 0)
        Foul(rival);
    else
        Play();
    if (!scene.IsDeadBall()) GoAlong();
    if (scene.archetype == PitchArchetype::CornerKick ||
        scene.archetype == PitchArchetype::FreeKickWide)
        clip.view.reset();  // follow the ball into the box
    if (first >= 0) clip.BeginWithRun(first, comesFrom, reaches);
    clip.Finish();
    HoldPlayInView();
    return std::move(clip);
}

// He and the ball stay in the picture until everybody knows how it ended.
void OutcomeWriter::HoldPlayInView() {
    constexpr float kStep = 0.1f;
    if (!clip.view || scene.opening) return;  // which has shown where it comes from
    Point least = clip.BallAt(clip.seenAt).place, most = least;
    const auto take = [&](Point place) {
        least = {std::min(least.x, place.x), std::min(least.y, place.y)};
        most = {std::max(most.x, place.x), std::max(most.y, place.y)};
    };
    for (float at = 0; at <= clip.seenAt; at += kStep) {
        take(clip.BallAt(at).place);
        take(Man(hero).At(at));
    }
    clip.view->zoom = std::min(clip.view->zoom, PitchClip::View::ZoomFor(least, most));
    clip.view->Show(least);
    clip.view->Show(most);
}

// Whoever has nothing to do with it doesn't stand and watch. Where somebody is offside, they would
// change the line.
void OutcomeWriter::GoAlong() {
    constexpr float kShare = 0.5f, kFarthest = 9, kSees = 0.25f, kSpeed = 4.5f;
    const auto isOffside = [](const auto& beat) { return beat.kind == PitchBeat::Offside; };
    if (std::any_of(clip.beats.begin(), clip.beats.end(), isOffside)) return;
    const Point from = clip.ballStart, to = clip.BallAt(clip.length).place;
    constexpr float kRoom = 4.5f;  // for whoever plays the ball
    constexpr float kLeaves = 7;   // whom the hero has got past doesn't come along
    const Point his = Man(hero).At(clip.length);
    const float on = std::clamp(kShare * (to.x - from.x), -kFarthest, kFarthest);
    const float aside = std::clamp(kShare / 2 * (to.y - from.y), -kFarthest, kFarthest);
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        PitchClip::Runner& man = clip.runners[i];
        const bool hasIt = std::any_of(clip.ball.begin(), clip.ball.end(), [i](const auto& leg) {
            return std::max(leg.carrier, leg.receiver) == static_cast<int>(i);
        });
        if (man.keeper || man.hero || man.inWall || hasIt || man.way.size() > 1) continue;
        const Point here = man.At(0);
        const Point there{std::clamp(here.x + on, 3.0f, 102.0f),
                          std::clamp(here.y + aside, 3.0f, 65.0f)};
        const bool isLeft = !man.own && answer.result.success && Distance(there, his) < kLeaves;
        const bool inTheWay = std::any_of(
            clip.beats.begin(), clip.beats.end(),
            [there](const PitchClip::Beat& beat) { return Distance(beat.place, there) < kRoom; });
        if (!isLeft && !inTheWay) man.RunTowards(there, kSees, clip.length, kSpeed);
    }
}

int OutcomeWriter::Keeper() const {
    const auto& men = clip.runners;
    const auto found = std::find_if(men.begin(), men.end(), [](const PitchClip::Runner& man) {
        return man.keeper && !man.own;
    });
    return static_cast<int>(found - men.begin());
}

int OutcomeWriter::MateAt(Point place, int except) const {
    int nearest = -1;
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        const PitchClip::Runner& man = clip.runners[i];
        if (!man.own || man.hero || man.keeper || static_cast<int>(i) == except) continue;
        if (nearest < 0 || Distance(man.At(0), place) <
                               Distance(clip.runners[static_cast<size_t>(nearest)].At(0), place))
            nearest = static_cast<int>(i);
    }
    return nearest;
}

int OutcomeWriter::RivalAt(Point place, float farthest, int except) const {
    int nearest = -1;
    for (size_t i = 0; i < clip.runners.size(); ++i) {
        const PitchClip::Runner& man = clip.runners[i];
        const float away = Distance(man.At(clip.Until()), place);
        if (man.own || man.keeper || static_cast<int>(i) == except || away >= farthest) continue;
        farthest = away;
        nearest = static_cast<int>(i);
    }
    return nearest;
}

Point OutcomeWriter::BesideBall(Point ball, Point holder, Point from) {
    constexpr float kReach = 1.8f, kApart = 2.6f;
    const float away = std::max(Distance(ball, from), 0.1f);
    const Point straight = Between(ball, from, std::min(kReach / away, 1.0f));
    if (Distance(straight, holder) >= kApart) return straight;
    const float ahead = std::max(Distance(ball, holder), 0.1f);
    const Point way{(ball.x - holder.x) / ahead, (ball.y - holder.y) / ahead};
    const float side =
        (from.y - holder.y) * way.x - (from.x - holder.x) * way.y < 0 ? -kReach : kReach;
    return {std::clamp(ball.x - way.y * side + 0.4f * way.x, 0.0f, Pitch::kLength),
            std::clamp(ball.y + way.x * side + 0.4f * way.y, 0.0f, Pitch::kWidth)};
}

void OutcomeWriter::ComeOut() {
    constexpr Point kCrowd{97, Pitch::kMiddle};
    const bool punched = aim.off == BallOff::Keeper;
    const int man = punched ? Keeper() : RivalAt(kCrowd);
    if (man < 0) return;
    const float flies = Distance(clip.ballStart, Now(man)) / kPassSpeed;
    const float arrives = std::clamp(flies, 0.6f, 1.7f);
    if (punched) Man(man).RunTo(Between(Now(man), kCrowd, 0.7f), 0.1f, arrives);
    clip.Pass(man, arrives, {1.1f, 0, false});
}

void OutcomeWriter::HeadOut() {
    constexpr Point kCrowd{7, Pitch::kMiddle};
    constexpr float kUpfield = 38, kRuns = 7.6f, kWaits = 0.8f;
    const Point here = Man(hero).At(0);
    const Point spot{std::max(here.x, kUpfield), Pitch::kMiddle + (here.y - Pitch::kMiddle) / 2};
    Man(hero).RunTo(spot, 0, Distance(here, spot) / kRuns);
    clip.Lie(kWaits);
    clip.view.reset();
    const int mate = MateAt(kCrowd);
    if (mate < 0) return;
    const float flies = Distance(clip.ballStart, Now(mate)) / kPassSpeed;
    clip.Pass(mate, kWaits + std::clamp(flies, 0.6f, 1.7f), {1.1f, 0, false});
}

void OutcomeWriter::BringOut() {
    HeadOut();
    const PitchClip::Stand there = Man(hero).way.back();
    const float flies = Distance(clip.End(), there.place) / kPassSpeed;
    clip.Pass(hero, std::max(clip.Until() + flies, there.at), {1.5f, 0, false});
}

void OutcomeWriter::ClearAway(float contact, Point place, float way) {
    const float from = way > 0 ? place.x : Pitch::kLength - place.x;
    const float far = std::max(std::min(from + 24, 46.0f), from + 12);
    const Point out{way > 0 ? far : Pitch::kLength - far, place.y < 34 ? 9.0f : 59.0f};
    clip.Fly(out, contact + Distance(place, out) / kPassSpeed, {0.88f, 0, false});
    clip.view.reset();
    End(contact, clip.Until() - contact + 0.2f);
    clip.Lie(clip.length);
}

int OutcomeWriter::Fouled() {
    if (Does(HeroMove::ScreenKeeper)) return Keeper();
    constexpr float kHisMan = 5;
    const bool theirs = carrier >= 0 && !Man(carrier).own;
    if (!theirs) return RivalAt(Now(hero));
    int his = aim.kind == OptionAim::Run ? RivalAt(aim.to, kHisMan) : -1;
    if (his >= 0 && !(FoulPlace(Now(his)) == Now(his))) his = -1;
    if (his < 0 && Does(HeroMove::Intercept)) his = RivalAt(Now(hero), 99, carrier);
    return his < 0 ? carrier : his;
}

Point OutcomeWriter::FoulPlace(Point meets) const {
    constexpr float kBox = 16.5f, kWide = 20.2f, kClearly = 2;
    if (answer.result.penaltyAgainst) return {std::min(meets.x, kBox - kClearly), meets.y};
    const bool beside = std::abs(meets.y - Pitch::kMiddle) > kWide;
    return {beside ? meets.x : std::max(meets.x, kBox + kClearly), meets.y};
}

void OutcomeWriter::Foul(int rival) {
    constexpr float kBody = 2.6f, kRuns = 7.5f;
    const Point from = Now(hero), man = FoulPlace(Now(rival));
    const float away = std::max(Distance(from, man), kBody);
    if (aim.kind == OptionAim::Run && rival == carrier && aim.to.x < from.x)
        return FoulBehind(rival);
    float contact =
        std::max(std::clamp((away - kBody) / kRuns, 0.4f, 1.6f), Distance(Now(rival), man) / kRuns);
    const bool getsIt = carrier >= 0 && carrier != rival && !Man(carrier).own;
    if (getsIt) {
        constexpr float kPlays = 0.3f;
        const float flies = std::max(Distance(clip.End(), man) / kPassSpeed, 0.35f);
        contact = std::max(contact, kPlays + flies);
        clip.Carry(carrier, contact - flies);
        clip.Pass(rival, contact, {0.06f, 0, true});
        clip.MakeRoom(contact - flies, contact, {carrier, rival, hero});
    } else if (carrier >= 0) {
        clip.Carry(carrier, contact);
    } else if (scene.ballHeight > 0 || scene.IsDeadBall()) {  // both go for it
        const Point falls = Between(man, from, 0.4f);
        contact = std::max(contact, Distance(clip.ballStart, falls) / kPassSpeed);
        clip.Fly(falls, contact, {scene.IsDeadBall() ? 1.1f : 0.6f, 0, false});
    } else {
        clip.Lie(contact);
    }
    const bool goesOn = rival == carrier && MindsHimself(rival);
    const Point meets = FoulPlace(goesOn ? Man(rival).At(contact) : man);
    Man(rival).RunTo(meets, 0, contact);
    Man(hero).RunTo(Between(meets, from, kBody / std::max(Distance(meets, from), kBody)), 0,
                    contact);
    StopForFoul(contact, meets, RollsAside());
}

// He has given ground, and whoever comes at him runs into his foul.
void OutcomeWriter::FoulBehind(int rival) {
    constexpr float kBody = 2.6f, kRuns = 7.5f;
    const Point to = FoulPlace(aim.to), man = Now(rival);
    const float away = std::max(Distance(man, to), kBody);
    const float contact = std::max({Distance(Now(hero), to) / kRuns, (away - kBody) / kRuns, 0.5f});
    Man(hero).RunTo(to, 0, contact);
    Man(rival).RunTo(Between(to, man, kBody / away), 0, contact);
    clip.Carry(rival, contact);
    StopForFoul(contact, Now(rival), RollsAside());
}

Point OutcomeWriter::RollsAside() const {
    const Point ball = clip.End();
    const float aside = ball.y < Pitch::kMiddle ? -3.5f : 3.5f;
    return {ball.x, std::clamp(ball.y + aside, 1.0f, 67.0f)};
}

void OutcomeWriter::StopForFoul(float contact, Point place, Point rollsTo) {
    clip.Happens(answer.result.penaltyAgainst ? PitchBeat::Foul : PitchBeat::HisFoul, contact,
                 place);
    clip.Fly(rollsTo, contact + 0.8f, {0.05f, 0, true});
    End(contact, 1.3f);
    clip.Lie(clip.length);
}

// Whoever stands in the way of a shot has nobody to kick.
bool OutcomeWriter::IsHandball() const {
    return Does(HeroMove::GoalLine) || (action && action->KnownAs() == "sp_wall_block");
}

void OutcomeWriter::Handball() {
    constexpr float kFlies = 25, kRuns = 7.5f, kStrikes = 0.4f;
    const Point from = Now(hero), meets = aim.kind == OptionAim::Run ? aim.to : from;
    const float flies = std::max(Distance(clip.ballStart, meets) / kFlies, 0.2f);
    const float contact = std::max(Distance(from, meets) / kRuns, kStrikes + flies);
    Man(hero).RunTo(meets, 0, contact);
    carrier >= 0 ? clip.Carry(carrier, contact - flies) : clip.Lie(contact - flies);
    clip.Pass(hero, contact, {0.5f, 0, false});
    const Point ball = clip.End();
    StopForFoul(contact, ball, {ball.x + 2.5f, ball.y});
}

void OutcomeWriter::KeepInView(Point place) {
    if (clip.view && Distance(place, clip.view->centre) > 20)
        clip.view = {Between(clip.view->centre, place, 0.55f), clip.view->zoom * 0.78f};
}

void OutcomeWriter::End(float at, float afterwards) {
    clip.seenAt = at;
    clip.length = at + afterwards;
    clip.actionAt = std::min(0.1f, at);
}
