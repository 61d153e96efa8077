// Why the coach prefers the hero or his rival: both men, the gap between them, and what makes it
// up.
#pragma once

#include <array>
#include <string>

#include "UI/Screens/Page.h"

namespace SquadService {
struct Gap;
}

// The parts of a gap as they are shown: rounded to tenths, and still adding up to its total.
namespace DuelGap {

enum Part {
    Level,
    Form,
    Energy,
    Morale,
    Perks,
    Trust,
    RivalCondition,
    RivalPractice,
    InjuryForm,
    Preseason,
    RivalPreseason,
    PartCount,
};
using Parts = std::array<float, PartCount>;

float Round1(float value);
std::string Signed(float gap);  // "+2,4", "−0,8", "0"
Parts Shown(const SquadService::Gap& gap, float total);
bool IsHidden(int part, const Parts& raw);  // a rare one that plays no part now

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
