// Stories and moments of the hero's life, and the list that holds them.
#include <map>
#include <set>

#include "Hero/Closeness.h"
#include "Life/EventService.h"
#include "Life/FreeEvening.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Life/RelationsService.h"
#include "Platform/Random.h"

struct StoryTest : OwnLifeTest {
    void Week() {
        NextWeeks();
        if (career.week <= 40) return Live();
        ++career.season;
        career.week = 1;
        Live();
    }
    void Live() { LifeDeedService::Week(life, {}); }
    const LifeStoryDef& Story(std::string_view id) const { return *tales.FindStory(id); }
    const LifeStoryState* State(const LifeStoryDef& story) const {
        return LifeStoryService::State(career, story.number);
    }
    bool Offered(std::string_view id) const { return career.lifeStoryActiveId == Story(id).number; }
    void Offer(std::string_view id) {
        LifeStoryDirector::Sync(player, career, tales);
        career.lifeStoryActiveId = Story(id).number;
        career.lifeStoryOfferDay = Today();
    }
    bool Answer(int step, int choice) {
        const LifeStoryDef* story = life.tales.FindStory(career.lifeStoryActiveId);
        return story && LifeStoryService::Choose(player, career, config, *story, step, choice);
    }
    const LifeDeedState* StoryDeed() {
        for (const LifeDeedState& deed : career.lifeDeeds)
            if (deed.source == LifeDeedSource::Story) return &deed;
        return nullptr;
    }
};

TEST_F(StoryTest, WhatHeHasBegunOutlivesATransferANewSeasonAndAReload) {
    Live();
    Offer("old_friend");
    ASSERT_TRUE(Answer(0, 1));
    EXPECT_TRUE(FreeTimeService::Used(career));
    EXPECT_FALSE(Answer(1, 0)) << "it goes on next week";
    career.clubId = "eng_b2";
    for (int week = 0; week < 60; ++week)
        Week();
    career = CareerState(career);
    EXPECT_TRUE(Offered("old_friend"));
    EXPECT_EQ(LifeStoryService::Body(player, career, Story("old_friend")),
              Story("old_friend").parts[1].text[1]);
    ASSERT_TRUE(Answer(1, 0));
    EXPECT_EQ(career.lifeStoryActiveId, 0);
    EXPECT_EQ(State(Story("old_friend"))->finalChoice, 0);
    career.season = 5;
    EXPECT_TRUE(LifeStoryDirector::Fits(player, career, Story("hometown_session")));
    EXPECT_FALSE(LifeStoryDirector::Fits(player, career, Story("friend_boundary")));
}

TEST_F(StoryTest, WhatHeHasLeftForYearsMakesRoomForAnother) {
    Live();
    Offer("old_friend");
    ASSERT_TRUE(Answer(0, 1));
    career.season += 3;
    Live();
    EXPECT_FALSE(Offered("old_friend"));
    EXPECT_TRUE(State(Story("old_friend"))->closed);
}

TEST_F(StoryTest, ANeighbourIsLeftBehind) {
    Live();
    Offer("new_neighbour");
    ASSERT_TRUE(Answer(0, 1));
    Week();
    EXPECT_TRUE(Offered("new_neighbour"));
    career.clubId = "eng_b2";
    Week();
    EXPECT_FALSE(Offered("new_neighbour"));
    EXPECT_TRUE(State(Story("new_neighbour"))->closed);
    EXPECT_TRUE(LifeStoryDirector::Fits(player, career, Story("new_town")));
    player.homeClubId = career.clubId;
    EXPECT_FALSE(LifeStoryDirector::Fits(player, career, Story("new_town"))) << "it is his own";
}

TEST_F(StoryTest, AnOfferThatHeLeavesPassesAndDoesntComeBack) {
    Live();
    Offer("hobby");
    career.season = 5;
    career.lifeStoryOfferDay = Today();
    for (int week = 0; week < 5; ++week)
        Week();
    EXPECT_TRUE(Offered("hobby"));
    Week();
    EXPECT_FALSE(Offered("hobby"));
    EXPECT_FALSE(Answer(0, 0));
}

