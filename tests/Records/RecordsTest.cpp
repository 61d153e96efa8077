#include <gtest/gtest.h>

#include "Platform/Json.h"
#include "Platform/Lists.h"
#include "Records/SaveData.h"

TEST(SaveData, ANewCareerIsWrittenWithItsDefaults) {
    const std::string text = WriteJson(SaveData{});
    EXPECT_TRUE(
        text.starts_with(R"({"version":120,"lastSaveUnixTime":0,"player":{"firstName":"")"));
    for (const char* part : {
             R"("ageYears":17,)",
             R"("morale":0.7,)",
             R"("conditioning":[],)",
             R"("agentHiredSeason":-1,)",
             R"("lastLeagueRole":-1,)",
             R"("lateGoal":-1,)",
             R"("personalCoach":{"id":"",)",
             R"("preContract":{"clubId":"",)",
             R"("home":-1,)",
             R"("storm":{"week":0,"matchDay":0,"reason":0,"variant":0,"answer":-1,)",
         })
        EXPECT_NE(text.find(part), text.npos) << part;
    EXPECT_EQ(text.find("null"), text.npos);

    SaveData read;
    std::vector<std::string> problems;
    ASSERT_TRUE(ReadJson(text, read, &problems));
    EXPECT_TRUE(problems.empty());
    EXPECT_TRUE(SameRecord(read, SaveData{}));
    EXPECT_FALSE(read.career.agent || read.career.marketer || read.career.personalCoach);
}

TEST(ScorerState, PacksWhatMakesHimAPerson) {
    ScorerState scorer;
    scorer.id = 1000;
    scorer.age = 25;
    scorer.ovr = 70;
    scorer.nat = "es";
    const auto packed = [&] {
        ScorerState copy = scorer;
        copy.BeforeWrite();
        return copy.lf;
    };
    EXPECT_EQ(packed(), "rs,25,70,es");
    scorer.cGoals = 12;
    EXPECT_EQ(packed(), "rs,25,70,es,12");
    scorer.trail = "a;b";
    scorer.moves = 3;
    scorer.bestFee = 36;
    scorer.bestAt = 2;
    EXPECT_EQ(packed(), "rs,25,70,es,12,,,,,,a;b,3,10,2");
    scorer.leftAssists = 4;
    EXPECT_EQ(packed(), "rs,25,70,es,12,,,,,,a;b,3,10,2,,4");

    ScorerState read;
    ASSERT_TRUE(ReadJson(WriteJson(scorer), read));
    EXPECT_TRUE(SameRecord(read, scorer));
    EXPECT_EQ(read.bestFee, 36);
    EXPECT_EQ(read.trail, "a;b");
    EXPECT_EQ(read.leftAssists, 4);
    scorer.id = 0;
    EXPECT_EQ(packed(), "");
}

TEST(ScorerState, ReadsDamagedPacksAsZero) {
    const std::pair<const char*, int> cases[] = {{"a", 10}, {"A", 10}, {"a-", 0},
                                                 {"-a", 0}, {"", 0},   {"zzzzzzzzzz,7", 0}};
    for (const auto& [text, id] : cases) {
        ScorerState scorer;
        scorer.age = 99;
        scorer.lf = text;
        scorer.AfterRead();
        EXPECT_EQ(scorer.id, id) << text;
        EXPECT_EQ(scorer.age, std::string_view(text).ends_with(",7") ? 7 : 0) << text;
    }
}

TEST(ScorerState, RemembersWhoPaidTheBestFee) {
    ScorerState scorer;
    scorer.clubId = "now";
    scorer.trail = "b;c;d";
    scorer.bestFee = 5;
    scorer.moves = 4;
    const std::pair<int, const char*> cases[] = {{0, ""},  {1, "b"}, {4, "now"},
                                                 {3, "d"}, {2, "c"}, {5, ""}};
    for (const auto& [move, club] : cases) {
        scorer.bestAt = move;
        EXPECT_EQ(scorer.BestFeeClub(), club) << move;
    }
    scorer.moves = 6;
    scorer.bestAt = 1;
    EXPECT_EQ(scorer.BestFeeClub(), "") << "longer ago than the trail reaches";
}

TEST(WindowDeal, KeepsItsFlagsInOneNumber) {
    WindowDeal deal;
    deal.day = 9;
    deal.off = deal.recordFee = true;
    deal.offReason = WindowOffReason::Kept;
    deal.retired = RetiredStar{{"Иванов", "club"}, 3};
    deal.slots.emplace_back().arrival = ScorerState{"Петров", "club"};
    const std::string text = WriteJson(deal);
    EXPECT_TRUE(text.starts_with(R"({"d":9,"w":0,"r":0,"o":0,"f":114,"sl":[{"c":"",)")) << text;
    WindowDeal read;
    ASSERT_TRUE(ReadJson(text, read));
    EXPECT_TRUE(SameRecord(read, deal));
    EXPECT_EQ(read.offReason, WindowOffReason::Kept);
    EXPECT_TRUE(read.off && read.recordFee && !read.done && !read.notable && !read.retiring);
    EXPECT_EQ(read.retired->player.name, "Иванов");
    EXPECT_EQ(read.slots[0].arrival->name, "Петров");
    EXPECT_FALSE(WindowDeal{}.retired);
}

TEST(CupTie, TellsHostAndWinner) {
    CupTie tie;
    tie.homeId = "a";
    tie.awayId = "b";
    EXPECT_EQ(tie.LegHomeId(), "a");
    EXPECT_EQ(tie.WinnerId(), "");
    tie.twoLegs = true;
    EXPECT_EQ(tie.LegHomeId(), "b");
    tie.leg = 1;
    EXPECT_EQ(tie.LegHomeId(), "a");
    tie.played = true;
    EXPECT_EQ(tie.WinnerId(), "a");
    tie.awayGoals = 1;
    EXPECT_EQ(tie.WinnerId(), "b");
    EXPECT_EQ(tie.LoserId(), "a");
}

