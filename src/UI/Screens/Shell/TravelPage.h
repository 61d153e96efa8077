// Careers leave for another device and come from there: as a file, or through a folder that all of
// them see.
#pragma once

#include "Platform/Outside.h"
#include "UI/Screens/Page.h"

class TravelPage : public Page {
public:
    std::string_view Name() const override { return "travel"; }
    void Fill(Element& page) override;

private:
    void AddFile(Element& body);
    void AddCloud(Element& body);
    void AddWarning(Element& body);
    using Way = void (*)(const std::string& name, std::string_view bytes,
                         std::function<void(Outside::Given)> done);
    void Send(Way way);
    void Receive();
    void OpenFolder();
    void UploadAll();
    void DownloadFromCloud();
    void Tell(std::string text, std::string warning = {});

    std::string status, stays;
    bool busy = false;
};
