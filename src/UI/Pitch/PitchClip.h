// A piece of play with all its players, written before it begins: who runs where and when, how the
// ball goes, and what happens on the way. What is seen at a second follows from it alone.
#pragma once

#include <cstddef>
#include <initializer_list>
#include <optional>
#include <vector>

#include "UI/Pitch/PitchFrame.h"

enum class PitchBeat {
    Net,
    Save,
    Post,
    Bar,
    Block,
    OffTheLine,
    Miss,
    Over,
    Offside,
    Tackle,
    Interception,
    Clearance,
    Foul,    // in a box: a penalty
    HisFoul  // anywhere else
};

// How the ball flies.
struct PitchFlight {
    float height = 0;    // at the top of its way
    float curve = 0;     // how far it bends to the side, in metres
    bool rolls = false;  // slows down on the grass
};

struct PitchClip {
    // He is there at that second.
    struct Stand {
        float at;
        Point place;
    };
    static constexpr float kStep = 0.1f;
    struct Runner {
        bool own = true, keeper = false, hero = false;
        std::vector<Stand> way;
        bool inWall = false;       // shoulder to shoulder with the next
        std::vector<Point> aside;  // steps out of the way of others, one each kStep
        float step = kStep;        // seconds
        float turned = 0;          // until then he has his back to where he goes
        float turns = 0;           // when he turns it there, unless he has it from the start
        std::optional<Point> runs;  // there, though the picture waits for an answer

        Point At(float second) const;
        Point Speed(float second) const;  // in metres a second
        // From then on he does something else: he is at that place at that second.
        void RunTo(Point place, float from, float until);
        // The same, as far as his legs carry him.
        void RunTowards(Point place, float from, float until, float metresASecond);
    };
    // The ball lies at somebody's feet, or it flies to a place or to somebody.
    struct Leg {
        float from = 0, to = 0;
        int carrier = -1, receiver = -1;  // of the runners
        Point end;
        PitchFlight flight;
    };
    struct Beat {
        float at;
        PitchBeat kind;
        Point place;
    };

    static constexpr float kRoom = 2.7f;  // from a player's middle to a ball that passes him

    std::vector<Runner> runners;
    bool goesOn = false;  // everybody is seen already, and starts from where he stands
    Point ballStart;
    std::vector<Leg> ball;  // one after the other, without gaps
    std::vector<Beat> beats;
    float seenAt = 0;  // from then on everybody knows how it ended
    float length = 0;
    float slowFrom = 0, slowTo = 0;  // the picture slows down
    float fallsAt = 0;               // when the hero is brought down; 0 when he is not
    float actionAt = 0;              // what a still picture shows of it, before its end
    // What the picture shows: a place that stays, or, without one, whatever follows the ball.
    struct View {
        Point centre;
        float zoom;  // against the whole pitch

        // Metres from the middle to the sides, at a zoom of 1, and how much of them a man takes.
        static constexpr float kWide = 57, kHigh = 36.5f, kEdge = 2.5f;
        void Show(Point place);                         // moves no farther than it must
        static float ZoomFor(Point least, Point most);  // to have all between them in it
    };
    std::optional<View> view;

    // ---- Writing it: the ball goes on from where it is ----
    void Lie(float until) { Fly(End(), until); }
    void Carry(int runner, float until);
    void Fly(Point to, float until, const PitchFlight& flight = {});
    void Pass(int runner, float until, const PitchFlight& flight = {});
    void Happens(PitchBeat kind, float at, Point place) { beats.push_back({at, kind, place}); }
    float Until() const { return ball.empty() ? 0 : ball.back().to; }
    Point End() const { return BallAt(Until()).place; }
    // Whoever the ball would go through in that time has made a step aside before.
    void MakeRoom(float from, float until, std::initializer_list<int> except);
    // No pass flies through anybody.
    void BendRoundMen();
    // Before all that, `runner` comes from that place to the ball, which lies there for anybody.
    void BeginWithRun(int runner, Point from, float seconds);
    // The last step: somebody goes for a ball that came off a man or the woodwork, and nobody runs
    // through another, or faster than a man can.
    void Finish();
    float stretched = 1;  // how much longer it takes now
    void Mirror();        // the other team attacks the other goal

    // ---- Reading it ----
    struct Ball {
        Point place;
        float height = 0;
        int carrier = -1, receiver = -1;
    };
    Ball BallAt(float second) const;
    const Leg* LastFlight() const;                   // that everybody waited for, or none
    Point FacingOf(int runner, float second) const;  // a direction of length 1
    Point FeetOf(int runner, float second) const;    // where the ball lies when he has it
    int Hero() const;                                // or -1

private:
    void GoForFreeBall();
    int NearestOf(bool own, Point place, const Beat& cameOff) const;
    bool PlaysBall(int runner) const;
    int AtFoot(Point place, float second) const;  // who can reach it, or -1
    std::vector<Stand> MenAlong(const Leg& leg, Point start, Point end) const;
    void KeepApart();
    void HoldToPaceOfMen();
    template <class Change>
    void ForEachTime(Change change);
    Point LookOf(int runner, float second) const;
    Point EndOf(size_t leg) const;
    static Ball InFlight(const PitchFlight& flight, Point from, Point to, float share);
};
