// What the hero may write about, in which words, and what fans answer.
#include "Press/PressFixture.h"

#include <set>

#include "Context/GameCalendar.h"
#include "Life/LifeChronicle.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Press/FanComments.h"
#include "Press/HeroPast.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialPolls.h"
#include "Press/SocialService.h"

using enum HeroPostKind;

struct HeroPostTest : PressTest {
    void Offer(HeroPostKind kind) {
        HeroPostService::Offer(data, {.kind = kind, .refId = "eng_a2"});
    }
    void NextWeek() { ++data.career.weeksLived; }
};

// ---- Offers ----

TEST_F(HeroPostTest, TheGreatestOccasionOfAWeekIsOffered) {
    Offer(FirstClubGoal);
    Offer(CareerGoals);
    EXPECT_EQ(social.pending.kind, FirstClubGoal) << "of equals the first";
    Offer(Trophy);
    EXPECT_EQ(social.pending.kind, Trophy);
    HeroPostService::Dismiss(data);
    Offer(Trophy);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None) << "one a week";
    NextWeek();
    Offer(Brace);
    EXPECT_EQ(social.pending.kind, Brace);
    NextWeek();
    HeroPostService::Expire(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None);
}

TEST_F(HeroPostTest, AVoteOfTheFansHidesNothingThatHeDid) {
    const auto vote = [&] {
        HeroPostService::Offer(
            data, {.kind = Award, .refId = std::string(SocialPolls::Award(SocialPolls::Match))});
    };
    Offer(HatTrick);
    NextWeek();
    vote();
    EXPECT_EQ(social.pending.kind, HatTrick) << "it still waits for him";
    HeroPostService::Dismiss(data);
    vote();
    EXPECT_EQ(social.pending.kind, Award) << "there is nothing else";
    Offer(Brace);
    EXPECT_EQ(social.pending.kind, Brace);
    HeroPostService::Dismiss(data);
    NextWeek();
    vote();
    HeroPostService::Publish(data, HeroPostTone::Bold);
    NextWeek();
    vote();
    EXPECT_EQ(social.pending.kind, HeroPostKind::None) << "he has just thanked them for it";
}

TEST_F(HeroPostTest, ASummaryWaitsForAQuietWeek) {
    HeroPostService::Queue(data, {.kind = SeasonSummary});
    HeroPostService::TakeQueued(data);
    EXPECT_EQ(social.pending.kind, SeasonSummary);
    Offer(Trophy);
    ASSERT_EQ(social.queued.size(), 1u);
    HeroPostService::Dismiss(data);
    HeroPostService::TakeQueued(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None);
    NextWeek();
    HeroPostService::TakeQueued(data);
    EXPECT_EQ(social.pending.kind, SeasonSummary);
    HeroPostService::Dismiss(data);
    HeroPostService::Queue(data, {.kind = Farewell});
    data.career.weeksLived += 5;
    HeroPostService::TakeQueued(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None) << "nobody remembers by then";
}

TEST_F(HeroPostTest, WhoHasEndedHisCareerIsAskedForNothingMore) {
    Offer(Trophy);
    HeroPostService::Queue(data, {.kind = SeasonSummary});
    HeroPostService::OnRetire(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None);
    NextWeek();
    HeroPostService::TakeQueued(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None);
    ASSERT_EQ(social.posts.size(), 1u);
    EXPECT_EQ(social.posts[0].kind, Retirement);
}

TEST_F(HeroPostTest, NobodyBoastsOfNoughtGoals) {
    SeasonRecord season;
    season.matches = 30;
    season.ratingSum = 30 * 7.5f;
    HeroPostService::FromSeason(data, season);
    EXPECT_TRUE(social.queued.empty());
    season.assists = 1;
    HeroPostService::FromSeason(data, season);
    EXPECT_EQ(social.queued.size(), 1u);
}

TEST_F(HeroPostTest, APostIsReadInTheWeekInWhichItWasPublished) {
    Offer(Transfer);
    NextWeek();
    const std::string preview = HeroPostService::Preview(room, HeroPostTone::Bold);
    HeroPostService::Publish(data, HeroPostTone::Bold);
    ASSERT_EQ(social.posts.size(), 1u);
    EXPECT_EQ(social.posts[0].week, 31);
    EXPECT_EQ(HeroPostService::AsNews(room, 0).text, preview);
    EXPECT_EQ(social.followers, 50);
}

// ---- Occasions ----

