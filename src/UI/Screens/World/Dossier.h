// What a club's dossier and a player's card have in common. They lead to each other for as long as
// he likes. "← Назад" goes back one by one; "Закрыть" leads straight to where he came from.
#pragma once

#include <string>

#include "UI/Kit/Parts.h"
#include "UI/Screens/Page.h"

// The hero among the players of a team; the world keeps him nowhere.
void AddHeroRow(Element& squad, const Career& career, std::string_view role,
                const std::string& state);

class Dossier : public Page {
public:
    explicit Dossier(Dossier* from) : first(from ? from->first : this) {}
    static Dossier* On(const CareerScreen& screen);  // that he reads, or none

protected:
    // A slab in the club's colours; slate for whoever has none.
    Element& AddCloth(Element& body, const ClubIdentity& look);
    // For a club, and for a man of whom nothing else is known.
    static void HangShirt(Element& cloth, const ClubIdentity& look);
    void AddWaysOut(Element& page);

private:
    Dossier* const first;  // of those that he has gone through
};
