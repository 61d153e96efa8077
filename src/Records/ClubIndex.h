// Finds a club's entry in a list by the club's id. It checks what it remembers against the list:
// entries may go, and new ones come at the end, without telling.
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
        const bool isKnown = known != places.end();
        if (isKnown && known->second < list.size() && list[known->second].clubId == clubId)
            return &list[known->second];
        if (!isKnown && EndsOf(list, list.size()) == ends) return nullptr;
        const bool hasGrown =
            !isKnown && list.size() > ends.count && EndsOf(list, ends.count) == ends;
        if (!hasGrown) places.clear();
        for (size_t i = hasGrown ? ends.count : 0; i < list.size(); ++i)
            places.emplace(list[i].clubId, i);
        ends = EndsOf(list, list.size());
        const auto found = places.find(clubId);
        return found == places.end() ? nullptr : &list[found->second];
    }

private:
    // What shows that a list has changed.
    struct Ends {
        size_t count = 0;
        const void* first = nullptr;
        std::string lastClubId;

        bool operator==(const Ends&) const = default;
    };
    template <class Entry>
    static Ends EndsOf(const StableList<Entry>& list, size_t count) {
        if (count == 0) return {};
        return {count, &list.front(), list[count - 1].clubId};
    }

    std::unordered_map<std::string, size_t> places;
    Ends ends;
};
