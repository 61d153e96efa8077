#include "World/SquadLayout.h"

#include "Records/World.h"

const SquadLayout SquadLayout::Classic(
    {
        // share, goals, assists, offset, role, label
        {10, 10, 4, +3, "st", "ST"},
        {7, 7, 10, +1, "lw", "W"},
        {5, 5, 7, 0, "attacking_mid", "AM"},
        {4, 4, 5, -1, "cm", "CM"},
        {3, 2, 3, -2, "defensive_mid", "DM"},
        {2, 1, 2, -3, "cb", "CB"},
    },
    3, 13, 22);

const SquadLayout SquadLayout::Full(
    {
        {30, 12, 4, +3, "st", "ST"},
        {29, 7, 7, +1, "lw", "LW"},
        {28, 6, 10, +1, "attacking_mid", "AM"},
        {27, 7, 7, +1, "rw", "RW"},
        {26, 4, 4, 0, "cm", "CM"},
        {25, 3, 2, -1, "defensive_mid", "DM"},
        {24, 2, 3, -2, "lb", "LB"},
        {23, 1, 1, -1, "cb", "CB"},
        {22, 1, 1, -2, "cb", "CB"},
        {21, 2, 3, -2, "rb", "RB"},
    },
    4, 5, 10);

SquadLayout::SquadLayout(std::vector<SquadSlot> slots, int attackSlots, int unnamedShare,
                         int unnamedAssistShare)
    : UnnamedShare(unnamedShare),
      UnnamedAssistShare(unnamedAssistShare),
      slots(std::move(slots)),
      attackSlots(attackSlots) {
    slotOfShare.fill(-1);
    for (int slot = Count() - 1; slot >= 0; --slot)
        slotOfShare[static_cast<size_t>(Share(slot))] = slot;
}

const SquadLayout& SquadLayout::Of(const WorldState* world) {
    return world && world->fullSquads ? Full : Classic;
}

int SquadLayout::Share(int slot) const {
    return slot >= 0 && slot < Count() ? slots[static_cast<size_t>(slot)].share
                                       : slots.back().share;
}

// The small layout has one place for both wings and one for all defenders.
int SquadLayout::SlotForHero(std::string_view positionId) const {
    const std::string_view wanted = this == &Classic && positionId == "rw" ? "lw" : positionId;
    for (int slot = 0; slot < Count(); ++slot)
        if (slots[static_cast<size_t>(slot)].role == wanted) return slot;
    return this == &Classic ? Count() - 1 : SlotForHero("cb");
}
