// The match as far as its player knows it.
#pragma once

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <string>
#include <vector>

#include "Match/MatchEngine.h"

struct KnownMatch {
    int minute = 0;
    int team = 0, opponent = 0;
    MatchBreak after = MatchBreak::None;  // that the half which is played follows
    bool ended = false;
    bool shootout = false;  // has begun
    std::vector<ShootoutKick> kicks;
    bool heroKicksNext = false;

    MatchMomentum momentum{MatchMinutes::FullTime, 1};
    float possession = 0.5f;  // of the hero's team: its share, eased
    // As the momentum tells it.
    float Share() const {
        return std::clamp(0.5f + 0.22f * momentum.At(momentum.PlayedTo()), 0.28f, 0.72f);
    }
    int attack = 0;           // that gathers: 1 of his team, -1 of the rivals
    std::optional<int> half;  // that the last words had the play in, as in MatchEvent
    FeedBall ball{};          // and what the ball did there
    MatchTempo tempo = MatchTempo::Balanced;
    MatchIntensity intensity = MatchIntensity::Normal;

    // The hero
    bool entered = false, onPitch = false, sentOff = false;
    MatchExit exit = MatchExit::Full;
    int leftMinute = 0;
    std::string injuryName;
    int injuryWeeks = 0;
    float rating = 0, energy = 1;
    int yellowCards = 0, decisions = 0;
    MatchTaskSet tasks;
    MatchTaskSnapshot counts;  // that the tasks ask about

    bool IsTense() const {
        return minute >= (minute > MatchMinutes::FullTime ? 110 : 80) &&
               std::abs(team - opponent) <= 1;
    }
};

// Something that is told: an event of the match, a shout of the coach, or how the hero did.
struct MatchNews {
    enum class Card { None, Yellow, Red, Injury };  // of the hero: the engine logs all as cards

    MatchEvent event;
    Card card = Card::None;
    bool byCoach = false;
    bool begins = false;  // an attack, or what the hero has chosen: nobody knows yet how it ends
    std::optional<MomentResult> answer;
    float ratingChange = 0;  // that the answer brought
};
