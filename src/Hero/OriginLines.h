// What the people around the hero say to him, by where he comes from.
#pragma once

#include <array>
#include <string_view>

struct OriginLines {
    using Pair = std::array<const char*, 2>;  // they take turns, week by week

    const char* originId;
    Pair parentsBottom, parentsCold, parentsWarm;  // the father speaks
    Pair partnerBottom, partnerCold;
    Pair move;  // within the country, and abroad
    Pair injury, bigMatch;
    Pair coachWelcome, coachBench, coachForm;

    static const OriginLines* Of(std::string_view originId);  // none for some
};
