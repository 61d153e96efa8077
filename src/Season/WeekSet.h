// A set of the match weeks of one season.
#pragma once

#include <bitset>
#include <initializer_list>
#include <vector>

class WeekSet {
public:
    WeekSet() = default;
    WeekSet(std::initializer_list<int> weeks) {
        for (int week : weeks)
            Add(week);
    }

    bool Has(int week) const {
        return week >= 0 && week < kLimit && weeks[static_cast<size_t>(week)];
    }
    void Add(int week) {
        if (week >= 0 && week < kLimit) weeks.set(static_cast<size_t>(week));
    }
    void Add(const std::vector<int>& others) {
        for (int week : others)
            Add(week);
    }
    void Add(const WeekSet& other) { weeks |= other.weeks; }
    int Count() const { return static_cast<int>(weeks.count()); }
    bool IsEmpty() const { return weeks.none(); }
    bool operator==(const WeekSet&) const = default;

private:
    static constexpr int kLimit = 128;
    std::bitset<kLimit> weeks;
};
