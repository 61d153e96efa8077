// Where the player signs with a finger. A signature is kept as shares of the pad's size, so that it
// can be shown again at any other.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "Platform/Toolkit/Element.h"
#include "Records/Signature.h"

namespace SignatureService {

// Leaves out points nearer than that to the one before; the last one stays.
std::vector<Point> Thin(std::span<const Point> raw, float minStep);
std::vector<SignaturePoint> ToFractions(std::span<const Point> pixels, const Rect& area);

}  // namespace SignatureService

class SignaturePad : public Element {
public:
    explicit SignaturePad(std::string_view classes = "signature-pad",
                          ElementKind kind = ElementKind::Plain);

    const SignatureDrawing& Drawing() const { return drawing; }
    bool HasInk() const { return drawing.HasInk(); }
    void Show(const SignatureDrawing& signature, float lineWidth);  // only to be looked at
    void SetInk(const Rgba& colour);
    void ClearStrokes();

    std::function<void()> Changed = [] {};  // after each stroke, and when they are cleared

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }

private:
    void Down(Event& event);
    void Move(Event& event);
    void Up(Event& event);
    void Scrawl();

    SignatureDrawing drawing;
    std::vector<Point> current;
    int pointer = -1;  // the finger that draws
    bool readOnly = false;
    Rgba ink{0.9f, 0.92f, 0.94f};
    float width = 2.4f;
};
