// Somebody's page in the network: who he is, the button to follow him, and what he wrote this week.
#pragma once

#include <string>

#include "UI/Screens/Network/PostCard.h"
#include "UI/Screens/Page.h"

class AccountPage : public Page {
public:
    explicit AccountPage(std::string key) : key(std::move(key)) {}

    std::string_view Name() const override { return "account"; }
    void Fill(Element& page) override;

private:
    const std::string key;
    PostShelf shelf;
};

// "Досье клуба ›"; nothing without a club.
void AddDossierWay(Element& parent, CareerScreen& screen, const std::string& clubId);
