#include "Honours/LateChapterService.h"

#include <utility>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Hero/AgingService.h"
#include "Hero/OriginService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"
#include "Season/NationsService.h"

namespace LateChapterService {

bool Eligible(const PlayerState& player, const BalanceConfig& config) {
    return !player.retired && !AgingService::BeforePeak(player, config);
}
bool Active(const CareerState& career) {
    return career.lateGoal != LateGoal::None;
}

// ---- A goal is chosen ----

std::vector<LateGoal> Available(const PlayerState& player, const CareerState& career,
                                const NationalState& national, bool tournamentAhead) {
    if (Active(career)) return {};
    std::vector<LateGoal> goals{LateGoal::HoldPlace};
    if (!career.captain) goals.push_back(LateGoal::Captain);
    if (!player.homeClubId.empty() && player.homeClubId != career.clubId)
        goals.push_back(LateGoal::HomeComeback);
    goals.push_back(LateGoal::LastTrophy);
    if (tournamentAhead && national.everCalledUp && !national.farewellAnnounced &&
        !national.retiredFromNational)
        goals.push_back(LateGoal::LastTournament);
    return goals;
}

void Choose(CareerState& career, const NationalState& national, LateGoal goal) {
    if (Active(career)) return;
    const bool hasTime = goal == LateGoal::HomeComeback || goal == LateGoal::LastTournament;
    career.lateGoal = goal;
    career.lateGoalSeason = career.season;
    career.lateGoalDeadline = career.season + hasTime;
    career.lateStarts = career.lateRounds = 0;
    career.lateBaseline = national.tournamentsPlayed;
}

void CountRound(CareerState& career, bool started) {
    if (career.lateGoal != LateGoal::HoldPlace) return;
    ++career.lateRounds;
    career.lateStarts += started;
}

// ---- And settled ----

static bool Reached(const PlayerState& player, const CareerState& career,
                    const NationalState& national, const SeasonRecord& finished, bool captain) {
    switch (career.lateGoal) {
        case LateGoal::HoldPlace:
            return career.lateRounds > 0 && static_cast<float>(career.lateStarts) + 0.001f >=
                                                StartShare * static_cast<float>(career.lateRounds);
        case LateGoal::Captain:
            return captain;
        case LateGoal::HomeComeback:
            return OriginService::IsHomeClub(player, career.clubId);
        case LateGoal::LastTrophy:
            return finished.champion || finished.CupsWon() > 0;
        case LateGoal::LastTournament:
            return national.tournamentsPlayed > career.lateBaseline;
        default:
            return false;
    }
}

static void Settle(CareerState& career, const SeasonRecord& finished, bool done) {
    career.lateChapters.push_back(
        {career.lateGoal, career.lateGoalSeason, finished.season, done, finished.clubId});
    career.lateGoal = LateGoal::None;
}

// His contract is over, and his old club's lies on the table: what he signs this summer counts.
static bool MayStillGoHome(const PlayerState& player, const CareerState& career) {
    return career.lateGoal == LateGoal::HomeComeback &&
           FirstOf(career.offers.pending,
                   [&](const ContractOffer& offer) { return offer.clubId == player.homeClubId; });
}

std::string SeasonEnd(const PlayerState& player, CareerState& career, const NationalState& national,
                      const SeasonRecord& finished, bool captain) {
    if (!Active(career)) return {};
    const bool done = Reached(player, career, national, finished, captain);
    if (!done && (finished.season < career.lateGoalDeadline || MayStillGoHome(player, career)))
        return {};
    const LateGoal goal = career.lateGoal;
    const bool counted = goal == LateGoal::HoldPlace && career.lateRounds > 0;
    const std::string starts = counted ? Progress(career) : "";
    Settle(career, finished, done);
    return Text::Sentences(
        {L::F(done ? "Последняя глава: «{0}» — получилось." : "Последняя глава: «{0}» — не вышло.",
              Title(goal)),
         starts});
}

void CareerEnd(const PlayerState& player, CareerState& career, const NationalState& national) {
    if (!Active(career)) return;
    // Of a season that he didn't play any more there is nothing to tell.
    const auto& history = career.history;
    if (!history.empty() && history.back().season >= career.lateGoalSeason)
        Settle(career, history.back(),
               Reached(player, career, national, history.back(), career.captain));
    career.lateGoal = LateGoal::None;
}

// ---- Words ----

std::string Title(LateGoal goal) {
    switch (goal) {
        case LateGoal::HoldPlace:
            return L::T("Остаться в основе");
        case LateGoal::Captain:
            return L::T("Повести за собой");
        case LateGoal::HomeComeback:
            return L::T("Вернуться домой");
        case LateGoal::LastTrophy:
            return L::T("Последний трофей");
        case LateGoal::LastTournament:
            return L::T("Последний большой турнир");
        default:
            return {};
    }
}

std::string Describe(LateGoal goal, const std::string& homeClubName, int season, bool lastYear) {
    switch (goal) {
        case LateGoal::HoldPlace:
            return L::F("Начать в старте не меньше {0:P0} туров чемпионата до конца сезона.",
                        StartShare);
        case LateGoal::Captain:
            return L::T("Закончить сезон с капитанской повязкой.");
        case LateGoal::HomeComeback:
            if (lastYear) return L::F("До конца сезона подписать контракт с «{0}».", homeClubName);
            return L::F("Подписать контракт с «{0}» до конца следующего сезона.", homeClubName) +
                   " " + L::T("Клуб позовёт тебя, когда кончится твой контракт.");
        case LateGoal::LastTrophy:
            return L::T("Выиграть чемпионат, кубок страны или еврокубок в этом сезоне.") + " " +
                   L::T("Кубок лиги и суперкубок тоже считаются.");
        case LateGoal::LastTournament:
            return L::F("Сыграть за сборную на финальном турнире летом {0} года.",
                        NationsService::FinalsYear(season));
        default:
            return {};
    }
}

std::string Progress(const CareerState& career) {
    if (!Active(career)) return {};
    if (career.lateGoal == LateGoal::HoldPlace)
        return L::F("В старте {0} из {1} туров.", career.lateStarts, career.lateRounds);
    return L::T(career.season < career.lateGoalDeadline ? "Решится к концу следующего сезона."
                                                        : "Решится в конце сезона.");
}

const LateChapterRecord* LastDone(const CareerState& career) {
    return career.lateChapters.empty() || !career.lateChapters.back().done
               ? nullptr
               : &career.lateChapters.back();
}

// He may choose a goal each year until he is forty: of those alike the best counts, or the latest.
static bool IsOutdone(const LateChapterRecord& chapter, const CareerState& career) {
    return FirstOf(career.lateChapters, [&](const LateChapterRecord& other) {
        return other.goal == chapter.goal && std::pair(other.done, other.closedSeason) >
                                                 std::pair(chapter.done, chapter.closedSeason);
    });
}

std::vector<std::string> EpilogueLines(
    const CareerState& career, const std::function<std::string(const std::string&)>& clubName) {
    std::vector<std::string> lines;
    for (const LateChapterRecord& chapter : career.lateChapters)
        if (!IsOutdone(chapter, career))
            lines.push_back(L::F(chapter.done ? "Последняя глава «{0}» — получилось ({1}, {2})."
                                              : "Последняя глава «{0}» — не вышло ({1}, {2}).",
                                 Title(chapter.goal), clubName(chapter.clubId),
                                 SeasonService::SeasonLabel(chapter.closedSeason)));
    return lines;
}

}  // namespace LateChapterService
