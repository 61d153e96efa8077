// Careers in a folder of the player's own, which he may keep the same on all his devices. Each
// record is a file there as a career travels (Save/CareerFile.h): it can be sent on as it lies.
#pragma once

#include "Save/CloudBackend.h"

class FolderBackend final : public ICloudSaveBackend {
public:
    bool IsSignedIn() const override;
    std::string PlayerName() const override;  // the folder's
    void SignIn(bool interactive, std::function<void(bool)> done) override;
    void List(std::function<void(Entries)> done) override;
    void Read(const std::string& name, std::function<void(Bytes)> done) override;
    void Write(const std::string& name, std::string bytes, const std::string& description,
               std::function<void(std::optional<CloudEntry>)> done) override;
    void Delete(const std::string& name, std::function<void(bool)> done) override;
};
