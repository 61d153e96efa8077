#include "Press/SocialProfile.h"

#include <algorithm>

#include "Platform/Lists.h"
#include "Press/SocialService.h"
#include "Records/SaveData.h"

namespace SocialProfile {

SocialHighlight Of(HeroPostKind kind) {
    using enum HeroPostKind;
    switch (kind) {
        case Brace:
        case DecisiveGoal:
        case HatTrick:
        case DerbyGoal:
        case FirstClubGoal:
        case CareerGoals:
            return SocialHighlight::Goals;
        case Trophy:
            return SocialHighlight::Trophies;
        case Award:
        case Milestone:
        case Captain:
        case Record:
        case ClubApps:
        case Retirement:
            return SocialHighlight::Awards;
        case Transfer:
        case Loan:
        case Renewal:
        case Farewell:
            return SocialHighlight::Transfers;
        case FirstCap:
        case NationalGoal:
            return SocialHighlight::National;
        default:
            return SocialHighlight::All;
    }
}

// Followers stay when his name fades.
static void FillSeasons(const SaveData& data, SocialProfileData& profile) {
    constexpr size_t kShown = 10;
    const auto& history = data.career.history;
    int most = 0;
    for (size_t i = 0; i < history.size(); ++i) {
        most = std::max(most, SocialService::BaseFollowers(history[i].reputation));
        if (i + kShown <= history.size()) continue;
        profile.seasons.push_back(history[i].season);
        profile.seasonFollowers.push_back(most);
    }
    profile.seasons.push_back(data.career.season);
    profile.seasonFollowers.push_back(data.player.social.followers);
}

SocialProfileData Build(const SaveData& data, const std::function<int(size_t)>& likes) {
    using enum SocialHighlight;
    const SocialState& social = data.player.social;
    SocialProfileData profile;
    profile.posts = static_cast<int>(social.posts.size());
    profile.followers = social.followers;
    profile.following = static_cast<int>(social.subscriptions.size());
    std::vector<SocialHighlight> seen;
    for (size_t i = 0; i < social.posts.size(); ++i) {
        seen.push_back(Of(social.posts[i].kind));
        const int liked = likes(i);
        profile.totalLikes += liked;
        if (profile.pinned >= 0 && liked < profile.pinnedLikes) continue;
        profile.pinned = static_cast<int>(i);
        profile.pinnedLikes = liked;
    }
    for (const SocialHighlight highlight : {Trophies, Goals, National, Transfers, Awards})
        if (Contains(seen, highlight)) profile.highlights.push_back(highlight);
    FillSeasons(data, profile);
    return profile;
}

std::vector<size_t> Filter(const SocialState& social, SocialHighlight highlight) {
    std::vector<size_t> places;
    for (size_t i = social.posts.size(); i-- > 0;)
        if (highlight == SocialHighlight::All || Of(social.posts[i].kind) == highlight)
            places.push_back(i);
    return places;
}

}  // namespace SocialProfile
