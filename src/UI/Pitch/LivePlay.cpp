#include "UI/Pitch/LivePlay.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

using Pitch::Between;
using Pitch::Distance;

namespace {

constexpr size_t kChain = 5, kTrail = 12;
constexpr float kLeastHold = 1.1f;  // seconds that a side keeps the ball
constexpr float kShort = 20, kLong = 30, kOutOfTrouble = 34;
constexpr int kSure = 2;  // passes that arrive before anybody loses the ball again

float Ease(float rate, float seconds) {
    return 1 - std::exp(-rate * seconds);
}

// Where the rules want a ball that has left the pitch.
Point PutBack(Point out, bool own) {
    const bool left = out.x < 0;
    const bool lower = out.y > Pitch::kMiddle;
    if (!left && out.x <= Pitch::kLength)  // a throw-in, or it has never left
        return {out.x, std::clamp(out.y, 0.0f, Pitch::kWidth)};
    constexpr float kSmallBox = 5.5f, kAside = 7, kArc = 0.7f;
    const bool isGoalKick = left == own;
    const float in = isGoalKick ? kSmallBox : kArc;
    const float up = isGoalKick ? Pitch::kMiddle - kAside : kArc;
    return {left ? in : Pitch::kLength - in, lower ? Pitch::kWidth - up : up};
}

}  // namespace

float LivePlay::Load() const {
    return std::clamp(std::abs(dominance) * 1.5f, 0.0f, 1.0f);
}

void LivePlay::PutBall(Point place, bool ownTeam, float seconds) {
    own = ownTeam;
    waits = pause = seconds;
    ball = heat = from = to = place;
    zone = {std::clamp(ball.x, 18.0f, 87.0f), std::clamp(ball.y, 14.0f, 54.0f)};
    height = 0;
    flown = 1;
    turnedAt = clock;
    sure = kSure;
    warmsUp = false;
    told = {};
    passes = {};
    lost = {};
    rings = {};
    trail.clear();
}

void LivePlay::KickOff(bool ownTeam, float seconds) {
    PutBall(Pitch::kCentreSpot, ownTeam, seconds);
    wantedX = Pitch::kCentreSpot.x;
    warmsUp = true;
}

void LivePlay::GoOnFrom(Point place, bool ownTeam) {
    constexpr float kPutsItDown = 0.7f;
    const Point put = PutBack(place, ownTeam);
    PutBall(put, ownTeam, put == place ? 0 : kPutsItDown);
}

// On another wing the play would jump.
bool LivePlay::HasArrived() const {
    constexpr float kOnePass = 32, kSameWing = 18, kThere = 0.5f;
    if (!next) return true;
    if (waits > 0 || flown < 1 || PlaysTold()) return false;
    if (next->own.value_or(own) != own) return false;
    const float away = Distance(ball, next->place);
    if (next->exactly) return away < kThere;
    return away < kOnePass && std::abs(ball.y - next->place.y) < kSameWing;
}

// It is put down or brought to the wing, and crossed; there the others get it.
void LivePlay::Follow(const PlayNews& now) {
    const bool isNew = now.ball != news.ball || now.half != news.half;
    news = now;
    const int half = news.half.value_or(0);
    const bool isOver = news.ended || news.shootout;
    if (isOver) told = {};
    if (isOver || !isNew || half == 0 || news.ball == FeedBall::Anything) return;
    constexpr float kFlag = 0.7f;
    constexpr Point kWing{92, 7}, kFreeKick{78, 20}, kBox{96.5f, 31};
    const Point from = news.ball == FeedBall::Corner  ? Point{Pitch::kLength - kFlag, kFlag}
                       : news.ball == FeedBall::Cross ? kWing
                                                      : kFreeKick;
    told = {{}, half > 0, news.ball != FeedBall::Cross};
    for (const Point place : {from, kBox})
        told.places.push_back({told.own ? place.x : Pitch::kLength - place.x,
                               ball.y < Pitch::kMiddle ? place.y : Pitch::kWidth - place.y});
}

