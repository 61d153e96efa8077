// A chance of either side as a piece of play: who began it, who shot, and how it ended.
#pragma once

#include <string_view>
#include <vector>

#include "Match/MatchEngine.h"
#include "Platform/Random.h"
#include "UI/Pitch/HighlightPatterns.h"
#include "UI/Pitch/PitchClip.h"
#include "UI/Pitch/PitchRole.h"

// Deals the moves so that none comes twice before all others have been seen.
class HighlightDeck {
public:
    explicit HighlightDeck(int seed) : random(seed) {}
    // `ball`: where it is now. A counter-attack begins there.
    const HighlightPattern& Deal(const MatchChance& chance, Point ball = Pitch::kCentreSpot);

    Random random;

private:
    std::vector<const HighlightPattern*> left;
    const HighlightPattern* last = nullptr;
};

struct HighlightHero {
    PitchRole role = PitchRole::Striker;
    bool onPitch = true;
};

struct Highlight {
    PitchClip clip;
    std::string_view subtitle;  // a source text
    float shotAt = 0;
    int shotMetres = 0;
};
// `from` is where the ball lies in play: the move begins there.
Highlight WriteHighlight(const MatchChance& chance, const HighlightPattern& pattern, Point from,
                         const HighlightHero& hero, Random& random);
