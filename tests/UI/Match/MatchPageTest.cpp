// The match on the screen, by taps: the first one explains itself, and every control is there when
// it is needed.
#include "UI/Screens/Match/MatchPage.h"

#include "Data/BalanceConfig.h"
#include "Flow/Money.h"
#include "Platform/Headless/HeadlessDevice.h"
#include "Platform/Json.h"
#include "Platform/Lists.h"
#include "Platform/Preferences.h"
#include "Platform/Toolkit/Controls.h"
#include "Players/Exhibition.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Pitch/PitchFrame.h"
#include "UI/Pitch/PitchView.h"
#include "UI/ScreenTest.h"

namespace {

class MatchPageTest : public ScreenTest {
protected:
    static std::shared_ptr<MatchSetup> Setup(int seed, std::string_view position = "st") {
        static Exhibition exhibition(Shipped(), 1);
        return std::make_shared<MatchSetup>(
            exhibition.Match(*Shipped().FindPosition(position), seed));
    }
    MatchPage& Open(std::shared_ptr<const MatchSetup> setup, MatchMemory memory = {}) {
        return career.Open<MatchPage>(
            std::move(setup), [this](const MatchResult& result) { ended = result; },
            std::move(memory));
    }
    MatchPage& Open(int seed, bool knockout = false, std::string_view position = "st") {
        const auto setup = Setup(seed, position);
        setup->knockout = knockout;
        setup->tablePoints = !knockout;
        MatchPage& page = Open(setup);
        page.Match().SetSpeed(3);
        return page;
    }
    std::string Top() const { return std::string(career.Top()->Name()); }

    // Plays on until then; false when that never comes.
    bool PlayUntil(const std::function<bool()>& then) {
        for (int step = 0; step < 20 * 600; ++step) {
            if (then()) return true;
            if (!screen.Click("brief-ok") && !screen.Click("halftime-btn"))
                screen.Click("option-0");
            screen.Wait(0.05);
        }
        return false;
    }
    std::optional<MatchResult> ended;
};

}  // namespace

TEST_F(MatchPageTest, ExplainsItselfInHisFirstMatchAndLaterWhenAsked) {
    for (const int played : {0, 1}) {
        SCOPED_TRACE(played);
        HelpSeen::ResetAll();
        data.player.totals.matches = played;
        MatchPage& page = Open(3);
        const auto reads = [&](std::string_view button, std::string_view topic) {
            SCOPED_TRACE(topic);
            EXPECT_TRUE(PlayUntil([&] { return root.Find(button) || Top() != "live-match"; }));
            if (played > 0) {
                EXPECT_EQ(Top(), "live-match") << "it opens by itself";
                EXPECT_TRUE(screen.Click(topic));
            }
            EXPECT_EQ(Top(), "help");
        };
        EXPECT_TRUE(screen.Click("match.words") && screen.Click("help-ok"));
        reads("option-0", "match.moment");
        const float left = page.Match().DecisionLeft();
        screen.Wait(3);
        EXPECT_FLOAT_EQ(page.Match().DecisionLeft(), left) << "nobody is hurried while he reads";
        EXPECT_TRUE(career.Back());
        reads("halftime-btn", "match.halftime");
        EXPECT_TRUE(screen.Click("help-ok"));
        reads("again-btn", "match.result");
        EXPECT_TRUE(screen.Click("help-ok"));
        screen.Wait(0.1);
        EXPECT_FALSE(ended);
        EXPECT_TRUE(screen.Click("again-btn"));
        EXPECT_TRUE(ended);
        ended.reset();
    }
}

TEST_F(MatchPageTest, APhoneMayGoDarkWhereTheMatchWaits) {
    career.career->hero.totals.matches = 1;
    Open(3);
    const auto staysAwake = [&] {
        screen.Wait(0.05);
        return HeadlessDevice::awake;
    };
    EXPECT_FALSE(staysAwake()) << "the coach speaks";
    screen.Click("brief-ok");
    EXPECT_TRUE(staysAwake());
    career.Back();
    EXPECT_FALSE(staysAwake()) << "it is paused";
    career.Back();
    ASSERT_TRUE(PlayUntil([&] { return root.Find("halftime-btn") != nullptr; }));
    EXPECT_FALSE(staysAwake()) << "half-time";
}

TEST_F(MatchPageTest, TheNextMatchIsWatchedAsTheLastOne) {
    career.career->hero.totals.matches = 1;
    for (const bool first : {true, false}) {
        MatchPage& page = Open(Setup(3));
        screen.Click("brief-ok");
        screen.Wait(0.1);
        if (first) EXPECT_TRUE(screen.Click("speed-2"));
        EXPECT_EQ(page.Match().Speed(), 2);
        page.Match().PlayOut();
        screen.Wait(0.1);
        auto& fold = dynamic_cast<Foldout&>(*root.Find("result-breakdown"));
        EXPECT_EQ(fold.IsOpen(), !first);
        screen.Click(fold.Header());
        career.CloseAll();
        screen.Wait(0.1);
    }
    Preferences::Delete("match.speed");
}

