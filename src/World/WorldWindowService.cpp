#include "World/WorldWindowService.h"

#include <algorithm>
#include <numeric>
#include <unordered_map>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/WorldContext.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "World/PlayerPast.h"
#include "World/ScorerService.h"
#include "World/WindowDeals.h"
#include "World/WorldRivalService.h"
#include "World/WorldTransfersService.h"

namespace WorldWindowService {

using CalendarService::WinterWindow;

// ---- Planning ----

std::vector<ScorerState> Snapshot(const WorldState& world) {
    return {world.scorers.begin(), world.scorers.end()};
}

namespace {

using Places = std::vector<size_t>;

// The places that have changed hands, in groups: who comes to one of them has left another.
class Changes {
public:
    Changes(const WorldState& world, const std::vector<ScorerState>& before)
        : leaders(before.size()) {
        std::iota(leaders.begin(), leaders.end(), 0);
        for (size_t place = 0; place < before.size(); ++place) {
            if (before[place].id == world.scorers[place].id) continue;
            places.push_back(place);
            arrived.insert(world.scorers[place].id);
        }
        for (size_t place = 0; place < before.size(); ++place)
            if (before[place].id > 0 && arrived.contains(before[place].id))
                placeOf[before[place].id] = place;
        for (const size_t place : places) {
            const auto from = placeOf.find(world.scorers[place].id);
            if (from != placeOf.end()) leaders[Leader(place)] = Leader(from->second);
        }
    }

    bool IsNewcomer(int playerId) const { return !placeOf.contains(playerId); }
    bool Leaves(int playerId) const { return !arrived.contains(playerId); }

    std::vector<Places> Groups() {
        std::vector<Places> groups;
        std::unordered_map<size_t, size_t> groupOf;
        for (const size_t place : places) {
            const auto [group, isNew] = groupOf.try_emplace(Leader(place), groups.size());
            if (isNew) groups.emplace_back();
            groups[group->second].push_back(place);
        }
        return groups;
    }

private:
    size_t Leader(size_t place) {
        while (leaders[place] != place)
            place = leaders[place] = leaders[leaders[place]];
        return place;
    }

    Places places, leaders;
    std::unordered_map<int, size_t> placeOf;  // before, of those who have moved
    std::unordered_set<int> arrived;
};

}  // namespace

static WindowSlot SlotOf(const ScorerState& before, const ScorerState& after, bool newcomer) {
    WindowSlot slot;
    slot.clubId = after.clubId;
    slot.share = after.share;
    slot.beforeId = before.id;
    slot.afterId = after.id;
    slot.newcomer = newcomer;
    if (newcomer) {
        slot.arrival = after;
        return slot;
    }
    slot.trail = after.trail;
    slot.moves = after.moves;
    slot.bestFee = after.bestFee;
    slot.bestAt = after.bestAt;
    return slot;
}

void Capture(WorldState& world, const std::vector<ScorerState>& before, const Moves& moves) {
    TransferWindowState fresh;
    fresh.kind = moves.kind;
    fresh.season = moves.season;
    if (moves.kind == WinterWindow) fresh.summerLog = std::move(world.window.summerLog);

    std::unordered_map<int, const TransferRecord*> moveOf;
    for (const TransferRecord& move : moves.log)
        moveOf[move.playerId] = &move;
    Changes changes(world, before);
    for (const Places& group : changes.Groups()) {
        WindowDeal& deal = fresh.deals.emplace_back();
        for (const size_t place : group) {
            const ScorerState &gone = before[place], &come = world.scorers[place];
            deal.slots.push_back(SlotOf(gone, come, changes.IsNewcomer(come.id)));
            if (const auto move = moveOf.find(come.id); move != moveOf.end())
                deal.records.push_back(*move->second);
            if (!changes.Leaves(gone.id)) continue;
            deal.retiring = true;
            if (WorldPlayersService::IsNotable(gone) || moves.rememberedClubs.contains(gone.clubId))
                deal.retired = RetiredStar{gone, moves.season};
        }
        for (const size_t place : group)
            WorldTransfersService::CopyPerson(before[place], world.scorers[place]);
    }
    world.window = std::move(fresh);
}

namespace {

constexpr size_t NotableCount = 30;
constexpr double DeadlineShare = 0.22;  // of the transfers that wait for the last Saturday

// Spreads the deals of a window over its Saturdays, and dates each.
class WindowPlan {
public:
    WindowPlan(TransferWindowState& window, const std::vector<Date>& saturdays, Random& random)
        : window(window), random(random), saturdays(saturdays), counts(saturdays.size()) {}