TEST_F(HeroPostTest, MatchesGiveOccasions) {
    struct Case {
        const char* what;
        int goals, score, against;
        bool important, byHero;
        HeroPostKind kind;
    };
    for (const Case& one :
         {Case{"two in an ordinary match", 2, 2, 0, false, true, HeroPostKind::None},
          {"three in any", 3, 3, 4, false, true, HatTrick},
          {"the goal that decided", 1, 2, 1, true, true, DecisiveGoal},
          {"somebody else decided", 1, 2, 1, true, false, HeroPostKind::None},
          {"two of a great win", 2, 4, 0, true, true, Brace}}) {
        social.pending = {};
        NextWeek();
        MatchResult match;
        match.playerGoals = one.goals;
        match.teamScore = one.score;
        match.opponentScore = one.against;
        match.goalMarks = {
            {.own = true, .byPlayer = true}, {.own = true, .byPlayer = one.byHero}, {}};
        HeroPostService::FromMatch(data, match, one.important, "eng_a2");
        EXPECT_EQ(social.pending.kind, one.kind) << one.what;
    }
}

TEST_F(HeroPostTest, HeCountsTheWeeksThatHeWasAwayNotThoseThatTheDoctorsHadSaid) {
    const auto recover = [&](int weeksAway) {
        NextWeek();
        social.pending = {};
        data.player.injuryWeeksTotal = 24;
        data.career.lastMatchDay = GameCalendar::TodayOf(&data.career) - 7 * (weeksAway + 1);
        HeroPostService::OnRecovered(data);
        return social.pending.a;
    };
    EXPECT_EQ(recover(10), 10) << "a clinic has treated him";
    EXPECT_EQ(recover(40), 24) << "he was hurt in summer";
    EXPECT_EQ(recover(3), 0) << "nobody has missed him";
}

TEST_F(HeroPostTest, RoundNumbersAreCountedForEachClub) {
    MatchResult match;
    match.minutes = 90;
    match.playerGoals = 1;
    const auto play = [&](const char* club) {
        data.career.clubId = club;
        NextWeek();
        social.pending = {};
        HeroPostService::FromClubMatch(data, match, false, "eng_a2");
        StatLine& league = data.player.seasonBook.Of(StatScope::League);
        ++league.matches;
        ++league.goals;
        return social.pending.kind;
    };
    const auto spend = [&](const char* club, int matches, int forCountry = 0) {
        SeasonRecord& past = data.career.history.emplace_back();
        past.season = data.career.season - 1;
        past.clubId = club;
        past.book.Of(StatScope::League) = {.matches = matches, .goals = 10};
        past.book.Of(StatScope::National) = {.matches = forCountry, .goals = 5};
    };
    spend("eng_a1", 58, 9);
    spend("eng_a3", 30);
    spend("eng_a1", 38);
    HeroPostService::OnJoinClub(data, "eng_a3");
    EXPECT_EQ(play("eng_a3"), HeroPostKind::None);
    HeroPostService::OnJoinClub(data, "eng_a1");
    for (int match = 97; match < 100; ++match)
        EXPECT_EQ(play("eng_a1"), HeroPostKind::None) << match;
    EXPECT_EQ(play("eng_a1"), ClubApps) << "all three spells together";
    EXPECT_EQ(social.pending.a, 100);
    HeroPostService::OnLeftClub(data, "eng_a1");
    ASSERT_EQ(social.queued.size(), 1u);
    EXPECT_EQ(social.queued[0].a, 100);
    EXPECT_EQ(social.queued[0].b, 24);
    HeroPostService::OnLeftClub(data, "eng_a2");
    EXPECT_EQ(social.queued.size(), 1u) << "he never played there";
}

TEST_F(HeroPostTest, AFirstGoalForAClubComesOnce) {
    MatchResult match;
    match.playerGoals = 1;
    for (const auto& [club, isFirst] :
         {std::pair("eng_a1", true), {"eng_a3", true}, {"eng_a1", false}}) {
        data.career.clubId = club;
        NextWeek();
        social.pending = {};
        HeroPostService::FromClubMatch(data, match, false, "eng_a4");
        EXPECT_EQ(social.pending.kind == FirstClubGoal, isFirst) << club;
    }
}

TEST_F(HeroPostTest, WhatHePlayedBeforeALoanCountsForTheClubThatLentHim) {
    data.career.clubId = "eng_a1";
    social.tallyClub = "eng_a2";  // he is back from there
    social.tallyApps = 6;
    data.player.seasonBook.Of(StatScope::League).matches = 16;
    HeroPostService::OnLeftClub(data, "eng_a1");
    ASSERT_EQ(social.queued.size(), 1u);
    EXPECT_EQ(social.queued[0].a, 22);
}

