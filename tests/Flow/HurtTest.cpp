// A hero who is hurt, lent or out of money: what goes on without him, and what comes back.
#include <functional>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Dates.h"
#include "Flow/Deals/People.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/MatchDay.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/WeekEnd.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Tournaments.h"
#include "Flow/RunningCalendar.h"
#include "Flow/SampleDays.h"
#include "Flow/TransferNotice.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/EndWeek.h"
#include "Flow/Week/PassingWeek.h"
#include "Flow/Week/Rest.h"
#include "Hero/MeetingMemory.h"
#include "Life/LifeContext.h"
#include "Life/LifestyleService.h"
#include "Life/Things.h"
#include "Life/WageDelayService.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Press/LeagueRuns.h"
#include "Season/CupService.h"
#include "Season/LeagueTimetable.h"
#include "Season/NationalSchedule.h"

// In Russia nobody plays for twelve weeks of the winter.
TEST(HurtTest, WeeksWithoutAMatchTakeNothingAndMissedMatchesCountForHisBan) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {.seed = 4, .countryId = "rus"});
    Career& career = player.Open();
    CareerState& state = career.state;
    const LeagueTimetable& rounds =
        GameFlow::TimetableOf(career, *GameFlow::PlayerDivision(career));
    ASSERT_GT(rounds.breakWeeks, 6);
    while (state.matchWeek < rounds.firstBreakWeek - 3)
        player.LiveWeek();
    career.hero.suspensionMatches = 2;
    career.hero.injuryWeeksLeft = career.hero.injuryWeeksTotal = 20;
    const int played = GameFlow::ClubLeagueMatchesPlayed(career);
    const auto missed = [&] { return GameFlow::ClubLeagueMatchesPlayed(career) - played; };
    while (state.matchWeek < rounds.firstBreakWeek) {
        player.LiveWeek();
        EXPECT_EQ(career.hero.suspensionMatches, std::max(0, 2 - missed()));
    }
    EXPECT_GE(missed(), 2);
    state.starterGuaranteeWeeksLeft = 12;
    state.rival.startsThisSeason = 0;
    for (int week = 0; week < 3; ++week)  // before the winter's transfers
        player.LiveWeek();
    EXPECT_EQ(state.rival.startsThisSeason, 0) << "nobody has played";
    EXPECT_EQ(state.starterGuaranteeWeeksLeft, 12) << "nor could he";
}

TEST_F(SampleDayTest, WhoLiesHurtAllSummerHasNoMedal) {
    NationalState& national = data->national;
    CupState& finals = data->world.nationCups.emplace_back();
    finals.cupId = national.tournamentId = "nt_euro";
    finals.started = national.pendingTournamentMatch = true;
    finals.clubIds = {"lie", state.countryId};
    CupService::RebuildTies(finals);
    national.caps = national.tournamentStartCaps = 20;
    GameFlow::MissTournamentMatch(career);
    EXPECT_TRUE(finals.finished && national.tournamentId.empty());
    EXPECT_TRUE(national.tournamentHistory.empty());
    EXPECT_EQ(national.tournamentsPlayed + national.tournamentsWon, 0);
    career.ShowReport();
    const std::string first = ": " + career.World().ClubName(state.countryId) + " — ";
    EXPECT_NE(state.lastReport.at(0).text.find(first), std::string::npos);
}

TEST_F(SampleDayTest, WhatHisCountryPlaysWithoutHimCountsForHisBan) {
    state.week = GameCalendar::FifaWeeks(state.season)[0];
    GameFlow::EnsureNationalPlan(career);
    int counting = 0;  // it may rest on one of the two days: then it plays a friendly
    for (int& match = data->national.windowMatchesPlayed; match < 2; ++match)
        counting += GameFlow::CurrentNationalMatch(career)->Competitive();
    data->national.windowMatchesPlayed = 0;
    hero.nationalSuspension = 3;
    hero.injuryWeeksLeft = 9;
    GameFlow::EndWeek(career, {.playsClubFootball = false});
    EXPECT_GT(counting, 0);
    EXPECT_EQ(hero.nationalSuspension, 3 - counting);
}

TEST(HurtTest, HisTeamRemembersWhomItHasMetWithoutHim) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {.seed = 4});
    Career& career = player.Open();
    const std::string& club = career.state.clubId;
    career.hero.injuryWeeksLeft = career.hero.injuryWeeksTotal = 20;
    while (GameFlow::PlayerDivision(career)->round < 3)
        player.LiveWeek();
    const Fixture::Side last =
        LeagueRuns(*GameFlow::PlayerDivision(career)).Of(club).latest->Of(club);
    const ClubMeeting* meeting = MeetingMemory::Find(career.state, last.opponentId);
    ASSERT_TRUE(meeting);
    EXPECT_EQ(meeting->teamScore, last.scored);
    EXPECT_EQ(meeting->opponentScore, last.conceded);
}

