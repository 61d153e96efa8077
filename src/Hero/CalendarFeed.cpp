#include "Hero/CalendarFeed.h"

#include <algorithm>
#include <map>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Hero/MatchMarkService.h"
#include "Platform/Lists.h"
#include "Records/SaveData.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CupService.h"
#include "Season/LeagueTimetable.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalFinals.h"
#include "Season/NationalSchedule.h"
#include "Season/PlayoffService.h"
#include "Season/SuperCupFormat.h"

namespace CalendarFeed {

StandingsService::Result Entry::Result() const {
    using StandingsService::Result;
    if (goalsFor == goalsAgainst) return Result::Draw;
    return goalsFor > goalsAgainst ? Result::Win : Result::Loss;
}

std::string StageNameOfRound(int round, int totalRounds, int preliminaryRounds,
                             int lateEntryRound) {
    if (round < preliminaryRounds) return L::T("предварительный раунд");
    const int left = round < lateEntryRound ? 0 : std::max(0, totalRounds - round);
    return CupService::RoundName(size_t{1} << left, round);
}

static Entry AgainstOf(const WorldContext& ctx, const std::string& own, const std::string& homeId,
                       const std::string& awayId) {
    Entry entry;
    entry.home = homeId == own;
    entry.opponentId = entry.home ? awayId : homeId;
    entry.opponentName = ctx.ClubName(entry.opponentId);
    return entry;
}

static void Score(Entry& entry, bool played, Goals goals) {
    entry.played = played;
    if (!played) return;
    entry.goalsFor = entry.home ? goals.home : goals.away;
    entry.goalsAgainst = entry.home ? goals.away : goals.home;
}

static std::string LegName(const std::string& stage, int leg) {
    return L::F(leg == 0 ? "{0}, 1-й матч" : "{0}, ответный", stage);
}

// With the shoot-out, which the goals don't tell.
static std::string MatchName(const CupTie& tie, int leg, const std::string& stage,
                             const std::string& own) {
    if (!tie.twoLegs) return stage + CupService::DecidedSuffix(&tie, own);
    return LegName(stage, leg) + (leg == 0 ? "" : CupService::DecidedSuffix(&tie, own));
}

// ---- His country ----

static Entry OfWindow(const WorldContext& ctx, const NationalSchedule::Entry& match) {
    Entry entry;
    entry.roundName = NationalSchedule::Label(match);
    entry.date = match.date;
    entry.home = match.home;
    entry.venueKnown = !match.neutral;
    entry.opponentId = match.opponentId;
    entry.opponentName = ctx.ClubName(match.opponentId);
    entry.played = match.played;
    entry.goalsFor = match.goalsFor;
    entry.goalsAgainst = match.goalsAgainst;
    if (match.tie)
        entry.roundName += CupService::DecidedSuffix(
            match.tie,  // on neutral ground neither side is at home
            match.tie->homeId == match.opponentId ? match.tie->awayId : match.tie->homeId);
    if (match.slot < NationalCampaigns::JuneFirst)
        entry.week = GameCalendar::MatchWeekOf(
            match.season,
            GameCalendar::FifaWeeks(match.season)[static_cast<size_t>(match.slot / 2)] - 1);
    return entry;
}

static void AddFinals(std::vector<Entry>& entries, const WorldContext& ctx, const CupState& finals,
                      const std::string& own) {
    const std::string title = WorldContext::NationCupTitle(&finals);
    const auto add = [&](const auto& match, const std::string& stage, int day, Goals goals) {
        if (!match.Involves(own)) return;
        Entry entry = AgainstOf(ctx, own, match.homeId, match.awayId);
        Score(entry, match.played, goals);
        entry.venueKnown = false;
        entry.roundName = title + " · " + stage;
        entry.date = NationalFinals::DayDate(finals.season + 1, day);
        entries.push_back(std::move(entry));
    };
    for (const LeagueState& group : finals.groups)
        for (const Fixture& match : group.fixtures)
            add(match, L::T("групповой этап"), match.round, {match.homeGoals, match.awayGoals});
    std::map<int, size_t> ties;  // by round
    for (const auto* round : {&finals.history, &finals.ties})
        for (const CupTie& tie : *round)
            ++ties[tie.round];
    for (const auto* round : {&finals.history, &finals.ties})
        for (const CupTie& tie : *round)
            add(tie, MatchName(tie, 0, CupService::RoundName(2 * ties[tie.round], tie.round), own),
                finals.groupSize - 1 +
                    static_cast<int>(std::distance(ties.begin(), ties.find(tie.round))),
                CupService::Aggregate(tie));
}

std::vector<Entry> OfCountry(const WorldContext& ctx, const SaveData& save, int season) {
    const std::string& own = save.career.countryId;
    std::vector<Entry> entries;
    for (const auto& match : NationalSchedule::Season(save.national, *ctx.world, own, season))
        entries.push_back(OfWindow(ctx, match));
    for (const CupState& finals : ctx.world->nationCups)
        if (finals.season + 1 == season) AddFinals(entries, ctx, finals, own);
    for (Entry& entry : entries) {
        entry.competition = Competition::National;
        entry.competitionName = ctx.ClubName(own);
    }
    return entries;
}

std::string PlayoffRound(std::string_view stage, bool twoLegs, int leg, bool neutral) {
    std::string name = PlayoffService::StageLabel(stage);
    if (twoLegs) name = LegName(name, leg);
    return neutral ? L::F("{0}, нейтральное поле", name) : name;
}

namespace {

std::string StageOfStep(const CupState& cup, int step) {
    if (step < CupService::KnockoutStart) return L::T("квалификация");
    switch (CupService::KnockoutOffset(cup, step)) {
        case 0:
            return L::T("стыковые матчи");
        case 2:
            return L::T("1/8 финала");
        case 4:
            return L::T("четвертьфинал");
        case 6:
            return L::T("полуфинал");
        case 8:
            return L::T("финал");
        default:
            return L::T("плей-офф");
    }
}

void SortByDate(std::vector<Entry>& entries) {
    std::stable_sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) {
        if (a.date != b.date) return a.date < b.date;
        if (a.midweek != b.midweek) return a.midweek;
        return a.competitionName < b.competitionName;
    });
}

