// Clubs that want the hero, from the first word to an offer, whatever he does meanwhile: nobody
// waits for an answer that can't come, and what he was allowed comes true.
#include <gtest/gtest.h>

#include <set>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Deals/InterestService.h"
#include "Deals/Suitors.h"
#include "Deals/TransferService.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/CoachCall.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Deals/Window.h"
#include "Flow/Due.h"
#include "Flow/SampleDays.h"
#include "Flow/SeasonEnd/Close.h"
#include "Flow/SeasonEnd/Report.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Season/CalendarService.h"

namespace {

// Another club of such a strength.
std::string ClubOf(const Career& career, float least, float most, size_t number = 0) {
    for (const LeagueState& division : career.data.world.divisions)
        for (const std::string& id : division.clubIds)
            if (const float strength = career.World().Strength(id);
                id != career.state.clubId && strength > least && strength < most && number-- == 0)
                return id;
    return {};
}

class ClubsThatWantHim : public SampleDayTest {
protected:
    ClubsThatWantHim() {
        hero.attributes.fill(62);
        hero.ageYears = 25;
        hero.money = 1'000'000;
        state.contractSeasonsLeft = 2;
    }
    std::string ClubOf(float least, float most, size_t number = 0) {
        return ::ClubOf(career, least, most, number);
    }
    void GoTo(int month) {
        while (MonthOf(GameFlow::TodaySaturday(career)) != month)
            ++state.week;
        state.calendarDay = 0;
    }
    // A club that his agent has won over, and its offer.
    void LayOffer(const std::string& clubId) {
        state.interest.push_back({.clubId = clubId, .level = 80, .responded = true});
        state.offers.Add(TransferService::BuildClubOffer(GameFlow::MarketOf(career), clubId));
    }
};

}  // namespace

TEST_F(ClubsThatWantHim, HisMoveStandsAmongTheOthers) {
    const std::string own = state.clubId;
    ContractOffer offer =
        TransferService::BuildClubOffer(GameFlow::MarketOf(career), ClubOf(60, 64));
    offer.transferFee = 5'000'000;
    GameFlow::SignContract(career, offer);
    const TransferWindowState& window = data->world.window;
    const auto& moves =
        window.kind == CalendarService::WinterWindow ? window.winterLog : window.summerLog;
    ASSERT_FALSE(moves.empty());
    EXPECT_EQ(moves.back().name, hero.FullName());
    EXPECT_EQ(moves.back().fromClubId, own);
}

TEST_F(ClubsThatWantHim, ATalkThatIsOverTakesNoneOfTheAgentsPlaces) {
    const std::string club = ClubOf(60, 64), other = ClubOf(60, 64, 1);
    struct Way {
        const char* what;
        std::function<void()> end;
    };
    for (const Way& way : {
             Way{"he stays", [&] { GameFlow::DeclineOffers(career); }},
             {"the club has had enough", [&] { GameFlow::LoseOffer(career, 0); }},
             {"he signs with his own club",
              [&] {
                  state.offers.pendingRaise = true;
                  GameFlow::AcceptOffer(career, GameFlow::OpenRenewalTalk(career));
              }},
             {"he agrees with another one for the summer",
              [&] {
                  LayOffer(other);
                  state.offers.pending[1].isPreContract = true;
                  GameFlow::AcceptOffer(career, 1);
              }},
         }) {
        SCOPED_TRACE(way.what);
        state.interest.clear();
        LayOffer(club);
        way.end();
        EXPECT_TRUE(state.offers.pending.empty());
        EXPECT_EQ(InterestService::RespondedCount(state), 0);
        EXPECT_TRUE(InterestService::HasTurnedDown(state, club)) << "it would be back next week";
    }
    EXPECT_TRUE(state.preContract.byAgent) << "his agent has still earned his share";
}