TEST_F(HeroPostTest, AClubCountsItsOwnMatchesHoweverHeCameAndWent) {
    const auto play = [&](const char* club, int matches) {
        data.career.clubId = club;
        for (; matches > 0; --matches) {
            HeroPostService::FromClubMatch(data, {}, false, "eng_a4");
            ++data.player.seasonBook.Of(StatScope::League).matches;
        }
    };
    const auto endSeason = [&] {
        SeasonRecord& past = data.career.history.emplace_back();
        past.season = data.career.season++;
        past.clubId = data.career.clubId;
        past.book = std::exchange(data.player.seasonBook, {});
    };
    data.career.season = 1;
    play("eng_a1", 20);
    HeroPostService::OnJoinClub(data, "eng_a2");  // in winter
    play("eng_a2", 10);
    endSeason();
    play("eng_a2", 5);
    HeroPostService::OnJoinClub(data, "eng_a3");  // which has him on loan
    play("eng_a3", 8);
    endSeason();
    play("eng_a2", 1);
    HeroPostService::OnLeftClub(data, "eng_a2");
    ASSERT_EQ(social.queued.size(), 1u);
    EXPECT_EQ(social.queued[0].a, 16);
}

TEST_F(HeroPostTest, AnOlderSaveGoesOnCounting) {
    SeasonRecord& past = data.career.history.emplace_back();
    past.clubId = "eng_a1";
    past.book.Of(StatScope::League) = {.matches = 38, .goals = 12};
    social.tallyClub = "eng_a1";
    social.tallyApps = 20;  // since he came in winter
    social.tallyGoals = 7;
    HeroPostService::CountFromBooks(data);
    HeroPostService::OnLeftClub(data, "eng_a1");
    ASSERT_EQ(social.queued.size(), 1u);
    EXPECT_EQ(social.queued[0].a, 20);
    EXPECT_EQ(social.queued[0].b, 7);
}

TEST_F(HeroPostTest, ACupIsOfferedOnce) {
    CupState& cup = data.world.cups.emplace_back();
    cup.cupId = "cup_eng";
    cup.season = 2;
    cup.finished = true;
    cup.winnerId = "eng_a3";
    cup.history.push_back({.homeId = "eng_a1", .awayId = "eng_a3", .played = true});
    cup.lastStepWeek = 25;
    for (const int lastPlayed : {20, 30}) {
        data.career.lastMatchDay = GameCalendar::ToDay(GameCalendar::Saturday(2, lastPlayed));
        HeroPostService::FromCups(data);
        EXPECT_EQ(social.pending.kind, HeroPostKind::None) << "he was hurt then";
    }
    social = {};
    HeroPostService::FromCups(data);
    EXPECT_EQ(social.pending.kind, FinalLost);
    social.pending = {};
    NextWeek();
    HeroPostService::FromCups(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None);
}

TEST_F(HeroPostTest, TheCupOfTheSeasonsLastWeekIsOffered) {
    CupState& cup = data.world.cups.emplace_back();
    cup.cupId = "cup_champions";  // without a season, as earlier versions began it
    cup.finished = true;
    cup.winnerId = data.career.clubId;
    for (const bool answered : {true, false}) {
        social = {};
        Offer(Trophy);  // another cup, a week ago
        if (answered) HeroPostService::Publish(data, HeroPostTone::Bold);
        HeroPostService::FromCups(data);
        Offer(Purchase);
        NextWeek();
        Offer(Award);  // at the season's close
        EXPECT_EQ(social.pending.refId, cup.cupId) << answered;
    }
}

TEST_F(HeroPostTest, ACountrysCupIsHisWhenHeWasThere) {
    CupState& cup = data.world.nationCups.emplace_back();
    cup.cupId = "euro";
    cup.season = data.career.season;
    cup.finished = true;
    cup.winnerId = data.career.countryId;
    HeroPostService::FromCups(data);
    EXPECT_EQ(social.pending.kind, HeroPostKind::None) << "he saw it on television";
    NationalTournamentRecord& record = data.national.tournamentHistory.emplace_back();
    record.tournamentId = cup.cupId;
    record.season = cup.season;
    HeroPostService::FromCups(data);
    EXPECT_EQ(social.pending.kind, Trophy);
}

