// What the toolkit's own files share.
#pragma once

#include <unordered_map>
#include <utility>
#include <vector>

#include "Platform/Toolkit/Toolkit.h"

struct Toolkit::State {
    Ref<> root;
    Host* host = nullptr;
    std::vector<WeakRef<>> changed;  // since the last flush
    std::vector<WeakRef<>> timed;    // elements with timers that are attached
    std::unordered_map<uint32_t, Element*> known;
    std::vector<std::pair<Ref<>, Event>> waiting;  // came while changes were handed over
    std::function<std::string_view(std::string_view text)> languageOf;
    Element* focused = nullptr;
    std::unordered_map<int, WeakRef<>> captured;  // by pointer
    bool pressHidWhatItHit = false;
    uint32_t lastId = 0;
    int lastNumber = 0;
    double now = 0, lastEvent = 0;
    bool flushing = false;
    bool outlines = false, wantsColour = false;  // see OutlineOf

    int NextNumber() { return ++lastNumber; }
};
