#include "UI/Screens/Pages.h"
#include "Context/GameCalendar.h"
#include "Life/LifeStoryService.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Life/ChroniclePage.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/ProjectsPage.h"
#include "UI/Screens/Ways.h"

// Over the career's own pages, where they stand for the player.
static PageEntry Place(std::string name, LifeTab tab, ComfortView view = {}) {
    return {std::move(name), [tab, view](CareerScreen& screen) {
                screen.Open<CareerPages>(CareerPages::Life);
                OpenLife(screen, {tab, view});
            }};
}

static PageEntry Neglected() {
    return {"life?neglected", [](CareerScreen& screen) {
                screen.career->hero.relations.parents = 0.1f;
                screen.Open<CareerPages>(CareerPages::Life);
                OpenLife(screen, {LifeTab::People});
            }};
}

static PageEntry Employer() {
    return {"life?staff", [](CareerScreen& screen) {
                for (const char* id : {"physio", "back_3", "reach_1"})
                    screen.career->hero.ownedLifestyle.push_back({id, LifestyleOrigin::Event});
                screen.Open<CareerPages>(CareerPages::Life);
                OpenLife(screen, {LifeTab::Comfort, ComfortView::Help, "staff-reach_1"});
            }};
}

// On its second evening, or just over.
static PageEntry Story(std::string name, bool over) {
    return {std::move(name), [over](CareerScreen& screen) {
                Career& career = *screen.career;
                CareerState& state = career.state;
                const LifeStoryDef& story = *career.content.tales.FindStory("old_friend");
                state.lifeStoryActiveId = story.number;
                state.lifeStoryOfferDay = GameCalendar::TodayOf(&state);
                state.lifeStoryThreads.clear();
                state.lifeStoryThreads.push_back({.id = story.number, .step = 1});
                state.lifeActivityDay = 0;
                if (over)
                    LifeStoryService::Choose(career.hero, state, career.content.balance, story, 1,
                                             0);
                screen.Open<CareerPages>(CareerPages::Life);
                OpenLife(screen, {LifeTab::People});
            }};
}

PageList LifePages() {
    return {
        Plain<CareerPages>("life", CareerPages::Life),
        Place("life?people", LifeTab::People),
        Place("life?things", LifeTab::Comfort),
        Place("life?recovery", LifeTab::Comfort, ComfortView::Recovery),
        Place("life?help", LifeTab::Comfort, ComfortView::Help),
        Place("life?money", LifeTab::Money),
        Neglected(),
        Employer(),
        Story("life?story", false),
        Story("life?story-over", true),
        Plain<ProjectsPage>("projects"),
        Plain<ChroniclePage>("chronicle"),
    };
}
