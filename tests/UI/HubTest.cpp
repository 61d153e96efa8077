// The hub and its frame, lived as a player does: days pass, pages turn, links lead on.
#include "Context/ClubRating.h"
#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/News/NextMatch.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/EndWeek.h"
#include "Flow/Week/EnergyOffer.h"
#include "Flow/Week/Rest.h"
#include "Life/Things.h"
#include "Match/MatchFormula.h"
#include "Season/CupService.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Deals/TalkPage.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Hub/DuelSheet.h"
#include "UI/Screens/Hub/EnergyOffer.h"
#include "UI/Screens/Hub/NextMatchCard.h"
#include "UI/Screens/Hub/PreseasonVerdict.h"
#include "UI/Screens/Hub/Situations.h"
#include "UI/Screens/Hub/WeekPlan.h"
#include "UI/Screens/Hub/WeekSummary.h"

namespace {

class HubTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        pages = &career.Open<CareerPages>();
    }
    Element& Page(std::string_view name) { return *root.Find(name); }

    CareerPages* pages = nullptr;
};

}  // namespace

TEST_F(HubTest, DaysPassUntilTheHeroIsNeeded) {
    const int before = data.career.calendarDay;
    EXPECT_TRUE(screen.Click("play"));
    EXPECT_TRUE(GameFlow::CalendarRunning(*career.career));
    EXPECT_NE(root.FindClass("calendar__you"), nullptr);
    GameFlow::Tick(*career.career, 1);
    screen.Wait(0.1);
    EXPECT_GT(data.career.calendarDay, before);
    screen.Click("play");
    EXPECT_TRUE(GameFlow::CalendarRunning(*career.career)) << "he taps on and on";
    screen.Wait(1);
    EXPECT_TRUE(screen.Click("play"));
    EXPECT_FALSE(GameFlow::CalendarRunning(*career.career));
    EXPECT_EQ(root.FindClass("calendar__you"), nullptr);
}

TEST_F(HubTest, TimeStandsStillOnOtherPages) {
    for (const char* away : {"nav-club", "to-table"}) {
        pages->Show();
        screen.Click("play");
        ASSERT_TRUE(GameFlow::CalendarRunning(*career.career)) << away;
        screen.Click(away);
        EXPECT_FALSE(GameFlow::CalendarRunning(*career.career)) << away;
    }
}

TEST_F(HubTest, AFingerTurnsThePages) {
    Element& pager = *root.FindClass("pager");
    screen.SetSize(pager, {390, 700});
    const auto swipe = [&](float from, float to, double seconds) {
        screen.Press(pager, {from, 300});
        screen.Move(pager, {(from + to) / 2, 300});
        screen.Wait(seconds);
        screen.Move(pager, {to, 300});
        screen.Release(pager, {to, 300});
    };
    swipe(350, 40, 0.3);
    EXPECT_EQ(pages->Shown(), CareerPages::Club);
    swipe(350, 40, 0.3);
    swipe(350, 40, 0.3);  // nothing lies beyond the last
    EXPECT_EQ(pages->Shown(), CareerPages::Life);
    EXPECT_TRUE(career.Back());
    EXPECT_EQ(pages->Shown(), CareerPages::Match);
    EXPECT_FALSE(career.Back());
}

TEST_F(HubTest, WhoeverComesToTrainSeesHisAttributes) {
    data.player.xp = 0;
    for (const char* way : {"hub-growth", "nav-training"}) {
        screen.Click("nav-training");
        screen.Click(*root.Find("training")->FindAllClass("tab")[1]);
        pages->Show();
        ++data.player.attributes[0];
        pages->Show();
        EXPECT_TRUE(screen.Click(way)) << way;
        EXPECT_NE(root.Find("training")->WholeText().find("Фокус развития"), std::string::npos)
            << way;
    }
}

TEST_F(HubTest, OnlyADerbyAndAFinalFillTheStand) {
    using enum NextMatch::Kind;
    const WorldDef& world = career.content.world;
    std::string rival;
    for (const std::string& club : data.world.divisions[0].clubIds)
        if (const std::string other = ClubRivalry::DerbyRivalOf(world, club); !other.empty()) {
            data.career.clubId = club;
            rival = other;
        }
    ASSERT_FALSE(rival.empty());
    const auto word = [&](NextMatch next) {
        Element& hub = root.New("");
        next.exists = true;
        NextMatchCard::Add(hub, career, next, false);
        return hub.FindClass("match-hub-stadium__word")->WholeText();
    };
    EXPECT_EQ(word({.kind = League, .opponentId = rival}), "Дерби");
    EXPECT_EQ(word({.kind = Friendly, .opponentId = rival}), "");
    EXPECT_EQ(word({.kind = Cup, .cupKind = CupKind::Super, .opponentId = "x"}), "")
        << "four clubs play for it in Spain: this is a semi-final";
}