TEST_F(MatchPageTest, AGreyButtonTellsSinceWhenHeMayComeOff) {
    const KnownMatch& known = Open(3).Match().Known();
    for (const MatchBreak half : {MatchBreak::None, MatchBreak::HalfTime}) {
        ASSERT_TRUE(PlayUntil(
            [&] { return known.after == half && Tap("Ты ") && screen.Click("match-setup-btn"); }));
        const bool may = half != MatchBreak::None;
        const std::string text = root.WholeText();
        EXPECT_EQ(root.Find("ask-off")->IsEnabled(), may);
        EXPECT_NE(text.find("с перерыва") != std::string::npos, may);
        EXPECT_TRUE(career.Back());
    }
}

TEST_F(MatchPageTest, WhoeverAsksToComeOffInTheBreakIsOff) {
    career.career->hero.totals.matches = 1;
    const auto setup = Setup(3);
    setup->rivalName = "Max Berg";  // who comes on is told, too
    setup->tasks =
        MatchTaskSet{.tasks = {{.kind = MatchTaskKind::Win}, {.kind = MatchTaskKind::NotLose}}};
    Open(setup).Match().SetSpeed(3);
    ASSERT_TRUE(PlayUntil([&] { return root.Find("halftime-btn") != nullptr; }));
    EXPECT_FALSE(root.Find("play-out"));
    EXPECT_TRUE(screen.Click("ask-off"));
    EXPECT_NE(root.WholeText().find("доверие тренера −"), std::string::npos) << "what it costs";
    EXPECT_TRUE(screen.Click("confirm"));
    screen.Wait(0.1);
    EXPECT_NE(root.Find("halftime")->WholeText().find("ТВОЯ ИГРА ЗАВЕРШЕНА"), std::string::npos);
    EXPECT_TRUE(screen.Click("play-out"));
    career.CloseAll();
    screen.Wait(0.1);
}

TEST_F(MatchPageTest, WhatWasCountedStaysCounted) {
    career.career->hero.totals.matches = 1;
    const std::vector<MatchNews>& told = Open(10).Match().Told();
    std::vector<int> before;
    ASSERT_TRUE(PlayUntil([&] {
        std::vector<int> now;
        for (const Element* value : root.FindAllClass("match-stat__value"))
            now.push_back(std::atoi(value->Text().c_str()));
        if (now.empty()) Tap("Статистика");
        constexpr size_t kPossession = 2;  // comes and goes
        for (size_t i = kPossession; i < std::min(before.size(), now.size()); ++i)
            EXPECT_GE(now[i], before[i]);
        constexpr size_t kCorners = 8;
        const auto corners = std::count_if(told.begin(), told.end(), [](const MatchNews& news) {
            return news.event.ball == FeedBall::Corner;
        });
        EXPECT_TRUE(now.empty() || now[kCorners] + now[kCorners + 1] >= corners);
        before = now;
        return root.Find("again-btn") != nullptr;
    }));
    EXPECT_FALSE(before.empty());
    career.CloseAll();
    screen.Wait(0.1);
}

TEST_F(MatchPageTest, WhatWasCountedIsThereWhenHeComesBack) {
    career.career->hero.totals.matches = 1;
    MatchDiary kept;
    const auto keep = [&](const MatchDiary& diary) {
        kept = diary;
        return true;
    };
    const auto counted = [&] {
        if (!root.FindClass("match-stat__value")) Tap("Статистика");
        std::vector<std::string> figures;
        for (const Element* value : root.FindAllClass("match-stat__value"))
            figures.push_back(value->Text());
        constexpr size_t kPossession = 2;
        figures.erase(figures.begin(), figures.begin() + std::min(kPossession, figures.size()));
        return figures;
    };
    for (int seed = 28; seed <= 33; ++seed) {
        SCOPED_TRACE(seed);
        const LiveMatch& match = Open(Setup(seed), {.keep = keep}).Match();
        const bool looksOnce = seed % 2 == 0;
        ASSERT_TRUE(PlayUntil(
            [&] { return (looksOnce || !counted().empty()) && match.Known().minute >= 60; }));
        const std::vector<std::string> before = counted();
        career.CloseAll();
        screen.Wait(0.1);
        Open(Setup(seed), {.before = kept});
        EXPECT_EQ(counted(), before);
        career.CloseAll();
        screen.Wait(0.1);
    }
}

