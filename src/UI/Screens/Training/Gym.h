// What the tabs of the training page share: the career they work on, the head they fill, and rows
// with something that experience makes better.
#pragma once

#include <string>

#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Page.h"

// The page as its tabs know it.
struct Gym : Desk {
    const BalanceConfig& Balance() const { return career.content.balance; }
    const PositionDef* Position() const {
        return career.content.FindPosition(career.hero.positionId);
    }
    const OriginDef* Origin() const { return GameFlow::PlayerOrigin(career); }
    int Ovr() const;
};

// What a tab says in the page's head.
struct GymHead {
    std::string note;    // under the title
    int rating = 0;      // of the hero, behind it
    std::string within;  // under the experience: what can be had for it
};
std::string WithinReach(int offers, bool allDone);

// A price or a verb says little by itself: a screen reader tells what it is for.
void TellWhatFor(Element& button, std::string_view thing);

// "Удар +1 · −138 XP"
std::string ToldOf(std::string_view thing, int price);

// Something for sale: torn off with a tap, or what is missing and how near it is.
struct Offer {
    int price = 0;
    bool done = false;      // there is nothing more to buy
    std::string verb;       // "+1 за 138 XP"
    std::string note = {};  // below it
};
Element& OfferStub(Element& parent, const Gym& gym, const Offer& offer, Parts::Tap buy);

// A row: what it is, how far the hero has come with it, and the next step.
struct Drill {
    std::string id, name, tag, value, effect;
    int rating = 0;      // the tone of its value
    float share = 0;     // of the best
    float from = -1;     // where it stood before the last tap
    float steep = -1;    // from where each step costs more
    bool goal = false;   // he works on it every week
    bool ticks = false;  // ten steps, each a level
    bool told = false;   // its effect is a sentence
};
Element& DrillRow(Element& parent, const Gym& gym, const Drill& drill, const Offer& offer,
                  Parts::Tap buy);

// The group of a list: "01 АТАКА".
Element& NumberedHead(Element& parent, int number, std::string_view name);

// ---- What no rating counts: energy, penalties, the weak foot ----
void AddEnergy(Element& parent, const Gym& gym, bool& open);
void AddPenalties(Element& parent, const Gym& gym);
void AddWeakFoot(Element& parent, const Gym& gym);
// How many of these three the hero can pay for now.
int ExtrasWithinReach(const Career& career);
