#include "Life/RelationsService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/NameBankDef.h"
#include "Life/EffectLine.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RelationsService {

constexpr float kHomeStart = 0.6f, kHomeAfterDivorce = 0.3f, kParentsAfterEstrangement = 0.15f;
constexpr int kHomeFrozenYears = 3, kParentsFrozenYears = 2;
constexpr int64_t kBigFamilyGift = 50'000;

// ---- Lines ----

static int& FreezeOf(RelationsState& relations, RelationsLine line) {
    return line == RelationsLine::Home ? relations.homeFrozenUntilDay
                                       : relations.parentsFrozenUntilDay;
}

void ShiftAlways(RelationsState& relations, float parents, float home) {
    const auto shift = [](float& line, float by) {
        if (Has(line)) line = std::clamp(line + by, 0.0f, 1.0f);
    };
    shift(relations.parents, parents);
    shift(relations.home, home);
}

void Shift(RelationsState& relations, int today, float parents, float home) {
    ShiftAlways(relations, LineFrozen(relations, RelationsLine::Parents, today) ? 0 : parents,
                LineFrozen(relations, RelationsLine::Home, today) ? 0 : home);
}

// ---- People ----

void AddFace(RelationsState& relations, RelationRole role, const std::string& name, int season) {
    relations.faces.push_back({role, name.empty() ? "?" : name, season});
}

const RelationFace* FaceOf(const RelationsState& relations, RelationRole role) {
    return FirstOf(relations.faces, [role](const RelationFace& face) { return face.role == role; });
}

std::string NameOr(const RelationsState& relations, RelationRole role, std::string_view otherwise) {
    const RelationFace* face = FaceOf(relations, role);
    return face && !face->name.empty() ? face->name : std::string(otherwise);
}

int SeasonsTogether(const RelationsState& relations, int season) {
    const RelationFace* partner = FaceOf(relations, RelationRole::Partner);
    return partner ? season - partner->sinceSeason : 0;
}

int ChildCount(const RelationsState& relations) {
    return static_cast<int>(
        std::count_if(relations.faces.begin(), relations.faces.end(),
                      [](const RelationFace& face) { return face.role == RelationRole::Child; }));
}
// People stand in the order in which they came.
int ChildrenTogether(const RelationsState& relations) {
    int children = 0;
    for (const RelationFace& face : relations.faces) {
        if (face.role == RelationRole::Partner) children = 0;
        if (face.role == RelationRole::Child) ++children;
    }
    return children;
}
int ChildAge(const RelationFace& child, const CareerState& career) {
    if (child.bornDay < 0) return std::max(0, career.season - child.sinceSeason);
    const auto born = PartsOf(GameCalendar::FromDay(child.bornDay)),
               now = PartsOf(GameCalendar::FromDay(GameCalendar::CalendarDayOf(career)));
    const bool ahead = now.month() / now.day() < born.month() / born.day();  // this year's
    return std::max(0, static_cast<int>(now.year()) - static_cast<int>(born.year()) - ahead);
}

bool SeedParents(PlayerState& player, const NameBankDef& names, Random& random) {
    if (FaceOf(player.relations, RelationRole::Father)) return false;
    const std::string father = names.RandomFirst(random), mother = names.RandomFemaleFirst(random);
    AddFace(player.relations, RelationRole::Father,
            father.empty() ? std::string(L::T("Отец")) : father, 1);
    AddFace(player.relations, RelationRole::Mother,
            mother.empty() ? std::string(L::T("Мать")) : mother, 1);
    return true;
}

// ---- What life brings ----

bool StartDating(RelationsState& relations, const std::string& partner, int season) {
    if (relations.stage != RelationsStage::None) return false;
    relations.home = std::max(relations.home, kHomeStart);
    relations.homeFrozenUntilDay = -1;
    relations.stage = RelationsStage::Dating;
    AddFace(relations, RelationRole::Partner, partner, season);
    return true;
}

bool Marry(RelationsState& relations) {
    if (relations.stage != RelationsStage::Dating) return false;
    relations.stage = RelationsStage::Married;
    return true;
}

bool AddChild(RelationsState& relations, const std::string& name, int season, int gender) {
    if (relations.stage != RelationsStage::Married || ChildCount(relations) >= MaxChildren)
        return false;
    AddFace(relations, RelationRole::Child, name, season);
    relations.faces.back().gender = gender;
    return true;
}

void PartWays(RelationsState& relations) {
    relations.stage = RelationsStage::None;
    if (ChildCount(relations) < 1) relations.home = Absent;
    std::erase_if(relations.faces,
                  [](const RelationFace& face) { return face.role == RelationRole::Partner; });
}

int64_t Divorce(PlayerState& player, int today) {
    if (player.relations.stage == RelationsStage::None) return 0;
    const int64_t share = player.money / 4;
    player.money = std::max<int64_t>(0, player.money - share);
    PartWays(player.relations);
    if (Has(player.relations.home)) player.relations.home = kHomeAfterDivorce;
    player.relations.homeFrozenUntilDay = GameCalendar::YearsLater(today, kHomeFrozenYears);
    return share;
}

void EstrangeParents(PlayerState& player, int today) {
    if (!Has(player.relations.parents)) return;
    player.relations.parents = kParentsAfterEstrangement;
    player.relations.parentsFrozenUntilDay = GameCalendar::YearsLater(today, kParentsFrozenYears);
}