TEST_F(MatchPageTest, TheBreakTellsWhyHisMatchIsOver) {
    career.career->hero.totals.matches = 1;
    BalanceConfig rough = Shipped().balance;
    rough.injuryChancePerEpisode = 1;
    const auto setup = Setup(3);
    setup->config = &rough;
    Open(setup).Match().SetSpeed(3);
    ASSERT_TRUE(PlayUntil([&] { return root.Find("halftime-btn") != nullptr; }));
    EXPECT_NE(root.WholeText().find("Травма в матче. "), std::string::npos);
    EXPECT_TRUE(root.Find("play-out"));
    EXPECT_TRUE(screen.Click("halftime-btn"));
    screen.Wait(0.1);
    EXPECT_TRUE(Tap("Ты") && screen.Click("play-out")) << "nobody has to watch the others";
    career.CloseAll();
    screen.Wait(0.1);
}

TEST_F(MatchPageTest, WhatTheCoachSaidAtHalfTimeIsOverByExtraTime) {
    career.career->hero.totals.matches = 1;
    BalanceConfig quiet = Shipped().balance;
    quiet.backgroundChancesPerSide = 0;
    const auto says = [&] { return root.WholeText().find("Тренер: Ведём") != std::string::npos; };
    for (int seed = 1; seed <= 20; ++seed) {
        const auto setup = Setup(seed, "cb");
        setup->config = &quiet;
        setup->knockout = true;
        setup->tasks->halfTimeLine = "Ведём — держим оборону.";
        LiveMatch& match = Open(setup).Match();
        match.SetSpeed(3);
        const auto rests = [&](MatchBreak when) {
            return match.Now() == LiveMatch::Scene::Break && match.Break() == when;
        };
        ASSERT_TRUE(PlayUntil([&] { return rests(MatchBreak::HalfTime); }));
        screen.Wait(0.05);
        EXPECT_TRUE(says());
        ASSERT_TRUE(PlayUntil(
            [&] { return rests(MatchBreak::BeforeExtraTime) || root.Find("again-btn"); }));
        const bool extraTime = !root.Find("again-btn");
        screen.Wait(0.05);
        EXPECT_FALSE(says());
        career.CloseAll();
        screen.Wait(0.1);
        if (extraTime) return;
    }
    FAIL() << "none had extra time";
}

TEST_F(MatchPageTest, AfterACardNobodyHopesForAMatchWithoutCards) {
    career.career->hero.totals.matches = 1;
    BalanceConfig strict = Shipped().balance;
    strict.yellowCardChance = 1;
    std::vector<MomentTypeDef> rough = Shipped().moments;
    for (MomentTypeDef& action : rough)
        action.foulChanceOnFail = 1;
    for (int seed = 1; seed <= 40; ++seed) {
        const auto setup = Setup(seed, "cb");
        setup->config = &strict;
        setup->momentPool = rough;
        setup->situationPool = {};
        setup->tasks.emplace().Add({.kind = MatchTaskKind::NoCards, .bar = 1}, 0);
        const KnownMatch& known = Open(setup).Match().Known();
        EXPECT_EQ(root.FindClass("task-chip--failed"), nullptr);
        ASSERT_TRUE(PlayUntil([&] { return root.Find("halftime-btn") != nullptr; }));
        const bool booked = known.onPitch && known.yellowCards > 0;
        if (booked) {
            EXPECT_TRUE(root.FindClass("task-chip--failed"));
            EXPECT_EQ(root.Find("halftime")->WholeText().find("ПОКА НЕ"), std::string::npos);
        }
        career.CloseAll();
        screen.Wait(0.1);
        if (booked) return;
    }
    FAIL() << "nobody was booked";
}

TEST_F(MatchPageTest, AMissedTaskSaysHowNearHeCame) {
    career.career->hero.totals.matches = 1;
    const auto setup = Setup(1, "cb");
    setup->taskCoach.reset();  // he would ask for something else at half-time
    setup->tasks.emplace().Add({.kind = MatchTaskKind::Goals, .bar = 9}, 0);
    Open(setup);
    ASSERT_TRUE(PlayUntil([&] { return root.Find("again-btn") != nullptr; }));
    EXPECT_NE(root.WholeText().find(" ИЗ 9"), std::string::npos);
}

