// What the clubs and papers that the hero follows post by themselves.
#include <unordered_set>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Press/ClubOccasions.h"
#include "Press/LeagueRuns.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"
#include "Season/LeagueService.h"

namespace NewsService {

namespace {

std::string RoundOf(const WorldContext& world, const LeagueState& division, int round) {
    return L::F("{0} · тур {1}", world.DivisionName(division.leagueId), round);
}

void ClubPost(const NewsWeek& week, const std::string& clubId, NewsList& posts) {
    const WorldContext& world = week.world;
    const LeagueState* division = world.DivisionOfClub(clubId);
    if (!division || !week.HasJustPlayed(*division)) return;
    const LeagueRuns league(*division);
    const ClubRuns& runs = league.Of(clubId);
    if (!runs.latest) return;
    NewsItem& item = posts.emplace_back();
    item.text = ResultLine(world, *runs.latest, clubId);
    item.match = MatchKey(*runs.latest);
    item.where = RoundOf(world, *division, runs.latest->round + 1);
    item.outcome = runs.latest->Of(clubId).Outcome();
    item.clubOccasion = OccasionOf(world, runs, clubId);
}

const LeagueState* TopFlight(const WorldContext& world, std::string_view countryId) {
    return FirstOf(world.world->divisions, [&](const LeagueState& division) {
        const CountryDef* country =
            division.clubIds.empty() ? nullptr : world.CountryOfClub(division.clubIds[0]);
        return country && country->id == countryId && SeasonService::Tier(division.leagueId) == 1;
    });
}

std::string LeaderLine(const WorldContext& world, const LeagueState& division) {
    const LeagueService::Table table = LeagueService::SortedTable(world, division);
    if (table.size() < 2) return {};
    const ClubStanding &first = table[0], &second = table[1];
    const std::string leader = world.ClubName(first.clubId);
    if (first.points > second.points)
        return L::F("{0} лидирует в чемпионате, отрыв — {1}.", leader,
                    Plural::Points(first.points - second.points));
    if (first.GoalDifference() > second.GoalDifference())
        return L::F("{0} лидирует в чемпионате по разнице мячей.", leader);
    return L::F("{0} и {1} делят первое место в чемпионате.", leader,
                world.ClubName(second.clubId));
}

void AddLeader(const WorldContext& world, const LeagueState& division, NewsList& posts) {
    std::string line = LeaderLine(world, division);
    if (line.empty()) return;
    NewsItem& item = posts.emplace_back();
    item.text = std::move(line);
    item.where = RoundOf(world, division, division.round);
}

void AddBiggestWin(const WorldContext& world, const LeagueState& division, NewsList& posts) {
    const Fixture* biggest = nullptr;
    int most = 1;
    for (const Fixture& match : division.fixtures) {
        const int margin = std::abs(match.homeGoals - match.awayGoals);
        if (match.round + 1 != division.round || !match.played || margin <= most) continue;
        biggest = &match;
        most = margin;
    }
    if (!biggest) return;
    NewsItem& item = posts.emplace_back();
    item.text =
        ResultLine(world, *biggest,
                   biggest->homeGoals > biggest->awayGoals ? biggest->homeId : biggest->awayId);
    item.match = MatchKey(*biggest);
    item.where = RoundOf(world, division, division.round);
}

}  // namespace

NewsList Subscribed(const Newsroom& room, const NewsList& already) {
    std::unordered_set<std::string> said;
    const auto isNew = [&said](const NewsItem& item) {
        return said.insert(item.text).second &&
               (item.match.empty() || said.insert(item.match).second);
    };
    for (const NewsItem& item : already)
        isNew(item);
    NewsList all;
    const NewsWeek week{room, room.world, room.data.career.clubId};
    for (const std::string& key : room.data.player.social.subscriptions) {
        NewsList posts;
        if (SocialAccounts::IsClub(key))
            ClubPost(week, std::string(SocialAccounts::ClubOf(key)), posts);
        else if (const LeagueState* division =
                     TopFlight(room.world, SocialAccounts::CountryOf(key));
                 division && AnyGames(*division)) {
            AddLeader(room.world, *division, posts);
            if (week.HasJustPlayed(*division)) AddBiggestWin(room.world, *division, posts);
        }
        for (NewsItem& post : posts) {
            if (!isNew(post)) continue;
            post.author = key;
            post.followed = true;
            all.push_back(std::move(post));
        }
    }
    return all;
}

}  // namespace NewsService
