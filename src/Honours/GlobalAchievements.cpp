#include "Honours/GlobalAchievements.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "Data/AchievementDef.h"
#include "Honours/ChallengeCatalog.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace GlobalAchievements {

// ---- Careers ----

// Careers from before there were identities get one that follows from the hero.
static std::string LegacyUid(const PlayerState& player) {
    constexpr uint64_t kStart = 0x14650FB0739D0383, kPrime = 0x100000001B3;
    uint64_t hash = kStart;
    Text::ForEachUtf16Unit(player.firstName + "|" + player.lastName + "|" + player.originId + "|" +
                               player.positionId + "|" + player.homeClubId,
                           [&](uint16_t unit) { hash = (hash ^ unit) * kPrime; });
    return fmt::format("legacy-{:016x}", hash);
}

std::string UidOf(const PlayerState& player, const CareerState* career) {
    return career && !career->careerUid.empty() ? career->careerUid : LegacyUid(player);
}

CareerContribution ContributionOf(const PlayerState& player, const CareerState* career) {
    CareerContribution own{UidOf(player, career), player.FullName(), player.originId,
                           player.positionId};
    own.matches = player.totals.matches;
    own.goals = player.totals.goals;
    own.finished = player.retired;
    if (!career) return own;
    for (const SeasonRecord& season : career->history) {
        own.titles += season.Won(ClubTrophy::Title);
        own.ballonDors += season.ballonDor;
        if (!season.countryId.empty() && !Contains(own.countries, season.countryId))
            own.countries.push_back(season.countryId);
    }
    return own;
}

bool Contribute(GlobalAchievementBook& book, const CareerContribution& fresh) {
    if (fresh.careerUid.empty()) return false;
    const auto stored = FirstOf(book.careers, [&](const CareerContribution& career) {
        return career.careerUid == fresh.careerUid;
    });
    if (!stored) {
        book.careers.push_back(fresh);
        return true;
    }
    bool changed = fresh.finished && !stored->finished;
    stored->finished |= fresh.finished;
    for (const auto figure : {&CareerContribution::matches, &CareerContribution::goals,
                              &CareerContribution::titles, &CareerContribution::ballonDors}) {
        changed |= fresh.*figure > stored->*figure;
        stored->*figure = std::max(stored->*figure, fresh.*figure);
    }
    for (const std::string& country : fresh.countries) {
        if (Contains(stored->countries, country)) continue;
        stored->countries.push_back(country);
        changed = true;
    }
    return changed;
}

int LifetimeValue(const GlobalAchievementBook& book, AchievementMetric metric) {
    const auto sum = [&](auto figure) {
        int all = 0;
        for (const CareerContribution& career : book.careers)
            all += static_cast<int>(career.*figure);
        return all;
    };
    // Whoever has only begun a career has not played it yet.
    const auto distinct = [&](std::string CareerContribution::*text, bool played) {
        std::set<std::string_view> all;
        for (const CareerContribution& career : book.careers)
            if (!(career.*text).empty() && (!played || !career.countries.empty()))
                all.insert(career.*text);
        return static_cast<int>(all.size());
    };
    const auto countries = [&] {
        std::set<std::string_view> all;
        for (const CareerContribution& career : book.careers)
            all.insert(career.countries.begin(), career.countries.end());
        return static_cast<int>(all.size());
    };
    switch (metric) {
        case AchievementMetric::Matches:
            return sum(&CareerContribution::matches);
        case AchievementMetric::Goals:
            return sum(&CareerContribution::goals);
        case AchievementMetric::Titles:
            return sum(&CareerContribution::titles);
        case AchievementMetric::BallonDors:
            return sum(&CareerContribution::ballonDors);
        case AchievementMetric::CareersStarted:
            return static_cast<int>(book.careers.size());
        case AchievementMetric::CareersFinished:
            return sum(&CareerContribution::finished);
        case AchievementMetric::CountriesPlayed:
            return countries();
        case AchievementMetric::OriginsPlayed:
            return distinct(&CareerContribution::originId, false);
        case AchievementMetric::PositionsPlayed:
            return distinct(&CareerContribution::positionId, true);
        default:
            return 0;
    }
}

// ---- Achievements ----

bool IsUnlocked(const GlobalAchievementBook& book, std::string_view id) {
    return FindById(book.entries, id);
}

bool Unlock(GlobalAchievementBook& book, const std::string& id, const std::string& playerName,
            int64_t unixTime) {
    if (id.empty() || IsUnlocked(book, id)) return false;
    book.entries.push_back({id, playerName, unixTime});
    return true;
}

bool Merge(GlobalAchievementBook& book, const PlayerState& player) {
    constexpr int64_t kUnknownTime = 0;
    bool changed = false;
    for (const std::string& id : player.unlockedAchievementIds)
        changed |= Unlock(book, id, player.FullName(), kUnknownTime);
    return changed;
}

// ---- Medals ----

bool MergeChallenge(GlobalAchievementBook& book, const std::string& id, int medal,
                    int64_t unixTime) {
    if (id.empty() || medal < 1 || medal > Gold || BestMedal(book, id) >= medal) return false;
    const auto known = FindById(book.challenges, id);
    (known ? *known : book.challenges.emplace_back()) = {id, medal, unixTime};
    return true;
}

int BestMedal(const GlobalAchievementBook& book, std::string_view id) {
    int best = 0;
    for (const ChallengeMedalEntry& entry : book.challenges)
        if (entry.id == id) best = std::max(best, std::min(entry.medal, Gold));
    return best;
}

static std::set<std::string_view> WonChallenges(const GlobalAchievementBook& book) {
    std::set<std::string_view> won;
    for (const ChallengeMedalEntry& entry : book.challenges)
        if (!entry.id.empty() && entry.medal > 0) won.insert(entry.id);
    return won;
}

int MedalCount(const GlobalAchievementBook& book) {
    return static_cast<int>(WonChallenges(book).size());
}

int ChallengePoints(const GlobalAchievementBook& book) {
    constexpr int kPoints[] = {0, 25, 50, 100};
    int points = 0;
    for (const std::string_view id : WonChallenges(book))
        points += kPoints[BestMedal(book, id)];
    return points;
}

bool ChallengeUnlocked(const GlobalAchievementBook& book, const ChallengeDef& challenge) {
    return MedalCount(book) >= challenge.medalsToUnlock;
}

// ---- Another device ----

bool MergeBook(GlobalAchievementBook& book, const GlobalAchievementBook& other) {
    bool changed = false;
    for (const GlobalAchievementEntry& entry : other.entries) {
        changed |= Unlock(book, entry.id, entry.playerName, entry.unlockedUnixTime);
        const auto known = FindById(book.entries, entry.id);
        const auto isEarlier = [&](int64_t time) {
            return time > 0 && (known->unlockedUnixTime <= 0 || time < known->unlockedUnixTime);
        };
        if (known && isEarlier(entry.unlockedUnixTime)) *known = entry;
    }
    for (const CareerContribution& career : other.careers)
        changed |= Contribute(book, career);
    for (const ChallengeMedalEntry& medal : other.challenges)
        changed |= MergeChallenge(book, medal.id, medal.medal, medal.unixTime);
    return changed;
}

}  // namespace GlobalAchievements
