#include "UI/Kit/Notice.h"

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/UiMotion.h"

void Notice::Show(const std::string& text) {
    if (Element* old = Toolkit::Root().FindClass("alert")) old->Remove();
    Element& notice = Toolkit::Root().NewButton("alert");
    notice.NewLabel("alert__text", text);
    notice.OnClick([&notice] { notice.Remove(); });
    UiMotion::Reveal(notice, -16);
}
