// What the hero drew with his finger.
#pragma once

#include <vector>

#include "Platform/Record.h"

struct SignaturePoint {
    float x = 0, y = 0;
    RECORD(SignaturePoint, x, y)
};

struct SignatureStroke {
    std::vector<SignaturePoint> points;
    RECORD(SignatureStroke, points)
};

// The hero's hand under a contract.
struct SignatureDrawing {
    std::vector<SignatureStroke> strokes;
    RECORD(SignatureDrawing, strokes)

    bool HasInk() const;
};