// He reads what lies over it, or has turned his phone on its side.
TEST_F(MatchPageTest, AnAttackWaitsForWhoeverLooksAway) {
    career.career->hero.totals.matches = 1;
    UiMotion::SetInterfaceEnabled(true);
    const auto turn = [&](bool onItsSide) {
        root.Set(Style::Visibility, onItsSide ? "hidden" : "visible");
        screen.SetSize(*root.FindClass("match-field")->Parent(),
                       onItsSide ? Size{844, 390} : Size{390, 844});
    };
    for (int seed = 1; seed <= 6; ++seed) {
        SCOPED_TRACE(seed);
        const LiveMatch& match = Open(seed).Match();
        const auto& pitch = dynamic_cast<PitchView&>(*root.FindClass("pitch"));
        const auto isOpen = [&] { return match.Told().back().begins; };
        ASSERT_TRUE(PlayUntil(isOpen));
        const size_t told = match.Told().size();
        const bool turns = seed % 2 == 0;
        if (turns) {
            turn(true);
        } else {
            ASSERT_TRUE(Tap("Ты ") && screen.Click("match-setup-btn"));
        }
        screen.Wait(0.05);
        const Point ball = pitch.Ball();
        screen.Wait(20);
        EXPECT_EQ(match.Told().size(), told);
        EXPECT_EQ(pitch.Ball(), ball);
        if (turns) {
            turn(false);
        } else {
            EXPECT_TRUE(screen.Click("setup-done"));
        }
        screen.Wait(0.1);
        EXPECT_TRUE(isOpen()) << "it went on unseen";
        EXPECT_TRUE(PlayUntil([&] { return !isOpen(); }));
        career.CloseAll();
        screen.Wait(0.1);
    }
}

// Keys and screen readers press without a finger.
TEST_F(MatchPageTest, ADecisionWaitsForWhoeverHearsIt) {
    career.career->hero.totals.matches = 1;
    const LiveMatch& match = Open(3).Match();
    ASSERT_TRUE(PlayUntil([&] { return root.Find("option-0"); }));
    const auto press = [&](int pointerId) {
        Event event{EventKind::Click, root.FindClass("decision__title")};
        event.pointerId = pointerId;
        Toolkit::Dispatch(event);
        screen.Wait(match.DecisionLeft() + 1);
        return match.Now() == LiveMatch::Scene::Decision;
    };
    EXPECT_TRUE(press(-1));
    EXPECT_FALSE(press(0));
}

TEST_F(MatchPageTest, WhoeverPutsThePhoneAwayIsWaitedFor) {
    career.career->hero.totals.matches = 1;
    MatchDiary kept;
    const auto keep = [&](const MatchDiary& diary) {
        kept = diary;
        return true;
    };
    MatchPage& page = Open(Setup(3), {.keep = keep});
    LiveMatch& match = page.Match();
    ASSERT_TRUE(PlayUntil([&] { return root.Find("option-0"); }));
    screen.Wait(match.DecisionLeft() - 1);
    page.PutAway();
    EXPECT_FLOAT_EQ(match.DecisionLeft(), match.DecisionSeconds()) << "he has to read it again";
    const int minute = match.Known().minute;
    ASSERT_TRUE(PlayUntil([&] { return match.Known().minute > minute; }));
    page.PutAway();
    EXPECT_EQ(match.Speed(), 0);
    career.CloseAll();
    screen.Wait(0.1);
    const LiveMatch& again = Open(Setup(3), {.before = kept}).Match();
    EXPECT_EQ(again.Speed(), 0) << "the page was gone";
    EXPECT_TRUE(screen.Click("speed-1"));
    EXPECT_TRUE(PlayUntil([&] { return again.Known().minute > minute + 1; }));
    career.CloseAll();
    screen.Wait(0.1);
}

// Its second step doesn't come any more.
TEST_F(MatchPageTest, WhoeverComesOffInTheMiddleOfAMoveSeesItOnce) {
    career.career->hero.totals.matches = 1;
    UiMotion::SetInterfaceEnabled(true);
    std::vector<SituationDef> moves = Shipped().scenes;
    std::erase_if(moves, [](const SituationDef& scene) { return !scene.options[0].LeadsToNext(); });
    int left = 0;
    for (int seed = 1; seed <= 40; ++seed) {
        const auto setup = Setup(seed);
        setup->situationPool = moves;
        LiveMatch& match = Open(setup).Match();
        match.SetSpeed(3);
        const std::vector<MatchNews>& told = match.Told();
        const auto isMoving = [&] {
            return told.back().begins && !told.back().event.chance && match.CanAskSubstitution();
        };
        ASSERT_TRUE(PlayUntil([&] { return isMoving() || root.Find("again-btn"); }));
        if (isMoving()) {
            const std::string move = told.back().event.text;
            const size_t before = told.size();
            match.AskSubstitution();
            screen.Wait(5);
            for (size_t i = before; i < told.size(); ++i)
                EXPECT_FALSE(told[i].begins && told[i].event.text == move) << seed << " " << move;
            ++left;
        }
        career.CloseAll();
        screen.Wait(0.1);
    }
    EXPECT_GT(left, 10);
}

