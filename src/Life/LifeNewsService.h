// Which things the hero has become able to buy since he last looked.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "Data/LifeDefs.h"

struct LifeContext;

namespace LifeNewsService {

using Kind = std::optional<LifestyleKind>;  // none: all of them

std::vector<const LifestyleItemDef*> NewlyAffordable(const LifeContext& life, Kind kind = {});
// He has seen them: they are no news any more, whatever becomes of his money. True when one was.
bool Remember(const LifeContext& life, Kind kind = {});
bool RememberOne(const LifeContext& life, std::string_view itemId);
// Careers from before there was such news begin without any; true when that was done.
bool EnsureSeeded(const LifeContext& life);

}  // namespace LifeNewsService
