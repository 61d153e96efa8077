// Whole matches on a stage that takes its time: nothing is told before it is seen, everything is
// told in the end, and no tap at any moment can stop the match.
#include "UI/Screens/Match/LiveMatch.h"

#include <set>

#include "Data/BalanceConfig.h"
#include "Match/MatchTaskService.h"
#include "Platform/Json.h"
#include "Players/Exhibition.h"
#include "Season/KnockoutService.h"
#include "UI/Pitch/PitchView.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Match/CoachWord.h"
#include "UI/Screens/Match/TaskStrip.h"

namespace {

constexpr float kFrame = 1.0f / 20;

// Shows nothing, but needs as long as somebody who does.
class SlowStage : public MatchStage {
public:
    explicit SlowStage(int seed) : random(seed) {}

    void KickOff(MatchBreak) override { waits = 0.85f; }
    void Follow(const KnownMatch&) override {}
    void SetSpeed(int wanted) override { speed = wanted; }
    void ShowChance(const MatchChance&, Then seen, Then over) override {
        Begin(std::move(seen), std::move(over));
    }
    void ShowOutcome(const MomentResult&, int, std::optional<PenOutcome>, Then seen,
                     Then over) override {
        Begin(std::move(seen), std::move(over));
        answerSeen = true;
    }
    // A decision hides nothing: what he changes meanwhile is told at once.
    void ShowDecision(const PendingMoment& moment, Then ready) override {
        EXPECT_TRUE(answerSeen || !moment.isChainStep || moment.penalty)
            << "he goes on from a run that nobody has seen";
        answerSeen = false;
        Begin(std::move(ready), {});
        hides = false;
    }
    bool ShownByOutcome(const MomentResult& result, const MatchEvent& event) const override {
        return PitchView::ShownByOutcome(result, event);
    }
    void BackToPlay() override { Finish(); }
    void Finish() override {
        while (Tell()) {
        }
    }
    bool IsBusy() const override { return waits > 0 || Shows(); }
    bool Shows() const { return seen || over; }
    void Whistle(bool won) override {
        ++whistles;
        celebrates = won;
    }

    void Step(float seconds) {
        if (speed == 0) return;
        waits -= seconds;
        if (waits > 0) return;
        if (seen && hides) {
            EXPECT_EQ(match->Told().size(), toldBefore) << "told before it was seen";
        }
        if (over && hides) {
            EXPECT_EQ(match->Known().minute, minute) << "the clock ran while it was shown";
        }
        Tell();
    }

    const LiveMatch* match = nullptr;
    int shows = 0, whistles = 0;
    bool celebrates = false;

private:
    void Begin(Then wantsSeen, Then wantsOver) {
        EXPECT_FALSE(seen || over) << "one show at a time";
        ++shows;
        seen = std::move(wantsSeen);
        over = std::move(wantsOver);
        waits = static_cast<float>(random.NextDouble()) * 4;
        toldBefore = match->Told().size();
        minute = match->Known().minute;
        hides = true;
    }
    bool Tell() {
        for (Then* then : {&seen, &over})
            if (*then) {
                std::exchange(*then, {})();
                return true;
            }
        return false;
    }

    Random random;
    int speed = 1;
    float waits = 0;
    Then seen, over;
    size_t toldBefore = 0;
    int minute = 0;
    bool hides = false, answerSeen = false;
};

// With a view of what the player may not see.
struct OpenMatch : LiveMatch {
    using LiveMatch::engine;
    using LiveMatch::LiveMatch;
};

struct Evening {
    Evening(const MatchSetup& setup, int seed) : stage(seed), match(setup, stage) {
        stage.match = &match;
        match.Begin();
    }
    // After the page was gone.
    Evening(const MatchSetup& setup, const MatchDiary& before) : stage(0), match(setup, stage) {
        stage.match = &match;
        cameBack = match.Resume(before);
    }
    void Frame() {
        match.Step(kFrame);
        stage.Step(kFrame);
    }
    // What a patient player does: he reads, answers and goes on.
    void Answer(Random& random) {
        switch (match.Now()) {
            case LiveMatch::Scene::Brief:
                match.CoachSays(0);
                return match.CloseBrief();
            case LiveMatch::Scene::Decision:
                if (random.Happens(0.02)) match.Choose(random.Next(3));
                return;
            case LiveMatch::Scene::Break:
                return match.Continue();
            default:
                return;
        }
    }
    bool Ended() const { return match.Now() == LiveMatch::Scene::Result; }

