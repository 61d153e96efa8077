#include "Ads/AdService.h"

#include <optional>

#include "Ads/AdLoadGate.h"
#include "Ads/UsPrivacySignal.h"
#include "Platform/Log.h"

namespace {

struct Provider {
    AdSdk sdk;
    AdLoadGate gate;
    bool asking = false, failed = false;  // for his consent
    double askedAt = 0;
    bool started = false, initialized = false, wasOnline = false;
    double startedAt = 0, now = 0, nextTick = 0;
};
std::optional<Provider> provider;

void Warn(const char* what, const std::string& error) {
    if (!error.empty()) Log::Warning(what + error);
}

void Start() {
    if (provider->started || !provider->sdk.canRequestAds()) return;
    provider->started = true;
    provider->startedAt = provider->now;
    UsPrivacySignal::Apply(provider->sdk);
    provider->sdk.start([] { provider->initialized = true; });
}

void Finish() {
    AdConsent::Changed.Raise();
    Start();
}

// `form`: the first time, the company may ask him something.
void Gather(bool form, const std::function<void(bool)>& done) {
    provider->asking = true;
    provider->askedAt = provider->now;
    provider->sdk.refreshConsent([=](const std::string& error) {
        provider->asking = false;
        provider->failed = !error.empty();
        Warn("[Ads] согласие не обновлено: ", error);  // not shown
        if (form && error.empty()) {
            provider->sdk.showConsentForm([](const std::string& failure) {
                Warn("[Ads] форма согласия: ", failure);  // not shown
                Finish();
            });
        } else {
            Finish();
        }
        if (done) done(error.empty());
    });
}

void Retry() {
    constexpr double kPatience = 60;
    const double now = provider->now;
    if (provider->asking && now - provider->askedAt >= kPatience) {  // no answer will come
        provider->asking = false;
        provider->failed = true;
    }
    if (provider->asking || !provider->failed || !provider->gate.TryBegin(now, provider->wasOnline))
        return;
    Log::Info("[Ads] согласие: повторный запрос");
    Gather(false, [generation = provider->gate.Generation()](bool ok) {
        provider->gate.Complete(generation, ok, provider->now);
    });
}

}  // namespace

// ---- Consent ----

namespace AdConsent {

Signal Changed;

bool PrivacyOptionsRequired() {
    return provider && provider->sdk.privacyOptionsRequired();
}

void ShowPrivacyOptions() {
    if (!provider) return;
    provider->sdk.showPrivacyOptions([](const std::string& error) {
        Warn("[Ads] параметры конфиденциальности: ", error);  // not shown
        Changed.Raise();
    });
}

}  // namespace AdConsent

// ---- The start ----

namespace AdService {

void Use(AdSdk sdk) {
    provider.emplace();
    provider->sdk = std::move(sdk);
}

void Init() {
    if (!provider) return;
    provider->wasOnline = provider->sdk.online();
    static const int listening = AdConsent::Changed.Add([] {
        if (provider) UsPrivacySignal::Apply(provider->sdk);
    });
    (void)listening;
    Start();  // he may have agreed long ago
    Gather(true, {});
}

void Tick(double seconds) {
    constexpr double kInitTimeout = 60;
    if (!provider) return;
    provider->now = seconds;
    if (seconds < provider->nextTick) return;
    provider->nextTick = seconds + 1;
    const bool online = provider->sdk.online();
    if (online && !provider->wasOnline) provider->gate.NetworkRestored(seconds);
    provider->wasOnline = online;
    if (!provider->started) return Retry();
    if (provider->initialized || seconds - provider->startedAt < kInitTimeout) return;
    Log::Warning("[Ads] запуск не ответил за 60 с — загрузка без него");
    provider->initialized = true;
}

bool Started() {
    return provider && provider->started;
}

}  // namespace AdService
