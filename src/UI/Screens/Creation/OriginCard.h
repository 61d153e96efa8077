// Where a hero comes from: what it gives him and what it takes.
#pragma once

class Element;
struct OriginDef;

namespace OriginCard {

void Fill(Element& card, const OriginDef& origin, bool whole);  // whole: with picture and story

}  // namespace OriginCard