TEST_F(MatchPageTest, NoTapOnTheScreenStopsIt) {
    std::vector<Element*> buttons;
    const std::function<void(Element&)> collect = [&](Element& element) {
        if (element.kind == ElementKind::Button) buttons.push_back(&element);
        for (const Ref<>& child : element.Children())
            collect(*child);
    };
    for (int seed = 1; seed <= 8; ++seed) {
        SCOPED_TRACE(seed);
        HelpSeen::ResetAll();
        UiMotion::SetInterfaceEnabled(seed % 2 == 0);
        Open(seed, seed % 2 == 0);
        Random player(seed);
        ended.reset();
        for (int tap = 0; tap < 6000 && !ended; ++tap) {
            screen.Wait(0.05 + player.NextDouble() / 4);
            buttons.clear();
            collect(root);
            Element& wanted =
                *buttons[static_cast<size_t>(player.Next(static_cast<int>(buttons.size())))];
            if (wanted.name == "play-out" && player.Happens(0.9)) continue;
            player.Happens(0.05) ? career.Back() : screen.Click(wanted);
        }
        EXPECT_TRUE(ended) << "it hangs";
        career.CloseAll();
        screen.Wait(0.1);
    }
}

TEST_F(MatchPageTest, TheKickOffTellsWhatMakesItSpecial) {
    const auto setup = Setup(3);
    setup->mark = MatchMark::Derby;
    const auto title = [&] { return root.FindClass("event-card__title")->Text(); };
    Open(setup);
    EXPECT_EQ(root.FindClass("event-card__eyebrow")->Text(), "городское дерби");
    EXPECT_EQ(title(), "СТАРТОВЫЙ СВИСТОК");
    career.CloseAll();
    screen.Wait(0.1);
    Open(setup, {.before = {.seed = setup->seed, .minutes = 3}});
    EXPECT_NE(title(), "СТАРТОВЫЙ СВИСТОК") << "it was left later";
}

TEST_F(MatchPageTest, WhoeverComesBackAtHalfTimeReadsWhatHeHadRead) {
    career.career->hero.totals.matches = 1;
    const auto reads = [&](MatchPage& page) {
        std::string all;
        for (const char* part : {"match-clock", "match-half"})
            all += root.FindClass(part)->WholeText() + "\n";
        for (const MatchNews& news : page.Match().Told())
            if (!news.begins && !news.answer) all += news.event.text + "\n";
        return all + root.Find("halftime")->WholeText();
    };
    for (int seed = 1; seed <= 5; ++seed) {
        SCOPED_TRACE(seed);
        MatchDiary kept;
        const auto keep = [&](const MatchDiary& diary) {
            kept = diary;
            return true;
        };
        MatchPage& page = Open(Setup(seed), {.keep = keep});
        page.Match().SetSpeed(3);
        ASSERT_TRUE(PlayUntil([&] { return root.Find("halftime-btn") != nullptr; }));
        const std::string read = reads(page);
        const float possession = page.Match().Known().possession;
        career.CloseAll();
        screen.Wait(0.1);
        MatchPage& again = Open(Setup(seed), {.before = kept});
        screen.Wait(0.1);
        ASSERT_TRUE(root.Find("halftime-btn"));
        EXPECT_EQ(reads(again), read);
        EXPECT_NEAR(again.Match().Known().possession, possession, 0.02f);
        career.CloseAll();
        screen.Wait(0.1);
    }
}

// The page goes while he reads it, the game is updated, and he reads another language.
TEST_F(MatchPageTest, WhoeverComesBackReadsTheSameResult) {
    career.career->hero.totals.matches = 1;
    BalanceConfig updated = Shipped().balance;
    updated.backgroundChancesPerSide *= 2;
    for (int seed = 1; seed <= 9; ++seed) {
        SCOPED_TRACE(seed);
        const auto evening = [seed] {
            const auto setup = Setup(seed);
            setup->knockout = seed % 2 == 0;
            setup->tablePoints = !setup->knockout;
            setup->enterMinute = seed % 3 == 0 ? 70 : 0;
            return setup;
        };
        Localization::Set(GameLanguage::Russian);
        MatchDiary kept;
        const auto keep = [&](const MatchDiary& diary) {
            kept = diary;
            return true;
        };
        Open(evening(), {.keep = keep}).Match().PlayOut();
        screen.Wait(0.1);
        Localization::Set(seed % 2 == 0 ? GameLanguage::Russian : GameLanguage::English);
        career.RefillAll();
        const std::string read = root.Find("result")->WholeText();
        career.CloseAll();
        screen.Wait(0.1);

        const auto setup = evening();
        setup->config = &updated;
        ended.reset();
        Open(setup, {.before = kept});
        EXPECT_EQ(root.Find("result")->WholeText(), read);
        EXPECT_FALSE(ended);
        EXPECT_TRUE(screen.Click("again-btn"));
        ASSERT_TRUE(ended);
        EXPECT_EQ(WriteJson(*ended), WriteJson(*kept.result));
        ended.reset();
        screen.Click("again-btn");
        EXPECT_FALSE(ended) << "it counts once";
        screen.Wait(0.1);
    }
    Localization::Set(GameLanguage::Russian);
}

