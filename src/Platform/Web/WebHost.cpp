#include "Platform/Web/WebHost.h"

#include <emscripten.h>

#include <string>

#include "Platform/FloatBits.h"
#include "Platform/Text.h"

// The same numbers stand in web/dom.js.
namespace Op {
enum : uint32_t {
    Create = 1, Text, Classes, Style, Children, Attributes, Value, Forget, Intern, Paint, Picture,
    UsePicture, Name,
};
}

namespace Listens {
enum : uint32_t { Move = 1, Enter = 2, Size = 4 };
}

// ---- The page ----

EM_JS(void, page_apply, (const uint32_t* words, int count, const char* texts, int bytes), {
    const start = words >> 2;
    Module.page.apply(HEAPU32.subarray(start, start + count),
                      new TextDecoder().decode(HEAPU8.subarray(texts, texts + bytes)));
});
// Answers go into `out`; the number of them comes back.
EM_JS(int, page_ask, (const char* question, int id, const char* detail, float* out), {
    const answer = Module.page.ask[UTF8ToString(question)](id, UTF8ToString(detail));
    for (let i = 0; i < answer.length; ++i) HEAPF32[(out >> 2) + i] = answer[i];
    return answer.length;
});
EM_JS(void, page_tell, (const char* command, int id, double first, double second), {
    Module.page.command[UTF8ToString(command)](id, first, second);
});

static int Ask(const char* question, const Element& element, float* out, std::string_view detail = {}) {
    return page_ask(question, static_cast<int>(Toolkit::IdOf(element)), std::string(detail).c_str(), out);
}
static void Tell(const char* command, const Element& element, double first = 0, double second = 0) {
    page_tell(command, static_cast<int>(Toolkit::IdOf(element)), first, second);
}

// ---- Writing changes ----

// The page cuts its texts by UTF-16 units.
static uint32_t Utf16Length(std::string_view text) {
    uint32_t units = 0;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        if (byte >> 6 != 2) units += byte >= 0xF0 ? 2 : 1;
    }
    return units;
}

void WebHost::PutText(std::string_view text) {
    words.push_back(Utf16Length(text));
    texts += text;
}

uint32_t WebHost::ClassesOf(const std::string& names) {
    const auto [entry, isNew] = classLists.try_emplace(names, static_cast<uint32_t>(classLists.size()) + 1);
    if (isNew) {
        Put({Op::Intern});
        PutText(names);
    }
    return entry->second;
}

void WebHost::Create(Element& element) {
    const uint32_t id = Toolkit::IdOf(element);
    if (created.size() <= id) created.resize(id * 2 + 64);
    if (created[id]) return;
    created[id] = true;
    if (id != 1) Put({Op::Create, id, static_cast<uint32_t>(element.kind)});
    if (!element.name.empty()) {
        Put({Op::Name, id});
        PutText(element.name);
    }
}

void WebHost::WriteAttributes(Element& element, uint32_t id) {
    uint32_t listens = 0;
    if (element.Listens(EventKind::PointerMove)) listens |= Listens::Move;
    if (element.Listens(EventKind::PointerEnter) || element.Listens(EventKind::PointerLeave))
        listens |= Listens::Enter;
    const bool sized = element.Paints() && element.StillPicture().key.empty();
    if (sized || element.Listens(EventKind::Resized)) listens |= Listens::Size;
    Put({Op::Attributes, id,
         (element.IsEnabled() ? 1u : 0u) | (Toolkit::IgnoresPointer(element) ? 2u : 0u) |
             (Toolkit::IsFocusable(element) ? 4u : 0u) | listens << 4});
    PutText(Toolkit::TooltipOf(element));
    if (element.kind == ElementKind::TextField) {
        const auto& field = static_cast<const TextField&>(element);
        PutText(field.Placeholder());
        Put({static_cast<uint32_t>(field.KeyboardKind()), static_cast<uint32_t>(field.MaxLength())});
    } else if (element.kind == ElementKind::Slider) {
        const auto& slider = static_cast<const Slider&>(element);
        for (float number : {slider.least, slider.most, slider.step}) Put({BitsOf(number)});
    }
}

void WebHost::WriteValue(Element& element, uint32_t id) {
    if (element.kind == ElementKind::TextField) {
        Put({Op::Value, id});
        PutText(static_cast<const TextField&>(element).Value());
    } else if (element.kind == ElementKind::Slider) {
        Put({Op::Value, id});
        PutText(Number(static_cast<const Slider&>(element).Value()));
    }
}

bool WebHost::Write(Element& element) {
    const uint32_t id = Toolkit::IdOf(element);
    const Toolkit::Changes changes = Toolkit::TakeChanges(element);
    if (changes.classes) {
        const uint32_t names = ClassesOf(element.Classes());  // may write a word of its own first
        Put({Op::Classes, id, names});
    }
    if (changes.attributes) WriteAttributes(element, id);
    for (Style style : changes.styles) {
        Put({Op::Style, id, static_cast<uint32_t>(style)});
        PutText(element.Inline(style));
    }
    if (changes.text) {
        Put({Op::Text, id});
        PutText(element.Text());
    }
    if (changes.value) WriteValue(element, id);
    if (changes.children) {
        Put({Op::Children, id, static_cast<uint32_t>(element.Children().size())});
        for (const Ref<>& child : element.Children()) Put({Toolkit::IdOf(*child)});
    }
    return element.Paints() && (changes.paint || changes.classes);
}

