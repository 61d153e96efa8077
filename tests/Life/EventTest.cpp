// Situations and interviews: which may come, which one comes, and what an answer does.
#include <set>

#include "Context/GameCalendar.h"
#include "Data/LifeDefs.h"
#include "Data/NameBankDef.h"
#include "Hero/EventHistory.h"
#include "Hero/HeroFixture.h"
#include "Hero/InterviewService.h"
#include "Hero/OutcomeService.h"
#include "Life/EventService.h"
#include "Life/OfferService.h"
#include "Life/RelationsService.h"
#include "Life/StaffService.h"
#include "Match/MatchResult.h"

struct EventTest : HeroTest {
    EventTest() {
        event.id = "test";
        event.options.resize(2);
    }

    EventContext Context(const EventSituation* situation = nullptr) {
        return {player, career, national, things, config, false, 1000, situation};
    }
    bool Eligible() { return EventService::IsEligible(event, Context(&situation)); }
    std::optional<ReportLines> Choose(int option) {
        return EventService::ApplyChoice(event, option,
                                         {player, career, things, names, config, random});
    }

    EventDef event;
    EventSituation situation;
    std::vector<LifestyleItemDef> things;
    NameBankDef names{{"Leo"}, {"Rast"}, {"Ida"}, {}};
};

struct Fresh : EventTest {
    void TestBody() override {}
};

TEST_F(EventTest, ComesOnlyWhenEverythingItNeedsIsThere) {
    struct Case {
        const char* what;
        std::function<void(EventDef&)> asks;
        std::function<void(EventTest&)> given;
    };
    const Case cases[] = {
        {"a flag", [](EventDef& e) { e.requiresFlag = "met"; },
         [](EventTest& t) { t.career.eventFlags = {"met"}; }},
        {"an origin", [](EventDef& e) { e.originIds = {"street"}; },
         [](EventTest& t) { t.player.originId = "street"; }},
        {"a name", [](EventDef& e) { e.minReputation = 100; },
         [](EventTest& t) { t.player.reputation = 100; }},
        {"an injury", [](EventDef& e) { e.need = EventNeed::Injured; },
         [](EventTest& t) { t.player.injuryWeeksLeft = 2; }},
        {"the summer break", [](EventDef& e) { e.gates = {EventGate::Offseason}; },
         [](EventTest& t) { t.career.offseasonWeeksLeft = 3; }},
        {"a continental cup", [](EventDef& e) { e.gates = {EventGate::Continental}; },
         [](EventTest& t) { t.situation.clubInContinental = true; }},
        {"a match on Saturday", [](EventDef& e) { e.gates = {EventGate::Saturday}; },
         [](EventTest& t) { t.situation.playsSaturday = true; }},
        {"a rival with children", [](EventDef& e) { e.gates = {EventGate::GrownRival}; },
         [](EventTest& t) { t.situation.rivalAge = 30; }},
        {"a partner", [](EventDef& e) { e.requiresStage = StageGate::Dating; },
         [](EventTest& t) { t.player.relations.stage = RelationsStage::Dating; }},
        {"the club of his home", [](EventDef& e) { e.requiresHomeClub = true; },
         [](EventTest& t) { t.player.homeClubId = t.career.clubId; }},
        {"a club that wants him", [](EventDef& e) { e.need = EventNeed::ClubInterest; },
         [](EventTest& t) { t.situation.interestedClub = "Norfield"; }},
        {"somebody who competes with him", [](EventDef& e) { e.text = "{имя}"; },  // not shown
         [](EventTest& t) { t.career.rival.name = "Jon Adler"; }},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        Fresh fresh;
        fresh.career.rival.name.clear();
        EXPECT_TRUE(fresh.Eligible());
        one.asks(fresh.event);
        EXPECT_FALSE(fresh.Eligible());
        one.given(fresh);
        EXPECT_TRUE(fresh.Eligible());
    }
    event.text = "{имя}";
    career.rival.name = "Jon Adler";
    EXPECT_TRUE(Eligible());
    career.rival.injuryWeeksLeft = 2;
    EXPECT_FALSE(Eligible()) << "he isn't at the training ground";
    event.text.clear();
    event.options.pop_back();
    EXPECT_FALSE(Eligible()) << "one option is no choice";
}

