#include "UI/Screens/World/ClubDossierPage.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Hero/RivalService.h"
#include "Platform/Text.h"
#include "Press/SocialAccounts.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/Follow.h"
#include "World/ClubDossierService.h"
#include "World/SquadLayout.h"

using namespace Parts;

Tap ToClub(CareerScreen& screen, const std::string& clubId) {
    const Career& career = *screen.career;
    if (clubId == career.state.clubId || !career.World().CountryOfClub(clubId)) return {};
    return [&screen, clubId] { screen.Open<ClubDossierPage>(clubId, Dossier::On(screen)); };
}

namespace {

void AddName(Element& cloth, const WorldContext& world, const ClubDossier& club) {
    ClubLook::Crest(cloth, world, club.clubId);
    Element& name = Label(cloth, Type::Poster, club.name);
    name.SetRole("title");
    name.ToggleClass("dossier-cloth__name--long", club.name.find(' ') != std::string::npos);
    if (!club.leagueLine.empty()) Label(cloth, Type::Note, club.leagueLine).AddClass("is-strong");
}

void AddStrength(Element& body, const ClubDossier& club) {
    Element& scale = body.New("scale");
    Element& strength = scale.New("scale__side");
    Label(strength, Type::Label, L::T("Сила"));
    RatingTone::Apply(Label(strength, Type::Poster, std::to_string(club.strength)), club.strength);
    if (club.place < 1 || club.played < 1) return;
    Element& place = scale.New("scale__side scale__side--end");
    Label(place, Type::Name, L::F("{0}-е место", club.place));
    Label(place, Type::Note, Plural::Points(club.points) + " · " + Plural::Matches(club.played));
}

void AddLines(Element& body, std::string_view title, const std::vector<std::string>& lines) {
    if (lines.empty()) return;
    SectionHead(body, title);
    for (const std::string& line : lines)
        NoticeLine(body, line);
}

std::string About(const ClubDossier::Player& player, bool living) {
    std::string about = living && player.age > 0 ? Plural::Age(player.age) : "";
    if (!player.fromClub.empty()) Text::AddPart(about, L::F("из «{0}»", player.fromClub), " · ");
    return about;
}

}  // namespace

void ClubDossierPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const WorldContext world = career.World();
    const ClubDossier club = ClubDossierService::Build(world, career.data, clubId);
    Element& body = Body(page);
    const ClubIdentity look = ClubLook::ResolveClubIdentity(world, clubId);
    Element& cloth = AddCloth(body, look);
    HangShirt(cloth, look);
    AddName(cloth, world, club);
    AddStrength(body, club);
    VideduvorFollow(Inset(body), career, SocialAccounts::Club(clubId));
    for (const std::string& line : {club.eventLine, club.financeLine})
        if (!line.empty()) NoticeLine(body, line);
    AddSquad(body, club);
    AddLines(body, L::T("Ты и клуб"), club.ties);
    AddLines(body, L::T("Переходы окна"), club.transfers);
    AddWaysOut(page);
}

void ClubDossierPage::AddSquad(Element& body, const ClubDossier& club) {
    if (club.squad.empty()) return;
    SectionHead(body, L::T("Состав"));
    const Career& career = OpenCareer();
    const RivalState& rival = career.state.rival;
    const SquadLayout& layout = SquadLayout::Of(&career.data.world);
    std::string_view his;  // his place, until he stands there
    if (clubId == career.state.clubId && !career.hero.retired)
        his = layout.Short(layout.SlotForHero(career.hero.positionId));
    for (const ClubDossier::Player& player : club.squad) {
        if (player.role == his) {
            AddHeroRow(body, career, his, Plural::Age(career.hero.ageYears));
            his = {};
        }
        const int ovr = RivalService::OvrOf(rival, player.id, player.ovr);
        const bool known = club.living && player.age > 0;
        const Tap open = club.living ? ToPlayer(Screen(), {player.id, player.name, clubId}) : Tap();
        Row(body, player.name, open,
            {.lead = player.role,
             .state = About(player, club.living),
             .end = known ? std::to_string(ovr) : "",
             .rating = ovr,
             .leads = true});
    }
}
