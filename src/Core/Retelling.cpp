#include "Core/Retelling.h"

#include <algorithm>
#include <initializer_list>
#include <utility>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Platform/Text.h"

namespace {

// "меню|Зал славы": a word that has its own translation where it stands.
bool HasContext(std::string_view russian) {
    return russian.find('|') != russian.npos;
}
std::string_view WithoutContext(std::string_view russian) {
    const size_t context = russian.find('|');
    return context == russian.npos ? russian : russian.substr(context + 1);
}

// "Победа" and "Выиграть" may be one word elsewhere: what is told is rather the thing.
bool IsPlainer(std::string_view one, std::string_view other) {
    return std::pair(one.size(), one) < std::pair(other.size(), other);
}

std::string Now(std::string_view russian) {
    const std::string_view* own = Localization::Find(russian);
    return std::string(own ? *own : Localization::T(WithoutContext(russian)));
}

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

// "11.2032", "11/2032"
bool IsMonth(std::string_view text) {
    return text.size() == 7 && (text[2] == '.' || text[2] == '/') &&
           std::count_if(text.begin(), text.end(), IsDigit) == 6;
}

bool TakeStart(std::string_view& text, std::string_view start) {
    if (start.empty() || !text.starts_with(start)) return false;
    text.remove_prefix(start.size());
    return true;
}

size_t LettersOf(std::string_view text) {
    size_t letters = 0;
    while (!text.empty()) {
        const char32_t c = Text::TakeCharacter(text);
        letters += Text::Lower(c) != Text::Upper(c);
    }
    return letters;
}

// "A. B", "A · B": what fills a place in a text is one thing. "3. Lig" is one, too, "3. Prim: " is
// not.
bool IsSeveral(std::string_view text) {
    for (const std::string_view joint : {" · ", "\n", "! ", "? ", ". "})
        for (size_t at = text.find(joint); at != text.npos; at = text.find(joint, at + 1))
            if (joint != ". " || at == 0 || !IsDigit(text[at - 1]) ||
                text.find(": ", at) != text.npos)
                return true;
    return false;
}

bool IsCyrillic(GameLanguage language) {
    return language == GameLanguage::Russian || language == GameLanguage::Ukrainian;
}

}  // namespace

Retelling::Retelling(GameLanguage from, Names names)
    : from(from),
      names(std::move(names)),
      texts(Localization::TextsOf(from == GameLanguage::Russian ? Localization::Current() : from)) {
    Plural::MeetAll();  // the game may have begun just now
    for (const auto& [russian, shown] : texts.strings)
        Learn(russian, from == GameLanguage::Russian ? WithoutContext(russian) : shown);
    if (from == GameLanguage::Russian)  // a few names are shown otherwise there, too
        for (const auto& [russian, shown] : Localization::TextsOf(from).strings)
            Learn(russian, shown);
    std::sort(patterns.begin(), patterns.end(), [](const Pattern& one, const Pattern& other) {
        return std::pair(other.letters, one.russian) < std::pair(one.letters, other.russian);
    });
    for (auto& [shown, sources] : words)
        std::sort(sources.begin(), sources.end(), IsPlainer);
}

void Retelling::Learn(std::string_view russian, std::string_view shown) {
    Pattern pattern{russian, {}, {}};
    size_t start = 0;
    for (size_t open; (open = shown.find('{', start)) != shown.npos;) {
        const size_t close = shown.find('}', open);
        if (close == shown.npos || !IsDigit(shown[open + 1])) return;
        pattern.between.push_back(shown.substr(start, open - start));
        pattern.order.push_back(static_cast<size_t>(shown[open + 1] - '0'));
        start = close + 1;
    }
    if (pattern.order.empty()) return words[shown].push_back(russian);
    pattern.between.push_back(shown.substr(start));
    const std::string_view title = pattern.between.front();
    if (!title.empty() && title.find(' ') == title.size() - 1)
        titles.insert(title.substr(0, title.size() - 1));
    bool alone = true;  // "{0}" would fit everything
    for (const std::string_view part : pattern.between) {
        pattern.letters += LettersOf(part);
        alone &= Text::Trim(part).empty();
        for (const std::string_view mark : {"(", "«", "“", "\""})
            pattern.encloses |= part.find(mark) != part.npos;
    }
    if (!alone) patterns.push_back(std::move(pattern));
}

std::optional<std::string> Retelling::Tell(std::string_view told) {
    const auto [entry, isNew] = known.try_emplace(std::string(told));
    if (!isNew) return entry->second;
    Told found = Find(told);
    return known[std::string(told)] = std::move(found);  // more may have become known meanwhile
}

