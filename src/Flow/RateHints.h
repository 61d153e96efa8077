// When to ask the player for a rating. There is nowhere to rate the game yet, so he is never asked.
#pragma once

struct CareerState;
struct PlayerState;

// The stronger reason has the higher number.
enum class RateHintReason { None, BigWin, SeasonDone, Milestone };

namespace RateHints {

inline void NotifyPositiveMoment(RateHintReason) {}
inline RateHintReason TryConsume(const CareerState&, const PlayerState&,
                                 bool /*otherPromptShownThisSession*/) {
    return RateHintReason::None;
}
inline void RecordRated() {}
inline void RecordLater() {}
inline void MuteForever() {}
inline bool CanShowQuietLink() {
    return false;
}

}  // namespace RateHints
