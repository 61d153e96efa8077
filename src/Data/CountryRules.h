// How the competitions of a country are played, as its file says. Each service that plays them
// keeps its name here.
#pragma once

#include <vector>

#include "Platform/Record.h"

enum class PlayoffFormat {
    None,
    FourClub,       // four clubs of the lower division play for the last place upwards
    CrossDivision,  // a club of the upper division defends its place
};
ENUM_NAMES(PlayoffFormat, None, FourClub, CrossDivision)

namespace PlayoffService {

// How the play-off for the top division is drawn where a country has its own way.
enum class Bracket {
    Classic,
    SpainTwoLegFinal,  // FourClub with a final over two legs
    ItalySix,          // FourClub with two more clubs; the best goes up alone when far ahead
    FranceChain,       // CrossDivision against the best of three clubs
};
ENUM_NAMES(Bracket, Classic, SpainTwoLegFinal, ItalySix, FranceChain)

// With any other format a bracket of its own is left unused.
constexpr PlayoffFormat FormatOf(Bracket own) {
    return own == Bracket::FranceChain ? PlayoffFormat::CrossDivision : PlayoffFormat::FourClub;
}

}  // namespace PlayoffService

namespace LeagueService {

// What comes after points in a table.
enum class TieRule {
    GoalDifference,          // goal difference, goals scored
    HeadToHead,              // the same, then the matches of the clubs that are level
    Wins,                    // wins, goal difference, goals scored
    GoalsScored,             // goals scored, goal difference, wins
    GoalDifferenceThenWins,  // goal difference, wins, goals scored
};
ENUM_NAMES(TieRule, GoalDifference, HeadToHead, Wins, GoalsScored, GoalDifferenceThenWins)

}  // namespace LeagueService

namespace SuperCupService {

// What the super cup of a country is.
struct Format {
    bool exists = true;
    bool four = false;       // two semi-finals and a final
    bool extraTime = false;  // before penalties
    int month = 0, day = 0;  // of the first round; 0 for no fixed date
    RECORD(Format, exists, four, extraTime, month, day)
};

}  // namespace SuperCupService

namespace CountryCalendar {

// A day of the season without a year; month 0 is no date.
struct DateSpec {
    int month = 0;
    int day = 0;
    RECORD(DateSpec, month, day)

    bool IsSet() const { return month > 0; }
};

// When the domestic cups are played, and when the league rests or plays in a holiday week.
struct Profile {
    DateSpec cupStart;
    std::vector<DateSpec> cupFromEnd;  // the final first
    DateSpec leagueCupStart;
    std::vector<DateSpec> leagueCupFromEnd;  // empty: the league cup keeps the national cup's dates
    DateSpec breakStart, breakEnd;
    std::vector<DateSpec> holidayMidweeks;
    RECORD(Profile, cupStart, cupFromEnd, leagueCupStart, leagueCupFromEnd, breakStart, breakEnd,
           holidayMidweeks)

    bool HasBreak() const { return breakStart.IsSet() && breakEnd.IsSet(); }
};

}  // namespace CountryCalendar
