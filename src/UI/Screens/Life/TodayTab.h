// His day: what asks for him, how he lives and how he is, and his free evening.
#pragma once

#include <string>

#include "Core/Localization.h"
#include "UI/Screens/Life/Attention.h"
#include "UI/Screens/Life/Evenings.h"

class Element;
struct Career;

class TodayTab {
public:
    void Fill(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker);
    void OpenPlan() { evenings.OpenPlan(); }
    void Close() {
        answered = {};
        evenings.Close();
    }

private:
    void AddMoment(Element& body, const LifeDesk& desk);
    void AddAnswered(Element& body, const Career& career);

    // What came of his answer to a moment stands in its place for the rest of the week, while he
    // stays here.
    struct Answered {
        int moment = 0, week = 0;
        std::string told;
        GameLanguage language{};  // in which it was told
    };

    Attention attention;
    Evenings evenings;
    Answered answered;
};
