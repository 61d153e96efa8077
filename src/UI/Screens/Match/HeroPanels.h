// Blocks about the hero and his coach that several moments of a match show: before it, while it is
// played, at half-time and at its end.
#pragma once

#include <functional>

#include "Platform/Toolkit/Element.h"

class LiveMatch;

namespace HeroPanels {

void Condition(Element& parent, const LiveMatch& match);  // energy and morale
void Vitals(Element& parent, const LiveMatch& match);     // the same at a glance

enum class TaskTime { Before, Running, Ended };
// Nothing when the coach has asked nothing of him.
void Tasks(Element& parent, const LiveMatch& match, TaskTime time);

// What he can change; `changed` comes after it. The plan stands on the coach's board.
void Plan(Element& parent, LiveMatch& match, int heroNumber, std::function<void()> changed);
void Intensity(Element& parent, LiveMatch& match, std::function<void()> changed);
// While he may leave the pitch; `ask` puts the question.
void WayOff(Element& parent, const LiveMatch& match, std::function<void()> ask);

}  // namespace HeroPanels
