// What the press, the fans and the hero's network say: pools of lines, one for each occasion. A
// rule picks the line by a number that belongs to the item, so that it reads the same every time.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"

struct LinePool {
    std::string id;  // "fans/HeroGoal", "post/Brace/Bold"
    // Saved posts find theirs by its place: none may move or go.
    std::vector<std::string> lines;
    std::vector<int> ofEurope;  // places of the lines that only Europeans are told
    RECORD(LinePool, id, lines, ofEurope)
};

struct PressLines {
    std::vector<LinePool> pools;

    const std::vector<std::string>& Of(std::string_view id) const;  // empty for an unknown pool
    // The line at a number that may be larger than the pool; empty when there is none.
    std::string_view Pick(std::string_view id, uint32_t number) const;
    bool IsOfEurope(std::string_view id, uint32_t number) const;
};
