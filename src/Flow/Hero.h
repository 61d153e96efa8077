// The hero and his club, as every area of the flow asks for them.
#pragma once

#include <string>

struct Career;
struct CountryDef;
struct DisciplineRules;
struct LeagueState;
struct LifeContext;
struct OriginDef;
struct PositionDef;

namespace GameFlow {

const PositionDef* PlayerPosition(const Career& career);
const OriginDef* PlayerOrigin(const Career& career);
int HeroOvr(const Career& career);
const CountryDef* HomeCountry(const Career& career);
LifeContext LifeOf(Career& career);  // as the rules of his life away from football are handed him

// ---- His club ----
const CountryDef* HomeCountryOfClub(const Career& career);  // where his wage is taxed
LeagueState* PlayerDivision(const Career& career);          // none while he is being made
bool IsAbroad(const Career& career);                        // he plays outside his own country
std::string LeagueIdOfClub(const Career& career, const std::string& clubId);  // of any
bool PlaysContinentalCup(const Career& career);
int ClubLeagueMatchesPlayed(const Career& career);
int ExpectedPlace(const Career& career);  // in its division, by how strong its clubs are
const DisciplineRules& ClubDiscipline(const Career& career);  // what its country does about cards

}  // namespace GameFlow
