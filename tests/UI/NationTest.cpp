// His country: whether it has called him, its tables and brackets, and the weeks that begin with
// it.
#include <set>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Status.h"
#include "Flow/Week/Calendar.h"
#include "Hero/MatchSummary.h"
#include "Honours/NationalAwardService.h"
#include "Match/MatchResult.h"
#include "Platform/Text.h"
#include "Season/NationalFinals.h"
#include "Season/NationalSchedule.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Hub/HubPage.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Tables/TablePage.h"

namespace {

class NationTest : public ScreenTest {
protected:
    // The summer's finals, played for some days; his country is in them or not.
    CupState& Finals(bool his, int days) {
        Career& open = *career.career;
        const auto& def = NationsService::All().front();
        NationsService::Ids countries;
        if (his) countries.push_back(data.career.countryId);
        for (const CountryDef& country : Shipped().world.countries)
            if (country.id != data.career.countryId &&
                countries.size() < static_cast<size_t>(def.teams))
                countries.push_back(country.id);
        data.world.nationCups.clear();
        data.world.nationCups.push_back(
            *NationsService::CreateFinals(def, countries, open.World(), 1, open.random));
        CupState& cup = data.world.nationCups.back();
        for (int day = 0; day < days; ++day)
            NationalAwardService::PlayDay(cup, open.World(), Shipped().balance, open.random);
        return cup;
    }
    bool Shows(std::string_view text) { return root.WholeText().find(text) != std::string::npos; }

    NationalState& national = data.national;
};

}  // namespace

TEST_F(NationTest, WhoeverWasNeverCalledReadsWhyAndWhatComes) {
    GameFlow::EnsureNationalPlan(*career.career);
    career.Open<TablePage>(NationalView::Matches);
    EXPECT_TRUE(Shows("ВЫЗОВА НЕТ"));
    EXPECT_TRUE(Shows("Тебя ещё не вызывали."));
    EXPECT_EQ(root.Find("national-place"), nullptr);
    EXPECT_EQ(root.FindAllClass("event-next").size(), 1u);
    const size_t folded = root.FindAllClass("event").size();
    ASSERT_TRUE(screen.Click("national-upcoming-more"));
    EXPECT_GT(root.FindAllClass("event").size(), folded);
    for (const char* side : {"Отбор", "Турниры", "Игроки"})  // none of them is a blank page
        EXPECT_TRUE(Tap(side)) << side;
}

TEST_F(NationTest, HeStandsAmongItsPlayersWhileItCallsHim) {
    for (const bool called : {true, false}) {
        national.calledUp = called;
        career.Open<TablePage>(NationalView::Players);
        EXPECT_EQ(Shows(data.player.FullName()), called);
        career.CloseAll();
    }
}

TEST_F(NationTest, ItsTournamentIsFollowedFromTheGroupsToTheChampion) {
    CupState& cup = Finals(true, 1);
    career.Open<TablePage>(NationalView::Tournaments);
    EXPECT_EQ(root.FindAllClass("table__row--own").size(), 1u);
    EXPECT_TRUE(Shows("проходят 8 из 12"));
    EXPECT_TRUE(Shows("РМ")) << "places level on points go by goals";
    while (!cup.finished)
        NationalAwardService::PlayDay(cup, career.career->World(), Shipped().balance,
                                      career.career->random);
    career.RefillAll();
    EXPECT_TRUE(Shows("чемпион: " + career.career->World().ClubName(cup.winnerId)));
    EXPECT_TRUE(Shows("ФИНАЛ"));
    EXPECT_TRUE(Shows("Групповой этап")) << "what led there can still be read";
}

