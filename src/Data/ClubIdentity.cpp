#include "Data/ClubIdentity.h"

#include <algorithm>

#include "Platform/Hash.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"

constexpr int kShapes = 4, kPatterns = 5;

const std::vector<Colour>& ClubIdentity::Palette() {
    static const std::vector<Colour> palette = {
        {0.8f, 0.12f, 0.14f},  {0.55f, 0.06f, 0.1f},  {0.09f, 0.25f, 0.62f}, {0.35f, 0.68f, 0.92f},
        {0.05f, 0.15f, 0.35f}, {0.06f, 0.42f, 0.24f}, {0.45f, 0.72f, 0.28f}, {0.95f, 0.76f, 0.1f},
        {0.93f, 0.45f, 0.08f}, {0.42f, 0.16f, 0.52f}, {0.1f, 0.1f, 0.12f},   {0.93f, 0.93f, 0.95f},
        {0.55f, 0.57f, 0.6f},  {0.62f, 0.38f, 0.15f}, {0.11f, 0.52f, 0.53f}, {0.85f, 0.55f, 0.65f}};
    return palette;
}

static int PaletteSize() {
    return static_cast<int>(ClubIdentity::Palette().size());
}

int ClubIdentity::Hash(std::string_view id, int salt) {
    const uint32_t start = static_cast<uint32_t>(salt) * 397u + 17u;
    return static_cast<int>(::Hash::Polynomial(id, start, 31) & 0x7FFFFFFFu);
}

ClubIdentity ClubIdentity::Derive(std::string_view clubId, int figureCount) {
    const std::string_view id = clubId.empty() ? "?" : clubId;
    const int primary = Hash(id, 3) % PaletteSize();
    int secondary = Hash(id, 4) % PaletteSize();
    if (secondary == primary) secondary = (primary + 1) % PaletteSize();
    ClubIdentity look;
    look.shape = static_cast<CrestShape>(Hash(id, 1) % kShapes);
    look.pattern = static_cast<CrestPattern>(Hash(id, 2) % kPatterns);
    look.primary = Palette()[static_cast<size_t>(primary)];
    look.secondary = Palette()[static_cast<size_t>(secondary)];
    if (figureCount > 0) look.figure = Hash(id, 5) % figureCount;
    return look;
}

int ClubIdentity::ColorKey(const Colour& colour) {
    const auto byte = [](float part) { return RoundToInt(part * 255.0f); };
    return byte(colour.red) * 65536 + byte(colour.green) * 256 + byte(colour.blue);
}

int ClubIdentity::VisibleKey(const ClubIdentity& look) {
    const auto form = static_cast<uint32_t>(look.pattern) + 5u * static_cast<uint32_t>(look.shape);
    const uint32_t withPrimary = static_cast<uint32_t>(ColorKey(look.primary)) + 31u * form;
    return static_cast<int>(static_cast<uint32_t>(ColorKey(look.secondary)) + 31u * withPrimary);
}

static bool SameColour(const Colour& a, const Colour& b) {
    const float red = a.red - b.red, green = a.green - b.green, blue = a.blue - b.blue;
    const float alpha = a.alpha - b.alpha;
    return red * red + green * green + blue * blue + alpha * alpha < 1e-10f;
}

// The next colour of the palette that differs from the other one of the crest.
static Colour NextColor(const Colour& from, const Colour& avoid) {
    const std::vector<Colour>& palette = ClubIdentity::Palette();
    const auto found = std::find_if(palette.begin(), palette.end(),
                                    [&](const Colour& colour) { return SameColour(colour, from); });
    const size_t index = found == palette.end() ? 0 : static_cast<size_t>(found - palette.begin());
    for (size_t step = 1; step <= palette.size(); ++step) {
        const Colour& next = palette[(index + step) % palette.size()];
        if (!SameColour(next, avoid)) return next;
    }
    return from;
}

ClubIdentity ClubIdentity::Vary(ClubIdentity look, int attempt) {
    switch (attempt % 4) {
        case 1:
            look.pattern =
                static_cast<CrestPattern>((static_cast<int>(look.pattern) + 1) % kPatterns);
            break;
        case 2:
            look.secondary = NextColor(look.secondary, look.primary);
            break;
        case 3:
            look.shape = static_cast<CrestShape>((static_cast<int>(look.shape) + 1) % kShapes);
            break;
        default:
            look.primary = NextColor(look.primary, look.secondary);
    }
    return look;
}

bool CrestFigureLibrary::IsPlainShieldFigure(std::string_view name) {
    return Text::EqualsIgnoreCase(name, "shield");
}

int CrestFigureLibrary::ResolveFigureIndex(const ClubIdentity& look) const {
    const int count = Count();
    if (look.figure < 0 || look.figure >= count) return ClubIdentity::NoFigure;
    const auto isPlain = [&](int index) {
        return IsPlainShieldFigure(figures[static_cast<size_t>(index)].name);
    };
    if (look.pattern != CrestPattern::Solid || !isPlain(look.figure) || count == 1)
        return look.figure;
    // A plain shield on a plain crest would be no figure at all.
    const int start = look.figure + static_cast<int>(look.shape) % 3 +
                      RoundToInt(look.primary.red * 10.0f) % 5 + 1;
    for (int step = 0; step < count; ++step)
        if (!isPlain((start + step) % count)) return (start + step) % count;
    return look.figure;
}
