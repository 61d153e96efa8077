// What the report of a season shows, and where it leads.
#include "Flow/SeasonEnd/Report.h"

#include "Flow/MatchDay/Playoffs.h"
#include "Flow/Start/NewLanguage.h"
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
    record.worldTitles = {{"England", "As it was called", record.clubId, 0, true},
                          {"Золотой мяч", "Ervin Dalgor", "", 3}};
    career.Open<SeasonReportPage>(record.season);
    for (const std::string& name :
         {career.career->World().ClubName(record.clubId), std::string("Ervin Dalgor")})
        EXPECT_TRUE(Shows(name)) << name;
    EXPECT_FALSE(Shows("As it was called"));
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
    playoff.played = {{.stage = "финал стыков", .opponentId = other}};
    playoff.resolved = true;
    const std::string tie = "Финал стыков, соперник — " + career.career->World().ClubName(other);
    playoff.promotedId = data.career.clubId;
    EXPECT_EQ(GameFlow::PlayoffResult(*career.career), std::pair(tie, std::string("повышение")));
    playoff.promotedId = other;
    EXPECT_EQ(GameFlow::PlayoffResult(*career.career),
              std::pair(tie, std::string("без повышения")));
}
