// What the papers and the network say in weeks of a certain kind.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <tuple>

#include "Context/GameCalendar.h"
#include "Flow/InEnglish.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Flow/ShippedContent.h"
#include "Flow/Start/NewLanguage.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Press/LeagueRuns.h"

TEST(BenchNews, TellOfAMatchThatHeWatched) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    const PlayerPostFacts& last = player.Open().data.world.heroPress.lastMatch;
    for (int week = 0; week < 12 && (last.day == 0 || last.minutes > 0); ++week) {
        player.Open().hero.attributes.fill(1);
        player.LiveWeek();
    }
    Career& career = player.Open();
    ASSERT_EQ(last.minutes, 0);
    const NewsList news = GameFlow::WeekNews(career);
    const auto own =
        std::find_if(news.begin(), news.end(), [](const NewsItem& item) { return item.ownMatch; });
    ASSERT_NE(own, news.end());
    EXPECT_NE(own->text.find("не вышел на поле"), std::string::npos) << own->text;
    const LeagueState* division = career.World().DivisionOfClub(career.state.clubId);
    const Fixture* match = LeagueRuns(*division).Of(career.state.clubId).latest;
    EXPECT_EQ(last.teamScore + last.opponentScore, match->homeGoals + match->awayGoals);
    EXPECT_EQ(last.outcome, match->Of(career.state.clubId).Outcome());
}

// After his first week.
class NetworkFeed : public testing::Test {
protected:
    NetworkFeed() { player.LiveWeek(); }

    CareerPlayer player{ShippedContent(), *FindWay("sensible"), {3}};
    Career& career = player.Open();
};

TEST_F(NetworkFeed, WhoIsThroughHasNotLostThoughTheLastMatchWas) {
    PlayerPostFacts& last = career.data.world.heroPress.lastMatch;
    for (const bool won : {true, false}) {
        last.outcome = won ? -1 : 1;
        GameFlow::HearOfTie(career, won);
        EXPECT_EQ(last.outcome > 0, won);
    }
}

TEST_F(NetworkFeed, BlamesHimForARedCardUnlessItSavedAGoal) {
    for (const auto& [card, denial, blamed] : {std::tuple{CardKind::None, false, false},
                                               {CardKind::StraightRed, false, true},
                                               {CardKind::StraightRed, true, false}}) {
        MatchResult result;
        result.sendOff = card;
        result.redForDenial = denial;
        GameFlow::HearOfMatch(career, "eng_a1", result, {});
        EXPECT_EQ(career.data.world.heroPress.lastMatch.sentOff, blamed);
    }
}

TEST_F(NetworkFeed, NobodySingsOfHisLastWinOnceTheClubHasPlayedWithoutHim) {
    PlayerPostFacts& last = career.data.world.heroPress.lastMatch;
    last.outcome = 1;
    career.hero.injuryWeeksLeft = 9;
    for (int week = 0; week < 5; ++week)
        player.LiveWeek();
    EXPECT_EQ(last.outcome, 0);
    last.day = career.state.lastMatchDay = GameCalendar::TodayOf(&career.state);
    last.teamScore = last.opponentScore + 1;
    const NewsList news = GameFlow::WeekNews(career);
    EXPECT_EQ(FirstOf(news, [](const NewsItem& item) { return item.ownMatch; })->outcome, 1)
        << "but his fans know it";
}

TEST_F(NetworkFeed, HasTheHeadlineOfTheHub) {
    GameFlow::SocialFeed(career);  // he has looked before
    for (DemandTask& task : career.state.demand.tasks) {
        task.status = DemandTaskStatus::Done;
        task.closedWeek = career.state.week;
    }
    const std::string headline = GameFlow::HeadlineOf(career, GameFlow::WeekNews(career)).text;
    const SocialFeedView& feed = GameFlow::SocialFeed(career);
    EXPECT_EQ(feed.headline, headline);
    EXPECT_TRUE(std::any_of(feed.forYou.begin(), feed.forYou.end(),
                            [&](const NewsItem& item) { return item.text == headline; }));
}

