#include "Platform/Resources.h"

#include <algorithm>
#include <map>

#include "Platform/Files.h"
#include "Platform/Zip.h"

namespace Resources {

namespace {

// On a page they come in one archive: to make, find and open hundreds of files took a fifth of the
// time from the program to the menu. What is fetched later lies in the folder, as all do elsewhere.
struct Place {
    std::string folder, archive;
    std::map<std::string, Zip::File> parts;  // of the archive

    explicit Place(std::string where)
        : folder(std::move(where)), archive(Files::Read(folder + ".zip").value_or("")) {
        for (const Zip::File& file : Zip::Read(archive).value_or(std::vector<Zip::File>{}))
            parts[file.name] = file;
    }
};

Place& Where() {
    static Place place("content");
    return place;
}

}  // namespace

void UseFolder(std::string folder) {
    Where() = Place(std::move(folder));
}

std::string PathOf(std::string_view name) {
    return Where().folder + "/" + std::string(name);
}

std::optional<std::string> Text(std::string_view name) {
    for (const char* ending : {".json", ".txt", ".xml"}) {
        const auto part = Where().parts.find(std::string(name) + ending);
        if (part != Where().parts.end()) return std::string(part->second.packed);
        if (std::optional<std::string> text = Files::Read(PathOf(name) + ending)) return text;
    }
    return std::nullopt;
}

std::string_view Part(const std::string& file, std::string_view sum) {
    const auto part = Where().parts.find(file);
    const bool isThere = part != Where().parts.end() && std::to_string(part->second.sum) == sum;
    return isThere ? part->second.packed : std::string_view();
}

std::vector<std::string> List(std::string_view folder) {
    const std::string start = std::string(folder) + "/";
    std::vector<std::string> names = Files::List(PathOf(folder), "");
    const auto& parts = Where().parts;
    for (auto part = parts.lower_bound(start); part != parts.end(); ++part) {
        if (!part->first.starts_with(start)) break;
        std::string name = part->first.substr(start.size());
        if (name.find('/') == name.npos) names.push_back(std::move(name));
    }
    std::sort(names.begin(), names.end());
    for (std::string& name : names)
        name = start + name.substr(0, name.rfind('.'));
    return names;
}

}  // namespace Resources
