#include "Life/LifeNewsService.h"

#include <utility>

#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Platform/Lists.h"
#include "Records/Hero.h"

namespace LifeNewsService {

// What he could have now and has not seen; what he owns counts among it.
static std::vector<const LifestyleItemDef*> Unseen(const LifeContext& life, Kind kind) {
    std::vector<const LifestyleItemDef*> unseen;
    for (const LifestyleItemDef& item : life.pool)
        if ((!kind || LifestyleKinds::Of(item.category) == *kind) &&
            !Contains(life.player.everAffordable, item.id) &&
            LifestyleService::BlockReason(life, item).empty())
            unseen.push_back(&item);
    return unseen;
}

std::vector<const LifestyleItemDef*> NewlyAffordable(const LifeContext& life, Kind kind) {
    auto news = Unseen(life, kind);
    std::erase_if(news,
                  [&](const auto* item) { return LifestyleService::IsOwned(life.player, *item); });
    return news;
}

bool Remember(const LifeContext& life, Kind kind) {
    const auto unseen = Unseen(life, kind);
    for (const LifestyleItemDef* item : unseen)
        life.player.everAffordable.push_back(item->id);
    return !unseen.empty();
}

bool RememberOne(const LifeContext& life, std::string_view itemId) {
    for (const LifestyleItemDef* item : Unseen(life, {})) {
        if (item->id != itemId) continue;
        life.player.everAffordable.push_back(item->id);
        return true;
    }
    return false;
}

bool EnsureSeeded(const LifeContext& life) {
    if (std::exchange(life.player.lifeNewsSeeded, true)) return false;
    Remember(life);
    return true;
}

}  // namespace LifeNewsService
