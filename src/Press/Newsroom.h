// What everybody who writes has at hand: the pools of lines, the career, and the world with its
// names.
#pragma once

#include "Context/WorldContext.h"
#include "Data/Content.h"
#include "Records/SaveData.h"

struct Newsroom {
    const Content& content;
    SaveData& data;
    WorldContext world{&content.world, &data.world};

    std::string_view Line(std::string_view pool, int number) const {
        return content.press.Pick(pool, static_cast<uint32_t>(number));
    }
    // For what is said again and again: no line comes back before all have been. An occasion keeps
    // its line however often it is looked at; one with several is asked for the first, the second…
    std::string_view LineInTurn(std::string_view pool, int occasion, int which = 0) const;
    // The same of a continent's cup: only Europeans are told of Europe's.
    std::string_view ContinentalLine(std::string_view pool, const std::string& clubId, int occasion,
                                     int which = 0) const;

private:
    int NumberInTurn(std::string_view pool, int occasion, int which) const;
};
