// A world without a hero that plays its seasons by itself: for tests, measurements and the
// terminal.
#pragma once

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/World/WorldSeason.h"
#include "Honours/NationalAwardService.h"
#include "Platform/Random.h"
#include "Records/World.h"
#include "Season/ContinentalCalendar.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalFinals.h"
#include "Season/NationsLeagueService.h"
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
          state(SeasonTurn::NewWorld(definition, config, bank, random)) {
        PlanNations();
    }

    WorldSeason Run(int week) {
        return {{&definition, &state}, config, bank, random, season, week};
    }
    int Weeks() { return SeasonRounds::SeasonWeeks(Run(1)); }
    Date Saturday(int week) const {
        return GameCalendar::Saturday(season, GameCalendar::CalendarWeekOf(season, week));
    }
    void PlanNations() {
        NationalCampaigns::Ensure(Run(1).ctx, season, random);
        NationsLeagueService::Ensure(Run(1).ctx, season);
    }
    void PlayNationsTo(Date date) {
        const WorldContext ctx = Run(1).ctx;
        const int today = GameCalendar::ToDay(date);
        NationalCampaigns::CatchUp(ctx, season, today, config, random);
        NationsLeagueService::CatchUp(ctx, today, config, random);
        for (CupState& cup : state.nationCups)
            while (NationalFinals::DayDue(cup, season, today))
                NationalAwardService::PlayDay(cup, ctx, config, random);
    }
    void PlayWeek(int week) {
        const WorldSeason run = Run(week);
        const Date saturday = Saturday(week);
        SeasonWindow::OpenInWinter(run, {}, saturday);
        WorldWindowService::Advance(run.ctx, nullptr, "", GameCalendar::ToDay(saturday));
        PlayNationsTo(AddDays(saturday, 1));
        SeasonCups::ResolveRounds(run);
        for (const auto play : {SeasonRounds::PlayMidweek, SeasonRounds::PlayWeekend}) {
            play(run);
            SeasonService::CloseFinishedStages(run.ctx, run.heroClubId);
        }
    }
    void PlaySeason() {
        for (int week = 1; week <= Weeks(); ++week)
            PlayWeek(week);
    }
    void Turn() {
        SeasonTurn::CapturePlaces(Run(1));
        SeasonTurn::RollOver(Run(1), nullptr);
        ++season;
        SeasonNations::CreateFinals(Run(1), season - 1);
        SeasonTurn::Summer(Run(1), {}, GameCalendar::LastRound(season - 1));
        PlanNations();
        PlayNationsTo(AddDays(Saturday(1), -1));  // their summer
    }
};
