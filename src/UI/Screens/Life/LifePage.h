// The hero's life beside football: his day, the people close to him, what he owns and what he does
// with his money.
#pragma once

#include "UI/Screens/Life/CloseOnesTab.h"
#include "UI/Screens/Life/ComfortTab.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/MoneyTab.h"
#include "UI/Screens/Life/TodayTab.h"

class LifePage : public PageOfLife {
public:
    explicit LifePage(LifePlace place = {}) : place(std::move(place)) {}

    std::string_view Name() const override { return "life"; }
    void Fill(Element& page) override;
    bool StepBack() override;  // to his day

    void Turn(const LifePlace& to);  // what it shows when it is filled next
    std::function<void()> NewsSeen = [] {};

private:
    void AddHead(Element& page);
    void AddTabs(Element& page, const LifeDesk& desk);

    LifePlace place;
    ComfortView lastComfort = place.comfort;
    TodayTab today;
    CloseOnesTab people;
    ComfortTab comfort;
    MoneyTab money;
};
