#include "Save/SaveMigrator.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "Platform/Json.h"
#include "Platform/Log.h"

namespace {

std::unique_ptr<SaveData> Open(std::string_view json) {
    std::string failure;
    std::unique_ptr<SaveData> data = SaveMigrator::Migrate(json, failure);
    EXPECT_EQ(data == nullptr, !failure.empty());
    return data;
}

std::vector<std::string> LinesOf(std::string_view json) {
    std::vector<std::string> lines;
    const int listener =
        Log::Subscribe([&](Log::Level, std::string_view text, auto) { lines.emplace_back(text); });
    EXPECT_TRUE(Open(json));
    Log::Unsubscribe(listener);
    return lines;
}

}  // namespace

TEST(SaveMigrator, RefusesWhatIsNoSave) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "Пустой JSON сейва."},
        {" \n", "Пустой JSON сейва."},
        {"{}", "В сейве нет корректного поля version — файл битый."},
        {R"({"version":0})", "В сейве нет корректного поля version — файл битый."},
        {R"({"career":{"version":5}})", "В сейве нет корректного поля version — файл битый."},
        {R"({"version":120,"player":{)", "В сейве нет корректного поля version — файл битый."},
    };
    for (const auto& [json, expected] : cases) {
        std::string failure;
        EXPECT_FALSE(SaveMigrator::Migrate(json, failure)) << json;
        EXPECT_EQ(failure, expected) << json;
    }
}

TEST(SaveMigrator, BringsTheFirstSavesUpToDate) {
    const char* json = R"({"version":1,
        "player":{"firstName":"Ян","positionId":"wg","ownedLifestyleIds":["car","","flat"]},
        "career":{"clubId":"a","season":4,"rivalName":"Ли","rivalOvr":61,"weekFocus":1,
                  "demand":{"premiumPerSegment":500},"playoffActive":true,"playoffHome":true},
        "world":{"euroSlots":[{"clubId":"a"}],"qualifyingTournamentId":"nt_world",
                 "nationCups":[{"nationalAwards":{"players":[{"positionId":"fullback"}]}}]}})";
    const std::unique_ptr<SaveData> data = Open(json);
    ASSERT_TRUE(data);
    EXPECT_EQ(data->version, 120);
    EXPECT_EQ(data->player.positionId, "rw");
    EXPECT_EQ(data->world.nationCups[0].nationalAwards->players[0].positionId, "rb");
    ASSERT_EQ(data->player.ownedLifestyle.size(), 2u);
    EXPECT_EQ(data->player.ownedLifestyle[1].id, "flat");
    EXPECT_EQ(data->career.rival.name, "Ли");
    EXPECT_EQ(data->career.rival.ovr, 61);
    EXPECT_EQ(data->career.weekFocus, WeekFocus::Training);
    EXPECT_EQ(data->career.demand.premiumPerTask, 500);
    EXPECT_TRUE(data->world.euroSlots.empty());
    EXPECT_EQ(data->world.qualifyingTournamentIds, std::vector<std::string>{"nt_world"});
    EXPECT_EQ(data->career.playoff.leg, 1);
    EXPECT_TRUE(data->career.playoff.seeded);

    const std::vector<std::string> lines = LinesOf(json);
    EXPECT_EQ(lines.size(), 81u);
    EXPECT_EQ(lines[50], "[SaveMigrator] v51 -> v52: покупок переведено в записи — 2.");
    EXPECT_EQ(lines[71],
              "[SaveMigrator] v72 -> v73: конкурент переезжает в своё состояние («Ли», уровень "
              "61); состояние и травма начинаются с нуля.");
    EXPECT_EQ(LinesOf(R"({"version":1})").size(), 80u) << "there were no things to rewrite";
    EXPECT_TRUE(LinesOf(R"({"version":82})").empty());
}

TEST(SaveMigrator, NewRulesWaitForTheNextSeason) {
    // From which version on a save has already decided each rule.
    const std::pair<int, int WorldState::*> rules[] = {
        {85, &WorldState::mayPlayoffsFromSeason},    {106, &WorldState::lowerPlayoffsFromSeason},
        {112, &WorldState::realPlayoffsFromSeason},  {113, &WorldState::realCalendarFromSeason},
        {114, &WorldState::stagesAtBreakFromSeason},
    };
    for (int version : {84, 85, 105, 110, 113, 114, 120, 121}) {
        const auto data = Open(fmt::format(R"({{"version":{},"career":{{"season":6}}}})", version));
        for (const auto& [since, rule] : rules)
            EXPECT_EQ(data->world.*rule, version < since ? 7 : 1) << version << " " << since;
    }
}

TEST(SaveMigrator, WhatWasAbsentIsAbsentAgain) {
    SaveData data;
    data.version = 120;
    CupState& cup = data.world.nationCups.emplace_back();
    cup.nationalAwards.emplace().completeCoverage = false;
    cup.leaguePhase.emplace().circles = 1;
    CupState& played = data.world.cups.emplace_back();
    played.leaguePhase.emplace().clubIds = {"a"};
    played.nationalAwards.emplace().resolved = true;
    data.career.agent.emplace().id = "agent";
    data.career.marketer.emplace().tier = 2;
    data.career.homeStory.emplace().step = 1;
    data.national.tournamentHistory.emplace_back().bestPlayer.emplace();

    const std::unique_ptr<SaveData> read = Open(WriteJson(data));
    EXPECT_FALSE(read->world.nationCups[0].nationalAwards);
    EXPECT_FALSE(read->world.nationCups[0].leaguePhase);
    EXPECT_TRUE(read->world.cups[0].leaguePhase);
    EXPECT_TRUE(read->world.cups[0].nationalAwards);
    EXPECT_TRUE(read->career.agent);
    EXPECT_FALSE(read->career.marketer);
    EXPECT_FALSE(read->career.homeStory);
    EXPECT_FALSE(read->national.tournamentHistory[0].bestPlayer);
}

TEST(SaveMigrator, RepairsTheFamily) {
    const auto relations = [](const char* json) {
        return Open(fmt::format(R"({{"version":83,"player":{{{}}}}})", json))->player.relations;
    };
    const RelationsState absent = relations("");
    EXPECT_EQ(absent.parents, 0.75f);
    EXPECT_EQ(absent.home, -1);
    EXPECT_TRUE(SameRecord(relations(R"("relations":{"parents":0,"home":0,"parentsFrozenUntil":0,
                                        "homeFrozenUntil":0})"),
                           absent));
    // Season 2 ends with its last Saturday of May 2028; the freeze ends the day after.
    const RelationsState frozen = relations(R"("relations":{"parentsFrozenUntil":3})");
    EXPECT_EQ(frozen.parentsFrozenUntilDay, SaveMigrator::SeasonToDay(3));
    EXPECT_EQ(frozen.parentsFrozenUntilDay, 10375);
    EXPECT_EQ(frozen.parentsFrozenUntil, -1);
    EXPECT_EQ(frozen.homeFrozenUntilDay, -1);
}

TEST(SaveMigrator, RefusesNestingWithoutEnd) {
    std::string deep = R"({"version":1,"x":)";
    deep += std::string(200'000, '[') + std::string(200'000, ']') + "}";
    EXPECT_FALSE(Open(deep));
}
