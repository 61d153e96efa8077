// What money does for him, told before the tap: what it brings, what it costs every week, and what
// is left.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

class Element;
struct Career;
struct LifeDesk;
struct LifestyleItemDef;

// What is left on his account and of each week, with a warning when that is not enough.
void AddCosts(Element& facts, const Career& career, int64_t price, int64_t upkeep);
// "Минус $300 в неделю. …": how long his money lasts; empty when nothing is missing.
std::string DeficitNote(int64_t money, int64_t weeklyRest);

struct Effects {
    bool ofProject = false, withUpkeep = false;
};
// "энергия +1,3% в неделю · репутация +3, пока твоё"
std::string EffectsOf(const Career& career, const LifestyleItemDef& item, Effects show = {});

// Asks before money goes, or something is given up.
void Ask(const LifeDesk& desk, std::string title, std::string text, std::string verb,
         std::function<void()> answer, std::string cancel = {});
