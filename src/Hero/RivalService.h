// The man who competes with the hero for his place.
#pragma once

#include <string>
#include <string_view>

struct BalanceConfig;
struct CareerState;
struct PlayerState;
struct RivalState;
class Random;
enum class SquadRole;

namespace RivalService {

float Score(const RivalState& rival);  // 0 while nobody fit is there

struct WeekNews {
    int injuredForWeeks = 0;
    bool recovered = false;
    bool replacementDue = false;  // the place has been vacant long enough
};
WeekNews Week(RivalState& rival, SquadRole heroRole, bool heroAvailable, Random& random,
              const BalanceConfig& config);
bool Rest(RivalState& rival);  // a week without a round: whether he has recovered in it
void PracticeWeek(RivalState& rival, const PlayerState& player, const BalanceConfig& config);
void ShiftCondition(RivalState& rival, float delta, const BalanceConfig& config);
void HoldPositionVacant(RivalState& rival, int weeks);
std::string_view DirectedEventId(const WeekNews& news);
bool WantsToLeave(const RivalState& rival, const BalanceConfig& config);
// A coach who trusts the hero brings in a weaker man.
int ReplacementOffset(const CareerState& career, const BalanceConfig& config);

// The one who fights the hero for his place is rated everywhere as on his card.
int OvrOf(const RivalState& rival, int playerId, int ovr);
bool IsNewcomer(const RivalState& rival, const BalanceConfig& config);
std::string ConditionNote(const RivalState& rival, const BalanceConfig& config);

}  // namespace RivalService