TEST_F(HubTest, WhatWaitsToBeReadHangsOnTheWall) {
    EXPECT_EQ(root.Find("hub-tired"), nullptr);
    data.player.energy = 0.1f;
    data.career.lastReport = {{LineKind::Week, LineTone::Plain, "Неделя без матчей"}};
    for (const int xp : {30, 20}) {  // told as one
        data.player.xp += xp;
        pages->Show();
    }
    const auto growth = [&] { return root.Find("hub-growth")->WholeText(); };
    EXPECT_NE(growth().find("+50 XP"), std::string::npos);
    ++data.career.weeksLived;
    data.player.xp += 7;
    pages->Show();
    EXPECT_NE(growth().find("+7 XP"), std::string::npos) << "the last week's alone";
    data.player.xp = 3544;
    pages->Show();
    EXPECT_NE(growth().find(L::Num(3544, "N0")), std::string::npos) << "it waits to be spent";
    EXPECT_TRUE(screen.Click("hub-growth"));
    EXPECT_EQ(pages->Shown(), CareerPages::Training);
    pages->Show();
    EXPECT_EQ(root.Find("hub-growth"), nullptr);  // it has been read
    EXPECT_TRUE(screen.Click("hub-week"));
    EXPECT_EQ(career.Top()->Name(), "week");
    career.Back();
    EXPECT_TRUE(screen.Click("hub-tired"));
    EXPECT_TRUE(screen.Click("confirm"));
    EXPECT_TRUE(screen.Click("hub-ad-energy"));
    EXPECT_GT(data.player.energy, 0.1f);
}

TEST_F(HubTest, NobodyExplainsHisCountrysTeamToWhoHasPlayedForItForYears) {
    data.national.calledUp = true;
    for (const int caps : {0, 50}) {
        data.national.caps = caps;
        pages->Show();
        EXPECT_EQ(root.Find("hub-tip") != nullptr, caps == 0);
    }
}

TEST_F(HubTest, NobodyExplainsHisFirstOfferToWhoHasSignedForYears) {
    data.career.offers.pending.emplace_back();
    for (const int contracts : {1, 17}) {
        data.career.contractsSigned = contracts;
        pages->Show();
        EXPECT_EQ(root.Find("hub-tip") != nullptr, contracts == 1);
    }
}

TEST_F(HubTest, AnOfferThatWaitsIsNotHiddenBehindTheNextMatch) {
    data.career.offers.pending.emplace_back();
    for (const int windowOpened : {0, data.career.calendarDay}) {
        data.career.calendarWindowNoticeDay = windowOpened;
        pages->Show();
        EXPECT_NE(root.Find("play")->WholeText().find("Требуется решение"), std::string::npos);
    }
}

TEST_F(HubTest, WhoeverLosesATenthOfHisChancesIsWarned) {
    for (int percent = 0; percent <= 100; percent += 5) {
        SCOPED_TRACE(percent);
        data.player.energy = static_cast<float>(percent) / 100;
        pages->Show();
        const bool loses =
            MatchFormula::EnergyPenalty(data.player.energy, Shipped().balance) >= 0.1f;
        EXPECT_EQ(root.Find("hub-tired") != nullptr, loses);
        EXPECT_EQ(root.Find("hub-ad-energy") != nullptr, loses);
        const Element& value = *Page("hub-vital-energy").FindClass("meter__value");
        EXPECT_TRUE(!loses || value.HasClass("is-warn") || value.HasClass("is-bad"));
        if (!loses) continue;
        screen.Click("hub-tired");
        EXPECT_EQ(root.WholeText().find("в порядке"), std::string::npos);
        screen.Click("confirm");
    }
    data.player.energy = 0;
    data.player.injuryWeeksLeft = 3;  // he has no chances to lose
    pages->Show();
    EXPECT_EQ(root.Find("hub-tired"), nullptr);
}

