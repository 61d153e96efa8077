// A decision of the hero as a picture: where everybody stands when he has to choose. Written so
// that his team attacks the right goal.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "Match/PendingMoment.h"
#include "UI/Pitch/PitchClip.h"
#include "UI/Pitch/PitchRole.h"

enum class SceneMan { Hero, Mate, Rival, OwnKeeper, TheirKeeper };

struct PitchScene {
    struct Actor {
        Point place;
        bool own = true, hero = false, keeper = false;
        bool inWall = false;  // stands shoulder to shoulder with the next
        std::optional<Point> runs = {};  // there
    };

    PitchArchetype archetype = PitchArchetype::MidfieldDuel;
    PitchClip::View view{Pitch::kCentreSpot, 1.7f};
    std::optional<PitchClip::View> opening;  // until he has to choose, if not the same
    Point ball;
    float ballHeight = 0;
    bool ownBall = true;
    bool keeperBeaten = false;  // the rivals' keeper is out of the play
    std::vector<Actor> actors;
    std::optional<Point> threat;  // where the rivals' ball or run goes

    void Add(Point place, SceneMan man);
    const Actor& Hero() const;
    // Of the actors: whoever has the ball at his feet, the hero first; -1 when nobody has it.
    int Carrier() const;
    // It lies there for whoever is first. Only what comes from behind the hero is a pass to him.
    bool IsLoose() const;
    bool IsDeadBall() const;  // players wait in their places
    bool IsDefensive() const;
};

PitchArchetype ResolveArchetype(const PendingMoment& moment);
// The same moment of the same match always looks the same.
PitchScene BuildScene(const PendingMoment& moment, std::string_view positionId, int seed);

// ---- The parts of it ----
namespace SceneLayouts {
// Open play: one of the written situations that fit. False when there are none for the archetype.
bool Place(PitchScene& scene, PitchRole role, std::string_view pictured, const SceneMen* said,
           float flank, int hash);
}  // namespace SceneLayouts
namespace SetPieces {
void Place(PitchScene& scene, const PendingMoment& moment, PitchRole role, float flank);
}
