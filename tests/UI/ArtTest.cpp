#include <fmt/format.h>
#include <gtest/gtest.h>

#include <set>

#include "Core/Localization.h"
#include "Data/Content.h"
#include "Data/LifeDefs.h"
#include "Flow/ShippedContent.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessHost.h"
#include "UI/Art/AttributeRadarArt.h"
#include "UI/Art/CareerSeasonPlot.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Art/EventCategoryArt.h"
#include "UI/Art/LifestyleIllustrations.h"
#include "UI/Art/MatchHubStadium.h"
#include "UI/Art/OutletBadge.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Art/SignaturePad.h"
#include "UI/Kit/UiMotion.h"

namespace {

class ArtTest : public testing::Test {
protected:
    void SetUp() override {
        Toolkit::Root().Clear();
        UiMotion::SetInterfaceEnabled(true);
    }
    HeadlessHost& screen = HeadlessHost::Instance();
    Element& root = Toolkit::Root();
};

}  // namespace

TEST_F(ArtTest, TextOnAClubsColourCanBeRead) {
    // Yellow, near-black, white, mid-green, mid-grey: the last two are the hard ones.
    for (const Colour& colour :
         {Colour{0.95f, 0.73f, 0.11f}, Colour{0.05f, 0.05f, 0.07f}, Colour{1, 1, 1},
          Colour{0.12f, 0.54f, 0.23f}, Colour{0.5f, 0.5f, 0.5f}}) {
        const ClubTheme::Colours theme = ClubTheme::Of({.primary = colour, .secondary = colour});
        EXPECT_GE(ClubTheme::Contrast(theme.slab, theme.ink), 4.5f)
            << colour.red << " " << colour.green << " " << colour.blue;
    }
}

TEST_F(ArtTest, EveryClubIsToldByItsStripesOnSlate) {
    const Content& content = ShippedContent();
    const Rgba slate = Colours::Hex(0x0A0E11);
    for (const CountryDef& country : content.world.countries)
        for (const LeagueDef& league : country.divisions)
            for (const ClubEntry& club : league.clubs) {
                const auto theme = ClubTheme::Of(content.world.CrestOf(club.id));
                EXPECT_GE(ClubTheme::Contrast(theme.tape, theme.slab), 1.35f) << club.id;
                EXPECT_GE(ClubTheme::Contrast(theme.tape, slate), 1.9f) << club.id;
            }
}

TEST_F(ArtTest, OneCrestIsPaintedForAllWhoLookAlike) {
    const CrestFigureLibrary figures;
    const ClubIdentity look{.pattern = CrestPattern::Halves, .primary = {1, 0, 0}, .secondary = {}};
    ClubIdentity other = look;
    other.primary = {0, 0, 1};
    auto& one = root.New<ClubCrest>();
    auto& same = root.New<ClubCrest>();
    auto& different = root.New<ClubCrest>();
    EXPECT_FALSE(one.Paints());
    one.Set(look, figures);
    same.Set(look, figures);
    different.Set(other, figures);
    EXPECT_EQ(one.StillPicture().key, same.StillPicture().key);
    EXPECT_NE(one.StillPicture().key, different.StillPicture().key);
    const auto isDrawn = [&one] {
        Painter painter;
        one.Paint(painter, {24, 24});
        return !painter.Words().empty();
    };
    one.SetPicture("url(\"x.png\")");
    EXPECT_FALSE(isDrawn());
    EXPECT_NE(one.StillPicture().key, same.StillPicture().key);
    one.SetPicture("");
    EXPECT_TRUE(isDrawn());
}

TEST_F(ArtTest, ALongNameIsPrintedSmaller) {
    const ClubIdentity look{.primary = {1, 1, 1}, .secondary = {}};
    auto& shirt = root.New<ShirtBack>();
    Element& name = *shirt.FindClass("shirt-back__name");
    shirt.Set(look, 7, "Ли");
    const std::string size{name.Inline(Style::FontSize)};
    shirt.Set(look, 7, "Константинопольский");
    EXPECT_LT(std::stof(std::string(name.Inline(Style::FontSize))), std::stof(size));
    EXPECT_EQ(shirt.WholeText(), "Константинопольский7");
}

