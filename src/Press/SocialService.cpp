#include "Press/SocialService.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Press/HeroPostTexts.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"

namespace SocialService {

void EnsureSeeded(const Newsroom& room) {
    PlayerState& hero = room.data.player;
    SocialState& social = hero.social;
    if (social.seeded) return;
    const CareerState& career = room.data.career;
    const CountryDef* country = room.world.CountryOfClub(career.clubId);
    const std::string countryId = country ? country->id : career.countryId;
    if (!countryId.empty()) Subscribe(social, SocialAccounts::Outlet(countryId));
    social.followers = std::max(social.followers, BaseFollowers(hero.reputation));
    social.handle = Handle(hero.firstName, hero.lastName);
    social.seeded = social.recounted = true;
}

void Inherit(int fatherFollowers, SocialState& son) {
    son.followers = std::max(son.followers, fatherFollowers / 10);
}

void OnMove(const Newsroom& room, const std::string& clubId) {
    if (const CountryDef* country = room.world.CountryOfClub(clubId))
        Subscribe(room.data.player.social, SocialAccounts::Outlet(country->id));
}

// ---- Whom he follows ----

bool Subscribe(SocialState& social, const std::string& key) {
    if (key.empty() || IsSubscribed(social, key) ||
        social.subscriptions.size() >= SocialLimits::MaxSubscriptions)
        return false;
    social.subscriptions.push_back(key);
    return true;
}

void Unsubscribe(SocialState& social, const std::string& key) {
    std::erase(social.subscriptions, key);
}

bool IsSubscribed(const SocialState& social, std::string_view key) {
    return Contains(social.subscriptions, key);
}

// ---- Who follows him ----

int BaseFollowers(int reputation) {
    struct Anchor {
        int reputation;
        double followers;
    };
    constexpr Anchor kAnchors[] = {{0, 200},    {300, 20e3},  {700, 1e6},
                                   {1000, 5e6}, {1250, 25e6}, {1500, 50e6}};
    const int known = std::clamp(reputation, 0, std::end(kAnchors)[-1].reputation);
    const Anchor* to = kAnchors + 1;
    while (to->reputation < known)
        ++to;
    const Anchor& from = to[-1];
    const double share =
        static_cast<double>(known - from.reputation) / (to->reputation - from.reputation);
    const double low = std::log10(from.followers), high = std::log10(to->followers);
    return RoundToInt(std::pow(10.0, low + share * (high - low)));
}

void AddFollowersShare(PlayerState& hero, double share, int least) {
    SocialState& social = hero.social;
    const int64_t followers = std::max(0, social.followers);
    // Beyond what his name stands for hardly anybody is left to be won.
    const double beyond =
        std::max(1.0, static_cast<double>(followers) / BaseFollowers(hero.reputation));
    const int64_t gain = RoundToInt64(static_cast<double>(followers) * share / std::pow(beyond, 3));
    social.followers = static_cast<int>(
        std::min<int64_t>(MaxFollowers, followers + std::max<int64_t>(least, gain)));
}

void WeeklyGrowth(SaveData& data) {
    SocialState& social = data.player.social;
    const int before = social.followers;
    social.followers = std::max(before, BaseFollowers(data.player.reputation));
    for (const int milestone : {10'000, 100'000, 1'000'000, 10'000'000})
        if (before < milestone && milestone <= social.followers)
            AddPost(social, {.kind = HeroPostKind::Milestone,
                             .season = data.career.season,
                             .week = data.career.weeksLived + 1,  // when it is read
                             .a = milestone});
}

// ---- What he has published ----

bool IsKeyPost(const HeroPost& post) {
    using enum HeroPostKind;
    constexpr HeroPostKind kKeys[] = {Trophy,      Award,    Transfer,   FirstCap,
                                      Milestone,   Captain,  Record,     ClubApps,
                                      CareerGoals, Farewell, Retirement, NationalFarewell};
    // The fans vote every week: soon nothing else would be remembered.
    return Contains(kKeys, post.kind) && !HeroPostTexts::IsFansVote(post);
}

static void Trim(StableList<HeroPost>& posts, bool key, int most) {
    const auto ofKind = [key](const HeroPost& post) { return IsKeyPost(post) == key; };
    int left = static_cast<int>(std::count_if(posts.begin(), posts.end(), ofKind)) - most;
    posts.RemoveIf([&](const HeroPost& post) { return left > 0 && ofKind(post) && left-- > 0; });
}

void AddPost(SocialState& social, HeroPost post) {
    social.posts.push_back(std::move(post));
    Trim(social.posts, false, SocialLimits::MaxPosts);
    Trim(social.posts, true, SocialLimits::MaxKeyPosts);
}

// ---- His name there ----

std::string Handle(std::string_view firstName, std::string_view lastName) {
    constexpr size_t kLongest = 20;
    std::string handle = "@";
    for (std::string_view name : {firstName, lastName})
        while (!name.empty())
            for (const char c : Text::LatinOf(Text::Lower(Text::TakeCharacter(name))).value_or(""))
                if (std::isalnum(static_cast<unsigned char>(c))) handle += c;
    if (handle.size() == 1) handle += "player";
    return handle.substr(0, kLongest);
}

std::string SocialHandle(std::string_view nick) {
    return nick.empty() || nick.starts_with('@') ? std::string(nick) : "@" + std::string(nick);
}

}  // namespace SocialService
