#include "Press/SocialAds.h"

#include <algorithm>

#include "Core/L.h"
#include "Deals/SponsorService.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialMessages.h"

namespace SocialAds {

namespace {

constexpr int kGapWeeks = 4;
constexpr double kChance = 0.5;
constexpr int kHated = -20;  // what fans say when he signs with such a brand

const SponsorContract* Contract(const PlayerState& player, const std::string& sponsorId) {
    return FirstOf(player.sponsors,
                   [&](const SponsorContract& deal) { return deal.sponsorId == sponsorId; });
}

// What the brand pays the hero in a week; 0 without a deal.
int64_t FeeOf(const Newsroom& room, const std::string& sponsorId) {
    const SponsorContract* deal = Contract(room.data.player, sponsorId);
    const SponsorDef* brand = SponsorService::Find(room.content.sponsors, sponsorId);
    const OriginDef* origin = room.content.FindOrigin(room.data.player.originId);
    return deal && brand ? SponsorService::PlayerWeeklyFee(*brand, *deal, origin) : 0;
}

// As messages keep it: 0 for a brand that nobody minds. A post counts from 1.
int MoodOf(const SponsorDef& brand) {
    return brand.fanTrustOnSign > 0 ? 1 : brand.fanTrustOnSign < 0 ? 2 : 0;
}

bool IsPublished(const SocialMessage& message, int week) {
    return message.kind == SocialMessageKind::Sponsor && message.answer == 0 &&
           message.answerWeek == week;
}

}  // namespace

void Weekly(const Newsroom& room) {
    SocialState& social = room.data.player.social;
    const int now = room.data.career.weeksLived;
    social.messages.RemoveIf([&](const SocialMessage& message) {
        return message.kind == SocialMessageKind::Sponsor && message.answer < 0 &&
               !Contract(room.data.player, message.subject);
    });
    if (room.data.player.sponsors.empty() ||
        (social.adWeek != 0 && now - social.adWeek < kGapWeeks))
        return;
    Random random = SocialAccounts::Chance(SocialAccounts::Seed(now, "ad", 0, 0));
    if (!random.Happens(kChance)) return;
    std::vector<const SponsorDef*> brands;
    for (const SponsorContract& deal : room.data.player.sponsors)
        if (FeeOf(room, deal.sponsorId) > 0)
            brands.push_back(SponsorService::Find(room.content.sponsors, deal.sponsorId));
    if (brands.empty()) return;
    const SponsorDef& brand = *random.OneOf(brands);
    SocialMessage message;
    message.kind = SocialMessageKind::Sponsor;
    message.week = social.adWeek = now;
    message.sender = brand.brandName;
    message.subject = brand.id;
    message.variant = random.Next(1000);
    message.brandCategory = static_cast<int>(brand.category);
    message.brandMood = MoodOf(brand);
    SocialMessages::TakeTurn(room, message);
    social.messages.push_back(std::move(message));
    while (social.messages.size() > SocialLimits::MaxMessages)
        social.messages.erase(0);
}

int64_t Gross(const Newsroom& room, const SocialMessage& message) {
    return message.kind == SocialMessageKind::Sponsor ? FeeOf(room, message.subject) : 0;
}

bool CanPublish(const Newsroom& room, const SocialMessage& message) {
    return message.answer < 0 && Gross(room, message) > 0;
}

bool Publish(const Newsroom& room, SocialMessage& message,
             const std::function<int64_t(int64_t)>& net) {
    if (!CanPublish(room, message)) return false;
    room.data.player.money += net(Gross(room, message));
    message.answer = 0;
    message.answerWeek = room.data.career.weeksLived;
    const SponsorDef* brand = SponsorService::Find(room.content.sponsors, message.subject);
    if (brand->fanTrustOnSign < 0)
        TrustService::Add(room.data.career, {.fans = brand->fanTrustOnSign <= kHated ? -2 : -1},
                          room.content.balance);
    return true;
}

int PublishedThisWeek(const SaveData& data) {
    const auto& messages = data.player.social.messages;
    return static_cast<int>(
        std::count_if(messages.begin(), messages.end(), [&](const SocialMessage& message) {
            return IsPublished(message, data.career.weeksLived);
        }));
}

NewsList FeedItems(const Newsroom& room) {
    constexpr const char* kPools[] = {"ad/Kit", "ad/Drink", "ad/Tech", "ad/Money"};
    NewsList items;
    for (const SocialMessage& message : room.data.player.social.messages) {
        if (!IsPublished(message, room.data.career.weeksLived)) continue;
        NewsItem& item = items.emplace_back();
        item.text =
            L::F(room.Line(kPools[std::clamp(message.brandCategory, 0, 3)], message.variant),
                 message.sender);
        item.author = SocialAccounts::Hero;
        item.scope = NewsScope::Near;
        item.weight = 1.1f;
        item.tag = L::T("РЕКЛАМА");
        item.adPost = static_cast<BrandMood>(std::clamp(message.brandMood, 0, 2) + 1);
    }
    return items;
}

}  // namespace SocialAds
