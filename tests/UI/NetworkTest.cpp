// The network, as the player reads it and answers: its tabs, its posts, and the way through its
// pages.
#include <set>

#include "Context/GameCalendar.h"
#include "Core/Money.h"
#include "Flow/News/News.h"
#include "Platform/Lists.h"
#include "Platform/Preferences.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialMessages.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Network/Accounts.h"
#include "UI/Screens/Network/Headline.h"
#include "UI/Screens/Network/Likes.h"
#include "UI/Screens/Network/NetworkPage.h"
#include "UI/Screens/Network/PostCard.h"
#include "UI/Screens/Pages.h"
#include "UI/Screens/Ways.h"

namespace {

class NetworkTest : public ScreenTest {
protected:
    // A page of the developers' list, with the weeks that it was prepared with.
    void Open(std::string_view name) {
        const PageList pages = NetworkPages();
        FirstOf(pages, [&](const PageEntry& page) { return page.name == name; })->open(career);
        screen.Wait(1);  // the posts below the screen follow
    }
    Element& Shown() { return *root.FindAllClass("page").back(); }
    std::string Top() { return std::string(career.Top()->Name()); }
    std::vector<Element*> Posts() { return Shown().FindAllClass("post"); }
    Element* PostWith(std::string_view name) {
        for (Element* post : Posts())
            if (post->Find(name)) return post;
        return nullptr;
    }
    bool Click(std::string_view name) {
        Element* wanted = Shown().Find(name);
        const bool clicked = wanted && screen.Click(*wanted);
        screen.Wait(1);
        return clicked;
    }
    std::string Text(std::string_view name) { return Shown().Find(name)->WholeText(); }
};

}  // namespace

// ---- The hub ----

TEST_F(NetworkTest, ANewHeadlineIsMarkedUntilHeHasLooked) {
    const auto isNew = [&] {
        root.Clear();
        AddHeadline(root, career);
        return root.Find("hub-news-more")->HasClass("headline--new");
    };
    EXPECT_FALSE(isNew()) << "it stood there when he opened the career";
    const int today = data.career.lastMatchDay = GameCalendar::TodayOf(&data.career);
    data.world.heroPress.lastMatch = {
        .day = today, .opponentId = data.career.clubId, .minutes = 90, .rating = 8};
    EXPECT_TRUE(isNew());
    EXPECT_TRUE(isNew());
    Localization::Set(GameLanguage::English);
    EXPECT_TRUE(isNew()) << "only the language is another";
    ASSERT_TRUE(screen.Click("hub-news-headline"));
    EXPECT_EQ(Top(), "network");
    career.CloseAll();
    EXPECT_FALSE(isNew());
    data.world.heroPress.lastMatch = {};
    EXPECT_FALSE(isNew()) << "it is told no longer, and nothing else has come";
    Localization::Set(GameLanguage::Russian);
    EXPECT_FALSE(isNew());
    data.player.social.pending = {.kind = HeroPostKind::HatTrick};
    EXPECT_TRUE(isNew()) << "he has something to write about";
    ASSERT_TRUE(screen.Click("hub-news-more"));
    EXPECT_TRUE(root.Find("videduvor-publish")) << "there he writes it";
}

// ---- Posts ----

TEST_F(NetworkTest, NoTwoFansOfAPageSayTheSame) {
    Open("network");
    for (size_t i = 0; i < Posts().size(); ++i) {
        Element* comments = Posts()[i]->Find("post-comments");
        if (comments && comments->IsEnabled()) screen.Click(*comments);
    }
    std::multiset<std::string> said;
    for (const Element* text : Shown().FindAllClass("comment__copy"))
        said.insert(text->Children().back()->WholeText());
    EXPECT_GT(said.size(), 10u);
    for (const std::string& text : said)
        EXPECT_EQ(said.count(text), 1u) << text;
}

TEST_F(NetworkTest, WhatConcernsHimStandsFirstAndCanBeAnsweredOnce) {
    Open("network?storm");
    const std::string headline =
        GameFlow::HeadlineOf(*career.career, GameFlow::WeekNews(*career.career)).text;
    EXPECT_NE(Posts()[0]->WholeText().find(headline), std::string::npos);
    ASSERT_NE(Posts()[1]->Find("tl-storm-1"), nullptr);
    ASSERT_TRUE(Click("tl-storm-1"));
    EXPECT_EQ(data.player.social.storm.answer, StormAnswer::Calm);
    EXPECT_EQ(Shown().Find("tl-storm-1"), nullptr);
    const Element* answer = Posts()[1]->FindClass("comment__nick");
    ASSERT_NE(answer, nullptr) << "his words are shown";
    EXPECT_EQ(answer->Text(), SocialHandle(data.player.social.handle));
}

