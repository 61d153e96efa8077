// Elements that hold a state of their own: scroll views, text fields, sliders and foldouts.
#pragma once

#include "Platform/Toolkit/Element.h"

// Its children are its content. The offset survives when the content is made anew, and when the
// view is taken out and put back.
class ScrollView : public Element {
public:
    explicit ScrollView(std::string_view classes = {}, bool horizontal = false);

    Point Offset() const { return offset; }
    void ScrollTo(Point offset);
    void ScrollTo(const Element& element);                      // into view
    void ScrollToTop(const Element& element, float below = 0);  // it becomes the first that is seen

    const bool horizontal;

private:
    friend class Toolkit;
    Point offset{};
};

enum class Keyboard : uint8_t { Text, Latin, Number };

class TextField : public Element {
public:
    explicit TextField(std::string_view classes = {});

    const std::string& Value() const { return value; }
    void SetValue(std::string_view text);  // raises Changed when it differs
    void SetValueWithoutNotify(std::string_view text);
    void SetPlaceholder(std::string_view text);
    void SetKeyboard(Keyboard kind);
    void SetMaxLength(int characters);  // 0: any

    const std::string& Placeholder() const { return placeholder; }
    Keyboard KeyboardKind() const { return keyboard; }
    int MaxLength() const { return maxLength; }

private:
    friend class Toolkit;
    std::string value, placeholder;
    Keyboard keyboard = Keyboard::Text;
    int maxLength = 0;
};

class Slider : public Element {
public:
    explicit Slider(std::string_view classes = {}, float least = 0, float most = 1, float step = 0);

    float Value() const { return value; }
    void SetValueWithoutNotify(float to);

    const float least, most, step;  // step 0: any value between

private:
    friend class Toolkit;
    float value;
};

// A heading that opens and closes what is below it; closed at first.
class Foldout : public Element {
public:
    explicit Foldout(std::string_view classes = {}, std::string_view title = {});

    void SetOpen(bool open);
    bool IsOpen() const { return open; }
    void OnToggle(std::function<void(bool open)> action) { toggled = std::move(action); }
    void KeepIn(bool& isOpen);  // remembers there whether it is open
    // Its page was filled anew: what he has opened stays open, unless the page sees to that itself.
    void GoOnFrom(const Foldout& before);
    Element& Header() { return *header; }
    Element& Content() { return *content; }

private:
    Element *header, *content;
    bool open = false;
    std::function<void(bool)> toggled;
};
