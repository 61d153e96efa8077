// What everybody who writes has at hand: the pools of lines, the career, and the world with its
// names.
#pragma once

#include "Context/WorldContext.h"
#include "Data/Content.h"
#include "Platform/Hash.h"
#include "Records/SaveData.h"

struct Newsroom {
    const Content& content;
    SaveData& data;
    WorldContext world{&content.world, &data.world};

    std::string_view Line(std::string_view pool, int number) const {
        return content.press.Pick(pool, static_cast<uint32_t>(number));
    }
    // For what is said again and again: with every turn the next line, so that none comes back
    // before all have been. Each career begins elsewhere.
    std::string_view LineInTurn(std::string_view pool, int turn) const {
        return content.press.Pick(
            pool, static_cast<uint32_t>(turn) + Hash::Fnv1a(data.player.lastName) % 60);
    }
};
