// The people who work for the hero, and what they say.
#include "Context/GameCalendar.h"
#include "Data/LifeDefs.h"
#include "Data/LifeTales.h"
#include "Data/OriginDef.h"
#include "Deals/StaffVoiceService.h"
#include "Hero/HeroFixture.h"
#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Life/StaffService.h"
#include "Season/StandingsService.h"

struct StaffVoicesTest : HeroTest {
    using enum StandingsService::Result;

    StaffVoicesTest() {
        for (int level = 1; level <= 3; ++level) {
            Add("keep", LifestyleCategory::Health, level);
            Add("staff", LifestyleCategory::Personal, level);
            Add("mind", LifestyleCategory::Health, level);
        }
        Add("cook", LifestyleCategory::Personal, 0);
        player.money = 10'000;
        player.reputation = 200;
    }
    void Add(const std::string& role, LifestyleCategory category, int level) {
        LifestyleItemDef& item = pool.emplace_back();
        item.id = role + (level > 0 ? std::to_string(level) : "");
        item.displayName = item.id;
        item.category = category;
        item.branch = level > 0 ? role : "";
        item.branchName = item.branch;
        item.step = level;
        item.price = 100 * level;
        item.weeklyUpkeep = 10;
    }
    bool Hire(const char* id) {
        return LifestyleService::TryHire({player, career, pool, nullptr, config, LifeTales()},
                                         *LifestyleService::Find(pool, id));
    }
    std::vector<Voice> Voices(VoiceCue cue) {
        std::vector<Voice> voices;
        StaffVoiceService::For(cue, {player, career, pool, &origin, config, &opponent, &striker},
                               voices);
        return voices;
    }
    std::string First(VoiceCue cue) {
        const auto voices = Voices(cue);
        return voices.empty() ? "" : voices[0].speaker + ": " + voices[0].line;
    }

    std::vector<LifestyleItemDef> pool;
    OriginDef origin;
    StaffVoiceService::Opponent opponent{60, 50, {Loss, Win, Win, Draw}, true};
};

