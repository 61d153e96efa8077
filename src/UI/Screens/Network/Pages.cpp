#include "UI/Screens/Pages.h"

#include "Context/GameCalendar.h"
#include "Flow/News/NextMatch.h"
#include "Flow/News/Social.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"
#include "UI/Screens/Network/AccountPage.h"
#include "UI/Screens/Network/NetworkPage.h"
#include "UI/Screens/Network/OutletsPage.h"
#include "UI/Screens/Network/Trends.h"

// Some weeks of talk: after them his inbox is full, and the last match is what everybody speaks of.
static void Talk(Career& career, float rating, int goals) {
    CareerState& state = career.state;
    const std::string opponent = GameFlow::NextClubMatch(career).opponentId;
    career.hero.money += 700;
    career.hero.social.followers = SocialService::BaseFollowers(career.hero.reputation);
    GameFlow::SocialFeed(career);  // opens his account
    for (int week = 0; week < 5; ++week) {
        ++state.weeksLived;
        state.lastMatchDay = GameCalendar::TodayOf(&state) - 4 + week;
        career.data.world.heroPress.lastMatch = {.day = state.lastMatchDay,
                                                 .opponentId = opponent,
                                                 .minutes = 90,
                                                 .goals = goals,
                                                 .rating = rating,
                                                 .teamScore = goals,
                                                 .opponentScore = 1,
                                                 .outcome = goals > 1 ? 1 : -1};
        career.hero.social.storm = {};  // each bad match brings one
        GameFlow::WeeklyPolls(career);
    }
    for (SocialMessage& message : career.hero.social.messages)
        if (message.week < state.weeksLived - 1)
            GameFlow::AnswerMessage(career, message, message.variant % 2);
    HeroPostService::Offer(career.data,
                           {.kind = goals > 1 ? HeroPostKind::HatTrick : HeroPostKind::FinalLost,
                            .a = goals,
                            .refId = opponent,
                            .form = rating});
}

// All that the network remembers of him.
static void Write(Career& career) {
    const std::string& club = career.state.clubId;
    for (int i = 0; i < SocialLimits::MaxPosts + SocialLimits::MaxKeyPosts; ++i) {
        const bool key = i % 3 != 0;
        HeroPost post{.kind = key ? HeroPostKind::Trophy : HeroPostKind::DerbyGoal,
                      .tone = static_cast<HeroPostTone>(i % 3 + 1),
                      .season = 1 + i / 7,
                      .week = 1 + i * 7,
                      .a = 1 + i % 2,
                      .refId = club,
                      .form = 7.4f};
        if (i % 5 == 1) {
            post.kind = HeroPostKind::Award;
            post.refId = HeroPostTexts::PlayerOfSeason;
        }
        SocialService::AddPost(career.hero.social, post);
    }
}

static PageEntry Network(std::string name, NetworkPage::Tab tab, float rating = 8.7f,
                         int goals = 3) {
    return {std::move(name), [tab, rating, goals](CareerScreen& screen) {
                Talk(*screen.career, rating, goals);
                if (tab == NetworkPage::Profile) Write(*screen.career);
                screen.Open<NetworkPage>(tab);
            }};
}

// The fullest feed: he follows as many as he can.
static PageEntry Full() {
    return {"network?full", [](CareerScreen& screen) {
                Career& career = *screen.career;
                std::vector<std::string> keys = SocialAccounts::Directory();
                for (const std::string& club :
                     career.World().DivisionOfClub(career.state.clubId)->clubIds)
                    keys.push_back(SocialAccounts::Club(club));
                for (const std::string& key : keys)
                    GameFlow::Subscribe(career, key);
                Talk(career, 8.7f, 3);
                screen.Open<NetworkPage>();
            }};
}

static PageEntry Account(std::string name, std::string (*key)(const Career&)) {
    return {std::move(name), [key](CareerScreen& screen) {
                Talk(*screen.career, 8.7f, 3);
                screen.Open<AccountPage>(key(*screen.career));
            }};
}

PageList NetworkPages() {
    using enum NetworkPage::Tab;
    return {
        {"network?quiet", [](CareerScreen& screen) { screen.Open<NetworkPage>(); }},
        Network("network", Feed),
        Full(),
        Network("network?storm", Feed, 4.6f, 0),
        Network("network?following", Following),
        Network("network?profile", Profile),
        Network("network?messages", Messages),
        {"network?nobody",
         [](CareerScreen& screen) { screen.Open<NetworkPage>(NetworkPage::Messages); }},
        {"topic",
         [](CareerScreen& screen) {
             Talk(*screen.career, 8.7f, 3);
             screen.Open<TopicPage>(GameFlow::SocialFeed(*screen.career).topics.front(), 1);
         }},
        Plain<OutletsPage>("outlets"),
        Account("account?club",
                [](const Career& career) { return SocialAccounts::Club(career.state.clubId); }),
        Account("account?paper", [](const Career&) { return SocialAccounts::Outlet("eng"); }),
        Account(
            "account?rival",
            [](const Career& career) { return SocialAccounts::Player(career.state.rival.name); }),
    };
}
