#include "UI/Screens/Life/LifePage.h"

#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Life/LifeNews.h"

using namespace Parts;

void PageOfLife::Done(const std::string& told) {
    GameFlow::SettleLife(OpenCareer());
    Page::Done(told);
}

bool LifeDesk::IsSeen() const {
    return screen.Top()->Seen().Name() == "life";
}

void LifePage::Turn(const LifePlace& to) {
    if (to.tab != place.tab || to.comfort != place.comfort) {
        today.Close();
        people.Close();
        comfort.CloseAll();
    }
    if (to.anchor == "life-plan") today.OpenPlan();
    if (to.anchor == "life-results") money.ShowResults();
    if (to.tab == LifeTab::Comfort) lastComfort = to.comfort;
    place = to;
}

bool LifePage::StepBack() {
    if (place.tab == LifeTab::Today) return false;
    Turn({});
    Refill();
    return true;
}

// ---- The frame ----

static std::string_view HelpTopicOf(const LifePlace& place) {
    switch (place.tab) {
        case LifeTab::Today:
            return "life.today";
        case LifeTab::People:
            return "life.people";
        case LifeTab::Money:
            return "life.money";
        case LifeTab::Comfort:
            break;
    }
    return place.comfort == ComfortView::Things     ? "life.comfort.things"
           : place.comfort == ComfortView::Recovery ? "life.comfort.recovery"
                                                    : "life.comfort.help";
}

void LifePage::AddHead(Element& page) {
    Career& career = OpenCareer();
    const bool spends = place.tab != LifeTab::Money;  // there it stands in large figures
    Element& head = PageHead(page, L::T("Жизнь"),
                             {.value = spends ? Money::Format(career.hero.money) : "",
                              .aside = SeasonDate::Of(GameFlow::CalendarDate(career)).ToString()});
    AddHelp(head, HelpTopicOf(place));
}

void LifePage::AddTabs(Element& page, const LifeDesk& desk) {
    Choices tabs;  // what he looks at is no news
    for (const LifeTab tab : {LifeTab::Today, LifeTab::People, LifeTab::Comfort, LifeTab::Money})
        tabs.emplace_back(LifeNews::TabName(tab),
                          tab != place.tab && LifeNews::CountOf(desk.career, tab) > 0);
    Tabs(page, tabs, static_cast<int>(place.tab), [this, desk](int chosen) {
        const auto tab = static_cast<LifeTab>(chosen);
        const bool news = LifeNews::CountOf(desk.career, tab) > 0;  // stands on its first view
        if (news && tab == LifeTab::Comfort) comfort.TurnToNews(desk.career);
        if (news && tab == LifeTab::Money) money.ShowOffers();
        desk.go({tab, tab == LifeTab::Comfort && !news ? lastComfort : ComfortView{}});
    });
}

void LifePage::Fill(Element& page) {
    const LifeDesk desk{Desk(*this), [this](const LifePlace& to) {
                            Turn(to);
                            Refill();
                        }};
    AddHead(page);
    AddTabs(page, desk);
    // Each view keeps how far it was scrolled.
    ScrollView& body = Body(page, "life-" + std::to_string(static_cast<int>(place.tab)) +
                                      std::to_string(static_cast<int>(place.comfort)));
    switch (place.tab) {
        case LifeTab::Today:
            today.Fill(body, desk, {[this] { return &Screen().Top()->Seen() == this; }, NewsSeen});
            break;
        case LifeTab::People:
            people.Fill(body, desk);
            break;
        case LifeTab::Comfort:
            comfort.Fill(body, desk, place.comfort);
            break;
        case LifeTab::Money:
            money.Fill(body, desk);
            break;
    }
    if (const std::string anchor = std::exchange(place.anchor, {}); !anchor.empty())
        if (Element* wanted = body.Find(anchor))
            body.After(50, [&body, wanted, unfolds = place.unfolds] {
                unfolds ? body.ScrollTo(*wanted) : body.ScrollToTop(*wanted);
            });
}
