// The three slots as the menu shows them.
#pragma once

#include <array>
#include <memory>

#include "Save/SaveService.h"
#include "UI/Kit/MenuCareerPreview.h"

struct Content;

struct SavedCareer {
    SaveService::SlotInfo info;
    std::shared_ptr<const MenuCareerPreview> preview;  // none when there is nothing to play
};

using CareerShelf = std::array<SavedCareer, SaveService::SlotCount>;

namespace SavedCareers {

CareerShelf All(SaveService& saves, const Content& content);
const SavedCareer* Latest(const CareerShelf& shelf);  // or none
// When it was saved; empty when a clock was wrong.
std::string MomentOf(int64_t unixTime);
bool AnyDamaged(const CareerShelf& shelf);
// Careers that have given way to the one in the slot, by name; empty when none has.
std::string Beside(int slot);

}  // namespace SavedCareers
