// The hero's goal: he stands before his own fans with his arms up. The man in the shirt stays a
// silhouette, so it can be anybody.
#pragma once

#include <string_view>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

// The stand in his club's colours, under the floodlights, and the boards of whose ground it is. It
// takes a phone a while to paint: put it up before it is needed, at half its size, because it is
// soft.
class FansArt : public Element {
public:
    FansArt(const ClubIdentity& club, const ClubIdentity& host);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    bool MovesAlways() const override { return true; }  // off the page's own thread

private:
    const ClubIdentity club, host;
};

// The hero from behind in the shirt of the club whose colours it stands in, his name and number on
// his back.
class ScorerArt : public Element {
public:
    ScorerArt(std::string_view name, int number);
};

// Torn tickets in the air. They stay off the word, the name and the number.
class TornPaper : public Element {
public:
    explicit TornPaper(const ClubIdentity& club);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;
    std::string WriteStill(Size size) override;

private:
    const ClubIdentity club;
};
