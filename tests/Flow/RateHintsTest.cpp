#include "Flow/RateHints.h"

#include <gtest/gtest.h>

#include "Core/ServiceAddresses.h"
#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Preferences.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace {

class RateHint : public testing::Test {
protected:
    RateHint() {
        Files::UseDataFolder(testing::TempDir());
        for (const char* key : {"rated", "muted", "count", "last_utc"})
            Preferences::Delete(std::string("rate_hint_") + key);
        ServiceAddresses::Use({.store = "https://example.org"});
        StartGame();
    }
    ~RateHint() override { ServiceAddresses::Use({}); }

    static void StartGame() { RateHints::ResetSession(); }
    RateHintReason Visit(int season, int matches) {
        career.season = season;
        player.totals.matches = matches;
        return RateHints::TryConsume(career, player);
    }

    CareerState career;
    PlayerState player;
};

}  // namespace

TEST_F(RateHint, ComesAfterSomethingGoodAndNotTooOften) {
    EXPECT_EQ(Visit(1, 4), RateHintReason::None);
    EXPECT_EQ(Visit(1, 7), RateHintReason::None) << "the first visit";
    EXPECT_EQ(Visit(1, 7), RateHintReason::None) << "nothing good has happened";
    RateHints::NotifyPositiveMoment(RateHintReason::SeasonDone);
    RateHints::NotifyPositiveMoment(RateHintReason::BigWin);
    EXPECT_EQ(Visit(1, 7), RateHintReason::SeasonDone);
    EXPECT_EQ(Visit(2, 40), RateHintReason::None) << "once in a run of the game";

    StartGame();
    Visit(2, 40);
    EXPECT_EQ(Visit(2, 40), RateHintReason::None) << "three days have not passed";
    Preferences::SetInt("rate_hint_last_utc", static_cast<int>(Clock::UnixTime()) - 3 * 86400);
    EXPECT_EQ(Visit(2, 40), RateHintReason::Milestone);
}

TEST_F(RateHint, IsNeverAskedAgainOnceAnsweredOrWithoutAStore) {
    RateHints::MuteForever();
    StartGame();
    Visit(2, 40);
    EXPECT_EQ(Visit(2, 40), RateHintReason::None);
    EXPECT_FALSE(RateHints::CanShowQuietLink());
    Preferences::Delete("rate_hint_muted");
    ServiceAddresses::Use({});
    EXPECT_EQ(Visit(2, 40), RateHintReason::None);
    EXPECT_FALSE(RateHints::CanShowQuietLink());
}
