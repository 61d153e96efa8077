#include "Records/History.h"

bool SeasonRecord::HasTrophy() const {
    return champion || goldenBoot || assistCrown || promoted || nationalCup || continentalCup ||
           ballonDor || leaguePlayerOfSeason || youngPlayer || europeanShoe || defenderOfSeason ||
           teamOfSeason;
}
