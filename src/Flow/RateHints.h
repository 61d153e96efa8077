// When to ask the player for a rating: after something good, not too early, at most three times
// ever and never twice in one run of the game. Without a store page he is never asked.
#pragma once

struct CareerState;
struct PlayerState;

// The stronger reason has the higher number.
enum class RateHintReason { None, BigWin, SeasonDone, Milestone };

namespace RateHints {

void NotifyPositiveMoment(RateHintReason reason);
// Asked at each visit of the hub with nothing else on it; what it answers counts as shown.
RateHintReason TryConsume(const CareerState& career, const PlayerState& player);

// ---- His answer ----
void RecordRated();
void Rate();  // opens the store page, too
void RecordLater();
void MuteForever();

bool CanShowQuietLink();
void ResetSession();  // as after a restart

}  // namespace RateHints
