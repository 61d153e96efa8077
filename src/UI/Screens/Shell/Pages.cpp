#include "UI/Screens/Pages.h"
#include "UI/Screens/Shell/MenuPage.h"
#include "UI/Screens/Shell/PauseSheet.h"
#include "UI/Screens/Shell/SettingsPage.h"
#include "UI/Screens/Shell/SlotsPage.h"

PageList ShellPages() {
    return {
        Plain<MenuPage>("menu"),
        Plain<SlotsPage>("slots"),
        Plain<SettingsPage>("settings"),
        Plain<PauseSheet>("pause"),
    };
}
