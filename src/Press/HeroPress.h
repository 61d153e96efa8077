// The papers on the hero's own football: his last match, the team of the week, what a pundit
// thinks, and the great match that comes.
#pragma once

#include <optional>
#include <string>

#include "Press/NewsItem.h"

struct HeroPressState;
struct Newsroom;
struct PlayerPostFacts;

enum class PressVerdict { None, Brilliant, Strong, Poor };
enum class ExpertTake { None, NationalCall, Outgrown, Slump };

namespace HeroPress {

// ---- What is noted ----
void OnLeagueMatch(const Newsroom& room, float rating, int minutes, int round);
void WeeklyExpert(const Newsroom& room);  // once in three weeks at most

PressVerdict VerdictOf(float rating, int minutes);
int EndingOf(const PlayerPostFacts& match);  // above 0 when it was won
ExpertTake TakeOf(const Newsroom& room);

// ---- What is read; nothing when there is nothing to say ----
using News = std::optional<NewsItem>;
News MatchNews(const Newsroom& room, const PlayerPostFacts& match);
News FriendlyNews(const Newsroom& room, float rating, const std::string& opponentId);
News TeamOfWeekNews(const Newsroom& room);
News ExpertNews(const Newsroom& room);
struct NextGame {
    std::string opponentId;
    bool derby = false, isFinal = false, continental = false, league = false;
};
News PreviewNews(const Newsroom& room, const NextGame& game);

}  // namespace HeroPress
