// Life beside football, as he lives it on its pages: every tap says before what it takes, and money
// adds up after.
#include "Context/GameCalendar.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/Week/Consumables.h"
#include "Hero/EnergyService.h"
#include "Life/DepositService.h"
#include "Life/FamilyVoices.h"
#include "Life/FreeEvening.h"
#include "Life/FreeTimeService.h"
#include "Life/HomeService.h"
#include "Life/InvestmentOpportunityService.h"
#include "Life/LifeContext.h"
#include "Life/LifeDeedService.h"
#include "Life/LifeNewsService.h"
#include "Life/LifePlanService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Save/HallOfFame.h"
#include "UI/Art/Faces/Face.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Life/ChroniclePage.h"
#include "UI/Screens/Life/LifeNews.h"
#include "UI/Screens/Life/LifePage.h"
#include "UI/Screens/Life/ProjectsPage.h"
#include "UI/Screens/Ways.h"

namespace {

class LifePagesTest : public ScreenTest {
protected:
    void Open(LifeTab tab, ComfortView view = {}) {
        career.Open<LifePage>(LifePlace{tab, view, {}});
    }
    // The page of the people close to him, with a story that has just come up.
    const LifeStoryDef& OpenStory(std::string_view id) {
        const LifeTales& tales = career.content.tales;
        const LifeStoryDef& story = *tales.FindStory(id);
        LifeStoryDirector::Sync(hero, state, tales);
        state.lifeStoryActiveId = story.number;
        state.lifeStoryOfferDay = GameCalendar::TodayOf(&state);
        Open(LifeTab::People);
        return story;
    }
    bool Tells(std::string_view text) const {
        return root.WholeText().find(text) != std::string::npos;
    }
    bool Confirm() { return screen.Click("confirm"); }
    const LifestyleItemDef& Item(std::string_view id) const {
        return *LifestyleService::Find(career.content.lifestyle, id);
    }
    PlayerState& hero = data.player;
    CareerState& state = data.career;
};

}  // namespace

// ---- Today ----

TEST_F(LifePagesTest, AnEveningIsChosenThenSpentOnceAWeek) {
    Open(LifeTab::Today);
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Team)));
    EXPECT_FALSE(FreeTimeService::Used(state));
    const int trust = state.teamTrust;
    ASSERT_TRUE(Tap("Провести время"));
    EXPECT_TRUE(FreeTimeService::Used(state));
    EXPECT_GT(state.teamTrust, trust);
    EXPECT_FALSE(Tap("Провести время"));
    EXPECT_TRUE(Tells(state.lifeActivityResult));
}

TEST_F(LifePagesTest, NobodyGoesOnHolidayBetweenTwoMatchesOfTheFinals) {
    state.offseasonWeeksLeft = 9;
    hero.money = 1'000'000;
    const ConsumableDef& tent = career.content.consumables.front();
    for (const char* finals : {"nt_world", ""}) {
        data.national.tournamentId = finals;
        const bool away = *finals;
        Open(LifeTab::Today);
        EXPECT_EQ(Tap("Поехать"), !away);
        state.offseasonServiceSeason = 0;
        EXPECT_EQ(GameFlow::BuyConsumable(*career.career, tent).empty(), away);
    }
    data.national.tournamentId = "nt_world";
    hero.injuryWeeksLeft = 20;
    state.offseasonServiceSeason = 0;
    Open(LifeTab::Today);
    EXPECT_TRUE(Tap("Поехать")) << "hurt, he has stayed at home";
}

TEST_F(LifePagesTest, NobodyIsAStarInHisFirstSeason) {
    hero.money = 13'000;
    for (const auto& [reputation, word] :
         {std::pair{116, "новичок"}, std::pair{799, "профи"}, std::pair{800, "звезда"}}) {
        hero.reputation = reputation;
        Open(LifeTab::Today);
        EXPECT_TRUE(Tells(std::string("Вне поля · ") + word)) << reputation;
        career.CloseAll();
    }
}

TEST_F(LifePagesTest, APlanIsMadeAndGivenUp) {
    Open(LifeTab::Today);
    ASSERT_TRUE(Tap("Поставить на план"));
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Rest)));
    ASSERT_TRUE(Tap("На 4 недели"));
    EXPECT_TRUE(state.lifePlanActive);
    EXPECT_EQ(state.lifePlanWeeksLeft, 4);
    ASSERT_TRUE(Tap("Отменить план"));
    EXPECT_FALSE(state.lifePlanActive);
}

