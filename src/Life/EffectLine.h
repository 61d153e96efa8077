// "Настрой +4% · Близость +6 · Стоит $500": what a choice away from football would bring him.
#pragma once

#include <string>
#include <string_view>

// What is left of a change to a value between 0 and 1.
float RoomFor(float change, float value);

class EffectLine {
public:
    void Add(std::string_view part);
    // "Энергия {0}" with a sign; nothing when there is no change.
    void AddNumber(std::string_view text, double number, std::string_view unit = "");
    // A change to a share, in hundredths; one too small to notice is left out.
    void AddShare(std::string_view text, float change, std::string_view unit = "%");

    const std::string& Text() const { return line; }

private:
    std::string line;
};
