// A folder that stands for the cloud: all devices share it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "Save/CloudBackend.h"

class SharedFolder final : public ICloudSaveBackend {
public:
    struct File {
        CloudEntry entry;
        std::string bytes;
    };
    static inline std::map<std::string, File> files;
    static inline int64_t time = 1000;
    static inline bool isAway = false, isLocked = false;  // the next listing or reading fails
    static inline std::function<void()> meanwhile;        // happens while a record is on its way

    bool IsSignedIn() const override { return true; }
    std::string PlayerName() const override { return "folder"; }
    void SignIn(bool, std::function<void(bool)> done) override { done(true); }
    void List(std::function<void(Entries)> done) override {
        if (std::exchange(isAway, false)) return done({});
        std::vector<CloudEntry> entries;
        for (const auto& [name, file] : files)
            entries.push_back(file.entry);
        done(entries);
    }
    void Read(const std::string& name, std::function<void(Bytes)> done) override {
        done(!std::exchange(isLocked, false) && files.contains(name) ? Bytes(files[name].bytes)
                                                                     : std::nullopt);
    }
    void Write(const std::string& name, std::string bytes, const std::string& description,
               std::function<void(std::optional<CloudEntry>)> done) override {
        files[name] = {{name, description, ++time}, std::move(bytes)};
        if (meanwhile) std::exchange(meanwhile, nullptr)();
        done(files[name].entry);
    }
    void Delete(const std::string& name, std::function<void(bool)> done) override {
        done(files.erase(name) > 0);
    }
};