TEST_F(HubTest, WhoFollowsHimIsNamedOnTheWeeksSlip) {
    data.career.lastReport = {
        {.kind = LineKind::Week, .text = "Leeds follow him", .ofInterest = true},
        {.kind = LineKind::Trust, .text = "Trust −1"},  // its cause is told first
        {.kind = LineKind::Week, .text = "A quiet week"}};
    pages->Show();
    EXPECT_TRUE(root.Find("hub-week")->WholeText().starts_with("A quiet week"));
    EXPECT_TRUE(root.Find("hub-interest")->WholeText().starts_with("Leeds follow him"));
    ASSERT_TRUE(screen.Click("hub-interest"));
    EXPECT_NE(root.Find("suitors-agent"), nullptr) << "the clubs themselves";
    career.Back();
    data.career.lastReport.erase(data.career.lastReport.begin());
    pages->Show();
    EXPECT_EQ(root.Find("hub-interest"), nullptr);
}

TEST_F(HubTest, AClubThatWaitsForHisAnswerStandsFirst) {
    data.career.lastReport = {{LineKind::Week, LineTone::Plain, "A quiet week"}};
    ClubInterest& club = data.career.interest.emplace_back();
    club.clubId = career.career->World().DivisionOfClub(data.career.clubId)->clubIds.back();
    club.level = 100;
    pages->Show();
    EXPECT_EQ(root.FindClass("slips")->Children().front()->name, "hub-suitor");
    EXPECT_NE(root.Find("hub-suitor")->FindClass("dot"), nullptr);
    ASSERT_TRUE(screen.Click("hub-suitor"));
    EXPECT_NE(root.Find("suitors-agent"), nullptr);
    career.Back();
    pages->Show();
    EXPECT_EQ(root.Find("hub-suitor")->FindClass("dot"), nullptr) << "he has seen it";
    data.career.interest[0].responded = true;
    pages->Show();
    EXPECT_EQ(root.Find("hub-suitor"), nullptr);
}

TEST_F(HubTest, TheLastMatchOfAWeekIsToldInFigures) {
    data.career.lastMatchDay = GameCalendar::TodayOf(&data.career);
    data.world.heroPress.lastMatch = {.day = data.career.lastMatchDay,
                                      .rating = 7.9f,
                                      .teamScore = 2,
                                      .opponentScore = 1,
                                      .outcome = 1,
                                      .xp = 84};
    data.career.lastReport = {{LineKind::Score, LineTone::Plain, "Midweek: 0:0"},
                              {LineKind::Score, LineTone::Plain, "Last match: 2:1"}};
    career.Open<WeekSummary>();
    const std::string told = root.FindClass("week__match")->WholeText();
    for (const char* part : {"2:1", "7,9", "+84 XP", "Midweek: 0:0"})
        EXPECT_NE(told.find(part), std::string::npos) << part;
    EXPECT_EQ(told.find("Last match"), std::string::npos);

    data.world.heroPress.lastMatch.outcome = -1;  // he has won a second leg, and is out
    EXPECT_EQ(WeekScoreOf(*career.career)->outcome, "Поражение по пенальти");

    data.world.heroPress.lastMatch = {};  // he has left that club
    career.CloseAll();
    career.Open<WeekSummary>();
    EXPECT_EQ(root.WholeText().find("Последний матч"), std::string::npos) << "its line says so";
}

TEST_F(HubTest, WhoeverUnfoldsAWeeksEventsReadsAllOfTheNextWeeks) {
    for (const bool first : {true, false}) {
        data.career.lastReport.assign(4, {LineKind::Event, LineTone::Plain, "."});
        data.career.lastReport.back().text = "Last";
        career.Open<WeekSummary>();
        EXPECT_EQ(root.WholeText().find("Last") == std::string::npos, first);
        if (first) EXPECT_TRUE(screen.Click("week-more"));
        career.CloseAll();
    }
}

TEST_F(HubTest, AfterACupsMatchNobodySpeaksOfTheLeaguesRound) {
    LeagueState& division = *data.world.FindByLeagueId(data.career.leagueId);
    division.round = 1;
    data.career.lastMatchDay = GameCalendar::TodayOf(&data.career);
    data.career.pendingInterviewId = Shipped().interviews.front().id;
    const auto played = std::find_if(
        division.fixtures.begin(), division.fixtures.end(),
        [&](const Fixture& one) { return one.round == 0 && one.Involves(data.career.clubId); });
    for (const bool league : {true, false}) {
        data.world.heroPress.lastMatch = {
            .day = data.career.lastMatchDay,
            .opponentId = league ? played->Of(data.career.clubId).opponentId : "abroad"};
        career.CloseAll();
        career.Open<InterviewPage>();
        EXPECT_EQ(root.WholeText().find("1-Й ТУР") != std::string::npos, league);
    }
}