TEST_F(HeroPostTest, DearThingsAndGoodDeedsAreShown) {
    std::vector<LifestyleItemDef> pool(3);
    pool[0] = {.id = "flat", .displayName = "Студия над пекарней", .priceBand = 1};
    pool[1] = {.id = "villa", .displayName = "Вилла с бассейном", .priceBand = 4};
    pool[2] = {
        .id = "help", .category = LifestyleCategory::Family, .displayName = "Помощь родителям"};
    const auto buy = [&](const char* id) {
        NextWeek();
        social.pending = {};
        data.player.ownedLifestyle = {{.id = id, .season = 2, .week = 30}};
        HeroPostService::FromPurchases(data, pool);
        return social.pending.kind;
    };
    EXPECT_EQ(buy("flat"), HeroPostKind::None);
    EXPECT_EQ(buy("villa"), Purchase);
    EXPECT_EQ(buy("villa"), HeroPostKind::None) << "he was asked already";
    EXPECT_EQ(buy("help"), Charity);

    // Summer counts its weeks by itself.
    NextWeek();
    social.pending = {};
    ++data.career.season;
    data.career.offseasonWeeksLeft = 4;
    const LifeChronicle::When now = LifeChronicle::Now(data.career);
    data.player.ownedLifestyle = {{.id = "villa", .season = now.season, .week = now.week}};
    HeroPostService::FromPurchases(data, pool);
    EXPECT_EQ(social.pending.kind, Purchase);
}

// ---- Words ----

// Every post that can be published, with and without what it is about.
TEST_F(HeroPostTest, EveryPostHasWords) {
    for (int kind = 1; kind <= static_cast<int>(NationalFarewell); ++kind) {
        HeroPost post{.kind = static_cast<HeroPostKind>(kind), .season = 2, .a = 12};
        const auto tones = HeroPostService::Tones(post.kind);
        std::vector<HeroPostTone> all(tones.begin(), tones.end());
        if (all.empty()) all.push_back(HeroPostTone::None);
        for (const HeroPostTone tone : all)
            for (const char* subject : {"", "eng_a2", "eng"})
                for (post.week = 30; post.week < 36; ++post.week) {
                    post.tone = tone;
                    post.refId = subject;
                    const bool named = post.kind == Purchase || post.kind == Charity;
                    if (named && post.refId.empty()) continue;
                    const std::string text = HeroPostTexts::Text(post, room);
                    EXPECT_FALSE(text.empty()) << kind;
                    EXPECT_EQ(text.find('{'), std::string::npos) << text;
                    EXPECT_EQ(text.find("«»"), std::string::npos) << text;
                }
    }
}

TEST_F(HeroPostTest, HeFindsOtherWordsForTheNextTrophy) {
    std::set<std::string> texts;
    for (int trophy = 0; trophy < 6; ++trophy) {
        HeroPostService::Offer(data, {.kind = Trophy, .refId = "eng_a1"});
        const std::string preview = HeroPostService::Preview(room, HeroPostTone::Bold);
        HeroPostService::Publish(data, HeroPostTone::Bold);
        EXPECT_EQ(HeroPostService::AsNews(room, social.posts.size() - 1).text, preview);
        EXPECT_TRUE(texts.insert(preview).second) << preview;
        data.career.weeksLived += 6;
    }
}

TEST_F(HeroPostTest, NobodyLeavesWithNoughtGoals) {
    HeroPost post{.kind = Farewell, .tone = HeroPostTone::Modest, .a = 41, .refId = "eng_a2"};
    for (post.week = 1; post.week < 20; ++post.week)
        EXPECT_EQ(HeroPostTexts::Text(post, room).find("голов — 0"), std::string::npos);
}

// ---- Fans ----

TEST_F(HeroPostTest, FansSpeakOfTheOccasionAndNeverRepeatThemselves) {
    social.followers = 3'000'000;
    for (int kind = 1; kind <= static_cast<int>(FormerClubLoss); ++kind) {
        const auto tones = HeroPostService::Tones(static_cast<HeroPostKind>(kind));
        HeroPost post{.kind = static_cast<HeroPostKind>(kind), .season = 2, .week = 30, .a = 3};
        post.tone = tones.empty() ? HeroPostTone::None : tones.back();
        post.refId = "eng_a2";
        social.posts.push_back(post);
        const NewsItem item = HeroPostService::AsNews(room, social.posts.size() - 1);
        const auto thread = FanComments::For(room, item, SocialMetrics::For(item, room));
        ASSERT_EQ(thread.size(), 3u) << kind;
        std::set<std::string> texts, nicks;
        for (const FanComment& comment : thread) {
            EXPECT_TRUE(texts.insert(comment.text).second) << comment.text;
            EXPECT_TRUE(nicks.insert(comment.nick).second) << comment.nick;
            EXPECT_EQ(comment.text.find('{'), std::string::npos) << comment.text;
            EXPECT_TRUE(kind == static_cast<int>(Injury) ||
                        comment.text != "Выздоравливай скорее.");
            EXPECT_GT(comment.likes, 0);
        }
        EXPECT_GE(thread[0].likes, thread[2].likes);
        EXPECT_EQ(FanComments::For(room, item, SocialMetrics::For(item, room))[1].text,
                  thread[1].text);
    }
}

