// What a career amounts to: achievements, challenges, the last goal, the verdict, and who follows.
#include "Data/AchievementDef.h"
#include "Flow/ShippedContent.h"
#include "Flow/SmallWorld.h"
#include "Hero/HeroFixture.h"
#include "Honours/AchievementAlbum.h"
#include "Honours/AchievementService.h"
#include "Honours/CareerLegacy.h"
#include "Honours/CareerVerdict.h"
#include "Honours/ChallengeService.h"
#include "Honours/GlobalAchievements.h"
#include "Honours/HeirService.h"
#include "Honours/LateChapterService.h"
#include "Honours/PersonalRecords.h"
#include "Life/EventService.h"

namespace {

struct CareerEnd : HeroTest {
    const OriginDef* Origin() const { return ShippedContent().FindOrigin(player.originId); }
    const LifeTales& tales = ShippedContent().tales;

    CareerEnd() {
        career.careerUid = "one";
        career.season = 1;
    }

    SeasonRecord& Season(const char* clubId = "eng_a1", const char* leagueId = "league_eng_top") {
        SeasonRecord& season = career.history.emplace_back();
        season.season = career.season++;
        season.clubId = clubId;
        season.leagueId = leagueId;
        season.countryId = "eng";
        season.matches = 30;
        return season;
    }

    // ---- Achievements ----
    int Value(AchievementMetric metric) {
        return AchievementService::Value(metric, {player, career, national, &striker});
    }

    // ---- Challenges ----
    ChallengeStatus Judge(const char* id, bool seasonBoundary = true) {
        return ChallengeService::Evaluate(*ChallengeCatalog::Find(id),
                                          {player, career, national, world}, seasonBoundary);
    }
    int Medal(const char* id) {
        return ChallengeService::Medal(*ChallengeCatalog::Find(id),
                                       {player, career, national, world});
    }
    void Begin(const char* id, const char* clubId) {
        career.challengeId = id;
        career.challengeStartClubId = career.clubId = clubId;
        career.challengeStartSeason = 1;
    }

    CareerVerdict::Tally Tally() { return CareerVerdict::Collect(player, career, national); }

    WorldDef world = SmallWorld();
};

using enum ChallengeStatus;

}  // namespace

// ---- Achievements ----

TEST_F(CareerEnd, AchievementsMeasureWhatTheCareerDid) {
    player.bestMatchRating = 7.3f;
    player.ageYears = 25;
    player.originId = "street";
    career.joinFee = 14'999'999;
    EXPECT_EQ(Value(AchievementMetric::ClubsPlayed), 1) << "his first season runs";
    EXPECT_EQ(Value(AchievementMetric::PlayingAge), 0) << "he has not played this season";
    Season("eng_c1", "league_eng_d3");
    SeasonRecord& best = Season();
    best.champion = best.nationalCup = best.continentalCup = best.ballonDor = true;
    best.continentalCupId = "cup_champions";
    struct Row {
        AchievementMetric metric;
        int value;
    };
    const Row rows[] = {
        {AchievementMetric::BestMatchRating10, 73},
        {AchievementMetric::MaxTransferFeeMillions, 14},
        {AchievementMetric::Trebles, 1},
        {AchievementMetric::ChampionsCups, 1},
        {AchievementMetric::ClubsPlayed, 2},
        {AchievementMetric::BottomToChampionsCup, 1},
        {AchievementMetric::StreetBallon, 1},
        {AchievementMetric::BallonAsDefender, 0},
        {AchievementMetric::YoungBallon, 0},
        {AchievementMetric::OneClubWithTitle, 0},
        {AchievementMetric::Ovr, 40},
        {AchievementMetric::CareersStarted, 0},
    };
    for (const Row& row : rows)
        EXPECT_EQ(Value(row.metric), row.value) << static_cast<int>(row.metric);
    player.ageYears = 22;
    EXPECT_EQ(Value(AchievementMetric::YoungBallon), 1) << "he was 21 then";
}

TEST_F(CareerEnd, TheGoalsOfTheSeasonThatRunsCountTowardsHisBestOne) {
    Season().goals = 11;
    player.seasonTotals.goals = 9;
    EXPECT_EQ(Value(AchievementMetric::SeasonGoalsRecord), 11);
    player.seasonTotals.goals = player.seasonTotals.assists = 15;
    EXPECT_EQ(Value(AchievementMetric::SeasonGoalsRecord), 15);
    EXPECT_EQ(Value(AchievementMetric::SeasonAssistsRecord), 15);
}

