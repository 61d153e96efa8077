// What does he see next? Every decision, award and report that waits for the player passes here,
// read from the career alone.
#pragma once

struct Career;
struct InterviewDef;
struct NationalTournamentRecord;
struct SeasonRecord;
struct SeasonReport;
struct SponsorContract;
struct SponsorDef;
struct TransferNotice;

// The one thing that is to be shown now, or the hub.
enum class Due {
    Hub,
    Creation,
    NationalAward,
    GoldenBall,
    SeasonReport,
    ChallengeOutcome,
    Epilogue,
    History,
    TransferNotice,
    PromiseBreach,
    Offers,
    Interview,
    Event,
    Sponsor,
};

namespace GameFlow {

// ---- What waits, or none ----
NationalTournamentRecord* PendingNationalAward(Career& career);  // won, and not yet told
SeasonRecord* PendingBallonDor(Career& career);                  // the season that it is for
const SeasonReport* PendingSeasonReport(const Career& career);
// A career goes on after a challenge that was met, and ends with one that was not.
bool ChallengeOutcomePending(const Career& career);
const TransferNotice* PendingTransferNotice(Career& career);
bool PromiseBreachPending(const Career& career);
const InterviewDef* PendingInterview(const Career& career);
const SponsorDef* PendingSponsor(const Career& career);               // of a new deal or an old one
const SponsorContract* PendingRenewalContract(const Career& career);  // none for a new deal

// An immediate decision stops everything; a dated one has its day.
bool CalendarImmediateDecision(Career& career);
bool CalendarDatedDecision(const Career& career);
bool CalendarDefersDecision(Career& career);
bool HasPendingInterrupt(const Career& career);

// Looking at it changes nothing but ids of content that is gone, which are dropped.
Due NextDue(Career& career);
// After whatever he does: what he has seen to, or missed, calls for him no longer.
void SettleLife(Career& career);
void ShowCareer(Career& career);

}  // namespace GameFlow
