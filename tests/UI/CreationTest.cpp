// What a new hero is given, and what is told of his first day.
#include <set>

#include "Platform/Lists.h"
#include "Save/HallOfFame.h"
#include "UI/Kit/Portraits.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/FirstDay.h"
#include "UI/Screens/Creation/HeroForm.h"
#include "UI/Screens/Creation/Presets.h"
#include "UI/Screens/Honours/HeirPage.h"

class CreationTest : public ScreenTest {
protected:
    static HeirStart HeirOf(int portraitId, bool pupil) {
        HeirStart heir{.firstName = "Leo", .lastName = "Calden", .pupil = pupil};
        heir.father.countryId = "sen";
        heir.father.portraitId = portraitId;
        return heir;
    }
};

TEST_F(CreationTest, WhoseCountryIsGivenLooksLikeIt) {
    EXPECT_EQ(HeroForm(Shipped(), {.heir = HeirOf(23, false)}).portrait, 23) << "as his father";
    const Beginning beginnings[] = {{.heir = HeirOf(23, true)},
                                    {.heir = HeirOf(0, false)},
                                    {.challengeId = "small_nation"},
                                    {.challengeId = "legionnaire"}};
    for (const Beginning& beginning : beginnings) {
        const HeroForm form(Shipped(), beginning);
        EXPECT_TRUE(Contains(Portraits::FacesFor(form.country->id), form.portrait))
            << form.country->id << " " << beginning.challengeId;
    }
}

// Who stays with the country that is chosen already.
TEST_F(CreationTest, TwoHeroesOfTheFirstCountryDontLookAlike) {
    std::set<int> faces;
    for (int hero = 0; hero < 30; ++hero)
        faces.insert(HeroForm(Shipped()).portrait);
    EXPECT_GT(faces.size(), 1u);
}

TEST_F(CreationTest, HisFathersClubHasTheNameOfToday) {
    HeirStart heir = HeirOf(1, false);
    const ClubEntry& club = Shipped().world.countries.front().divisions.front().clubs.front();
    heir.father.clubId = club.id;
    heir.father.clubName = "As it was called";
    const std::string note = Presets::Note({.heir = heir}, CreationPage::Club, Shipped().world);
    EXPECT_NE(note.find(WorldContext{&Shipped().world, nullptr}.ClubName(club.id)), note.npos)
        << note;
}

TEST_F(CreationTest, HisFirstDayHasTheShirtInWhichHeWasChosen) {
    HeirStart heir = HeirOf(1, false);
    heir.father.finishedUnixTime = 7;
    heir.father.clubId = "barcelona1";
    heir.father.mainClubId = "manchester1";
    HallOfFame::Add(heir.father);
    career.Open<HeirPage>(heir.father);
    const std::string chosen(root.FindClass("page--heir")->Inline(Style::Club));
    data.career.father = HeirService::Record(heir);
    FirstDay::Begin(career);
    EXPECT_EQ(root.FindClass("page--origin-intro")->Inline(Style::Club), chosen);
}

TEST_F(CreationTest, TheStoryOfAHomeBoyEndsThereOnlyIfHeSignsThere) {
    for (const char* origin : {"academy", "hometown", "street"})
        for (const bool home : {true, false}) {
            const auto& frames = Shipped().FindOrigin(origin)->backstoryIntro;
            data.player.originId = origin;
            data.player.homeClubId = home ? data.career.clubId : "another";
            FirstDay::Begin(career);
            size_t shown = 1;
            while (root.Find("intro-skip") && screen.Click("intro-next"))
                ++shown;
            const bool whole = home || std::string_view(origin) == "street";
            EXPECT_EQ(shown, frames.size() - !whole) << origin << home;
            EXPECT_TRUE(screen.Click("intro-next"));
            EXPECT_EQ(career.Top()->Name(), "debut");
        }
}
