// What the kit decides without a screen: tones, tips, help and previews.
#include <gtest/gtest.h>

#include "Context/GameCalendar.h"
#include "Core/Localization.h"
#include "Data/BalanceConfig.h"
#include "Data/EventDef.h"
#include "Data/PositionDef.h"
#include "Platform/Headless/HeadlessHost.h"
#include "Save/SlotFiles.h"
#include "UI/Kit/BackKey.h"
#include "UI/Kit/ChoiceRead.h"
#include "UI/Kit/FirstTimeTips.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/HelpTopics.h"
#include "UI/Kit/LayoutLocalizer.h"
#include "UI/Kit/MenuCareerPreview.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Pitch/PitchKits.h"

namespace {

class KitTest : public testing::Test {
protected:
    void SetUp() override {
        Toolkit::Root().Clear();
        UiMotion::SetInterfaceEnabled(true);
        Localization::Set(GameLanguage::Russian);
    }
    HeadlessHost& screen = HeadlessHost::Instance();
    Element& root = Toolkit::Root();
};

}  // namespace

TEST_F(KitTest, MotionEndsWhereTheStyleSheetsPutTheElement) {
    Element& card = root.New("card");
    UiMotion::Reveal(card, 12);
    EXPECT_EQ(card.Inline(Style::Opacity), "0.65");
    screen.Wait(0.1);
    EXPECT_GT(card.Inline(Style::Opacity), "0.65");
    screen.Wait(0.3);
    EXPECT_EQ(card.Inline(Style::Opacity), "");
    EXPECT_EQ(card.Inline(Style::Translate), "");

    Element& label = root.NewLabel("score");
    int done = 0;
    const auto format = [](float value) { return std::to_string(static_cast<int>(value)); };
    UiMotion::CountValue(label, 0, 40, format, 300, [&] { ++done; });
    screen.Wait(0.1);
    EXPECT_NE(label.Text(), "0");
    EXPECT_NE(label.Text(), "40");
    screen.Wait(0.4);
    EXPECT_EQ(label.Text(), "40");
    EXPECT_EQ(done, 1);
}

TEST_F(KitTest, WhatIsTakenAwayWhileItMovesKeepsNothingOfIt) {
    Element& row = root.New("row");
    UiMotion::Reveal(row, 12);
    UiMotion::Pop(row, 1.2f, 200);
    screen.Wait(0.05);
    EXPECT_NE(row.Inline(Style::Scale), "");
    const Ref<> held = row.Hold();
    row.Remove();
    EXPECT_EQ(held->Inline(Style::Opacity), "");
    EXPECT_EQ(held->Inline(Style::Scale), "");
}

TEST_F(KitTest, WithMotionOffTheEndStandsThereAtOnce) {
    UiMotion::SetInterfaceEnabled(false);
    Element& list = root.New("list");
    Element& row = list.New("row");
    int done = 0;
    UiMotion::Reveal(row, 12);
    UiMotion::StaggerReveal(list, 5, 12);
    UiMotion::CountValue(
        row, 0, 7, [](float) { return "7"; }, 300, [&] { ++done; });
    EXPECT_EQ(row.Inline(Style::Opacity), "");
    EXPECT_EQ(row.Text(), "7");
    EXPECT_EQ(done, 1);
}

TEST_F(KitTest, WhatHangsSwingsOnWithEveryPushAndComesToRest) {
    Element& shirt = root.New("hung");
    const auto farthest = [&] {
        float degrees = 0;
        for (int frame = 0; frame < 20; ++frame) {
            screen.Wait(0.016);
            const std::string turned(shirt.Inline(Style::Transform));  // "rotate(4.2deg)"
            if (!turned.empty()) degrees = std::max(degrees, std::stof(turned.substr(7)));
        }
        return degrees;
    };
    UiMotion::Swing(shirt);
    const float once = farthest();
    EXPECT_GT(once, 3);
    screen.Wait(2);
    EXPECT_EQ(shirt.Inline(Style::Transform), "");
    UiMotion::Swing(shirt);
    UiMotion::Swing(shirt);
    EXPECT_GT(farthest(), 1.5f * once);
    screen.Wait(2);
    UiMotion::SetInterfaceEnabled(false);
    UiMotion::Swing(shirt);
    EXPECT_EQ(farthest(), 0);
}