TEST_F(StoryTest, WhatHeHasGivenUpDoesntComeBack) {
    for (const bool begun : {false, true}) {
        const char* story = begun ? "old_friend" : "hobby";
        Live();
        Offer(story);
        if (begun) {
            ASSERT_TRUE(Answer(0, 0));
        }
        EXPECT_TRUE(LifeStoryDirector::Dismiss(career, Story(story).number));
        for (int week = 0; week < 60; ++week) {
            Week();
            EXPECT_FALSE(Offered(story)) << story;
        }
    }
}

TEST_F(StoryTest, WhatHePlaysInWaitsUntilHeIsWell) {
    LifeTales only;
    only.stories = {Story("street_key")};
    player.originId = "street";
    const auto live = [&](int weeks, int hurt) {
        player.injuryWeeksLeft = hurt;
        for (int week = 0; week < weeks; ++week) {
            NextWeeks();
            LifeStoryDirector::Sync(player, career, only);
        }
        return career.lifeStoryActiveId != 0;
    };
    const auto begin = [&] {
        return LifeStoryService::Choose(player, career, config, only.stories[0], 0, 0);
    };
    EXPECT_FALSE(live(8, 1));
    EXPECT_TRUE(live(1, 0));
    EXPECT_TRUE(live(8, 1)) << "it outlasts his injury";
    EXPECT_FALSE(begin());
    EXPECT_TRUE(live(1, 0));
    EXPECT_TRUE(begin());
}

TEST_F(StoryTest, NothingHappensAtAClubThatIsOnHoliday) {
    player.ageYears = 35;
    career.offseasonWeeksLeft = GameCalendar::PreseasonWeeks + 1;
    Live();
    Offer("diary_of_pain");
    EXPECT_FALSE(Answer(0, 0));
    --career.offseasonWeeksLeft;
    EXPECT_TRUE(Answer(0, 0));
}

TEST_F(StoryTest, AStoryForTwoEndsWithThem) {
    Marry();
    Live();
    Offer("shared_evening");
    const std::string told = LifeStoryService::Body(player, career, Story("shared_evening"));
    EXPECT_TRUE(told.starts_with("Ida")) << told;
    ASSERT_TRUE(Answer(0, 0));
    player.relations.faces.back().name = "Eva";
    Week();
    EXPECT_FALSE(Offered("shared_evening"));
    EXPECT_TRUE(career.homeStory->closed);
}

TEST_F(StoryTest, TwoNewStoriesASeasonThoseOfHisPastFirst) {
    player.originId = "street";
    player.reputation = 200;
    std::set<int> told;
    std::map<int, int> begun;  // by season
    for (int week = 0; week < 20 * 40; ++week) {
        const int season = career.season;
        Week();
        if (career.lifeStoryActiveId != 0 && told.insert(career.lifeStoryActiveId).second) {
            EXPECT_LE(++begun[career.season], 2);
            for (const int step : {0, 1}) {
                ASSERT_TRUE(Answer(step, season % 2)) << career.lifeStoryActiveId;
                if (step == 0) Week();
            }
        }
    }
    EXPECT_GE(told.size(), 16u) << "they don't run out in twenty seasons";
    for (const char* own : {"street_key", "street_who_made_it", "street_court_gone"})
        EXPECT_TRUE(told.count(Story(own).number)) << own;
    EXPECT_FALSE(told.count(Story("academy_letter").number));
}

TEST_F(StoryTest, ItsDeedIsDoneBetweenTheTwoDecisions) {
    Live();
    Offer("old_friend");
    Live();
    ASSERT_TRUE(StoryDeed());
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::New);
    ASSERT_TRUE(Answer(0, 0));
    LifeDeedService::Refresh(life);
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::Done);
    Week();
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::New);
    ASSERT_TRUE(Answer(1, 0));
    LifeDeedService::Refresh(life);
    EXPECT_EQ(StoryDeed()->status, LifeDeedStatus::Done);
    EXPECT_EQ(career.lifeDeeds.size(), 1u);
}

