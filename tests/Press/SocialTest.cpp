// The hero's account: his name there, his followers, his messages, polls and critics.
#include "Press/PressFixture.h"

#include <map>
#include <set>

#include "Core/Money.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Press/NewsService.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialAds.h"
#include "Press/SocialMessages.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialPolls.h"
#include "Press/SocialProfile.h"
#include "Press/SocialService.h"
#include "Press/SocialStorms.h"

struct SocialTest : PressTest {
    // Within half a year.
    bool Gets(SocialMessageKind kind, bool windowOpen = false) {
        bool got = false;
        for (int week = 0; week < 30; ++week, ++data.career.weeksLived) {
            social.messages = {};
            SocialMessages::Weekly(room, nullptr, windowOpen);
            for (const SocialMessage& message : social.messages)
                got |= message.kind == kind;
        }
        return got;
    }
};

// ---- The account ----

TEST_F(SocialTest, HandlesAreWrittenInLatinLetters) {
    struct Case {
        const char *first, *last, *handle;
    };
    for (const Case& one : {Case{"Щука", "Ёж", "@schukaezh"},
                            {"René", "O'Neill-Żak", "@reneoneillzak"},
                            {"李", "小龙", "@player"},
                            {"Maximilian", "Featherstonehaugh", "@maximilianfeatherst"}})
        EXPECT_EQ(SocialService::Handle(one.first, one.last), one.handle);
}

