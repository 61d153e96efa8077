// What the game's makers are told of a career.
#include "Flow/TelemetryEvents.h"

#include <functional>

#include "Core/ServiceAddresses.h"
#include "Core/Telemetry.h"
#include "Flow/MatchInPlay.h"
#include "Flow/SampleDays.h"
#include "Match/MatchResult.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessDevice.h"

static std::string ToldOf(const std::function<void()>& happens) {
    Files::UseDataFolder(testing::TempDir());
    ServiceAddresses::Use({.telemetry = "https://example.org/told"});
    HeadlessDevice::online = true;
    HeadlessDevice::posted.clear();
    Telemetry::Forget();
    TelemetryConsent::SetConsent(true);
    happens();
    Telemetry::SessionPaused();
    ServiceAddresses::Use({});
    HeadlessDevice::online = false;
    return HeadlessDevice::posted.empty() ? "" : HeadlessDevice::posted[0];
}

TEST_F(SampleDayTest, OnlyAFriendlyOfHisClubIsNotTold) {
    for (const bool forCountry : {false, true}) {
        MatchInPlay match;
        match.friendly = true;
        if (forCountry) match.competition = MatchCompetition::National;
        const std::string told = ToldOf([&] {
            TelemetryEvents::MatchStarted(career, match);
            TelemetryEvents::MatchFinished(career, match, {.rating = 7});
        });
        EXPECT_EQ(told.find("match_started") != told.npos, forCountry);
        EXPECT_EQ(told.find("match_finished") != told.npos, forCountry);
    }
}

TEST_F(SampleDayTest, AClubThatHasGoneUpIsToldInItsNewDivision) {
    state.leagueId = "league_eng_top";
    const std::string told = ToldOf([&] { TelemetryEvents::SeasonEnd(career); });
    EXPECT_NE(told.find(R"("division_tier","value":1)"), told.npos) << told;
}
