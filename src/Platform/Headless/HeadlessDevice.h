// What the game has sent out, for tests.
#pragma once

#include <string>
#include <vector>

struct HeadlessDevice {
    static inline bool online = false;
    static inline std::vector<std::string> posted;  // what was sent, as JSON
};
