// Compressed copies of the files that matter, to restore one that went missing. None are kept yet.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace CloudArchive {

inline void Write(const std::string&, std::string_view) {}
inline void WriteFileNow(const std::string&) {}
inline void Delete(const std::string&) {}
inline void SeedMissing(const std::vector<std::string>&) {}
inline std::vector<std::string> RestoreMissing() {
    return {};
}
inline bool Flush(int) {
    return true;
}

}  // namespace CloudArchive
