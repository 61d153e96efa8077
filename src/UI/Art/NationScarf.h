// What a country's people bring along: a stand full of its colours, and the scarf that they hold up
// with its name.
#pragma once

#include <string_view>

#include "Data/ClubIdentity.h"
#include "Platform/Toolkit/Element.h"

// Rows of fans; it fills whatever holds it.
class FanRows : public Element {
public:
    explicit FanRows(const ClubIdentity& kit);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;
    std::string WriteStill(Size size) override;

private:
    const Rgba cloth, trim;
};

class NationScarf : public Element {
public:
    NationScarf(const ClubIdentity& kit, std::string_view name);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    void Knit(std::string_view name);

    const Rgba slab, trim, ink;
};
