// What the match screen says beside the match itself.
#pragma once

#include <string>
#include <vector>

#include "Match/MatchEngine.h"

class LiveMatch;
struct KnownMatch;

namespace MatchWords {

std::string TeamName(const MatchSetup& setup);
std::string OpponentName(const MatchSetup& setup);
std::string Occasion(const MatchSetup& setup);  // what makes this one special; often empty

std::vector<std::string> Opening(const MatchSetup& setup);  // of the feed
// `lead` counts the first leg, too. Empty when he keeps silent.
std::string CoachShout(const KnownMatch& match, int lead, bool discouraged, bool first,
                       std::vector<std::string>& told);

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
