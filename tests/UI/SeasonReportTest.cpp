// What the report of a season shows, and where it leads.
#include "Flow/SeasonEnd/Report.h"

#include <functional>
#include <map>

#include "Flow/Due.h"
#include "Flow/LastSeason.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/SeasonEnd/Close.h"
#include "Flow/Start/NewLanguage.h"
#include "Season/LeagueService.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Honours/SeasonReportPage.h"

namespace {

class SeasonReportTest : public ScreenTest {
protected:
    SeasonRecord& EndSeason() {
        SeasonRecord& record = data.career.history.emplace_back();
        record.season = data.career.season;
        record.clubId = data.career.clubId;
        record.leagueId = data.world.divisions.front().leagueId;
        record.place = 1;
        record.champion = record.goldenBoot = true;
        record.matches = 30;
        record.ratingSum = 30 * 7.5f;
        SeasonReportBuilder::FillVerdict(
            GameFlow::OpenSeasonReport(*career.career, data.world.divisions.front(), record),
            record, career.career->World());
        return record;
    }
    void Award(const SeasonRecord& record, SeasonPrize prize, bool spectator = false) {
        SeasonReport::Award award;
        award.prize = prize;
        award.figure = 21;
        award.spectator = spectator;
        SeasonReportBuilder::TellAward(award, record, career.career->World());
        GameFlow::ReportDraft(*career.career).awards.push_back(award);
    }
    bool Shows(std::string_view text) { return root.WholeText().find(text) != std::string::npos; }
    void Reopen() {
        career.CloseAll();
        career.Open<SeasonReportPage>();
    }
};

}  // namespace

TEST_F(SeasonReportTest, ASeasonIsSummedUpBeforeTheNextBegins) {
    EndSeason();
    GameFlow::TellSeason(*career.career, ReportBlock::Next, "Контракт продлён");
    GameFlow::FinishSeasonReport(*career.career);
    career.Open<SeasonReportPage>();
    EXPECT_TRUE(Shows("Контракт продлён"));
    EXPECT_FALSE(Tap("Посмотреть награды"));
    EXPECT_TRUE(career.Back()) << "it is left by its button alone";
    EXPECT_TRUE(career.Top());
    screen.Click("season-continue");
    EXPECT_FALSE(GameFlow::PendingSeasonReport(*career.career));
    EXPECT_FALSE(career.Top());
}

TEST_F(SeasonReportTest, OnlyWhoStaysWithHisClubIsToldWhereItTakesHim) {
    for (const bool up : {true, false})
        for (const bool leaves : {true, false}) {
            SeasonRecord record{.matches = 30, .promoted = up, .relegated = !up};
            SeasonReport report;
            SeasonReportBuilder::FillVerdict(report, record, career.career->World(), "Другая лига",
                                             leaves);
            EXPECT_EQ(report.verdict.find("Другая лига") == std::string::npos, leaves);
        }
}

TEST_F(SeasonReportTest, ChampionsOfThePastHaveTheNamesOfToday) {
    SeasonRecord& record = EndSeason();
    record.worldTitles = {{"As its country was", "As it was called", record.clubId, 0, true},
                          {"Золотой мяч", "Ervin Dalgor", "", 3}};
    career.Open<SeasonReportPage>(record.season);
    for (const std::string& name :
         {career.career->World().ClubName(record.clubId), std::string("Ervin Dalgor")})
        EXPECT_TRUE(Shows(name)) << name;
    EXPECT_FALSE(Shows("As it was called"));
    EXPECT_FALSE(Shows("As its country was"));
}

TEST_F(SeasonReportTest, AwardsAreHandedOverOnceAndCanBeSeenAgain) {
    const SeasonRecord& record = EndSeason();
    Award(record, SeasonPrize::DivisionBoot);
    Award(record, SeasonPrize::Title);
    GameFlow::FinishSeasonReport(*career.career);
    career.Open<SeasonReportPage>();
    EXPECT_TRUE(Shows("1 ИЗ 2"));
    EXPECT_TRUE(Shows("21 гол за сезон"));
    Reopen();
    EXPECT_TRUE(Shows("1 ИЗ 2")) << "nobody had seen it";
    ASSERT_TRUE(Tap("Следующая награда"));
    EXPECT_FALSE(Tap("Сразу к итогам"));
    ASSERT_TRUE(Tap("К итогам сезона"));
    EXPECT_TRUE(Shows("Титул твой."));
    Reopen();
    EXPECT_TRUE(Shows("Титул твой."));

    career.career->state.reportLanguage = "ru";
    Localization::Set(GameLanguage::English);
    GameFlow::TellInNewLanguage(*career.career);
    Reopen();
    ASSERT_TRUE(Tap("See the awards"));
    EXPECT_TRUE(Shows("21 goals"));
    ASSERT_TRUE(Tap("Skip to the review"));
    for (const char letter : {'\xD0', '\xD1'})
        EXPECT_FALSE(Shows(std::string(1, letter))) << "something is still Russian";
}

