// The week: the next match and the hero's part in it, how he feels, what he does until then, and
// the one move that carries the career on.
#pragma once

#include <string>

#include "UI/Screens/Page.h"

struct NextMatch;

class HubPage : public Page {
public:
    std::string_view Name() const override { return "match"; }
    void Fill(Element& page) override;

private:
    void AddHero(Element& body, const NextMatch& next);
    void AddVitals(Element& page);
    void AddRewards(Element& body);
    Element& AddReward(Element& host, const std::string& offer, const std::string& terms,
                       bool (*claim)(Career&));
    void AddPreparation(Element& page);
    void AddWeekNotes(Element& body);
    void AddLinks(Element& body, const NextMatch& next);
    void AddClubTask(Element& body);
    void Play();

    std::string enteredMatch;  // whose sides have come in
    int shownOvr = 0;
    float shownEnergy = -1, shownMorale = -1;
    double pressedAt = -1;  // the ticket
};
