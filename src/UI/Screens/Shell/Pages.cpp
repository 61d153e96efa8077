#include "UI/Screens/Pages.h"
#include "Core/ServiceLocator.h"
#include "UI/Screens/Shell/CareerOffer.h"
#include "UI/Screens/Shell/ConsentSheet.h"
#include "UI/Screens/Shell/MenuPage.h"
#include "UI/Screens/Shell/PackOffer.h"
#include "UI/Screens/Shell/PacksPage.h"
#include "UI/Screens/Shell/PauseSheet.h"
#include "UI/Screens/Shell/RateSheet.h"
#include "UI/Screens/Shell/SavedCareers.h"
#include "UI/Screens/Shell/SettingsPage.h"
#include "UI/Screens/Shell/SlotsPage.h"
#include "UI/Screens/Shell/TravelPage.h"

// Somebody whose name is that of the sample career, so that he stands there twice.
static PageEntry Offer(std::string name, CloudAction action) {
    return {std::move(name), [action](CareerScreen& screen) {
                screen.Open<MenuPage>();
                const CareerShelf shelf =
                    SavedCareers::All(ServiceLocator::Get<SaveService>(), screen.content);
                const CloudOffer offer{1, action, "", 1766581234, shelf[0].info.summary};
                screen.Open<CareerOffer>(std::vector{offer}, CareerOffer::From::File);
            }};
}

PageList ShellPages() {
    return {
        Plain<MenuPage>("menu"),
        Plain<SlotsPage>("slots"),
        Plain<SettingsPage>("settings"),
        Plain<PauseSheet>("pause"),
        Plain<TravelPage>("travel"),
        Plain<PacksPage>("packs"),
        Plain<ConsentSheet>("consent"),
        Plain<RateSheet>("rate", RateHintReason::BigWin),
        Plain<PackOffer>("pack-offer", [] {}),
        Offer("career-offer", CloudAction::Conflict),
        Offer("career-offer?new", CloudAction::OfferDownload),
    };
}
