#include "Deals/DemandCatalogue.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/PositionDef.h"
#include "Platform/Rounding.h"
#include "Records/Demands.h"
#include "Season/CupService.h"

namespace DemandCatalogue {

using enum DemandTaskKind;

const std::array<DemandFamily, 7> kFamilies = {DemandFamily::Numbers,     DemandFamily::Reliability,
                                               DemandFamily::Presence,    DemandFamily::Team,
                                               DemandFamily::Recognition, DemandFamily::Growth,
                                               DemandFamily::Discipline};

namespace {

struct Entry {
    DemandTaskKind kind;
    DemandFamily family;
    bool counted, punishes;
    const char* shortTitle;
};
constexpr Entry kEntries[] = {
    {Goals, DemandFamily::Numbers, true, true, "голы за сезон"},
    {GoalsAndAssists, DemandFamily::Numbers, true, true, "гол+пас за сезон"},
    {Tackles, DemandFamily::Numbers, true, true, "выиграно в обороне за сезон"},
    {ScoringMatches, DemandFamily::Numbers, true, true, "матчи с голом или передачей"},
    {Rating, DemandFamily::Reliability, false, true, "средний рейтинг"},
    {NoBadMatch, DemandFamily::Reliability, false, true, "без провальных матчей"},
    {Matches, DemandFamily::Presence, true, true, "матчи за клуб"},
    {Minutes, DemandFamily::Presence, true, true, "минуты на поле"},
    {LeaguePlace, DemandFamily::Team, false, false, "место в таблице"},
    {CupRound, DemandFamily::Team, true, false, "кубковый путь"},
    {Survival, DemandFamily::Team, false, false, "остаться в дивизионе"},
    {NationalCaps, DemandFamily::Recognition, true, false, "матчи за сборную"},
    {SeasonRanking, DemandFamily::Recognition, false, false, "рейтинг дивизиона"},
    {OvrGrowth, DemandFamily::Growth, true, true, "рост OVR"},
    {Discipline, DemandFamily::Discipline, false, true, "дисциплина"},
};
const Entry& Of(DemandTaskKind kind) {
    return kEntries[static_cast<size_t>(kind)];
}

}  // namespace

std::vector<DemandTaskKind> KindsOf(DemandFamily family) {
    std::vector<DemandTaskKind> kinds;
    for (const Entry& entry : kEntries)
        if (entry.family == family) kinds.push_back(entry.kind);
    return kinds;
}
DemandFamily FamilyOf(DemandTaskKind kind) {
    return Of(kind).family;
}
bool IsCounted(DemandTaskKind kind) {
    return Of(kind).counted;
}
bool Punishes(DemandTaskKind kind) {
    return Of(kind).punishes;
}
bool EndsWithSeason(DemandTaskKind kind) {
    return kind == LeaguePlace || kind == Survival || kind == SeasonRanking;
}

bool Fits(DemandTaskKind kind, const PositionDef* position, const DemandContext& season) {
    const bool defends = position && position->defenseShare >= 0.45f;
    switch (kind) {
        case Goals:
        case GoalsAndAssists:
        case ScoringMatches:
            return !defends;
        case Tackles:
            return defends;
        case LeaguePlace:
            return !season.relegationRisk && season.expectedPlace > 1;
        case CupRound:
            return season.inCup && season.cupRoundsAhead > 1;
        case Survival:
            return season.relegationRisk && season.safePlace > 0;
        case NationalCaps:
            return season.inNationalSquad;
        case OvrGrowth:
            return season.beforePeak;
        default:
            return true;
    }
}

// As other pages call it: "полуфинал". The first rounds of a large cup only have their numbers.
static std::string CupStage(const DemandTask& task) {
    constexpr int kNamed = 6;
    const int round = RoundToInt(task.bar) - 1, left = task.cupRounds - round;
    if (left < 1 || left > kNamed) return {};
    return " (" + CupService::RoundName(size_t{1} << left, round) + ")";
}

std::string ShortTitle(DemandTaskKind kind) {
    return L::T(Of(kind).shortTitle);
}

// What he did for another club this season doesn't count for these, and their words don't say so.
static bool NeedsClub(DemandTaskKind kind) {
    return FamilyOf(kind) == DemandFamily::Numbers || kind == Minutes;
}

static std::string Words(const DemandTask& task) {
    const int bar = RoundToInt(task.bar);
    switch (task.kind) {
        case Goals:
            return L::F("забить {0} за сезон", bar);
        case GoalsAndAssists:
            return L::F("набрать {0} за сезон (голы + передачи)", bar);
        case Tackles:
            return L::F("выиграть мяч в обороне {0} за сезон", Plural::Times(bar));
        case ScoringMatches:
            return L::F("отличиться в {0}", Plural::Of(bar, "матче", "матчах", "матчах"));
        case Rating:
            return L::F("средний рейтинг не ниже {0:F1}", task.bar);
        case NoBadMatch:
            return task.allowance < 1
                       ? L::F("ни одного матча ниже {0:F1}", task.bar)
                       : L::F("не больше {0} с оценкой ниже {1:F1}",
                              Plural::Of(task.allowance, "матча", "матчей", "матчей"), task.bar);
        case Matches:
            return L::F("сыграть {0} за клуб", Plural::Matches(bar));
        case Minutes:
            return L::F("провести {0} на поле", Plural::Of(bar, "минуту", "минуты", "минут"));
        case LeaguePlace:
            return bar < 2 ? std::string(L::T("клуб станет чемпионом"))
                           : L::F("клуб не ниже {0}-го места", bar);
        case CupRound:
            return L::F("дойти с клубом до {0}-го круга кубка", bar) + CupStage(task);
        case Survival:
            return L::T("остаться с клубом в дивизионе");
        case NationalCaps:
            return L::F("сыграть {0} за сборную", Plural::Matches(bar));
        case SeasonRanking:
            return L::F("войти в топ-{0} рейтинга дивизиона", bar);
        case OvrGrowth:
            return L::F("поднять OVR на {0}", bar);
        case Discipline:
            break;
    }
    return L::F("без удалений и не больше {0} жёлтых", bar);
}

std::string Title(const DemandTask& task) {
    const std::string words = Words(task);
    return NeedsClub(task.kind) ? L::F("{0} в этом клубе", words) : words;
}

}  // namespace DemandCatalogue
