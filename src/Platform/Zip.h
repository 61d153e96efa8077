// Reads archives that players bring. Names and sizes in them are untrusted: whoever unpacks checks
// where a file goes.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zip {

struct File {
    std::string name;         // with its folders
    std::string_view packed;  // in the archive that was read
    uint32_t size = 0, sum = 0;
    bool stored = false;  // as it is
};

std::optional<std::vector<File>> Read(std::string_view archive);  // none when it is no archive
std::optional<std::string> Unpack(const File& file, size_t most);

}  // namespace Zip
