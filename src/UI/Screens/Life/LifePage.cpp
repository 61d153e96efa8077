#include "UI/Screens/Life/LifePage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void LifePage::Fill(Element& page) {
    PageHead(page, L::T("Жизнь"));
}
