// The hero's past in the papers: what became of his old clubs, team-mates and rivals, what he wrote
// a year ago, which awards he is in the race for, and who wants him now.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Platform/Date.h"
#include "Press/NewsItem.h"

struct AwardCandidate;
struct CareerState;
struct Newsroom;
struct PersonMemory;

namespace HeroPast {

// ---- His old clubs ----
std::vector<std::string> FormerClubs(const CareerState& career, size_t most);  // the newest first
std::string MeetingFact(const Newsroom& room, const std::string& opponentId);  // empty for few
// For his country: he is no former team-mate.
bool PlaysBesideHim(const Newsroom& room, const PersonMemory& person);

// How they stand as a season closes, and what became of them once the leagues have turned.
struct Before {
    std::string clubId, leagueId;
    bool champion = false, euro = false;
};
std::vector<Before> CaptureFormer(const Newsroom& room);
void SeasonFates(const Newsroom& room, const std::vector<Before>& before);

// ---- A week ----
void WeeklyYearAgo(const Newsroom& room);
void WeeklyRumour(const Newsroom& room);
void WeeklyConfirm(const Newsroom& room);  // a rumoured club has made an offer
bool IsRaceDay(Date day);
// The race for the player of the month, as it stands.
void WeeklyRace(const Newsroom& room, int month, const std::vector<AwardCandidate>& race);

// ---- What is read; nothing when there is nothing to say ----
using News = std::optional<NewsItem>;
News ShortlistNews(const Newsroom& room, int today);
News ConfirmNews(const Newsroom& room);
News RumourNews(const Newsroom& room);
News RaceNews(const Newsroom& room);
NewsList FateNews(const Newsroom& room);
NewsList FormerMoves(const Newsroom& room, int day);  // transfers of people whom he knows
News YearAgoNews(const Newsroom& room);

}  // namespace HeroPast
