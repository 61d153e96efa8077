#include "Press/SocialMetrics.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Rounding.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"

namespace SocialMetrics {

PostFigures For(const NewsItem& item, const Newsroom& room) {
    if (item.author == SocialAccounts::Hero) return Hero(item, room.data.player.social.followers);
    return Of(item, Loudness(item.author, room));
}

PostFigures Of(const NewsItem& item, float loudness) {
    constexpr float kViews = 30000;  // of an ordinary post by an ordinary account
    Random random = SocialAccounts::Chance(item.seed);
    const auto next = [&random] { return static_cast<float>(random.NextDouble()); };
    const float luck = next() * 0.6f + 0.7f;
    const float loud = std::max(0.2f, loudness), weight = std::max(0.05f, item.weight);
    PostFigures post;
    post.views =
        std::max(12, static_cast<int>(luck * (loud * (loud * (loud * (weight * kViews))))));
    post.likes = static_cast<int>((next() * 0.05f + 0.03f) * static_cast<float>(post.views));
    post.comments = static_cast<int>((next() * 0.004f + 0.002f) * static_cast<float>(post.likes));
    if (post.comments <= 1 && post.views > 1000) post.comments = 2;
    post.comments = std::min(post.comments, post.likes);
    return post;
}

// The more people follow him, the smaller the share of them that answers.
static double LikeRate(double followers) {
    constexpr double kRange = 4.698970004336019;  // from a thousand followers to fifty million
    if (followers <= 1000) return 0.08;
    return 0.08 - 0.065 * std::min(1.0, (std::log10(followers) - 3) / kRange);
}

PostFigures Hero(const NewsItem& item, int followers) {
    Random random = SocialAccounts::Chance(item.seed);
    const double luck = static_cast<float>(random.NextDouble()) * 0.6f + 0.7f;
    const double known = std::max(0, followers);
    const HeroPost post = item.heroRef.value_or(HeroPost{});
    PostFigures figures;
    figures.likes =
        RoundToInt(LikeRate(known) * known * OccasionFactor(post) * FormFactor(post) * luck);
    const double likes = figures.likes;
    figures.views =
        std::max(figures.likes, static_cast<int>((random.NextDouble() * 6 + 10) * likes));
    figures.comments = static_cast<int>((random.NextDouble() * 0.02 + 0.01) * likes);
    return figures;
}

double OccasionFactor(const HeroPost& post) {
    using enum HeroPostKind;
    constexpr double kLoud = 1.4, kQuiet = 0.8;
    switch (post.kind) {
        case Trophy:
        case Award:
        case Transfer:
        case FirstCap:
        case HatTrick:
        case Record:
        case Retirement:
            return kLoud;
        case Injury:
        case FinalLost:
        case Relegated:
            return kQuiet;
        case ClubApps:
            return post.a >= 300 ? kLoud : 1;
        case CareerGoals:
            return post.a >= 100 ? kLoud : 1;
        default:
            return 1;
    }
}

double FormFactor(const HeroPost& post) {
    if (post.form <= 0) return 1;
    return post.form >= 7.0f ? 1.15 : post.form < 6.5f ? 0.85 : 1;
}

float Loudness(std::string_view key, const Newsroom& room) {
    if (key == SocialAccounts::Bramvik) return 1.6f;
    if (key == SocialAccounts::World) return 1.5f;
    if (key == SocialAccounts::Hero)
        return static_cast<float>(
            std::log10(std::max(0, room.data.player.social.followers) + 10.0) / 6);
    if (SocialAccounts::IsClub(key))
        return room.world.Strength(std::string(SocialAccounts::ClubOf(key))) / 60;
    if (SocialAccounts::IsPlayer(key)) return key.starts_with("star:") ? 1.4f : 0.75f;
    const CountryDef* country = room.content.world.FindCountry(SocialAccounts::CountryOf(key));
    return country ? static_cast<float>(country->prestige) * 0.25f + 0.5f : 1.0f;
}

std::string Short(int count) {
    const auto rounded = [](double value) {
        return value < 10 ? std::nearbyint(value * 10) / 10 : std::nearbyint(value);
    };
    if (count < 1000) return L::Num(count, "N0");
    if (count < 1'000'000) return L::F("{0} тыс", rounded(count / 1e3));
    return L::F("{0} млн", rounded(count / 1e6));
}

}  // namespace SocialMetrics
