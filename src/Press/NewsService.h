// The week's news for the hero: his club, the next opponent, his league and country, transfers,
// tournaments, and what happens elsewhere. It is made anew whenever somebody looks, from the
// records as they are; only a glance at the table is kept, to tell who has moved, and of invented
// rumours those that were printed.
#pragma once

#include <string>

#include "Press/NewsItem.h"

struct Fixture;
struct LeagueState;
struct Newsroom;
struct SaveData;
struct WorldContext;

namespace NewsService {

// At most 24. The opponent is that of the next club match, if there is one.
NewsList Build(const Newsroom& room, const std::string& opponentId);
// Before a week's matches: how the hero's table stands.
void Capture(SaveData& data, const WorldContext& world);
// Before the leagues turn: how the season ended for his club.
void RememberLastRound(const Newsroom& room);

// Posts of the clubs and papers that the hero follows; none says again what is said already.
NewsList Subscribed(const Newsroom& room, const NewsList& already);

std::string ResultLine(const WorldContext& world, const Fixture& fixture,
                       const std::string& subjectId);
// By which two see that they tell the same match, whoever of its sides they begin with. Two clubs
// may meet twice in a week.
std::string MatchKey(const Fixture& fixture);
bool AnyGames(const LeagueState& division);
std::string WeekdayDate(int day);  // "СБ 07.11"

}  // namespace NewsService
