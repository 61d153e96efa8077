// The hero and his national team: how far he is trusted, who stands in his place, how it ends.
#include "Data/NameBankDef.h"
#include "Flow/SmallWorld.h"
#include "Hero/HeroFixture.h"
#include "Hero/MatchSummary.h"
#include "Hero/NationalCaptainService.h"
#include "Hero/NationalCoachService.h"
#include "Hero/NationalFarewellService.h"
#include "Hero/NationalRivalService.h"
#include "Hero/NationalTrustService.h"
#include "Hero/TrustService.h"

struct NationalTeamTest : HeroTest {
    MatchSummary Match(float rating, int goals = 0) const {
        MatchSummary match;
        match.ovr = 60;
        match.position = &striker;
        match.goals = goals;
        match.rating = TrustService::ExpectedRating(60, config, &striker) + rating;
        return match;
    }
    // The change that a club match makes from the middle.
    int Change(const MatchSummary& match, float clubStrength = 62) {
        national.trust = 50;
        NationalTrustService::AfterClubMatch(national, match, clubStrength, config);
        return national.trust - 50;
    }
};

TEST_F(NationalTeamTest, StrongTeamsAskForMore) {
    using namespace NationalTrustService;
    config.nationalTrustPerStrength = 1.6f;
    EXPECT_EQ(Required(60, config), 42);
    EXPECT_EQ(Required(80, config), 74);
    EXPECT_EQ(Required(20, config), 15);
    EXPECT_EQ(Required(99, config), 92);
    EXPECT_EQ(DropLevel(80, config), 66);
    EXPECT_EQ(StartBar(80, config, 0), 84);
    EXPECT_EQ(StartBar(80, config, 11), 90) << "a bar that a man can reach";

    player.reputation = 100;
    EXPECT_EQ(Baseline(player, config), 14);
    player.reputation = 900;
    EXPECT_EQ(Baseline(player, config), 70);
    EnsureSeeded(national, player, 80, config);
    EXPECT_EQ(national.trust, 70);
    player.reputation = 0;
    WeeklyDrift(national, player, config);
    EXPECT_EQ(national.trust, 69);
    national.calledUp = true;
    WeeklyDrift(national, player, config);
    EXPECT_EQ(national.trust, 69) << "in the squad only matches count";
}

TEST_F(NationalTeamTest, CoachesJudgeClubMatchesByWhatTheyValue) {
    EXPECT_EQ(Change(Match(1)), 2);
    EXPECT_EQ(Change(Match(1, 2)), 6);
    EXPECT_GT(Change(Match(1, 2), 82), 6) << "a great club counts for more";
    MatchSummary sentOff = Match(0);
    sentOff.sentOff = true;
    EXPECT_EQ(Change(sentOff), -5);

    national.coachName = "Ed Norr";
    struct Case {
        CoachBias bias;
        int goals, idle, bar, win;
    };
    for (const Case& of : {Case{CoachBias::Result, 7, 2, 0, 0},
                           {CoachBias::Builder, 5, 1, 0, 0},
                           {CoachBias::Demanding, 6, 2, 5, 0},
                           {CoachBias::Easygoing, 6, 2, 0, 1}}) {
        national.coachBias = of.bias;
        EXPECT_EQ(Change(Match(1, 2)), of.goals);
        national.trust = 50;
        NationalTrustService::AfterIdleWeek(national, config);
        EXPECT_EQ(national.trust, 50 - of.idle);
        EXPECT_EQ(NationalCoachService::StartBarShift(national), of.bar);
        EXPECT_EQ(NationalCoachService::TeamResult(national, true, false), of.win);
    }
}

