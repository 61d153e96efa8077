// Skills: buying them, choosing those that play, and what the page says when nothing can be had.
#include "Match/PerkService.h"
#include "Platform/Lists.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Training/TrainingPage.h"

namespace {

class SkillsTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        hero.attributes.fill(60);  // three places
        hero.xp = 0;
    }
    void Open() {
        career.Open<TrainingPage>();
        Tap("Навыки");
    }
    void Own(std::initializer_list<const char*> ids) {
        for (const char* id : ids)
            hero.unlockedPerkIds.push_back(id);
    }
    // Opened, if it isn't, and its group unfolded.
    Element& Card(const std::string& id) {
        const std::string name = "skill-" + id;
        auto& group = dynamic_cast<Foldout&>(*root.Find(name)->Parent()->Parent());
        if (!group.IsOpen()) screen.Click(group.Header());
        if (!root.Find(name)->HasClass("skill--open"))
            screen.Click(*root.Find(name)->FindClass("skill__top"));
        return *root.Find(name);
    }
    const PerkDef& Skill(const char* id) { return *FindById(Shipped().perks, id); }

    PlayerState& hero = data.player;
};

}  // namespace

TEST_F(SkillsTest, ASkillIsBoughtAndPlaysAtOnce) {
    hero.xp = 260;
    Open();
    ASSERT_TRUE(TapIn(Card("first_touch"), "ОТКРЫТЬ"));
    EXPECT_EQ(hero.xp, 260);  // he is asked first
    screen.Click("confirm");
    EXPECT_EQ(hero.xp, 0);
    EXPECT_TRUE(PerkService::IsActive(hero, Skill("first_touch")));
    EXPECT_NE(Card("first_touch").WholeText().find("В МАТЧЕ"), std::string::npos);
    EXPECT_FALSE(TapIn(Card("sharp_eye"), "ОТКРЫТЬ"));  // nothing is left for another
}

TEST_F(SkillsTest, WithoutAFreePlaceOneHasToGoFirst) {
    Own({"first_touch", "sharp_eye", "reader"});
    hero.xp = 10'000;
    Open();
    const auto isOffered = [&] {
        return Card("shoulder").WholeText().find("Добавка к твоему набору") != std::string::npos;
    };
    EXPECT_TRUE(isOffered());
    ASSERT_TRUE(TapIn(Card("shoulder"), "ОТКРЫТЬ"));
    screen.Click("confirm");
    EXPECT_FALSE(PerkService::IsActive(hero, Skill("shoulder")));
    EXPECT_FALSE(isOffered());
    EXPECT_FALSE(TapIn(Card("shoulder"), "Нет места"));
    ASSERT_TRUE(TapIn(Card("reader"), "В запас"));
    ASSERT_TRUE(TapIn(Card("shoulder"), "Включить"));
    EXPECT_TRUE(PerkService::IsActive(hero, Skill("shoulder")));
}

TEST_F(SkillsTest, OnlyASkillThatWaitsIsCalledToAFreePlace) {
    const auto called = [this] {
        Open();
        return root.WholeText().find("Поставь открытые навыки") != std::string::npos;
    };
    EXPECT_FALSE(called()) << "he has none";
    Own({"first_touch"});
    EXPECT_FALSE(called()) << "it plays already";
    hero.benchedPerkIds = {"first_touch"};
    EXPECT_TRUE(called());
}

TEST_F(SkillsTest, FiltersLeaveWhatTheyPromise) {
    Own({"first_touch", "shot_blocker"});  // the other belongs to defenders
    Open();
    Tap("Открытые · 2");
    EXPECT_EQ(root.FindAllClass("skill").size(), 2u);
    Tap("По карману · 0");
    EXPECT_EQ(root.FindAllClass("skill").size(), 0u);
    EXPECT_NE(root.FindClass("empty"), nullptr);
}

TEST_F(SkillsTest, AreRowsOfWhichOneIsOpen) {
    Open();
    EXPECT_GT(root.FindAllClass("skill").size(), 10u);
    EXPECT_EQ(root.FindAllClass("foldout--open").size(),
              1u);  // a group at a time, or it is endless
    EXPECT_EQ(root.FindAllClass("skill__foot").size(), 0u);
    for (const char* id : {"sharp_eye", "first_touch"}) {
        EXPECT_NE(Card(id).FindClass("skill__foot"), nullptr);
        EXPECT_EQ(root.FindAllClass("skill__foot").size(), 1u);
    }
}

TEST_F(SkillsTest, WhatHeHasTrainedCountsOnThePenaltyTakersCard) {
    hero.penaltySkill = 50;
    Open();
    const auto gain = [&] {
        return Card("penalty_taker").FindClass("skill__gain")->Child(0)->Text();
    };
    const std::string before = gain();
    hero.penaltySkill = 90;
    Tap("Тренировка");
    Tap("Навыки");
    EXPECT_NE(gain(), before);
}
