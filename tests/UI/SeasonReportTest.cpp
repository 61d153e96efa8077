// What the report of a season shows, and where it leads.
#include "Flow/SeasonEnd/Report.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Honours/SeasonReportPage.h"

TEST_F(ScreenTest, ASeasonIsSummedUpBeforeTheNextBegins) {
    SeasonRecord record;
    record.season = 1;
    GameFlow::OpenSeasonReport(*career.career, data.world.divisions.front(), record);
    GameFlow::TellSeason(*career.career, GameFlow::ReportBlock::Next, "Контракт продлён");
    GameFlow::FinishSeasonReport(*career.career);
    career.Open<SeasonReportPage>();
    EXPECT_NE(root.WholeText().find("Контракт продлён"), std::string::npos);
    EXPECT_TRUE(career.Back()) << "it is left by its button alone";
    EXPECT_TRUE(career.Top());
    screen.Click("season-continue");
    EXPECT_FALSE(GameFlow::PendingSeasonReport(*career.career));
    EXPECT_FALSE(career.Top());
}
