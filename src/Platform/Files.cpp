#include "Platform/Files.h"

#include <sys/stat.h>
#include <unistd.h>
#include <utime.h>

#include <algorithm>
#include <filesystem>

namespace Files {

std::function<bool(const std::string& path)> allowChange;
std::function<Storage(const std::string& path)> actStorage;
static std::string dataFolder = ".";

bool CanKeep() {
    return HowItKeeps() == Keeping::Kept;
}

static bool MayChange(const std::string& path) {
    return !allowChange || allowChange(path);
}

const std::string& DataFolder() {
    return dataFolder;
}
void UseDataFolder(std::string folder) {
    dataFolder = std::move(folder);
}

std::string NameOf(const std::string& path) {
    return path.substr(path.rfind('/') + 1);
}
bool Exists(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0;
}
int64_t Size(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 ? info.st_size : 0;
}
int64_t WrittenAt(const std::string& path) {
    struct stat info;
    return stat(path.c_str(), &info) == 0 ? info.st_mtime : 0;
}
void SetWrittenAt(const std::string& path, int64_t unixTime) {
    const auto time = static_cast<time_t>(unixTime);
    const utimbuf times{time, time};
    utime(path.c_str(), &times);
}

std::optional<std::string> Read(const std::string& path) {
    return ReadPart(path, 0, Size(path));
}
std::optional<std::string> ReadPart(const std::string& path, int64_t at, int64_t length) {
    const int64_t size = Size(path);
    if (at < 0 || length < 0 || at > size || length > size - at) return std::nullopt;
    std::FILE* file = std::fopen(path.c_str(), "rb");
    if (!file) return std::nullopt;
    std::string text(static_cast<size_t>(length), '\0');
    if (at > 0) std::fseek(file, static_cast<long>(at), SEEK_SET);
    const bool whole = std::fread(text.data(), 1, text.size(), file) == text.size();
    std::fclose(file);
    if (!whole) return std::nullopt;
    return text;
}

bool Write(const std::string& path, std::string_view text) {
    Output out(path, text.size());
    return out.Write(text) && out.Close();
}

bool Append(const std::string& path, std::string_view text) {
    Output out(path, 0, "ab");
    return out.Write(text) && out.Close();
}

bool Move(const std::string& from, const std::string& to) {
    return MayChange(to) && std::rename(from.c_str(), to.c_str()) == 0;
}

bool Delete(const std::string& path) {
    return MayChange(path) && std::remove(path.c_str()) == 0;
}

bool MakeFolder(const std::string& path) {
    std::error_code error;
    std::filesystem::create_directories(path, error);
    return !error;
}

static std::vector<std::string> Names(const std::string& folder, std::string_view beginning,
                                      std::filesystem::file_type type) {
    std::vector<std::string> names;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
        std::string name = entry.path().filename().string();
        if (name.starts_with(beginning) && entry.status(error).type() == type)
            names.push_back(std::move(name));
    }
    std::stable_sort(names.begin(), names.end());
    return names;
}
std::vector<std::string> List(const std::string& folder, std::string_view beginning) {
    return Names(folder, beginning, std::filesystem::file_type::regular);
}
std::vector<std::string> Folders(const std::string& folder) {
    return Names(folder, "", std::filesystem::file_type::directory);
}

Output::Output(const std::string& path, size_t size, const char* mode)
    : path(path),
      file(MayChange(path) ? std::fopen(path.c_str(), mode) : nullptr),
      whole(file),
      room(size) {
    if (file && size > 0) whole = ftruncate(fileno(file), static_cast<off_t>(size)) == 0;
}

Output::~Output() {
    Close();
}

bool Output::Write(std::string_view text) {
    if (!file || !MayChange(path)) return whole = false;
    written += text.size();
    return whole = std::fwrite(text.data(), 1, text.size(), file) == text.size() && whole;
}

bool Output::Close() {
    if (file && written < room)
        whole = std::fflush(file) == 0 &&
                ftruncate(fileno(file), static_cast<off_t>(written)) == 0 && whole;
    if (file && std::fclose(file) != 0) whole = false;
    file = nullptr;
    return whole;
}

}  // namespace Files
