// Shows the tree on a browser's page: changes go out as one list of words and one string of texts,
// once a frame (web/dom.js applies them).
#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Platform/Toolkit/Toolkit.h"

class WebHost : public Host {
public:
    void Flush(const std::vector<Ref<>>& changed) override;
    void Forget(uint32_t elementId) override;
    Rect ContentRect(const Element& element) override;
    Rect ScreenRect(const Element& element) override;
    bool IsVisible(const Element& element) override;
    bool CustomColour(const Element& element, std::string_view property, Rgba& colour) override;
    void ScrollIntoView(const Element& element) override;
    void Focus(Element& element, bool on) override;
    void CapturePointer(Element& element, int pointerId, bool on) override;

    // As the page laid it out. True when what is painted there no longer fits.
    bool SetSize(uint32_t elementId, Size content);
    // Still pictures that have come since the last frame; as many as fit into it.
    void ShowPictures();

private:
    void Put(std::initializer_list<uint32_t> numbers) { words.insert(words.end(), numbers); }
    void PutText(std::string_view text);
    bool Create(Element& element);             // false when the page has it already
    bool Write(Element& element, bool isNew);  // whether it is to be painted
    void WriteSpeech(const Element& element);
    void WriteAttributes(Element& element, bool isNew);
    void WriteValue(Element& element, bool isNew);
    void Paint(Element& element);
    uint32_t ClassesOf(const std::string& names);
    // What moves and what fills its place, as a scene does, is painted off the page's own thread: as
    // a part of the page a scene would have thousands of shapes laid out.
    enum class Canvas : uint32_t { OnPage, Moves, Scene };
    void PaintOn(Canvas canvas, Element& element);
    void ShowPicture(Element& element);
    void Send();

    std::vector<uint32_t> words;
    std::string texts;
    std::unordered_map<std::string, uint32_t> classLists, pictures;
    // What was hidden and comes back at the same size still has its picture.
    struct Laid {
        Size size, painted;
        std::string shown;  // the key of its still picture
    };
    std::unordered_map<uint32_t, Laid> laid;  // by element id
    std::vector<uint32_t> gone;
    std::deque<uint32_t> unpictured;  // elements that wait for their picture
    std::vector<bool> created;  // by element id
    Painter painter;
};
