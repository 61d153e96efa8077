// A transfer window from its plan to its last evening: what the list says is what the squads show.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Context/GameCalendar.h"
#include "Flow/SmallWorld.h"
#include "Platform/Lists.h"
#include "Players/PlayedWorld.h"
#include "Records/Career.h"
#include "Season/CalendarService.h"
#include "World/ScorerService.h"
#include "World/TransferPress.h"
#include "World/WindowDeals.h"
#include "World/WindowTransfersService.h"
#include "World/WorldWindowService.h"

namespace {

constexpr int kSeason = 3;

struct SummerWindow {
    WorldDef definition = SmallWorld();
    BalanceConfig config;
    NameBankDef bank = SmallBank();
    PlayedWorld played{definition, config, bank, 5};
    WorldState& world = played.state;
    TransferWindowState& window = world.window;
    std::vector<Date> saturdays =
        CalendarService::NextWindowSaturdays(GameCalendar::LastRound(kSeason - 1)).saturdays;

    SummerWindow() {
        played.season = kSeason - 1;
        played.Turn();
    }
    WorldContext Ctx() { return played.Run(1).ctx; }
    void Advance(Date saturday, const CareerState* career = nullptr, const std::string& name = "") {
        WorldWindowService::Advance(Ctx(), career, name, GameCalendar::ToDay(saturday));
    }
    std::map<int, std::string> Clubs() {
        std::map<int, std::string> clubs;
        for (const ScorerState& player : world.scorers)
            clubs[player.id] = player.clubId;
        return clubs;
    }
};

}  // namespace

TEST(TransferWindow, ComesTrueWeekByWeekAsItsListSays) {
    SummerWindow summer;
    ASSERT_GT(summer.window.deals.size(), 40u);
    const auto before = summer.Clubs();
    const std::set<int> ids = [&] {
        std::set<int> all;
        for (const auto& [id, club] : before)
            all.insert(id);
        return all;
    }();
    EXPECT_EQ(ids.size(), summer.world.scorers.size()) << "nobody is in two places";
    int evenings = 0;
    size_t listed = 0, lastWeek = 0;
    for (const Date saturday : summer.saturdays) {
        summer.Advance(saturday);
        const auto clubs = summer.Clubs();
        EXPECT_EQ(clubs.size(), summer.world.scorers.size());
        const auto& log = summer.window.summerLog;
        const int day = GameCalendar::ToDay(saturday);
        for (size_t i = listed; i < log.size(); ++i) {
            EXPECT_EQ(before.at(log[i].playerId), log[i].fromClubId) << log[i].name;
            EXPECT_GT(log[i].day, day - 7);
            EXPECT_LE(log[i].day, day);
            EXPECT_TRUE(CalendarService::TransferWindowOpen(GameCalendar::FromDay(log[i].day)));
        }
        for (const TransferRecord& move : log)
            EXPECT_EQ(clubs.at(move.playerId), move.toClubId) << move.name;
        lastWeek = log.size() - listed;
        evenings += log.size() > listed;
        listed = log.size();
    }
    EXPECT_EQ(evenings, static_cast<int>(summer.saturdays.size()));
    EXPECT_NEAR(static_cast<double>(lastWeek) / static_cast<double>(listed), 0.22, 0.04);
    EXPECT_FALSE(WorldWindowService::AnyPending(summer.world));

    const auto rows = WindowTransfersService::Rows(summer.Ctx(), nullptr, false,
                                                   WindowTransfersService::Scope::World,
                                                   WindowTransfersService::Sort::Fee);
    ASSERT_EQ(rows.size(), listed);
    EXPECT_GE(rows.front().fee, rows.back().fee);
    EXPECT_EQ(rows.front().day > GameCalendar::ToDay(summer.saturdays.back()) - 7, true)
        << "the dearest move is one of the last evening";
    CareerState career;
    career.calendarDay = rows.front().day - 1;
    EXPECT_LT(WindowTransfersService::Rows(summer.Ctx(), &career, false,
                                           WindowTransfersService::Scope::World,
                                           WindowTransfersService::Sort::Fee)
                  .size(),
              listed)
        << "nobody reads of tomorrow";
    EXPECT_TRUE(WindowTransfersService::Rows(summer.Ctx(), nullptr, false,
                                             WindowTransfersService::Scope::League,
                                             WindowTransfersService::Sort::Date)
                    .empty());
}

TEST(TransferWindow, CallsOffWhatCanNoLongerHappen) {
    SummerWindow summer;
    const WindowDeal plan = *FirstOf(summer.window.deals, [](const WindowDeal& deal) {
        return WorldWindowService::IsTransfer(deal);
    });
    const TransferRecord& move = plan.records.front();
    const WindowSlot& slot =
        *FirstOf(plan.slots, [&](const WindowSlot& one) { return one.afterId == move.playerId; });
    struct Case {
        const char* what;
        WindowOffReason reason;
        bool rival;
        std::string lastName;
    };
    const Case cases[] = {
        {"the hero's rival stays", WindowOffReason::Kept, true, ""},
        {"nobody of his name comes", WindowOffReason::Refused, false,
         move.name.substr(move.name.rfind(' ') + 1)},
        {"the player is gone", WindowOffReason::Squad, false, ""},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.what);
        CareerState career;
        career.clubId = slot.clubId;
        if (of.rival) career.rival.playerId = slot.beforeId;
        ScorerState& player = *ScorerService::PlayerAt(summer.world, slot.clubId, slot.share);
        const int id = player.id;
        if (of.reason == WindowOffReason::Squad) player.id = -1;
        const size_t listed = summer.window.summerLog.size();
        summer.window.deals = {plan};
        summer.Advance(GameCalendar::FromDay(plan.day), &career, of.lastName);
        ASSERT_EQ(summer.window.deals.size(), 1u) << "it is told for a week";
        EXPECT_TRUE(summer.window.deals[0].off);
        EXPECT_EQ(summer.window.deals[0].offReason, of.reason);
        EXPECT_EQ(summer.window.summerLog.size(), listed);
        player.id = id;
    }
    summer.Advance(GameCalendar::FromDay(plan.day + 7));
    EXPECT_TRUE(summer.window.deals.empty());
}

TEST(TransferWindow, IsRumouredBeforeItHappens) {
    SummerWindow summer;
    int journalist = 0;
    for (const WindowDeal& deal : summer.window.deals) {
        EXPECT_EQ(deal.rumourDay != 0, deal.source != 0);
        EXPECT_EQ(deal.source == TransferPress::Bramvik, deal.notable);
        if (deal.source == 0) continue;
        ++journalist;
        EXPECT_LE(deal.rumourDay, deal.day - 7);
        EXPECT_GE(deal.rumourDay, deal.day - 14);
    }
    EXPECT_EQ(journalist, 30);
    const auto pending = WorldWindowService::PendingIds(summer.world);
    EXPECT_EQ(summer.window.rumours.size(), 3u);  // a tenth of what he writes is invented
    for (const WindowRumour& rumour : summer.window.rumours) {
        EXPECT_FALSE(pending.contains(rumour.playerId));
        EXPECT_NE(rumour.fromClubId, rumour.toClubId);
        EXPECT_GT(rumour.offDay, rumour.day - 1);
        EXPECT_LE(rumour.offDay, summer.window.closeDay);
    }
    EXPECT_EQ(TransferPress::OutletOf("ita"), "Il Pallone Quotidiano");
    EXPECT_EQ(TransferPress::OutletOf("aut"), "World Football Wire");
    EXPECT_EQ(TransferPress::AllOutlets().size(), TransferPress::OutletCountries().size() + 1);
}
