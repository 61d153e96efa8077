// The races for awards, and the clubs that are said to want the hero.
#include <algorithm>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Deals/InterestService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/HeroPast.h"
#include "Press/HeroPastItem.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"

namespace HeroPast {

// ---- Races ----

namespace {

std::string Names(const Newsroom& room, const std::vector<AwardCandidate>& race) {
    std::vector<std::string> names;
    for (const AwardCandidate& candidate : race) {
        const std::string club =
            candidate.clubId.empty() ? "" : room.world.ClubName(candidate.clubId);
        names.push_back(club.empty() ? candidate.name : candidate.name + " (" + club + ")");
    }
    return Text::Join(names, ", ");
}

bool HasHero(const std::vector<AwardCandidate>& race) {
    return FirstOf(race, [](const AwardCandidate& candidate) { return candidate.isPlayer; });
}

// One of them may be an old acquaintance.
std::string FormerPartnerLine(const Newsroom& room, const std::vector<AwardCandidate>& race) {
    for (const AwardCandidate& candidate : race) {
        if (candidate.isPlayer || candidate.name.empty() ||
            candidate.clubId == room.data.career.clubId)
            continue;
        const PersonMemory* known =
            FirstOf(room.data.career.people, [&](const PersonMemory& person) {
                return person.name == candidate.name && person.role != PersonRole::Coach &&
                       !PlaysBesideHim(room, person);
            });
        if (known)
            return " " + L::F(known->role == PersonRole::Rival
                                  ? "{0} и {1} когда-то боролись за место в составе."
                                  : "{0} и {1} когда-то играли вместе.",
                              candidate.name, room.data.player.lastName);
    }
    return {};
}

}  // namespace

bool IsRaceDay(Date day) {
    return DayOfMonth(day) >= 11 && DayOfMonth(day) <= 17;
}

void WeeklyRace(const Newsroom& room, int month, const std::vector<AwardCandidate>& race) {
    HeroPressState& state = room.data.world.heroPress;
    if (race.size() < 2) return;
    state.raceWeek = room.data.career.weeksLived;
    state.raceMonth = month;
    state.raceTop.assign(
        race.begin(), race.begin() + static_cast<std::ptrdiff_t>(std::min<size_t>(3, race.size())));
}

News RaceNews(const Newsroom& room) {
    const HeroPressState& state = room.data.world.heroPress;
    if (state.raceWeek == 0 || state.raceWeek != room.data.career.weeksLived ||
        state.raceTop.size() < 2)
        return std::nullopt;
    const AwardCandidate& leader = state.raceTop[0];
    const std::string expert =
        L::F(room.LineInTurn(leader.isPlayer ? "past/RaceExpertHero" : "past/RaceExpert",
                             state.raceMonth),
             leader.isPlayer ? room.data.player.lastName : leader.name);
    return PastItem(
        room,
        L::F(room.LineInTurn("past/RaceMonth", state.raceMonth), Names(room, state.raceTop)) + " " +
            expert + FormerPartnerLine(room, state.raceTop),
        1, "Игрок месяца", HasHero(state.raceTop) ? PressTone::Praise : PressTone::None);
}

News ShortlistNews(const Newsroom& room, int today) {
    constexpr int kFirstDay = 14, kLastDay = 8;  // before the ceremony
    const SeasonRecord* season =
        FirstOf(room.data.career.history, [today](const SeasonRecord& past) {
            const int left = past.ballonDorCeremonyDay - today;
            return past.ballonDorCeremonyDay > 0 && past.ballonDorTop.size() >= 3 &&
                   left >= kLastDay && left <= kFirstDay;
        });
    if (!season) return std::nullopt;
    // In alphabetical order: nobody knows yet who has won.
    std::vector<AwardCandidate> finalists(season->ballonDorTop.begin(),
                                          season->ballonDorTop.begin() + 3);
    std::stable_sort(
        finalists.begin(), finalists.end(),
        [](const AwardCandidate& a, const AwardCandidate& b) { return a.name < b.name; });
    const bool hero = HasHero(finalists);
    NewsItem item = PastItem(
        room,
        L::F(room.LineInTurn(hero ? "past/ShortlistHero" : "past/Shortlist", season->season),
             Names(room, finalists), room.data.player.lastName) +
            FormerPartnerLine(room, finalists),
        1, "Золотой мяч", hero ? PressTone::Praise : PressTone::None);
    item.author = SocialAccounts::World;
    return item;
}

// ---- Rumours ----

namespace {

constexpr int kRumourEveryWeeks = 3;

bool MayBeRumoured(const Newsroom& room, const ClubInterest& interest) {
    constexpr float kLevel = 20;
    const CareerState& career = room.data.career;
    const std::string& club = interest.clubId;
    return !club.empty() && interest.level >= kLevel && interest.weeksKnown >= 1 &&
           !LoanContractService::IsHisClub(career, club) &&
           !Contains(room.data.world.heroPress.rumourClubs, club) &&
           !InterestService::LeavesThisWeek(interest, career, room.content.balance) &&
           room.world.Strength(club) > room.world.Strength(career.clubId);
}

void RememberRumour(HeroPressState& state, const std::string& clubId, int week) {
    constexpr size_t kRemembered = 6;
    std::erase_if(state.rumoured, [&](const RumourMark& mark) { return mark.clubId == clubId; });
    state.rumoured.push_back({clubId, week});
    if (state.rumoured.size() > kRemembered) state.rumoured.erase(state.rumoured.begin());
}

// The club has said no, or he has.
bool IsOff(const CareerState& career, const std::string& clubId) {
    return InterestService::HasTurnedDown(career, clubId) ||
           FirstOf(career.interest, [&](const ClubInterest& interest) {
               return interest.clubId == clubId && InterestService::HasRefused(interest, career);
           });
}

News RumourItem(const Newsroom& room, const char* pool, int week, const std::string& clubId) {
    const CareerState& career = room.data.career;
    if (week == 0 || week != career.weeksLived || clubId.empty() || clubId == career.clubId)
        return std::nullopt;  // or he has signed already
    return PastItem(
        room,
        L::F(room.LineInTurn(pool, week), room.world.ClubName(clubId), room.data.player.lastName,
             room.world.ClubName(LoanContractService::Employer(career))),
        1, "Слух", PressTone::Rumour);
}

}  // namespace

void WeeklyRumour(const Newsroom& room) {
    constexpr float kSerious = 35;
    const CareerState& career = room.data.career;
    HeroPressState& state = room.data.world.heroPress;
    if (career.clubId.empty()) return;
    if (state.rumourSeason != career.season) {
        state.rumourSeason = career.season;
        state.rumourClubs.clear();
    }
    if (state.rumourWeek > 0 && career.weeksLived - state.rumourWeek < kRumourEveryWeeks) return;
    const ClubInterest* best = nullptr;
    for (const ClubInterest& interest : career.interest)
        if ((!best || interest.level > best->level) && MayBeRumoured(room, interest))
            best = &interest;
    if (!best) return;
    state.rumourClubId = best->clubId;
    state.rumourWeek = career.weeksLived;
    state.rumourSerious = best->level >= kSerious;
    state.rumourClubs.push_back(best->clubId);
    RememberRumour(state, best->clubId, career.weeksLived);
}

void WeeklyConfirm(const Newsroom& room) {
    constexpr int kYear = 52;
    HeroPressState& state = room.data.world.heroPress;
    const CareerState& career = room.data.career;
    const int now = career.weeksLived;
    std::erase_if(state.rumoured,
                  [now](const RumourMark& mark) { return now - mark.week > kYear; });
    for (const ContractOffer& offer : career.offers.pending) {
        if (offer.isRenewal || offer.isLoanBuyout || offer.clubId.empty() ||
            offer.clubId == career.clubId)
            continue;
        const size_t confirmed = std::erase_if(state.rumoured, [&](const RumourMark& mark) {
            return mark.clubId == offer.clubId && mark.week < now;
        });
        if (confirmed == 0) continue;
        state.confirmWeek = now;
        state.confirmClubId = offer.clubId;
    }
}

News RumourNews(const Newsroom& room) {
    const HeroPressState& state = room.data.world.heroPress;
    if (IsOff(room.data.career, state.rumourClubId)) return std::nullopt;
    return RumourItem(room, state.rumourSerious ? "past/RumourSerious" : "past/Rumour",
                      state.rumourWeek, state.rumourClubId);
}

// He has answered by the time that he reads it: the offer was made all the same.
News ConfirmNews(const Newsroom& room) {
    const HeroPressState& state = room.data.world.heroPress;
    return RumourItem(room, "past/RumourConfirmed", state.confirmWeek, state.confirmClubId);
}

}  // namespace HeroPast
