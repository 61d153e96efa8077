#include "UI/Pitch/OptionAim.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Match/OutcomeWords.h"
#include "Platform/Lists.h"

using Pitch::Between;
using Pitch::Distance;

namespace {

using Ids = std::initializer_list<std::string_view>;
using Men = std::vector<Point>;

// Whom a pass is for.
enum class Seeks {
    Foremost,  // each option another one
    Second,    // the same, but not the very foremost
    Deepest,
    Nearest,
    Central,
    Widest,
    OtherWing,
    Box,
    Cutback,
    NearPost,
    FarPost
};

struct PassOf {
    Ids actions;
    Seeks whom;
    float curve;
};
const PassOf kPasses[] = {{{"switch_flank", "long_ball"}, Seeks::OtherWing, 5},
                          {{"cross", "cross_after_beating"}, Seeks::Box, 3},
                          {{"byline_cutback"}, Seeks::Cutback, 0},
                          {{"one_two", "keep_head"}, Seeks::Nearest, 0},
                          {{"calm_the_game", "tempo_change"}, Seeks::Second, 0},
                          {{"first_pass"}, Seeks::Deepest, 0},
                          {{"sp_corner_near"}, Seeks::NearPost, 3},
                          {{"sp_corner_far", "sp_fk_wide_delivery"}, Seeks::FarPost, 5},
                          {{"sp_corner_short", "sp_fk_routine"}, Seeks::Nearest, 0},
                          {{"sp_flick_on"}, Seeks::FarPost, 2},
                          {{"sp_recycle"}, Seeks::Box, 2}};

PassOf PassBy(const MomentTypeDef& action, bool deadBall) {
    const PassOf* const known = FirstOf(
        kPasses, [&](const PassOf& pass) { return Contains(pass.actions, action.KnownAs()); });
    if (known) return *known;
    if (action.footUse == FootUse::Delivery) return {{}, Seeks::Box, 3};
    // Headed down for whoever waits where the box ends.
    const bool safe = !action.createsChance || (deadBall && action.KnownAs() == "knock_down");
    return {{}, safe ? Seeks::Deepest : Seeks::Foremost, 0};
}

bool IsRivalNear(const PitchScene& scene, Point place, float metres) {
    const auto isNear = [&](const PitchScene::Actor& man) {
        return !man.own && !man.keeper && Distance(man.place, place) < metres;
    };
    return std::any_of(scene.actors.begin(), scene.actors.end(), isNear);
}

// An option, and for a pass all whom it can mean, the likeliest first.
struct Choice {
    OptionAim aim;
    Men receivers;
};

class Aimer {
public:
    Aimer(const PendingMoment& moment, const PitchScene& scene)
        : moment(moment),
          scene(scene),
          hero(scene.Hero().place),
          // What somebody else kicks, and what is still in the air, comes to the hero first.
          start(ComesToHim() ? hero : scene.ball),
          takes(scene.ownBall && scene.IsLoose() ? scene.ball : hero),
          low(hero.y < 34) {
        for (const PitchScene::Actor& actor : scene.actors)
            if (actor.own && !actor.hero && !actor.keeper && !HasKicked(actor.place))
                mates.push_back(actor.place);
        std::stable_sort(mates.begin(), mates.end(),
                         [](Point one, Point other) { return one.x > other.x; });
    }

    // A scene goes before the habits of an action.
    Choice Aim(const MomentOption& option, int index) const {
        if (moment.penalty) return {Penalty(index)};
        if (scene.archetype == PitchArchetype::PenaltyKick &&
            option.moment->picture != PitchArchetype::PenaltyKick)
            return {Run({88, 42})};  // what comes off their keeper
        if (MatchPlay::WayOf(option) != PassWay::None) {
            Choice choice = Pass(option, index);
            if (option.run != RunWay::None) choice.aim.then = Led(option.run);
            return choice;
        }
        if (option.run == RunWay::Stay) return {Stand()};
        if (option.run != RunWay::None)
            return {scene.ownBall ? Dribble(Led(option.run)) : Run(Led(option.run))};
        return {Move(option)};
    }

private:
    // The cross that he heads comes from the wing, the corner from the flag: nobody plays it back
    // there, nor to whoever still has it.
    bool HasKicked(Point mate) const {
        constexpr float kWide = 16, kOverIt = 5;
        return (scene.archetype == PitchArchetype::HeaderBox &&
                std::abs(mate.y - Pitch::kMiddle) > kWide) ||
               (scene.ballHeight <= 0 && ComesToHim() && Distance(mate, scene.ball) < kOverIt);
    }