TEST_F(HubTest, WhoeverIsHiredHasHisWageBehindTheChoice) {
    for (const EventDef& event : Shipped().events)
        for (size_t i = 0; i < event.options.size(); ++i) {
            const LifestyleItemDef* hired =
                LifestyleService::Find(Shipped().lifestyle, event.options[i].grantsLifestyleId);
            if (!hired) continue;
            data.career.pendingEventId = event.id;
            career.Open<EventPage>();
            const Element* choice = root.Find("option-" + std::to_string(i));
            ASSERT_NE(choice, nullptr) << event.id;
            EXPECT_NE(choice->WholeText().find(Money::PerWeek(hired->weeklyUpkeep)),
                      std::string::npos)
                << event.id;
            return;
        }
    FAIL() << "nobody is hired";
}

TEST_F(HubTest, WhoeverOffersABusinessSaysWhatItCostsAndTakesNoMore) {
    data.career.pendingEventId = "fan_peanut_seller";
    data.player.money = 1000;
    career.Open<EventPage>();
    const LifestyleItemDef& peanuts =
        *LifestyleService::Find(Shipped().lifestyle, "venture_peanuts");
    EXPECT_NE(root.Find("option-0")->WholeText().find(Money::Format(peanuts.price)),
              std::string::npos);
    ASSERT_TRUE(screen.Click("option-0"));
    screen.Wait(1);
    EXPECT_EQ(data.player.money, 1000 - peanuts.price);
    ASSERT_EQ(data.player.deposits.size(), 1u);
    EXPECT_EQ(data.player.deposits[0].id, peanuts.id);
}

TEST_F(HubTest, AClosenessThatIsGoneIsNoPrice) {
    data.career.pendingEventId = "parents_sold_medals";
    for (const float parents : {0.2f, 0.0f}) {
        data.player.relations.parents = parents;
        career.CloseAll();
        career.Open<EventPage>();
        EXPECT_EQ(root.WholeText().find("БЛИЗОСТЬ С РОДНЫМИ") != std::string::npos, parents > 0);
    }
}

TEST_F(HubTest, AMatchsBonusStandsInTheWeeksAccountWhichAddsUp) {
    Career& open = *career.career;
    const int64_t before = data.player.money;
    GameFlow::EndWeek(open, {.matchBonus = 500, .playsClubFootball = true});
    const WeekMoney money = open.Kept<WeekMoney>();
    EXPECT_EQ(data.player.money - before, money.wage + money.bonuses + money.brands - money.upkeep);
    EXPECT_EQ(money.bonuses, GameFlow::FootballNet(open, 500)) << "as the match has told it";
    career.CloseAll();
    career.Open<WeekSummary>();
    for (const int64_t sum : {money.wage, money.bonuses})
        EXPECT_NE(root.WholeText().find("+" + Money::Format(sum)), std::string::npos) << sum;
}

// A match that he has watched from the stand since then has its own words.
TEST_F(HubTest, TheWeeksSlipTellsNoMatchOfAnEarlierWeek) {
    Career& open = *career.career;
    data.career.lastMatchDay = GameCalendar::TodayOf(&data.career);
    data.world.heroPress.lastMatch = {
        .day = data.career.lastMatchDay, .teamScore = 3, .opponentScore = 1, .outcome = 1};
    for (const bool his : {true, false}) {
        open.Tell(LineKind::Match, "A cup tie");
        open.ShowReport();
        pages->Show();
        EXPECT_EQ(root.Find("hub-week")->WholeText().find("3:1") != std::string::npos, his);
    }
}

