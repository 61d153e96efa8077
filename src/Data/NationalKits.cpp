#include "Data/NationalKits.h"

namespace {

using enum CrestPattern;

struct Kit {
    std::string_view countryId;
    CrestPattern pattern;
    Colour primary, secondary;
    int figure = 0;
};
constexpr int kLion = 3;  // by its place in content/crests.json

constexpr Kit kKits[] = {
    {"arg", Stripes, {0.45f, 0.78f, 0.96f}, {0.96f, 0.98f, 1.00f}},
    {"bel", Solid, {0.78f, 0.10f, 0.16f}, {0.96f, 0.80f, 0.16f}},
    {"bra", Solid, {0.97f, 0.82f, 0.14f}, {0.09f, 0.56f, 0.26f}},
    {"col", Solid, {0.98f, 0.82f, 0.12f}, {0.10f, 0.24f, 0.58f}},
    {"cro", Hoops, {0.86f, 0.12f, 0.16f}, {0.96f, 0.97f, 0.98f}},
    {"eng", Solid, {0.95f, 0.96f, 0.98f}, {0.80f, 0.12f, 0.18f}, kLion},
    {"esp", Solid, {0.76f, 0.11f, 0.15f}, {0.96f, 0.77f, 0.16f}},
    {"fra", Solid, {0.08f, 0.22f, 0.56f}, {0.95f, 0.96f, 0.98f}},
    {"ger", Solid, {0.95f, 0.96f, 0.98f}, {0.10f, 0.12f, 0.16f}},
    {"ita", Solid, {0.08f, 0.36f, 0.78f}, {0.95f, 0.96f, 0.98f}},
    {"jpn", Solid, {0.08f, 0.22f, 0.58f}, {0.95f, 0.96f, 0.98f}},
    {"mar", Solid, {0.74f, 0.12f, 0.18f}, {0.09f, 0.48f, 0.24f}},
    {"mex", Solid, {0.08f, 0.48f, 0.28f}, {0.84f, 0.14f, 0.18f}},
    {"ned", Solid, {0.94f, 0.43f, 0.08f}, {0.95f, 0.96f, 0.98f}},
    {"pol", Solid, {0.96f, 0.97f, 0.98f}, {0.84f, 0.12f, 0.20f}},
    {"por", Solid, {0.72f, 0.10f, 0.16f}, {0.08f, 0.45f, 0.24f}},
    {"rus", Solid, {0.74f, 0.10f, 0.18f}, {0.95f, 0.96f, 0.98f}},
    {"tur", Solid, {0.84f, 0.10f, 0.14f}, {0.96f, 0.97f, 0.98f}},
    {"ukr", Solid, {0.98f, 0.83f, 0.14f}, {0.08f, 0.36f, 0.78f}},
    {"uru", Solid, {0.42f, 0.74f, 0.94f}, {0.12f, 0.16f, 0.22f}},
    {"usa", Solid, {0.95f, 0.96f, 0.98f}, {0.12f, 0.24f, 0.56f}},
};

}  // namespace

std::optional<ClubIdentity> ResolveNationalKit(std::string_view countryId) {
    for (const Kit& kit : kKits)
        if (kit.countryId == countryId)
            return ClubIdentity{CrestShape::Classic, kit.pattern, kit.primary, kit.secondary,
                                kit.figure};
    return {};
}
