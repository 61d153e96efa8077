// The tree that screens are made of. It lives here; a host shows it (Toolkit.h). The same tree is
// clicked, typed into and read by tests without a screen.
//
//     Element& row = list.New("row");                       // a child with the class "row"
//     row.NewLabel("row__name", ctx.ClubName(clubId));
//     row.OnClick([this, clubId] { ShowClub(clubId); });
//     bar.Set(Style::Width, Percent(share * 100));
//
// An element that was taken out lives for as long as somebody holds a Ref to it. Texts are texts:
// nothing in them is ever read as markup.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "Platform/Toolkit/Geometry.h"
#include "Platform/Toolkit/Painter.h"
#include "Platform/Toolkit/Style.h"

class Element;
template <class T = Element>
using Ref = std::shared_ptr<T>;
template <class T = Element>
using WeakRef = std::weak_ptr<T>;

enum class ElementKind : uint8_t { Plain, Label, Button, Run, Scroll, Slider, TextField };

enum class EventKind : uint8_t {
    Click,
    PointerDown,
    PointerMove,
    PointerUp,
    PointerCancel,
    PointerEnter,
    PointerLeave,
    Changed,    // a text field or slider has another value
    Committed,  // editing has ended
    FocusIn,
    FocusOut,
    Scrolled,
    Resized,
    Attached,  // to the tree that is shown
    Detached,
};

struct Event {
    EventKind kind;
    Element* target = nullptr;   // where it happened
    Element* current = nullptr;  // whose handler is called
    Point screenPoint{};
    int pointerId = 0;
    bool primary = true;  // the first finger or the main button
    Size size{};          // of a Resized element
    bool stopped = false;

    void Stop() { stopped = true; }
    Point PointIn(const Element& element) const;
};

// A piece of a text with a colour of its own.
struct TextRun {
    std::string text;
    std::string colour;  // as CSS writes it; empty for the text's own
};

// A timer of an element. It runs only while the element is shown.
class TimerRef {
public:
    TimerRef() = default;
    void Cancel();
    void Pause();
    void Resume();
    bool IsActive() const;

private:
    friend class Element;
    struct Timer {
        double due = 0;     // seconds
        double period = 0;  // 0 for once
        bool paused = false;
        std::function<void()> action;  // none when it has ended
    };
    explicit TimerRef(std::weak_ptr<Timer> timer) : timer(std::move(timer)) {}
    std::weak_ptr<Timer> timer;
};

class Element : public std::enable_shared_from_this<Element> {
public:
    explicit Element(ElementKind kind = ElementKind::Plain, std::string_view classes = {});
    virtual ~Element();
    Element(const Element&) = delete;
    Element& operator=(const Element&) = delete;

    const ElementKind kind;
    std::string name;  // to be found by; any text

    // ---- Tree ----
    Element& Add(Ref<> child) { return Insert(children.size(), std::move(child)); }
    Element& Insert(size_t index, Ref<> child);  // moves it when it is elsewhere
    void InsertAfter(Element& sibling, Ref<> child);
    void Remove();
    void Clear();
    template <class T, class... Arguments>
    T& New(Arguments&&... arguments) {
        return static_cast<T&>(Add(std::make_shared<T>(std::forward<Arguments>(arguments)...)));
    }
    Element& New(std::string_view classes = {}) {
        return New<Element>(ElementKind::Plain, classes);
    }
    Element& NewLabel(std::string_view classes, std::string_view text = {});
    Element& NewButton(std::string_view classes, std::string_view text = {});

    Element* Parent() const { return parent; }
    const std::vector<Ref<>>& Children() const { return children; }
    Element* Child(size_t index) const {
        return index < children.size() ? children[index].get() : nullptr;
    }
    // Until they are let in, its children cost the page nothing: they are found, but not attached.
    void KeepChildrenOut() { keepsOut = true; }
    void LetChildrenIn();
    int IndexOf(const Element* child) const;  // or -1
    bool Contains(const Element* other) const;
    bool IsAttached() const { return attached; }
    bool IsShown() const;  // attached, and neither it nor a parent is hidden by class or by code
    Ref<> Hold() { return shared_from_this(); }

    // The first below this one, in the order of the page; none when there is none.
    Element* Find(std::string_view name);
    Element* FindClass(std::string_view className);
    std::vector<Element*> FindAllClass(std::string_view className);
    template <class T>
    T* FindKind();

    // ---- Looks ----
    void AddClass(std::string_view className);
    void RemoveClass(std::string_view className);
    void ToggleClass(std::string_view className, bool on);
    bool HasClass(std::string_view className) const;
    const std::string& Classes() const { return classes; }
    void SetClasses(std::string_view names);

    void Set(Style style, std::string_view value);
    void Set(Sides sides, std::string_view value);
    void Unset(Style style);  // back to the style sheets
    std::string_view Inline(Style style) const;  // empty when code has not set it

