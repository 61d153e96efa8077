// The scene on the hub's billboard: an empty stadium while no match is ahead, and two clubs'
// colours against each other when one is.
#pragma once

#include <optional>

#include "Platform/Toolkit/Element.h"

class MatchHubLight;
struct MatchHubEnds;

class MatchHubStadium : public Element {
public:
    static constexpr std::string_view Idle = "idle";

    MatchHubStadium(std::string_view theme, bool isFinal);

    // A club without a colour shows the style sheets' "--duel-left" or "--duel-right".
    void SetClubColors(std::optional<Rgba> left, std::optional<Rgba> right, bool derby,
                       bool bigMatch);
    // Stands between the crowd and its front row: "Дерби".
    void SetWord(std::string_view text);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    class FrontRow;
    MatchHubEnds Ends() const;

    std::optional<Rgba> left, right;
    // Only in a duel, one over the other.
    Element *word = nullptr, *frontRow = nullptr;
    MatchHubLight* light = nullptr;
};
