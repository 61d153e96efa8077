// The attributes that count at the hero's position: what he works on each week, how they look
// together, and a point of each for his experience.
#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "UI/Screens/Training/Gym.h"

class AttributesTab {
public:
    GymHead Head(const Gym& gym);  // comes first
    void Fill(Element& page, const Gym& gym);

private:
    void AddRow(Element& body, const Gym& gym, AttributeType attribute);
    void Buy(const Gym& gym, AttributeType attribute);

    void SetOrder(const Career& career);

    std::vector<AttributeType> attributes;   // those that count, the best first
    std::pair<int, std::string> orderedFor;  // a week, and his position

    struct Grown {
        AttributeType attribute;
        int from;
    };
    std::optional<Grown> grown;  // by the last tap: its bar moves there
    bool energyOpen = false, seen = false;
};

// The hero can pay for a point of what his position plays with, or for more energy.
bool CallsToTrain(const Career& career);
