#include "UI/Screens/Tables/CalendarPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void CalendarPage::Fill(Element& page) {
    PageHead(page, L::T("Календарь"), {.back = [this] { Close(); }});
}
