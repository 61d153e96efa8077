#include "Platform/Web/WebHost.h"

#include <emscripten.h>

#include <utility>

#include "Platform/FloatBits.h"
#include "Platform/Toolkit/ForeignWords.h"

// The same numbers stand in web/dom.js.
namespace Op {
enum : uint32_t {
    Create = 1,
    Name,
    Text,
    Classes,
    Style,
    Children,
    Attributes,
    Value,
    Scroll,
    Forget,
    Intern,
    Paint,
    Picture,
    UsePicture,
    Speech,
};
}

namespace Flag {
enum : uint32_t {
    Enabled = 1,
    IgnoresPointer = 2,
    Touchable = 4,  // as buttons are, also inside of something that ignores the pointer
    TellsMoves = 8,
    TellsEntering = 16,
    TellsSize = 32,
};
}

// ---- The page ----

// The words are copied: what is called while they are applied can move the game's memory.
EM_JS(void, page_apply, (const uint32_t* words, int count, const char* texts, int bytes), {
    const start = words >> 2;
    Module.page.apply(HEAPU32.slice(start, start + count),
                      new TextDecoder().decode(HEAPU8.subarray(texts, texts + bytes)));
});
// Answers go into `out`; the number of them comes back.
EM_JS(int, page_ask, (const char* question, int id, const char* detail, float* out), {
    const answer = Module.page.ask(UTF8ToString(question), id, UTF8ToString(detail));
    HEAPF32.set(answer, out >> 2);
    return answer.length;
});
EM_JS(void, page_tell, (const char* command, int id, int number),
      { Module.page.tell(UTF8ToString(command), id, number); });

static int Ask(const char* question, const Element& element, float* out,
               std::string_view detail = {}) {
    return page_ask(question, static_cast<int>(Toolkit::IdOf(element)), std::string(detail).c_str(),
                    out);
}
static void Tell(const char* command, const Element& element, int number = 0) {
    page_tell(command, static_cast<int>(Toolkit::IdOf(element)), number);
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
    const auto [entry, isNew] =
        classLists.try_emplace(names, static_cast<uint32_t>(classLists.size()) + 1);
    if (isNew) {
        Put({Op::Intern});
        PutText(names);
    }
    return entry->second;
}

bool WebHost::Create(Element& element) {
    const uint32_t id = Toolkit::IdOf(element);
    if (created.size() <= id) created.resize(id * 2 + 64);
    if (created[id]) return false;
    created[id] = true;
    if (element.Parent()) Put({Op::Create, id, static_cast<uint32_t>(element.kind)});
    if (!element.name.empty()) {
        Put({Op::Name, id});
        PutText(element.name);
    }
    return true;
}

static uint32_t FlagsOf(const Element& element) {
    const auto hears = [&](EventKind one, EventKind other) {
        return element.Listens(one) || element.Listens(other);
    };
    const bool control = element.kind != ElementKind::Plain && element.kind != ElementKind::Label;
    const bool sized = element.Paints() && Toolkit::OutlineOf(element).still.size.IsEmpty();
    const std::pair<bool, uint32_t> facts[] = {
        {element.IsEnabled(), Flag::Enabled},
        {Toolkit::IgnoresPointer(element), Flag::IgnoresPointer},
        {!control && hears(EventKind::Click, EventKind::PointerDown), Flag::Touchable},
        {element.Listens(EventKind::PointerMove), Flag::TellsMoves},
        {hears(EventKind::PointerEnter, EventKind::PointerLeave), Flag::TellsEntering},
        {sized || element.Listens(EventKind::Resized), Flag::TellsSize},
    };
    uint32_t flags = 0;
    for (const auto& [holds, flag] : facts)
        if (holds) flags |= flag;
    return flags;
}

void WebHost::WriteSpeech(const Element& element) {
    const Element::Speech& speech = *element.Spoken();
    const uint32_t chosen = !speech.chosen ? 0u : *speech.chosen ? 2u : 1u;
    Put({Op::Speech, Toolkit::IdOf(element), chosen});
    PutText(speech.role);
    PutText(speech.name);
    PutText(speech.language);
}

