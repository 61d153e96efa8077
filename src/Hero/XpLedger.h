// Where the experience of the last days came from, for the page that shows how the hero has grown.
// It lasts as long as the game runs.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace XpLedger {

struct Entry {
    std::string source;  // in Russian
    int xp = 0;
};

void Note(std::string_view source, int xp);
std::vector<Entry> Take();  // one entry a source; the ledger is empty then
void Clear();

}  // namespace XpLedger