TEST_F(CareerEnd, AnAchievementIsToldInTheFirstCareerThatHasIt) {
    AchievementDef own;
    own.id = "goals";
    own.title = "Голы";
    own.metric = AchievementMetric::Goals;
    own.threshold = 10;
    AchievementDef all = own;
    all.id = "all";
    all.scope = AchievementScope::AllCareers;
    all.threshold = 15;
    const std::vector<AchievementDef> pool{own, all};
    GlobalAchievementBook book;
    const auto collect = [&] {
        return AchievementService::CollectNew(pool, player, {player, career, national}, &book, 7);
    };
    player.totals.goals = 9;
    EXPECT_TRUE(collect().empty());
    player.totals.goals = 10;
    EXPECT_EQ(collect().size(), 1u);
    EXPECT_EQ(book.entries[0].playerName, "Miro Calden");

    player = PlayerState::CreateRookie("Ivo", "Second", "st", 9);
    career.careerUid = "two";
    player.totals.goals = 10;
    const auto second = collect();
    ASSERT_EQ(second.size(), 1u);
    EXPECT_EQ(second[0]->id, "all") << "20 goals together";
    EXPECT_TRUE(AchievementService::IsUnlocked(player, own)) << "his own list has it all the same";

    EXPECT_EQ(AchievementAlbum::Points(pool, book), 20);
    EXPECT_EQ(AchievementAlbum::Progress(own, book, nullptr), 10) << "the best career, not the sum";
    EXPECT_EQ(AchievementAlbum::Level(250), 2);
}

TEST_F(CareerEnd, ACareerNeverTakesBackWhatItGaveTheAlbum) {
    GlobalAchievementBook book;
    player.totals.matches = 50;
    player.retired = true;
    EXPECT_TRUE(
        GlobalAchievements::Contribute(book, GlobalAchievements::ContributionOf(player, &career)));
    player.totals.matches = 40;
    player.retired = false;
    EXPECT_FALSE(
        GlobalAchievements::Contribute(book, GlobalAchievements::ContributionOf(player, &career)));
    EXPECT_EQ(GlobalAchievements::LifetimeValue(book, AchievementMetric::Matches), 50);
    EXPECT_EQ(GlobalAchievements::LifetimeValue(book, AchievementMetric::CareersFinished), 1);
    career.careerUid.clear();
    const std::string uid = GlobalAchievements::UidOf(player, &career);
    EXPECT_EQ(uid.size(), 23u);
    EXPECT_EQ(uid, GlobalAchievements::UidOf(player, nullptr)) << "it follows from the hero";
    player.lastName += "x";
    EXPECT_NE(uid, GlobalAchievements::UidOf(player, nullptr));
}

TEST(GlobalAchievements, APositionCountsOnceHeHasPlayedASeasonThere) {
    const GlobalAchievementBook book{
        {},
        {{.careerUid = "begun", .positionId = "st"},
         {.careerUid = "played", .positionId = "cb", .countries = {"eng"}}},
        {}};
    EXPECT_EQ(GlobalAchievements::LifetimeValue(book, AchievementMetric::PositionsPlayed), 1);
}

TEST(Medals, OnlyABetterOneCounts) {
    GlobalAchievementBook book;
    EXPECT_TRUE(GlobalAchievements::MergeChallenge(book, "scorer", 2, 10));
    EXPECT_FALSE(GlobalAchievements::MergeChallenge(book, "scorer", 1, 20));
    EXPECT_FALSE(GlobalAchievements::MergeChallenge(book, "scorer", 4, 20));
    EXPECT_EQ(book.challenges[0].unixTime, 10);
    book.challenges.push_back({"scorer", 3, 5});
    book.challenges.push_back({"late_start", 1, 5});
    EXPECT_EQ(GlobalAchievements::MedalCount(book), 2);
    EXPECT_EQ(GlobalAchievements::ChallengePoints(book), 125);
    EXPECT_TRUE(GlobalAchievements::ChallengeUnlocked(book, *ChallengeCatalog::Find("one_club")));
    EXPECT_FALSE(
        GlobalAchievements::ChallengeUnlocked(book, *ChallengeCatalog::Find("ballon_dor")));
}

