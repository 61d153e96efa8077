#include "Platform/Resources.h"

#include "Platform/Files.h"

namespace Resources {

static std::string& Folder() {
    static std::string folder = "content";
    return folder;
}

void UseFolder(std::string folder) {
    Folder() = std::move(folder);
}

std::string PathOf(std::string_view name) {
    return Folder() + "/" + std::string(name);
}

std::optional<std::string> Text(std::string_view name) {
    const std::string path = PathOf(name);
    for (const char* ending : {".json", ".txt", ".xml"})
        if (std::optional<std::string> text = Files::Read(path + ending)) return text;
    return std::nullopt;
}

std::vector<std::string> List(std::string_view folder) {
    std::vector<std::string> names;
    for (const std::string& file : Files::List(Folder() + "/" + std::string(folder), ""))
        names.push_back(std::string(folder) + "/" + file.substr(0, file.rfind('.')));
    return names;
}

}  // namespace Resources
