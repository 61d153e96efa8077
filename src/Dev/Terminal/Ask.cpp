#include "Dev/Terminal/Ask.h"

#include <fmt/format.h>

#include <algorithm>
#include <iostream>

#include "Data/Content.h"

std::optional<std::string> Terminal::AskLine() {
    fmt::print("> ");
    std::fflush(stdout);
    std::string line;
    if (std::getline(std::cin, line)) return line;
    return std::nullopt;
}

std::optional<int> Terminal::AskNumber(size_t options) {
    while (const std::optional<std::string> line = AskLine()) {
        const bool number =
            !line->empty() && line->size() < 3 &&
            std::all_of(line->begin(), line->end(), [](char c) { return c >= '0' && c <= '9'; });
        const int choice = number ? std::stoi(*line) : 0;
        if (choice >= 1 && choice <= static_cast<int>(options)) return choice - 1;
        fmt::print("Type a number from 1 to {}.\n", options);
    }
    return std::nullopt;
}

const PositionDef* Terminal::PositionNamed(const Content& content, const std::string& id) {
    if (const PositionDef* position = content.FindPosition(id)) return position;
    fmt::print(stderr, "There is no position \"{}\". There are:", id);
    for (const PositionDef& one : content.positions)
        fmt::print(stderr, " {}", one.id);
    fmt::print(stderr, "\n");
    return nullptr;
}

const CountryDef* Terminal::CountryNamed(const Content& content, const std::string& id) {
    const CountryDef* country = content.world.FindCountry(id);
    if (country && country->HasLeagues()) return country;
    fmt::print(stderr, "There are no leagues in \"{}\". There are in:", id);
    for (const CountryDef& one : content.world.countries)
        if (one.HasLeagues()) fmt::print(stderr, " {}", one.id);
    fmt::print(stderr, "\n");
    return nullptr;
}
