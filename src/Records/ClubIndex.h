// Finds a club's entry in a list by the club's id. It checks what it remembers against the list, so
// the list may change in any way without telling.
#pragma once

#include <string>
#include <unordered_map>

#include "Platform/StableList.h"

class ClubIndex {
public:
    // The first entry of the club, or none.
    template <class Entry>
    Entry* Find(StableList<Entry>& list, const std::string& clubId) {
        const auto known = places.find(clubId);
        if (known != places.end() && known->second < list.size() &&
            list[known->second].clubId == clubId)
            return &list[known->second];
        const void* front = list.empty() ? nullptr : &list.front();
        if (known == places.end() && front == builtFrom && list.size() == builtCount)
            return nullptr;
        places.clear();
        for (size_t i = 0; i < list.size(); ++i)
            places.emplace(list[i].clubId, i);
        builtFrom = front;
        builtCount = list.size();
        const auto found = places.find(clubId);
        return found == places.end() ? nullptr : &list[found->second];
    }

private:
    std::unordered_map<std::string, size_t> places;
    const void* builtFrom = nullptr;
    size_t builtCount = 0;
};
