// Shows nothing: the tree lives in memory alone. Tests click, type and read it here, and say how
// large things are where code asks.
#pragma once

#include <string>
#include <unordered_map>

#include "Platform/Toolkit/Toolkit.h"

class HeadlessHost : public Host {
public:
    static HeadlessHost& Instance();

    // ---- What a player does ----
    // False when the element cannot be clicked: not shown, hidden, covered by nothing but disabled.
    bool Click(Element& element);
    bool Click(std::string_view name);
    void Press(Element& element, Point point = {}, int pointerId = 0);
    void Move(Element& element, Point point, int pointerId = 0);
    void Release(Element& element, Point point = {}, int pointerId = 0);
    void Type(TextField& field, std::string_view text);  // in place of what stands there
    // Lets time pass, a frame at a time.
    void Wait(double seconds);

    // ---- What the screen would answer ----
    void SetSize(Element& element, Size size, Point corner = {});  // raises Resized

    void Flush(const std::vector<Ref<>>& changed) override;
    void Forget(uint32_t elementId) override;
    Rect ContentRect(const Element& element) override;
    Rect ScreenRect(const Element& element) override;
    bool IsVisible(const Element& element) override;
    bool CustomColour(const Element& element, std::string_view property, Rgba& colour) override;
    void ScrollIntoView(const Element& element) override;
    void Focus(Element& element, bool on) override;
    void CapturePointer(Element& element, int pointerId, bool on) override;

    int paints = 0;   // how often something was painted
    int scrolls = 0;  // or brought into view
    Painter lastPaint;

private:
    std::unordered_map<uint32_t, Rect> places;
};
