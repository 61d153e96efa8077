// Places and sizes on the screen, in CSS pixels; y runs down.
#pragma once

struct Point {
    float x = 0, y = 0;
    bool operator==(const Point&) const = default;
};

struct Size {
    float width = 0, height = 0;
    bool operator==(const Size&) const = default;
    bool IsEmpty() const { return !(width > 0 && height > 0); }
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    bool Holds(Point point) const {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
    Size size() const { return {width, height}; }
};

struct Rgba {
    float r = 0, g = 0, b = 0, a = 1;
    bool operator==(const Rgba&) const = default;
    Rgba WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};
