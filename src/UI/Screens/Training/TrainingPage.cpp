#include "UI/Screens/Training/TrainingPage.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void TrainingPage::Fill(Element& page) {
    PageHead(page, L::T("Тренировка"));
}
