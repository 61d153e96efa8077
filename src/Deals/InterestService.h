// Clubs that follow the hero: how their interest comes and goes with his weeks, what his answer
// sets off, and how likely it becomes an offer.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Records/Report.h"

struct BalanceConfig;
struct CareerState;
struct ClubInterest;
struct ContractOffer;
struct HeroMarket;
class Random;

namespace InterestService {

// ---- A week ----
// Interest rises and falls with his week, then somebody new may appear. The news of it.
ReportLines Tick(const HeroMarket& hero, Random& random);
// A club follows him before his first match.
ReportLines FollowFromTheStart(const HeroMarket& hero, Random& random);

// ---- His answer: the agent asks the club, which takes its time ----
// He has agreed on a free move for the summer: what he is told of any other talk.
inline constexpr std::string_view kLeaves =
    "Ты уже договорился с новым клубом: об остальном говорить поздно.";
// Why he can't answer it; empty when he can.
std::string RespondBlocker(const CareerState& career, std::string_view clubId,
                           const BalanceConfig& config);
std::string Respond(const HeroMarket& hero, const std::string& clubId, bool windowOpen);
// What it takes of the trust at his own club.
std::string PriceOfAnswer(const CareerState& career, const BalanceConfig& config);
std::string Decline(const HeroMarket& hero, std::string clubId);

struct AgentAnswer {
    std::vector<std::string> offered;  // clubs that make an offer now
    std::vector<std::string> kept;     // of them, those that had given their word
    ReportLines news;
};
// A week of the agent's talks. When he can't move now, a club can only give its word for the next
// window.
AgentAnswer ResolveAgentWork(const HeroMarket& hero, Random& random, bool windowOpen);

// ---- The list ----
const ClubInterest* Find(const CareerState& career, std::string_view clubId);  // or none
std::vector<ClubInterest> Sorted(const HeroMarket& hero);  // the strongest club first
int RespondedCount(const CareerState& career);
bool BroughtByAgent(const CareerState& career, std::string_view clubId);
bool Serious(const ClubInterest& interest, const BalanceConfig& config);
// This season; he hears of it for the rest of the week.
bool HasRefused(const ClubInterest& interest, const CareerState& career);
bool LeavesThisWeek(const ClubInterest& interest, const CareerState& career,
                    const BalanceConfig& config);
// How far it has come with a club. An offer on the table counts, whatever was said before.
enum class Stage { Follows, Asked, Agreed, Offered, Refused };
Stage StageOf(const ClubInterest& interest, const CareerState& career);
std::string WeeksToWait(int weeks);  // "неделю", "3 недели"
void ResetForNewClub(CareerState& career);

// ---- Whom he has turned down, or who has had enough of him ----
// A club that follows him leaves him until the next season.
void TurnDown(CareerState& career, const std::string& clubId);
// A club that has made him an offer leaves him until the next window opens.
void TurnDownOffer(CareerState& career, const ContractOffer& offer);
bool HasTurnedDown(const CareerState& career, const std::string& clubId);  // one or the other
bool HasTurnedDownOfferOf(const CareerState& career, const std::string& clubId);
bool HasTurnedDownOffers(const CareerState& career);
// His club lets him go: those that have made him an offer may come again at once.
void PutUpForSale(CareerState& career);
void AllowLoan(CareerState& career);

// ---- Chances ----
// Asked directly, by his agent, a club agrees more readily.
float OfferChance(const ClubInterest& interest, const CareerState& career, bool direct,
                  const BalanceConfig& config);

}  // namespace InterestService
