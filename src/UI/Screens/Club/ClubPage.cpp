#include "UI/Screens/Club/ClubPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void ClubPage::Fill(Element& page) {
    PageHead(page, L::T("Клуб"));
}
