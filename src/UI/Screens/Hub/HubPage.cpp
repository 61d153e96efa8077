#include "UI/Screens/Hub/HubPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void HubPage::Fill(Element& page) {
    PageHead(page, L::T("Матч"));
}
