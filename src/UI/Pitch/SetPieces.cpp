// Corners and free kicks: fixed places round the box, the hero's by his position, unless the words
// of a scene say who stands where. From the middle of the pitch, places count towards the ball.
#include <algorithm>
#include <cmath>

#include "UI/Pitch/MomentScene.h"

using Pitch::Distance;

namespace {

constexpr float kWhole = 1.65f, kWide = 1.8f, kClose = 2.15f;  // of the picture

class SetPieceWriter {
public:
    SetPieceWriter(PitchScene& scene, const PendingMoment& moment, PitchRole role, float flank)
        : scene(scene),
          role(role),
          side(flank),
          takes(moment.setPiece == SetPieceRole::Taker),
          said(moment.men ? *moment.men : SceneMen()) {}

    void Write() {
        switch (scene.archetype) {
            case PitchArchetype::CornerKick:
                return Corner();
            case PitchArchetype::FreeKickDirect:
                return DirectFreeKick();
            case PitchArchetype::CornerDefend:
                return CornerAgainst();
            case PitchArchetype::FreeKickDefend:
                return DirectFreeKickAgainst();
            case PitchArchetype::FreeKickWide:
                return WideFreeKick();
            default:
                return WideFreeKickAgainst();
        }
    }

private:
    Point At(float x, float fromMiddle) const { return {x, 34 + fromMiddle * side}; }

    // A direction from the ball.
    struct Line {
        Point way;
        float angle;
    };
    Line Towards(Point place) const {
        const Point ball = scene.ball;
        const float away = Distance(ball, place);
        return {{(place.x - ball.x) / away, (place.y - ball.y) / away},
                std::atan2(place.y - ball.y, place.x - ball.x)};
    }
    Point FromBall(const Line& line, float ahead, float aside) const {
        return {scene.ball.x + line.way.x * ahead - line.way.y * aside,
                scene.ball.y + line.way.y * ahead + line.way.x * aside};
    }

    // Whoever was added last.
    void Runs(const ScenePlace& one) {
        if (one.runs) scene.actors.back().runs = At(one.runs->x, one.runs->y);
    }

    void Hero(Point place) {
        if (said.hero) place = At(said.hero->x, said.hero->y);
        scene.Add(place, SceneMan::Hero);
        if (said.hero) Runs(*said.hero);
    }

    void TheirKeeper(Point place) {
        if (said.keeper) place = At(said.keeper->x, said.keeper->y);
        scene.Add(place, SceneMan::TheirKeeper);
        if (said.keeper) Runs(*said.keeper);
    }

    void Side(bool own, std::vector<Point> places) {
        const std::vector<ScenePlace>& written = own ? said.own : said.rivals;
        if (!written.empty()) places.clear();
        for (const ScenePlace& one : written)
            places.push_back(At(one.x, one.y));
        for (size_t i = 0; i < places.size(); ++i) {
            const bool isHeros = own && Distance(places[i], scene.Hero().place) < 2;
            if (isHeros) continue;
            scene.Add(places[i], own ? SceneMan::Mate : SceneMan::Rival);
            if (i < written.size()) Runs(written[i]);
        }
    }

    // A scene that names a rival there names the whole wall.
    bool WallIsSaid() const {
        constexpr float kThere = 10.5f;
        return std::any_of(said.rivals.begin(), said.rivals.end(), [this](ScenePlace one) {
            return Distance(At(one.x, one.y), scene.ball) < kThere;
        });
    }

    // They stand 2.5 m apart, a little more beside the hero.
    void Wall(bool own, float angle, int men, int hero = -1) {
        constexpr float kAway = 9.25f, kStep = 0.27f;
        for (int i = 0; i < men; ++i) {
            float at = (static_cast<float>(i) - static_cast<float>(men - 1) / 2) * kStep;
            if (hero >= 0 && i != hero) at += i < hero ? -0.055f : 0.055f;
            scene.Add({scene.ball.x + kAway * std::cos(angle + at),
                       scene.ball.y + kAway * std::sin(angle + at)},
                      i == hero ? SceneMan::Hero
                      : own     ? SceneMan::Mate
                                : SceneMan::Rival);
            scene.actors.back().inWall = true;
        }
    }

    // First the flag, to see where it comes from; then the box, if he waits there.
    void WatchCorner(float x) {
        scene.view = {At(x, 12), kWhole};
        if (takes) return;
        scene.opening = scene.view;
        scene.view = {At(x, 3), kClose};
    }

