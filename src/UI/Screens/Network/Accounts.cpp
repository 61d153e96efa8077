#include "UI/Screens/Network/Accounts.h"

#include "Flow/Career.h"
#include "Flow/News/News.h"
#include "Press/SocialAccounts.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void VideduvorAvatar(Element& parent, const Career& career, const std::string& key,
                     const std::string& clubId, Portraits::UsedFaces* faces) {
    const WorldContext world = career.World();
    if (SocialAccounts::IsClub(key)) {
        ClubLook::Crest(parent.New("avatar-crest"), world,
                        std::string(SocialAccounts::ClubOf(key)));
    } else if (key == SocialAccounts::Hero) {
        Portraits::RenderHero(FaceTile(parent), career.hero,
                              ClubLook::ResolveClubIdentity(world, career.state.clubId));
    } else if (key == SocialAccounts::Bramvik) {
        Portraits::RenderBramvikPortrait(FaceTile(parent));
    } else if (SocialAccounts::IsPlayer(key)) {
        const std::string name(SocialAccounts::PlayerName(key));
        const RivalState& rival = career.state.rival;
        const std::string& own = career.state.clubId;
        const std::string& shirt = name == rival.name ? own : clubId;
        // Whom nobody places lives where the hero plays.
        const NamedPlayer player{name == rival.name ? rival.playerId : 0, name,
                                 shirt.empty() ? own : shirt};
        FaceLook look;
        if (!shirt.empty()) look.shirt = ClubLook::ResolveClubIdentity(world, shirt);
        Portraits::RenderNamedPlayer(FaceTile(parent), world, player, career.hero.portraitId, look,
                                     faces);
    } else {
        const std::string name = SocialAccounts::Name(key, GameFlow::NewsroomOf(career));
        parent.New<OutletBadge>(SocialAccounts::CountryOf(key), name, false);
    }
}

Element& AccountName(Element& parent, const Career& career, const std::string& key) {
    Element& row = parent.New("account-name");
    Label(row, Type::Head, SocialAccounts::Name(key, GameFlow::NewsroomOf(career)));
    if (SocialAccounts::Verified(key, career.data)) {
        const bool gold = key == SocialAccounts::Hero || SocialAccounts::IsPlayer(key);
        Glyph(row.New(gold ? "verified verified--gold" : "verified"), "done");
    }
    return row;
}
