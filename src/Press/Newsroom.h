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
};