TEST_F(SampleDayTest, HisTeamRemembersACupMatchWithoutHim) {
    state.meetings.clear();
    while (!GameFlow::MidweekOpen(career) || GameFlow::PendingCups(career).empty())
        state.week = ++state.matchWeek;
    const std::string opponent = CupService::FindTie(GameFlow::PendingCups(career)[0], state.clubId)
                                     ->OpponentOf(state.clubId);
    GameFlow::CloseMidweek(career);
    EXPECT_TRUE(MeetingMemory::Find(state, opponent));

    state.meetings.clear();
    state.playoff.active = state.playoff.twoLegs = true;
    state.playoff.opponentId = opponent;
    GameFlow::WatchClubMatch(career, {.playoff = true});
    EXPECT_TRUE(MeetingMemory::Find(state, opponent)) << "in a play-off";
}

TEST_F(SampleDayTest, OnlyAWeekOfTwoMatchesKeepsHimFromHisFamily) {
    const auto lost = [&](bool midweek) {
        const float before = hero.relations.parents = 0.5f;
        if (midweek) GameFlow::EndMidweek(career, {});
        GameFlow::EndWeek(career, {});
        return before - hero.relations.parents;
    };
    const float usual = lost(false);
    EXPECT_GT(lost(true), usual);
}

// The evening on which he is hurt takes nothing of it, but the end of the same week does.
TEST_F(SampleDayTest, HeIsOutForAsLongAsHeWasTold) {
    MatchResult result;
    result.minutes = 40;
    result.injuryWeeks = 3;
    for (const bool midweek : {false, true}) {
        GameFlow::AfterMatch(career, {.midweek = midweek}, result, [] {});
        if (midweek) GameFlow::EndMidweek(career, {});
        for (int left = 3 - midweek; left >= 0; --left) {
            GameFlow::EndWeek(career, {});
            EXPECT_EQ(hero.injuryWeeksLeft, left);
        }
    }
}

TEST_F(SampleDayTest, WhoHasPlayedHisLastMatchForHisCountryMissesNone) {
    while (!GameFlow::IsFifaWeekNow(career))
        state.week = ++state.matchWeek;
    GameFlow::EnsureNationalPlan(career);
    data->national.farewellAnnounced = true;
    hero.nationalYellowCards = 1;
    EXPECT_EQ(GameFlow::BeginNationalMatch(career).value().setup->yellowWarning, "");
    MatchResult result;
    result.sendOff = CardKind::StraightRed;
    result.injuryWeeks = 3;
    GameFlow::EndNationalMatch(
        career, {.competition = MatchCompetition::National, .farewell = true}, result);
    EXPECT_EQ(hero.nationalSuspension, 0);
    for (const ReportLine& line : state.thisWeek.lines)
        EXPECT_EQ(line.text.find("без тебя"), line.text.npos) << line.text;
}

TEST_F(SampleDayTest, WhoIsHurtInTheFirstOfTwoMatchesHearsOfTheSecond) {
    state.week = GameCalendar::FifaWeeks(state.season)[0];
    GameFlow::EnsureNationalPlan(career);
    data->national.calledUp = true;
    MatchResult result;
    result.injuryWeeks = 3;
    GameFlow::EndWeek(career, *GameFlow::EndNationalMatch(
                                  career, {.competition = MatchCompetition::National}, result));
    EXPECT_TRUE(FirstOf(state.lastReport, [](const ReportLine& line) {
        return line.text.starts_with("Без тебя сборная");
    }));
}

struct LentTest : SampleDayTest {
    ContractOffer GoAndComeBack(int trustThere) {
        state.coach = {"Vic Moor"};
        ContractOffer loan;
        loan.isLoan = true;
        loan.wagePerWeek = state.wagePerWeek;
        const auto& clubs = GameFlow::PlayerDivision(career)->clubIds;
        loan.clubId = *FirstOf(clubs, [&](const std::string& id) { return id != state.clubId; });
        GameFlow::SignContract(career, loan);
        state.coachTrust = state.teamTrust = state.fanTrust = trustThere;
        GameFlow::ReturnFromLoan(career);
        return loan;
    }
};

TEST_F(LentTest, TheTrustOfAnotherClubStaysThere) {
    for (const int trust : {5, 95}) {
        GoAndComeBack(trust);
        EXPECT_NEAR(state.coachTrust, 50, 15) << "the coach has never seen him";
        EXPECT_NEAR(state.fanTrust, 50, 15);
    }
}