TEST_F(NationTest, ItsResultsHoldTheSummersTournament) {
    Finals(true, 2);
    data.career.season = 2;
    data.career.calendarDay = GameCalendar::ToDay(NationalFinals::DayDate(2, 2));
    career.Open<TablePage>(NationalView::Matches);
    size_t played = 0;
    for (const Element* row : root.FindAllClass("event"))
        played += row->WholeText().find("групповой этап") != std::string::npos;
    EXPECT_EQ(played, 2u);
    ASSERT_NE(root.FindClass("event-next"), nullptr);
    EXPECT_NE(root.FindClass("event-next")->WholeText().find("групповой этап"), std::string::npos);
}

TEST_F(NationTest, WithoutItEveryGroupIsOneLine) {
    const CupState& cup = Finals(false, 2);
    career.Open<TablePage>(NationalView::Tournaments);
    EXPECT_EQ(root.FindClass("table__row"), nullptr);
    EXPECT_EQ(root.FindAllClass("fact").size(), cup.groups.size());
}

TEST_F(NationTest, NoLeagueSpeaksOfOneBelowItThatThereIsNot) {
    GameFlow::EnsureNationalPlan(*career.career);
    std::set<std::pair<Confederation, int>> tiers;
    const auto keyOf = [](const LeagueState& group) {
        return *NationsLeagueService::ParseGroup(group.leagueId);
    };
    for (const LeagueState& group : data.world.nationsLeagueGroups)
        tiers.insert({keyOf(group).confederation, keyOf(group).tier});
    ASSERT_GT(tiers.size(), 1u);
    for (const LeagueState& group : data.world.nationsLeagueGroups) {
        const auto key = keyOf(group);
        data.career.countryId = group.clubIds.front();
        career.Open<TablePage>(NationalView::Qualifying);
        EXPECT_EQ(Shows("худшие из последних мест"),
                  tiers.contains({key.confederation, key.tier + 1}))
            << group.leagueId;
        career.CloseAll();
    }
}

TEST_F(NationTest, AVeteranSaysGoodbyeOnceAndIsAskedFirst) {
    data.player.ageYears = 34;
    national.calledUp = true;
    national.caps = 40;
    career.Open<ProfilePage>(ProfilePage::Past);
    EXPECT_TRUE(root.Find("national-farewell")) << "beside the other ways to end";
    career.CloseAll();
    career.Open<TablePage>(NationalView::Matches);
    ASSERT_TRUE(screen.Click("national-farewell"));
    EXPECT_FALSE(national.farewellAnnounced);
    ASSERT_TRUE(Tap("Объявить"));
    EXPECT_TRUE(national.farewellAnnounced);
    EXPECT_EQ(root.Find("national-farewell"), nullptr);
}

TEST_F(NationTest, AFarewellWaitsUntilTheTournamentIsOver) {
    data.career.season = 2;
    data.career.week = 40;
    GameFlow::EnsureNationalPlan(*career.career);
    data.player.ageYears = 33;
    national.calledUp = true;
    national.caps = 40;
    career.Open<TablePage>(NationalView::Matches);
    ASSERT_TRUE(Tap("Объявить об уходе"));
    EXPECT_TRUE(Shows("первый матч сборной после турнира"));
    ASSERT_TRUE(Tap("Объявить"));
    national.tournamentId = "nt_euro";
    career.RefillAll();
    EXPECT_TRUE(Shows("первый после турнира"));
}

TEST_F(NationTest, NoFarewellIsPromisedForASummerWithoutHim) {
    Career& open = *career.career;
    GameFlow::EnsureNationalPlan(open);
    data.player.ageYears = open.content.balance.forcedRetirementAge - 1;
    national.calledUp = true;
    national.caps = 40;
    for (const int week : {1, 40}) {
        data.career.week = week;
        career.Open<TablePage>(NationalView::Matches);
        EXPECT_EQ(root.Find("national-farewell") != nullptr, week == 1);
        career.CloseAll();
    }
    national.farewellAnnounced = true;
    career.Open<TrustPage>();
    EXPECT_EQ(root.WholeText().find("рощальный матч"), std::string::npos);
    EXPECT_NE(root.WholeText().find("карьера в сборной завершена"), std::string::npos);
    career.CloseAll();
    career.Open<TablePage>(NationalView::Matches);
    EXPECT_FALSE(Shows("ТЫ В ЗАЯВКЕ"));
}