TEST_F(ClubsThatWantHim, WhomHeRefusedInAugustMayComeAgainInWinter) {
    const std::string club = ClubOf(60, 64), other = ClubOf(60, 64, 1), third = ClubOf(60, 64, 2);
    state.lastWindowSeason = state.season;
    state.lastWindowKind = CalendarService::SummerWindow;
    LayOffer(club);
    GameFlow::DeclineOffers(career);
    state.interest.push_back({.clubId = other});
    GameFlow::DeclineInterest(career, other);
    GoTo(12);
    EXPECT_TRUE(InterestService::HasTurnedDown(state, club));
    while (!CalendarService::TransferWindowOpen(GameFlow::TodaySaturday(career)))
        ++state.week;
    GameFlow::RollTransferWindow(career);
    LayOffer(third);
    GameFlow::DeclineOffers(career);
    EXPECT_TRUE(InterestService::HasTurnedDown(state, third));
    EXPECT_FALSE(InterestService::HasTurnedDown(state, club));
    EXPECT_TRUE(InterestService::HasTurnedDown(state, other)) << "he wants nothing of it";
}

TEST_F(ClubsThatWantHim, HeHearsWhoWasBoughtForHisPlaceThoughOffersCame) {
    state.demand.rivalOwed = true;
    while (!CalendarService::WinterWindowOpen(GameFlow::TodaySaturday(career)))
        ++state.week;
    state.lastReport = GameFlow::RollTransferWindow(career);
    ASSERT_TRUE(state.rival.Exists());
    EXPECT_FALSE(state.demand.rivalOwed) << "one for a bad season";
    state.lastReport.push_back({.kind = LineKind::Week, .tone = LineTone::Bad, .forcedSale = true});
    LayOffer(ClubOf(60, 64));
    GameFlow::DeclineOffers(career);
    EXPECT_TRUE(state.lastReport.front().forcedSale) << "the week opens with it";
    EXPECT_TRUE(FirstOf(state.lastReport, [&](const ReportLine& line) {
        return line.text.find(state.rival.name) != line.text.npos;
    }));
}

TEST_F(ClubsThatWantHim, NothingMoreComesOfARivalWhoIsGone) {
    while (!CalendarService::WinterWindowOpen(GameFlow::TodaySaturday(career)))
        ++state.week;
    for (const bool isReplaced : {false, true}) {
        state.eventFollowUps = {{"rival_new", 1}};
        state.rival.name = "Some Body";
        state.rival.benchedInRow = 99;
        state.demand.rivalOwed = isReplaced;
        state.lastWindowSeason = 0;
        GameFlow::RollTransferWindow(career);
        EXPECT_TRUE(state.eventFollowUps.empty());
    }
}

TEST_F(ClubsThatWantHim, WhoIsBoughtForHisPlaceInTheHolidaysIsMetInTheCamp) {
    state.demand.rivalOwed = true;
    state.offseasonWeeksLeft = 12;
    while (!CalendarService::SummerWindowOpen(GameFlow::TodaySaturday(career)))
        --state.offseasonWeeksLeft;
    ASSERT_TRUE(GameFlow::IsVacation(career));
    GameFlow::RollTransferWindow(career);
    EXPECT_EQ(state.pendingEventId, "");
    state.offers = {};
    state.offseasonWeeksLeft = GameCalendar::PreseasonWeeks;
    GameFlow::RollEvent(career);
    EXPECT_TRUE(state.pendingEventId.starts_with("rival_new"));
}

TEST_F(ClubsThatWantHim, TheWeekNoLongerTellsOfWhomHeTurnedDown) {
    const std::string club = ClubOf(60, 64), other = ClubOf(60, 64, 1);
    for (const std::string& follower : {club, other}) {
        state.interest.push_back({.clubId = follower});
        state.lastReport.push_back(OfInterest("О тебе спрашивали", follower));
    }
    GameFlow::DeclineInterest(career, club);
    EXPECT_EQ(std::count_if(state.lastReport.begin(), state.lastReport.end(),
                            [](const ReportLine& line) { return line.ofInterest; }),
              1);
    EXPECT_EQ(state.lastReport[0].clubId, other);
}