TEST_F(ArtTest, ASignatureIsKeptAtAnySize) {
    auto& pad = root.New<SignaturePad>("signature-pad", ElementKind::Button);
    screen.SetSize(pad, {200, 100});
    int changes = 0;
    pad.Changed = [&] { ++changes; };

    screen.Press(pad, {10, 10});
    screen.Release(pad, {10, 10});
    EXPECT_FALSE(pad.HasInk());  // a touch is no signature
    EXPECT_EQ(changes, 1);

    screen.Press(pad, {0, 50});
    for (float x : {3.0f, 5.0f, 6.0f, 100.0f, 250.0f})
        screen.Move(pad, {x, 50});
    screen.Release(pad, {250, 50});
    ASSERT_EQ(pad.Drawing().strokes.size(), 1u);
    const auto& points = pad.Drawing().strokes[0].points;
    ASSERT_EQ(points.size(), 4u);
    EXPECT_FLOAT_EQ(points[1].x, 5.0f / 200);
    EXPECT_FLOAT_EQ(points[2].x, 0.5f);
    EXPECT_FLOAT_EQ(points[3].x, 1);  // the finger left the pad

    Event key{EventKind::Click, &pad};
    key.pointerId = -1;
    pad.ClearStrokes();
    screen.Click(pad);
    EXPECT_FALSE(pad.HasInk());
    Toolkit::Dispatch(key);
    EXPECT_TRUE(pad.HasInk());  // whoever has no finger for it

    auto& copy = root.New<SignaturePad>();
    copy.Show(pad.Drawing(), 1);
    screen.Press(copy, {0, 0});
    screen.Move(copy, {90, 0});
    screen.Release(copy, {90, 0});
    EXPECT_EQ(copy.Drawing().strokes.size(), 1u);
}

TEST_F(ArtTest, ATapPicksTheNearestSeason) {
    std::vector<int> picked;
    const CareerSeasonPlot::Chart chart{.points = CareerSeasonPlot::Points(5),
                                        .first = [](const auto&) { return 50.0f; },
                                        .look = [](const auto&) { return ClubIdentity(); }};
    auto& plot = root.New<CareerSeasonPlot>(chart, [&](int season) { picked.push_back(season); });
    screen.SetSize(plot, {120, 80});
    const auto tap = [&](Point down, Point up) {
        screen.Press(plot, down);
        screen.Release(plot, up);
    };
    tap({8, 40}, {8, 40});
    tap({60, 40}, {60, 40});
    tap({200, 40}, {200, 40});
    tap({8, 40}, {40, 40});  // a scroll
    EXPECT_EQ(picked, (std::vector{0, 2, 4}));
}

TEST_F(ArtTest, BadgesFollowFromKeysAndTitles) {
    const auto outlet = [](const char* country, const char* title) {
        return OutletBadge::OutletStyle(country, title).monogram;
    };
    EXPECT_EQ(outlet(" ENG ", "x"), "CF");
    EXPECT_EQ(outlet("zzz", "the world football review"), "WF");
    const std::pair<const char*, const char*> monograms[] = {{"The Green Pitch", "GP"},
                                                             {"The Pitch", "TP"},
                                                             {"Кик-офф", "КО"},
                                                             {"Vant", "VA"},
                                                             {"Ж", "Ж"},
                                                             {"  ", "★"},
                                                             {"-", "★"},
                                                             {"La Voz-del Gol", "VD"}};
    for (const auto& [title, monogram] : monograms)
        EXPECT_EQ(OutletBadge::BrandStyle("k", title).monogram, monogram) << title;
    using Mark = OutletBadge::BrandMark;
    EXPECT_EQ(OutletBadge::BrandStyle("KIT_x", "x").mark, Mark::Kit);
    EXPECT_EQ(OutletBadge::BrandStyle("kitchen", "x").mark, Mark::None);
    for (const SponsorDef& brand : ShippedContent().sponsors)
        EXPECT_EQ(static_cast<int>(
                      OutletBadge::BrandStyle(OutletBadge::BrandKey(brand), brand.brandName).mark),
                  static_cast<int>(brand.category) + 1)
            << brand.id;
}

TEST_F(ArtTest, PeopleAndCountriesKeepTheirColours) {
    EXPECT_EQ(ProfileIcons::HueIndex("A"), 4);
    EXPECT_EQ(ProfileIcons::HueIndex(""), 0);
    EXPECT_EQ(ProfileIcons::Initials("  иван   ветров "), "ИВ");
    EXPECT_EQ(ProfileIcons::Initials("я"), "Я");
    EXPECT_EQ(ProfileIcons::Initials("   "), "—");
    EXPECT_EQ(CountryFlags::FallbackColor("xx"), CountryFlags::FallbackColor("xx"));
    EXPECT_EQ(CountryFlags::Inline(root, "eng", 12).Inline(Style::Width), "16px");
}

TEST_F(ArtTest, HomesAndCarsFindTheirPicture) {
    struct Case {
        const char* id;
        LifestyleCategory category;
        int64_t price;
        int cell;
    };
    using enum LifestyleCategory;
    for (const Case& each :
         {Case{"room", Housing, 14'999, 0}, Case{"room", Housing, 15'000, 1},
          Case{"villa", Housing, 200'000, 2}, Case{"loft_x", Housing, 900'000, 1},
          Case{"villa", Housing, 1'000'000, 3}, Case{"hatch_electric", Car, 1, 4},
          Case{"hyper_x", Car, 1, 11}, Case{"van", Car, 1, 7}, Case{"coach", Personal, 1, -1}})
        EXPECT_EQ(LifestyleIllustrations::CellOf(
                      {.id = each.id, .category = each.category, .price = each.price}),
                  each.cell)
            << each.id << " " << each.price;
}

