#include "Honours/AchievementAlbum.h"

#include <algorithm>
#include <tuple>

#include "Data/AchievementDef.h"
#include "Honours/AchievementService.h"
#include "Honours/GlobalAchievements.h"
#include "Platform/Lists.h"

namespace AchievementAlbum {

int Points(const std::vector<AchievementDef>& pool, const GlobalAchievementBook& book) {
    int points = 0;
    for (const AchievementDef& achievement : pool)
        if (GlobalAchievements::IsUnlocked(book, achievement.id)) points += achievement.Points();
    return points;
}
int Level(int points) {
    return points / PointsPerLevel + 1;
}
float LevelProgress(int points) {
    return static_cast<float>(points % PointsPerLevel) / static_cast<float>(PointsPerLevel);
}

bool KnownWithoutCareer(const AchievementDef& achievement) {
    constexpr AchievementMetric kKnown[] = {
        AchievementMetric::Matches, AchievementMetric::Goals, AchievementMetric::Titles,
        AchievementMetric::CountriesPlayed, AchievementMetric::BallonDors};
    return achievement.scope == AchievementScope::AllCareers ||
           Contains(kKnown, achievement.metric);
}

int Progress(const AchievementDef& achievement, const GlobalAchievementBook& book,
             const AchievementContext* open) {
    if (achievement.scope == AchievementScope::AllCareers)
        return GlobalAchievements::LifetimeValue(book, achievement.metric);
    if (open) return AchievementService::Value(achievement.metric, *open);
    if (!KnownWithoutCareer(achievement)) return 0;
    int best = 0;
    for (const CareerContribution& career : book.careers)
        best = std::max(best,
                        GlobalAchievements::LifetimeValue({{}, {career}, {}}, achievement.metric));
    return best;
}

std::vector<const AchievementDef*> Order(const std::vector<AchievementDef>& pool,
                                         const GlobalAchievementBook& book,
                                         const AchievementContext* open) {
    struct Card {
        const AchievementDef* achievement;
        const GlobalAchievementEntry* won;
        float share = 0;  // of the way; a hidden one doesn't tell
    };
    std::vector<Card> cards;
    for (const AchievementDef& achievement : pool) {
        Card card{&achievement, FindById(book.entries, achievement.id)};
        if (!achievement.hidden && achievement.threshold > 0)
            card.share = std::min(1.0f, static_cast<float>(Progress(achievement, book, open)) /
                                            static_cast<float>(achievement.threshold));
        cards.push_back(card);
    }
    std::stable_sort(cards.begin(), cards.end(), [](const Card& a, const Card& b) {
        if (!a.won != !b.won) return !a.won;
        if (a.won) return a.won->unlockedUnixTime > b.won->unlockedUnixTime;
        return std::tuple(-a.share, a.achievement->tier, a.achievement->order) <
               std::tuple(-b.share, b.achievement->tier, b.achievement->order);
    });
    std::vector<const AchievementDef*> order;
    for (const Card& card : cards)
        order.push_back(card.achievement);
    return order;
}

}  // namespace AchievementAlbum
