// Sound, language and motion; and, from the menu, the end of all careers.
#pragma once

#include "UI/Screens/Page.h"

class SettingsPage : public Page {
public:
    SettingsPage();
    ~SettingsPage() override;

    std::string_view Name() const override { return "settings"; }
    void Fill(Element& page) override;

private:
    void AddSound(Element& body);
    void AddTrack(Element& sound);
    void AddLanguages(Element& body);
    void AddMotion(Element& body);
    void AddHints(Element& body);
    void AddReset(Element& body);
    void AddServices(Element& body);
    void AddCredits(Element& body);
    void Reset();

    bool hintsReset = false;
    const int consentChanged;  // an advertising company's answer may come while he reads
};
