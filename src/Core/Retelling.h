// Translates the texts that a career has saved, when the player changes the language. A career
// saves only the finished text. So its source is searched among the texts of the old language, and
// the values in it are translated too: numbers as the new language writes them, names as they are.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "Core/Localization.h"

class Retelling {
public:
    using Names = std::unordered_set<std::string>;
    // `names` are those of packs: they may look like anything.
    explicit Retelling(GameLanguage from, Names names = {});

    // Nothing when a part of it has no source that is certain enough.
    std::optional<std::string> Tell(std::string_view told);

private:
    // "Rumour: {0} are keeping an eye on you."
    struct Pattern {
        std::string_view russian;               // as the tables know it
        std::vector<std::string_view> between;  // the words around what fills it
        std::vector<size_t> order;              // which argument stands in each place
        size_t letters = 0;                     // of those words
        bool encloses = false;                  // in quotes or brackets
    };
    using Told = std::optional<std::string>;

    void Learn(std::string_view russian, std::string_view shown);
    Told Find(std::string_view told);
    Told Word(std::string_view told, bool small = false) const;  // "июня" rather than "Июнь"
    Told Number(std::string_view told) const;
    Told Counted(std::string_view told) const;
    Told BesideNumber(std::string_view told);
    Told Name(std::string_view told) const;
    Told Filled(std::string_view told);
    Told InParts(std::string_view told);

    const GameLanguage from;
    const Names names;
    Localization::Texts texts;  // of that language; in Russian those of this one
    std::unordered_map<std::string_view, std::vector<std::string_view>> words;  // without places
    std::unordered_set<std::string_view> titles;  // "Manager {0}" begins with one
    std::vector<Pattern> patterns;                // those with the most letters first
    std::unordered_map<std::string, Told> known;
};
