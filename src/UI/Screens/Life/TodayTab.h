// His day: what asks for him, how he lives and how he is, and his free evening.
#pragma once

#include "UI/Screens/Life/Attention.h"
#include "UI/Screens/Life/Evenings.h"

class TodayTab {
public:
    void Fill(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker);
    void OpenPlan() { evenings.OpenPlan(); }

private:
    Attention attention;
    Evenings evenings;
};
