// After a bad match the press turns on the hero. He may answer once; a good match within three
// weeks silences it.
#pragma once

#include <optional>
#include <string>

#include "Press/NewsItem.h"

struct BalanceConfig;
struct Newsroom;
struct PlayerPostFacts;
struct SaveData;

namespace SocialStorms {

std::optional<StormReason> ReasonOf(const PlayerPostFacts& match);
// Judges the last match, once.
void Weekly(SaveData& data, const PlayerPostFacts& match, const BalanceConfig& config);

const SocialStorm* Current(const SaveData& data);  // of this week, or none
bool CanAnswer(const SaveData& data);
bool Answer(SaveData& data, StormAnswer answer, const BalanceConfig& config);

std::string HeroReplyText(const Newsroom& room, const SocialStorm& storm);  // empty for silence
std::string AnswerLabel(StormAnswer answer);
NewsList FeedItems(const Newsroom& room);

}  // namespace SocialStorms
