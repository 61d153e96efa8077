// How a match of his begins: where it is played, and what he brings from the rest of his life.
#include <functional>

#include "Data/BalanceConfig.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/MatchDay.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/SampleDays.h"
#include "Hero/EnergyTrackService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Match/MatchSimulator.h"
#include "Season/CupService.h"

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

TEST_F(MatchSetupTest, WhateverHeHasMadeOfHimselfPlaysAlong) {
    struct Case {
        const char* what;
        std::function<void()> has;
        std::function<float(const MatchSetup&)> brings;
    };
    const auto bought = [this](std::string_view skill) {
        return [this, skill] { hero.unlockedPerkIds.emplace_back(skill); };
    };
    const auto fit = [this] { hero.energyLevel = EnergyTrackService::MaxLevel; };
    using Day = const MatchSetup&;
    for (const Case& of : {
             Case{"weak foot", [&] { hero.weakFoot = 5; },
                  [](Day day) { return day.weakFootStars; }},
             {"penalties", [&] { hero.penaltySkill = 90; },
              [](Day day) { return day.penaltySkill; }},
             {"skill", bought("second_lungs"), [](Day day) { return day.perks.energyGuard; }},
             {"from the spot", bought("penalty_taker"),
              [](Day day) { return day.penaltyPerkBonus; }},
             {"free kicks", bought("setpiece"), [](Day day) { return day.setPiecePerk; }},
             {"stamina", fit, [](Day day) { return -day.energyDrainMultiplier; }},
             {"second wind", fit, [](Day day) { return day.energyFloorLift; }},
             {"weeks in bed", [&] { hero.formShortage = 1; },
              [](Day day) { return day.formPenalty; }},
             {"trainer", [&] { state.personalCoach.emplace().bonus = 0.5f; },
              [](Day day) { return day.xpMultiplier; }},
             {"armband", [&] { state.captain = true; }, [](Day day) { return day.captain; }},
             {"team-mates who finish", [&] { state.teamTrust = 100; },
              [](Day day) { return day.assistConversionMultiplier; }},
             {"team-mates who pass", [&] { state.teamTrust = 100; },
              [](Day day) { return day.episodeMean; }},
         }) {
        state.teamTrust = 10;
        hero.unlockedPerkIds.clear();
        hero.energyLevel = 0;
        const auto brings = [&] {
            MatchInPlay match;
            match.opponentId = "eng_a1";
            GameFlow::SetUpClubMatch(career, match);
            return of.brings(*match.setup);
        };
        const float before = brings();
        of.has();
        EXPECT_GT(brings(), before) << of.what;
    }
}

TEST_F(MatchSetupTest, HomeHelpsWhoeverPlaysThere) {
    const auto gap = [this](bool home) {
        MatchInPlay match;
        match.opponentId = GameFlow::PlayerDivision(career)->clubIds.front();
        match.home = home;
        GameFlow::SetUpClubMatch(career, match);
        EXPECT_FALSE(match.setup->teamScorers.empty());
        EXPECT_FALSE(match.setup->opponentScorers.empty());
        return match.strengthGap;
    };
    EXPECT_FLOAT_EQ(gap(false) - gap(true), 2 * career.content.balance.homeStrengthBonus);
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

struct EuropeanMatchTest : MatchSetupTest {
    EuropeanMatchTest() : cup(*data->world.FindCup("cup_champions")) {
        for (CupState& other : data->world.cups)
            other.finished = &other != &cup;
        cup.started = true;
        cup.inQualifyingRound = false;
        cup.clubIds = {"eng_a1", state.clubId, "eng_a2", "eng_a3"};
    }
    std::optional<MatchInPlay> Next() {
        while (!GameFlow::MidweekOpen(career) || GameFlow::PendingCups(career).empty())
            state.week = ++state.matchWeek;
        return GameFlow::BeginClubMatch(career, true);
    }
    CupState& cup;
};

TEST_F(EuropeanMatchTest, OnlyTheFinalIsOnNeutralGround) {
    for (const size_t clubs : {4, 2}) {
        cup.clubIds.resize(clubs);
        CupService::RebuildTies(cup);
        EXPECT_EQ(Next().value().neutral, clubs == 2);
    }
}

TEST_F(EuropeanMatchTest, YellowCardsAreForgottenOnceASeason) {
    CupService::BuildLeaguePhase(cup, 2);
    for (const bool forgets : {true, false}) {
        hero.continentalYellowCards = 1;
        Next();
        EXPECT_EQ(hero.continentalYellowCards == 0, forgets);
    }
}

TEST_F(EuropeanMatchTest, TheLastFourBeginWithoutYellowCards) {
    for (const char* club : {"esp_a1", "esp_a2", "ita_a1", "ita_a2"})
        cup.clubIds.emplace_back(club);
    CupService::RebuildTies(cup);
    MatchResult result;
    result.minutes = 90;
    result.teamScore = 1;
    for (int leg = 0; leg < 2; ++leg) {
        hero.continentalYellowCards = 1;
        const MatchInPlay match = Next().value();
        EXPECT_EQ(match.setup->knockout, leg == 1);
        EXPECT_EQ(match.setup->firstLegTeamGoals, leg);
        GameFlow::EndClubMatch(career, match, result);
        EXPECT_EQ(hero.continentalYellowCards, 1 - leg);
    }

    CupState& finals = data->world.nationCups.emplace_back();
    finals.cupId = data->national.tournamentId = "nt_euro";
    finals.started = data->national.pendingTournamentMatch = true;
    for (const size_t countries : {8, 4}) {
        finals.clubIds = {state.countryId, "lie", "esp", "ita", "ger", "fra", "por", "ned"};
        finals.clubIds.resize(countries);
        CupService::RebuildTies(finals);
        hero.nationalYellowCards = 1;
        EXPECT_TRUE(GameFlow::BeginFinalsMatch(career));
        EXPECT_EQ(hero.nationalYellowCards, countries == 8);
    }
}

TEST_F(MatchSetupTest, OfTwoLegsOneWinIsNoPromotion) {
    PlayoffRun& playoff = state.playoff;
    playoff.active = playoff.decider = playoff.twoLegs = true;
    playoff.opponentId = state.clubId;
    const std::string told = GameFlow::PlayoffLine(career);
    EXPECT_TRUE(told.ends_with("Решает сумма двух матчей. Победа — повышение.")) << told;
}