TEST_F(StaffVoicesTest, ARoleIsFilledStepByStepAndHasOneMan) {
    for (const auto& [reputation, places] : {std::pair{174, 2}, {175, 3}, {874, 6}, {9999, 7}}) {
        player.reputation = reputation;
        EXPECT_EQ(StaffService::Places(player), places);
    }
    player.reputation = 0;
    EXPECT_FALSE(Hire("keep2")) << "nobody begins at the top";
    EXPECT_TRUE(Hire("keep1"));
    EXPECT_FALSE(Hire("keep3"));
    EXPECT_TRUE(Hire("keep2"));
    EXPECT_EQ(player.money, 9'700);
    EXPECT_EQ(player.ownedLifestyle.size(), 1u);
    EXPECT_EQ(player.chronicle.back().text, "Повышение");
    EXPECT_TRUE(Hire("cook"));
    EXPECT_FALSE(Hire("mind1")) << "two places are taken";
    EXPECT_EQ(StaffService::WeeklyWages(player, pool), 20);
    EXPECT_TRUE(
        StaffService::Dismiss(player, *LifestyleService::Find(pool, "cook"), {2, 11}, true));
    EXPECT_TRUE(Hire("mind1"));

    // Older careers kept all levels.
    player.ownedLifestyle.push_back({.id = "keep1"});
    player.ownedLifestyle.push_back({.id = "keep3"});
    EXPECT_TRUE(StaffService::NormalizeStaff(player, pool));
    EXPECT_FALSE(StaffService::NormalizeStaff(player, pool));
    EXPECT_EQ(StaffService::Hired(player, pool, LifestyleCategory::Health, "keep")->id, "keep3");
    EXPECT_EQ(player.ownedLifestyle.size(), 2u);
}

TEST_F(StaffVoicesTest, TheBetterTheManTheExacterHisFigures) {
    player.energy = 0.2f;
    Hire("keep1");
    EXPECT_TRUE(First(VoiceCue::WeekChoice).starts_with("keep: Ты выдохся."));
    Hire("keep2");
    EXPECT_TRUE(First(VoiceCue::WeekChoice).starts_with("keep: С такой энергией мышцы рвутся в"));
    Hire("keep3");
    EXPECT_TRUE(First(VoiceCue::WeekChoice).starts_with("keep: Риск травмы сейчас в "));
    player.energy = 1;
    EXPECT_EQ(First(VoiceCue::WeekChoice), "");

    Hire("staff1");
    player.money = 0;
    EXPECT_TRUE(First(VoiceCue::Weekly).starts_with("staff: Запаса у тебя нет."));
    player.money = 20 * 500;
    Hire("staff2");
    EXPECT_NE(First(VoiceCue::Weekly).find("не на один сезон"), std::string::npos);
}

TEST_F(StaffVoicesTest, WhoCaresForHimOnMatchDaysIsSilentWhileHePlaysNone) {
    Add("osteopath", LifestyleCategory::Health, 0);
    ASSERT_TRUE(Hire("osteopath"));
    EXPECT_EQ(First(VoiceCue::Weekly), "") << "a winter break";
    career.lastMatchDay = GameCalendar::TodayOf(&career);
    EXPECT_NE(First(VoiceCue::Weekly).find("после матча"), std::string::npos);
    player.injuryWeeksLeft = 17;
    EXPECT_EQ(First(VoiceCue::Weekly), "");
}

TEST_F(StaffVoicesTest, ATrainerReadsTheOpponent) {
    career.personalCoach.emplace().name = "Ray Holt";
    const auto reading = [&](int tier) {
        career.personalCoach->tier = tier;
        return First(VoiceCue::Billboard);
    };
    EXPECT_TRUE(reading(1).starts_with("Ray Holt: Они сильнее нас"));
    EXPECT_TRUE(reading(2).ends_with("Из последних матчей выиграли два."));
    EXPECT_EQ(reading(3),
              "Ray Holt: Их класс 60 против наших 50, форма П-В-В-Н. Против такого выгоднее "
              "сыграть от обороны и ловить их на переходах.");
    opponent.form = {Win};
    EXPECT_TRUE(reading(2).ends_with("выиграли все до одного."));
    opponent.form = {};
    EXPECT_TRUE(reading(2).ends_with("судить не по чему."));

    // The father speaks up before a big match.
    origin.lines.bigMatch = {"one", "two"};
    player.relations.parents = 0.5f;
    EXPECT_EQ(Voices(VoiceCue::Billboard).size(), 2u);
    opponent.bigMatch = false;
    EXPECT_EQ(Voices(VoiceCue::Billboard).size(), 1u);
}

TEST_F(StaffVoicesTest, ATrainerKnowsWhatMatchesTaughtHimAtTwenty) {
    career.personalCoach.emplace().tier = 3;
    player.energy = 1;
    player.ageYears = 33;
    config.youthXpMultiplier = 2;
    config.veteranXpMultiplier = 0.4f;
    const std::string advice = First(VoiceCue::WeekChoice);
    EXPECT_NE(advice.find("на 80% меньше XP, чем давали в двадцать"), std::string::npos) << advice;
}

TEST_F(StaffVoicesTest, ATrainerNamesThePriceOfWhatHisPositionTrains) {
    career.personalCoach.emplace().tier = 3;
    player.energy = 1;
    player.ageYears = 26;
    player.attributes.fill(40);
    player.attributes[static_cast<size_t>(AttributeType::Finishing)] = 70;
    const std::string advice = First(VoiceCue::WeekChoice);
    EXPECT_NE(advice.find("стоит " + std::to_string(config.UpgradeCost(70)) + " XP"),
              std::string::npos)
        << advice;
}

TEST_F(StaffVoicesTest, APhysiotherapistReckonsWithWhatTheMatchTakes) {
    Add("physio", LifestyleCategory::Personal, 1);
    ASSERT_TRUE(Hire("physio1"));
    player.energy = 0.85f;
    const auto advises = [&](float afterMatches) {
        std::vector<Voice> voices;
        StaffVoiceService::For(
            VoiceCue::WeekChoice,
            {player, career, pool, &origin, config, nullptr, &striker, afterMatches}, voices);
        return !voices.empty();
    };
    EXPECT_FALSE(advises(0.85f)) << "without a match he is rested anyway";
    EXPECT_TRUE(advises(0.4f));
}

TEST_F(StaffVoicesTest, WithABrandOfEachKindNobodySpeaksOfFreePlaces) {
    Add("reach", LifestyleCategory::Media, 1);
    ASSERT_TRUE(Hire("reach1"));
    EXPECT_NE(First(VoiceCue::Weekly), "");
    for (int kind = 0; kind < 4; ++kind)
        player.sponsors.emplace_back();
    EXPECT_EQ(First(VoiceCue::Weekly), "");
}

TEST_F(StaffVoicesTest, InMostWeeksOnlyWarningsAreHeardBesideTheChoice) {
    career.personalCoach.emplace().name = "Ray Holt";
    player.energy = 1;
    const auto heard = [&] {
        int weeks = 0;
        for (career.week = 1; career.week <= 44; ++career.week)
            weeks += StaffVoiceService::Speak(VoiceCue::WeekChoice,
                                              {player, career, pool, nullptr, config}, random)
                         .has_value();
        return weeks;
    };
    EXPECT_NEAR(heard(), 44 / 3, 7);
    Hire("keep1");
    player.energy = 0.1f;
    EXPECT_EQ(heard(), 44);
    EXPECT_FALSE(VoiceService::CueQuiet(VoiceCue::Injured, career));
}