    SlowStage stage;
    OpenMatch match;
    bool cameBack = false;
};

class LiveMatchTest : public ScreenTest {
protected:
    // Every third one is a cup tie, every fourth begins on the bench.
    static MatchSetup Setup(int seed) {
        static Exhibition exhibition(Shipped(), 1);
        const char* positions[] = {"st", "rw", "cm", "cb"};
        MatchSetup setup = exhibition.Match(*Shipped().FindPosition(positions[seed % 4]), seed);
        setup.knockout = seed % 3 == 0;
        setup.tablePoints = !setup.knockout;
        if (seed % 4 == 1) setup.enterMinute = 60;
        static const std::vector<std::string> before = {"Матч окончен."};
        if (seed % 4 > 1) setup.recentLines = before;
        return setup;
    }

    static void ExpectAllTold(const Evening& evening) {
        const MatchEngine& engine = evening.match.engine;
        const KnownMatch& known = evening.match.Known();
        ASSERT_TRUE(engine.Result);
        EXPECT_EQ(known.team, engine.Result->teamScore);
        EXPECT_EQ(known.opponent, engine.Result->opponentScore);
        EXPECT_EQ(known.kicks.size(), engine.Penalties() ? engine.Penalties()->kicks.size() : 0u);
        size_t events = 0;
        for (const MatchNews& news : evening.match.Told())
            if (events < engine.Events.size() && news.event.text == engine.Events[events].text)
                ++events;
        EXPECT_EQ(events, engine.Events.size()) << "every event, in order";
    }
};

}  // namespace

// The last one ends the match, and a defender is then rated for letting nobody score.
TEST_F(LiveMatchTest, AKickOfAShootoutIsNotToldToChangeHisRating) {
    BalanceConfig quiet = Shipped().balance;
    quiet.backgroundChancesPerSide = 0;
    int kicks = 0;
    for (int seed = 3; seed < 40; seed += 4) {
        MatchSetup setup = Setup(seed);
        setup.config = &quiet;
        setup.knockout = true;
        setup.tablePoints = false;
        Evening evening(setup, seed);
        Random player(seed);
        while (!evening.Ended()) {
            const size_t told = evening.match.Told().size();
            evening.Frame();
            for (size_t i = told; i < evening.match.Told().size(); ++i) {
                const MatchNews& news = evening.match.Told()[i];
                if (!news.answer || !evening.match.Known().shootout) continue;
                EXPECT_EQ(news.ratingChange, 0);
                ++kicks;
            }
            evening.Answer(player);
        }
    }
    EXPECT_GT(kicks, 0);
}

TEST_F(LiveMatchTest, EveryMatchIsSeenThenToldToItsEnd) {
    int shootouts = 0, leaves = 0;
    for (int seed = 0; seed < 36; ++seed) {
        SCOPED_TRACE(seed);
        Evening evening(Setup(seed), seed);
        evening.match.SetSpeed(1 + seed % 3);
        Random player(seed);
        int minute = 0, read = 0;
        size_t told = 0;
        for (int frame = 0; frame < 60 * 20 * 10 && !evening.Ended(); ++frame) {
            evening.Frame();
            const KnownMatch& known = evening.match.Known();
            const std::vector<MatchNews>& news = evening.match.Told();
            for (; told < news.size(); ++told) {
                EXPECT_TRUE(read == 0 || frame - read >= 20) << "no time to read that he goes off";
                read = 0;
                if (news[told].event.type == MatchEventType::Substitution ||
                    news[told].card == MatchNews::Card::Injury) {
                    read = frame;
                    ++leaves;
                }
            }
            EXPECT_LE(known.minute,
                      minute + 1 + 45 * (evening.match.Now() != LiveMatch::Scene::Play));
            EXPECT_GE(known.minute, minute);
            minute = known.minute;
            evening.Answer(player);
        }
        ASSERT_TRUE(evening.Ended()) << "it hangs";
        ExpectAllTold(evening);
        EXPECT_GT(evening.stage.shows, 0);
        const bool shootout = evening.match.Known().shootout;
        const int periods = evening.match.engine.InExtraTime() ? 4 : 2;
        EXPECT_EQ(evening.stage.whistles, periods + shootout);
        shootouts += shootout;
    }
    EXPECT_GT(shootouts, 0) << "none of them was watched";
    EXPECT_GT(leaves, 0);
}