    bool ComesToHim() const {
        if (scene.IsDeadBall()) return Distance(hero, scene.ball) > 6;
        if (scene.ballHeight > 0) return true;
        const int carrier = scene.Carrier();
        const bool hasIt = carrier >= 0 && scene.actors[static_cast<size_t>(carrier)].hero;
        return scene.ownBall && !hasIt && !scene.IsLoose();
    }

    OptionAim Stand() const { return {OptionAim::Stand, hero, hero}; }
    OptionAim Run(Point to) const { return {OptionAim::Run, hero, to}; }
    OptionAim Dribble(Point to) const { return {OptionAim::Dribble, hero, to}; }

    OptionAim Penalty(int index) const {
        const int corner =
            moment.penalty->step == 0 ? index : static_cast<int>(moment.penalty->corner);
        const float corners[] = {30.9f, 34, 37.1f};
        return {OptionAim::Shot, scene.ball, {105, corners[std::clamp(corner, 0, 2)]}};
    }

    OptionAim Move(const MomentOption& option) const {
        const bool isTheirs = !scene.ownBall && scene.Carrier() >= 0;
        const float in = Pitch::kMiddle - takes.y;
        switch (option.moment->move) {
            case HeroMove::Stand:
                return Stand();
            case HeroMove::Shoot:
                return Shot(option);
            case HeroMove::None:
            case HeroMove::Dribble:
                return Dribble({std::min(takes.x + 6.5f, 99.5f), takes.y + in * 0.48f});
            case HeroMove::GoOutside:
                return Dribble({std::min(takes.x + 7.5f, 101.5f),
                                std::clamp(takes.y + (low ? -2.5f : 2.5f), 4.0f, 64.0f)});
            case HeroMove::RoundKeeper:
                return Dribble({std::min(takes.x + 10, 100.0f), low ? 29.0f : 39.0f});
            case HeroMove::TakeDown:
                return Dribble({takes.x + 5, takes.y + in * 0.35f});
            case HeroMove::ToCornerFlag:
                return Dribble({std::min(hero.x + 8, 101.0f), low ? 4.5f : 63.5f});
            case HeroMove::ScreenKeeper:
                return Run({101.2f, 34});
            case HeroMove::GuardBreak:
                return Run({std::max(hero.x - 9, 52.0f), hero.y + (34 - hero.y) * 0.4f});
            case HeroMove::Tackle:
            case HeroMove::Press:
                return Tackle();
            case HeroMove::StayClose:
                return Run(BeforeTheBall(3.2f));
            case HeroMove::FaceHim:
                return Run(BeforeTheBall(3.6f));
            case HeroMove::GiveGround:
                return Run(HoldsOffAt());
            case HeroMove::Block:
                return isTheirs ? Run(BeforeTheBall(4.2f)) : Tackle();
            case HeroMove::Track:
            case HeroMove::Cover:
                return Run(scene.threat ? OnHisWay() : FartherBack());
            case HeroMove::DropBack:
                return Run(FartherBack());
            case HeroMove::Intercept:
                return scene.IsLoose() ? Tackle() : Run(Led(RunWay::OnPass));
            case HeroMove::StandInLane:
                return Run(Led(RunWay::OnPass));
            case HeroMove::StepUp:
                return Run({std::clamp(hero.x + 5.5f, 8.0f, 55.0f), hero.y});
            case HeroMove::Jump:
                return Run(Led(RunWay::Forward));
            case HeroMove::MeetCross:
                return Run(MeetsCross());
            case HeroMove::Clear:
                return isTheirs ? Tackle() : Clearance();  // he has to win it first
            case HeroMove::GoalLine:
                return Run(OnTheLine());
            case HeroMove::NearPost:
                return Run({3.6f, scene.ball.y < 34 ? 29.5f : 38.5f});
            case HeroMove::FarPost:
                return Run({2.2f, scene.ball.y < 34 ? 37.6f : 30.4f});
            case HeroMove::MarkMan:
                return {OptionAim::Tackle, hero, BesideHisMan()};
            case HeroMove::StayUpfield:
                return Run({hero.x + 12, hero.y + (34 - hero.y) * 0.3f});
        }
    }

