#include "UI/Kit/ForeignNames.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>

#include "Core/Localization.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/ForeignWords.h"
#include "Platform/Toolkit/Toolkit.h"

namespace {

using Words = std::unordered_set<std::string>;

struct Word {
    std::string_view text;
    bool capital = false;
    bool hasEnding = false;  // "Madrid'de": a name within a sentence
};

template <class Action>
void ForEachWord(std::string_view text, Action action) {
    for (Word word; !text.empty();) {
        const char* const at = text.data();
        const char32_t c = Text::TakeCharacter(text);
        const bool isCapital = Text::Lower(c) != c;
        if (isCapital || Text::Upper(c) != c) {
            if (word.text.empty()) word = {{at, 0}, isCapital};
            word.text = {word.text.data(), static_cast<size_t>(text.data() - word.text.data())};
            if (!text.empty()) continue;
        }
        if (!word.text.empty()) {
            word.hasEnding = c == '\'';
            action(word);
        }
        word = {};
    }
}

bool HasDot(std::string_view word) {
    return word.find('i') != std::string_view::npos;
}

// By the clubs' names, how the world calls them: "Venice".
std::unordered_map<std::string_view, std::string_view> ForeignClubs(const WorldDef& world) {
    std::unordered_map<std::string_view, std::string_view> names;
    for (const CountryDef& country : world.countries) {
        if (country.id == "tur") continue;
        for (const LeagueDef& division : country.divisions)
            for (const ClubEntry& club : division.clubs)
                names.emplace(club.clubName, club.shortName);
        for (const ClubEntry& club : country.reserveClubs)
            names.emplace(club.clubName, club.shortName);
    }
    return names;
}

// A city that Turks call otherwise than the world does is Turkish: "VENEDİK LAGUNA".
void AddTurkishCity(std::string_view shown, std::string_view abroad, Words& words) {
    const std::string_view city = shown.substr(0, shown.find(' '));
    if (HasDot(city) && !Text::ContainsIgnoreCaseAndAccents(abroad, city))
        words.insert(Text::Lower(city));
}

// All words with an "i" that the game itself says, the names that Turks bear, and what a pack calls
// their clubs. Whatever else has one is a foreign name.
Words TurkishWords(const WorldDef& world) {
    Words words;
    const auto clubs = ForeignClubs(world);
    for (const auto& [russian, shown] : Localization::TextsNow().strings) {
        if (const auto club = clubs.find(russian); club != clubs.end()) {
            AddTurkishCity(shown, club->second, words);
            continue;
        }
        ForEachWord(shown, [&](const Word& word) {
            if (HasDot(word.text) && !word.hasEnding) words.insert(Text::Lower(word.text));
        });
    }
    const CountryDef* home = world.FindCountry("tur");
    if (!home) return words;
    for (const auto* names :
         {&home->nameBank.firstNames, &home->nameBank.lastNames, &home->nameBank.femaleFirstNames})
        for (const std::string& name : *names)
            if (HasDot(name)) words.insert(Text::Lower(name));
    for (const LeagueDef& division : home->divisions)
        for (const ClubEntry& club : division.clubs)
            ForEachWord(NamePackService::Resolve(club.id, ""), [&](const Word& word) {
                if (HasDot(word.text)) words.insert(Text::Lower(word.text));
            });
    return words;
}

bool IsName(std::string_view text, const Words& turkish) {
    if (!HasDot(text)) return false;
    int capitals = 0, small = 0;
    bool foreign = false, own = false;
    ForEachWord(text, [&](const Word& word) {
        ++(word.capital ? capitals : small);
        if (HasDot(word.text)) (turkish.contains(Text::Lower(word.text)) ? own : foreign) = true;
    });
    return foreign && !own && capitals >= 2 * small;
}

// "Rakip: Finley Burton": only the names within are foreign.
std::string MarkNames(std::string_view text, const Words& turkish) {
    if (!HasDot(text) || IsName(text, turkish)) return {};
    std::string marked;
    size_t done = 0;
    ForEachWord(text, [&](const Word& word) {
        if (!word.capital || !HasDot(word.text) || turkish.contains(Text::Lower(word.text))) return;
        const size_t at = static_cast<size_t>(word.text.data() - text.data());
        marked.append(text.substr(done, at - done));
        marked.append(ForeignWords::Begin).append(word.text).append(ForeignWords::End);
        done = at + word.text.size();
    });
    if (done > 0) marked.append(text.substr(done));
    return marked;
}

}  // namespace

void ForeignNames::Watch(const WorldDef& world) {
    Toolkit::TellLanguages({});
    ForeignWords::MarkWith({});
    if (Localization::Current() != GameLanguage::Turkish) return;
    const auto words = std::make_shared<const Words>(TurkishWords(world));
    Toolkit::TellLanguages([words](std::string_view text) -> std::string_view {
        return IsName(text, *words) ? "en" : "";
    });
    ForeignWords::MarkWith([words](std::string_view text) { return MarkNames(text, *words); });
}
