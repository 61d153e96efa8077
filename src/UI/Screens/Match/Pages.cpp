#include "UI/Screens/Pages.h"
#include "Players/Exhibition.h"
#include "UI/Screens/Match/MatchPage.h"

// Two clubs of one division, the hero in attack.
static PageEntry LiveMatch() {
    return {"live-match", [](CareerScreen& screen) {
                const Content& content = screen.content;
                const auto exhibition = std::make_shared<Exhibition>(content, 7);
                const auto setup = std::make_shared<const MatchSetup>(
                    exhibition->Match(*content.FindPosition("st"), 7));
                screen.Open<MatchPage>(setup, [exhibition](const MatchResult&) {});
            }};
}

PageList MatchPages() {
    return {
        LiveMatch(),
    };
}
