#include "Press/SocialFeedBuilder.h"

#include <algorithm>
#include <iterator>

#include "Press/HeroPostService.h"
#include "Press/NewsService.h"
#include "Press/Newsroom.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialAds.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialPolls.h"
#include "Press/SocialService.h"
#include "Press/SocialStorms.h"

namespace SocialFeedBuilder {

namespace {

void Append(NewsList& items, NewsList more) {
    std::move(more.begin(), more.end(), std::back_inserter(items));
}

NewsList HeroPostsOfWeek(const Newsroom& room) {
    NewsList posts;
    const auto& all = room.data.player.social.posts;
    for (size_t i = 0; i < all.size(); ++i)
        if (all[i].week == room.data.career.weeksLived)
            posts.push_back(HeroPostService::AsNews(room, i));
    return posts;
}

}  // namespace

SocialFeedView Build(const Newsroom& room, NewsList items, const PlayerPostFacts* lastMatch) {
    constexpr size_t kMostTrends = 3, kMostTopics = 5;
    SocialFeedView view;
    Append(items, NewsService::Subscribed(room, items));
    Append(items, HeroPostsOfWeek(room));
    Append(items, PlayerPosts::Build(room, items, lastMatch));
    Append(items, SocialPolls::FeedItems(room));
    Append(items, SocialStorms::FeedItems(room));
    Append(items, SocialAds::FeedItems(room));
    SocialAccounts::AssignAuthors(items, room.data);
    std::stable_sort(items.begin(), items.end(),
                     [](const NewsItem& a, const NewsItem& b) { return a.weight > b.weight; });

    // When he adds a post, fans keep to their words under the others: it has the place of one that
    // stands far below.
    int place = 0, below = 10;
    for (NewsItem& item : items) {
        const bool isHis = item.followed || item.author == SocialAccounts::Hero;
        item.place = isHis ? place + below++ : place++;
        const bool followed = item.author == SocialAccounts::Hero ||
                              SocialService::IsSubscribed(room.data.player.social, item.author);
        if (followed && view.subscribed.size() < SocialLimits::MaxWeekPosts)
            view.subscribed.push_back(item);
        if (view.forYou.size() < SocialLimits::MaxWeekPosts) view.forYou.push_back(std::move(item));
    }
    view.trends = SocialTrends::Trends(view.forYou, room.world, kMostTrends);
    view.topics = SocialTrends::Build(
        view.forYou, room.world,
        [&](const NewsItem& item) { return SocialMetrics::For(item, room).likes; }, kMostTopics);
    return view;
}

}  // namespace SocialFeedBuilder