// A choice that stays ticked would be taken for a plan that runs.
TEST_F(LifePagesTest, WhatStartsAPlanStandsUnderTheChoiceWhichIsForgottenWithItsWeek) {
    Open(LifeTab::Today);
    ASSERT_TRUE(Tap("Поставить на план"));
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Rest)));
    const std::string plan = root.Find("life-plan")->WholeText();
    EXPECT_LT(plan.find("Пока не отменю"),
              plan.find(FreeTimeService::Title(FreeTimeActivity::Parents)));
    ++state.weeksLived;
    career.RefillAll();
    EXPECT_EQ(root.Find("life-plan")->FindClass("pick--on"), nullptr);
    EXPECT_FALSE(Tap("Пока не отменю"));
}

TEST_F(LifePagesTest, TheWorstTroubleIsToldFirstAndLeadsToItsRemedy) {
    hero.energy = 0.3f;
    Open(LifeTab::Today);
    EXPECT_TRUE(root.Find("life-situation")->WholeText().starts_with("Нужна передышка"));
    ASSERT_TRUE(Tap("Провести время"));
    EXPECT_EQ(root.Find("life-situation")->WholeText().find("вечер"), std::string::npos)
        << "it is spent";
    hero.injuryWeeksLeft = 3;
    career.RefillAll();
    EXPECT_TRUE(root.Find("life-situation")->WholeText().starts_with("Время восстановиться"));
    ASSERT_TRUE(screen.Click("life-situation"));
    EXPECT_NE(root.Find("service-rehab_pool"), nullptr);
}

