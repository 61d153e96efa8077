#include "Records/Signature.h"

#include <algorithm>

bool SignatureDrawing::HasInk() const {
    return std::any_of(strokes.begin(), strokes.end(),
                       [](const SignatureStroke& stroke) { return !stroke.points.empty(); });
}
