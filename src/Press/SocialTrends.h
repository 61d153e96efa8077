// What everybody talks about: the topics of a feed, from its loudest posts.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Press/NewsItem.h"

struct WorldContext;

enum class SocialTrendKind { Player, Club, Hero };

struct SocialTrend {
    SocialTrendKind kind = SocialTrendKind::Player;
    std::string label;  // the name of the player or the club
    int playerId = 0;
    std::string clubId;  // the club, or the player's
    int publications = 0;
    std::vector<NewsItem> posts;
};

namespace SocialTrends {

using Likes = std::function<int(const NewsItem&)>;
std::vector<SocialTrend> Build(const NewsList& feed, const WorldContext& world, const Likes& likes,
                               size_t most);
// The names in a feed, in its order.
std::vector<std::string> Trends(const NewsList& feed, const WorldContext& world, size_t most);

}  // namespace SocialTrends