// ---- Challenges ----

TEST_F(CareerEnd, APromotedClubIsWorthMoreTheSoonerItIsUp) {
    Begin("from_bottom", "eng_c20");
    career.leagueId = "league_eng_top";
    for (const int medal : {3, 3, 3, 3, 3, 2, 1, 1}) {
        Season("eng_c20", "league_eng_d3");
        EXPECT_EQ(Medal("from_bottom"), medal) << career.history.size();
    }
    Season("eng_c20", "league_eng_d3");
    EXPECT_EQ(Judge("from_bottom"), Done) << "just in time";
    career.leagueId = "league_eng_d2";
    EXPECT_EQ(Judge("from_bottom"), Failed);
    EXPECT_EQ(Judge("from_bottom", false), Running) << "a season is judged at its end";
    career.clubId = "eng_a1";
    EXPECT_EQ(Judge("from_bottom", false), Failed) << "he has left";
    career.loanParent.clubId = "eng_c20";
    EXPECT_EQ(Judge("from_bottom", false), Running) << "he will be back";
}

TEST_F(CareerEnd, OneClubMeansNoOtherAndATitle) {
    Begin("one_club", "eng_a1");
    EXPECT_TRUE(ChallengeService::BreaksOnMoveNow(career, "eng_a1", true));
    EXPECT_FALSE(ChallengeService::BreaksOnMoveNow(career, "eng_a1", false)) << "a new contract";
    for (int season = 0; season < 9; ++season)
        Season();
    EXPECT_EQ(Judge("one_club"), Running);
    Season();
    EXPECT_EQ(Judge("one_club"), Failed) << "ten years and no title";
    career.clubId = "eng_b1";
    EXPECT_FALSE(ChallengeService::ConditionBroken(*ChallengeCatalog::Find("one_club"), career))
        << "he was free to go";
    career.clubId = "eng_a1";
    career.history[3].champion = true;
    career.history[3].leagueId = "league_eng_d2";
    EXPECT_EQ(Judge("one_club"), Done);
    EXPECT_EQ(Medal("one_club"), 1);
    career.history[4].champion = true;
    EXPECT_EQ(Medal("one_club"), 2);
    career.history[5].champion = true;
    EXPECT_EQ(Medal("one_club"), 3);
    career.history[7].clubId = "eng_b1";
    EXPECT_EQ(Judge("one_club"), Failed);
}

TEST_F(CareerEnd, ChallengesCountWhatTheyAskFor) {
    player.ageYears = 23;
    EXPECT_EQ(Judge("late_start", false), Running);
    EXPECT_EQ(Judge("late_start"), Failed);
    national.caps = 1;
    EXPECT_EQ(Judge("late_start"), Done);
    EXPECT_EQ(Medal("late_start"), 1);

    player.totals.goals = 260;
    national.goals = 11;
    EXPECT_EQ(Judge("scorer"), Running) << "goals for his country are no club's";
    player.totals.goals = 261;
    EXPECT_EQ(Judge("scorer"), Done);

    SeasonRecord& season = Season("esp_a1", "league_esp_top");
    season.countryId = "esp";
    season.leaguePlayerOfSeason = season.champion = true;
    EXPECT_EQ(Judge("second_chance"), Running) << "not at home";
    EXPECT_EQ(Judge("legionnaire"), Done);
    season.ballonDorTop = {{"A"}, {"B"}, {"Miro Calden"}};
    season.ballonDorTop[2].isPlayer = true;
    EXPECT_EQ(Judge("ballon_dor"), Done);
    player.ageYears = 27;
    EXPECT_EQ(Medal("ballon_dor"), 1);
    season.ballonDor = true;
    EXPECT_EQ(Medal("ballon_dor"), 3);
}

