// Opens saves of every version: rewrites what older ones kept differently, and repairs the career
// that comes out of it.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "Records/SaveData.h"

namespace SaveMigrator {

// The career in a save's text, as one of the current version; none when the text cannot be read,
// with the reason.
std::unique_ptr<SaveData> Migrate(std::string_view json, std::string& failure);

// Makes absent again what a save can only write as a record of defaults.
void RestoreAbsent(SaveData& data);

// Family relations were once frozen until a season, now until a day.
void FreezeToDays(RelationsState& relations);
// The day after the last round of the season before; -1 for none.
int SeasonToDay(int season);

}  // namespace SaveMigrator
