// How a career runs from day to day: where it stops, what it saves, what it shows.
#include <gtest/gtest.h>

#include "Context/GameCalendar.h"
#include "Core/Plural.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Fame.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/LeagueRound.h"
#include "Flow/MatchInPlay.h"
#include "Flow/RunningCalendar.h"
#include "Flow/ShippedContent.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/PassingWeek.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/ReputationService.h"
#include "Life/LifestyleService.h"
#include "Life/Things.h"
#include "Match/MatchResult.h"
#include "Match/MatchTaskService.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Records/SaveData.h"
#include "Save/SaveService.h"
#include "Season/LeagueService.h"
#include "World/WorldRecordService.h"

// Else the same week would be told again after a reload.
TEST(Career, IsSavedWithNothingLeftToTell) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    SaveService saves;
    SaveData& slot = saves.OpenSlot(1);
    slot.player.positionId = slot.career.clubId = "some";
    int times = 0;
    saves.OnBeforeSave = [&](SaveData&) {
        ++times;
        EXPECT_TRUE(player.Open().state.thisWeek.lines.empty());
    };
    player.Open().saves = &saves;
    for (int week = 0; week < 12; ++week)
        player.LiveWeek();
    EXPECT_GT(times, 12);
    player.Open().saves = nullptr;
}

// Else he could be asked again once he has read what came of it.
TEST(Career, AnAnswerIsSavedAtOnceWithWhatCameOfIt) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    SaveService saves;
    SaveData& slot = saves.OpenSlot(1);
    slot.player.positionId = slot.career.clubId = "some";
    size_t saved = 0;
    saves.OnBeforeSave = [&](SaveData&) { saved = career.state.lastReport.size(); };
    career.saves = &saves;
    career.state.pendingEventId = "fan_peanut_seller";
    GameFlow::ChooseEventOption(career, 1);
    EXPECT_GT(saved, 0u);
    EXPECT_EQ(saved, career.state.lastReport.size());
    career.saves = nullptr;
}

TEST(Career, ASituationKnowsHowFarTheRecordIs) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    const auto* record = WorldRecordService::Find(
        career.data.world, WorldRecordService::SeasonKey(career.state.leagueId));
    career.hero.seasonTotals.goals = static_cast<int>(record->value) - 1;
    career.state.pendingEventId = "press_record_holder_calls";
    EXPECT_NE(GameFlow::PendingEvent(career)->text.find(Plural::Goals(2)), std::string::npos);
}

// Else what came of it is a riddle.
TEST(Career, AnInterviewIsToldWithHisAnswer) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    const InterviewDef& interview = ShippedContent().interviews.front();
    career.state.pendingInterviewId = interview.id;
    GameFlow::ChooseInterviewOption(career, 1);
    const std::string& told = career.state.lastReport.back().text;
    EXPECT_LT(told.find(interview.options[1].text),
              told.find(interview.options[1].effect.resultText))
        << told;
}

TEST(Career, NobodyInterviewsWhoeverHasBeenCarriedOff) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    const auto isAsked = [&](int injuryWeeks) {
        MatchResult result;
        result.minutes = 90;
        result.injuryWeeks = injuryWeeks;
        for (int match = 0; match < 100; ++match) {
            career.state.interruptCooldown = 0;
            GameFlow::RollInterview(career, {}, result);
        }
        return GameFlow::PendingInterview(career) != nullptr;
    };
    EXPECT_FALSE(isAsked(2));
    EXPECT_TRUE(isAsked(0));
}

// A full heart takes in less, and an empty one has less to lose.
TEST(Career, TasksMoveHisCoachByWhatTheResultHasNamed) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    const BalanceConfig& config = career.content.balance;
    MatchResult result;
    result.minutes = 90;
    result.tasks.emplace().tasks.resize(3);
    for (const auto& [trust, done] : {std::pair{50, true}, {90, true}, {30, false}}) {
        for (MatchTask& task : result.tasks->tasks)
            task.state = done ? MatchTaskState::Done : MatchTaskState::Failed;
        career.state.coachTrust = trust;
        career.state.thisWeek = {};
        const int named =
            GameFlow::TrustForTasks(career, false, MatchTaskService::TrustDelta(result, config));
        GameFlow::AfterMatch(career, {.friendly = true}, result, [] {});
        EXPECT_EQ(career.state.coachTrust, trust + named);
        EXPECT_TRUE(FirstOf(career.state.thisWeek.lines, [&, named = named](const auto& line) {
            return line.text == MatchTaskService::TrustLine(named, false);
        })) << trust;
    }
}

