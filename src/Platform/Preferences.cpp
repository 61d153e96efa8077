#include "Platform/Preferences.h"

#include <charconv>
#include <cstdlib>
#include <map>

#include "Platform/Files.h"
#include "Platform/Json.h"

namespace Preferences {

namespace {

struct Setting {
    std::string key, value;
    RECORD(Setting, key, value)
};
struct Settings {
    std::vector<Setting> settings;
    RECORD(Settings, settings)
};

struct Store {
    bool read = false;
    std::map<std::string, std::string, std::less<>> values;
};

std::string Path() {
    return Files::DataFolder() + "/preferences.json";
}

Store& Known() {
    static Store store;
    if (!store.read) {
        store.read = true;
        Settings stored;
        const auto text = Files::Read(Path());
        if (text && ReadJson(*text, stored))
            for (const Setting& setting : stored.settings)
                store.values[setting.key] = setting.value;
    }
    return store;
}

void Save() {
    Settings stored;
    for (const auto& [key, value] : Known().values)
        stored.settings.push_back({key, value});
    Files::MakeFolder(Files::DataFolder());
    if (Files::Write(Path() + ".tmp", WriteJson(stored))) Files::Move(Path() + ".tmp", Path());
}

const std::string* Find(std::string_view key) {
    const auto found = Known().values.find(key);
    return found == Known().values.end() ? nullptr : &found->second;
}

}  // namespace

void Reload() {
    Known() = {};
}

int GetInt(std::string_view key, int otherwise) {
    const std::string* text = Find(key);
    int value = otherwise;
    if (text) std::from_chars(text->data(), text->data() + text->size(), value);
    return value;
}

float GetFloat(std::string_view key, float otherwise) {
    const std::string* text = Find(key);
    return text ? std::strtof(text->c_str(), nullptr) : otherwise;
}

std::string GetText(std::string_view key, std::string_view otherwise) {
    const std::string* text = Find(key);
    return text ? *text : std::string(otherwise);
}

void SetText(std::string_view key, std::string_view value) {
    const std::string* known = Find(key);
    if (known && *known == value) return;
    Known().values[std::string(key)] = value;
    Save();
}
void SetInt(std::string_view key, int value) {
    SetText(key, std::to_string(value));
}
void SetFloat(std::string_view key, float value) {
    SetText(key, std::to_string(value));
}

void Delete(std::string_view key) {
    const auto found = Known().values.find(key);
    if (found == Known().values.end()) return;
    Known().values.erase(found);
    Save();
}

}  // namespace Preferences
