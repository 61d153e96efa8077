#include "UI/Screens/Pages.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Report.h"
#include "UI/Screens/Honours/SeasonReportPage.h"

// Of the last season, or of a first one that ends today.
static PageEntry SeasonReview(std::string name, bool champion) {
    return {std::move(name), [champion](CareerScreen& screen) {
                Career& career = *screen.career;
                const auto& history = career.state.history;
                SeasonRecord record = history.empty() ? SeasonRecord{} : history.back();
                if (champion) record.champion = record.leaguePlayerOfSeason = record.matches > 0;
                const LeagueState& division = *GameFlow::PlayerDivision(career);
                SeasonReportBuilder::FillVerdict(
                    GameFlow::OpenSeasonReport(career, division, record), record,
                    career.World().DivisionName(division.leagueId));
                GameFlow::FinishSeasonReport(career);
                screen.Open<SeasonReportPage>();
            }};
}

PageList HonoursPages() {
    return {
        SeasonReview("season-report", false),
        SeasonReview("season-report?title", true),
    };
}
