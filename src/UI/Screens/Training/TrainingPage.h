// What the hero works on: attributes, skills, condition.
#pragma once

#include "UI/Screens/Page.h"

class TrainingPage : public Page {
public:
    std::string_view Name() const override { return "training"; }
    void Fill(Element& page) override;
};