TEST_F(NetworkFeed, NobodyIsAskedForTheBestOfAMonthWithoutAMatch) {
    for (const bool played : {false, true}) {
        career.state.monthlyAwards = {};
        if (played) career.state.monthlyAwards.performances.emplace_back().month = 1;
        career.hero.social.polls = {};
        career.hero.social.pollMonth = 1;
        GameFlow::WeeklyPolls(career);
        EXPECT_EQ(std::any_of(career.hero.social.polls.begin(), career.hero.social.polls.end(),
                              [](const SocialPoll& poll) { return poll.kind == 1; }),
                  played);
    }
}

TEST_F(NetworkFeed, TheHubTellsTheSameHeadlineForNoTwoWeeks) {
    const NewsList news = GameFlow::WeekNews(career);
    ASSERT_GT(news.size(), 2u);
    std::set<std::string> told;
    for (int week = 0; week < 3; ++week, ++career.state.weeksLived) {
        const std::string headline = GameFlow::HeadlineOf(career, news).text;
        EXPECT_EQ(GameFlow::HeadlineOf(career, news).text, headline);
        EXPECT_TRUE(told.insert(headline).second) << headline;
    }
}

TEST_F(NetworkFeed, AMatchIsNoHeadlineWhenAPaperHasWordsForItOrHeWatchedIt) {
    NewsList news(2);
    news[0] = {.text = "figures", .ownMatch = true};
    news[1].text = "words";
    const auto headline = [&](int minutes, PressTone words, MatchExit exit = MatchExit::Full) {
        career.data.world.heroPress = {
            .lastMatch = {.minutes = minutes, .exit = static_cast<int>(exit)}};
        news[1].pressPost = words;
        return GameFlow::HeadlineOf(career, news).text;
    };
    EXPECT_EQ(headline(90, PressTone::Preview), "figures");
    EXPECT_EQ(headline(90, PressTone::Praise), "words");
    EXPECT_EQ(headline(0, PressTone::Preview), "words");
    for (const MatchExit told : {MatchExit::SentOff, MatchExit::Injured})
        EXPECT_EQ(headline(60, PressTone::Critique, told), "figures");
}

TEST_F(NetworkFeed, ACupThatHeHasWonIsTheHeadlineOnce) {
    NewsList news = GameFlow::WeekNews(career);
    ASSERT_GT(news.size(), 3u);
    GameFlow::HeadlineOf(career, news);  // he has looked before the final
    const size_t last = news.size() - 1;
    news[last - 1].wonCup = news[last].wonCup = "cup";
    for (int look = 0; look < 2; ++look)
        EXPECT_EQ(GameFlow::HeadlineOf(career, news).text, news[last - 1].text);
    ++career.state.weeksLived;
    EXPECT_TRUE(GameFlow::HeadlineOf(career, news).wonCup.empty());
}

TEST_F(NetworkFeed, AHeadlineThatGaveWayDoesntComeBack) {
    const NewsList news = GameFlow::WeekNews(career);
    ASSERT_GT(news.size(), 2u);
    std::set<std::string> told = {
        GameFlow::HeadlineOf(career, NewsList(news.begin() + 1, news.end())).text};
    EXPECT_TRUE(told.insert(GameFlow::HeadlineOf(career, news).text).second);
    ++career.state.weeksLived;
    EXPECT_TRUE(told.insert(GameFlow::HeadlineOf(career, news).text).second);
}

TEST_F(NetworkFeed, WhatTheHubHasToldStaysToldInAnotherLanguage) {
    const auto place = [&] {
        const NewsList news = GameFlow::WeekNews(career);
        return &GameFlow::HeadlineOf(career, news) - news.data();
    };
    GameFlow::TellInNewLanguage(career);
    const auto told = place();
    ++career.state.weeksLived;
    const InEnglish english;
    GameFlow::TellInNewLanguage(career);
    EXPECT_NE(place(), told);
}
