// The fans vote for the player of the match, of the month and of the season. The result stands when
// the poll opens; the hero's own vote changes nothing.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Press/NewsItem.h"

struct Newsroom;
struct PlayerPostFacts;
struct SaveData;
struct SeasonRecord;

namespace SocialPolls {

constexpr int Match = 0, Month = 1, Season = 2;

// ---- New polls; each once ----
void AfterMatch(SaveData& data, const PlayerPostFacts& match);
void NewMonth(SaveData& data, int month, float form);
void EndOfSeason(SaveData& data, const SeasonRecord& season);

void Resolve(SaveData& data);  // those of earlier weeks
void Vote(SocialState& social, size_t poll, int candidate);

std::vector<int> Shares(const std::vector<float>& scores);  // in percent, 100 together
size_t Winner(const SocialPoll& poll);
int Votes(const SocialPoll& poll, int views);  // of those who have seen it
std::string_view Award(int kind);              // its Russian name
std::string ThanksText(const Newsroom& room, const SocialPoll& poll, const std::string& handle);
NewsList FeedItems(const Newsroom& room);

}  // namespace SocialPolls
