// A prize that he has won between two seasons' reports is put into his hands: those of a national
// tournament, and the golden ball in autumn.
#pragma once

#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

class AwardNoticePage : public Page {
public:
    std::string_view Name() const override { return "award-notice"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void GoOn();

    size_t shown = 0;  // of the prizes that were won together
};