// Puts the list together for one club.
class Feed {
public:
    Feed(const WorldContext& ctx, const SaveData& save, int seasonWeeks)
        : ctx(ctx),
          career(save.career),
          clubId(save.career.clubId),
          country(ctx.CountryOfClub(clubId)),
          seasonWeeks(seasonWeeks),
          continental(ContinentalCalendar::WeeksOf(ctx.world, career.season)) {}

    std::vector<Entry> Build() {
        AddLeague();
        if (country) {
            AddDomesticCup(ctx.world->FindCup(CupService::NationalCupId(country->id)));
            AddDomesticCup(ctx.world->FindCup(CupService::LeagueCupId(country->id)));
            AddDomesticCup(ctx.world->FindCup(SuperCupService::CupId(country->id)));
        }
        AddDomesticCup(ctx.world->FindCup(SuperCupService::ContinentalId));
        for (const CupState& cup : ctx.world->cups)
            if (CupService::KindOf(cup) == CupKind::Continental) AddContinental(cup);
        AddPlayoffs();
        AddWinterBreak();
        MarkAndDate();
        return std::move(entries);
    }

private:
    // ---- Entries from matches ----

    Entry Against(const std::string& homeId, const std::string& awayId) const {
        return AgainstOf(ctx, clubId, homeId, awayId);
    }

    Entry FromFixture(const Fixture& fixture) const {
        Entry entry = Against(fixture.homeId, fixture.awayId);
        Score(entry, fixture.played, {fixture.homeGoals, fixture.awayGoals});
        return entry;
    }

    Entry FromLeg(const CupTie& tie, int leg) const {
        const Goals total = CupService::Aggregate(tie);
        if (!tie.twoLegs) {
            Entry entry = Against(tie.homeId, tie.awayId);
            Score(entry, tie.played, total);
            return entry;
        }
        if (leg == 0) {  // at the away club's ground
            Entry entry = Against(tie.awayId, tie.homeId);
            Score(entry, tie.played || tie.leg > 0, {tie.firstAwayGoals, tie.firstHomeGoals});
            return entry;
        }
        Entry entry = Against(tie.homeId, tie.awayId);
        Score(entry, tie.played,
              {total.home - tie.firstHomeGoals, total.away - tie.firstAwayGoals});
        return entry;
    }

