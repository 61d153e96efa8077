// The language of the game: which one it is, its tables and how it counts. Russian is the source
// language and has no table. Callers that only show texts use L.h.
#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Core/NumberFormat.h"
#include "Platform/Record.h"
#include "Platform/Signal.h"

enum class GameLanguage { Russian, English, PortugueseBrazil, SpanishLatam, Turkish, Ukrainian };

struct LanguageInfo {
    GameLanguage Id;
    std::string_view Code;
    std::string_view NativeName;
    NumberFormat Numbers;       // decimal and thousands separators, place of the percent sign
    std::string_view Millions;  // after an amount in millions
    bool ZeroIsSingular;        // "0 gol", not "0 gols"

    bool UsesSingular(int64_t count) const;
};

namespace Localization {

struct Entry {
    std::string ru;
    std::string en;  // shown when tr is empty
    std::string tr;  // in whatever language but English
    RECORD(Entry, ru, en, tr)
};

// The forms of a counted word, by its Russian singular.
struct PluralEntry {
    std::string ru;
    std::string one;
    std::string few;  // empty in languages with two forms
    std::string other;
    RECORD(PluralEntry, ru, one, few, other)
};

struct Table {
    std::vector<Entry> entries;
    std::vector<PluralEntry> plurals;
    RECORD(Table, entries, plurals)
};

// What a language says, by the Russian source. The maps point into what was read, which keeps its
// place.
struct Texts {
    std::deque<Table> read;
    std::string ofPage;  // all of them, on a page
    std::unordered_map<std::string_view, std::string_view> strings;
    std::unordered_map<std::string_view, const PluralEntry*> plurals;

    void Apply(std::string_view name, std::string_view json);
    // As a page has them (tools/site): most stand in the content in Russian, and come without it.
    void ApplyOfPage(std::string texts);
    // A counted word may also be shown without a count. Called when all tables are in.
    void AddSingulars();
};

std::span<const LanguageInfo> Languages();
const LanguageInfo& Info(GameLanguage language);
std::string_view Code(GameLanguage language);
std::optional<GameLanguage> FromSaved(int number);
// Whether the game can be read in it. Settings offer no other.
bool HasTable(GameLanguage language);
// "pt-BR", "uk": the language that a device asks for.
GameLanguage FromSystem(std::string_view deviceLanguage);

// The player's choice, or what the device asks for. Called once at the start.
void Load();
// On a page the texts may have to be fetched first; `done` hears whether they could be.
void Set(GameLanguage language, std::function<void(bool)> done = {});
Signal& Changed();  // raised after the language was set

GameLanguage Current();
bool IsRussian();
const LanguageInfo& CurrentInfo();

std::string_view T(std::string_view russian);
// All texts of the current language, and those of any other, read anew.
const Texts& TextsNow();
Texts TextsOf(GameLanguage language);
// The translation in the tables, or none.
const std::string_view* Find(std::string_view russian);
std::string TIn(GameLanguage language, std::string_view russian);
// The forms of a counted word in the current language; none in Russian.
const PluralEntry* TryPlural(std::string_view russianOne);
// Which of the Russian keys is shown as this text in any language.
std::optional<std::string> KeyOf(std::string_view text, const std::vector<std::string>& keys);
bool HasCyrillic(std::string_view text);

// While developing: logs every Russian text that is asked for and has no translation, once. Texts
// that were translated and then filled are marked, or they would be reported when shown.
void ReportMissing(bool on);
void MarkTranslated(std::string_view text);

void UseForTests(GameLanguage language, std::string_view json, std::string_view contentJson = "");
void ResetForTests();

}  // namespace Localization
