#include "Flow/SeasonEnd/Remembered.h"

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Deals/TransferFeeService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Trophies.h"
#include "Flow/Stakes.h"
#include "Honours/CareerVerdict.h"
#include "Honours/HeirService.h"
#include "Honours/PersonalRecords.h"
#include "Save/HallOfFame.h"
#include "Season/LeagueService.h"

namespace GameFlow {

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
    record.clubsBefore = state.clubsBefore;
    if (LeagueService::SeasonOver(division))
        record.place = LeagueService::PositionOf(career.World(), division, state.clubId);
    else if (LeagueChampion(career) == state.clubId)
        record.place = 1;
    record.matches = hero.seasonTotals.matches;
    record.goals = hero.seasonTotals.goals;
    record.assists = hero.seasonTotals.assists;
    record.ratingSum = hero.seasonTotals.ratingSum;
    record.changedLeague = hero.totalsElsewhere.matches > 0;
    record.book = hero.seasonBook;
    record.best = hero.seasonBest;
    record.joinFee =
        TransferFeeService::SeasonJoinFee(state.joinFee, LoanContractService::OnLoan(state));
    record.Take(TrophiesOfSeason(career));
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
                                 CareerVerdict::Collect(career.hero, state, national));
    if (career.saves)
        for (ReportLine& line : PersonalRecords::NewRecordLines(HallOfFame::Read(), state,
                                                                {career.hero, state, national}))
            passed.push_back(std::move(line));
    return passed;
}

// Who stops right after a move has never played there: signing has forgotten his last match.
static void StayAtOldClub(SeasonRecord& record, const Career& career) {
    if (record.clubsBefore.empty() || career.data.world.heroPress.lastMatch.minutes > 0 ||
        career.state.clubArrivalDay != GameCalendar::TodayOf(&career.state))
        return;
    const std::string old = record.clubsBefore.back(), leagueId = LeagueIdOfClub(career, old);
    const CountryDef* country = career.World().CountryOfClub(old);
    if (leagueId.empty() || !country) return;
    record.clubsBefore.pop_back();
    record.clubId = old;
    record.leagueId = leagueId;
    record.countryId = country->id;
    record.joinFee = 0;  // the new one has paid it
    record.changedLeague = false;
}

void RememberUnfinishedSeason(Career& career) {
    SeasonRecord record = RecordOfToday(career);
    if (!record.Played()) return;
    StayAtOldClub(record, career);
    AddToHistory(career, record);
    career.AddToReport(LineKind::Week, PayTrophyBonus(career, record.trophies), LineTone::Money);
    for (ReportLine& line : RecordsPassed(career))
        career.AddToReport(line.kind, std::move(line.text), line.tone);
}

}  // namespace GameFlow
