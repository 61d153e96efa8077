// The hero's account in the network: his name there, whom he follows, who follows him, and what he
// has published.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

struct HeroPost;
struct Newsroom;
struct PlayerState;
struct SaveData;
struct SocialState;

namespace SocialService {

constexpr int MaxFollowers = 500'000'000;

// Opens the account, once in a career.
void EnsureSeeded(const Newsroom& room);
void Inherit(int fatherFollowers, SocialState& son);
// He follows the press of the new country.
void OnMove(const Newsroom& room, const std::string& clubId);

// ---- Whom he follows ----
bool Subscribe(SocialState& social, const std::string& key);  // false when he can't
void Unsubscribe(SocialState& social, const std::string& key);
bool IsSubscribed(const SocialState& social, std::string_view key);

// ---- Who follows him ----
int BaseFollowers(int reputation);  // whom his name alone brings
void AddFollowersShare(PlayerState& hero, double share, int least);
void WeeklyGrowth(SaveData& data);

// ---- What he has published ----
bool IsKeyPost(const HeroPost& post);  // remembered for longer
void AddPost(SocialState& social, HeroPost post);

std::string Handle(std::string_view firstName, std::string_view lastName);  // "@adamoss"
std::string SocialHandle(std::string_view nick);  // "@nick"; empty for nobody

}  // namespace SocialService
