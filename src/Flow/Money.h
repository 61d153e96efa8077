// What a match and a week bring into the hero's account.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct CountryDef;
struct MatchResult;

// Of the match that is being played, and then settled.
struct MatchBonus {
    bool due = false;     // a competitive match of his club
    bool league = false;  // points of the league are at stake
};

// What the last week paid and cost him, as its report says.
struct WeekMoney {
    int64_t wage = 0, bonuses = 0, brands = 0, upkeep = 0;

    bool operator==(const WeekMoney&) const = default;
};

namespace GameFlow {

// ---- Bonuses of a match ----
int64_t MatchMoney(Career& career, const MatchResult& result);  // before tax
// As it is paid, and told; it counts towards what his contract pays later, too.
int64_t TakeMatchMoney(Career& career, const MatchResult& result);
// Of a match that he watched from the bench. Points of the league are paid when they are won.
int64_t TakeBenchMoney(Career& career, bool league);
int64_t TakeBenchPoints(Career& career);

// ---- Income ----
int64_t FootballNet(const Career& career, int64_t gross);  // what is left of it for him
// What he earns with football goes to his account, less the share of his agent and the tax: that
// much is returned.
int64_t PayFootball(Career& career, int64_t gross);
int64_t PayEndorsement(Career& career, int64_t gross);  // the same of a brand's money
int64_t PayEndorsement(Career& career, int64_t gross, const CountryDef* taxedIn);
int64_t TakeEndorsement(Career& career, int64_t gross);  // for rules that pay him themselves
// All of that since the career was opened: his account can be checked against it.
int64_t EarnedSoFar(Career& career);
void PayCapBonus(Career& career);  // after a match for his country

// ---- His brands, before tax ----
int64_t BrandWeekly(const Career& career);  // what they pay a week
int64_t BrandMatchMoney(const Career& career, int goals);

// ---- A week ----
int64_t WeeklyIncome(const Career& career);   // from his club and his brands, after tax
int64_t WeeklySurplus(const Career& career);  // what his way of life leaves of it; may be negative
bool CantPayNextWeek(const Career& career);   // something of his would have to go
void ResolveDeposits(Career& career);         // a week more of what he has put into business
std::string WeekMoneyLine(const WeekMoney& money);
void TellMoney(Career& career, const WeekMoney& money);

}  // namespace GameFlow
