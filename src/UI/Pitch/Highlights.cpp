#include "UI/Pitch/Highlights.h"

#include <algorithm>
#include <cmath>

#include "UI/Pitch/PitchShot.h"

using Pitch::Distance;

namespace {

constexpr float kPassSpeed = 23;  // metres a second
constexpr int kShooter = 2, kLastDefender = 8, kKeeper = 9, kWinner = 10;
constexpr float kLosesIt = 0.8f;     // seconds after he got the ball
constexpr float kLooksUp = 0.4f;     // before he plays it
constexpr float kFirstShot = 0.65f;  // of the two, in the air

float PassTime(Point from, Point to) {
    return std::clamp(Distance(from, to) / kPassSpeed, 0.36f, 1.4f);
}

// Which of the players the hero is, or none: he never has the ball, or he would have been asked.
int HeroIn(const HighlightPattern& pattern, PitchRole role, bool attacks) {
    constexpr int kAhead = 3, kBehind = 4;
    const bool forward = role == PitchRole::Striker || role == PitchRole::Winger;
    if (attacks) {
        const bool comesUp = role == PitchRole::CentreBack && pattern.IsDeadBall();
        return forward || comesUp ? kAhead : kBehind;
    }
    switch (role) {
        case PitchRole::Fullback:
            return 5;
        case PitchRole::CentreBack:
            return 6;
        case PitchRole::CentralMid:
            return 7;
        case PitchRole::DefensiveMid:
            return pattern.IsStolen() ? 7 : kLastDefender;
        default:
            return -1;
    }
}

class HighlightWriter {
public:
    HighlightWriter(const MatchChance& chance, const HighlightPattern& pattern, Point from,
                    Random& random)
        : chance(chance),
          pattern(pattern),
          random(random),
          side(pattern.SideFor(from)),
          isCounter(chance.start == ChanceStart::Counter),
          isStolen(pattern.IsStolen() && !isCounter) {
        clip.ballStart = pattern.IsDeadBall() ? pattern.BallStart(side) : from;
        result.subtitle = pattern.subtitle;
    }

    Highlight Write(int hero) {
        const int first = isStolen ? kLastDefender : 0;
        begins = std::clamp(Distance(clip.ballStart, Place(first, 0)) / 34, 0.45f, 1.3f);
        if (isStolen) begins += kLosesIt;
        if (isCounter) begins += kLooksUp;
        TimeTheMove();
        AddPlayers(hero);
        if (isCounter) AddWinner(hero == kWinner);
        PlayTheBall();
        GuardGoal();
        if (chance.end == ChanceEnd::Offside)
            StopForOffside();
        else
            Shoot();
        clip.Finish();
        result.shotAt *= clip.stretched;
        if (!chance.own) clip.Mirror();
        return std::move(result);
    }

private:
    Point Place(int player, int step) const {
        const Point place = pattern.players[static_cast<size_t>(player)][static_cast<size_t>(step)];
        return {place.x, 34 + place.y * side};
    }

    // Nobody has to run faster than a man can, and the ball has time to arrive.
    float Seconds(int step, float flight) const {
        constexpr float kComfortable = 8.6f;
        float farthest = 0;
        for (int player = 0; player < 9; ++player)
            farthest = std::max(farthest, Distance(Place(player, step), Place(player, step + 1)));
        return std::max({farthest / kComfortable, flight + 0.16f, 0.7f});
    }

    void TimeTheMove() {
        const bool dribbles = pattern.kind == HighlightPattern::Dribble;
        const int receiver = dribbles ? kShooter : 1;
        firstPass = PassTime(Place(0, 0), Place(receiver, 1));
        secondPass = dribbles ? 0 : PassTime(Place(1, 1), Place(kShooter, 2));
        if (pattern.kind == HighlightPattern::FreeKick) firstPass = secondPass = 0;
        found = begins + Seconds(0, firstPass);
        if (pattern.IsRebound()) secondPass = 0.45f;
        shoots = found + Seconds(1, secondPass + (pattern.IsRebound() ? kFirstShot : 0));
        after = shoots + Seconds(2, 0.4f);
    }