TEST_F(EventTest, FreshOnesComeFirstThenTheOldest) {
    EventService::Pool pool(3, event);
    pool[0].id = "a";
    pool[1].id = "b";
    pool[2].id = "c";
    const auto pick = [&] {
        return EventService::Pick(pool, Context(), EventTiming::AfterMatch, random)->id;
    };
    EventHistory::Remember(career, "a");
    EventHistory::Remember(career, "b");
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(pick(), "c");
    EventHistory::Remember(career, "c");
    career.recentEvents[1].season = 1;  // "b" came last year
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(pick(), "b");
    career.recentEvents[1].count = config.eventMaxRepeats;
    EXPECT_NE(pick(), "b") << "worn out";
    pool[1].options[0].addsChild = true;
    pool[1].requiresStage = StageGate::None;
    EXPECT_EQ(pick(), "b") << "whoever said \"in a year\" is asked again";
}

TEST_F(EventTest, HeMeetsNobodyAsHeMetTheLastOne) {
    event.options[0].movesStage = StageGate::Dating;
    EventService::Pool pool(4, event);
    for (EventDef& way : pool)
        way.id = "way " + std::to_string(&way - pool.data());
    std::set<std::string> known;
    for (int meeting = 0; meeting < 4; ++meeting, career.season += 5) {
        const auto* way = EventService::Pick(pool, Context(), EventTiming::AfterMatch, random);
        EXPECT_TRUE(known.insert(way->id).second);
        EventHistory::Remember(career, way->id);
    }
}

TEST_F(EventTest, ThoseOfOneOccasionTakeTurnsWhereTheyFit) {
    EventService::Pool pool(4, event);
    pool[0].id = "welcome";
    pool[1].id = "welcome_menu";
    pool[2].id = "welcome_hook";
    pool[3].id = "welcome_word";
    pool[1].turnsWith = pool[2].turnsWith = pool[3].turnsWith = "welcome";
    pool[1].place = EventPlace::AbroadOnly;
    pool[3].need = EventNeed::Injured;
    std::set<std::string> first;
    for (const char* club : {"eng_a1", "eng_a2", "eng_a3", "eng_b1", "esp_a1", "esp_a2"}) {
        career.clubId = club;
        career.recentEvents.clear();
        std::vector<std::string> met;
        for (int i = 0; i < 4; ++i) {
            met.push_back(EventService::InTurn(pool, Context(), "welcome")->id);
            EventHistory::Remember(career, met.back());
        }
        EXPECT_NE(met[0], met[1]);
        EXPECT_EQ(met[0], met[2]);
        first.insert(met[0]);
    }
    EXPECT_EQ(first, (std::set<std::string>{"welcome", "welcome_hook"})) << "he is at home";
    EXPECT_EQ(EventService::InTurn(pool, Context(), "farewell"), nullptr);
    pool[0].gates = pool[2].gates = {EventGate::Fit};
    player.injuryWeeksLeft = 3;
    EXPECT_EQ(EventService::InTurn(pool, Context(), "welcome")->id, "welcome_word")
        << "hurt, he can't do what the others tell";
}

TEST_F(EventTest, MoneyFollowsTheWage) {
    const std::pair<int64_t, float> scales[] = {{0, 1},     {400, 0.05f}, {4000, 0.25f},
                                                {16000, 1}, {64000, 2},   {1000000, 4}};
    for (const auto& [wage, scale] : scales)
        EXPECT_FLOAT_EQ(EventService::MoneyScale(wage, config), scale) << wage;
    const std::pair<int64_t, int64_t> rounded[] = {{-730, -700}, {12340, 12500}, {30, 100}, {0, 0}};
    for (const auto& [money, shown] : rounded)
        EXPECT_EQ(EventService::RoundMoney(money), shown);
    career.wagePerWeek = 4000;
    event.options[0].effect.moneyDelta = -2000;
    const EventDef shown = EventService::Resolved(event, career, situation, config);
    EXPECT_EQ(shown.options[0].effect.moneyDelta, -500);
    EXPECT_EQ(shown.options[1].effect.moneyDelta, 0);
}

