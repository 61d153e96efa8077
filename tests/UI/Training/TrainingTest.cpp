// The training page: what the hero's experience buys him, and what it doesn't.
#include "Core/L.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "Hero/TrainingService.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Training/TrainingPage.h"

namespace {

constexpr auto kFinishing = static_cast<size_t>(AttributeType::Finishing);

class TrainingTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        hero.attributes.fill(50);
        hero.xp = 0;
    }
    void Open() { career.Open<TrainingPage>(); }
    Element& Finishing() { return *root.Find("attribute-0"); }
    bool Press(Element& row) {
        Element* stub = row.FindClass("stub");
        if (!stub || !stub->IsEnabled()) return false;
        screen.Click(*stub);
        return true;
    }

    PlayerState& hero = data.player;
};

}  // namespace

TEST_F(TrainingTest, APointCostsWhatItsTicketSays) {
    hero.xp = 1000;
    Open();
    const std::string ticket = Finishing().FindClass("stub")->Text();
    ASSERT_TRUE(Press(Finishing()));
    EXPECT_EQ(hero.attributes[kFinishing], 51);
    EXPECT_NE(ticket.find(std::to_string(1000 - hero.xp)), std::string::npos) << ticket;
    EXPECT_EQ(root.FindClass("experience")->Child(0)->Text(), L::Num(hero.xp, "N0"));
    EXPECT_NE(Finishing().WholeText().find("51"), std::string::npos);
}

TEST_F(TrainingTest, WhatHeHasLearntCountsForHisClubAtOnce) {
    hero.xp = 100'000;
    DemandState& demand = data.career.demand;
    demand.tasks = {{.kind = DemandTaskKind::OvrGrowth, .bar = 1}};
    demand.startOvr = demand.currentOvr = GameFlow::HeroOvr(*career.career);
    Open();
    while (GameFlow::HeroOvr(*career.career) == demand.startOvr)
        ASSERT_TRUE(Press(Finishing()));
    EXPECT_EQ(demand.tasks.at(0).status, DemandTaskStatus::Done);
}

TEST_F(TrainingTest, WhoCouldHireATrainerIsLedToHim) {
    HelpSeen::ResetAll();
    career.Open<CareerPages>(CareerPages::Training);
    EXPECT_FALSE(root.Find("gym-trainer")) << "nobody offers himself";
    hero.money = 5'000'000;
    hero.reputation = 900;
    GameFlow::RollTrainerRoster(*career.career);
    career.RefillAll();
    ASSERT_TRUE(screen.Click("gym-trainer"));
    EXPECT_EQ(career.Top()->Seen().Name(), "profile");
    career.RefillAll();
    EXPECT_FALSE(root.Find("gym-trainer")) << "he knows the way";
    HelpSeen::ResetAll();
}

TEST_F(TrainingTest, WhatIsTooDearTellsWhatIsMissing) {
    Open();
    EXPECT_FALSE(Press(Finishing()));
    EXPECT_NE(Finishing().WholeText().find("НЕ ХВАТАЕТ"), std::string::npos);
    EXPECT_EQ(root.FindClass("stub--near"), nullptr);

    const int price =
        TrainingService::UpgradeCost(50, AttributeType::Finishing, Shipped().balance, nullptr);
    hero.xp = price - price / 4;
    career.RefillAll();
    EXPECT_TRUE(Finishing().FindClass("stub")->HasClass("stub--near"));
    hero.xp = price;
    career.RefillAll();
    EXPECT_TRUE(Press(Finishing()));
}

TEST_F(TrainingTest, AHeroWhoHasEverythingIsDone) {
    hero.attributes.fill(100);
    hero.energyLevel = 10;
    hero.weakFoot = 5;
    hero.penaltySkill = 99;
    hero.xp = 100'000;
    Open();
    EXPECT_EQ(root.FindClass("stub"), nullptr);
    EXPECT_NE(root.FindClass("page-head")->WholeText().find("всё куплено"), std::string::npos);
    EXPECT_FALSE(CallsToTrain(*career.career));
}

TEST_F(TrainingTest, EnergyFootAndPenaltiesAreBoughtToo) {
    hero.xp = 10'000;
    hero.weakFoot = 2;
    hero.penaltySkill = 60;
    Open();
    for (const char* row : {"physical", "weak-foot", "penalties"})
        EXPECT_TRUE(Press(*root.Find(row))) << row;
    EXPECT_EQ(hero.energyLevel, 1);
    EXPECT_EQ(hero.weakFoot, 3);
    EXPECT_EQ(hero.penaltySkill, 61);
}

TEST_F(TrainingTest, WhatAMatchTakesIsLessWithASkillThatSparesEnergy) {
    Open();
    const auto told = [this](std::string_view sentence) {
        career.RefillAll();
        const std::string text = root.WholeText();
        return text.substr(text.find(sentence), sentence.size() + 10);
    };
    for (const char* sentence : {"Расход сил за матч: ", "Каждый твой момент забирает ещё "}) {
        hero.unlockedPerkIds.clear();
        const std::string without = told(sentence);
        hero.unlockedPerkIds = {"second_lungs"};
        EXPECT_NE(told(sentence), without);
    }
}

TEST_F(TrainingTest, SpendingAllAsksFirst) {
    hero.xp = 2000;
    Open();
    const auto before = hero.attributes;
    ASSERT_TRUE(Tap("Распределить XP по позиции"));
    EXPECT_EQ(hero.attributes, before);
    EXPECT_NE(root.FindClass("sheet__text")->Text().find("→"), std::string::npos);
    ASSERT_TRUE(Tap("Применить"));
    EXPECT_NE(hero.attributes, before);
    EXPECT_LT(hero.xp, 2000);
}

TEST_F(TrainingTest, TheFocusIsChosenAndGivenUp) {
    Open();
    Tap("Изменить");
    screen.Click(*root.FindClass("pick"));
    EXPECT_GT(hero.developmentFocus, 0);
    EXPECT_NE(root.FindClass("drill--goal"), nullptr);
    Tap("Изменить");
    Tap("Без фокуса");
    EXPECT_EQ(hero.developmentFocus, 0);
}
