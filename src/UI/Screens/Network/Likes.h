// The posts that the player likes. They are his, not the hero's: every career shows them.
#pragma once

#include <string>

struct NewsItem;

namespace Likes {

std::string KeyOf(const NewsItem& post);
bool Has(const std::string& key);
bool Toggle(const std::string& key);  // whether he likes it now

}  // namespace Likes