// Or he would follow the wrong side, and wonder after the final whistle who has won.
TEST_F(MatchPageTest, TheScoreWearsWhatIsWornOnTheGrass) {
    career.career->hero.totals.matches = 1;
    constexpr Colour kWhite{1, 1, 1}, kBlack{0.05f, 0.05f, 0.05f}, kGreen{0.1f, 0.5f, 0.2f},
        kRed{0.8f, 0.1f, 0.1f}, kBlue{0.3f, 0.6f, 1};
    struct Pair {
        ClubIdentity own, rival;
    };
    const Pair pairs[] = {{{.primary = kGreen, .secondary = kWhite}, {.primary = kRed}},
                          {{.primary = kBlue}, {.primary = kBlack, .secondary = kWhite}},
                          {{.primary = kWhite}, {.primary = kWhite, .secondary = kWhite}},
                          {{.primary = kRed}, {.primary = kGreen, .secondary = kRed}}};
    for (const Pair& pair : pairs)
        for (const bool home : {true, false}) {
            SCOPED_TRACE(std::to_string(&pair - pairs) + (home ? " at home" : " away"));
            const auto setup = Setup(3);
            setup->teamCrest = pair.own;
            setup->opponentCrest = pair.rival;
            setup->isHome = home;
            setup->teamCountry = "esp";
            setup->opponentCountry = "ger";
            const PitchKits kits = PitchKits::Of(&pair.own, &pair.rival);
            const auto wears = [&] {
                const std::vector<Element*> sides = root.FindAllClass("score__side");
                const auto in = [](const Element& side, const PitchKit& kit) {
                    return side.Inline(Style::Club) == Css(ClubTheme::Of(kit.Look()).slab);
                };
                return in(*sides[0], kits.Side(home)) && in(*sides[1], kits.Side(!home));
            };
            MatchDiary kept;
            MatchPage& page = Open(setup, {.keep = [&](const MatchDiary& diary) {
                                       kept = diary;
                                       return true;
                                   }});
            page.Match().SetSpeed(3);
            EXPECT_TRUE(wears());
            const std::string_view flag =
                root.FindClass("score")->FindClass("crest")->Inline(Style::BackgroundImage);
            EXPECT_NE(flag.find(home ? "esp" : "ger"), std::string::npos) << flag;
            ASSERT_TRUE(PlayUntil([&] { return root.Find("halftime-btn") != nullptr; }));
            EXPECT_TRUE(wears()) << "at half-time";
            page.Match().PlayOut();
            screen.Wait(0.1);
            ASSERT_TRUE(root.Find("result"));
            EXPECT_TRUE(wears()) << "after the final whistle";
            career.CloseAll();
            screen.Wait(0.1);
            Open(setup, {.before = kept});
            ASSERT_TRUE(root.Find("result"));
            EXPECT_TRUE(wears()) << "opened again";
            career.CloseAll();
            screen.Wait(0.1);
        }
}

TEST_F(MatchPageTest, TwoScorersWithOneLastNameStayTwo) {
    MatchDiary kept;
    const auto keep = [&](const MatchDiary& diary) {
        kept = diary;
        return true;
    };
    Open(Setup(3), {.keep = keep}).Match().PlayOut();
    screen.Wait(0.1);
    career.CloseAll();
    screen.Wait(0.1);
    kept.result->goalMarks = {{12, true, false, "Иван Петров"},
                              {30, true, false, "Олег Петров"},
                              {51, true, false, "Пётр Кузнецов"},
                              {67, true, false, "Иван Петров"},
                              {80, false, false, "Юрий " + data.player.lastName}};
    Open(Setup(3), {.before = kept});
    std::vector<std::string> lines;
    for (const Element* line : root.FindAllClass("match-goals__line"))
        lines.push_back(line->Text());
    for (const std::string& line :
         {std::string("Иван Петров  12′, 67′"), std::string("Олег Петров  30′"),
          std::string("Кузнецов  51′"), "Юрий " + data.player.lastName + "  80′"})
        EXPECT_TRUE(Contains(lines, line)) << line;
}

