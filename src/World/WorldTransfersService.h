// Transfers between clubs without a hero: veterans step down, young players move up, and who
// retires is replaced by a purchase. Persons change places; the places stay with their clubs.
#pragma once

#include <string>
#include <unordered_set>
#include <vector>

#include "Records/Players.h"

struct BalanceConfig;
struct CareerState;
struct CountryDef;
struct WorldContext;
struct WorldState;
class Random;

namespace WorldTransfersService {

constexpr double UpChance = 0.12;  // in summer; WorldPlayersService.cpp plays the winter
constexpr size_t TransferNewsLimit = 5;

struct ClubLevel {
    std::string id;
    float strength;
    const CountryDef* country;
    std::vector<ScorerState*> squad;
    bool buys, buysFirst;
    unsigned outgrown = 0;  // a bit for each place whose young player is too good for the club
};

// One window: what its passes share. Club levels are read once, when it opens.
struct Window {
    Window(const WorldContext& ctx, const BalanceConfig& config, const CareerState* career,
           std::string heroLastName);

    const WorldContext& ctx;
    const BalanceConfig& config;
    std::string heroClubId, heroLastName;
    std::vector<ClubLevel> levels;  // the weakest first
    std::unordered_set<int> moved;  // nobody moves twice in a window
    std::unordered_set<const ScorerState*> leaving;
    std::vector<ScorerState*> leavingOrder;
    int goldenBall = 0;  // who gets it in autumn: until then he plays on
    std::vector<TransferRecord> log;

    void Leave(ScorerState& player);
};

void Down(Window& window, double swapChance, bool retire, int gapRelax, Random& random);
void Up(Window& window, double upChance, int gapRelax, Random& random);
// The place whose player was bought and must be filled anew; none when nobody was.
ScorerState* Purchase(Window& window, ScorerState& leaving, Random& random);

// A rising player and a veteran of the same place change clubs; both moves are logged.
void Exchange(ScorerState& up, ScorerState& down, const WorldContext& ctx,
              const BalanceConfig& config, std::vector<TransferRecord>& log);
float SlotExpected(const WorldContext& ctx, const std::string& clubId, int slot);
int64_t Fee(const ScorerState& player, float buyerExpected, float sellerExpected,
            const BalanceConfig& config);
bool CanJoin(const ScorerState& player, const std::string& clubId, const std::string& heroClubId,
             const std::string& heroLastName);
void CopyPerson(const ScorerState& from, ScorerState& to);
// Lists a move that has happened. True when nobody ever cost more.
bool Book(WorldState& world, const TransferRecord& move);
std::vector<TransferRecord> TransferNews(std::vector<TransferRecord> all, const CareerState* career,
                                         const WorldContext& ctx);

}  // namespace WorldTransfersService
