// The light behind an award: it breathes, and sparks go round it. Gold for the greatest.
#pragma once

#include "Platform/Toolkit/Element.h"

class CeremonyGlowArt : public Element {
public:
    explicit CeremonyGlowArt(bool goldAccent);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    bool MovesAlways() const override { return true; }

private:
    const bool gold;
};
