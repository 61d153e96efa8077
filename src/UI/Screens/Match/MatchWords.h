// What the match screen says beside the match itself.
#pragma once

#include <string>

#include "Match/MatchEngine.h"

class LiveMatch;

namespace MatchWords {

std::string TeamName(const MatchSetup& setup);
std::string OpponentName(const MatchSetup& setup);
std::string Occasion(const MatchSetup& setup);  // what makes this one special; often empty

// The minute and the score, for those who hear them: "67′ Вестмар 2:1 Кальдера".
std::string Standing(const LiveMatch& match);
std::string Period(const LiveMatch& match);  // "2-Й ТАЙМ"
std::string DecisionTitle(const PendingMoment& moment);

std::string Name(MatchTempo tempo);
std::string Note(MatchTempo tempo);
std::string Name(MatchIntensity intensity);
std::string Note(MatchIntensity intensity);

// Why the hero isn't playing: he waits on the bench, or his match is over.
std::string OffPitch(const LiveMatch& match);

}  // namespace MatchWords
