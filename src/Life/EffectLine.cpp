#include "Life/EffectLine.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Platform/Text.h"

float RoomFor(float change, float value) {
    return std::clamp(value + change, 0.0f, 1.0f) - value;
}

void EffectLine::Add(std::string_view part) {
    Text::AddPart(line, part, " · ");
}

void EffectLine::AddNumber(std::string_view text, double number, std::string_view unit) {
    if (number == 0) return;
    const double size = std::fabs(number);
    Add(L::F(text, (number < 0 ? "−" : "+") +
                       (unit == "%" ? L::Percent(size) : L::Num(size, "0.#") + std::string(unit))));
}

void EffectLine::AddShare(std::string_view text, float change, std::string_view unit) {
    constexpr float kNoticed = 0.005f;
    if (std::fabs(change) >= kNoticed) AddNumber(text, static_cast<double>(change * 100), unit);
}
