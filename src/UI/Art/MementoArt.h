// The picture of a keepsake, in two colours of the style sheets: "--trophy-ink" and
// "--memento-paper".
#pragma once

#include "Honours/MementoService.h"
#include "Platform/Toolkit/Element.h"

class MementoArt : public Element {
public:
    explicit MementoArt(Memento kind);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const Memento kind;
};