    void AddPlayers(int hero) {
        for (int player = 0; player < 9; ++player) {
            const Point start = Place(player, 0), next = Place(player, 1);
            // They are on the move already, if not at full pace.
            const Point before = Pitch::Between(start, next, -0.7f * begins / (found - begins));
            clip.runners.push_back(
                {player < HighlightPattern::kAttackers,
                 false,
                 player == hero,
                 {{0, before},
                  {begins, start},
                  {found, next},
                  {shoots, Place(player, 2)},
                  {after, Place(player, 3)},
                  {after + 0.9f, Pitch::Between(Place(player, 2), Place(player, 3), 1.25f)}}});
        }
        clip.runners.push_back({false, true, false, {{0, {102, 34}}}});
    }

    // He has the ball from what was seen before, finds the first man and goes along.
    void AddWinner(bool isHero) {
        constexpr float kAlong = 9, kBeside = 0.7f;
        const Point at{clip.ballStart.x - kBeside, clip.ballStart.y};
        clip.runners.push_back(
            {true, false, isHero, {{0, at}, {kLooksUp, at}, {after, {at.x + kAlong, at.y}}}});
        clip.Carry(kWinner, kLooksUp);
    }

    // The keeper goes along with the ball, and out to whoever will be alone before him.
    void GuardGoal() {
        constexpr int kLooks = 8;
        constexpr float kAngle = 0.14f;
        const float out = pattern.name == "ChipOverKeeper" ? 6.4f : 0.4f;
        std::vector<PitchClip::Stand> way;
        for (int look = 0; look <= kLooks; ++look) {
            const float share = static_cast<float>(look) / kLooks, at = share * shoots;
            const Point ball = clip.BallAt(at).place;
            way.push_back({at, {102 - out * share, 34 + kAngle * (ball.y - 34)}});
        }
        clip.runners[kKeeper].way = std::move(way);
        const float leaves = shoots - secondPass;
        if (pattern.IsRebound())  // he has thrown himself at the first shot
            clip.runners[kKeeper].RunTo({101.9f, 34 + 2.2f * side}, leaves - 0.4f, leaves);
        else if (secondPass > 0)  // it reaches the man whom it is for
            clip.MakeRoom(leaves, shoots, {0, 1, 2, 3, 4, 5, 6, 7, 8});
    }

    void PlayTheBall() {
        if (pattern.kind == HighlightPattern::FreeKick) return clip.Lie(shoots);
        if (isStolen) {
            clip.Pass(kLastDefender, begins - kLosesIt, {0.2f, 0, true});
            clip.Carry(kLastDefender, begins - kLosesIt / 2);
        }
        clip.Pass(0, begins, {0.2f, 0, true});
        const bool dribbles = pattern.kind == HighlightPattern::Dribble;
        const int receiver = dribbles ? kShooter : 1;
        const auto flight = [](float height) { return PitchFlight{height, 0, height < 0.3f}; };
        clip.Carry(0, found - firstPass);
        clip.Pass(receiver, found, flight(pattern.firstHeight));
        clip.MakeRoom(found - firstPass, found, {0, receiver});
        if (dribbles) return clip.Carry(kShooter, shoots);
        const float leaves = shoots - secondPass;
        if (pattern.IsRebound()) {  // the keeper gets at his shot
            clip.Carry(1, leaves - kFirstShot);
            clip.Fly({100.3f, 34 + side}, leaves, flight(pattern.secondHeight));
        }
        clip.Carry(1, leaves);
        clip.Pass(kShooter, shoots, flight(pattern.secondHeight));
        clip.MakeRoom(shoots - secondPass, shoots, {1, kShooter});
        // A ball along the grass is taken first; one in the air is met at once.
        if (pattern.secondHeight < 0.4f) clip.Carry(kShooter, shoots + 0.14f);
    }

    void Shoot() {
        result.shotAt = clip.actionAt = clip.Until();
        const float corner = 2.2f + 0.9f * static_cast<float>(random.NextDouble());
        PitchShot shot;
        shot.shooter = kShooter;
        shot.keeper = kKeeper;
        shot.end = chance.end;
        shot.aim = AwayFromKeeper(clip, kKeeper, corner);
        shot.flight = {pattern.shotHeight, pattern.shotCurve * side * 0.6f, false};
        shot.caught = random.Happens(0.4);
        const float metres = Distance(clip.End(), {Pitch::kLength, 34});
        result.shotMetres = std::clamp(static_cast<int>(std::lround(metres)), 6, 35);
        WriteShot(clip, shot);
    }

