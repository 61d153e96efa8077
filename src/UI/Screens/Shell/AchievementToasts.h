// Achievements as they are won: a card over whatever page is open, one after the other. Where four
// or more wait, one card stands for all of them.
#pragma once

#include <deque>
#include <functional>
#include <string_view>
#include <vector>

#include "Data/AchievementDef.h"
#include "Platform/Toolkit/Element.h"

class AchievementToasts {
public:
    AchievementToasts() = default;
    AchievementToasts(const AchievementToasts&) = delete;
    ~AchievementToasts() { Clear(); }

    std::function<void()> OpenAlbum;  // a tap on the card leads there

    void Add(const std::vector<const AchievementDef*>& won);
    void ShowNext();  // unless a card is there
    void MakeRoom();  // what lay on the card is shown again
    void Clear();     // they belong to the career that was open

private:
    void Leave(bool told);

    std::deque<const AchievementDef*> waiting;  // those on the card among them
    size_t onCard = 0;
    Ref<> card;
};

// The card by itself.
Element& AchievementCard(Element& parent, AchievementTier tier, std::string_view name, int points);
