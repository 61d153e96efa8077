// What the main menu shows of a saved career, read from its file without opening it.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "Context/SeasonDate.h"

struct PositionDef;

struct MenuCareerPreview {
    std::string playerName, clubId, challengeId;
    int portraitId = 0, shirtNumber = 0;
    bool offseason = false, retired = false;

    using FindPosition = std::function<const PositionDef*(std::string_view id)>;
    // None when the text is no career that could be shown.
    static std::shared_ptr<const MenuCareerPreview> FromJson(std::string_view json,
                                                             const FindPosition& findPosition);

    std::string Facts() const;  // "ST · OVR 71"
    std::string Age() const;
    std::string Date() const;

private:
    std::string position;
    int ovr = -1, age = -1;
    SeasonDate date;
};
