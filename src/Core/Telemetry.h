// What the game tells its makers of how it is played: events from a fixed list, without names.
// Before the player has answered, a few of them wait; "no" empties what waited. Without an address
// (Core/ServiceAddresses.h) he isn't asked, and every event goes nowhere.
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

ConsentAnswer Analytics();
bool Crashes();  // follows the other answer until it has one of its own
void SetConsent(bool granted);
void SetAnalytics(bool granted);
void SetCrashes(bool on);
int CareersStarted();
int NextCareerNumber();  // counts this one

}  // namespace TelemetryConsent

namespace Telemetry {

void Initialize();  // errors are reported from now on, when he allows it
void Event(std::string_view name, const std::vector<TelemetryParam>& parameters = {});
void Screen(std::string_view name);  // told when it is another one than before
void SetUserProperty(std::string_view name, std::string_view value);
void ReportError(std::string_view message, std::string_view stack);
void CountWeek();
void CountMatch();
void Pump(double seconds);  // sends what has come together, now and then
void SessionPaused();       // the page may be gone in a moment: sends all there is
void OnConsentChanged();
void Forget();  // as after a restart

}  // namespace Telemetry
