// A hero at the best club of a small England, in his thirtieth week, with the lines that players
// get.
#pragma once

#include <gtest/gtest.h>

#include "Data/BalanceConfig.h"
#include "Flow/ShippedContent.h"
#include "Flow/SmallWorld.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "World/ScorerService.h"

struct PressTest : testing::Test {
    PressTest() {
        content.press = ShippedContent().press;
        content.world = SmallWorld();
        data.world = SeasonService::CreateWorld(content.world);
        data.player = PlayerState::CreateRookie("Ada", "Moss", "st", 9);
        data.player.social.handle = "@adamoss";
        CareerState& career = data.career;
        career.clubId = "eng_a1";
        career.countryId = "eng";
        career.season = 2;
        career.week = career.weeksLived = 30;
        ScorerService::InvalidateIndex();
    }

    ScorerState& AddPlayer(const std::string& name, const std::string& clubId, int goals = 0) {
        ScorerState& player = data.world.scorers.emplace_back();
        player.name = name;
        player.clubId = clubId;
        player.goals = goals;
        player.id = data.world.nextPlayerId++;
        ScorerService::InvalidateIndex();
        return player;
    }

    LeagueState& Division() { return *data.world.FindByLeagueId("league_eng_top"); }

    // The club's next league match, with its round behind it.
    void Play(const std::string& clubId, int goals, int against) {
        LeagueState& division = Division();
        Fixture& match = *LeagueService::PlayerFixture(division, clubId);
        const bool home = match.homeId == clubId;
        LeagueService::ApplyResult(division, match, home ? goals : against, home ? against : goals);
        ++division.round;
    }

    Content content{std::make_shared<BalanceConfig>()};
    SaveData data;
    Newsroom room{content, data};
    SocialState& social = data.player.social;
};
