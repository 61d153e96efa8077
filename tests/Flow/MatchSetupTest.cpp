// What he brings to a match from the rest of his life.
#include "Data/BalanceConfig.h"
#include "Flow/MatchDay/MatchDay.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchInPlay.h"
#include "Flow/SampleDays.h"
#include "Match/MatchSetup.h"
#include "Match/MatchSimulator.h"

using MatchSetupTest = SampleDayTest;

TEST_F(MatchSetupTest, DrinksHurtHimWhoHasNoDoctor) {
    BalanceConfig rough = career.content.balance;
    rough.injuryChancePerEpisode = 0.05f;
    const auto injuries = [&](float strain) {
        state.stimulantStrain = strain;
        int hurt = 0;
        for (int seed = 0; seed < 100; ++seed) {
            MatchSetup setup;
            GameFlow::SetHero(career, {}, setup);
            setup.config = &rough;
            setup.seed = seed;
            MatchEngine match(setup, MatchVoice::Silent);
            Random choices(seed);
            MatchSimulator::PlayOut(match, ChoicePolicy::Balanced, choices);
            hurt += match.Result->exit == MatchExit::Injured;
        }
        return hurt;
    };
    EXPECT_GT(injuries(0.4f), injuries(0));
}

TEST_F(MatchSetupTest, APlayoffIsPlayedWhereItWasDrawn) {
    for (const bool home : {true, false}) {
        state.playoff = {};
        state.playoff.active = true;
        state.playoff.home = home;
        state.playoff.opponentId = "eng_a1";
        const auto match = GameFlow::BeginClubMatch(career, false);
        ASSERT_TRUE(match && match->playoff);
        EXPECT_EQ(match->home, home);
    }
}

TEST_F(MatchSetupTest, OfTwoLegsOneWinIsNoPromotion) {
    PlayoffRun& playoff = state.playoff;
    playoff.active = playoff.decider = playoff.twoLegs = true;
    playoff.opponentId = state.clubId;
    const std::string told = GameFlow::PlayoffLine(career);
    EXPECT_TRUE(told.ends_with("Решает сумма двух матчей. Победа — повышение.")) << told;
}
