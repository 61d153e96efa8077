// Who plays on Saturday: the hero, or the man who wants his place.
#include "Hero/SquadService.h"

#include "Data/NameBankDef.h"
#include "Data/OriginDef.h"
#include "Flow/SmallWorld.h"
#include "Hero/CareerCreationRules.h"
#include "Hero/HeroFixture.h"
#include "Hero/RivalService.h"
#include "Platform/Text.h"

struct SquadTest : HeroTest {
    SquadTest() {
        player.energy = 0.8f;
        career.lastLeagueRole = SquadRole::Starter;
        career.squadRole = SquadRole::Starter;
    }
    SquadService::Gap Gap() { return SquadService::Explain(player, career, &striker, config); }
    void LeadBy(float lead) { career.rival.condition += Gap().Total() - lead; }
    SquadRole Role() { return SquadService::Decide(player, career, &striker, config, nullptr); }
    bool IsChance() {
        return SquadService::IsPatienceChance(player, career, &striker, config, nullptr);
    }
    std::string News() { return SquadRoleNews::Line(player, career, &striker, config); }
};

TEST_F(SquadTest, APlaceIsEasierToKeepThanToWin) {
    using enum SquadRole;
    struct Case {
        float lead;
        SquadRole before, after;
    };
    for (const Case& one :
         {Case{-2, Starter, Starter}, Case{-2, Substitute, Substitute}, Case{1.01f, Bench, Starter},
          Case{-3.1f, Starter, Substitute}, Case{-4.1f, Starter, Bench}}) {
        SCOPED_TRACE(one.lead);
        career.squadRole = one.before;
        LeadBy(one.lead);
        EXPECT_EQ(Role(), one.after);
    }
}

TEST_F(SquadTest, TheCoachLosesPatienceWithABenchedMan) {
    LeadBy(-20);
    career.benchWeeksInRow = config.benchPatienceWeeks - 1;
    EXPECT_EQ(Role(), SquadRole::Bench);
    EXPECT_FALSE(IsChance());
    ++career.benchWeeksInRow;
    EXPECT_EQ(Role(), SquadRole::Substitute);
    EXPECT_TRUE(IsChance());
    // A coach who builds waits longer, the longest with the young.
    career.coach = {"Vic Moor", CoachBias::Builder};
    EXPECT_EQ(SquadService::PatienceWeeks(config, nullptr, career.coach, 21),
              config.benchPatienceWeeks + 4);
    OriginDef hasty;
    hasty.benchPatienceOffset = -9;
    EXPECT_EQ(SquadService::PatienceWeeks(config, &hasty, career.coach, 22), 1);
}

TEST_F(SquadTest, NoGuaranteeLetsAnExhaustedManStart) {
    career.starterGuaranteeWeeksLeft = 1;
    LeadBy(-20);
    using enum SquadRole;
    for (const auto& [energy, role] : {std::pair{config.squadStarterEnergyFloor, Starter},
                                       {0.346f, Starter},  // he reads 35%
                                       {0.34f, Substitute},
                                       {config.squadSubEnergyFloor, Substitute},
                                       {0.19f, Bench}}) {
        player.energy = energy;
        EXPECT_EQ(Role(), role) << energy;
    }
}

TEST_F(SquadTest, HisLeadIsWhatBothScoresSay) {
    player.unlockedPerkIds = {"a", "b"};
    player.recentRatings = {7, 8};
    career.coachTrust = 80;
    career.rival.practice = 2;
    career.rival.preseason = 1;
    const float score = SquadService::PlayerScore(player, &career, &striker, config);
    EXPECT_NEAR(Gap().Total(), score - RivalService::Score(career.rival), 1e-3f);
    career.rival.injuryWeeksLeft = 1;
    EXPECT_NEAR(Gap().Total(), score, 1e-3f) << "nobody fit competes with him";
    EXPECT_EQ(RivalService::Score(career.rival), 0);
}

TEST_F(SquadTest, ATrustedSubstituteComesOnEarlier) {
    config.subEnterSpread = 0;
    for (const auto& [trust, minute] : {std::pair{0, 83}, {25, 83}, {45, 68}, {65, 53}, {100, 53}})
        EXPECT_EQ(SquadService::SubEnterMinute(trust, 50, config, random), minute) << trust;
    config.subEnterSpread = 60;
    for (int draw = 0; draw < 50; ++draw) {
        const int minute = SquadService::SubEnterMinute(50, 50, config, random);
        EXPECT_TRUE(minute >= 46 && minute <= 86) << minute;
    }
}

TEST_F(SquadTest, TheCoachNamesWhatWeighedMost) {
    career.coach.name = "Vic Moor";
    EXPECT_TRUE(News().empty()) << "nothing has changed";

    career.squadRole = SquadRole::Substitute;
    career.rival.ovr = 60;
    EXPECT_TRUE(News().starts_with("Moor: «Adler сильнее тебя по OVR. Чтобы вернуть место"));
    career.rival.ovr = 30;
    player.energy = 0.1f;
    EXPECT_TRUE(News().starts_with("Moor: «Тебе не хватает энергии. По классу место твоё"));

    career.lastLeagueRole = SquadRole::Bench;
    career.squadRole = SquadRole::Starter;
    EXPECT_TRUE(News().starts_with("Moor: «По OVR ты сильнее, чем Adler. Держи уровень"));
    career.starterGuaranteeWeeksLeft = 2;
    EXPECT_TRUE(News().empty()) << "the contract put him there";
    career.starterGuaranteeWeeksLeft = 0;
    career.lastLeagueRole = SquadRole::None;
    EXPECT_TRUE(News().empty()) << "he has not played here yet";
}

