// Ordinary play, as the pitch shows it between chances: who presses, where the ball goes, how it
// changes sides. It follows the match's momentum; the passes are its own.
#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <vector>

#include "Data/MatchCommentary.h"
#include "Platform/Toolkit/Geometry.h"
#include "UI/Pitch/PitchFrame.h"

namespace Parts {
enum class Tone;
}

// What the match tells the pitch.
struct PlayNews {
    float pressure = 0;  // from -1, the rivals are on top, to 1
    float tempo = 0;     // 1 when the hero's team attacks, -1 when it defends
    float played = 0;    // of the match, from 0 to 1
    bool late = false;   // a close match near its end
    float coming = 0;    // an attack that is about to come, of his side above 0
    std::optional<int> half = {};  // that the last words had the play in: 1 theirs, -1 his, 0 none
    FeedBall ball = FeedBall::Anything;  // and what it did there
    bool shootout = false, ended = false;
    bool heroPlays = false, heroBooked = false;
    float heroEnergy = 1;
    Parts::Tone heroEnergyTone{};
};

struct LivePlay {
    PlayNews news;
    void Follow(const PlayNews& now);  // a corner or a cross that it tells is played
    bool PlaysTold() const { return !told.places.empty(); }  // still
    Point heroHome = Pitch::kCentreSpot;  // where his position stands in a level match

    // ---- What is seen ----
    double clock = 0;
    bool own = true;  // who has the ball
    Point ball = Pitch::kCentreSpot;
    float height = 0;
    Point zone = Pitch::kCentreSpot;  // where the pressure stands
    float dominance = 0;              // the pressure, eased
    float wave = 0;                   // of the bands that run forward, 0 to 1
    std::array<float, 2> ink{};       // how strongly each side is painted: own, rival
    std::array<float, 2> front{52.5f, 52.5f};
    float lean = 0;                   // towards the goal in danger
    Point heat = Pitch::kCentreSpot;  // the play's place, eased
    Point hero = Pitch::kCentreSpot;
    float heroTouch = 9;       // seconds since he had the ball
    std::vector<Point> trail;  // of the ball, the oldest first

    struct Passes {
        std::vector<Point> from;  // the oldest first
        float age = 0;            // since the last one
    } passes;
    struct LostBall {
        std::vector<Point> from;
        Point end;
        double at = -9;
        bool own = true;
    } lost;
    struct Ring {
        Point place;
        float age = 0, life = 0;
        bool own = true, large = false;
    };
    std::array<Ring, 5> rings;

    // ---- The ball lies where the game begins again, and its side waits for the whistle ----
    float waits = 0, pause = 0;  // seconds: still, and in all

    void KickOff(bool ownTeam, float seconds);
    // After something else was shown. A ball that has left the pitch is put back by the rules.
    void GoOnFrom(Point place, bool ownTeam);
    bool KicksOff() const { return waits > 0 && ball == Pitch::kCentreSpot; }
    bool WarmsUp() const { return warmsUp && sure > 0; }  // after it, in the own half

    // ---- What is shown next: play comes to where it begins ----
    struct Next {
        Point place;
        std::optional<bool> own;  // whose ball it is, when it is somebody's
        bool exactly = false;     // it goes on from that very place, not from a pass to it
        std::optional<Point> hero = {};  // where he will stand
    };
    std::optional<Next> next;
    bool HasArrived() const;

    // True at the whistle. Without motion the picture glides and only the ball flies.
    bool Step(float seconds, int speed, bool motion);
    float Load() const;             // how hard somebody presses, 0 to 1
    std::string_view Mood() const;  // what is going on, in a word: a source text

private:
    // Who presses: how far the play is from the middle, in metres, and how hard, from -1 to 1.
    struct Push {
        float metres = 0, weight = 0;
    };
    Push PushNow() const;
    void SetTarget();
    void Flow(float seconds, float pace, bool motion);
    void PutBall(Point place, bool ownTeam, float seconds);
    void BeginAgain();
    void PlayTold();
    bool LosesBall() const;
    void Turn();
    void Pass();
    void PassTo(Point place, float longest);
    void Fly(Point place, float longest);
    void AddRing(Point place, float life, bool large);
    void MoveBall(float seconds);

    float wantedX = 52.5f;
    Point from = Pitch::kCentreSpot, to = Pitch::kCentreSpot;
    struct Told {
        std::vector<Point> places;  // that the ball still goes to; from the first one it is crossed
        bool own = true, lies = false;
    } told;
    bool toHero = false;  // the pass that is on its way
    float flown = 1, flight = 0.65f, arc = 0;
    double turnedAt = -9;
    int nextRing = 0;
    int sure = 0;  // so many passes more arrive
    bool warmsUp = false;
    float trailIn = 0;
};