TEST_F(KitTest, RowsComeInOneAfterTheOther) {
    Element& list = root.New("list");
    for (const char* classes : {"hidden", "", "", ""})
        list.New(classes);
    UiMotion::StaggerReveal(list, 3, 12, 100);
    EXPECT_EQ(list.Child(0)->Inline(Style::Opacity), "");
    EXPECT_EQ(list.Child(1)->Inline(Style::Opacity), "0.65");
    EXPECT_EQ(list.Child(3)->Inline(Style::Opacity), "");
    screen.Wait(0.38);
    EXPECT_EQ(list.Child(1)->Inline(Style::Opacity), "");
    EXPECT_NE(list.Child(2)->Inline(Style::Opacity), "");
}

TEST_F(KitTest, LayoutTextsFollowTheLanguageAndOthersStay) {
    Element& title = root.NewLabel("title", "Таблица");
    Element& hero = root.NewLabel("name", "Имя");
    Element& brand = root.NewLabel("loc-skip", "Таблица");
    Localization::Set(GameLanguage::English);
    LayoutLocalizer::Apply(root);
    EXPECT_EQ(title.Text(), "Table");
    EXPECT_EQ(brand.Text(), "Таблица");

    hero.SetText("Иван Таблица");
    Localization::Set(GameLanguage::Russian);
    LayoutLocalizer::Apply(root);
    EXPECT_EQ(title.Text(), "Таблица");
    EXPECT_EQ(hero.Text(), "Иван Таблица");
}

TEST_F(KitTest, BackFirstEndsTyping) {
    auto& field = root.New<TextField>();
    field.Focus();
    EXPECT_FALSE(BackKey::Consume());
    EXPECT_TRUE(BackKey::Consume());
}

TEST_F(KitTest, RatingsTakeTheToneOfTheirBand) {
    Element& label = root.NewLabel("rating");
    const std::pair<int, const char*> bands[] = {
        {-3, "rating--low"},    {49, "rating--low"},    {50, "rating--modest"},
        {64, "rating--modest"}, {65, "rating--medium"}, {75, "rating--strong"},
        {84, "rating--strong"}, {85, "rating--elite"},  {120, "rating--elite"}};
    for (const auto& [value, band] : bands) {
        RatingTone::Apply(label, value);
        EXPECT_EQ(label.Classes(), std::string("rating rating-number ") + band) << value;
    }
}

TEST_F(KitTest, OnlyFreeStandingNumbersUpToAHundredAreRatings) {
    struct Case {
        const char* text;
        std::vector<std::string> coloured;
    };
    const Case cases[] = {
        {"Форма 82, рейтинг 7.4", {"82", "7", "4"}},
        {"1200 зрителей, 101 и 100", {"100"}},
        {"x12, 12a, юго12 и 12-й", {"12"}},
        {"", {}},
    };
    for (const Case& each : cases) {
        const std::string text = each.text;
        Element& label = root.NewLabel("");
        RatingTone::SetNumericText(label, text);
        EXPECT_EQ(label.WholeText(), text);
        std::vector<std::string> coloured;
        for (const Ref<>& run : label.Children())
            if (!run->Inline(Style::Color).empty()) coloured.push_back(run->Text());
        EXPECT_EQ(coloured, each.coloured) << text;
    }
}

TEST_F(KitTest, AChoiceShowsItsStakeAndItsKind) {
    struct Case {
        const char* what;
        EventEffect effect;
        int64_t wage;
        int pips;
        ChoiceTone tone;
    };
    const Case cases[] = {
        {"nothing", {}, 1000, 1, ChoiceTone::Safe},
        {"only money", {.moneyDelta = -9000}, 1000, 3, ChoiceTone::Safe},
        {"money without a wage", {.moneyDelta = -4200}, 0, 2, ChoiceTone::Safe},
        {"only tiredness", {.energyDelta = -0.2f}, 1000, 1, ChoiceTone::Diplomatic},
        {"the armband", {.grantsCaptain = true}, 1000, 1, ChoiceTone::Risky},
        {"the armband and a name",
         {.reputationDelta = 10, .grantsCaptain = true},
         1000,
         2,
         ChoiceTone::Bold},
        {"the rival recovers", {.rivalConditionDelta = 0.5f}, 1000, 1, ChoiceTone::Risky},
        {"the rival leaves", {.rivalVacantWeeks = 3}, 1000, 3, ChoiceTone::Safe},
        {"an injury", {.injuryWeeks = 2}, 1000, 2, ChoiceTone::Risky},
        {"distance", {.relationsParents = -0.04f}, 1000, 1, ChoiceTone::Diplomatic},
    };
    for (const Case& each : cases) {
        EXPECT_EQ(ChoiceRead::Pips(each.effect, each.wage), each.pips) << each.what;
        EXPECT_EQ(ChoiceRead::Classify(each.effect, each.wage), each.tone) << each.what;
    }
    EXPECT_EQ(ChoiceRead::ToneClass(ChoiceTone::Bold), "choice--bold");
    EXPECT_EQ(ChoiceRead::Price({.energyDelta = -0.1f, .moraleDelta = 0.2f, .moneyDelta = -9000}),
              "Энергия");
    EXPECT_EQ(ChoiceRead::Price({.energyDelta = -0.1f, .reputationDelta = -4}), "Репутация");
    EXPECT_EQ(ChoiceRead::Price({.xpDelta = 20}), "");
    EXPECT_EQ(ChoiceRead::Price({.injuryWeeks = 1, .coachTrustDelta = -2}), "1 неделя без игры");
    EXPECT_EQ(ChoiceRead::Price({.energyDelta = -0.06f, .rivalConditionDelta = 0.5f}), "Энергия")
        << "what the figures after it will name";
    EXPECT_EQ(ChoiceRead::Price({.relationsParents = -0.1f}), "Близость с родными");
}

