// What does he see next? Every decision, award and report that waits for the player passes here.
#pragma once

struct Career;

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

// An immediate decision stops everything; a dated one has its day.
bool CalendarImmediateDecision(Career& career);
bool CalendarDatedDecision(const Career& career);
bool CalendarDefersDecision(Career& career);
bool HasPendingInterrupt(const Career& career);
bool PromiseBreachPending(const Career& career);

// Looking at it changes nothing but ids of content that is gone, which are dropped.
Due NextDue(Career& career);
void ShowCareer(Career& career);

}  // namespace GameFlow
