#include "Platform/Toolkit/Controls.h"

#include <algorithm>

#include "Platform/Text.h"
#include "Platform/Toolkit/ToolkitState.h"

// ---- Scroll views ----

ScrollView::ScrollView(std::string_view classes, bool horizontal)
    : Element(ElementKind::Scroll, classes), horizontal(horizontal) {
    AddClass(horizontal ? "scroll-view--across" : "scroll-view");
}

void ScrollView::ScrollTo(Point to) {
    offset = {std::max(0.0f, to.x), std::max(0.0f, to.y)};
    Changed(kValue);
}

void ScrollView::ScrollTo(const Element& element) {
    if (!element.IsAttached()) return;
    Toolkit::Flush();
    Toolkit::Now_().host->ScrollIntoView(element);
}

void ScrollView::ScrollToTop(const Element& element, float below) {
    ScrollTo({0, offset.y + element.ScreenRect().y - ScreenRect().y - below});
}

// ---- Text fields ----

TextField::TextField(std::string_view classes) : Element(ElementKind::TextField, classes) {
    AddClass("text-field");
}

void TextField::SetValueWithoutNotify(std::string_view text) {
    const std::string cut =
        maxLength > 0 ? Text::First(text, static_cast<size_t>(maxLength)) : std::string(text);
    if (value == cut) return;
    value = cut;
    Changed(kValue);
}
void TextField::SetValue(std::string_view text) {
    const std::string before = value;
    SetValueWithoutNotify(text);
    if (value != before) Toolkit::Dispatch({EventKind::Changed, this});
}
void TextField::SetPlaceholder(std::string_view text) {
    placeholder = text;
    Changed(kAttributes);
}
void TextField::SetKeyboard(Keyboard kind) {
    keyboard = kind;
    Changed(kAttributes);
}
void TextField::SetMaxLength(int characters) {
    maxLength = characters;
    Changed(kAttributes);
}

// ---- Sliders ----

Slider::Slider(std::string_view classes, float least, float most, float step)
    : Element(ElementKind::Slider, classes), least(least), most(most), step(step), value(least) {
    AddClass("slider");
}

void Slider::SetValueWithoutNotify(float to) {
    const float inside = std::clamp(to, least, most);
    if (value == inside) return;
    value = inside;
    Changed(kValue);
}

// ---- Foldouts ----

// At the end of a list it would open unseen.
static void BringIntoView(const Foldout& fold) {
    for (Element* up = fold.Parent(); up; up = up->Parent())
        if (auto* view = dynamic_cast<ScrollView*>(up)) return view->ScrollTo(fold);
}

Foldout::Foldout(std::string_view classes, std::string_view title)
    : Element(ElementKind::Plain, classes),
      header(&NewButton("foldout__header", title)),
      content(&New("foldout__content hidden")) {
    AddClass("foldout");
    content->KeepChildrenOut();
    header->SetRole("button");
    header->SetChosen(false);
    header->OnClick([this] {
        SetOpen(!open);
        if (open) BringIntoView(*this);
    });
}

void Foldout::SetOpen(bool on) {
    if (open == on) return;
    open = on;
    if (on) content->LetChildrenIn();
    ToggleClass("foldout--open", on);
    content->ToggleClass("hidden", !on);
    header->SetChosen(on);
    if (toggled) toggled(on);
}
void Foldout::KeepIn(bool& isOpen) {
    SetOpen(isOpen);
    OnToggle([&isOpen](bool now) { isOpen = now; });
}
void Foldout::GoOnFrom(const Foldout& before) {
    if (!toggled && header->WholeText() == before.header->WholeText()) SetOpen(before.open);
}
