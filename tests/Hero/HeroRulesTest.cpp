// What a match and a week do to the hero.
#include "Data/DisciplineRules.h"
#include "Data/LifeDefs.h"
#include "Data/OriginDef.h"
#include "Hero/AgingService.h"
#include "Hero/CaptainService.h"
#include "Hero/CareerCreationRules.h"
#include "Hero/CareerProgression.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/EnergyService.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/EventHistory.h"
#include "Hero/HeroFixture.h"
#include "Hero/HeroLevel.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/MatchSummary.h"
#include "Hero/RivalService.h"
#include "Hero/ShirtNumbers.h"
#include "Hero/SquadService.h"
#include "Hero/StreakService.h"
#include "Hero/TrainingService.h"
#include "Hero/TrustService.h"
#include "Hero/VoiceService.h"
#include "Match/Injuries.h"
#include "Match/MatchResult.h"

// ---- Cards ----

static const DisciplineRules kEngland{
    .league = DisciplineRules::LeagueScale::England, .domesticReds = true, .seriousFoulBan = 3};
static const DisciplineRules kGermany{.league = DisciplineRules::LeagueScale::EveryFive};

TEST_F(HeroTest, YellowCardsBecomeBansByTheCountrysRules) {
    struct Case {
        const DisciplineRules& rules;
        std::vector<int> bansAt;  // cards of the season at which a league match is missed
    };
    for (const Case& one : {Case{kEngland, {5, 10}}, Case{kGermany, {5, 10, 15}}}) {
        SCOPED_TRACE(NameOf(one.rules.league));
        PlayerState hero = player;
        std::vector<int> bans;
        MatchResult booked;
        booked.minutes = 90;
        booked.yellowCards = 1;
        for (int card = 1; card <= 15; ++card) {
            const std::string warning = CareerProgression::YellowWarning(
                hero, config, MatchCompetition::League, one.rules, card);
            CareerProgression::ApplyDiscipline(hero, booked, config, MatchCompetition::League,
                                               one.rules, card);
            EXPECT_EQ(warning.empty(), hero.suspensionMatches < 1) << card;
            if (hero.suspensionMatches > 0) bans.push_back(card);
            hero.suspensionMatches = 0;
        }
        bans.resize(std::min(bans.size(), one.bansAt.size()));
        EXPECT_EQ(bans, one.bansAt);
    }
}

TEST_F(HeroTest, ARedCardCostsTheNextMatchesOfItsCompetition) {
    MatchResult sentOff;
    sentOff.minutes = 40;
    sentOff.sendOff = CardKind::StraightRed;
    const ReportLines news = CareerProgression::ApplyDiscipline(
        player, sentOff, config, MatchCompetition::Continental, kGermany, 3);
    EXPECT_FALSE(news.empty());
    const int left = CareerProgression::SuspensionFor(player, MatchCompetition::Continental);
    EXPECT_GT(left, 0);
    EXPECT_EQ(CareerProgression::SuspensionFor(player, MatchCompetition::League), 0);
    CareerProgression::ServeSuspension(player, MatchCompetition::Continental, 1);
    EXPECT_EQ(CareerProgression::SuspensionFor(player, MatchCompetition::Continental), left - 1);
}

TEST_F(HeroTest, YellowCardsThatEuropeHasForgottenCostHimNothing) {
    MatchResult booked;
    booked.yellowCards = 1;
    for (const bool forgotten : {false, true}) {
        PlayerState hero = player;
        for (int card = 1; card <= 4; ++card) {
            if (card == 4 && forgotten) CareerProgression::WipeContinentalYellows(hero);
            CareerProgression::ApplyDiscipline(hero, booked, config, MatchCompetition::Continental,
                                               kGermany, card);
        }
        EXPECT_EQ(CareerProgression::SuspensionFor(hero, MatchCompetition::Continental),
                  forgotten ? 0 : 1);
    }
}

