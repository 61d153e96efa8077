// Small settings that outlive the game: numbers and texts by key. Every change is on its way to the
// storage when the call returns.
#pragma once

#include <string>
#include <string_view>

namespace Preferences {

int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});
void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);
void Delete(std::string_view key);

void Reload();  // as after a restart

}  // namespace Preferences
