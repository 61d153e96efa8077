// The long projects of the hero's life.
#include "Life/FreeTimeService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeProjectService.h"

using enum LifeProject;

struct ProjectTest : OwnLifeTest {
    ProjectTest() {
        Add("life_parents_help", LifestyleCategory::Family, 1'000);
        Add("life_family_home", LifestyleCategory::Family, 50'000);
        Add("nanny", LifestyleCategory::Family, 4'000);
        Add("org_street_court", LifestyleCategory::Family, 8'000);
    }
    bool Start(LifeProject id) { return LifeProjectService::Start(player, career, id); }
    bool Talk(LifeProject id) { return LifeProjectService::Advance(life, {id, 1, false}); }
    bool Pay(LifeProject id) { return LifeProjectService::Advance(life, {id, 2, true}); }
    int Step(LifeProject id) { return LifeProjectService::Step(player, career, id); }
    const LifeDeedState* DeedOf(LifeProject id) {
        LifeDeedService::Week(life, {});
        for (const LifeDeedState& deed : career.lifeDeeds)
            if (deed.source == LifeDeedSource::Project && deed.refId == static_cast<int>(id))
                return &deed;
        return nullptr;
    }
};

TEST_F(ProjectTest, BeginsWithATalkAndIsPaidAWeekLater) {
    const float parents = player.relations.parents;
    ASSERT_TRUE(Start(FamilyHome));
    EXPECT_FALSE(Start(FamilyHome));
    EXPECT_FALSE(Pay(FamilyHome)) << "first they talk";
    ASSERT_TRUE(Talk(FamilyHome));
    EXPECT_TRUE(FreeTimeService::Used(career));
    EXPECT_FALSE(Pay(FamilyHome)) << "not in the same week";
    NextWeeks();
    ASSERT_TRUE(Pay(FamilyHome));
    EXPECT_FALSE(FreeTimeService::Used(career)) << "paying takes no evening";
    EXPECT_EQ(player.money, 50'000);
    EXPECT_EQ(Step(FamilyHome), 3);
    EXPECT_FLOAT_EQ(player.relations.parents, parents + 0.1f);
}

TEST_F(ProjectTest, IsOnlyOfferedToWhomItFits) {
    EXPECT_FALSE(Start(StreetCourt));
    player.originId = "street";
    EXPECT_TRUE(Start(StreetCourt));
    EXPECT_FALSE(Start(StreetLeague)) << "the court comes first";
    EXPECT_FALSE(Start(Childcare));
    Marry();
    RelationsService::AddChild(player.relations, "Leo", career.season, RelationFace::Son);
    EXPECT_FALSE(Start(School)) << "he is too small";
    EXPECT_TRUE(Start(Childcare));
    RelationsService::EstrangeParents(player, Today());
    EXPECT_FALSE(Start(Parents));
    career.season = 1;
    EXPECT_FALSE(Start(Hometown));
    career.season = 2;
    EXPECT_TRUE(Start(Hometown));
}

TEST_F(ProjectTest, IsTalkedOverAgainForAnotherChild) {
    Marry();
    RelationsService::AddChild(player.relations, "Leo", 2, RelationFace::Son);
    ASSERT_TRUE(Start(Childcare) && Talk(Childcare));
    career.season = 20;
    RelationsService::AddChild(player.relations, "Ada", 18, RelationFace::Daughter);
    EXPECT_FALSE(Pay(Childcare));
    EXPECT_TRUE(LifeProjectService::Replan(player, career, Childcare));
    EXPECT_EQ(Step(Childcare), 1);
    ASSERT_TRUE(Talk(Childcare));
    NextWeeks();
    EXPECT_TRUE(Pay(Childcare));
}

TEST_F(ProjectTest, TheOldPitchIsHelpedWithMoneyOrWithTwoEvenings) {
    ASSERT_TRUE(Start(Hometown) && Talk(Hometown));
    const int64_t money = player.money;
    for (int session = 0; session < 2; ++session) {
        NextWeeks();
        EXPECT_EQ(Step(Hometown), 2);
        ASSERT_TRUE(LifeProjectService::Advance(life, {Hometown, 2, false}));
        EXPECT_FALSE(LifeProjectService::Advance(life, {Hometown, 2, false}));
    }
    EXPECT_EQ(Step(Hometown), 3);
    EXPECT_EQ(player.money, money);

    career.lifeProjects.clear();
    NextWeeks();
    ASSERT_TRUE(Start(Hometown) && Talk(Hometown));
    NextWeeks();
    ASSERT_TRUE(Pay(Hometown));
    EXPECT_EQ(player.money, money - config.lifePitchContribution);
}

TEST_F(ProjectTest, WaitsInTheListOfDeedsWheneverItsStepIsOpen) {
    DeedOf(Parents);  // a career's first week lists without news
    ASSERT_TRUE(Start(Parents));
    ASSERT_TRUE(DeedOf(Parents));
    EXPECT_EQ(DeedOf(Parents)->status, LifeDeedStatus::New);
    ASSERT_TRUE(Talk(Parents));
    EXPECT_EQ(DeedOf(Parents)->status, LifeDeedStatus::Done);
    NextWeeks();
    EXPECT_EQ(DeedOf(Parents)->status, LifeDeedStatus::New);
    LifeProjectService::Pause(player, career, Parents, true);
    EXPECT_EQ(DeedOf(Parents)->status, LifeDeedStatus::Done);
    LifeProjectService::Pause(player, career, Parents, false);
    EXPECT_EQ(DeedOf(Parents)->status, LifeDeedStatus::New) << "its step still waits";
    ASSERT_TRUE(Pay(Parents));
    EXPECT_EQ(DeedOf(Parents)->status, LifeDeedStatus::Done);
}
