// What money buys for himself: homes and cars, his rooms, a quick rest, and help.
#pragma once

#include "UI/Screens/Life/Home.h"
#include "UI/Screens/Life/Things.h"

enum class ComfortView;

class ComfortTab {
public:
    void Fill(Element& body, const LifeDesk& desk, ComfortView view);
    void CloseAll();  // what he was looking at to buy it
    void TurnToNews(Career& career) { things.TurnToNews(career); }

private:
    Things things;
    Home home;
};
