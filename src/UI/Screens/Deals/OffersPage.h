// What clubs offer the hero. Each ticket opens the talks; while his contract runs he may also stay.
#pragma once

#include "UI/Screens/Page.h"

struct ContractOffer;

class OffersPage : public Page {
public:
    std::string_view Name() const override { return "offers"; }
    void Fill(Element& page) override;

private:
    void AddOffer(Element& body, int index);
    void AddLeverage(Element& facts, int index);
    void AddStay(Element& page);

    std::string answer;  // of a club that was told of another offer
};
