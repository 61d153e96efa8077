#include "UI/Pitch/MomentScene.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "Platform/Lists.h"

using enum PitchArchetype;

namespace {

// Which of several options the picture is of.
int Priority(PitchArchetype archetype, std::string_view id, bool isFirst) {
    static const std::unordered_map<PitchArchetype, int> priorities = {
        {PenaltyKick, 100}, {EmptyNet, 95},       {GoalLineBlock, 92}, {OneOnOne, 88},
        {HeaderBox, 84},    {BoxClearance, 82},   {CornerHoldUp, 78},  {BoxFinish, 76},
        {WingCutback, 74},  {BoxDefend, 74},      {LongShot, 72},      {HighPress, 68},
        {WingPress, 68},    {WingDefend, 66},     {TargetHoldUp, 64},  {LongBall, 64},
        {ThroughPass, 62},  {MidfieldSwitch, 58}, {PressEscape, 56}};
    // A ball cleared or squared may be so anywhere.
    if (!isFirst && (id == "clearance" || id == "cutback_free")) return 48;
    const auto found = priorities.find(archetype);
    return (found == priorities.end() ? 54 : found->second) + (isFirst ? 8 : 0);
}

bool Offers(const PendingMoment& moment, std::string_view id) {
    return std::any_of(moment.options.begin(), moment.options.end(), [id](const auto& option) {
        return option.moment && option.moment->KnownAs() == id;
    });
}

// Whether he may have to hold the ball until his side has come up: they are far behind him.
bool WaitsForHisSide(const PendingMoment& moment) {
    return std::any_of(moment.options.begin(), moment.options.end(), [](const auto& option) {
        return std::any_of(option.next.begin(), option.next.end(), [](const MomentTypeDef* next) {
            return next->KnownAs() == "kill_time";
        });
    });
}

const MomentTypeDef& FirstMomentOf(const PendingMoment& moment) {
    static const MomentTypeDef kNone;
    const bool known = !moment.options.empty() && moment.options[0].moment;
    return known ? *moment.options[0].moment : kNone;
}

int HashOf(const PendingMoment& moment, std::string_view positionId, int seed) {
    uint32_t hash = 527u + static_cast<uint32_t>(seed);
    const auto add = [&hash](uint32_t part) { hash = hash * 31u + part; };
    add(static_cast<uint32_t>(moment.minute));
    add(static_cast<uint32_t>(moment.category));
    add(static_cast<uint32_t>(moment.options.size()));
    for (const char letter : FirstMomentOf(moment).id)
        add(static_cast<uint8_t>(letter));
    for (const char letter : positionId)
        add(static_cast<uint8_t>(letter));
    return static_cast<int>(hash & 0x7FFFFFFFu);
}

void PlacePenalty(PitchScene& scene) {
    scene.ball = Pitch::kPenaltySpot;
    scene.view = {{92, 34}, 2.05f};
    scene.Add({90.6f, 34.4f}, SceneMan::Hero);
    scene.Add({103.5f, 34}, SceneMan::TheirKeeper);
    for (const float y : {23.0f, 45.0f})
        scene.Add({86.4f, y}, SceneMan::Mate);
    for (const float y : {28.4f, 39.6f})
        scene.Add({84.6f, y}, SceneMan::Rival);
}

// As large as players are drawn, they would cover each other.
void SpreadOut(PitchScene& scene) {
    constexpr float kApart = 3.4f, kFromHero = 4.1f;  // he is drawn larger
    const auto stays = [](const PitchScene::Actor& actor) {
        return actor.hero || actor.keeper || actor.inWall;
    };
    for (int round = 0; round < 12; ++round)
        for (PitchScene::Actor& one : scene.actors)
            for (PitchScene::Actor& other : scene.actors) {
                if (&one == &other || stays(one)) continue;
                const float away = Pitch::Distance(one.place, other.place);
                const float apart = other.hero ? kFromHero : kApart;
                if (away >= apart) continue;
                const float push = (apart - away) * (stays(other) ? 1 : 0.5f);
                const Point way = away > 0.05f ? Point{(one.place.x - other.place.x) / away,
                                                       (one.place.y - other.place.y) / away}
                                               : Point{0, 1};
                one.place = {std::clamp(one.place.x + way.x * push, 2.0f, 103.0f),
                             std::clamp(one.place.y + way.y * push, 3.0f, 65.0f)};
            }
}

// Who has the ball sees whom he can play it to: nobody's body hides the way.
void OpenWays(PitchScene& scene) {
    constexpr float kRoom = 2.2f, kAtHisFeet = 2.5f, kLong = 20;
    if (!scene.ownBall || scene.ballHeight > 0 || scene.IsDeadBall()) return;
    for (PitchScene::Actor& rival : scene.actors)
        for (const PitchScene::Actor& mate : scene.actors) {
            if (rival.own || rival.keeper || !mate.own || mate.hero || mate.keeper) continue;
            const float away = Pitch::Distance(scene.ball, mate.place);
            if (away > kLong) continue;
            const Point way{(mate.place.x - scene.ball.x) / away,
                            (mate.place.y - scene.ball.y) / away};
            const Point off{rival.place.x - scene.ball.x, rival.place.y - scene.ball.y};
            const float along = off.x * way.x + off.y * way.y;
            const float aside = off.y * way.x - off.x * way.y;
            if (along < kAtHisFeet || along > away - kAtHisFeet || std::abs(aside) >= kRoom)
                continue;
            const float push = aside < 0 ? -kRoom - aside : kRoom - aside;
            rival.place = {rival.place.x - way.y * push, rival.place.y + way.x * push};
        }
}

// Whoever sees their goal sees who stands in it.
void FillGoal(PitchScene& scene) {
    const auto isThere = [](const PitchScene::Actor& man) { return !man.own && man.keeper; };
    if (std::none_of(scene.actors.begin(), scene.actors.end(), isThere))
        scene.Add({102, Pitch::kMiddle}, SceneMan::TheirKeeper);
}

// He sees the ball and himself, also at the touchline.
void KeepBallInView(PitchScene& scene) {
    scene.view.Show(scene.ball);
    scene.view.Show(scene.Hero().place);
}

}  // namespace

