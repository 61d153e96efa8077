// Its texts are samples for developers, not shown to players.
#include "Dev/Gallery/Samples.h"
#include "UI/Art/AttributeRadarArt.h"
#include "UI/Art/CareerSeasonPlot.h"
#include "UI/Art/CeremonyGlowArt.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/Colours.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Art/EventCategoryArt.h"
#include "UI/Art/Icons.h"
#include "UI/Art/LadderBackdrop.h"
#include "UI/Art/MatchHubStadium.h"
#include "UI/Art/MementoArt.h"
#include "UI/Art/MenuAtmosphere.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Art/SignaturePad.h"

namespace {

using Samples::Stand;

void Size(Element& element, float pixels) {
    element.Set(Style::Width, Px(pixels));
    element.Set(Style::Height, Px(pixels));
}

void Crests(const Stand& stand) {
    const WorldDef& world = stand.content.world;
    if (world.countries.empty() || world.countries[0].divisions.empty()) return;
    const std::vector<LeagueDef>& divisions = world.countries[0].divisions;
    const std::vector<ClubEntry>& clubs =
        divisions[std::min<size_t>(1, divisions.size() - 1)].clubs;
    Element& small = stand.Row("Гербы дивизиона, 24 px");
    for (const ClubEntry& club : clubs) {
        auto& crest = small.New<ClubCrest>();
        crest.Set(world.CrestOf(club.id), world.crestFigures);
        Size(crest, 24);
    }
    Element& large = stand.Row("Гербы и форма");
    for (size_t i = 0; i < 5 && i < clubs.size(); ++i) {
        const ClubIdentity look = world.CrestOf(clubs[i].id);
        auto& crest = large.New<ClubCrest>();
        crest.Set(look, world.crestFigures);
        Size(crest, 60);
        auto& jersey = large.New<ProfileJersey>();
        jersey.SetClubIdentity(look);
        jersey.Set(Style::Width, "90px");
    }
    large.New<ProfileJersey>().Set(Style::Width, "30px");
}

void Emblems(const Stand& stand) {
    Element& badges = stand.Row("Издания и бренды");
    for (const char* country : {"eng", "esp", "ita", "ger", "fra", "por", "tur", "usa", "jpn"})
        badges.New<OutletBadge>(country, "", false);
    badges.New<OutletBadge>("", "World Football Weekly", false);
    for (const char* brand : {"kit_vant", "drink_zest", "tech_orbit", "money_north", "other"})
        badges.New<OutletBadge>(brand, "Vant Sport", true);

    Element& icons = stand.Row("Значки");
    for (const char* page : {"profile", "training", "match", "club", "life"})
        icons.New<HubGlyph>(page);
    icons.New<GearIcon>();
    icons.New<BrisolaMark>();
    for (int mark = 0; mark < 5; ++mark)
        icons.New<AgentIcon>().Set(mark, Colours::Hex(0x6FB4FF));

    Element& flags = stand.Row("Флаги");
    for (const char* country : {"eng", "esp", "bra", "jpn", "nowhere"})
        CountryFlags::Row(flags, country, country, 16);
}

void Honours(const Stand& stand) {
    Element& trophies = stand.Row("Трофеи и память");
    for (int kind = 0; kind <= static_cast<int>(TrophyKind::SeasonTeam); ++kind)
        trophies.New<SeasonTrophyArt>().SetKind(static_cast<TrophyKind>(kind));
    for (const Memento kind : {Memento::NationalDebut, Memento::HatTrick, Memento::FirstTitle,
                               Memento::FirstNationalCup, Memento::Captaincy, Memento::MonthAward})
        trophies.New<MementoArt>(kind);
    stand.Row("Награда и символическая сборная");
    for (const bool gold : {false, true})
        stand.page.New("gallery__stage").New<CeremonyGlowArt>(gold);
    stand.page.New("gallery__stage").New<SeasonTeamPitchArt>();
}

void Charts(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Графики");
    CareerSeasonPlot::Points seasons;
    for (int season = 1; season <= 9; ++season)
        seasons.push_back({.season = season,
                           .ovr = 52 + season * 4 - (season > 6 ? (season - 6) * 5 : 0),
                           .goals = season * 3 % 14,
                           .inProgress = season == 9});
    stand.page.New<CareerSeasonPlot>(
        seasons, [](const auto& point) { return static_cast<float>(point.ovr); },
        [](const auto& point) { return static_cast<float>(point.goals + 45); }, 4, true,
        [](int) {});
    Element& radar = stand.page.New("gallery__row");
    radar.New<AttributeRadarArt>(std::vector{82, 64, 71, 90, 45, 77}).Set(Style::Width, "200px");
}

void Scenes(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Стадион, дуэль, дерби");
    const Rgba club = Colours::Of(stand.look.primary);
    stand.page.New<MatchHubStadium>(MatchHubStadium::Idle, false);
    stand.page.New<MatchHubStadium>("league", false)
        .SetClubColors(club, Colours::Hex(0xD92F16), false, false);
    stand.page.New<MatchHubStadium>("cup", true)
        .SetClubColors(club, Colours::Hex(0x5FB8F2), true, false);
    stand.page.NewLabel("gallery__title", "Меню и фон");
    Element& menu = stand.page.New("gallery__stage");
    menu.New<MenuAtmosphere>(menu).SetActive(true);
    stand.page.New("gallery__stage").New<LadderBackdrop>();
    stand.page.New("gallery__stage").New<MatchHubBackdrop>();
    stand.page.NewLabel("gallery__title", "Ситуации");
    for (const char* id : {"", "derby_week", "night_party", "flight_delay", "press_talk"})
        stand.page.New<EventCategoryArt>().SetEvent(EventCategory::Team, id, id);
    stand.page.NewLabel("gallery__title", "Подпись");
    stand.page.New<SignaturePad>();
}

}  // namespace

void Samples::Art(const Stand& stand) {
    Crests(stand);
    Emblems(stand);
    Honours(stand);
    Charts(stand);
    Scenes(stand);
}
