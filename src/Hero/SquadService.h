// The hero's place among his team-mates: what speaks for him and for his rival, and the role that
// the coach gives him each week.
#pragma once

#include <string>
#include <string_view>

struct BalanceConfig;
struct CareerState;
struct CoachState;
struct NameBankDef;
struct OriginDef;
struct PlayerState;
struct PositionDef;
struct RivalState;
class Random;
enum class SquadRole;

namespace SquadService {

// All that speaks for him. The coach's trust and the camp count only with his career.
float PlayerScore(const PlayerState& player, const CareerState* career, const PositionDef* position,
                  const BalanceConfig& config);

// ---- The week's role ----
SquadRole Decide(const PlayerState& player, const CareerState& career, const PositionDef* position,
                 const BalanceConfig& config, const OriginDef* origin);
// The same before anybody asks how tired he is.
SquadRole RoleByCompetition(const PlayerState& player, const CareerState& career,
                            const PositionDef* position, const BalanceConfig& config,
                            const OriginDef* origin);
// He is among the substitutes only because the coach gives him a chance.
bool IsPatienceChance(const PlayerState& player, const CareerState& career,
                      const PositionDef* position, const BalanceConfig& config,
                      const OriginDef* origin);
int PatienceWeeks(const BalanceConfig& config, const OriginDef* origin, const CoachState& coach,
                  int age);
bool TiredForCoach(const PlayerState& player);  // it counts against him
// Too tired to start, and to sit among the substitutes.
bool BelowStarterFloor(const PlayerState& player, const BalanceConfig& config);
bool BelowSubFloor(const PlayerState& player, const BalanceConfig& config);
// The more he is trusted above what leaves a coach indifferent, the earlier.
int SubEnterMinute(int trust, int neutralTrust, const BalanceConfig& config, Random& random);
std::string RoleName(SquadRole role);

// What speaks for whom; all of it together is the hero's lead.
struct Gap {
    float level = 0, form = 0, energy = 0, morale = 0, perks = 0, trust = 0, injuryForm = 0;
    float rivalCondition = 0, rivalPractice = 0, preseason = 0, rivalPreseason = 0;

    bool HeldByClass() const { return level + perks + trust >= 0; }
    float Total() const {
        return level + form + energy + morale + perks + trust + injuryForm + rivalCondition +
               rivalPractice + preseason + rivalPreseason;
    }
};
Gap Explain(const PlayerState& player, const CareerState& career, const PositionDef* position,
            const BalanceConfig& config);

// ---- At another club ----
float MarketScore(const PlayerState& player, const PositionDef* position,
                  const BalanceConfig& config);
enum class Outlook { Bench, Contested, Starter };
Outlook OfferOutlookTier(const PlayerState& player, const CareerState& career,
                         std::string_view clubId, float clubStrength, const PositionDef* position,
                         const BalanceConfig& config);
std::string OfferOutlook(const PlayerState& player, const CareerState& career,
                         std::string_view clubId, float clubStrength, const PositionDef* position,
                         const BalanceConfig& config);

// ---- The rival ----
int RivalCeiling(float clubStrength, const BalanceConfig& config, int originOffset = 0);
void AssignRival(CareerState& career, float clubStrength, const NameBankDef& names, Random& random,
                 const BalanceConfig& config, std::string_view heroLastName);
void GrowRival(RivalState& rival, const BalanceConfig& config, Random& random);

}  // namespace SquadService

// What the coach says when the hero has lost or won his place.
namespace SquadRoleNews {

enum class Change { None, LostStart, WonStart };
Change Detect(const CareerState& career);
std::string Line(const PlayerState& player, const CareerState& career, const PositionDef* position,
                 const BalanceConfig& config);

}  // namespace SquadRoleNews
