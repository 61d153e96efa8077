// What stands under the pitch while play goes on: what has just happened, the feed, the figures,
// the hero's own match, and the controls.
#pragma once

#include <functional>

#include "UI/Screens/Match/EventCard.h"

class LiveMatch;
class ScrollView;

class PlayPanel {
public:
    void Fill(Element& parent, LiveMatch& match, const PitchKits& kits);
    bool Tell(const MatchNews& news);  // false when only the feed has it
    void Follow();                     // when something has changed
    void Step(float seconds) { card.Step(seconds); }
    void Refill() { OpenTab(tab); }  // he can choose other things now
    std::function<void()> askOff;

private:
    enum Tab { Feed, Figures, Hero };

    void FillTabs();
    void OpenTab(int wanted);
    void AddLine(const MatchNews& news);
    void FillFigures(Element& parent);
    void FillHero(Element& parent);
    void FillChoices(Element& parent);
    void FillControls(Element& parent);
    void MarkControls();

    LiveMatch* match = nullptr;
    const PitchKits* kits = nullptr;
    EventCard card;
    Element *tabs = nullptr, *speeds = nullptr, *tempos = nullptr;
    ScrollView *feed = nullptr, *page = nullptr;
    Element* facts = nullptr;  // of the open tab: follow the match
    int tab = Feed;
    std::string shownTabs;
    int tasksSeen = 0;      // done when he last looked
    float ratingShown = 0;  // 0 before he plays
};
