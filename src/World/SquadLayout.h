// The squads of the simulated world: which places a club has, how likely each scores and assists,
// and how its player compares with the club. A "share" is the number of a place, whichever layout.
#pragma once

#include <algorithm>
#include <array>
#include <string_view>
#include <vector>

struct WorldState;

struct SquadSlot {
    int share;  // its number in saves
    int goalShare, assistShare;
    int offset;  // of the player's rating against the club's strength
    std::string_view role, shortName;
};

class SquadLayout {
public:
    static const SquadLayout Classic;  // six players, in worlds of older careers
    static const SquadLayout Full;     // ten players

    static const SquadLayout& Of(const WorldState* world);
    static const SquadLayout& ForShare(int share) { return Full.Has(share) ? Full : Classic; }
    static int SlotOfShare(int share) { return ForShare(share).SlotOf(share); }
    static std::string_view RoleOf(int share) { return SlotFor(share).role; }
    static std::string_view ShortOf(int share) { return SlotFor(share).shortName; }
    static int OffsetOf(int share) { return SlotFor(share).offset; }
    static bool IsAttackShare(int share) { return ForShare(share).IsAttack(SlotOfShare(share)); }

    int Count() const { return static_cast<int>(slots.size()); }
    int Clamp(int slot) const { return std::clamp(slot, 0, Count() - 1); }
    int Share(int slot) const;  // of the last slot when there is no such slot
    const SquadSlot& At(int slot) const { return slots[static_cast<size_t>(Clamp(slot))]; }
    int GoalShare(int slot) const { return At(slot).goalShare; }
    int AssistShare(int slot) const { return At(slot).assistShare; }
    int Offset(int slot) const { return At(slot).offset; }
    std::string_view Role(int slot) const { return At(slot).role; }
    std::string_view Short(int slot) const { return At(slot).shortName; }
    bool IsAttack(int slot) const { return Clamp(slot) < attackSlots; }
    bool Has(int share) const {
        return share >= 0 && share <= MostShare && slotOfShare[static_cast<size_t>(share)] >= 0;
    }
    int SlotOf(int share) const {  // the last slot when none has it
        return Has(share) ? slotOfShare[static_cast<size_t>(share)] : Count() - 1;
    }
    int SlotForHero(std::string_view positionId) const;

    // The weight of the club's players who have no name.
    int UnnamedShare, UnnamedAssistShare;

private:
    SquadLayout(std::vector<SquadSlot> slots, int attackSlots, int unnamedShare,
                int unnamedAssistShare);
    static const SquadSlot& SlotFor(int share) { return ForShare(share).At(SlotOfShare(share)); }

    static constexpr int MostShare = 30;

    std::vector<SquadSlot> slots;
    std::array<int, MostShare + 1> slotOfShare;  // asked for every goal of the world; -1 for none
    int attackSlots;
};
