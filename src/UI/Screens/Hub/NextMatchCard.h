// The head of the hub: which match comes next, over the stand that waits for it, and its two sides
// in their colours.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"

struct Career;
class CareerScreen;
struct NextMatch;

namespace NextMatchCard {

// What lights the head of the page: a cup, a night in Europe or his country. The league has the
// light of every page.
void AddLight(Element& page, const Career& career, const NextMatch& next);
// `enters`: the sides come in, as they do once for every match.
void Add(Element& hub, CareerScreen& screen, const NextMatch& next, bool enters);
// How their latest match of this season ended, when there was one.
void AddEarlier(Element& hub, const Career& career, const NextMatch& next);
// The same text for as long as the same match is ahead.
std::string KeyOf(const NextMatch& next);

}  // namespace NextMatchCard
