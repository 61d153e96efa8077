#include "Data/ShippedPacks.h"

#include <algorithm>
#include <memory>

#include "Core/L.h"
#include "Core/Telemetry.h"
#include "Data/CrestPackService.h"
#include "Data/NamePackService.h"
#include "Data/PackFileInstaller.h"
#include "Data/PackPaths.h"
#include "Platform/Device.h"
#include "Platform/Download.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Lists.h"
#include "Platform/Log.h"
#include "Platform/Preferences.h"
#include "Platform/Resources.h"
#include "Platform/Text.h"

namespace ShippedPacks {

using PackFileInstaller::Catalog;
using PackFileInstaller::Entry;

constexpr const char* kInstalled = "Corvane.Packs.Installed";
constexpr const char* kReceipt = "Corvane.Packs.Receipt";

static struct {
    bool busy = false, finishing = false, blocked = false;
    float progress = 0;
    std::string lastError;
} state;

// In safe mode what lies there would seem to be another pack: it is neither updated nor replaced.
static Catalog ShippedCatalog() {
    Catalog catalog;
    if (Device::InSafeMode()) return catalog;
    if (const auto text = Resources::Text("ShippedPackCatalog")) ReadJson(*text, catalog);
    return catalog;
}

static Catalog Receipt() {
    Catalog receipt;
    ReadJson(Preferences::GetText(kReceipt), receipt);
    return PackFileInstaller::Recover(Files::DataFolder(), receipt);
}

static void KeepReceipt(const Catalog& receipt, bool installed) {
    Telemetry::SetUserProperty("packs", installed ? "yes" : "no");
    Telemetry::Event(installed ? "pack_installed" : "pack_removed",
                     {{"pack", std::string("shipped")}});
    Preferences::SetText(kReceipt, WriteJson(receipt));
    Preferences::SetInt(kInstalled, installed);
    PackFileInstaller::Complete(Files::DataFolder());
}

static void ReloadPacks() {
    NamePackService::Reload();
    CrestPackService::Reload();
}

// ---- What is there ----

bool Available() {
    return !ShippedCatalog().files.empty();
}
bool Installed() {
    return Preferences::GetInt(kInstalled) == 1;
}

static bool IsInPlace(const Entry& entry) {
    return PackFileInstaller::HashFile(Files::DataFolder() + "/" + entry.path) == entry.sha256;
}

bool UpdateAvailable() {
    if (!Installed()) return false;
    const std::vector<Entry> owned = Receipt().files, shipped = ShippedCatalog().files;
    return std::any_of(shipped.begin(), shipped.end(), [&](const Entry& entry) {
        return !Contains(owned, entry) && !IsInPlace(entry);
    });
}

std::set<std::string> PlacedNames() {
    std::set<std::string> names;
    const auto nameOf = [](const Entry& entry) { return Text::Split(entry.path, '/')[1]; };
    for (const Entry& entry : Receipt().files)
        names.insert(nameOf(entry));
    if (!Installed()) return names;
    // What he had before is the pack's, too, when it is the same.
    for (const Entry& entry : ShippedCatalog().files)
        if (PackPaths::IsPackFile(entry.path) && !names.contains(nameOf(entry)) && IsInPlace(entry))
            names.insert(nameOf(entry));
    return names;
}

int ShippedCrestCount() {
    const std::vector<Entry> files = ShippedCatalog().files;
    return static_cast<int>(std::count_if(files.begin(), files.end(), [](const Entry& entry) {
        return entry.path.starts_with("crestpacks/") && Text::Lower(entry.path).ends_with(".png");
    }));
}

// ---- Its switches ----

static int CountIn(const auto& packs, auto name) {
    const std::set<std::string> placed = PlacedNames();
    int count = 0;
    for (const auto& pack : packs)
        if (placed.contains(pack.*name) && pack.enabled && !pack.broken) count += pack.entries;
    return count;
}
int NameCount() {
    return CountIn(NamePackService::AvailablePacks(), &NamePackService::PackInfo::fileName);
}
int CrestCount() {
    return CountIn(CrestPackService::AvailablePacks(), &CrestPackService::PackInfo::folderName);
}
bool NamesOn() {
    return NameCount() > 0;
}
bool CrestsOn() {
    return CrestCount() > 0;
}

void SetNamesOn(bool on) {
    const std::set<std::string> placed = PlacedNames();
    for (const auto& pack : NamePackService::AvailablePacks())
        if (placed.contains(pack.fileName)) NamePackService::SetEnabled(pack.fileName, on);
}
void SetCrestsOn(bool on) {
    const std::set<std::string> placed = PlacedNames();
    for (const auto& pack : CrestPackService::AvailablePacks())
        if (placed.contains(pack.folderName)) CrestPackService::SetEnabled(pack.folderName, on);
    CrestPackService::Reload();
}

// ---- Installing ----

bool Busy() {
    return state.busy;
}
bool Finishing() {
    return state.finishing;
}
float Progress() {
    return state.progress;
}
std::string LastError() {
    return state.lastError;
}
bool BlockedByForeignFile() {
    return state.blocked;
}

static void Fail(const std::string& failure, const std::string& foreignFile) {
    Log::Warning("[ShippedPacks] " + failure);
    state.blocked = !foreignFile.empty();
    state.lastError =
        state.blocked
            ? L::F(
                  "Мешает файл «{0}» в папке игры — пак его не ставил. Можно отложить его: он "
                  "переименуется в «.old» и останется в папке.",
                  foreignFile)
            : std::string(L::T("Не удалось завершить установку или удаление. Попробуй ещё раз."));
}

namespace {

// The files come one after the other, so that a phone never holds two.
struct Install : std::enable_shared_from_this<Install> {
    Catalog catalog;
    bool setAside = false;
    std::function<void()> done;
    size_t next = 0;
    const std::string stage = Files::DataFolder() + "/.shipped-pack-stage";

