#include "Core/Telemetry.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "Core/ServiceAddresses.h"
#include "Platform/Clock.h"
#include "Platform/Device.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Preferences.h"
#include "Platform/Record.h"
#include "Platform/Text.h"

static bool HasService() {
    return !ServiceAddresses::Get().telemetry.empty();
}

// ---- His answer ----

namespace TelemetryConsent {

constexpr const char* kAnalytics = "Corvane.Telemetry.Analytics";
constexpr const char* kCrashes = "Corvane.Telemetry.Crashes";
constexpr const char* kCareers = "Corvane.Telemetry.CareersStarted";

ConsentAnswer Analytics() {
    if (!HasService()) return ConsentAnswer::Denied;
    const int stored = Preferences::GetInt(kAnalytics);
    return stored == 1   ? ConsentAnswer::Granted
           : stored == 2 ? ConsentAnswer::Denied
                         : ConsentAnswer::Unknown;
}

bool Crashes() {
    if (!HasService()) return false;
    constexpr int kNotAsked = -1;
    const int stored = Preferences::GetInt(kCrashes, kNotAsked);
    return stored == kNotAsked ? Analytics() == ConsentAnswer::Granted : stored == 1;
}

void SetConsent(bool granted) {
    Preferences::SetInt(kCrashes, granted);
    SetAnalytics(granted);
}
void SetAnalytics(bool granted) {
    Preferences::SetInt(kAnalytics, granted ? 1 : 2);
    Telemetry::OnConsentChanged();
}
void SetCrashes(bool on) {
    Preferences::SetInt(kCrashes, on);
    Telemetry::OnConsentChanged();
}

int CareersStarted() {
    return Preferences::GetInt(kCareers);
}
int NextCareerNumber() {
    const int number = CareersStarted() + 1;
    Preferences::SetInt(kCareers, number);
    return number;
}

}  // namespace TelemetryConsent

// ---- What is told ----

namespace Telemetry {

constexpr std::array<std::string_view, 27> kKnown = {
    "screen_view",      "career_created",    "first_contract_signed",
    "match_started",    "match_finished",    "first_week_done",
    "season_end",       "career_continued",  "career_retired",
    "progress_reset",   "pack_installed",    "pack_removed",
    "session_progress", "cloud_restored",    "cloud_upload",
    "cloud_download",   "cloud_conflict",    "cloud_too_big",
    "ad_rewarded",      "ad_break",          "ad_load",
    "rate_opened",      "share_opened",      "share_custom_opened",
    "discord_opened",   "challenge_started", "challenge_finished"};

namespace {

struct Named {
    std::string name, value;
    RECORD(Named, name, value)
};
struct Counted {
    std::string name;
    double value = 0;
    RECORD(Counted, name, value)
};
struct Happened {
    std::string name;
    int64_t time = 0;  // UTC seconds
    std::vector<Named> texts;
    std::vector<Counted> numbers;
    RECORD(Happened, name, time, texts, numbers)

    void Add(const TelemetryParam& parameter);
};
struct Failure {
    std::string message, stack;
    RECORD(Failure, message, stack)
};
struct Bundle {
    std::vector<Named> properties;  // what he is like
    std::vector<Happened> events;   // since the last bundle
    std::vector<Failure> errors;
    RECORD(Bundle, properties, events, errors)
};

struct {
    Bundle next;
    std::map<std::string, std::string, std::less<>> properties;
    std::set<std::string, std::less<>> errorsSent;
    std::string lastScreen;
    int64_t weeks = 0, matches = 0;
    double sentAt = 0;
} state;

std::string Shortened(std::string_view text) {
    constexpr size_t kValueLimit = 100;
    return Text::First(text, kValueLimit);
}

void Happened::Add(const TelemetryParam& parameter) {
    if (const auto* text = std::get_if<std::string>(&parameter.Value))
        texts.push_back({parameter.Key, Shortened(*text)});
    else if (const auto* whole = std::get_if<int64_t>(&parameter.Value))
        numbers.push_back({parameter.Key, static_cast<double>(*whole)});
    else
        numbers.push_back({parameter.Key, std::get<double>(parameter.Value)});
}

void Send() {
    const bool told = TelemetryConsent::Analytics() == ConsentAnswer::Granted;
    Bundle bundle;
    bundle.errors = state.next.errors;
    if (told) bundle.events = state.next.events;
    if (bundle.events.empty() && bundle.errors.empty()) return;
    if (told)
        for (const auto& [name, value] : state.properties)
            bundle.properties.push_back({name, value});
    if (!Device::Post(ServiceAddresses::Get().telemetry, WriteJson(bundle))) return;  // it waits
    state.next.errors.clear();
    if (told) state.next.events.clear();
}

}  // namespace

void Initialize() {
    static const int subscribed =
        Log::Subscribe([](Log::Level level, std::string_view text, std::string_view stack) {
            if (level == Log::Level::Error) ReportError(text, stack);
        });
    (void)subscribed;
}

void Event(std::string_view name, const std::vector<TelemetryParam>& parameters) {
    constexpr size_t kQueueLimit = 50, kMostParameters = 25;
    if (std::find(kKnown.begin(), kKnown.end(), name) == kKnown.end()) {
        Log::Warning("[Telemetry] неизвестное событие: " + std::string(name));
        return;
    }
    if (TelemetryConsent::Analytics() == ConsentAnswer::Denied ||
        state.next.events.size() >= kQueueLimit)
        return;
    Happened& event =
        state.next.events.emplace_back(Happened{std::string(name), Clock::UnixTime()});
    for (size_t i = 0; i < std::min(parameters.size(), kMostParameters); ++i)
        event.Add(parameters[i]);
}

void Screen(std::string_view name) {
    if (name.empty() || name == state.lastScreen) return;
    state.lastScreen = name;
    Event("screen_view", {{"screen_name", std::string(name)}});
}

void SetUserProperty(std::string_view name, std::string_view value) {
    state.properties.insert_or_assign(std::string(name), Shortened(value));
}

void ReportError(std::string_view message, std::string_view stack) {
    constexpr size_t kErrorLimit = 10;
    constexpr size_t kMessage = 300, kStack = 2000;  // browsers send no more than 64 KB like this
    if (!TelemetryConsent::Crashes() || state.errorsSent.size() >= kErrorLimit ||
        !state.errorsSent.insert(std::string(message)).second)
        return;
    state.next.errors.push_back({Text::First(message, kMessage), Text::First(stack, kStack)});
}

void CountWeek() {
    ++state.weeks;
}
void CountMatch() {
    ++state.matches;
}

void Pump(double seconds) {
    constexpr double kEverySeconds = 30;
    if (seconds - state.sentAt < kEverySeconds) return;
    state.sentAt = seconds;
    Send();
}

void SessionPaused() {
    if (state.weeks || state.matches)
        Event("session_progress", {{"weeks", state.weeks}, {"matches", state.matches}});
    state.weeks = state.matches = 0;
    Send();
}

void OnConsentChanged() {
    if (TelemetryConsent::Analytics() == ConsentAnswer::Denied) state.next.events.clear();
    if (!TelemetryConsent::Crashes()) state.next.errors.clear();
    Send();
}

void Forget() {
    state = {};
}

}  // namespace Telemetry