TEST_F(NationTest, HisFarewellWaitsForHimWhateverHeIsWorth) {
    national.calledUp = national.farewellAnnounced = true;
    career.Open<TrustPage>();
    EXPECT_TRUE(Shows("твой при любой форме"));
    EXPECT_FALSE(Shows("место держат матчи"));
}

TEST_F(NationTest, ABanPutsOffAFarewellUnlessItIsAFriendly) {
    Career& open = *career.career;
    GameFlow::EnsureNationalPlan(open);
    national.farewellAnnounced = true;
    data.player.nationalSuspension = 1;
    std::set<bool> met;
    for (; data.career.week < 40; ++data.career.week) {
        const auto match = GameFlow::CurrentNationalMatch(open);
        if (!match) continue;
        career.Open<TablePage>(NationalView::Matches);
        EXPECT_EQ(Shows("этот матч тебя ждёт"), match->Competitive()) << data.career.week;
        met.insert(match->Competitive());
        career.CloseAll();
    }
    EXPECT_EQ(met.size(), 2u);
}

TEST_F(NationTest, TheFirstCallOpensTheWeekAndTheSecondDoesNot) {
    Career& open = *career.career;
    for (const bool first : {true, false}) {
        national.calledUp = false;
        national.trust = 100;
        national.trustSeeded = true;
        GameFlow::UpdateNationalCallUp(open);
        ASSERT_TRUE(national.calledUp);
        open.ShowReport();
        career.Open<HubPage>();
        EXPECT_EQ(root.Find("milestone") != nullptr, first);
        career.CloseAll();
        career.Open<WeekSummary>();
        EXPECT_EQ(root.Find("milestone") != nullptr, first);
        EXPECT_NE(root.Find("week-national-players"), nullptr);
        career.CloseAll();
    }
}

TEST_F(NationTest, NobodyIsCalledWhileItPlaysATournamentWithoutHim) {
    CupState& cup = Finals(true, 1);
    national.trust = 100;
    national.trustSeeded = true;
    GameFlow::UpdateNationalCallUp(*career.career);
    EXPECT_FALSE(national.calledUp);
    career.Open<TrustPage>();
    EXPECT_FALSE(Shows("в любую неделю")) << "it can't";
    cup.finished = true;
    career.RefillAll();
    EXPECT_TRUE(Shows("в любую неделю"));
    GameFlow::UpdateNationalCallUp(*career.career);
    EXPECT_TRUE(national.calledUp);
}

TEST_F(NationTest, WhoHasAPlaceIsToldWhatEveryMatchDoesToIt) {
    Career& open = *career.career;
    national.trustSeeded = true;
    const auto told = [&](const auto& match) {
        const int before = national.trust = 60;
        match();
        open.ShowReport();
        std::string report;
        for (const ReportLine& line : data.career.lastReport)
            report += line.text;
        return report.find("сборной " + Text::Signed(national.trust - before)) != std::string::npos;
    };
    for (const float rating : {3.0f, 9.5f}) {
        const MatchResult result{.rating = rating, .minutes = 90};
        const MatchSummary summary =
            MatchSummary::Of(result, data.player, GameFlow::PlayerPosition(open), 0);
        for (const bool calledUp : {true, false}) {
            national.calledUp = calledUp;
            EXPECT_EQ(told([&] { GameFlow::ImpressNationalCoach(open, summary); }), calledUp);
        }
        national.calledUp = true;
        EXPECT_TRUE(told([&] { GameFlow::TellNationalTrust(open, {}, result); })) << rating;
    }
}

TEST_F(NationTest, WhoeverIsTrustedButTiredIsNotAskedForTrust) {
    national.calledUp = national.trustSeeded = true;
    national.trust = 100;
    data.player.energy = 0.3f;
    career.Open<TablePage>(NationalView::Matches);
    ASSERT_NE(root.Find("national-place"), nullptr);
    EXPECT_FALSE(Shows("нужно доверие"));
    EXPECT_TRUE(Shows("Энергия 30"));
}

