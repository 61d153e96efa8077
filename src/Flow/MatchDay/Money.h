// What a match and a week bring into the hero's account.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct MatchResult;

// Of the match that is being played, and then settled.
struct MatchBonus {
    bool due = false;      // a competitive match of his club
    bool doubled = false;  // the player asked for it twice
};

namespace GameFlow {

int64_t MatchMoney(const Career& career, const MatchResult& result);  // before tax
int64_t TakeMatchMoney(Career& career, const MatchResult& result);    // as it is paid
// Books the agent's share and returns what is left after it and the tax.
int64_t TakeFootball(Career& career, int64_t gross);
std::string PayCapBonus(Career& career);  // after a match for his country
std::string WeekMoneyLine(int64_t wageNet, int64_t brandsNet, int64_t upkeepPaid);

}  // namespace GameFlow
