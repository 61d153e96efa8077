#include "Honours/SeasonReport.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/NamePackService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/History.h"
#include "Records/National.h"
#include "Season/ContinentalCups.h"
#include "Season/NationsService.h"

namespace SeasonReportBuilder {

using Block = SeasonReport::Block;

// ---- The verdict ----

// Where he was champion before he moved.
static const TrophyWon* TitleElsewhere(const SeasonRecord& record) {
    return FirstOf(record.trophies, [&](const TrophyWon& won) {
        return won.trophy == ClubTrophy::Title && won.clubId != record.clubId;
    });
}

void FillVerdict(SeasonReport& report, const SeasonRecord& record, const WorldContext& world,
                 const std::string& nextDivision, bool leaves) {
    using enum SeasonReport::VerdictTone;
    const auto say = [&](const char* eyebrow, std::string verdict, SeasonReport::VerdictTone tone) {
        report.verdictEyebrow = L::T(eyebrow);
        report.verdict = std::move(verdict);
        report.tone = tone;
    };
    const auto tag = [&](bool when, const char* text) {
        if (when) report.verdictTags.push_back(L::T(text));
    };
    if (!record.Played()) {
        say("ГОД БЕЗ ИГРЫ", L::T("Ни одного матча за сезон."), Setback);
        if (!leaves && !nextDivision.empty())  // perhaps for good, or long ago
            report.verdictNote =
                L::T("Год не сыгран, но карьера не кончилась — впереди межсезонье.");
        return tag(true, "БЕЗ МАТЧЕЙ");
    }
    if (record.ballonDor) {
        say("ЗОЛОТОЙ МЯЧ", L::T("Лучший игрок мира."), Triumph);
    } else if (record.WonHere(ClubTrophy::Title)) {
        say("ЧЕМПИОН ДИВИЗИОНА", L::T("Титул твой."), Triumph);
    } else if (record.promoted) {
        say("ПОВЫШЕНИЕ",
            leaves ? std::string(L::T("Клуб поднимается дивизионом выше."))
            : nextDivision.empty() ? std::string(L::T("Ты дивизионом выше."))
                                   : L::F("Со следующего года — «{0}».", nextDivision),
            Triumph);
        tag(true, "ДИВИЗИОНОМ ВЫШЕ");
    } else if (record.relegated) {
        say("ВЫЛЕТ ИЗ ДИВИЗИОНА",
            leaves ? std::string(L::T("Клуб вылетает дивизионом ниже."))
            : nextDivision.empty() ? std::string(L::T("Ты дивизионом ниже."))
                                   : L::F("Дивизион потерян. Дальше — «{0}».", nextDivision),
            Setback);
        tag(true, "ДИВИЗИОНОМ НИЖЕ");
    } else if (const TrophyWon* title = TitleElsewhere(record)) {
        say("ЧЕМПИОН ДИВИЗИОНА", L::F("Титул взят с клубом «{0}».", world.ClubName(title->clubId)),
            Triumph);
        report.verdictDivision = world.DivisionName(title->competitionId);
    } else {
        say("СЕЗОН ЗАКРЫТ",
            record.place < 1 ? std::string(L::T("Год позади.")) : L::F("{0}-е место", record.place),
            None);
        if (record.place > 0) report.verdictDivision = world.DivisionName(record.leagueId);
    }
    if (record.matches > 0)
        report.verdictNote =
            L::F(record.changedLeague ? "В чемпионатах: {0}, {1}, {2} · средний рейтинг {3:F2}."
                                      : "В чемпионате: {0}, {1}, {2} · средний рейтинг {3:F2}.",
                 Plural::Matches(record.matches), Plural::Goals(record.goals),
                 Plural::Assists(record.assists), record.AverageRating());
    tag(record.champion, "ЧЕМПИОНАТ");
    tag(record.nationalCup, "КУБОК СТРАНЫ");
    tag(record.leagueCup, "КУБОК ЛИГИ");
    tag(record.superCup || record.continentalSuperCup, "СУПЕРКУБОК");
    if (record.continentalCup)
        report.verdictTags.push_back(QualificationService::BadgeOf(record.continentalCupId));
    tag(record.leaguePlayerOfSeason, "ИГРОК СЕЗОНА");
    tag(record.goldenBoot, "БОМБАРДИР");
}

// ---- Figures ----

static void AddStat(Block& block, const char* label, int value, const int* was) {
    const int most = std::max({1, value, was ? *was : 0});
    block.entries.push_back({.kind = SeasonReport::EntryKind::Stat,
                             .text = L::T(label),
                             .value = std::to_string(value),
                             .note = was ? L::F("было {0}", *was) : L::T("первый год"),
                             .fill = static_cast<float>(value) / static_cast<float>(most),
                             .record = was && value > *was});
}

void FillStats(SeasonReport& report, const SeasonRecord& record, const SeasonRecord* previous) {
    if (record.matches < 1) return;
    Block block{record.changedLeague ? L::T("Чемпионаты в цифрах") : L::T("Чемпионат в цифрах")};
    const auto was = [&](int SeasonRecord::*field) {
        return previous ? &(previous->*field) : nullptr;
    };
    AddStat(block, "МАТЧИ", record.matches, was(&SeasonRecord::matches));
    AddStat(block, "ГОЛЫ", record.goals, was(&SeasonRecord::goals));
    AddStat(block, "АССИСТЫ", record.assists, was(&SeasonRecord::assists));
    const float rating = record.AverageRating();
    const bool compared = previous && previous->matches > 0;
    block.entries.push_back({.kind = SeasonReport::EntryKind::Stat,
                             .text = L::T("РЕЙТИНГ"),
                             .value = L::Num(rating, "0.00"),
                             .note = compared ? L::F("было {0:F2}", previous->AverageRating())
                                              : std::string(L::T("первый год")),
                             .fill = std::clamp((rating - 5) / 5, 0.0f, 1.0f),
                             .record = compared && rating > previous->AverageRating()});
    report.blocks.push_back(std::move(block));
}

// ---- The world ----

void FillSummer(Block& own, const NationalTournamentRecord* summer) {
    if (summer)
        own.Pair(NationsService::TitleOf(*summer), NationsService::ResultText(summer->result),
                 summer->won);
}

std::string LabelOf(const WorldTitle& title, const WorldContext& world) {
    if (title.kind == 0 && !title.winnerId.empty()) return world.CountryName(title.winnerId);
    for (const auto& cup : QualificationService::Cups())
        if (title.label == cup.displayName || title.label == L::T(cup.displayName))
            return NamePackService::Resolve(cup.id, cup.displayName);
    for (const auto& tournament : NationsService::All())
        if (title.label == L::T(tournament.displayName)) return NationsService::NameOf(tournament);
    return title.label;
}

std::string WinnerOf(const WorldTitle& title, const WorldContext& world) {
    return title.winnerId.empty() ? title.winner : world.ClubName(title.winnerId);
}

void FillWorldBlock(Block& block, const std::vector<WorldTitle>& titles,
                    const WorldContext& world) {
    constexpr int kKinds = 4;
    for (int kind = 0; kind < kKinds; ++kind)
        for (const WorldTitle& title : titles)
            if (title.kind == kind && !title.label.empty() && !title.winner.empty())
                block.entries.push_back({.kind = SeasonReport::EntryKind::WorldLine,
                                         .text = LabelOf(title, world),
                                         .value = WinnerOf(title, world),
                                         .own = title.own});
}

// ---- A season of the past ----

static std::string ContinentalName(const std::string& cupId) {
    const auto* cup = QualificationService::FindCup(cupId);
    return cup ? NamePackService::Resolve(cup->id, cup->displayName)
               : std::string(L::T("Континентальный турнир"));
}

std::string NameOf(const TrophyWon& won) {
    switch (won.trophy) {
        case ClubTrophy::Title:
            return L::T(won.stage < 1    ? "Чемпионат"
                        : won.stage == 1 ? "Чемпион Апертуры"
                                         : "Чемпион Клаусуры");
        case ClubTrophy::NationalCup:
            return L::T("Кубок страны");
        case ClubTrophy::LeagueCup:
            return L::T("Кубок лиги");
        case ClubTrophy::SuperCup:
            return L::T("Суперкубок страны");
        case ClubTrophy::ContinentalSuperCup:
            return L::T("Суперкубок Европы");
        default:
            return ContinentalName(won.competitionId);
    }
}

// ---- What is handed over ----

namespace {

std::string AboutAward(const SeasonReport::Award& award, const SeasonRecord& record,
                       const WorldContext& world) {
    const bool isKept = !award.won.competitionId.empty();
    const std::string division =
        world.DivisionName(isKept ? award.won.competitionId : record.leagueId);
    switch (award.prize) {
        case SeasonPrize::EuropeanShoe:
            return L::T("Лучший результат с учётом силы лиги");
        case SeasonPrize::LeaguePlayer:
            return L::F("{0}: лучший игрок", division);
        case SeasonPrize::DivisionBoot:
            return L::F("{0} за сезон", Plural::Goals(award.figure));
        case SeasonPrize::Playmaker:
            return L::F("{0} за сезон", Plural::Assists(award.figure));
        case SeasonPrize::Defender:
            return L::F("Выиграно в обороне за сезон: {0}", award.figure);
        case SeasonPrize::YoungPlayer:
            return L::F("Тебе {0}", award.figure);
        case SeasonPrize::SeasonTeam:
            return L::T("Лучшие игроки сильнейших лиг мира") +
                   (award.spectator ? "\n" + L::T("В этот раз без тебя") : std::string());
        case SeasonPrize::Title:
            return L::F("«{0}»", division);
        case SeasonPrize::None:
        case SeasonPrize::ContinentalCup:
        case SeasonPrize::NationalCup:
            break;
    }
    return L::T("Взят с клубом");
}

std::string CupTitle(const SeasonReport::Award& award, const SeasonRecord& record) {
    if (award.prize == SeasonPrize::ContinentalCup) return ContinentalName(record.continentalCupId);
    if (award.prize == SeasonPrize::NationalCup) return L::T("Кубок страны");
    return award.won.stage > 0 ? NameOf(award.won) : std::string(L::T("Чемпион"));
}

}  // namespace

void TellAward(SeasonReport::Award& award, const SeasonRecord& record, const WorldContext& world) {
    if (award.prize == SeasonPrize::None) return;
    const SeasonAward* his =
        FirstOf(kSeasonAwards, [&](const SeasonAward& one) { return one.prize == award.prize; });
    award.trophy = his ? his->trophy : TrophyKind::Cup;
    award.badge = his ? his->badge : "✦";
    award.title = his ? std::string(L::T(his->title)) : CupTitle(award, record);
    award.subtitle = AboutAward(award, record, world);
    if (!award.won.clubId.empty() && award.won.clubId != record.clubId)
        award.subtitle += " · " + world.ClubName(award.won.clubId);
    if (!his || !his->race) return;
    award.raceMetric = his->raceMetric;
    if (!award.race.empty()) award.raceTitle = L::T(his->race);
}

// ---- Its page in the history ----

static Block HonoursOf(const SeasonRecord& record, const NationalTournamentRecord* summer,
                       const std::string& player, const WorldContext& world) {
    Block block{L::T("Награды и трофеи")};
    for (const SeasonAward& award : kSeasonAwards)
        if (record.*award.won) block.Pair(L::T(award.inReport), player, true);
    for (const TrophyWon& won : record.Trophies())
        block.Pair(NameOf(won), world.ClubName(won.clubId));
    if (summer && summer->won) block.Pair(NationsService::TitleOf(*summer), player, true);
    if (block.entries.empty())
        block.Line(
            L::T(record.Played() ? "В этом году — ничего." : "Без матчей наград не бывает."));
    return block;
}

static Block ClubOf(const SeasonRecord& record, const std::string& division) {
    Block block{L::T("Клуб")};
    if (record.place < 1) {
        block.Line(L::T("Сезон закрылся без таблицы."));
        block.Line(L::T("Ты закончил карьеру, пока он ещё шёл."));
    } else {
        block.Pair(L::T("Место"), L::F("{0}-е · {1}", record.place, division));
    }
    if (record.promoted) block.Pair(L::T("Дивизион"), L::T("повышение"));
    if (record.relegated) block.Pair(L::T("Дивизион"), L::T("вылет дивизионом ниже"));
    return block;
}

static Block OwnSeasonOf(const SeasonRecord& record, const NationalTournamentRecord* summer) {
    Block block{L::T("Твой сезон")};
    const auto number = [](int value) { return std::to_string(value); };
    block.Pair(L::T("Матчи · голы · пасы"), number(record.matches) + " · " + number(record.goals) +
                                                " · " + number(record.assists));
    block.Pair(L::T("Средний рейтинг"), record.matches < 1
                                            ? std::string(L::T("не считался"))
                                            : L::Num(record.AverageRating(), "0.00"));
    block.Pair(L::T("Репутация"), number(record.reputation));
    FillSummer(block, summer);
    return block;
}

SeasonReport FromRecord(const Season& season) {
    const SeasonRecord& record = season.record;
    const std::string club = season.world.ClubName(record.clubId);
    const std::string division = season.world.DivisionName(record.leagueId);
    const std::string_view name = Text::Trim(season.playerName);
    SeasonReport report;
    report.title = L::F("Итоги сезона {0}", SeasonService::SeasonLabel(record.season));
    report.subtitle = club + (division.empty() ? "" : " · " + division);
    FillVerdict(report, record, season.world, season.nextDivision, season.leaves);
    FillStats(report, record, season.previous);
    report.blocks.push_back(ClubOf(record, division));
    report.blocks.push_back(OwnSeasonOf(record, season.summer));
    report.ballonDorTop = record.ballonDorTop;
    report.blocks.push_back(HonoursOf(record, season.summer,
                                      name.empty() ? std::string(L::T("ты")) : std::string(name),
                                      season.world));
    report.seasonTeam = record.seasonTeam;
    FillWorldBlock(report.blocks.emplace_back(Block{L::T("Что было в мире")}), record.worldTitles,
                   season.world);
    return report;
}

}  // namespace SeasonReportBuilder
