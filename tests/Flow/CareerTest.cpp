// Careers that a program lives: nothing gets stuck, nothing leaves its range, and a reload changes
// nothing.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "Context/GameCalendar.h"
#include "Core/Plural.h"
#include "Flow/CareerPlayer.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Hero.h"
#include "Flow/InEnglish.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/ShippedContent.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Dates.h"
#include "Flow/Week/Events.h"
#include "Platform/Json.h"
#include "Records/SaveData.h"
#include "Save/SaveService.h"
#include "World/WorldRecordService.h"

static void ExpectInRange(const Career& career) {
    const PlayerState& hero = career.hero;
    const CareerState& state = career.state;
    for (const float share : {hero.energy, hero.morale, hero.formShortage}) {
        EXPECT_GE(share, 0);
        EXPECT_LE(share, 1);
    }
    for (const int trust : {state.coachTrust, state.teamTrust, state.fanTrust}) {
        EXPECT_GE(trust, 0);
        EXPECT_LE(trust, 100);
    }
    for (const int attribute : hero.attributes) {
        EXPECT_GE(attribute, 1);
        EXPECT_LE(attribute, 100);
    }
    EXPECT_GE(hero.money, 0);
    EXPECT_GE(hero.xp, 0);
    EXPECT_GE(hero.reputation, 0);
    EXPECT_GT(state.wagePerWeek, 0);
    EXPECT_TRUE(GameFlow::PlayerOrigin(career)) << "nothing of his origin counts";
    EXPECT_TRUE(state.contractSeasonsLeft > 0 || GameFlow::MustChoose(career));
    EXPECT_TRUE(career.World().DivisionOfClub(state.clubId)) << state.clubId;
    EXPECT_FALSE(state.lastReport.empty()) << "a week without a word";
}

// Sees that a season closes before it does.
class Watched : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    void TakeTime(std::function<void()> work) override {
        const int season = Open().state.season;
        work();
        ++seen;
        closed += Open().state.season - season;
    }
    int seen = 0, closed = 0;
};

struct Life {
    const char *way, *country, *position, *origin;
    int seasons;
};

// Each is shown once, in the order in which he won them.
static void ExpectUnlockedInOrder(Career& career) {
    std::vector<std::string> shown;
    for (const AchievementDef* one : GameFlow::TakeUnlocked(career))
        shown.push_back(one->id);
    EXPECT_EQ(shown, career.hero.unlockedAchievementIds);
    EXPECT_TRUE(GameFlow::TakeUnlocked(career).empty());
}

// Where two records part, with what stands before it; nothing when they are the same.
static std::string Difference(const SaveData& one, const SaveData& other) {
    if (SameRecord(one, other)) return {};
    const std::string text = WriteJson(one), otherText = WriteJson(other);
    const auto at = std::mismatch(text.begin(), text.end(), otherText.begin(), otherText.end());
    const auto part = static_cast<size_t>(at.first - text.begin());
    return text.substr(part < 200 ? 0 : part - 200, 240);
}

class Lives : public testing::TestWithParam<Life> {};

TEST_P(Lives, GoOnFromSeasonToSeason) {
    const Life& life = GetParam();
    Watched player(ShippedContent(), *FindWay(life.way),
                   {41, life.country, life.position, life.origin});
    player.onWeek = [before = 0](Career& career) mutable {
        ExpectInRange(career);
        EXPECT_LE(career.hero.totals.matches - std::exchange(before, career.hero.totals.matches),
                  1 + GameFlow::MostMidweekGames);
    };
    for (int season = 1; season <= life.seasons; ++season) {
        player.LiveSeasons(1);
        if (season == 1) ExpectUnlockedInOrder(player.Open());
        const Career& career = player.Open();
        ASSERT_EQ(career.state.history.size(), static_cast<size_t>(season));
        const SeasonRecord& record = career.state.history.back();
        EXPECT_GT(record.place, 0);
        EXPECT_LE(record.matches, 75);
        EXPECT_EQ(career.hero.seasonTotals.matches, 0);
        if (season % 2 == 0) continue;
        const auto before = CopyOf(player.Open().data);
        player.Reopen();
        EXPECT_EQ(Difference(*before, player.Open().data), "") << "opening a career changes it";
    }
    EXPECT_EQ(player.closed, life.seasons);
    EXPECT_LE(player.seen, 5 * life.seasons) << "weeks that close nothing";
}

INSTANTIATE_TEST_SUITE_P(Career, Lives,
                         testing::Values(Life{"sensible", "eng", "st", "academy", 3},
                                         Life{"greedy", "ita", "cb", "topclub", 2},
                                         Life{"careless", "bra", "cm", "latebloomer", 2},
                                         Life{"settled", "esp", "lw", "street", 2},
                                         Life{"prodigal", "fra", "lb", "prodigy", 2}),
                         [](const auto& life) { return life.param.way; });

