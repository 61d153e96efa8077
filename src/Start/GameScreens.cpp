#include "Start/GameScreens.h"

#include "Core/GameAudio.h"
#include "Core/GameClock.h"
#include "Core/Localization.h"
#include "Core/ServiceLocator.h"
#include "Flow/Start/OpenCareer.h"
#include "Platform/Log.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Save/SaveService.h"

GameScreens::GameScreens()
    : content(LoadContent(problems)),
      screen(Toolkit::Root(), *content),
      live(screen, ServiceLocator::Get<SaveService>()) {
    for (const std::string& problem : problems)
        Log::Warning("[Content] " + problem);
    ServiceLocator::Register(live);
    ServiceLocator::Get<GameClock>().Subscribe(&live);
    ServiceLocator::Get<SaveService>().ClubStrengthOf = [this](const std::string& clubId) {
        const ClubEntry* club = content->world.TryGetClub(clubId);
        return club ? club->strength : 0;
    };
    Localization::Changed().Add([this] {
        if (screen.career) GameFlow::ForgetReport(*screen.career);
        screen.RefillAll();
    });
    GameAudio::Bind(Toolkit::Root());
    live.ShowMenu();
    live.GoOnCreating();
}