Retelling::Told Retelling::Find(std::string_view told) {
    if (told.empty()) return "";
    if (Told word = Word(told)) return word;
    if (Told number = Number(told)) return number;
    if (Told counted = Counted(told)) return counted;
    const std::string_view first = told.substr(0, told.find(' '));
    if (Told filled = Number(first) ? Filled(told) : Told()) return filled;  // "$856 a week"
    if (Told beside = BesideNumber(told)) return beside;
    // "Manager Saul Castro" is no name, though every word begins like one.
    const bool hasTitle = titles.contains(first) || words.contains(first);
    if (Told titled = hasTitle ? Filled(told) : Told()) return titled;
    if (Told name = Name(told)) return name;
    if (Told filled = Filled(told)) return filled;
    return InParts(told);
}

Retelling::Told Retelling::Word(std::string_view told, bool small) const {
    const auto found = words.find(told);
    if (found == words.end()) return {};
    const std::vector<std::string_view>& sources = found->second;
    const auto fits = std::find_if(sources.begin(), sources.end(), [&](std::string_view source) {
        return !small || Text::LowerFirst(source) == source;
    });
    return Now(fits == sources.end() ? sources.front() : *fits);
}

// "−1,200", "69%", "⁠$1.2M", "2nd", "2027/28"
Retelling::Told Retelling::Number(std::string_view told) const {
    if (IsMonth(told)) return L::F(L::C("месяц", "{0}.{1}"), told.substr(0, 2), told.substr(3));
    const LanguageInfo& was = Localization::Info(from);
    const LanguageInfo& is = Localization::CurrentInfo();
    std::string number;
    bool percent = false;
    size_t first = std::string::npos, end = 0;  // of its digits
    const auto take = [&](std::string_view was, std::string_view is) {
        const bool found = TakeStart(told, was);
        if (found) number += is;
        return found;
    };
    const auto takeAny = [&](std::initializer_list<std::string_view> signs, bool keep) {
        return std::any_of(signs.begin(), signs.end(),
                           [&](std::string_view sign) { return take(sign, keep ? sign : ""); });
    };
    const auto takeBetween = [&](std::string_view was, std::string_view is) {
        return told.size() > was.size() && IsDigit(told[was.size()]) && take(was, is);
    };
    while (!told.empty()) {
        if (IsDigit(told.front())) {
            first = std::min(first, number.size());
            number += told.front();
            end = number.size();
            told.remove_prefix(1);
        } else if (TakeStart(told, "%")) {
            percent = true;
        } else if (first == std::string::npos) {
            if (!takeAny({"+", "−", "-", "×", "$", "\u2060"}, true)) return {};
        } else if (!takeBetween(was.Numbers.decimal, is.Numbers.decimal) &&
                   !takeBetween(was.Numbers.thousands, is.Numbers.thousands) &&
                   !takeBetween("/", "/") && !take(was.Millions, is.Millions) &&
                   !takeAny({"'", "′"}, true) && !takeAny({"st", "nd", "rd", "th"}, false)) {
            return {};
        }
    }
    if (first == std::string::npos) return {};
    if (percent) number.insert(is.Numbers.percentFirst ? first : end, "%");
    return number;
}

// "3 goals"
Retelling::Told Retelling::Counted(std::string_view told) const {
    const size_t blank = told.find(' ');
    if (blank == told.npos || !std::all_of(told.begin(), told.begin() + blank, IsDigit)) return {};
    const int64_t count = std::atoll(std::string(told.substr(0, blank)).c_str());
    const std::string_view word = told.substr(blank + 1);
    std::vector<std::string_view> sources;
    if (from == GameLanguage::Russian) sources = Plural::SingularsOf(word);
    for (const Localization::Table& table : texts.read)
        for (const auto& [russian, one, few, other] : table.plurals)
            if (from != GameLanguage::Russian && (word == one || word == few || word == other))
                sources.push_back(russian);
    if (sources.empty()) return {};
    const Told counted = Plural::Again(count, sources.front());
    // Years are counted with another word when they are an age.
    const bool certain = std::all_of(sources.begin(), sources.end(), [&](std::string_view source) {
        return !HasContext(source) || Plural::Again(count, source) == counted;
    });
    return certain ? counted : Told();
}

