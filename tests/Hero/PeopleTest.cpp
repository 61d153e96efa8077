// Whom the hero remembers, which clubs, and what those who work for him say.
#include "Hero/HeroFixture.h"

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Data/LifeDefs.h"
#include "Data/LifeTales.h"
#include "Data/OriginDef.h"
#include "Flow/SmallWorld.h"
#include "Hero/MatchMarkService.h"
#include "Hero/MeetingMemory.h"
#include "Hero/PeopleMemory.h"
#include "Hero/StaffVoiceService.h"
#include "Life/LifeContext.h"
#include "Life/StaffService.h"
#include "Match/MatchMark.h"
#include "Records/World.h"
#include "Season/StandingsService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"

struct PeopleTest : HeroTest {
    static PersonMemory Person(const char* name, PersonRole role, const char* clubId = "eng_b1") {
        return {.name = name, .role = role, .clubId = clubId};
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const PersonMemory& person : career.people)
            names.push_back(person.name);
        return names;
    }
};

// ---- People ----

TEST_F(PeopleTest, ThePeopleOfAClubAreRememberedWhenHeLeavesIt) {
    WorldState world;
    world.livingPlayers = true;
    for (const auto& [name, id] : {std::pair{"Jon Adler", 7}, {"Max Ober", 8}}) {
        ScorerState& player = world.scorers.emplace_back();
        player.name = name;
        player.id = id;
        player.clubId = "eng_a1";
    }
    ScorerService::InvalidateIndex();
    for (int season : {4, 5, 6}) {
        SeasonRecord record;
        record.season = season;
        record.clubId = season == 4 ? "eng_b1" : "eng_a1";
        career.history.push_back(record);
    }
    career.season = 7;
    career.coach.name = "Vic Moor";
    career.coachTrust = 70;
    career.rival.playerId = 7;
    PeopleMemory::OnLeaveClub(career, world, "eng_a1");
    EXPECT_EQ(Names(), (std::vector<std::string>{"Vic Moor", "Jon Adler", "Max Ober"}));
    EXPECT_EQ(career.people[0].fromSeason, 5);
    EXPECT_EQ(career.people[0].toSeason, 7);
    EXPECT_EQ(career.people[0].trustAtParting, 70);

    world.leaderClubId = "eng_a1";
    world.leaderName = "Top Scorer";
    career.offseasonWeeksLeft = 3;
    PeopleMemory::OnLeaveClub(career, world, "eng_a1");
    EXPECT_EQ(Names().back(), "Top Scorer");
    EXPECT_EQ(career.people.size(), 4u) << "nobody stands there twice";

    // Years later they meet.
    career.clubId = "eng_b2";
    EXPECT_EQ(PeopleMemory::FormerRivals(career, world, "eng_a1"),
              (PeopleMemory::Known{{"Jon Adler", "eng_a1"}}));
    EXPECT_EQ(PeopleMemory::FormerTeammates(career, world, "eng_a1"),
              (PeopleMemory::Known{{"Max Ober", "eng_a1"}}));
    career.clubId = "eng_a1";
    EXPECT_TRUE(PeopleMemory::OnArrive(career, world).starts_with("Adler всё ещё здесь"));
    career.rival.playerId = 9;
    EXPECT_EQ(PeopleMemory::OnArrive(career, world), "") << "somebody else by now";
}

TEST_F(PeopleTest, OnlyTheLatestAreRemembered) {
    for (int i = 0; i < 17; ++i)
        PeopleMemory::Remember(career, Person(std::to_string(i).c_str(), PersonRole::Teammate));
    EXPECT_EQ(career.people.size(), 16u);
    EXPECT_EQ(Names().front(), "1");
}

TEST_F(PeopleTest, NationalPartnersAreCountedByTheMatchesTogether) {
    // The squad's places, the first for a striker and the second for a left winger.
    WorldState squads;
    squads.livingPlayers = true;
    for (int i = 0; i < 6; ++i)
        squads.scorers.push_back({.name = std::string(1, static_cast<char>('A' + i)), .id = i + 1});
    const auto play = [&](std::vector<int> squad, const char* position) {
        for (ScorerState& player : squads.scorers) {
            const auto place = std::find(squad.begin(), squad.end(), player.id);
            player.nat = place == squad.end() ? "" : "eng";
            player.share =
                SquadLayout::Classic.Share(static_cast<int>(std::distance(squad.begin(), place)));
        }
        PeopleMemory::OnNationalMatch(career, squads, "eng", position);
    };
    play({1, 2}, "lw");
    EXPECT_EQ(Names(), (std::vector<std::string>{"B", "A"}));
    play({2}, "lw");
    EXPECT_EQ(Names(), (std::vector<std::string>{"A", "B"}));
    EXPECT_EQ(career.people[1].together, 2);
    play({3, 4}, "st");
    play({5}, "st");
    EXPECT_EQ(Names(), (std::vector<std::string>{"B", "C", "D", "E"})) << "four at most";
    play({}, "st");

    PeopleMemory::Remember(career, Person("Vic Moor", PersonRole::Coach));
    const auto lines = PeopleMemory::EpilogueLines(
        career, [](const std::string&) { return "Rast"; }, 9);
    ASSERT_EQ(lines.size(), 3u) << "two of them are enough for the end";
    EXPECT_EQ(lines[0], "Vic Moor тренировал тебя в клубе «Rast».");
    EXPECT_TRUE(lines[1].starts_with("E — 1 матч"));
}