TEST_F(SocialTest, AKnownNameHasFollowers) {
    for (const auto& [reputation, followers] : std::map<int, int>{{-5, 200},
                                                                  {150, 2000},
                                                                  {300, 20'000},
                                                                  {500, 141'421},
                                                                  {850, 2'236'068},
                                                                  {1500, 50'000'000},
                                                                  {2000, 50'000'000}})
        EXPECT_EQ(SocialService::BaseFollowers(reputation), followers) << reputation;
    SocialService::AddFollowersShare(data.player, 0.02, 50);
    EXPECT_EQ(social.followers, 50);
    social.followers = 499'999'990;
    SocialService::AddFollowersShare(data.player, 0.02, 50);
    EXPECT_EQ(social.followers, SocialService::MaxFollowers);
}

TEST_F(SocialTest, AMilestoneIsPostedOnce) {
    social.followers = 9000;
    data.player.reputation = 300;
    SocialService::WeeklyGrowth(data);
    SocialService::WeeklyGrowth(data);
    ASSERT_EQ(social.posts.size(), 1u);
    EXPECT_EQ(social.posts[0].a, 10'000);
}

TEST_F(SocialTest, HisFollowersStayWhenHisNameFades) {
    for (int season = 1; season < 13; ++season)
        data.career.history.push_back({.season = season, .reputation = season == 2 ? 700 : 300});
    data.career.season = 13;
    social.followers = 1'200'000;
    const SocialProfileData profile = SocialProfile::Build(data, [](size_t) { return 0; });
    EXPECT_EQ(profile.seasons, (std::vector{4, 5, 6, 7, 8, 9, 10, 11, 12, 13}));
    EXPECT_EQ(profile.seasonFollowers.front(), 1'000'000);
    EXPECT_TRUE(std::is_sorted(profile.seasonFollowers.begin(), profile.seasonFollowers.end()));
}

TEST_F(SocialTest, OldPostsMakeRoomForNewOnesOfTheirKind) {
    for (int i = 0; i < 45; ++i) {
        SocialService::AddPost(social, {.kind = HeroPostKind::Trophy, .a = i});
        SocialService::AddPost(social, {.kind = HeroPostKind::Brace, .a = i});
    }
    EXPECT_EQ(social.posts.size(), 85u);
    EXPECT_EQ(social.posts[0].a, 0) << "a trophy is remembered for longer";
    const auto first =
        std::find_if(social.posts.begin(), social.posts.end(),
                     [](const HeroPost& p) { return p.kind == HeroPostKind::Brace; });
    EXPECT_EQ(first->a, 5);
    const std::string vote(SocialPolls::Award(SocialPolls::Match));
    for (int i = 0; i < 100; ++i)
        SocialService::AddPost(social, {.kind = HeroPostKind::Award, .refId = vote});
    EXPECT_EQ(social.posts.size(), 85u) << "no vote takes the place of a trophy";
    EXPECT_EQ(social.posts[0].a, 0);
}

TEST_F(SocialTest, HeFollowsAtMostThirtyAccounts) {
    for (int i = 0; i < 30; ++i)
        EXPECT_TRUE(SocialService::Subscribe(social, "club:" + std::to_string(i)));
    EXPECT_FALSE(SocialService::Subscribe(social, "outlet:eng"));
    SocialService::Unsubscribe(social, "club:7");
    EXPECT_FALSE(SocialService::Subscribe(social, "club:8")) << "he does already";
    EXPECT_TRUE(SocialService::Subscribe(social, "outlet:eng"));
}

TEST_F(SocialTest, AccountsAreKeys) {
    EXPECT_EQ(SocialAccounts::Outlet(""), SocialAccounts::World);
    EXPECT_EQ(SocialAccounts::CountryOf("outlet:world"), "");
    EXPECT_EQ(SocialAccounts::CountryOf("outlet:eng"), "eng");
    EXPECT_EQ(SocialAccounts::ClubOf("club:eng_a1"), "eng_a1");
    EXPECT_EQ(SocialAccounts::PlayerName("star:Bo Lind"), "Bo Lind");
    EXPECT_EQ(SocialAccounts::Name("club:eng_a1", room), "Club eng_a1");
    EXPECT_EQ(SocialAccounts::Name("hero", room), "Ada Moss");
    EXPECT_TRUE(SocialAccounts::Verified("star:Bo Lind", data));
    EXPECT_FALSE(SocialAccounts::Verified("player:Bo Lind", data));
}

TEST_F(SocialTest, FiguresFollowFromThePost) {
    NewsItem item;
    item.author = "hero";
    item.seed = 77;
    social.followers = 500;
    const PostFigures figures = SocialMetrics::For(item, room);
    EXPECT_GE(figures.likes, 28);
    EXPECT_LE(figures.likes, 52);
    EXPECT_EQ(SocialMetrics::For(item, room).views, figures.views);
    EXPECT_EQ(SocialMetrics::Short(999), "999");
    EXPECT_EQ(SocialMetrics::Short(1250), "1,2 тыс");
    EXPECT_EQ(SocialMetrics::Short(12'500), "12 тыс");
    EXPECT_EQ(SocialMetrics::Short(2'500'000), "2,5 млн");
}

// ---- Messages ----

TEST_F(SocialTest, RequestsCostWhatHeCanAfford) {
    using enum SocialMessageKind;
    struct Case {
        SocialMessageKind kind;
        int64_t poor, rich;
    };
    for (const Case& one : {Case{Fan, 50, 200},
                            {TeamDinner, 100, 4000},
                            {HometownKit, 200, 12'000},
                            {Blogger, 100, 10'000},
                            {Donation, 200, 20'000},
                            {LoanAsk, 300, 40'000},
                            {Auction, 0, 80'000},
                            {Journalist, 0, 0}}) {
        EXPECT_EQ(SocialMessages::Cost(one.kind, 0), one.poor) << static_cast<int>(one.kind);
        EXPECT_EQ(SocialMessages::Cost(one.kind, 40'000), one.rich) << static_cast<int>(one.kind);
    }
}

TEST_F(SocialTest, AnAnswerIsTakenOnceAndPaidFor) {
    social.messages.push_back({.kind = SocialMessageKind::Donation, .week = 30, .cost = 500});
    data.player.money = 499;
    EXPECT_FALSE(SocialMessages::Answer(data, 0, SocialMessages::Accept));
    EXPECT_EQ(social.messages[0].answer, -1);
    data.player.money = 700;
    EXPECT_TRUE(SocialMessages::Answer(data, 0, SocialMessages::Accept));
    EXPECT_EQ(data.player.money, 200);
    EXPECT_FALSE(SocialMessages::Answer(data, 0, SocialMessages::Decline));
    EXPECT_FALSE(SocialMessages::Answer(data, 1, SocialMessages::Decline));
}

TEST_F(SocialTest, NobodyPaysForNothing) {
    for (int i = 0; i <= static_cast<int>(SocialMessageKind::LoanLost); ++i) {
        const auto kind = static_cast<SocialMessageKind>(i);
        if (!SocialMessages::Pays(kind)) continue;
        data.player.money = 1000;
        data.player.morale = 0.5f;
        const int followers = social.followers;
        social.messages = {};
        social.messages.push_back({.kind = kind, .week = 30, .cost = 1000});
        ASSERT_TRUE(SocialMessages::Answer(data, 0, SocialMessages::Accept)) << i;
        EXPECT_TRUE(data.player.morale > 0.5f || social.followers > followers) << i;
    }
}

TEST_F(SocialTest, ABrandPaysForAPostOnceWhatItPaysInAWeek) {
    content.sponsors = {{.id = "cola", .weeklyFee = 1000}};
    data.player.sponsors.push_back({.sponsorId = "cola"});
    data.player.money = 0;
    SocialMessage& asked =
        social.messages.push_back({.kind = SocialMessageKind::Sponsor, .subject = "cola"});
    for (const bool first : {true, false}) {
        EXPECT_EQ(SocialAds::Publish(room, asked, [](int64_t gross) { return gross; }), first);
        EXPECT_EQ(data.player.money, 1000);
        EXPECT_EQ(SocialAds::PublishedThisWeek(data), 1);
    }
}

TEST_F(SocialTest, WhoHasBeenHurtSinceJoinsNobodysTraining) {
    for (const bool hurt : {true, false}) {
        social.messages = {};
        social.messages.push_back({.kind = SocialMessageKind::MateTraining, .week = 30});
        data.player.injuryWeeksLeft = hurt;
        EXPECT_EQ(SocialMessages::Answer(data, 0, SocialMessages::Accept), !hurt);
        EXPECT_EQ(SocialMessages::Answer(data, 0, SocialMessages::Decline), hurt);
    }
}

TEST_F(SocialTest, MoneyLentComesBackOrDoesNot) {
    data.player.money = 2000;
    for (const int variant : {0, 7}) {  // one who pays, one who can't
        SocialMessage ask{.kind = SocialMessageKind::LoanAsk, .week = 30, .sender = "Old Pal"};
        ask.variant = variant;
        ask.cost = 1000;
        social.messages.push_back(ask);
        EXPECT_TRUE(SocialMessages::Answer(data, social.messages.size() - 1, 0));
    }
    EXPECT_EQ(data.player.money, 0);
    data.career.weeksLived = 34;
    std::map<LineTone, std::string> told;
    for (const ReportLine& line : SocialMessages::Weekly(room, nullptr, false))
        told[line.tone] = line.text;
    const std::string sum = Money::Format(1000);
    EXPECT_EQ(told, (std::map<LineTone, std::string>{
                        {LineTone::Money, "Old Pal: долг возвращён, " + sum + "."},
                        {LineTone::Bad, "Old Pal: долг не возвращён, " + sum + "."}}));
    EXPECT_EQ(data.player.money, 1000);
    EXPECT_TRUE(social.loans.empty());
    const size_t messages = social.messages.size();
    SocialMessages::Weekly(room, nullptr, false);
    EXPECT_EQ(social.messages.size(), messages) << "the post comes once a week";
    for (const SocialMessage& message : social.messages)
        EXPECT_EQ(SocialMessages::Text(message, room).find('{'), std::string::npos);
}

TEST_F(SocialTest, AReporterAsksOfAMatchOnce) {
    const PlayerPostFacts match{.minutes = 90, .goals = 3, .rating = 9};
    std::string asked;
    for (const int day : {500, 500, 514, 514}) {  // every other week he doesn't play
        data.career.lastMatchDay = day;
        SocialMessages::Weekly(room, &match, false);
        asked += FirstOf(social.messages,
                         [&](const SocialMessage& message) {
                             return message.kind == SocialMessageKind::Journalist &&
                                    message.week == data.career.weeksLived;
                         })
                     ? '+'
                     : '-';
        ++data.career.weeksLived;
    }
    EXPECT_EQ(asked, "+-+-");
}

TEST_F(SocialTest, NobodyRepeatsWhatStillStandsThereOrAsksAnInjuredManToTrain) {
    AddPlayer("Old Mate", "eng_a1");
    const PlayerPostFacts poor{.minutes = 20, .rating = 4};
    std::map<SocialMessageKind, std::set<std::string>> read;
    for (int week = 0; week < 100; ++week) {
        data.player.injuryWeeksLeft = week % 2;
        data.career.week = week % 2 ? 30 : 45;  // the season is over
        data.career.lastMatchDay = ++data.career.weeksLived;
        SocialMessages::Weekly(room, &poor, false);
        std::set<std::string> texts;
        for (const SocialMessage& message : social.messages) {
            EXPECT_NE(message.kind, SocialMessageKind::MateTraining);
            EXPECT_NE(message.kind, SocialMessageKind::MateSupport);
            const std::string text = SocialMessages::Text(message, room);
            EXPECT_TRUE(texts.insert(text).second);
            std::set<std::string>& ofKind = read[message.kind];
            if (message.week != data.career.weeksLived || ofKind.insert(text).second) continue;
            const std::string pool = "message/" + std::string(NameOf(message.kind));
            EXPECT_EQ(ofKind.size(), content.press.Of(pool).size()) << text << ": others wait";
            ofKind = {text};
        }
    }
    EXPECT_FALSE(social.messages.empty());
}

TEST_F(SocialTest, AnotherCareerBringsOtherLetters) {
    const auto lettersOf = [&](const std::string& career) {
        data.career.careerUid = career;
        data.world.heroPress = {};
        social = {};
        std::string letters;
        for (data.career.weeksLived = 1; data.career.weeksLived < 9; ++data.career.weeksLived)
            SocialMessages::Weekly(room, nullptr, false);
        for (const SocialMessage& message : social.messages)
            letters += std::to_string(message.week) + SocialMessages::Text(message, room);
        return letters;
    };
    const std::string first = lettersOf("first");
    EXPECT_NE(lettersOf("second"), first);
    EXPECT_EQ(lettersOf("first"), first);
}

TEST_F(SocialTest, NobodyAsksForTheShirtOfAManWhomNobodyHasSeen) {
    for (const int matches : {0, 5}) {
        data.player.totals.matches = matches;
        EXPECT_EQ(Gets(SocialMessageKind::Fan), matches > 0);
    }
}

TEST_F(SocialTest, WhoPlaysForTheClubThatLentHimIsNoManOfHisPast) {
    PersonMemory& mate = data.career.people.emplace_back();
    mate.name = "Old Mate";
    mate.role = PersonRole::Teammate;
    mate.clubId = "eng_a2";
    EXPECT_TRUE(PlayerPosts::FormerMate(data.career));
    data.career.loanParent.clubId = mate.clubId;
    EXPECT_FALSE(PlayerPosts::FormerMate(data.career));
}

TEST_F(SocialTest, ThePartnerWhomHeLeftAsksForMoneyOnce) {
    PersonMemory& mate = data.career.people.emplace_back();
    mate.name = "Old Mate";
    mate.role = PersonRole::Teammate;
    mate.clubId = "eng_a2";
    mate.toSeason = 1;
    std::vector<std::string> asked;
    for (data.career.season = 2; data.career.season < 6; ++data.career.season)
        for (const int summer : {1, 0})
            for (data.career.week = 1; data.career.week < 150; ++data.career.week) {
                data.career.offseasonWeeksLeft = summer;
                ++data.career.weeksLived;
                social.messages = {};
                SocialMessages::Weekly(room, nullptr, false);
                for (const SocialMessage& message : social.messages)
                    if (message.kind == SocialMessageKind::LoanAsk) asked.push_back(message.sender);
            }
    EXPECT_EQ(std::count(asked.begin(), asked.end(), "Old Mate"), 1);
    EXPECT_GT(asked.size(), 4u);
}

TEST_F(SocialTest, HisAgentTellsNoRumoursOfAClubThatHeTalksTo) {
    data.career.agent.emplace().name = "Al Fox";
    data.career.interest.emplace_back().clubId = "eng_a3";
    for (const bool responded : {false, true}) {
        data.career.interest[0].responded = responded;
        EXPECT_EQ(Gets(SocialMessageKind::AgentRumor, true), !responded);
    }
}

// ---- Polls ----

TEST_F(SocialTest, SharesOfAPollAddUp) {
    using Row = std::vector<int>;
    EXPECT_EQ(SocialPolls::Shares({75, 60, 55}), (Row{71, 18, 11}));
    EXPECT_EQ(SocialPolls::Shares({80, 79, 78}), (Row{36, 33, 31}));
    EXPECT_EQ(SocialPolls::Shares({60, 60, 60}), (Row{34, 33, 33}));
}

TEST_F(SocialTest, AWonPollIsAnAward) {
    for (const char* name : {"Al One", "Bo Two", "Cy Three"})
        AddPlayer(name, "eng_a1");
    PlayerPostFacts match;
    match.day = data.career.lastMatchDay = 500;
    match.minutes = 90;
    match.rating = 9.5f;
    match.goals = 3;
    SocialPolls::AfterMatch(data, {.day = 490, .watched = true});
    SocialPolls::AfterMatch(data, match);
    SocialPolls::AfterMatch(data, match);
    ASSERT_EQ(social.polls.size(), 1u) << "one a match that he played";
    SocialPolls::Vote(social, 0, 3);
    EXPECT_EQ(social.polls[0].vote, -1);
    SocialPolls::Vote(social, 0, 0);
    EXPECT_EQ(social.polls[0].vote, 0);
    SocialPolls::Resolve(data);
    EXPECT_FALSE(social.polls[0].resolved) << "it is still open";
    ++data.career.weeksLived;
    for (int week = 0; week < 2; ++week, ++data.career.weeksLived) {
        SocialPolls::Resolve(data);
        EXPECT_EQ(social.pending.kind, HeroPostKind::Award);
        EXPECT_EQ(social.pending.refId, "Игрок матча по версии болельщиков");
        EXPECT_EQ(social.followers, 50) << "it is won once";
    }
}

TEST_F(SocialTest, WhoeverScoredStandsForTheBestOfTheMatchAndNobodyWhoPlayedBadly) {
    for (const char* name : {"Al One", "Bo Two", "Cy Three", "Di Four", "Ed Five", "Fy Six"})
        AddPlayer(name, "eng_a1");
    data.career.rival.name = "Di Four";
    PlayerPostFacts match{.minutes = 80, .mates = {"Ed Five", "Di Four", "Al One"}};
    const auto stands = [&](const std::string& name) {
        return Contains(social.polls.back().names, name);
    };
    for (int week = 0; week < 20; ++week, ++data.career.weeksLived) {
        match.day = 500 + week;
        match.rating = 6;
        SocialPolls::AfterMatch(data, match);
        EXPECT_GE(social.polls.back().hero, 0);
        EXPECT_TRUE(stands("Ed Five") && stands("Di Four")) << "he came on for the hero";
        match.day = 600 + week;
        match.rating = 5.9f;
        SocialPolls::AfterMatch(data, match);
        EXPECT_EQ(social.polls.back().hero, -1);
        EXPECT_TRUE(stands("Ed Five") && stands("Di Four") && stands("Al One"));
    }
}

TEST_F(SocialTest, WhoDidNotPlayIsNoPlayerOfTheMonth) {
    for (const char* name : {"Al One", "Bo Two", "Cy Three"})
        AddPlayer(name, "eng_a1");
    SocialPolls::NewMonth(data, 8, 9);
    EXPECT_TRUE(social.polls.empty()) << "the first month has nothing behind it";
    social.playedSinceVote = true;
    SocialPolls::NewMonth(data, 9, 9);
    SocialPolls::NewMonth(data, 10, 9);
    ASSERT_EQ(social.polls.size(), 2u);
    EXPECT_GE(social.polls[0].hero, 0);
    EXPECT_EQ(social.polls[1].hero, -1) << "his form is of the month before";
}

TEST_F(SocialTest, WhoSatOnTheBenchIsNoPlayerOfTheMonth) {
    for (const char* name : {"Al One", "Bo Two", "Cy Three", "Di Four"})
        AddPlayer(name, "eng_a1");
    data.career.rival.name = "Di Four";
    for (int month = 8; month < 12; ++month, ++data.career.weeksLived) {
        social.playedSinceVote = true;
        SocialPolls::NewMonth(data, month, 9);
    }
    for (const SocialPoll& poll : social.polls)
        EXPECT_FALSE(Contains(poll.names, "Di Four"));
}

TEST_F(SocialTest, NobodyVotesWhoHasNotSeenThePost) {
    const SocialPoll poll{.votes = 5000};
    EXPECT_EQ(SocialPolls::Votes(poll, 100'000), 5000);
    EXPECT_LT(SocialPolls::Votes(poll, 4000), 4000);
}

TEST_F(SocialTest, APollStaysWithTheClubWhoseFansItAsked) {
    for (const char* name : {"Al One", "Bo Two", "Cy Three"})
        AddPlayer(name, "eng_a1");
    SeasonRecord season{.season = 1, .clubId = "eng_a1"};
    season.matches = 20;
    season.ratingSum = 150;
    SocialPolls::AfterMatch(data, {.day = 500, .minutes = 90, .rating = 7});
    data.career.clubId = "eng_a2";  // he has moved since
    SocialPolls::EndOfSeason(data, season);
    for (const char* tag : {"ГОЛОСОВАНИЕ", "ИТОГИ"}) {
        const NewsList items = SocialPolls::FeedItems(room);
        ASSERT_EQ(items.size(), 2u);
        for (const NewsItem& item : items) {
            EXPECT_EQ(item.tag, tag);
            EXPECT_EQ(item.author, SocialAccounts::Club("eng_a1"));
        }
        ++data.career.weeksLived;
    }
    social.polls.push_back({.week = data.career.weeksLived, .names = {"Al One"}, .shares = {100}});
    EXPECT_EQ(SocialPolls::FeedItems(room)[0].author, SocialAccounts::Club("eng_a2"))
        << "an old poll did not remember its club";
}

// ---- Storms ----

TEST_F(SocialTest, TheWorstReasonCounts) {
    PlayerPostFacts bad;
    bad.minutes = 90;
    const auto reason = [&] { return SocialStorms::ReasonOf(bad); };
    bad.rating = 5.8f;
    EXPECT_EQ(reason(), std::nullopt);
    bad.derby = true;
    EXPECT_EQ(reason(), std::nullopt) << "they won it";
    bad.outcome = -1;
    EXPECT_EQ(reason(), StormReason::BigLoss);
    bad.derby = false;
    bad.rating = 5.4f;
    EXPECT_EQ(reason(), StormReason::LowRating);
    bad.exit = static_cast<int>(MatchExit::Injured);
    EXPECT_EQ(reason(), std::nullopt) << "he was carried off";
    bad.exit = 0;
    bad.shootoutMiss = true;
    EXPECT_EQ(reason(), StormReason::ShootoutMiss);
    bad.sentOff = true;
    EXPECT_EQ(reason(), StormReason::SentOff);
    bad.minutes = 0;
    EXPECT_EQ(reason(), std::nullopt);
}

TEST_F(SocialTest, AGoodMatchSilencesTheCritics) {
    const auto play = [&](int week, float rating) {
        data.career.weeksLived = week;
        data.career.lastMatchDay = week * 7;
        PlayerPostFacts match;
        match.minutes = 90;
        match.rating = rating;
        SocialStorms::Weekly(data, match, content.balance);
    };
    play(30, 5.0f);
    EXPECT_TRUE(SocialStorms::CanAnswer(data));
    data.career.lastMatchDay += 4;
    ASSERT_EQ(SocialStorms::FeedItems(room).size(), 1u);
    EXPECT_EQ(SocialStorms::FeedItems(room)[0].where, NewsService::WeekdayDate(30 * 7))
        << "it says \"today\", and he has played since";
    EXPECT_TRUE(SocialStorms::Answer(data, StormAnswer::Snap, content.balance));
    EXPECT_FALSE(SocialStorms::Answer(data, StormAnswer::Calm, content.balance));
    play(32, 5.0f);
    EXPECT_EQ(social.storm.week, 30) << "one in three weeks";
    play(33, 7.2f);
    ASSERT_EQ(SocialStorms::FeedItems(room).size(), 1u);
    EXPECT_EQ(SocialStorms::FeedItems(room)[0].stormPost, StormPost::Comeback);

    play(40, 5.0f);
    play(41, 6.9f);
    play(42, 8.0f);
    EXPECT_EQ(social.storm.comebackWeek, -1) << "he had his chance";

    play(50, 5.0f);
    play(52, 5.0f);
    data.career.weeksLived = 53;
    SocialStorms::Weekly(data, {.minutes = 90, .rating = 5}, content.balance);
    EXPECT_EQ(social.storm.week, 50) << "a week without a match";
}