    void Make() {
        window.openDay = DayOf(0);
        window.closeDay = DayOf(Last());
        std::vector<WindowDeal*> transfers, retirements;
        for (WindowDeal& deal : window.deals)
            if (!deal.done) (IsTransfer(deal) ? transfers : retirements).push_back(&deal);
        std::stable_sort(
            transfers.begin(), transfers.end(),
            [](const WindowDeal* a, const WindowDeal* b) { return Fee(*a) > Fee(*b); });
        const size_t notable = std::min(transfers.size(), NotableCount);
        for (size_t i = 0; i < transfers.size(); ++i)
            transfers[i]->notable = i < notable;
        SpreadNotable(
            {transfers.begin(), transfers.begin() + static_cast<std::ptrdiff_t>(notable)});
        SpreadOthers({transfers.begin() + static_cast<std::ptrdiff_t>(notable), transfers.end()},
                     transfers.size());
        constexpr size_t kRetiringWeeks = 4;
        for (size_t i = 0; i < retirements.size(); ++i)
            retirements[i]->day = DayOf(i % std::min(kRetiringWeeks, saturdays.size()));
        DateFinished();
        const int firstDay = FirstDay();
        for (WindowDeal& deal : window.deals)
            if (!deal.done) deal.shownDay = ShownDay(deal.day, firstDay);
    }

private:
    size_t Last() const { return saturdays.size() - 1; }
    int DayOf(size_t saturday) const { return GameCalendar::ToDay(saturdays[saturday]); }

    void Place(WindowDeal& deal, size_t saturday) {
        deal.day = DayOf(saturday);
        ++counts[saturday];
    }

    // One on each Saturday, the greatest on the last evening; the rest in the second half.
    void SpreadNotable(const std::vector<WindowDeal*>& deals) {
        const size_t half = saturdays.size() / 2;
        for (size_t i = 0; i < deals.size(); ++i)
            Place(*deals[i],
                  i < Last() ? Last() - i : (i - Last()) % (saturdays.size() - half) + half);
    }

    // Each Saturday sees more than the one before it.
    std::vector<double> Targets(size_t transfers) const {
        std::vector<double> weights(saturdays.size(), 1);
        if (Last() > 0) {
            weights[0] = 0.5;
            for (size_t i = 1; i < Last(); ++i)
                weights[i] = static_cast<double>(i) / static_cast<double>(Last()) + 1;
            const double others = std::accumulate(weights.begin(), weights.end() - 1, 0.0);
            weights[Last()] = DeadlineShare / (1 - DeadlineShare) * others;
        }
        const double sum = std::accumulate(weights.begin(), weights.end(), 0.0);
        for (double& weight : weights)
            weight *= static_cast<double>(transfers) / sum;
        return weights;
    }

    void SpreadOthers(std::vector<WindowDeal*> deals, size_t transfers) {
        const std::vector<double> targets = Targets(transfers);
        random.Shuffle(deals);
        for (WindowDeal* deal : deals) {
            size_t best = 0;
            double most = 0;
            for (size_t i = 0; i < saturdays.size(); ++i) {
                const double missing = targets[i] - counts[i] + random.NextDouble() * 0.01;
                if (i > 0 && missing <= most) continue;
                best = i;
                most = missing;
            }
            Place(*deal, best);
        }
    }

    // What had to happen before the window opened counts from its first day.
    void DateFinished() {
        for (WindowDeal& deal : window.deals) {
            if (!deal.done || deal.day != 0) continue;
            deal.day = deal.shownDay = window.openDay;
            for (TransferRecord& move : deal.records)
                move.day = window.openDay;
        }
        for (TransferRecord& move : LogOf(window))
            move.day = window.openDay;
    }

    int FirstDay() const {
        for (int back = 0; back < 7; ++back) {
            const Date day = AddDays(saturdays.front(), -back);
            const int year = YearOf(day);
            if (day == CalendarService::SummerStart(year) ||
                day == CalendarService::WinterStart(year))
                return GameCalendar::ToDay(day);
        }
        return window.openDay - 6;
    }

    // A day of the deal's week. Half of the last week's deals are done on the closing day.
    int ShownDay(int saturday, int firstDay) {
        const int closing = GameCalendar::ToDay(CalendarService::WindowLastDayIn(saturdays.back()));
        const bool lastWeek = saturday == window.closeDay;
        if (lastWeek && random.NextDouble() < 0.5) return closing;
        const int last = lastWeek ? closing : saturday;
        const int first = std::min(std::max(saturday - 6, firstDay), last);
        return first + random.Next(last - first + 1);
    }

