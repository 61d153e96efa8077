#include "Press/SocialAccounts.h"

#include <map>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"
#include "World/TransferPress.h"

namespace SocialAccounts {

namespace {

constexpr std::string_view kOutlet = "outlet:", kClub = "club:", kPlayer = "player:",
                           kStar = "star:";

std::string Join(std::string_view prefix, std::string_view rest) {
    return std::string(prefix).append(rest);
}

std::string_view After(std::string_view key, std::string_view prefix) {
    return key.starts_with(prefix) ? key.substr(prefix.size()) : std::string_view();
}

}  // namespace

// ---- Keys ----

std::string Outlet(std::string_view countryId) {
    return countryId.empty() ? std::string(World) : Join(kOutlet, countryId);
}
std::string Club(std::string_view clubId) {
    return Join(kClub, clubId);
}
std::string Player(std::string_view name) {
    return Join(kPlayer, name);
}
std::string Star(std::string_view name) {
    return Join(kStar, name);
}

bool IsOutlet(std::string_view key) {
    return key.starts_with(kOutlet);
}
bool IsClub(std::string_view key) {
    return key.starts_with(kClub);
}
bool IsPlayer(std::string_view key) {
    return key.starts_with(kPlayer) || key.starts_with(kStar);
}

std::string_view CountryOf(std::string_view key) {
    return key == World ? std::string_view() : After(key, kOutlet);
}
std::string_view ClubOf(std::string_view key) {
    return After(key, kClub);
}
std::string_view PlayerName(std::string_view key) {
    return After(key, key.starts_with(kStar) ? kStar : kPlayer);
}

std::string Name(std::string_view key, const Newsroom& room) {
    if (key == Bramvik) return L::T("Дарио Брамвик");
    if (key == Hero) return room.data.player.FullName();
    if (IsClub(key)) return room.world.ClubName(std::string(ClubOf(key)));
    if (IsPlayer(key)) return std::string(PlayerName(key));
    return std::string(TransferPress::OutletOf(CountryOf(key)));
}

bool Verified(std::string_view key, const SaveData& data) {
    constexpr int kKnown = 500;
    if (key == Hero) return data.player.reputation >= kKnown;
    return key == Bramvik || IsOutlet(key) || key.starts_with(kStar);
}

std::vector<std::string> Directory() {
    std::vector<std::string> keys;
    for (const std::string_view country : TransferPress::OutletCountries())
        keys.push_back(Outlet(country));
    keys.emplace_back(World);
    return keys;
}

std::string OwnOutlet(const Newsroom& room) {
    const CareerState& career = room.data.career;
    const CountryDef* country = room.world.CountryOfClub(career.clubId);
    return Outlet(country ? country->id : career.countryId);
}

// ---- Items ----

void Stamp(std::vector<NewsItem>& items, size_t from, std::string_view key) {
    for (size_t i = from; i < items.size(); ++i)
        if (items[i].author.empty()) items[i].author = key;
}

void AssignAuthors(std::vector<NewsItem>& items, const SaveData& data) {
    const int week = data.career.weeksLived;
    std::map<std::string, int> written;  // items by author
    for (NewsItem& item : items) {
        if (item.heroPost >= 0) continue;  // it keeps what it was published with
        if (item.weight <= 0) item.weight = Weight(item);
        if (item.ownMatch) {
            item.seed = Seed(week, "match", 0, 0);
            continue;
        }
        if (item.author.empty()) item.author = World;
        const int ordinal = written[item.author]++;
        // By its seed his answer to a footballer is found again.
        if (item.playerPost != PlayerPostKind::None && item.seed != 0) continue;
        item.seed = Seed(week, item.author, ordinal, item.playerId);
    }
}

float Weight(const NewsItem& item) {
    constexpr float kByScope[] = {1.0f, 0.7f, 0.5f, 0.35f};
    const float base = kByScope[static_cast<size_t>(item.scope)];
    constexpr NewsKind kLoud[] = {NewsKind::Transfer, NewsKind::DealDone, NewsKind::Record,
                                  NewsKind::GoldenBall};
    if (Contains(kLoud, item.kind)) return base * 1.5f;
    return item.kind == NewsKind::Column ? base * 1.2f : base;
}

// ---- Chance ----

uint32_t Seed(int week, std::string_view author, int ordinal, int number) {
    constexpr uint32_t kPrime = 16777619u;
    uint32_t hash = (static_cast<uint32_t>(week) ^ Hash::kFnvStart) * kPrime;
    hash = Hash::Fnv1a(author, hash);
    hash = (hash ^ static_cast<uint32_t>(ordinal)) * kPrime;
    return (hash ^ static_cast<uint32_t>(number)) * kPrime;
}

Random Chance(uint32_t seed) {
    return Random(static_cast<int32_t>(seed & 0x7FFFFFFFu));
}

}  // namespace SocialAccounts