void WebHost::WriteAttributes(Element& element, bool isNew) {
    if (element.Spoken()) WriteSpeech(element);
    const uint32_t flags = FlagsOf(element);
    const bool hasMore =
        element.kind == ElementKind::TextField || element.kind == ElementKind::Slider;
    if (isNew && !hasMore && flags == Flag::Enabled) return;
    Put({Op::Attributes, Toolkit::IdOf(element), flags});
    if (element.kind == ElementKind::TextField) {
        const auto& field = static_cast<const TextField&>(element);
        PutText(field.Placeholder());
        Put({static_cast<uint32_t>(field.KeyboardKind()),
             static_cast<uint32_t>(field.MaxLength())});
    } else if (element.kind == ElementKind::Slider) {
        const auto& slider = static_cast<const Slider&>(element);
        Put({BitsOf(slider.least), BitsOf(slider.most), BitsOf(slider.step)});
    }
}

void WebHost::WriteValue(Element& element, bool isNew) {
    const uint32_t id = Toolkit::IdOf(element);
    if (element.kind == ElementKind::TextField) {
        Put({Op::Value, id});
        PutText(static_cast<const TextField&>(element).Value());
    } else if (element.kind == ElementKind::Slider) {
        Put({Op::Value, id});
        PutText(Number(static_cast<const Slider&>(element).Value()));
    } else if (element.kind == ElementKind::Scroll) {
        const Point offset = static_cast<const ScrollView&>(element).Offset();
        if (!isNew || offset != Point{}) Put({Op::Scroll, id, BitsOf(offset.x), BitsOf(offset.y)});
    }
}

bool WebHost::Write(Element& element, bool isNew) {
    const uint32_t id = Toolkit::IdOf(element);
    const Toolkit::Changes changes = Toolkit::TakeChanges(element);
    if (changes.classes && !(isNew && element.Classes().empty())) {
        const uint32_t names = ClassesOf(element.Classes());  // may write a word of its own first
        Put({Op::Classes, id, names});
    }
    if (changes.attributes) WriteAttributes(element, isNew);
    for (Style style : changes.styles) {
        Put({Op::Style, id, static_cast<uint32_t>(style)});
        PutText(element.Inline(style));
    }
    if (changes.text && !(isNew && element.Text().empty())) {
        const std::string marked = ForeignWords::Marked(element.Text());
        Put({Op::Text, id});
        PutText(marked.empty() ? element.Text() : marked);
    }
    if (changes.children && !(isNew && element.Children().empty())) {
        Put({Op::Children, id, static_cast<uint32_t>(element.Children().size())});
        for (const Ref<>& child : element.Children())
            words.push_back(Toolkit::IdOf(*child));
    }
    if (changes.value) WriteValue(element, isNew);
    return element.Paints() && (changes.paint || changes.classes);
}

void WebHost::ShowPicture(Element& element) {
    const Element::Still still = element.StillPicture();
    std::string& shown = laid[Toolkit::IdOf(element)].shown;
    if (shown == still.key) return;
    shown = still.key;
    if (still.size.IsEmpty()) return PaintOn(Canvas::Scene, element);
    // Who looks at every club of the world must not fill the memory: the numbers start again, and
    // what stands on the page keeps its picture.
    constexpr size_t kMostPictures = 400;
    if (pictures.size() == kMostPictures) pictures.clear();
    const auto [picture, isNew] =
        pictures.try_emplace(still.key, static_cast<uint32_t>(pictures.size()));
    if (isNew) {
        const std::string drawing = element.WriteStill(still.size);
        Put({Op::Picture, picture->second});
        PutText(drawing);
    }
    Put({Op::UsePicture, Toolkit::IdOf(element), picture->second});
}

