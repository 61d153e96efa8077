// Writes a career into a folder as its tenth season comes to an end. The hero is hurt, so the weeks
// pass by themselves.
//   late_save FOLDER
#include "Flow/CareerPlayer.h"
#include "Flow/Week/Dates.h"
#include "GameContent.h"
#include "Hero/InjuryService.h"
#include "Platform/Files.h"
#include "Save/SaveService.h"

int main(int count, char** values) {
    if (count < 2) return 1;
    constexpr int kSeasons = 9, kWeeks = 8;
    const std::unique_ptr<const Content> content = GameContent();
    CareerPlayer player(*content, WaysToPlay().front(), {.seed = 3});
    player.LiveSeasons(kSeasons);
    Career& career = player.Open();
    const CareerState& state = career.state;
    while (GameFlow::IsOffseason(career) ||
           state.matchWeek < GameFlow::SeasonWeeks(career) - kWeeks)
        player.LiveWeek();
    InjuryService::Apply(career.hero, "", 3 * kWeeks);
    career.state.interruptCooldown = 3 * kWeeks;  // nobody asks him anything

    Files::UseDataFolder(values[1]);
    SaveService saves;
    saves.OpenSlot(1) = career.data;
    saves.Save();
    saves.FinishWriting();
    return saves.LastSaveSucceeded() ? 0 : 1;
}
