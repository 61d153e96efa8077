// The game's own source of chance: small, cheap to make, and the same sequence for the same seed in
// every build. The order of draws is behaviour.
#pragma once

#include <cstdint>
#include <iterator>
#include <string>
#include <utility>
#include <vector>

class Random {
public:
    Random();  // seeded from the system's entropy
    explicit Random(int32_t seed);

    double NextDouble();        // in [0, 1)
    int32_t Next();             // a whole number from 0 to 2,147,483,646
    int32_t Next(int32_t end);  // in [0, end); 0 when there is nothing to choose from
    int32_t Next(int32_t first, int32_t end);  // in [first, end)
    bool Happens(double chance) { return NextDouble() < chance; }
    // One of a list that is not empty.
    template <class T>
    const T& OneOf(const std::vector<T>& list) {
        return list[static_cast<size_t>(Next(static_cast<int32_t>(list.size())))];
    }
    // One of a list, by weight; nobody when the draw falls on what the total holds beyond them.
    template <class List, class Weight>
    auto ByWeight(List& list, Weight weightOf, double total) -> decltype(&*std::begin(list)) {
        double draw = NextDouble() * total;
        for (auto& one : list)
            if ((draw -= static_cast<double>(weightOf(one))) < 0) return &one;
        return nullptr;
    }
    // Nobody only when they weigh nothing; then nothing is drawn.
    template <class List, class Weight>
    auto ByWeight(List& list, Weight weightOf) -> decltype(&*std::begin(list)) {
        double total = 0;
        for (const auto& one : list)
            total += static_cast<double>(weightOf(one));
        return total > 0 ? ByWeight(list, weightOf, total) : nullptr;
    }
    template <class T>
    void Shuffle(std::vector<T>& list) {
        for (size_t left = list.size(); left >= 2; --left)
            std::swap(list[static_cast<size_t>(Next(static_cast<int32_t>(left)))], list[left - 1]);
    }

private:
    uint64_t NextBits();

    uint64_t state;
};
