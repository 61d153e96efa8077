#include "UI/Screens/Hub/CareerPages.h"

#include <string>
#include <utility>

#include "Core/L.h"
#include "Core/Telemetry.h"
#include "Flow/Hero.h"
#include "Flow/RunningCalendar.h"
#include "Life/LifeDeedService.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/Icons.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/ClubPage.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Hub/HubPage.h"
#include "UI/Screens/Hub/Pager.h"
#include "UI/Screens/Life/LifePage.h"
#include "UI/Screens/Training/TrainingPage.h"
#include "UI/Screens/Ways.h"

namespace {

struct TabLook {
    std::string_view glyph, name;
};
constexpr TabLook kTabs[] = {
    {"profile", "Профиль"}, {"training", "Тренировка"}, {"match", "Матч"},
    {"club", "Клуб"},       {"life", "Жизнь"},
};

// Before a neighbour is filled in advance, and until the other one follows: a tap may come between.
constexpr int kIdleMs = 400, kApartMs = 100;

}  // namespace

// ---- The ways here ----

// What lies over them goes.
static CareerPages* Uncovered(CareerScreen& screen) {
    auto* pages = screen.Find<CareerPages>();
    if (pages) screen.CloseAbove(*pages);
    return pages;
}

void OpenLife(CareerScreen& screen, const LifePlace& place) {
    if (auto* pages = Uncovered(screen)) pages->ShowLife(place);
}

void OpenCandidates(CareerScreen& screen, PeopleRole role) {
    if (auto* pages = Uncovered(screen)) pages->ShowPeople(role);
}

void OpenTraining(CareerScreen& screen) {
    if (auto* pages = Uncovered(screen)) pages->Show(CareerPages::Training);
}

void OpenClubTasks(CareerScreen& screen) {
    auto* pages = Uncovered(screen);
    if (!pages) return;
    pages->Show(CareerPages::Club);
    Element* tasks = Toolkit::Root().Find("club-tasks");
    if (auto* list = tasks ? dynamic_cast<ScrollView*>(tasks->Parent()) : nullptr)
        list->ScrollToTop(*tasks);
}

// ---- The five of them ----

CareerPages::CareerPages(Tab first) : tab(first) {
    sides[Profile].page = std::make_unique<ProfilePage>();
    sides[Training].page = std::make_unique<TrainingPage>();
    sides[Match].page = std::make_unique<HubPage>();
    sides[Club].page = std::make_unique<ClubPage>();
    auto lifePage = std::make_unique<LifePage>();
    life = lifePage.get();
    life->NewsSeen = [this] { ShowNews(); };
    sides[Life].page = std::move(lifePage);
}

void CareerPages::Fill(Element& page) {
    pager = &page.New<Pager>(static_cast<int>(sides.size()), tab);
    // Known by name from the start: a side that isn't filled yet would be taken for another, and
    // the page that he comes back to would lose its place.
    for (size_t i = 0; i < sides.size(); ++i)
        pager->Side(static_cast<int>(i)).name = sides[i].page->Name();
    pager->comesIntoView = [this](int side) { FillSide(side); };
    pager->drawn = [this](float part) { MarkTab(part); };
    pager->turned = [this](int side) { Turned(side); };
    // Whatever he taps may change what the other pages tell.
    pager->On(EventKind::Click, [this](Event&) {
        for (int i = 0; i < static_cast<int>(sides.size()); ++i)
            if (i != tab) sides[static_cast<size_t>(i)].stale = true;
        ShowNews();
    });
    AddNavigation(page);
    for (Side& side : sides)
        side.stale = true;
    FillSide(tab);
}

void CareerPages::FillSide(int index) {
    Side& side = sides[static_cast<size_t>(index)];
    if (std::exchange(side.stale, false)) Screen().Place(*side.page, pager->Side(index));
}

// ---- Turning ----

