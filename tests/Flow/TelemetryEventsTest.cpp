// What the game's makers are told of his matches.
#include "Flow/TelemetryEvents.h"

#include "Core/ServiceAddresses.h"
#include "Core/Telemetry.h"
#include "Flow/MatchInPlay.h"
#include "Flow/SampleDays.h"
#include "Match/MatchResult.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessDevice.h"

TEST_F(SampleDayTest, OnlyAFriendlyOfHisClubIsNotTold) {
    Files::UseDataFolder(testing::TempDir());
    ServiceAddresses::Use({.telemetry = "https://example.org/told"});
    HeadlessDevice::online = true;
    for (const bool forCountry : {false, true}) {
        HeadlessDevice::posted.clear();
        Telemetry::Forget();
        TelemetryConsent::SetConsent(true);
        MatchInPlay match;
        match.friendly = true;
        if (forCountry) match.competition = MatchCompetition::National;
        TelemetryEvents::MatchStarted(career, match);
        TelemetryEvents::MatchFinished(career, match, {.rating = 7});
        Telemetry::SessionPaused();
        const std::string told = HeadlessDevice::posted.empty() ? "" : HeadlessDevice::posted[0];
        EXPECT_EQ(told.find("match_started") != told.npos, forCountry);
        EXPECT_EQ(told.find("match_finished") != told.npos, forCountry);
    }
    ServiceAddresses::Use({});
    HeadlessDevice::online = false;
}
