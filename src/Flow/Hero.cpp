#include "Flow/Hero.h"

#include <algorithm>

#include "Data/DisciplineRules.h"
#include "Flow/Career.h"
#include "Hero/HeroLevel.h"
#include "Life/LifeContext.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "World/CoachService.h"

namespace GameFlow {

const PositionDef* PlayerPosition(const Career& career) {
    return career.content.FindPosition(career.hero.positionId);
}
const OriginDef* PlayerOrigin(const Career& career) {
    const OriginDef* origin = career.content.FindOrigin(career.hero.originId);
    return origin ? origin : career.content.FindOrigin("standard");  // old careers have none
}
int HeroOvr(const Career& career) {
    return SquadService::Ovr(career.hero, PlayerPosition(career));
}
const CountryDef* HomeCountry(const Career& career) {
    return career.content.world.FindCountry(career.state.countryId);
}

LifeContext LifeOf(Career& career) {
    return {career.hero,          career.state,           career.content.lifestyle,
            PlayerOrigin(career), career.content.balance, career.content.tales};
}

// ---- His club ----

const CountryDef* HomeCountryOfClub(const Career& career) {
    const CountryDef* country = career.World().CountryOfClub(career.state.clubId);
    return country ? country : HomeCountry(career);
}

LeagueState* PlayerDivision(const Career& career) {
    if (LeagueState* own = career.World().DivisionOfClub(career.state.clubId)) return own;
    auto& divisions = career.data.world.divisions;
    return divisions.empty() ? nullptr : &divisions[0];
}

bool IsAbroad(const Career& career) {
    const CountryDef* country = career.World().CountryOfClub(career.state.clubId);
    return country && country->id != career.state.countryId;
}

std::string LeagueIdOfClub(const Career& career, const std::string& clubId) {
    const LeagueState* division = career.World().DivisionOfClub(clubId);
    return division ? division->leagueId : std::string();
}

bool PlaysContinentalCup(const Career& career) {
    return std::any_of(career.data.world.cups.begin(), career.data.world.cups.end(),
                       [&](const CupState& cup) {
                           return CupService::KindOf(cup) == CupKind::Continental &&
                                  Contains(cup.clubIds, career.state.clubId);
                       });
}

// Its row in the table begins anew with each stage of a season.
int ClubLeagueMatchesPlayed(const Career& career) {
    const LeagueState* division = career.World().DivisionOfClub(career.state.clubId);
    return division
               ? static_cast<int>(LeagueService::PlayedBy(*division, career.state.clubId).size())
               : 0;
}

int ExpectedPlace(const Career& career) {
    const WorldContext world = career.World();
    return CoachService::ExpectedPlace(PlayerDivision(career), career.state.clubId,
                                       [&](const std::string& id) { return world.Strength(id); });
}

const DisciplineRules& ClubDiscipline(const Career& career) {
    return DisciplineRules::For(career.World().CountryOfClub(career.state.clubId));
}

}  // namespace GameFlow
