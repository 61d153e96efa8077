// An option of a match. Behind its name a bar is as long as its chance, so that options compare at
// a glance: the whole width would be certain.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "Platform/Toolkit/Element.h"

namespace MatchFormula {
enum class ChanceTone;
}

struct OddsLook {
    float chance = 0;
    MatchFormula::ChanceTone tone{};
    std::string hint, skill;  // the chance in a word, and the attributes that carry it
    // Where it leads: the class of an arrow that points to the right, and how far it is turned.
    std::string_view way;
    int degrees = 0;
};
Element& OddsOption(Element& options, std::string_view name, std::function<void()> tap,
                    const OddsLook& look);
