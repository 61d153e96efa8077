// Its texts are samples for developers, not shown to players.
#include "Data/LifeDefs.h"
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
#include "UI/Art/LifestyleIllustrations.h"
#include "UI/Art/MatchHubStadium.h"
#include "UI/Art/MementoArt.h"
#include "UI/Art/MenuAtmosphere.h"
#include "UI/Art/NationScarf.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Art/ProfileJersey.h"
#include "UI/Art/SeasonNet.h"
#include "UI/Art/SeasonTeamPitchArt.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Art/SignaturePad.h"
#include "UI/Kit/Portraits.h"

namespace {

using Samples::Stand;

constexpr float kSizes[] = {24, 40, 64, 160};
constexpr CrestPattern kPatterns[] = {CrestPattern::Solid, CrestPattern::Halves,
                                      CrestPattern::Stripes, CrestPattern::Sash,
                                      CrestPattern::Hoops};

Element& Sized(Element& element, float width, float height = 0) {
    element.Set(Style::Width, Px(width));
    element.Set(Style::Height, Px(height > 0 ? height : width));
    return element;
}

void Division(const Stand& stand) {
    const WorldDef& world = stand.content.world;
    const LeagueDef* largest = nullptr;
    for (const CountryDef& country : world.countries)
        for (const LeagueDef& league : country.divisions)
            if (!largest || league.clubs.size() > largest->clubs.size()) largest = &league;
    if (!largest) return;
    Element& row = stand.Row("Гербы дивизиона, 24 px");
    for (const ClubEntry& club : largest->clubs) {
        auto& crest = row.New<ClubCrest>();
        crest.Set(world.CrestOf(club.id), world.crestFigures);
        Sized(crest, 24);
    }
}

void Crests(const Stand& stand) {
    Element& row = stand.Row("Гербы: все щиты и узоры");
    ClubIdentity look = stand.look;
    const auto add = [&](float size) {
        auto& crest = row.New<ClubCrest>();
        crest.Set(look, stand.content.world.crestFigures);
        Sized(crest, size);
    };
    for (const CrestShape shape :
         {CrestShape::Classic, CrestShape::Round, CrestShape::Pointed, CrestShape::Rect})
        for (const CrestPattern pattern : kPatterns) {
            look.shape = shape;
            look.pattern = pattern;
            look.figure = static_cast<int>(row.Children().size());
            add(56);
        }
    for (const float size : kSizes)
        add(size);
}

void Shirts(const Stand& stand) {
    Element& row = stand.Row("Форма");
    ClubIdentity look = stand.look;
    const auto add = [&](float width, const char* number) {
        auto& shirt = row.New<ProfileJersey>();
        if (look.primary.alpha > 0) shirt.SetClubIdentity(look);
        Sized(shirt, width, width * 1.05f);
        if (width < 60) return;
        Element& label = shirt.NewLabel("gallery__number", number);
        label.Set(Style::FontSize, Px(width * 0.4f));
        shirt.ApplyNumberStyle(label, width / 90);
    };
    for (const CrestPattern pattern : kPatterns) {
        look.pattern = pattern;
        add(64, "27");
    }
    for (const float size : kSizes)
        add(size, "10");
    for (const auto& [width, name] : {std::pair{40.0f, ""}, {96.0f, ""}, {160.0f, "Вересов"}}) {
        auto& back = row.New<ShirtBack>();
        back.Set(look, 27, name);
        back.Set(Style::Width, Px(width));
    }
    HangShirt(row, "", look, 27).Set(Style::Width, Px(160));
    look.primary.alpha = 0;  // before the first contract
    add(64, "?");
}

void Faces(const Stand& stand) {
    const auto host = [](Element& row, float size) -> Element& {
        return Sized(row.New("gallery__face"), size);
    };
    const auto cast = [&](std::string_view title, const char* letter, int from, int count) {
        Element& row = stand.Row(title);
        for (int place = from; place < from + count; ++place)
            host(row, 64).New<Face>(letter + std::to_string(place), FaceLook{.shirt = stand.look});
    };
    cast("Игроки", "p", 1, Portraits::PortraitCount);
    cast("Агенты", "a", 0, 21);
    cast("Маркетологи", "m", 0, 17);
    cast("Тренеры", "c", 0, 24);
    cast("Близкие", "f", 0, 16);

    Element& sizes = stand.Row("Лицо в разных размерах, в 17, 25 и 34 года, в разном настроении");
    Portraits::RenderBramvikPortrait(host(sizes, 40));
    const auto player = [&](int id, float size, FaceLook look) {
        look.shirt = stand.look;
        Portraits::RenderPlayerPortrait(host(sizes, size), id, look);
    };
    for (const float size : {24.0f, 40.0f, 84.0f, 300.0f})
        player(17, size, {});
    for (const int age : {17, 25, 34})
        player(20, 110, {.age = age});
    for (const FaceMood mood :
         {FaceMood::Glad, FaceMood::Cross, FaceMood::Sad, FaceMood::Proud, FaceMood::Awed})
        player(1, 64, {.mood = mood});
    Portraits::RenderPlayerPortrait(host(sizes, 64), 0);

    Element& kin = stand.Row("Родня двух игроков");
    for (const int hero : {1, 16})
        for (const char* relative : {"f0", "f5", "f12", "f13"})
            host(kin, 80).New<Face>(relative, FaceLook{.kin = hero});
    for (const int age : {1, 8, 15})
        host(kin, 80).New<Face>("f12", FaceLook{.age = age, .kin = 1});
}

void Emblems(const Stand& stand) {
    Element& badges = stand.Row("Издания и бренды");
    for (const char* country : {"eng", "esp", "ita", "ger", "fra", "por", "bra", "arg", "ned",
                                "tur", "rus", "ukr", "usa", "mex", "jpn", "bel", "sco", "pol"})
        badges.New<OutletBadge>(country, "", false);
    badges.New<OutletBadge>("", "World Football Weekly", false);
    for (const char* brand : {"kit_vant", "kit_orel", "drink_zest", "drink_ice", "tech_orbit",
                              "tech_nord", "money_north", "money_bay", "other", "wear"})
        badges.New<OutletBadge>(brand, "Vant Sport", true);

    Element& icons = stand.Row("Значки");
    for (const float size : {24.0f, 40.0f, 64.0f})
        for (const char* page : {"profile", "training", "match", "club", "life"})
            Sized(icons.New<HubGlyph>(page), size);
    icons.New<GearIcon>();
    icons.New<BrisolaMark>();
    Sized(icons.New<BrisolaMark>(), 24, 22);
    for (int mark = 0; mark < 6; ++mark)
        icons.New<AgentIcon>().Set(mark, Colours::Hex(0x6FB4FF));

    Element& flags = stand.Row("Флаги");
    for (const char* country : {"eng", "esp", "bra", "jpn", "nowhere"})
        CountryFlags::Row(flags, country, country, 16);
}

void Honours(const Stand& stand) {
    const auto add = [&stand](Element& parent, int kind, float size, bool ribbons) {
        auto& trophy = parent.New<SeasonTrophyArt>();
        trophy.SetKind(static_cast<TrophyKind>(kind));
        if (ribbons) trophy.TieRibbons(stand.look);
        Sized(trophy, size);
    };
    constexpr int kKinds = static_cast<int>(TrophyKind::SeasonTeam) + 1;
    Element& trophies = stand.Row("Трофеи");
    for (const float size : {40.0f, 72.0f, 160.0f})
        for (int kind = 0; kind < kKinds; ++kind)
            add(trophies, kind, size, size > 100);
    Element& mementos = stand.Row("Память");
    for (int kind = 1; kind <= static_cast<int>(Memento::NationalFarewell); ++kind)
        mementos.New<MementoArt>(static_cast<Memento>(kind));
    stand.page.NewLabel("gallery__title", "Награда и символическая сборная");
    for (const bool gold : {false, true}) {
        Element& stage = stand.page.New("gallery__stage gallery__stage--tall");
        stage.New<CeremonyGlowArt>(gold);
        add(stage, gold ? static_cast<int>(TrophyKind::GoldenBall) : 3, 190, true);
    }
    stand.page.New("gallery__stage gallery__stage--tall").New<SeasonTeamPitchArt>();
    stand.page.NewLabel("gallery__title", "Сборная и сетка сезона");
    for (const char* country : {"Перу", "Босния и Герцеговина"})
        stand.page.New<NationScarf>(stand.look, country);
    using enum StatScope;
    Element& net = stand.page.New("gallery__stage gallery__stage--tall");
    net.New<SeasonNet>(std::vector<SeasonNet::Ball>{
        {League}, {League}, {League}, {Cup}, {Continental, false}, {National}});
}

void Charts(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Графики");
    CareerSeasonPlot::Points seasons;
    for (int season = 1; season <= 9; ++season)
        seasons.push_back({.season = season,
                           .ovr = 52 + season * 4 - (season > 6 ? (season - 6) * 5 : 0),
                           .goals = season * 3 % 14,
                           .inProgress = season == 9});
    CareerSeasonPlot::Chart chart{
        .points = seasons,
        .first = [](const auto& point) { return static_cast<float>(point.ovr); },
        .selected = 4,
        .ovr = true,
        .look = [look = stand.look](const auto&) { return look; }};
    stand.page.New<CareerSeasonPlot>(chart, [](int) {});
    chart.first = [](const auto& point) {
        return point.season == 6 ? std::nullopt : std::optional(static_cast<float>(point.goals));
    };
    chart.second = [](const auto& point) { return static_cast<float>(point.goals / 2); };
    chart.selected = 8;
    chart.ovr = false;
    stand.page.New<CareerSeasonPlot>(chart, [](int) {});
    chart.points.resize(1);
    stand.page.New<CareerSeasonPlot>(chart, [](int) {});
    Element& radars = stand.page.New("gallery__row");
    for (const std::vector<int>& values :
         {std::vector{82, 64, 71, 90, 45, 77}, {99, 99, 99, 99, 99, 99}, {25, 30, 41, 38, 20, 33}})
        Sized(radars.New<AttributeRadarArt>(values), 110);
}

void Scenes(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Стадион, матч, дерби, финал");
    const Rgba club = Colours::Of(stand.look.primary);
    stand.page.New<MatchHubStadium>(MatchHubStadium::Idle, false);
    const auto duel = [&](uint32_t rival, const char* word, bool derby, bool final) {
        auto& stadium = stand.page.New<MatchHubStadium>("league", final);
        stadium.SetClubColors(club, Colours::Hex(rival), derby, final);
        stadium.SetWord(word);
    };
    duel(0xD92F16, "", false, false);
    duel(0x5FB8F2, "Дерби", true, false);
    duel(0xF4F4F6, "Финал", false, true);
    stand.page.NewLabel("gallery__title", "Меню, заставка");
    Element& menu = stand.page.New("gallery__stage gallery__stage--menu");
    Element& art = menu.New("mm__kit");
    art.New<MenuAtmosphere>(art).SetActive(true);
    stand.page.New("gallery__stage").New<LadderBackdrop>();
    stand.page.NewLabel("gallery__title", "Подпись");
    stand.page.New<SignaturePad>();
}

void Pictures(const Stand& stand) {
    stand.page.NewLabel("gallery__title", "Ситуации");
    struct Sample {
        EventCategory category;
        const char* id;
    };
    using enum EventCategory;
    for (const Sample& sample : {Sample{Team, ""},
                                 {Personal, ""},
                                 {Dilemma, ""},
                                 {Press, ""},
                                 {Injury, ""},
                                 {Team, "night"},
                                 {Team, "gym"},
                                 {Team, "fan"},
                                 {Team, "derby"},
                                 {Team, "flight"},
                                 {Team, "signing"}})
        stand.page.New<EventCategoryArt>().SetEvent(sample.category, sample.id, sample.id, 27);
    Element& things = stand.Row("Дома и машины");
    for (const LifestyleItemDef& item : stand.content.lifestyle)
        if (Element* art = LifestyleIllustrations::Preview(things, item))
            art->Set(Style::Width, "173px");
}

}  // namespace

void Samples::Art(const Stand& stand) {
    Division(stand);
    Crests(stand);
    Shirts(stand);
    Faces(stand);
    Emblems(stand);
    Honours(stand);
    Charts(stand);
    Scenes(stand);
    Pictures(stand);
}