// ---- Clubs ----

TEST_F(PeopleTest, AMatchMeansWhatWasBetweenTheClubs) {
    WorldDef definition = SmallWorld();
    WorldState world;
    const WorldContext ctx{&definition, &world};
    const auto mark = [&](const char* club) { return MatchMarkService::For(ctx, career, club); };
    MeetingMemory::Record(career, "eng_a3", 1, 2);
    EXPECT_EQ(mark("eng_a3"), MatchMark::None);
    EXPECT_EQ(mark("eng_a2"), MatchMark::Derby);
    MeetingMemory::Record(career, "eng_a2", 0, 2);
    EXPECT_EQ(mark("eng_a2"), MatchMark::Revenge);
    career.history.push_back({});
    career.history.back().clubId = "eng_a2";
    EXPECT_EQ(mark("eng_a2"), MatchMark::FormerClub);
    EXPECT_EQ(mark("eng_a1"), MatchMark::None) << "his own club";
}

TEST_F(PeopleTest, TwentyFourClubsAreRememberedWithWhatHeDid) {
    for (int club = 0; club < 24; ++club) {
        career.season = club == 5 ? 1 : 2;
        MeetingMemory::Record(career, "club" + std::to_string(club), 3, 0);
    }
    MeetingMemory::Tally(career, "club7", {90, 2, 1, true});
    MeetingMemory::Tally(career, "club7", {0, 0, 0, true});  // he watched
    MeetingMemory::Record(career, "club7", 0, 1);
    MeetingMemory::Record(career, "new", 0, 0);
    EXPECT_FALSE(MeetingMemory::Find(career, "club5")) << "the longest ago";
    const ClubMeeting* met = MeetingMemory::Find(career, "club7");
    ASSERT_TRUE(met);
    EXPECT_EQ(met->goals, 2);
    EXPECT_EQ(met->played, 1);
    EXPECT_EQ(met->opponentScore, 1);
}

// ---- His people ----

struct StaffTest : PeopleTest {
    using enum StandingsService::Result;

    StaffTest() {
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
        return StaffService::TryHire({player, career, pool, nullptr, config, LifeTales()},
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

TEST_F(StaffTest, ARoleIsFilledStepByStepAndHasOneMan) {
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

TEST_F(StaffTest, TheBetterTheManTheExacterHisFigures) {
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

TEST_F(StaffTest, WhoCaresForHimOnMatchDaysIsSilentWhileHePlaysNone) {
    Add("osteopath", LifestyleCategory::Health, 0);
    ASSERT_TRUE(Hire("osteopath"));
    EXPECT_EQ(First(VoiceCue::Weekly), "") << "a winter break";
    career.lastMatchDay = GameCalendar::TodayOf(&career);
    EXPECT_NE(First(VoiceCue::Weekly).find("после матча"), std::string::npos);
    player.injuryWeeksLeft = 17;
    EXPECT_EQ(First(VoiceCue::Weekly), "");
}

TEST_F(StaffTest, ATrainerReadsTheOpponent) {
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

TEST_F(StaffTest, ATrainerKnowsWhatMatchesTaughtHimAtTwenty) {
    career.personalCoach.emplace().tier = 3;
    player.energy = 1;
    player.ageYears = 33;
    config.youthXpMultiplier = 2;
    config.veteranXpMultiplier = 0.4f;
    const std::string advice = First(VoiceCue::WeekChoice);
    EXPECT_NE(advice.find("на 80% меньше XP, чем давали в двадцать"), std::string::npos) << advice;
}

TEST_F(StaffTest, ATrainerNamesThePriceOfWhatHisPositionTrains) {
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

TEST_F(StaffTest, APhysiotherapistReckonsWithWhatTheMatchTakes) {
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

TEST_F(StaffTest, WithABrandOfEachKindNobodySpeaksOfFreePlaces) {
    Add("reach", LifestyleCategory::Media, 1);
    ASSERT_TRUE(Hire("reach1"));
    EXPECT_NE(First(VoiceCue::Weekly), "");
    for (int kind = 0; kind < 4; ++kind)
        player.sponsors.emplace_back();
    EXPECT_EQ(First(VoiceCue::Weekly), "");
}

TEST_F(StaffTest, InMostWeeksOnlyWarningsAreHeardBesideTheChoice) {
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
