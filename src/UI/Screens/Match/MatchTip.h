// The first match of a career explains itself: a card at the first decision, at the break and at
// the result. Whoever has read one never sees it again.
#pragma once

#include "UI/Screens/Page.h"

class MatchTip : public Page {
public:
    enum Kind { Choice, HalfTime, Result };
    static bool IsSeen(Kind kind);
    explicit MatchTip(Kind kind) : kind(kind) {}

    std::string_view Name() const override { return "match-tip"; }
    void Fill(Element& sheet) override;
    bool StepBack() override;
    bool IsSheet() const override { return true; }

private:
    const Kind kind;
};
