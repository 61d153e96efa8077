// What the game would tell its makers of how it is played. Nothing is collected yet, so the player
// is not asked either: every event goes nowhere.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct TelemetryParam {
    std::string Key;
    std::variant<std::string, int64_t, double> Value;
};

enum class ConsentAnswer { Unknown, Granted, Denied };

namespace TelemetryConsent {

inline ConsentAnswer Analytics() {
    return ConsentAnswer::Denied;
}
inline bool Crashes() {
    return false;
}
inline void SetConsent(bool) {}
inline void SetAnalytics(bool) {}
inline void SetCrashes(bool) {}
inline int CareersStarted() {
    return 0;
}

}  // namespace TelemetryConsent

namespace Telemetry {

inline void Initialize() {}
inline void Event(std::string_view, const std::vector<TelemetryParam>& = {}) {}
inline void Screen(std::string_view) {}
inline void SetUserProperty(std::string_view, std::string_view) {}
inline void ReportError(std::string_view, std::string_view) {}
inline void CountWeek() {}
inline void CountMatch() {}
inline void SessionPaused() {}

}  // namespace Telemetry
