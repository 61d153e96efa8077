// A club of the world: how it stands, who plays for it, what ties it to the hero, and whom it has
// bought and sold.
#pragma once

#include "UI/Screens/World/Dossier.h"

struct ClubDossier;

class ClubDossierPage : public Dossier {
public:
    ClubDossierPage(std::string clubId, Dossier* from = nullptr)
        : Dossier(from), clubId(std::move(clubId)) {}

    std::string_view Name() const override { return "dossier"; }
    void Fill(Element& page) override;

private:
    void AddSquad(Element& body, const ClubDossier& club);

    const std::string clubId;
};
