// Packs that the player brings as files: names as `.json`, crests as `.zip`. What comes is read
// whole before it touches anything, and only what its list names is unpacked.
#pragma once

#include <string>
#include <string_view>

namespace PackIntake {

constexpr size_t MaxBytes = 48 << 20;

enum class Result { Names, Crests, NotAPack, Refused };  // refused: by the storage
Result Take(const std::string& fileName, std::string_view bytes);

void RemoveNames(const std::string& fileName);
void RemoveCrests(const std::string& folderName);

}  // namespace PackIntake
