// Brands that pay the hero: which of them write to him, what a deal pays and asks for, and when it
// ends. He has one deal in each category, and at most two with brands that the whole world knows.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Data/LifeDefs.h"
#include "Records/Report.h"

struct BalanceConfig;
struct CareerState;
struct CareerTotals;
struct OriginDef;
struct PlayerState;
struct PositionDef;
struct SponsorContract;
class Random;

// The hero as brands see him.
struct BrandMarket {
    const std::vector<SponsorDef>& pool;
    PlayerState& player;
    CareerState& career;
    const PositionDef* position;
    const OriginDef* origin;
    const BalanceConfig& config;
    std::function<int64_t(int64_t gross)> pay;  // books what he earns, and tells what is left
    float clubStrength = 100;
};

namespace SponsorService {

constexpr int WorldTier = 4;  // of a brand that the whole world knows
constexpr int MostWorldBrands = 2;
bool WorksAt(const SponsorDef& brand, float clubStrength);  // the world doesn't look at every club

// ---- Deals ----
const SponsorDef* Find(const std::vector<SponsorDef>& pool, const std::string& id);  // or none
const SponsorContract* ContractIn(const PlayerState& player, const std::vector<SponsorDef>& pool,
                                  SponsorCategory category);
std::string CategoryName(SponsorCategory category);

// ---- Offers ----
bool Fits(const SponsorDef& brand, const PositionDef* position);
const SponsorDef* Pick(const BrandMarket& hero, Random& random);  // who writes now, or nobody
int BestTier(const BrandMarket& hero);                            // of a brand that he could have
bool DoorWouldClose(const BrandMarket& hero);  // a scandalous brand would keep better ones away
// Bigger brands don't write while this one has their place.
bool KeepsBiggerOut(const BrandMarket& hero, const SponsorDef& held);
// The world-famous brands that he has, if he must drop one of them to sign the new one.
std::vector<const SponsorDef*> ReleaseCandidates(const BrandMarket& hero, const SponsorDef& brand);
int Years(const SponsorDef& brand, const CareerState& career);
// The deal as he would sign it now.
SponsorContract Offered(const BrandMarket& hero, const SponsorDef& brand, int today);
// The line of it; empty when the category is taken or nobody was released who must be.
std::string Sign(const BrandMarket& hero, const SponsorDef& brand, int today,
                 const std::string& releasedId = {});
void RememberDecline(CareerState& career, const std::string& brandId);  // for this season
bool TryBreak(const BrandMarket& hero, const std::string& brandId);     // he pays its break fee

// ---- Renewals, in the last weeks of a deal ----
bool OffersRenewal(const BrandMarket& hero, const SponsorDef& brand, const SponsorContract& deal,
                   int today);
// The deal as it would be: a better-known hero earns and owes more.
SponsorContract Renewed(const BrandMarket& hero, const SponsorDef& brand,
                        const SponsorContract& deal);
std::string Renew(const BrandMarket& hero, const SponsorDef& brand, SponsorContract& deal);
std::string EndText(const SponsorContract& deal);

// ---- Money, before tax and the marketer's share ----
int64_t PlayerWeeklyFee(const SponsorDef& brand, const SponsorContract& deal,
                        const OriginDef* origin);
int64_t BonusOf(int64_t written, const SponsorContract& deal);  // for a goal or a trophy
int64_t WeeklyGross(const PlayerState& player, const std::vector<SponsorDef>& pool,
                    const OriginDef* origin);
int64_t GoalMoneyGross(const PlayerState& player, const std::vector<SponsorDef>& pool, int goals);
int64_t TrophyMoneyGross(const PlayerState& player, const std::vector<SponsorDef>& pool);
// A better club makes him dearer, a worse one cheaper; the lines of it.
ReportLines OnTransfer(const BrandMarket& hero, float strengthBefore, float strengthNow);
std::string OnContinentalQualification(const BrandMarket& hero);

}  // namespace SponsorService