    TransferWindowState& window;
    Random& random;
    const std::vector<Date>& saturdays;
    std::vector<int> counts;  // of transfers
};

}  // namespace

void Schedule(WorldState& world, const std::vector<Date>& saturdays, Random& random) {
    if (!saturdays.empty()) WindowPlan(world.window, saturdays, random).Make();
}

// ---- Coming true ----

static bool CallOff(WindowDeal& deal, WindowOffReason reason) {
    deal.off = true;
    deal.offReason = reason;
    return false;
}

bool Execute(const WorldContext& ctx, WindowDeal& deal, const CareerState* career,
             const std::string& heroLastName) {
    if (!IsPending(deal)) return false;
    WorldState& world = *ctx.world;
    std::vector<ScorerState*> seats;
    std::unordered_map<int, ScorerState> people;
    for (const WindowSlot& slot : deal.slots) {
        ScorerState* seat = ScorerService::PlayerAt(world, slot.clubId, slot.share);
        if (!seat || seat->id != slot.beforeId) return CallOff(deal, WindowOffReason::Squad);
        seats.push_back(seat);
        people[seat->id] = *seat;
    }
    const std::string heroClubId = career ? career->clubId : "";
    for (const WindowSlot& slot : deal.slots) {
        const auto person = people.find(slot.afterId);
        if (!slot.newcomer && person != people.end() &&
            !WorldTransfersService::CanJoin(person->second, slot.clubId, heroClubId, heroLastName))
            return CallOff(deal, WindowOffReason::Refused);
    }
    // Before the window has its days, the goals are still those of the season that has ended.
    const auto changesLeague = [&](const std::string& from, const std::string& to) {
        return world.window.openDay > 0 && ctx.DivisionOfClub(from) != ctx.DivisionOfClub(to);
    };
    for (size_t i = 0; i < seats.size(); ++i) {
        const WindowSlot& slot = deal.slots[i];
        if (slot.newcomer && slot.arrival) {
            WorldTransfersService::CopyPerson(*slot.arrival, *seats[i]);
        } else if (const auto person = people.find(slot.afterId); person != people.end()) {
            WorldTransfersService::CopyPerson(person->second, *seats[i]);
            if (changesLeague(person->second.clubId, slot.clubId)) seats[i]->LeaveLeague();
            seats[i]->trail = slot.trail;
            seats[i]->moves = slot.moves;
            seats[i]->bestFee = slot.bestFee;
            seats[i]->bestAt = slot.bestAt;
        }
    }
    deal.done = true;
    for (TransferRecord& move : deal.records) {
        move.day = deal.shownDay != 0 ? deal.shownDay : GameCalendar::TodayOf(career);
        deal.recordFee |= WorldTransfersService::Book(world, move);
    }
    if (deal.retiring && deal.retired && WorldPlayersService::IsNotable(deal.retired->player))
        WorldPlayersService::Archive(world, *deal.retired);
    return true;
}

int Advance(const WorldContext& ctx, const CareerState* career, const std::string& heroLastName,
            int today) {
    TransferWindowState& window = ctx.world->window;
    std::vector<WindowDeal*> due;
    for (WindowDeal& deal : window.deals)
        if (IsPending(deal) && deal.day <= today) due.push_back(&deal);
    std::stable_sort(due.begin(), due.end(), [](const WindowDeal* a, const WindowDeal* b) {
        return std::pair(a->day, a->shownDay) < std::pair(b->day, b->shownDay);
    });
    const std::unordered_set<int> kept = WorldRivalService::Pinned(*ctx.world, career);
    int done = 0;
    for (WindowDeal* deal : due) {
        const bool keeps = FirstOf(deal->slots, [&](const WindowSlot& slot) {
            return kept.contains(slot.beforeId) || kept.contains(slot.afterId);
        });
        if (keeps)
            CallOff(*deal, WindowOffReason::Kept);
        else
            done += Execute(ctx, *deal, career, heroLastName);
    }
    Prune(window, today);
    return done;
}

void Prune(TransferWindowState& window, int today) {
    window.deals.RemoveIf(
        [&](const WindowDeal& deal) { return !IsPending(deal) && deal.day < today; });
    std::erase_if(window.rumours, [&](const WindowRumour& rumour) {
        return std::max(rumour.day, rumour.offDay) < today;
    });
}

}  // namespace WorldWindowService
