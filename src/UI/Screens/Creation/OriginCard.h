// Where a hero comes from: what it gives him and what it takes.
#pragma once

class Element;
struct Beginning;
struct OriginDef;

namespace OriginCard {

// Whole: with picture and story. An heir has his father's in place of an origin.
void Fill(Element& card, const OriginDef& origin, const Beginning& beginning, bool whole);

}  // namespace OriginCard
