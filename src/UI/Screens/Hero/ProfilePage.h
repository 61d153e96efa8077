// The hero: who he is, what binds him to his club, and what he has done.
#pragma once

#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Hero/CareerTab.h"
#include "UI/Screens/Hero/Statistics.h"
#include "UI/Screens/Page.h"
#include "UI/Screens/People/PeopleTab.h"

class ProfilePage : public Page {
public:
    enum Tab { Player, People, Contract, Past };
    explicit ProfilePage(Tab first = Player) : tab(first) {}

    std::string_view Name() const override { return "profile"; }
    void Fill(Element& page) override;
    bool StepBack() override;  // to the player
    // Whom he could hire, once the page is filled again.
    void TurnToPeople(PeopleRole role);

private:
    void Show(Tab chosen);
    void AddHimself(Element& body);
    void AddHonours(Element& body);
    void AddBooks(Element& body);
    void AddClubs(Element& body);
    void AddCountry(Element& body);

    Tab tab;
    HeroStatistics statistics;
    PeopleTab people;
    Contracts contracts;
    CareerTab past;
};
