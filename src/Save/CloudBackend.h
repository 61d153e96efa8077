// A place outside the game where the player keeps his careers: named records of bytes. Whoever asks
// is answered exactly once, at once or in a later frame.
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

struct CloudEntry {
    std::string name;         // "slot_1", "album"
    std::string description;  // for the player
    int64_t modifiedUnixTime = 0;
};

class ICloudSaveBackend {
public:
    using Entries = std::optional<std::vector<CloudEntry>>;  // none when it could not be asked
    using Bytes = std::optional<std::string>;

    virtual ~ICloudSaveBackend() = default;
    virtual bool IsSignedIn() const = 0;
    // Also of a place that he has to open again.
    virtual std::string PlayerName() const = 0;
    // Only an interactive one may ask the player anything.
    virtual void SignIn(bool interactive, std::function<void(bool)> done) = 0;
    virtual void List(std::function<void(Entries)> done) = 0;
    // None when it can't be read just now, empty when it is broken.
    virtual void Read(const std::string& name, std::function<void(Bytes)> done) = 0;
    // Answers with the record as it is kept now, or with none.
    virtual void Write(const std::string& name, std::string bytes, const std::string& description,
                       std::function<void(std::optional<CloudEntry>)> done) = 0;
    virtual void Delete(const std::string& name, std::function<void(bool)> done) = 0;
};

// Where there is no such place.
class NullCloudBackend final : public ICloudSaveBackend {
public:
    bool IsSignedIn() const override { return false; }
    std::string PlayerName() const override { return {}; }
    void SignIn(bool, std::function<void(bool)> done) override { done(false); }
    void List(std::function<void(Entries)> done) override { done({}); }
    void Read(const std::string&, std::function<void(Bytes)> done) override { done({}); }
    void Write(const std::string&, std::string, const std::string&,
               std::function<void(std::optional<CloudEntry>)> done) override {
        done({});
    }
    void Delete(const std::string&, std::function<void(bool)> done) override { done(false); }
};
