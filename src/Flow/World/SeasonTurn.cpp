// Makes a world, and takes it from one season to the next.
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/World/WorldSeason.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "Season/SuperCupService.h"
#include "World/ClubFinanceService.h"
#include "World/ClubFortuneService.h"
#include "World/ScorerService.h"
#include "World/WorldPlayersService.h"
#include "World/WorldRecordService.h"

namespace SeasonTurn {

WorldState NewWorld(const WorldDef& definition, const BalanceConfig& config,
                    const NameBankDef& nameBank, Random& random) {
    WorldState world = SeasonService::CreateWorld(definition);
    for (LeagueState& division : world.divisions)
        LeagueService::DrawFixtures(division, random);
    world.livingPlayers = world.fullSquads = true;
    const WorldSeason run{{&definition, &world}, config, nameBank, random};
    ScorerService::CreateSquads(run.ctx, nameBank, random);
    WorldRecordService::Seed(run.ctx, config);
    SeasonCups::Create(run);
    return world;
}

void CapturePlaces(const WorldSeason& run) {
    QualificationService::CaptureSlots(run.ctx, false);
    SuperCupService::Capture(run.ctx);
}

SeasonService::RollOverResult RollOver(const WorldSeason& run,
                                       const PlayoffService::Outcome* heroPlayoff) {
    // Clubs change with what the old season was, and again with where the new one finds them.
    const auto finances = ClubFinanceService::BeforeFortune(run.ctx, run.season + 1);
    ClubFortuneService::Apply(run.ctx, run.config, run.random, run.season + 1);
    ClubFinanceService::AfterFortune(run.ctx, finances);
    const SeasonService::RollOverInput input{run.season, run.heroClubId,
                                             run.config.promotionStrengthShift,
                                             run.config.clubFormLimit, heroPlayoff};
    SeasonService::RollOverResult turned =
        SeasonService::RollOver(run.ctx, input, run.config, run.random);
    ClubFinanceService::AfterRollOver(run.ctx, finances, run.config);
    return turned;
}

ReportLines Summer(const WorldSeason& run, const TransferHero& hero, Date lastSaturday) {
    WorldPlayersService::Summer({run.ctx, run.config, hero.career, hero.lastName, run.nameBank},
                                run.season - 1, run.random);
    SeasonWindow::Schedule(run, hero.career, lastSaturday);
    ScorerService::ResetSeason(run.World());
    return SeasonCups::Create(run);
}

}  // namespace SeasonTurn
