// Content is read whole, and whatever is wrong in it is named.
#include "Data/Content.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "Data/BalanceConfig.h"
#include "Data/ContentRules.h"
#include "Platform/Files.h"
#include "Platform/Lists.h"
#include "Platform/Resources.h"

namespace {

class Written : public testing::Test {
protected:
    Written() {
        folder = testing::TempDir() + "brisola_content";
        std::filesystem::remove_all(folder);
        Resources::UseFolder(folder);
        Write("world/world", R"({"countries": ["abc"]})");
        Write("world/countries/abc", R"({"id": "abc", "divisions": [{"id": "league_abc_top"}]})");
    }
    ~Written() override { Resources::UseFolder(CONTENT_FOLDER); }

    void Write(const std::string& name, const std::string& text) {
        const std::filesystem::path path = folder + "/" + name + ".json";
        std::filesystem::create_directories(path.parent_path());
        ASSERT_TRUE(Files::Write(path.string(), text));
    }

    std::string folder;
    std::vector<std::string> problems;
};

using Lines = std::vector<std::string>;

}  // namespace

TEST_F(Written, ContentIsLinkedAndOverridesDefaults) {
    Write("balance", R"({"seasonWeeks": 38, "qualityAnchors": [1, 2]})");
    Write("names/abc", R"({"firstNames": ["Ana"], "lastNames": ["Silva"]})");
    Write("moments/shots", R"({"items": [{"id": "shot"}, {"id": "chip", "baseChance": 0.2}]})");
    Write("moments/passes", R"({"items": [{"id": "pass", "category": "Playmaking"}]})");
    Write("scenes/late", R"({"items": [{"id": "chase", "sceneText": "…", "options":
        [{"moment": "chip"}, {"moment": "pass", "next": ["shot", "chip"]}]}]})");
    const auto content = LoadContent(problems);
    EXPECT_EQ(problems, Lines{});

    EXPECT_EQ(content->balance.seasonWeeks, 38);
    EXPECT_EQ(content->balance.qualityAnchors, (std::vector<float>{1, 2}));
    EXPECT_EQ(content->balance.matchEpisodesMin, 3);
    EXPECT_TRUE(content->world.FindCountry("abc")->nameBank.IsUsable());
    EXPECT_EQ(content->moments.front().id, "pass");
    const SituationOption& pass = content->scenes[0].options[1];
    EXPECT_EQ(pass.actions.moment, content->FindMoment("pass"));
    EXPECT_EQ(pass.actions.next[1]->baseChance, 0.2f);
    EXPECT_TRUE(content->scenes[0].IsUsable());
}

TEST_F(Written, WhatIsWrongIsNamed) {
    Write("world/countries/abc", R"({"id": "abd", "prestige": "high", "confederation": "Uefo"})");
    Write("balance", R"({"rivalInjuryWeeks": [1], "sesonWeeks": 3})");
    Write("moments", R"({"items": [{"id": "shot"}, {"id": "pass", "failTexts": [7]}]})");
    Write("scenes", R"({"items": [{"id": "late", "options": [{"moment": "shoot"}]}]})");
    Write("drinks", "{\"items\": [\n{\"id\": \"cola\"},\n]}");
    Write("life/stories", R"({"items": [{"id": "lamp", "after": "dark"}]})");
    LoadContent(problems);
    EXPECT_EQ(problems,
              (Lines{"balance: rivalInjuryWeeks: the list must have 2 values",
                     "balance: the file: unknown key \"sesonWeeks\"",
                     "world/countries/abc: prestige: a text is not expected here",
                     "world/countries/abc: confederation: there is no value \"Uefo\"",
                     "world/countries/abc: its id is \"abd\"",
                     "moments: pass.failTexts[0]: a number is not expected here",
                     "scenes: late: there is no moment \"shoot\"", "drinks: line 3: Invalid value.",
                     "life/stories: lamp: there is no \"dark\""}));
}

