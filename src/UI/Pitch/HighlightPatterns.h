// The moves that chances are played from, as a table: an attack towards the right goal, on the
// lower half of the pitch or mirrored to the upper one.
#pragma once

#include <array>
#include <span>
#include <string_view>

#include "Platform/Toolkit/Geometry.h"

struct HighlightPattern {
    // Player 0 begins and finds player 1, who finds player 2 (Pass); or player 2 gets the ball at
    // once and runs with it (Dribble). Player 2 shoots. At a free kick the ball lies before him.
    enum Kind { Pass, Dribble, FreeKick };

    std::string_view name;
    std::string_view subtitle;  // a source text
    Kind kind;
    float firstHeight, secondHeight, shotHeight;  // of both passes and of the shot
    float shotCurve;
    using Way = std::array<Point, 4>;  // at the start, at the first pass, at the shot, after it
    std::array<Way, 9> players;

    float ShotMetres() const;      // how far from the goal player 2 shoots
    bool SendsHimThrough() const;  // behind the defence, where the flag may go up
    bool IsDeadBall() const { return kind == FreeKick || name == "CornerKick"; }
    bool IsStolen() const { return name == "HighPressSteal"; }  // a defender has it first
    bool IsRebound() const { return name == "ReboundTapIn"; }   // of player 1's shot
    float SideFor(Point ball) const;    // 1, or -1 for the mirrored move: it begins on that half
    Point BallStart(float side) const;  // where it lies or is played first, on that side

    static constexpr int kAttackers = 5;
    static std::span<const HighlightPattern> All();
    static const HighlightPattern* Named(std::string_view name);  // or none
};
