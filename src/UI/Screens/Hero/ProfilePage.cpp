#include "UI/Screens/Hero/ProfilePage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void ProfilePage::Fill(Element& page) {
    PageHead(page, L::T("Профиль"));
}
