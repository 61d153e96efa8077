#include "Records/World.h"

#include <atomic>

#include "Platform/Lists.h"

uint64_t WorldCache::NextSerial() {
    static std::atomic<uint64_t> last = 0;
    return ++last;
}

const CupState* WorldState::FindCup(std::string_view cupId) const {
    return FirstOf(cups, [&](const CupState& cup) { return cup.cupId == cupId; });
}

const CupState* WorldState::FindNationCup(std::string_view cupId) const {
    return FirstOf(nationCups, [&](const CupState& cup) { return cup.cupId == cupId; });
}

const LeagueState* WorldState::Division(int tier) const {
    const bool known = tier >= 0 && tier < static_cast<int>(divisions.size());
    return known ? &divisions[static_cast<size_t>(tier)] : nullptr;
}

const LeagueState* WorldState::FindByLeagueId(std::string_view leagueId) const {
    return FirstOf(divisions, [&](const LeagueState& one) { return one.leagueId == leagueId; });
}

CupState* WorldState::FindCup(std::string_view cupId) {
    return const_cast<CupState*>(std::as_const(*this).FindCup(cupId));
}

CupState* WorldState::FindNationCup(std::string_view cupId) {
    return const_cast<CupState*>(std::as_const(*this).FindNationCup(cupId));
}

LeagueState* WorldState::Division(int tier) {
    return const_cast<LeagueState*>(std::as_const(*this).Division(tier));
}

LeagueState* WorldState::FindByLeagueId(std::string_view leagueId) {
    return const_cast<LeagueState*>(std::as_const(*this).FindByLeagueId(leagueId));
}

int WorldState::TierOfClub(std::string_view clubId) const {
    const LeagueState* division =
        FirstOf(divisions, [&](const LeagueState& one) { return Contains(one.clubIds, clubId); });
    return division ? divisions.IndexOf(division) : -1;
}
