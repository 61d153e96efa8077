#include "Flow/LastSeason.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Hero/AgingService.h"
#include "Honours/ChallengeService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

bool CareerEnds(Career& career) {
    return career.hero.retired || career.Kept<LastClose>().runs ||
           career.state.challengeStatus == static_cast<int>(ChallengeStatus::Failed);
}

bool PlaysLastSeason(const Career& career) {
    return !career.hero.retired && AgingService::InLastSeason(career.hero, career.content.balance);
}
std::string LastSeasonNote(const Career& career) {
    if (!PlaysLastSeason(career)) return {};
    return L::F("Сезон {0} для тебя последний: после него карьера закончится.",
                SeasonService::SeasonLabel(career.state.season));
}

}  // namespace GameFlow