TEST_F(CareerEnd, ChallengesBeginWhereTheyAreHard) {
    for (size_t i = 0; i < world.countries.size(); ++i)
        world.countries[i].nationalStrength = 80 - static_cast<float>(i);
    world.countries.back().prestige = 2;  // a cap there is no feat
    struct Row {
        const char *challenge, *allowed;
    };
    const Row rows[] = {{"from_bottom", "eng ger "},
                        {"legionnaire", "ned por swe "},
                        {"small_nation", "por swe "},
                        {"late_start", "eng esp ita ger fra ned por "}};
    for (const Row& row : rows) {
        std::string allowed;
        for (const CountryDef& country : world.countries)
            if (ChallengeStart::CountryAllowed(*ChallengeCatalog::Find(row.challenge), country,
                                               world))
                allowed += country.id + " ";
        EXPECT_EQ(allowed, row.allowed) << row.challenge;
    }
    EXPECT_EQ(ChallengeStart::WeakestThirdDivisionClub(world.countries[0]), "eng_c24");
    EXPECT_EQ(ChallengeStart::WeakestThirdDivisionClub(world.countries[1]), "");
}

// ---- The last goal ----

TEST_F(CareerEnd, TheLastGoalIsSettledWhenItsTimeIsUp) {
    player.homeClubId = "eng_c1";
    EXPECT_EQ(LateChapterService::Available(player, career, national, true).size(), 4u);
    LateChapterService::Choose(career, national, LateGoal::HoldPlace);
    EXPECT_TRUE(LateChapterService::Available(player, career, national, true).empty());
    for (int round = 0; round < 10; ++round)
        LateChapterService::CountRound(career, round < 6);
    EXPECT_TRUE(LateChapterService::SeasonEnd(player, career, national, Season(), false)
                    .ends_with("В старте 6 из 10 туров."));
    EXPECT_TRUE(LateChapterService::LastDone(career));

    LateChapterService::Choose(career, national, LateGoal::HomeComeback);
    EXPECT_EQ(LateChapterService::SeasonEnd(player, career, national, Season(), false), "");
    EXPECT_FALSE(LateChapterService::SeasonEnd(player, career, national, Season(), false).empty());
    EXPECT_FALSE(LateChapterService::LastDone(career)) << "he never came home";
    LateChapterService::Choose(career, national, LateGoal::HoldPlace);
    EXPECT_FALSE(LateChapterService::SeasonEnd(player, career, national, Season(), false).empty());
    const auto lines =
        LateChapterService::EpilogueLines(career, [](const std::string& id) { return id; });
    ASSERT_EQ(lines.size(), 2u) << "each goal once";
    EXPECT_NE(lines[0].find("получилось"), std::string::npos);

    const size_t told = career.lateChapters.size();
    LateChapterService::Choose(career, national, LateGoal::LastTrophy);
    LateChapterService::CareerEnd(player, career, national);
    EXPECT_FALSE(LateChapterService::Active(career));
    EXPECT_EQ(career.lateChapters.size(), told) << "he didn't play that season";
}

// ---- The verdict ----

TEST_F(CareerEnd, TheVerdictRanksWhatWasWon) {
    const auto rank = [&] { return CareerVerdict::Of(Tally()).rank; };
    EXPECT_EQ(rank(), CareerRank::Unfulfilled);
    const std::string failed = CareerVerdict::Of(Tally()).title;
    career.challengeMedal = 1;
    EXPECT_NE(CareerVerdict::Of(Tally()).title, failed) << "he has done what he set out to do";
    player.totals.matches = 150;
    EXPECT_EQ(rank(), CareerRank::Professional);
    const auto wonNothing = [&] {
        return CareerVerdict::Of(Tally()).reason.find("Трофеев нет") != std::string::npos;
    };
    EXPECT_FALSE(wonNothing()) << "the medal stands on the shelf";
    career.challengeMedal = 0;
    EXPECT_TRUE(wonNothing());
    national.tournamentsWon = 1;
    EXPECT_FALSE(wonNothing()) << "a cup of his country stands there, too";
    national.tournamentsWon = 0;
    Season().leagueCup = true;
    EXPECT_EQ(rank(), CareerRank::Professional);
    EXPECT_FALSE(wonNothing());
    career.history.clear();
    national.caps = 25;
    EXPECT_EQ(rank(), CareerRank::NationalName);
    Season().champion = true;
    EXPECT_EQ(rank(), CareerRank::NationalName);
    career.history[0].reputation = 600;
    EXPECT_EQ(rank(), CareerRank::Star) << "he was famous once";
    Season().worldPlace = 3;
    Season().worldPlace = 2;
    EXPECT_EQ(Tally().bestWorldPlace, 2);
    EXPECT_EQ(rank(), CareerRank::Star);
    career.history[1].continentalCup = true;
    EXPECT_EQ(rank(), CareerRank::Legend);
}

