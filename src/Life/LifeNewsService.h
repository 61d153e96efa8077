// Which things the hero has become able to buy since he last looked.
#pragma once

#include <optional>
#include <vector>

#include "Life/LifestyleService.h"

namespace LifeNewsService {

using LifestyleService::Pool;
using Kind = std::optional<LifestyleKind>;  // none: all of them

std::vector<const LifestyleItemDef*> NewlyAffordable(const PlayerState& player, const Pool& pool,
                                                     Kind kind = {});
// He has seen them: they are no news any more, whatever becomes of his money.
void Remember(PlayerState& player, const Pool& pool, Kind kind = {});
// Careers from before there was such news begin without any; true when that was done.
bool EnsureSeeded(PlayerState& player, const Pool& pool);

}  // namespace LifeNewsService
