// The scene on the hub's billboard: an empty stadium while no match is ahead, and two clubs'
// colours against each other when one is.
#pragma once

#include <array>
#include <optional>

#include "Platform/Toolkit/Element.h"

class MatchHubLight;

class MatchHubStadium : public Element {
public:
    static constexpr std::string_view Idle = "idle";

    MatchHubStadium(std::string_view theme, bool isFinal);

    // A club without a colour shows the style sheets' "--duel-left" or "--duel-right".
    void SetClubColors(std::optional<Rgba> left, std::optional<Rgba> right, bool derby,
                       bool bigMatch);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    using Palette = std::array<Rgba, 6>;  // of the two clubs, sky, stand, accent and pitch
    Palette Colours() const;

    std::optional<Rgba> left, right;
    MatchHubLight* light = nullptr;  // only over a duel
};

// The wash of colour behind the top of the hub's match page.
class MatchHubBackdrop : public Element {
public:
    MatchHubBackdrop();

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
};