TEST_F(CareerEnd, HisPathEndsWithAtMostFourMemories) {
    EXPECT_EQ(CareerLegacy::PathLines(player, career, national, tales, Origin()).size(), 1u);
    player.originId = "street";
    career.eventFlags = {"agent_risky", "street_played_yard", "press_open", "room_defended_rookie",
                         "street_pitch_funded"};
    const auto path = CareerLegacy::PathLines(player, career, national, tales, Origin());
    ASSERT_EQ(path.size(), 5u);
    EXPECT_NE(path[1].find("Поле во дворе"), std::string::npos);
    const LifeStoryDef& story = *tales.FindStory("street_key");
    career.lifeStoryThreads.push_back({story.number, story.Parts()});
    EXPECT_EQ(CareerLegacy::PathLines(player, career, national, tales, Origin())[1],
              story.endings[0])
        << "what took him years comes before what he has done once";
    for (const auto& option :
         CareerLegacy::AfterOptions(player, career, CareerRank::Legend, tales, Origin())) {
        EXPECT_FALSE(option.line.empty()) << option.key;
        EXPECT_EQ(option.line, CareerLegacy::AfterLine(option.key, Origin()));
    }
    EXPECT_EQ(CareerLegacy::AfterLine("origin:street", Origin()), "");
}

TEST_F(CareerEnd, NobodyWhoHasLeftHimIsTheLastThatIsToldOfHim) {
    const struct {
        const char *memory, *parting;
    } kCases[] = {{"yellow_room", "wife_suitcase_hall"},
                  {"prodigy_dad_agent", "parents_sold_medals"}};
    for (const auto& [memory, parting] : kCases) {
        career.eventFlags = {memory};
        const auto told = [&] {
            return CareerLegacy::PathLines(player, career, national, tales, Origin()).back();
        };
        const std::string before = told();
        const Content& content = ShippedContent();
        EventService::ApplyChoice(*EventService::Find(content.events, parting), 0,
                                  {player, career, content.lifestyle, {}, config, random});
        EXPECT_NE(told(), before) << memory;
    }
}

TEST_F(CareerEnd, HisStoryIsTrue) {
    player.originId = "hometown";
    player.homeClubId = "eng_c1";
    career.clubId = "eng_a1";
    const auto past = [&] {
        return CareerLegacy::PathLines(player, career, national, tales, Origin())[0];
    };
    const auto after = [&] {
        std::string keys;
        for (const auto& option :
             CareerLegacy::AfterOptions(player, career, CareerRank::Professional, tales, Origin()))
            keys += option.key + " ";
        return keys;
    };
    EXPECT_NE(past().find("так и не довелось"), std::string::npos);
    EXPECT_EQ(after(), "life ") << "nobody knows him at home";
    for (int season = 0; season < 6; ++season)
        Season("eng_c1");
    career.clubId = "eng_c1";
    EXPECT_EQ(past().find("так и не довелось"), std::string::npos);
    EXPECT_EQ(after(), "coach:player origin:hometown:plain ") << "he never wore the armband";
    career.captain = true;
    EXPECT_EQ(after(), "coach origin:hometown:plain ");
}

// ---- Those who follow ----

