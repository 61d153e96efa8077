// Names for people whom nobody wrote by hand.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"

class Random;

struct NameBankDef {
    std::vector<std::string> firstNames, lastNames, femaleFirstNames;
    std::vector<std::string> reservedFullNames;  // of famous people: never given
    RECORD(NameBankDef, firstNames, lastNames, femaleFirstNames, reservedFullNames)

    bool IsUsable() const { return !firstNames.empty() && !lastNames.empty(); }
    bool IsReserved(std::string_view first, std::string_view last) const;
    std::string RandomName(Random& random) const;
    std::string RandomFemale(Random& random) const;
    std::string RandomFirst(Random& random) const;
    std::string RandomFemaleFirst(Random& random) const;
};

// Deals names from shuffled decks: none comes again before its deck is used up.
class NameDealer {
public:
    NameDealer(const NameBankDef* bank, Random& random);
    std::string Next();

private:
    struct Deck {
        std::vector<std::string> names;
        size_t next = 0;
    };
    void Reshuffle(Deck& deck, const std::vector<std::string>& names);
    const std::string& Take(Deck& deck, const std::vector<std::string>& names);

    const NameBankDef* bank;
    Random& random;
    Deck firsts, lasts;
};
