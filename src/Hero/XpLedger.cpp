#include "Hero/XpLedger.h"

#include <algorithm>
#include <utility>

namespace XpLedger {

constexpr size_t kLimit = 64;
static std::vector<Entry> entries;

void Note(std::string_view source, int xp) {
    if (xp < 1 || source.empty()) return;
    if (entries.size() >= kLimit) entries.erase(entries.begin());
    entries.push_back({std::string(source), xp});
}

std::vector<Entry> Take() {
    std::vector<Entry> merged;
    for (Entry& entry : std::exchange(entries, {})) {
        const auto same = std::find_if(merged.begin(), merged.end(), [&](const Entry& one) {
            return one.source == entry.source;
        });
        if (same == merged.end())
            merged.push_back(std::move(entry));
        else
            same->xp += entry.xp;
    }
    return merged;
}

void Clear() {
    entries.clear();
}

}  // namespace XpLedger