TEST(Career, RepeatsItselfFromItsSeed) {
    CareerPlayer one(ShippedContent(), *FindWay("settled"), {9});
    CareerPlayer again(ShippedContent(), *FindWay("settled"), {9});
    one.LiveSeasons(2);
    again.LiveSeasons(2);
    EXPECT_EQ(Difference(one.Open().data, again.Open().data), "");
}

// Closes the career now and then and opens it again: while time runs, on the morning of a match,
// between a cup match and the weekend, before an answer.
class Restless : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    void LiveWeek() {
        const int week = Open().state.weeksLived;
        while (Open().state.weeksLived == week) {
            if (++steps % 37 == 0 && !onPitch) {
                GameFlow::StopCalendar(Open(), true);
                SaveData& data = Open().data;
                ReadJson(WriteJson(data), data);  // what isn't saved is gone
                Reopen();
            }
            Step();
        }
    }
    void Play(std::shared_ptr<const MatchSetup> setup,
              std::function<void(const MatchResult&)> finished) override {
        onPitch = true;
        CareerPlayer::Play(std::move(setup), std::move(finished));
    }

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        onPitch = false;
        return CareerPlayer::PlayMatch(setup);
    }

private:
    int steps = 0;
    bool onPitch = false;
};

// A season and its summer, of somebody to whom everything happens.
TEST(Career, GoesOnAfterAReloadAsIfItHadNeverBeenClosed) {
    CareerPlayer stayed(ShippedContent(), *FindWay("sensible"), {5});
    Restless reopened(ShippedContent(), *FindWay("sensible"), {5});
    int twoMatches = 0, national = 0, injured = 0, decisions = 0;
    const auto both = [&](auto change) {
        change(stayed.Open().hero);
        change(reopened.Open().hero);
    };
    both([](PlayerState& hero) { hero.attributes.fill(82); });
    for (int week = 0; week < 54; ++week) {
        if (week == 2)  // his country calls him up
            for (CareerPlayer* player : {&stayed, static_cast<CareerPlayer*>(&reopened)}) {
                player->Open().data.national.trust = 100;
                player->Open().data.national.calledUp = true;
            }
        if (week % 20 == 8) both([](PlayerState& hero) { hero.injuryWeeksLeft = 2; });
        const int matches = stayed.Open().hero.totals.matches;
        stayed.LiveWeek();
        reopened.LiveWeek();
        const Career& career = stayed.Open();
        if (week % 6 == 5) {
            ASSERT_EQ(Difference(career.data, reopened.Open().data), "") << "week " << week;
        }
        twoMatches += career.hero.totals.matches > matches + 1;
        national += career.data.national.pendingMatch;
        injured += career.hero.injuryWeeksLeft > 0;
        decisions += GameFlow::HasPendingInterrupt(career);
    }
    EXPECT_EQ(stayed.Open().state.season, 2);
    EXPECT_GT(twoMatches, 0);
    EXPECT_GT(national, 0);
    EXPECT_GT(injured, 0);
    EXPECT_GT(decisions, 0);
}

// Names of injuries, things and people are kept in Russian, and shown in his language. Each line is
// shown alone.
TEST(Career, IsToldInThePlayersLanguageLineByLine) {
    const InEnglish english;
    std::set<std::string> russian, several;
    for (const char* way : {"prodigal", "settled"}) {
        CareerPlayer player(ShippedContent(), *FindWay(way), {11});
        player.onWeek = [&](const Career& career) {
            for (const ReportLine& line : career.state.lastReport) {
                if (Localization::HasCyrillic(line.text)) russian.insert(line.text);
                if (line.text.find('\n') != line.text.npos) several.insert(line.text);
            }
        };
        player.LiveSeasons(2);
    }
    EXPECT_TRUE(russian.empty()) << *russian.begin() << " and " << russian.size() - 1 << " others";
    EXPECT_TRUE(several.empty()) << *several.begin();
}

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

TEST(Career, ASituationKnowsHowFarTheRecordIs) {
    CareerPlayer player(ShippedContent(), *FindWay("sensible"), {3});
    Career& career = player.Open();
    const auto* record = WorldRecordService::Find(
        career.data.world, WorldRecordService::SeasonKey(career.state.leagueId));
    career.hero.seasonTotals.goals = static_cast<int>(record->value) - 1;
    career.state.pendingEventId = "press_record_holder_calls";
    EXPECT_NE(GameFlow::PendingEvent(career)->text.find(Plural::Goals(2)), std::string::npos);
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
}
