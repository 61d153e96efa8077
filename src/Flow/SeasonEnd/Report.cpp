#include "Flow/SeasonEnd/Report.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Core/Retelling.h"
#include "Flow/Career.h"
#include "Flow/Due.h"
#include "Flow/LastSeason.h"
#include "Honours/AwardRaceService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/LeagueService.h"
#include "Season/SeasonService.h"
#include "World/ScorerService.h"

namespace GameFlow {

namespace {

// By their kinds, in the order in which they are read.
constexpr std::array<const char*, 9> kHeaders = {
    "Клуб",      "Твой сезон",         "Задачи клуба",     "Награды и трофеи",
    "Сборные",   "Лучшие в дивизионе", "Итоговая таблица", "Что было в мире",
    "Что дальше"};

std::string HeaderOf(ReportBlock kind) {
    return L::T(kHeaders[static_cast<size_t>(kind)]);
}

// The first three, the last two, and the hero's club among its neighbours.
void AddTable(Career& career, const LeagueService::Table& table, int place) {
    SeasonReport::Block& block = BlockOf(career, ReportBlock::Table);
    using enum SeasonReport::EntryKind;
    const int count = static_cast<int>(table.size());
    int last = -1;
    block.entries.push_back({.kind = TableHead});
    for (int i = 0; i < count; ++i) {
        if (i >= 3 && i < count - 2 && std::abs(i - (place - 1)) > 1) continue;
        if (i - last > 1) block.entries.push_back({.kind = Gap});
        last = i;
        const ClubStanding& row = table[static_cast<size_t>(i)];
        block.entries.push_back({.kind = TableRow,
                                 .text = career.World().ClubName(row.clubId),
                                 .own = row.clubId == career.state.clubId,
                                 .place = i + 1,
                                 .row = row});
    }
}

// Of two championships a year the table is that of the last.
void AddClub(Career& career, const LeagueState& division, const LeagueService::Table& table,
             int place) {
    if (place < 1) return;
    SeasonReport::Block& block = BlockOf(career, ReportBlock::Club);
    const ClubStanding& own = table[static_cast<size_t>(place - 1)];
    const std::vector<std::string>& champions = division.stageChampionIds;
    const bool inStages = champions.size() > 1;
    if (inStages) block.Pair(L::T("Чемпион Апертуры"), career.World().ClubName(champions.front()));
    block.Pair(L::T(inStages ? "Место в Клаусуре" : "Место"),
               L::F("{0}-е из {1} · {2}", place, table.size(), Plural::Points(own.points)));
    block.Pair(L::T("В–Н–П · Мячи"),
               L::Format("{0}–{1}–{2} · {3}:{4}",
                         {own.won, own.drawn, own.lost, own.goalsFor, own.goalsAgainst}));
    if (place > 1)
        block.Pair(L::T(inStages ? "Чемпион Клаусуры" : "Чемпион"),
                   career.World().ClubName(table.front().clubId));
}

void AddBest(Career& career, const LeagueState& division) {
    const PlayerState& hero = career.hero;
    const CareerTotals own = hero.LeagueTotals();
    AwardCandidate him{hero.FullName(), career.state.clubId, own.goals, own.assists};
    him.isPlayer = true;
    const auto best = [&](const ScorerService::Squad& players, int AwardCandidate::*figure) {
        std::vector<AwardCandidate> race =
            AwardRaceService::Scorers(players, him, figure, players.size());
        std::erase_if(race, [&](const AwardCandidate& one) { return one.*figure < 1; });
        return race;
    };
    WorldState& world = career.data.world;
    SeasonReport& report = ReportDraft(career);
    report.scorers = best(ScorerService::TopScorers(world, division, 5), &AwardCandidate::goals);
    report.assistants =
        best(ScorerService::TopAssists(world, division, 3), &AwardCandidate::assists);
}

// ---- In another language ----

bool IsTable(const SeasonReport::Block& block) {
    return FirstOf(block.entries, [](const SeasonReport::Entry& entry) {
        return entry.kind == SeasonReport::EntryKind::TableRow;
    });
}

// In older careers blocks are known by their headings alone.
ReportBlock KindOf(const SeasonReport::Block& block, Retelling& retelling) {
    if (block.kind != ReportBlock::None) return block.kind;
    const auto header = retelling.Tell(block.header);
    for (size_t i = 0; i < kHeaders.size(); ++i)
        if (header == HeaderOf(static_cast<ReportBlock>(i))) return static_cast<ReportBlock>(i);
    return ReportBlock::None;
}

// What no record keeps: his tasks, his country's matches, and what comes next.
void TellSentences(SeasonReport& report, const std::vector<SeasonReport::Block>& told,
                   Retelling& retelling) {
    const auto tell = [&](std::string& text) {
        auto again = retelling.Tell(text);
        if (again) text = std::move(*again);
        return again.has_value();
    };
    constexpr ReportBlock kKept[] = {ReportBlock::Demands, ReportBlock::National,
                                     ReportBlock::Next};
    for (SeasonReport::Block block : told) {
        block.kind = KindOf(block, retelling);
        if (!Contains(kKept, block.kind)) continue;
        block.header = HeaderOf(block.kind);
        std::erase_if(block.entries, [&](SeasonReport::Entry& entry) {
            const bool isTask = entry.kind == SeasonReport::EntryKind::Task;
            if (isTask) entry.text = Text::LowerFirst(entry.text);  // as elsewhere, in a sentence
            const bool told = tell(entry.text) && tell(entry.value) && tell(entry.note);
            if (isTask) entry.text = Text::UpperFirst(entry.text);
            return !told;
        });
        if (!block.entries.empty()) report.blocks.push_back(std::move(block));
    }
}

std::string TitleOf(int season) {
    return L::F("Сезон {0} завершён", SeasonService::SeasonLabel(season));
}

}  // namespace

SeasonReport& ReportDraft(Career& career) {
    return career.Kept<SeasonReport>();
}

SeasonReport& OpenSeasonReport(Career& career, const LeagueState& division,
                               const SeasonRecord& record) {
    SeasonReport& report = ReportDraft(career);
    report = {};
    report.title = TitleOf(career.state.season);
    report.subtitle = career.World().ClubName(career.state.clubId) + " · " +
                      career.World().DivisionName(division.leagueId);
    SeasonReportBuilder::FillStats(
        report, record, career.state.history.empty() ? nullptr : &career.state.history.back());
    for (size_t i = 0; i < kHeaders.size(); ++i) {
        const auto kind = static_cast<ReportBlock>(i);
        report.blocks.push_back({.header = HeaderOf(kind), .kind = kind});
    }
    const LeagueService::Table table = LeagueService::SortedTable(career.World(), division);
    const int place = LeagueService::PositionOf(career.World(), division, career.state.clubId);
    AddClub(career, division, table, place);
    AddBest(career, division);
    AddTable(career, table, place);
    return report;
}

SeasonReport::Block& BlockOf(Career& career, ReportBlock kind) {
    return *FirstOf(ReportDraft(career).blocks,
                    [kind](const SeasonReport::Block& block) { return block.kind == kind; });
}

void TellSeason(Career& career, ReportBlock block, std::string_view text) {
    career.Tell(LineKind::Week, std::string(text));
    BlockOf(career, block).Line(text);
}
void TellSeason(Career& career, ReportBlock block, const ReportLines& lines) {
    career.Tell(lines);
    for (const ReportLine& line : lines)
        BlockOf(career, block).Line(line.text);
}

void FinishSeasonReport(Career& career) {
    SeasonReport report = std::exchange(ReportDraft(career), {});
    std::erase_if(report.blocks,
                  [](const SeasonReport::Block& block) { return block.entries.empty(); });
    career.state.seasonReport = std::move(report);
}

SeasonReport ReportOfSeason(Career& career, const SeasonRecord& season,
                            const std::string& nextDivision) {
    const SeasonRecord* previous = nullptr;
    for (const SeasonRecord& one : career.state.history)
        if (one.season < season.season && (!previous || one.season > previous->season))
            previous = &one;
    const bool isLast = season.season >= career.state.history.back().season;
    return SeasonReportBuilder::FromRecord(
        {season, previous, career.World(), career.hero.FullName(),
         career.data.national.SummerBefore(season.season), nextDivision,
         (isLast && CareerEnds(career)) ||
             (!nextDivision.empty() &&
              (season.clubId != career.state.clubId || career.state.contractSeasonsLeft < 1))});
}

void RetellSeasonReport(Career& career, Retelling& retelling) {
    auto& told = career.state.seasonReport;
    if (!told || career.state.history.empty()) return;
    const SeasonRecord& season = career.state.history.back();
    const WorldContext world = career.World();
    SeasonReport report = ReportOfSeason(career, season, world.DivisionName(career.state.leagueId));
    report.title = TitleOf(season.season);
    report.awards = std::move(told->awards);
    for (SeasonReport::Award& award : report.awards)
        SeasonReportBuilder::TellAward(award, season, world);
    report.scorers = std::move(told->scorers);
    report.assistants = std::move(told->assistants);
    report.awardsSeen = told->awardsSeen;
    if (const SeasonReport::Block* table = FirstOf(told->blocks, IsTable))
        report.blocks.push_back({HeaderOf(ReportBlock::Table), table->entries, ReportBlock::Table});
    TellSentences(report, told->blocks, retelling);
    told = std::move(report);
}

void LeaveCeremony(Career& career) {
    if (!career.state.seasonReport || std::exchange(career.state.seasonReport->awardsSeen, true))
        return;
    career.SaveSoon();
}

void CloseSeasonReport(Career& career) {
    career.state.seasonReport.reset();
    career.SaveSoon();
    ShowCareer(career);
}

}  // namespace GameFlow
