// What stands under the pitch while play goes on: what has just happened, the feed, the figures,
// the hero's own match, and the controls.
#pragma once

#include <functional>

#include "UI/Screens/Match/EventCard.h"
#include "UI/Screens/Match/TaskStrip.h"

class LiveMatch;
class MomentumStrip;
class ScrollView;

class PlayPanel {
public:
    void Fill(Element& parent, LiveMatch& match, const PitchKits& kits,
              std::function<void()> openSetup);
    bool Tell(const MatchNews& news);  // false when only the feed has it
    void Follow();                     // when something has changed
    void Step(float seconds);
    static int WishedSpeed();  // that he chose last, in whichever match

private:
    enum Tab { Feed, Figures, Hero };

    void FillTabs();
    void FillVitals();
    void OpenTab(int wanted);
    void AddLine(const MatchNews& news);
    void FillFigures(Element& parent);
    void FillHero(Element& parent);
    std::string SetupText() const;
    void FillControls(Element& parent);
    void MarkControls();

    LiveMatch* match = nullptr;
    const PitchKits* kits = nullptr;
    std::function<void()> openSetup;
    TaskStrip tasks;
    EventCard card;
    Element *tabs = nullptr, *vitals = nullptr, *speeds = nullptr, *tempos = nullptr;
    ScrollView *feed = nullptr, *page = nullptr;
    Element* facts = nullptr;        // of the open tab: follow the match
    Element* setup = nullptr;        // how he plays; opens where he changes it
    Element* playOut = nullptr;      // there, too: while he only watches
    MomentumStrip* strip = nullptr;  // seen on low phones, whose head has no room for it
    int tab = Feed;
    std::string shownTabs;
    int tasksSeen = 0;      // done when he last looked
    float ratingShown = 0;  // 0 before he plays
};
