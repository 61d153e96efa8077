// A world without a hero that plays its seasons by itself: for tests, measurements and the
// terminal.
#pragma once

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/World/WorldSeason.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "World/WorldWindowService.h"

struct PlayedWorld {
    const WorldDef& definition;
    const BalanceConfig& config;
    const NameBankDef& bank;
    Random random;
    WorldState state;
    int season = 1;

    PlayedWorld(const WorldDef& definition, const BalanceConfig& config, const NameBankDef& bank,
                int seed)
        : definition(definition),
          config(config),
          bank(bank),
          random(seed),
          state(SeasonTurn::NewWorld(definition, config, bank, random)) {}

    WorldSeason Run(int week) {
        return {{&definition, &state}, config, bank, random, season, week};
    }
    int Weeks() { return SeasonRounds::SeasonWeeks(Run(1)); }
    void PlayWeek(int week) {
        const WorldSeason run = Run(week);
        const Date saturday =
            GameCalendar::Saturday(season, GameCalendar::CalendarWeekOf(season, week));
        SeasonWindow::OpenInWinter(run, {}, saturday);
        WorldWindowService::Advance(run.ctx, nullptr, "", GameCalendar::ToDay(saturday));
        SeasonCups::ResolveRounds(run);
        SeasonRounds::PlayMidweek(run);
        SeasonRounds::PlayWeekend(run);
        SeasonService::CloseFinishedStages(run.ctx, run.heroClubId);
    }
    void PlaySeason() {
        for (int week = 1; week <= Weeks(); ++week)
            PlayWeek(week);
    }
    void Turn() {
        SeasonTurn::CapturePlaces(Run(1));
        SeasonTurn::RollOver(Run(1), nullptr, nullptr);
        ++season;
        SeasonTurn::Summer(Run(1), {}, GameCalendar::LastRound(season - 1));
    }
};
