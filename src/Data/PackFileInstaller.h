// Puts files of a pack among the player's own, and takes them away again. What he made or changed
// is never overwritten or deleted unasked: a file belongs to the pack only while it has its sum.
//
// An install that breaks off leaves a journal: the next one knows by it what is the pack's.
#pragma once

#include <string>
#include <vector>

#include "Platform/Record.h"

namespace PackFileInstaller {

inline constexpr const char* PendingFile = ".shipped-pack-pending.json";

struct Entry {
    std::string path;    // "namepacks/world.json"
    std::string sha256;  // of what it holds
    bool operator==(const Entry&) const = default;
    RECORD(Entry, path, sha256)
};
struct Catalog {
    std::vector<Entry> files;
    RECORD(Catalog, files)
};

std::string HashFile(const std::string& path);  // empty for a missing file

// What is the pack's own under `root`, also after an install that broke off.
Catalog Recover(const std::string& root, const Catalog& receipt);

struct Outcome {
    Catalog receipt;          // of what the pack owns now
    std::string failure;      // for the log; then nothing in place has changed
    std::string foreignFile;  // the file of the player's that stood in the way
};
// Takes the files from the folder `stage`. With `setAside` a file in the way gets another name.
Outcome InstallStaged(const std::string& root, const std::string& stage, const Catalog& catalog,
                      const Catalog& receipt, bool setAside);
// What could not be deleted.
Catalog Remove(const std::string& root, const Catalog& owned);
void Complete(const std::string& root);  // the receipt is safe: the journal can go

}  // namespace PackFileInstaller
