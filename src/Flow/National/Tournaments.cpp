#include "Flow/National/Tournaments.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Flow/Stakes.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/CareerProgression.h"
#include "Hero/NationalCoachService.h"
#include "Honours/NationalAwardService.h"
#include "Match/GreatDay.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalFinals.h"
#include "Season/NationsService.h"

namespace GameFlow {

// ---- Who plays in the summer ----

static bool TakesPart(const CupState& finals, const std::string& countryId) {
    return CupService::IsInCup(&finals, countryId);
}

static std::string HomeNote(const Career& career, const CupState& finals) {
    const CountryDef* home = HomeCountry(career);
    if (TakesPart(finals, career.state.countryId))  // who has said goodbye stays at home himself
        return career.data.national.retiredFromNational ? "" : L::T("Тебя не вызвали.");
    const auto* def = NationsService::FindDef(finals.cupId);
    return def->hasQualifying && NationsService::InScope(*def, home)
               ? L::F("{0}: отбор не пройден.", WorldContext::CountryName(home))
               : "";
}

static void Travel(NationalState& national, const CupState& finals) {
    national.tournamentId = finals.cupId;
    national.tournamentStartCaps = national.caps;
    national.tournamentStartGoals = national.goals;
}

ReportLines ResolveNationalTournaments(Career& career, int finishedSeason) {
    NationalState& national = career.data.national;
    SeasonNations::CreateFinals(WorldRun(career), finishedSeason);
    national.tournamentId.clear();
    national.pendingTournamentMatch = false;
    const std::string start =
        SeasonDate::Of(NationalFinals::DayDate(finishedSeason + 1, 0)).DayMonth();
    constexpr int kWeeksToStart = 2;
    const bool hurt = career.hero.injuryWeeksLeft > kWeeksToStart;
    const bool retires = CareerEnds(career);
    ReportLines lines;
    for (const CupState& finals : career.data.world.nationCups) {
        const bool travels =
            !retires && national.calledUp && TakesPart(finals, career.state.countryId);
        if (travels) Travel(national, finals);
        Tell(lines, LineKind::Week,
             WorldContext::NationCupTitle(&finals) + ": " +
                 (travels ? L::F(hurt ? "ты в заявке, но ещё лечишься. Старт {0}."
                                      : "ты едешь на турнир, старт {0}.",
                                 start)
                          : Text::Sentences({L::F("старт {0}.", start),
                                             retires ? "" : HomeNote(career, finals)})));
    }
    return lines;
}

void ForgetLostTournament(Career& career) {
    NationalState& national = career.data.national;
    if (national.tournamentId.empty() || career.data.world.FindNationCup(national.tournamentId))
        return;
    national.tournamentId.clear();
    national.pendingTournamentMatch = false;
}

// ---- How it ended for him ----

// Who lies hurt all summer stays at home.
static bool HasPlayedThere(const NationalState& national) {
    return national.caps > national.tournamentStartCaps;
}

static void Remember(Career& career, const CupState& cup, std::string_view result, bool won,
                     bool semiFinal) {
    NationalState& national = career.data.national;
    national.tournamentId.clear();
    national.pendingTournamentMatch = false;
    if (national.HasTournamentRecord(cup.cupId, cup.season)) return;
    if (!semiFinal && NationalCoachService::Has(national)) national.coachChangeDue = true;
    if (!HasPlayedThere(national)) return;
    ++national.tournamentsPlayed;
    national.tournamentsWon += won;
    NationalTournamentRecord record;
    record.tournamentId = cup.cupId;
    record.displayName = cup.displayName;
    record.season = cup.season;
    record.result = national.lastTournamentResult = NationsService::ResultKey(result);
    record.won = won;
    record.semiFinal = semiFinal;
    record.matches = national.caps - national.tournamentStartCaps;
    record.goals = std::max(0, national.goals - national.tournamentStartGoals);
    national.tournamentHistory.push_back(std::move(record));
}

namespace {

// A part of the finals, as it went for his country.
class Watched {
public:
    Watched(Career& career, CupState& cup)
        : career(career),
          cup(cup),
          home(career.state.countryId),
          alive(cup.cupId == career.data.national.tournamentId &&
                NationalFinals::Alive(cup, home)) {}