TEST_F(NationalTeamTest, ACoachStaysForFourSeasonsOrUntilATournamentFails) {
    const NameBankDef names = SmallBank();
    NationalCoachService::EnsureCoach(national, "eng", 3, names);
    const std::string first = national.coachName;
    EXPECT_FALSE(first.empty());
    EXPECT_FALSE(NationalCoachService::ShouldChange(national, 6));
    EXPECT_TRUE(NationalCoachService::ShouldChange(national, 7));
    national.coachChangeDue = true;
    EXPECT_TRUE(NationalCoachService::ShouldChange(national, 4));
    const std::string news = NationalCoachService::Change(national, "eng", 4, names);
    EXPECT_NE(national.coachName, first);
    EXPECT_NE(news.find(national.coachName), std::string::npos);
    national.trust = 80;
    player.reputation = 0;
    NationalTrustService::MeetNewCoach(national, player, config);
    EXPECT_EQ(national.trust, 60);
    EXPECT_FALSE(NationalCoachService::ShouldChange(national, 4));

    NationalState again;
    NationalCoachService::EnsureCoach(again, "eng", 3, names);
    EXPECT_EQ(again.coachName, first) << "the same in every career";
}

TEST_F(NationalTeamTest, TheArmbandIsWonOnThePitchAndLostOnTheBench) {
    using enum NationalCaptainChange;
    const auto play = [&](bool started) {
        return NationalCaptainService::AfterMatch(national, player, started, 70, 5, config);
    };
    national.calledUp = true;
    national.caps = 30;
    national.trust = 80;
    player.ageYears = 25;
    EXPECT_EQ(play(true), None);
    player.ageYears = 26;
    EXPECT_EQ(play(false), None);
    EXPECT_EQ(play(true), Given);
    EXPECT_EQ(national.captainSince, 5);
    EXPECT_EQ(play(false), None);
    EXPECT_EQ(play(false), None);
    EXPECT_EQ(play(true), None);
    EXPECT_EQ(play(false), None);
    EXPECT_EQ(play(false), None);
    EXPECT_EQ(play(false), Lost);
    EXPECT_TRUE(national.everCaptain);
    EXPECT_FALSE(NationalCaptainService::OnDropped(national));
}

TEST_F(NationalTeamTest, HeSaysGoodbyeOnce) {
    using namespace NationalFarewellService;
    national.calledUp = true;
    national.caps = 10;
    player.ageYears = 31;
    national.tournamentId = "nt_euro";
    EXPECT_FALSE(CanAnnounce(national, player)) << "not during a tournament";
    national.tournamentId.clear();
    EXPECT_TRUE(CanAnnounce(national, player));
    Announce(national, 9);
    EXPECT_FALSE(CanAnnounce(national, player));
    EXPECT_TRUE(IsFarewellMatch(national) && BlocksDrop(national));
    EXPECT_NE(Close(national).find("матчей 10"), std::string::npos);
    EXPECT_TRUE(BlocksCallUp(national) && CountsForFame(national));
    EXPECT_FALSE(IsFarewellMatch(national) || BlocksDrop(national) || national.calledUp);
}

TEST_F(NationalTeamTest, HeIsToldWhenHeWinsOrLosesThePlace) {
    const auto line = [&](bool started, const char* rival) {
        return NationalRivalService::StartChangeLine(national, started, rival);
    };
    EXPECT_EQ(line(false, "Cy Dorn"), "") << "nothing to compare with";
    EXPECT_EQ(line(true, "Cy Dorn"), "Cy Dorn уступил тебе место в старте.");
    EXPECT_EQ(line(true, "Cy Dorn"), "");
    EXPECT_EQ(line(false, ""), "");
    EXPECT_EQ(line(true, "Cy Dorn"), "Cy Dorn уступил тебе место в старте.");
    EXPECT_EQ(line(false, "Cy Dorn"), "Cy Dorn вернул себе место в старте.");
}

TEST(NationalTrust, AFewMinutesSayLittle) {
    const BalanceConfig config;
    NationalState started, cameOn;
    started.trust = cameOn.trust = 60;
    MatchSummary match{.rating = 6, .ovr = 90};
    NationalTrustService::AfterNationalMatch(started, match, config);
    match.minutes = 5;
    NationalTrustService::AfterNationalMatch(cameOn, match, config);
    EXPECT_LT(started.trust, 56);
    EXPECT_GE(cameOn.trust, 59) << "else nobody comes back from the bench";
}
