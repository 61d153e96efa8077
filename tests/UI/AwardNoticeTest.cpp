// Prizes that are handed over outside the season's report.
#include "Flow/Due.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Honours/AwardNoticePage.h"

namespace {

AwardCandidate Winner(bool hero) {
    return {.name = "Miro Calden", .goals = 6, .assists = 3, .isPlayer = hero, .rating = 8.1f};
}

}  // namespace

TEST_F(ScreenTest, EveryPrizeOfATournamentIsHandedOverOnce) {
    NationalTournamentRecord& record = data.national.tournamentHistory.emplace_back();
    record.awardsResolved = true;
    record.bestPlayer = record.topScorer = Winner(true);
    career.Open<AwardNoticePage>();
    EXPECT_NE(root.WholeText().find("Лучший игрок турнира"), std::string::npos);
    EXPECT_TRUE(career.Back()) << "it is left by its buttons alone";
    EXPECT_TRUE(Tap("Следующая награда"));
    EXPECT_NE(root.WholeText().find("Лучший бомбардир турнира"), std::string::npos);
    EXPECT_FALSE(Tap("Пропустить вручение")) << "nothing is left to skip";
    screen.Click("award-next");
    EXPECT_FALSE(career.Top());
    EXPECT_FALSE(GameFlow::PendingNationalAward(*career.career));
}

TEST_F(ScreenTest, TheGoldenBallBringsItsExperience) {
    SeasonRecord& season = data.career.history.emplace_back();
    season.season = 1;
    season.ballonDor = season.awardXpRecorded = true;
    season.ballonDorXp = 1500;
    season.ballonDorCeremonyDay = 1;
    season.ballonDorTop = {Winner(true), Winner(false)};
    season.ballonDorTop.back().name = "Ervin Dalgor";
    const int xp = data.player.xp;
    career.Open<AwardNoticePage>();
    EXPECT_NE(root.WholeText().find("500 XP"), std::string::npos) << root.WholeText();
    EXPECT_NE(root.WholeText().find("Ervin Dalgor"), std::string::npos) << "who came second";
    screen.Click("award-next");
    EXPECT_EQ(data.player.xp, xp + 1500);
    EXPECT_FALSE(GameFlow::PendingBallonDor(*career.career));
}
