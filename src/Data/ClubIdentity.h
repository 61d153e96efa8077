// A club's crest: its outline, pattern, colours and figure. Derived from the club's id, so that it
// is the same in every career, unless a designer drew it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"

struct Colour {
    float red = 0, green = 0, blue = 0, alpha = 1;
    RECORD(Colour, red, green, blue, alpha)

    bool operator==(const Colour&) const = default;
};

enum class CrestShape { Classic, Round, Pointed, Rect };
ENUM_NAMES(CrestShape, Classic, Round, Pointed, Rect)

enum class CrestPattern { Solid, Halves, Stripes, Sash, Hoops };
ENUM_NAMES(CrestPattern, Solid, Halves, Stripes, Sash, Hoops)

struct CrestPoint {
    float x = 0, y = 0;
    RECORD(CrestPoint, x, y)
};
struct CrestContour {
    std::vector<CrestPoint> points;
    RECORD(CrestContour, points)
};
struct CrestFigure {
    std::string name;  // "shield" is a plain one
    std::string author, license, source;
    std::vector<CrestContour> contours;
    RECORD(CrestFigure, name, author, license, source, contours)
};

struct ClubIdentity;

struct CrestFigureLibrary {
    std::vector<CrestFigure> figures;
    RECORD(CrestFigureLibrary, figures)

    int Count() const { return static_cast<int>(figures.size()); }
    int ResolveFigureIndex(const ClubIdentity& look) const;  // the figure to draw, or -1
    static bool IsPlainShieldFigure(std::string_view name);
};

struct ClubIdentity {
    CrestShape shape = CrestShape::Classic;
    CrestPattern pattern = CrestPattern::Solid;
    Colour primary, secondary;
    int figure = NoFigure;

    static constexpr int NoFigure = -1;
    static const std::vector<Colour>& Palette();

    static int Hash(std::string_view id, int salt);
    static ClubIdentity Derive(std::string_view clubId, int figureCount = 0);
    // Equal keys look the same, but for the figure.
    static int VisibleKey(const ClubIdentity& look);
    static int ColorKey(const Colour& colour);
    static ClubIdentity Vary(ClubIdentity look, int attempt);
};
