// What the club asks of the hero for a season. Drawing, counting and judging its tasks is still to
// come.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
enum class DemandLevel;

namespace DemandService {

DemandLevel LevelFor(float overRival);          // by how far he is ahead of his rival there
bool BlocksRenewal(const CareerState& career);  // after a poor season
// The premium is paid for each task that he fulfils.
void OnContractSigned(CareerState& career, DemandLevel level, int64_t premiumPerTask);
std::string LevelTitle(DemandLevel level);

// ---- What a footballer of his level yields at such a club ----
float LevelOverClub(int ovr, float clubStrength);
float PersonalFactor(int ovr, float clubStrength, const BalanceConfig& config);

}  // namespace DemandService