// What the hub says of the match that comes is what the tap then does.
TEST_F(HubTest, WhoeverIsBannedIsNotInvitedToPlay) {
    Career& open = *career.career;
    while (!GameFlow::CalendarHasMatch(open))
        GameFlow::EndWeek(open, {});
    const auto matchDay = [&] {
        data.career.pendingEventId.clear();
        data.career.calendarDay = GameCalendar::ToDay(GameFlow::CalendarTarget(open));
        ASSERT_TRUE(GameFlow::CalendarCanPlay(open));
        pages->Show();
    };
    const auto says = [&](std::string_view name, std::string_view text) {
        return root.Find(name)->WholeText().find(text) != std::string::npos;
    };
    data.player.energy = 0.25f;
    matchDay();
    EXPECT_TRUE(GameFlow::ShouldOfferEnergy(open));
    const RivalState rival = std::exchange(data.career.rival, {.name = "Some Rival", .ovr = 99});
    EXPECT_FALSE(GameFlow::ShouldOfferEnergy(open)) << "he would sit on the bench with it, too";
    data.career.rival = rival;
    data.player.domesticSuspension = 1;
    matchDay();
    EXPECT_FALSE(GameFlow::ShouldOfferEnergy(open));
    EXPECT_TRUE(says("role", "Пропустишь матч"));
    EXPECT_TRUE(says("play", "Матч пройдёт без тебя"));

    data.career.rival = {.name = "Some Rival", .ovr = 90};
    data.career.offseasonWeeksLeft = 2;
    matchDay();
    EXPECT_TRUE(says("role", "В старте")) << "friendlies know neither bans nor the bench";
    EXPECT_TRUE(says("play", "Играть товарищеский матч"));
}

TEST_F(HubTest, WhoIsStillTiredAfterABreatherCanHaveADrink) {
    data.player.energy = 0.05f;
    data.player.money = 10'000;
    bool plays = false;
    career.Open<EnergyOffer>([&] { plays = true; });
    EXPECT_TRUE(screen.Click("energy-rest"));
    EXPECT_FALSE(plays) << "he would sit on the bench";
    EXPECT_TRUE(screen.Click("energy-drink"));
    EXPECT_TRUE(plays);
}

TEST_F(HubTest, AClubPlaysWithoutHimOnlyWhileHeIsHurt) {
    for (Fixture& fixture : GameFlow::PlayerDivision(*career.career)->fixtures)
        fixture.played |= fixture.round == 0;  // the next one comes in another week
    for (const int weeks : {1, 9}) {
        data.player.injuryWeeksLeft = weeks;
        pages->Show();
        const bool misses = root.WholeText().find("Клуб играет без тебя") != std::string::npos;
        EXPECT_EQ(misses, weeks > 1) << weeks;
    }
}

TEST_F(HubTest, WhoIsFitAgainByTheFirstRoundReadsWhoStartsIt) {
    data.career.calendarDay = 0;  // that of the camp
    data.career.offseasonWeeksLeft = data.career.preseasonFriendlies = 1;
    data.career.preseasonSeason = data.career.season;
    data.career.rival = {.name = "Some Rival", .ovr = 60};
    for (const int weeks : {9, 2}) {
        data.player.injuryWeeksLeft = weeks;
        PreseasonVerdict::OpenOnce(career);
        EXPECT_EQ(career.Find<PreseasonVerdict>() != nullptr, weeks == 2) << weeks;
    }
    EXPECT_NE(root.WholeText().find("Разница "), std::string::npos) << "the camp is a part of it";
    EXPECT_FALSE(data.career.preseasonVerdictShown) << "the page may go before he has read it";
    EXPECT_TRUE(screen.Click("verdict-ok"));
    PreseasonVerdict::OpenOnce(career);
    EXPECT_FALSE(career.Find<PreseasonVerdict>());
}

TEST_F(HubTest, NoPlayoffIsPutOffForWhoeverIsHurt) {
    data.player.injuryWeeksLeft = 3;
    data.career.playoff.active = true;
    data.career.playoff.opponentId = data.world.divisions[0].clubIds[0];
    data.career.calendarDay = GameCalendar::ToDay(GameFlow::CalendarTarget(*career.career));
    pages->Show();
    EXPECT_EQ(root.Find("play")->WholeText().find("Матч пройдёт без тебя"), 0u);
}

TEST_F(HubTest, AHolidaySpentWithHisCountryBringsTheExperienceOfItsMatches) {
    const auto note = [&] { return WeekPlan::Notes(*career.career).at(0).text; };
    data.career.offseasonWeeksLeft = GameCalendar::PreseasonWeeks + 3;
    EXPECT_NE(note().find("XP за неделю не будет"), std::string::npos);
    data.national.pendingMatch = true;
    EXPECT_NE(note().find("XP дают только матчи"), std::string::npos) << note();
}