TEST_F(HeroTest, ARedCardAtHomeCostsTheLeagueAndInEnglandTheCupToo) {
    using enum MatchCompetition;
    for (const MatchCompetition where : {League, SuperCup}) {
        const auto missed = [&](const DisciplineRules& rules, CardKind card,
                                MatchCompetition matches) {
            PlayerState hero = player;
            MatchResult sentOff;
            sentOff.sendOff = card;
            CareerProgression::ApplyDiscipline(hero, sentOff, config, where, rules, 3);
            return CareerProgression::SuspensionFor(hero, matches);
        };
        const int ban = missed(kEngland, CardKind::StraightRed, League);
        EXPECT_GT(ban, missed(kEngland, CardKind::SecondYellow, League));
        EXPECT_EQ(ban, missed(kEngland, CardKind::StraightRed, DomesticCup));
        EXPECT_GT(missed(kGermany, CardKind::StraightRed, League), 0);
        EXPECT_EQ(missed(kGermany, CardKind::StraightRed, DomesticCup), 0);
    }
}

// ---- Trust ----

TEST_F(HeroTest, TrustMovesSlowlyFarFromTheMiddle) {
    EXPECT_EQ(TrustService::Damped(50, 10), 60);
    EXPECT_LT(TrustService::Damped(90, 10), 95);
    EXPECT_EQ(TrustService::Damped(100, 10), 100);
    EXPECT_EQ(TrustService::Damped(0, -10), 0);
    const auto changed = TrustService::Add(career, {10, -10, 0}, config);
    EXPECT_EQ(changed.coach, 10);
    EXPECT_EQ(career.teamTrust, 40);
    EXPECT_EQ(changed.fans, 0);
}

TEST_F(HeroTest, AGoodMatchEarnsTrustAndABadOneCostsIt) {
    MatchSummary match;
    match.ovr = 40;
    match.rating = 8.5f;
    match.won = true;
    EXPECT_FALSE(TrustService::AfterMatch(career, match, config, nullptr).empty());
    const int after = career.coachTrust;
    EXPECT_GT(after, 50);
    match.rating = 4;
    match.won = false;
    match.lost = true;
    TrustService::AfterMatch(career, match, config, nullptr);
    EXPECT_LT(career.coachTrust, after);
}

// ---- His place ----

TEST_F(HeroTest, HisPlaceFollowsFromLevelEnergyAndGuarantees) {
    const auto role = [&] {
        return SquadService::Decide(player, career, &striker, config, nullptr);
    };
    player.energy = 1;
    career.rival.ovr = 20;
    EXPECT_EQ(role(), SquadRole::Starter);
    player.energy = config.squadSubEnergyFloor / 2;
    EXPECT_EQ(role(), SquadRole::Bench) << "nobody plays on his last legs";
    player.energy = 1;
    career.rival.ovr = 95;
    EXPECT_NE(role(), SquadRole::Starter);
    career.starterGuaranteeWeeksLeft = 3;
    EXPECT_EQ(role(), SquadRole::Starter) << "the club gave its word";
}

TEST_F(HeroTest, ARivalsPlaceStaysVacantUntilSomebodyIsBought) {
    career.rival = {};
    RivalService::HoldPositionVacant(career.rival, 2);
    EXPECT_EQ(RivalService::Score(career.rival), 0);
    bool replaced = false;
    for (int week = 0; week < 3 && !replaced; ++week)
        replaced = RivalService::Week(career.rival, SquadRole::Starter, true, random, config)
                       .replacementDue;
    EXPECT_TRUE(replaced);
}

TEST_F(HeroTest, OnlyAGrownManOfTheClubWearsTheArmband) {
    player.ageYears = config.captainMinAge;
    SeasonRecord last;
    last.season = 1;
    last.clubId = career.clubId;
    career.history.push_back(last);
    career.teamTrust = 90;
    player.attributes[static_cast<size_t>(AttributeType::Leadership)] = 80;
    EXPECT_TRUE(CaptainService::CanWearArmband(career, player, config));
    career.loanParent.clubId = "eng_a2";
    EXPECT_FALSE(CaptainService::CanWearArmband(career, player, config)) << "he is on loan";
    career.loanParent.clubId.clear();
    player.ageYears = 18;
    EXPECT_FALSE(CaptainService::CanWearArmband(career, player, config));
}