TEST_F(StoryTest, NewsWaitsUntilHeHasReadItHoweverOftenItComes) {
    const LifeTales none;
    const LifeContext quiet{player, career, pool, nullptr, config, none};
    LifeDeedService::Week(quiet, {});
    for (int plan = 0; plan < 2; ++plan) {
        NextWeeks(9);
        LifeDeedService::OnPlanEnded(career, FreeTimeActivity::Rest);
        LifeDeedService::Week(quiet, {});
        const LifeDeedState* news = LifeDeedService::Top(quiet);
        ASSERT_TRUE(news);
        LifeDeedService::MarkSeen(career, news->key);
        EXPECT_TRUE(LifeDeedService::Top(quiet));
        LifeDeedService::Week(quiet, {});
        EXPECT_FALSE(LifeDeedService::Top(quiet)) << "that was last week";
    }
}

TEST_F(StoryTest, AThirdPartFollowsTheSecondAnswer) {
    LifeTales own;
    own.stories = {{.id = "lamp", .number = 7, .title = "Лампа"}};
    own.stories[0].parts = {{{"Лампа мигает."}, {"Чинить", "Ждать"}},
                            {{"Мигает."}, {"Звать мастера", "Купить свечу"}},
                            {{"Мастер пришёл.", "Свеча горит."}, {"Сесть", "Лечь"}}};
    own.stories[0].endings = {"Светло.", "Темно."};
    const LifeStoryDef& story = own.stories[0];
    LifeStoryDirector::Sync(player, career, own);
    career.lifeStoryActiveId = story.number;
    career.lifeStoryOfferDay = Today();
    for (const int step : {0, 1, 2}) {
        EXPECT_EQ(career.lifeStoryActiveId, story.number);
        EXPECT_FALSE(LifeStoryService::IsOver(State(story), story));
        ASSERT_TRUE(LifeStoryService::Choose(player, career, config, story, step, step % 2));
        NextWeeks();
        LifeStoryDirector::Sync(player, career, own);
        if (step == 1) {
            EXPECT_EQ(LifeStoryService::Body(player, career, story), "Свеча горит.");
        }
    }
    EXPECT_TRUE(LifeStoryService::IsOver(State(story), story));
    EXPECT_EQ(LifeStoryService::Body(player, career, story), "Светло.");
    EXPECT_EQ(career.lifeStoryActiveId, 0);
}

TEST_F(StoryTest, BeginsAnotherWayForSomePasts) {
    for (const char* id : {"parents_album", "homecoming"}) {
        EXPECT_NE(Story(id).OpeningFor("prodigy"), Story(id).OpeningFor("standard"));
        EXPECT_EQ(Story(id).OpeningFor("standard"), Story(id).parts[0].text[0]);
    }
}

// ---- Moments ----

struct MomentTest : OwnLifeTest {
    MomentTest() { LifeMomentService::Week(player, career, here, config, tales); }
    int Week() {
        NextWeeks();
        LifeMomentService::Week(player, career, here, config, tales);
        return career.lifeMomentActiveId;
    }
    std::string Answer(int choice) {
        const LifeMomentDef* moment = LifeMomentService::Active(career, tales);
        if (!moment) return {};
        return LifeMomentService::Choose(player, career, config, *moment, choice, names).told;
    }

    LifeMomentContext here{.countryId = "eng"};
};

