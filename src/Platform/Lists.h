// Short forms of common searches in a list.
#pragma once

#include <algorithm>
#include <iterator>
#include <string_view>

template <class List, class Value>
bool Contains(const List& list, const Value& value) {
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

// The first that passes the test, or none.
template <class List, class Test>
auto FirstOf(List& list, Test test) -> decltype(&*std::begin(list)) {
    const auto found = std::find_if(std::begin(list), std::end(list), test);
    return found == std::end(list) ? nullptr : &*found;
}

// Of things that have an `id`; an empty one is nobody's.
template <class List>
auto FindById(List& list, std::string_view id) {
    return FirstOf(list, [id](const auto& one) { return !id.empty() && one.id == id; });
}
