#include "Data/CrestPictures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>

#include "Platform/Rounding.h"

namespace CrestPictures {

// ---- Palette: fifteen buckets, twelve hues and what has none ----

namespace {

constexpr int kHues = 12, kDark = 12, kGrey = 13, kLight = 14, kBuckets = 15;

struct Bucket {
    double weight = 0, r = 0, g = 0, b = 0;

    void Add(double much, const Rgba& colour) {
        weight += much;
        r += much * colour.r;
        g += much * colour.g;
        b += much * colour.b;
    }
    Rgba Colour() const {
        if (weight <= 0.0001) return {1, 1, 1, 1};
        const auto channel = [&](double sum) {
            return static_cast<float>(std::clamp(sum / weight, 0.0, 1.0));
        };
        return {channel(r), channel(g), channel(b), 1};
    }
};
using Buckets = std::array<Bucket, kBuckets>;

void Sort(Buckets& buckets, const Rgba& colour) {
    const auto [r, g, b, a] = colour;
    const float value = std::max({r, g, b}), least = std::min({r, g, b}), range = value - least;
    const float saturation = value > 0 ? range / value : 0;
    if (saturation < 0.24f || value < 0.16f) {
        if (value < 0.24f) return buckets[kDark].Add(0.55, colour);
        if (value > 0.8f) return buckets[kLight].Add(0.65, colour);
        return buckets[kGrey].Add(0.35, colour);
    }
    const float sixth = value == r   ? (g - b) / range
                        : value == g ? (b - r) / range + 2
                                     : (r - g) / range + 4;
    const float hue = sixth < 0 ? sixth / 6 + 1 : sixth / 6;
    const int bucket = std::max(0, static_cast<int>(hue * kHues) % kHues);
    buckets[static_cast<size_t>(bucket)].Add(saturation * 1.4f + 1, colour);
}

int Primary(const Buckets& buckets, double total) {
    int best = 0;
    for (int hue = 1; hue < kHues; ++hue)
        if (buckets[hue].weight > buckets[best].weight) best = hue;
    if (buckets[best].weight > 0 && buckets[best].weight >= total * 0.1) return best;
    return buckets[kLight].weight >= buckets[kDark].weight ? kLight : kDark;
}

// A neighbouring hue is the same colour in another light.
bool AreNeighbours(int one, int other) {
    if (one >= kHues || other >= kHues) return false;
    const int apart = std::abs(one - other);
    return std::min(apart, kHues - apart) < 2;
}

int Secondary(const Buckets& buckets, double total, int primary) {
    int best = -1;
    for (int i = 0; i < kBuckets; ++i) {
        if (i == primary || AreNeighbours(i, primary) || buckets[i].weight <= total * 0.05)
            continue;
        if (best < 0 || buckets[i].weight > buckets[best].weight) best = i;
    }
    return best;
}

Rgba Against(const Rgba& colour) {
    const float light = 0.299f * colour.r + 0.587f * colour.g + 0.114f * colour.b;
    return light > 0.62f ? Rgba{0.1f, 0.12f, 0.16f} : Rgba{0.95f, 0.96f, 0.98f};
}

}  // namespace

std::optional<CrestPalette> ExtractPalette(const Picture& picture) {
    constexpr int kSamplesAcross = 48, kSeen = 160, kFewest = 10;
    const int step = std::max(1, std::min(picture.width, picture.height) / kSamplesAcross);
    Buckets buckets;
    int samples = 0;
    for (int y = 0; y < picture.height; y += step) {
        for (int x = 0; x < picture.width; x += step) {
            const uint8_t* point = picture.Point(x, y);
            if (point[3] < kSeen) continue;
            ++samples;
            Sort(buckets, {point[0] / 255.f, point[1] / 255.f, point[2] / 255.f, 1});
        }
    }
    if (samples < kFewest) return std::nullopt;
    double total = 0;
    for (const Bucket& bucket : buckets)
        total += bucket.weight;
    const int primary = Primary(buckets, total), secondary = Secondary(buckets, total, primary);
    const Rgba colour = buckets[primary].Colour();
    return CrestPalette{colour, secondary < 0 ? Against(colour) : buckets[secondary].Colour()};
}

// ---- Form ----

Picture FitToSquare(const Picture& picture) {
    constexpr float kFitMargin = 0.92f;
    constexpr int kSeen = 8;
    int left = picture.width, right = -1, top = picture.height, bottom = -1;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            if (picture.Point(x, y)[3] <= kSeen) continue;
            left = std::min(left, x);
            right = std::max(right, x);
            top = std::min(top, y);
            bottom = y;
        }
    }
    if (right < 0) return picture;
    const int width = right - left + 1, height = bottom - top + 1, most = std::max(width, height);
    int side = static_cast<int>(std::ceil(static_cast<float>(most) / kFitMargin));
    side += (side - most) % 2;  // as much on either side
    if (width == height && side == picture.width && side == picture.height) return picture;
    Picture square{side, side, std::vector<uint8_t>(static_cast<size_t>(side) * side * 4)};
    for (int y = 0; y < height; ++y) {
        const uint8_t* row = picture.Point(left, top + y);
        std::copy(row, row + static_cast<size_t>(width) * 4,
                  square.Point((side - width) / 2, (side - height) / 2 + y));
    }
    return square;
}