TEST_F(LentTest, WhomTheClubBuysThenIsNoNewcomerThere) {
    ContractOffer offer = GoAndComeBack(60);
    offer.isLoan = false;
    offer.isLoanBuyout = true;
    career.hero.social = {};
    GameFlow::SignContract(career, offer);
    EXPECT_EQ(career.hero.social.pending.kind, HeroPostKind::Renewal);
    const auto& notices = career.Kept<TransferNotices>();
    ASSERT_EQ(notices.size(), 2u);
    EXPECT_EQ(notices[0].kind, TransferNotice::Kind::Loan);
    EXPECT_EQ(notices[1].kind, TransferNotice::Kind::Buyout);
}

TEST_F(SampleDayTest, HisTrainerGoesBeforeHisHome) {
    const LifestyleItemDef& home = *FindById(career.content.lifestyle, "home_garden");
    hero.ownedLifestyle.clear();
    hero.money = home.price;
    ASSERT_TRUE(LifestyleService::TryBuy(GameFlow::LifeOf(career), home, false));
    state.personalCoach.emplace().wagePerWeek = 1'000'000;
    GameFlow::EndWeek(career, {.playsClubFootball = false});
    EXPECT_FALSE(state.personalCoach);
    EXPECT_TRUE(LifestyleService::IsOwned(hero, home));
}

TEST_F(SampleDayTest, HisClubPaysWhatItOwesHimBeforeHeLosesSomething) {
    for (const int64_t owed : {1, 1'000'000}) {
        hero.money = 0;
        state.personalCoach.emplace().wagePerWeek = 500'000;
        WageDelayService::Defer(state);
        state.deferredWage = owed;
        GameFlow::EndWeek(career, {.playsClubFootball = false});
        EXPECT_EQ(state.personalCoach.has_value(), owed > 1);
    }
}

TEST_F(SampleDayTest, HeIsToldWhatAnInvestmentHasBrought) {
    hero.deposits = {{.stake = 1'000'000,
                      .weeksLeft = 1,
                      .totalWeeks = 30,
                      .successReturn = 1'500'000,
                      .outcomeLocked = true}};
    GameFlow::EndWeek(career, {.playsClubFootball = false});
    EXPECT_TRUE(FirstOf(state.lastReport, [&](const ReportLine& line) {
        return line.text.find(Money::Format(1'500'000)) != line.text.npos;
    }));
}