    // What is told when the step has been played.
    template <class Step>
    ReportLines After(Step play) {
        const bool groups = cup.inGroupStage;
        const int days = NationalFinals::DaysPlayed(cup);
        stage = groups ? std::string(L::T("групповой этап")) : CupService::StageName(&cup);
        semiFinal = !groups && CupService::IsSemiFinal(&cup);
        play();
        if (!alive || NationalFinals::DaysPlayed(cup) == days) return {};
        groups ? AfterGroups() : AfterRound();
        return std::move(news);
    }

private:
    void Tell(std::string line) { ::Tell(news, LineKind::National, std::move(line)); }

    // It is over for him.
    void End(std::string_view result, bool won, bool lastFour, std::string line) {
        Remember(career, cup, result, won, lastFour);
        news.push_back({.kind = LineKind::National, .text = std::move(line), .onSlip = true});
    }

    void Out() {
        End(stage, false, semiFinal, L::F("Турнир для тебя закончен на стадии «{0}».", stage));
    }

    void AfterGroups() {
        if (cup.inGroupStage) return Tell(GroupLine());
        if (NationalFinals::Alive(cup, home))
            return Tell(L::T("Вы вышли из группы — впереди плей-офф."));
        Tell(L::T("Групповой этап: вы не вышли из группы."));
        Out();
    }

    void AfterRound() {
        if (NationalFinals::Alive(cup, home))
            return Tell(L::F("Проходим дальше: {0}.", CupService::StageName(&cup)));
        if (!cup.finished) return Out();
        if (cup.winnerId == home)
            return End("чемпион", true, true,
                       L::F(HasPlayedThere(career.data.national) ? "{0} ВЫИГРАН! Ты чемпион."
                                                                 : "{0}: чемпион — {1}.",
                            WorldContext::NationCupTitle(&cup), career.World().ClubName(home)));
        End("финалист", false, true,
            L::F("Финал проигран. Победитель — {0}.", career.World().ClubName(cup.winnerId)));
    }

    std::string GroupLine() {
        LeagueState& group = *CupService::FindGroupOf(cup, home);
        return L::F("В группе {0}-е место, {1}.",
                    LeagueService::PositionOf(career.World(), group, home),
                    Plural::Points(LeagueService::FindStanding(group, home).points));
    }

