#include "Records/Players.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <string_view>
#include <utility>
#include <vector>

namespace {

constexpr std::string_view kDigits = "0123456789abcdefghijklmnopqrstuvwxyz";

std::string ToBase36(int value) {
    if (value < 1) return "0";
    std::string text;
    for (; value > 0; value /= 36)
        text += kDigits[static_cast<size_t>(value % 36)];
    std::reverse(text.begin(), text.end());
    return text;
}

// The whole text has to be a number from 0 that fits; otherwise it is 0.
int ReadNumber(std::string_view text, int base) {
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, base);
    return error == std::errc{} && end == text.data() + text.size() ? std::max(value, 0) : 0;
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> entries;
    for (;;) {
        const size_t end = text.find(separator);
        entries.push_back(text.substr(0, end));
        if (end == text.npos) return entries;
        text.remove_prefix(end + 1);
    }
}

std::string UnlessZero(int value) {
    return value == 0 ? std::string() : std::to_string(value);
}

}  // namespace

void ScorerState::LeaveLeague() {
    leftGoals += goals;
    leftAssists += assists;
    cGoals += std::exchange(goals, 0);
    cAssists += std::exchange(assists, 0);
}

std::string ScorerState::BestFeeClub() const {
    if (bestFee <= 0 || bestAt <= 0 || moves < bestAt) return {};
    if (bestAt == moves) return clubId;
    const std::vector<std::string_view> clubs = Split(trail, ';');
    const int index = bestAt + static_cast<int>(clubs.size()) - moves;
    const bool remembered = index >= 0 && index < static_cast<int>(clubs.size());
    return remembered ? std::string(clubs[static_cast<size_t>(index)]) : std::string();
}

void ScorerState::BeforeWrite() {
    lf.clear();
    if (id < 1) return;
    const std::array<std::string, 16> entries{
        ToBase36(id),
        std::to_string(age),
        std::to_string(ovr),
        nat,
        UnlessZero(cGoals),
        UnlessZero(cAssists),
        UnlessZero(boots),
        UnlessZero(pots),
        UnlessZero(balls),
        UnlessZero(top3),
        trail,
        UnlessZero(moves),
        bestFee < 1 ? std::string() : ToBase36(bestFee),
        UnlessZero(bestAt),
        UnlessZero(leftGoals),
        UnlessZero(leftAssists),
    };
    size_t count = entries.size();
    while (count > 4 && entries[count - 1].empty())
        --count;
    for (size_t i = 0; i < count; ++i) {
        if (i > 0) lf += ',';
        lf += entries[i];
    }
}

void ScorerState::AfterRead() {
    std::vector<std::string_view> entries;
    if (!lf.empty()) entries = Split(lf, ',');
    entries.resize(16);
    id = ReadNumber(entries[0], 36);
    nat = entries[3];
    trail = entries[10];
    bestFee = ReadNumber(entries[12], 36);
    const std::pair<int*, size_t> numbers[] = {
        {&age, 1},   {&ovr, 2},  {&cGoals, 4}, {&cAssists, 5}, {&boots, 6},      {&pots, 7},
        {&balls, 8}, {&top3, 9}, {&moves, 11}, {&bestAt, 13},  {&leftGoals, 14}, {&leftAssists, 15},
    };
    for (const auto& [number, entry] : numbers)
        *number = ReadNumber(entries[entry], 10);
}
