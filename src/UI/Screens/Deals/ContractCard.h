// What binds the hero to his club: how much, until when, and on what terms.
#pragma once

#include "UI/Screens/Page.h"

void AddContract(Element& body, Career& career);
// At the foot of a page that shows it: once a season he may talk to the club.
void AddTalkTicket(Element& page, CareerScreen& screen);

// By itself, opened from the club.
class ContractPage : public Page {
public:
    std::string_view Name() const override { return "contract"; }
    void Fill(Element& page) override;
};
