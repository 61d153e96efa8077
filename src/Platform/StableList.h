// A list whose elements keep their address for as long as they are in it. For fixtures, ties,
// leagues, players: whatever others refer to while the list grows. A copy copies the elements.
#pragma once

#include <algorithm>
#include <cstddef>
#include <initializer_list>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

template <class T>
class StableList {
    template <class Value, class Inner>
    struct Iterator {
        using iterator_category = std::random_access_iterator_tag;
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        using pointer = Value*;
        using reference = Value&;

        Inner at;

        Value& operator*() const { return **at; }
        Value* operator->() const { return at->get(); }
        Value& operator[](difference_type n) const { return *at[n]; }
        Iterator& operator++() { return ++at, *this; }
        Iterator operator++(int) { return {at++}; }
        Iterator& operator--() { return --at, *this; }
        Iterator operator--(int) { return {at--}; }
        Iterator& operator+=(difference_type n) { return at += n, *this; }
        Iterator& operator-=(difference_type n) { return at -= n, *this; }
        Iterator operator+(difference_type n) const { return {at + n}; }
        Iterator operator-(difference_type n) const { return {at - n}; }
        difference_type operator-(const Iterator& other) const { return at - other.at; }
        auto operator<=>(const Iterator& other) const = default;
    };

    using Items = std::vector<std::unique_ptr<T>>;

public:
    using value_type = T;
    using iterator = Iterator<T, typename Items::iterator>;
    using const_iterator = Iterator<const T, typename Items::const_iterator>;

    StableList() = default;
    StableList(std::initializer_list<T> values) {
        for (const T& value : values)
            push_back(value);
    }
    StableList(const StableList& other) { Copy(other); }
    StableList(StableList&&) noexcept = default;
    StableList& operator=(const StableList& other) {
        if (this != &other) {
            clear();
            Copy(other);
        }
        return *this;
    }
    StableList& operator=(StableList&&) noexcept = default;

    size_t size() const { return items.size(); }
    bool empty() const { return items.empty(); }
    void clear() { items.clear(); }
    void reserve(size_t count) { items.reserve(count); }
    T& operator[](size_t index) { return *items[index]; }
    const T& operator[](size_t index) const { return *items[index]; }
    T& front() { return *items.front(); }
    const T& front() const { return *items.front(); }
    T& back() { return *items.back(); }
    const T& back() const { return *items.back(); }

    iterator begin() { return {items.begin()}; }
    iterator end() { return {items.end()}; }
    const_iterator begin() const { return {items.begin()}; }
    const_iterator end() const { return {items.end()}; }

    T& push_back(T value) { return *items.emplace_back(std::make_unique<T>(std::move(value))); }
    T& emplace_back() { return *items.emplace_back(std::make_unique<T>()); }
    T& insert(size_t index, T value) {
        const auto place = items.begin() + static_cast<std::ptrdiff_t>(index);
        return **items.insert(place, std::make_unique<T>(std::move(value)));
    }
    void pop_back() { items.pop_back(); }
    void erase(size_t index) { items.erase(items.begin() + static_cast<std::ptrdiff_t>(index)); }
    template <class Test>
    size_t RemoveIf(Test test) {
        return std::erase_if(items, [&](const std::unique_ptr<T>& item) { return test(*item); });
    }
    // The index of an element of this list, or -1.
    int IndexOf(const T* element) const {
        for (size_t i = 0; i < items.size(); ++i)
            if (items[i].get() == element) return static_cast<int>(i);
        return -1;
    }

private:
    void Copy(const StableList& other) {
        items.reserve(other.size());
        for (const T& value : other)
            items.push_back(std::make_unique<T>(value));
    }

    Items items;
};
