// What people wear, layer over layer.
#include "UI/Art/Faces/Pieces.h"

namespace {

using enum Dye;
using Colours::Hex;
using Pieces::Named;

// The body under the neckline, which runs from one shoulder to the other.
std::string Torso(const std::string& from, const std::string& neckline) {
    return "M" + from + neckline + "Q77 81.4 95 86Q112 90 118 112H-18Q-12 90 5 86Q23 81.4 " + from +
           "Z";
}

const std::string kFarSide = "M66 77.5Q80 83.5 95 87Q111 91 116 112H60Q70 94 66 77.5Z";
const std::string kJacket =
    "M34 74L45 112H-18Q-12 90 5 86Q23 81.4 34 74ZM66 74L55 112H118Q112 90 95 86Q77 81.4 66 74Z";
const std::string kLapels =
    "M34 74L26 80L31.5 89L27.5 92L45 112L39.5 90ZM66 74L74 80L68.5 89L72.5 92L55 112L60.5 90Z";

const Named<Clothes> kClothes[] = {
    {"kit",
     {{Own, Torso("36.5 75.2", "Q50 91 63.5 75.2")},
      {Pattern, ""},
      {Shaded, kFarSide},
      {Shaded, "M35 77L36 75Q50 94.5 64 75L65 77Q50 97 35 77Z"},
      {Second, "M36 74.2L38.5 72Q50 86 61.5 72L64 74.2Q50 94 36 74.2Z"}}},
    {"tee",
     {{Own, Torso("36.5 74", "Q50 89 63.5 74")},
      {Shaded, kFarSide},
      {Lit, "M35.5 75L38 73Q50 87 62 73L64.5 75Q50 92 35.5 75Z"}}},
    {"polo",
     {{Own, Torso("36.5 73.5", "L50 92L63.5 73.5")},
      {Shaded, kFarSide},
      {Second, "M37 70L49.5 90L43 95L32 76ZM63 70L50.5 90L57 95L68 76Z"}}},
    {"suit",
     {{White, "M36 70L50 79L64 70L72 78L60 112H40L28 78Z"},
      {Second, "M46.5 80L50 77.5L53.5 80L52.5 85L57 112H43L47.5 85Z"},
      {Own, kJacket},
      {Lit, kLapels},
      {White, "M37.5 68L50 78.5L44 87L33.5 75.5ZM62.5 68L50 78.5L56 87L66.5 75.5Z"},
      {Shaded, "M50 78.5L44 87L43.5 85.5ZM50 78.5L56 87L56.5 85.5Z"}}},
    {"open",
     {{Second, "M36 72L50 92L64 72L72 78L60 112H40L28 78Z"},
      {Own, kJacket},
      {Lit, kLapels},
      {Second, "M37 69.5L50 92L43 97L33 76ZM63 69.5L50 92L57 97L67 76Z"},
      {Shaded, "M49.5 92H50.5V112H49.5Z"}}},
    {"roll",
     {{Own, Torso("36 73", "Q50 80 64 73")},
      {Shaded, kFarSide},
      {Own, "M37 65Q50 73 63 65L65 76Q50 85 35 76Z"},
      {Lit, "M37 65Q50 73 63 65L63.3 68Q50 76 36.7 68Z"}}},
    {"zip",
     {{Own, Torso("36 73", "L50 92L64 73")},
      {Second, "M8 84.5L31 77L33 80L4 90ZM92 84.5L69 77L67 80L96 90Z"},
      {Shaded, kFarSide},
      {Own, "M36 67L49 88V112H40L32 77ZM64 67L51 88V112H60L68 77Z"},
      {Lit, "M36 67L49 88L47 92L33 75Z"},
      {Second, "M49 88H51V112H49Z"}}},
    {"hood",
     {{Own, Torso("29 80", "Q23 70 33 64Q36 78 50 88Q64 78 67 64Q77 70 71 80")},
      {Lit, "M29 80Q23 70 33 64Q36 78 50 88Q36 90 29 80Z"},
      {Shaded, "M71 80Q77 70 67 64Q64 78 50 88Q64 90 71 80Z"},
      {Second, "M43 87H45L44.5 100H42.5ZM55 87H57L57.5 100H55.5Z"}}},
    {"coat",
     {{Second, "M33 72H67L54 112H46Z"},
      {Shaded, "M33 72H67L54 112H46Z"},
      {Own, Torso("34 73", "L50 103L66 73")},
      {Lit, "M34 73L20 80L30 96L50 112V103ZM66 73L80 80L70 96L50 112V103Z"},
      {Second, "M36 66Q50 80 64 66L67 76Q50 92 33 76Z"},
      {Shaded, "M33 76Q50 92 67 76L66 79Q50 95 34 79Z"}}},
    {"knit",
     {{White, "M37 70L50 90L63 70L70 76L50 100L30 76Z"},
      {Own, Torso("34.5 74", "L50 97L65.5 74")},
      {Shaded, kFarSide},
      {Lit, "M34.5 74L50 97L65.5 74L68 75.5L50 102L32 75.5Z"},
      {White, "M37 69.5L49 88L43 92L33 76ZM63 69.5L51 88L57 92L67 76Z"}}},
    {"blouse",
     {{Own, Torso("33 75", "L50 98L67 75")},
      {Shaded, "M68 78.5Q80 83.5 95 87Q111 91 116 112H60Q70 94 68 78.5Z"},
      {Lit, "M33 75L50 98L46 101L29 77ZM67 75L50 98L54 101L71 77Z"}}},
};

const Named<Rgba> kCloths[] = {
    {"coal", Hex(0x222C33)},  {"navy", Hex(0x21365A)},    {"wine", Hex(0x742A3A)},
    {"olive", Hex(0x58643C)}, {"sand", Hex(0xC8AB80)},    {"chalk", Hex(0xECE6D8)},
    {"rust", Hex(0xB8572F)},  {"teal", Hex(0x1F716C)},    {"plum", Hex(0x5B3A66)},
    {"sky", Hex(0x83B4D2)},   {"mustard", Hex(0xD8A032)}, {"moss", Hex(0x2F6145)},
    {"steel", Hex(0x667983)}, {"brick", Hex(0xAB443B)},   {"pink", Hex(0xDD909A)},
    {"denim", Hex(0x42688F)}, {"black", Hex(0x161B1F)},   {"orange", Hex(0xE07A3F)},
    {"white", Hex(0xF4F1EA)},
};

}  // namespace

const Clothes& Pieces::ClothesCalled(std::string_view name) {
    return Find(kClothes, name);
}
const Rgba& Pieces::ClothCalled(std::string_view name) {
    return Find(kCloths, name);
}