TEST_F(SquadTest, ARivalFitsTheClubAndIsNobodysNamesake) {
    const NameBankDef names = SmallBank();
    career.coach.name = "Vic Lastba";
    for (int draw = 0; draw < 200; ++draw) {
        SquadService::AssignRival(career, 50, names, random, config, "lastaa");
        EXPECT_NEAR(career.rival.ovr, 47, 4);
        EXPECT_FALSE(CareerCreationRules::SameLastName(career.rival.name, "LASTAA"));
        EXPECT_FALSE(CareerCreationRules::SameLastName(career.rival.name, "Lastba"));
    }
    EXPECT_EQ(career.lastLeagueRole, SquadRole::None);
    EXPECT_EQ(SquadService::RivalCeiling(50, config), 51);
}

TEST_F(SquadTest, ClubsSayWhatAwaitsHimThere) {
    using enum SquadService::Outlook;
    const auto outlook = [&](const char* club, float strength) {
        return SquadService::OfferOutlookTier(player, career, club, strength, &striker, config);
    };
    EXPECT_EQ(outlook("eng_b1", 41), Starter);
    EXPECT_EQ(outlook("eng_b1", 46), Contested);
    EXPECT_EQ(outlook("eng_b1", 60), Bench);
    // At home the real rival counts, however strong the club.
    career.rival.ovr = 30;
    EXPECT_EQ(outlook("eng_a1", 60), Starter);
}

TEST_F(SquadTest, WhoMayWellPlayIsNotToldThatHeWillSit) {
    const auto told = [&](float strength) {
        return SquadService::OfferOutlook(player, career, "eng_b1", strength, &striker, config);
    };
    EXPECT_EQ(told(50), "Там придётся побороться за место.");
    EXPECT_EQ(told(60), "Там ты сядешь в запас — играть будешь мало.");
}

// ---- The rival ----

TEST_F(SquadTest, ARivalGrowsByPlayingAndFadesOnTheBench) {
    RivalState& rival = career.rival;
    config.rivalInjuryChancePerWeek = 0;
    const auto weeks = [&](int count, SquadRole role, bool available) {
        for (int week = 0; week < count; ++week)
            RivalService::Week(rival, role, available, random, config);
    };
    weeks(config.rivalLeavesAfterBenchedRounds, SquadRole::Starter, true);
    EXPECT_FLOAT_EQ(rival.condition, -config.rivalConditionRange);
    EXPECT_TRUE(RivalService::WantsToLeave(rival, config));
    EXPECT_EQ(RivalService::ConditionNote(rival, config), "спад");
    weeks(9, SquadRole::Starter, false);
    EXPECT_FLOAT_EQ(rival.condition, config.rivalConditionRange);
    EXPECT_FALSE(RivalService::WantsToLeave(rival, config));
    EXPECT_EQ(rival.startsThisSeason, 9);
    SquadService::GrowRival(rival, config, random);
    EXPECT_EQ(rival.startsThisSeason, 0);
}

TEST_F(SquadTest, AnInjuredRivalOnlyHeals) {
    RivalState& rival = career.rival;
    rival.condition = 1;
    rival.injuryWeeksLeft = 2;
    config.rivalInjuryChancePerWeek = 1;
    auto news = RivalService::Week(rival, SquadRole::Bench, true, random, config);
    EXPECT_FALSE(news.recovered);
    EXPECT_EQ(rival.condition, 1);
    EXPECT_EQ(rival.startsThisSeason, 0);
    news = RivalService::Week(rival, SquadRole::Bench, true, random, config);
    EXPECT_TRUE(news.recovered);
    EXPECT_TRUE(news.injuredForWeeks >= 3 && news.injuredForWeeks <= 8) << "and off he goes again";
    EXPECT_EQ(RivalService::DirectedEventId(news), "rival_injured");
}

TEST_F(SquadTest, ATrustedHeroGetsAWeakerRival) {
    for (const auto& [trust, offset] : {std::pair{0, 6}, {12, 5}, {25, 3}, {50, 0}, {100, -6}}) {
        career.coachTrust = trust;
        EXPECT_EQ(RivalService::ReplacementOffset(career, config), offset) << trust;
    }
    EXPECT_EQ(Text::Surname(" Juan de la Cruz "), "de la Cruz");
    EXPECT_TRUE(CareerCreationRules::SameLastName(" Juan de la Cruz ", "De la Cruz"));
    EXPECT_FALSE(CareerCreationRules::SameLastName("Juan de la Cruz", "Cruz"));
    EXPECT_TRUE(CareerCreationRules::SameLastName("Marko Jovanović", "Jovanovic"));
}