TEST_F(LiveMatchTest, NobodyCelebratesAWinThatIsNotEnough) {
    int won = 0;
    for (int seed = 0; seed < 20; ++seed) {
        MatchSetup setup = Setup(seed);
        setup.knockout = seed % 2 == 0;  // else the table would decide a level tie
        setup.firstLegOpponentGoals = 9;
        Evening evening(setup, seed);
        evening.match.PlayOut();
        EXPECT_FALSE(evening.stage.celebrates);
        won += evening.match.Result().Won();
    }
    EXPECT_GT(won, 0);
}

TEST_F(LiveMatchTest, NoTapAtAnyMomentStopsIt) {
    for (int seed = 0; seed < 36; ++seed) {
        SCOPED_TRACE(seed);
        Evening evening(Setup(seed), seed);
        OpenMatch& match = evening.match;
        Random player(seed);
        for (int frame = 0; frame < 60 * 20 * 20 && !evening.Ended(); ++frame) {
            evening.Frame();
            evening.Answer(player);
            switch (player.Next(60)) {
                case 0:
                    match.SetSpeed(player.Next(5));
                    break;
                case 1:
                    match.TogglePause();
                    break;
                case 2:
                    match.SetTempo(static_cast<MatchTempo>(player.Next(3)));
                    break;
                case 3:
                    match.SetIntensity(static_cast<MatchIntensity>(player.Next(3)));
                    break;
                case 4:
                    if (player.Happens(0.05)) match.AskSubstitution();
                    break;
                case 5:
                    match.CloseScored();
                    match.Continue();
                    match.Choose(player.Next(9) - 1);
                    break;
                case 6:
                    if (player.Happens(0.01)) match.PlayOut();
                    break;
                case 7:
                    match.PutAway();
                    break;
                default:
                    break;
            }
        }
        ASSERT_TRUE(evening.Ended()) << "it hangs";
        ExpectAllTold(evening);
    }
}

// The page goes at any moment, and the match is opened again from what was kept of it.
TEST_F(LiveMatchTest, WhoeverComesBackFindsItAsHeLeftIt) {
    const auto textsOf = [](const OpenMatch& match) {
        std::vector<std::string> texts;
        for (const MatchEvent& event : match.engine.Events)
            texts.push_back(std::to_string(event.minute) + event.text);
        return texts;
    };
    for (int seed = 0; seed < 16; ++seed) {
        SCOPED_TRACE(seed);
        Evening evening(Setup(seed), seed);
        OpenMatch& match = evening.match;
        match.SetSpeed(3);
        Random player(seed);
        std::vector<std::vector<std::string>> returns;
        const auto comeBack = [&] {
            MatchDiary kept;
            ASSERT_TRUE(ReadJson(WriteJson(match.Diary()), kept));
            kept.result.reset();  // older games kept neither
            kept.tasks.clear();
            const Evening again(Setup(seed), kept);
            ASSERT_TRUE(again.cameBack);
            EXPECT_EQ(again.match.Diary().deeds.size(), kept.deeds.size());
            EXPECT_GE(again.match.Diary().minutes, kept.minutes);
            EXPECT_GE(again.match.Known().team, match.Known().team);
            returns.push_back(textsOf(again.match));
            if (!evening.Ended()) return;
            EXPECT_TRUE(again.match.Known().ended);
            EXPECT_EQ(again.match.Result().rating, match.Result().rating);
            EXPECT_EQ(again.match.Result().xp, match.Result().xp);
        };
        for (int frame = 0; frame < 60 * 20 * 10 && !evening.Ended(); ++frame) {
            evening.Frame();
            evening.Answer(player);
            if (player.Happens(0.01)) match.SetTempo(static_cast<MatchTempo>(player.Next(3)));
            if (player.Happens(0.01))
                match.SetIntensity(static_cast<MatchIntensity>(player.Next(3)));
            if (player.Happens(0.0003)) match.AskSubstitution();
            if (player.Happens(0.0002)) match.PlayOut();
            if (player.Happens(0.005)) comeBack();
        }
        ASSERT_TRUE(evening.Ended());
        comeBack();
        const std::vector<std::string> all = textsOf(match);
        EXPECT_EQ(returns.back(), all);
        for (const auto& one : returns) {
            ASSERT_LE(one.size(), all.size());
            EXPECT_TRUE(std::equal(one.begin(), one.end(), all.begin()));
        }
    }
    MatchDiary changed;  // an update leads elsewhere
    changed.deeds.push_back({.minutes = 3, .kind = DeedKind::GoOn});
    EXPECT_FALSE(Evening(Setup(0), changed).cameBack);
}

