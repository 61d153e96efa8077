// The coach's tasks while play goes on: how far each is, in a word and a bar.
#pragma once

#include <set>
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
    std::set<int> done;  // the numbers of the tasks that he has seen done
};
