// Opening a saved career: what has changed since is mended, and the career goes on.
#include <gtest/gtest.h>

#include <algorithm>
#include <limits>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Core/L.h"
#include "Deals/OfferItems.h"
#include "Deals/TransferService.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Flow/InEnglish.h"
#include "Flow/National/Tournaments.h"
#include "Flow/SampleDays.h"
#include "Flow/Start/OpenCareer.h"
#include "Platform/Json.h"
#include "Players/CareerPlayer.h"
#include "Records/SaveData.h"
#include "Season/NationalFinals.h"

TEST(OpenCareer, AWorldThatIsMadeAnewBeginsItsSeasonAgain) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    for (int week = 0; week < 20; ++week)
        player.LiveWeek();
    Career& before = player.Open();
    before.state.playoff.active = true;
    before.data.world.divisions.pop_back();  // a league that the game no longer has
    player.Reopen();

    Career& career = player.Open();
    EXPECT_EQ(career.state.week, 1);
    EXPECT_FALSE(career.state.playoff.active);
    EXPECT_LE(GameFlow::CalendarDate(career),
              GameCalendar::Saturday(career.state.season, career.state.week));
    EXPECT_FALSE(career.data.world.cups.empty());
    const int matches = career.hero.totals.matches;
    for (int week = 0; week < 6; ++week)
        player.LiveWeek();
    EXPECT_EQ(career.state.week, 7);
    EXPECT_GT(career.hero.totals.matches, matches);
}

TEST(OpenCareer, AWorldThatIsMadeAnewHasTheCupsOfHisSeason) {
    auto data = CopyOf(Sample(SampleDay::Second));
    data->world.divisions.pop_back();
    Career career{ShippedContent(), *data, Random(11)};
    GameFlow::ContinueCareer(career);
    ASSERT_GT(career.state.season, 1);
    ASSERT_FALSE(data->world.cups.empty());
    for (const CupState& cup : data->world.cups)
        EXPECT_EQ(cup.season, career.state.season) << cup.cupId;
}

TEST(OpenCareer, MendsWhatACareerCannotLiveWithout) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    CareerState& old = player.Open().state;
    old.clubId = "gone";
    old.countryId = "nowhere";
    old.wagePerWeek = old.goalBonus = old.contractSeasonsLeft = 0;
    old.rival = {};
    player.Open().hero.shirtNumber = 0;
    player.Open().data.world.cups.clear();
    player.Reopen();

    const Career& career = player.Open();
    EXPECT_TRUE(career.World().DivisionOfClub(career.state.clubId));
    EXPECT_EQ(career.state.wagePerWeek, 900);
    EXPECT_EQ(career.state.goalBonus, 225);
    EXPECT_GT(career.state.contractSeasonsLeft, 0);
    EXPECT_TRUE(career.state.rival.Exists());
    EXPECT_GT(career.hero.shirtNumber, 0);
    EXPECT_FALSE(career.data.world.cups.empty());
}

// Whatever he has bargained for, and for whichever club.
TEST(OpenCareer, ChangesNothingThatHeHasSigned) {
    auto data = CopyOf(Sample(SampleDay::Second));
    Career career{ShippedContent(), *data, Random(11)};
    CareerState& state = career.state;
    career.hero.attributes.fill(66);
    career.hero.ageYears = 24;
    GameFlow::ContinueCareer(career);
    Random dice(5);
    const auto oneOf = [&dice](const auto& list) -> const auto& {
        return list[static_cast<size_t>(dice.Next(static_cast<int>(list.size())))];
    };
    int withoutGoals = 0;
    for (int round = 0; round < 40; ++round) {
        const HeroMarket market = GameFlow::MarketOf(career);
        const std::string club = oneOf(oneOf(data->world.divisions).clubIds);
        const int kind = dice.Next(4);
        if (LoanContractService::OnLoan(state))
            GameFlow::ReturnFromLoan(career);
        else
            state.offers.Add(kind == 0 || club == state.clubId
                                 ? TransferService::RenewalOffer(market)
                             : kind == 1 ? TransferService::BuildLoanOffer(market, club)
                                         : TransferService::BuildClubOffer(market, club));
        if (!state.offers.pending.empty()) {
            const ContractOffer& offer = *GameFlow::BeginTalk(career, 0);
            for (int ask = 0; ask < 5; ++ask) {
                const TalkItem item = oneOf(ContractTalkService::Items());
                const int64_t least = ContractTalkService::Min(item, offer, market.config);
                const int64_t most = ContractTalkService::Max(item, offer, market.config);
                GameFlow::SetTalk(career, 0, item,
                                  dice.Next(2) ? least : least + (most - least) / 4);
            }
            GameFlow::SendTalk(career, 0);
            GameFlow::AcceptOffer(career, 0);
            withoutGoals += state.goalBonus < 1;
        }
        const std::string before = WriteJson(state, Json::Style::Compact);
        GameFlow::ContinueCareer(career);
        ASSERT_EQ(WriteJson(state, Json::Style::Compact), before) << "round " << round;
    }
    EXPECT_GT(withoutGoals, 0);
}

