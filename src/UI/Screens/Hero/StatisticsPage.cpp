#include "UI/Screens/Hero/StatisticsPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void StatisticsPage::Fill(Element& page) {
    PageHead(page, L::T("Статистика"), {.back = [this] { Close(); }});
    statistics.Fill(Body(page), Desk(*this));
}
