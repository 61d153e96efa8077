#include "UI/Screens/Deals/OffersPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void OffersPage::Fill(Element& page) {
    PageHead(page, L::T("Предложения"), {.back = [this] { Close(); }});
}