TEST_F(LiveMatchTest, AMatchThatIsOverStaysOverAfterAnUpdate) {
    BalanceConfig updated = Shipped().balance;
    updated.backgroundChancesPerSide *= 2;
    int changed = 0, shootouts = 0;
    for (int seed = 0; seed < 36; ++seed) {
        SCOPED_TRACE(seed);
        Evening evening(Setup(seed), seed);
        const OpenMatch& match = evening.match;
        evening.match.PlayOut();
        MatchDiary kept;
        ASSERT_TRUE(ReadJson(WriteJson(match.Diary()), kept));
        MatchSetup setup = Setup(seed);
        setup.config = &updated;

        const Evening again(setup, kept);
        ASSERT_TRUE(again.cameBack);
        ASSERT_TRUE(again.Ended());
        EXPECT_EQ(WriteJson(again.match.Result()), WriteJson(match.Result()));
        EXPECT_EQ(again.match.TieWon(), match.TieWon());
        EXPECT_EQ(again.match.Known().team, match.Known().team);
        EXPECT_EQ(again.match.Known().opponent, match.Known().opponent);
        EXPECT_EQ(again.match.Known().kicks.size(), match.Known().kicks.size());
        EXPECT_EQ(WriteJson(again.match.Diary()), WriteJson(kept)) << "he may leave once more";
        shootouts += match.Result().penalties;

        kept.result.reset();
        const Evening anew(setup, kept);
        changed += !anew.cameBack || anew.match.Result().rating != match.Result().rating;
    }
    EXPECT_GT(changed, 0) << "the update changes nothing";
    EXPECT_GT(shootouts, 0);
}

TEST_F(LiveMatchTest, ATaskOnceGivenStaysGivenAfterAnUpdate) {
    BalanceConfig updated = Shipped().balance;
    updated.matchTaskTargetEasy = updated.matchTaskTargetMedium = updated.matchTaskTargetHard =
        0.9f;
    const auto setupWith = [](int seed, const BalanceConfig& config) {
        MatchSetup setup = Setup(4 * seed);  // he starts
        setup.config = &config;
        setup.tasks = MatchTaskService::Build(setup, std::nullopt);
        setup.taskCoach = MatchTaskService::Coach(std::nullopt);
        return setup;
    };
    const auto asked = [](const MatchTaskSet& set) {
        std::string all;
        for (const MatchTask& task : set.tasks)
            all += MatchTaskText::Title(task) + (task.Counts() ? ", " : " (taken back), ");
        return all;
    };
    int changed = 0, changedAtHalfTime = 0;
    // The coach seldom changes one at half-time.
    for (int seed = 0; seed < 20 || (changedAtHalfTime == 0 && seed < 200); ++seed) {
        SCOPED_TRACE(seed);
        Evening evening(setupWith(seed, Shipped().balance), seed);
        Random player(seed);
        for (const int minute : {0, 20, 60}) {
            while (evening.match.Known().minute < minute) {
                evening.Frame();
                evening.Answer(player);
            }
            const MatchSetup setup = setupWith(seed, updated);
            changed += asked(*setup.tasks) != asked(evening.match.Diary().tasks.front());
            const Evening again(setup, evening.match.Diary());
            ASSERT_TRUE(again.cameBack);
            EXPECT_EQ(asked(again.match.Known().tasks), asked(evening.match.Known().tasks));
        }
        changedAtHalfTime += !evening.match.Known().tasks.halfTimeLine.empty();
    }
    EXPECT_GT(changed, 0) << "the update changes nothing";
    EXPECT_GT(changedAtHalfTime, 0);
}

// It covers the pitch: what happens in the minute in which he comes on is seen to its end.
TEST_F(LiveMatchTest, TheCoachWaitsUntilTheAttackIsOver) {
    int attacks = 0;
    for (int seed = 0; seed < 200; ++seed) {
        MatchSetup setup = Setup(seed);
        setup.enterMinute = 46 + seed % 41;
        Evening evening(setup, seed);
        Random player(seed);
        bool shown = false;
        while (evening.match.Now() != LiveMatch::Scene::Brief && !evening.Ended()) {
            evening.Answer(player);
            shown = evening.stage.Shows() && evening.match.engine.Entered();
            evening.Frame();
        }
        ASSERT_FALSE(evening.Ended()) << "he never speaks";
        ASSERT_FALSE(evening.stage.Shows()) << "match " << seed;
        attacks += shown;
        evening.match.CloseBrief();
        evening.match.PlayOut();
    }
    EXPECT_GT(attacks, 5);
}

