// The end of a challenge, and the warning before it.
#pragma once

#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

struct ChallengeDef;

// It is met, and he may play on; or it is not, and his career ends.
class ChallengeOutcome : public Page {
public:
    std::string_view Name() const override { return "challenge-outcome"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void FillDone(Element& page, const ChallengeDef& challenge);
    void FillFailed(Element& page, const ChallengeDef& challenge);
};

// His last season for it has begun, or the one before. It comes back until he has read it.
class ChallengeWarning : public Page {
public:
    static void OpenIfDue(CareerScreen& screen);

    std::string_view Name() const override { return "challenge-warning"; }
    void Fill(Element& sheet) override;
    bool StepBack() override;
    bool IsSheet() const override { return true; }
};