// As the last words have it, then as it is about to be.
LivePlay::Push LivePlay::PushNow() const {
    const auto half = static_cast<float>(news.half.value_or(0));
    if (half != 0) return {32 * half, 0.8f * half};
    if (news.coming != 0) return {30 * news.coming, news.coming};
    if (news.half) return {};
    return {23 * news.pressure, news.pressure + 0.14f * news.tempo};
}

void LivePlay::SetTarget() {
    wantedX = std::clamp(52.5f + PushNow().metres + 7 * news.tempo, 20.0f, 85.0f);
}

void LivePlay::AddRing(Point place, float life, bool large) {
    rings[static_cast<size_t>(nextRing)] = {place, 0, life, own, large};
    nextRing = (nextRing + 1) % static_cast<int>(rings.size());
}

// The pressure runs after the match; it never stands quite still.
void LivePlay::Flow(float seconds, float pace, bool motion) {
    if (motion) wave = std::fmod(wave + seconds * 0.4f * pace, 1.0f);
    const float sway = motion ? 1.0f : 0.0f, quick = Ease(motion ? 2.6f : 1.2f, seconds);
    const float x = std::clamp(wantedX + sway * 5.5f * Pitch::Sine(0.85 * clock), 18.0f, 87.0f);
    const float y = std::clamp(34 + sway * 11 * Pitch::Sine(0.62 * clock + 1.1), 14.0f, 54.0f);
    zone = Between(zone, {x, y}, quick);
    dominance += (std::clamp(PushNow().weight, -1.0f, 1.0f) - dominance) * quick;
    // He keeps his place between the lines, and leans towards the ball.
    Point place{
        std::clamp(heroHome.x + 0.55f * (zone.x - 52.5f) + 0.12f * (ball.x - zone.x), 8.0f, 97.0f),
        std::clamp(heroHome.y + 0.22f * (ball.y - 34), 5.0f, 63.0f)};
    const bool isNeeded = next && next->hero;
    if (isNeeded) place = *next->hero;
    hero = Between(hero, place, Ease(isNeeded ? 2 : 1.1f, seconds));
    heroTouch += seconds;
    const bool still = waits > 0;
    const size_t side = own ? 0 : 1;
    for (size_t i = 0; i < ink.size(); ++i) {
        const float wanted = i == side && !still ? 0.38f + 0.62f * Load() : 0;
        ink[i] += (wanted - ink[i]) * Ease(4, seconds);
    }
    front[side] += (zone.x - front[side]) * Ease(4, seconds);
    lean += ((still || !motion ? 0 : dominance) - lean) * Ease(1.2f, seconds);
    passes.age += seconds;
    for (Ring& ring : rings)
        ring.age += seconds;
}

void LivePlay::PassTo(Point place, float longest) {
    float y = from.y + (place.y - from.y) * 0.68f;
    const size_t count = passes.from.size();
    // Never straight back.
    if (count >= 2 && Distance(passes.from[count - 2], {place.x, y}) < 13)
        y = std::clamp(y + (y < from.y ? 20.0f : -20.0f), 8.0f, 60.0f);
    Fly({place.x, y}, longest);
}

void LivePlay::Fly(Point place, float longest) {
    const float wanted = Distance(from, place), length = std::min(wanted, longest);
    to = wanted > longest ? Between(from, place, longest / wanted) : place;
    flight = std::clamp(length / 26, 0.46f, 0.95f);
    arc = length > 26 ? 0.48f : length > 21 ? 0.2f : 0;
}