TEST_F(ClubsThatWantHim, AnAnswerLeavesToReadHowHisCountryPlayed) {
    state.lastReport = {{.kind = LineKind::National, .text = "Без тебя сборная победила."},
                        {.kind = LineKind::Week, .text = "Неделя отпуска."}};
    LayOffer(ClubOf(60, 64));
    GameFlow::DeclineOffers(career);
    ASSERT_EQ(state.lastReport.size(), 2u);
    EXPECT_EQ(state.lastReport[1].kind, LineKind::National);
}

TEST_F(ClubsThatWantHim, WhomHeRefusedMayComeAgainOnceHisClubLetsHimGo) {
    state.lastWindowSeason = state.season;
    state.lastWindowKind = CalendarService::WinterWindow;
    const std::string club = ClubOf(60, 64);
    LayOffer(club);
    GameFlow::DeclineOffers(career);
    ASSERT_TRUE(InterestService::HasTurnedDown(state, club));
    state.promise.breachPending = true;  // it broke its word, and he leaves for it
    GameFlow::ResolvePromiseBreach(career, true);
    EXPECT_TRUE(state.transferListed);
    EXPECT_FALSE(InterestService::HasTurnedDown(state, club));
}

TEST_F(ClubsThatWantHim, AClubThatCannotPayForHimGivesUp) {
    hero.attributes.fill(90);
    GoTo(1);
    const std::string poor = ClubOf(40, 45);
    state.interest.push_back(
        {.clubId = poor, .level = 80, .responded = true, .agreedSeason = state.season});
    const ReportLines told = GameFlow::ResolveAgentTalks(career);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_NE(told[0].text.find("не потянул"), std::string::npos);
    EXPECT_TRUE(told[0].ofInterest);
    EXPECT_TRUE(state.offers.pending.empty());
    EXPECT_TRUE(state.interest.empty());
}

TEST_F(ClubsThatWantHim, NotEvenAFormerCoachCallsHimAbroadForLess) {
    state.people = {{.name = "Vic Moor", .role = PersonRole::Coach, .trustAtParting = 90}};
    hero.reputation = 100;
    for (const bool less : {false, true}) {
        state.wagePerWeek = less ? 10'000'000 : 1;
        career.random = Random(2);
        std::vector<ContractOffer> offers;
        GameFlow::TryCoachCall(career, offers);
        EXPECT_EQ(offers.empty(), less);
    }
}

// Loans are offered in the week in which the window opens, and who takes one is gone.
TEST_F(ClubsThatWantHim, AWordIsKeptAsSoonAsTheWindowOpens) {
    GoTo(12);
    while (!CalendarService::TransferWindowOpen(GameFlow::TodaySaturday(career)))
        ++state.week;
    state.calendarDay = GameCalendar::TodayOf(&state) - 7;
    ASSERT_FALSE(CalendarService::TransferWindowOpen(GameFlow::CalendarDate(career)));
    state.interest.push_back(
        {.clubId = ClubOf(60, 64), .level = 80, .responded = true, .agreedSeason = state.season});
    GameFlow::ResolveAgentTalks(career);
    EXPECT_EQ(state.offers.pending.size(), 1u);
}

// Whoever moves on its eve has left no offer on the table.
TEST_F(ClubsThatWantHim, AWindowCountsAsOpenFromTheWeekInWhichItOpens) {
    GoTo(12);
    while (!CalendarService::TransferWindowOpen(GameFlow::TodaySaturday(career)))
        ++state.week;
    state.calendarDay = GameCalendar::TodayOf(&state) - 7;
    ASSERT_FALSE(CalendarService::TransferWindowOpen(GameFlow::CalendarDate(career)));
    EXPECT_NE(GameFlow::WindowLine(career), "");
    --state.week;
    EXPECT_EQ(GameFlow::WindowLine(career), "");
}

