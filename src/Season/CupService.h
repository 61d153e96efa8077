// Every knockout competition: national and league cups, continental cups, super cups and the finals
// of national tournaments. Ties and rounds are in CupService.cpp; the groups and league phases that
// come before them in CupStages.cpp; the names of stages and ties in CupTexts.cpp.
//
// A level tie is decided by a shoot-out, and the winner's total then holds one goal more, so that
// the winner follows from the goals alone. Whoever shows or counts goals asks Aggregate.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Records/Cup.h"
#include "Season/Goals.h"

struct BalanceConfig;
struct WorldContext;
class Random;

// What a cup of clubs is. The bigger it is, the earlier in a midweek it is played.
enum class CupKind { ContinentalSuper, Continental, National, Super, League };

namespace CupService {

using Ids = std::vector<std::string>;

// ---- Domestic cups ----
struct DomesticCup {
    std::string cupId, displayName, countryId;
    Ids clubIds;  // the strongest first
    int maxBracket = 0;
    bool blindQualifying = false;
    Ids lateEntrants;
    bool twoLegSemi = false;
};
std::string NationalCupId(const std::string& countryId);
std::string LeagueCupId(const std::string& countryId);
// False when the field is too small for a cup.
bool Create(const DomesticCup& wanted, Random& random, CupState& cup);
void BuildTies(CupState& cup);
void RebuildTies(CupState& cup);
Ids Seed(const Ids& pool, size_t from, size_t count);  // the strongest meets the weakest
// The first go straight on, those after them play for it.
void Divide(CupState& cup, const Ids& field, size_t direct, size_t playing);
void Shuffle(Ids& list, Random& random);
void JoinLateEntrants(CupState& cup, Random* random);

// ---- Playing ----
bool InFirstLeg(const CupState& cup);
int CurrentLeg(const CupState& cup);  // 1 while second legs are due, else 0
bool PlayFirstLeg(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                  Random& random);
Goals SampleLeg(const CupTie& tie, const WorldContext& ctx, const BalanceConfig& config,
                Random& random, bool neutral);  // of the leg's host and guest
void SimulateTie(CupTie& tie, const WorldContext& ctx, const BalanceConfig& config, Random& random,
                 bool neutral, bool extraTimeAllowed);
void RecordFirstLeg(CupTie& tie, int hostGoals, int guestGoals);
// The hero's match as he played it; penalties are -1 when there was no shoot-out.
struct PlayedMatch {
    int clubGoals = 0, opponentGoals = 0;
    bool extraTime = false;
    int clubPenalties = -1, opponentPenalties = -1;
};
void ApplyPlayerLeg(CupTie* tie, const std::string& clubId, PlayedMatch match, Random& random);
// The clubs that went out; none while first legs are played.
Ids ResolveQualifying(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                      Random& random);
bool ResolveRound(CupState* cup, const WorldContext& ctx, const BalanceConfig& config,
                  Random& random);

// ---- Questions ----
CupKind KindOf(const CupState& cup);
bool PlaysExtraTime(const WorldContext& ctx, const CupState& cup);
bool IsFinal(const CupState* cup);
bool IsSemiFinal(const CupState* cup);
bool IsTwoLegSemiRound(const CupState& cup);
bool HasTwoLegSemi(const CupState& cup);
int CalendarSteps(const CupState& cup);
int CalendarStep(const CupState& cup, int round, int leg);
bool IsLeagueCup(const CupState* cup);
bool WaitsLateEntry(const CupState& cup, std::string_view clubId);
bool IsInCup(const CupState* cup, std::string_view clubId);
CupTie* FindTie(CupState* cup, std::string_view clubId);
bool DecidesToday(const CupTie& tie);
// A side's next match: in the table of a league phase or group, or a tie. Not for keeping.
struct Match {
    LeagueState* table = nullptr;
    Fixture* fixture = nullptr;  // in the table
    CupTie* tie = nullptr;

    explicit operator bool() const { return fixture || tie; }
    const std::string& HomeId() const { return tie ? tie->LegHomeId() : fixture->homeId; }
    const std::string& AwayId() const { return tie ? tie->LegAwayId() : fixture->awayId; }
};
Match MatchOf(CupState& cup, std::string_view sideId);
Goals FirstLegFor(const CupTie& tie, std::string_view clubId);  // the club's goals first
Goals Aggregate(const CupTie& tie);

// ---- Continental cups and finals tournaments ----
struct ContinentalCup {
    std::string cupId, displayName;
    Ids entrants;  // the strongest first
    int leaguePhaseMatchdays = 8;
    std::string dropsToCupId;
    int groupSize = 0;  // above 1 groups, 1 a seeded knockout, 0 a league phase
    int advancePerGroup = 2;
    bool directRule = false;
    Ids directEntrants, priorityEntrants;
};
CupState CreateContinental(const ContinentalCup& wanted);
struct Opening {
    bool started = false;
    Ids cut;  // clubs for whom there was no place
};
Opening Open(CupState* cup, int mainStageSize, Random& random);
void StartMainStage(CupState& cup, Random& random);

void BuildGroups(CupState& cup, int circles);
void StartGroupStage(CupState& cup, int circles);
int GroupMatchdays(const CupState* cup);
bool GroupStageFinished(const CupState& cup);
LeagueState* FindGroupOf(CupState& cup, std::string_view clubId);
Fixture* FindGroupFixture(CupState& cup, std::string_view clubId);
void AdvanceGroupRound(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                       Random& random);
struct ThirdPlace {
    const LeagueState* group;
    ClubStanding row;
};
std::vector<ThirdPlace> RankThirds(const WorldContext& ctx, const CupState* cup);
void PromoteFromGroups(const WorldContext& ctx, CupState& cup);

void BuildLeaguePhase(CupState& cup, int matchdays);
bool LeaguePhaseFinished(const CupState& cup);
Fixture* FindLeaguePhaseFixture(CupState& cup, std::string_view clubId);
void AdvanceLeaguePhaseRound(CupState& cup, const WorldContext& ctx, const BalanceConfig& config,
                             Random& random);
struct PhaseCut {
    int direct = 0, playoff = 0;
};
PhaseCut LeaguePhaseCut(int clubs, int wishedDirect, int wishedPlayoff);
void PromoteFromLeaguePhase(const WorldContext& ctx, CupState& cup, int wishedDirect,
                            int wishedPlayoff);

// ---- The steps of a continental cup: ContinentalCalendar gives each its week ----
constexpr int KnockoutStart = 2;  // the first step after the qualifying legs
int Matchdays(const CupState& cup);
int PhaseStep(int round);
int StepIndex(const CupState* cup);  // -1 when the cup has no step to play
int KnockoutOffset(const CupState& cup, int step);

// ---- Texts ----
std::string StageName(const CupState* cup);
// Of a knockout round: by the clubs that are left near the end, by its number before.
std::string RoundName(size_t clubs, int round);
std::string LegLabel(const CupTie* tie);
std::string PenaltiesText(const CupTie& tie, std::string_view clubId);
// How it was decided when ninety minutes weren't enough: "пен. 4:3", the side's own figure first.
std::string DecidedText(const CupTie* tie, std::string_view sideId);
std::string DecidedSuffix(const CupTie* tie, std::string_view sideId);  // the same after a comma
std::string LegSummary(const CupTie* tie, std::string_view clubId, bool final);

}  // namespace CupService
