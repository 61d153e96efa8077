// Why the coach prefers the hero or his rival: both men, the gap between them, and what makes it
// up.
#pragma once

#include <string>

#include "UI/Screens/Page.h"

namespace DuelGap {

std::string Signed(float gap);  // "+2,4", "−0,8", "0"

// The hero's lead over his rival, as hub and sheet tell it.
struct Duel {
    float own = 0, rival = 0, total = 0;
};
Duel Of(const Career& career);

}  // namespace DuelGap

class DuelSheet : public Page {
public:
    std::string_view Name() const override { return "duel"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
};