    void Corner() {
        scene.ball = {104.2f, side > 0 ? 66.6f : 1.4f};
        WatchCorner(94);
        const Point hero = takes                           ? At(103.2f, 30.6f)
                           : role == PitchRole::CentreBack ? At(96.8f, -4.7f)
                           : role == PitchRole::Striker    ? At(98.6f, 4)
                                                           : At(87.5f, -2);
        Hero(hero);
        Side(true, {At(99, 4.4f), At(95.8f, 0), At(97.5f, -6), At(101, -0.5f), At(87.5f, -2)});
        scene.Add(takes ? At(96, 26) : At(103.2f, 30.6f), SceneMan::Mate);
        TheirKeeper({103.5f, 34});
        Side(false, {At(102.4f, 4.2f), At(99.6f, 3.2f), At(96.6f, 0.8f), At(98, -4.8f),
                     At(94.5f, -7.2f), At(89, 1.5f)});
    }

    void DirectFreeKick() {
        scene.ball = At(82.5f, 3);
        scene.view = {At(90, 1.5f), kClose};
        const Line goal = Towards({104.6f, 34});
        Hero(FromBall(goal, -2.4f, 0.6f));
        Side(true, {FromBall(goal, 0.5f, -7), At(95.5f, -6), At(96, 5.5f), At(90.5f, 14)});
        TheirKeeper({103.2f, 34 - 1.4f * side});
        Wall(false, goal.angle + 0.06f * side, 4);
        Side(false, {At(96.5f, -4.5f), At(97, 4)});
    }

    void CornerAgainst() {
        scene.ball = {0.8f, side > 0 ? 66.6f : 1.4f};
        scene.ownBall = false;
        WatchCorner(11);
        const bool forward = role == PitchRole::Striker || role == PitchRole::Winger;
        Hero(role == PitchRole::CentreBack ? At(10.8f, -1.5f)
             : forward                     ? At(2.6f, 4.2f)
                                           : At(6.2f, -5.6f));
        Side(true,
             {At(2.6f, 4.2f), At(7.6f, 0.5f), At(6.2f, -5.6f), At(9.5f, 2.6f), At(17.5f, -2)});
        scene.Add({1.6f, 34}, SceneMan::OwnKeeper);
        scene.Add(At(1.8f, 30.6f), SceneMan::Rival);
        Side(false, {At(8.4f, 1.2f), At(5.2f, 3.2f), At(7, -4.4f), At(10.5f, -7.7f), At(16.5f, 1)});
        scene.threat = At(7.8f, 1);
    }

    void DirectFreeKickAgainst() {
        scene.ball = At(22.5f, 3);
        scene.ownBall = false;
        scene.view = {At(14.5f, 1.5f), kClose};
        const Line goal = Towards({0.4f, 34});
        Wall(true, goal.angle - 0.06f * side, 4, 1);
        scene.Add({1.8f, 34 - 1.4f * side}, SceneMan::OwnKeeper);
        Side(true, {At(8.5f, -4.5f), At(8, 4)});
        scene.Add(FromBall(goal, -2.4f, 0.5f), SceneMan::Rival);
        Side(false, {FromBall(goal, -1.4f, -3.2f), At(9.5f, -6), At(9, 5.5f)});
        scene.threat = At(0.8f, 2.4f);
    }

    void WideFreeKick() {
        scene.ball = At(76, 24.5f);
        scene.view = {At(87.5f, 8.5f), kWide};
        const Line box = Towards({96, 34});
        Hero(takes                           ? FromBall(box, -2.4f, 0)
             : role == PitchRole::CentreBack ? At(95.5f, -4.5f)
             : role == PitchRole::Striker    ? At(97.2f, 2.2f)
                                             : At(86, -1.5f));
        Side(true, {At(97.2f, 2.8f), At(95.5f, -4.5f), At(94, 0), At(86, -1.5f), At(77.5f, 14)});
        if (!takes) scene.Add(FromBall(box, -2.4f, 0), SceneMan::Mate);
        TheirKeeper({103.2f, 34});
        if (!WallIsSaid()) Wall(false, box.angle, 2);
        Side(false, {At(94.8f, 3.8f), At(94.5f, -0.8f), At(94.8f, -5.2f), At(88.5f, 1.2f)});
    }

    void WideFreeKickAgainst() {
        scene.ball = At(29, 24.5f);
        scene.ownBall = false;
        scene.view = {At(17.5f, 8.5f), kWide};
        const Line box = Towards({9.5f, 34});
        Hero(At(11.5f, -1));
        scene.Add({1.8f, 34}, SceneMan::OwnKeeper);
        Side(true, {At(11, 4.5f), At(11.2f, -5.8f)});
        Wall(true, box.angle, 2);
        scene.Add(FromBall(box, -2.4f, 0), SceneMan::Rival);
        Side(false, {At(10.5f, 2.2f), At(10, -3.8f), At(17.5f, -1.5f)});
        scene.threat = At(9.5f, -1.2f);
    }

    PitchScene& scene;
    const PitchRole role;
    const float side;
    const bool takes;
    const SceneMen said;
};

}  // namespace

void SetPieces::Place(PitchScene& scene, const PendingMoment& moment, PitchRole role, float flank) {
    SetPieceWriter(scene, moment, role, flank).Write();
}