    // Through the ball, or through the man whom he meets where his own side has it.
    OptionAim Tackle() const {
        constexpr float kThroughIt = 1.1f;
        if (!scene.IsDefensive()) return {OptionAim::Tackle, hero, NearestRival()};
        const float away = std::max(Distance(hero, scene.ball), 1.0f);
        return {OptionAim::Tackle, hero, Between(hero, scene.ball, 1 + kThroughIt / away)};
    }

    OptionAim Clearance() const {
        return {OptionAim::Clearance,
                hero,
                {std::max(std::min(hero.x + 25, 46.0f), hero.x + 12), low ? 8.0f : 60.0f}};
    }

    OptionAim Shot(const MomentOption& option) const {
        const MomentTypeDef& action = *option.moment;
        // Whoever runs to a post counts from where the cross comes.
        const bool runs = Contains(Ids{"near_post_run", "defender_corner"}, action.KnownAs());
        const bool fromLow = runs ? scene.ball.y < 34 : low;
        const MatchPlay::GoalCorner corner = MatchPlay::CornerOf(moment, option);
        const float aim = corner == MatchPlay::GoalCorner::Middle              ? 34.9f
                          : (corner == MatchPlay::GoalCorner::Near) == fromLow ? 31.3f
                                                                               : 36.7f;
        const bool bends =
            action.footUse == FootUse::InsideShot ||
            Contains(Ids{"long_shot", "set_piece", "sp_fk_over_wall"}, action.KnownAs());
        // A free kick flies round the whole wall.
        const bool round = action.KnownAs() == "set_piece";
        const float bend = !bends ? 0 : round ? 7 : 2.8f;
        return {OptionAim::Shot, start, {105, aim}, low ? -bend : bend};
    }

    // Where the words of an option lead him.
    Point Led(RunWay run) const {
        constexpr float kAside = 7.5f, kClose = 3;
        const float on = scene.ownBall ? 5.0f : -2.0f;
        const float in = std::min(kAside, std::abs(34 - takes.y)) * (low ? 1 : -1);
        switch (run) {
            case RunWay::Forward:
                if (scene.ownBall) return {std::min(takes.x + 8, 101.0f), takes.y};
                return Between(scene.ball, hero,
                               kClose / std::max(Distance(scene.ball, hero), kClose));
            case RunWay::Inside:
                return {std::min(takes.x + on, 101.5f), takes.y + in};
            case RunWay::OnPass:
                return Between(scene.ball, scene.threat.value_or(hero), 0.52f);
            case RunWay::Wide:
                return {takes.x + on, std::clamp(takes.y + (low ? -kAside : kAside), 3.5f, 64.5f)};
            default:
                return {std::max(hero.x - 6.5f, 3.0f), hero.y + (34 - hero.y) * 0.15f};
        }
    }

    Point FartherBack() const {
        return {std::max(hero.x - 6.5f, 3.0f), hero.y + (34 - hero.y) * 0.35f};
    }

    // Where whoever has the ball runs to, and both of them can still get to.
    Point OnHisWay() const {
        constexpr float kAhead = 8.5f;
        const Point from = scene.ball, to = *scene.threat;
        const float there = std::max(std::min(hero.x, from.x) - kAhead, to.x);
        return Between(from, to, (from.x - there) / std::max(from.x - to.x, 1.0f));
    }

    // A few steps towards whoever kicks it, from where it comes down.
    Point MeetsCross() const {
        const Point falls = scene.threat.value_or(hero);
        constexpr float kMeets = 7;
        return Between(falls, scene.ball, kMeets / std::max(Distance(falls, scene.ball), kMeets));
    }