TEST(CupState, CountsTheRoundsThatAreLeft) {
    CupState cup;
    cup.clubIds.resize(16);
    cup.round = 2;
    EXPECT_EQ(cup.RoundsLeft(), 4);
    EXPECT_EQ(cup.TotalRounds(), 6);
    cup.lateEntrants.resize(8);
    cup.lateEntryRound = 3;
    EXPECT_EQ(cup.RoundsLeft(), 5);

    CupState qualifying;
    qualifying.inQualifyingRound = true;
    qualifying.directQualified.resize(10);
    qualifying.clubIds.resize(12);
    EXPECT_EQ(qualifying.RoundsLeft(), 5);
    qualifying.finished = true;
    qualifying.winnerId = "a";
    EXPECT_EQ(qualifying.TotalRounds(), 1);
}

TEST(WorldState, FindsLeaguesAndCups) {
    WorldState world;
    world.divisions = {{"eng1", {"a", "b"}}, {"eng2", {"c"}}};
    world.cups.emplace_back().cupId = "cup";
    EXPECT_EQ(world.TierOfClub("c"), 1);
    EXPECT_EQ(world.TierOfClub("x"), -1);
    EXPECT_EQ(world.Division(1), world.FindByLeagueId("eng2"));
    EXPECT_EQ(world.Division(-1), nullptr);
    EXPECT_EQ(world.Division(2), nullptr);
    EXPECT_EQ(world.FindCup("cup"), &world.cups[0]);
    EXPECT_EQ(world.FindNationCup("cup"), nullptr);
}

TEST(WorldState, NoTwoWorldsShareASerial) {
    WorldState one;
    WorldState copy = one;
    EXPECT_NE(one.Serial(), copy.Serial());
    const uint64_t before = copy.Serial();
    copy = one;
    EXPECT_NE(copy.Serial(), before);
    const WorldState moved = std::move(copy);
    EXPECT_NE(moved.Serial(), one.Serial());
}

TEST(ClubIndex, FollowsTheListThroughEveryChange) {
    StableList<ClubForm> list{{"a", 1}, {"b", 2}};
    ClubIndex index;
    const auto form = [&](const char* id) {
        const ClubForm* found = index.Find(list, id);
        return found ? found->strengthDelta : -1;
    };
    EXPECT_EQ(form("b"), 2);
    EXPECT_EQ(form("c"), -1);
    list.push_back({"c", 3});
    EXPECT_EQ(form("c"), 3);
    list.erase(0);
    EXPECT_EQ(form("a"), -1);
    EXPECT_EQ(form("c"), 3);
    EXPECT_EQ(form("d"), -1);
    list.pop_back();
    list.push_back({"d", 4});  // as many entries as before
    EXPECT_EQ(form("d"), 4);
    list = {{"x", 7}, {"y", 8}};
    EXPECT_EQ(form("y"), 8);
    EXPECT_EQ(form("b"), -1);
}

TEST(StatBook, GrowsToAllItsLines) {
    StatBook book;
    book.lines.resize(2);
    book.lines[0].goals = 2;
    book.Of(StatScope::National).goals = 3;
    EXPECT_EQ(book.lines.size(), 4u);
    EXPECT_EQ(book.Total().Get(StatKind::Goals), 5);
    EXPECT_EQ(book.Total().Get(StatKind::CleanSheets), 0);
}

TEST(PlayerState, ARookieStartsAtForty) {
    const PlayerState rookie = PlayerState::CreateRookie("Ян", "Ли", "st", 9);
    EXPECT_EQ(rookie.attributes[19], 40);
    EXPECT_TRUE(rookie.lifeNewsSeeded);
    EXPECT_EQ(PlayerState{}.attributes[0], 0);
}

TEST(SeasonRecord, EveryAwardIsATrophyAndALeagueCupIsNone) {
    EXPECT_EQ(SeasonRecord{}.AverageRating(), 0);
    const auto none = Reflect::SplitNames(
        "changedLeague, relegated, leagueCup, superCup, continentalSuperCup, awardXpRecorded, "
        "ballonDorCeremonySeen");
    for (const Reflect::Field& field : Reflect::RecordTypeOf<SeasonRecord>().fields) {
        if (field.type->kind != Reflect::Kind::Bool) continue;
        SeasonRecord season;
        ASSERT_TRUE(ReadJson("{\"" + std::string(field.name) + "\":true}", season));
        EXPECT_EQ(season.HasTrophy(), !Contains(none, field.name))
            << field.name << ": an award is a row of kSeasonAwards";
    }
}

TEST(DemandContext, AsksForAMatchAtLeast) {
    EXPECT_EQ(DemandContext{}.PresenceCap(), 1);
    DemandContext season;
    season.seasonMatches = 30;
    EXPECT_EQ(season.PresenceCap(), 30);
    season.leagueMatchesLeft = 5;
    EXPECT_EQ(season.PresenceCap(), 5);
}

TEST(ContractTalkState, FindsTheFirstTermOfAnItem) {
    ContractTalkState talk;
    EXPECT_FALSE(talk.Started());
    talk.terms = {{TalkItem::Wage, 1}, {TalkItem::Role, 2}, {TalkItem::Role, 3}};
    EXPECT_EQ(talk.Find(TalkItem::Role)->asked, 2);
    EXPECT_EQ(talk.Find(TalkItem::Seasons), nullptr);
}
