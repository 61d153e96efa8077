// With a company's program the game waits for the player's consent; without one nothing happens.
#include "Ads/AdService.h"

#include <gtest/gtest.h>

#include "Ads/AdLoadGate.h"
#include "Ads/UsPrivacySignal.h"

namespace {

struct Company {
    bool agrees = false, online = true, answers = true;
    std::string refreshError;
    int refreshes = 0, forms = 0, starts = 0;

    AdSdk Sdk() {
        AdSdk sdk;
        sdk.canRequestAds = [this] { return agrees; };
        sdk.privacyOptionsRequired = [this] { return agrees; };
        sdk.refreshConsent = [this](const AdSdk::Answer& answer) {
            ++refreshes;
            if (answers) answer(refreshError);
        };
        sdk.showConsentForm = [this](const AdSdk::Answer& answer) {
            ++forms;
            agrees = true;
            answer("");
        };
        sdk.showPrivacyOptions = [](const AdSdk::Answer& answer) { answer("closed"); };
        sdk.privacySetting = [](const std::string&) { return std::string(); };
        sdk.tellNetworks = [](const std::string&, bool) {};
        sdk.start = [this](const std::function<void()>& started) {
            ++starts;
            started();
        };
        sdk.online = [this] { return online; };
        return sdk;
    }
};

}  // namespace

TEST(AdService, StartsOnceHeHasAgreed) {
    EXPECT_FALSE(AdConsent::PrivacyOptionsRequired());
    AdService::Init();
    EXPECT_FALSE(AdService::Started()) << "there is no company";

    Company company;
    AdService::Use(company.Sdk());
    AdService::Init();
    EXPECT_EQ(company.forms, 1);
    EXPECT_EQ(company.starts, 1);
    EXPECT_TRUE(AdConsent::PrivacyOptionsRequired());
}

TEST(AdService, AFailedQuestionIsAskedAgainLaterAndLater) {
    Company company;
    company.refreshError = "no answer";
    AdService::Use(company.Sdk());
    AdService::Init();
    std::vector<int> asked;
    for (int second = 0; second < 100; ++second) {
        const int before = company.refreshes;
        AdService::Tick(second);
        if (company.refreshes > before) asked.push_back(second);
    }
    EXPECT_EQ(asked, (std::vector<int>{0, 10, 30, 70}));
    company.online = false;
    AdService::Tick(200);
    company.online = true;
    company.refreshError.clear();
    company.agrees = true;
    AdService::Tick(201);
    EXPECT_TRUE(AdService::Started());
    EXPECT_EQ(company.forms, 0) << "he isn't asked by a repeated question";
}

TEST(AdService, AQuestionWithoutAnAnswerIsAskedAgain) {
    Company company;
    company.answers = false;
    AdService::Use(company.Sdk());
    AdService::Init();
    AdService::Tick(59);
    EXPECT_EQ(company.refreshes, 1);
    company.answers = company.agrees = true;
    AdService::Tick(61);
    EXPECT_EQ(company.refreshes, 2);
    EXPECT_TRUE(AdService::Started());
}

TEST(AdService, ALateAnswerCountsForNothing) {
    AdLoadGate gate;
    ASSERT_TRUE(gate.TryBegin(0, true));
    const int first = gate.Generation();
    EXPECT_FALSE(gate.TryBegin(59, true));
    EXPECT_FALSE(gate.TryBegin(60, true)) << "it was given up, and waits";
    ASSERT_TRUE(gate.TryBegin(70, true));
    EXPECT_FALSE(gate.Complete(first, true, 71));
    EXPECT_TRUE(gate.Complete(gate.Generation(), true, 72));
    EXPECT_FALSE(gate.TryBegin(900, true)) << "it is done";
}

TEST(UsPrivacy, OneNoIsEnough) {
    // The letters hold six bits each: his choices are pairs, 01 says no and 10 yes.
    const struct {
        const char *sections, *text;
        std::optional<bool> agrees;
    } cases[] = {
        {"", "", std::nullopt},
        {"2", "D~AAAA", std::nullopt},
        {"7", "D~AAAq", true},
        {"7", "D~AAAV", false},
        {"2_7", "D~AAAV~AAAq", true},
        {"7_8", "D~AAAq~AAQ", false},
        {"7", "D~AAA", false},
        {"13", "D~AAAAAA", false},
        {"7", "D~AAAq.AAAV", true},
        {"7", "D~AA+q", false},
        {"7", "D", false},
    };
    for (const auto& [sections, text, agrees] : cases)
        EXPECT_EQ(UsPrivacySignal::Decide(sections, text), agrees) << sections << " " << text;
}
