#include "Records/Cup.h"

std::string CupTie::WinnerId() const {
    if (!played) return {};
    return homeGoals < awayGoals ? awayId : homeId;
}

std::string CupTie::LoserId() const {
    if (!played) return {};
    return homeGoals < awayGoals ? homeId : awayId;
}

int CupState::RoundsLeft() const {
    int left = 0, index = round;
    size_t clubs = clubIds.size();
    if (inQualifyingRound) {
        clubs = directQualified.size() + clubIds.size() / 2;
        left = 1;
        index = preliminaryRounds;
    }
    for (;; ++left, ++index) {
        if (index == lateEntryRound) clubs += lateEntrants.size();
        if (clubs < 2) return left;
        clubs /= 2;
    }
}

int CupState::TotalRounds() const {
    return finished && !winnerId.empty() ? round + 1 : round + RoundsLeft();
}