    // Beside his keeper.
    Point OnTheLine() const {
        constexpr float kAside = 2, kApart = 3.4f;
        const float side = scene.ball.y < Pitch::kMiddle ? -kAside : kAside;
        const Point wanted{2.2f, Pitch::kMiddle + side}, other{2.2f, Pitch::kMiddle - side};
        const auto stands = [wanted](const PitchScene::Actor& man) {
            return man.own && man.keeper && Distance(man.place, wanted) < kApart;
        };
        const bool isTaken = std::any_of(scene.actors.begin(), scene.actors.end(), stands);
        return isTaken ? other : wanted;
    }

    // So far from whoever has the ball, on the side of the goal.
    Point BeforeTheBall(float near) const {
        const Point goal{0, Pitch::kMiddle};
        return Between(scene.ball, goal, near / std::max(Distance(scene.ball, goal), near));
    }

    // Whoever is between them and his goal already gives ground.
    Point HoldsOffAt() const {
        constexpr float kStep = 4;
        const Point goal{0, Pitch::kMiddle};
        return hero.x < scene.ball.x ? Between(hero, goal, kStep / Distance(hero, goal))
                                     : BeforeTheBall(4.2f);
    }

    Point NearestRival(bool unlessHeKicks = false) const {
        Point nearest = scene.threat.value_or(scene.ball);
        float least = 99;
        for (const PitchScene::Actor& actor : scene.actors) {
            const float away = Distance(actor.place, hero);
            if (actor.own || actor.keeper || away >= least) continue;
            if (unlessHeKicks && Distance(actor.place, scene.ball) < 5) continue;
            least = away;
            nearest = actor.place;
        }
        return nearest;
    }

    // Between the nearest rival and the goal. Whoever takes the kick is nobody's man.
    Point BesideHisMan() const {
        const Point man = NearestRival(true), goal{0, Pitch::kMiddle};
        return Between(man, goal, std::min(2.6f / std::max(Distance(man, goal), 0.1f), 1.0f));
    }

    // ---- Passes ----

    Choice Pass(const MomentOption& option, int index) const {
        const PassWay way = MatchPlay::WayOf(option);
        const PassOf pass = PassBy(*option.moment, scene.IsDeadBall());
        const float curve = low ? pass.curve : -pass.curve;  // never behind their line
        Choice choice{{OptionAim::Pass, start, {std::min(hero.x + 14, 96.0f), 34}, curve},
                      Sought(Named(way, pass.whom), way == PassWay::Forward ? 0 : index)};
        const auto prefer = [&men = choice.receivers](const auto& fits) {
            if (std::any_of(men.begin(), men.end(), fits))
                std::erase_if(men, [&](Point mate) { return !fits(mate); });
        };
        prefer([&](Point mate) { return Fits(way, mate); });
        constexpr float kFree = 5;
        if (!option.pass && option.moment->KnownAs() == "cutback_free")
            prefer([&](Point mate) { return !IsRivalNear(scene, mate, kFree); });
        return choice;
    }

    // The words go before the habits of an action.
    static Seeks Named(PassWay way, Seeks whom) {
        const bool delivers = whom == Seeks::Box || whom == Seeks::Cutback;
        switch (way) {
            case PassWay::Far:
                return delivers || whom == Seeks::FarPost ? Seeks::FarPost : Seeks::OtherWing;
            case PassWay::Near:
                return delivers || whom == Seeks::NearPost ? Seeks::NearPost : Seeks::Nearest;
            case PassWay::Inside:
                return Seeks::Central;
            case PassWay::Wide:
                return Seeks::Widest;
            case PassWay::Forward:
                return whom == Seeks::OtherWing ? Seeks::Foremost : whom;
            case PassWay::Back:
                return whom == Seeks::Foremost ? Seeks::Nearest : whom;
            default:
                return whom;
        }
    }