// He has moved in summer: whoever says yes in January means the next summer.
TEST_F(ClubsThatWantHim, InTheSeasonOfAMoveAYesIsAWordForTheNextWindow) {
    state.lastTransferSeason = state.season;
    const std::string club = ClubOf(60, 64);
    for (const int month : {10, 1}) {
        GoTo(month);
        state.interest = {};
        state.interest.push_back({.clubId = club, .level = 100});
        EXPECT_NE(GameFlow::RespondToInterest(career, club).find("второй раз за сезон"),
                  std::string::npos);
    }
    ReportLines told;
    while (told.empty())
        told = GameFlow::ResolveAgentTalks(career);
    EXPECT_TRUE(told[0].ofInterest) << "the hub's slip has to name it";
    EXPECT_TRUE(state.offers.pending.empty());
    ASSERT_EQ(state.interest.size(), 1u);
    EXPECT_GT(state.interest[0].agreedSeason, 0);
    ++state.season;
    EXPECT_FALSE(GameFlow::ResolveAgentTalks(career)[0].ofInterest) << "he may turn it down";
    ASSERT_EQ(state.offers.pending.size(), 1u);
    EXPECT_EQ(state.offers.pending[0].clubId, club);
}

TEST_F(ClubsThatWantHim, ATalkThatOutlastsTheWindowSaysSo) {
    const std::string club = ClubOf(60, 64);
    GoTo(8);
    for (const bool last : {false, true}) {
        while (last && !CalendarService::IsDeadlineWeek(GameFlow::TodaySaturday(career)))
            ++state.week;
        state.interest = {};
        state.interest.push_back({.clubId = club, .level = 80});
        const std::string told = GameFlow::RespondToInterest(career, club);
        EXPECT_EQ(told.find("вне окна") != told.npos, last) << told;
    }
}

TEST_F(ClubsThatWantHim, OnlyWhoMeantItHasWaitedForHisAnswer) {
    for (const bool meantIt : {false, true}) {
        state.interest = {
            {.clubId = ClubOf(60, 64), .level = meantIt ? 80.0f : 30.0f, .weeksKnown = 5}};
        const std::string told = GameFlow::TickInterest(career).at(0).text;
        EXPECT_EQ(told.find("не дождался отклика") != told.npos, meantIt) << told;
    }
}

TEST_F(ClubsThatWantHim, AnotherAgentBeginsTalksAnewInsteadOfEndingThem) {
    state.agent.emplace() = {.id = "agent_1", .name = "Agent"};
    state.interest.push_back({.clubId = ClubOf(60, 64),
                              .level = 80,
                              .responded = true,
                              .seriousNoted = true,
                              .agentCountdown = 1,
                              .weeksKnown = 5});
    ASSERT_FALSE(GameFlow::FireAgent(career).empty());
    EXPECT_TRUE(GameFlow::ResolveAgentTalks(career).empty()) << "nobody has asked it";
    GameFlow::TickInterest(career);
    EXPECT_TRUE(InterestService::Find(state, ClubOf(60, 64))) << "it waits for his answer again";
}

TEST_F(ClubsThatWantHim, WhoeverOwesHimAnAnswerGivesItBeforeHisLastWindowIsForgotten) {
    hero.ageYears = career.content.balance.forcedRetirementAge - 1;
    GoTo(4);
    const std::string asked = ClubOf(60, 64);
    state.interest = {{.clubId = asked, .level = 80, .responded = true, .agentCountdown = 1},
                      {.clubId = ClubOf(50, 60), .level = 80}};
    const ReportLines told = GameFlow::TickInterest(career);
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].clubId, asked);
    EXPECT_TRUE(state.interest.empty());
}

