// The tree that is shown, its time and its events; and the host that shows it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Toolkit/Controls.h"

// What shows the tree: the page of a browser, or nothing but memory in tests.
class Host {
public:
    virtual ~Host() = default;

    // Hands over what has changed since the last time.
    virtual void Flush(const std::vector<Ref<>>& changed) = 0;
    virtual void Forget(uint32_t elementId) = 0;  // the element is gone

    virtual Rect ContentRect(const Element& element) = 0;
    virtual Rect ScreenRect(const Element& element) = 0;
    virtual bool IsVisible(const Element& element) = 0;
    virtual bool CustomColour(const Element& element, std::string_view property, Rgba& colour) = 0;
    virtual void ScrollIntoView(const Element& element) = 0;
    virtual void Focus(Element& element, bool on) = 0;
    virtual void CapturePointer(Element& element, int pointerId, bool on) = 0;
};

class Toolkit {
public:
    static Element& Root();
    static void UseHost(Host* host);

    // Timers that are due run now. The screen is brought up to date before and after, so that a
    // class that a timer takes back has been on the page.
    static void Frame(double secondsSinceStart);
    static void Flush();
    static double Now();
    static double LastEvent();  // when something was last touched, scrolled or laid out anew

    // Lets `fill` make the element's content anew. What comes out as it was keeps its place on the
    // screen, with its focus, its scroll and whatever moves there.
    static void Renew(Element& element, const std::function<void()>& fill);

    // Tells of every text whether it stands in another language than the page, and in which: its
    // capitals follow from that, and how it is read out.
    static void TellLanguages(std::function<std::string_view(std::string_view text)> languageOf);

    // ---- What the host tells ----
    static Element* ById(uint32_t elementId);
    static uint32_t IdOf(const Element& element);  // gives it one
    static void Dispatch(Event event);
    static void Typed(TextField& field, std::string_view text);
    static void Slid(Slider& slider, float value);
    static void Scrolled(ScrollView& view, Point offset);
    static void Resized(Element& element, Size content);
    static Element* Focused();
    static void SetFocused(Element* element);  // raises FocusOut and FocusIn

    // Hosts read what has changed of an element.
    struct Changes {
        bool text, classes, children, paint, attributes, value;
        std::vector<Style> styles;  // set or unset
    };
    static Changes TakeChanges(Element& element);
    // What an element paints, as far as it shows without asking the page: that would have to show
    // first what is only half made.
    struct Outline {
        Element::Still still;
        bool isColoured;  // it takes colours from the page
    };
    static Outline OutlineOf(const Element& element);
    static bool IgnoresPointer(const Element& element) { return element.ignoresPointer; }

private:
    friend class Element;
    friend class ScrollView;
    struct State;
    static State& Now_();
    static void Deliver(Event& event);
    static void Continue(Element& next, Element& before);
    static bool ContinueChildren(Element& next, const std::vector<Ref<>>& before);
    static void TakeStyles(Element& next, const Element& before);
    static uint16_t DifferencesFrom(const Element& next, const Element& before);
};
