#include "UI/Kit/BackKey.h"

#include "Platform/Toolkit/Toolkit.h"

bool BackKey::Consume() {
    Element* focused = Toolkit::Focused();
    if (!focused || focused->kind != ElementKind::TextField) return true;
    focused->Blur();
    return false;
}
