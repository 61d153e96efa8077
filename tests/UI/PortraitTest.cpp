#include <gtest/gtest.h>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Records/Life.h"
#include "Records/People.h"
#include "Records/World.h"
#include "UI/Art/Faces/Cast.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Portraits.h"

namespace {

// Which face a host shows.
std::string FaceIn(const Element& host) {
    const auto* face = dynamic_cast<const Face*>(host.Child(0));
    return face ? face->StillPicture().key : "none";
}

class PortraitTest : public testing::Test {
protected:
    std::string OfPlayer(int portraitId) {
        Portraits::RenderPlayerPortrait(host, portraitId);
        return FaceIn(host);
    }
    std::string OfFamily(RelationRole role, const char* name, int gender = 0) {
        Portraits::RenderFamilyPortrait(host, role, name, gender, 1);
        return FaceIn(host);
    }
    Element& host = Toolkit::Root().New();
};

}  // namespace

TEST_F(PortraitTest, EverybodyInTheCastHasAFaceOfHisOwnInFewLetters) {
    constexpr size_t kMost = 6400;
    std::set<std::string> drawings;
    const auto draw = [&](const std::string& person, const FaceLook& look) {
        const std::string drawing = Face(person, look).WriteStill({100, 100});
        EXPECT_LE(drawing.size(), kMost) << person;
        EXPECT_EQ(drawing.find("nan"), drawing.npos) << person;
        drawings.insert(drawing);
    };
    const ClubIdentity club{
        .pattern = CrestPattern::Stripes, .primary = {1, 0, 0}, .secondary = {}};
    for (int player = 1; player <= Portraits::PortraitCount; ++player)
        draw("p" + std::to_string(player), {.shirt = club});
    for (const auto& [letter, count] :
         {std::pair{"a", 21}, std::pair{"m", 17}, std::pair{"c", 24}, std::pair{"f", 16}})
        for (int place = 0; place < count; ++place)
            draw(letter + std::to_string(place), {});
    draw("b", {});
    EXPECT_EQ(drawings.size(), 111u);
    for (int age : {16, 25, 36, 60})
        draw("p10", {.age = age});
    for (int hero : {1, 16})
        draw("f4", {.kin = hero});
    for (int age : {1, 16})
        draw("f12", {.age = age});
    EXPECT_EQ(drawings.size(), 119u);
}

// A poster shows the boy beside the man.
TEST_F(PortraitTest, EveryGrownPlayerWearsABeardThatIsSeenFromAfar) {
    for (int player = 1; player <= Portraits::PortraitCount; ++player) {
        const Person& person = PersonCalled("p" + std::to_string(player));
        EXPECT_EQ(Pieces::AStageOn(*person.beard).strength, 1) << player;
    }
}

TEST_F(PortraitTest, WithoutAValidIdAGlyphStandsThere) {
    for (int none : {0, -1, 33})
        EXPECT_EQ(OfPlayer(none), "none") << none;
    EXPECT_TRUE(host.FindClass("hub__avatar-art"));
    EXPECT_NE(OfPlayer(32), "none");
    EXPECT_EQ(host.Children().size(), 1u);
}

TEST_F(PortraitTest, NobodyInTheWorldHasTheHerosFace) {
    for (const char* name : {"Иван Ветров", "x", "Ño"}) {
        const int own = Portraits::PlayerPortraitId(7, name, 0, "jpn");
        EXPECT_NE(Portraits::PlayerPortraitId(7, name, own, "jpn"), own) << name;
    }
    EXPECT_EQ(Portraits::PortraitHash(0, "a"), 0xE40C292Cu);
    EXPECT_EQ(Portraits::PortraitHash(-5, "a"), Portraits::PortraitHash(0, "a"));
    EXPECT_NE(Portraits::PortraitHash(5, "a"), Portraits::PortraitHash(0, "a"));
}

TEST_F(PortraitTest, APlayerOfTheWorldHasOneFaceHoweverAPageKnowsHim) {
    const WorldDef def;
    WorldState world;
    for (const int id : {1, 2, 3, 4, 5})
        world.scorers.push_back({.name = "Kenji Aoki" + std::to_string(id),
                                 .clubId = "b",
                                 .id = id,
                                 .age = 24,
                                 .nat = "jpn"});
    const auto shown = [&](const NamedPlayer& player) {
        Portraits::RenderNamedPlayer(host, {&def, &world}, player, 1);
        return FaceIn(host);
    };
    for (const ScorerState& player : world.scorers) {
        const std::string face = shown({player.id, player.name, "b"});
        EXPECT_EQ(shown({0, player.name, "b"}), face);
        EXPECT_EQ(shown({0, player.name, "his former club"}), face);
        EXPECT_EQ(shown({0, player.name, ""}), face);
    }
}

