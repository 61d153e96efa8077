// Prints a figure beside what it must keep to, and remembers whether one has left its band.
#pragma once

#include <fmt/format.h>

#include <string_view>

struct Bands {
    bool left = false;

    void Keep(std::string_view what, double value, double least, double most, double chance = 0) {
        const bool inside = value + 2 * chance >= least && value - 2 * chance <= most;
        left |= !inside;
        fmt::print("{:<72} {:>5.1f} of {} to {}{}{}\n", what, value, least, most,
                   chance > 0 ? fmt::format("  ±{:.1f}", chance) : "",
                   inside ? "" : "  OUT OF ITS BAND");
    }
};