    bool Fits(PassWay way, Point mate) const {
        constexpr float kStep = 1, kAcross = 18;
        switch (way) {
            case PassWay::Forward:
                return mate.x > start.x + kStep;
            case PassWay::Back:
                return mate.x < start.x - kStep;
            case PassWay::Far:
                return std::abs(mate.y - start.y) > kAcross;
            default:
                return true;
        }
    }

    Men Sought(Seeks whom, int index) const {
        const auto aside = [](Point mate) { return std::abs(mate.y - Pitch::kMiddle); };
        const auto by = [this](auto&& last) {
            Men men = mates;
            std::stable_sort(men.begin(), men.end(),
                             [&](Point one, Point other) { return last(one) < last(other); });
            return men;
        };
        const auto from = [](Men men, int first) {
            if (!men.empty())
                std::rotate(men.begin(), men.begin() + first % static_cast<int>(men.size()),
                            men.end());
            return men;
        };
        constexpr float kElsewhere = 200;
        const auto inBox = [&](Point mate) { return (aside(mate) < 16 ? 0 : kElsewhere) - mate.x; };
        const auto atPost = [&](Point mate, float near) {
            return (mate.x >= 92 && aside(mate) <= 12 ? 0 : kElsewhere) +
                   near * std::abs(mate.y - scene.ball.y);
        };
        switch (whom) {
            case Seeks::Deepest:
                return by([](Point mate) { return mate.x; });
            case Seeks::Nearest:
                return by([this](Point mate) { return Distance(mate, hero); });
            case Seeks::Central:
                return by([&](Point mate) { return aside(mate) + (mate.x < start.x ? 12 : 0); });
            case Seeks::Widest:
                return by([&](Point mate) { return -aside(mate); });
            case Seeks::OtherWing:
                return by([this](Point mate) { return -std::abs(mate.y - hero.y); });
            case Seeks::Box:
                return by(inBox);
            case Seeks::Cutback:
                return from(by(inBox), 1);
            case Seeks::NearPost:
                return by([&](Point mate) { return atPost(mate, 1); });
            case Seeks::FarPost:
                return by([&](Point mate) { return atPost(mate, -1); });
            case Seeks::Second:
                return from(mates, index + 1);
            default:
                return from(mates, index);
        }
    }

    const PendingMoment& moment;
    const PitchScene& scene;
    const Point hero, start;
    const Point takes;  // where he gets at the ball, if it lies there for him
    const bool low;  // on the upper half of the picture
    Men mates;       // the foremost first
};

// Each pass goes to the man whom it seeks. Where two seek the same one, the second looks further.
class Receivers {
public:
    explicit Receivers(std::vector<Choice>& choices) : choices(choices), picked(choices.size()) {
        Pick(0, 0);
        for (size_t i = 0; i < choices.size(); ++i)
            if (!choices[i].receivers.empty()) choices[i].aim.to = choices[i].receivers[best[i]];
    }

private:
    void Pick(size_t choice, size_t cost) {
        constexpr size_t kSameMan = 20;
        if (cost >= least) return;
        if (choice == choices.size()) {
            least = cost;
            best = picked;
            return;
        }
        const Men& men = choices[choice].receivers;
        if (men.empty()) return Pick(choice + 1, cost);
        for (size_t i = 0; i < men.size(); ++i) {
            picked[choice] = i;
            Pick(choice + 1, cost + i + (IsTaken(men[i], choice) ? kSameMan : 0));
        }
    }
    bool IsTaken(Point man, size_t until) const {
        for (size_t i = 0; i < until; ++i)
            if (!choices[i].receivers.empty() && choices[i].receivers[picked[i]] == man)
                return true;
        return false;
    }

