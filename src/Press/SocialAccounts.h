// Who writes in the network. An account is a key: "outlet:eng", "club:london1", "player:Ada Moss".
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Random.h"

struct NewsItem;
struct Newsroom;
struct SaveData;

namespace SocialAccounts {

constexpr std::string_view Bramvik = "bramvik";  // the transfer journalist
constexpr std::string_view Hero = "hero";
constexpr std::string_view World = "outlet:world";

std::string Outlet(std::string_view countryId);  // without a country the world's
std::string Club(std::string_view clubId);
std::string Player(std::string_view name);
std::string Star(std::string_view name);

bool IsOutlet(std::string_view key);
bool IsClub(std::string_view key);
bool IsPlayer(std::string_view key);  // stars, too
// Empty for a key of another kind.
std::string_view CountryOf(std::string_view key);
std::string_view ClubOf(std::string_view key);
std::string_view PlayerName(std::string_view key);

std::string Name(std::string_view key, const Newsroom& room);
bool Verified(std::string_view key, const SaveData& data);
std::vector<std::string> Directory();  // of the press

// The press of the country in which the hero plays.
std::string OwnOutlet(const Newsroom& room);

// ---- Items ----
// Gives an author to those from a place on that have none.
void Stamp(std::vector<NewsItem>& items, size_t from, std::string_view key);
// Authors, weights and seeds of a finished list. In a week the same list gets the same seeds.
void AssignAuthors(std::vector<NewsItem>& items, const SaveData& data);
float Weight(const NewsItem& item);

// ---- Chance ----
// Whatever the network rolls comes out the same each time it is looked at.
uint32_t Seed(int week, std::string_view author, int ordinal, int number);
Random Chance(uint32_t seed);

}  // namespace SocialAccounts