// ---- Body ----

TEST_F(HeroTest, AShorterInjuryNeverReplacesALongerOne) {
    InjuryService::Apply(player, "knee", 6);
    InjuryService::Apply(player, "toe", 2);
    EXPECT_EQ(player.injuryWeeksLeft, 6);
    EXPECT_EQ(player.injuryName, "knee");
    EXPECT_GT(InjuryService::FatigueFactor(0.1f, config), InjuryService::FatigueFactor(1, config));
}

TEST_F(HeroTest, ALongInjuryLeavesHimShortOfForm) {
    player.injuryWeeksTotal = 12;
    InjuryFormService::OnRecovered(player, config);
    EXPECT_GT(player.formShortage, 0);
    const float after = InjuryFormService::MatchMultiplier(player, config);
    EXPECT_LT(after, 1);
    for (int match = 0; match < 10; ++match)
        InjuryFormService::AfterMatch(player, 7, true, config);
    EXPECT_GT(InjuryFormService::MatchMultiplier(player, config), after);
    InjuryFormService::OnRecovered(player, config);
    InjuryFormService::OnOffseason(player);
    EXPECT_EQ(InjuryFormService::MatchMultiplier(player, config), 1) << "a summer heals it";
}

TEST_F(HeroTest, ASmallInjuryAfterALongOneIsSmall) {
    player.injuryWeeksTotal = 12;
    player.adInjuryCuts = 1;
    InjuryService::Apply(player, "toe", 1);
    EXPECT_EQ(player.adInjuryCuts, 0) << "it can be shortened, too";
    InjuryFormService::OnRecovered(player, config);
    EXPECT_EQ(player.formShortage, 0);
}

TEST_F(HeroTest, HisFormIsThatOfHisLastMatches) {
    for (const float rating : {4.0f, 8.0f})
        for (int match = 0; match < config.formMatches; ++match)
            SquadService::RecordRating(player, rating, config);
    EXPECT_FLOAT_EQ(SquadService::Form(player, config), 8);
}

TEST_F(HeroTest, DrinksHelpTodayAndCostTheWeek) {
    EnergyDrinkDef drink;
    drink.price = 100;
    player.money = 1000;
    player.energy = 0.4f;
    EXPECT_FALSE(EnergyService::Use(drink, player, career, config, 0).empty());
    EXPECT_GT(player.energy, 0.5f);
    EXPECT_LT(player.money, 1000);
    for (int more = 0; more < 10; ++more)
        EnergyService::Use(drink, player, career, config, 0);
    EXPECT_FALSE(EnergyService::BlockReason(drink, player, career, config, 0).empty());
    EXPECT_GT(EnergyService::StrainInjuryMultiplier(career), 1);
    EXPECT_LT(EnergyService::RestoreNow(drink, career), drink.energyRestore);
    EnergyService::EndWeek(career, config);
    EXPECT_EQ(EnergyService::RestoreNow(drink, career), drink.energyRestore) << "a new week";
    player.energy = 1;
    EXPECT_EQ(EnergyService::BlockReason(drink, player, career, config, 0),
              EnergyService::FullEnergyReason());
}

TEST_F(HeroTest, AgeTakesTheBodyFirstAndEndsACareer) {
    player.attributes.fill(70);
    player.ageYears = 34;
    AgingService::AgeOneYear(player, config, nullptr, random);
    EXPECT_EQ(player.ageYears, 35);
    EXPECT_LT(player.attributes[static_cast<size_t>(AttributeType::Pace)], 70);
    EXPECT_TRUE(AgingService::CanRetire(player, config));
    EXPECT_FALSE(AgingService::MustRetire(player, config));
    player.ageYears = config.forcedRetirementAge;
    EXPECT_TRUE(AgingService::MustRetire(player, config));
}

