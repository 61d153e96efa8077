// Floodlight over a duel: two beams that swing, a streak and rising sparks. Stronger for a derby or
// a great match.
#pragma once

#include <optional>

#include "Platform/Toolkit/Element.h"

class MatchHubLight : public Element {
public:
    explicit MatchHubLight(bool isFinal);

    void SetOccasion(bool derby, bool bigMatch);
    void SetClubTones(std::optional<Rgba> left, std::optional<Rgba> right);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    bool MovesAlways() const override { return true; }

private:
    struct Lamp;
    void MoveWhileSeen();
    void DrawBeams(const Lamp& lamp) const;
    void DrawStreak(const Lamp& lamp) const;
    void DrawSparks(const Lamp& lamp) const;
    bool HasClubTones() const { return leftTone && rightTone; }

    const bool isFinal;
    bool derby = false, bigMatch;
    bool moving;  // from the start: it would blink whenever the hub is filled anew
    std::optional<Rgba> accent, leftTone, rightTone;
};
