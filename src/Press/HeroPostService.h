// The hero's own posts. What happens to him is an occasion; of a week's occasions one is offered to
// the player, who publishes it in a tone of his choice, or doesn't.
#pragma once

#include <string>
#include <vector>

#include "Press/HeroPostTexts.h"

struct HeroPost;
struct LifestyleItemDef;
struct MatchResult;
struct NewsItem;
struct Newsroom;
struct PlayerState;
struct SaveData;
struct SeasonRecord;
enum class HeroPostKind;
enum class HeroPostTone;

namespace HeroPostService {

using HeroPostTexts::Tones;
int Rank(HeroPostKind kind);  // the higher one is offered

// ---- What is offered ----
void Offer(SaveData& data, HeroPost candidate);
void Queue(SaveData& data, HeroPost post);  // it waits for a quiet week
void TakeQueued(SaveData& data);
void Expire(SaveData& data);
void Dismiss(SaveData& data);

void Publish(SaveData& data, HeroPostTone tone);
std::string Preview(const Newsroom& room, HeroPostTone tone);
double Growth(const HeroPost& post);  // of his followers, when he publishes it
NewsItem AsNews(const Newsroom& room, size_t index);

// ---- Occasions. Those of a match come before it enters his books. ----
void FromMatch(SaveData& data, const MatchResult& match, bool important,
               const std::string& opponentId);
void FromClubMatch(SaveData& data, const MatchResult& match, bool derby,
                   const std::string& opponentId);
void FromNationalMatch(SaveData& data, const MatchResult& match);
void OnRecovered(SaveData& data);
void FromCups(SaveData& data);
void FromPurchases(SaveData& data, const std::vector<LifestyleItemDef>& pool);
void FromSeason(SaveData& data, const SeasonRecord& season);
void OnJoinClub(SaveData& data, const std::string& clubId);
void OnLeftClub(SaveData& data, const std::string& clubId);
void OnRetire(SaveData& data);
// Older saves keep what he has done for his club, not what he brought to it.
void CountFromBooks(SaveData& data);

}  // namespace HeroPostService
