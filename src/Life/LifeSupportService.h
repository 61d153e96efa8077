// Help that the hero pays for four weeks at a time, and the psychologist, who takes an evening.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Records/Report.h"

struct BalanceConfig;
struct CareerState;
struct LifeRecord;
struct LifeSupportState;
struct PlayerState;

// Saved as a number: add new values at the end.
enum class LifeSupport { Meals = 1, Recovery };

namespace LifeSupportService {

constexpr int Duration = 4;  // weeks

std::string Title(LifeSupport kind);
const LifeSupportState* State(const PlayerState& player, LifeSupport kind);  // or none
int64_t Price(LifeSupport kind, const BalanceConfig& config);
float Energy(LifeSupport kind, const BalanceConfig& config);

std::string BlockReason(const PlayerState& player, LifeSupport kind, const BalanceConfig& config);
bool Buy(PlayerState& player, const CareerState& career, LifeSupport kind,
         const BalanceConfig& config);
void SetAutoRenew(PlayerState& player, LifeSupport kind, bool on);
int64_t Refund(const LifeSupportState& state);  // for the weeks that he doesn't use
bool Cancel(PlayerState& player, const CareerState& career, LifeSupport kind);
// The help whose four weeks the chronicle tells of there, if it does.
std::optional<LifeSupport> PaidFor(const LifeRecord& record);

// What the week has brought, a line each.
ReportLines EndWeek(PlayerState& player);
// Buys again what has just ended and is to go on, and takes it off the list.
ReportLines AutoRenew(PlayerState& player, const CareerState& career,
                      std::vector<LifeSupport>& ending, const BalanceConfig& config);

std::string PsychologyBlock(const PlayerState& player, const CareerState& career,
                            const BalanceConfig& config);
// He pays for a visit.
bool Psychology(PlayerState& player, CareerState& career, const BalanceConfig& config);

}  // namespace LifeSupportService