TEST_F(SampleDayTest, HisAgentTakesHisPartOfWhatTheClubPays) {
    state.marketer.reset();
    state.agent.reset();
    const int64_t alone = GameFlow::FootballNet(career, 10'000);
    state.agent.emplace().commission = 0.1f;
    EXPECT_NEAR(GameFlow::FootballNet(career, 10'000), alone - 1'000, 1);
}

TEST_F(SampleDayTest, AHomeAndATrainerGiveTheEnergyThatTheirPagesPromise) {
    const auto rested = [this] {
        PlayerState tired = hero;
        GameFlow::RestForWeek(career, tired, WeekFocus::Training, false);
        return tired.energy;
    };
    hero.energy = 0.3f;
    hero.ownedLifestyle.clear();
    const float without = rested();
    const auto& pool = career.content.lifestyle;
    const LifestyleItemDef& home = *LifestyleService::Find(pool, "home_garden");
    LifestyleService::Own(hero, home, LifestyleOrigin::Bought, {1, 1});
    LifestyleService::EnsureActive(hero, pool);
    const float atHome = rested();
    EXPECT_NEAR(atHome - without, home.weeklyEnergyBonus, 0.0001f);
    state.personalCoach = {.trait = TrainerTrait::Recovery};
    const auto effects =
        GameFlow::EffectsOf(career, {}, *GameFlow::HiredPerson(career, PeopleRole::Coach));
    const PersonEffect* energy =
        FirstOf(effects, [](const PersonEffect& one) { return one.name == "Энергия в неделю"; });
    ASSERT_TRUE(energy);
    EXPECT_EQ(energy->after, L::F("{0:+0.0%}", rested() - atHome));
}

TEST_F(SampleDayTest, WhatIsGoodForHimHelpsEachWeek) {
    const auto lives = [this](const char* id) {
        const auto& pool = career.content.lifestyle;
        LifestyleService::Own(hero, *LifestyleService::Find(pool, id), LifestyleOrigin::Bought,
                              {1, 1});
        LifestyleService::EnsureActive(hero, pool);
    };
    const auto morale = [this] {
        PassingWeek week;
        hero.morale = 0.5f;
        GameFlow::RestFromWeek(career, week);
        GameFlow::SettleMorale(career, week);
        return hero.morale;
    };
    const auto energy = [this] {
        PassingWeek week;
        hero.energy = 0.3f;
        GameFlow::RestFromWeek(career, week);
        return hero.energy;
    };
    const auto health = [this] {
        PassingWeek week;
        hero.injuryWeeksLeft = hero.injuryWeeksTotal = 60;
        for (int i = 0; i < 20; ++i)
            GameFlow::Heal(career, week);
        return static_cast<float>(-hero.injuryWeeksLeft);
    };
    struct Case {
        const char* what;
        std::function<void()> has;
        std::function<float()> helps;
    };
    for (const Case& of : {
             Case{"a home", [&] { lives("home_garden"); }, morale},
             {"his fans", [&] { state.fanTrust = 100; }, morale},
             {"the armband", [&] { state.captain = true; }, morale},
             {"a trainer", [&] { state.personalCoach = {.trait = TrainerTrait::OwnMan}; }, morale},
             {"a week of rest", [&] { state.weekFocus = WeekFocus::Rest; }, energy},
             {"a surgeon", [&] { lives("back_3"); }, health},
         }) {
        hero.ownedLifestyle.clear();
        state.fanTrust = 50;
        state.captain = false;
        state.personalCoach.reset();
        state.weekFocus = WeekFocus::Training;
        const float before = of.helps();
        of.has();
        EXPECT_GT(of.helps(), before) << of.what;
    }
}

TEST_F(SampleDayTest, AWeekGoesOnWithWhatHeHasBegun) {
    hero.lifeSupport.emplace_back().weeksLeft = 3;
    state.lifePlanActive = true;
    state.lifePlanWeeksLeft = 3;
    const auto followers = hero.social.followers;
    GameFlow::EndWeek(career, {});
    EXPECT_EQ(hero.lifeSupport.front().weeksLeft, 2);
    EXPECT_EQ(state.lifePlanWeeksLeft, 2);
    EXPECT_NE(hero.social.followers, followers);
}

TEST_F(SampleDayTest, AMidweekThatIsOverTakesNoMoreOfHisStrength) {
    while (!GameFlow::PlayerLeagueMidweek(career) || GameFlow::IsFifaWeekNow(career))
        state.week = ++state.matchWeek;
    ASSERT_GT(GameFlow::MidweekGamesAhead(career), 0);
    state.midweekPlayed = state.matchWeek;
    EXPECT_EQ(GameFlow::MidweekGamesAhead(career), 0);
    state.recoveredDays = 3;
    GameFlow::EndWeek(career, {});
    EXPECT_EQ(state.recoveredDays, 0) << "next week he rests as long as ever";
}

// Nobody reads the weeks in which nothing is asked of him.
TEST_F(SampleDayTest, WhatHeLosesWhileTimeRunsIsToldOnceItStands) {
    hero.injuryWeeksLeft = hero.injuryWeeksTotal = 20;
    hero.ageYears = 30;
    state.personalCoach = TrainerState{.name = "Vera Stone", .trait = TrainerTrait::Youth};
    state.captain = true;
    state.coachTrust = state.teamTrust = state.fanTrust = 0;
    SponsorContract& deal = hero.sponsors.emplace_back();
    deal.sponsorId = career.content.sponsors.front().id;
    deal.endDay = 1;
    for (int week = 0; week < 2; ++week) {
        career.Kept<RunningCalendar>().running = true;
        GameFlow::EndWeek(career, {.playsClubFootball = false});
    }
    for (const char* lost : {"Vera Stone уходит", "Повязку с тебя сняли", "закончился."})
        EXPECT_TRUE(FirstOf(state.lastReport, [lost](const ReportLine& line) {
            return line.text.find(lost) != line.text.npos;
        })) << lost;
    EXPECT_FALSE(state.captain);
}

TEST_F(SampleDayTest, TimeStandsStillBeforeHeLosesSomethingForWantOfMoney) {
    hero.injuryWeeksLeft = hero.injuryWeeksTotal = 20;
    TrainerState& trainer = state.personalCoach.emplace();
    trainer.wagePerWeek = GameFlow::WeeklyIncome(career) + 1000;
    hero.money = 2500;
    for (int day = 0; day < 100 && (day < 1 || GameFlow::CalendarRunning(career)); ++day) {
        if (day < 1) GameFlow::CalendarAction(career);
        GameFlow::AdvanceCalendarDay(career);
    }
    EXPECT_TRUE(state.personalCoach);
    EXPECT_TRUE(GameFlow::CantPayNextWeek(career));
}
