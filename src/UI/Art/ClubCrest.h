// A club's crest: a shield in its two colours with its figure, or a picture in its place.
#pragma once

#include <string>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

class ClubCrest : public Element {
public:
    explicit ClubCrest(std::string_view classes = "crest");

    void Set(const ClubIdentity& look, const CrestFigureLibrary& figures);
    // As the style sheets name it (Pictures.h); an empty one brings the drawn crest back.
    void SetPicture(const std::string& url);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return ready; }
    Still StillPicture() const override;

private:
    ClubIdentity look;
    const CrestFigureLibrary* figures = nullptr;
    bool ready = false, hasPicture = false;
};