TEST_F(SeasonReportTest, WhoeverWonNothingIsNotLedThroughACeremony) {
    SeasonRecord& record = EndSeason();
    record.seasonTeam = {{.name = "Ervin Dalgor", .positionShort = "ST"},
                         {.name = "Olle Sandelin", .goals = 2, .positionShort = "CB"}};
    GameFlow::ReportDraft(*career.career).seasonTeam = record.seasonTeam;
    Award(record, SeasonPrize::SeasonTeam, true);
    GameFlow::FinishSeasonReport(*career.career);
    career.Open<SeasonReportPage>();
    ASSERT_TRUE(Tap("Сборная сезона ›"));
    EXPECT_TRUE(Shows("В этот раз без тебя"));
    const auto selected = [&] {
        return root.FindClass("season-team-player--selected")->WholeText();
    };
    EXPECT_TRUE(selected().starts_with("E. Dalgor"));
    ASSERT_TRUE(screen.Click(*root.FindAllClass("season-team-player").back()));
    EXPECT_TRUE(selected().starts_with("O. Sandelin"));
}

TEST_F(SeasonReportTest, APastSeasonOpensFromTheHistory) {
    const int season = EndSeason().season;
    data.national.tournamentHistory.push_back({.tournamentId = "nt_world",
                                               .displayName = "Чемпионат мира",
                                               .season = season - 1,
                                               .result = "чемпион",
                                               .won = true});
    GameFlow::FinishSeasonReport(*career.career);
    GameFlow::CloseSeasonReport(*career.career);
    career.Open<SeasonReportPage>(season);
    EXPECT_TRUE(Shows("Титул твой."));
    EXPECT_TRUE(Shows("Чемпионат мира")) << "won in the summer before it";
    ASSERT_TRUE(Tap("Назад"));
    EXPECT_FALSE(career.Top());
}

TEST_F(SeasonReportTest, HisClubsOwnPlayoffIsNamed) {
    PlayoffRun& playoff = data.career.playoff;
    EXPECT_EQ(GameFlow::PlayoffResult(*career.career).first, "") << "there was none";
    const std::string other = data.world.divisions.front().clubIds.front();
    const PlayoffMatchRecord leg{
        .stage = "финал стыков", .opponentId = other, .goalsFor = 1, .goalsAgainst = 0};
    playoff.played = {leg, leg};
    playoff.resolved = true;
    const std::string tie =
        "Финал стыков 2:0, соперник — " + career.career->World().ClubName(other);
    playoff.promotedId = data.career.clubId;
    EXPECT_EQ(GameFlow::PlayoffResult(*career.career), std::pair(tie, std::string("повышение")));
    playoff.promotedId = other;
    EXPECT_EQ(GameFlow::PlayoffResult(*career.career),
              std::pair(tie, std::string("без повышения")));
}

// ---- Whether another season follows ----

namespace {

class SeasonsEnd : public SeasonReportTest {
protected:
    enum Year { Champion, Promoted, Relegated, Unplayed };

