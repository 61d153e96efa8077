// What makes the menu's stadium live: floodlight that sways, dust in it, and a slow drift of the
// picture behind.
#pragma once

#include "Platform/Toolkit/Element.h"

class MenuAtmosphere : public Element {
public:
    explicit MenuAtmosphere(Element& art);  // the picture that it lies on

    void SetActive(bool active);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    bool MovesAlways() const override { return true; }

private:
    void Step();

    const WeakRef<> art;
    TimerRef tick;
    double lastTime = 0;
    float phase = 0;
    bool running = false;
};
