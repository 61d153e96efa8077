// A shirt behind glass, as it hangs in the hall of fame: in gold for the great, in silver for a
// name in his country, in steel for everybody else. An empty frame waits for its first one.
#pragma once

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

enum class CareerRank;

class FramedShirt : public Element {
public:
    FramedShirt();  // empty
    // `picture` stands for the drawn crest, where the player has one.
    FramedShirt(const ClubIdentity& club, const CrestFigureLibrary& figures,
                const std::string& picture, CareerRank rank);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const Rgba metal;
};
