#include "Platform/Toolkit/Style.h"

#include <fmt/format.h>

#include <cmath>

std::string_view StyleName(Style style) {
    static constexpr std::string_view kStyleNames[kStyleCount] = {"opacity",
                                                                  "transform",
                                                                  "translate",
                                                                  "scale",
                                                                  "left",
                                                                  "top",
                                                                  "right",
                                                                  "bottom",
                                                                  "width",
                                                                  "height",
                                                                  "flex-grow",
                                                                  "justify-content",
                                                                  "position",
                                                                  "display",
                                                                  "visibility",
                                                                  "background-color",
                                                                  "background-image",
                                                                  "background-size",
                                                                  "background-position",
                                                                  "background-repeat",
                                                                  "border-left-color",
                                                                  "border-top-color",
                                                                  "border-right-color",
                                                                  "border-bottom-color",
                                                                  "color",
                                                                  "font-size",
                                                                  "-webkit-text-stroke",
                                                                  "--club",
                                                                  "--club-cloth",
                                                                  "--club-trim",
                                                                  "--club-tape",
                                                                  "--on-club",
                                                                  "--value",
                                                                  "--share",
                                                                  "--strength",
                                                                  "--columns"};
    return kStyleNames[static_cast<size_t>(style)];
}

// A thousandth of a pixel is all that can be seen. Drawings hold thousands of numbers, so it is
// written with whole ones, which is many times faster.
std::string Number(float value) {
    if (!(std::abs(value) < 1e9f)) return "0";
    const int64_t thousandths = std::llrint(static_cast<double>(value) * 1000);
    uint64_t left = static_cast<uint64_t>(std::abs(thousandths));
    char text[24];
    char *const end = text + sizeof text, *at = end;
    for (int digit = 0; digit < 3; ++digit, left /= 10)
        if (left % 10 != 0 || at != end) *--at = static_cast<char>('0' + left % 10);
    if (at != end) *--at = '.';
    do
        *--at = static_cast<char>('0' + left % 10);
    while (left /= 10);
    if (thousandths < 0) *--at = '-';
    return std::string(at, end);
}
std::string Px(float value) {
    return Number(value) + "px";
}
std::string Percent(float value) {
    return Number(value) + "%";
}

std::string Css(const Rgba& colour) {
    const auto byte = [](float part) { return static_cast<int>(std::nearbyintf(part * 255.0f)); };
    return fmt::format("rgba({},{},{},{})", byte(colour.r), byte(colour.g), byte(colour.b),
                       Number(colour.a));
}

std::string Shift(float x, float y) {
    return Px(x) + " " + Px(y);
}
std::string Shifted(float x, float y, float scale) {
    const std::string shift = "translate(" + Px(x) + "," + Px(y) + ")";
    return scale == 1 ? shift : shift + " scale(" + Number(scale) + ")";
}
