#include "Core/Localization.h"

#include <fmt/format.h>

#include <algorithm>
#include <deque>
#include <map>
#include <unordered_map>

#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Text.h"

bool LanguageInfo::UsesSingular(int64_t count) const {
    return count == 1 || count == -1 || (count == 0 && ZeroIsSingular);
}

namespace Localization {

namespace {

constexpr LanguageInfo kLanguages[] = {
    {GameLanguage::Russian, "ru", "Русский", {",", "\u00A0", false}, "\u00A0млн", false},
    {GameLanguage::English, "en", "English", {".", ",", false}, "M", false},
    {GameLanguage::PortugueseBrazil,
     "pt-BR",
     "Português (Brasil)",
     {",", ".", false},
     "\u00A0mi",
     true},
    {GameLanguage::SpanishLatam,
     "es-419",
     "Español (Latinoamérica)",
     {".", ",", false},
     "\u00A0M",
     false},
    {GameLanguage::Turkish, "tr", "Türkçe", {",", ".", true}, "\u00A0Mn", false},
    {GameLanguage::Ukrainian, "uk", "Українська", {",", "\u00A0", false}, "\u00A0млн", false},
};

constexpr std::pair<std::string_view, std::string_view> kRussianOverrides[] = {
    {"Лига чемпионов", "Champions Cup"},
    {"Лига Европы", "European Trophy"},
    {"Лига конференций", "Conference Trophy"},
};

using Translations = std::unordered_map<std::string_view, std::string_view>;

// The maps point into the tables, which keep their place.
struct Tables {
    std::deque<Table> read;
    Translations strings;
    std::unordered_map<std::string_view, const PluralEntry*> plurals;

    void Apply(std::string_view json) {
        Table table;
        if (!ReadJson(json, table)) {
            Log::Warning("[Localization] таблица не читается: not a JSON object");
            return;
        }
        const Table& kept = read.emplace_back(std::move(table));
        for (const Entry& entry : kept.entries) {
            const std::string& shown = entry.tr.empty() ? entry.en : entry.tr;
            if (!entry.ru.empty() && !shown.empty()) strings[entry.ru] = shown;
        }
        for (const PluralEntry& entry : kept.plurals)
            if (!entry.ru.empty()) plurals[entry.ru] = &entry;
    }

    // A counted word may also be shown without a count. Called when all tables are in.
    void AddSingulars() {
        for (const auto& [russian, entry] : plurals)
            if (!entry->one.empty()) strings.try_emplace(russian, entry->one);
    }
};

Tables RussianTables() {
    Tables tables;
    for (const auto& [russian, shown] : kRussianOverrides)
        tables.strings[russian] = shown;
    return tables;
}

struct State {
    GameLanguage language = GameLanguage::Russian;
    Tables tables = RussianTables();
};

State& Now() {
    static State state;
    return state;
}

}  // namespace

std::span<const LanguageInfo> Languages() {
    return kLanguages;
}

const LanguageInfo& Info(GameLanguage language) {
    for (const LanguageInfo& info : kLanguages)
        if (info.Id == language) return info;
    return kLanguages[0];
}

std::string_view Code(GameLanguage language) {
    return Info(language).Code;
}

std::optional<GameLanguage> FromSaved(int number) {
    for (const LanguageInfo& info : kLanguages)
        if (static_cast<int>(info.Id) == number) return info.Id;
    return std::nullopt;
}

GameLanguage FromSystem(std::string_view deviceLanguage) {
    const std::string_view language = deviceLanguage.substr(0, deviceLanguage.find_first_of("-_"));
    if (language == "ru" || language == "be") return GameLanguage::Russian;
    if (language == "pt") return GameLanguage::PortugueseBrazil;
    if (language == "es") return GameLanguage::SpanishLatam;
    if (language == "tr") return GameLanguage::Turkish;
    if (language == "uk") return GameLanguage::Ukrainian;
    return GameLanguage::English;
}

GameLanguage Current() {
    return Now().language;
}

bool IsRussian() {
    return Current() == GameLanguage::Russian;
}

const LanguageInfo& CurrentInfo() {
    return Info(Current());
}

std::string_view T(std::string_view russian) {
    const std::string_view* translation = Find(russian);
    return translation ? *translation : russian;
}

const std::string_view* Find(std::string_view russian) {
    const Translations& strings = Now().tables.strings;
    const auto found = strings.find(russian);
    return found == strings.end() ? nullptr : &found->second;
}

const PluralEntry* TryPlural(std::string_view russianOne) {
    const auto& plurals = Now().tables.plurals;
    const auto found = plurals.find(russianOne);
    return found == plurals.end() ? nullptr : found->second;
}

bool HasCyrillic(std::string_view text) {
    while (!text.empty()) {
        const char32_t c = Text::TakeCharacter(text);
        if (c == U'Ё' || c == U'ё' || (c >= U'А' && c <= U'я')) return true;
    }
    return false;
}

void UseForTests(GameLanguage language, std::string_view json, std::string_view contentJson) {
    State state{language, language == GameLanguage::Russian ? RussianTables() : Tables{}};
    state.tables.Apply(json);
    if (!contentJson.empty()) state.tables.Apply(contentJson);
    state.tables.AddSingulars();
    Now() = std::move(state);
}

void ResetForTests() {
    Now() = State{};
}

}  // namespace Localization
