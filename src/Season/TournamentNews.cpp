#include "Season/TournamentNews.h"

#include <algorithm>
#include <functional>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/SaveData.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"

namespace TournamentNews {

namespace {

using enum TourEventKind;

// ---- One cup ----

struct Result {
    std::string winner, loser;
    int goals = 0, against = 0;  // the winner's first; level after a draw and a shoot-out
    bool twoMatches = false;     // the goals of both legs

    int Margin() const { return goals - against; }
};

Result From(const std::string& homeId, const std::string& awayId, Goals goals, bool awayWon) {
    if (awayWon) return {awayId, homeId, goals.away, goals.home};
    return {homeId, awayId, goals.home, goals.away};
}
Result From(const CupTie& tie) {
    Result result =
        From(tie.homeId, tie.awayId, CupService::Aggregate(tie), tie.WinnerId() == tie.awayId);
    result.twoMatches = tie.twoLegs;
    return result;
}
Result From(const Fixture& fixture) {
    const Goals goals{fixture.homeGoals, fixture.awayGoals};
    return From(fixture.homeId, fixture.awayId, goals, goals.away > goals.home);
}

TourMark Seen(const CupState& cup) {
    TourMark mark;
    mark.cupId = cup.cupId;
    mark.season = cup.season;
    mark.history = static_cast<int>(cup.history.size());
    mark.phaseRound = cup.leaguePhase ? cup.leaguePhase->round : 0;
    for (const LeagueState& group : cup.groups)
        mark.groupRound = std::max(mark.groupRound, group.round);
    mark.finished = cup.finished;
    mark.inGroups = cup.inGroupStage;
    return mark;
}

class CupNews {
public:
    CupNews(SaveData& data, const WorldContext& ctx, const CupState& cup, bool nation, int today)
        : ctx(ctx),
          cup(cup),
          nation(nation),
          today(today),
          events(data.world.tournamentNews.events),
          own(nation ? data.career.countryId : data.career.clubId) {}

    void TellSince(const TourMark& before) {
        const TourMark now = Seen(cup);
        const bool newTies = now.history > before.history;
        CollectResults(before);
        TellResults();
        if (nation)
            TellOwnCountry();
        else if (newTies && !cup.finished)  // after a final nobody goes on
            TellCountryClubs(before);
        if (newTies) TellStage();
        if (now.phaseRound > before.phaseRound) TellLeader();
        if (before.inGroups && !now.inGroups && !own.empty() && Contains(cup.clubIds, own))
            Add(GroupAdvanced).a = own;
        if (!before.finished && now.finished && !cup.winnerId.empty()) TellChampion();
    }

private:
    TourEvent& Add(TourEventKind kind) {
        TourEvent event;
        event.day = today;
        event.kind = kind;
        event.cupId = cup.cupId;
        event.nation = nation;
        return events.emplace_back(std::move(event));
    }
    TourEvent& Add(TourEventKind kind, const Result& result) {
        TourEvent& event = Add(kind);
        event.a = result.winner;
        event.b = result.loser;
        event.x = result.goals;
        event.y = result.against;
        event.m = result.twoMatches;
        return event;
    }

    void CollectRounds(const LeagueState& league, int from) {
        for (const Fixture& fixture : league.fixtures)
            if (fixture.played && fixture.round >= from && fixture.round < league.round)
                results.push_back(From(fixture));
    }
    void CollectResults(const TourMark& before) {
        for (auto i = static_cast<size_t>(before.history); i < cup.history.size(); ++i)
            results.push_back(From(cup.history[i]));
        if (cup.leaguePhase) CollectRounds(*cup.leaguePhase, before.phaseRound);
        for (const LeagueState& group : cup.groups)
            CollectRounds(group, before.groupRound);
    }

    // The first of those that surpass all others by a measure, and a bar.
    const Result* Most(float bar, const std::function<float(const Result&)>& measure) const {
        const Result* most = nullptr;
        for (const Result& result : results) {
            if (result.Margin() == 0 || measure(result) < bar) continue;
            if (!most || measure(result) > measure(*most)) most = &result;
        }
        return most;
    }

    void TellResults() {
        constexpr float kUpsetGap = 7.999f, kRout = 4;
        const Result* upset = Most(kUpsetGap, [&](const Result& result) {
            return ctx.Strength(result.loser) - ctx.Strength(result.winner);
        });
        const Result* rout =
            Most(kRout, [](const Result& result) { return static_cast<float>(result.Margin()); });
        if (upset) Add(Upset, *upset);
        if (rout && rout != upset) Add(BigWin, *rout);
    }

    void TellOwnCountry() {
        for (const Result& result : results) {
            if (own == result.winner) Add(NationResult, result);
            if (own == result.loser)
                Add(NationResult, {result.loser, result.winner, result.against, result.goals});
        }
    }

    void TellCountryClubs(const TourMark& before) {
        const CountryDef* country = ctx.CountryOfClub(own);
        if (!country) return;
        int through = 0, played = 0;
        for (auto i = static_cast<size_t>(before.history); i < cup.history.size(); ++i) {
            const Result result = From(cup.history[i]);
            through += ctx.CountryOfClub(result.winner) == country;
            played += (ctx.CountryOfClub(result.winner) == country) +
                      (ctx.CountryOfClub(result.loser) == country);
        }
        if (played == 0) return;
        TourEvent& event = Add(CountryClubs);
        event.a = country->id;
        event.n = through;
        event.m = played;
    }

