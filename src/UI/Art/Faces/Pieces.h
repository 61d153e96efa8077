// What faces are put together from. Units: a head stands around x 50, its eyes at y 41, its neck at
// 75. Every piece has a name, by which the cast asks for it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "UI/Art/Colours.h"

struct Head {
    float temple, cheek, jaw, chin;  // half its width there
    float bottom, crown;             // heights
    bool child = false;
    float sunk = 0;  // between the shoulders, as babies have it
};

// On a head of 19.5. A hat needs no hair under it.
struct Hair {
    const char* back = nullptr;   // behind the head
    const char* rope = nullptr;   // plaits in it
    const char* sides = nullptr;  // shaved short
    const char* top = nullptr;
    float thin = 0;              // how much of it covers the skin; 0 for all
    const char* line = nullptr;  // strands
    bool onScalp = false;        // there the lines are skin
    const char* knot = nullptr;
    const char* hat = nullptr;
    const char* fold = nullptr;
    const char* brim = nullptr;
    const char* badge = nullptr;
    const char* coiled = nullptr;  // what grows in its place on who has coiled hair
};

struct Tone {
    Rgba colour;
    bool black = false;  // or nearly
    bool grey = false;   // with the years
};

struct Eyes {
    float half, upper, lower, outer, fold;
    float apart = 0;
};
struct Brows {
    float thick, half, arch, outer, down;
};
struct Nose {
    float wings, bridge, length, bend;
};
struct Mouth {
    float half, upper, lower, corners;
    float crooked = 0, teeth = 0;
};
struct Beard {
    float grows = 0;     // below the chin
    float low = 0;       // how far under the cheekbone it starts
    float strength = 0;  // 1 for hair, less for stubble
    float lip = 0;       // a moustache; over 1 there is nothing else
    bool sides = false;
};
struct Glasses {
    const char* lens;  // around the left pupil
    float width;
    Rgba rim;
};

// Clothes are layers, from the skin outwards.
enum class Dye { Own, Second, White, Lit, Shaded, Pattern };
struct Layer {
    Dye dye;
    std::string path;
};
using Clothes = std::vector<Layer>;

namespace Pieces {

const Head& HeadCalled(std::string_view name);
const Hair& HairCalled(std::string_view name);
const Tone& ToneCalled(std::string_view name);
const Eyes& EyesCalled(std::string_view name);
const Rgba& IrisCalled(std::string_view name);
const Brows& BrowsCalled(std::string_view name);
const Nose& NoseCalled(std::string_view name);
const Mouth& MouthCalled(std::string_view name);
const Beard& BeardCalled(std::string_view name);
const Glasses* GlassesCalled(std::string_view name);  // or none
const Clothes& ClothesCalled(std::string_view name);
const Rgba& ClothCalled(std::string_view name);

const Beard& AStageOn(const Beard& beard);  // as men wear it when they are over thirty
Rgba SkinOf(int shade);                     // from 0, the palest, to 11
inline bool IsDark(int shade) {
    return shade > 7;
}

template <class Piece>
struct Named {
    std::string_view name;
    Piece piece;
};
[[noreturn]] void FailToFind(std::string_view name);

template <class Piece, size_t Count>
const Piece& Find(const Named<Piece> (&table)[Count], std::string_view name) {
    for (const Named<Piece>& each : table)
        if (each.name == name) return each.piece;
    FailToFind(name);
}

}  // namespace Pieces