    template <class Action>
    void ForEachTie(const CupState& cup, Action action) const {
        for (const auto* ties : {&cup.history, &cup.ties})
            for (const CupTie& tie : *ties)
                if (tie.Involves(clubId)) action(tie);
    }

    // ---- Competitions ----

    void AddLeague() {
        const LeagueState* division = ctx.DivisionOfClub(clubId);
        if (!division) return;
        const std::string base = SeasonService::BaseLeagueId(division->leagueId);
        const LeagueDef* league = ctx.def->FindLeague(base);
        const std::string name =
            league ? NamePackService::Resolve(base, league->displayName) : base;
        const auto& rounds = LeagueTimetable::Of(ctx, *division, career.season, seasonWeeks).rounds;
        for (const Fixture& fixture : division->fixtures) {
            if (!fixture.Involves(clubId)) continue;
            Entry entry = FromFixture(fixture);
            entry.competitionName = name;
            entry.roundName = L::F("тур {0}", fixture.round + 1);
            if (static_cast<size_t>(fixture.round) < rounds.size()) {
                entry.week = rounds[static_cast<size_t>(fixture.round)].week;
                entry.midweek = rounds[static_cast<size_t>(fixture.round)].midweek;
            }
            entries.push_back(std::move(entry));
        }
    }

    Entry InCup(const CupState& cup, Entry entry) const {
        const CupKind kind = CupService::KindOf(cup);
        const bool abroad = kind == CupKind::ContinentalSuper || kind == CupKind::Continental;
        entry.competition = abroad ? Competition::Continental : Competition::DomesticCup;
        entry.competitionName = WorldContext::CupName(&cup);
        entry.cupId = cup.cupId;
        entry.midweek = true;
        entry.midweekOrder = static_cast<int>(kind);
        return entry;
    }

    int LegWeek(const CupState& cup, int round, int leg) const {
        return CalendarService::DomesticCupLegWeek(cup, round, leg, seasonWeeks, continental, ctx);
    }

    void AddDomesticCup(const CupState* cup) {
        const int rounds = cup ? cup->TotalRounds() : 0;
        if (rounds < 1) return;
        int listed = -1;  // the last round with a known opponent
        ForEachTie(*cup, [&](const CupTie& tie) {
            const std::string stage =
                StageNameOfRound(tie.round, rounds, cup->preliminaryRounds, cup->lateEntryRound);
            for (int leg = 0; leg < (tie.twoLegs ? 2 : 1); ++leg) {
                Entry entry = InCup(*cup, FromLeg(tie, leg));
                entry.roundName = MatchName(tie, leg, stage, clubId);
                entry.venueKnown = tie.round < rounds - 1 && !SuperCupService::IsSuperCup(cup);
                entry.week = LegWeek(*cup, tie.round, leg);
                entries.push_back(std::move(entry));
            }
            listed = std::max(listed, tie.round);
        });
        if (!cup->finished && CupService::IsInCup(cup, clubId))
            AddComingRounds(*cup, listed, rounds);
    }

    void AddComingRounds(const CupState& cup, int listed, int rounds) {
        int first = std::max(cup.round, listed + 1);
        if (Contains(cup.directQualified, clubId)) first = std::max(first, cup.preliminaryRounds);
        if (CupService::WaitsLateEntry(cup, clubId)) first = std::max(first, cup.lateEntryRound);
        for (int round = first; round < rounds; ++round) {
            const std::string stage =
                StageNameOfRound(round, rounds, cup.preliminaryRounds, cup.lateEntryRound);
            const bool twoLegs = CupService::HasTwoLegSemi(cup) && round == rounds - 2;
            for (int leg = 0; leg < (twoLegs ? 2 : 1); ++leg) {
                Entry entry = InCup(cup, {});
                entry.roundName = twoLegs ? LegName(stage, leg) : stage;
                entry.venueKnown = false;
                entry.week = LegWeek(cup, round, leg);
                entries.push_back(std::move(entry));
            }
        }
    }

