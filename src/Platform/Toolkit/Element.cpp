#include "Platform/Toolkit/Element.h"

#include <algorithm>
#include <utility>

#include "Platform/Toolkit/ToolkitState.h"

Element::Element(ElementKind kind, std::string_view classes) : kind(kind), classes(classes) {}

Element::~Element() {
    for (const Ref<>& child : children)
        child->parent = nullptr;
    Toolkit::State& state = Toolkit::Now_();
    if (hostId == 0) return;
    state.known.erase(hostId);
    if (state.focused == this) state.focused = nullptr;
    if (state.host) state.host->Forget(hostId);
}

// ---- Tree ----

Element& Element::Insert(size_t index, Ref<> child) {
    Element& moved = *child;
    if (moved.parent == this) {
        const auto old = static_cast<size_t>(IndexOf(&moved));
        if (old == index || (old + 1 == index && index == children.size())) return moved;
        children.erase(children.begin() + static_cast<std::ptrdiff_t>(old));
        if (old < index) --index;
    } else {
        moved.Remove();
        moved.parent = this;
    }
    index = std::min(index, children.size());
    children.insert(children.begin() + static_cast<std::ptrdiff_t>(index), std::move(child));
    Changed(kChildren);
    SetAttached({&children[index], 1}, attached && !keepsOut);
    return moved;
}

void Element::InsertAfter(Element& sibling, Ref<> child) {
    Insert(static_cast<size_t>(IndexOf(&sibling) + 1), std::move(child));
}

void Element::Remove() {
    if (!parent) return;
    const Ref<> self = shared_from_this();  // the parent may have been the last to hold it
    parent->Changed(kChildren);
    std::erase(parent->children, self);
    parent = nullptr;
    SetAttached({&self, 1}, false);
}

void Element::Clear() {
    if (children.empty()) return;
    const std::vector<Ref<>> removed = std::move(children);
    children.clear();
    Changed(kChildren);
    for (const Ref<>& child : removed)
        child->parent = nullptr;
    SetAttached(removed, false);
}

void Element::LetChildrenIn() {
    if (!std::exchange(keepsOut, false)) return;
    Changed(kChildren);
    SetAttached(std::vector(children), attached);
}

Element& Element::NewLabel(std::string_view names, std::string_view words) {
    Element& label = New<Element>(ElementKind::Label, names);
    if (!words.empty()) label.SetText(words);
    return label;
}
Element& Element::NewButton(std::string_view names, std::string_view words) {
    Element& button = New<Element>(ElementKind::Button, names);
    if (!words.empty()) button.SetText(words);
    return button;
}

int Element::IndexOf(const Element* child) const {
    for (size_t i = 0; i < children.size(); ++i)
        if (children[i].get() == child) return static_cast<int>(i);
    return -1;
}

bool Element::Contains(const Element* other) const {
    while (other && other != this)
        other = other->parent;
    return other != nullptr;
}

template <class Test>
static Element* FindBelow(const Element& element, Test test) {
    for (const Ref<>& child : element.Children()) {
        if (test(*child)) return child.get();
        if (Element* below = FindBelow(*child, test)) return below;
    }
    return nullptr;
}

Element* Element::Find(std::string_view wanted) {
    return FindBelow(*this, [&](const Element& element) { return element.name == wanted; });
}
Element* Element::FindClass(std::string_view className) {
    return FindBelow(*this, [&](const Element& element) { return element.HasClass(className); });
}
std::vector<Element*> Element::FindAllClass(std::string_view className) {
    std::vector<Element*> found;
    FindBelow(*this, [&](Element& element) {
        if (element.HasClass(className)) found.push_back(&element);
        return false;
    });
    return found;
}

void Element::MarkAttached(bool on, std::vector<Ref<>>& listeners) {
    if (attached == on) return;
    attached = on;
    if (on) {
        changes = 0;
        Changed(kAll);
        for (InlineStyle& style : styles)
            style.fresh = true;
        AwaitTimers();
    }
    for (const Ref<>& child : children)
        child->MarkAttached(on && !keepsOut, listeners);
    if (Listens(on ? EventKind::Attached : EventKind::Detached)) listeners.push_back(Hold());
}

void Element::SetAttached(std::span<const Ref<>> elements, bool on) {
    // All are marked before anybody is told: handlers ask for sizes and move things.
    std::vector<Ref<>> listeners;
    for (const Ref<>& element : elements)
        element->MarkAttached(on, listeners);
    const Element* focused = Toolkit::Focused();
    if (focused && !focused->attached) Toolkit::SetFocused(nullptr);
    for (const Ref<>& listener : listeners) {
        Event event{on ? EventKind::Attached : EventKind::Detached, listener.get()};
        if (listener->attached == on) listener->Call(event, false);
    }
}

bool Element::IsShown() const {
    if (!attached) return false;
    for (const Element* element = this; element; element = element->parent)
        if (element->HasClass("hidden") || element->Inline(Style::Display) == "none") return false;
    return true;
}

