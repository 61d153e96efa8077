#include "UI/Screens/Network/Headline.h"

#include "Core/L.h"
#include "Core/Localization.h"
#include "Flow/News/News.h"
#include "Platform/Lists.h"
#include "Press/SocialLabels.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Network/NetworkPage.h"

using namespace Parts;

namespace {

// What the papers wrote when he last saw the hub. What stood there when he opened the career, or
// reads otherwise because the language has changed, is no news; nor is what is left once some of it
// is old.
struct NewsAttention {
    std::vector<std::string> texts;
    std::optional<GameLanguage> language;
    bool unread = false, revealed = false;

    void Follow(const NewsList& news) {
        const auto isNew = [this](const NewsItem& item) { return !Contains(texts, item.text); };
        if (language == Localization::Current() && FirstOf(news, isNew)) {
            unread = true;
            revealed = false;
        }
        if (news.empty()) unread = false;
        texts.clear();
        for (const NewsItem& item : news)
            texts.push_back(item.text);
        language = Localization::Current();
    }
};

}  // namespace

void AddHeadline(Element& hub, CareerScreen& screen) {
    Career& career = *screen.career;
    const NewsList news = GameFlow::WeekNews(career);
    auto& attention = career.Kept<NewsAttention>();
    attention.Follow(news);
    const auto open = [&screen, &attention](bool writes) {
        return [&screen, &attention, writes] {
            attention.unread = false;
            screen.Open<NetworkPage>(NetworkPage::Feed, writes);
        };
    };
    const bool occasion = career.hero.social.pending.kind != HeroPostKind::None;

    Element& strip = hub.New("row headline");
    strip.name = "hub-news";
    if (news.empty()) {
        Label(strip, Type::Body, L::T(SocialLabels::Quiet));
    } else {
        Element& text =
            strip.NewButton("headline__text row__text", GameFlow::HeadlineOf(career, news).text);
        text.name = "hub-news-headline";
        text.ToggleClass("headline--new", attention.unread);
        text.OnClick(open(false));
        if (attention.unread && !std::exchange(attention.revealed, true)) UiMotion::Reveal(text, 4);
    }
    Element& more =
        Button(strip, L::T(occasion ? SocialLabels::NewOccasion : SocialLabels::App) + " ›",
               open(occasion), {.link = true});
    more.name = "hub-news-more";
    more.ToggleClass("headline--new", occasion || attention.unread);
}
