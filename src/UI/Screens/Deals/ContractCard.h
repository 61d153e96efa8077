// What binds the hero to his club: how much, until when, and on what terms.
#pragma once

#include <functional>

#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Page.h"

// With a way to the clubs that follow him, where there is one.
void AddContract(Element& body, Career& career, std::function<void()> toTransfers);
// Once a season he may talk to the club: then it is the page's ticket, else a row that tells why
// not.
void AddTalk(Element& body, Element& page, CareerScreen& screen);

// By itself, opened from the club.
class ContractPage : public Page {
public:
    explicit ContractPage(Contracts::View view = Contracts::Club) : contracts(view) {}

    std::string_view Name() const override { return "contract"; }
    void Fill(Element& page) override;

private:
    Contracts contracts;
};
