// Careers with a task, for the menu: what each asks for, and the medals that are won.
#pragma once

#include "UI/Screens/Page.h"

struct ChallengeDef;
struct GlobalAchievementBook;

class ChallengesPage : public Page {
public:
    std::string_view Name() const override { return "challenges"; }
    void Fill(Element& page) override;

private:
    void AddCard(Element& list, const ChallengeDef& challenge, const GlobalAchievementBook& book);
};
