#include "UI/Pitch/MomentScene.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "Platform/Lists.h"

using enum PitchArchetype;

namespace {

const std::unordered_map<std::string_view, PitchArchetype>& Catalogue() {
    static const auto catalogue = [] {
        using Ids = std::vector<std::string_view>;
        const std::pair<PitchArchetype, Ids> groups[] = {
            {BoxFinish,
             {"shot_box", "poach", "rebound", "volley", "volley_turn", "near_post_drive",
              "near_post_flick", "late_box_arrival", "fullback_late_shot", "dribble_box"}},
            {OneOnOne, {"one_on_one", "round_keeper", "run_behind"}},
            {HeaderBox,
             {"header_box", "header_free", "late_header", "defender_corner", "screen_keeper",
              "sp_header_goal", "sp_flick_on", "near_post_run"}},
            {LongShot,
             {"long_shot", "long_range_drive", "late_free_kick", "set_piece", "second_ball",
              "sp_fk_over_wall", "sp_fk_under_wall", "sp_fk_routine", "sp_edge_volley",
              "sp_recycle"}},
            {PenaltyKick, {"penalty_late"}},
            {WingCutback,
             {"sp_corner_near", "sp_corner_far", "sp_fk_wide_delivery", "byline_cutback",
              "cutback_pass", "cutback_free", "cross", "cross_after_beating", "cut_inside",
              "early_cross_run", "last_cross", "overlap_run", "fullback_underlap",
              "take_on_fullback", "knock_past", "win_corner_duel", "wide_one_two_run"}},
            {ThroughPass,
             {"through_pass", "disguised_pass", "one_two", "third_man_arrival",
              "late_run_from_deep", "box_to_box_run"}},
            {TargetHoldUp,
             {"back_to_goal", "hold_up_link", "lay_off", "knock_down", "chest_control",
              "lead_the_line"}},
            {MidfieldSwitch,
             {"switch_flank", "diagonal_to_fullback", "long_ball", "tempo_change", "first_pass"}},
            {PressEscape,
             {"sp_corner_short", "press_escape", "carry_out_of_press", "hold_ball",
              "slalom_between_lines", "calm_the_game", "keep_head"}},
            {HighPress, {"press_keeper", "press_trigger", "counter_press", "win_back_high"}},
            {WingPress, {"press_fullback"}},
            {MidfieldDuel,
             {"sp_counter_guard", "sp_stay_up", "win_it_and_go", "interception", "cut_passing_lane",
              "break_up_play", "derby_duel", "aerial_duel", "shield_playmaker",
              "screen_the_back_four", "tackle", "cover_run", "deny_line", "second_ball_cover",
              "drop_deep", "wait_pass"}},
            {WingDefend,
             {"track_winger_run", "slide_tackle_wing", "track_back", "chase_back",
              "one_v_one_defend", "press_and_recover", "hold_off"}},
            {BoxDefend,
             {"sp_wall_block", "sp_far_post_cover", "last_tackle", "last_ditch_cover",
              "offside_trap"}},
            {GoalLineBlock, {"block_shot", "goal_line_block"}},
            {BoxClearance,
             {"sp_mark_man", "sp_hold_zone", "sp_near_post_clear", "clearance",
              "last_minute_clearance", "header_clearance_setpiece", "clear_header_duel",
              "box_header"}},
            {CornerHoldUp, {"kill_time"}},
            {EmptyNet, {"empty_net"}},
        };
        std::unordered_map<std::string_view, PitchArchetype> byId;
        for (const auto& [archetype, ids] : groups)
            for (const std::string_view id : ids)
                byId[id] = archetype;
        return byId;
    }();
    return catalogue;
}

PitchArchetype ByCategory(MomentCategory category) {
    switch (category) {
        case MomentCategory::Attack:
            return BoxFinish;
        case MomentCategory::Playmaking:
            return ThroughPass;
        case MomentCategory::Defense:
            return MidfieldDuel;
        default:
            return PressEscape;
    }
}

// Which of several options the picture is of.
int Priority(PitchArchetype archetype, std::string_view id, bool isFirst) {
    static const std::unordered_map<PitchArchetype, int> priorities = {
        {PenaltyKick, 100}, {EmptyNet, 95},       {GoalLineBlock, 92}, {OneOnOne, 88},
        {HeaderBox, 84},    {BoxClearance, 82},   {CounterAttack, 80}, {CornerHoldUp, 78},
        {BoxFinish, 76},    {WingCutback, 74},    {BoxDefend, 74},     {LongShot, 72},
        {HighPress, 68},    {WingPress, 68},      {WingDefend, 66},    {TargetHoldUp, 64},
        {ThroughPass, 62},  {MidfieldSwitch, 58}, {PressEscape, 56}};
    // A ball cleared or squared may be so anywhere.
    if (!isFirst && (id == "clearance" || id == "cutback_free")) return 48;
    const auto found = priorities.find(archetype);
    return (found == priorities.end() ? 54 : found->second) + (isFirst ? 8 : 0);
}

bool Offers(const PendingMoment& moment, std::string_view id) {
    return std::any_of(moment.options.begin(), moment.options.end(), [id](const auto& option) {
        return option.moment && option.moment->id == id;
    });
}

PitchArchetype SetPieceOf(const PendingMoment& moment) {
    const bool corner = moment.sceneId.empty()
                            ? Offers(moment, "sp_corner_near") || Offers(moment, "sp_corner_far")
                            : moment.sceneId.find("corner") != std::string::npos;
    if (moment.setPiece == SetPieceRole::Defending)
        return corner                            ? CornerDefend
               : Offers(moment, "sp_wall_block") ? FreeKickDefend
                                                 : FreeKickWideDefend;
    if (corner) return CornerKick;
    const bool direct = Offers(moment, "sp_fk_over_wall") || Offers(moment, "sp_fk_under_wall");
    return moment.setPiece == SetPieceRole::Taker && direct ? FreeKickDirect : FreeKickWide;
}

// Whether he may have to hold the ball until his side has come up: they are far behind him.
bool WaitsForHisSide(const PendingMoment& moment) {
    return std::any_of(moment.options.begin(), moment.options.end(), [](const auto& option) {
        return std::any_of(option.next.begin(), option.next.end(),
                           [](const MomentTypeDef* next) { return next->id == "kill_time"; });
    });
}

std::string_view FirstMomentOf(const PendingMoment& moment) {
    const bool known = !moment.options.empty() && moment.options[0].moment;
    return known ? std::string_view(moment.options[0].moment->id) : std::string_view();
}

int HashOf(const PendingMoment& moment, std::string_view positionId, int seed) {
    uint32_t hash = 527u + static_cast<uint32_t>(seed);
    const auto add = [&hash](uint32_t part) { hash = hash * 31u + part; };
    add(static_cast<uint32_t>(moment.minute));
    add(static_cast<uint32_t>(moment.category));
    add(static_cast<uint32_t>(moment.options.size()));
    for (const char letter : FirstMomentOf(moment))
        add(static_cast<uint8_t>(letter));
    for (const char letter : positionId)
        add(static_cast<uint8_t>(letter));
    return static_cast<int>(hash & 0x7FFFFFFFu);
}

void PlacePenalty(PitchScene& scene) {
    scene.ball = Pitch::kPenaltySpot;
    scene.view = {{92, 34}, 2.05f};
    scene.Add({90.6f, 34.4f}, true, true);
    scene.Add({103.5f, 34}, false, false, true);
    for (const float y : {23.0f, 45.0f})
        scene.Add({86.4f, y}, true);
    for (const float y : {28.4f, 39.6f})
        scene.Add({84.6f, y}, false);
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
        scene.Add({102, Pitch::kMiddle}, false, false, true);
}

// He sees the ball and himself, also at the touchline.
void KeepBallInView(PitchScene& scene) {
    scene.view.Show(scene.ball);
    scene.view.Show(scene.Hero().place);
}

}  // namespace

