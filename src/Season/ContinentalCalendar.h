// The weeks of the continental club cups: each confederation's dates turned into the match weeks of
// a season, and which of them a country's clubs need.
//
// A cup's schedule has one week for each of its steps: two qualifying legs, the league phase or the
// groups, then nine knockout steps.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/Confederation.h"
#include "Season/WeekSet.h"

struct CupState;
struct LeagueState;
struct WorldState;
namespace QualificationService {
struct CupDef;
}

namespace ContinentalCalendar {

const std::vector<int>& Schedule(int season, int matchdays, int tier,
                                 Confederation confederation = Confederation::Uefa);
const std::vector<int>& ScheduleOf(const CupState& cup, int season);
int Tier(const CupState& cup);

int WeekOfStep(const CupState* cup, int step, int season);
int StepWeek(const CupState* cup, int season);
bool Due(const CupState* cup, int season, int matchWeek);

const WeekSet& Weeks(int season);
// None in careers from before the dated calendar.
WeekSet WeeksOf(const WorldState* world, int season);
// Those in which a country's clubs may have to play.
struct EntrantWeeks {
    WeekSet all;
    WeekSet phase;  // those of qualifying and the league phase
};
EntrantWeeks CountryWeeks(const WorldState* world, const std::string& countryId, int season);
void AddCupWeeks(EntrantWeeks& weeks, const WorldState& world,
                 const QualificationService::CupDef& cup, int season, bool withQualifying);
WeekSet LeagueMidweekBlocked(const WeekSet& nationalCupWeeks, const LeagueState* division,
                             const WorldState* world, int season);
bool HasContinentalEntrant(const LeagueState& division, const WorldState& world);
std::string CountryIdOfLeague(std::string_view leagueId);

}  // namespace ContinentalCalendar
