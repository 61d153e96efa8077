// Writes a career into a folder as one of its seasons comes to an end. The hero is hurt, so the
// weeks pass by themselves.
//   late_save FOLDER SEASON
#include <cstdlib>

#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "GameContent.h"
#include "Hero/InjuryService.h"
#include "Platform/Files.h"
#include "Players/CareerPlayer.h"
#include "Save/SaveService.h"

constexpr int kWeeks = 8;  // that are left of it

// False when he has retired before.
static bool LiveUntil(CareerPlayer& player, int season) {
    player.LiveSeasons(season - 1);
    Career& career = player.Open();
    while (!career.hero.retired &&
           (GameFlow::IsOffseason(career) ||
            career.state.matchWeek < GameFlow::SeasonWeeks(career) - kWeeks ||
            GameFlow::NextDue(career) != Due::Hub))
        player.LiveWeek();
    return !career.hero.retired;
}

int main(int count, char** values) {
    if (count < 3) return 1;
    const std::unique_ptr<const Content> content = GameContent();
    std::unique_ptr<CareerPlayer> player;
    int seed = 3;
    do
        player = std::make_unique<CareerPlayer>(*content, WaysToPlay().front(),
                                                CareerPlayer::Start{.seed = seed++});
    while (!LiveUntil(*player, std::atoi(values[2])));
    Career& career = player->Open();
    InjuryService::Apply(career.hero, "", 3 * kWeeks);
    career.state.interruptCooldown = 3 * kWeeks;  // nobody asks him anything

    Files::UseDataFolder(values[1]);
    SaveService saves;
    saves.OpenSlot(1) = career.data;
    saves.Save();
    saves.FinishWriting();
    return saves.LastSaveSucceeded() ? 0 : 1;
}
