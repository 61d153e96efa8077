// After every tap a page is filled again, though little has changed. A new element that is like an
// old one takes its place on the screen, so the host gets only the differences.
#include <algorithm>
#include <utility>

#include "Platform/Toolkit/ToolkitState.h"

static std::string_view FirstClass(const Element& element) {
    const std::string_view classes = element.Classes();
    return classes.substr(0, classes.find(' '));
}

// The same thing on the screen, though its facts may be others.
static bool IsSameThing(const Element& next, const Element& before) {
    const Element::Speech *says = next.Spoken(), *said = before.Spoken();
    if (!says != !said || (says && (says->role != said->role || !says->chosen != !said->chosen)))
        return false;
    // Whoever wants to hear his size hears it only at first.
    return next.kind == before.kind && next.name == before.name &&
           !next.Listens(EventKind::Resized) && FirstClass(next) == FirstClass(before) &&
           next.Paints() == before.Paints();
}

static bool PaintsTheSame(const Element& next, const Element& before) {
    if (!next.Paints()) return true;
    const auto [still, isColoured] = Toolkit::OutlineOf(next);
    const Element::Still old = Toolkit::OutlineOf(before).still;
    return !isColoured && !still.key.empty() && still.key == old.key && still.size == old.size;
}

static bool SpeaksTheSame(const Element& next, const Element& before) {
    const Element::Speech *says = next.Spoken(), *said = before.Spoken();
    return !says || (says->name == said->name && says->language == said->language &&
                     says->chosen == said->chosen);
}

static bool HearsTheSame(const Element& next, const Element& before) {
    constexpr EventKind kHeard[] = {EventKind::Click, EventKind::PointerDown,
                                    EventKind::PointerMove, EventKind::PointerEnter,
                                    EventKind::PointerLeave};
    return std::all_of(std::begin(kHeard), std::end(kHeard), [&](EventKind event) {
        return next.Listens(event) == before.Listens(event);
    });
}

uint16_t Toolkit::DifferencesFrom(const Element& next, const Element& before) {
    const bool holdsValue = next.kind == ElementKind::TextField || next.kind == ElementKind::Slider;
    const bool paintsTheSame = PaintsTheSame(next, before);
    const std::pair<uint16_t, bool> same[] = {
        {Element::kText, next.text == before.text},
        {Element::kClasses, next.classes == before.classes},
        {Element::kPaint, paintsTheSame},
        {Element::kValue, !holdsValue},
        {Element::kAttributes, !holdsValue && paintsTheSame && next.enabled == before.enabled &&
                                   next.ignoresPointer == before.ignoresPointer &&
                                   SpeaksTheSame(next, before) && HearsTheSame(next, before)},
    };
    uint16_t differences = Element::kStyles;
    for (const auto& [what, unchanged] : same)
        if (!unchanged) differences |= what;
    return differences;
}

// Those that it no longer has are unset.
void Toolkit::TakeStyles(Element& next, const Element& before) {
    for (const Element::InlineStyle& old : before.styles) {
        const auto own = std::find_if(next.styles.begin(), next.styles.end(),
                                      [&](const auto& one) { return one.style == old.style; });
        if (own == next.styles.end())
            next.styles.push_back({old.style, {}});
        else
            own->fresh = old.fresh || own->value != old.value;
    }
}

void Toolkit::Continue(Element& next, Element& before) {
    if (auto* fold = dynamic_cast<Foldout*>(&next))
        if (const auto* old = dynamic_cast<const Foldout*>(&before)) fold->GoOnFrom(*old);
    if (!before.keepsOut) next.LetChildrenIn();
    const bool keepsChildren = ContinueChildren(next, before.children) && !before.keepsOut;
    const bool scrolls = next.kind == ElementKind::Scroll;
    if (scrolls) static_cast<ScrollView&>(next).offset = static_cast<ScrollView&>(before).offset;
    if (next.hostId != 0 || before.hostId == 0) return;  // only one of them is on the screen
    next.hostId = std::exchange(before.hostId, 0);
    Now_().known[next.hostId] = &next;
    TakeStyles(next, before);
    // What had changed last may not have been shown yet.
    next.changes = DifferencesFrom(next, before) | before.changes;
    if (!keepsChildren) next.changes |= Element::kChildren;
}

// In their order: what is new or gone between them leaves the others in their places. True when
// nothing is.
bool Toolkit::ContinueChildren(Element& next, const std::vector<Ref<>>& before) {
    auto old = before.begin();
    bool keepsAll = next.children.size() == before.size();
    for (const Ref<>& child : next.children) {
        const auto same = std::find_if(old, before.end(),
                                       [&](const Ref<>& one) { return IsSameThing(*child, *one); });
        if (same == before.end()) {
            keepsAll = false;
            continue;
        }
        Continue(*child, **same);
        keepsAll = keepsAll && same == old && (*same)->hostId == 0;
        old = same + 1;
    }
    return keepsAll;
}

void Toolkit::Renew(Element& element, const std::function<void()>& fill) {
    const std::vector<Ref<>> before = element.children;
    const Element* focused = Focused();
    const uint32_t focusedId = focused && element.Contains(focused) ? focused->hostId : 0;
    element.Clear();
    fill();
    ContinueChildren(element, before);
    Element* same = focusedId == 0 ? nullptr : ById(focusedId);
    if (same && same->attached) SetFocused(same);
}
