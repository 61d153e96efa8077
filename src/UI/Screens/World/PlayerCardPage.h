// A named player of the world: how good he is beside the hero, what they have shared, and what he
// has done this season and in his career.
#pragma once

#include "UI/Kit/Portraits.h"
#include "UI/Screens/World/Dossier.h"

struct WorldPlayerCard;

class PlayerCardPage : public Dossier {
public:
    PlayerCardPage(NamedPlayer player, Dossier* from = nullptr)
        : Dossier(from), player(std::move(player)) {}

    std::string_view Name() const override { return "player"; }
    void Fill(Element& page) override;

private:
    void AddHead(Element& body, const WorldPlayerCard& card);

    const NamedPlayer player;
};
