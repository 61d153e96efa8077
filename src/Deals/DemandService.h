// What the club asks of the hero for a season: its tasks from the day they are set to the verdict,
// and what they earn and cost.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct BalanceConfig;
struct CareerState;
struct DemandState;
struct DemandTask;
struct MatchResult;
enum class DemandLevel;
enum class DemandTaskStatus;
enum class DemandVerdict;

namespace DemandService {

DemandLevel LevelFor(float overRival);  // by how far he is ahead of his rival there

// ---- The tasks are set ----
// The premium is paid for each task that he fulfils.
void OnContractSigned(CareerState& career, DemandLevel level, int64_t premiumPerTask);
bool ShouldIssue(const CareerState& career);  // this season's are still to be set
void Issue(CareerState& career, std::vector<DemandTask> tasks, int matchesAhead, int ovr);

// ---- The season ----
void RecordMatch(CareerState& career, const MatchResult& result);
void RecordOvr(CareerState& career, int ovr);
void RecordNationalMatch(CareerState& career);
void RecordCupRound(CareerState& career, int round);
// Those that he has fulfilled by now: his reward is granted, the money is the caller's.
std::vector<DemandTask*> CloseEarned(CareerState& career, const BalanceConfig& config);
float Progress(const DemandState& demand, const DemandTask& task);
float WeeksOfWage(const DemandTask& task, const BalanceConfig& config);  // that it pays
// What his club still plays this season.
struct ClubAhead {
    std::optional<int> matches;  // nobody knows while it is in a cup
    bool cup = true;             // its country's
    int ofCountry = 0;           // matches that his own country still plays
};
// The one to show: the nearest, or late in the season the one furthest behind that can still be
// met. None without any.
const DemandTask* Highlight(const CareerState& career, const ClubAhead& ahead,
                            const BalanceConfig& config);

// ---- Winter: the share of the season is what is gone of it ----
bool WinterCut(CareerState& career, float seasonShare, const BalanceConfig& config);
// He wasn't given the time.
std::vector<DemandTask> WaiveUnreachable(CareerState& career, int matchesLeft);

// ---- The verdict. Places are 0 when there is none. ----
struct SeasonEnd {
    int leaguePlace = 0;
    int rankingPlace = 0;  // among the division's best players; 0 when he is not among them
    bool relegated = false;
};
DemandVerdict JudgeSeason(CareerState& career, const SeasonEnd& season,
                          const BalanceConfig& config);
void ResetSeason(CareerState& career);
bool BlocksRenewal(const CareerState& career);  // after a poor season
void RivalTaken(CareerState& career);           // the one that the club owed him

std::string LevelTitle(DemandLevel level);
std::string StatusTitle(DemandTaskStatus status);
std::string VerdictTitle(DemandVerdict verdict);

// ---- What a footballer of his level yields at such a club ----
float LevelOverClub(int ovr, float clubStrength);
float PersonalFactor(int ovr, float clubStrength, const BalanceConfig& config);

}  // namespace DemandService
