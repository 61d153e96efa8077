#include "UI/Kit/RatingTone.h"

#include <algorithm>
#include <iterator>

#include "Platform/Text.h"
#include "Platform/Toolkit/Element.h"

namespace {

struct Tone {
    int below;
    const char *className, *inlineColour;
};
constexpr Tone kTones[] = {
    {50, "rating--low", "var(--rating-inline-low)"},
    {65, "rating--modest", "var(--rating-inline-modest)"},
    {75, "rating--medium", "var(--rating-inline-medium)"},
    {85, "rating--strong", "var(--rating-inline-strong)"},
    {0, "rating--elite", "var(--rating-inline-elite)"},
};

const Tone& Band(int value) {
    return *std::find_if(std::begin(kTones), std::end(kTones) - 1,
                         [&](const Tone& tone) { return value < tone.below; });
}

bool IsDigit(char32_t character) {
    return character >= '0' && character <= '9';
}
bool IsInWord(char32_t character) {
    return IsDigit(character) || character == '_' ||
           Text::Lower(character) != Text::Upper(character);
}

// The next word, or the characters up to it.
std::string_view TakePiece(std::string_view& text) {
    const std::string_view all = text;
    std::string_view rest = text;
    const bool word = IsInWord(Text::TakeCharacter(rest));
    for (text = rest; !rest.empty() && IsInWord(Text::TakeCharacter(rest)) == word;)
        text = rest;
    return all.substr(0, all.size() - text.size());
}

bool IsRating(std::string_view piece) {
    if (piece.size() > 3 || !std::all_of(piece.begin(), piece.end(), IsDigit)) return false;
    return piece.size() < 3 || piece <= "100";
}

}  // namespace

void RatingTone::Apply(Element& label, int value) {
    label.AddClass("rating-number");
    const Tone& band = Band(value);
    for (const Tone& tone : kTones)
        label.ToggleClass(tone.className, &tone == &band);
}

void RatingTone::SetNumericText(Element& label, std::string_view text) {
    label.AddClass("rating-inline");
    std::vector<TextRun> runs;
    while (!text.empty()) {
        const std::string piece(TakePiece(text));
        if (IsRating(piece))
            runs.push_back({piece, Band(std::stoi(piece)).inlineColour});
        else if (!runs.empty() && runs.back().colour.empty())
            runs.back().text += piece;
        else
            runs.push_back({piece, {}});
    }
    label.SetRuns(runs);
}
