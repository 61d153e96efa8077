#include "Players/Exhibition.h"

#include <algorithm>

#include "Data/BalanceConfig.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/World/WorldSeason.h"
#include "Match/MatchTaskService.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "World/ScorerService.h"

static WorldState NewWorld(const Content& content, int seed) {
    Random random(seed);
    return SeasonTurn::NewWorld(content.world, content.balance, content.nameBank, random);
}

Exhibition::Exhibition(const Content& shipped, int seed)
    : content(shipped), world(NewWorld(shipped, seed)) {}

// What his position needs he has as his club does; the rest is weaker.
static void GiveAttributes(MatchSetup& setup, float strength) {
    std::array<int, AttributeCount>& values = setup.attributes.emplace();
    for (int i = 0; i < AttributeCount; ++i) {
        const bool key = setup.position->Uses(static_cast<AttributeType>(i));
        values[static_cast<size_t>(i)] = std::clamp(RoundToInt(strength) - (key ? 0 : 12), 20, 99);
    }
}

MatchSetup Exhibition::Match(const PositionDef& position, int seed) {
    const WorldContext ctx{&content.world, &world};
    Random random(seed);
    const LeagueState& division =
        world.divisions[static_cast<size_t>(random.Next(static_cast<int>(world.divisions.size())))];
    std::vector<std::string> clubs = division.clubIds;
    const auto draw = [&] {
        const auto at = clubs.begin() + random.Next(static_cast<int>(clubs.size()));
        std::string club = *at;
        clubs.erase(at);
        return club;
    };
    const std::string team = draw(), opponent = draw();

    MatchSetup setup;
    setup.config = &content.balance;
    setup.commentary = &content.commentary;
    setup.seed = seed;
    setup.position = &position;
    const bool home = random.Next(2) == 0;
    GameFlow::SetSides(ctx, {.ownId = team, .opponentId = opponent, .home = home},
                       content.balance.homeStrengthBonus, setup);
    setup.teamScorers = ScorerService::SquadForMatch(world, team);
    setup.opponentScorers = ScorerService::SquadForMatch(world, opponent);
    setup.momentPool = content.moments;
    setup.situationPool = content.scenes;
    GiveAttributes(setup, ctx.Strength(team));
    setup.tasks = MatchTaskService::Build(setup, std::nullopt);
    return setup;
}
