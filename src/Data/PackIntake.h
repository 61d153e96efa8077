// Packs that the player brings as files: names as `.json`, crests as `.zip`. What comes is read
// whole before it touches anything, and only what its list names is unpacked.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/NamePackService.h"

namespace PackIntake {

constexpr size_t MaxBytes = 48 << 20;

enum class Result { Names, Crests, NotAPack, Refused };  // refused: by the storage
// What a file only repeats of the game's own names is left out: it would stay in one language for
// ever.
Result Take(const std::string& fileName, std::string_view bytes,
            const std::vector<NamePackService::NameEntry>& own = {});

void RemoveNames(const std::string& fileName);
void RemoveCrests(const std::string& folderName);

}  // namespace PackIntake
