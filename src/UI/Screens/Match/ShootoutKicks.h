// The kicks of a shoot-out, one mark each: while it goes on, and in the result.
#pragma once

#include "Platform/Toolkit/Element.h"

class LiveMatch;

namespace ShootoutKicks {

// Those of one side that have been told. `places`: so many marks stand there at least, the last
// ones of a long series.
void Show(Element& parent, const LiveMatch& match, bool own, int places = 0);
int Goals(const LiveMatch& match, bool own);

}  // namespace ShootoutKicks