TEST_F(LiveMatchTest, TheCoachDoesNotRepeatHimself) {
    std::vector<std::string> told;
    std::set<std::string> said;
    MatchSetup setup = Setup(0);
    for (const int enters : {70, 0}) {
        told.clear();
        said.clear();
        setup.enterMinute = enters;
        for (int match = 0; match < 12; ++match) {
            setup.isHome = match % 3 == 0;
            EXPECT_TRUE(said.insert(CoachWord(setup, match, told)).second) << "match " << match;
        }
    }
    // On a great day he speaks of nothing else, whatever he said last time.
    for (int match = 0; match < 60; ++match)
        said.insert(CoachWord(setup, match, told));
    for (const auto kind :
         {GreatDay::Kind::Opening, GreatDay::Kind::Knockout, GreatDay::Kind::Final,
          GreatDay::Kind::Title, GreatDay::Kind::Promotion, GreatDay::Kind::Survival}) {
        setup.greatDay.kind = kind;
        for (const int match : {1, 2})
            EXPECT_TRUE(said.insert(CoachWord(setup, match, told)).second);
    }
}

TEST_F(LiveMatchTest, TheCoachCheersUpWhoeverFailsThoughHeHasScored) {
    for (int seed = 0; seed < 200; ++seed) {
        Evening evening(Setup(seed), seed);
        Random player(seed);
        while (!evening.Ended()) {
            evening.Frame();
            evening.Answer(player);
            const std::string& last = evening.match.Told().back().event.text;
            for (const char* cheer : {"Не вешай нос", "Забыл?", "Ещё проще", "Следующий тоже"})
                if (last.find(cheer) != last.npos && evening.match.engine.PlayerGoals > 0) return;
        }
    }
    FAIL() << "none of them was";
}

TEST_F(LiveMatchTest, OnlyTheTaskThatHasJustBeenDoneFlashes) {
    UiMotion::SetInterfaceEnabled(true);
    Evening evening(Setup(0), 0);
    TaskStrip strip;
    strip.Fill(root);
    std::vector<MatchTask>& tasks = evening.match.engine.tasks->tasks;
    const auto flashing = [&] {
        evening.match.SetTempo(MatchTempo::Balanced);  // he learns how it stands
        strip.Follow(evening.match);
        std::vector<std::string> chips;
        for (const Element* chip : root.FindAllClass("task-chip--news"))
            chips.push_back(chip->name);
        screen.Wait(0.1);
        EXPECT_EQ(root.FindClass("task-chip--news"), nullptr) << "it never fades";
        return chips;
    };
    EXPECT_TRUE(flashing().empty());
    for (const size_t done : {1u, 0u}) {
        tasks[done].state = MatchTaskState::Done;
        const std::string chip = root.FindAllClass("task-chip")[done]->name;
        EXPECT_EQ(flashing(), std::vector{chip});
    }
}

TEST_F(LiveMatchTest, TheClockStandsWhileSomethingIsShownOrPaused) {
    Evening evening(Setup(4), 4);
    OpenMatch& match = evening.match;
    match.CloseBrief();
    match.TogglePause();
    for (int i = 0; i < 100; ++i)
        evening.Frame();
    EXPECT_EQ(match.Known().minute, 0);
    match.TogglePause();
    // Half a second a minute, after the ball has waited for the whistle.
    for (int i = 0; i < 40; ++i)
        evening.Frame();
    EXPECT_GE(match.engine.Minute, 1);
    EXPECT_LE(match.engine.Minute, 3);
}

TEST_F(LiveMatchTest, ADecisionWaitsAndThenTheBallIsLost) {
    Evening evening(Setup(0), 0);
    OpenMatch& match = evening.match;
    match.CloseBrief();
    while (match.Now() != LiveMatch::Scene::Decision)
        evening.Frame();
    const float seconds = match.engine.config.decisionSeconds;
    EXPECT_FLOAT_EQ(match.DecisionLeft(), seconds);
    match.SetSpeed(3);
    match.TogglePause();
    EXPECT_EQ(match.Speed(), 1) << "no control of time while it runs against him";
    for (float passed = 0; passed <= seconds; passed += 0.05f)
        evening.Frame();
    EXPECT_EQ(match.Now(), LiveMatch::Scene::Play);
    EXPECT_EQ(match.engine.DecisionsWon, 0);
}
