// Stories and moments of the hero's life, and the list that holds them.
#include <set>

#include "Life/FreeTimeService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeMomentCatalog.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Platform/Text.h"

struct StoryTest : OwnLifeTest {
    void Week() {
        NextWeeks();
        if (career.week <= 40) return Live();
        ++career.season;
        career.week = 1;
        Live();
    }
    void Live() { LifeDeedService::Week(life, {}); }
    bool Offered(LifeStory story) const {
        return career.lifeStoryActiveId == static_cast<int>(story);
    }
    void Offer(LifeStory story) {
        LifeStoryDirector::Sync(player, career);
        career.lifeStoryActiveId = static_cast<int>(story);
        career.lifeStoryOfferDay = Today();
    }
    bool Answer(int step, int choice) {
        const auto story = static_cast<LifeStory>(career.lifeStoryActiveId);
        return LifeStoryService::Choose(player, career, config, story, step, choice);
    }
    const LifeDeedState* StoryDeed() {
        for (const LifeDeedState& deed : career.lifeDeeds)
            if (deed.source == LifeDeedSource::Story) return &deed;
        return nullptr;
    }
};

TEST_F(StoryTest, WhatHeHasBegunOutlivesATransferANewSeasonAndAReload) {
    Live();
    Offer(LifeStory::OldFriend);
    ASSERT_TRUE(Answer(0, 1));
    EXPECT_TRUE(FreeTimeService::Used(career));
    EXPECT_FALSE(Answer(1, 0)) << "it goes on next week";
    career.clubId = "eng_b2";
    for (int week = 0; week < 60; ++week)
        Week();
    career = CareerState(career);
    EXPECT_TRUE(Offered(LifeStory::OldFriend));
    EXPECT_EQ(LifeStoryService::Body(player, career, LifeStory::OldFriend),
              LifeStoryCatalog::Find(LifeStory::OldFriend)->continuation[1]);
    ASSERT_TRUE(Answer(1, 0));
    EXPECT_EQ(career.lifeStoryActiveId, 0);
    EXPECT_EQ(LifeStoryService::State(career, LifeStory::OldFriend)->finalChoice, 0);
    career.season = 5;
    EXPECT_TRUE(LifeStoryDirector::Fits(player, career, LifeStory::HometownSession));
    EXPECT_FALSE(LifeStoryDirector::Fits(player, career, LifeStory::FriendBoundary));
}

TEST_F(StoryTest, AnOfferThatHeLeavesPassesAndDoesntComeBack) {
    Live();
    Offer(LifeStory::Hobby);
    career.season = 5;
    career.lifeStoryOfferDay = Today();
    for (int week = 0; week < 5; ++week)
        Week();
    EXPECT_TRUE(Offered(LifeStory::Hobby));
    Week();
    EXPECT_FALSE(Offered(LifeStory::Hobby));
    EXPECT_FALSE(Answer(0, 0));
}

TEST_F(StoryTest, AStoryForTwoEndsWithThem) {
    Marry();
    Live();
    Offer(LifeStory::SharedEvening);
    const std::string told = LifeStoryService::Body(player, career, LifeStory::SharedEvening);
    EXPECT_TRUE(told.starts_with("Ida")) << told;
    ASSERT_TRUE(Answer(0, 0));
    player.relations.faces.back().name = "Eva";
    Week();
    EXPECT_FALSE(Offered(LifeStory::SharedEvening));
    EXPECT_TRUE(career.homeStory->closed);
}

TEST_F(StoryTest, TwoNewStoriesASeasonThoseOfHisPastFirst) {
    player.originId = "street";
    player.reputation = 200;
    std::set<int> told;
    for (int week = 0; week < 20 * 40; ++week) {
        const int season = career.season;
        Week();
        EXPECT_LE(career.lifeStoryStarts, 2);
        if (career.lifeStoryActiveId != 0 && told.insert(career.lifeStoryActiveId).second)
            for (const int step : {0, 1}) {
                ASSERT_TRUE(Answer(step, season % 2)) << career.lifeStoryActiveId;
                if (step == 0) Week();
            }
    }
    EXPECT_GE(told.size(), 16u) << "they don't run out in twenty seasons";
    for (const LifeStory own :
         {LifeStory::StreetKey, LifeStory::StreetWhoMadeIt, LifeStory::StreetCourtGone})
        EXPECT_TRUE(told.count(static_cast<int>(own)));
    EXPECT_FALSE(told.count(static_cast<int>(LifeStory::AcademyLetter)));
}

