// What a player would hear, for tests. Time is that of the toolkit's frames.
#pragma once

#include <map>
#include <string>
#include <vector>

struct HeadlessAudio {
    static HeadlessAudio& Instance();

    std::map<std::string, double>
        shipped;  // sounds of the game and their seconds; below 0: loading
    std::map<std::string, std::vector<float>> made;  // from samples, by name
    std::vector<std::string> heard;                  // what was played over others, in order
    std::map<std::string, float> playing;            // volumes of the clips that play, by name
};
