// Small line drawings: what pages and people are known by.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"

// On the pause button.
class GearIcon : public Element {
public:
    explicit GearIcon(std::string_view classes = "gear__icon");
    void SetColor(const Rgba& colour);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    Rgba colour{0.62f, 0.67f, 0.74f};
};

// Somebody who works for the hero; the mark in the corner tells what he is best at.
class AgentIcon : public Element {
public:
    explicit AgentIcon(std::string_view classes = "agent-icon");
    void Set(int mark, const Rgba& colour);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    int mark = 0;
    Rgba colour{0.55f, 0.60f, 0.68f};
};

// A page of the career: "profile", "training", "match", "club" or "life". Its colour is the style
// sheets' "--hub-glyph-ink".
class HubGlyph : public Element {
public:
    explicit HubGlyph(std::string kind, std::string_view classes = "hub-glyph");

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    const std::string kind;
};

// The game's own mark: three bars that narrow toward the top.
class BrisolaMark : public Element {
public:
    explicit BrisolaMark(std::string_view classes = "brisola-mark");
    void SetColors(const Rgba& line, const Rgba& top);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    Rgba line{0.55f, 0.60f, 0.66f}, top{0.78f, 1, 0.18f};
};
