#include "UI/Screens/Pages.h"
#include "Context/GameCalendar.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/ClubDossierPage.h"
#include "UI/Screens/World/WindowTransfersPage.h"
#include "World/ScorerService.h"

// Another club of the hero's division.
static std::string Neighbour(const Career& career) {
    for (const std::string& club : career.World().DivisionOfClub(career.state.clubId)->clubIds)
        if (club != career.state.clubId) return club;
    return {};
}

static PageEntry Player(std::string name, bool rival) {
    return {std::move(name), [rival](CareerScreen& screen) {
                Career& career = *screen.career;
                const std::string club = rival ? career.state.clubId : Neighbour(career);
                for (const ScorerState* player : ScorerService::SquadOf(career.data.world, club)) {
                    if (rival && player->id != career.state.rival.playerId) continue;
                    return ToPlayer(screen, {player->id, player->name, club})();
                }
            }};
}

// With more moves than the list shows at once.
static void Trade(Career& career) {
    TransferWindowState& window = career.data.world.window;
    const auto& clubs = career.World().DivisionOfClub(career.state.clubId)->clubIds;
    auto& log = window.kind == 2 ? window.winterLog : window.summerLog;
    for (size_t i = 0; log.size() < 60; ++i) {
        const std::string& from = clubs[i % clubs.size()];
        const auto& squad = ScorerService::SquadOf(career.data.world, from);
        if (squad.empty()) continue;
        const ScorerState& player = *squad[i / clubs.size() % squad.size()];
        TransferRecord& move = log.emplace_back();
        move.playerId = player.id;
        move.name = player.name;
        move.fromClubId = from;
        move.toClubId = clubs[(i * 7 + 3) % clubs.size()];
        move.fee = static_cast<int64_t>(i % 13 + 1) * 370'000;
        move.day = GameCalendar::TodayOf(&career.state) - static_cast<int>(i);
    }
}

PageList WorldPages() {
    return {
        {"dossier", [](CareerScreen& screen) { ToClub(screen, Neighbour(*screen.career))(); }},
        {"dossier?own",
         [](CareerScreen& screen) { screen.Open<ClubDossierPage>(screen.career->state.clubId); }},
        Player("player", false),
        Player("player?rival", true),
        {"player?back",
         [](CareerScreen& screen) {
             ToClub(screen, Neighbour(*screen.career))();
             Player("", false).open(screen);
         }},
        Plain<WindowTransfersPage>("window-transfers"),
        {"window-transfers?many",
         [](CareerScreen& screen) {
             Trade(*screen.career);
             screen.Open<WindowTransfersPage>();
         }},
    };
}