TEST(OpenCareer, GivesDaysToDealsAndGoesOnWithCupsFromBeforeThem) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    SaveData& old = player.Open().data;
    old.player.sponsors = {};
    old.player.sponsors.push_back(
        {.sponsorId = ShippedContent().sponsors.front().id, .seasonsLeft = 2});
    old.career.sponsorsDated = false;
    old.career.trainerRollWeek = 0;
    old.career.trainerOffers.clear();
    for (CupState& cup : old.world.cups)
        cup.started = false;
    player.Reopen();

    const SaveData& data = player.Open().data;
    const int end = data.player.sponsors[0].endDay;
    EXPECT_GT(end, GameCalendar::ToDay(GameCalendar::LastRound(2)));
    EXPECT_LT(end, GameCalendar::ToDay(GameCalendar::FirstRound(3)));
    EXPECT_FALSE(data.career.trainerOffers.empty());
    EXPECT_TRUE(std::any_of(data.world.cups.begin(), data.world.cups.end(),
                            [](const CupState& cup) { return cup.started; }));
    player.LiveWeek();
    EXPECT_EQ(data.player.sponsors.size(), 1u) << "it runs on";
}

// Each of these once hung or stopped the game at every opening.
TEST(OpenCareer, HoldsAnEditedSaveToWhatCanBe) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    player.LiveWeek();
    SaveData& edited = player.Open().data;
    edited.career.season = 9999;
    player.Open().AddToReport(LineKind::Event, std::string(3'000'000, 'x'));
    edited.world.divisions.front().circles = std::numeric_limits<int>::max();
    edited.world.divisions.front().fixtures.front().round = std::numeric_limits<int>::max();
    edited.world.divisions.front().fixtures.front().played = true;
    edited.world.nationsLeagueGroups.front().round = std::numeric_limits<int>::min();
    edited.player.seasonBook.Of(StatScope::League).goals = -1;
    edited.player.attributes = {100, 1000};  // the first may well be
    player.Reopen();

    Career& career = player.Open();
    EXPECT_LT(career.state.season, 100);
    EXPECT_EQ(career.hero.seasonBook.Of(StatScope::League).goals, 0);
    EXPECT_EQ(career.hero.attributes[0], 100);
    EXPECT_EQ(career.hero.attributes[1], 100);
    for (const ReportLine& line : career.state.lastReport)
        EXPECT_LT(line.text.size(), 10'000u);
    EXPECT_LT(career.data.world.divisions.front().circles, 10);
    EXPECT_GE(career.data.world.nationsLeagueGroups.front().round, 0);
    for (int week = 0; week < 3; ++week)
        player.LiveWeek();
}

TEST(OpenCareer, ASummerPassesThoughItsFinalsCannotEnd) {
    auto data = CopyOf(Sample(SampleDay::Second));
    Career career{ShippedContent(), *data, Random(11)};
    career.state.offseasonWeeksLeft = 1;
    CupState& finals = data->world.nationCups.emplace_back();
    finals.cupId = "nt_world";
    finals.started = finals.inGroupStage = true;  // its groups are lost
    const int today = GameCalendar::TodayOf(&career.state);
    GameFlow::CatchUpNationFinals(career, today);
    EXPECT_TRUE(NationalFinals::DayDue(finals, career.state.season, today)) << "as ever";
}