TEST_F(HubTest, WhoeverHasNoChoiceCanStillAskWhatTheWeekBrings) {
    data.player.injuryWeeksLeft = 3;
    pages->Show();
    EXPECT_FALSE(root.Find("week-focus"));
    EXPECT_TRUE(screen.Click("match.week"));
    career.Back();
    data.player.injuryWeeksLeft = 0;
    data.career.offseasonWeeksLeft = GameCalendar::PreseasonWeeks + 3;
    pages->Show();
    EXPECT_FALSE(root.Find("week-focus"));
    EXPECT_TRUE(screen.Click("match.preseason"));
}

TEST_F(HubTest, TreatmentAndHolidaysAreFoundWhereTheWeekHasNoChoice) {
    data.player.injuryWeeksLeft = 3;
    pages->Show();
    ASSERT_TRUE(screen.Click("hub-recovery"));
    EXPECT_TRUE(root.Find("service-rehab_clinic"));
}

// The switch is small while nothing hangs on it, else it says what each choice does.
TEST_F(HubTest, TheWeeksChoiceTellsWhatItCosts) {
    const auto choice = [&](float energy, WeekFocus focus) {
        data.player.energy = energy;
        data.career.weekFocus = focus;
        pages->Show();
        return root.Find("week-focus")->WholeText();
    };
    EXPECT_EQ(choice(1, WeekFocus::Training).find("энергия"), std::string::npos);
    EXPECT_TRUE(root.Find("week-focus")->HasClass("row--quiet"));
    const std::string trains = choice(0.1f, WeekFocus::Training);
    EXPECT_FALSE(root.Find("week-focus")->HasClass("row--quiet"));
    EXPECT_NE(trains.find("энергия к новой неделе: "), std::string::npos) << trains;
    const float tired = GameFlow::EnergyNextWeek(*career.career, WeekFocus::Training);
    EXPECT_GT(GameFlow::EnergyNextWeek(*career.career, WeekFocus::Rest), tired + 0.1f);
    EXPECT_FLOAT_EQ(data.player.energy, 0.1f) << "asking costs nothing";
    EXPECT_EQ(trains.find("риск травмы"), std::string::npos) << "nobody plays: " << trains;
    while (!GameFlow::CalendarHasMatch(*career.career))
        GameFlow::EndWeek(*career.career, {});
    const std::string rests = choice(0.1f, WeekFocus::Rest);
    EXPECT_NE(rests.find("риск травмы"), std::string::npos) << "the match comes first: " << rests;
}

TEST_F(HubTest, TheWeeksChoicePromisesTheExperienceThatHeCanSpend) {
    data.career.weekFocus = WeekFocus::Training;
    data.career.personalCoach.emplace().bonus = 0.5f;
    const auto shows = [&](const char* xp) {
        pages->Show();
        return root.Find("week-focus")->WholeText().find(xp) != std::string::npos;
    };
    EXPECT_TRUE(shows("+30 XP"));
    data.player.developmentFocus = static_cast<int>(AttributeType::Finishing) + 1;
    EXPECT_TRUE(shows("+20 XP")) << "the trainer's part goes into his finishing";
}

TEST_F(HubTest, NobodyHasAStarForTheFormBeforeHisInjury) {
    data.player.recentRatings = {8, 8};
    const auto star = [this] {
        pages->Show();
        return root.WholeText().find("★ Форма") != std::string::npos;
    };
    EXPECT_TRUE(star());
    data.player.injuryWeeksLeft = 9;
    EXPECT_FALSE(star());
    data.player.injuryWeeksLeft = 0;
    data.player.formShortage = 0.5f;
    EXPECT_FALSE(star());
}

TEST_F(HubTest, WhoDoesNotStartReadsTheGapOfTheCoachsDecision) {
    data.career.rival = {.name = "Some Rival", .ovr = 60};
    pages->Show();
    const float gap = DuelGap::Of(*career.career).total;
    ASSERT_LT(gap, 0);
    EXPECT_NE(Page("match").WholeText().find("Разница " + DuelGap::Signed(gap)), std::string::npos);
}

TEST_F(HubTest, TirednessIsTheReasonOnlyWhereRestWouldHelp) {
    data.player.energy = 0.3f;
    for (const int rival : {30, 90}) {
        data.career.rival = {.name = "Some Rival", .ovr = rival};
        pages->Show();
        career.Open<DuelSheet>();
        const std::string told = root.WholeText();
        career.Back();
        for (const char* reason : {"в старт не ставят ниже", "В старт не ставят ниже"})
            EXPECT_EQ(told.find(reason) != std::string::npos, rival == 30) << rival << reason;
    }
}

