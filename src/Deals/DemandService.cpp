#include "Deals/DemandService.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/DemandCatalogue.h"
#include "Hero/CareerProgression.h"
#include "Hero/TrustService.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Records/Career.h"

namespace DemandService {

using enum DemandTaskKind;

DemandLevel LevelFor(float overRival) {
    return overRival >= 8    ? DemandLevel::Leader
           : overRival >= 1  ? DemandLevel::Starter
           : overRival >= -6 ? DemandLevel::Squad
                             : DemandLevel::Rotation;
}

void OnContractSigned(CareerState& career, DemandLevel level, int64_t premiumPerTask) {
    DemandState demand;
    demand.level = level;
    demand.premiumPerTask = premiumPerTask;
    demand.lastFamilies = std::move(career.demand.lastFamilies);
    career.demand = std::move(demand);
}

constexpr int kPreseasonWeeks = 4;

bool ShouldIssue(const CareerState& career) {
    const DemandState& demand = career.demand;
    if (demand.setSeason == career.season && !demand.tasks.empty()) return false;
    return career.offseasonWeeksLeft <= kPreseasonWeeks;
}

void Issue(CareerState& career, std::vector<DemandTask> tasks, int matchesAhead, int ovr) {
    DemandState& demand = career.demand;
    demand.tasks = std::move(tasks);
    demand.setSeason = career.season;
    demand.setWeek = career.week;
    demand.matchesAhead = std::max(1, matchesAhead);
    demand.startOvr = demand.currentOvr = ovr;
    demand.tally = {};
    demand.scoringMatches = demand.badMatches = demand.yellow = demand.sentOff = 0;
    demand.nationalCaps = demand.cupRoundReached = 0;
}

// ---- The season ----

void RecordMatch(CareerState& career, const MatchResult& result) {
    DemandState& demand = career.demand;
    CareerProgression::AddMatch(demand.tally, result);
    demand.scoringMatches += result.playerGoals + result.playerAssists > 0;
    demand.badMatches +=
        std::any_of(demand.tasks.begin(), demand.tasks.end(), [&](const DemandTask& task) {
            return task.kind == NoBadMatch && result.rating < task.bar;
        });
    demand.yellow += result.yellowCards;
    demand.sentOff += result.SentOff();
}
void RecordNationalMatch(CareerState& career) {
    ++career.demand.nationalCaps;
}
void RecordOvr(CareerState& career, int ovr) {
    career.demand.currentOvr = ovr;
}
void RecordCupRound(CareerState& career, int round) {
    career.demand.cupRoundReached = std::max(career.demand.cupRoundReached, round);
}

float Progress(const DemandState& demand, const DemandTask& task) {
    const CareerTotals& tally = demand.tally;
    const auto count = [](int value) { return static_cast<float>(value); };
    switch (task.kind) {
        case Goals:
            return count(tally.goals);
        case GoalsAndAssists:
            return count(tally.goals + tally.assists);
        case Tackles:
            return count(tally.tackles);
        case ScoringMatches:
            return count(demand.scoringMatches);
        case Rating:
            return tally.AverageRating();
        case NoBadMatch:
            return count(demand.badMatches);
        case Matches:
            return count(tally.matches);
        case Minutes:
            return count(tally.minutes);
        case CupRound:
            return count(demand.cupRoundReached);
        case NationalCaps:
            return count(demand.nationalCaps);
        case OvrGrowth:
            return count(std::max(0, demand.currentOvr - demand.startOvr));
        case Discipline:
            return count(demand.yellow);
        case LeaguePlace:
        case Survival:
        case SeasonRanking:
            break;
    }
    return 0;  // only the season's end tells
}

// ---- What a task earns and costs ----

namespace {

struct Price {
    float weeksOfWage;
    int trust, trustWhenFailed;
};
Price PriceOf(const DemandTask& task, const BalanceConfig& config) {
    switch (task.difficulty) {
        case DemandDifficulty::Easy:
            return {config.demandPayEasy, config.demandTrustEasy, -config.demandFailEasy};
        case DemandDifficulty::Medium:
            return {config.demandPayMedium, config.demandTrustMedium, -config.demandFailMedium};
        case DemandDifficulty::Hard:
            break;
    }
    return {config.demandPayHard, config.demandTrustHard, 0};  // nobody is punished for trying
}

void Close(CareerState& career, DemandTask& task, DemandTaskStatus status,
           const BalanceConfig& config) {
    task.status = status;
    task.closedWeek = career.week;
    const bool done = status == DemandTaskStatus::Done, his = DemandCatalogue::Punishes(task.kind);
    if (done && !his) career.reputationLegacy += config.demandReputationReward;
    if (!his) return;
    const Price price = PriceOf(task, config);
    TrustService::AfterDemand(career, done ? price.trust : price.trustWhenFailed, config);
}

void Waive(CareerState& career, DemandTask& task) {
    task.status = DemandTaskStatus::Waived;
    task.closedWeek = career.week;
}

bool IsOpen(const DemandTask& task) {
    return task.status == DemandTaskStatus::Open;
}
bool IsUpToHim(const DemandTask& task) {
    return task.bar > 0 && DemandCatalogue::IsCounted(task.kind) &&
           DemandCatalogue::Punishes(task.kind);
}
// What he has to work for week by week.
bool IsWork(const DemandTask& task) {
    return IsOpen(task) && IsUpToHim(task);
}

}  // namespace

float WeeksOfWage(const DemandTask& task, const BalanceConfig& config) {
    return PriceOf(task, config).weeksOfWage;
}

std::vector<DemandTask*> CloseEarned(CareerState& career, const BalanceConfig& config) {
    std::vector<DemandTask*> earned;
    for (DemandTask& task : career.demand.tasks) {
        if (!IsOpen(task) || !DemandCatalogue::IsCounted(task.kind) || task.bar <= 0 ||
            Progress(career.demand, task) < task.bar)
            continue;
        Close(career, task, DemandTaskStatus::Done, config);
        earned.push_back(&task);
    }
    return earned;
}

// What must not happen has happened.
static bool IsLost(const DemandTask& task, const DemandState& demand) {
    if (task.kind == NoBadMatch) return demand.badMatches > task.allowance;
    return task.kind == Discipline &&
           (demand.sentOff > 0 || static_cast<float>(demand.yellow) > task.bar);
}

// More than what is left can bring, however it goes.
static bool IsOutOfReach(const DemandTask& task, const DemandState& demand,
                         const ClubAhead& ahead) {
    if (task.kind == CupRound) return !ahead.cup;
    const float missing = task.bar - Progress(demand, task);
    if (task.kind == NationalCaps) return missing > static_cast<float>(ahead.ofCountry);
    if (!ahead.matches) return false;
    constexpr float kBest = 10;
    const auto left = static_cast<float>(*ahead.matches);
    if (task.kind == Rating)
        return missing * static_cast<float>(demand.tally.matches) > (kBest - task.bar) * left;
    if (task.kind == Minutes) return missing > 90 * left;
    return (task.kind == Matches || task.kind == ScoringMatches) && missing > left;
}

const DemandTask* Highlight(const CareerState& career, const ClubAhead& ahead,
                            const BalanceConfig& config) {
    const DemandState& demand = career.demand;
    const bool late = static_cast<float>(demand.tally.matches) >=
                      config.demandHighlightShare * static_cast<float>(demand.matchesAhead);
    const DemandTask* best = nullptr;
    const auto share = [&](const DemandTask& task) { return Progress(demand, task) / task.bar; };
    for (const bool live : {true, false})
        for (const DemandTask& task : demand.tasks) {
            if (!IsOpen(task) || IsLost(task, demand) || task.bar <= 0 ||
                IsOutOfReach(task, demand, ahead) ||
                (live && DemandCatalogue::EndsWithSeason(task.kind)))
                continue;
            if (!live && best) break;
            if (!best || (late ? share(task) < share(*best) : share(task) > share(*best)))
                best = &task;
        }
    if (best) return best;
    for (const DemandTask& task : demand.tasks)
        if (!IsOpen(task) && (!best || task.closedWeek >= best->closedWeek)) best = &task;
    return best;
}

// ---- Winter ----

static bool EnoughMatches(const CareerState& career, const BalanceConfig& config) {
    return career.demand.tally.matches >= config.demandSeasonMinMatches;
}

// He is behind with most of what is up to him. What he has done already speaks for him.
bool WinterCut(CareerState& career, float seasonShare, const BalanceConfig& config) {
    DemandState& demand = career.demand;
    int work = 0, behind = 0;
    for (const DemandTask& task : demand.tasks) {
        const bool isDone = task.status == DemandTaskStatus::Done;
        if (!IsUpToHim(task) || !(isDone || IsOpen(task))) continue;
        ++work;
        // Where less than one is due yet, as of a single point of OVR, nobody is behind.
        const float due = task.bar * config.demandWinterCutShare * seasonShare;
        behind += !isDone && due >= 1 && Progress(demand, task) < due;
    }
    const bool cut =
        behind * 2 > work && !demand.rivalTakenThisSeason && EnoughMatches(career, config);
    demand.rivalOwed |= cut;
    return cut;
}

// What a match can bring at best.
static int MostInAMatch(DemandTaskKind kind) {
    constexpr int kTackles = 8;
    return kind == Minutes ? 90 : kind == Tackles ? kTackles : 1;
}

std::vector<DemandTask> WaiveUnreachable(CareerState& career, int matchesLeft) {
    DemandState& demand = career.demand;
    std::vector<DemandTask> waived;
    for (DemandTask& task : demand.tasks) {
        const int most = matchesLeft * MostInAMatch(task.kind);
        if (!IsWork(task) || task.bar - Progress(demand, task) <= static_cast<float>(most))
            continue;
        Waive(career, task);
        waived.push_back(task);
    }
    return waived;
}

// ---- The verdict ----

static bool Met(const DemandTask& task, const DemandState& demand, const SeasonEnd& season) {
    constexpr float kUnseen = 0.005f;  // he reads his average in hundredths
    const auto reached = [&](int place) {
        return place >= 1 && static_cast<float>(place) <= task.bar;
    };
    switch (task.kind) {
        case Rating:
            return demand.tally.matches > 0 && demand.tally.AverageRating() + kUnseen >= task.bar;
        case NoBadMatch:
            return demand.tally.matches > 0 && !IsLost(task, demand);
        case LeaguePlace:
            return reached(season.leaguePlace);
        case Survival:
            return !season.relegated;
        case SeasonRanking:
            return reached(season.rankingPlace);
        case Discipline:
            return !IsLost(task, demand);
        default:
            return Progress(demand, task) >= task.bar;
    }
}

static DemandVerdict VerdictOf(int done, int judged, const BalanceConfig& config) {
    constexpr int kEmptyFrom = 3;
    if (judged == 0) return DemandVerdict::None;
    if (done == 0 && judged >= kEmptyFrom) return DemandVerdict::Empty;
    const float share = static_cast<float>(done) / static_cast<float>(judged);
    return share >= config.demandVerdictGoodShare   ? DemandVerdict::Excellent
           : share >= config.demandVerdictFineShare ? DemandVerdict::Fine
                                                    : DemandVerdict::Poor;
}

DemandVerdict JudgeSeason(CareerState& career, const SeasonEnd& season,
                          const BalanceConfig& config) {
    DemandState& demand = career.demand;
    if (demand.setSeason < 1 || demand.tasks.empty()) return DemandVerdict::None;
    const bool enough = EnoughMatches(career, config);
    int done = 0, judged = 0;
    for (DemandTask& task : demand.tasks) {
        const bool his = DemandCatalogue::Punishes(task.kind);
        if (IsOpen(task) && his && !enough)
            Waive(career, task);
        else if (IsOpen(task))
            Close(career, task,
                  Met(task, demand, season) ? DemandTaskStatus::Done : DemandTaskStatus::Failed,
                  config);
        if (!his) continue;
        done += task.status == DemandTaskStatus::Done;
        judged +=
            task.status == DemandTaskStatus::Done ||
            (task.status == DemandTaskStatus::Failed && task.difficulty != DemandDifficulty::Hard);
    }
    DemandVerdict verdict = VerdictOf(done, judged, config);
    // No club fails to see a season of the best player of its division.
    if (season.rankingPlace == 1) verdict = std::min(verdict, DemandVerdict::Fine);
    // Nor is any happy to go down, or with somebody who hardly played.
    if (verdict == DemandVerdict::Excellent && (season.relegated || !enough))
        verdict = DemandVerdict::Fine;
    if (verdict == DemandVerdict::Empty)
        TrustService::AfterDemand(career, -config.demandVerdictTrustEmpty, config);
    if (verdict == DemandVerdict::Excellent) {
        TrustService::AfterDemand(career, config.demandVerdictTrustGood, config);
        career.reputationLegacy += config.demandReputationReward;
    }
    demand.lastVerdict = verdict;
    demand.lastVerdictSeason = demand.setSeason;
    demand.lastVerdictDone = done;
    demand.lastVerdictJudged = judged;
    if (BlocksRenewal(career) && !demand.rivalTakenThisSeason) demand.rivalOwed = true;
    return verdict;
}

void ResetSeason(CareerState& career) {
    const DemandState last = std::exchange(career.demand, {});
    DemandState& demand = career.demand;
    demand.level = last.level;
    demand.premiumPerTask = last.premiumPerTask;
    demand.rivalOwed = last.rivalOwed;
    demand.lastVerdict = last.lastVerdict;
    demand.lastVerdictSeason = last.lastVerdictSeason;
    demand.lastVerdictDone = last.lastVerdictDone;
    demand.lastVerdictJudged = last.lastVerdictJudged;
    demand.lastVerdictPaid = last.premiumPaid;
    demand.lastRivalTaken = last.rivalTakenThisSeason;
    for (const DemandTask& task : last.tasks) {
        const DemandFamily family = DemandCatalogue::FamilyOf(task.kind);
        if (!Contains(demand.lastFamilies, family)) demand.lastFamilies.push_back(family);
    }
    demand.lastTasks = last.tasks;
}

bool BlocksRenewal(const CareerState& career) {
    return career.demand.lastVerdict == DemandVerdict::Poor ||
           career.demand.lastVerdict == DemandVerdict::Empty;
}

void RivalTaken(CareerState& career) {
    career.demand.rivalOwed = false;
    career.demand.rivalTakenThisSeason = true;
    ++career.demandRivalsBrought;
}

// ---- Words ----

std::string LevelTitle(DemandLevel level) {
    switch (level) {
        case DemandLevel::Rotation:
            return L::T("нужен игрок ротации");
        case DemandLevel::Squad:
            return L::T("нужен игрок состава");
        case DemandLevel::Starter:
            return L::T("нужен игрок основы");
        case DemandLevel::Leader:
            return L::T("нужен лидер");
        case DemandLevel::None:
            break;
    }
    return L::T("об ожиданиях не говорили");
}

std::string StatusTitle(DemandTaskStatus status) {
    static constexpr const char* kTitles[] = {"в работе", "взята", "не сделана", "снята"};
    return L::T(kTitles[static_cast<size_t>(status)]);
}

std::string VerdictTitle(DemandVerdict verdict) {
    static constexpr const char* kTitles[] = {
        "", "Клуб доволен: год сделан", "Претензий нет, но и хвалить не за что",
        "С задачами клуба не вышло — сам он нового контракта не предложит",
        "Год без единой выполненной задачи: брали тебя не за это"};
    return L::T(kTitles[static_cast<size_t>(verdict)]);
}

float LevelOverClub(int ovr, float clubStrength) {
    return std::clamp(static_cast<float>(ovr) - clubStrength, -20.0f, 20.0f);
}

float PersonalFactor(int ovr, float clubStrength, const BalanceConfig& config) {
    return std::max(0.3f, 1 + LevelOverClub(ovr, clubStrength) * config.demandLevelSlope);
}

}  // namespace DemandService
