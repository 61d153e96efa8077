#include "Platform/Picture.h"

#include <cstdlib>
#include <memory>

// A small file may say that it holds a gigabyte, and would end the game whenever it is shown.
static void* Allot(void* place, size_t size) {
    constexpr size_t kMost = 48 << 20;  // more than any picture that is read takes
    return size > kMost ? nullptr : std::realloc(place, size);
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

std::optional<Picture> ReadPicture(std::string_view file) {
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
