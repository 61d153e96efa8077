// A hero in his second season at a club, with everything that rules about him ask for.
#pragma once

#include <gtest/gtest.h>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"

struct HeroTest : testing::Test {
    HeroTest() {
        player = PlayerState::CreateRookie("Miro", "Calden", "st", 9);
        striker.id = "st";
        striker.ovrWeights = {{AttributeType::Finishing, 1}};
        career.season = 2;
        career.week = 10;
        career.matchWeek = 10;
        career.clubId = "eng_a1";
        career.leagueId = "league_eng_d2";
        career.countryId = "eng";
        career.wagePerWeek = 16000;
        career.coachTrust = career.teamTrust = career.fanTrust = 50;
        career.rival.name = "Jon Adler";
        career.rival.ovr = 40;
    }

    BalanceConfig config;
    PositionDef striker;
    PlayerState player;
    CareerState career;
    NationalState national;
    Random random{7};
};
