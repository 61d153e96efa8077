// The long projects of the hero's life.
#include "Life/FreeEvening.h"
#include "Life/FreeTimeService.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeFixture.h"
#include "Life/LifeMomentService.h"
#include "Life/LifePlanService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeSupportService.h"
#include "Life/RelationsService.h"
#include "Life/SavingsGoalService.h"

struct ProjectTest : OwnLifeTest {
    ProjectTest() {
        Add("life_parents_help", LifestyleCategory::Family, 1'000);
        Add("life_family_home", LifestyleCategory::Family, 50'000);
        Add("nanny", LifestyleCategory::Family, 4'000);
        Add("org_street_court", LifestyleCategory::Family, 8'000);
    }
    const LifeProjectDef& Project(std::string_view id) const { return *tales.FindProject(id); }
    bool Start(std::string_view id) { return LifeProjectService::Start(life, Project(id)); }
    bool Talk(std::string_view id) {
        return LifeProjectService::Advance(life, {Project(id), 1, false});
    }
    bool Pay(std::string_view id) {
        return LifeProjectService::Advance(life, {Project(id), 2, true});
    }
    int Step(std::string_view id) { return LifeProjectService::Step(player, career, Project(id)); }
    const LifeDeedState* DeedOf(std::string_view id) {
        LifeDeedService::Week(life, {});
        for (const LifeDeedState& deed : career.lifeDeeds)
            if (deed.source == LifeDeedSource::Project && deed.refId == Project(id).number)
                return &deed;
        return nullptr;
    }
};

TEST_F(ProjectTest, BeginsWithATalkAndIsPaidAWeekLater) {
    const float parents = player.relations.parents;
    ASSERT_TRUE(Start("family_home"));
    EXPECT_FALSE(Start("family_home"));
    EXPECT_FALSE(Pay("family_home")) << "first they talk";
    ASSERT_TRUE(Talk("family_home"));
    EXPECT_TRUE(FreeTimeService::Used(career));
    EXPECT_FALSE(Pay("family_home")) << "not in the same week";
    NextWeeks();
    ASSERT_TRUE(Pay("family_home"));
    EXPECT_FALSE(FreeTimeService::Used(career)) << "paying takes no evening";
    EXPECT_EQ(player.money, 50'000);
    EXPECT_EQ(Step("family_home"), 3);
    EXPECT_FLOAT_EQ(player.relations.parents, parents + 0.1f);
}

TEST_F(ProjectTest, IsOnlyOfferedToWhomItFits) {
    EXPECT_FALSE(Start("street_court"));
    player.originId = "street";
    EXPECT_TRUE(Start("street_court"));
    EXPECT_FALSE(Start("street_league")) << "the court comes first";
    EXPECT_FALSE(Start("childcare"));
    Marry();
    RelationsService::AddChild(player.relations, "Leo", career.season, RelationFace::Son);
    EXPECT_FALSE(Start("school")) << "he is too small";
    EXPECT_TRUE(Start("childcare"));
    RelationsService::EstrangeParents(player, Today());
    EXPECT_FALSE(Start("parents"));
    career.season = 1;
    EXPECT_FALSE(Start("hometown"));
    career.season = 2;
    EXPECT_TRUE(Start("hometown"));
}

TEST_F(ProjectTest, IsTalkedOverAgainForAnotherChild) {
    Marry();
    RelationsService::AddChild(player.relations, "Leo", 2, RelationFace::Son);
    ASSERT_TRUE(Start("childcare") && Talk("childcare"));
    career.season = 20;
    RelationsService::AddChild(player.relations, "Ada", 18, RelationFace::Daughter);
    EXPECT_FALSE(Pay("childcare"));
    EXPECT_TRUE(LifeProjectService::Replan(life, Project("childcare")));
    EXPECT_EQ(Step("childcare"), 1);
    EXPECT_EQ(LifeProjectService::State(career, Project("childcare"))->result, "")
        << "they talked of the first one";
    ASSERT_TRUE(Talk("childcare"));
    NextWeeks();
    EXPECT_TRUE(Pay("childcare"));
}

TEST_F(ProjectTest, TheOldPitchIsHelpedWithMoneyOrWithTwoEvenings) {
    ASSERT_TRUE(Start("hometown") && Talk("hometown"));
    const int64_t money = player.money;
    for (int session = 0; session < 2; ++session) {
        NextWeeks();
        EXPECT_EQ(Step("hometown"), 2);
        ASSERT_TRUE(LifeProjectService::Advance(life, {Project("hometown"), 2, false}));
        EXPECT_FALSE(LifeProjectService::Advance(life, {Project("hometown"), 2, false}));
    }
    EXPECT_EQ(Step("hometown"), 3);
    EXPECT_EQ(player.money, money);

    career.lifeProjects.clear();
    NextWeeks();
    ASSERT_TRUE(Start("hometown") && Talk("hometown"));
    NextWeeks();
    ASSERT_TRUE(Pay("hometown"));
    EXPECT_EQ(player.money, money - config.lifePitchContribution);
}

TEST_F(ProjectTest, WaitsInTheListOfDeedsWheneverItsStepIsOpen) {
    DeedOf("parents");  // a career's first week lists without news
    ASSERT_TRUE(Start("parents"));
    ASSERT_TRUE(DeedOf("parents"));
    EXPECT_EQ(DeedOf("parents")->status, LifeDeedStatus::New);
    ASSERT_TRUE(Talk("parents"));
    EXPECT_EQ(DeedOf("parents")->status, LifeDeedStatus::Done);
    NextWeeks();
    EXPECT_EQ(DeedOf("parents")->status, LifeDeedStatus::New);
    LifeProjectService::Pause(player, career, Project("parents"), true);
    EXPECT_EQ(DeedOf("parents")->status, LifeDeedStatus::Done);
    LifeProjectService::Pause(player, career, Project("parents"), false);
    EXPECT_EQ(DeedOf("parents")->status, LifeDeedStatus::New) << "its step still waits";
    ASSERT_TRUE(Pay("parents"));
    EXPECT_EQ(DeedOf("parents")->status, LifeDeedStatus::Done);
}

// The hub and the list of his life name only what he can do that day.
TEST_F(ProjectTest, WhatIsSettledCallsForHimNoLonger) {
    const auto calls = [&](LifeDeedSource source) {
        LifeDeedService::Refresh(life);
        const auto open = LifeDeedService::Open(life);
        return std::any_of(open.begin(), open.end(),
                           [source](const auto* deed) { return deed->source == source; });
    };
    DeedOf("parents");
    ASSERT_TRUE(Start("parents"));
    DeedOf("parents");
    EXPECT_TRUE(calls(LifeDeedSource::Project));
    FreeTimeService::Take(FreeTimeActivity::Rest, player, career, config);
    EXPECT_FALSE(calls(LifeDeedSource::Project)) << "his evening is gone";
    NextWeeks();
    EXPECT_TRUE(calls(LifeDeedSource::Project));
    ASSERT_TRUE(Talk("parents"));
    NextWeeks();
    DeedOf("parents");
    EXPECT_TRUE(calls(LifeDeedSource::Project));
    ASSERT_TRUE(Pay("parents"));
    EXPECT_FALSE(calls(LifeDeedSource::Project));

    LifeDeedService::OnSupportEnded(career, {LifeSupport::Meals});
    EXPECT_TRUE(calls(LifeDeedSource::Support));
    ASSERT_TRUE(LifeSupportService::Buy(player, career, LifeSupport::Meals, config));
    EXPECT_FALSE(calls(LifeDeedSource::Support));

    LifeDeedService::OnPlanEnded(career, FreeTimeActivity::Rest);
    EXPECT_TRUE(calls(LifeDeedSource::Plan));
    ASSERT_TRUE(LifePlanService::Start(player, career, FreeTimeActivity::Rest, 4));
    EXPECT_FALSE(calls(LifeDeedSource::Plan));

    SavingsGoalService::SetItem(career, pool[0], nullptr);
    pool[0].minReputation = player.reputation + 1;
    LifeDeedService::FollowGoal(life);
    EXPECT_FALSE(calls(LifeDeedSource::Goal)) << "he couldn't buy it yet";
    pool[0].minReputation = 0;
    LifeDeedService::FollowGoal(life);
    EXPECT_TRUE(calls(LifeDeedSource::Goal));
    const int64_t money = std::exchange(player.money, 0);
    EXPECT_FALSE(calls(LifeDeedSource::Goal)) << "he has spent it elsewhere";
    player.money = money;
    EXPECT_TRUE(calls(LifeDeedSource::Goal));
    ASSERT_TRUE(Buy("flat"));
    EXPECT_FALSE(calls(LifeDeedSource::Goal));
}
