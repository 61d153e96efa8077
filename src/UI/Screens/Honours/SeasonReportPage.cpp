#include "UI/Screens/Honours/SeasonReportPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void SeasonReportPage::Fill(Element& page) {
    PageHead(page, L::T("Итоги сезона"), {.back = [this] { Close(); }});
}