    Career& career;
    CupState& cup;
    const std::string& home;
    const bool alive;
    std::string stage;  // that was played
    bool semiFinal = false;
    ReportLines news;
};

}  // namespace

ReportLines AdvanceNationCup(Career& career, CupState& cup) {
    return Watched(career, cup).After([&] {
        NationalAwardService::PlayDay(cup, career.World(), career.content.balance, career.random);
    });
}

std::string ScoreWithoutHim(const Career& career, const std::string& opponentId, Goals goals,
                            const std::string& decided) {
    const int lead = goals.home - goals.away;
    const char* verb = lead > 0 ? "победила" : lead == 0 ? "сыграла вничью" : "проиграла";
    const WorldContext ctx = career.World();
    return L::F("Без тебя сборная {0}: {1} — {2} {3}:{4}{5}.", L::T(verb),
                ctx.ClubName(career.state.countryId), ctx.ClubName(opponentId), goals.home,
                goals.away, decided);
}

// In a group; else his country's latest tie, for a played one has moved to the cup's history.
static std::string ScoreAtFinals(const Career& career, const CupState& cup,
                                 const Fixture* inGroup) {
    const std::string& home = career.state.countryId;
    const CupTie* tie = nullptr;
    if (!inGroup)
        for (const CupTie& one : cup.history)
            if (one.Involves(home)) tie = &one;
    const std::string& homeId = tie ? tie->homeId : inGroup->homeId;
    const std::string& awayId = tie ? tie->awayId : inGroup->awayId;
    Goals goals = tie ? CupService::Aggregate(*tie) : Goals{inGroup->homeGoals, inGroup->awayGoals};
    if (homeId != home) std::swap(goals.home, goals.away);
    return ScoreWithoutHim(career, homeId == home ? awayId : homeId, goals,
                           CupService::LegSummary(tie, home, cup.finished));
}

// A match day that he doesn't play: he is told his country's score, and what came of it.
static void PlayWithoutHim(Career& career, CupState& cup) {
    const bool his = cup.cupId == career.data.national.tournamentId;
    const auto match = his ? CupService::MatchOf(cup, career.state.countryId) : CupService::Match();
    const bool plays = static_cast<bool>(match);
    const ReportLines after = AdvanceNationCup(career, cup);
    if (plays) {
        career.Tell(LineKind::National, ScoreAtFinals(career, cup, match.fixture));
        CareerProgression::ServeSuspension(career.hero, MatchCompetition::National, 1);
    }
    career.Tell(after);
}

// Finals that a damaged save never lets end don't hold up the week.
static void PlayFinalsTo(Career& career, CupState& cup, int day) {
    constexpr int kMostDays = 40;
    for (int played = 0;
         played < kMostDays && NationalFinals::DayDue(cup, career.state.season, day); ++played)
        PlayWithoutHim(career, cup);
}

// ---- Summer weeks ----

void CatchUpNationFinals(Career& career, int day) {
    if (!IsOffseason(career)) return;
    for (CupState& cup : career.data.world.nationCups) {
        if (cup.finished) continue;
        PlayFinalsTo(career, cup, day);
        if (cup.finished)
            career.Tell(LineKind::National,
                        L::F("{0}: чемпион — {1}.", WorldContext::NationCupTitle(&cup),
                             career.World().ClubName(cup.winnerId)));
    }
    ResolveNationalAwards(career);
}

static int DayNow(const Career& career) {
    return NationalFinals::DayAt(career.state.season, career.state.offseasonWeeksLeft,
                                 career.data.national.windowMatchesPlayed);
}

void UpdateTournamentWeek(Career& career) {
    NationalState& national = career.data.national;
    if (national.tournamentId.empty()) return;
    const CupState* cup = career.data.world.FindNationCup(national.tournamentId);
    const int day = DayNow(career);
    national.pendingTournamentMatch = cup && day >= NationalFinals::DaysPlayed(*cup) &&
                                      NationalFinals::Alive(*cup, career.state.countryId);
    if (day != 0) return;
    national.tournamentStartCaps = national.caps;
    national.tournamentStartGoals = national.goals;
}

CupState* PlayerNationCup(const Career& career) {
    const NationalState& national = career.data.national;
    if (!national.pendingTournamentMatch || national.tournamentId.empty()) return nullptr;
    return career.data.world.FindNationCup(national.tournamentId);
}

CupState* PlayFinalsToHisMatch(Career& career) {
    const int dayBefore =
        GameCalendar::ToDay(NationalFinals::DayDate(career.state.season, DayNow(career))) - 1;
    if (CupState* cup = PlayerNationCup(career)) PlayFinalsTo(career, *cup, dayBefore);
    return PlayerNationCup(career);
}

void MissTournamentMatch(Career& career) {
    if (CupState* cup = PlayerNationCup(career)) PlayWithoutHim(career, *cup);
}

GreatDay DayAtFinals(const CupState& cup, const CupService::Match& match, const std::string& home) {
    const std::string title = WorldContext::NationCupTitle(&cup);
    if (match.tie) {
        GreatDay day = DayOfTie(title, cup, *match.tie);
        if (day.kind == GreatDay::Kind::Tie) day.kind = GreatDay::Kind::Knockout;
        return day;
    }
    if (LeagueService::FindStanding(*match.table, home).played > 0) return {};
    return {GreatDay::Kind::Opening, L::F("{0}, первый матч", title),
            L::T("Флаг на трибуне больше штрафной.")};
}

// ---- Awards ----

static bool Won(const std::optional<AwardCandidate>& award) {
    return award && award->isPlayer;
}

static void TellAwards(Career& career, const NationalTournamentRecord& record) {
    if (Won(record.bestPlayer))
        career.Tell(LineKind::National, L::T("Ты — лучший игрок турнира."), LineTone::Good);
    if (Won(record.topScorer))
        career.Tell(LineKind::National, L::T("Ты — лучший бомбардир турнира."), LineTone::Good);
}

void ResolveNationalAwards(Career& career) {
    for (CupState& cup : career.data.world.nationCups) {
        NationalAwardService::Resolve(cup, career.World(), career.content.balance,
                                      career.content.positions);
        if (!cup.nationalAwards || !cup.nationalAwards->resolved) continue;
        for (NationalTournamentRecord& record : career.data.national.tournamentHistory) {
            if (record.tournamentId != cup.cupId || record.season != cup.season ||
                record.awardsResolved)
                continue;
            record.bestPlayer = cup.nationalAwards->bestPlayer;
            record.topScorer = cup.nationalAwards->topScorer;
            record.awardsResolved = true;
            record.awardsSeen = !record.WonAward();
            TellAwards(career, record);
        }
    }
}

void CloseNationalAward(Career& career) {
    if (NationalTournamentRecord* record = PendingNationalAward(career)) record->awardsSeen = true;
    career.Save();
    ShowCareer(career);
}

}  // namespace GameFlow