TEST_F(MatchPageTest, WhoeverTapsTwiceToPlayDoesNotPlayItOut) {
    Open(3);
    EXPECT_TRUE(root.Find("brief")->Contains(root.Find("play-out"))) << "his thumb is at the foot";
}

TEST_F(MatchPageTest, NobodyIsPromisedTrustThatHeHasAlready) {
    for (const int trust : {0, 50, 100}) {
        SCOPED_TRACE(trust);
        data.career.coachTrust = trust;
        Open(Setup(3));
        const std::string told = root.Find("brief")->WholeText();
        for (const char* nothing : {"+0", "−0"})
            EXPECT_EQ(told.find(nothing), std::string::npos) << told;
        EXPECT_EQ(told.find("Все задания — доверие тренера +") != std::string::npos, trust < 100);
        career.CloseAll();
    }
}

TEST_F(MatchPageTest, WhatHisMoodCostsHimIsToldBeforeIt) {
    const auto setup = Setup(3);
    setup->morale01 = 0.7f;
    Open(setup);
    EXPECT_NE(root.Find("brief")->WholeText().find("шансы в моментах ниже"), std::string::npos);
}

// Before it, as it begins and when it is over.
TEST_F(MatchPageTest, AGreatDayHasItsName) {
    career.career->hero.totals.matches = 1;
    for (const bool shownToTheEnd : {true, false}) {
        const auto setup = Setup(3);
        setup->knockout = true;
        setup->tablePoints = false;
        setup->greatDay = {GreatDay::Kind::Final, "Кубок мира, финал", "Дождь."};
        MatchPage& page = Open(setup);
        const auto tells = [&](std::string_view text) {
            return root.WholeText().find(text) != std::string::npos;
        };
        EXPECT_TRUE(root.Find("brief")->WholeText().find("Кубок мира, финал") != std::string::npos);
        EXPECT_TRUE(page.Match().Told()[0].event.text.starts_with("Кубок мира, финал. Дождь. "));
        EXPECT_EQ(root.FindClass("event-card__eyebrow")->Text(), "Кубок мира, финал");
        if (shownToTheEnd)
            ASSERT_TRUE(PlayUntil([&] { return root.Find("again-btn") != nullptr; }));
        else
            page.Match().PlayOut();
        screen.Wait(0.1);
        EXPECT_TRUE(root.Find("result")->WholeText().find("Кубок мира, финал") !=
                    std::string::npos);
        EXPECT_TRUE(tells(*page.Match().TieWon() ? "Трофей ваш." : "Трофей у соперника."));
        career.CloseAll();
        screen.Wait(0.1);
    }
}

// A minute can tell of other things too: they wait for what everybody has just seen.
TEST_F(MatchPageTest, TheCardTellsOfWhatHasJustBeenSeen) {
    career.career->hero.totals.matches = 1;
    int seen = 0;
    for (int seed = 1; seed <= 4; ++seed) {
        const LiveMatch& match = Open(seed).Match();
        size_t told = match.Told().size();
        ASSERT_TRUE(PlayUntil([&] {
            std::string expected, noShot;
            for (; told < match.Told().size(); ++told) {
                const MatchNews& news = match.Told()[told];
                const std::optional<MatchChance>& chance = news.event.chance;
                if (news.answer)
                    expected = news.answer->Ending();
                else if (!news.begins && chance)
                    (chance->end == ChanceEnd::NoShot ? noShot : expected) = news.event.text;
            }
            if (!noShot.empty() && root.FindClass("event-card__text")->Text() == noShot)
                EXPECT_NE(root.FindClass("event-card__title")->Text(), "МОМЕНТ У ВОРОТ");
            if (expected.empty()) return root.Find("again-btn") != nullptr;
            EXPECT_EQ(root.FindClass("event-card__text")->Text(), expected);
            ++seen;
            return false;
        }));
        career.CloseAll();
        screen.Wait(0.1);
    }
    EXPECT_GT(seen, 20);
}

