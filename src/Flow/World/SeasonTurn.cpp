// Makes a world, and takes it from one season to the next.
#include "Data/BalanceConfig.h"
#include "Data/WorldDef.h"
#include "Flow/World/WorldSeason.h"
#include "Records/World.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "Season/SuperCupService.h"
#include "World/ScorerService.h"
#include "World/WorldPlayersService.h"

namespace SeasonTurn {

WorldState NewWorld(const WorldDef& definition, const BalanceConfig& config,
                    const NameBankDef& nameBank, Random& random) {
    WorldState world = SeasonService::CreateWorld(definition);
    for (LeagueState& division : world.divisions)
        LeagueService::DrawFixtures(division, random);
    world.livingPlayers = world.fullSquads = true;
    const WorldSeason run{{&definition, &world}, config, nameBank, random};
    ScorerService::CreateSquads(run.ctx, nameBank, random);
    SeasonCups::Create(run);
    return world;
}

void CapturePlaces(const WorldSeason& run) {
    QualificationService::CaptureSlots(run.ctx, false);
    SuperCupService::Capture(run.ctx);
}

SeasonService::ClubMove RollOver(const WorldSeason& run, const PlayoffService::Outcome* heroPlayoff,
                                 std::vector<std::string>* playoffLines) {
    const SeasonService::RollOverInput input{
        run.season,  run.heroClubId, run.config.promotionStrengthShift, run.config.clubFormLimit,
        heroPlayoff, playoffLines};
    return SeasonService::RollOver(run.ctx, input, run.config, run.random);
}

void Summer(const WorldSeason& run, const CareerState* career, const std::string& heroLastName) {
    WorldPlayersService::Summer({run.ctx, run.config, career, heroLastName, run.nameBank},
                                run.season - 1, run.random);
    ScorerService::ResetSeason(run.World());
    SeasonCups::Create(run);
}

void Winter(const WorldSeason& run, const CareerState* career, const std::string& heroLastName) {
    WorldPlayersService::Winter({run.ctx, run.config, career, heroLastName, run.nameBank},
                                run.random);
}

}  // namespace SeasonTurn