void LivePlay::Pass() {
    if (std::exchange(toHero, false)) heroTouch = 0;
    flown = passes.age = 0;
    from = ball;
    passes.from.push_back(from);
    if (passes.from.size() > kChain) passes.from.erase(passes.from.begin());
    AddRing(from, 0.9f, false);
    const bool isSure = sure > 0;
    if (isSure) --sure;
    constexpr float kToTheWing = 45;
    if (PlaysTold()) return Fly(told.places.front(), kToTheWing);
    if (next && next->own.value_or(own) == own) return Fly(next->place, kLong);
    const double turn = nextRing;
    const float way = own ? 1 : -1;
    if (warmsUp && isSure) {
        const float ahead = way * (6 + 5 * std::abs(Pitch::Sine(2.3 * clock + turn)));
        return PassTo(
            {std::clamp(from.x + ahead, 24.0f, 81.0f),
             std::clamp(from.y + 11 * Pitch::Sine(2.4 * turn + 2.1 * clock + 1.571), 12.0f, 56.0f)},
            kShort);
    }
    // Now and then he has it himself.
    toHero = news.heroPlays && own && nextRing % 3 == 1 && Distance(from, hero) < kOutOfTrouble;
    if (toHero) return Fly(hero, kOutOfTrouble);
    const bool justWon = clock - turnedAt < 0.1;
    PassTo(
        {std::clamp(zone.x + 4.5f * way + 14 * Pitch::Sine(1.9 * turn + 2.7 * clock), 14.0f, 91.0f),
         std::clamp(34 + 24 * Pitch::Sine(2.4 * turn + 2.1 * clock + 1.571), 8.0f, 60.0f)},
        justWon         ? kOutOfTrouble
        : nextRing == 2 ? kLong
                        : kShort);
}

void LivePlay::PlayTold() {
    constexpr float kLies = 0.45f;
    if (!PlaysTold() || !(ball == told.places.front())) return;
    told.places.erase(told.places.begin());
    if (!PlaysTold()) return Turn();
    if (!told.lies) return;
    waits = pause = kLies;
    warmsUp = false;
}

// The pass ends at a rival's feet.
bool LivePlay::LosesBall() const {
    if (PlaysTold()) return told.own != own;
    if (next && next->own) return sure < kSure && *next->own != own;
    return sure == 0 && clock - turnedAt > kLeastHold && (dominance >= -0.02f) != own;
}

void LivePlay::Turn() {
    lost = {std::move(passes.from), ball, clock, own};
    own = !own;
    passes = {};
    turnedAt = clock;
    AddRing(ball, 1.05f, true);
}

void LivePlay::MoveBall(float seconds) {
    const float left = 1 - std::clamp(flown / 0.97f, 0.0f, 1.0f);
    const float way = 1 - std::pow(left, 1.4f);
    ball = Between(from, to, way);
    height = std::sin(std::numbers::pi_v<float> * way) * arc;
    heat = Between(heat, ball, Ease(1.25f, seconds));
    trailIn -= seconds;
    if (trailIn > 0) return;
    trailIn = 0.032f;
    trail.push_back(ball);
    if (trail.size() > kTrail) trail.erase(trail.begin());
}

// The kick-off goes back to the own half.
void LivePlay::BeginAgain() {
    waits = 0;
    if (!warmsUp) return;
    passes = {{from}, 0};
    flown = 0;
    PassTo({own ? 41.0f : 64.0f, Pitch::Sine(3.1 * clock) > 0 ? 39.5f : 28.5f}, kShort);
    AddRing(ball, 1.1f, true);
}

bool LivePlay::Step(float seconds, int speed, bool motion) {
    const float faster = static_cast<float>(std::max(speed, 1) - 1), pace = 1 + 0.175f * faster;
    clock += seconds;
    if (waits <= 0) SetTarget();
    Flow(seconds, pace, motion);
    if (waits > 0) {
        waits -= seconds * (1 + 0.275f * faster);
        if (waits > 0) return false;
        BeginAgain();
        return warmsUp;
    }
    flown += (1.05f + 0.5f * std::min(0.5f * pace, 1.0f)) * seconds / flight;
    if (flown >= 1) {
        ball = to;
        if (next && HasArrived()) return false;
        PlayTold();
        if (waits > 0) return false;
        if (LosesBall()) Turn();
        Pass();
    }
    MoveBall(seconds);
    return false;
}

std::string_view LivePlay::Mood() const {
    if (news.late) return "Концовка матча";
    if (own ? ball.x > 68 : ball.x < 37) return "Высокий прессинг";
    const bool justWon = passes.from.size() < 2 && sure == 0;
    if (justWon && std::abs(dominance) > 0.35f) return "Контратака";
    if (std::abs(ball.y - 34) > 15) return "Атака флангом";
    return "Контроль в центре";
}
