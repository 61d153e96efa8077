// His money: what comes and goes each week, what he saves for, and the ventures that he puts it
// into.
#pragma once

#include "UI/Screens/Life/SavingsGoal.h"

struct LifestyleItemDef;

class MoneyTab {
public:
    void Fill(Element& body, const LifeDesk& desk);
    void ShowOffers() { view = View::Offers; }
    void ShowResults() { view = View::Results; }

private:
    enum class View { Offers, Running, Results };

    void AddVentures(Element& body, const LifeDesk& desk);
    void AddOffers(Element& body, const LifeDesk& desk);
    void AddOffer(Element& body, const LifeDesk& desk, const LifestyleItemDef& venture);
    void AddStake(Element& card, const LifeDesk& desk, const LifestyleItemDef& venture);

    SavingsGoal goal;
    View view = View::Offers;
};