void PitchScene::Add(Point place, bool own, bool hero, bool keeper) {
    actors.push_back(
        {{std::clamp(place.x, 1.5f, 103.5f), std::clamp(place.y, 2.5f, 65.5f)}, own, hero, keeper});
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

PitchArchetype ResolveArchetype(const MomentTypeDef* moment) {
    if (!moment) return MidfieldDuel;
    const auto known = Catalogue().find(moment->id);
    if (known != Catalogue().end()) return known->second;
    if (moment->footUse == FootUse::Delivery) return WingCutback;
    return moment->isGoalAttempt ? BoxFinish : ByCategory(moment->category);
}

PitchArchetype ResolveArchetype(const PendingMoment& moment) {
    if (moment.penalty) return PenaltyKick;
    if (moment.fromScene && moment.setPiece != SetPieceRole::None) return SetPieceOf(moment);
    if (moment.picture) return *moment.picture;
    if (FirstMomentOf(moment) == "late_free_kick") return FreeKickDirect;
    if (Offers(moment, "press_keeper")) return HighPress;
    if (Offers(moment, "dribble_box") && Offers(moment, "hold_up_link") &&
        Offers(moment, "through_pass"))
        return CounterAttack;
    // Taken on the chest or headed on, it comes from far away.
    if (Offers(moment, "chest_control") || FirstMomentOf(moment) == "knock_down") return LongBall;
    PitchArchetype best = ByCategory(moment.category);
    int highest = 0;
    for (size_t i = 0; i < moment.options.size(); ++i) {
        const MomentTypeDef* action = moment.options[i].moment;
        if (!action) continue;
        const PitchArchetype shown = ResolveArchetype(action);
        const int priority = Priority(shown, action->id, i == 0);
        if (priority <= highest) continue;
        highest = priority;
        best = shown;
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
                                          : FirstMomentOf(moment);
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
