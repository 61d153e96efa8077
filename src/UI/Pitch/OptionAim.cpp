#include "UI/Pitch/OptionAim.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "Platform/Lists.h"

using Pitch::Between;
using Pitch::Distance;

namespace {

using Ids = std::initializer_list<std::string_view>;

class Aimer {
public:
    Aimer(const PendingMoment& moment, const PitchScene& scene)
        : moment(moment),
          scene(scene),
          hero(scene.Hero().place),
          // What somebody else kicks, and what is still in the air, comes to the hero first.
          start(scene.ballHeight > 0 || (scene.IsDeadBall() && Distance(hero, scene.ball) > 6)
                    ? hero
                    : scene.ball),
          low(hero.y < 34) {
        for (const PitchScene::Actor& actor : scene.actors)
            if (actor.own && !actor.hero && !actor.keeper && !HasCrossed(actor))
                mates.push_back(actor.place);
        std::stable_sort(mates.begin(), mates.end(),
                         [](Point one, Point other) { return one.x > other.x; });
    }

    OptionAim Aim(const MomentOption& option, int index) const {
        const MomentTypeDef* action = option.moment;
        const std::string_view id = action ? std::string_view(action->id) : std::string_view();
        const auto is = [id](Ids ids) { return Contains(ids, id); };
        if (moment.penalty) return Penalty(index);
        if (const auto setPiece = SetPiece(id)) return *setPiece;
        if (action && action->isGoalAttempt && !is({"dribble_box", "cut_inside"}))
            return Shot(*action, index);
        if (is({"screen_keeper"})) return {OptionAim::Run, hero, {101.2f, 34}};
        if (is({"kill_time"}))
            return {OptionAim::Dribble, hero, {std::min(hero.x + 8, 101.0f), low ? 4.5f : 63.5f}};
        if (option.LeadsToNext() || is({"dribble_box", "cut_inside", "box_to_box_run", "knock_past",
                                        "round_keeper", "take_on_fullback", "slalom_between_lines",
                                        "carry_out_of_press", "win_corner_duel", "chest_control"}))
            return {OptionAim::Dribble, hero, DribbleEnd(id)};
        if (scene.IsDefensive() || (action && action->category == MomentCategory::Defense))
            return Defence(id);
        return Pass(option, id, index);
    }

    // Somebody whom no earlier option looks for.
    void FindAnother(OptionAim& pass, std::span<const OptionAim> earlier) const {
        constexpr float kSame = 1;
        const auto isSought = [&](Point mate) {
            return std::any_of(earlier.begin(), earlier.end(), [&](const OptionAim& one) {
                return one.kind == OptionAim::Pass && Distance(one.to, mate) < kSame;
            });
        };
        if (!isSought(pass.to)) return;
        const auto other =
            std::find_if(mates.begin(), mates.end(), [&](Point mate) { return !isSought(mate); });
        if (other != mates.end()) pass.to = *other;
    }

private:
    // The cross that he heads comes from the wing: nobody heads it back there.
    bool HasCrossed(const PitchScene::Actor& mate) const {
        constexpr float kWide = 16;
        return scene.archetype == PitchArchetype::HeaderBox &&
               std::abs(mate.place.y - Pitch::kMiddle) > kWide;
    }

    OptionAim Penalty(int index) const {
        const int corner =
            moment.penalty->step == 0 ? index : static_cast<int>(moment.penalty->corner);
        const float corners[] = {30.9f, 34, 37.1f};
        return {OptionAim::Shot, scene.ball, {105, corners[std::clamp(corner, 0, 2)]}};
    }

    std::optional<OptionAim> SetPiece(std::string_view id) const {
        const auto pass = [&](Point to, float curve) {
            return OptionAim{OptionAim::Pass, start, to, curve};
        };
        if (id == "sp_corner_near") return pass(PostMate(true), 3);
        if (id == "sp_corner_far" || id == "sp_fk_wide_delivery") return pass(PostMate(false), 5);
        if (id == "sp_corner_short" || id == "sp_fk_routine") return pass(Nearest(), 0);
        if (id == "sp_flick_on") return pass(PostMate(false), 2);
        if (id == "sp_recycle") return pass(BoxMate(0), 2);
        const auto run = [&](Point to) { return OptionAim{OptionAim::Run, hero, to}; };
        if (id == "sp_stay_up") return run({hero.x + 12, hero.y + (34 - hero.y) * 0.3f});
        if (id == "sp_counter_guard")
            return run({std::max(hero.x - 9, 52.0f), hero.y + (34 - hero.y) * 0.4f});
        if (id == "sp_far_post_cover") return run({2.2f, scene.ball.y < 34 ? 37.6f : 30.4f});
        if (id == "sp_wall_block") return OptionAim{OptionAim::Stand, hero, hero};
        if (id == "sp_hold_zone")
            return OptionAim{OptionAim::Clearance, hero, {hero.x + 18, hero.y}};
        if (id == "sp_mark_man") return OptionAim{OptionAim::Tackle, hero, BesideHisMan()};
        return std::nullopt;
    }