    void Continue() {
        if (next == catalog.files.size()) return End(Commit());
        state.progress =
            0.95f * static_cast<float>(next) / static_cast<float>(catalog.files.size());
        const Entry& entry = catalog.files[next++];
        if (!PackPaths::IsPackFile(entry.path))
            return End({{}, "Invalid pack path: " + entry.path});
        Download::Fetch("packs/" + entry.path,
                        [self = shared_from_this(), &entry](const auto& file) {
                            const std::string path = self->stage + "/" + entry.path;
                            if (file && Files::MakeFolder(path.substr(0, path.rfind('/'))) &&
                                Files::Write(path, *file))
                                return self->Continue();
                            self->End({{}, "The file could not be fetched: " + entry.path});
                        });
    }

    PackFileInstaller::Outcome Commit() {
        state.finishing = true;
        PackFileInstaller::Outcome outcome = PackFileInstaller::InstallStaged(
            Files::DataFolder(), stage, catalog, Receipt(), setAside);
        if (!outcome.failure.empty()) return outcome;
        KeepReceipt(outcome.receipt, true);
        // Whoever switched it off and installs it again wants to see it.
        SetNamesOn(true);
        SetCrestsOn(true);
        ReloadPacks();
        return outcome;
    }

    void End(const PackFileInstaller::Outcome& outcome) {
        for (const Entry& entry : catalog.files)
            if (const std::string path = stage + "/" + entry.path; Files::Exists(path))
                Files::Delete(path);
        if (!outcome.failure.empty()) Fail(outcome.failure, outcome.foreignFile);
        state.progress = 1;
        state.busy = state.finishing = false;
        if (done) done();
    }
};

}  // namespace

void InstallAsync(bool setAsideForeign, const std::function<void()>& done) {
    if (state.busy) return;
    state = {.busy = true};
    const auto install = std::make_shared<Install>();
    install->catalog = ShippedCatalog();
    install->setAside = setAsideForeign;
    install->done = done;
    install->Continue();
}

static bool NeedsReinstall() {
    return Installed() && ShippedCrestCount() > 0 && CrestPackService::AvailablePacks().empty();
}

static void ForgetInstalled() {
    Preferences::SetInt(kInstalled, 0);
    Preferences::SetText(kReceipt, "");
}

void ReinstallWhatIsLost() {
    if (!NeedsReinstall()) return;
    InstallAsync(false, [] {
        if (!state.lastError.empty()) ForgetInstalled();
    });
}

void Remove() {
    if (state.busy) return;
    state = {};
    const Catalog left = PackFileInstaller::Remove(Files::DataFolder(), Receipt());
    KeepReceipt(left, !left.files.empty());
    if (!left.files.empty())
        state.lastError = L::T("Не удалось удалить часть файлов. Попробуй ещё раз.");
    ReloadPacks();
}

}  // namespace ShippedPacks
