#include "UI/Kit/MenuCareerPreview.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/Plural.h"
#include "Data/PositionDef.h"
#include "Platform/Text.h"
#include "Save/SlotFiles.h"

static int OvrOf(const std::vector<int>& values, const PositionDef* position) {
    const bool known =
        position && values.size() >= AttributeCount &&
        std::any_of(values.begin(), values.end(), [](int value) { return value > 0; });
    return known ? position->ComputeOvr(values) : -1;
}

// The day that its own pages show; summaries of older saves know only the week.
static Date DayOf(const SlotSummary& career) {
    if (career.calendarDay > 0) return GameCalendar::FromDay(career.calendarDay);
    return career.offseasonWeeksLeft > 0
               ? GameCalendar::OffseasonSaturday(career.season, career.offseasonWeeksLeft)
               : GameCalendar::Saturday(career.season, career.week);
}

std::shared_ptr<const MenuCareerPreview> MenuCareerPreview::Of(const SlotSummary& career,
                                                               const FindPosition& findPosition) {
    const bool offseason = career.offseasonWeeksLeft > 0;
    if (career.positionId.empty() || career.season <= 0 || (career.week <= 0 && !offseason))
        return nullptr;

    const PositionDef* position = findPosition(career.positionId);
    auto preview = std::make_shared<MenuCareerPreview>();
    preview->lastName =
        career.lastName.empty() ? Text::Surname(career.playerName) : career.lastName;
    std::string_view first = career.playerName;
    first.remove_suffix(std::min(first.size(), preview->lastName.size()));
    preview->firstName = Text::Trim(first);
    preview->clubId = career.clubId;
    preview->challengeId = career.challengeId;
    preview->portraitId = career.portraitId;
    preview->shirtNumber = career.shirtNumber;
    preview->offseason = offseason;
    preview->retired = career.retired;
    preview->position = position ? position->shortName : "";
    preview->ovr = OvrOf(career.attributes, position);
    preview->age = career.age;
    preview->date = SeasonDate::Of(DayOf(career));
    return preview;
}

std::string MenuCareerPreview::Facts() const {
    if (ovr < 0) return position;
    return position + " · " + L::T("OVR") + " " + std::to_string(ovr);
}

std::string MenuCareerPreview::Age() const {
    if (age < 1) return "";
    const GameLanguage language = Localization::Current();
    if (language == GameLanguage::Russian || language == GameLanguage::Ukrainian)
        return Plural::Of(age, "год", "года", "лет");
    return L::F("возраст {0}", age);
}

std::string MenuCareerPreview::Date() const {
    return date.WithYear();
}
