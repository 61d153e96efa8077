#include "UI/Screens/Shell/SavedCareers.h"

#include <fmt/format.h>

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/Content.h"
#include "Platform/Clock.h"
#include "Platform/Text.h"
#include "Save/CloudSync.h"

CareerShelf SavedCareers::All(SaveService& saves, const Content& content) {
    const WorldContext world{&content.world, nullptr};
    const auto findPosition = [&](std::string_view id) { return content.FindPosition(id); };
    CareerShelf shelf;
    for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
        SavedCareer& career = shelf[static_cast<size_t>(slot - 1)];
        career.info =
            saves.Describe(slot, [&](const std::string& id) { return world.ClubName(id); });
        if (career.info.used && !career.info.damaged)
            career.preview = MenuCareerPreview::Of(career.info.summary, findPosition);
    }
    return shelf;
}

const SavedCareer* SavedCareers::Latest(const CareerShelf& shelf) {
    std::vector<SaveService::SlotInfo> slots;
    for (const SavedCareer& career : shelf)
        slots.push_back(career.info);
    const SavedCareer& latest = shelf[static_cast<size_t>(SlotHighlight::Pick(slots) - 1)];
    return latest.preview ? &latest : nullptr;
}

std::string SavedCareers::MomentOf(int64_t unixTime) {
    constexpr int64_t kOtherClocks = 120;  // that run a little ahead
    if (unixTime <= 0 || unixTime > Clock::UnixTime() + kOtherClocks) return {};
    const Clock::LocalTime time = Clock::LocalOf(unixTime);
    return SeasonDate::Of(time.date).Long() + fmt::format(", {:02}:{:02}", time.hour, time.minute);
}

bool SavedCareers::AnyDamaged(const CareerShelf& shelf) {
    return std::any_of(shelf.begin(), shelf.end(),
                       [](const SavedCareer& career) { return career.info.damaged; });
}

std::string SavedCareers::Beside(int slot) {
    std::vector<std::string> careers;
    for (const TravelRecords::KeptCopy& other : TravelRecords::OthersIn(slot))
        careers.push_back(CloudSync::Describe(other.career));
    if (TravelRecords::HasUnreadable(slot)) careers.push_back(L::T("Сохранение повреждено"));
    return Text::Join(careers, ", ");
}