void Element::Changed(uint16_t what) {
    if (!attached) return;
    if (changes == 0) Toolkit::Now_().changed.push_back(weak_from_this());
    changes |= what;
}

// ---- Looks ----

static size_t FindName(std::string_view names, std::string_view name) {
    for (size_t at = names.find(name); at != names.npos; at = names.find(name, at + 1)) {
        const bool starts = at == 0 || names[at - 1] == ' ';
        const size_t end = at + name.size();
        if (starts && (end == names.size() || names[end] == ' ')) return at;
    }
    return names.npos;
}

bool Element::HasClass(std::string_view className) const {
    return !className.empty() && FindName(classes, className) != classes.npos;
}

void Element::AddClass(std::string_view className) {
    if (className.empty() || HasClass(className)) return;
    if (!classes.empty()) classes += ' ';
    classes += className;
    Changed(kClasses);
}

void Element::RemoveClass(std::string_view className) {
    const size_t at = className.empty() ? classes.npos : FindName(classes, className);
    if (at == classes.npos) return;
    classes.erase(at == 0 ? 0 : at - 1, className.size() + 1);
    Changed(kClasses);
}

void Element::ToggleClass(std::string_view className, bool on) {
    on ? AddClass(className) : RemoveClass(className);
}

void Element::SetClasses(std::string_view names) {
    if (classes == names) return;
    classes = names;
    Changed(kClasses);
}

void Element::Set(Style style, std::string_view value) {
    const auto known = std::find_if(styles.begin(), styles.end(),
                                    [&](const InlineStyle& entry) { return entry.style == style; });
    if (known == styles.end()) {
        if (value.empty()) return;
        styles.push_back({style, std::string(value)});
    } else {
        if (known->value == value) return;
        known->value = value;
        known->fresh = true;
    }
    Changed(kStyles);
}

void Element::Unset(Style style) {
    Set(style, {});
}
void Element::Set(Sides sides, std::string_view value) {
    for (int side = 0; side < 4; ++side)
        Set(static_cast<Style>(static_cast<int>(sides) + side), value);
}

std::string_view Element::Inline(Style style) const {
    for (const InlineStyle& entry : styles)
        if (entry.style == style) return entry.value;
    return {};
}

void Element::SetText(std::string_view words) {
    if (!children.empty() && children[0]->kind == ElementKind::Run) Clear();
    if (text == words) return;
    text = words;
    Changed(kText);
    const auto& languageOf = Toolkit::Now_().languageOf;
    if (!languageOf) return;
    const std::string_view own = languageOf(text);
    if (own != (speech ? speech->language : "")) SetLanguage(own);
}

void Element::SetRuns(const std::vector<TextRun>& runs) {
    SetText({});
    Clear();
    for (const TextRun& run : runs) {
        Element& part = New<Element>(ElementKind::Run);
        part.SetText(run.text);
        part.Set(Style::Color, run.colour);
    }
}

std::string Element::WholeText() const {
    std::string whole = text;
    for (const Ref<>& child : children)
        whole += child->WholeText();
    return whole;
}

Element::Speech& Element::ChangeSpeech() {
    if (!speech) speech = std::make_unique<Speech>();
    Changed(kAttributes);
    return *speech;
}
void Element::SetRole(std::string_view role) {
    if (!speech || speech->role != role) ChangeSpeech().role = role;
}
void Element::SetSpokenName(std::string_view spoken) {
    if (!speech || speech->name != spoken) ChangeSpeech().name = spoken;
}
void Element::SetLanguage(std::string_view code) {
    if (!speech || speech->language != code) ChangeSpeech().language = code;
}
void Element::SetChosen(bool chosen) {
    if (!speech || speech->chosen != chosen) ChangeSpeech().chosen = chosen;
}

void Element::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    Changed(kAttributes);
}
bool Element::IsEnabledWithParents() const {
    return enabled && (!parent || parent->IsEnabledWithParents());
}

void Element::IgnorePointer(bool ignores) {
    if (ignoresPointer == ignores) return;
    ignoresPointer = ignores;
    Changed(kAttributes);
}

void Element::Focus() {
    if (!attached) return;
    Toolkit::Flush();
    Toolkit::Now_().host->Focus(*this, true);
}
void Element::Blur() {
    if (HasFocus()) Toolkit::Now_().host->Focus(*this, false);
}
bool Element::HasFocus() const {
    return Toolkit::Now_().focused == this;
}

void Element::CapturePointer(int pointerId) {
    if (!attached) return;
    Toolkit::Now_().captured[pointerId] = weak_from_this();
    Toolkit::Now_().host->CapturePointer(*this, pointerId, true);
}
void Element::ReleasePointer(int pointerId) {
    if (!HasPointer(pointerId)) return;
    Toolkit::Now_().captured.erase(pointerId);
    if (attached) Toolkit::Now_().host->CapturePointer(*this, pointerId, false);
}
bool Element::HasPointer(int pointerId) const {
    const auto& captured = Toolkit::Now_().captured;
    const auto entry = captured.find(pointerId);
    return entry != captured.end() && entry->second.lock().get() == this;
}

