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
    void Tell(int index);
    void AddStay(Element& page);

    // A club that has taken offence at another offer: what it said stands where its card was.
    struct Gone {
        int place = -1;
        std::string words;
    };
    Gone gone;
};