bool Thaw(PlayerState& player, int today, RelationsLine line, float lift) {
    RelationsState& relations = player.relations;
    int& frozenUntil = FreezeOf(relations, line);
    if (frozenUntil < 0 || today < frozenUntil) return false;
    float& value = line == RelationsLine::Home ? relations.home : relations.parents;
    if (line == RelationsLine::Home && !Has(value)) value = kHomeAfterDivorce;
    value = std::clamp(value + lift, 0.0f, 1.0f);
    frozenUntil = -1;
    return true;
}

void OnTransfer(RelationsState& relations, int today, bool abroad, float abroadMultiplier) {
    if (!abroad) return Shift(relations, today, -0.01f, -0.02f);
    const float weight = std::max(0.0f, abroadMultiplier);
    Shift(relations, today, -0.06f * weight, -0.1f * weight);
}

float JoyOf(int64_t price) {
    return price < kBigFamilyGift ? 0.05f : 0.1f;
}
void OnFamilyPurchase(RelationsState& relations, int today, int64_t price) {
    Shift(relations, today, JoyOf(price), JoyOf(price));
}
void OnScandal(RelationsState& relations, int today) {
    Shift(relations, today, -ScandalParents, -ScandalHome);
}
void OnDecisionWithVoice(RelationsState& relations) {
    ShiftAlways(relations, 0, 0.04f);
}

std::string ChangeText(const RelationsState& before, const RelationsState& now) {
    EffectLine change;
    change.AddShare("Близость {0}", now.home - before.home, "");
    change.AddShare("Близость с родными {0}", now.parents - before.parents, "");
    return change.Text();
}

bool SeedFromLifestyle(PlayerState& player, const std::vector<LifestyleItemDef>& pool, int today) {
    if (std::exchange(player.relations.thingsCounted, true)) return false;
    float joy = 0;
    for (const OwnedItem& owned : player.ownedLifestyle)
        if (const LifestyleItemDef* item = LifestyleService::Find(pool, owned.id);
            item && item->category == LifestyleCategory::Family)
            joy += JoyOf(item->price);
    if (joy > 0 && player.relations.parents <= 0.75f) Shift(player.relations, today, joy, 0);
    return true;
}

// ---- Weeks ----

void Week(RelationsState& relations, const RelationsWeek& week, const BalanceConfig& config) {
    float parents = -config.relationsDrift * (week.parentsDecay > 0 ? week.parentsDecay : 1);
    float home = -config.relationsDrift;
    if (week.nationalBreak) {
        parents -= 0.01f;
        home -= 0.015f;
    }
    if (week.twoMatches) {
        parents -= 0.003f;
        home -= 0.005f;
    }
    if (week.coachEvenings) {
        parents -= config.trainerEveningsParents;
        home -= config.trainerEveningsHome;
    }
    if (week.home) {
        parents += config.relationsHomeWeek * (Has(relations.home) ? 0.5f : 1.0f);
        home += config.relationsHomeWeek;
    }
    Shift(relations, week.today, parents, home);
}

void EndWeek(CareerState& career) {
    career.visitedParentsLastWeek = std::exchange(career.visitedParentsThisWeek, false);
    career.visitedHomeLastWeek = std::exchange(career.visitedHomeThisWeek, false);
}

// ---- Visits ----

static bool CareerState::*VisitedFlag(RelationsLine line) {
    return line == RelationsLine::Home ? &CareerState::visitedHomeThisWeek
                                       : &CareerState::visitedParentsThisWeek;
}

int64_t VisitCost(const CareerState& career, const BalanceConfig& config) {
    const double share = static_cast<double>(config.visitCostShare);
    return std::max<int64_t>(RoundToInt64(static_cast<double>(career.wagePerWeek) * share),
                             config.visitCostFloor);
}

float VisitGain(const RelationsState& relations, RelationsLine line, const BalanceConfig& config) {
    return RoomFor(config.relationsHomeWeek, LineValue(relations, line));
}

bool Visited(const CareerState& career, RelationsLine line) {
    return career.*VisitedFlag(line);
}

std::string VisitBlock(const PlayerState& player, const CareerState& career, RelationsLine line,
                       const BalanceConfig& config) {
    if (!Speaks(player, career, line)) return L::T("Не ждут");
    if (Visited(career, line)) return L::T("На этой неделе уже был");
    if (VisitGain(player.relations, line, config) <= 0) return L::T("Близость уже максимальная");
    return Gate::Money(VisitCost(career, config), player.money);
}
bool CanVisit(const PlayerState& player, const CareerState& career, RelationsLine line,
              const BalanceConfig& config) {
    return VisitBlock(player, career, line, config).empty();
}

bool Visit(PlayerState& player, CareerState& career, RelationsLine line,
           const BalanceConfig& config) {
    if (!CanVisit(player, career, line, config)) return false;
    player.money -= VisitCost(career, config);
    const float joy = config.relationsHomeWeek;
    ShiftAlways(player.relations, line == RelationsLine::Parents ? joy : 0,
                line == RelationsLine::Home ? joy : 0);
    career.*VisitedFlag(line) = true;
    return true;
}

}  // namespace RelationsService
