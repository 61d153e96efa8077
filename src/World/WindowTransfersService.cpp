#include "World/WindowTransfersService.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/SquadLayout.h"

namespace WindowTransfersService {

namespace {

// Whether a move belongs to what the hero follows.
class Filter {
public:
    Filter(const WorldContext& ctx, const std::string& heroClubId, Scope scope)
        : ctx(ctx),
          scope(scope),
          league(ctx.DivisionOfClub(heroClubId)),
          country(ctx.CountryOfClub(heroClubId)) {}

    bool Shows(const TransferRecord& move) const {
        return scope == Scope::World || Follows(move.fromClubId) || Follows(move.toClubId);
    }

private:
    bool Follows(const std::string& clubId) const {
        if (scope == Scope::League) return league && Contains(league->clubIds, clubId);
        return country && ctx.CountryOfClub(clubId) == country;
    }

    const WorldContext& ctx;
    const Scope scope;
    const LeagueState* league;
    const CountryDef* country;
};

}  // namespace

std::vector<Row> Rows(const WorldContext& ctx, const CareerState* career, bool winter, Scope scope,
                      Sort sort) {
    const TransferWindowState& window = ctx.world->window;
    std::unordered_map<int, int> shares;
    for (const ScorerState& player : ctx.world->scorers)
        if (player.id > 0) shares.emplace(player.id, player.share);

    const Filter filter(ctx, career ? career->clubId : "", scope);
    // Who comes for the hero's rival is known before the window opens.
    const int today =
        career ? GameCalendar::CalendarDayOf(*career) : std::numeric_limits<int>::max();
    std::vector<Row> rows;
    for (const TransferRecord& move : winter ? window.winterLog : window.summerLog) {
        if (!filter.Shows(move) || move.day > today) continue;
        const auto share = shares.find(move.playerId);
        rows.push_back({move.playerId, move.name,
                        share == shares.end() ? std::string()
                                              : std::string(SquadLayout::ShortOf(share->second)),
                        move.fromClubId, move.toClubId, move.fee, move.day});
    }
    std::stable_sort(rows.begin(), rows.end(), [&](const Row& a, const Row& b) {
        const auto byFee = [](const Row& row) {
            return std::pair<int64_t, int64_t>(row.fee, row.day);
        };
        const auto byDate = [](const Row& row) {
            return std::pair<int64_t, int64_t>(row.day, row.fee);
        };
        return sort == Sort::Fee ? byFee(a) > byFee(b) : byDate(a) > byDate(b);
    });
    return rows;
}

}  // namespace WindowTransfersService
