// What an advertising company's own program would have to offer. This game comes with none: it
// requests, loads and shows no advertisement. Whoever adds a company fills this in, and tests do.
#pragma once

#include <functional>
#include <string>

struct AdSdk {
    using Answer = std::function<void(const std::string& error)>;  // empty when all went well

    // ---- Consent, which the company keeps ----
    std::function<bool()> canRequestAds, privacyOptionsRequired;
    std::function<void(Answer)> refreshConsent, showConsentForm, showPrivacyOptions;
    // What the device knows of his choices under the laws of American states; empty for nothing.
    std::function<std::string(const std::string& key)> privacySetting;
    std::function<void(const std::string& key, bool value)> tellNetworks;

    std::function<void(std::function<void()> started)> start;
    std::function<bool()> online;
};
