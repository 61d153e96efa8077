// Where ordinary play has to come, and with whom, before something can be shown.
#pragma once

#include "UI/Pitch/HighlightPatterns.h"
#include "UI/Pitch/LivePlay.h"
#include "UI/Pitch/MomentScene.h"

LivePlay::Next LeadInto(const PitchScene& scene);
// `ball`: where it is now. The move is played on that half of the pitch.
LivePlay::Next LeadInto(const MatchChance& chance, const HighlightPattern& move, Point ball);
LivePlay::Next LeadIntoPenalty(bool own);
