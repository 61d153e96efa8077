// How the hero stands with his coach, his team, the fans and everybody else.
#include "Data/Content.h"
#include "Flow/ShippedContent.h"
#include "Hero/CaptainService.h"
#include "Hero/CoachCallService.h"
#include "Hero/Coaches.h"
#include "Hero/HeroFixture.h"
#include "Hero/MatchSummary.h"
#include "Hero/PriceProbationService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Records/History.h"

struct StandingTest : HeroTest {
    StandingTest() {
        striker.attackShare = 0.6f;
        striker.playmakingShare = 0.3f;
        striker.defenseShare = 0.1f;
        match.ovr = 40;
        match.rating = TrustService::ExpectedRating(40, config, &striker);
        match.position = &striker;
    }
    // What a match changes when the middle of the scale dampens nothing.
    TrustService::Delta After(const MatchSummary& summary) {
        career.coachTrust = career.teamTrust = career.fanTrust = 50;
        TrustService::AfterMatch(career, summary, config, nullptr);
        return {career.coachTrust - 50, career.teamTrust - 50, career.fanTrust - 50};
    }
    MatchSummary match;
};

static void ExpectDelta(const TrustService::Delta& change, int coach, int team, int fans) {
    EXPECT_EQ(change.coach, coach);
    EXPECT_EQ(change.team, team);
    EXPECT_EQ(change.fans, fans);
}

TEST_F(StandingTest, TrustHardlyMovesAtItsEnds) {
    struct Case {
        int from, by, to;
    };
    for (const Case& one : {Case{50, 10, 60}, Case{90, 5, 91}, Case{95, 5, 95}, Case{10, -10, 8},
                            Case{5, -5, 5}, Case{0, -3, 0}, Case{84, 1, 85}})
        EXPECT_EQ(TrustService::Damped(one.from, one.by), one.to) << one.from;
    EXPECT_FLOAT_EQ(TrustService::Damped(90.0f, 4.0f), 90.8f);
}

TEST_F(StandingTest, WhatHasDecidedIsNamed) {
    const float expected = match.rating;
    struct Case {
        float strengthGap, play;
        bool opponent, rating;
    };
    for (const Case& one : {Case{20, 0, true, false}, Case{20, -1.5f, false, true},
                            Case{-20, 0, true, true}, Case{-20, 1.5f, false, false}}) {
        match.strengthGap = one.strengthGap;
        match.rating = expected + one.play;
        std::string told;
        for (const ReportLine& line : TrustService::AfterMatch(career, match, config, nullptr))
            told += line.text;
        EXPECT_EQ(told.find("ждали меньше") != told.npos || told.find("ждут больше") != told.npos,
                  one.opponent)
            << told;
        EXPECT_EQ(told.find("Рейтинг: ") != told.npos, one.rating) << told;
    }
}

TEST_F(StandingTest, AMatchAsExpectedChangesOnlyWhatItsResultDoes) {
    EXPECT_TRUE(TrustService::AfterMatch(career, match, config, nullptr).empty());
    match.won = true;
    ExpectDelta(After(match), 1, 1, 1);
    match.won = false;
    match.lost = true;
    ExpectDelta(After(match), 0, 0, -1);
    match.sentOff = true;
    ExpectDelta(After(match), -6, -6, -7);
    career.captain = true;  // answers for it by a quarter more
    ExpectDelta(After(match), -8, 0, -9);
    career.captain = false;
    match = {.rating = match.rating, .ovr = 40, .position = &striker, .goals = 1, .assists = 1};
    ExpectDelta(After(match), 0, 2, 2);
    career.negotiatedExtras = 100;  // who asked for more has to show more
    EXPECT_LT(After(match).coach, 0);
}

TEST_F(StandingTest, EachCoachValuesSomethingElse) {
    const auto by = [&](CoachBias bias, int attack, int defence) {
        MatchSummary played = match;
        played.attackWon = attack;
        played.defenseWon = defence;
        career.coach = {"Vic Moor", bias};
        return After(played).coach;
    };
    EXPECT_GT(by(CoachBias::Result, 8, 0), by(CoachBias::Result, 0, 8));
    EXPECT_LT(by(CoachBias::Worker, 8, 0), by(CoachBias::Worker, 0, 8));
    match.rating += 3;
    EXPECT_LT(by(CoachBias::Demanding, 0, 0), by(CoachBias::Result, 0, 0));
    EXPECT_LT(by(CoachBias::Builder, 0, 0), by(CoachBias::Result, 0, 0));
    match.rating -= 3;
    EXPECT_EQ(by(CoachBias::Easygoing, 0, 0), 4) << "he likes everybody a little";
    match.won = true;
    EXPECT_GT(by(CoachBias::Easygoing, 0, 0), 5);
}

TEST_F(StandingTest, GoalsAreExpectedOfWhoeverScoresThem) {
    const auto expected = [](const char* position) {
        return CoachService::Expectation(CoachBias::Result,
                                         ShippedContent().FindPosition(position));
    };
    EXPECT_EQ(expected("attacking_mid"), expected("st"));
    EXPECT_NE(expected("cm"), expected("st"));
}

