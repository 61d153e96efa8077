#include "Press/SocialTrends.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "Context/WorldContext.h"
#include "Platform/Lists.h"
#include "Press/SocialAccounts.h"

namespace SocialTrends {

namespace {

constexpr size_t kHeroTop = 5;  // his own posts are a topic only at the top of the feed
constexpr int kLeastPublications = 1000, kLikesPerPublication = 15;

std::string ClubLabel(const NewsItem& item, const WorldContext& world) {
    return world.ClubName(std::string(SocialAccounts::ClubOf(item.author)));
}

std::optional<SocialTrend> TopicOf(const NewsItem& item, const WorldContext& world, size_t place) {
    SocialTrend topic;
    topic.kind = SocialTrendKind::Hero;
    if (item.stormPost != StormPost::None) return topic;
    if (item.author == SocialAccounts::Hero)
        return place < kHeroTop ? std::optional(topic) : std::nullopt;
    if (!item.playerName.empty()) {
        topic.kind = SocialTrendKind::Player;
        topic.label = item.playerName;
        topic.playerId = item.playerId;
        topic.clubId = item.playerClubId;
        return topic;
    }
    if (!SocialAccounts::IsClub(item.author)) return std::nullopt;
    topic.kind = SocialTrendKind::Club;
    topic.clubId = SocialAccounts::ClubOf(item.author);
    topic.label = ClubLabel(item, world);
    return topic;
}

bool Same(const SocialTrend& one, const SocialTrend& other) {
    if (one.kind != other.kind || one.kind == SocialTrendKind::Hero) return one.kind == other.kind;
    return one.kind == SocialTrendKind::Club ? one.clubId == other.clubId
                                             : one.label == other.label;
}

bool Matches(const SocialTrend& topic, const NewsItem& item) {
    switch (topic.kind) {
        case SocialTrendKind::Player:
            return !item.playerName.empty() && item.playerName == topic.label;
        case SocialTrendKind::Hero:
            return item.author == SocialAccounts::Hero || item.stormPost != StormPost::None;
        case SocialTrendKind::Club:
            break;
    }
    return SocialAccounts::ClubOf(item.author) == topic.clubId || item.playerClubId == topic.clubId;
}

}  // namespace

std::vector<SocialTrend> Build(const NewsList& feed, const WorldContext& world, const Likes& likes,
                               size_t most) {
    std::vector<SocialTrend> topics;
    for (size_t i = 0; i < feed.size() && topics.size() < most; ++i)
        if (auto topic = TopicOf(feed[i], world, i))
            if (!FirstOf(topics, [&](const SocialTrend& known) { return Same(known, *topic); }))
                topics.push_back(*std::move(topic));
    std::vector<int64_t> liked(topics.size());
    for (const NewsItem& item : feed) {
        int64_t count = -1;  // asked for once, and only when somebody needs it
        for (size_t i = 0; i < topics.size(); ++i) {
            if (!Matches(topics[i], item)) continue;
            topics[i].posts.push_back(item);
            if (count < 0) count = std::max(0, likes(item));
            liked[i] += count;
        }
    }
    for (size_t i = 0; i < topics.size(); ++i)
        topics[i].publications = static_cast<int>(std::clamp<int64_t>(
            liked[i] / kLikesPerPublication, kLeastPublications, std::numeric_limits<int>::max()));
    return topics;
}

std::vector<std::string> Trends(const NewsList& feed, const WorldContext& world, size_t most) {
    std::vector<std::string> labels;
    for (const NewsItem& item : feed) {
        if (labels.size() >= most) break;
        std::string label = item.playerName;
        if (label.empty() && SocialAccounts::IsClub(item.author)) label = ClubLabel(item, world);
        if (!label.empty() && !Contains(labels, label)) labels.push_back(std::move(label));
    }
    return labels;
}

}  // namespace SocialTrends
