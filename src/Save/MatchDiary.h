// What the player has done in the match that is being played, in a small file beside the save. The
// match can be played again from its setup and these deeds, so after a reload it goes on where it
// was. An update may change what they lead to. So the coach's tasks are kept here too, and after
// the final whistle the result.
#pragma once

#include <cstdint>
#include <vector>

#include "Match/MatchResult.h"
#include "Platform/Record.h"

enum class DeedKind { Answer, GoOn, Tempo, Intensity, AskOff, PlayOut };
ENUM_NAMES(DeedKind, Answer, GoOn, Tempo, Intensity, AskOff, PlayOut)

struct MatchDeed {
    int minutes = 0;  // that had been played before it
    DeedKind kind = DeedKind::Answer;
    int choice = 0;  // -1: he had thought for too long
    // The score at that moment: an update may have changed what leads there.
    int team = 0, opponent = 0;
    RECORD(MatchDeed, minutes, kind, choice, team, opponent)
};

struct MatchDiary {
    int seed = 0;     // of the match that it tells of
    int minutes = 0;  // that he has seen
    std::vector<MatchDeed> deeds;
    std::vector<MatchTaskSet> tasks;  // as given before kick-off, and as changed at half-time
    ListedOptional<MatchResult> result;
    RECORD(MatchDiary, seed, minutes, deeds, tasks, result)
};