TEST(Career, AGreatMatchIsNoticedByAllWhomItConcerns) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    CareerState& state = career.state;
    PlayerState& hero = career.hero;
    NationalState& national = career.data.national;
    national.trustSeeded = true;
    state.coachTrust = national.trust = 40;
    state.capBonus = 1'000;
    hero.formShortage = 0.5f;
    MatchResult result;
    result.minutes = 90;
    result.rating = 9.5f;
    result.playerGoals = result.teamScore = 2;
    result.outcome = MatchOutcome::Win;
    result.scenes = {"scene"};

    GameFlow::AfterMatch(career, {.opponentId = state.clubId}, result, [] {});
    EXPECT_GT(state.coachTrust, 40);
    EXPECT_GT(national.trust, 40) << "somebody watches for his country";
    EXPECT_EQ(state.demand.tally.goals, 2) << "his club asks for goals";
    EXPECT_TRUE(Contains(hero.recentRatings, 9.5f));
    EXPECT_EQ(hero.seasonBest.goals, 2);
    EXPECT_TRUE(Contains(hero.recentScenes, "scene"));
    EXPECT_LT(hero.formShortage, 0.5f);
    EXPECT_EQ(state.meetings.size(), 1u);

    const int64_t money = hero.money;
    GameFlow::AfterMatch(career, {.competition = MatchCompetition::National}, result, [] {});
    EXPECT_EQ(national.goals, 2);
    EXPECT_GT(hero.money, money) << "his club pays for it";
    EXPECT_EQ(state.demand.nationalCaps, 1);
}

TEST(Career, APenaltyInAFriendlyIsRememberedLikeAnyOther) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    MatchResult result;
    result.minutes = 90;
    result.penaltyHistory = {.left = 1, .low = 1, .scored = 1};
    GameFlow::AfterMatch(career, {.friendly = true}, result, [] {});
    EXPECT_EQ(career.hero.penaltyHistory.left, 1);
}

TEST(Career, AFriendlyAgainstOldRivalsKeepsNobodyAwake) {
    CareerPlayer player(ShippedContent(), WaysToPlay().front(), {.seed = 3});
    Career& career = player.Open();
    CareerState& state = career.state;
    state.offseasonWeeksLeft = 3;
    const auto meetsRivals = [&](const std::string& clubId) {
        state.clubId = clubId;
        return career.World().IsDerby(clubId, GameFlow::FriendlyOpponentId(career));
    };
    ASSERT_TRUE(FirstOf(career.data.world.divisions, [&](const LeagueState& division) {
        return FirstOf(division.clubIds, meetsRivals) != nullptr;
    }));
    GameFlow::FollowLife(career);
    for (const LifeMomentDef& moment : career.content.tales.moments)
        if (moment.context != MomentContext::BigMatch)
            state.lifeMomentLog.push_back({.id = moment.number, .season = state.season});
    GameFlow::FollowLife(career);
    EXPECT_EQ(state.lifeMomentActiveId, 0);
}

TEST(Career, StopsAtTheHubOnTheDayOfAMatch) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    career.state.interruptCooldown = 30;  // or it stops earlier, for what comes up
    EXPECT_FALSE(GameFlow::CalendarCanPlay(career)) << "the career begins on a Monday";
    GameFlow::CalendarAction(career);
    int days = 0;
    for (; GameFlow::CalendarRunning(career) && days < 30; ++days)
        GameFlow::Tick(career, 0.5f);
    EXPECT_EQ(GameFlow::CalendarDate(career), GameFlow::StopDate(career));
    EXPECT_TRUE(GameFlow::CalendarCanPlay(career)) << GameFlow::CalendarStatus(career);
    EXPECT_LT(days, 30);
}

