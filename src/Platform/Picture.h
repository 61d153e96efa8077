// Pictures that players bring: read from PNG or JPEG files, changed point by point, and shown.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;  // rows from the top, four bytes a point

    uint8_t* Point(int x, int y) { return &rgba[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* Point(int x, int y) const {
        return &rgba[(static_cast<size_t>(y) * width + x) * 4];
    }
};

// None when it is no such picture, or larger than any that the game shows.
std::optional<Picture> ReadPicture(std::string_view file);

// The same, without drawing it: fast enough for a thousand.
bool CanReadPicture(std::string_view file);

std::string PngOf(const Picture& picture);
// As an element's background: url("data:…").
std::string CssOf(const Picture& picture);