    // The first option goes for the far post, the second for the near one, others for the middle.
    OptionAim Shot(const MomentTypeDef& action, int index) const {
        const float near = low ? 31.3f : 36.7f, far = low ? 36.8f : 31.2f;
        const float aim = action.id == "near_post_drive" || index == 1 ? near
                          : index == 0                                 ? far
                                                                       : 34.9f;
        const bool bends =
            action.footUse == FootUse::InsideShot ||
            Contains(Ids{"long_shot", "late_free_kick", "set_piece", "sp_fk_over_wall"}, action.id);
        return {OptionAim::Shot, start, {105, aim}, bends ? (low ? -2.8f : 2.8f) : 0};
    }

    Point DribbleEnd(std::string_view id) const {
        if (Contains(Ids{"take_on_fullback", "knock_past", "byline_cutback", "win_corner_duel"},
                     id))
            return {std::min(hero.x + 7.5f, 101.5f),
                    std::clamp(hero.y + (low ? -2.5f : 2.5f), 4.0f, 64.0f)};
        if (id == "round_keeper") return {std::min(hero.x + 10, 100.0f), low ? 29.0f : 39.0f};
        if (id == "chest_control") return {hero.x + 5, hero.y + (34 - hero.y) * 0.35f};
        return {std::min(hero.x + 6.5f, 99.5f), hero.y + (34 - hero.y) * 0.48f};
    }

    OptionAim Defence(std::string_view id) const {
        if (Contains(Ids{"clearance", "last_minute_clearance", "header_clearance_setpiece",
                         "clear_header_duel", "box_header", "aerial_duel", "sp_near_post_clear"},
                     id))
            return {OptionAim::Clearance, hero, {std::min(hero.x + 25, 46.0f), low ? 8.0f : 60.0f}};
        if (id == "offside_trap")
            return {OptionAim::Run, hero, {std::clamp(hero.x + 5.5f, 8.0f, 55.0f), hero.y}};
        if (id == "goal_line_block")
            return {
                OptionAim::Run, hero, {2.2f, Pitch::kMiddle + (scene.ball.y < 34 ? -2.0f : 2.0f)}};
        // Before the man who has it, on the side of the goal.
        if (Contains(Ids{"deny_line", "one_v_one_defend", "hold_off"}, id)) {
            const Point goal{0, Pitch::kMiddle};
            const float near = 4.2f / std::max(Distance(scene.ball, goal), 4.2f);
            return {OptionAim::Run, hero, Between(scene.ball, goal, near)};
        }
        if (Contains(Ids{"cover_run", "drop_deep", "track_back", "chase_back", "last_ditch_cover",
                         "screen_the_back_four", "shield_playmaker", "track_winger_run",
                         "second_ball_cover"},
                     id))
            return {OptionAim::Run,
                    hero,
                    {std::max(hero.x - 6.5f, 5.5f), hero.y + (34 - hero.y) * 0.35f}};
        // Where their pass will go.
        if (scene.threat && !scene.IsDeadBall() &&
            Contains(Ids{"interception", "wait_pass", "cut_passing_lane", "press_trigger",
                         "press_and_recover", "counter_press"},
                     id))
            return {OptionAim::Run, hero, Between(scene.ball, *scene.threat, 0.52f)};
        return {OptionAim::Tackle, hero, Between(hero, scene.ball, 0.92f)};
    }

    // Between the nearest rival and the goal. Whoever takes the kick is nobody's man.
    Point BesideHisMan() const {
        Point man = scene.threat.value_or(scene.ball);
        float least = 99;
        for (const PitchScene::Actor& actor : scene.actors) {
            const float away = Distance(actor.place, hero);
            if (actor.own || actor.keeper || away >= least) continue;
            if (Distance(actor.place, scene.ball) < 5) continue;
            least = away;
            man = actor.place;
        }
        const Point goal{0, Pitch::kMiddle};
        return Between(man, goal, std::min(2.6f / std::max(Distance(man, goal), 0.1f), 1.0f));
    }