TEST_F(HeroTest, HeIsToldInWhichYearsMatchesTeachHimLess) {
    for (const auto& [age, less] : {std::pair{config.youthXpAge, true},
                                    {config.youthXpAge + 1, false},
                                    {config.veteranXpAge, true}}) {
        player.ageYears = age - 1;
        const std::string news = AgingService::AgeOneYear(player, config, nullptr, random);
        EXPECT_EQ(news.find("часть опыта с матчей") != std::string::npos, less) << news;
    }
}

// ---- Learning ----

TEST_F(HeroTest, ExperienceBuysPointsAndNeverMoreThanThereIs) {
    player.xp = 0;
    const int before = player.attributes[static_cast<size_t>(AttributeType::Finishing)];
    EXPECT_FALSE(
        TrainingService::TryUpgradeAttribute(player, AttributeType::Finishing, config, nullptr));
    const int cost =
        TrainingService::UpgradeCost(before, AttributeType::Finishing, config, nullptr);
    player.xp = cost;
    EXPECT_TRUE(
        TrainingService::TryUpgradeAttribute(player, AttributeType::Finishing, config, nullptr));
    EXPECT_EQ(player.xp, 0);
    EXPECT_EQ(player.attributes[static_cast<size_t>(AttributeType::Finishing)], before + 1);

    OriginDef costly;
    costly.costlyAttributes = {AttributeType::Finishing};
    costly.costlyExtra = 0.25f;
    EXPECT_GT(TrainingService::UpgradeCost(before, AttributeType::Finishing, config, &costly),
              cost);
}

TEST_F(HeroTest, WhatCanNoLongerBeTrainedIsPaidBackOnce) {
    player.xp = 0;
    player.conditioning = {45};
    player.unlockedPerkIds = player.benchedPerkIds = {"motor"};
    player.developmentFocus = static_cast<int>(AttributeType::Pace) + 1;
    player.developmentFocusXp.resize(AttributeCount);
    player.developmentFocusXp[static_cast<size_t>(AttributeType::Pace)] = 30;
    EXPECT_FALSE(EnergyTrackService::RefundRetired(player, config).empty());
    EXPECT_TRUE(DevelopmentFocusService::NormalizeToPosition(player, &striker));
    EXPECT_EQ(DevelopmentFocusService::Selected(player), -1);
    EXPECT_TRUE(player.benchedPerkIds.empty());
    const int paid = player.xp;
    EXPECT_GT(paid, 30);
    EXPECT_TRUE(EnergyTrackService::RefundRetired(player, config).empty());
    EXPECT_FALSE(DevelopmentFocusService::NormalizeToPosition(player, &striker));
    EXPECT_EQ(player.xp, paid);
}

TEST_F(HeroTest, AStreakIsNoticedFromItsThirdMatch) {
    MatchResult scored;
    scored.minutes = 90;
    scored.playerGoals = 1;
    for (int match = 1; match <= 3; ++match) {
        EXPECT_TRUE(StreakService::Note(player, &striker).empty()) << match;
        StreakService::AfterMatch(player, &striker, scored, config);
    }
    EXPECT_FALSE(StreakService::Note(player, &striker).empty());
    scored.playerGoals = 0;
    StreakService::AfterMatch(player, &striker, scored, config);
    EXPECT_EQ(player.streak, -1);
    EXPECT_EQ(player.bestStreak, 3);
}

// ---- People ----

TEST_F(HeroTest, NothingIsToldAgainTooSoon) {
    for (const int season : {2, 4}) {
        career.season = season;
        EXPECT_TRUE(EventHistory::IsFresh(career, "wedding", 2));
        EventHistory::Remember(career, "wedding");
        EXPECT_FALSE(EventHistory::IsFresh(career, "wedding", 2));
    }
    VoiceService::Hear(career, "Ещё 6 матчей — и ты уйдёшь.");
    EXPECT_TRUE(VoiceService::HasHeard(career, "Ещё 5 матчей — и ты уйдёшь."));
}

