// The cards behind the "?" of pages: what a page is for and which rules hold there.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct BalanceConfig;

struct HelpTopic {
    std::string id, title;
    std::vector<std::string> items;
};

namespace HelpTopics {

std::vector<std::string_view> Ids();  // in the order of the index
// In the language of the game; none for an id that is no topic.
std::optional<HelpTopic> Get(std::string_view id, const BalanceConfig& balance);

}  // namespace HelpTopics
