#include "Platform/Zip.h"

#include <algorithm>

#include "Platform/Gzip.h"

namespace Zip {

namespace {

// Numbers lie in the archive with their lowest byte first. What lies outside of it is 0.
uint32_t Number(std::string_view archive, size_t at, int bytes) {
    uint32_t number = 0;
    const size_t length = static_cast<size_t>(bytes);
    if (archive.size() < length || at > archive.size() - length) return 0;
    for (int i = bytes; i-- > 0;)
        number = number << 8 | static_cast<uint8_t>(archive[at + static_cast<size_t>(i)]);
    return number;
}
std::string Bytes(uint32_t number) {
    std::string bytes;
    for (int i = 0; i < 4; ++i)
        bytes += static_cast<char>(number >> 8 * i & 255);
    return bytes;
}

// The list of files stands at the end, and behind it where it begins.
constexpr uint32_t kEnd = 0x06054b50, kEntry = 0x02014b50, kFile = 0x04034b50;

size_t FindEnd(std::string_view archive) {
    constexpr size_t kEndSize = 22, kLongestComment = 65535;
    if (archive.size() < kEndSize) return archive.npos;
    size_t at = archive.size() - kEndSize;
    const size_t last = at - std::min(at, kLongestComment);
    while (Number(archive, at, 4) != kEnd)
        if (at-- == last) return archive.npos;
    return at;
}

}  // namespace

std::optional<std::vector<File>> Read(std::string_view archive) {
    const size_t end = FindEnd(archive);
    if (end == archive.npos) return std::nullopt;
    std::vector<File> files;
    size_t at = Number(archive, end + 16, 4);
    for (uint32_t left = Number(archive, end + 10, 2); left > 0; --left) {
        if (Number(archive, at, 4) != kEntry) return std::nullopt;
        const uint32_t method = Number(archive, at + 10, 2), packed = Number(archive, at + 20, 4);
        const uint32_t name = Number(archive, at + 28, 2), begin = Number(archive, at + 42, 4);
        const uint64_t data =  // a phone's size_t would start again at nothing
            uint64_t{begin} + 30 + Number(archive, begin + 26, 2) + Number(archive, begin + 28, 2);
        if (Number(archive, begin, 4) != kFile || data + packed > archive.size() ||
            at + 46 + name > archive.size() || (method != 0 && method != 8))
            return std::nullopt;
        files.push_back({std::string(archive.substr(at + 46, name)), archive.substr(data, packed),
                         Number(archive, at + 24, 4), Number(archive, at + 16, 4), method == 0});
        at += 46 + name + Number(archive, at + 30, 2) + Number(archive, at + 32, 2);
    }
    return files;
}

std::optional<std::string> Unpack(const File& file, size_t most) {
    if (file.size > most || file.packed.size() > most) return std::nullopt;  // either may lie
    if (file.stored) return std::string(file.packed);
    // The same bytes, dressed as the other format that packs so.
    constexpr std::string_view kHead("\x1f\x8b\x08\0\0\0\0\0\0\xff", 10);
    return Gzip::Unpack(std::string(kHead).append(file.packed) + Bytes(file.sum) + Bytes(file.size),
                        most);
}

}  // namespace Zip
