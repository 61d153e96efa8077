#include "Flow/Honours/Achievements.h"

#include <utility>

#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Challenge.h"
#include "Honours/AchievementService.h"
#include "Platform/Clock.h"
#include "Platform/Lists.h"
#include "Save/AlbumFile.h"

namespace GameFlow {

AchievementContext AchievementsOf(const Career& career) {
    return {career.hero, career.state, career.data.national, PlayerPosition(career),
            [&career](std::string_view brand) {
                const SponsorDef* sponsor = FindById(career.content.sponsors, brand);
                return sponsor ? sponsor->tier : 1;
            }};
}

struct Unlocked {
    std::vector<const AchievementDef*> waiting;  // to be shown
};

std::string CheckAchievements(Career& career) {
    CheckChallenge(career, false);
    GlobalAchievementBook* book = career.saves ? &GlobalAchievements::Read() : nullptr;
    const auto fresh = AchievementService::CollectNew(
        career.content.achievements, career.hero, AchievementsOf(career), book, Clock::UnixTime());
    if (book && !fresh.empty()) GlobalAchievements::Save();
    auto& waiting = career.Kept<Unlocked>().waiting;
    waiting.insert(waiting.end(), fresh.begin(), fresh.end());
    return AchievementService::Describe(fresh);
}

std::vector<const AchievementDef*> TakeUnlocked(Career& career) {
    return std::exchange(career.Kept<Unlocked>().waiting, {});
}

}  // namespace GameFlow
