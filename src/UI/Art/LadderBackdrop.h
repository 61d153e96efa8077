// Rungs that rise, narrow and fade: the mark of the game, climbing.
#pragma once

#include "Platform/Toolkit/Element.h"

class LadderBackdrop : public Element {
public:
    explicit LadderBackdrop(std::string_view classes = "ladder-backdrop");

    void SetColors(const Rgba& line, const Rgba& top);
    void Pause() { tick.Pause(); }
    void Resume() { tick.Resume(); }

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    Rgba line{0.37f, 0.40f, 0.44f}, top{0.78f, 1, 0.18f};
    float phase = 0;
    TimerRef tick;
};
