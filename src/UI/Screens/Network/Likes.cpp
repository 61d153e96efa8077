#include "UI/Screens/Network/Likes.h"

#include <vector>

#include "Platform/Lists.h"
#include "Platform/Preferences.h"
#include "Platform/Text.h"
#include "Press/NewsItem.h"

namespace {

constexpr std::string_view VideduvorLikesPrefKey = "videduvor.likes";
constexpr char kBetween = '\x1E';

// The oldest go first.
void Trim(std::vector<std::string>& liked) {
    constexpr size_t kMost = 40;
    if (liked.size() > kMost)
        liked.erase(liked.begin(), liked.end() - static_cast<std::ptrdiff_t>(kMost));
}

std::vector<std::string> Read() {
    std::vector<std::string> liked;
    for (std::string& key : Text::Split(Preferences::GetText(VideduvorLikesPrefKey), kBetween))
        if (!key.empty() && !Contains(liked, key)) liked.push_back(std::move(key));
    Trim(liked);
    return liked;
}

}  // namespace

std::string Likes::KeyOf(const NewsItem& post) {
    return post.where + "|" + post.tag + "|" + post.text;
}

bool Likes::Has(const std::string& key) {
    return Contains(Read(), key);
}

bool Likes::Toggle(const std::string& key) {
    std::vector<std::string> liked = Read();
    const bool likes = std::erase(liked, key) == 0;
    if (likes) liked.push_back(key);
    Trim(liked);
    Preferences::SetText(VideduvorLikesPrefKey, Text::Join(liked, std::string(1, kBetween)));
    return likes;
}
