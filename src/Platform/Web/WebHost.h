// Shows the tree on a browser's page: changes go out as one list of words and one string of texts, once
// a frame (web/dom.js applies them).
#pragma once

#include "Platform/Toolkit/Toolkit.h"

class WebHost : public Host {
public:
    void Flush(const std::vector<Ref<>>& changed) override;
    void Forget(uint32_t elementId) override;
    Rect ContentRect(const Element& element) override;
    Rect ScreenRect(const Element& element) override;
    ResolvedStyle Resolved(const Element& element) override;
    bool CustomColour(const Element& element, std::string_view property, Rgba& colour) override;
    float TextWidth(const Element& element) override;
    Point ScrollOffset(const ScrollView& view) override;
    void ScrollTo(ScrollView& view, Point offset) override;
    void ScrollIntoView(const Element& element) override;
    void Focus(Element& element, bool on) override;
    void CapturePointer(Element& element, int pointerId, bool on) override;

    void SetSize(uint32_t elementId, Size size);  // as the page laid it out

private:
    void Put(std::initializer_list<uint32_t> numbers) { words.insert(words.end(), numbers); }
    void PutText(std::string_view text);
    void Create(Element& element);
    bool Write(Element& element);  // whether it is to be painted
    void WriteAttributes(Element& element, uint32_t id);
    void WriteValue(Element& element, uint32_t id);
    void Paint(Element& element, uint32_t id);
    uint32_t ClassesOf(const std::string& names);
    uint32_t PictureOf(Element& element, const Element::Still& still);
    void Send();

    std::vector<uint32_t> words;
    std::string texts;
    std::unordered_map<std::string, uint32_t> classLists, pictures;
    std::unordered_map<uint32_t, Size> sizes;
    std::vector<uint32_t> gone;
    std::vector<bool> created;  // by element id
    Painter painter;
};