    void SetText(std::string_view text);
    void SetRuns(const std::vector<TextRun>& runs);
    const std::string& Text() const { return text; }
    std::string WholeText() const;  // with that of its children

    // ---- What a screen reader is told where the text alone doesn't say it ----
    struct Speech {
        std::string role;      // "tab", "dialog", "navigation": as ARIA names it
        std::string name;      // in place of the text
        std::string language;  // of a text that is not in the game's
        std::optional<bool> chosen;
    };
    void SetRole(std::string_view role);
    void SetSpokenName(std::string_view name);
    void SetLanguage(std::string_view code);
    void SetChosen(bool chosen);  // one of several, or on and off
    const Speech* Spoken() const { return speech.get(); }

    void SetEnabled(bool enabled);
    bool IsEnabled() const { return enabled; }
    bool IsEnabledWithParents() const;
    void IgnorePointer(bool ignores = true);
    void Focus();
    void Blur();
    bool HasFocus() const;
    // What a captured finger does is told to this element, wherever it is. Style sheets must say
    // which movements the browser leaves to the game: `touch-action`.
    void CapturePointer(int pointerId);
    void ReleasePointer(int pointerId);
    bool HasPointer(int pointerId) const;

    // ---- Events go from the target up to the root; before that down to it, for who captures ----
    using Handler = std::function<void(Event&)>;
    int On(EventKind kind, Handler handler, bool capture = false);
    void Off(int handler);
    void OnClick(std::function<void()> action);
    bool Listens(EventKind kind) const;

    // ---- Time ----
    TimerRef After(int milliseconds, std::function<void()> action);  // 0: on the next frame
    TimerRef Every(int milliseconds, std::function<void()> action);

    // ---- What stands on the screen; brings the screen up to date first ----
    Rect ContentRect() const;  // without padding, from the element's own corner
    Rect ScreenRect() const;
    bool IsVisible() const;  // no style sheet hides it
    Rgba CustomColour(std::string_view property,
                      const Rgba& otherwise = {}) const;  // "--trophy-ink"

    // ---- Painting: under the children, over the background ----
    virtual void Paint(Painter&, Size) {}
    void OnPaint(std::function<void(Painter&, Size)> paint);
    virtual bool Paints() const { return static_cast<bool>(paint); }
    void Repaint();
    void RepaintBelow();  // after a change of colours that its painters read
    // Painted once for all elements with the same key: at this size, and stretched to theirs; or,
    // without one, anew for every size that they have.
    struct Still {
        std::string key;
        Size size{};
    };
    virtual Still StillPicture() const { return {}; }
    // As it goes into the page: what Paint draws. It is markup, so whoever writes it himself puts
    // nothing into it but his own shapes and colours.
    virtual std::string WriteStill(Size size);
    // Painted anew in nearly every frame, as the live pitch is: off the page's own thread.
    virtual bool MovesAlways() const { return false; }
    void PaintNow(Painter& painter, Size size);

    // Something that belongs to this element and goes with it.
    template <class T>
    T& Data() {
        std::shared_ptr<void>& held = data[typeid(T)];
        if (!held) held = std::make_shared<T>();
        return *static_cast<T*>(held.get());
    }

protected:
    friend class Toolkit;

    enum Change : uint16_t {
        kText = 1,
        kClasses = 2,
        kStyles = 4,
        kChildren = 8,
        kPaint = 16,
        kAttributes = 32,
        kValue = 64,
        kAll = 127,
    };
    void Changed(uint16_t what);
    Speech& ChangeSpeech();
    void MarkAttached(bool on, std::vector<Ref<>>& listeners);
    static void SetAttached(std::span<const Ref<>> elements, bool on);

    struct HandlerEntry {
        int id;
        EventKind kind;
        bool capture;
        Handler handler;
    };
    struct InlineStyle {
        Style style;
        std::string value;
        bool fresh = true;  // not yet shown
    };
    void AwaitTimers();
    void RunTimers(double now);
    TimerRef StartTimer(int milliseconds, bool repeats, std::function<void()> action);
    void Call(Event& event, bool capture);

    Element* parent = nullptr;
    std::vector<Ref<>> children;
    std::string text, classes;
    std::unique_ptr<Speech> speech;  // few have one
    std::vector<InlineStyle> styles;
    std::vector<HandlerEntry> handlers;
    std::vector<std::shared_ptr<TimerRef::Timer>> timers;
    std::function<void(Painter&, Size)> paint;
    std::unordered_map<std::type_index, std::shared_ptr<void>> data;
    uint32_t hostId = 0;
    uint16_t changes = 0;
    bool attached = false, enabled = true, ignoresPointer = false;
    bool awaitsTimers = false, keepsOut = false;
};

template <class T>
T* Element::FindKind() {
    for (const Ref<>& child : children) {
        if (T* found = dynamic_cast<T*>(child.get())) return found;
        if (T* below = child->FindKind<T>()) return below;
    }
    return nullptr;
}
