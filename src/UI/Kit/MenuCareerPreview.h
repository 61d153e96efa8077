// What the main menu shows of a saved career, from the summary beside its file.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "Context/SeasonDate.h"

struct PositionDef;
struct SlotSummary;

struct MenuCareerPreview {
    std::string firstName, lastName, clubId, challengeId;
    int portraitId = 0, shirtNumber = 0;
    bool offseason = false, retired = false;

    using FindPosition = std::function<const PositionDef*(std::string_view id)>;
    // None when there is no career that could be shown.
    static std::shared_ptr<const MenuCareerPreview> Of(const SlotSummary& career,
                                                       const FindPosition& findPosition);

    std::string Facts() const;  // "ST · OVR 71"
    std::string Age() const;
    std::string Date() const;

private:
    std::string position;
    int ovr = -1, age = -1;
    SeasonDate date;
};