TEST_F(HeroPostTest, FansFindOtherWordsForYears) {
    social.followers = 3'000'000;
    std::set<std::string> last;
    for (int i = 0; i < 60; ++i) {
        if (i % 3 != 1) NextWeek();  // else he writes after a midweek match, too
        SocialService::AddPost(
            social,
            {.kind = Brace, .tone = HeroPostTone::Modest, .week = data.career.weeksLived, .a = 2});
        const NewsItem item = HeroPostService::AsNews(room, social.posts.size() - 1);
        std::set<std::string> said;
        for (const FanComment& one : FanComments::For(room, item, SocialMetrics::For(item, room))) {
            EXPECT_FALSE(last.contains(one.text)) << "post " << i << ": " << one.text;
            said.insert(one.text);
        }
        EXPECT_EQ(said.size(), 3u);
        last = std::move(said);
    }
}

TEST_F(HeroPostTest, FansFindOtherWordsUnderTheNextPosts) {
    NewsItem item{.author = "club:eng_a2", .weight = 1, .pollIndex = 0};
    for (; item.place < 20; ++data.career.weeksLived) {
        std::set<std::string> texts;
        for (int post = 0; post < 3; ++post, ++item.place)
            for (const FanComment& one : FanComments::For(room, item, {.comments = 3}))
                EXPECT_TRUE(texts.insert(one.text).second) << item.place << ": " << one.text;
    }
}

TEST_F(HeroPostTest, WhoAnswersATeamMateIsNotTakenForTheClub) {
    NewsItem post{.author = "player:Bo Lind", .playerPost = PlayerPostKind::MateCongrats};
    PlayerPosts::Reply(social, post, PlayerReplyTone::Humor);
    EXPECT_EQ(FanComments::For(room, post, {.comments = 3}).at(0).text,
              PlayerPosts::ReplyText(room, post, PlayerReplyTone::Humor));
    for (; post.place < 12; ++post.place)
        for (const FanComment& one : FanComments::For(room, post, {.comments = 3}))
            EXPECT_EQ(one.text.find(data.player.lastName), std::string::npos) << one.text;
}

TEST_F(HeroPostTest, NobodyWaitsForAnAnswerThatHeHasGiven) {
    for (const bool answered : {false, true}) {
        bool waits = false;
        NewsItem post{.author = "player:Rex Ball", .playerPost = PlayerPostKind::RivalJab};
        if (answered) PlayerPosts::Reply(social, post, PlayerReplyTone::Jab);
        for (; post.place < 40; ++post.place)
            for (const FanComment& one : FanComments::For(room, post, {.comments = 3}))
                waits |= one.text == "Ответишь?" || one.text == "Жду ответку.";
        EXPECT_EQ(waits, !answered);
    }
}

TEST_F(HeroPostTest, NobodyAsksAHurtManToScore) {
    social.followers = 3'000'000;
    for (const int weeks : {0, 3}) {
        data.player.injuryWeeksLeft = weeks;
        bool asked = false;
        NewsItem item{.pressPost = PressTone::Preview};
        for (item.place = 0; item.place < 30; ++item.place)
            for (const FanComment& one :
                 FanComments::For(room, item, SocialMetrics::For(item, room)))
                asked |= one.text.find(data.player.lastName) != std::string::npos;
        EXPECT_EQ(asked, weeks == 0);
    }
}

TEST_F(HeroPostTest, NobodyWishesHimWellForLastYearsInjury) {
    social.followers = 3'000'000;
    social.posts.push_back({.kind = Injury, .tone = HeroPostTone::BackTeam, .week = 30, .a = 8});
    data.career.weeksLived += 52;
    HeroPast::WeeklyYearAgo(room);
    NewsItem item = *HeroPast::YearAgoNews(room);
    for (item.place = 0; item.place < 9; ++item.place)
        for (const FanComment& one : FanComments::For(room, item, SocialMetrics::For(item, room)))
            for (const char* pool : {"fans/HeroInjury", "fans/HeroSupport"})
                EXPECT_FALSE(Contains(content.press.Of(pool), one.text)) << one.text;
}