TEST_F(ArtTest, NoHomeOrCarLooksLikeAnother) {
    const Content& content = ShippedContent();
    const std::string styles = Files::Read("ui/art.css").value_or("");
    std::set<std::string> pictures;
    for (const LifestyleItemDef& item : content.lifestyle) {
        if (LifestyleIllustrations::CellOf(item) < 0) continue;
        const std::string own = ".lv-possession-art--" + item.id + " {";
        const size_t from = styles.find(own);
        ASSERT_NE(from, styles.npos) << item.id;
        const std::string rule = styles.substr(from + own.size(), 80);
        EXPECT_TRUE(pictures.insert(rule.substr(0, rule.find('}'))).second) << item.id << rule;
    }
}

TEST_F(ArtTest, AnEventShowsWhatItsIdTells) {
    struct Case {
        EventCategory category;
        const char* id;
        EventArtScene scene;
    };
    using enum EventArtScene;
    for (const Case& each :
         {Case{EventCategory::Personal, "home_move_city", Flight},
          Case{EventCategory::Injury, "gym_pain", Training},
          Case{EventCategory::Injury, "night_out", Injury},
          Case{EventCategory::Team, "Press_room", Press}, Case{EventCategory::Team, "", Team},
          Case{EventCategory::Press, "", Press}})
        EXPECT_EQ(EventCategoryArt::ResolveScene(each.category, each.id), each.scene) << each.id;
}

// "scar" is no car, and a "strain" no training.
TEST_F(ArtTest, NoSituationGetsItsPictureByAccident) {
    const Content& content = ShippedContent();
    for (const EventDef& event : content.events) {
        const std::string_view word = EventCategoryArt::TellingWord(event.category, event.id);
        if (word.empty() || event.picture != EventArtScene::None) continue;
        const std::string id = "_" + event.id + "_";
        const auto stands = [&](std::string_view ending) {
            return id.find(fmt::format("_{}{}", word, ending)) != id.npos;
        };
        EXPECT_TRUE(word.ends_with('_') ? stands("")
                                        : stands("_") || stands("s_") || stands("y_") ||
                                              stands("ed_") || stands("ing_"))
            << event.id << " shows " << word;
    }
}

TEST_F(ArtTest, OnlyADuelHasLightAndItRestsWithoutMotion) {
    EXPECT_FALSE(
        root.New<MatchHubStadium>(MatchHubStadium::Idle, false).FindClass("match-hub-light"));
    Element* light = root.New<MatchHubStadium>("league", false).FindClass("match-hub-light");
    ASSERT_TRUE(light);
    const auto strokes = [&] {
        Painter painter;
        light->Paint(painter, {300, 200});
        return painter.Words().size();
    };
    EXPECT_GT(strokes(), 0u) << "it blinks when the hub is filled anew";
    screen.SetSize(root, {390, 800});
    screen.SetSize(*light, {390, 190}, {0, 600});
    screen.Wait(0.4);
    EXPECT_GT(strokes(), 0u);
    screen.SetSize(*light, {390, 190}, {0, 800});  // below the screen
    screen.Wait(0.4);
    EXPECT_EQ(strokes(), 0u);
    screen.SetSize(*light, {390, 190}, {0, 0});
    screen.Wait(0.4);
    EXPECT_GT(strokes(), 0u);
    UiMotion::SetInterfaceEnabled(false);
    screen.Wait(0.4);
    EXPECT_EQ(strokes(), 0u);
}

TEST_F(ArtTest, LightStandsStillWhereNobodyWatchesIt) {
    Element& hub = root.New("page");
    Element& button = hub.NewButton("");
    Element* light = hub.New<MatchHubStadium>("league", false).FindClass("match-hub-light");
    screen.SetSize(root, {390, 800});
    screen.SetSize(*light, {390, 190});
    const auto moves = [&] {
        screen.Wait(0.5);
        const int before = screen.paints;
        screen.Wait(0.5);
        return screen.paints > before;
    };
    EXPECT_TRUE(moves());
    Element& above = root.New("page");
    EXPECT_FALSE(moves()) << "another page lies over it";
    above.Remove();
    EXPECT_TRUE(moves());
    screen.Wait(40);
    EXPECT_FALSE(moves()) << "the phone lies on the table";
    screen.Click(button);
    EXPECT_TRUE(moves());
}

TEST_F(ArtTest, TheRadarGrowsWheneverItIsShown) {
    auto& radar = root.New<AttributeRadarArt>(std::vector{99, 99, 99, 99, 99, 99});
    const auto drawn = [&] {
        Painter painter;
        radar.Paint(painter, {100, 100});
        return painter.Words();
    };
    const auto small = drawn();
    screen.Wait(0.5);
    const auto whole = drawn();
    EXPECT_NE(small, whole);
    const Ref<> held = radar.Hold();
    radar.Remove();
    root.Add(held);
    EXPECT_EQ(drawn(), small);
    EXPECT_FLOAT_EQ(AttributeRadarArt::NormalizeStat(25), 0.12f);
    EXPECT_FLOAT_EQ(AttributeRadarArt::NormalizeStat(99), 1);
}
