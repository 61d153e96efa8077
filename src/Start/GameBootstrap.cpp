#include "Start/GameBootstrap.h"

#include <algorithm>
#include <cstdlib>

#include "Ads/AdService.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/PauseTiming.h"
#include "Core/ServiceLocator.h"
#include "Core/Telemetry.h"
#include "Core/VolumeSettings.h"
#include "Data/CrestPackService.h"
#include "Data/NamePackService.h"
#include "Data/ShippedPacks.h"
#include "Platform/Clock.h"
#include "Platform/Device.h"
#include "Platform/Files.h"
#include "Platform/Outside.h"
#include "Platform/Preferences.h"
#include "Platform/Text.h"
#include "Save/CloudSync.h"
#include "Save/FolderBackend.h"
#include "Save/ProgressReset.h"
#include "UI/Kit/Notice.h"
#include "UI/Kit/UiMotion.h"

// What the player should know of his browser. That it deletes careers he is told once a week.
static std::string BrowserWarning() {
    if (!Files::CanKeep()) return SaveService::WhyNothingIsKept();
    constexpr const char* kLastTold = "careers_go_last_utc";
    constexpr int kWeek = 7 * 24 * 60 * 60;
    const std::string why = SaveService::WhyCareersGo();
    const int now = static_cast<int>(Clock::UnixTime()), last = Preferences::GetInt(kLastTold);
    if (why.empty() || std::abs(now - last) < kWeek) return {};
    // The first time he has nothing to lose yet: he reads it once more at the next start.
    Preferences::SetInt(kLastTold, last == 0 ? 1 : now);
    return why;
}

// What he doesn't switch off comes back by itself: it may have been something else.
static void TellOfSafeMode() {
    const auto anyOn = [](const auto& packs) {
        return std::any_of(packs.begin(), packs.end(),
                           [](const auto& pack) { return pack.enabled; });
    };
    std::string text;
    if (anyOn(CrestPackService::AvailablePacks()) || anyOn(NamePackService::AvailablePacks()))
        text = L::T("Сейчас она без твоих паков: если дело в одном из них, выключи его в «Паках».");
    if (!CloudSync::Backend().PlayerName().empty())
        Text::AddPart(
            text,
            L::T("Папка для карьер закрыта: если дело в ней, отключи её в «Переносе карьеры»."),
            " ");
    if (text.empty()) return;
    Notice::Show(L::T("Игре что-то мешает открыться.") + " " + text + " " +
                 L::T("При следующем запуске всё вернётся."));
}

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
        if (Device::InSafeMode()) return TellOfSafeMode();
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
    const std::string warning = Device::InSafeMode() ? std::string() : BrowserWarning();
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