    Entry OnContinent(const CupState& cup, Entry entry, std::string roundName) const {
        entry.roundName = std::move(roundName);
        return InCup(cup, std::move(entry));
    }

    // The matches of the club's group or league phase, with their rounds.
    std::vector<std::pair<int, Entry>> PhaseEntries(const CupState& cup) const {
        const bool phase = cup.leaguePhase && Contains(cup.leaguePhase->clubIds, clubId);
        const LeagueState* league = phase ? &*cup.leaguePhase : nullptr;
        for (const LeagueState& group : cup.groups)
            if (Contains(group.clubIds, clubId)) league = &group;
        std::vector<std::pair<int, Entry>> matches;
        if (!league) return matches;
        const int matchdays = phase ? cup.leaguePhaseMatchdays : CupService::GroupMatchdays(&cup);
        const char* label = phase ? "этап лиги, тур {0} из {1}" : "группа, тур {0} из {1}";
        for (const Fixture& fixture : league->fixtures)
            if (fixture.Involves(clubId))
                matches.emplace_back(fixture.round,
                                     OnContinent(cup, FromFixture(fixture),
                                                 L::F(label, fixture.round + 1, matchdays)));
        std::stable_sort(matches.begin(), matches.end(),
                         [](const auto& a, const auto& b) { return a.first < b.first; });
        return matches;
    }

    void AddContinental(const CupState& cup) {
        if (!cup.twoLegs || continental.IsEmpty()) return AddContinentalEveryTwoWeeks(cup);
        for (auto& [round, entry] : PhaseEntries(cup)) {
            entry.week =
                ContinentalCalendar::WeekOfStep(&cup, CupService::PhaseStep(round), career.season);
            entries.push_back(std::move(entry));
        }
        ForEachTie(cup, [&](const CupTie& tie) {
            const std::string stage = StageOfStep(cup, tie.step);
            for (int leg = 0; leg < (tie.twoLegs ? 2 : 1); ++leg) {
                Entry entry =
                    OnContinent(cup, FromLeg(tie, leg), MatchName(tie, leg, stage, clubId));
                entry.week = ContinentalCalendar::WeekOfStep(&cup, tie.step + leg, career.season);
                entry.venueKnown = tie.twoLegs;
                entries.push_back(std::move(entry));
            }
        });
    }

    // Careers from before the dated calendar: a match in every even week.
    void AddContinentalEveryTwoWeeks(const CupState& cup) {
        std::vector<Entry> matches;
        for (auto& [round, entry] : PhaseEntries(cup))
            matches.push_back(std::move(entry));
        ForEachTie(cup, [&](const CupTie& tie) {
            Entry entry = Against(tie.homeId, tie.awayId);
            const Goals total = CupService::Aggregate(tie);
            Score(entry, tie.played, total);
            matches.push_back(OnContinent(cup, std::move(entry),
                                          StageNameOfRound(tie.round, cup.TotalRounds(), 0, 0)));
        });
        const auto next = std::find_if(matches.begin(), matches.end(),
                                       [](const Entry& entry) { return !entry.played; });
        const int week = std::max(1, career.matchWeek), even = week + week % 2;
        for (auto match = matches.begin(); match != matches.end(); ++match) {
            match->week = std::max(1, even + 2 * static_cast<int>(match - next));
            entries.push_back(std::move(*match));
        }
    }

    Entry InPlayoff(const std::string& opponentId, std::string roundName, bool home,
                    bool neutral) const {
        Entry entry;
        entry.competitionName = L::T("Стыки");
        entry.roundName = std::move(roundName);
        entry.home = home;
        entry.venueKnown = !neutral;
        entry.opponentId = opponentId;
        entry.opponentName = ctx.ClubName(opponentId);
        return entry;
    }

