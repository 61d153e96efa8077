// What the game has sent out, and what its device asks for, for tests.
#pragma once

#include <string>
#include <vector>

struct HeadlessDevice {
    static inline bool online = false, still = false, awake = false;
    static inline std::string address;  // where others can open the same game
    static inline std::vector<std::string> posted;  // what was sent, as JSON
};
