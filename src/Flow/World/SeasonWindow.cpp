// Plans the transfer windows of the world's clubs.
#include "Flow/World/WorldSeason.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "World/TransferPress.h"
#include "World/WorldPlayersService.h"
#include "World/WorldWindowService.h"

namespace SeasonWindow {

void Schedule(const WorldSeason& run, const CareerState* career, Date from) {
    WorldState& world = run.World();
    if (world.window.deals.empty()) return;
    const CalendarService::WindowWeeks weeks = CalendarService::NextWindowSaturdays(from);
    // Of its own, so that it is the same after a reload.
    Random random(run.season * 7919 + weeks.kind * 31 + world.nextPlayerId);
    WorldWindowService::Schedule(world, weeks.saturdays, random);
    TransferPress::Rumours(run.ctx, career, random);
}

void OpenInWinter(const WorldSeason& run, const TransferHero& hero, Date saturday) {
    const TransferWindowState& window = run.World().window;
    const bool planned =
        window.kind == CalendarService::WinterWindow && window.season == run.season;
    if (planned || !CalendarService::WinterWindowOpen(saturday)) return;
    WorldPlayersService::Winter({run.ctx, run.config, hero.career, hero.lastName, run.nameBank},
                                run.season, run.random);
    if (window.kind == CalendarService::WinterWindow && window.openDay == 0)
        Schedule(run, hero.career, saturday);
}

}  // namespace SeasonWindow