TEST_F(ClubsThatWantHim, NoClubFollowsHimThatHeBelongsTo) {
    const std::string home = state.clubId;
    GameFlow::SignContract(
        career, TransferService::BuildLoanOffer(GameFlow::MarketOf(career), ClubOf(50, 60)));
    const auto everybody = TransferService::Candidates(
        GameFlow::MarketOf(career), [](const TransferService::Suitor&) { return true; });
    ASSERT_GT(everybody.size(), 100u);
    for (const TransferService::Suitor& club : everybody)
        EXPECT_TRUE(club.clubId != home && club.clubId != state.clubId);
}

// ---- Leave to go ----

TEST_F(ClubsThatWantHim, TheyBuyWhoeverWantsToGoAndBorrowTheOtherYoung) {
    state.rival.name = "Some Body";
    state.rival.ovr = 75;  // he doesn't start
    for (size_t i = 0; i < 6; ++i)
        state.interest.push_back({.clubId = ClubOf(60, 64, i), .level = 90, .responded = true});
    struct Case {
        int age;
        bool listed, loanApproved, loans;
    };
    for (const Case& of : {Case{20, false, false, true},
                           {20, true, false, false},
                           {20, true, true, false},
                           {24, true, false, false},
                           {24, false, true, true}}) {
        SCOPED_TRACE(testing::Message() << of.age << of.listed << of.loanApproved);
        hero.ageYears = of.age;
        state.transferListed = of.listed;
        state.loanApproved = of.loanApproved;
        const auto offers =
            TransferService::GenerateWindowOffers(GameFlow::MarketOf(career), career.random);
        ASSERT_FALSE(offers.empty());
        for (const ContractOffer& offer : offers)
            EXPECT_EQ(offer.isLoan, of.loans);
    }
}

TEST_F(ClubsThatWantHim, WhoeverIsForSaleIsNotLeftWaiting) {
    struct Case {
        const char* who;
        int age = 26, level = 62;
        bool moved = false, declined = false, refusedAll = false, loanApproved = false;
        bool bought = false, lent = false, told = false;
    };
    for (const Case& of : {
             Case{.who = "nobody follows him", .bought = true},
             {.who = "he may go on loan, too", .loanApproved = true, .bought = true, .lent = true},
             {.who = "he has come this season", .moved = true},
             {.who = "he has turned down who came", .declined = true},
             {.who = "no buyer is left, but he is young",
             .age = 20,
             .refusedAll = true,
             .lent = true},
             {.who = "nobody has a place for him", .level = 20, .told = true},
             {.who = "he is too old to be sold", .age = 36, .told = true},
         }) {
        SCOPED_TRACE(of.who);
        GoTo(1);
        while (!CalendarService::IsDeadlineWeek(GameFlow::TodaySaturday(career)))
            ++state.week;
        hero.ageYears = of.age;
        hero.attributes.fill(of.level);
        hero.energy = 0.6f;  // neither fresh nor tired: who would buy him would borrow him
        hero.morale = 0.5f;
        state.rival.name = "Some Body";
        state.rival.ovr = 99;  // he doesn't start
        state.transferListed = true;
        state.loanApproved = of.loanApproved;
        state.lastTransferSeason = of.moved ? state.season : 0;
        state.lastWindowSeason = 0;
        state.windowDeclinedSeason = of.declined ? state.season : 0;
        state.windowDeclinedKind = CalendarService::WinterWindow;
        state.interestDeclined.clear();
        for (const LeagueState& division : data->world.divisions)
            if (of.refusedAll)
                state.interestDeclined.insert(state.interestDeclined.end(),
                                              division.clubIds.begin(), division.clubIds.end());
        state.offers = {};
        GameFlow::RollTransferWindow(career);
        const auto any = [&](bool loan) {
            return FirstOf(state.offers.pending,
                           [&](const auto& offer) { return offer.isLoan == loan; }) != nullptr;
        };
        EXPECT_EQ(any(false), of.bought);
        EXPECT_EQ(any(true), of.lent);
        std::set<std::string> clubs;
        for (const ContractOffer& offer : state.offers.pending) {
            EXPECT_TRUE(clubs.insert(offer.clubId).second) << "buys him and borrows him";
            EXPECT_TRUE(offer.isLoan || GameFlow::WouldStart(career, offer))
                << "only who follows him reaches for him";
        }
        EXPECT_EQ(!GameFlow::CloseWindow(career).empty(), of.told);
    }
}

