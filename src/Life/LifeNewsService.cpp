#include "Life/LifeNewsService.h"

#include <utility>

#include "Platform/Lists.h"
#include "Records/Hero.h"

namespace LifeNewsService {

// What he could have now and has not seen; what he owns counts among it.
static std::vector<const LifestyleItemDef*> Unseen(const PlayerState& player, const Pool& pool,
                                                   Kind kind) {
    std::vector<const LifestyleItemDef*> unseen;
    for (const LifestyleItemDef& item : pool)
        if ((!kind || LifestyleKinds::Of(item.category) == *kind) &&
            !Contains(player.everAffordable, item.id) &&
            LifestyleService::BlockReason(player, pool, item).empty())
            unseen.push_back(&item);
    return unseen;
}

std::vector<const LifestyleItemDef*> NewlyAffordable(const PlayerState& player, const Pool& pool,
                                                     Kind kind) {
    auto news = Unseen(player, pool, kind);
    std::erase_if(news, [&](const auto* item) { return LifestyleService::IsOwned(player, *item); });
    return news;
}

void Remember(PlayerState& player, const Pool& pool, Kind kind) {
    for (const LifestyleItemDef* item : Unseen(player, pool, kind))
        player.everAffordable.push_back(item->id);
}

bool EnsureSeeded(PlayerState& player, const Pool& pool) {
    if (std::exchange(player.lifeNewsSeeded, true)) return false;
    Remember(player, pool);
    return true;
}

}  // namespace LifeNewsService
