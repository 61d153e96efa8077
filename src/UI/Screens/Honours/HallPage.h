// The hall of fame: the shirts of those who have finished, the greatest first. Whoever has a son or
// a school goes on in somebody else.
#pragma once

#include <vector>

#include "Records/Hall.h"
#include "UI/Screens/Page.h"

class HallPage : public Page {
public:
    enum View { Greatest, Newest };  // whose card is seen first
    explicit HallPage(std::vector<HallEntry> entries, View first = Greatest)
        : entries(std::move(entries)), first(first) {}

    std::string_view Name() const override { return "hall"; }
    void Fill(Element& page) override;

private:
    Element& AddCard(Element& list, const HallEntry& entry, bool ticket);

    const std::vector<HallEntry> entries;
    View first;
};