TEST_F(KitTest, TipsComeOnceAndInTheirOrder) {
    HelpSeen::ResetAll();
    FirstTimeTips::Moment moment{true, true, true, 0};
    EXPECT_EQ(FirstTimeTips::Pick(moment, HelpSeen::IsSeen), "first.national");
    HelpSeen::MarkSeen("first.national");
    EXPECT_EQ(FirstTimeTips::Pick(moment, HelpSeen::IsSeen), "");
    moment.contractsSigned = 1;
    EXPECT_EQ(FirstTimeTips::Pick(moment, HelpSeen::IsSeen), "first.offer");
    HelpSeen::MarkSeen("first.offer");
    EXPECT_EQ(FirstTimeTips::Pick(moment, HelpSeen::IsSeen), "first.window");
    EXPECT_EQ(FirstTimeTips::Items("first.window").size(), 3u);
    HelpSeen::ResetAll();
    EXPECT_FALSE(HelpSeen::IsSeen("first.national"));
}

TEST_F(KitTest, HelpStatesTheRealNumbers) {
    BalanceConfig balance;
    for (std::string_view id : HelpTopics::Ids()) {
        const std::optional<HelpTopic> topic = HelpTopics::Get(id, balance);
        ASSERT_TRUE(topic && !topic->title.empty() && !topic->items.empty()) << id;
        for (const std::string& line : topic->items)
            EXPECT_EQ(line.find('{'), std::string::npos) << line;
    }
    EXPECT_FALSE(HelpTopics::Get("Match.Week", balance));

    const auto line = [&](std::string_view id, size_t index) {
        return HelpTopics::Get(id, balance)->items.at(index);
    };
    balance.perkSlotOvrSteps = {60, 70, 80};
    EXPECT_EQ(line("training.skills", 2),
              "Мест для навыков: 3. Ещё одно откроется при OVR 60, 70 и 80.");
    EXPECT_EQ(line("club.tasks", 0), "На сезон у клуба 3–5 задач.");
    balance.perkSlotOvrSteps = {60};
    balance.demandTasksStarter = balance.demandTasksLeader = 3;
    EXPECT_EQ(line("training.skills", 2), "Мест для навыков: 3. Ещё одно откроется при OVR 60.");
    EXPECT_EQ(line("club.tasks", 0), "На сезон у клуба 3 задачи.");
}