    std::vector<Choice>& choices;
    std::vector<size_t> picked, best;
    size_t least = SIZE_MAX;
};

constexpr float kApart = 3.6f;
constexpr float kRunsOn = 6;

// To a man who has grass before him.
bool IsIntoSpace(const PitchScene& scene, const MomentTypeDef* action, const OptionAim& aim) {
    constexpr float kBox = 93;  // whoever is there already gets it to his feet
    constexpr float kBody = 2.6f;
    return action && aim.kind == OptionAim::Pass && aim.to.x > aim.from.x && aim.to.x < kBox &&
           Contains(Ids{"through_pass", "long_ball", "third_man_arrival", "overlap_run"},
                    action->KnownAs()) &&
           !IsRivalNear(scene, {aim.to.x + kRunsOn, aim.to.y}, kBody);
}

// Those who go for the same ball get at it from different sides.
void Surround(std::vector<OptionAim>& aims, Point ball) {
    std::vector<OptionAim*> tackles;
    for (OptionAim& aim : aims)
        if (aim.kind == OptionAim::Tackle && Distance(aim.to, ball) < kApart)
            tackles.push_back(&aim);
    if (tackles.size() < 2) return;
    const float share = std::numbers::pi_v<float> / static_cast<float>(tackles.size());
    const float away = kApart / 2 / std::sin(share);
    const Point from = tackles[0]->from;
    float angle = std::atan2(ball.y - from.y, ball.x - from.x) + share;
    for (OptionAim* tackle : tackles) {
        tackle->to = {ball.x + away * std::cos(angle), ball.y + away * std::sin(angle)};
        angle += 2 * share;
    }
}

// Whoever runs to his own goal line ends between the posts, and neither on his keeper nor where
// another answer leads.
void SpreadInGoal(std::vector<OptionAim>& aims, const PitchScene& scene) {
    constexpr float kLine = 3.2f, kNear = 3.5f, kBeside = 1.2f, kTouches = 1.5f, kStep = 0.4f;
    for (OptionAim& aim : aims) {
        const auto room = [&](float y) {
            const Point place{aim.to.x, y};
            float least = 99;
            for (const PitchScene::Actor& man : scene.actors)
                if (man.own && man.keeper) least = std::min(least, Distance(place, man.place));
            for (const OptionAim& other : aims)
                if (&other != &aim) least = std::min(least, Distance(place, other.to));
            return least;
        };
        const float beside = std::max(Pitch::kNearPost - aim.to.y, aim.to.y - Pitch::kFarPost);
        if (aim.kind != OptionAim::Run || aim.to.x > kLine || beside > kNear ||
            (beside < kBeside && room(aim.to.y) > kTouches))
            continue;
        float best = Pitch::kNearPost;
        for (float y = best; y <= Pitch::kFarPost; y += kStep)
            if (room(y) > room(best)) best = y;
        aim.to.y = best;
    }
}

}  // namespace

std::vector<OptionAim> AimsOf(const PendingMoment& moment, const PitchScene& scene) {
    const Aimer aimer(moment, scene);
    std::vector<Choice> choices;
    for (const MomentOption& option : moment.options)
        choices.push_back(aimer.Aim(option, static_cast<int>(choices.size())));
    const Receivers found(choices);
    std::vector<OptionAim> aims;
    for (size_t i = 0; i < choices.size(); ++i) {
        aims.push_back(choices[i].aim);
        aims.back().off = moment.options[i].off;
        if (IsIntoSpace(scene, moment.options[i].moment, aims.back())) aims.back().beyond = kRunsOn;
    }
    if (moment.penalty) return aims;
    Surround(aims, scene.ball);
    for (size_t i = 0; i < aims.size(); ++i)
        for (size_t j = i + 1; j < aims.size(); ++j) {
            OptionAim& aim = aims[j];
            // Before the man with the ball is not at his feet.
            const bool meets =
                (aim.kind == OptionAim::Tackle) != (aims[i].kind == OptionAim::Tackle);
            if (Distance(aims[i].to, aim.to) >= (meets ? kApart / 2 : kApart)) continue;
            if (aim.kind == OptionAim::Shot)
                aim.to.y = aims[i].to.y < 34 ? 36.8f : 31.2f;
            else if (aim.kind == OptionAim::Run || aim.kind == OptionAim::Dribble ||
                     aim.kind == OptionAim::Clearance)  // a pass needs its man, a tackle the ball
                aim.to.y = std::clamp(aim.to.y + (j % 2 ? 4.2f : -4.2f), 4.0f, 64.0f);
        }
    SpreadInGoal(aims, scene);
    return aims;
}