    OptionAim Pass(const MomentOption& option, std::string_view id, int index) const {
        const auto to = [&](Point mate, float curve = 0) {
            return OptionAim{OptionAim::Pass, start, mate, curve};
        };
        if (Contains(Ids{"switch_flank", "diagonal_to_fullback", "long_ball"}, id))
            return to(FarFlank(), 5);
        if (Contains(Ids{"byline_cutback", "cutback_pass"}, id)) return to(BoxMate(1));
        if (Contains(Ids{"cross", "cross_after_beating", "last_cross", "early_cross_run"}, id) ||
            (option.moment && option.moment->footUse == FootUse::Delivery))
            return to(BoxMate(0), 3);
        if (Contains(Ids{"one_two", "wide_one_two_run", "keep_head", "lead_the_line", "derby_duel"},
                     id))
            return to(Nearest());
        if (Contains(Ids{"calm_the_game", "tempo_change"}, id)) return to(Forward(index + 1));
        if (Contains(Ids{"hold_ball", "hold_up_link", "back_to_goal"}, id))
            return {OptionAim::Stand, hero, hero};
        // Headed down for whoever waits where the box ends; not for the man who has taken the kick.
        if (id == "knock_down" && scene.IsDeadBall())
            for (auto mate = mates.rbegin(); mate != mates.rend(); ++mate)
                if (Distance(*mate, scene.ball) > 5) return to(*mate);
        const bool safe = (option.moment && !option.moment->createsChance) ||
                          Contains(Ids{"first_pass", "lay_off"}, id);
        return to(safe && !mates.empty() ? mates.back() : Forward(index));
    }

    // ---- Team-mates ----

    Point Nearest() const {
        const auto nearer = [&](Point one, Point other) {
            return Distance(one, hero) < Distance(other, hero);
        };
        return mates.empty() ? Point{hero.x - 6, hero.y}
                             : *std::min_element(mates.begin(), mates.end(), nearer);
    }
    Point Forward(int index) const {
        return mates.empty() ? Point{std::min(hero.x + 14, 96.0f), 34}
                             : mates[static_cast<size_t>(index) % mates.size()];
    }
    Point BoxMate(size_t rank) const {
        std::vector<Point> box;
        for (const Point& mate : mates)
            if (std::abs(mate.y - 34) < 16) box.push_back(mate);
        return box.empty() ? Forward(static_cast<int>(rank)) : box[std::min(rank, box.size() - 1)];
    }
    Point FarFlank() const {
        Point farthest = hero;
        for (const Point& mate : mates)
            if (std::abs(mate.y - hero.y) > std::abs(farthest.y - hero.y)) farthest = mate;
        return std::abs(farthest.y - hero.y) < 12 ? Forward(0) : farthest;
    }
    Point PostMate(bool near) const {
        Point best{98, 34};
        float least = 999;
        for (const Point& mate : mates) {
            if (mate.x < 92 || std::abs(mate.y - 34) > 12) continue;
            const float away = std::abs(mate.y - scene.ball.y) * (near ? 1 : -1);
            if (away >= least) continue;
            least = away;
            best = mate;
        }
        return best;
    }

    const PendingMoment& moment;
    const PitchScene& scene;
    const Point hero, start;
    const bool low;            // on the upper half of the picture
    std::vector<Point> mates;  // the foremost first
};

}  // namespace

std::vector<OptionAim> AimsOf(const PendingMoment& moment, const PitchScene& scene) {
    const Aimer aimer(moment, scene);
    std::vector<OptionAim> aims;
    for (const MomentOption& option : moment.options) {
        OptionAim aim = aimer.Aim(option, static_cast<int>(aims.size()));
        if (aim.kind == OptionAim::Pass) aimer.FindAnother(aim, aims);
        aims.push_back(aim);
    }
    if (moment.penalty) return aims;
    constexpr float kApart = 3.6f;
    for (size_t i = 0; i < aims.size(); ++i)
        for (size_t j = i + 1; j < aims.size(); ++j) {
            OptionAim& aim = aims[j];
            if (Distance(aims[i].to, aim.to) >= kApart || aim.kind == OptionAim::Stand) continue;
            if (aim.kind == OptionAim::Shot)
                aim.to.y = aims[i].to.y < 34 ? 36.8f : 31.2f;
            else if (aim.kind != OptionAim::Pass)  // a pass needs its man
                aim.to.y = std::clamp(aim.to.y + (j % 2 ? 4.2f : -4.2f), 4.0f, 64.0f);
        }
    return aims;
}