// A round that was still to come lies in the past now, and the season waits for every league.
TEST(OpenCareer, ASeasonEndsThoughAnUpdateHasMovedItsRounds) {
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    CareerPlayer player(*content, *FindWay("sensible"), {3, "por"});
    while (player.Open().state.week < 35)
        player.LiveWeek();
    const_cast<CountryDef*>(content->world.FindCountry("por"))->playoffFormat =
        PlayoffFormat::FourClub;
    player.Reopen();

    const Career& career = player.Open();
    bool playsOn = false;
    for (int week = 0; week < 15 && career.state.season == 1; ++week) {
        playsOn |= career.state.matchWeek > GameFlow::SeasonWeeks(career) &&
                   GameFlow::PlayerLeagueThisWeek(career);
        player.LiveWeek();
    }
    EXPECT_TRUE(playsOn);
    ASSERT_EQ(career.state.season, 2);
    while (career.state.offseasonWeeksLeft > 0)
        player.LiveWeek();
    EXPECT_EQ(career.state.week, 1);
}

TEST(OpenCareer, AWeekFarFromItsLeagueIsBroughtBack) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    for (int week = 0; week < 14; ++week)
        player.LiveWeek();
    const int week = player.Open().state.week;
    player.Open().state.week = 55;
    player.Reopen();
    EXPECT_NEAR(player.Open().state.week, week, 8);
    for (int more = 0; more < 3; ++more)
        player.LiveWeek();  // days would flash by until then
}

TEST(OpenCareer, GivesNationalTeamsToACareerFromBeforeThem) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    for (int week = 0; week < 16; ++week)
        player.LiveWeek();
    SaveData& old = player.Open().data;
    old.world.nationQualifying.clear();
    old.world.nationsLeagueGroups.clear();
    old.world.nationsLeagueCups.clear();
    old.world.nationsLeagueSeats.clear();
    old.national = {};
    old.national.tournamentId = "nt_euro";  // gone from the world
    old.national.pendingTournamentMatch = true;
    player.Reopen();

    const SaveData& data = player.Open().data;
    EXPECT_FALSE(data.world.nationQualifying.empty());
    ASSERT_FALSE(data.world.nationsLeagueGroups.empty());
    EXPECT_EQ(data.world.nationsLeagueGroups[0].round, 6) << "what is past has been played";
    EXPECT_FALSE(data.national.pendingTournamentMatch);
    for (int week = 0; week < 3; ++week)
        player.LiveWeek();
    EXPECT_FALSE(data.national.coachName.empty() && data.national.trustSeeded);
}

TEST(OpenCareer, WhatHisFirstClubAsksIsToldInTheLanguageOfToday) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    const InEnglish english;
    GameFlow::ContinueCareer(player.Open());
    const std::vector<ReportLine>& first = player.Open().state.thisWeek.lines;
    ASSERT_FALSE(first.empty());
    for (const ReportLine& line : first)
        EXPECT_FALSE(Localization::HasCyrillic(line.text)) << line.text;
}

TEST(OpenCareer, TheLastWeekIsToldInTheLanguageOfToday) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {6});
    player.LiveWeek();
    Career& career = player.Open();
    LifeSupportState& help = career.hero.lifeSupport.emplace_back();
    help.lastResult = L::T("Отключено. Неиспользованные недели возвращены.");  // not shown
    const InEnglish english;
    GameFlow::ContinueCareer(career);
    EXPECT_FALSE(Localization::HasCyrillic(help.lastResult));
    const std::vector<ReportLine>& report = career.state.lastReport;
    ASSERT_FALSE(report.empty());
    for (const ReportLine& line : report)
        EXPECT_FALSE(Localization::HasCyrillic(line.text)) << line.text;

    career.AddToReport(LineKind::Event, "News");
    GameFlow::ContinueCareer(career);
    EXPECT_EQ(report.back().text, "News");
}
