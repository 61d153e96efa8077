// How elements move: they rise in, swell, swing, and figures count up. One switch of the player
// turns all of it off; the end state then stands there at once.
//
// An element runs at most one motion of a kind at a time: the next one takes its place. Motions
// start when the element is shown.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "Platform/Toolkit/Element.h"

namespace UiMotion {

inline constexpr int TapMs = 90, MoveMs = 140, FillMs = 220, StaggerMs = 40, StakeStepMs = 30,
                     GoalHoldMs = 500;

bool InterfaceEnabled();
void SetInterfaceEnabled(bool on);  // running motions finish
void DressPage();                   // the style sheets' motions follow the same switch
// Whether what never stops moving should: nothing lies over its page, and the phone doesn't lie on
// the table. It stands still otherwise.
bool IsWatched(const Element& element);

using Done = std::function<void()>;

// Comes from where the class puts it, as the style sheets move it.
void Enter(Element& element, const char* from);

void Reveal(Element& element, float distance);  // from below
void RevealX(Element& element, float offsetX);  // from the side
void CancelReveal(Element& element);

void Pop(Element& element, float peakScale, int durationMs);
void Pulse(Element& element);

void CountValue(Element& label, float from, float to, std::function<std::string(float)> format,
                int durationMs, Done onDone = {});

// A ticket's move comes off above everything, while the next page is already there.
void TearOff(Element& move);
// A tag with what was spent flies from the purse to what has grown by it.
void Throw(std::string_view text, const Element& purse, const Element& grown);
// A new number lands on a shirt, and the cloth gives.
void Print(Element& shirt);
// What hangs by a hook is pushed: it turns about it, on from the angle and the speed that it has.
void Swing(Element& hung);
// A scoreboard's figure: the upper half of the old one falls over the lower half.
void Flip(Element& figure, const std::string& text);

// The first children of a list, one after the other.
void StaggerReveal(Element& container, int maxChildren, float distance, int stepMs = StaggerMs);

}  // namespace UiMotion