TEST_F(EventTest, WhatHeCanNotPayIsNoChoiceUnlessHeCanPayForNothing) {
    event.options[0].effect.moneyDelta = -5000;
    player.money = 100;
    EXPECT_FALSE(Choose(0));
    EXPECT_EQ(player.money, 100);
    event.options[1].effect.moneyDelta = -300;
    EXPECT_TRUE(Choose(0));
    EXPECT_EQ(player.money, 0);
    EXPECT_FALSE(Choose(7));
}

TEST_F(EventTest, AnAnswerChangesHimOnceAndIsRemembered) {
    player.energy = 0.5f;
    career.pendingEventId = "test";
    event.oncePerCareer = true;
    EventOption& option = event.options[0];
    option.setsFlag = "met";
    option.followUpId = "later";
    option.followUpMinWeeks = 2;
    option.movesStage = StageGate::Dating;
    option.effect.energyDelta = -0.1f;
    option.effect.moraleDelta = 0.1f;
    option.effect.reputationDelta = 5;
    option.effect.coachTrustDelta = 4;
    option.effect.grantsCaptain = true;
    const OutcomeSnapshot before = OutcomeService::Take(player, career);
    ASSERT_TRUE(Choose(0));
    EXPECT_TRUE(career.captain);
    EXPECT_EQ(career.eventFlags, std::vector<std::string>{"met"});
    EXPECT_EQ(player.relations.stage, RelationsStage::Dating);
    EXPECT_TRUE(career.pendingEventId.empty());
    ASSERT_EQ(career.eventFollowUps.size(), 1u);
    EXPECT_EQ(career.eventFollowUps[0].dueDay, GameCalendar::TodayOf(&career) + 14);
    EXPECT_FALSE(Eligible()) << "once in a career";

    const auto lines = OutcomeService::Between(before, OutcomeService::Take(player, career));
    ASSERT_EQ(lines.size(), 4u);
    EXPECT_EQ(lines[0].value, "−10%");
    EXPECT_EQ(lines[0].tone, OutcomeTone::Bad);
    EXPECT_EQ(lines[1].value, "+10%");
    EXPECT_EQ(lines[2].value, "+5");
}

TEST_F(EventTest, ALongerLayOffKeepsItsNameAndAFreshOneIsDrawn) {
    player.injuryName = "Ушиб";  // not shown
    player.injuryWeeksLeft = player.injuryWeeksTotal = 2;
    event.options[0].effect.injuryWeeks = 3;
    ASSERT_TRUE(Choose(0));
    EXPECT_EQ(player.injuryWeeksLeft, 5);
    EXPECT_EQ(player.injuryName, "Ушиб");  // not shown
    player.injuryWeeksLeft = 0;
    player.injuryName.clear();
    event.rollsInjury = true;
    ASSERT_TRUE(Choose(0));
    EXPECT_GT(player.injuryWeeksLeft, 0);
    EXPECT_FALSE(player.injuryName.empty());
    player.injuryWeeksLeft = 0;
    event.injury = "Сотрясение";  // not shown
    ASSERT_TRUE(Choose(0));
    EXPECT_EQ(player.injuryName, event.injury) << "the words have said which";
}

