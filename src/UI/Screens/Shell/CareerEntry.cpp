#include "UI/Screens/Shell/CareerEntry.h"

#include "Core/L.h"
#include "Core/ServiceLocator.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Shell/LiveCareer.h"

using namespace Parts;

void CareerEntry::Fill(Element& page) {
    Label(page, Type::Title, L::T("Твоя история продолжается"));
    Label(page, Type::Body, L::T("Открываем карьеру…"));
    page.After(0, [this] { Open(); });
}

void CareerEntry::Open() {
    auto& live = ServiceLocator::Get<LiveCareer>();
    if (!live.Continue(slot)) live.ShowMenu();
}
