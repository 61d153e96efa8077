#include "UI/Screens/World/Dossier.h"

#include "Core/L.h"
#include "Flow/Hero.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/World/ClubDossierPage.h"
#include "UI/Screens/World/PlayerCardPage.h"
#include "World/WorldPlayerCard.h"

using namespace Parts;

static Dossier* OpenDossier(const CareerScreen& screen) {
    return dynamic_cast<Dossier*>(screen.Top());
}

Tap ToClub(CareerScreen& screen, const std::string& clubId) {
    const Career& career = *screen.career;
    if (clubId == career.state.clubId || !career.World().CountryOfClub(clubId)) return {};
    return [&screen, clubId] { screen.Open<ClubDossierPage>(clubId, OpenDossier(screen)); };
}

Tap ToPlayer(CareerScreen& screen, NamedPlayer player) {
    if (player.id < 1) return {};
    return [&screen, player = std::move(player)] {
        screen.Open<PlayerCardPage>(player, OpenDossier(screen));
    };
}

Tap ToPlayer(CareerScreen& screen, int playerId) {
    if (playerId < 1) return {};
    const WorldPlayerCard card = WorldPlayerCard::Find(screen.career->data.world, playerId, {}, {});
    return card.hasData ? ToPlayer(screen, {playerId, card.name, card.clubId}) : Tap();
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

Element& Dossier::AddCloth(Element& body, const std::string& clubId) {
    Element& cloth = body.New("slab dossier-cloth");
    const ClubIdentity look = ClubLook::ResolveClubIdentity(OpenCareer().World(), clubId);
    if (!ClubLook::IsVisible(look)) {
        cloth.AddClass("dossier-cloth--none");
        return cloth;
    }
    ClubTheme::Apply(cloth, look);
    cloth.New<ProfileJersey>("jersey slab__shirt").SetClubIdentity(look);
    return cloth;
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
