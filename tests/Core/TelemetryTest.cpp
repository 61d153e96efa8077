// Nothing leaves before the player has said yes, and nothing at all without an address.
#include "Core/Telemetry.h"

#include <gtest/gtest.h>

#include "Core/ServiceAddresses.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessDevice.h"
#include "Platform/Preferences.h"

namespace {

class Told : public testing::Test {
protected:
    Told() {
        Files::UseDataFolder(testing::TempDir());
        for (const char* key : {"Analytics", "Crashes", "CareersStarted"})
            Preferences::Delete(std::string("Corvane.Telemetry.") + key);
        Telemetry::Forget();
        HeadlessDevice::posted.clear();
        HeadlessDevice::online = true;
        ServiceAddresses::Use({.telemetry = "https://example.org/told"});
    }
    ~Told() override {
        ServiceAddresses::Use({});
        HeadlessDevice::online = false;
    }

    static size_t Count(std::string_view part) {
        size_t count = 0;
        for (const std::string& bundle : HeadlessDevice::posted)
            for (size_t at = bundle.find(part); at != bundle.npos; at = bundle.find(part, at + 1))
                ++count;
        return count;
    }
};

}  // namespace

TEST_F(Told, WaitsForHisAnswer) {
    Telemetry::SetUserProperty("language", "ru");
    for (int i = 0; i < 60; ++i)
        Telemetry::Event("first_week_done");
    Telemetry::SessionPaused();
    EXPECT_TRUE(HeadlessDevice::posted.empty());
    TelemetryConsent::SetConsent(true);
    EXPECT_EQ(HeadlessDevice::posted.size(), 1u);
    EXPECT_EQ(Count("first_week_done"), 50u) << "not more than these wait";
    EXPECT_EQ(Count("\"language\""), 1u);
}

TEST_F(Told, NoEmptiesWhatWaited) {
    Telemetry::Event("first_week_done");
    TelemetryConsent::SetConsent(false);
    Telemetry::Event("first_week_done");
    Telemetry::ReportError("broken", "");
    TelemetryConsent::SetAnalytics(true);
    EXPECT_TRUE(HeadlessDevice::posted.empty());
    EXPECT_FALSE(TelemetryConsent::Crashes()) << "an answer of its own";
}

TEST_F(Told, WhatCouldNotBeSentIsSentLater) {
    TelemetryConsent::SetConsent(true);
    HeadlessDevice::online = false;
    Telemetry::CountWeek();
    Telemetry::SessionPaused();
    Telemetry::ReportError("broken", "here");
    Telemetry::ReportError("broken", "there");
    Telemetry::Event("no_such_event");
    HeadlessDevice::online = true;
    Telemetry::SessionPaused();
    EXPECT_EQ(Count("session_progress"), 1u);
    EXPECT_EQ(Count("broken"), 1u);
    EXPECT_EQ(Count("no_such_event"), 0u);
}

TEST_F(Told, NumbersCanBeSummed) {
    TelemetryConsent::SetConsent(true);
    Telemetry::Event("match_finished",
                     {{"competition", "cup"}, {"match_number", int64_t{3}}, {"rating", 5.8}});
    Telemetry::SessionPaused();
    EXPECT_EQ(Count(R"({"name":"competition","value":"cup"})"), 1u);
    EXPECT_EQ(Count(R"({"name":"match_number","value":3})"), 1u);
    EXPECT_EQ(Count(R"({"name":"rating","value":5.8})"), 1u);
}

TEST_F(Told, WithoutAnAddressNothingIsAskedOrKept) {
    ServiceAddresses::Use({});
    EXPECT_EQ(TelemetryConsent::Analytics(), ConsentAnswer::Denied);
    EXPECT_EQ(TelemetryConsent::NextCareerNumber(), 1) << "counted for later";
    Telemetry::Event("first_week_done");
    Telemetry::SessionPaused();
    ServiceAddresses::Use({.telemetry = "https://example.org/told"});
    TelemetryConsent::SetConsent(true);
    EXPECT_TRUE(HeadlessDevice::posted.empty());
}