// Each point is the mean of those that it covers; what can't be seen has no colour to give.
Picture ShrinkTo(const Picture& picture, int side) {
    if (picture.width <= side && picture.height <= side) return picture;
    Picture small{side, side, std::vector<uint8_t>(static_cast<size_t>(side) * side * 4)};
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            uint64_t sums[4] = {}, count = 0;
            for (int v = y * picture.height / side; v < (y + 1) * picture.height / side; ++v) {
                for (int u = x * picture.width / side; u < (x + 1) * picture.width / side; ++u) {
                    const uint8_t* point = picture.Point(u, v);
                    for (int i = 0; i < 3; ++i)
                        sums[i] += uint64_t{point[i]} * point[3];
                    sums[3] += point[3];
                    ++count;
                }
            }
            uint8_t* point = small.Point(x, y);
            if (sums[3] == 0) continue;
            for (int i = 0; i < 3; ++i)
                point[i] = static_cast<uint8_t>(sums[i] / sums[3]);
            point[3] = static_cast<uint8_t>(sums[3] / count);
        }
    }
    return small;
}

// ---- On dark ground ----

bool IsDark(const Picture& picture) {
    constexpr int kSeen = 32;
    constexpr double kDarkBelow = 55;
    double light = 0, weight = 0;
    for (size_t i = 0; i + 3 < picture.rgba.size(); i += 4) {
        const uint8_t* point = &picture.rgba[i];
        if (point[3] < kSeen) continue;
        light += point[3] * (0.2126 * point[0] + 0.7152 * point[1] + 0.0722 * point[2]);
        weight += point[3];
    }
    return weight > 0 && light / weight < kDarkBelow;
}

// The largest of each point's neighbours along one direction.
static std::vector<uint8_t> Spread(const std::vector<uint8_t>& from, int width, int height,
                                   int radius, bool down) {
    std::vector<uint8_t> to(from.size());
    const int length = down ? height : width, step = down ? width : 1;
    for (int line = 0; line < (down ? width : height); ++line) {
        const size_t start = static_cast<size_t>(down ? line : line * width);
        for (int i = 0; i < length; ++i) {
            uint8_t most = 0;
            for (int j = std::max(0, i - radius); j <= std::min(length - 1, i + radius); ++j)
                most = std::max(most, from[start + static_cast<size_t>(j) * step]);
            to[start + static_cast<size_t>(i) * step] = most;
        }
    }
    return to;
}

void AddLightRim(Picture& picture) {
    constexpr uint8_t kRim[] = {238, 234, 224}, kSolid = 128;
    const auto [width, height] = std::pair(picture.width, picture.height);
    const int radius = std::max(2, RoundToInt(static_cast<float>(std::min(width, height)) * 0.02f));
    std::vector<uint8_t> shape(picture.rgba.size() / 4);
    for (size_t i = 0; i < shape.size(); ++i)
        shape[i] = picture.rgba[i * 4 + 3] >= kSolid ? picture.rgba[i * 4 + 3] : 0;
    shape = Spread(Spread(shape, width, height, radius, false), width, height, radius, true);
    for (size_t i = 0; i < shape.size(); ++i) {
        if (shape[i] == 0) continue;
        uint8_t* point = &picture.rgba[i * 4];
        const float own = point[3] / 255.f, rim = shape[i] / 255.f * (1 - own), out = own + rim;
        for (int channel = 0; channel < 3; ++channel)
            point[channel] = static_cast<uint8_t>(
                RoundToInt((own * point[channel] + rim * kRim[channel]) / out));
        point[3] = static_cast<uint8_t>(RoundToInt(out * 255));
    }
}

}  // namespace CrestPictures
