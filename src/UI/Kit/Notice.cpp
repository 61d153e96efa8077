#include "UI/Kit/Notice.h"

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Finger.h"
#include "UI/Kit/UiMotion.h"

void Notice::Show(const std::string& text) {
    if (Element* old = Toolkit::Root().FindClass("alert")) old->Remove();
    Element& notice = Toolkit::Root().NewButton("alert leaves");
    notice.SetRole("alert");
    notice.NewLabel("alert__text", text);
    const auto away = [&notice] { notice.Remove(); };
    notice.OnClick(away);
    Finger::Dismiss(notice, {.up = true, .away = away});
    UiMotion::Enter(notice, "alert--enter");
}
