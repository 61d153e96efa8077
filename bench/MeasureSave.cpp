// How long a grown career holds up the game while it is saved, and how long it takes to open.
#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "GrownCareer.h"
#include "Platform/Files.h"
#include "Save/SaveService.h"
#include "Timing.h"

namespace {

constexpr double kFrameBudget = 16, kOpenBudget = 300;

}  // namespace

int main() {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "measure-save";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    Files::UseDataFolder(folder.string());
    SaveService service;
    service.OpenSlot(1) = *MakeGrownCareer();

    double longest = 0;
    fmt::print("{:>10} {:>10} {:>14} {:>8}\n", "save", "copy, ms", "longest, ms", "frames");
    for (int save = 1; save <= 5; ++save) {
        const double copy = Milliseconds([&] { service.Save(); });
        double frame = 0;
        int frames = 0;
        for (; service.IsSaving(); ++frames)
            frame = std::max(frame, Milliseconds([&] { service.PumpDeferred(); }));
        fmt::print("{:>10} {:>10.1f} {:>14.1f} {:>8}\n", save, copy, frame, frames);
        longest = std::max({longest, copy, frame});
    }
    service.CloseSlot();
    const double open = Milliseconds([&] { service.OpenSlot(1); });
    fmt::print("{:.1f} MB, opened in {:.0f} ms of {:.0f}\n",
               static_cast<double>(Files::Size(service.FilePath())) / 1e6, open, kOpenBudget);
    fmt::print("longest frame {:.1f} ms, budget {:.0f} ms\n", longest, kFrameBudget);
    std::filesystem::remove_all(folder);
    return longest > kFrameBudget || open > kOpenBudget ? 1 : 0;
}
