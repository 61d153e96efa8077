// The small situations of the hero's life: one waits at a time. After a move they help him to
// settle; later they come with what his weeks are like.
#pragma once

#include <cstdint>
#include <string>

struct BalanceConfig;
struct CareerState;
struct LifeMomentDef;
struct LifeMomentOption;
struct LifeTales;
struct NameBankDef;
struct PlayerState;

// What the flow knows of his next days.
struct LifeMomentContext {
    bool bigMatchNext = false;  // a final or a derby
    bool nationalNext = false;
    std::string countryId;  // of his club
    bool foreignTongue = false;
};

// What his answer has brought; nothing when that moment has passed.
struct MomentOutcome {
    std::string told;
    std::string line;  // the same where its title doesn't stand above it
};

namespace LifeMomentService {

void Week(const PlayerState& player, CareerState& career, const LifeMomentContext& context,
          const BalanceConfig& config, const LifeTales& tales);

// The one that waits, when nobody is left whom it is about or its day has passed.
void CloseIfOver(const PlayerState& player, CareerState& career, const LifeTales& tales);

const LifeMomentDef* Active(const CareerState& career, const LifeTales& tales);  // or none
bool InLastWeek(const CareerState& career);                                      // it waits for two
// The name of whoever it is about; empty when it is about nobody.
std::string Person(const PlayerState& player, const CareerState& career,
                   const LifeMomentDef& moment);
int64_t Cost(const CareerState& career, const LifeMomentOption& option);
std::string BlockReason(const PlayerState& player, const CareerState& career,
                        const LifeMomentOption& option);
std::string Effects(const PlayerState& player, const CareerState& career,
                    const BalanceConfig& config, const LifeMomentOption& option);

MomentOutcome Choose(PlayerState& player, CareerState& career, const BalanceConfig& config,
                     const LifeMomentDef& moment, int choice, const NameBankDef& names);
bool Dismiss(CareerState& career);

}  // namespace LifeMomentService
