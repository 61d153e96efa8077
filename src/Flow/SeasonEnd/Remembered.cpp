#include "Flow/SeasonEnd/Remembered.h"

#include "Context/GameCalendar.h"
#include "Deals/LoanContractService.h"
#include "Deals/TransferFeeService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Awards.h"
#include "Flow/SeasonEnd/Honours.h"
#include "Flow/Week/Dates.h"
#include "Honours/CareerVerdict.h"
#include "Honours/HeirService.h"
#include "Honours/PersonalRecords.h"
#include "Save/HallOfFame.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/LeagueTimetable.h"
#include "Season/SuperCupService.h"

namespace GameFlow {

// What a club has won before he came isn't his.
static bool WasThere(const CareerState& state, int matchWeek) {
    const int week = GameCalendar::CalendarWeekOf(state.season, matchWeek);
    return state.clubArrivalDay <= GameCalendar::ToDay(GameCalendar::Saturday(state.season, week));
}

// Super cups are played while the season is young.
static bool WonSuperCup(const Career& career, const std::string& cupId) {
    return WonCup(career, career.state.clubId, cupId) &&
           WasThere(career.state, career.data.world.FindCup(cupId)->lastStepWeek);
}

// Where a season has two championships, either is a title.
static bool WonStage(const Career& career, const LeagueState& division) {
    const std::vector<std::string>& champions = division.stageChampionIds;
    const auto& rounds = LeagueTimetable::Of(career.World(), division, career.state.season,
                                             SeasonWeeks(career))
                             .rounds;
    for (size_t stage = 0; stage < champions.size(); ++stage) {
        const size_t last = (stage + 1) * static_cast<size_t>(division.stageSplitRound) - 1;
        if (champions[stage] == career.state.clubId && last < rounds.size() &&
            WasThere(career.state, rounds[last].week))
            return true;
    }
    return false;
}

static void CountHonours(const Career& career, const LeagueState& division, SeasonRecord& record) {
    record.champion = record.place == 1 || WonStage(career, division);
    record.nationalCup = WonCup(career, record.clubId, CupService::NationalCupId(record.countryId));
    record.leagueCup = WonCup(career, record.clubId, CupService::LeagueCupId(record.countryId));
    record.superCup = WonSuperCup(career, SuperCupService::CupId(record.countryId));
    record.continentalSuperCup = WonSuperCup(career, std::string(SuperCupService::ContinentalId));
    record.continentalCupId = WonContinentalCupId(career, record.clubId);
    record.continentalCup = !record.continentalCupId.empty();
}

SeasonRecord RecordOfToday(const Career& career) {
    const CareerState& state = career.state;
    const PlayerState& hero = career.hero;
    const LeagueState& division = *PlayerDivision(career);
    const CountryDef* country = career.World().CountryOfClub(state.clubId);
    SeasonRecord record;
    record.season = state.season;
    record.clubId = state.clubId;
    record.leagueId = division.leagueId;
    if (country) record.countryId = country->id;
    if (LeagueService::SeasonOver(division))
        record.place = LeagueService::PositionOf(division, state.clubId);
    record.matches = hero.seasonTotals.matches;
    record.goals = hero.seasonTotals.goals;
    record.assists = hero.seasonTotals.assists;
    record.ratingSum = hero.seasonTotals.ratingSum;
    record.changedLeague = hero.totalsElsewhere.matches > 0;
    record.book = hero.seasonBook;
    record.best = hero.seasonBest;
    record.joinFee =
        TransferFeeService::SeasonJoinFee(state.joinFee, LoanContractService::OnLoan(state));
    CountHonours(career, division, record);
    return record;
}

void AddToHistory(Career& career, SeasonRecord& record) {
    record.reputation = career.hero.reputation;
    record.ovr = HeroOvr(career);
    record.marketValue = CurrentValue(career);
    career.state.history.push_back(record);
}

ReportLines RecordsPassed(Career& career) {
    const NationalState& national = career.data.national;
    CareerState& state = career.state;
    ReportLines passed =
        HeirService::PassedLines(state.father, career.hero.totals.goals,
                                 CareerVerdict::Collect(career.hero, state, national.caps));
    if (career.saves)
        for (ReportLine& line : PersonalRecords::NewRecordLines(HallOfFame::Read(), state,
                                                                {career.hero, state, national}))
            passed.push_back(std::move(line));
    return passed;
}

void RememberUnfinishedSeason(Career& career) {
    SeasonRecord record = RecordOfToday(career);
    if (!record.Played()) return;
    AddToHistory(career, record);
    career.AddToReport(LineKind::Week, PayTrophyBonus(career, record), LineTone::Money);
    for (ReportLine& line : RecordsPassed(career))
        career.AddToReport(line.kind, std::move(line.text), line.tone);
}

}  // namespace GameFlow