TEST_F(CareerEnd, ASonFollowsOrAPupil) {
    HallEntry father;
    father.firstName = "Jan";
    father.lastName = "Calden";
    father.countryId = "eng";
    father.rank = static_cast<int>(CareerRank::Star);
    father.finishedUnixTime = 99;
    father.goals = 10;
    auto heirs = HeirService::Candidates(father, world, random);
    ASSERT_EQ(heirs.size(), 1u);
    EXPECT_TRUE(heirs[0].pupil);
    father.children = {"Leo", ""};
    heirs = HeirService::Candidates(father, world, random);
    ASSERT_EQ(heirs.size(), 1u);
    EXPECT_EQ(heirs[0].lastName, "Calden");
    father.children = {"José"};
    heirs = HeirService::Candidates(father, world, random);
    ASSERT_EQ(heirs.size(), 1u);
    EXPECT_EQ(heirs[0].firstName, "Jose") << "creation takes plain letters";
    HallEntry nobodys = father;
    nobodys.challengeId = "scorer";
    EXPECT_FALSE(HeirService::Available(nobodys, world));
    nobodys = father;
    nobodys.countryId = "atlantis";
    EXPECT_TRUE(HeirService::Candidates(nobodys, world, random).empty());

    player.relations.faces = {{RelationRole::Father, "Nikita"}, {RelationRole::Mother, "Ana"}};
    heirs[0].father.mother = "Rosa";
    HeirService::ApplyStart(career, player, heirs[0]);
    EXPECT_EQ(player.relations.faces[0].name, "Jan");
    EXPECT_EQ(player.relations.faces[1].name, "Rosa");
    EXPECT_EQ(player.reputation, 20);
    EXPECT_NE(HeirService::IntroLine(career.father).find("Jan Calden, звезда"), std::string::npos);
    EXPECT_TRUE(HeirService::PassedLines(career.father, 10, {}).empty());
    EXPECT_EQ(HeirService::PassedLines(career.father, 11, {}).size(), 1u);
    EXPECT_TRUE(HeirService::PassedLines(career.father, 12, {}).empty()) << "told once";
    career.father.rank = static_cast<int>(CareerRank::Unfulfilled);
    EXPECT_EQ(HeirService::IntroLine(career.father).find(", не сложилось"), std::string::npos);
}

TEST_F(CareerEnd, ARecordIsToldWhenItFalls) {
    HallEntry old;
    old.firstName = "Jan";
    old.goals = 100;
    old.capDebutAge = 19;
    HallEntry younger = old;
    younger.firstName = "Leo";
    younger.finishedUnixTime = 1;
    const std::vector<HallEntry> hall{younger, old};
    ASSERT_EQ(PersonalRecords::Best(hall).size(), 2u);
    EXPECT_EQ(PersonalRecords::Best(hall)[0].holder, "Jan") << "who was first keeps it";
    const auto told = [&] {
        return PersonalRecords::NewRecordLines(hall, career, {player, career, national}).size();
    };
    player.totals.goals = 100;
    EXPECT_EQ(told(), 0u) << "no cap yet is no early one";
    player.totals.goals = 101;
    national.firstCapAge = 18;
    EXPECT_EQ(told(), 2u);
    EXPECT_EQ(told(), 0u);
    EXPECT_EQ(PersonalRecords::SetLines(hall, {player, career, national}),
              (std::vector<std::string>{"Голы за карьеру: 101 (было 100 — Jan).",
                                        "Самый ранний дебют в сборной: в 18 (было в 19 — Jan)."}))
        << "told or not, he leaves them behind him";
}

TEST_F(CareerEnd, ClubsThatHeLeftInMidSeasonAreAmongHis) {
    career.clubId = "last";
    career.history.clear();
    SeasonRecord& season = career.history.emplace_back();
    season.clubsBefore = {"first", "second"};
    season.clubId = "next";
    season.trophies = {{.clubId = "next"}};
    EXPECT_EQ(CareerLegacy::Clubs(career),
              (std::vector<std::string>{"first", "second", "next", "last"}));
    EXPECT_EQ(Value(AchievementMetric::ClubsPlayed), 4);
}

TEST_F(CareerEnd, HisShirtHangsInTheColoursOfHisLongestClub) {
    const std::pair<std::vector<const char*>, const char*> kRoads[] = {
        {{"a", "b", "b", "a"}, "a"},  // got there last
        {{"a", "b"}, "b"},
        {{"a", "a", "", "b"}, "a"},
        {{}, "last"}};
    for (const auto& [clubs, main] : kRoads) {
        career.clubId = "last";
        career.history.clear();
        for (const char* club : clubs) {
            career.history.emplace_back().clubId = club;
            career.history.back().place = 1;
        }
        EXPECT_EQ(CareerLegacy::MainClub(career), main) << clubs.size();
    }
}

TEST_F(CareerEnd, ASeasonThatHeLeftOutweighsNoWholeOne) {
    career.history.clear();
    for (const char* club : {"a", "b"})
        career.history.emplace_back().clubId = club;
    career.history[0].place = 5;
    EXPECT_EQ(CareerLegacy::MainClub(career), "a");
    career.history[1].place = 7;
    EXPECT_EQ(CareerLegacy::MainClub(career), "b");
}
