#include "Core/Localization.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <unordered_set>

#include "Core/Telemetry.h"
#include "Platform/Device.h"
#include "Platform/Download.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Preferences.h"
#include "Platform/Resources.h"
#include "Platform/Text.h"

bool LanguageInfo::UsesSingular(int64_t count) const {
    return count == 1 || count == -1 || (count == 0 && ZeroIsSingular);
}

namespace Localization {

namespace {

constexpr std::string_view kPreference = "Corvane.Language";

// Names of languages and units are as they are: not shown through the tables.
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

Texts RussianTexts() {
    Texts tables;
    for (const auto& [russian, shown] : kRussianOverrides)
        tables.strings[russian] = shown;
    return tables;
}

Texts ReadTexts(GameLanguage language) {
    if (language == GameLanguage::Russian) return RussianTexts();
    Texts tables;
    const std::string folder = fmt::format("translations/{}", Code(language));
    if (auto all = Resources::Text(folder + "/all"))
        tables.ApplyOfPage(std::move(*all));
    else
        for (const std::string& name : Resources::List(folder))
            if (const auto json = Resources::Text(name)) tables.Apply(name, *json);
    tables.AddSingulars();
    return tables;
}

// What is asked of languages other than the current one: names. On a page they are all that is
// there.
const Texts& OtherTables(GameLanguage language) {
    static std::map<GameLanguage, Texts> tables;
    const auto [entry, isNew] = tables.try_emplace(language);
    if (!isNew) return entry->second;
    if (const auto names = Resources::Text(fmt::format("translations/{}/names", Code(language))))
        entry->second.Apply("names", *names);
    else
        entry->second = ReadTexts(language);
    return entry->second;
}

struct State {
    GameLanguage language = GameLanguage::Russian;
    Texts tables = RussianTexts();
};

struct Development {
    bool reporting = false;
    std::unordered_set<std::string> produced, reported;
};

Development& Reports() {
    static Development development;
    return development;
}

State& Now() {
    static State state;
    return state;
}

std::optional<GameLanguage> Chosen() {
    return FromSaved(Preferences::GetInt(kPreference, -1));
}

void Use(GameLanguage language) {
    Now() = {language, ReadTexts(language)};
    Device::SetPageLanguage(std::string(Code(language)), Chosen() == language);
    if (language != GameLanguage::Russian && Now().tables.read.empty())
        Log::Warning(fmt::format("[Localization] нет таблицы {}", Code(language)));
}

void Report(std::string_view russian, const std::string_view* translation) {
    Development& development = Reports();
    if (translation) {
        development.produced.emplace(*translation);
    } else if (!IsRussian() && HasCyrillic(russian) &&
               !development.produced.contains(std::string(russian)) &&
               development.reported.emplace(russian).second) {
        Log::Info(fmt::format("[Localization] нет перевода: {}", russian));
    }
}

}  // namespace

void Texts::Apply(std::string_view name, std::string_view json) {
    Table table;
    if (!ReadJson(json, table)) {
        Log::Warning(fmt::format("[Localization] таблица не читается: {}", name));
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

// Each text in quotes that has Russian letters, in their order.
template <class Take>
static void ForEachRussian(std::string_view json, Take take) {
    for (size_t at = 0; (at = json.find('"', at)) != json.npos; ++at) {
        const size_t start = ++at;
        bool isRussian = false;
        for (; at < json.size() && json[at] != '"'; ++at)
            isRussian |= (json[at] & 0xFE) == 0xD0;
        if (isRussian) take(json.substr(start, at - start));
    }
}

void Texts::ApplyOfPage(std::string texts) {
    ofPage = std::move(texts);
    std::string_view rest = ofPage;
    const auto next = [&rest] {  // each ends with a zero
        const std::string_view text = rest.substr(0, rest.find('\0'));
        rest.remove_prefix(std::min(text.size() + 1, rest.size()));
        return text;
    };
    Apply("all", next());
    for (std::string_view russian; !(russian = next()).empty();)
        strings[russian] = next();
    while (!rest.empty()) {
        const std::string file(next());
        // While an update is on its way to the host, the content may be another version's: then
        // these texts are passed over.
        ForEachRussian(Resources::Part(file, next()),
                       [&](std::string_view russian) { strings[russian] = next(); });
        while (!next().empty()) {
        }
    }
}

void Texts::AddSingulars() {
    for (const auto& [russian, entry] : plurals)
        if (!entry->one.empty()) strings.try_emplace(russian, entry->one);
}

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

bool HasTable(GameLanguage language) {
    return language == GameLanguage::Russian ||
           !Resources::List(fmt::format("translations/{}", Code(language))).empty();
}

GameLanguage FromSystem(std::string_view deviceLanguage) {
    const std::string language =
        Text::Lower(deviceLanguage.substr(0, deviceLanguage.find_first_of("-_.@")));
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

// A page has only the names of most languages until somebody reads them.
static void Bring(GameLanguage language, std::function<void(bool)> done) {
    const std::string folder = fmt::format("translations/{}", Code(language));
    const std::vector<std::string> tables = Resources::List(folder);
    const bool there = tables.size() > 1 || (tables.size() == 1 && tables[0] != folder + "/names");
    if (language == GameLanguage::Russian || there) return done(true);
    Download::Bring(fmt::format("translations/{}/all", Code(language)), std::move(done));
}

static void Change(GameLanguage language) {
    Use(language);
    Telemetry::SetUserProperty("language", Code(language));
    Changed().Raise();
}

// The last that he was to read: one that was asked for before may still be on its way.
static GameLanguage wanted = GameLanguage::Russian;

void Load() {
    const GameLanguage asked = FromSystem(Device::Language());
    const GameLanguage device = HasTable(asked) ? asked : GameLanguage::English;
    const std::optional<GameLanguage> chosen = Chosen();
    const GameLanguage language = chosen && HasTable(*chosen) ? *chosen : device;
    // A page that did not know of his choice has brought the texts of another language: he reads
    // that one until those of his own are there.
    if (language != device) Use(device);
    wanted = language;
    Bring(language, [language](bool there) {
        if (there && language == wanted) Change(language);
    });
}

void Set(GameLanguage language, std::function<void(bool)> done) {
    wanted = language;
    if (language == Current()) return;
    if (!FromSaved(static_cast<int>(language))) {
        Log::Warning(
            fmt::format("[Localization] неизвестный язык: {}", static_cast<int>(language)));
        return;
    }
    Bring(language, [language, done = std::move(done)](bool there) {
        if (language != wanted) return;
        if (there) {
            Preferences::SetInt(kPreference, static_cast<int>(language));
            Change(language);
        }
        if (done) done(there);
    });
}

Signal& Changed() {
    static Signal changed;
    return changed;
}

std::string_view T(std::string_view russian) {
    const std::string_view* translation = Find(russian);
    const std::string_view shown = translation ? *translation : russian;
    if (Reports().reporting) Report(russian, translation);
    return shown;
}

std::string TIn(GameLanguage language, std::string_view russian) {
    const auto& strings = OtherTables(language).strings;
    const auto found = strings.find(russian);
    return std::string(found == strings.end() ? russian : found->second);
}

std::optional<std::string> KeyOf(std::string_view text, const std::vector<std::string>& keys) {
    if (text.empty()) return std::nullopt;
    for (const LanguageInfo& language : kLanguages)
        for (const std::string& key : keys)
            if (TIn(language.Id, key) == text) return key;
    return std::nullopt;
}

const Texts& TextsNow() {
    return Now().tables;
}
Texts TextsOf(GameLanguage language) {
    return ReadTexts(language);
}

const std::string_view* Find(std::string_view russian) {
    const auto& strings = Now().tables.strings;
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

void ReportMissing(bool on) {
    Reports() = Development{on, {}, {}};
}

void MarkTranslated(std::string_view text) {
    if (Reports().reporting) Reports().produced.emplace(text);
}

void UseForTests(GameLanguage language, std::string_view json, std::string_view contentJson) {
    State state{language, language == GameLanguage::Russian ? RussianTexts() : Texts{}};
    state.tables.Apply("test", json);
    if (!contentJson.empty()) state.tables.Apply("test content", contentJson);
    state.tables.AddSingulars();
    Now() = std::move(state);
}

void ResetForTests() {
    Now() = State{};
}

}  // namespace Localization