// "August 2026", "manager +3", "25 October"
Retelling::Told Retelling::BesideNumber(std::string_view told) {
    for (const size_t blank : {told.find(' '), told.rfind(' ')}) {
        if (blank == told.npos) return {};
        const std::string_view left = told.substr(0, blank), right = told.substr(blank + 1);
        const Told before = Number(left), after = Number(right);
        if (!before == !after) continue;
        const Told word = before ? Word(right, true) : Word(left);
        if (word) return (before ? *before : *word) + " " + (before ? *word : *after);
    }
    return {};
}

// Of a player, a club or a brand: it stays as it is.
Retelling::Told Retelling::Name(std::string_view told) const {
    constexpr size_t kLongest = 5, kSmall = 3;  // words; letters of "de" and "van"
    if (names.contains(std::string(told))) return Told(told);
    if (told.find_first_of(".,:;!?()") != told.npos || told.find(" · ") != told.npos) return {};
    if (Localization::HasCyrillic(told) && !IsCyrillic(Localization::Current())) return {};
    const std::vector<std::string> parts = Text::Split(told, ' ');
    const auto isCapital = [](std::string_view word) {
        const char32_t c = word.empty() ? 0 : Text::TakeCharacter(word);
        return Text::Lower(c) != c;
    };
    const bool holds = parts.size() <= kLongest && isCapital(parts.front()) &&
                       std::all_of(parts.begin(), parts.end(), [&](const std::string& part) {
                           return isCapital(part) || Text::Length(part) <= kSmall;
                       });
    return holds ? Told(told) : Told();
}

Retelling::Told Retelling::Filled(std::string_view told) {
    for (const Pattern& pattern : patterns) {
        const auto& between = pattern.between;
        if (!told.starts_with(between.front()) || !told.ends_with(between.back())) continue;
        if (told.size() <= between.front().size() + between.back().size()) continue;
        std::string_view rest = told.substr(between.front().size());
        rest.remove_suffix(between.back().size());
        std::vector<std::string> filling(10);
        bool fits = true;
        for (size_t i = 0; fits && i < pattern.order.size(); ++i) {
            const bool last = i + 1 == pattern.order.size();
            if (!last && between[i + 1].empty()) continue;  // the next place has what fills both
            const size_t end = last ? rest.size() : rest.find(between[i + 1], 1);
            fits = end != rest.npos && end > 0 && end <= rest.size();
            if (!fits) break;
            const std::string_view part = rest.substr(0, end);
            // After a label or a sentence may stand another.
            const bool isOne =
                words.contains(part) || names.contains(std::string(part)) ||
                (!IsSeveral(part) && (!part.ends_with('.') || between[i].ends_with(": ") ||
                                      between[i].ends_with(". ")));
            // Without words around it, only a score is certain: "2–1".
            const bool certain = pattern.letters > 0 || pattern.encloses ||
                                 std::all_of(part.begin(), part.end(), IsDigit);
            const Told again = isOne && certain ? Tell(part) : Told();
            fits = again.has_value();
            if (fits) filling[pattern.order[i]] = *again;
            if (!last) rest.remove_prefix(std::min(rest.size(), end + between[i + 1].size()));
        }
        if (!fits) continue;
        std::vector<FormatArgument> arguments(filling.begin(), filling.end());
        if (auto text = FillFormat(Now(pattern.russian), arguments, L::Numbers())) return text;
    }
    return {};
}

// Sentences, lists and labels.
Retelling::Told Retelling::InParts(std::string_view told) {
    for (const std::string_view mark : {"— ", "✓ "})
        if (told.starts_with(mark)) {
            const Told item = Tell(told.substr(mark.size()));
            return item ? std::string(mark) + *item : Told();
        }
    for (const std::string_view joint : {"\n", ". ", "! ", "? ", " · ", " — ", ": ", ", "}) {
        for (size_t at = told.find(joint); at != told.npos; at = told.find(joint, at + 1)) {
            // A sentence keeps its end.
            const size_t end = at + (joint[0] == '.' || joint[0] == '!' || joint[0] == '?');
            const size_t next = at + joint.size();
            if (at == 0 || next >= told.size()) continue;
            const Told left = Tell(told.substr(0, end));
            // "The transfer window" and ": clubs are asking for you."
            if (const Told tail = left ? Word(told.substr(end)) : Told()) return *left + *tail;
            const Told right = left ? Tell(told.substr(next)) : Told();
            if (right) return *left + std::string(told.substr(end, next - end)) + *right;
        }
    }
    if (!told.ends_with('.')) return {};
    const Told sentence = Tell(told.substr(0, told.size() - 1));
    return sentence ? *sentence + "." : Told();
}
