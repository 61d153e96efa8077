// Questions that every list is asked.
#pragma once

#include <algorithm>
#include <iterator>

template <class List, class Value>
bool Contains(const List& list, const Value& value) {
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}
