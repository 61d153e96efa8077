// Where the hero's experience goes: attributes, and skills for the match.
#pragma once

#include "UI/Screens/Page.h"
#include "UI/Screens/Training/AttributesTab.h"
#include "UI/Screens/Training/SkillsTab.h"

class TrainingPage : public Page {
public:
    std::string_view Name() const override { return "training"; }
    void Fill(Element& page) override;
    void ShowAttributes() { onSkills = false; }

private:
    void Done(const std::string& told) override;
    void AddHead(Element& page, const GymHead& head);

    Element* experience = nullptr;  // the figure in the head
    int shownXp = 0;
    bool onSkills = false;
    AttributesTab attributes;
    SkillsTab skills;
};
