#include "HonoursWatch.h"

#include <fmt/format.h>

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Data/BalanceConfig.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Honours/ChallengeService.h"
#include "Honours/LateChapterService.h"

// ---- Seasons ----

static int LevelOf(int ovr) {
    constexpr int kLevels[] = {84, 79, 70, 60, 0};
    return *std::find_if(std::begin(kLevels), std::end(kLevels),
                         [ovr](int level) { return ovr >= level; });
}

void HonoursWatch::AddSeason(const Career& career, const SeasonRecord& season) {
    const WorldDef& world = career.content.world;
    const CountryDef* country = world.FindCountry(season.countryId);
    Seasons& all = byLevel[LevelOf(season.ovr)][career.hero.positionId];
    ++all.count;
    all.best += season.leaguePlayerOfSeason;
    all.scorer += season.goldenBoot;
    all.assists += season.assistCrown;
    all.defender += season.defenderOfSeason;
    const int year = SeasonService::Year(season.season);
    for (const MonthlyAwardRecord& month : career.state.monthlyAwards.history) {
        const int from = year * 100 + 7;
        all.months += month.winner.isPlayer && month.month >= from && month.month < from + 100;
    }
    const bool strong = country &&
                        country->prestige >= career.content.balance.ballonDorMinPrestige &&
                        season.leagueId.find("_top") != std::string::npos;
    if (!strong) return;
    ++all.strong;
    all.team += season.teamOfSeason;
    all.podium += season.worldPlace >= 1 && season.worldPlace <= 3;
    all.ball += season.ballonDor;
}

void HonoursWatch::AddCareer(const Career& career, std::string_view way) {
    ++careers;
    for (const SeasonRecord& season : career.state.history)
        AddSeason(career, season);
    ++verdicts[std::string(way)][GameFlow::VerdictOf(career).title];
    for (const std::string& id : career.hero.unlockedAchievementIds)
        ++won[id];
    for (const LateChapterRecord& chapter : career.state.lateChapters) {
        lastGoals[chapter.goal].first += chapter.done;
        ++lastGoals[chapter.goal].second;
    }
    const int seasons = static_cast<int>(career.state.history.size());
    auto& [count, sum] = achievements[seasons];
    ++count;
    sum += static_cast<double>(career.hero.unlockedAchievementIds.size());
}

void HonoursWatch::Print() const {
    fmt::print(
        "\nhonours\nOVR position      seasons | months  best scorer assists defender | strong  "
        "team "
        "top 3  ball\n");
    for (const auto& [level, positions] : byLevel)
        for (const auto& [position, s] : positions) {
            const double share = 100 / s.count, world = 100 / std::max(1.0, s.strong);
            fmt::print(
                "{:>2}+ {:<13} {:>7.0f} | {:>6.2f} {:>4.0f}% {:>5.0f}% {:>6.0f}% {:>7.0f}% | "
                "{:>6.0f} "
                "{:>4.0f}% {:>4.0f}% {:>4.0f}%\n",
                level, position, s.count, s.months / s.count, s.best * share, s.scorer * share,
                s.assists * share, s.defender * share, s.strong, s.team * world, s.podium * world,
                s.ball * world);
        }
    for (const auto& [way, ranks] : verdicts) {
        fmt::print("{}:", way);
        for (const auto& [rank, count] : ranks)
            fmt::print(" {} {}", count, rank);
        fmt::print("\n");
    }
    for (const auto& [seasons, sum] : achievements)
        fmt::print("{} careers of {} seasons have {:.0f} achievements\n", sum.first, seasons,
                   sum.second / sum.first);
    for (const auto& [goal, chapters] : lastGoals)
        fmt::print("last goal «{}»: {} of {}\n", LateChapterService::Title(goal), chapters.first,
                   chapters.second);
    std::string shares;
    for (const auto& [id, count] : won)
        shares += fmt::format(" {} {:.0f}%", id, 100.0 * count / careers);
    fmt::print("won by:{}\n", shares);
}

// ---- Challenges ----

void MeasureChallenges(const Content& content, int times) {
    fmt::print("\nchallenge       won gold silver bronze | at age\n");
    for (const ChallengeDef& challenge : ChallengeCatalog::All()) {
        std::vector<const CountryDef*> countries;
        for (const CountryDef& country : content.world.countries)
            if (ChallengeStart::CountryAllowed(challenge, country, content.world))
                countries.push_back(&country);
        std::array<int, 4> medals{};
        double age = 0;
        for (int attempt = 0; attempt < times && !countries.empty(); ++attempt) {
            const auto number = static_cast<size_t>(attempt);
            CareerPlayer::Start start{1000 + attempt};
            start.countryId = countries[number * 7 % countries.size()]->id;
            start.positionId = content.positions[number % content.positions.size()].id;
            start.challengeId = challenge.id;
            CareerPlayer player(content, WaysToPlay().front(), start);
            const Career& career = player.Open();
            while (ChallengeService::Active(career.state) && !career.hero.retired)
                player.LiveSeasons(1);
            const int medal = career.state.challengeMedal;
            ++medals[static_cast<size_t>(medal)];
            if (medal > 0) age += career.state.challengeDoneAge;
        }
        const int won = times - medals[0];
        fmt::print("{:<14} {:>3.0f}% {:>4} {:>6} {:>6} | {:.0f}\n", challenge.id,
                   100.0 * won / std::max(1, times), medals[3], medals[2], medals[1],
                   age / std::max(1, won));
    }
}