TEST_F(ClubsThatWantHim, WhoIsTakenOffTheListHearsOfIt) {
    GoTo(8);
    while (!CalendarService::IsDeadlineWeek(GameFlow::TodaySaturday(career)))
        ++state.week;
    state.transferListed = state.loanApproved = true;
    state.lastWindowSeason = state.windowDeclinedSeason = state.season;  // he said no in June
    state.lastWindowKind = state.windowDeclinedKind = CalendarService::SummerWindow;
    EXPECT_FALSE(GameFlow::CloseWindow(career).empty());
    EXPECT_FALSE(state.transferListed || state.loanApproved);
}

TEST_F(ClubsThatWantHim, WhoHasAgreedOnASummerMoveTalksToNobodyElse) {
    const std::string club = ClubOf(60, 64), other = ClubOf(60, 64, 1);
    state.contractSeasonsLeft = 1;
    LayOffer(club);
    state.offers.pending[0].isPreContract = true;
    state.interest.push_back(
        {.clubId = other, .level = 100, .responded = true, .agreedSeason = state.season});
    GameFlow::AcceptOffer(career, 0);
    ASSERT_TRUE(state.hasPreContract);
    EXPECT_FALSE(GameFlow::CanTalkToClub(career));
    GoTo(1);
    GameFlow::ResolveAgentTalks(career);
    EXPECT_TRUE(state.offers.pending.empty()) << "it would end the move without a word";
    state.interest.push_back({.clubId = other, .level = 100});  // in an older career
    EXPECT_TRUE(GameFlow::RespondToInterest(career, other).empty());
}

namespace {

// Stays wherever he is.
class Homebody : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;
    int offers = 0;

protected:
    void Answer(Due due) override {
        if (due != Due::Offers) return CareerPlayer::Answer(due);
        offers += static_cast<int>(Open().state.offers.pending.size());
        GameFlow::DeclineOffers(Open());
    }
};

}  // namespace

// His club lets him go in July, when the window has been open for weeks.
TEST(LeaveToGo, LastsUntilTheSummersLastOffers) {
    const WayToPlay quiet = {.name = "quiet", .answersClubs = false, .knowsWhenToStop = false};
    for (const bool justCame : {false, true}) {
        SCOPED_TRACE(justCame ? "came this summer" : "has been there for years");
        auto data = CopyOf(Sample(SampleDay::Second));
        data->player.attributes.fill(62);
        data->player.ageYears = 25;
        data->career.contractSeasonsLeft = 4;
        data->career.week = 45;
        data->career.matchWeek = 41;
        data->career.calendarDay = 0;
        {
            Career career{ShippedContent(), *data, Random(3)};
            GameFlow::CloseSeason(career);
            GameFlow::CloseSeasonReport(career);
        }
        Homebody player(ShippedContent(), quiet, std::move(data), 5);
        CareerState& state = player.Open().state;
        if (justCame) state.lastTransferSeason = state.season;
        while (MonthOf(GameFlow::CalendarDate(player.Open())) != 7)
            player.LiveWeek();
        state.transferListed = true;
        player.offers = 0;
        while (MonthOf(GameFlow::CalendarDate(player.Open())) != 9) {
            state.interest.clear();
            for (size_t i = 0; i < 6; ++i)
                state.interest.push_back({.clubId = ClubOf(player.Open(), 61, 64, i), .level = 25});
            player.LiveWeek();
        }
        EXPECT_EQ(player.offers > 0, !justCame);
        EXPECT_EQ(state.transferListed, justCame) << "it waits for the next summer";
    }
}
