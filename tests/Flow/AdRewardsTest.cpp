// What the player may ask for between matches, and how often.
#include <gtest/gtest.h>

#include <algorithm>

#include "Core/Money.h"
#include "Core/ServiceAddresses.h"
#include "Core/Telemetry.h"
#include "Data/BalanceConfig.h"
#include "Flow/Money.h"
#include "Flow/SampleDays.h"
#include "Flow/Week/AdRewards.h"
#include "Match/MatchResult.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessDevice.h"

class AdRewards : public SampleDayTest {
protected:
    AdRewards() : SampleDayTest(SampleDay::First) {}
};

TEST_F(AdRewards, ComeAFewTimesAWeek) {
    const BalanceConfig& config = career.content.balance;
    hero.energy = 0.1f;
    hero.morale = 0.2f;
    for (int times = 1; times <= config.adEnergyPerWeek; ++times) {
        EXPECT_TRUE(GameFlow::AdRestoreEnergy(career));
        EXPECT_FLOAT_EQ(hero.energy, 0.1f + static_cast<float>(times) * config.adEnergyGain);
    }
    EXPECT_FALSE(GameFlow::AdRestoreEnergy(career)) << "once too often";
    EXPECT_TRUE(GameFlow::AdRestoreMorale(career));
    EXPECT_FALSE(GameFlow::AdRestoreMorale(career)) << "a second time";
    ++career.state.week;
    EXPECT_TRUE(GameFlow::CanAdEnergy(career)) << "in the next week";
    EXPECT_TRUE(GameFlow::CanAdMorale(career));
    hero.injuryWeeksLeft = 3;
    EXPECT_FALSE(GameFlow::CanAdEnergy(career)) << "energy for an injured man";
    EXPECT_TRUE(GameFlow::CanAdMorale(career));
}

TEST_F(AdRewards, GiveTheEnergyThatWasNamedAndAreOfferedToWhoeverIsTired) {
    for (const float before : {0.3f, 0.98f}) {
        hero.energy = before;
        EXPECT_EQ(GameFlow::OffersAdEnergy(career), before < 0.5f);
        const float named = GameFlow::AdEnergyNow(career);
        ASSERT_TRUE(GameFlow::AdRestoreEnergy(career));
        EXPECT_FLOAT_EQ(hero.energy, before + named);
        ++career.state.week;
    }
}

TEST_F(AdRewards, TellWhatWasGrantedAndNothingElse) {
    Files::UseDataFolder(testing::TempDir());
    ServiceAddresses::Use({.telemetry = "https://example.org/told"});
    HeadlessDevice::online = true;
    HeadlessDevice::posted.clear();
    Telemetry::Forget();
    TelemetryConsent::SetConsent(true);
    hero.morale = 0.2f;
    GameFlow::AdRestoreMorale(career);
    GameFlow::AdRestoreMorale(career);
    Telemetry::SessionPaused();
    ServiceAddresses::Use({});
    HeadlessDevice::online = false;
    ASSERT_EQ(HeadlessDevice::posted.size(), 1u);
    const std::string& told = HeadlessDevice::posted[0];
    EXPECT_NE(told.find("\"morale\""), told.npos);
    EXPECT_EQ(told.find("ad_rewarded"), told.rfind("ad_rewarded")) << "he got it once";
}

TEST_F(AdRewards, ShortenAnInjuryButNeverEndIt) {
    struct Case {
        int weeks, cut;
    };
    for (const auto [weeks, cut] : {Case{1, 0}, {2, 1}, {3, 1}, {6, 2}, {10, 2}, {14, 4}}) {
        hero.injuryWeeksLeft = hero.injuryWeeksTotal = weeks;
        EXPECT_EQ(GameFlow::AdInjuryCut(career), cut) << weeks << " weeks";
    }
    EXPECT_TRUE(GameFlow::AdCutInjury(career));
    EXPECT_EQ(hero.injuryWeeksLeft, 10);
    EXPECT_TRUE(GameFlow::AdCutInjury(career));
    EXPECT_FALSE(GameFlow::AdCutInjury(career)) << "a third cut of one injury";
}

TEST_F(AdRewards, BringNewTrainersEveryEightWeeks) {
    EXPECT_FALSE(GameFlow::AdRerollMarket(career, PeopleRole::Coach)) << "nobody knows him yet";
    hero.reputation = 800;
    EXPECT_TRUE(GameFlow::AdRerollMarket(career, PeopleRole::Coach));
    EXPECT_FALSE(career.state.trainerOffers.empty());
    career.state.week += 7;
    EXPECT_FALSE(GameFlow::CanAdReroll(career, PeopleRole::Coach));
    ++career.state.week;
    EXPECT_TRUE(GameFlow::CanAdReroll(career, PeopleRole::Coach));
}

TEST_F(AdRewards, RevealOneNewcomerAWeek) {
    auto& agents = career.state.agentOffers;
    agents.assign(2, {});
    for (const char* id : {"one", "other"}) {
        AgentState& agent = agents[id == std::string("other")];
        agent.id = id;
        agent.promiseSpread = 0.3f;
    }
    EXPECT_FALSE(GameFlow::AdReveal(career, PeopleRole::Agent, "nobody"));
    EXPECT_TRUE(GameFlow::AdReveal(career, PeopleRole::Agent, "one"));
    EXPECT_FALSE(GameFlow::AdReveal(career, PeopleRole::Agent, "other"));
    ++career.state.week;
    EXPECT_TRUE(GameFlow::AdReveal(career, PeopleRole::Agent, "other"));
}

TEST_F(AdRewards, PayTheBonusOfAWonMatchTwice) {
    career.state.matchBonus = 500;
    career.Kept<MatchBonus>().due = true;
    MatchResult result;
    result.minutes = 90;
    result.outcome = MatchOutcome::Loss;
    EXPECT_FALSE(GameFlow::AdDoubleMatchBonus(career, result));
    result.outcome = MatchOutcome::Win;
    result.teamScore = 1;
    const int64_t once = GameFlow::MatchMoney(career, result);
    EXPECT_TRUE(GameFlow::AdDoubleMatchBonus(career, result));
    EXPECT_FALSE(GameFlow::AdDoubleMatchBonus(career, result)) << "once more";
    EXPECT_EQ(GameFlow::TakeMatchMoney(career, result), 2 * once);
    EXPECT_TRUE(std::any_of(career.state.thisWeek.lines.begin(), career.state.thisWeek.lines.end(),
                            [&](const ReportLine& line) {
                                return line.text.find(Money::Format(2 * once)) != std::string::npos;
                            }))
        << "the week tells all that it pays";
    EXPECT_EQ(GameFlow::TakeMatchMoney(career, result), once) << "the next match";
    EXPECT_FALSE(GameFlow::CanAdDoubleBonus(career, result)) << "for his country";
}