    // He was behind the defence when the ball was played: the flag is up.
    void StopForOffside() {
        const float played = shoots - std::max(secondPass, 0.4f);
        float line = 0;
        for (int player = HighlightPattern::kAttackers; player < 9; ++player)
            line = std::max(line, clip.runners[static_cast<size_t>(player)].At(played).x);
        PitchClip::Runner& man = clip.runners[kShooter];
        constexpr float kBeforeTheKeeper = 98;
        const float ahead = std::clamp(line + 3 - man.At(played).x, 0.0f, 12.0f);
        for (PitchClip::Stand& stand : man.way)
            stand.place.x = std::min(stand.place.x + ahead, kBeforeTheKeeper);
        clip.seenAt = clip.Until() + 0.1f;
        clip.Happens(PitchBeat::Offside, clip.seenAt, {line, clip.runners[kShooter].At(played).y});
        for (PitchClip::Runner& one : clip.runners)
            one.RunTowards(one.way.back().place, clip.seenAt, clip.seenAt + 1.1f, 2);
        clip.length = clip.seenAt + 1.3f;
        clip.Carry(kShooter, clip.length);
        result.shotAt = clip.length;
        clip.actionAt = played;
    }

    const MatchChance& chance;
    const HighlightPattern& pattern;
    Random& random;
    const float side;
    const bool isCounter, isStolen;
    float begins = 0, found = 0, shoots = 0, after = 0;  // seconds
    float firstPass = 0, secondPass = 0;
    Highlight result;
    PitchClip& clip = result.clip;
};

}  // namespace

// A place as the attackers see it.
static Point TowardsGoal(const MatchChance& chance, Point place) {
    return chance.own ? place : Point{Pitch::kLength - place.x, place.y};
}

// Whether the words of a chance can be told of that move.
static bool Fits(const HighlightPattern& pattern, const MatchChance& chance) {
    constexpr float kFarOut = 18.5f, kCloseIn = 7.5f;  // metres
    if (chance.end == ChanceEnd::Offside) return pattern.SendsHimThrough();
    if (chance.start == ChanceStart::Assisted) return !pattern.IsRebound();
    const float metres = pattern.ShotMetres();
    return chance.start == ChanceStart::FarOut    ? metres >= kFarOut
           : chance.start == ChanceStart::CloseIn ? metres <= kCloseIn
                                                  : true;
}

// The one that begins nearest before the man with the ball.
static const HighlightPattern& CounterFrom(Point ball) {
    constexpr float kAhead = 10;
    const auto all = HighlightPattern::All();
    const auto away = [ball](const HighlightPattern& pattern) {
        const bool fits = !pattern.IsDeadBall() && !pattern.IsRebound();
        return fits ? std::abs(pattern.players[0][0].x - ball.x - kAhead) : Pitch::kLength;
    };
    return *std::min_element(all.begin(), all.end(), [&](const auto& one, const auto& other) {
        return away(one) < away(other);
    });
}

const HighlightPattern& HighlightDeck::Deal(const MatchChance& chance, Point ball) {
    const auto all = HighlightPattern::All();
    if (chance.start == ChanceStart::Counter) return CounterFrom(TowardsGoal(chance, ball));
    const auto isFreeKick = [](const HighlightPattern& pattern) {
        return pattern.kind == HighlightPattern::FreeKick;
    };
    if (chance.start == ChanceStart::FreeKick)
        return *std::find_if(all.begin(), all.end(), isFreeKick);
    if (left.empty()) {
        for (const HighlightPattern& pattern : all)
            if (!isFreeKick(pattern)) left.push_back(&pattern);
        random.Shuffle(left);
        if (left.back() == last) std::swap(left.front(), left.back());
    }
    const auto fits = [&chance](const HighlightPattern* pattern) { return Fits(*pattern, chance); };
    auto next = std::find_if(left.rbegin(), left.rend(), fits);
    if (next == left.rend()) {  // all of them have been seen: they come into play again
        for (const HighlightPattern& pattern : all)
            if (!isFreeKick(pattern) && &pattern != last && fits(&pattern))
                left.push_back(&pattern);
        next = left.rbegin();
    }
    last = *next;
    left.erase(std::next(next).base());
    return *last;
}

Highlight WriteHighlight(const MatchChance& chance, const HighlightPattern& pattern, Point from,
                         const HighlightHero& hero, Random& random) {
    const bool wonIt = chance.own && chance.start == ChanceStart::Counter;
    const int player = chance.byHero   ? kShooter
                       : !hero.onPitch ? -1
                       : wonIt         ? kWinner
                                       : HeroIn(pattern, hero.role, chance.own);
    return HighlightWriter(chance, pattern, TowardsGoal(chance, from), random).Write(player);
}
