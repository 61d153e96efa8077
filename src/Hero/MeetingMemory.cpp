#include "Hero/MeetingMemory.h"

#include <algorithm>

#include "Platform/Lists.h"
#include "Records/Career.h"

namespace MeetingMemory {

constexpr int kRoutMargin = 2;

template <class Career>
static auto* MeetingWith(Career& career, const std::string& clubId) {
    return FirstOf(career.meetings,
                   [&](const ClubMeeting& meeting) { return meeting.clubId == clubId; });
}
const ClubMeeting* Find(const CareerState& career, const std::string& clubId) {
    return MeetingWith(career, clubId);
}

void Record(CareerState& career, const std::string& clubId, int teamScore, int opponentScore) {
    if (clubId.empty()) return;
    ClubMeeting* meeting = MeetingWith(career, clubId);
    if (!meeting) {
        auto& meetings = career.meetings;
        if (meetings.size() >= Capacity)
            meetings.erase(std::min_element(
                meetings.begin(), meetings.end(),
                [](const auto& one, const auto& other) { return one.season < other.season; }));
        meeting = &meetings.emplace_back();
        meeting->clubId = clubId;
    }
    meeting->season = career.season;
    meeting->teamScore = teamScore;
    meeting->opponentScore = opponentScore;
}

void Tally(CareerState& career, const std::string& clubId, const Part& part) {
    ClubMeeting* meeting = MeetingWith(career, clubId);
    if (!meeting || part.minutes < 1) return;
    ++meeting->played;
    meeting->goals += std::max(0, part.goals);
    meeting->assists += std::max(0, part.assists);
    meeting->wins += part.won;
}

bool WasRouted(const CareerState& career, const std::string& clubId) {
    const ClubMeeting* last = Find(career, clubId);
    return last && last->opponentScore - last->teamScore >= kRoutMargin;
}

}  // namespace MeetingMemory
