// Who stands behind the hero, in his club and in his country's team, and what he gets out of it.
#pragma once

#include <optional>
#include <string>

#include "Hero/TrustService.h"
#include "UI/Kit/Parts.h"

struct Career;

struct Bond {
    std::string name;
    int trust = 0;
    std::string level;         // in words
    std::optional<int> shift;  // since last week
    TrustService::Milestone next;
    std::string gain;    // in a few words
    std::string effect;  // in a sentence
    std::string about;   // of the coach: what he is like, and what he expects
    std::string expects = {};

    Parts::Tone Tone() const;
};

struct Bonds {
    Bond coach, team, fans;
    Bond nation;  // keeps its figures to itself
};
Bonds BondsOf(const Career& career);

// What stands for them: the coach's face, shirts of the team, the stands.
void PaintBond(Element& host, const Career& career, const Bonds& bonds, const Bond& bond);
