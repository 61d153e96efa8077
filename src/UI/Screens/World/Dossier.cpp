#include "UI/Screens/World/Dossier.h"

#include "Core/L.h"
#include "Flow/Hero.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

Dossier* Dossier::On(const CareerScreen& screen) {
    return dynamic_cast<Dossier*>(screen.Top());
}

void AddHeroRow(Element& squad, const Career& career, std::string_view role,
                const std::string& state) {
    const int ovr = GameFlow::HeroOvr(career);
    Row(squad, career.hero.FullName(), {},
        {.lead = std::string(role),
         .state = state + " · " + L::T("ты"),
         .end = std::to_string(ovr),
         .rating = ovr});
}

Element& Dossier::AddCloth(Element& body, const ClubIdentity& look) {
    Element& cloth = body.New("slab dossier-cloth");
    if (ClubLook::IsVisible(look))
        ClubTheme::Apply(cloth, look);
    else
        cloth.AddClass("dossier-cloth--none");
    return cloth;
}

void Dossier::HangShirt(Element& cloth, const ClubIdentity& look) {
    if (ClubLook::IsVisible(look))
        cloth.New<ProfileJersey>("jersey slab__shirt").SetClubIdentity(look);
}

void Dossier::AddWaysOut(Element& page) {
    Element& foot = page.New("foot");
    const auto close = [this] { Screen().Close(*first); };
    if (first == this) {
        Button(foot, L::T("Закрыть"), close, {.wide = true}).name = "dossier-close";
        return;
    }
    Element& ways = Buttons(foot);
    Button(ways, "← " + L::T("Назад"), [this] { Close(); }).name = "dossier-back";
    Button(ways, L::T("Закрыть"), close).name = "dossier-close";
}