TEST_F(NetworkTest, APostIsReadAsOneThing) {
    Open("network");
    for (Element* post : Posts()) {
        ASSERT_EQ(post->Spoken()->role, "article");
        const Element& text = *post->FindClass("post__text");
        const Element& author = *post->FindClass("account-name");
        EXPECT_EQ(text.Spoken()->name.find(author.WholeText() + ": " + text.Text()), 0u);
    }
}

TEST_F(NetworkTest, AVoteIsCastOnceAndCountedAWeekLater) {
    Open("network");
    SocialPoll& poll = *FirstOf(data.player.social.polls, [&](const SocialPoll& one) {
        return one.week == data.career.weeksLived;
    });
    ASSERT_TRUE(Click("tl-poll-option-1"));
    EXPECT_EQ(poll.vote, 1);
    EXPECT_FALSE(Click("tl-poll-option-0"));
    EXPECT_NE(PostWith("tl-poll-option-1")->WholeText().find("твой голос учтён"),
              std::string::npos);
    ++data.career.weeksLived;
    career.RefillAll();
    const std::string share = std::to_string(poll.shares[1]) + "%";
    const auto tells = [&](Element* post) {
        return post->WholeText().find(share) != std::string::npos;
    };
    const auto posts = Posts();
    EXPECT_TRUE(std::any_of(posts.begin(), posts.end(), tells));
    EXPECT_EQ(Shown().Find("tl-poll-option-1"), nullptr);
}

TEST_F(NetworkTest, HisLikesAreCountedAndTheOldestForgotten) {
    Preferences::Delete("videduvor.likes");
    Open("network");
    // A team-mate's: where thousands like it, one more doesn't show.
    const auto like = [&]() -> Element& { return *PostWith("tl-reply-0")->Find("post-like"); };
    const std::string before = like().WholeText();
    ASSERT_TRUE(screen.Click(like()));
    const std::string after = like().WholeText();
    EXPECT_NE(before, after);
    career.RefillAll();
    EXPECT_EQ(like().WholeText(), after);
    ASSERT_TRUE(screen.Click(like()));
    EXPECT_EQ(like().WholeText(), before);

    Preferences::SetText("videduvor.likes",
                         "a\x1E\x1E"
                         "b\x1E"
                         "a");
    for (int i = 0; i < 39; ++i)
        EXPECT_TRUE(Likes::Toggle("post " + std::to_string(i)));
    EXPECT_FALSE(Likes::Has("a"));
    EXPECT_TRUE(Likes::Has("b"));
    Preferences::Delete("videduvor.likes");
}

TEST_F(NetworkTest, APlaceIsToldOnceAndANickHasItsSign) {
    const auto where = [](const char* place, const char* text) {
        return VideduvorWhere({.text = text, .where = place}, "Gazeta");
    };
    EXPECT_EQ(where("Gazeta", ""), "");
    EXPECT_EQ(where("Gazeta · Karelia", ""), "Karelia");
    EXPECT_EQ(where("Gazetata", ""), "Gazetata");
    EXPECT_EQ(where("Cup", "Cup: a draw"), "");
    EXPECT_EQ(where("", ": a draw"), "");
    EXPECT_EQ(SocialHandle("nick"), "@nick");
    EXPECT_EQ(SocialHandle("@nick"), "@nick");
    EXPECT_EQ(SocialHandle(""), "");
}

// ---- What he writes ----

TEST_F(NetworkTest, HeReadsHisPostBeforeHeSendsIt) {
    Open("network");
    ASSERT_TRUE(Tap("Профиль"));
    EXPECT_EQ(Shown().WholeText().find("Повод для поста появится"), std::string::npos)
        << "it is there";
    ASSERT_TRUE(Tap("Лента"));
    EXPECT_EQ(Shown().Find("videduvor-publish"), nullptr);
    ASSERT_TRUE(Click("videduvor-compose-open"));
    EXPECT_FALSE(Click("videduvor-publish")) << "no tone is chosen";
    ASSERT_TRUE(Click("videduvor-tone-Bold"));
    const std::string words = Shown().Find("videduvor-tone-Bold")->FindClass("tone__words")->Text();
    ASSERT_TRUE(Click("videduvor-publish"));
    EXPECT_EQ(Shown().Find("videduvor-compose"), nullptr);
    EXPECT_EQ(Posts()[0]->FindClass("post__text")->Text(), words) << "his own page";
    ASSERT_TRUE(Tap("Лента"));
    EXPECT_EQ(Shown().FindClass("post--hero")->FindClass("post__text")->Text(), words);
}

