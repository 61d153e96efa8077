// The hero: who he is, what binds him to his club, and what he has done.
#pragma once

#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Hero/CareerTab.h"
#include "UI/Screens/Hero/PlayerTab.h"
#include "UI/Screens/Page.h"
#include "UI/Screens/People/PeopleTab.h"

class ProfilePage : public Page {
public:
    enum Tab { Player, People, Contract, Past };
    explicit ProfilePage(Tab first = Player) : tab(first) {}

    std::string_view Name() const override { return "profile"; }
    void Fill(Element& page) override;
    bool StepBack() override;  // to the player; from a finished career to the menu
    // Whom he could hire, once the page is filled again.
    void TurnToPeople(PeopleRole role);

private:
    void Show(Tab chosen);

    Tab tab;
    PlayerTab player;
    PeopleTab people;
    Contracts contracts;
    CareerTab past;
};