// Where it lies still, it has been put: for a kick-off, a corner, a free kick. Between two pieces
// of play nothing else happens to it.
TEST_F(MatchPageTest, TheBallJumpsOnlyToWhereItIsPut) {
    struct Frame {
        Point ball;
        std::optional<bool> own;
        bool players = false;
    };
    constexpr size_t kMoment = 12;  // frames
    constexpr float kFlies = 2.2f;  // metres a frame, at the very most
    career.career->hero.totals.matches = 1;
    UiMotion::SetInterfaceEnabled(true);
    int pieces = 0;
    for (int seed = 1; seed <= 12; ++seed) {
        const std::string_view position = std::array{"st", "cb", "cm", "lb", "rw"}[seed % 5u];
        Open(seed, seed % 2 == 0, position).Match().SetSpeed(1 + seed % 3);
        const auto& pitch = dynamic_cast<PitchView&>(*root.FindClass("pitch"));
        std::vector<Frame> way;
        for (int frame = 0; frame < 60 * 400 && !root.Find("again-btn"); ++frame) {
            screen.Wait(1.0 / 60);
            way.push_back({pitch.Ball(), pitch.OwnBall(), pitch.ShowsPlayers()});
            if (frame % 60 > 0) continue;
            screen.Click("brief-ok") || screen.Click("halftime-btn") || screen.Click("option-1");
        }
        EXPECT_TRUE(root.Find("again-btn"));
        for (size_t i = 1; i + kMoment < way.size(); ++i) {
            const Frame &before = way[i - 1], &now = way[i];
            const bool isPut = Pitch::Distance(now.ball, way[i + kMoment].ball) < 2;
            const bool jumps = Pitch::Distance(before.ball, now.ball) > kFlies;
            const bool begins = before.players != now.players;
            const bool isOut = before.ball.x < 0 || before.ball.x > Pitch::kLength;
            const bool changesSides =
                begins && !isOut && before.own && now.own && before.own != now.own;
            pieces += begins;
            EXPECT_TRUE(!changesSides && (isPut || !jumps))
                << "match " << seed << ", second " << i / 60 << (jumps ? ": it jumps" : ": others")
                << " from " << before.ball.x << " " << before.ball.y << " to " << now.ball.x << " "
                << now.ball.y;
        }
        career.CloseAll();
        screen.Wait(0.1);
    }
    EXPECT_GT(pieces, 200);
}

TEST_F(MatchPageTest, AShootoutStandsWhereTheMinutesWere) {
    career.career->hero.totals.matches = 1;
    for (int seed = 1; seed < 60; ++seed) {
        MatchPage& page = Open(seed, true);
        const auto& pitch = dynamic_cast<PitchView&>(*root.FindClass("pitch"));
        bool seen = false;
        std::optional<Point> ball;
        ASSERT_TRUE(PlayUntil([&] {
            const KnownMatch& known = page.Match().Known();
            const bool waits = known.shootout && known.kicks.empty() && !known.heroKicksNext;
            if (waits && !pitch.IsBusy()) {
                if (ball) {
                    EXPECT_EQ(Pitch::Distance(*ball, pitch.Ball()), 0) << "nobody plays on";
                }
                ball = pitch.Ball();
            }
            Element* row = root.FindClass("match-shootout");
            const bool ended = root.Find("again-btn") != nullptr;
            EXPECT_EQ(row->HasClass("hidden"), ended || !known.shootout);
            seen |= known.shootout;
            return ended;
        }));
        career.CloseAll();
        screen.Wait(0.1);
        if (seen) return;
    }
    FAIL() << "none of them went to penalties";
}

TEST_F(MatchPageTest, TheRatingAddsUp) {
    const auto tenths = [](std::string text) {
        const bool lost = text.starts_with("−");
        std::erase_if(text, [](char c) { return c < '0' || c > '9'; });
        return std::stoi(text) * (lost ? -1 : 1);
    };
    for (int seed = 1; seed <= 40; ++seed) {
        MatchPage& page = Open(seed);
        page.Match().PlayOut();
        screen.Wait(0.1);
        const MatchResult& result = page.Match().Result();
        int sum = 0;
        for (const Element* value : root.FindAllClass("match-step__value"))
            sum += tenths(value->Text());
        EXPECT_EQ(sum, tenths(L::Num(result.rating, "F1"))) << "match " << seed;
        career.CloseAll();
        screen.Wait(0.1);
    }
}

TEST_F(MatchPageTest, TheBonusOfAWinIsDoubledOnce) {
    career.career->hero.totals.matches = 1;
    career.career->state.matchBonus = 500;
    for (int seed = 1; seed < 30; ++seed) {
        career.career->Kept<MatchBonus>() = {.due = true};
        MatchPage& page = Open(seed);
        page.Match().PlayOut();
        screen.Wait(0.1);
        const bool won = page.Match().Result().outcome == MatchOutcome::Win;
        Element* ask = root.Find("result-bonus");
        ASSERT_EQ(ask != nullptr, won);
        if (won) {
            EXPECT_TRUE(screen.Click("result-bonus"));
            EXPECT_TRUE(career.career->state.matchBonusDoubled);
            EXPECT_FALSE(screen.Click("result-bonus"));
            return;
        }
        career.CloseAll();
        screen.Wait(0.1);
    }
    FAIL() << "none of them was won";
}
