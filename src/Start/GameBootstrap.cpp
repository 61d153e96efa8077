#include "Start/GameBootstrap.h"

#include "Ads/AdService.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/PauseTiming.h"
#include "Core/ServiceLocator.h"
#include "Core/Telemetry.h"
#include "Core/VolumeSettings.h"
#include "Data/NamePackService.h"
#include "Data/ShippedPacks.h"
#include "Platform/Clock.h"
#include "Platform/Files.h"
#include "Platform/Outside.h"
#include "Save/CloudSync.h"
#include "Save/FolderBackend.h"
#include "Save/ProgressReset.h"
#include "UI/Kit/Notice.h"
#include "UI/Kit/UiMotion.h"

// Each step relies on those before it.
GameBootstrap::GameBootstrap() {
    ServiceLocator::Clear();
    NamePackService::Reload();
    Localization::Load();
    Telemetry::Initialize();
    Telemetry::SetUserProperty("language", Localization::Code(Localization::Current()));
    Telemetry::SetUserProperty("packs", ShippedPacks::Installed() ? "yes" : "no");
    ShippedPacks::ReinstallWhatIsLost();
    AdService::Init();
    if (Outside::HasFolders()) CloudSync::Attach(std::make_unique<FolderBackend>());
    CloudSync::SignIn(false, [](bool signedIn) {
        if (!signedIn && !CloudSync::Backend().PlayerName().empty() && CloudSync::HasPending())
            Notice::Show(
                L::T("Карьеры ждут: браузер закрыл папку, в которую они уходят. Открой её снова в "
                     "настройках, в «Переносе карьеры»."));
    });
    VolumeSettings::Load();
    UiMotion::DressPage();
    audio.Initialize(clock);
    ProgressReset::FinishInterrupted();
    saves = std::make_unique<SaveService>();
    saves->Tell = Notice::Show;
    const std::string warning =
        Files::CanKeep() ? SaveService::WhyCareersGo() : SaveService::WhyNothingIsKept();
    if (!warning.empty()) Notice::Show(warning);
    ServiceLocator::Register(clock);
    ServiceLocator::Register(*saves);
    CloudSync::IsSlotOpen = [this](int slot) { return saves->IsSlotOpen(slot); };
    CloudSync::DropUnsaved = [this](int slot) { saves->Drop(slot); };
}

void GameBootstrap::Frame(double seconds) {
    saves->PumpDeferred();
    Telemetry::Pump(Clock::Seconds());
    AdService::Tick(Clock::Seconds());
    clock.Tick(static_cast<float>(seconds));
}

void GameBootstrap::Paused() {
    PauseTiming::Begin("paused");
    PauseTiming::Step("sound", [this] { audio.SetPaused(true); });
    PauseTiming::Step("save", [this] { saves->SaveAtOnce(); });
    PauseTiming::Step("cloud", [] { CloudSync::FlushPending(); });
    PauseTiming::Step("telemetry", [] { Telemetry::SessionPaused(); });
    PauseTiming::Close("done");
}

void GameBootstrap::Resumed() {
    audio.SetPaused(false);
}
