#include "Platform/Text.h"

namespace Text {

char32_t TakeCharacter(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    const size_t length = lead < 0x80       ? 1
                          : lead >> 5 == 6  ? 2
                          : lead >> 4 == 14 ? 3
                          : lead >> 3 == 30 ? 4
                                            : 0;
    if (length == 0 || length > text.size()) {
        text.remove_prefix(1);
        return 0xFFFD;
    }
    char32_t character = length == 1 ? lead : lead & (0x7F >> length);
    for (size_t i = 1; i < length; ++i) {
        const auto byte = static_cast<unsigned char>(text[i]);
        if (byte >> 6 != 2) {
            text.remove_prefix(i);
            return 0xFFFD;
        }
        character = character << 6 | (byte & 0x3F);
    }
    text.remove_prefix(length);
    return character;
}

void Append(std::string& text, char32_t character) {
    const auto byte = [&](char32_t bits) { text += static_cast<char>(bits); };
    if (character < 0x80) {
        byte(character);
    } else if (character < 0x800) {
        byte(0xC0 | character >> 6);
        byte(0x80 | (character & 0x3F));
    } else if (character < 0x10000) {
        byte(0xE0 | character >> 12);
        byte(0x80 | (character >> 6 & 0x3F));
        byte(0x80 | (character & 0x3F));
    } else {
        byte(0xF0 | character >> 18);
        byte(0x80 | (character >> 12 & 0x3F));
        byte(0x80 | (character >> 6 & 0x3F));
        byte(0x80 | (character & 0x3F));
    }
}

size_t Length(std::string_view text) {
    size_t length = 0;
    for (; !text.empty(); ++length)
        TakeCharacter(text);
    return length;
}

std::string First(std::string_view text, size_t characters) {
    std::string_view rest = text;
    while (characters-- > 0 && !rest.empty())
        TakeCharacter(rest);
    return std::string(text.substr(0, text.size() - rest.size()));
}

// Blocks of letters in which capitals and small letters alternate; the parity is the capital's.
static bool Alternates(char32_t c, char32_t& parity) {
    struct Block {
        char32_t first, last, parity;
    };
    static constexpr Block kBlocks[] = {
        {0x100, 0x12F, 0}, {0x132, 0x137, 0},   {0x139, 0x148, 1},  {0x14A, 0x177, 0},
        {0x179, 0x17E, 1}, {0x1CD, 0x1DC, 1},   {0x1DE, 0x1EF, 0},  {0x1F8, 0x21F, 0},
        {0x222, 0x233, 0}, {0x460, 0x481, 0},   {0x48A, 0x4BF, 0},  {0x4C1, 0x4CE, 1},
        {0x4D0, 0x52F, 0}, {0x1E00, 0x1E95, 0}, {0x1EA0, 0x1EFF, 0}};
    for (const Block& block : kBlocks) {
        if (c < block.first || c > block.last) continue;
        parity = block.parity;
        return true;
    }
    return false;
}

char32_t Lower(char32_t c) {
    if (c < 0x80) return c >= 'A' && c <= 'Z' ? c + 32 : c;
    if (c >= 0xC0 && c <= 0xDE && c != 0xD7) return c + 32;
    if (c == 0x178) return 0xFF;
    if (c == 0x130) return 'i';
    if (c == 0x18F) return 0x259;
    if (c >= 0x391 && c <= 0x3A9) return c + 32;
    if (c >= 0x400 && c <= 0x40F) return c + 80;
    if (c >= 0x410 && c <= 0x42F) return c + 32;
    char32_t parity = 0;
    return Alternates(c, parity) && (c & 1) == parity ? c + 1 : c;
}

char32_t Upper(char32_t c) {
    if (c < 0x80) return c >= 'a' && c <= 'z' ? c - 32 : c;
    if (c >= 0xE0 && c <= 0xFE && c != 0xF7) return c - 32;
    if (c == 0xFF) return 0x178;
    if (c == 0x131) return 'I';
    if (c == 0x259) return 0x18F;
    if (c >= 0x3B1 && c <= 0x3C9 && c != 0x3C2) return c - 32;
    if (c >= 0x450 && c <= 0x45F) return c - 80;
    if (c >= 0x430 && c <= 0x44F) return c - 32;
    char32_t parity = 0;
    return Alternates(c, parity) && (c & 1) != parity ? c - 1 : c;
}

template <class Change>
static std::string Changed(std::string_view text, Change change) {
    std::string changed;
    changed.reserve(text.size());
    while (!text.empty())
        Append(changed, change(TakeCharacter(text)));
    return changed;
}

static constexpr char32_t kDottedCapital = 0x130, kDotlessSmall = 0x131;

std::string Lower(std::string_view text) {
    return Changed(text, [](char32_t c) { return Lower(c); });
}
std::string Upper(std::string_view text) {
    return Changed(text, [](char32_t c) { return Upper(c); });
}
std::string LowerTurkish(std::string_view text) {
    return Changed(text, [](char32_t c) { return c == 'I' ? kDotlessSmall : Lower(c); });
}
std::string UpperTurkish(std::string_view text) {
    return Changed(text, [](char32_t c) { return c == 'i' ? kDottedCapital : Upper(c); });
}

static std::string ChangedFirst(std::string_view text, char32_t (*change)(char32_t)) {
    if (text.empty()) return {};
    std::string changed;
    Append(changed, change(TakeCharacter(text)));
    return changed.append(text);
}
std::string UpperFirst(std::string_view text) {
    return ChangedFirst(text, Upper);
}
std::string LowerFirst(std::string_view text) {
    return ChangedFirst(text, Lower);
}

char32_t WithoutAccent(char32_t c) {
    struct Family {
        char32_t base;
        std::u32string_view accented;
    };
    static constexpr Family kFamilies[] = {
        {'a', U"àáâãäåāăąǎ"}, {'c', U"çćĉċč"}, {'d', U"ďđð"},       {'e', U"èéêëēĕėęěẽ"},
        {'g', U"ĝğġģ"},       {'h', U"ĥħ"},    {'i', U"ìíîïĩīĭįı"}, {'j', U"ĵ"},
        {'k', U"ķ"},          {'l', U"ĺļľŀł"}, {'n', U"ñńņňŉ"},     {'o', U"òóôõöøōŏőǒ"},
        {'r', U"ŕŗř"},        {'s', U"śŝşšș"}, {'t', U"ţťŧț"},      {'u', U"ùúûüũūŭůűųǔ"},
        {'w', U"ŵ"},          {'y', U"ýÿŷ"},   {'z', U"źżž"},       {U'е', U"ёѐ"},
        {U'и', U"йѝӣ"},       {U'і', U"ї"},    {U'г', U"ґѓғ"},      {U'к', U"ќқ"},
        {U'у', U"ўұүӯ"},      {U'а', U"ә"},    {U'н', U"ң"},        {U'о', U"ө"}};
    if (c < 0xC0) return c;
    const char32_t lower = Lower(c);
    for (const Family& family : kFamilies)
        if (family.accented.find(lower) != family.accented.npos)
            return lower == c ? family.base : Upper(family.base);
    return c;
}

std::optional<std::string> LatinOf(char32_t small) {
    struct Letter {
        char32_t letter;
        std::string_view latin;
    };
    static constexpr Letter kLetters[] = {
        {U'ß', "ss"}, {U'æ', "ae"}, {U'œ', "oe"}, {U'þ', "th"}, {U'’', "'"},   {U'ʼ', "'"},
        {U'а', "a"},  {U'б', "b"},  {U'в', "v"},  {U'г', "g"},  {U'д', "d"},   {U'е', "e"},
        {U'ж', "zh"}, {U'з', "z"},  {U'и', "i"},  {U'й', "y"},  {U'к', "k"},   {U'л', "l"},
        {U'м', "m"},  {U'н', "n"},  {U'о', "o"},  {U'п', "p"},  {U'р', "r"},   {U'с', "s"},
        {U'т', "t"},  {U'у', "u"},  {U'ф', "f"},  {U'х', "kh"}, {U'ц', "ts"},  {U'ч', "ch"},
        {U'ш', "sh"}, {U'ъ', ""},   {U'ы', "y"},  {U'ь', ""},   {U'щ', "sch"}, {U'э', "e"},
        {U'ю', "yu"}, {U'я', "ya"}, {U'є', "ye"}, {U'і', "i"},  {U'ї', "yi"},  {U'ҳ', "h"},
        {U'һ', "h"},  {U'ҷ', "j"},  {U'ј', "j"},  {U'љ', "lj"}, {U'њ', "nj"},  {U'ћ', "c"},
        {U'ђ', "dj"}, {U'џ', "dz"}, {U'ə', "a"},  {U'ʻ', "'"}};
    for (const char32_t c : {small, WithoutAccent(small)}) {
        if (c < 0x80) return std::string(1, static_cast<char>(c));
        for (const Letter& known : kLetters)
            if (known.letter == c) return std::string(known.latin);
    }
    return {};
}

bool EqualsIgnoreCase(std::string_view one, std::string_view other) {
    while (!one.empty() && !other.empty())
        if (Lower(TakeCharacter(one)) != Lower(TakeCharacter(other))) return false;
    return one.empty() && other.empty();
}

bool ContainsIgnoreCase(std::string_view text, std::string_view part) {
    return Lower(text).find(Lower(part)) != std::string::npos;
}

static char32_t Folded(char32_t c) {
    return Lower(WithoutAccent(c));
}

// "Weiß" is found by "weiss", "Kjær" by "kjaer"; but Cyrillic stays: "с" doesn't look for "ш".
static std::string ForSearch(std::string_view text) {
    std::string folded;
    while (!text.empty()) {
        const char32_t c = Folded(TakeCharacter(text));
        const bool cyrillic = c >= 0x400 && c < 0x530;
        if (const auto latin = cyrillic ? std::nullopt : LatinOf(c))
            folded += *latin;
        else
            Append(folded, c);
    }
    return folded;
}

bool ContainsIgnoreCaseAndAccents(std::string_view text, std::string_view part) {
    return ForSearch(text).find(ForSearch(part)) != std::string::npos;
}

// "ё" stands with "е", but "й" and "ї" are letters of their own.
static char32_t SortLetter(char32_t c) {
    const char32_t lower = Lower(c);
    if (lower == U'й') return lower;
    if (lower == U'і') return U'и';
    if (lower == U'є') return U'е';
    return Folded(c);
}

int CompareForReader(std::string_view one, std::string_view other) {
    std::string_view a = one, b = other;
    while (!a.empty() && !b.empty()) {
        const char32_t first = SortLetter(TakeCharacter(a)), second = SortLetter(TakeCharacter(b));
        if (first != second) return first < second ? -1 : 1;
    }
    if (a.empty() != b.empty()) return a.empty() ? -1 : 1;
    if (const int byAccent = Lower(one).compare(Lower(other))) return byAccent;
    return other.compare(one);  // small letters first
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    const size_t first = text.find_first_not_of(kBlanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (size_t start = 0;;) {
        const size_t end = text.find(separator, start);
        parts.emplace_back(text.substr(start, end == text.npos ? end : end - start));
        if (end == text.npos) return parts;
        start = end + 1;
    }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string joined;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (i > 0) joined += separator;
        joined += parts[i];
    }
    return joined;
}
void AddPart(std::string& line, std::string_view part, std::string_view separator) {
    if (!line.empty() && !part.empty()) line += separator;
    line += part;
}
std::string Signed(int value) {
    return value < 0 ? "−" + std::to_string(-value) : "+" + std::to_string(value);
}

std::string FullName(std::string_view firstName, std::string_view lastName) {
    return std::string(Trim(std::string(firstName) + " " + std::string(lastName)));
}
std::string Surname(std::string_view fullName) {
    const std::string_view name = Trim(fullName);
    const size_t blank = name.find(' ');
    return std::string(blank == name.npos ? name : Trim(name.substr(blank + 1)));
}

std::string Sentences(std::vector<std::string> sentences) {
    std::erase(sentences, "");
    return Join(sentences, " ");
}

std::string Replace(std::string_view text, std::string_view part, std::string_view by) {
    std::string replaced;
    while (true) {
        const size_t found = part.empty() ? text.npos : text.find(part);
        replaced += text.substr(0, found);
        if (found == text.npos) return replaced;
        replaced += by;
        text.remove_prefix(found + part.size());
    }
}

}  // namespace Text
