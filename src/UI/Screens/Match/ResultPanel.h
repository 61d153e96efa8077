// How it ended: for the club, and for the hero.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

struct Career;
struct PitchKits;
class LiveMatch;

class ResultPanel {
public:
    // `leave` ends the evening.
    void Fill(Element& parent, const LiveMatch& match, const PitchKits& kits, Career& career,
              std::function<void()> leave);

private:
    void AddGoals(Element& parent, const LiveMatch& match, const PitchKits& kits,
                  const Career& career);
    void AddOutcome(Element& parent, const LiveMatch& match);
    void AddHero(Element& parent, const LiveMatch& match, const Career& career);
    void AddBreakdown(Element& parent, const LiveMatch& match, Career& career);
    void AddFacts(Element& parent, const LiveMatch& match, const Career& career);
    void AddBonus(Element& parent, const LiveMatch& match, Career& career);

    bool seen = false;  // it moves once
};
