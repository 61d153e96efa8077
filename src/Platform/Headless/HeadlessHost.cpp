#include "Platform/Headless/HeadlessHost.h"

#include <algorithm>
#include <cstdlib>

#include "Platform/Text.h"

HeadlessHost& HeadlessHost::Instance() {
    static HeadlessHost& host = *new HeadlessHost;
    return host;
}

// ---- What a player does ----

bool HeadlessHost::Click(Element& element) {
    if (!element.IsShown() || Toolkit::IgnoresPointer(element)) return false;
    const Ref<> held = element.Hold();
    Press(element);
    Release(element);
    if (!element.IsEnabledWithParents()) return false;
    Toolkit::Dispatch({EventKind::Click, &element});
    Toolkit::Flush();
    return true;
}

bool HeadlessHost::Click(std::string_view name) {
    Element* element = Toolkit::Root().Find(name);
    return element && Click(*element);
}

static void Touch(EventKind kind, Element& element, Point point, int pointerId) {
    Event event{kind, &element};
    event.screenPoint = point;
    event.pointerId = pointerId;
    Toolkit::Dispatch(event);
}

void HeadlessHost::Press(Element& element, Point point, int pointerId) {
    Touch(EventKind::PointerDown, element, point, pointerId);
}
void HeadlessHost::Move(Element& element, Point point, int pointerId) {
    Touch(EventKind::PointerMove, element, point, pointerId);
}
void HeadlessHost::Release(Element& element, Point point, int pointerId) {
    Touch(EventKind::PointerUp, element, point, pointerId);
}

void HeadlessHost::Type(TextField& field, std::string_view text) {
    const std::string cut = field.MaxLength() > 0
                                ? Text::First(text, static_cast<size_t>(field.MaxLength()))
                                : std::string(text);
    Focus(field, true);
    Toolkit::Typed(field, cut);
    Toolkit::Dispatch({EventKind::Committed, &field});
    Focus(field, false);
}

void HeadlessHost::Wait(double seconds) {
    constexpr double kFrame = 1.0 / 60;
    const double end = Toolkit::Now() + seconds;
    while (Toolkit::Now() < end)
        Toolkit::Frame(std::min(end, Toolkit::Now() + kFrame));
}

// ---- What the screen would answer ----

void HeadlessHost::SetSize(Element& element, Size size, Point corner) {
    places[Toolkit::IdOf(element)] = {corner.x, corner.y, size.width, size.height};
    if (element.Paints()) element.Repaint();
    Toolkit::Resized(element, size);
}

void HeadlessHost::Flush(const std::vector<Ref<>>& changed) {
    for (const Ref<>& element : changed) {
        const Toolkit::Changes changes = Toolkit::TakeChanges(*element);
        if (changes.value && element->kind == ElementKind::Scroll)
            Toolkit::Dispatch({EventKind::Scrolled, element.get()});
        if (!changes.paint || !element->Paints()) continue;
        const Size still = element->StillPicture().size;
        const Size size = still.IsEmpty() ? ContentRect(*element).size() : still;
        if (size.IsEmpty()) continue;
        lastPaint.Clear();
        element->PaintNow(lastPaint, size);
        ++paints;
    }
}

void HeadlessHost::Forget(uint32_t elementId) {
    places.erase(elementId);
}

static float Pixels(std::string_view value, float whole) {
    float number = 0;
    const size_t end = std::min(value.find_first_not_of("0123456789.-"), value.size());
    number = std::strtof(std::string(value.substr(0, end)).c_str(), nullptr);
    return value.ends_with('%') ? whole * number / 100 : number;
}

Rect HeadlessHost::ContentRect(const Element& element) {
    const auto known = places.find(Toolkit::IdOf(element));
    if (known != places.end()) return {0, 0, known->second.width, known->second.height};
    constexpr Rect kPhone{0, 0, 390, 844};
    const Rect around = element.Parent() ? ContentRect(*element.Parent()) : kPhone;
    const auto inlineSize = [&](Style style, float whole) {
        return element.Inline(style).empty() ? whole : Pixels(element.Inline(style), whole);
    };
    return {0, 0, inlineSize(Style::Width, around.width), inlineSize(Style::Height, around.height)};
}

Rect HeadlessHost::ScreenRect(const Element& element) {
    const auto known = places.find(Toolkit::IdOf(element));
    return known != places.end() ? known->second : ContentRect(element);
}

bool HeadlessHost::IsVisible(const Element& element) {
    return element.Inline(Style::Visibility) != "hidden";
}

bool HeadlessHost::CustomColour(const Element&, std::string_view, Rgba&) {
    return false;
}

void HeadlessHost::ScrollIntoView(const Element&) {
    ++scrolls;
}

void HeadlessHost::Focus(Element& element, bool on) {
    if (on || Toolkit::Focused() == &element) Toolkit::SetFocused(on ? &element : nullptr);
}

void HeadlessHost::CapturePointer(Element&, int, bool) {}