// ---- Events ----

int Element::On(EventKind event, Handler handler, bool capture) {
    const int id = Toolkit::Now_().NextNumber();
    handlers.push_back({id, event, capture, std::move(handler)});
    Changed(kAttributes);
    return id;
}
void Element::Off(int handler) {
    std::erase_if(handlers, [&](const HandlerEntry& entry) { return entry.id == handler; });
    Changed(kAttributes);
}
void Element::OnClick(std::function<void()> action) {
    On(EventKind::Click, [action = std::move(action)](Event&) { action(); });
}
bool Element::Listens(EventKind event) const {
    return std::any_of(handlers.begin(), handlers.end(),
                       [&](const HandlerEntry& entry) { return entry.kind == event; });
}

void Element::Call(Event& event, bool capture) {
    event.current = this;
    const std::vector<HandlerEntry> called = handlers;  // one may go while it is called
    for (const HandlerEntry& entry : called)
        if (entry.kind == event.kind && entry.capture == capture) entry.handler(event);
}

Point Event::PointIn(const Element& element) const {
    const Rect rect = element.ScreenRect();
    return {screenPoint.x - rect.x, screenPoint.y - rect.y};
}

// ---- Time ----

TimerRef Element::StartTimer(int milliseconds, bool repeats, std::function<void()> action) {
    const double seconds = std::max(1, milliseconds) / 1000.0;  // never in the frame that asks
    timers.push_back(std::make_shared<TimerRef::Timer>(TimerRef::Timer{
        Toolkit::Now() + seconds, repeats ? seconds : 0, false, std::move(action)}));
    AwaitTimers();
    return TimerRef(timers.back());
}
TimerRef Element::After(int milliseconds, std::function<void()> action) {
    return StartTimer(milliseconds, false, std::move(action));
}
TimerRef Element::Every(int milliseconds, std::function<void()> action) {
    return StartTimer(milliseconds, true, std::move(action));
}

void Element::AwaitTimers() {
    if (awaitsTimers || !attached || timers.empty()) return;
    awaitsTimers = true;
    Toolkit::Now_().timed.push_back(weak_from_this());
}

void Element::RunTimers(double now) {
    awaitsTimers = false;
    const auto started = timers;  // those that are started meanwhile wait for the next frame
    for (const auto& timer : started) {
        if (!timer->action || timer->paused || timer->due > now || !attached) continue;
        const std::function<void()> action = timer->action;  // it may end itself
        if (timer->period > 0) {
            timer->due += timer->period;
            if (timer->due <= now) timer->due = now + timer->period;  // nothing is made up for
        } else
            timer->action = nullptr;
        action();
    }
    std::erase_if(timers, [](const auto& timer) { return !timer->action; });
    AwaitTimers();
}

void TimerRef::Cancel() {
    if (const auto held = timer.lock()) held->action = nullptr;
}
void TimerRef::Pause() {
    if (const auto held = timer.lock()) held->paused = true;
}
void TimerRef::Resume() {
    const auto held = timer.lock();
    if (!held || !held->paused) return;
    held->paused = false;
    held->due = Toolkit::Now() + held->period;
}
bool TimerRef::IsActive() const {
    const auto held = timer.lock();
    return held && held->action && !held->paused;
}

// ---- What stands on the screen ----

Rect Element::ContentRect() const {
    if (!attached) return {};
    Toolkit::Flush();
    return Toolkit::Now_().host->ContentRect(*this);
}
Rect Element::ScreenRect() const {
    if (!attached) return {};
    Toolkit::Flush();
    return Toolkit::Now_().host->ScreenRect(*this);
}
bool Element::IsVisible() const {
    if (!attached) return true;
    Toolkit::Flush();
    return Toolkit::Now_().host->IsVisible(*this);
}
Rgba Element::CustomColour(std::string_view property, const Rgba& otherwise) const {
    Toolkit::State& state = Toolkit::Now_();
    state.wantsColour = true;
    if (!attached || state.outlines) return otherwise;
    Toolkit::Flush();
    Rgba colour = otherwise;
    return state.host->CustomColour(*this, property, colour) ? colour : otherwise;
}

// ---- Painting ----

void Element::OnPaint(std::function<void(Painter&, Size)> action) {
    paint = std::move(action);
    Changed(kPaint | kAttributes);  // from now on its size matters
}
void Element::Repaint() {
    Changed(kPaint);
}
void Element::RepaintBelow() {
    if (Paints()) Repaint();
    for (const Ref<>& child : children)
        child->RepaintBelow();
}
void Element::PaintNow(Painter& painter, Size size) {
    if (size.IsEmpty()) return;
    Paint(painter, size);
    if (paint) paint(painter, size);
}
std::string Element::WriteStill(Size size) {
    Painter painter;
    PaintNow(painter, size);
    return painter.ToSvg(size);
}
