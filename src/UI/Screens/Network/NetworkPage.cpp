#include "UI/Screens/Network/NetworkPage.h"

#include <algorithm>

#include "Core/L.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Window.h"
#include "Flow/News/Social.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "Press/SocialMessages.h"
#include "Press/SocialPolls.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Network/AccountPage.h"
#include "UI/Screens/Network/Messages.h"
#include "UI/Screens/Network/OutletsPage.h"
#include "UI/Screens/Network/OwnProfile.h"
#include "UI/Screens/Network/Trends.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/WindowTransfersPage.h"

using namespace Parts;

void OpenAccount(CareerScreen& screen, const std::string& key) {
    auto* network = screen.Find<NetworkPage>();
    // From the papers he comes back to them, from everywhere else to the tab.
    if (network && !dynamic_cast<OutletsPage*>(screen.Top())) screen.CloseAbove(*network);
    if (key != SocialAccounts::Hero)
        screen.Open<AccountPage>(key);
    else if (network)
        network->Show(NetworkPage::Profile);
}

void NetworkPage::Show(Tab to) {
    tab = to;
    composer = {};
    shelf = {};
    Refill();
}

void NetworkPage::Fill(Element& page) {
    const Date today = GameFlow::CalendarDate(OpenCareer());
    Element& head =
        PageHead(page, SocialLabels::App,
                 {.back = [this] { Close(); }, .aside = SeasonDate::Of(today).ToString()});
    AddHelp(head, "videduvor");
    AddTabs(page);
    // Each tab begins at its top.
    Element& body = Body(page, "network-" + std::to_string(tab));
    const PostDesk desk{Desk(*this), shelf};
    switch (tab) {
        case Feed:
            return AddFeed(body, desk);
        case Following:
            return AddFollowing(body, desk);
        case Profile:
            return AddProfile(body, desk);
        case Messages:
            return AddMessages(body, desk, answered);
    }
}

void NetworkPage::AddTabs(Element& page) {
    const int unanswered = SocialMessages::Unanswered(OpenCareer().hero.social);
    std::string messages = L::T(SocialLabels::Messages);
    if (unanswered > 0) messages += " (" + std::to_string(unanswered) + ")";
    Tabs(page,
         {L::C("сеть", SocialLabels::ForYou), L::T(SocialLabels::Following),
          L::T(SocialLabels::You), Choice(messages, unanswered > 0 && tab != Messages)},
         tab, [this](int chosen) { Show(static_cast<Tab>(chosen)); });
}

void NetworkPage::AddTools(Element& body) {
    const bool open = GameFlow::TransferWindowOpen(OpenCareer());
    Element& tools = body.New("network-tools");
    Chips(tools, {L::T(SocialLabels::Outlets) + " ›", L::T("Переходы окна") + " ›"}, -1,
          [this](int chosen) {
              if (chosen == 0)
                  Screen().Open<OutletsPage>();
              else
                  Screen().Open<WindowTransfersPage>();
          });
    const std::vector<Element*> chips = tools.FindAllClass("chip");
    chips[0]->name = "videduvor-outlets";
    chips[1]->name = "news-window-open";
    chips[1]->ToggleClass("chip--live", open);
}

void NetworkPage::AddComposer(Element& body) {
    const auto published = [this] {
        sent = true;
        Show(Profile);
    };
    composer.Fill(body, Desk(*this), published);
}

// ---- The feed ----

// First the week's headline, as the hub told it; then what he can answer or has won, and his own
// words.
static NewsList TakeLeading(const Career& career, const SocialFeedView& feed, NewsList& posts) {
    const auto isHeadline = [&](const NewsItem& post) { return post.text == feed.headline; };
    const auto isHisVote = [&](int index) {
        const SocialPoll& poll = career.hero.social.polls[static_cast<size_t>(index)];
        return poll.week >= career.state.weeksLived ||
               static_cast<int>(SocialPolls::Winner(poll)) == poll.hero;
    };
    const auto leads = [&](const NewsItem& post) {
        return isHeadline(post) || post.stormPost != StormPost::None ||
               post.author == SocialAccounts::Hero ||
               (post.pollIndex >= 0 && isHisVote(post.pollIndex));
    };
    const auto rest = std::stable_partition(posts.begin(), posts.end(), leads);
    NewsList leading(std::make_move_iterator(posts.begin()), std::make_move_iterator(rest));
    posts.erase(posts.begin(), rest);
    std::stable_partition(leading.begin(), leading.end(), isHeadline);
    return leading;
}

void NetworkPage::AddFeed(Element& body, const PostDesk& desk) {
    Career& career = OpenCareer();
    const SocialFeedView& feed = GameFlow::SocialFeed(career);
    NewsList posts = feed.forYou;
    AddTools(body);
    AddComposer(body);
    AddPosts(body.New("long-list"), desk, TakeLeading(career, feed, posts));
    AddTrends(body, desk, feed.topics, allTrends);
    AddPosts(body.New("long-list"), desk, posts);
    if (feed.forYou.empty()) Empty(body, L::T(SocialLabels::Quiet), "");
}

void NetworkPage::AddFollowing(Element& body, const PostDesk& desk) {
    const NewsList& posts = GameFlow::SocialFeed(OpenCareer()).subscribed;
    AddTools(body);
    AddPosts(body.New("long-list"), desk, posts);
    if (!posts.empty()) return;
    const bool follows = !OpenCareer().hero.social.subscriptions.empty();
    Element& empty =
        Empty(body, L::T(follows ? SocialLabels::Quiet : SocialLabels::EmptyFollowing), "");
    Button(empty, L::T(SocialLabels::Outlets) + " ›", [this] { Screen().Open<OutletsPage>(); });
}

// ---- His own page ----

void NetworkPage::AddProfile(Element& body, const PostDesk& desk) {
    Career& career = OpenCareer();
    const SocialProfileData profile = GameFlow::HeroProfile(career);
    AddOwnProfile(body, career, profile, highlight, [this](SocialHighlight chosen) {
        highlight = chosen;
        shelf.whole = false;
        Refill();
    });
    AddComposer(body);
    NewsList posts = GameFlow::HeroPosts(career, highlight);
    if (posts.empty()) {
        const bool waits = career.hero.social.pending.kind == HeroPostKind::None;
        Empty(body, L::T("Пока нет публикаций"),
              waits && highlight == SocialHighlight::All
                  ? L::T("Повод для поста появится здесь: гол, трофей, переход.")
                  : L::ShownText(""));
        return;
    }
    const auto isPinned = [&](const NewsItem& post) {
        return highlight == SocialHighlight::All && post.heroPost == profile.pinned;
    };
    Element& list = body.New("long-list");
    const auto rest = std::stable_partition(posts.begin(), posts.end(), isPinned);
    AddPosts(list, desk, {posts.begin(), rest}, PostCard::Place::Pinned);
    AddPosts(list, desk, {rest, posts.end()}, PostCard::Place::OwnPage);
    if (std::exchange(sent, false)) UiMotion::Reveal(*list.Child(0), 6);
}