TEST_F(HubTest, WhoDoesNotPlayReadsWhenHeGetsHisChance) {
    CareerState& state = data.career;
    state.rival = {.name = "Some Rival", .ovr = 90};
    std::string told;
    const auto plays = [&] {
        GameFlow::RefreshSquadRole(*career.career);
        return state.squadRole != SquadRole::Bench;
    };
    for (; !plays(); ++state.benchWeeksInRow) {
        career.Open<DuelSheet>();
        told = root.WholeText();
        career.Back();
    }
    EXPECT_NE(told.find("Ещё 1 неделя в запасе — и тренер даст шанс."), std::string::npos);
}

TEST_F(HubTest, OnTheBenchOfANewClubHeMayAskForALoan) {
    data.career.rival = {.name = "Some Rival", .ovr = 90};
    data.career.squadRole = SquadRole::Bench;
    data.career.benchWeeksInRow = 20;
    TalkPage& talk = career.Open<TalkPage>(ClubTalkService::Request::Loan);
    EXPECT_NE(root.Find("way-0")->WholeText().find("при отказе настрой −"), std::string::npos);
    EXPECT_TRUE(screen.Click("way-0"));
    EXPECT_NE(career.Top(), &talk);
    EXPECT_FALSE(GameFlow::CanTalkToClub(*career.career));
    EXPECT_TRUE(screen.Click("confirm"));
    career.Open<TalkPage>();
    EXPECT_EQ(root.Find("way-0"), nullptr);  // once a season
}

TEST_F(HubTest, AChanceIsToldOnlyWhereHeCanAsk) {
    using enum ClubTalkService::Request;
    CareerState& state = data.career;
    const auto tellsChance = [&](ClubTalkService::Request request) {
        career.Open<TalkPage>(request);
        const bool asks = root.Find("way-0");
        const float chance =
            GameFlow::TalkChance(*career.career, request, ClubTalkService::Tone::Ask);
        const std::string row =
            root.Find("request-" + std::to_string(static_cast<int>(request)))->WholeText();
        const bool tells = row.find(ClubTalkService::ChanceLabel(chance)) != row.npos;
        EXPECT_EQ(tells, asks);
        career.Back();
        return tells;
    };
    state.squadRole = SquadRole::Bench;
    EXPECT_TRUE(tellsChance(Transfer));
    EXPECT_TRUE(tellsChance(Loan));
    state.transferListed = state.loanApproved = true;
    EXPECT_FALSE(tellsChance(Transfer));
    EXPECT_FALSE(tellsChance(Loan));
    state.transferListed = state.loanApproved = false;
    state.contractSeasonsLeft = 1;
    state.week = state.matchWeek = 35;
    EXPECT_FALSE(tellsChance(Transfer)) << "his contract ends before the next window";
    EXPECT_FALSE(tellsChance(Loan));
    state.squadRole = SquadRole::Starter;
    EXPECT_TRUE(tellsChance(Contract));
    state.lastRequestSeason = state.season;
    EXPECT_FALSE(tellsChance(Contract));
}

TEST_F(HubTest, WhoComesBackReadsOnWhereHeWas) {
    for (const auto tab : {CareerPages::Match, CareerPages::Training}) {
        pages->Show(tab);
        screen.Wait(1);  // the pages beside it are filled in advance
        const auto list = [&] { return Page(pages->Seen().Name()).FindKind<ScrollView>(); };
        list()->ScrollTo({0, 300});
        career.Open<TalkPage>();
        career.Back();
        screen.Wait(0.1);
        EXPECT_EQ(list()->Offset().y, 300) << pages->Seen().Name();
    }
}

TEST_F(HubTest, ATapOnWhereHeIsLeadsToItsTop) {
    pages->Show(CareerPages::Profile);
    const auto body = [&] { return static_cast<ScrollView*>(root.Find("profile-0")); };
    body()->ScrollTo({0, 300});
    screen.Click("nav-profile");
    EXPECT_EQ(body()->Offset().y, 0);
    body()->ScrollTo({0, 300});
    screen.Click(*Page("profile").FindClass("tab--on"));
    EXPECT_EQ(body()->Offset().y, 0);
}
