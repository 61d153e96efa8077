// What the last week brought: the match, the money, trust, the national team, and all else.
#pragma once

#include <optional>
#include <string>

#include "UI/Screens/Page.h"

// How the hero's last match of the reported week ended; none when he had none.
struct WeekScore {
    std::string outcome, goals;  // "Победа", "2:1"
};
std::optional<WeekScore> WeekScoreOf(const Career& career);
bool WasSeasonsLast(const Career& career);  // the reported week

class WeekSummary : public Page {
public:
    std::string_view Name() const override { return "week"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
};
