#include "UI/Screens/Tables/TablePage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void TablePage::Fill(Element& page) {
    PageHead(page, L::T("Турнир"), {.back = [this] { Close(); }});
}