TEST_F(MomentTest, AfterAMoveHeSettlesStepByStep) {
    RelationsService::AddFace(player.relations, RelationRole::Friend, "Odo Pell", 1);
    player.relations.faces.back().clubId = career.clubId;
    career.lifeMomentActiveId = tales.FindMoment("good_run_team")->number;
    career.lifeMomentOfferDay = Today();  // at his old club
    career.clubId = "fra_a1";
    here.countryId = "fra";
    for (const char* next : {"settle_team", "settle_housing_abroad", "friend_keeps_in_touch"}) {
        EXPECT_EQ(Week(), tales.FindMoment(next)->number) << "nobody moves with him";
        EXPECT_FALSE(Answer(0).empty());
    }
    EXPECT_EQ(player.relations.faces.back().role, RelationRole::Friend);
    EXPECT_EQ(player.relations.faces.back().clubId, "fra_a1") << "he met somebody at dinner";
    EXPECT_EQ(career.lifeMomentLog.size(), 4u);
}

TEST_F(MomentTest, NobodyAsksToMoveToWhereTheyHaveMet) {
    career.clubId = "fra_a1";
    EventDef meeting;
    meeting.options.resize(1);
    meeting.options[0].movesStage = StageGate::Dating;
    Random random(1);
    ASSERT_TRUE(
        EventService::ApplyChoice(meeting, 0, {player, career, pool, names, config, random}));
    const auto asks = [&] {
        bool asked = false;
        while (const int moment = Week()) {
            asked |= moment == tales.FindMoment("settle_family")->number;
            Answer(0);
        }
        return asked;
    };
    EXPECT_FALSE(asks());
    career.clubId = "fra_a2";
    EXPECT_TRUE(asks());
}

TEST_F(MomentTest, ALaterMoveHasAsManyStepsAndOtherMoments) {
    player.ageYears = 30;
    Marry();
    std::vector<int> lived[3];
    for (std::vector<int>& moments : lived) {
        career.clubId += "x";
        here.countryId += "x";
        while (Week() != 0) {
            moments.push_back(career.lifeMomentActiveId);
            Answer(1);
        }
    }
    for (const std::vector<int>& moments : lived)
        ASSERT_EQ(moments.size(), 3u) << "he has no friend elsewhere";
    for (const size_t step : {0u, 1u, 2u}) {
        EXPECT_NE(lived[0][step], lived[1][step]);
        EXPECT_NE(lived[1][step], lived[2][step]);
    }
}

