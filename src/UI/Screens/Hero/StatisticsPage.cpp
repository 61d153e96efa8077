#include "UI/Screens/Hero/StatisticsPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

void OpenStatistics(CareerScreen& screen, StatScope scope) {
    screen.Open<StatisticsPage>(scope);
}

void StatisticsPage::Fill(Element& page) {
    PageHead(page, L::T("Статистика"), {.back = [this] { Close(); }});
    statistics.Fill(Body(page), Desk(*this));
}