    void AddPlayoffs() {
        for (const PlayoffMatchRecord& match : career.playoff.played) {
            Entry entry =
                InPlayoff(match.opponentId,
                          PlayoffRound(match.stage, match.twoLegs, match.leg, match.neutral),
                          match.home, match.neutral);
            entry.week = match.matchWeek;
            entry.played = true;
            entry.goalsFor = match.goalsFor;
            entry.goalsAgainst = match.goalsAgainst;
            entries.push_back(std::move(entry));
        }
        if (!career.playoff.active || career.playoff.opponentId.empty()) return;
        Entry entry = InPlayoff(career.playoff.opponentId,
                                PlayoffRound(career.playoff.stage, career.playoff.twoLegs,
                                             career.playoff.leg, career.playoff.neutral),
                                career.playoff.home, career.playoff.neutral);
        entry.week = career.matchWeek;
        entries.push_back(std::move(entry));
    }

    // Where a year has two championships, the first may end only after the winter.
    static bool IsBetweenStages(const LeagueTimetable& timetable, int split) {
        if (split < 1) return false;
        const auto next = static_cast<size_t>(split);
        return timetable.rounds[next - 1].week < timetable.firstBreakWeek &&
               timetable.rounds[next].week > timetable.firstBreakWeek;
    }

    void AddWinterBreak() {
        const LeagueState* division = ctx.DivisionOfClub(clubId);
        if (!division) return;
        const auto& timetable = LeagueTimetable::Of(ctx, *division, career.season, seasonWeeks);
        if (timetable.breakWeeks < 1 || timetable.firstBreakWeek < 1) return;
        Entry entry;
        entry.competition = Competition::WinterBreak;
        const bool southern = country && country->confederation == Confederation::Conmebol;
        entry.competitionName = IsBetweenStages(timetable, division->stageSplitRound)
                                    ? L::T("Перерыв между турнирами")
                                : southern ? L::T("Межсезонный перерыв")
                                           : L::T("Зимний перерыв");
        entry.roundName = Plural::WeeksAlone(timetable.breakWeeks);
        entry.week = timetable.firstBreakWeek;
        entry.venueKnown = false;
        entry.played = entry.week + timetable.breakWeeks - 1 < career.matchWeek;
        entries.push_back(std::move(entry));
    }

    // ---- Dates ----

    void MarkAndDate() {
        struct Midweek {
            int matches = 0, firstOrder = LeagueOrder;
        };
        std::map<int, Midweek> midweeks;
        for (Entry& entry : entries) {
            if (!entry.played) entry.mark = MatchMarkService::For(ctx, career, entry.opponentId);
            if (!entry.midweek) continue;
            Midweek& week = midweeks[entry.week];
            ++week.matches;
            week.firstOrder = std::min(week.firstOrder, entry.midweekOrder);
        }
        using GameCalendar::StopKind;
        for (Entry& entry : entries) {
            StopKind kind = StopKind::Weekend;
            if (entry.midweek) {
                const Midweek& week = midweeks[entry.week];
                kind = week.matches < 2                        ? StopKind::Midweek
                       : entry.midweekOrder == week.firstOrder ? StopKind::MidweekFirst
                                                               : StopKind::MidweekSecond;
            }
            const int calendarWeek = GameCalendar::CalendarWeekOf(career.season, entry.week);
            entry.date = GameCalendar::StopDate(career.season, calendarWeek, kind);
        }
        SortByDate(entries);
    }

    const WorldContext& ctx;
    const CareerState& career;
    const std::string& clubId;
    const CountryDef* country;
    const int seasonWeeks;
    const WeekSet continental;  // none without a dated calendar
    std::vector<Entry> entries;
};

}  // namespace

std::vector<Entry> OfClub(const WorldContext& ctx, const SaveData& save, int seasonWeeks) {
    if (save.career.clubId.empty()) return {};
    return Feed(ctx, save, seasonWeeks).Build();
}

std::vector<Entry> Build(const WorldContext& ctx, const SaveData& save, int seasonWeeks) {
    std::vector<Entry> entries = OfClub(ctx, save, seasonWeeks);
    if (save.career.clubId.empty() || !save.national.calledUp) return entries;
    for (Entry& match : OfCountry(ctx, save, save.career.season))
        entries.push_back(std::move(match));
    SortByDate(entries);
    return entries;
}

}  // namespace CalendarFeed
