#include "UI/Kit/LayoutLocalizer.h"

#include "Core/L.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Controls.h"

namespace {

constexpr std::string_view SkipClass = "loc-skip";

// A text as the layout has it, and as it was last shown.
struct LayoutText {
    std::string original, shown;
};

bool IsRussian(std::string_view text) {
    while (!text.empty()) {
        const char32_t letter = Text::Lower(Text::TakeCharacter(text));
        if ((letter >= U'а' && letter <= U'я') || letter == U'ё') return true;
    }
    return false;
}

// True when the text is to be shown anew.
bool Translate(LayoutText& text, const std::string& current) {
    if (text.original.empty()) {
        if (!IsRussian(current)) return false;
        text.original = current;
    } else if (current != text.original && current != text.shown) {
        return false;  // it is the code's by now
    }
    text.shown = L::T(std::string_view(text.original));
    return text.shown != current;
}

struct LayoutTexts {
    LayoutText text, placeholder;
};

}  // namespace

void LayoutLocalizer::Apply(Element& root) {
    if (!root.HasClass(SkipClass)) {
        LayoutTexts& texts = root.Data<LayoutTexts>();
        if (Translate(texts.text, root.Text())) root.SetText(texts.text.shown);
        if (auto* field = dynamic_cast<TextField*>(&root))
            if (Translate(texts.placeholder, field->Placeholder()))
                field->SetPlaceholder(texts.placeholder.shown);
    }
    for (const Ref<>& child : root.Children())
        Apply(*child);
}