    void Play(Year year) {
        data = Sample(SampleDay::Twentieth);
        const WorldContext world = career.career->World();
        const auto& leagues = world.CountryOfClub(data.career.clubId)->divisions;
        LeagueState& division = *data.world.FindByLeagueId(leagues[year == Promoted ? 2 : 0].id);
        const auto rank = [&](size_t club, int points) {
            LeagueService::FindStanding(division, division.clubIds[club]).points = points;
        };
        rank(0, year == Relegated ? -1'000 : 1'000);
        if (year == Promoted) rank(1, 2'000);  // a title would be told first
        data.career.clubId = division.clubIds[0];
        data.career.leagueId = division.leagueId;
        data.career.reportLanguage = "ru";
        data.player.sponsors.push_back({.sponsorId = Shipped().sponsors.front().id});
        data.career.role = RolePromise::Regular;  // he has let his club down
        data.career.promise.available = data.career.promise.starts = 10;
        data.career.coachTrust = 10;
        if (year != Unplayed) return;
        data.player.seasonTotals = {};
        data.player.seasonBook = {};
    }
    std::string Other() const { return data.world.divisions.front().clubIds[5]; }
    void Lend() {
        data.career.loanParent.clubId = Other();
        data.career.loanParent.seasonsLeft = 2;
    }
    // Nothing of what it asks for is reached.
    void Challenge(const char* id, int seasons = 0) {
        data.career.challengeId = id;
        data.career.challengeStartClubId = data.career.clubId;
        data.career.history.clear();
        for (int season = data.career.season - seasons; season < data.career.season; ++season)
            data.career.history.push_back({.season = season, .clubId = data.career.clubId});
    }

    // With the awards before it.
    std::string Report(int pastSeason = 0) {
        career.CloseAll();
        career.Open<SeasonReportPage>(pastSeason);
        std::string told = root.WholeText();
        while (Tap("Следующая награда") || Tap("К итогам сезона"))
            told += root.WholeText();
        return told;
    }
    // Also when it has been told anew.
    std::string ReportTwice() {
        std::string told = Report();
        for (const GameLanguage language : {GameLanguage::English, GameLanguage::Russian}) {
            Localization::Set(language);
            GameFlow::TellInNewLanguage(*career.career);
        }
        return told + Report();
    }
};

}  // namespace

TEST_F(SeasonsEnd, WhoHasNoNextSeasonIsPromisedNone) {
    struct Case {
        const char* what;
        Year year;
        std::function<void()> comes;
        bool ends = true;
    };
    CareerState& state = data.career;
    const Case cases[] = {
        {"he plays on", Champion, [] {}, false},
        {"he plays on", Promoted, [] {}, false},
        {"he plays on", Relegated, [] {}, false},
        {"he plays on", Unplayed, [] {}, false},
        {"he wins his challenge by coming back from a loan", Promoted,
         [&] {
             Challenge("from_bottom", 9);
             Lend();
             state.challengeStartClubId = Other();
         },
         false},
        {"he is too old", Promoted, [&] { data.player.ageYears = 39; }},
        {"he is too old, and was hurt all year", Unplayed, [&] { data.player.ageYears = 39; }},
        {"his challenge ran out of years", Champion, [&] { Challenge("late_start"); }},
        {"his challenge ran out of seasons", Promoted, [&] { Challenge("from_bottom", 9); }},
        {"and he was hurt all year", Unplayed, [&] { Challenge("second_chance"); }},
        {"and he was on loan", Relegated,
         [&] {
             Challenge("second_chance");
             Lend();
         }},
        {"and his contract runs out", Relegated,
         [&] {
             Challenge("second_chance");
             state.contractSeasonsLeft = 1;
         }},
        {"he leaves the club of his challenge", Promoted,
         [&] {
             Challenge("one_club", 3);
             state.contractSeasonsLeft = 1;
             state.hasPreContract = true;
             state.preContract = {.clubId = Other(), .seasons = 2};
             state.preContract.wagePerWeek = 1'000;
         }},
    };
    std::map<std::string, int> promises;
    for (const char* text :
         {"Со следующего года", "Дальше — «", "впереди межсезонье", "В межсезонье",
          "Межсезонье: ", "Контракт: до", "Церемония Золотого мяча", "за континентальный турнир",
          "выставил тебя на трансфер"})
        promises[text] = 0;
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        Play(one.year);
        one.comes();
        GameFlow::CloseSeason(*career.career);
        EXPECT_EQ(GameFlow::CareerEnds(*career.career), one.ends);
        const std::string past = Report(state.history.back().season);
        EXPECT_EQ(past.find("впереди межсезонье"), past.npos) << "it is read years later, too";
        const std::string told = ReportTwice() + past;
        for (auto& [text, times] : promises) {
            const bool said = told.find(text) != told.npos;
            EXPECT_FALSE(one.ends && said) << text;
            times += said;
        }
    }
    for (const auto& [text, times] : promises)
        EXPECT_GT(times, 0) << text << " is said to nobody any more";
}

TEST_F(SeasonsEnd, WhoseContractRunsOutMayPlayElsewhere) {
    Play(Promoted);
    data.career.contractSeasonsLeft = 1;
    GameFlow::CloseSeason(*career.career);
    EXPECT_EQ(ReportTwice().find("Со следующего года"), std::string::npos);
}
