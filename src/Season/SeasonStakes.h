// What a league match is worth in the last third of a season: a title race, a promotion race or a
// fight for survival.
#pragma once

#include <string>
#include <vector>

struct LeagueState;
struct WorldContext;

namespace SeasonStakes {

enum class Stake { None, Title, Promotion, Survival };

struct Read {
    Stake stake = Stake::None;
    bool direct = false;      // the opponent is in the same race
    bool ahead = false;       // on the good side of the line
    int gap = 0;              // points to the line
    int left = 0;             // league rounds left
    bool viaPlayoff = false;  // the line is a play-off place

    bool Exists() const { return stake != Stake::None; }
};

struct Question {
    std::vector<const LeagueState*> divisions;  // of the club's tier
    int tier = 0;
    bool lowerTierExists = false;
    int swapPlaces = 0;
    int promotionPlaces = 0;  // 0: the swap places
    int directPlaces = 0;     // of these, without play-offs
    int shakyPlaces = 0;      // above the last ones: who ends there plays on for his place
    std::string clubId, opponentId;
};
Read For(const WorldContext& ctx, const Question& question);

// Whether it can be settled today: it is the last round, or a win leaves nobody who could catch up.
bool Decides(const Read& read);
// The champion, as soon as nobody can catch up any more.
std::string Champion(const WorldContext& ctx, const Question& question);
// Where the club plays next season, as soon as no result can change it; who is safe may still go
// up.
enum class Fate { Open, Up, Down, Safe };
Fate FateOf(const WorldContext& ctx, const Question& question);

std::string Title(const Read& read);
std::string Why(const Read& read);
std::string After(const Read& read, bool won, bool lost);

}  // namespace SeasonStakes
