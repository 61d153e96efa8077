#include "Flow/Honours/Trophies.h"

#include <algorithm>
#include <limits>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Dates.h"
#include "Flow/Money.h"
#include "Flow/Stakes.h"
#include "Platform/Lists.h"
#include "Season/ContinentalCups.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/LeagueTimetable.h"
#include "Season/SuperCupFormat.h"

namespace GameFlow {

namespace {

// The days that he has spent with a club.
struct Stay {
    static constexpr int kGoesOn = std::numeric_limits<int>::max();
    const std::string& clubId;
    int from = 0, until = kGoesOn;

    bool Covers(int season, int matchWeek) const {
        const int week = GameCalendar::CalendarWeekOf(season, matchWeek);
        const int day = GameCalendar::ToDay(GameCalendar::Saturday(season, week));
        return from <= day && day < until;
    }
};

class Cabinet {
public:
    Cabinet(const Career& career, const Stay& stay) : career(career), stay(stay) {
        if (const CountryDef* country = career.World().CountryOfClub(stay.clubId))
            countryId = country->id;
        if (const LeagueState* division = career.World().DivisionOfClub(stay.clubId))
            AddTitles(*division);
        AddCups();
    }

    std::vector<TrophyWon> won;

private:
    void Add(ClubTrophy trophy, const std::string& competitionId = {}, int stage = 0) {
        won.push_back({trophy, stay.clubId, countryId, competitionId, stage});
    }

    // Nobody may catch up any more, though rounds are left.
    bool IsChampion(const LeagueState& division) const {
        return LeagueService::SeasonOver(division)
                   ? LeagueService::PositionOf(career.World(), division, stay.clubId) == 1
                   : LeagueChampion(career) == stay.clubId;
    }

    // Where a season has two championships, each is a title.
    void AddTitles(const LeagueState& division) {
        const std::vector<std::string>& champions = division.stageChampionIds;
        const int split = division.stageSplitRound, season = career.state.season;
        const int last = split > 0 ? LeagueService::RoundsPerSeason(division) / split : 0;
        const int now = std::min(static_cast<int>(champions.size()) + 1, last);  // is played
        int latest = -1;
        for (int stage = 1; stage <= static_cast<int>(champions.size()); ++stage) {
            const auto& rounds =
                LeagueTimetable::Of(career.World(), division, season, SeasonWeeks(career)).rounds;
            const size_t end = static_cast<size_t>(stage * split);
            if (champions[static_cast<size_t>(stage - 1)] != stay.clubId || end > rounds.size() ||
                !stay.Covers(season, rounds[end - 1].week))
                continue;
            Add(ClubTrophy::Title, division.leagueId, stage);
            latest = stage;
        }
        if (latest != now && stay.until == Stay::kGoesOn && IsChampion(division))
            Add(ClubTrophy::Title, division.leagueId, now);
    }

    bool HasWon(const std::string& cupId) const {
        const CupState* cup = career.data.world.FindCup(cupId);
        if (!cup) return false;
        if (cup->finished)
            return cup->winnerId == stay.clubId &&
                   stay.Covers(career.state.season, cup->lastStepWeek);
        // His own final is decided, but the midweek goes on: its cups are closed together.
        return stay.until == Stay::kGoesOn && CupService::IsFinal(cup) && !cup->ties.empty() &&
               cup->ties.front().WinnerId() == stay.clubId;
    }

    void AddCups() {
        const std::pair<ClubTrophy, std::string> cups[] = {
            {ClubTrophy::NationalCup, CupService::NationalCupId(countryId)},
            {ClubTrophy::LeagueCup, CupService::LeagueCupId(countryId)},
            {ClubTrophy::SuperCup, SuperCupService::CupId(countryId)},
            {ClubTrophy::ContinentalSuperCup, std::string(SuperCupService::ContinentalId)},
        };
        for (const auto& [trophy, cupId] : cups)
            if (HasWon(cupId)) Add(trophy);
        for (const auto& cup : QualificationService::Cups())
            if (HasWon(cup.id)) Add(ClubTrophy::ContinentalCup, cup.id);
    }

    const Career& career;
    const Stay& stay;
    std::string countryId;
};

// Those that are known already stay as they are.
void Join(std::vector<TrophyWon>& trophies, const std::vector<TrophyWon>& more) {
    for (const TrophyWon& one : more)
        if (!Contains(trophies, one)) trophies.push_back(one);
}

bool BringsBonus(const TrophyWon& won) {
    return won.trophy != ClubTrophy::SuperCup && won.trophy != ClubTrophy::ContinentalSuperCup;
}

}  // namespace

std::vector<TrophyWon> TrophiesOfSeason(const Career& career) {
    const CareerState& state = career.state;
    std::vector<TrophyWon> all = state.trophies;
    Join(all, Cabinet(career, {state.clubId, state.clubArrivalDay}).won);
    return all;
}

std::string PayTrophyBonus(Career& career, const std::vector<TrophyWon>& won) {
    const std::vector<TrophyWon>& paid = career.state.trophies;
    if (std::none_of(won.begin(), won.end(), [&](const TrophyWon& one) {
            return BringsBonus(one) && !Contains(paid, one);
        }))
        return {};
    Note(career, {.kind = CareerFact::Kind::Trophies});
    const int64_t gross = career.state.trophyBonus;
    if (gross < 1) return {};
    return L::F("Премия за трофей по контракту: {0} на руки.",
                Money::Format(PayFootball(career, gross)));
}

std::string SettleTrophies(Career& career) {
    if (GameCalendar::SeasonCloses(career.state)) return {};  // they are told and paid already
    std::vector<TrophyWon> won = TrophiesOfSeason(career);
    std::string bonus = PayTrophyBonus(career, won);
    career.state.trophies = std::move(won);
    return bonus;
}

// Of the clubs that he has left this season its people tell. When it is only one, and he came there
// in an earlier season, he was there until he came to his present club.
static const std::string* ClubLeftThisSeason(const CareerState& state) {
    const PersonMemory* left = nullptr;
    for (const PersonMemory& person : state.people) {
        if (person.role == PersonRole::NationalTeammate || person.toSeason != state.season ||
            person.clubId == state.clubId)
            continue;
        if (left && left->clubId != person.clubId) return nullptr;
        left = &person;
    }
    return left && left->fromSeason < state.season ? &left->clubId : nullptr;
}

bool RecallTrophies(Career& career) {
    CareerState& state = career.state;
    const std::string* left = ClubLeftThisSeason(state);
    if (!left || career.hero.retired) return false;
    const size_t known = state.trophies.size();
    Join(state.trophies, Cabinet(career, {*left, 0, state.clubArrivalDay}).won);
    return state.trophies.size() > known;
}

}  // namespace GameFlow