TEST(Career, TheRoundThatDecidesTheTitleTellsByHowMany) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    LeagueState& top = career.data.world.divisions.front();
    const auto lastRound = [](const WorldSeason& run) {
        for (LeagueState& division : run.World().divisions)
            division.round = LeagueService::RoundsPerSeason(division);
    };
    struct Race {
        int place, lead;
        const char* told;
    };
    for (const auto& [place, lead, told] : {Race{0, 1, "Титул ваш: 77 очков, у клуба «"},
                                            {0, 0, "Титул ваш: 77 очков, и столько же у клуба «"},
                                            {1, 1, "Титул уходит клубу «"},
                                            {2, 1, "Титул уходит клубу «"},
                                            {3, 1, ""}}) {
        career.state.clubId = top.standings[static_cast<size_t>(place)].clubId;
        top.round = LeagueService::RoundsPerSeason(top) - 1;
        for (size_t i = 0; i < top.standings.size(); ++i) {
            top.standings[i].points = i < 4 ? 77 - lead * static_cast<int>(i) : 20;
            top.standings[i].goalsFor = 100 - static_cast<int>(i);
        }
        for (const bool decided : {true, false}) {  // and only that round
            career.state.thisWeek.lines.clear();
            GameFlow::PlayLeagueRound(career, lastRound, GameFlow::CalendarDate(career));
            const ReportLines& lines = career.state.thisWeek.lines;
            ASSERT_EQ(lines.size(), decided && *told ? 1u : 0u) << place;
            if (!lines.empty()) {
                EXPECT_TRUE(lines[0].text.starts_with(told)) << lines[0].text;
            }
        }
    }
}

// Two rounds before its end, three points can still be caught, four can't.
TEST(Career, AHalfYearsTitleIsToldOnceOnTheDayThatSettlesIt) {
    const auto inStages = [](const LeagueState& division) { return division.stageSplitRound > 0; };
    const auto playOne = [](const WorldSeason& run) {
        for (LeagueState& division : run.World().divisions) {
            ++division.round;
            for (ClubStanding& club : division.standings)
                ++club.played;
        }
    };
    struct Half {
        int points;
        std::vector<std::string_view> told;
    };
    for (const auto& [points, told] :
         {Half{3, {"Мы выиграли Апертуру"}}, Half{4, {"Титул ваш", "вы доиграли Апертуру"}}}) {
        CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
        Career& career = player.Open();
        LeagueState& league = *FirstOf(career.data.world.divisions, inStages);
        league.round = league.stageSplitRound - 2;
        for (ClubStanding& club : league.standings)
            club.played = league.round;
        career.state.clubId = league.standings[0].clubId;
        league.standings[0].points = points;
        career.state.thisWeek.lines.clear();
        for (int round = 0; round < 2; ++round)
            GameFlow::PlayLeagueRound(career, playOne, GameFlow::CalendarDate(career));
        const ReportLines& lines = career.state.thisWeek.lines;
        ASSERT_EQ(lines.size(), told.size()) << points;
        for (size_t i = 0; i < told.size(); ++i)
            EXPECT_NE(lines[i].text.find(told[i]), std::string::npos) << lines[i].text;
        EXPECT_EQ(LeagueService::SortedTable(career.World(), league)[0].points, 0)
            << "the next half may begin in the same week";
    }
}

TEST(Career, ASecondHalfYearMakesNoRegularOfAReserve) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {.seed = 3, .countryId = "mex"});
    Career& career = player.Open();
    LeagueState& division = *GameFlow::PlayerDivision(career);
    for (Fixture& match : division.fixtures)
        match.played = match.round < 25;
    LeagueService::FindStanding(division, career.state.clubId).played = 8;  // since the winter
    career.hero.seasonTotals.minutes = 5 * 90;
    EXPECT_FLOAT_EQ(GameFlow::FameContextNow(career).startShare, 0.2f);
}

