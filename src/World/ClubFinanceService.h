// How clubs stand with money, and what that changes for those who deal with them.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "Records/Clubs.h"

struct BalanceConfig;
struct CareerState;
struct WorldContext;
struct WorldState;

namespace ClubFinanceService {

// A number in [0, 1) that belongs to the club, the season and the salt for ever.
double Roll(std::string_view clubId, int season, int salt);

const ClubFinance* Find(WorldState& world, const std::string& clubId);  // none when all is normal
ClubFinanceLevel Level(WorldState& world, const std::string& clubId);
double UpChanceMul(ClubFinanceLevel level);  // how readily it lets a player go up
bool BuysFirst(ClubFinanceLevel level);
bool CanBuy(ClubFinanceLevel level);
int PurchaseBarShift(ClubFinanceLevel level);  // how much less a bought player may be

// ---- Changes; the season is the one from which they hold ----
struct Change {
    ClubFinanceReason reason = ClubFinanceReason::None;
    int season = 0;
    int untilSeason = 0;  // of an owner who won't stay for ever
};
void Set(WorldState& world, const std::string& clubId, ClubFinanceLevel level,
         const Change& change);
// By steps between a crisis and riches, upwards no further than to `most`.
void Shift(WorldState& world, const std::string& clubId, int steps, ClubFinanceLevel most,
           const Change& change);

// ---- A season's end: around the strokes of fortune, and around the turn of the leagues ----
struct YearEnd {
    int nextSeason = 0;
    std::map<std::string, ClubFinanceLevel> levels;  // as they were, by club
    std::map<std::string, int> tiers;
};
YearEnd BeforeFortune(const WorldContext& ctx, int nextSeason);
void AfterFortune(const WorldContext& ctx, const YearEnd& year);
void AfterRollOver(const WorldContext& ctx, const YearEnd& year, const BalanceConfig& config);

// ---- In words ----
std::string DossierLine(const WorldContext& ctx,
                        const std::string& clubId);  // empty when all is normal
std::string ChangeLine(const ClubFinance& change, const WorldContext& ctx,
                       const std::string& heroName);
// What the new season means for the club that the hero has a contract with. New owners may invite
// him to ask for more.
std::string SeasonStartForHero(CareerState& career, WorldState& world, const std::string& clubId,
                               const std::string& clubName);

// ---- With the hero ----
// He was sold. True when the money saves his old club.
struct HeroSale {
    int64_t fee = 0, maxFee = 0;  // the most that the seller itself could pay
    int season = 0;
    bool offseason = false;
};
bool NoteHeroSale(WorldState& world, const std::string& sellerId, const HeroSale& sale);
bool RenewalFrozen(ClubFinanceLevel level);
float FeeCapMul(ClubFinanceLevel level);   // on the most that it can pay for him
float OfferMul(ClubFinanceLevel level);    // on the wage that it offers
float RenewalMul(ClubFinanceLevel level);  // on the wage of a new contract with its own man
std::string OfferNote(const WorldContext& ctx,
                      const std::string& clubId);  // goes on where a note ends
std::string CrisisRenewalNote(const std::string& clubName, bool belowCurrent);

}  // namespace ClubFinanceService