TEST_F(EventTest, WhatWasSetOffWaitsForItsMoment) {
    event.followUpOnly = true;
    event.gates = {EventGate::Offseason};
    const EventService::Pool pool{event};
    const int today = GameCalendar::TodayOf(&career);
    const auto due = [&] {
        return EventService::DueFollowUp(pool, Context(), career, EventTiming::AfterMatch);
    };
    career.eventFollowUps = {{"gone", today}, {"test", today}};
    EXPECT_EQ(due(), nullptr);
    ASSERT_EQ(career.eventFollowUps.size(), 1u) << "what is no more is dropped, the other waits";
    career.eventFollowUps[0].dueDay = today - 183;
    EXPECT_EQ(due(), nullptr);
    EXPECT_TRUE(career.eventFollowUps.empty()) << "half a year is enough";
    career.offseasonWeeksLeft = 5;
    career.eventFollowUps = {{"test", GameCalendar::TodayOf(&career)}};
    EXPECT_EQ(due(), &pool[0]);
}

TEST_F(EventTest, ADebtComesBackAsItWasLentAndNoNewCoachRemembers) {
    event.options[0].followUpId = "later";
    event.options[0].effect.moneyDelta = -4000;
    EventDef later = event;
    later.id = "later";
    later.followUpOnly = true;
    later.options[0].effect.moneyDelta = 4000;
    career.wagePerWeek = 4000;
    career.coach.name = "Jon Adler";
    player.money = 50000;
    const auto comesBack = [&](const char* coach) {
        ASSERT_TRUE(Choose(0));
        career.wagePerWeek = 64000;
        career.coach.name = coach;
    };
    const auto due = [&] {
        return EventService::DueFollowUp({later}, Context(), career, EventTiming::AfterMatch);
    };
    comesBack("Ivo Hale");
    ASSERT_TRUE(due());
    EXPECT_EQ(EventService::Resolved(later, career, situation, config).options[0].effect.moneyDelta,
              1000);
    later.ofCoach = true;
    comesBack("Sam Rowe");
    EXPECT_FALSE(due());
    EXPECT_TRUE(career.eventFollowUps.empty());
    comesBack("Sam Rowe");
    EXPECT_TRUE(due());
}

TEST_F(EventTest, WhatBelongsBeforeAMatchWaitsForOneOfItsKind) {
    event.followUpOnly = true;
    event.timing = EventTiming::BeforeMatch;
    event.gates = {EventGate::HomeMatch};
    const EventService::Pool pool{event};
    EventSituation match;
    career.eventFollowUps = {{"test", GameCalendar::TodayOf(&career)}};
    const auto due = [&](EventTiming timing) {
        return EventService::DueFollowUp(pool, Context(&match), career, timing);
    };
    for (const std::optional<bool> atHome : {std::optional<bool>(), std::optional(false)}) {
        match.atHome = atHome;
        EXPECT_EQ(due(EventTiming::BeforeMatch), nullptr);
    }
    match.atHome = true;
    EXPECT_EQ(due(EventTiming::AfterMatch), nullptr);
    EXPECT_EQ(due(EventTiming::BeforeMatch), &pool[0]);
}

TEST_F(EventTest, AFootballersSonHasNoPoorParents) {
    event.ofPlainParents = true;
    EXPECT_TRUE(Eligible());
    career.father.key = 1;
    EXPECT_FALSE(Eligible());
    career.father.pupil = true;
    EXPECT_TRUE(Eligible()) << "his own are others";
}

TEST_F(EventTest, WhatWasToComeAtHisOldClubStaysThere) {
    EventDef ofClub = event;
    ofClub.id = "club";
    ofClub.ofClub = true;
    EventDef directed = event;
    directed.id = "rival";
    directed.directedOnly = true;
    career.eventFollowUps = {{"test", 1}, {"club", 1}, {"rival", 1}};
    EventService::LeaveClub({event, ofClub, directed}, career);
    ASSERT_EQ(career.eventFollowUps.size(), 1u);
    EXPECT_EQ(career.eventFollowUps[0].id, "test");

    // What still waits for his answer: the coach's successor would be told it.
    for (const auto& [asked, stays] :
         {std::pair{"test", true}, {"club", false}, {"rival", false}, {"gone", true}}) {
        career.pendingEventId = asked;
        career.pendingInterviewId = "after_match";
        EventService::LeaveClub({event, ofClub, directed}, career);
        EXPECT_EQ(!career.pendingEventId.empty(), stays) << asked;
        EXPECT_EQ(career.pendingInterviewId, "");
    }
    directed.text = "{имя}";
    for (const auto& [asked, stays] : {std::pair{"test", true}, {"rival", false}}) {
        career.pendingEventId = asked;
        EventService::ForgetRival({event, directed}, career);
        EXPECT_EQ(!career.pendingEventId.empty(), stays) << asked;
    }
}

