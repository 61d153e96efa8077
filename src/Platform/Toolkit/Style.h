// Inline styles: what code sets on a single element. Everything else is in the style sheets.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "Platform/Toolkit/Geometry.h"

// The names are those of CSS, in the order of kStyleNames. Sides go left, top, right, bottom.
enum class Style : uint8_t {
    Opacity,
    Transform,
    Translate,  // beside the transform of the style sheets
    Scale,
    Left,
    Top,
    Right,
    Bottom,
    Width,
    Height,
    FlexGrow,
    JustifyContent,
    Position,
    Display,
    Visibility,
    BackgroundColor,
    BackgroundImage,
    BackgroundSize,
    BackgroundPosition,
    BackgroundRepeat,
    BorderLeftColor,
    BorderTopColor,
    BorderRightColor,
    BorderBottomColor,
    Color,
    FontSize,
    TextStroke,
    // The colours of a club, which the style sheets build on.
    Club,
    ClubCloth,
    ClubTrim,
    ClubTape,
    OnClub,
    // Numbers that the style sheets reckon with.
    Value,     // of a bar, from 0 to 1
    Share,     // of a whole
    Strength,  // of what is at stake: 1 to 3
    Columns,   // of a table
};
constexpr int kStyleCount = static_cast<int>(Style::Columns) + 1;
std::string_view StyleName(Style style);

// Four styles that are set as one. Each is named by its first.
enum class Sides : uint8_t {
    Place = static_cast<uint8_t>(Style::Left),
    BorderColor = static_cast<uint8_t>(Style::BorderLeftColor),
};

// Values as CSS writes them.
std::string Px(float value);
std::string Percent(float value);
std::string Number(float value);
std::string Css(const Rgba& colour);
std::string Shift(float x, float y);                 // for Translate
std::string Shifted(float x, float y, float scale);  // both in one transform
