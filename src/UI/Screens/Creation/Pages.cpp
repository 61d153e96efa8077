#include "UI/Screens/Pages.h"
#include "Flow/Hero.h"
#include "Hero/OriginService.h"
#include "Honours/CareerVerdict.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/FirstDay.h"

PageList CreationPages() {
    return {
        Plain<CreationPage>("creation?origin", CreationPage::Origin),
        Plain<CreationPage>("creation?player", CreationPage::Player),
        Plain<CreationPage>("creation?position", CreationPage::Position),
        Plain<CreationPage>("creation?country", CreationPage::Country),
        {"origin-intro",
         [](CareerScreen& screen) {
             screen.career->hero.originId = "academy";
             screen.Open<OriginIntroPage>(OriginIntro::Frames(
                 GameFlow::PlayerOrigin(*screen.career), screen.career->hero.lastName, ""));
         }},
        {"origin-intro?heir",
         [](CareerScreen& screen) {
             Career& career = *screen.career;
             career.state.father = {.key = 1,
                                    .name = "Ian " + career.hero.lastName,
                                    .rank = static_cast<int>(CareerRank::Star),
                                    .clubId = career.state.clubId,
                                    .clubName = career.World().ClubName(career.state.clubId),
                                    .goals = 214,
                                    .clubIds = {career.state.clubId},
                                    .shirtNumber = 27};
             FirstDay::Begin(screen);
         }},
        Plain<DebutPage>("debut"),
    };
}
