// The continental cups of clubs: which there are, and in what form each is played.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/Confederation.h"

namespace QualificationService {

struct CupDef {
    std::string id;
    std::string displayName;
    Confederation confederation;
    int tier;       // 0 is the confederation's top cup
    int groupSize;  // above 1 groups, 1 a seeded knockout, 0 a league phase
    int teams;
};
const std::vector<CupDef>& Cups();
const std::vector<CupDef>& CupsOf(Confederation confederation);
const CupDef* FindCup(std::string_view cupId);
// On a badge, where its name has no room: on other continents nobody wins a European cup.
std::string BadgeOf(std::string_view cupId);

}  // namespace QualificationService
