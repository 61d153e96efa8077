// Names and crests of one's own: packs that the player has brought, and the one that comes with the
// game.
#pragma once

#include <memory>
#include <string>

#include "Data/PackIntake.h"
#include "UI/Screens/Page.h"

class PacksPage : public Page {
public:
    std::string_view Name() const override { return "packs"; }
    void Fill(Element& page) override;

private:
    void AddShipped(Element& body);
    void AddOwn(Element& body);
    void AddWaysToAdd(Element& body);
    void Bring();
    void GoOn(Element& line);  // with what comes, and tells how far it is
    void Keep(const std::string& file, std::string_view text, std::string done);
    void WriteTemplate();
    void WriteCrestList();
    void Install();
    void Tell(std::string text);
    void Ask(const std::string& title, std::function<void()> remove);

    std::string status;
    std::unique_ptr<PackIntake> coming;  // leaving the page breaks it off
};