// His match is booked before the rest of its round.
TEST(Career, TheMatchThatDecidesTheTitleIsToldAsThat) {
    struct Winner : CareerPlayer {
        using CareerPlayer::CareerPlayer;
        MatchResult PlayMatch(const MatchSetup& setup) override {
            MatchResult result = CareerPlayer::PlayMatch(setup);
            result.teamScore = result.opponentScore + 1;
            result.outcome = MatchOutcome::Win;
            inLeague = inLeague || setup.stakes;
            return result;
        }
        bool inLeague = false;
    } player(ShippedContent(), *FindWay("sensible"), {.seed = 3, .countryId = "sco"});
    Career& career = player.Open();
    LeagueState* division = career.World().DivisionOfClub(career.state.clubId);
    while (!player.inLeague && division->round < 20) {
        const int left = LeagueService::RoundsPerSeason(*division) - division->round;
        for (ClubStanding& club : division->standings)
            club.points = club.clubId == career.state.clubId ? 3 * left : 0;
        player.LiveWeek();
    }
    const ReportLines& report = career.state.lastReport;
    EXPECT_TRUE(std::any_of(report.begin(), report.end(), [](const ReportLine& line) {
        return line.text.starts_with("Титул ваш");
    }));
}

TEST(Career, StopsForTheGoldenBall) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    career.state.interruptCooldown = 30;
    SeasonRecord& season = career.state.history.emplace_back();
    season.ballonDor = true;
    season.ballonDorCeremonyDay = GameCalendar::ToDay(GameFlow::CalendarDate(career)) + 2;
    struct Stage : CareerView {
        void Show(Due due) override { shown = due; }
        void Play(std::shared_ptr<const MatchSetup>,
                  std::function<void(const MatchResult&)>) override {}
        Due shown = Due::Hub;
    } stage;
    career.view = &stage;
    GameFlow::CalendarAction(career);
    for (int day = 0; day < 6; ++day)
        GameFlow::Tick(career, 0.5f);
    EXPECT_FALSE(GameFlow::CalendarRunning(career));
    EXPECT_EQ(stage.shown, Due::GoldenBall);
    EXPECT_EQ(GameCalendar::ToDay(GameFlow::CalendarDate(career)), season.ballonDorCeremonyDay);
}

// Else the hub is drawn twice, and its button blinks.
TEST(Career, TimeRunsOnFromOneWeekToTheNext) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    career.hero.injuryWeeksLeft = 8;
    career.state.interruptCooldown = 30;
    struct Hub : CareerView {
        explicit Hub(Career& career) : career(career) {}
        void Show(Due) override { stood |= !GameFlow::CalendarRunning(career); }
        void Play(std::shared_ptr<const MatchSetup>,
                  std::function<void(const MatchResult&)>) override {}
        void WeekPassed() override { ++weeks; }

        Career& career;
        int weeks = 0;
        bool stood = false;
    } hub(career);
    career.view = &hub;
    GameFlow::CalendarAction(career);
    for (int day = 0; day < 10 && hub.weeks == 0; ++day)
        GameFlow::Tick(career, 0.5f);
    EXPECT_EQ(hub.weeks, 1);
    EXPECT_FALSE(hub.stood);

    // Unless his home is sold meanwhile.
    const LifestyleItemDef& castle =
        *LifestyleService::Find(career.content.lifestyle, "home_castle");
    LifestyleService::Own(career.hero, castle, LifestyleOrigin::Bought, {1, 1});
    career.hero.money = 100;
    career.AddToReport(LineKind::Event, "News");
    for (int day = 0; day < 10 && hub.weeks == 1; ++day)
        GameFlow::Tick(career, 0.5f);
    EXPECT_TRUE(hub.stood);
    EXPECT_FALSE(GameFlow::CalendarRunning(career));
    const ReportLines& report = career.state.lastReport;
    const ReportLine& first = report.front();
    EXPECT_EQ(first.tone, LineTone::Bad);
    EXPECT_NE(first.text.find(castle.displayName), first.text.npos) << first.text;
    EXPECT_EQ(report[1].text, "News") << "then the weeks in their order";
}
