// Who is who in the world: a club's dossier and a player's card. Wherever a name stands, it opens
// one of them:
//
//     ClubSlab(slabs, world, clubId, SlabSize::Row, {.tap = ToClub(Screen(), clubId)});
//
// They lead to each other for as long as he likes. "← Назад" goes back one by one; "Закрыть" leads
// straight to where he came from.
#pragma once

#include <string>

#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Page.h"

// No tap where there is nothing to open: the hero's own club has a page of its own.
Parts::Tap ToClub(CareerScreen& screen, const std::string& clubId);
Parts::Tap ToPlayer(CareerScreen& screen, NamedPlayer player);
Parts::Tap ToPlayer(CareerScreen& screen, int playerId);  // while the world knows him

// The hero among the players of a team; the world keeps him nowhere.
void AddHeroRow(Element& squad, const Career& career, std::string_view role,
                const std::string& state);

class Dossier : public Page {
public:
    explicit Dossier(Dossier* from) : first(from ? from->first : this) {}

protected:
    // A slab in the club's colours with its shirt; slate for whoever has none.
    Element& AddCloth(Element& body, const std::string& clubId);
    void AddWaysOut(Element& page);

private:
    Dossier* const first;  // of those that he has gone through
};
