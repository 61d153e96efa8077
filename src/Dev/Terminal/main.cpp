#include <fmt/format.h>

#include <charconv>
#include <ctime>
#include <string_view>

#include "Core/Localization.h"
#include "Dev/Terminal/Terminal.h"
#include "Platform/Resources.h"

constexpr const char* kUsage =
    R"(usage: play match [POSITION] [SEED]     a match: st lw rw attacking_mid cm defensive_mid lb cb rb
       play career                         goes on with your career, or begins one
       play career POSITION [COUNTRY] [SEED]      begins another
       play read [POSITION] [COUNTRY] [SEED] [WAY]  prints a career that is lived for you
       play season [COUNTRY] [SEASONS] [SEED]     tables and cups: eng esp ger …
)";

struct Arguments {
    int count;
    char** values;

    std::string Text(int index, const char* otherwise) const {
        return index < count ? values[index] : otherwise;
    }
    // What is no number is told and ends the program.
    int Number(int index, int otherwise) const {
        if (index >= count) return otherwise;
        const std::string_view text = values[index];
        int number = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error == std::errc() && end == text.data() + text.size() && number > 0) return number;
        fmt::print(stderr, "\"{}\" is no number above 0.\n{}", text, kUsage);
        std::exit(1);
    }
};

int main(int count, char** values) {
    const Arguments arguments{count, values};
    const std::string command = arguments.Text(1, "");
    const int anySeed = static_cast<int>(std::time(nullptr) % 1'000'000) + 1;
    Resources::UseFolder(CONTENT_FOLDER);
    Localization::Load();
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    for (const std::string& problem : problems)
        fmt::print(stderr, "{}\n", problem);
    if (command == "match")
        return Terminal::PlayMatch(*content, arguments.Text(2, "st"), arguments.Number(3, anySeed));
    if (command == "career")
        return Terminal::PlayCareer(*content, arguments.Text(2, ""), arguments.Text(3, "eng"),
                                    arguments.Number(4, anySeed));
    if (command == "read")
        return Terminal::ReadCareer(*content, arguments.Text(2, "st"), arguments.Text(3, "eng"),
                                    arguments.Number(4, anySeed), arguments.Text(5, "settled"));
    if (command == "season")
        return Terminal::PlaySeasons(*content, arguments.Text(2, "eng"), arguments.Number(3, 1),
                                     arguments.Number(4, anySeed));
    fmt::print(stderr, "{}", kUsage);
    return 1;
}