TEST_F(HeroTest, OneVoiceAWeekAndChatterIsRare) {
    std::vector<Voice> chatter = {{"cook", "dinner", VoiceService::Chatter}};
    int heard = 0;
    for (int week = 0; week < 24; ++week) {
        chatter[0].line += "!";
        heard += VoiceService::WeeklyPick(chatter, career, random).has_value();
    }
    EXPECT_EQ(heard, 3);
    const std::vector<Voice> both = {chatter[0], {"father", "come home", VoiceService::Low}};
    for (int week = 0; week < 3; ++week)
        EXPECT_EQ(VoiceService::WeeklyPick(both, career, random)->speaker, "father");
}

TEST_F(HeroTest, WhoeverHasMostToSaySpeaksEveryWeekAndAllHisWordsComeRound) {
    const std::vector<std::string> texts = {"one", "two", "three"};
    EXPECT_EQ(*VoiceService::Latest(texts, career), "one") << "he has heard nothing yet";
    const Voice partner{"partner", "so late again", VoiceService::Low};
    std::string heard;
    for (int week = 0; week < 8; ++week) {
        const std::string next = *VoiceService::Next(texts, career);
        const Voice father{"father", next + ", " + std::to_string(week), VoiceService::Low, false,
                           next};
        const Voice chatter{"cook", "dinner", VoiceService::Chatter};
        const auto voice = VoiceService::WeeklyPick({father, partner, chatter}, career, random);
        ASSERT_TRUE(voice);
        heard += voice->speaker == "father" ? voice->source + " " : "home ";
        if (voice->speaker == "father") {
            EXPECT_EQ(*VoiceService::Latest(texts, career), next);
        }
    }
    for (const std::string& text : texts)
        EXPECT_NE(heard.find(text), heard.npos) << heard;
    EXPECT_EQ(heard.find("home home"), heard.npos) << heard;
    EXPECT_EQ(VoiceService::Next({}, career), nullptr);
}

TEST(CareerCreationRules, NamesAreLatinAndShirtsHaveTwoDigits) {
    using CareerCreationRules::FirstGap;
    EXPECT_EQ(FirstGap("", "", "9"), CreationGap::BothNames);
    EXPECT_EQ(FirstGap("Лев", "Rast", "9"), CreationGap::FirstNameLatin);
    EXPECT_EQ(FirstGap("Leo", "O'Neil-Rast", "9"), CreationGap::None);
    EXPECT_EQ(FirstGap("Leo", "Rast", "100"), CreationGap::Number);
    for (const auto& [name, latin] : {std::pair{"Łena", "Lena"},
                                      {"Щукин", "Schukin"},
                                      {"ЖЁЛУДЬ", "ZHELUD"},
                                      {"İlker Işık", "Ilker Isik"},
                                      {"Анна-Мария", "Anna-Mariya"},
                                      {"Қайрат Әлиев", "Kayrat Aliev"},
                                      {"Əli Məmmədov", "Ali Mammadov"},
                                      {"O'Neil", "O'Neil"},
                                      {"山田", ""},
                                      {" ", ""}})
        EXPECT_EQ(CareerCreationRules::InLatin(name), latin) << name;
    for (const auto& [typed, name] : {std::pair{"marc o'neil-rast", "Marc O'Neil-Rast"},
                                      {"van Basten", "van Basten"},
                                      {"PELE", "PELE"}})
        EXPECT_EQ(CareerCreationRules::WithCapitals(typed), name);
    EXPECT_FALSE(ShirtNumbers::Parse("1x"));
    EXPECT_EQ(ShirtNumbers::Clamp(0, "st"), ShirtNumbers::Default("st"));
}
