// The network's page of a week: the news, the posts of everybody whom the hero follows, his own,
// and what fans, critics and brands have to say; the loudest first.
#pragma once

#include <string>
#include <vector>

#include "Press/NewsItem.h"
#include "Press/SocialTrends.h"

struct Newsroom;
struct PlayerPostFacts;

struct SocialFeedView {
    std::string headline;         // the one that the hub tells
    NewsList forYou, subscribed;  // at most 60 each
    std::vector<std::string> trends;
    std::vector<SocialTrend> topics;
};

namespace SocialFeedBuilder {

SocialFeedView Build(const Newsroom& room, NewsList weekNews, const PlayerPostFacts* lastMatch);

}  // namespace SocialFeedBuilder
