// Careers that a program lives: nothing gets stuck, nothing leaves its range, and a reload changes
// nothing.
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "Flow/Dates.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/InEnglish.h"
#include "Flow/RunningCalendar.h"
#include "Flow/ShippedContent.h"
#include "Platform/Json.h"
#include "Players/CareerPlayer.h"
#include "Records/SaveData.h"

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
            isDue |= ++steps % 37 == 0;
            if (isDue && !onPitch && !HasNews()) {
                isDue = false;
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
    // Who opens the game reads the last week's report. To whom time runs on, its news is told
    // again.
    bool HasNews() {
        const ReportLines& report = Open().state.lastReport;
        return std::any_of(report.begin(), report.end(), [](const ReportLine& line) {
            const bool isPlain = line.kind == LineKind::Week && line.tone == LineTone::Plain;
            return !isPlain && line.kind != LineKind::Account && line.kind != LineKind::Trust;
        });
    }

    int steps = 0;
    bool isDue = false, onPitch = false;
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