uint32_t WebHost::PictureOf(Element& element, const Element::Still& still) {
    const auto known = pictures.find(still.key);
    if (known != pictures.end()) return known->second;
    painter.Clear();
    element.PaintNow(painter, still.size);
    const auto number = static_cast<uint32_t>(pictures.size()) + 1;
    Put({Op::Picture});
    PutText(painter.ToSvg(still.size));
    return pictures[still.key] = number;
}

void WebHost::Paint(Element& element, uint32_t id) {
    const Element::Still still = element.StillPicture();
    if (!still.key.empty()) {
        const uint32_t picture = PictureOf(element, still);
        Put({Op::UsePicture, id, picture});
        return;
    }
    const auto size = sizes.find(id);
    if (size == sizes.end() || size->second.IsEmpty()) return;  // painted when the page tells its size
    painter.Clear();
    element.PaintNow(painter, size->second);
    const std::vector<uint32_t>& drawn = painter.Words();
    Put({Op::Paint, id, BitsOf(size->second.width),
         BitsOf(size->second.height), element.MovesAlways() ? 1u : 0u,
         static_cast<uint32_t>(drawn.size())});
    words.insert(words.end(), drawn.begin(), drawn.end());
}

void WebHost::Send() {
    if (words.empty()) return;
    // Applying can call back, and what is written then belongs to the next list.
    const std::vector<uint32_t> sent = std::exchange(words, {});
    const std::string sentTexts = std::exchange(texts, {});
    page_apply(sent.data(), static_cast<int>(sent.size()), sentTexts.data(), static_cast<int>(sentTexts.size()));
}

void WebHost::Flush(const std::vector<Ref<>>& changed) {
    std::vector<Element*> painted;
    for (const Ref<>& element : changed) Create(*element);
    for (const Ref<>& element : changed)
        if (Write(*element)) painted.push_back(element.get());
    for (uint32_t id : std::exchange(gone, {})) Put({Op::Forget, id});
    Send();
    // Painters may ask for colours and sizes: what they stand in is on the page by now.
    for (Element* element : painted) Paint(*element, Toolkit::IdOf(*element));
    Send();
}

void WebHost::Forget(uint32_t elementId) {
    sizes.erase(elementId);
    if (elementId < created.size() && created[elementId]) gone.push_back(elementId);
}

void WebHost::SetSize(uint32_t elementId, Size size) { sizes[elementId] = size; }

// ---- Questions ----

Rect WebHost::ContentRect(const Element& element) {
    float out[4];
    Ask("rect", element, out, "content");
    return {out[0], out[1], out[2], out[3]};
}
Rect WebHost::ScreenRect(const Element& element) {
    float out[4];
    Ask("rect", element, out);
    return {out[0], out[1], out[2], out[3]};
}

ResolvedStyle WebHost::Resolved(const Element& element) {
    float out[21];
    Ask("style", element, out);
    ResolvedStyle style;
    style.opacity = out[0];
    style.fontSize = out[1];
    style.colour = {out[2], out[3], out[4], out[5]};
    style.borderLeftColour = {out[6], out[7], out[8], out[9]};
    style.displayed = out[10] != 0;
    style.visible = out[11] != 0;
    style.absolute = out[12] != 0;
    float* const sides[] = {&style.paddingLeft, &style.paddingTop, &style.paddingRight, &style.paddingBottom,
                            &style.marginLeft,  &style.marginTop,  &style.marginRight,  &style.marginBottom};
    for (int i = 0; i < 8; ++i) *sides[i] = out[13 + i];
    return style;
}

bool WebHost::CustomColour(const Element& element, std::string_view property, Rgba& colour) {
    float out[4];
    if (Ask("colour", element, out, property) < 4) return false;
    colour = {out[0], out[1], out[2], out[3]};
    return true;
}

float WebHost::TextWidth(const Element& element) {
    float width = 0;
    Ask("textWidth", element, &width);
    return width;
}

Point WebHost::ScrollOffset(const ScrollView& view) {
    float out[2];
    Ask("scroll", view, out);
    return {out[0], out[1]};
}
void WebHost::ScrollTo(ScrollView& view, Point offset) {
    Tell("scrollTo", view, static_cast<double>(offset.x), static_cast<double>(offset.y));
}
void WebHost::ScrollIntoView(const Element& element) { Tell("scrollIntoView", element); }
void WebHost::Focus(Element& element, bool on) { Tell("focus", element, on); }
void WebHost::CapturePointer(Element& element, int pointerId, bool on) { Tell("capture", element, pointerId, on); }
