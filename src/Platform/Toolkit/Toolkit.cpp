#include "Platform/Toolkit/Toolkit.h"

#include <utility>

#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/ToolkitState.h"

Toolkit::State& Toolkit::Now_() {
    // Elements may outlive everything else when the game ends.
    static State& state = *new State;
    if (!state.host) state.host = &HeadlessHost::Instance();
    return state;
}

Element& Toolkit::Root() {
    State& state = Now_();
    if (!state.root) {
        state.root = std::make_shared<Element>(ElementKind::Plain, "root");
        state.root->name = "root";
        IdOf(*state.root);  // the first: pages know it by that
        Element::SetAttached({&state.root, 1}, true);
    }
    return *state.root;
}

void Toolkit::UseHost(Host* host) {
    Now_().host = host;
}
void Toolkit::TellLanguages(std::function<std::string_view(std::string_view text)> languageOf) {
    Now_().languageOf = std::move(languageOf);
}
double Toolkit::Now() {
    return Now_().now;
}
double Toolkit::LastEvent() {
    return Now_().lastEvent;
}

void Toolkit::Frame(double secondsSinceStart) {
    State& state = Now_();
    state.now = secondsSinceStart;
    Flush();
    for (const WeakRef<>& held : std::exchange(state.timed, {}))
        if (const Ref<> element = held.lock()) element->RunTimers(secondsSinceStart);
    Flush();
}

void Toolkit::Flush() {
    State& state = Now_();
    if (state.flushing || state.changed.empty()) return;
    state.flushing = true;
    std::vector<Ref<>> changed;
    for (const WeakRef<>& held : std::exchange(state.changed, {}))
        if (Ref<> element = held.lock(); element && element->IsAttached())
            changed.push_back(std::move(element));
    state.host->Flush(changed);
    state.flushing = false;
    for (const auto& [target, event] : std::exchange(state.waiting, {}))
        Dispatch(event);
}

Element* Toolkit::ById(uint32_t elementId) {
    const auto found = Now_().known.find(elementId);
    return found == Now_().known.end() ? nullptr : found->second;
}

uint32_t Toolkit::IdOf(const Element& element) {
    auto& known = const_cast<Element&>(element);
    if (known.hostId == 0) {
        known.hostId = ++Now_().lastId;
        Now_().known[known.hostId] = &known;
    }
    return known.hostId;
}

Toolkit::Changes Toolkit::TakeChanges(Element& element) {
    const uint16_t what = std::exchange(element.changes, uint16_t{0});
    Changes changes{(what & Element::kText) != 0,
                    (what & Element::kClasses) != 0,
                    (what & Element::kChildren) != 0 && !element.keepsOut,
                    (what & Element::kPaint) != 0,
                    (what & Element::kAttributes) != 0,
                    (what & Element::kValue) != 0,
                    {}};
    if (what & Element::kStyles)
        for (Element::InlineStyle& style : element.styles)
            if (std::exchange(style.fresh, false)) changes.styles.push_back(style.style);
    return changes;
}

Toolkit::Outline Toolkit::OutlineOf(const Element& element) {
    State& state = Now_();
    state.outlines = true;
    state.wantsColour = false;
    Element::Still still = element.StillPicture();
    state.outlines = false;
    return {std::move(still), state.wantsColour};
}

// ---- Events ----

static bool IsDisabled(const Element* element) {
    for (; element; element = element->Parent())
        if (element->kind == ElementKind::Button && !element->IsEnabledWithParents()) return true;
    return false;
}

void Toolkit::Dispatch(Event event) {
    State& state = Now_();
    if (!event.target) return;
    state.lastEvent = state.now;
    if (state.flushing) {
        state.waiting.emplace_back(event.target->Hold(), event);
        return;
    }
    if (event.kind == EventKind::Click) {
        if (std::exchange(state.pressHidWhatItHit, false) || IsDisabled(event.target)) return;
    }
    const Ref<> target = event.target->Hold();
    Deliver(event);
    // A finger that closed a sheet by touching it must not press what was under the sheet.
    if (event.kind == EventKind::PointerDown) state.pressHidWhatItHit = !target->IsShown();
    if (event.kind == EventKind::PointerCancel) state.pressHidWhatItHit = false;
    if (event.kind == EventKind::PointerUp || event.kind == EventKind::PointerCancel)
        state.captured.erase(event.pointerId);
}

void Toolkit::Deliver(Event& event) {
    std::vector<Ref<>> path;  // from the target up; handlers may change the tree
    for (Element* element = event.target; element; element = element->parent)
        path.push_back(element->shared_from_this());
    const bool bubbles = event.kind != EventKind::PointerEnter &&
                         event.kind != EventKind::PointerLeave &&
                         event.kind != EventKind::Resized && event.kind != EventKind::Scrolled;
    for (auto element = path.rbegin(); element != path.rend() && !event.stopped; ++element)
        (*element)->Call(event, true);
    for (const Ref<>& element : path) {
        if (event.stopped) return;
        element->Call(event, false);
        if (!bubbles) return;
    }
}

// Phones in some languages write "17" as "۱۷" or "१७".
static std::string WithPlainDigits(std::string_view text) {
    constexpr char32_t kZeros[] = {U'٠', U'۰', U'०', U'০', U'๐', U'၀', U'０'};
    std::string plain;
    while (!text.empty()) {
        char32_t character = Text::TakeCharacter(text);
        for (const char32_t zero : kZeros)
            if (character >= zero && character < zero + 10) character -= zero - U'0';
        Text::Append(plain, character);
    }
    return plain;
}

void Toolkit::Typed(TextField& field, std::string_view text) {
    const std::string before = std::exchange(field.value, std::string(text));
    if (field.keyboard == Keyboard::Number) field.SetValueWithoutNotify(WithPlainDigits(text));
    if (field.value != before) Dispatch({EventKind::Changed, &field});
}
void Toolkit::Slid(Slider& slider, float value) {
    if (slider.value == value) return;
    slider.value = value;
    Dispatch({EventKind::Changed, &slider});
}
void Toolkit::Scrolled(ScrollView& view, Point offset) {
    view.offset = offset;
    Dispatch({EventKind::Scrolled, &view});
}

void Toolkit::Resized(Element& element, Size content) {
    Event event{EventKind::Resized, &element};
    event.size = content;
    Dispatch(event);
}

Element* Toolkit::Focused() {
    return Now_().focused;
}
void Toolkit::SetFocused(Element* element) {
    Element* before = std::exchange(Now_().focused, element);
    if (before == element) return;
    if (before) Dispatch({EventKind::FocusOut, before});
    if (element) Dispatch({EventKind::FocusIn, element});
}
