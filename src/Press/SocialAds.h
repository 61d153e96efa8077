// Posts for the brands that pay the hero. A brand asks by message; the post brings one more weekly
// fee, and costs the trust of fans who can't stand the brand.
#pragma once

#include <cstdint>
#include <functional>

#include "Press/NewsItem.h"

struct Newsroom;
struct SaveData;

namespace SocialAds {

void Weekly(const Newsroom& room);  // a brand may ask

int64_t Gross(const Newsroom& room, const SocialMessage& message);  // before deductions
bool CanPublish(const Newsroom& room, const SocialMessage& message);
// False when it can't be published. The function turns the fee into what the hero is left with.
bool Publish(const Newsroom& room, SocialMessage& message,
             const std::function<int64_t(int64_t gross)>& net);

int PublishedThisWeek(const SaveData& data);
NewsList FeedItems(const Newsroom& room);

}  // namespace SocialAds
