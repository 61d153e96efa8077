// What cards cost in a country's own competitions.
#pragma once

#include "Platform/Record.h"

struct CountryDef;

struct DisciplineRules {
    static constexpr int DenialBan = 1;           // a red card for stopping a sure goal
    static constexpr int UefaSeriousFoulBan = 2;  // any other, on the continent and for the country

    // How the yellow cards of a league season become bans.
    enum class LeagueScale { Growing, England, EveryFive, Italy };

    LeagueScale league = LeagueScale::Growing;
    int cupEvery = 3;           // yellow cards of a domestic cup for one match
    int cupWipeAtClubs = 0;     // a cup forgets them when it is down to so many clubs; 0: never
    bool domesticReds = false;  // a red card counts in the league and the cups alike
    bool combined = false;      // and so do yellow ones
    int seriousFoulBan = 0;     // 0: as the balance says
    RECORD(DisciplineRules, league, cupEvery, cupWipeAtClubs, domesticReds, combined,
           seriousFoulBan)

    static const DisciplineRules& For(const CountryDef* country);
    // The new bans of a match that took the season's count from `before` to `after`.
    int LeagueBans(int before, int after, int leagueMatchesPlayed, int growingUnit) const;
    int CupBans(int yellows) const;
    int StraightRedBan(bool denial, int otherwise) const;
};
ENUM_NAMES(DisciplineRules::LeagueScale, Growing, England, EveryFive, Italy)
