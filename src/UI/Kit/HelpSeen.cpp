#include "UI/Kit/HelpSeen.h"

#include "Platform/Lists.h"
#include "Platform/Preferences.h"
#include "Platform/Text.h"

namespace {

constexpr std::string_view Key = "Corvane.Help.Seen";

std::vector<std::string> Read() {
    std::vector<std::string> ids = Text::Split(Preferences::GetText(Key), '|');
    std::erase(ids, "");
    return ids;
}

}  // namespace

bool HelpSeen::IsSeen(std::string_view id) {
    const std::vector<std::string> ids = Read();
    return Contains(ids, id);
}

void HelpSeen::MarkSeen(std::string_view id) {
    if (id.empty() || IsSeen(id)) return;
    std::vector<std::string> ids = Read();
    ids.emplace_back(id);
    Preferences::SetText(Key, Text::Join(ids, "|"));
}

void HelpSeen::ResetAll() {
    Preferences::Delete(Key);
}
