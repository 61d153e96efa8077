#include "UI/Screens/Hub/Milestone.h"

#include "Flow/Hero.h"
#include "Platform/Lists.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/NationScarf.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;

const ReportLine* MilestoneOf(const Career& career) {
    return FirstOf(career.state.lastReport, [](const ReportLine& line) { return line.milestone; });
}

void AddMilestone(Element& parent, CareerScreen& screen) {
    const Career& career = *screen.career;
    const ReportLine* line = MilestoneOf(career);
    const CountryDef* country = GameFlow::HomeCountry(career);
    if (!line || !country) return;
    const ClubIdentity kit = career.World().ClubCrest(country->id);
    Element& news = parent.NewButton("nation nation--news");
    news.name = "milestone";
    ClubTheme::Apply(news, kit);
    news.New("nation__stand").New<FanRows>(kit);
    news.New<NationScarf>(kit, WorldContext::CountryName(country));
    news.NewLabel("nation__news t-name", line->text + " ›");
    news.OnClick([&screen] { screen.Open<TablePage>(NationalView::Matches); });
}