TEST_F(PortraitTest, CountriesHaveTheFacesOfTheirRegion) {
    EXPECT_EQ(Portraits::FacesFor("ind"), (std::vector{20, 31, 26}));
    for (const char* country : {"mas", "hkg", "kuw", "png"})
        EXPECT_NE(Portraits::FacesFor(country), Portraits::FacesFor("eng")) << country;
    EXPECT_EQ(Portraits::FacesFor("tur").front(), 20);
    EXPECT_EQ(Portraits::FacesFor("TUR"), Portraits::FacesFor(""));
    EXPECT_EQ(Portraits::FacesFor("eng").size(), 12u);
}

TEST_F(PortraitTest, TeammatesOnOneBallotShareNoFace) {
    Portraits::UsedFaces used;
    EXPECT_EQ(Portraits::UnusedPortraitId(32, 1, used), 32);
    EXPECT_EQ(Portraits::UnusedPortraitId(32, 1, used), 2) << "the first one is the hero's";
    EXPECT_EQ(Portraits::UnusedPortraitId(2, 1, used, "ind"), 20) << "of his country";
}

TEST_F(PortraitTest, AgentsOnOnePageShareNoFaceWhileThereAreOthers) {
    Portraits::UsedFaces used;
    std::set<int> faces;
    for (int agent = 0; agent < 30; ++agent) {
        faces.insert(
            Portraits::StaffPlace(PeopleRole::Agent, "agent" + std::to_string(agent), &used));
        EXPECT_EQ(faces.size(), static_cast<size_t>(std::min(agent + 1, 21)));
    }
}

TEST_F(PortraitTest, ChildrenAreBoysOrGirls) {
    for (const char* girl : {"Mia", "Mia Novak ", "EMILY"})
        EXPECT_TRUE(Portraits::LooksFemaleChildName(girl)) << girl;
    for (const char* boy : {"Nikola", "harry Kovač", "Jon", "", "  "})
        EXPECT_FALSE(Portraits::LooksFemaleChildName(boy)) << boy;
    using enum RelationRole;
    EXPECT_EQ(OfFamily(Child, "Anna", RelationFace::Son),
              OfFamily(Child, "Anna", RelationFace::Son));
    EXPECT_NE(OfFamily(Child, "Anna", RelationFace::Son), OfFamily(Child, "Anna"));
    EXPECT_EQ(OfFamily(Child, "Anna", RelationFace::Daughter), OfFamily(Child, "Anna"));
    Portraits::UsedFaces used;
    std::set<std::string> brothers;
    for (int brother = 0; brother < 2; ++brother) {
        Portraits::RenderFamilyPortrait(host, Child, "Jon", RelationFace::Son, 1, 9, &used);
        brothers.insert(FaceIn(host));
    }
    EXPECT_EQ(brothers.size(), 2u);
}

TEST(ClubLookTest, AClubIsKnownByTheColourThatShowsOnSlate) {
    const auto accent = [](Colour primary, Colour secondary) {
        return ClubLook::ResolveClubAccent({.primary = primary, .secondary = secondary});
    };
    constexpr Colour kBlack{0.05f, 0.05f, 0.05f}, kRed{0.8f, 0.1f, 0.1f};
    EXPECT_EQ(accent(kRed, {1, 1, 1}), (Rgba{0.8f, 0.1f, 0.1f}));
    EXPECT_EQ(accent(kBlack, kRed), (Rgba{0.8f, 0.1f, 0.1f}));
    EXPECT_EQ(accent(kBlack, {0.1f, 0.1f, 0.1f}), (Rgba{0.8f, 0.85f, 0.9f}));
    EXPECT_EQ(accent({1, 1, 1, 0}, kRed).a, 0);

    const WorldDef def;
    WorldState world;
    const WorldContext ctx{&def, &world};
    EXPECT_FALSE(ClubLook::IsVisible(ClubLook::ResolveClubIdentity(ctx, "")));
    EXPECT_TRUE(ClubLook::IsVisible(ClubLook::ResolveClubIdentity(ctx, "some_club")));
}
