#include "Start/GameScreens.h"

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Core/GameAudio.h"
#include "Core/GameClock.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/ServiceLocator.h"
#include "Flow/Start/NewLanguage.h"
#include "Platform/Log.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Save/CloudSync.h"
#include "Save/SaveService.h"
#include "UI/Kit/ForeignNames.h"
#include "UI/Screens/Shell/CareerOffer.h"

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
    CloudSync::Describe = [this](const SlotSummary& career) {
        const WorldContext world{&content->world, nullptr};
        return L::F("{0} · {1} · сезон {2}", career.playerName, world.ClubName(career.clubId),
                    SeasonService::SeasonLabel(career.season));
    };
    CloudSync::SignInChanged.Add([this] { CareerOffer::CheckCloud(screen); });
    ForeignNames::Watch(content->world);
    Localization::Changed().Add([this] {
        ForeignNames::Watch(content->world);
        if (screen.career) GameFlow::TellInNewLanguage(*screen.career);
        screen.RefillAll();
    });
    GameAudio::Bind(Toolkit::Root());
    live.ShowMenu();
    live.GoOnCreating();
}
