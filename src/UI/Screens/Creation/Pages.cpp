#include "UI/Screens/Pages.h"
#include "Flow/Hero.h"
#include "Hero/OriginService.h"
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
        Plain<DebutPage>("debut"),
    };
}
