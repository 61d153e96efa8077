// What the player may ask the game for, each a few times only: energy, a better mood, a shorter
// injury, new people on a market, and the match bonus once more. A claim answers whether it was
// granted; one that wasn't has changed nothing.
#pragma once

#include <string>

struct BalanceConfig;
struct Career;
struct MatchResult;
enum class PeopleRole;

namespace GameFlow {

// What it takes to get them: nothing, but not always.
std::string AdEnergyTerms(const BalanceConfig& config);
std::string AdMoraleTerms(const BalanceConfig& config);
std::string AdInjuryTerms(const BalanceConfig& config);

bool CanAdEnergy(Career& career);
bool OffersAdEnergy(Career& career);  // to whoever is tired: nobody has to think of it each week
float AdEnergyNow(const Career& career);  // what he would get: nothing goes above full
bool AdRestoreEnergy(Career& career);
bool CanAdMorale(const Career& career);
bool AdRestoreMorale(Career& career);

int AdInjuryCut(const Career& career);  // in weeks; one of them always stays
bool CanAdCutInjury(const Career& career);
bool AdCutInjury(Career& career);

bool CanAdReroll(const Career& career, PeopleRole role);
bool AdRerollMarket(Career& career, PeopleRole role);
// What a newcomer on a market can really do: one a week, or nobody would be a risk.
bool CanAdReveal(const Career& career);
bool AdReveal(Career& career, PeopleRole role, const std::string& id);

// After a match that was won: its bonus is paid twice.
bool CanAdDoubleBonus(Career& career, const MatchResult& result);
bool AdDoubleMatchBonus(Career& career, const MatchResult& result);

}  // namespace GameFlow
