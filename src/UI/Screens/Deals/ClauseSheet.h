// What the club would pay for instead of a bonus, as much as that is worth.
#pragma once

#include <string>
#include <string_view>

#include "UI/Screens/Page.h"

enum class TalkItem;

class ClauseSheet : public Page {
public:
    ClauseSheet(std::string clubId, TalkItem item) : clubId(std::move(clubId)), item(item) {}

    std::string_view Name() const override { return "clause"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    const std::string clubId;
    const TalkItem item;
};
