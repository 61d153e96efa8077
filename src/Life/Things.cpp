#include "Life/Things.h"

#include "Platform/Lists.h"
#include "Records/Hero.h"

namespace LifestyleService {

const LifestyleItemDef* Find(const Pool& pool, std::string_view id) {
    return FindById(pool, id);
}
const OwnedItem* Record(const PlayerState& player, std::string_view id) {
    return FindById(player.ownedLifestyle, id);
}
bool IsOwnedId(const PlayerState& player, std::string_view id) {
    return Record(player, id) != nullptr;
}
bool IsOwned(const PlayerState& player, const LifestyleItemDef& item) {
    return IsOwnedId(player, item.id);
}

const LifestyleItemDef* Active(const PlayerState& player, const Pool& pool,
                               LifestyleCategory category) {
    if (!LifestyleKinds::IsPossession(category)) return nullptr;
    for (const OwnedItem& owned : player.ownedLifestyle) {
        if (!owned.active) continue;
        const LifestyleItemDef* item = Find(pool, owned.id);
        if (item && item->category == category) return item;
    }
    return nullptr;
}

void Forget(PlayerState& player, std::string_view id) {
    std::erase_if(player.ownedLifestyle, [id](const OwnedItem& owned) { return owned.id == id; });
}

std::string_view SourceKey(LifestyleOrigin origin) {
    switch (origin) {
        case LifestyleOrigin::Event:
            return "Из события";
        case LifestyleOrigin::ClubGift:
            return "Подарок клуба";
        case LifestyleOrigin::SponsorBonus:
            return "От спонсора";
        case LifestyleOrigin::Award:
            return "За награду";
        case LifestyleOrigin::Bought:
            break;
    }
    return "Куплено";
}

}  // namespace LifestyleService