TEST_F(StoryTest, ItsDeedIsDoneBetweenTheTwoDecisions) {
    Live();
    Offer(LifeStory::OldFriend);
    Live();
    ASSERT_TRUE(StoryDeed());
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::New);
    ASSERT_TRUE(Answer(0, 0));
    LifeDeedService::Refresh(player, career);
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::Done);
    Week();
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::New);
    ASSERT_TRUE(Answer(1, 0));
    LifeDeedService::Refresh(player, career);
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::Done);
    EXPECT_EQ(career.lifeDeeds.size(), 1u);
}

TEST_F(StoryTest, EveryStoryIsToldToTheEndAndFitsItsPage) {
    std::set<int> ids;
    const auto fits = [](const LifeStoryDef& story, const char* text, size_t longest) {
        ASSERT_TRUE(text && *text) << static_cast<int>(story.id);
        EXPECT_LE(Text::Length(text), longest) << text;
    };
    for (const LifeStoryDef& story : LifeStoryCatalog::All()) {
        ids.insert(static_cast<int>(story.id));
        fits(story, story.opening, 145);
        for (const int choice : {0, 1}) {
            fits(story, story.first[choice], 36);
            fits(story, story.continuation[choice], 140);
            fits(story, story.last[choice], 36);
            fits(story, story.ending[choice], 120);
        }
    }
    EXPECT_EQ(ids.size(), 49u);
    EXPECT_EQ(*ids.rbegin(), 49);
    for (const LifeStory own : {LifeStory::ParentsAlbum, LifeStory::Homecoming}) {
        const LifeStoryDef& story = *LifeStoryCatalog::Find(own);
        EXPECT_NE(story.OpeningFor("prodigy"), story.opening);
        EXPECT_EQ(story.OpeningFor("standard"), story.opening);
    }
}

// ---- Moments ----

struct MomentTest : OwnLifeTest {
    MomentTest() { LifeMomentService::Week(player, career, here, config); }
    int Week() {
        NextWeeks();
        LifeMomentService::Week(player, career, here, config);
        return career.lifeMomentActiveId;
    }
    std::string Answer(int choice) {
        return LifeMomentService::Choose(player, career, config, career.lifeMomentActiveId, choice,
                                         names);
    }

    LifeMomentContext here{.countryId = "eng"};
};

TEST_F(MomentTest, AfterAMoveHeSettlesStepByStep) {
    using enum LifeMoment;
    RelationsService::AddFace(player.relations, RelationRole::Friend, "Odo Pell", 1);
    player.relations.faces.back().clubId = career.clubId;
    career.clubId = "fra_a1";
    here.countryId = "fra";
    for (const LifeMoment next : {SettleTeam, SettleHousingAbroad, FriendKeepsInTouch}) {
        EXPECT_EQ(Week(), static_cast<int>(next)) << "nobody moves with him";
        EXPECT_FALSE(Answer(0).empty());
    }
    EXPECT_EQ(player.relations.faces.back().role, RelationRole::Friend);
    EXPECT_EQ(player.relations.faces.back().clubId, "fra_a1") << "he met somebody at dinner";
    EXPECT_EQ(career.lifeMomentLog.size(), 3u);
}

TEST_F(MomentTest, HisWeeksBringTheRest) {
    career.benchWeeksInRow = 4;
    const int first = Week();
    const LifeMomentDef* moment = LifeMomentService::Active(career);
    ASSERT_TRUE(moment);
    EXPECT_EQ(moment->context, MomentContext::Bench);
    EXPECT_EQ(Week(), first) << "it waits for two weeks";
    EXPECT_EQ(Week(), 0);
    EXPECT_EQ(career.lifeMomentLog.back().choice, -1);
    const int second = Week();
    EXPECT_NE(second, 0);
    EXPECT_NE(second, first) << "what he has lived doesn't come again so soon";
    EXPECT_TRUE(LifeMomentService::Dismiss(career));
    EXPECT_FALSE(LifeMomentService::Dismiss(career));
}

TEST_F(MomentTest, AnAnswerTakesAndGivesWhatItSays) {
    career.lifeMomentActiveId = static_cast<int>(LifeMoment::GoodRunTeam);
    career.wagePerWeek = 1000;
    player.money = 249;
    EXPECT_TRUE(Answer(0).empty());
    player.money = 250;
    player.relations.home = RelationsService::Absent;
    EXPECT_EQ(
        LifeMomentService::Effects(player, career, LifeMomentService::Active(career)->options[0]),
        "Доверие команды +2 · Стоит "
        "\u2060"
        "$250");
    EXPECT_FALSE(Answer(0).empty());
    EXPECT_EQ(player.money, 0);
    EXPECT_EQ(career.teamTrust, 52);
    EXPECT_TRUE(Answer(0).empty()) << "it is over";
}
