#include "UI/Kit/BackKey.h"

#include "Core/L.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Parts.h"

bool BackKey::Consume() {
    Element* focused = Toolkit::Focused();
    if (!focused || focused->kind != ElementKind::TextField) return true;
    focused->Blur();
    return false;
}

bool BackKey::Refuse() {
    Parts::Toast(L::T("Этот экран закрывается кнопкой на нём."));
    return true;
}
