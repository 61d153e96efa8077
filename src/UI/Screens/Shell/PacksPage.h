// Names and crests of one's own: packs that the player has brought, and the one that comes with the
// game.
#pragma once

#include <string>

#include "UI/Screens/Page.h"

class PacksPage : public Page {
public:
    std::string_view Name() const override { return "packs"; }
    void Fill(Element& page) override;

private:
    void AddShipped(Element& body);
    void AddOwn(Element& body);
    void Bring();
    void WriteTemplate();
    void Install();
    void Tell(std::string text);
    void Ask(const std::string& title, std::function<void()> remove);

    std::string status;
};