TEST_F(StandingTest, WordsFollowTheLevels) {
    EXPECT_EQ(TrustService::Describe({3, 0, -2}), "Доверие: тренер +3, болельщики −2.");
    for (const auto& [trust, level] : {std::pair{85, "полное доверие"},
                                       {84, "тебе верят"},
                                       {15, "плохое"},
                                       {14, "тебя не хотят видеть"}})
        EXPECT_EQ(TrustService::Level(trust), level);
    EXPECT_EQ(TrustService::CoachMilestone(29).text, "ещё 1 — и сомневается");
    EXPECT_TRUE(TrustService::CoachMilestone(85).reached);
    EXPECT_EQ(TrustService::TeamMilestone(25).distance, 1);
    EXPECT_EQ(TrustService::TeamMilestone(26).distance, 49);
    EXPECT_EQ(TrustService::FanMilestone(70).distance, 15);
}

TEST_F(StandingTest, AChangeIsRecentForAWeek) {
    const auto shift = [&] {
        return TrustService::RecentShift(career, career.coachTrust, career.coachTrustLastWeek);
    };
    EXPECT_FALSE(shift());
    TrustService::Add(career, {4, 0, 0}, config);
    TrustService::Add(career, {4, 0, 0}, config);
    EXPECT_EQ(shift(), 8);
    ++career.week;
    EXPECT_EQ(shift(), 8);
    TrustService::Shift(career, {.coach = 60});
    EXPECT_EQ(shift(), 42) << "what he was told, up to the end of the scale";
    career.week += 2;
    EXPECT_FALSE(shift());
    career.week = 1;
    EXPECT_FALSE(shift()) << "a new season";
    for (const auto meet : {TrustService::ResetForNewCoach, TrustService::ResetForNewClub}) {
        ++career.week;
        TrustService::Shift(career, {.coach = 60});
        meet(career, player);
        EXPECT_FALSE(shift()) << "another man has thought so";
    }
    TrustService::Shift(career, {.coach = 5});
    EXPECT_EQ(shift(), 5) << "his first week there";
}

// ---- His price ----

TEST_F(StandingTest, FansJudgeAManByHisFee) {
    ContractOffer offer;
    constexpr int64_t kHighest = 1'000'000;
    const auto kind = [&] { return PriceProbationService::KindOf(offer, kHighest, config); };
    EXPECT_EQ(kind(), PriceKind::Free);
    offer.transferFee = kHighest;
    EXPECT_EQ(kind(), PriceKind::Expensive);
    offer.transferFee /= 2;
    EXPECT_EQ(kind(), PriceKind::None);
    offer.isLoan = true;
    offer.transferFee = 0;
    EXPECT_EQ(kind(), PriceKind::None);

    const auto scaled = [&](PriceKind price, int fans) {
        PriceProbationService::Start(career, price, 1, config);
        return PriceProbationService::ScaleFans(career, fans, config);
    };
    EXPECT_EQ(scaled(PriceKind::Expensive, -3), -4);
    EXPECT_EQ(scaled(PriceKind::Expensive, 3), 4);
    EXPECT_EQ(scaled(PriceKind::Free, 3), 3);
    EXPECT_EQ(scaled(PriceKind::Free, -5), -3);
    EXPECT_EQ(scaled(PriceKind::None, -5), -5);
}

TEST_F(StandingTest, AfterTenMatchesTheyKnow) {
    for (float gap : {0.0f, -0.1f}) {
        PriceProbationService::Start(career, PriceKind::Expensive, 1, config);
        const auto after = [&] { return PriceProbationService::AfterMatch(career, gap, config); };
        for (int played = 1; played < 10; ++played)
            EXPECT_EQ(after().line, "");
        const auto verdict = after();
        EXPECT_TRUE(verdict.line.starts_with("10 "));
        EXPECT_EQ(verdict.fans, gap < 0 ? 0 : config.priceJustifiedFans);
        EXPECT_EQ(after().line, "");
    }
    PriceProbationService::Start(career, PriceKind::Expensive, 1, config);
    for (int played = 1; played < 10; ++played)
        ExpectDelta(After(match), 0, 0, 0);
    ExpectDelta(After(match), 0, 0, 5);
}

// ---- His name ----

TEST_F(StandingTest, ANameComesFasterThanItGoes) {
    EXPECT_EQ(ReputationService::Step(0, 1000, config), 80);
    EXPECT_EQ(ReputationService::Step(1000, 0, config), 970);
    EXPECT_EQ(ReputationService::Step(10, 11, config), 11);
    EXPECT_EQ(ReputationService::Step(11, 10, config), 10);
    EXPECT_FLOAT_EQ(ReputationService::AgeFade(36, config), 0.52f);
    EXPECT_FLOAT_EQ(ReputationService::AgeFade(45, config), 0.5f);

    FameContext club;
    club.ovr = 70;
    const int usual = ReputationService::Target(club, config);
    for (const auto& change : std::initializer_list<void (*)(FameContext&)>{
             [](FameContext& fame) { fame.startShare = 1; },
             [](FameContext& fame) { fame.fanTrust = 70; },
             [](FameContext& fame) { fame.captain = true; },
             [](FameContext& fame) { fame.countryPrestige = 5; },
             [](FameContext& fame) { fame.continental = true; },
             [](FameContext& fame) { fame.legacy = 50; }}) {
        FameContext better = club;
        change(better);
        EXPECT_GT(ReputationService::Target(better, config), usual);
    }
}

