#include "UI/Kit/MenuCareerPreview.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/Plural.h"
#include "Data/PositionDef.h"
#include "Platform/Json.h"
#include "Platform/Text.h"

namespace {

// The few fields of a save that are read; all others are skipped.
struct PreviewPlayer {
    std::string firstName, lastName, positionId;
    int portraitId = 0, shirtNumber = 0, ageYears = 0;
    bool retired = false;
    std::vector<int> attributes;
    RECORD(PreviewPlayer, firstName, lastName, positionId, portraitId, shirtNumber, ageYears,
           retired, attributes)
};
struct PreviewCareer {
    std::string clubId, challengeId;
    int season = 0, week = 0, offseasonWeeksLeft = 0;
    RECORD(PreviewCareer, clubId, challengeId, season, week, offseasonWeeksLeft)
};
struct PreviewData {
    PreviewPlayer player;
    PreviewCareer career;
    RECORD(PreviewData, player, career)
};

int OvrOf(const PreviewPlayer& player, const PositionDef* position) {
    const std::vector<int>& values = player.attributes;
    const bool known =
        position && values.size() >= AttributeCount &&
        std::any_of(values.begin(), values.end(), [](int value) { return value > 0; });
    return known ? position->ComputeOvr(values) : -1;
}

}  // namespace

std::shared_ptr<const MenuCareerPreview> MenuCareerPreview::FromJson(
    std::string_view json, const FindPosition& findPosition) {
    PreviewData data;
    if (!ReadJson(json, data)) return nullptr;
    const PreviewPlayer& player = data.player;
    const PreviewCareer& career = data.career;
    const bool offseason = career.offseasonWeeksLeft > 0;
    if (player.positionId.empty() || career.season <= 0 || (career.week <= 0 && !offseason))
        return nullptr;

    const PositionDef* position = findPosition(player.positionId);
    auto preview = std::make_shared<MenuCareerPreview>();
    preview->playerName = Text::Trim(player.firstName + " " + player.lastName);
    preview->clubId = career.clubId;
    preview->challengeId = career.challengeId;
    preview->portraitId = player.portraitId;
    preview->shirtNumber = player.shirtNumber;
    preview->offseason = offseason;
    preview->retired = player.retired;
    preview->position = position ? position->shortName : "";
    preview->ovr = OvrOf(player, position);
    preview->age = player.ageYears;
    preview->date = SeasonDate::Of(
        offseason ? GameCalendar::OffseasonSaturday(career.season, career.offseasonWeeksLeft)
                  : GameCalendar::Saturday(career.season, career.week));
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
