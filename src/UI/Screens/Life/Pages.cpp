#include "UI/Screens/Pages.h"
#include "Life/RelationsService.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Life/ChroniclePage.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/ProjectsPage.h"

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

PageList LifePages() {
    return {
        Plain<CareerPages>("life", CareerPages::Life),
        Place("life?people", LifeTab::People),
        Place("life?things", LifeTab::Comfort),
        Place("life?recovery", LifeTab::Comfort, ComfortView::Recovery),
        Place("life?help", LifeTab::Comfort, ComfortView::Help),
        Place("life?money", LifeTab::Money),
        Neglected(),
        Plain<ProjectsPage>("projects"),
        Plain<ChroniclePage>("chronicle"),
    };
}
