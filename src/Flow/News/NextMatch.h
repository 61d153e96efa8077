// What the hub tells about the match that comes: its card, the midweek before it, and how its two
// clubs stand.
#pragma once

#include <optional>
#include <string>
#include <vector>

struct Career;
struct PlayerState;
enum class CupKind;
enum class MidweekAhead;
namespace StandingsService {
enum class Result;
}

// Competition, eyebrow and date are in capitals; all texts are ready to be shown.
struct NextMatch {
    enum class Kind { League, Cup, Continental, Playoff, National, Friendly };

    bool exists = false;  // without a match, the idle title and note say what the week is for
    std::string idleTitle, idleNote;

    Kind kind = Kind::League;
    std::string competition;  // what kind of match it is: "КУБОК"
    std::string eyebrow;      // the name of its competition
    std::string cupId;        // of a cup match
    std::optional<CupKind> cupKind;
    bool isFinal = false;
    std::string when;   // stage and date
    int daysAhead = 0;  // none when it is this week's
    std::string aside;  // what is special about it; often empty
    std::string opponentId;
    bool playerIsHome = false, neutral = false;

    // For his country. Ids are those of countries, places those in its group.
    std::string ownId, ownPlace, opponentPlace;
    std::string knockout;  // its stage; no group stands behind it
    bool nationalStarts = false;
    bool gone = false;  // he is hurt: its day went by, and the week hasn't counted it yet
    bool nationalSuspensionCounts = true;  // not in a friendly

    bool National() const { return kind == Kind::National; }
};

namespace GameFlow {

NextMatch NextClubMatch(Career& career);  // his country's match, when that is next
std::optional<NextMatch> NextNationalMatch(Career& career);
bool IsDerby(const Career& career, const NextMatch& next);      // nobody fights one in a friendly
bool IsBanned(const PlayerState& hero, const NextMatch& next);  // he will watch it from the stand
bool IsHurtIn(const Career& career, int days);                  // or he is fit again by then

// What the midweek holds for him: as a line, and as what it asks of his week.
std::string MidweekLine(Career& career);  // empty without a cup match
::MidweekAhead MidweekAhead(Career& career);
bool PlaysAtWeekend(const Career& career);
bool IsCupWeek(Career& career);

// The league results of a club, the latest last; at most five.
std::vector<StandingsService::Result> FormOf(const Career& career, const std::string& clubId);
// Its place in the table, with the division when that isn't the hero's; its country before the
// first match.
std::string PlaceLineOf(const Career& career, const std::string& clubId);

}  // namespace GameFlow