TEST_F(EventTest, AnOfferMustBeWithinReachAndCanBePutOff) {
    things = {{"farm", LifestyleCategory::Business}};
    things[0].price = 250000;
    event.options[0].offersDepositId = "farm";
    event.offerWealthShare = 0.2f;
    player.money = 1'249'000;
    EXPECT_FALSE(Eligible());
    player.money = 1'250'000;
    EXPECT_TRUE(Eligible());
    const int back = OfferService::Defer(career, "test", random);
    EXPECT_GE(back, career.weeksLived + 8);
    career.week = 50;  // only the weeks that he lives count: a season's begin again
    EXPECT_FALSE(Eligible());
    career.weeksLived = back;
    EXPECT_TRUE(Eligible());
    ASSERT_TRUE(Choose(0));
    EXPECT_EQ(player.money, 1'000'000);
    EXPECT_EQ(player.deposits.size(), 1u);
}

TEST_F(EventTest, NobodyOffersWhatHeCouldNotTakePartIn) {
    things = {{"farm", LifestyleCategory::Business}};
    things[0].price = 100;
    event.options.resize(3);
    event.options[0].offersDepositId = "farm";
    player.money = 99;
    EXPECT_FALSE(Eligible());
    player.money = 500;
    EXPECT_TRUE(Eligible());
    ASSERT_TRUE(Choose(0));
    EXPECT_FALSE(Eligible()) << "he is in it already";
}

TEST_F(EventTest, AnOfferThatHePutOffComesBackOnceHeCouldTakeIt) {
    things = {{"farm", LifestyleCategory::Business}};
    things[0].price = 100;
    event.options.resize(3);
    event.options[0].offersDepositId = "farm";
    event.options[1].defersOffer = true;
    event.maxSeason = career.season;
    const EventService::Pool pool{event};
    config.eventMaxRepeats = 1;
    player.money = 100;
    EventHistory::Remember(career, "test");
    const auto weeksUntilItComes = [&] {
        for (int weeks = 0; weeks < 30; ++weeks, ++career.week, ++career.weeksLived) {
            if (weeks == 15) player.money = 100;
            if (EventService::DueFollowUp(pool, Context(), career, EventTiming::AfterMatch))
                return weeks;
        }
        return -1;
    };
    ASSERT_TRUE(Choose(1));
    const int weeks = weeksUntilItComes();
    EXPECT_TRUE(weeks >= 8 && weeks <= 12) << weeks;
    ASSERT_TRUE(Choose(1));
    player.money = 0;
    EXPECT_EQ(weeksUntilItComes(), 15);
    ASSERT_TRUE(Choose(2));
    EXPECT_EQ(weeksUntilItComes(), -1) << "he has said no";
    ASSERT_TRUE(Choose(1));
    ++career.season;
    career.weeksLived += 12;
    EXPECT_EQ(weeksUntilItComes(), 0) << "it was to come by now";
}

TEST_F(EventTest, ABetterManTakesTheWorkOverAndNoWorseOneIsOffered) {
    things = {{"doctor_1", LifestyleCategory::Health}, {"doctor_2", LifestyleCategory::Health}};
    for (int level : {1, 2}) {
        things[static_cast<size_t>(level) - 1].branch = "doctor";
        things[static_cast<size_t>(level) - 1].step = level;
    }
    player.ownedLifestyle.push_back({"doctor_1"});
    event.options[0].grantsLifestyleId = "doctor_2";
    ASSERT_TRUE(Choose(0));
    ASSERT_EQ(player.ownedLifestyle.size(), 1u);
    EXPECT_EQ(player.ownedLifestyle[0].id, "doctor_2");
    event.options[0].grantsLifestyleId = "doctor_1";
    EXPECT_FALSE(EventService::IsOptionVisible(event.options[0], {player, things}));
}

