#include "Platform/Picture.h"

#include <algorithm>
#include <cstdlib>
#include <memory>

// A small file may say that it holds a gigabyte, and would end the game whenever it is shown.
static void* Allot(void* place, size_t size) {
    constexpr size_t kMost = 48 << 20;  // more than any picture that is read takes
    if (size > kMost) return nullptr;
    return place ? std::realloc(place, size) : std::calloc(1, size);  // a file may lack its tables
}

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#define STBI_ONLY_JPEG
#define STBI_ONLY_PNG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 2048
#define STBI_MALLOC(size) Allot(nullptr, size)
#define STBI_REALLOC(place, size) Allot(place, size)
#define STBI_FREE(place) std::free(place)
#define STBI_ASSERT(holds)  // what only a file can break must not end the game
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#include <stb/stb_image.h>
#define STBI_WRITE_NO_STDIO
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

#include "Platform/Base64.h"

constexpr int kChannels = 4;

// No program writes such a JPEG. Of a table with more than 256 codes the reader would write the rest
// over what lies behind. Each scan takes as long as a whole picture, and has room in eleven bytes.
static bool IsTrap(std::string_view file) {
    constexpr uint8_t kTables = 0xC4, kFirstAlone = 0xD0, kEnd = 0xD9, kScan = 0xDA;
    constexpr int kMostScans = 50;  // more than twice what it takes
    int scans = 0;
    const auto byte = [&](size_t at) -> size_t {
        return at < file.size() ? static_cast<uint8_t>(file[at]) : 0;
    };
    if (!file.starts_with('\xff')) return false;
    for (size_t at = 0; (at = file.find('\xff', at)) != file.npos;) {
        at = std::min(file.find_first_not_of('\xff', at), file.size());
        const size_t part = byte(at++);
        if (part == kEnd) return false;  // phones put a film behind it
        if (part == 0 || (part >= kFirstAlone && part < kEnd)) continue;  // has no length
        if (part == kScan && ++scans > kMostScans) return true;
        const size_t end = at + (byte(at) << 8 | byte(at + 1));
        for (size_t table = at + 2; part == kTables && table < end;) {
            size_t codes = 0;
            for (size_t length = 1; length <= 16; ++length)
                codes += byte(table + length);
            if (codes > 256) return true;
            table += 17 + codes;
        }
        at = end;
    }
    return false;
}

std::optional<Picture> ReadPicture(std::string_view file) {
    if (IsTrap(file)) return std::nullopt;
    Picture picture;
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> points(
        stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()),
                              static_cast<int>(file.size()), &picture.width, &picture.height,
                              nullptr, kChannels),
        stbi_image_free);
    if (!points) return std::nullopt;
    picture.rgba.assign(points.get(), points.get() + picture.width * picture.height * kChannels);
    return picture;
}

bool CanReadPicture(std::string_view file) {
    if (IsTrap(file)) return false;
    int width = 0, height = 0;
    return stbi_info_from_memory(reinterpret_cast<const stbi_uc*>(file.data()),
                                 static_cast<int>(file.size()), &width, &height, nullptr) != 0;
}

std::string PngOf(const Picture& picture) {
    std::string file;
    const auto write = [](void* to, void* data, int size) {
        static_cast<std::string*>(to)->append(static_cast<const char*>(data), size);
    };
    stbi_write_png_to_func(write, &file, picture.width, picture.height, kChannels,
                           picture.rgba.data(), picture.width * kChannels);
    return file;
}

std::string CssOf(const Picture& picture) {
    return "url(\"data:image/png;base64," + Base64::Write(PngOf(picture)) + "\")";
}
