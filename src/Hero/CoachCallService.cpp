#include "Hero/CoachCallService.h"

#include <cmath>

#include "Records/Career.h"

namespace CoachCallService {

constexpr int kMinTrust = 65, kGapSeasons = 2;
constexpr double kChance = 0.35;

bool Due(const CareerState& career, int season, double roll) {
    const bool recent =
        career.coachCallSeason != 0 && season - career.coachCallSeason < kGapSeasons;
    return !recent && roll < kChance;
}

const PersonMemory* Caller(
    const CareerState& career,
    const std::function<std::string(const std::string& clubId)>& coachOfClub) {
    const PersonMemory* caller = nullptr;
    for (const PersonMemory& person : career.people) {
        const bool fits = person.role == PersonRole::Coach && person.trustAtParting >= kMinTrust &&
                          !person.name.empty() && person.name != career.coach.name &&
                          person.name != coachOfClub(person.clubId);
        if (fits && (!caller || person.toSeason > caller->toSeason)) caller = &person;
    }
    return caller;
}

// A small step up.
std::string PickClub(const std::vector<std::string>& candidates, const std::string& currentClub,
                     const std::string& formerClub,
                     const std::function<float(const std::string&)>& strength) {
    const float wished = strength(currentClub) + 3;
    std::string best;
    float nearest = 0;
    for (const std::string& club : candidates) {
        if (club.empty() || club == currentClub || club == formerClub) continue;
        const float distance = std::abs(strength(club) - wished);
        if (!best.empty() && distance >= nearest) continue;
        best = club;
        nearest = distance;
    }
    return best;
}

std::optional<CoachState> CoachFor(const CareerState& career, const std::string& clubId,
                                   int season) {
    const CoachCallState& call = career.coachCall;
    if (call.name.empty() || call.clubId != clubId || season < call.season ||
        season > call.season + 1)
        return {};
    return CoachState{call.name, call.bias, call.season, 0};
}

}  // namespace CoachCallService
