#include "UI/Screens/Network/Trends.h"

#include <algorithm>

#include "Core/L.h"
#include "Platform/Text.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialLabels.h"
#include "Press/SocialMetrics.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Network/AccountPage.h"
#include "UI/Screens/Network/Accounts.h"

using namespace Parts;

std::string TrendTitle(const SocialTrend& topic) {
    return topic.kind == SocialTrendKind::Hero ? std::string(L::T(SocialLabels::TrendYou))
                                               : topic.label;
}

std::string TrendMeta(const SocialTrend& topic) {
    std::string posts =
        L::F(SocialLabels::TrendPublications, SocialMetrics::Short(topic.publications));
    if (topic.kind == SocialTrendKind::Hero) return posts;
    return L::T(topic.kind == SocialTrendKind::Club ? SocialLabels::TrendClub
                                                    : SocialLabels::TrendPlayer) +
           " · " + posts;
}

// Only the hero has his face here.
static void AddBadge(Element& parent, const Career& career, const SocialTrend& topic) {
    if (topic.kind == SocialTrendKind::Hero)
        return VideduvorAvatar(parent, career, std::string(SocialAccounts::Hero));
    if (topic.kind == SocialTrendKind::Club && !topic.clubId.empty())
        return VideduvorAvatar(parent, career, SocialAccounts::Club(topic.clubId));
    const std::string letter = topic.label.empty() ? "#" : Text::First(topic.label, 1);
    Label(parent, Type::Name, L::ToUpperGame(letter)).AddClass("trend__letter");
}

static Element& AddTopic(Element& parent, const Career& career, const SocialTrend& topic, int rank,
                         const Tap& tap) {
    Element& row = tap ? parent.NewButton("trend") : parent.New("trend");
    Label(row, Type::Value, std::to_string(rank), Tone::Quiet);
    AddBadge(row, career, topic);
    Element& copy = row.New("trend__copy");
    Label(copy, tap ? Type::Head : Type::Name, TrendTitle(topic));
    Label(copy, Type::Note, TrendMeta(topic));
    if (!tap) return row;
    Label(row, Type::Value, "›");
    row.OnClick(tap);
    return row;
}

void AddTrends(Element& body, const Desk& desk, const std::vector<SocialTrend>& topics, bool& all) {
    constexpr size_t kFirst = 3;
    if (topics.empty()) return;
    Element& block = body.New("trends");
    SectionHead(block, L::T(SocialLabels::Trending));
    const size_t shown = all ? topics.size() : std::min(kFirst, topics.size());
    for (size_t i = 0; i < shown; ++i) {
        const int rank = static_cast<int>(i) + 1;
        AddTopic(block, desk.career, topics[i], rank, [desk, topic = topics[i], rank] {
            desk.screen.Open<TopicPage>(topic, rank);
        }).name = "tl-trend-" + std::to_string(i);
    }
    if (topics.size() <= kFirst) return;
    Element& more = Button(block, "",
                           [&all, desk] {
                               all = !all;
                               desk.Refill();
                           },
                           {.wide = true});
    more.name = "tl-trends-more";
    const std::string name =
        L::T(SocialLabels::AllPosts) + " (" + std::to_string(topics.size()) + ")";
    if (!all) more.NewLabel("", name);
    AddFoldMark(more, all);
    more.SetSpokenName(name);
    more.SetRole("button");
    more.SetChosen(all);
}

void TopicPage::Fill(Element& page) {
    const Career& career = OpenCareer();
    PageHead(page, L::T(SocialLabels::Trending), {.back = [this] { Close(); }});
    Element& body = Body(page);
    AddTopic(body, career, topic, rank, {});
    if (topic.kind == SocialTrendKind::Club) AddDossierWay(body, Screen(), topic.clubId);
    AddPosts(body.New("long-list"), {Desk(*this), shelf}, topic.posts);
    if (topic.posts.empty()) Empty(body, L::T("Пока нет публикаций"), "");
}