TEST_F(EventTest, WhoeverWouldWorkForHimComesWhileThereIsAPlaceAndOnceMoreWhenHeHasLeft) {
    config.eventMaxRepeats = 1;
    for (const char* id : {"cook", "stylist", "osteopath"})
        things.emplace_back().id = id;
    for (LifestyleItemDef& person : things)
        person.category = LifestyleCategory::Personal;
    event.options.resize(3);
    event.options[0].grantsLifestyleId = "cook";
    const auto comes = [&] {
        return EventService::Pick({event}, Context(&situation), EventTiming::AfterMatch, random);
    };
    player.reputation = 0;
    player.ownedLifestyle = {{"stylist"}, {"osteopath"}};
    EXPECT_FALSE(comes()) << "nobody knows a man who needs three";
    player.reputation = 200;
    EXPECT_TRUE(comes());
    EventHistory::Remember(career, event.id);
    EXPECT_TRUE(comes()) << "refused once, he would be gone with all who are better";
    for (int i = 0; i < 2; ++i)
        EventHistory::Remember(career, event.id);
    EXPECT_FALSE(comes()) << "sent away three times";
    ASSERT_TRUE(Choose(0));
    EXPECT_FALSE(comes()) << "he cooks";
    ASSERT_TRUE(StaffService::Dismiss(player, things[0], {}, false));
    EXPECT_TRUE(comes());
}

TEST_F(EventTest, NobodyRingsHomeWhileTheyDoNotSpeak) {
    event.options[0].effect.relationsParents = 0.04f;
    EXPECT_TRUE(EventService::IsOptionVisible(event.options[0], {player, things}));
    RelationsService::EstrangeParents(player, 100);
    EXPECT_FALSE(EventService::IsOptionVisible(event.options[0], {player, things}));
    event.options[0].thaws = true;  // the call that ends the silence
    EXPECT_TRUE(EventService::IsOptionVisible(event.options[0], {player, things}));
}

TEST_F(EventTest, ChildrenComeOneByOne) {
    RelationsState& relations = player.relations;
    const auto child = [&](int age) {
        RelationsService::AddFace(relations, RelationRole::Child, "Kit", career.season - age);
    };
    event.options[0].addsChild = true;
    event.children = 1;
    child(9);
    RelationsService::StartDating(relations, "Ida", 1);
    RelationsService::Marry(relations);
    EXPECT_FALSE(Eligible()) << "they have none together";
    child(1);
    EXPECT_FALSE(Eligible()) << "that one needs the cot";
    career.season += 1;
    EXPECT_TRUE(Eligible());

    career.week = 20;
    ASSERT_TRUE(Choose(0));
    const RelationFace& youngest = relations.faces.back();
    career.season += 1;
    career.week = 21;
    EXPECT_EQ(RelationsService::ChildAge(youngest, career), 1);
    career.week = 10;
    EXPECT_EQ(RelationsService::ChildAge(youngest, career), 0)
        << "born in December, it is no year old in October";
}

TEST_F(EventTest, NobodyInAFamilyIsCalledLikeAnother) {
    for (char letter = 'a'; letter < 'm'; ++letter) {
        names.firstNames.push_back(std::string("Leo") + letter);
        names.femaleFirstNames.push_back(std::string("Ida") + letter);
    }
    event.options[0].movesStage = StageGate::Dating;
    event.options[1].addsChild = true;
    for (int life = 0; life < 50; ++life) {
        player.relations = {};
        ASSERT_TRUE(Choose(0));
        RelationsService::Marry(player.relations);
        std::set<std::string> called{player.firstName};
        for (int child = 0; child < 3; ++child)
            ASSERT_TRUE(Choose(1));
        for (const RelationFace& face : player.relations.faces)
            EXPECT_TRUE(called.insert(face.name).second) << face.name;
    }
}

