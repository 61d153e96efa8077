// What is told of an answer, and what the pitch shows of it: both are one story.
#pragma once

#include <string_view>

#include "Match/PendingMoment.h"

namespace MatchPlay {

// He has no ball to lose: they have it, or nobody has. Then he may go into a duel for it, too.
bool Defends(const PendingMoment& asked);
// Or it lies at the spot, flies, or has still to be won.
bool IsAtHisFeet(const PendingMoment& asked);

// Their keeper is out of the play.
bool IsNetEmpty(const PendingMoment& asked);

// Where the words of a scene send the ball, else the action itself: no scene words what a perk
// brings, nor the second step of a chain.
PassWay WayOf(const MomentOption& option);

// He gives the ball away and gets it back.
bool GetsItBack(const MomentTypeDef& action);

// Where he shoots. Of several shots the first goes for the far post, the second for the near one.
enum class GoalCorner { Far, Near, Middle };
GoalCorner CornerOf(const PendingMoment& asked, const MomentOption& option);

// Nobody is offside behind the ball, an empty net has no keeper, and who keeps the ball is told of
// no pass.
bool CanBeTold(const PendingMoment& asked, const MomentOption& option, std::string_view text);

// Of a shot that the keeper saves: or does it come off him?
bool TellsThatHeHoldsIt(std::string_view text);

// What the ball did, and how an attempt has failed, as its text tells it.
void ReadOutcome(MomentResult& result, std::string_view text);

}  // namespace MatchPlay