TEST_F(LifePagesTest, NoTreatmentIsPromisedThatHeCannotHave) {
    Open(LifeTab::Today);
    const auto promised = [&](int weeks, int64_t money) {
        hero.injuryWeeksLeft = weeks;
        hero.money = money;
        career.RefillAll();
        return root.Find("life-situation")->WholeText().find("лечение") != std::string::npos;
    };
    EXPECT_TRUE(promised(3, 10'000));
    EXPECT_FALSE(promised(1, 10'000)) << "the last week can't be bought";
    EXPECT_FALSE(promised(3, 0));
}

TEST_F(LifePagesTest, AMomentIsAnsweredOnceWithWhatHeCanPay) {
    state.lifeMomentActiveId = career.content.tales.FindMoment("good_run_team")->number;
    state.lifeMomentOfferDay = GameCalendar::TodayOf(&state);
    hero.money = 0;
    Open(LifeTab::Today);
    const auto& options = career.content.tales.FindMoment("good_run_team")->options;
    EXPECT_FALSE(Tap(options[0].text));
    ASSERT_TRUE(Tap(options[1].text));
    EXPECT_EQ(state.lifeMomentLog.back().choice, 1);
    EXPECT_EQ(root.Find("life-moment"), nullptr);
    ASSERT_NE(root.Find("life-moment-over"), nullptr);
    EXPECT_NE(root.Find("life-moment-over")->WholeText().find(options[1].text), std::string::npos);
    Localization::Set(GameLanguage::English);
    career.RefillAll();
    EXPECT_EQ(root.Find("life-moment-over"), nullptr) << "in Russian";
    Localization::Set(GameLanguage::Russian);
    career.RefillAll();
    ++state.weeksLived;
    career.RefillAll();
    EXPECT_EQ(root.Find("life-moment-over"), nullptr);
}

TEST_F(LifePagesTest, AMomentNamesTheTimeThatIsLeft) {
    state.lifeMomentActiveId = career.content.tales.FindMoment("good_run_team")->number;
    state.lifeMomentOfferDay = GameCalendar::TodayOf(&state);
    state.lifeDeedsSeeded = true;
    GameFlow::SettleLife(*career.career);
    Open(LifeTab::Today);
    EXPECT_TRUE(Tells("через две недели"));
    ++state.week;
    career.RefillAll();
    EXPECT_FALSE(Tells("через две недели"));
    EXPECT_TRUE(Tells("последнюю неделю"));
}

// What lies below the edge of the screen stays new, and keeps its dot.
TEST_F(LifePagesTest, ADeedIsNoNewsOnceItHasBeenOnTheScreen) {
    state.lifeDeedsSeeded = true;
    LifeDeedService::OnPlanEnded(state, FreeTimeActivity::Rest);
    career.Open<CareerPages>(CareerPages::Life);
    screen.SetSize(root, {390, 844});
    screen.SetSize(*root.Find("life-00"), {390, 600}, {0, 100});
    screen.SetSize(*root.FindClass("deed"), {390, 54}, {0, 720});
    screen.Wait(0.5);
    EXPECT_TRUE(LifeDeedService::HasNew(GameFlow::LifeOf(*career.career)));
    EXPECT_NE(root.Find("nav-life")->FindClass("dot"), nullptr);
    screen.SetSize(*root.FindClass("deed"), {390, 54}, {0, 160});
    screen.Wait(0.5);
    EXPECT_FALSE(LifeDeedService::HasNew(GameFlow::LifeOf(*career.career)));
    EXPECT_EQ(root.Find("nav-life")->FindClass("dot"), nullptr);
}

TEST_F(LifePagesTest, NewsThatIsFoldedAwayIsMarkedThere) {
    for (const FreeTimeActivity kind : {FreeTimeActivity::Rest, FreeTimeActivity::Parents,
                                        FreeTimeActivity::Home, FreeTimeActivity::Team})
        LifeDeedService::OnPlanEnded(state, kind);
    Open(LifeTab::Today);
    EXPECT_NE(root.Find("life-attention")->FindClass("dot"), nullptr);
    ASSERT_TRUE(Tap("И ещё 1"));
    EXPECT_EQ(root.Find("life-attention")->FindClass("dot"), nullptr);
}

TEST_F(LifePagesTest, NewsOfAVentureLeadsToWhatCameOfIt) {
    const LifestyleItemDef& bakery = Item("venture_bakery");
    const auto hit = DepositService::Outcome::Hit;
    hero.investmentResults.push_back({bakery.id, bakery.displayName, 8'200, 9'000, hit});
    LifeDeedService::OnDeposit(state, bakery.id, hit, 9'000, 8'200);
    career.Open<CareerPages>(CareerPages::Life);
    ASSERT_TRUE(screen.Click(*root.FindClass("deed")));
    EXPECT_NE(root.Find("life-results"), nullptr);
}

// ---- The people close to him ----

TEST_F(LifePagesTest, AnAnswerThatIsOnlyMarkedIsForgottenOnAnotherTab) {
    ASSERT_TRUE(Tap(OpenStory("old_friend").parts[0].answers[1]));
    ASSERT_TRUE(Tap("Сегодня"));
    ASSERT_TRUE(Tap("Близкие"));
    EXPECT_EQ(root.Find("life-story-confirm"), nullptr);
}

TEST_F(LifePagesTest, AReproachIsOneTapFromTheVisit) {
    hero.relations.parents = 0.1f;
    hero.money = 10'000;
    const std::string said = RelationsService::LastReproach(
        hero, state, GameFlow::PlayerOrigin(*career.career), RelationsLine::Parents);
    ASSERT_FALSE(said.empty());
    state.lastReport = {{.kind = LineKind::Week, .text = said, .ofFamily = true}};
    career.Open<CareerPages>();
    career.Open<WeekSummary>();
    ASSERT_TRUE(screen.Click("week-family"));
    EXPECT_TRUE(Tells(said));
    const int64_t cost = RelationsService::VisitCost(state, career.content.balance);
    ASSERT_TRUE(screen.Click("visit-parents"));
    EXPECT_GT(hero.relations.parents, 0.1f);
    EXPECT_EQ(hero.money, 10'000 - cost);
    EXPECT_FALSE(screen.Click("visit-parents")) << "once a week";
    EXPECT_EQ(root.Find("call-parents")->WholeText(), "1 занятие недели") << "what it takes";
    ASSERT_TRUE(screen.Click("call-parents"));
    EXPECT_TRUE(FreeTimeService::Used(state));
    Open(LifeTab::Today);
    EXPECT_EQ(root.Find("life-situation"), nullptr) << "he has done for them what he can";
}

TEST_F(LifePagesTest, AFootballersSonKnowsHisFather) {
    const auto father = [this] {
        Open(LifeTab::People);
        const Element& face = *root.FindClass("kin")->FindClass("portrait");
        const std::string key = dynamic_cast<const Face&>(face).StillPicture().key;
        career.CloseAll();
        return key;
    };
    EXPECT_TRUE(father().starts_with("face f")) << "a stranger";
    HallOfFame::Add({.firstName = "Marko", .finishedUnixTime = 5, .portraitId = 7});
    state.father.key = 5;
    EXPECT_TRUE(father().starts_with("face p7 "));
    HallOfFame::Forget();
}

TEST_F(LifePagesTest, APlanKeepsOnlyThoseNearWhomItIsFor) {
    RelationsService::StartDating(hero.relations, "Ida", 1);
    hero.relations.parents = 0.3f;
    LifePlanService::Start(hero, state, FreeTimeActivity::Home, LifePlanService::Endless);
    Open(LifeTab::People);
    EXPECT_TRUE(Tells("План «Позвонить родным» держит"));
}

TEST_F(LifePagesTest, NobodyIsRecommendedWhoDoesNotTalkToHim) {
    hero.relations.parents = 0.3f;
    Open(LifeTab::Today);
    EXPECT_NE(root.Find("life-situation"), nullptr);
    Open(LifeTab::People);
    EXPECT_TRUE(Tells("План «Позвонить родным» держит")) << "he has no partner to spend time with";
    EXPECT_TRUE(Tells("держи с ней связь"));

    RelationsService::EstrangeParents(hero, GameCalendar::TodayOf(&state));
    career.RefillAll();
    EXPECT_EQ(root.Find("life-close-plan"), nullptr);
    EXPECT_FALSE(Tells("держи с ней связь"));
    Open(LifeTab::Today);
    EXPECT_EQ(root.Find("life-situation"), nullptr);
    ASSERT_TRUE(Tap(FreeTimeService::Title(FreeTimeActivity::Team)));
    ASSERT_TRUE(Tap("Провести время"));
    ASSERT_TRUE(Tap("Поставить на план"));
    EXPECT_TRUE(Tells("Близким сейчас нужно время")) << "a spent evening hides nothing";
}

TEST_F(LifePagesTest, AVisitThatBringsNobodyCloserIsNotSold) {
    hero.money = 10'000;
    hero.relations.parents = 1;
    Open(LifeTab::People);
    EXPECT_FALSE(screen.Click("visit-parents"));
    EXPECT_EQ(hero.money, 10'000);
}

TEST_F(LifePagesTest, AChildIsAsOldAsItsBirthdaysSay) {
    hero.relations.home = 0.9f;
    hero.relations.stage = RelationsStage::Married;
    ASSERT_TRUE(RelationsService::AddChild(hero.relations, "Marko", state.season, {}));
    Open(LifeTab::People);
    EXPECT_TRUE(Tells("Меньше года"));
    EXPECT_FALSE(Tells(Plural::Age(0)));
    ++state.season;
    Open(LifeTab::People);
    EXPECT_TRUE(Tells(Plural::Age(1))) << "older careers know the season only";
    for (const auto& [days, told] :
         {std::pair{364, std::string("Меньше года")}, std::pair{366, Plural::Age(1)},
          std::pair{732, Plural::Age(2)}}) {
        hero.relations.faces.back().bornDay = GameCalendar::CalendarDayOf(state) - days;
        Open(LifeTab::People);
        EXPECT_TRUE(Tells(told)) << days;
    }
}

TEST_F(LifePagesTest, AStoryIsAnsweredInOneOfItsEvenings) {
    const LifeStoryDef& story = OpenStory("old_friend");
    EXPECT_FALSE(Tap("Выбрать")) << "nothing is chosen yet";
    ASSERT_TRUE(Tap(story.parts[0].answers[1]));
    EXPECT_FALSE(FreeTimeService::Used(state));
    ASSERT_TRUE(Tap("Выбрать"));
    EXPECT_TRUE(FreeTimeService::Used(state));
    EXPECT_EQ(LifeStoryService::State(state, story.number)->branch, 1);
    EXPECT_FALSE(Tap("Выбрать")) << "it goes on next week";
    EXPECT_TRUE(Tells(story.parts[0].answers[1])) << "until then his answer stands there";
    EXPECT_FALSE(Tells(story.parts[1].TextAfter(1)));
    EXPECT_TRUE(Tells("Пропустить без продолжения")) << "it can also be skipped while it waits";
    state.week += 1;
    career.RefillAll();
    ASSERT_TRUE(Tap(story.parts[1].answers[0]));
    ASSERT_TRUE(Tap("Выбрать"));
    EXPECT_EQ(root.Find("life-story"), nullptr);
    EXPECT_TRUE(Tells(story.endings[0])) << "how it ended is told where he ended it";
    state.week += 1;
    career.RefillAll();
    EXPECT_FALSE(Tells(story.endings[0]));
}

TEST_F(LifePagesTest, AnAnswerThatIsOnlyMarkedStaysWithItsStory) {
    ASSERT_TRUE(Tap(OpenStory("old_friend").parts[0].answers[1]));
    EXPECT_NE(root.Find("life-story-confirm"), nullptr);
    const LifeStoryDef& next = *career.content.tales.FindStory("first_budget");
    state.lifeStoryActiveId = next.number;
    career.RefillAll();
    EXPECT_TRUE(Tells(next.title));
    EXPECT_EQ(root.Find("life-story-confirm"), nullptr);
}

TEST_F(LifePagesTest, AStoryThatIsSkippedIsGone) {
    OpenStory("old_friend");
    ASSERT_TRUE(Tap("Пропустить без продолжения"));
    EXPECT_EQ(root.Find("life-story"), nullptr);
}

// ---- Comfort ----

TEST_F(LifePagesTest, AHomeIsWeighedBoughtAndSoldToTheCoin) {
    const LifestyleItemDef& flat = Item("home_base_flat");
    hero.money = flat.price - 1;
    Open(LifeTab::Comfort);
    ASSERT_TRUE(screen.Click("thing-" + flat.id));
    EXPECT_FALSE(Tap("Купить за"));
    ASSERT_TRUE(Tap("Копить на это"));
    EXPECT_EQ(state.lifeGoalRef, flat.id);
    hero.money = 50'000;
    career.RefillAll();
    ASSERT_TRUE(screen.Click("thing-" + flat.id));
    EXPECT_TRUE(Tells(Money::Format(50'000 - flat.price))) << "what is left is told before";
    ASSERT_TRUE(Tap("Купить за"));
    EXPECT_FALSE(LifestyleService::IsOwned(hero, flat)) << "the card unfolds under his finger";
    ASSERT_TRUE(Confirm());
    EXPECT_EQ(hero.money, 50'000 - flat.price);
    EXPECT_EQ(state.lifeGoalAmount, 0) << "what he owns is no goal";
    ASSERT_TRUE(Tap("Продать за"));
    EXPECT_TRUE(LifestyleService::IsOwned(hero, flat)) << "a sale is confirmed";
    const int64_t worth = LifestyleService::CurrentPrice(GameFlow::LifeOf(*career.career), flat);
    ASSERT_TRUE(Confirm());
    EXPECT_FALSE(LifestyleService::IsOwned(hero, flat));
    EXPECT_EQ(hero.money, 50'000 - flat.price + worth);
}

TEST_F(LifePagesTest, ComfortOpensWhereHeLeftItAndTheNavigationOnHisDay) {
    career.Open<CareerPages>();
    ASSERT_TRUE(screen.Click("nav-life"));
    ASSERT_TRUE(Tap("Комфорт"));
    ASSERT_TRUE(Tap("Помощь"));
    ASSERT_TRUE(screen.Click("nav-match"));
    ASSERT_TRUE(screen.Click("nav-life"));
    EXPECT_NE(root.Find("free-time"), nullptr);
    ASSERT_TRUE(Tap("Комфорт"));
    EXPECT_NE(root.Find("life-psychology"), nullptr);
}

// He left the tab on another view, and a neighbour of the page has had it filled since.
TEST_F(LifePagesTest, TheDotOnATabLeadsToWhatIsNew) {
    hero.money = 8'999;
    LifeNewsService::Remember(GameFlow::LifeOf(*career.career));
    career.Open<CareerPages>();
    const auto hasDot = [this](size_t tab) {
        return root.Find("life")->FindAllClass("tab")[tab]->FindClass("dot") != nullptr;
    };
    for (const auto& [tab, view, news] : {std::tuple(2, "Помощь", "Впервые по карману"),
                                          std::tuple(3, "Итоги", "Предложения до")}) {
        SCOPED_TRACE(view);
        const std::string name = LifeNews::TabName(static_cast<LifeTab>(tab));
        ASSERT_TRUE(screen.Click("nav-life"));
        ASSERT_TRUE(Tap(name));
        ASSERT_TRUE(Tap(view));
        hero.money = tab == 2 ? 9'000 : 12'000;  // a car; a film
        ASSERT_TRUE(screen.Click("nav-club"));
        screen.Wait(1);
        ASSERT_TRUE(screen.Click("nav-life"));
        EXPECT_TRUE(hasDot(static_cast<size_t>(tab)));
        ASSERT_TRUE(Tap(name));
        EXPECT_TRUE(Tells(news));
        ASSERT_TRUE(Tap("Сегодня"));
        EXPECT_FALSE(hasDot(static_cast<size_t>(tab)));
    }
}

TEST_F(LifePagesTest, ARoomIsLitOnce) {
    hero.money = 10'000;
    Open(LifeTab::Comfort);
    ASSERT_TRUE(screen.Click("room-guest"));
    EXPECT_FALSE(Tap("Обустроить")) << "it needs a home of his own";
    ASSERT_TRUE(screen.Click("room-gym"));
    ASSERT_TRUE(Tap("Обустроить"));
    EXPECT_FALSE(HomeService::Has(hero, HomeUpgrade::Gym)) << "it can't be sold again";
    ASSERT_TRUE(Confirm());
    EXPECT_TRUE(HomeService::Has(hero, HomeUpgrade::Gym));
    EXPECT_TRUE(root.Find("room-gym")->HasClass("room--lit"));
}

TEST_F(LifePagesTest, HelpIsConfirmedAndItsUnusedWeeksComeBack) {
    hero.money = 1'000;
    const int64_t price = LifeSupportService::Price(LifeSupport::Meals, career.content.balance);
    Open(LifeTab::Comfort, ComfortView::Help);
    EXPECT_FALSE(Tells("Автопродление")) << "there is nothing to renew";
    ASSERT_TRUE(TapIn(*root.Find("life-support-card-1"), "Подключить"));
    EXPECT_EQ(hero.money, 1'000);
    ASSERT_TRUE(Confirm());
    EXPECT_EQ(hero.money, 1'000 - price);
    ASSERT_TRUE(Tap("Отключить"));
    ASSERT_TRUE(Confirm());
    EXPECT_EQ(hero.money, 1'000);
}

TEST_F(LifePagesTest, HeSeesWhoWorksForHimAndForHowMuchAndLetsHimGo) {
    const LifestyleItemDef& cook = Item("cook");
    Open(LifeTab::Comfort, ComfortView::Help);
    EXPECT_FALSE(Tells("Твои люди"));
    LifestyleService::Own(hero, cook, LifestyleOrigin::Event, {});
    career.RefillAll();
    EXPECT_TRUE(Tells("1 из 2 мест"));
    EXPECT_NE(root.Find("staff-cook")->WholeText().find(Money::PerWeek(cook.weeklyUpkeep)),
              std::string::npos);
    ASSERT_TRUE(screen.Click("staff-cook"));
    EXPECT_TRUE(LifestyleService::IsOwned(hero, cook)) << "a dismissal is confirmed";
    EXPECT_FALSE(root.Find("confirm")->HasClass("card__move")) << "nor by whoever taps on";
    ASSERT_TRUE(Confirm());
    EXPECT_FALSE(LifestyleService::IsOwned(hero, cook));
    EXPECT_EQ(root.Find("staff-cook"), nullptr);
    EXPECT_EQ(hero.chronicle.back().text, "Ушёл");
}

TEST_F(LifePagesTest, ThatHelpHasNothingToAddIsToldOnceForAllOfIt) {
    hero.energy = 1;
    Open(LifeTab::Comfort, ComfortView::Help);
    const std::string text = root.WholeText(), reason = EnergyService::FullEnergyReason();
    ASSERT_TRUE(Tells(reason));
    EXPECT_EQ(text.find(reason), text.rfind(reason));
}

TEST_F(LifePagesTest, AllHelpThatHasRunOutAsksForHimOnce) {
    LifeDeedService::OnSupportEnded(state, {LifeSupport::Meals, LifeSupport::Recovery});
    Open(LifeTab::Today);
    EXPECT_EQ(root.FindAllClass("deed").size(), 1u);
}

TEST_F(LifePagesTest, WithoutAMarketerTheLinkLeadsToThoseWhoWouldLikeTo) {
    career.Open<CareerPages>();
    OpenLife(career, {LifeTab::Comfort, ComfortView::Help});
    ASSERT_TRUE(screen.Click("life-support-marketer"));
    EXPECT_EQ(career.Find<CareerPages>()->Seen().Name(), "profile");
    EXPECT_TRUE(Tells("Маркетолог"));
}

// ---- Money ----

TEST_F(LifePagesTest, HeAlwaysSeesWhatHeCannotPayForYet) {
    for (const int64_t money : {0LL, 900LL, 14'900LL, 48'300LL, 5'000'000LL, 60'000'000LL}) {
        hero.money = money;
        const auto goal = SavingsGoal::Of(*career.career);
        ASSERT_TRUE(goal) << money;
        EXPECT_NE(goal->title, "Комната для близких") << "he has no home that it could be in";
        EXPECT_GT(goal->price, money);
        EXPECT_EQ(goal->saved, money);
    }
    hero.money = 1'000'000'000'000;
    EXPECT_FALSE(SavingsGoal::Of(*career.career));
}

TEST_F(LifePagesTest, HeReadsWhenAWageThatIsHeldBackComes) {
    Open(LifeTab::Money);
    EXPECT_FALSE(Tells("Клуб задерживает зарплату"));
    state.deferredWeeks = 3;
    career.RefillAll();
    EXPECT_TRUE(Tells("Клуб задерживает зарплату: всё придёт разом через 3 недели"));
    career.Open<ContractPage>();
    EXPECT_TRUE(Tells("Клуб задерживает зарплату: всё придёт разом через 3 недели"));
}

TEST_F(LifePagesTest, AVentureTakesItsStakeAtTheSecondTap) {
    hero.money = 5'000;
    Open(LifeTab::Money);
    const LifestyleItemDef* venture = nullptr;
    for (const LifestyleItemDef* offer : InvestmentOpportunityService::Offers(
             hero, state, career.content.lifestyle, GameFlow::WeeklyIncome(*career.career)))
        if (offer->price <= hero.money) venture = offer;
    ASSERT_TRUE(venture);
    ASSERT_TRUE(TapIn(*root.Find("venture-" + venture->id), "Рассмотреть"));
    EXPECT_TRUE(hero.deposits.empty());
    ASSERT_TRUE(Tap("Подтвердить вложение"));
    EXPECT_EQ(hero.money, 5'000 - venture->price);
    EXPECT_EQ(hero.deposits.size(), 1u);
}

TEST_F(LifePagesTest, NothingCallsHimToVenturesThatAreShut) {
    hero.money = 12'000;
    const auto news = [this] { return LifeNews::CountOf(*career.career, LifeTab::Money); };
    EXPECT_GT(news(), 0);
    hero.deposits.resize(DepositService::MaxActive);
    EXPECT_EQ(news(), 0);
}

// ---- What he builds, and what is remembered ----

TEST_F(LifePagesTest, AProjectGoesFromATalkToItsPayment) {
    const LifeProjectDef& project = *career.content.tales.FindProject("parents");
    hero.money = 5'000;
    career.Open<ProjectsPage>();
    ASSERT_TRUE(screen.Click("project-" + project.id));
    ASSERT_TRUE(Tap("Начать проект"));
    ASSERT_TRUE(Tap("Обсудить план"));
    EXPECT_TRUE(FreeTimeService::Used(state));
    EXPECT_FALSE(Tap("Оплатить проект")) << "next week";
    state.week += 1;
    career.RefillAll();
    ASSERT_TRUE(Tap("Оплатить проект"));
    EXPECT_EQ(hero.money, 5'000) << "confirmed first";
    ASSERT_TRUE(Confirm());
    EXPECT_EQ(hero.money, 5'000 - Item(project.itemId).price);
    EXPECT_EQ(LifeProjectService::Step(hero, state, project), 3);
    ASSERT_TRUE(career.Back());  // to all of them
    EXPECT_TRUE(Tells("Завершённые проекты · 1"));
}

TEST_F(LifePagesTest, AQuickThumbGoesBackFromAProjectToAllOfThem) {
    career.Open<ProjectsPage>();
    ASSERT_TRUE(screen.Click("project-parents"));
    const uint32_t pressed = Toolkit::IdOf(*root.FindClass("icon-button"));
    ASSERT_TRUE(screen.Click(*root.FindClass("icon-button")));
    EXPECT_NE(Toolkit::IdOf(*root.FindClass("icon-button")), pressed) << "it hears the second half";
}

TEST_F(LifePagesTest, AProjectThatWaitsForHimIsTheFirstThingHeSees) {
    const LifeProjectDef& pitch = *career.content.tales.FindProject("hometown");
    hero.money = 0;
    state.season = 2;
    state.lifeProjects.push_back({.id = pitch.number, .step = 1});
    career.Open<ProjectsPage>();
    EXPECT_TRUE(root.Find("project-" + pitch.id)) << "in his home town, not with his parents";
    ASSERT_TRUE(Tap("Родные"));
    EXPECT_NE(root.FindClass("tswitch")->FindClass("dot"), nullptr) << "it still waits elsewhere";
}

TEST_F(LifePagesTest, APlanForLaterIsStillNewsWhenItsTimeComes) {
    const LifeProjectDef& wedding = *career.content.tales.FindProject("wedding");
    hero.money = 100'000'000;
    career.Open<ProjectsPage>();
    ASSERT_TRUE(Tap("Своя семья"));
    Tap("Будущие планы");
    ASSERT_TRUE(screen.Click("project-" + wedding.id));
    const auto isNews = [&] { return Contains(LifeNews::Projects(*career.career), &wedding); };
    EXPECT_FALSE(isNews());
    RelationsService::StartDating(hero.relations, "Ida", state.season);
    RelationsService::Marry(hero.relations);
    EXPECT_TRUE(isNews());
}

TEST_F(LifePagesTest, FinishedProjectsStandOpenOnceAllAreUntilHeClosesThem) {
    for (const LifeProjectDef& project : career.content.tales.projects)
        state.lifeProjects.push_back({.id = project.number, .step = LifeProjectService::Done});
    career.Open<ProjectsPage>();
    const auto done = [this]() -> Foldout& {
        return dynamic_cast<Foldout&>(*root.FindClass("foldout"));
    };
    EXPECT_TRUE(done().IsOpen());
    ASSERT_TRUE(screen.Click(done().Header()));
    career.RefillAll();
    EXPECT_FALSE(done().IsOpen());
}

TEST_F(LifePagesTest, TheChronicleBeginsWithThisSeasonAndAddsUpItsMoney) {
    state.season = 3;
    hero.chronicle = {{2, 5, LifeRecordKind::Thing, "car_sedan", "Куплено", -9'000, true},
                      {3, 1, LifeRecordKind::Thing, "car_sedan", "Продано", 7'000, true},
                      {3, 4, LifeRecordKind::Deposit, "venture_bakery", "Вложено", -8'200, true}};
    career.Open<ChroniclePage>();
    EXPECT_TRUE(Tells(Money::Signed(-1'200)));
    EXPECT_EQ(root.FindAllClass("mark").size(), 2u);
    EXPECT_NE(root.FindClass("mark")->WholeText().find("Пекарня"), std::string::npos);
    ASSERT_TRUE(Tap("Сезон 2027/28"));
    EXPECT_EQ(root.FindAllClass("mark").size(), 3u);
}

TEST_F(LifePagesTest, HelpThatGoesOnIsOneMark) {
    hero.money = 100'000;
    for (int month = 0; month < 3; ++month) {
        ASSERT_TRUE(
            LifeSupportService::Buy(hero, state, LifeSupport::Meals, career.content.balance));
        hero.lifeSupport[0].weeksLeft = 0;
    }
    career.Open<ChroniclePage>();
    EXPECT_EQ(hero.chronicle.size(), 3u);
    EXPECT_EQ(root.FindAllClass("mark").size(), 1u);
    EXPECT_TRUE(Tells(Plural::Weeks(12)));
}