TEST_F(StandingTest, WhoMeetsHisFansEveryWeekIsBetterKnownForIt) {
    const BalanceConfig& shipped = ShippedContent().balance;
    constexpr int kDeserved = 300;
    int reputation = kDeserved;
    for (int week = 0; week < 20; ++week)
        reputation =
            ReputationService::Step(reputation + shipped.lifePublicReputation, kDeserved, shipped);
    EXPECT_GT(reputation, kDeserved);
}

TEST_F(StandingTest, HonoursFadeWithTheYears) {
    SeasonRecord best;
    best.season = 2;
    best.champion = best.promoted = true;
    EXPECT_EQ(ReputationService::LegacyFromHistory({&best}, 2, config), 95);
    EXPECT_EQ(ReputationService::LegacyFromHistory({&best}, 5, config), 33);
    EXPECT_EQ(ReputationService::DecayLegacy(1, config), 0);
    EXPECT_EQ(ReputationService::DecayLegacy(10, config), 7);
}

// ---- The armband ----

TEST_F(StandingTest, ACaptainIsOfferedTheArmbandOnceASeason) {
    player.ageYears = 26;
    player.reputation = 300;
    career.season = 3;
    career.lastTransferSeason = 1;
    EXPECT_EQ(CaptainService::Weight(career, player), 20);
    EXPECT_FALSE(CaptainService::Eligible(career, player, config));
    career.coachTrust = career.teamTrust = 85;
    EXPECT_TRUE(CaptainService::Eligible(career, player, config));
    career.captainOfferSeason = career.season;
    EXPECT_FALSE(CaptainService::Eligible(career, player, config));
    career.lastTransferSeason = career.season;
    EXPECT_FALSE(CaptainService::CanWearArmband(career, player, config)) << "he is new here";

    CaptainService::Grant(career);
    EXPECT_EQ(CaptainService::SeasonsAsCaptain(career), 1);
    EXPECT_FALSE(CaptainService::ShouldLose(career, player, config));
    career.benchWeeksInRow = config.captainBenchWeeksLost;
    EXPECT_TRUE(CaptainService::ShouldLose(career, player, config));
}

TEST_F(StandingTest, ACaptainsRaiseComesOnceAClub) {
    for (const auto& [wage, raise] : {std::pair<int64_t, int64_t>{10, 1}, {10'000, 800}}) {
        CaptainService::ResetForNewClub(career);
        career.wagePerWeek = wage;
        EXPECT_EQ(CaptainService::TakeRaise(career, config), raise);
        EXPECT_EQ(CaptainService::TakeRaise(career, config), 0);
        EXPECT_EQ(career.wagePerWeek, wage + raise);
    }
    career.captain = true;
    EXPECT_EQ(CaptainService::TeamFloor(career, config, 70, 55), 60);
    EXPECT_EQ(CaptainService::TeamFloor(career, config, 58, 50), 58);
}

// ---- Coaches ----

TEST_F(StandingTest, AFormerCoachCallsFromABetterClub) {
    EXPECT_TRUE(CoachCallService::Due(career, 5, 0.34));
    EXPECT_FALSE(CoachCallService::Due(career, 5, 0.35));
    career.coachCallSeason = 4;
    EXPECT_FALSE(CoachCallService::Due(career, 5, 0));

    const auto coach = [](const char* name, int season, int trust) {
        return PersonMemory{.name = name,
                            .role = PersonRole::Coach,
                            .clubId = "eng_b1",
                            .toSeason = season,
                            .trustAtParting = trust};
    };
    career.people = {coach("Cold", 4, 64), coach("Stayed", 3, 90), coach("Warm", 2, 65),
                     coach("Early", 1, 99)};
    const auto* caller =
        CoachCallService::Caller(career, [](const std::string&) { return "Stayed"; });
    ASSERT_TRUE(caller);
    EXPECT_EQ(caller->name, "Warm");

    const auto strength = [](const std::string& id) { return std::stof(id); };
    EXPECT_EQ(CoachCallService::PickClub({"50", "52", "53", "54", "90"}, "50", "53", strength),
              "52");
    career.coachCall = {"52", "53", "Warm", CoachBias::Worker, 5};
    EXPECT_EQ(CoachCallService::CoachFor(career, "52", 6)->name, "Warm");
    EXPECT_FALSE(CoachCallService::CoachFor(career, "52", 7));
    EXPECT_FALSE(CoachCallService::CoachFor(career, "53", 5));
}
