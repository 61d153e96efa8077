#include "Flow/RateHints.h"

#include <algorithm>

#include "Core/ServiceAddresses.h"
#include "Core/StoreLinks.h"
#include "Platform/Clock.h"
#include "Platform/Preferences.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RateHints {

constexpr const char *kRated = "rate_hint_rated", *kMuted = "rate_hint_muted",
                     *kCount = "rate_hint_count", *kLastShown = "rate_hint_last_utc";

static struct {
    bool shown = false;
    int hubVisits = 0;
    RateHintReason pending = RateHintReason::None;
} session;

bool CanShowQuietLink() {
    return !ServiceAddresses::Get().store.empty() && !Preferences::GetInt(kRated) &&
           !Preferences::GetInt(kMuted);
}

void NotifyPositiveMoment(RateHintReason reason) {
    session.pending = std::max(session.pending, reason);
}

RateHintReason TryConsume(const CareerState& career, const PlayerState& player) {
    constexpr int kMaxPrompts = 3, kMinCareerMatches = 5, kMilestoneMatches = 10;
    constexpr int kVisitsBeforePrompt = 2, kCooldownSeconds = 3 * 24 * 60 * 60;
    const int matches = player.totals.matches, count = Preferences::GetInt(kCount);
    const bool firstSeason = career.season <= 1;
    if (!CanShowQuietLink() || session.shown || count >= kMaxPrompts ||
        (firstSeason && matches < kMinCareerMatches) || ++session.hubVisits < kVisitsBeforePrompt)
        return RateHintReason::None;
    RateHintReason reason = session.pending;
    if (reason == RateHintReason::None && (!firstSeason || matches >= kMilestoneMatches))
        reason = RateHintReason::Milestone;
    const int now = static_cast<int>(Clock::UnixTime()), last = Preferences::GetInt(kLastShown);
    if (reason == RateHintReason::None || (last > 0 && now - last < kCooldownSeconds))
        return RateHintReason::None;
    session.shown = true;
    session.pending = RateHintReason::None;
    Preferences::SetInt(kLastShown, now);
    Preferences::SetInt(kCount, count + 1);
    return reason;
}

void RecordRated() {
    session.shown = true;
    session.pending = RateHintReason::None;
    Preferences::SetInt(kRated, 1);
}
void Rate() {
    RecordRated();
    StoreLinks::OpenRatePage();
}
void RecordLater() {
    session.shown = true;
    Preferences::SetInt(kLastShown, static_cast<int>(Clock::UnixTime()));
}
void MuteForever() {
    session.shown = true;
    session.pending = RateHintReason::None;
    Preferences::SetInt(kMuted, 1);
}

void ResetSession() {
    session = {};
}

}  // namespace RateHints
