// The hero's family: its people, and what brings him closer to them or further from them. A line
// that is frozen after a quarrel doesn't move.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Hero/Closeness.h"
#include "Records/Life.h"

struct BalanceConfig;
struct CareerState;
struct LifestyleItemDef;
struct NameBankDef;
struct PlayerState;
class Random;

namespace RelationsService {

constexpr int MaxChildren = 3;

void Shift(RelationsState& relations, int today, float parents, float home);
void ShiftAlways(RelationsState& relations, float parents, float home);  // frozen or not

// ---- People ----
void AddFace(RelationsState& relations, RelationRole role, const std::string& name, int season);
const RelationFace* FaceOf(const RelationsState& relations, RelationRole role);
std::string NameOr(const RelationsState& relations, RelationRole role, std::string_view otherwise);
int SeasonsTogether(const RelationsState& relations, int season);  // with his partner
int ChildCount(const RelationsState& relations);
int ChildrenTogether(const RelationsState& relations);  // with the partner he has now
constexpr int SchoolAge = 6, GrownUp = 18;
int ChildAge(const RelationFace& child, const CareerState& career);  // by its birthdays
bool SeedParents(PlayerState& player, const NameBankDef& names, Random& random);

// ---- What life brings ----
bool StartDating(RelationsState& relations, const std::string& partner, int season);
bool Marry(RelationsState& relations);
bool AddChild(RelationsState& relations, const std::string& name, int season, int gender);
void PartWays(RelationsState& relations);         // who aren't married share nothing
int64_t Divorce(PlayerState& player, int today);  // what it cost
void EstrangeParents(PlayerState& player, int today);
bool Thaw(PlayerState& player, int today, RelationsLine line, float lift);
void OnTransfer(RelationsState& relations, int today, bool abroad, float abroadMultiplier);
float JoyOf(int64_t price);  // how much closer a thing of that price brings the family
void OnFamilyPurchase(RelationsState& relations, int today, int64_t price);
// What a brand of ill repute takes each week.
constexpr float ScandalParents = 0.02f, ScandalHome = 0.04f;
void OnScandal(RelationsState& relations, int today);
void OnDecisionWithVoice(RelationsState& relations);
// "Близость −4 · Близость с родными −2": what has changed since then.
std::string ChangeText(const RelationsState& before, const RelationsState& now);
// Counts once what he had bought his family before this was kept.
bool SeedFromLifestyle(PlayerState& player, const std::vector<LifestyleItemDef>& pool, int today);

// ---- Weeks ----
struct RelationsWeek {
    bool home = false;           // he spent it there
    bool nationalBreak = false;  // he was away with the national team
    float parentsDecay = 1;      // by his origin
    bool twoMatches = false;
    bool coachEvenings = false;  // a trainer takes his evenings
    int today = 0;
};
void Week(RelationsState& relations, const RelationsWeek& week, const BalanceConfig& config);
void EndWeek(CareerState& career);

// ---- Visits: one a week to each ----
int64_t VisitCost(const CareerState& career, const BalanceConfig& config);
float VisitGain(const RelationsState& relations, RelationsLine line, const BalanceConfig& config);
bool Visited(const CareerState& career, RelationsLine line);
std::string VisitBlock(const PlayerState& player, const CareerState& career, RelationsLine line,
                       const BalanceConfig& config);
bool CanVisit(const PlayerState& player, const CareerState& career, RelationsLine line,
              const BalanceConfig& config);
bool Visit(PlayerState& player, CareerState& career, RelationsLine line,
           const BalanceConfig& config);

}  // namespace RelationsService
