#include "UI/Screens/Club/TrustPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void TrustPage::Fill(Element& page) {
    PageHead(page, L::T("Доверие"), {.back = [this] { Close(); }});
}