    void TellStage() {
        const size_t left = cup.clubIds.size();
        const bool knockout = !cup.finished && !cup.inLeaguePhase && !cup.inGroupStage &&
                              !cup.inQualifyingRound && !cup.inPlayoffRound;
        if (!knockout || (left != 2 && left != 4 && left != 8)) return;
        TourEvent& event = Add(Stage);
        event.n = static_cast<int>(left);
        event.list = Text::Join(cup.clubIds, ",");
    }

    void TellLeader() {
        const LeagueService::Table table = LeagueService::SortedTable(ctx, *cup.leaguePhase);
        if (table.empty()) return;
        TourEvent& event = Add(PhaseLeader);
        event.a = table.front().clubId;
        event.x = table.front().points;
        event.n = cup.leaguePhase->round;
    }

    void TellChampion() {
        for (size_t i = cup.history.size(); i > 0; --i) {
            const Result final = From(cup.history[i - 1]);
            if (final.winner != cup.winnerId) continue;
            Add(Champion, final);
            return;
        }
        Add(Champion).a = cup.winnerId;
    }

    const WorldContext& ctx;
    const CupState& cup;
    const bool nation;
    const int today;
    std::vector<TourEvent>& events;
    const std::string& own;  // the hero's country, or his club
    std::vector<Result> results;
};

// A cup that was never seen, or began anew, has no news yet.
void ScanCup(SaveData& data, const WorldContext& ctx, const CupState& cup, bool nation, int today) {
    std::vector<TourMark>& marks = data.world.tournamentNews.marks;
    TourMark* mark = FirstOf(marks, [&](const TourMark& one) { return one.cupId == cup.cupId; });
    if (!mark) {
        marks.push_back(Seen(cup));
        return;
    }
    const bool same =
        mark->season == cup.season && static_cast<size_t>(mark->history) <= cup.history.size();
    if (same) CupNews(data, ctx, cup, nation, today).TellSince(*mark);
    *mark = Seen(cup);
}

}  // namespace

void Scan(SaveData& data, const WorldContext& ctx, int today) {
    constexpr int kKeepDays = 14;
    constexpr std::ptrdiff_t kMostEvents = 40;
    for (const CupState& cup : data.world.cups)
        if (CupService::KindOf(cup) == CupKind::Continental) ScanCup(data, ctx, cup, false, today);
    for (const CupState& cup : data.world.nationCups)
        ScanCup(data, ctx, cup, true, today);
    auto& events = data.world.tournamentNews.events;
    std::erase_if(events, [&](const TourEvent& event) { return event.day < today - kKeepDays; });
    const auto count = static_cast<std::ptrdiff_t>(events.size());
    events.erase(events.begin(), events.begin() + std::max<std::ptrdiff_t>(0, count - kMostEvents));
}

// ---- As it is read ----

static std::string NameOf(const std::string& id, bool nation, const WorldContext& ctx) {
    const CountryDef* country = nation ? ctx.def->FindCountry(id) : nullptr;
    return country ? WorldContext::CountryName(country) : ctx.ClubName(id);
}

static std::string StageText(const TourEvent& event, const std::string& cup,
                             const WorldContext& ctx) {
    std::vector<std::string> teams = Text::Split(event.list, ',');
    for (std::string& team : teams)
        team = NameOf(team, event.nation, ctx);
    const char* text = event.n == 2   ? "{0}: в финале сыграют {1}."
                       : event.n == 4 ? "{0}: в полуфинале — {1}."
                                      : "{0}: в четвертьфинале — {1}.";
    return L::F(text, cup, Text::Join(teams, event.n == 2 ? " — " : ", "));
}

std::string TextOf(const TourEvent& event, const WorldContext& ctx) {
    const CupState* state = ctx.world->FindCup(event.cupId);
    if (!state) state = ctx.world->FindNationCup(event.cupId);
    if (!state) return {};
    const std::string cup = WorldContext::CupName(state);
    const std::string a = NameOf(event.a, event.nation, ctx);
    const auto score = [&](const char* text) {
        return L::F(text, cup, a, NameOf(event.b, event.nation, ctx), event.x, event.y);
    };
    switch (event.kind) {
        case Upset:
            return score(event.m ? "{0}: сенсация по сумме двух матчей — {1} {3}:{4} {2}."
                                 : "{0}: сенсация — {1} {3}:{4} {2}.");
        case BigWin:
            return score(event.m ? "{0}: разгром по сумме двух матчей — {1} {3}:{4} {2}."
                                 : "{0}: разгром — {1} {3}:{4} {2}.");
        case NationResult:
            return score("{0}: {1} — {2} {3}:{4}.");
        case Champion:
            if (event.b.empty()) return L::F("{0}: победитель — {1}!", cup, a);
            return score(event.x == event.y
                             ? "{0}: победитель — {1}! Финал: {1} {3}:{4} {2}, по пенальти."
                             : "{0}: победитель — {1}! Финал: {1} {3}:{4} {2}.");
        case Stage:
            return StageText(event, cup, ctx);
        case PhaseLeader:
            return L::F("{0}: после {2}-го тура общего этапа лидирует {1}.", cup, a, event.n);
        case CountryClubs:
            return L::F("{0}: клубы страны «{1}» — дальше прошли {2} из {3}.", cup,
                        NameOf(event.a, true, ctx), event.n, event.m);
        case GroupAdvanced:
            return L::F("{0}: выход из группы — {1}.", cup, a);
        default:
            return {};
    }
}

}  // namespace TournamentNews
