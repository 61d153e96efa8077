// Somebody who works for the hero: what he is told to look for, what he has brought, what he is
// working on, and what he changes.
#pragma once

#include "Flow/Deals/People.h"
#include "UI/Screens/Page.h"

class PersonPage : public Page {
public:
    explicit PersonPage(PeopleRole role) : role(role) {}

    std::string_view Name() const override { return "person"; }
    void Fill(Element& page) override;

private:
    void AddBrief(Element& body);
    void AddClubs(Element& body);
    void AddEffects(Element& body, const Specialist& person);
    void AddWaysOut(Element& body, const Specialist& person);

    const PeopleRole role;
};

// To part with him costs: he is asked once more.
class DismissSheet : public Page {
public:
    explicit DismissSheet(PeopleRole role) : role(role) {}

    std::string_view Name() const override { return "dismiss"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    const PeopleRole role;
};
