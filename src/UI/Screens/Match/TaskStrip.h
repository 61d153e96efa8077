// The coach's tasks while play goes on: how far each is, in a word and a bar.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"

class LiveMatch;

class TaskStrip {
public:
    void Fill(Element& parent);
    void Follow(const LiveMatch& match);

private:
    Element* strip = nullptr;
    std::string shown;
    int done = 0;  // when he last saw it
};