void PitchScene::Add(Point place, SceneMan man) {
    using enum SceneMan;
    actors.push_back(
        {.place = {std::clamp(place.x, 1.5f, 103.5f), std::clamp(place.y, 2.5f, 65.5f)},
         .own = man != Rival && man != TheirKeeper,
         .hero = man == SceneMan::Hero,
         .keeper = man == OwnKeeper || man == TheirKeeper});
}

const PitchScene::Actor& PitchScene::Hero() const {
    return *std::find_if(actors.begin(), actors.end(), [](const Actor& one) { return one.hero; });
}

int PitchScene::Carrier() const {
    constexpr float kAtHisFeet = 3.2f;
    if (IsDeadBall() || ballHeight > 0) return -1;
    int nearest = -1;
    float least = kAtHisFeet;
    for (size_t i = 0; i < actors.size(); ++i) {
        const float away = Pitch::Distance(actors[i].place, ball);
        if (actors[i].own != ownBall || away >= (actors[i].hero ? kAtHisFeet : least)) continue;
        nearest = static_cast<int>(i);
        if (actors[i].hero) break;
        least = away;
    }
    return nearest;
}

bool PitchScene::IsLoose() const {
    return !IsDeadBall() && ballHeight <= 0 && Carrier() < 0 &&
           (!ownBall || ball.x > Hero().place.x);
}

bool PitchScene::IsDeadBall() const {
    return Contains(
        std::initializer_list<PitchArchetype>{PenaltyKick, CornerKick, FreeKickDirect, CornerDefend,
                                              FreeKickDefend, FreeKickWide, FreeKickWideDefend,
                                              FreeKickDeep},
        archetype);
}

bool PitchScene::IsDefensive() const {
    return Contains(
        std::initializer_list<PitchArchetype>{HighPress, WingPress, MidfieldDuel, WingDefend,
                                              BoxDefend, GoalLineBlock, BoxClearance, CornerDefend,
                                              FreeKickDefend, FreeKickWideDefend},
        archetype);
}

PitchArchetype ResolveArchetype(const PendingMoment& moment) {
    if (moment.penalty) return PenaltyKick;
    if (moment.picture) return *moment.picture;
    if (Offers(moment, "press_keeper")) return HighPress;
    PitchArchetype best = MidfieldDuel;
    int highest = 0;
    for (size_t i = 0; i < moment.options.size(); ++i) {
        const MomentTypeDef* action = moment.options[i].moment;
        if (!action) continue;
        const int priority = Priority(action->picture, action->KnownAs(), i == 0);
        if (priority <= highest) continue;
        highest = priority;
        best = action->picture;
    }
    return best;
}

PitchScene BuildScene(const PendingMoment& moment, std::string_view positionId, int seed) {
    PitchScene scene;
    scene.archetype = ResolveArchetype(moment);
    const int flankSeed = static_cast<int>(moment.options.size()) +
                          static_cast<int>(moment.category) * 7 + moment.minute * 31 + seed % 1000;
    const float flank = FlankOf(positionId, flankSeed);
    const PitchRole role = RoleOf(positionId);
    if (scene.archetype == PenaltyKick) {
        PlacePenalty(scene);
        return scene;
    }
    // Whoever may run at the keeper must see him with the ball.
    const std::string_view pictured = Offers(moment, "press_keeper")  ? "press_keeper"
                                      : Offers(moment, "overlap_run") ? "overlap_run"
                                      : scene.archetype == LongBall && WaitsForHisSide(moment)
                                          ? "kill_time"
                                          : std::string_view(FirstMomentOf(moment).KnownAs());
    if (!SceneLayouts::Place(scene, role, pictured, moment.men, flank,
                             HashOf(moment, positionId, seed)))
        SetPieces::Place(scene, moment, role, flank);
    const bool placed = moment.men && moment.men->ball;
    if (placed && (Offers(moment, "volley") || Offers(moment, "volley_turn")))
        scene.ballHeight = 0.8f;  // he sees what he may volley in the air
    FillGoal(scene);
    OpenWays(scene);
    SpreadOut(scene);
    if (!scene.opening) KeepBallInView(scene);  // which has shown it
    return scene;
}
