// What binds the hero or may bind him, in three views: the contract with his club, the clubs that
// follow him, and his brands.
#pragma once

#include <string_view>

#include "UI/Screens/Page.h"

class Contracts {
public:
    enum View { Club, Transfers, Brands };
    explicit Contracts(View view = Club) : view(view) {}

    void Fill(Element& page, const Desk& desk);  // below its head
    std::string_view HelpTopic() const;

private:
    View view;
};

// By itself, opened from the club.
class ContractPage : public Page {
public:
    explicit ContractPage(Contracts::View view = Contracts::Club) : contracts(view) {}

    std::string_view Name() const override { return "contract"; }
    void Fill(Element& page) override;

private:
    Contracts contracts;
};