TEST_F(NetworkTest, HisPostsCanBeReadByWhatTheyAreAbout) {
    Open("network?profile");
    const size_t all = Posts().size();
    EXPECT_EQ(all, data.player.social.posts.size()) << "the pinned one stands there once";
    EXPECT_TRUE(Posts()[0]->HasClass("post--pinned"));
    ASSERT_TRUE(Click("tl-highlight-1"));
    EXPECT_LT(Posts().size(), all);
    EXPECT_FALSE(Posts()[0]->HasClass("post--pinned"));
    ASSERT_TRUE(Click("tl-highlight-0"));
    EXPECT_EQ(Posts().size(), all);
}

// ---- Messages ----

TEST_F(NetworkTest, AnAnswerThatHeCannotPayIsShutAndShowsItsPrice) {
    auto& messages = data.player.social.messages;
    for (const SocialMessageKind kind : {SocialMessageKind::LoanAsk, SocialMessageKind::Fan}) {
        messages.push_back({.kind = kind, .sender = "ada", .cost = 500});
    }
    data.player.money = 499;
    career.Open<NetworkPage>(NetworkPage::Messages);
    EXPECT_TRUE(Text("tl-message-0-0").ends_with("500")) << Text("tl-message-0-0");
    EXPECT_FALSE(Click("tl-message-0-0"));
    EXPECT_NE(Shown().WholeText().find("Не хватает " + Money::Format(1)), std::string::npos);
    data.player.money = 500;
    career.RefillAll();
    EXPECT_NE(Shown().FindClass("tabs")->WholeText().find("(2)"), std::string::npos);
    ASSERT_TRUE(Click("tl-message-0-0"));
    EXPECT_EQ(data.player.money, 0);
    EXPECT_EQ(data.player.social.loans.size(), 1u);
    EXPECT_NE(Shown().FindClass("tabs")->WholeText().find("(1)"), std::string::npos);
    EXPECT_EQ(Shown().FindClass("message__answer")->Text(),
              SocialMessages::AnswerLabel(messages[0], SocialMessages::Accept));
    EXPECT_TRUE(Click("tl-message-1-1"));
}

// ---- The way through it ----

TEST_F(NetworkTest, TheWayBackLeadsThroughThePapersToTheTab) {
    const std::string paper = SocialAccounts::Outlet("esp");
    Open("network");
    ASSERT_TRUE(Click("videduvor-outlets"));
    ASSERT_TRUE(screen.Click(*Shown().Find(paper)->FindClass("outlet__name")));
    EXPECT_EQ(Top(), "account");
    EXPECT_TRUE(career.Back());
    EXPECT_EQ(Top(), "outlets");
    EXPECT_TRUE(career.Back());
    ASSERT_TRUE(Click("tl-trend-0"));
    EXPECT_EQ(Top(), "topic");
    ASSERT_TRUE(screen.Click(*Shown().FindClass("post__author")));
    EXPECT_EQ(Top(), "account");
    EXPECT_TRUE(career.Back());
    EXPECT_EQ(Top(), "network");
    OpenAccount(career, std::string(SocialAccounts::Hero));
    EXPECT_EQ(Top(), "network");
    EXPECT_NE(Shown().FindClass("account-head"), nullptr) << "his own account is a tab";
}

TEST_F(NetworkTest, ThePapersAreFoundByNameOrCountryAndFollowedUpToThirty) {
    const std::string wire = SocialAccounts::Outlet("kor");  // which has no press of its own
    data.player.social.subscriptions.push_back(wire);
    Open("outlets");
    EXPECT_NE(Shown().Find(wire), nullptr) << "he follows it";
    const auto hidden = [&](std::string_view name) {
        return Shown().Find(name)->HasClass("hidden");
    };
    const std::string paper = SocialAccounts::Outlet("esp");
    TextField& search = *Shown().FindKind<TextField>();
    for (const auto& [typed, found] :
         std::initializer_list<std::pair<const char*, bool>>{{" ИСПАНИЯ ", true}, {"xyz", false}}) {
        screen.Type(search, typed);
        EXPECT_EQ(hidden(paper), !found) << typed;
        EXPECT_EQ(hidden("outlets-none"), found) << typed;
    }
    screen.Type(search, "");
    std::vector<std::string>& followed = data.player.social.subscriptions;
    while (followed.size() < SocialLimits::MaxSubscriptions)
        followed.push_back("club:" + std::to_string(followed.size()));
    const std::string button = "videduvor-follow-" + paper;
    ASSERT_TRUE(Click(button));
    EXPECT_NE(Shown().Find(paper)->WholeText().find("не больше 30"), std::string::npos);
    followed.pop_back();
    ASSERT_TRUE(Click(button));
    EXPECT_TRUE(Contains(followed, paper));
    ASSERT_TRUE(Click(button));
    EXPECT_FALSE(Contains(followed, paper));
}
