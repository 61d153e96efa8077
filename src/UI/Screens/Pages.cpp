#include "UI/Screens/Pages.h"

#include <iterator>

#include "UI/Screens/Help.h"

static PageList HelpPages() {
    return {
        Plain<HelpIndex>("help-index"),
        {"help", [](CareerScreen& screen) { HelpSheet::Open(screen, "match.week"); }},
    };
}

PageList AllPages() {
    PageList all;
    for (const auto area : {HubPages, HeroPages, PeoplePages, TrainingPages, ClubPages, LifePages,
                            DealsPages, TablesPages, WorldPages, NetworkPages, MatchPages,
                            HonoursPages, CreationPages, ShellPages, HelpPages}) {
        PageList pages = area();
        std::move(pages.begin(), pages.end(), std::back_inserter(all));
    }
    return all;
}
