#include "Data/NameBankDef.h"

#include <algorithm>

#include "Core/L.h"
#include "Platform/Random.h"
#include "Platform/Text.h"

constexpr int kTriesForFreeName = 8;

static const std::string& AnyOf(const std::vector<std::string>& names, Random& random) {
    return names[static_cast<size_t>(random.Next(static_cast<int>(names.size())))];
}

bool NameBankDef::IsReserved(std::string_view first, std::string_view last) const {
    const auto isThis = [&](std::string_view full) {
        return full.size() == first.size() + last.size() + 1 && full[first.size()] == ' ' &&
               Text::EqualsIgnoreCase(full.substr(0, first.size()), first) &&
               Text::EqualsIgnoreCase(full.substr(first.size() + 1), last);
    };
    return std::any_of(reservedFullNames.begin(), reservedFullNames.end(), isThis);
}

std::string NameBankDef::RandomName(Random& random) const {
    if (!IsUsable()) return "Player";
    const std::string& first = AnyOf(firstNames, random);
    const std::string* last = &AnyOf(lastNames, random);
    for (int tries = 0; tries < kTriesForFreeName && IsReserved(first, *last); ++tries)
        last = &AnyOf(lastNames, random);
    return first + " " + *last;
}

std::string NameBankDef::RandomFemale(Random& random) const {
    if (!IsUsable()) return "Player";
    if (femaleFirstNames.empty()) return RandomName(random);
    const std::string& first = AnyOf(femaleFirstNames, random);
    return first + " " + AnyOf(lastNames, random);
}

std::string NameBankDef::RandomFirst(Random& random) const {
    return IsUsable() ? AnyOf(firstNames, random) : "Miro";
}

std::string NameBankDef::RandomFemaleFirst(Random& random) const {
    return femaleFirstNames.empty() ? RandomFirst(random) : AnyOf(femaleFirstNames, random);
}

NameDealer::NameDealer(const NameBankDef* bank, Random& random) : bank(bank), random(random) {
    if (!bank) return;
    Reshuffle(firsts, bank->firstNames);
    Reshuffle(lasts, bank->lastNames);
}

void NameDealer::Reshuffle(Deck& deck, const std::vector<std::string>& names) {
    deck = {names, 0};
    for (size_t left = names.size(); left > 1; --left)
        std::swap(deck.names[static_cast<size_t>(random.Next(static_cast<int>(left)))],
                  deck.names[left - 1]);
}

const std::string& NameDealer::Take(Deck& deck, const std::vector<std::string>& names) {
    if (deck.next == deck.names.size()) Reshuffle(deck, names);
    return deck.names[deck.next++];
}

std::string NameDealer::Next() {
    if (firsts.names.empty() || lasts.names.empty()) return std::string(L::T("Игрок"));
    const std::string first = Take(firsts, bank->firstNames);
    std::string last = Take(lasts, bank->lastNames);
    for (int tries = 0; tries < kTriesForFreeName && bank->IsReserved(first, last); ++tries)
        last = Take(lasts, bank->lastNames);
    return first + " " + last;
}