TEST_F(KitTest, ASavedCareerIsPreviewedWithoutOpeningIt) {
    PositionDef striker{.id = "st", .shortName = "ST"};
    striker.ovrWeights = {{AttributeType::Finishing, 1}};
    const auto find = [&](std::string_view id) { return id == "st" ? &striker : nullptr; };
    const SlotSummary career{.playerName = "Иван",
                             .clubId = "rus_1",
                             .positionId = "st",
                             .season = 2,
                             .age = 22,
                             .week = 3,
                             .attributes = std::vector<int>(AttributeCount, 70)};
    const auto preview = MenuCareerPreview::Of(career, find);
    ASSERT_TRUE(preview);
    EXPECT_EQ(preview->Facts(), "ST · OVR 70");
    EXPECT_EQ(preview->lastName, "Иван");
    SlotSummary manyNames = career;
    manyNames.playerName = "Хуан Карлос Мария Перес";
    manyNames.lastName = "Мария Перес";
    EXPECT_EQ(MenuCareerPreview::Of(manyNames, find)->firstName, "Хуан Карлос");
    EXPECT_EQ(preview->Age(), "22 года");
    EXPECT_FALSE(preview->offseason);
    SlotSummary midweek = career;
    midweek.calendarDay = GameCalendar::ToDay(GameCalendar::Saturday(2, 3)) - 2;
    EXPECT_NE(MenuCareerPreview::Of(midweek, find)->Date(), preview->Date());

    SlotSummary summer = career;
    summer.week = 0;
    EXPECT_FALSE(MenuCareerPreview::Of(summer, find)) << "it has no day";
    summer.offseasonWeeksLeft = 3;
    ASSERT_TRUE(MenuCareerPreview::Of(summer, find));
    EXPECT_TRUE(MenuCareerPreview::Of(summer, find)->offseason);
    EXPECT_FALSE(MenuCareerPreview::Of({}, find));
}

TEST(ClubColours, OnAPageTheRivalsChangeWhenBothLookAlike) {
    const Colour red{0.76f, 0.13f, 0.16f}, darkRed{0.56f, 0.06f, 0.1f}, blue{0.1f, 0.25f, 0.7f},
        white{0.95f, 0.95f, 0.95f};
    const auto shown = [&](const Colour& own, const Colour& first, const Colour& second) {
        return KitColours::Beside({.primary = own}, {.primary = first, .secondary = second})
            .primary;
    };
    EXPECT_EQ(shown(red, blue, white), blue);
    EXPECT_EQ(shown(red, darkRed, white), white);
    const Colour spare = shown(red, darkRed, red);  // neither of theirs will do
    EXPECT_NE(spare, darkRed);
    EXPECT_NE(spare, red);
}

TEST(ClubColours, RivalsOnlyChangeForTheShirtsThatAreWorn) {
    const ClubIdentity green{.primary = {0.1f, 0.55f, 0.3f}, .secondary = {1, 1, 1}};
    const ClubIdentity blue{.primary = {0.1f, 0.45f, 0.75f}, .secondary = {1, 1, 1}};
    const PitchKits kits = PitchKits::Of(&green, &blue);  // green is lost on the grass
    EXPECT_EQ(kits.own.shirt.r, 1) << "white";
    EXPECT_EQ(kits.rival.Look().primary, blue.primary);
    const PitchKits alike = PitchKits::Of(&blue, &blue);
    EXPECT_FALSE(KitColours::ColorsClash(alike.rival.shirt, alike.own.shirt));
}

TEST(ClubColours, WhoSeesNoRedFindsTheMenAndTellsTheSidesApart) {
    const ClubIdentity red{.primary = {0.8f, 0.12f, 0.14f}, .secondary = {0.24f, 0.24f, 0.28f}};
    const ClubIdentity dark{.primary = red.secondary, .secondary = {0.93f, 0.93f, 0.95f}};
    const PitchKits kits = PitchKits::Of(&red, &dark);
    EXPECT_GT(kits.own.rim.g, 0.5f) << "a dark one would be lost on the grass with the shirt";
    EXPECT_EQ(kits.rival.Look().primary, dark.secondary);
}

TEST(ClubColours, SmallDotsAreToldApart) {
    const std::vector<Colour>& palette = ClubIdentity::Palette();
    const auto meet = [](const ClubIdentity& own, const ClubIdentity& rival) {
        const auto [ours, theirs] = PitchKits::Of(&own, &rival);
        EXPECT_FALSE(KitColours::ColorsClash(ours.shirt, theirs.shirt));
        EXPECT_GT(std::max(KitColours::PerceptualDist(ours.shirt, theirs.rim),
                           KitColours::PerceptualDist(ours.rim, theirs.shirt)),
                  0.11f);
        constexpr Rgba kGrass{0.17f, 0.54f, 0.31f};
        for (const Rgba& shirt : {ours.shirt, theirs.shirt})
            EXPECT_GT(KitColours::PerceptualDist(shirt, kGrass), 0.15f);
    };
    for (const Colour& first : palette)
        for (const Colour& second : palette) {
            SCOPED_TRACE(std::to_string(&first - &palette[0]) + " with " +
                         std::to_string(&second - &palette[0]));
            const ClubIdentity look{.primary = first, .secondary = second};
            meet(look, look);
            meet(look, {.primary = second, .secondary = first});
        }
}