TEST(ContentRules, FindWhatTheGameWouldTripOver) {
    const auto balance = std::make_shared<BalanceConfig>();
    balance->valueAgeUpTo.pop_back();
    Content content(balance);
    EventDef& event = content.events.emplace_back();
    event = {.id = "final_offer", .title = "…", .text = "{клуб} и {кто}", .requiresFlag = "met"};
    event.options.resize(2);
    event.options[0].text = event.options[1].text = "…";
    event.options[1].followUpId = "later";
    EventDef& tea = content.events.emplace_back();
    tea = {.id = "late_tea", .title = "…", .text = "…"};
    tea.options = {{.text = "Чай", .effect = {.energyDelta = 0.1f}},
                   {.text = "Сон", .effect = {.energyDelta = 0.05f, .moraleDelta = 0.02f}},
                   {.text = "Сок", .effect = {.energyDelta = 0.2f, .moraleDelta = -0.01f}}};
    MomentTypeDef& moment = content.moments.emplace_back();
    moment.id = "shot_box";
    moment.isGoalAttempt = true;
    moment.failTexts = {"Вратарь перевёл мяч в штангу."};

    LifeStoryDef& story = content.tales.stories.emplace_back();
    story = {.id = "lamp", .number = 1, .title = "Лампа", .endings = {"…", "…"}};
    story.parts = {{{"{partner} ждёт."}, {"…"}}};
    LifeMomentDef& cup = content.tales.moments.emplace_back();
    cup = {.id = "tea", .number = 1, .title = "Чай", .text = "…"};
    cup.options = {{.text = "Да", .energyDelta = 0.1f}, {.text = "Нет"}};

    Problems problems;
    CheckBalance(content.balance, problems);
    CheckTales(content, problems);
    CheckPools(content, problems);
    CheckMoments(content, problems);
    for (const char* expected :
         {"balance: valueAgeFactor: 8 values, but valueAgeUpTo has 7",
          "events: final_offer: {клуб} needs \"need\": \"ClubInterest\"",
          "events: final_offer: nothing fills {кто}",
          "events: final_offer: no option sets the flag met",
          "events: final_offer: there is no event \"later\"",
          "events: late_tea: \"Сон\" costs nothing, and neither does \"Чай\"",
          "events: late_tea: \"Сок\" reads as safe, but takes something",
          "life/stories: lamp: a part has 1 answers",
          "life/stories: lamp: {partner} needs \"circle\": \"Partner\"",
          "life/moments: tea: nobody has a reason for \"Нет\"",
          "moments: shot_box: failTexts: 2 causes: "
          "\"Вратарь перевёл мяч в штангу.\""})
        EXPECT_TRUE(Contains(problems.list, expected)) << expected;
}

// ---- The game's own content ----

namespace {

const Content& Shipped() {
    static std::vector<std::string> problems;
    static const auto content = [] {
        Resources::UseFolder(CONTENT_FOLDER);
        return LoadContent(problems);
    }();
    for (const std::string& problem : problems)
        ADD_FAILURE() << problem;
    problems.clear();
    return *content;
}

void ExpectNothing(const Problems& problems) {
    for (const std::string& problem : problems.list)
        ADD_FAILURE() << problem;
}

}  // namespace

TEST(Content, HoldsAWorldThatCanBePlayed) {
    Problems problems;
    CheckWorld(Shipped(), problems);
    CheckNames(Shipped(), problems);
    CheckBalance(Shipped().balance, problems);
    ExpectNothing(problems);
}

TEST(Content, HoldsMomentsForEveryPosition) {
    Problems problems;
    CheckMoments(Shipped(), problems);
    ExpectNothing(problems);
}

TEST(Content, HoldsScenesForEveryPosition) {
    Problems problems;
    CheckScenes(Shipped(), problems);
    ExpectNothing(problems);
}

TEST(Content, HoldsPositionsOriginsAndPerks) {
    Problems problems;
    CheckPlayers(Shipped(), problems);
    ExpectNothing(problems);
}

TEST(Content, HoldsPoolsThatNeverRunDry) {
    Problems problems;
    CheckPools(Shipped(), problems);
    CheckBrands(Shipped(), problems);
    ExpectNothing(problems);
}

TEST(Content, HoldsALifeBesideFootball) {
    Problems problems;
    CheckTales(Shipped(), problems);
    ExpectNothing(problems);
}

TEST(Content, HoldsEveryLineThatThePressNeeds) {
    Problems problems;
    CheckPress(Shipped().press, problems);
    ExpectNothing(problems);
}
