// The things that the hero owns, as they are kept: looked up, not bought or sold.
#pragma once

#include <string_view>
#include <vector>

#include "Data/LifeDefs.h"
#include "Data/LifestyleOrigin.h"

struct OwnedItem;
struct PlayerState;

namespace LifestyleService {

using Pool = std::vector<LifestyleItemDef>;

const LifestyleItemDef* Find(const Pool& pool, std::string_view id);  // or none
const OwnedItem* Record(const PlayerState& player, std::string_view id);
bool IsOwnedId(const PlayerState& player, std::string_view id);
bool IsOwned(const PlayerState& player, const LifestyleItemDef& item);
// Of homes and cars one is in use.
const LifestyleItemDef* Active(const PlayerState& player, const Pool& pool,
                               LifestyleCategory category);
void Forget(PlayerState& player, std::string_view id);
std::string_view SourceKey(LifestyleOrigin origin);  // as it is saved

}  // namespace LifestyleService