void WebHost::ShowPictures() {
    constexpr double kMilliseconds = 2.5;
    const double start = emscripten_get_now();
    while (!unpictured.empty() && emscripten_get_now() < start + kMilliseconds) {
        Element* element = Toolkit::ById(unpictured.front());
        unpictured.pop_front();
        if (!element || !element->IsAttached()) continue;
        ShowPicture(*element);
        Send();  // the browser's part of the work counts too
    }
}

void WebHost::Paint(Element& element) {
    const uint32_t id = Toolkit::IdOf(element);
    const Element::Still still = element.StillPicture();
    if (!still.size.IsEmpty()) return unpictured.push_back(id);
    Laid& place = laid[id];
    place.painted = place.size;
    if (place.size.IsEmpty()) return;  // painted when it gets a size
    if (!still.key.empty()) return unpictured.push_back(id);
    PaintOn(element.MovesAlways() ? Canvas::Moves : Canvas::OnPage, element);
}

void WebHost::PaintOn(Canvas canvas, Element& element) {
    const uint32_t id = Toolkit::IdOf(element);
    const Size size = laid[id].size;
    laid[id].painted = size;
    if (size.IsEmpty()) return;  // hidden while it waited
    painter.Clear();
    element.PaintNow(painter, size);
    const std::vector<uint32_t>& drawn = painter.Words();
    Put({Op::Paint, id, static_cast<uint32_t>(canvas), static_cast<uint32_t>(drawn.size())});
    words.insert(words.end(), drawn.begin(), drawn.end());
}

void WebHost::Send() {
    if (words.empty()) return;
    // Applying can call back, and what is written then belongs to the next list.
    const std::vector<uint32_t> sent = std::exchange(words, {});
    const std::string sentTexts = std::exchange(texts, {});
    page_apply(sent.data(), static_cast<int>(sent.size()), sentTexts.data(),
               static_cast<int>(sentTexts.size()));
}

void WebHost::Flush(const std::vector<Ref<>>& changed) {
    std::vector<bool> isNew;
    for (const Ref<>& element : changed)
        isNew.push_back(Create(*element));
    std::vector<Element*> painted;
    for (size_t i = 0; i < changed.size(); ++i)
        if (Write(*changed[i], isNew[i])) painted.push_back(changed[i].get());
    for (uint32_t id : std::exchange(gone, {}))
        Put({Op::Forget, id});
    Send();
    // Painters may ask for colours and sizes: what they stand in is on the page by now.
    for (Element* element : painted)
        Paint(*element);
    Send();
}

void WebHost::Forget(uint32_t elementId) {
    laid.erase(elementId);
    if (elementId < created.size() && created[elementId]) gone.push_back(elementId);
}

bool WebHost::SetSize(uint32_t elementId, Size content) {
    Laid& place = laid[elementId];
    if (place.size != content) place.shown.clear();
    place.size = content;
    return !content.IsEmpty() && place.painted != content;
}

// ---- Questions ----

Rect WebHost::ContentRect(const Element& element) {
    float out[4] = {};
    Ask("contentRect", element, out);
    return {out[0], out[1], out[2], out[3]};
}
Rect WebHost::ScreenRect(const Element& element) {
    float out[4] = {};
    Ask("screenRect", element, out);
    return {out[0], out[1], out[2], out[3]};
}

bool WebHost::IsVisible(const Element& element) {
    float out[1] = {};
    Ask("visible", element, out);
    return out[0] != 0;
}

bool WebHost::CustomColour(const Element& element, std::string_view property, Rgba& colour) {
    float out[4];
    if (Ask("colour", element, out, property) < 4) return false;
    colour = {out[0], out[1], out[2], out[3]};
    return true;
}

void WebHost::ScrollIntoView(const Element& element) {
    Tell("scrollIntoView", element);
}
void WebHost::Focus(Element& element, bool on) {
    Tell(on ? "focus" : "blur", element);
}
void WebHost::CapturePointer(Element& element, int pointerId, bool on) {
    Tell(on ? "capture" : "release", element, pointerId);
}