TEST_F(EventTest, WhoIsNotMarriedPartsWithoutALawyer) {
    player.money = 1000;
    event.options[0].endsHome = true;
    RelationsService::StartDating(player.relations, "Ida", 1);
    ASSERT_TRUE(Choose(0));
    EXPECT_EQ(player.money, 1000);
    EXPECT_EQ(RelationsService::FaceOf(player.relations, RelationRole::Partner), nullptr);
    EXPECT_TRUE(RelationsService::StartDating(player.relations, "Mia", 1));
    RelationsService::Marry(player.relations);
    const OutcomeSnapshot before = OutcomeService::Take(player, career);
    event.options[1].effect.relationsHome = -0.1f;
    ASSERT_TRUE(Choose(1));
    const auto lines = OutcomeService::Between(before, OutcomeService::Take(player, career));
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(lines[0].value, "−10") << "closeness is told in points";
    RelationsService::AddFace(player.relations, RelationRole::Child, "Kit", 1);
    ASSERT_TRUE(Choose(0));
    EXPECT_EQ(player.money, 750);
    const auto divorce = OutcomeService::Between(before, OutcomeService::Take(player, career));
    EXPECT_EQ(divorce.size(), 1u) << "no word of closeness";
}

TEST_F(EventTest, ReportersAskAboutTheMatchThatWas) {
    MatchResult result;
    result.outcome = MatchOutcome::Loss;
    result.rating = 7;
    InterviewDef interview;
    interview.options.resize(2);
    interview.options[1].effect.xpDelta = -50;
    interview.trigger = InterviewTrigger::Loss;
    interview.minRating = 7.2f;
    const auto eligible = [&](float shift) {
        return InterviewService::IsEligible(interview, {player, career, result, shift});
    };
    EXPECT_FALSE(eligible(0));
    EXPECT_TRUE(eligible(0.2f)) << "his position is judged more mildly";
    interview.minRating = 0;
    interview.maxRating = 7.2f;
    EXPECT_TRUE(eligible(0));
    EXPECT_FALSE(eligible(0.3f));
    interview.maxRating = 0;
    interview.requiresGoal = true;
    EXPECT_FALSE(eligible(0.2f));
    interview.requiresGoal = false;
    interview.ofPoints = true;
    EXPECT_FALSE(eligible(0)) << "no cup match brings points";
    interview.ofPoints = false;
    result.outcome = MatchOutcome::Draw;
    result.penalties = true;
    for (const int ours : {4, 2}) {
        result.penaltiesFor = ours;
        result.penaltiesAgainst = 3;
        for (const auto trigger :
             {InterviewTrigger::Win, InterviewTrigger::Draw, InterviewTrigger::Loss}) {
            interview.trigger = trigger;
            EXPECT_EQ(eligible(0),
                      trigger == (ours > 3 ? InterviewTrigger::Win : InterviewTrigger::Loss))
                << "a shoot-out has a winner";
        }
    }
    EXPECT_FALSE(InterviewService::IsEligible(interview, {player, career, result, 0, false, true}))
        << "his club has lost the match and won the tie";
    career.pendingInterviewId = "x";
    EXPECT_FALSE(InterviewService::ApplyAnswer(interview, 2, player, career, config));
    EXPECT_TRUE(InterviewService::ApplyAnswer(interview, 1, player, career, config));
    EXPECT_EQ(player.xp, 0);
    EXPECT_TRUE(career.pendingInterviewId.empty());
}

TEST_F(EventTest, ReportersAskFirstWhatNobodyHasAskedYet) {
    std::vector<InterviewDef> pool(2);
    for (InterviewDef& interview : pool)
        interview.options.resize(2);
    pool[0].id = "asked";
    pool[1].id = "new";
    EventHistory::Remember(career, "asked");
    career.season += 10;
    for (int match = 0; match < 20; ++match)
        EXPECT_EQ(InterviewService::Pick(pool, {player, career, {}}, random)->id, "new");
}
