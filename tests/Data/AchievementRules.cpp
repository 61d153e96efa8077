// Achievements: each can be won, and there are some for everybody and for every stage of a career.
#include <set>

#include "Data/ContentRules.h"

// What is added up over all careers; the last four have no other meaning.
static bool IsLifetime(AchievementMetric metric, bool only) {
    using enum AchievementMetric;
    switch (metric) {
        case Matches:
        case Goals:
        case Titles:
        case CountriesPlayed:
        case BallonDors:
            return !only;
        case CareersStarted:
        case CareersFinished:
        case OriginsPlayed:
        case PositionsPlayed:
            return true;
        default:
            return false;
    }
}

void CheckAchievements(const Content& content, Problems& problems) {
    CheckIds("achievements", content.achievements, problems);
    std::set<AchievementCategory> categories;
    std::set<AchievementTier> tiers;
    std::set<std::string> titles;
    for (const AchievementDef& one : content.achievements) {
        const auto add = [&](std::string_view what) {
            problems.Add("achievements", one.id, "{}", what);
        };
        const bool allCareers = one.scope == AchievementScope::AllCareers;
        if (one.title.empty() || one.description.empty()) add("has no title or description");
        if (!titles.insert(one.title).second) add("has the title of another one");
        if (one.threshold < 1) add("is won before anything happens");
        if (allCareers && !IsLifetime(one.metric, false)) add("is counted in no lifetime");
        if (!allCareers && IsLifetime(one.metric, true)) add("is counted over all careers only");
        if (one.metric == AchievementMetric::OriginsPlayed &&
            one.threshold > static_cast<int>(content.origins.size()))
            add("asks for more origins than there are");
        if (one.metric == AchievementMetric::PositionsPlayed &&
            one.threshold > static_cast<int>(content.positions.size()))
            add("asks for more positions than there are");
        categories.insert(one.category);
        tiers.insert(one.tier);
    }
    constexpr size_t kCategories = 8, kTiers = 4;
    if (categories.size() < kCategories || tiers.size() < kTiers)
        problems.Add("achievements", "all", "{} categories and {} tiers", categories.size(),
                     tiers.size());
}