void CareerPages::Show(Tab to) {
    if (to == Training && tab != Training)
        static_cast<TrainingPage&>(*sides[Training].page).ShowAttributes();
    sides[static_cast<size_t>(to)].stale = true;
    FillSide(to);
    if (to != pager->At()) pager->TurnTo(to);
    Turned(to);
}

// All of it at once: the next frame would fill what has been uncovered a second time. What another
// page covers again is filled when he sees it.
void CareerPages::ComeBack(bool isSeen) {
    Turned(Match);
    if (isSeen) Refill();
}

void CareerPages::ScrollUp() {
    Parts::ToTop(pager->Side(Match));
}

void CareerPages::ShowPeople(PeopleRole role) {
    static_cast<ProfilePage&>(*sides[Profile].page).TurnToPeople(role);
    Show(Profile);
}

void CareerPages::ShowLife(const LifePlace& place) {
    life->Turn(place);
    Show(Life);
}

void CareerPages::Turned(int to) {
    // What a tap has brought is said on its own page: on the next it would lie over the ticket.
    Element* told = Toolkit::Root().FindClass("toast--low");
    if (told && to != tab) told->Remove();
    tab = static_cast<Tab>(to);
    Telemetry::Screen(ScreenName());
    if (tab != Match) GameFlow::StopCalendar(OpenCareer(), true);
    MarkTab(0);
    ShowNews();
    Screen().OfferHelp();
    for (int i = 0; i < static_cast<int>(sides.size()); ++i) {
        Element& item = *navigation->Child(static_cast<size_t>(i));
        if (item.HasClass("nav-item--on") != (i == to)) item.RepaintBelow();
        item.ToggleClass("nav-item--on", i == to);
        item.SetChosen(i == to);
    }
    int wait = kIdleMs;
    for (const int next : {to - 1, to + 1})
        if (next >= 0 && next < static_cast<int>(sides.size()))
            pager->After(std::exchange(wait, wait + kApartMs), [this, next] {
                // While days pass, or another page covers them, only for who looks there.
                if (Screen().Top() == this && !GameFlow::CalendarRunning(OpenCareer()))
                    FillSide(next);
            });
}

std::string CareerPages::ScreenName() const {
    return "hub/" + std::string(kTabs[tab].glyph);
}

bool CareerPages::StepBack() {
    if (sides[static_cast<size_t>(tab)].page->StepBack()) return true;
    if (tab == Match) return false;
    Show(Match);
    return true;
}

// ---- The navigation ----

void CareerPages::AddNavigation(Element& page) {
    navigation = &page.New("nav");
    navigation->SetRole("tablist");
    for (int i = 0; i < static_cast<int>(sides.size()); ++i) {
        Element& item = navigation->NewButton("nav-item");
        item.name = "nav-" + std::string(kTabs[i].glyph);
        item.SetRole("tab");
        item.New<HubGlyph>(std::string(kTabs[i].glyph), "nav-item__icon");
        item.NewLabel("", L::T(kTabs[i].name));
        item.OnClick([this, i] {
            if (i == tab) Parts::ToTop(pager->Side(i));
            if (i == Life) life->Turn({.anchor = "life-attention"});  // what its dot is for
            Show(static_cast<Tab>(i));
        });
    }
    mark = &navigation->New("nav__mark");
    Turned(tab);
}

// It slides under the tab, and follows the finger on its way to the next.
void CareerPages::MarkTab(float drawn) {
    navigation->ToggleClass("nav--held", drawn != 0);
    mark->Set(Style::Translate, std::to_string((static_cast<float>(tab) + drawn) * 100) + "% 0");
}

void CareerPages::ShowNews() {
    Career& career = OpenCareer();
    for (const Tab one : {Training, Life}) {
        Element& item = *navigation->Child(static_cast<size_t>(one));
        const bool news = one == Training ? CallsToTrain(career)
                                          : LifeDeedService::HasNew(GameFlow::LifeOf(career));
        Element* dot = item.FindClass("dot");
        if (news && !dot) item.New("dot");
        if (!news && dot) dot->Remove();
    }
}