TEST_F(NationTest, WhoTakesHisPlaceHasBeenThereBefore) {
    Career& open = *career.career;
    data.career.offseasonWeeksLeft = 0;
    national.calledUp = national.trustSeeded = true;
    GameFlow::TellNationalTrust(open, {}, {.rating = 6});
    national.trust = 0;
    GameFlow::UpdateNationalCallUp(open);
    ASSERT_FALSE(national.calledUp);
    open.ShowReport();
    career.Open<WeekSummary>();
    EXPECT_TRUE(Shows("На твоей позиции остался"));
}

TEST_F(NationTest, AMatchThatAnInjuredManHasMissedIsNotTheNextOne) {
    national.tournamentId = Finals(true, 0).cupId;
    national.calledUp = national.pendingTournamentMatch = true;
    data.career.season = 2;
    while (NationalFinals::DayAt(2, ++data.career.offseasonWeeksLeft, 0) != 0)
        continue;
    data.player.injuryWeeksLeft = 2;
    for (const int later : {0, 1}) {
        data.career.calendarDay = GameCalendar::ToDay(NationalFinals::DayDate(2, 0)) + later;
        career.Open<HubPage>();
        EXPECT_EQ(Shows("Матч без тебя"), later > 0);
        career.CloseAll();
    }
}

TEST_F(NationTest, TheWeeksSlipTellsThatATournamentIsOver) {
    data.career.lastReport = {{.kind = LineKind::National, .text = "Поражение 0:1."},
                              {.kind = LineKind::National, .text = "Доверие упало."},
                              {.kind = LineKind::National, .text = "Конец.", .onSlip = true}};
    career.Open<HubPage>();
    EXPECT_TRUE(root.Find("hub-week")->WholeText().starts_with("Поражение 0:1. Конец."));
}

TEST_F(NationTest, BeforeItsMatchTheHubLeadsToItsTable) {
    Career& open = *career.career;
    GameFlow::EnsureNationalPlan(open);
    national.calledUp = national.pendingMatch = true;
    data.career.week = GameCalendar::FifaWeeks(data.career.season)[0];
    for (const char* way : {"to-table", "billboard-national-open"}) {
        career.Open<HubPage>();
        ASSERT_TRUE(screen.Click(way)) << way;
        EXPECT_EQ(career.Top()->Name(), "table");
        EXPECT_TRUE(Shows("Сборная"));
        career.CloseAll();
    }
}

TEST_F(NationTest, TheTicketSaysWhichMatchOfHisCountryItBegins) {
    Career& open = *career.career;
    GameFlow::EnsureNationalPlan(open);
    national.calledUp = national.pendingMatch = true;
    std::set<std::string> told;
    for (const int week : GameCalendar::FifaWeeks(data.career.season)) {
        data.career.week = week;
        data.career.calendarDay = GameCalendar::ToDay(GameFlow::StopDate(open));
        ASSERT_TRUE(GameFlow::CalendarCanPlay(open)) << week;
        told.insert(GameFlow::CalendarStatus(open));
    }
    EXPECT_EQ(told.count("День матча"), 0u);
    EXPECT_GT(told.size(), 1u);
    data.world.nationCups.clear();
    national.pendingMatch = false;
    national.tournamentId = Finals(true, 0).cupId;
    national.pendingTournamentMatch = true;
    data.career.season = 2;
    while (NationalFinals::DayAt(2, ++data.career.offseasonWeeksLeft, 0) != 0)
        continue;
    data.career.calendarDay = GameCalendar::ToDay(NationalFinals::DayDate(2, 0));
    EXPECT_EQ(GameFlow::CalendarStatus(open),
              WorldContext::NationCupTitle(&data.world.nationCups.back()));
}
