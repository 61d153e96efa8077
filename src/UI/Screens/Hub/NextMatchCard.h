// The head of the hub: which match comes next, over the stand that waits for it, and its two sides
// in their colours.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"

struct Career;
class CareerScreen;
struct NextMatch;

namespace NextMatchCard {

// `enters`: the sides come in, as they do once for every match.
void Add(Element& hub, CareerScreen& screen, const NextMatch& next, bool enters);
// How their latest match of this season ended, when there was one.
void AddEarlier(Element& hub, const Career& career, const NextMatch& next);
// The same text for as long as the same match is ahead.
std::string KeyOf(const NextMatch& next);

}  // namespace NextMatchCard