TEST_F(MomentTest, HisWeeksBringTheRest) {
    career.benchWeeksInRow = 4;
    const int first = Week();
    const LifeMomentDef* moment = LifeMomentService::Active(career, tales);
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

TEST_F(MomentTest, EachSeasonHasRoomForSix) {
    LifeTales many;
    many.moments.assign(20, *tales.FindMoment("bench_extra"));
    for (LifeMomentDef& moment : many.moments)
        moment.number = static_cast<int>(&moment - many.moments.data()) + 1;
    career.benchWeeksInRow = 4;
    std::map<int, int> lived;
    for (; career.season < 5; ++career.season)
        for (career.week = 1; career.week < 40; NextWeeks())
            LifeMomentService::Week(player, career, here, config, many);
    for (const LifeMomentState& moment : career.lifeMomentLog)
        ++lived[moment.season];
    EXPECT_EQ(lived, (std::map<int, int>{{2, 6}, {3, 6}, {4, 6}}));
}

TEST_F(MomentTest, ComesAgainTwoSeasonsLaterUnlessItHappensOnce) {
    player.ageYears = 36;
    career.offseasonWeeksLeft = 6;
    career.season = 9;
    const auto again = [&](const char* id, int livedIn) {
        LifeTales only;
        only.moments = {*tales.FindMoment(id)};
        career.lifeMomentLog = {{only.moments.front().number, 0, livedIn, 0}};
        career.lifeMomentActiveId = 0;
        career.lifeMomentLastOfferDay = 0;
        LifeMomentService::Week(player, career, here, config, only);
        return career.lifeMomentActiveId != 0;
    };
    EXPECT_FALSE(again("summer_reunion_boys", 8));
    EXPECT_TRUE(again("summer_reunion_boys", 7));
    EXPECT_FALSE(again("summer_street_name", 1));
}

TEST_F(MomentTest, ComesWhereAndWhenItsWordsAreTrue) {
    player.ageYears = 30;
    const auto comes = [&](const char* id) {
        LifeTales only;
        only.moments = {*tales.FindMoment(id)};
        only.moments.front().turnsWith.clear();
        career.lifeMomentLog.clear();
        career.lifeMomentActiveId = career.lifeMomentLastOfferDay = career.lifeMomentStarts = 0;
        LifeMomentService::Week(player, career, here, config, only);
        return career.lifeMomentActiveId != 0;
    };
    const auto comesWithWeeksLeft = [&](const char* id, int weeks) {
        career.offseasonWeeksLeft = weeks;
        return comes(id);
    };
    EXPECT_TRUE(comesWithWeeksLeft("summer_phone_in_sea", 6));
    EXPECT_FALSE(comesWithWeeksLeft("summer_phone_in_sea", 5)) << "he has two weeks to answer";
    EXPECT_TRUE(comesWithWeeksLeft("offseason_trip", 4));
    for (const int hurt : {0, 3}) {
        player.injuryWeeksLeft = hurt;
        EXPECT_EQ(comesWithWeeksLeft("summer_reunion_boys", 6), hurt == 0);
        EXPECT_TRUE(comesWithWeeksLeft("summer_phone_in_sea", 6)) << "he needs no legs for it";
    }
    player.injuryWeeksLeft = 0;
    here.nationalNext = true;
    EXPECT_FALSE(comesWithWeeksLeft("summer_phone_in_sea", 6)) << "he is at a tournament";
    career.benchWeeksInRow = 4;
    player.formShortage = 0.5f;
    for (const char* id : {"bench_extra", "return_first_week"}) {
        EXPECT_FALSE(comesWithWeeksLeft(id, 5)) << id << ": nobody trains";
        EXPECT_TRUE(comesWithWeeksLeft(id, 4)) << id;
    }
    career.benchWeeksInRow = 0;
    career.lastMatchDay = Today();
    EXPECT_FALSE(comes("return_first_week")) << "he has played already";
    career.lastMatchDay = 0;

    career.offseasonWeeksLeft = 0;
    player.recentRatings = {8, 8, 8};
    EXPECT_FALSE(comes("good_run_parking")) << "he hasn't played for months";
    career.lastMatchDay = Today();
    EXPECT_TRUE(comes("good_run_parking"));
    career.benchWeeksInRow = 2;
    EXPECT_FALSE(comes("good_run_parking")) << "he has lost his place since";
    career.benchWeeksInRow = 0;
    career.lifeSettleDay = Today();
    EXPECT_FALSE(comes("good_run_parking")) << "his good matches were for another club";
    for (const int left : {2, 1}) {
        career.week = GameCalendar::CalendarWeeks + 1 - left;
        career.lastMatchDay = Today() + 1;
        EXPECT_EQ(comes("good_run_parking"), left == 2) << "in summer it would be over";
    }

    for (const bool foreign : {false, true}) {
        career.clubId += "x";
        here.countryId += "x";
        here.foreignTongue = foreign;
        EXPECT_EQ(comes("settle_forty_words"), foreign);
    }
}

TEST_F(MomentTest, AnAnswerTakesAndGivesWhatItSays) {
    career.lifeMomentActiveId = tales.FindMoment("good_run_team")->number;
    career.wagePerWeek = 1000;
    player.money = 249;
    EXPECT_TRUE(Answer(0).empty());
    player.money = 250;
    player.relations.home = RelationsService::Absent;
    EXPECT_EQ(LifeMomentService::Effects(player, career, config,
                                         LifeMomentService::Active(career, tales)->options[0]),
              "Доверие команды +2 · Стоит "
              "\u2060"
              "$250");
    EXPECT_FALSE(Answer(0).empty());
    EXPECT_EQ(player.money, 0);
    EXPECT_EQ(career.teamTrust, 52);
    EXPECT_TRUE(Answer(0).empty()) << "it is over";
    career.lifeMomentActiveId = tales.FindMoment("good_run_team")->number;
    player.money = 250;
    career.teamTrust = 80;
    EXPECT_NE(Answer(0).find("Доверие команды +1 ·"), std::string::npos);
    EXPECT_EQ(career.teamTrust, 81);
    career.captain = true;
    career.teamTrust = config.captainTeamFloor;
    EXPECT_EQ(LifeMomentService::Effects(player, career, config, {.teamTrustDelta = -3}),
              "бесплатно")
        << "his team stands by its captain";
}

TEST_F(MomentTest, BackFromALoanHeIsNoNewcomer) {
    const std::string home = career.clubId;
    const auto moveTo = [&](const std::string& clubId, const std::string& parent) {
        career.clubId = clubId;
        career.loanParent.clubId = parent;
        LifeDeedService::Week(life, here);
        return static_cast<MoveKind>(career.lifeSettleKind);
    };
    LifeDeedService::Week(life, here);
    EXPECT_EQ(moveTo("eng_b1", home), MoveKind::Loan);
    NextWeeks(20);
    EXPECT_FALSE(LifeStoryDirector::SettlesIn(career));
    EXPECT_EQ(moveTo(home, ""), MoveKind::Return);
    EXPECT_FALSE(LifeStoryDirector::SettlesIn(career)) << "he has his bread there";
    EXPECT_EQ(moveTo("eng_b2", ""), MoveKind::Domestic);
    EXPECT_TRUE(LifeStoryDirector::SettlesIn(career));
    SeasonRecord& season = career.history.emplace_back();
    season.clubsBefore = {"eng_b3"};
    EXPECT_EQ(moveTo("eng_b3", ""), MoveKind::Return) << "he had left it in mid-season";
}

TEST_F(MomentTest, HomeAfterYearsIsAMoveLikeAnyOther) {
    const std::string home = career.clubId;
    for (const std::string& clubId : {home, std::string("eng_b1"), home}) {
        career.season += 3;
        career.clubId = clubId;
        LifeDeedService::Week(life, here);
    }
    EXPECT_TRUE(LifeStoryDirector::SettlesIn(career));
}

TEST_F(MomentTest, IsOverWithThePeopleOrTheDayThatItIsAbout) {
    Marry();
    LifeDeedService::Week(life, here);
    const auto waits = [&](const char* id, auto passes) {
        career.lifeMomentActiveId = tales.FindMoment(id)->number;
        career.lifeMomentOfferDay = Today();
        career.lastMatchDay = Today() - 7;
        LifeDeedService::Refresh(life);
        EXPECT_TRUE(LifeMomentService::Active(career, tales)) << id;
        passes();
        LifeDeedService::Refresh(life);
        return LifeMomentService::Active(career, tales) != nullptr;
    };
    const auto plays = [&] { career.lastMatchDay = Today() - 3; };
    ASSERT_FALSE(waits("big_match_nerves", plays));
    EXPECT_EQ(career.lifeMomentLog.back().choice, -1);
    EXPECT_TRUE(waits("good_run_team", plays));
    EXPECT_FALSE(waits("good_run_team", [&] { player.injuryWeeksLeft = 3; }));
    EXPECT_FALSE(waits("injury_routine", [&] { player.injuryWeeksLeft = 0; }));
    EXPECT_FALSE(waits("settle_family", [&] { RelationsService::Divorce(player, Today()); }));
    const std::string club = career.clubId;
    EXPECT_FALSE(waits("good_run_team", [&] { career.clubId = "eng_b1"; }));
    career.clubId = club;
    career.offseasonWeeksLeft = 5;
    EXPECT_FALSE(waits("summer_phone_in_sea", [&] { career.offseasonWeeksLeft = 4; }))
        << "he is with his team again";
    EXPECT_TRUE(waits("offseason_trip", [] {}));
    EXPECT_FALSE(waits("offseason_trip", [&] { career.offseasonWeeksLeft = 0; }));
}
