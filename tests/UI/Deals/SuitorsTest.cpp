// The clubs that follow the hero, and his answers to them.
#include "UI/Screens/Deals/Suitors.h"

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Deals/InterestService.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Interest.h"
#include "Season/CalendarService.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Club/ClubPage.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Deals/TalkPage.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Network/NetworkPage.h"

namespace {

class SuitorsTest : public ScreenTest {
protected:
    std::string Follow(size_t number, float level) {
        ClubInterest& club = data.career.interest.emplace_back();
        club.clubId = career.career->World().DivisionOfClub(data.career.clubId)->clubIds[number];
        club.level = level;
        return club.clubId;
    }
    bool Tells(std::string_view text) { return root.WholeText().find(text) != std::string::npos; }
    // The match of the week before is over.
    void GoTo(Date day) {
        while (GameFlow::TodaySaturday(*career.career) <= day)
            ++data.career.week;
        data.career.calendarDay = GameCalendar::ToDay(day);
    }
};

}  // namespace

TEST_F(SuitorsTest, NobodyFollowsHimOnTheFirstDay) {
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_TRUE(Tells("никто не следит"));
    EXPECT_EQ(root.FindClass("card"), nullptr);
}

TEST_F(SuitorsTest, OnTheBenchHeIsSentToHisOwnClub) {
    data.career.benchWeeksInRow = 1;
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_TRUE(Tells("Раз в сезон можно поговорить с клубом"));
}

TEST_F(SuitorsTest, NoTalksGoOnBeforeHeHasAnsweredAClub) {
    GoTo(MakeDate(2026, 11, 4));
    Follow(1, 95);
    for (const bool answered : {false, true}) {
        data.career.interest[0].responded = answered;
        career.Open<ContractPage>(Contracts::Transfers);
        EXPECT_EQ(Tells("Переговоры продолжаются"), answered);
        career.Back();
    }
}

TEST_F(SuitorsTest, AnAgentOfOneClubIsCountedInTheSingular) {
    Follow(1, 95);
    for (const int most : {1, 2}) {
        data.career.agent.emplace().interestSlots = most;
        career.Open<ContractPage>(Contracts::Transfers);
        EXPECT_TRUE(Tells(most == 1 ? "0 из 1 клуба" : "0 из 2 клубов"));
        career.Back();
    }
}

TEST_F(SuitorsTest, HeReadsThatHisClubLetsHimGo) {
    const auto told = [&](std::string_view words, bool is = true) {
        for (const Contracts::View view : {Contracts::Club, Contracts::Transfers}) {
            career.Open<ContractPage>(view);
            EXPECT_EQ(Tells(words), is) << words;
            career.CloseAll();
            screen.Wait(0.1);
        }
    };
    data.career.loanApproved = true;
    told("согласен отпустить в аренду");
    data.career.transferListed = true;
    told("выставил тебя на трансфер");
    data.career.contractSeasonsLeft = 1;
    GoTo(MakeDate(2027, 3, 6));
    told("жди предложений", false);  // he is free before the next window
}

TEST_F(SuitorsTest, EveryPageAndEveryClubKnowsWhetherTheWindowIsOpen) {
    constexpr std::string_view kOpen = "Трансферное окно открыто до 2 февраля",
                               kLastWeek = "Окно до 2 февраля · ещё 7 дней",
                               kLastDay = "Сегодня последний день трансферного окна";
    const int year = YearOf(GameCalendar::LastRound(data.career.season));
    const Date opens = CalendarService::WinterStart(year),
               closes = CalendarService::WinterEnd(year);
    struct Case {
        const char* when;
        Date day;
        std::string_view told;
    };
    for (const Case& of : {
             Case{"two weeks are left", AddDays(opens, -8), ""},
             {"on the eve, when the first offers come", AddDays(opens, -1), kOpen},
             {"on the first day", opens, kOpen},
             {"in the last week", AddDays(closes, -7), kLastWeek},
             {"on the last day", closes, kLastDay},
             {"on the day after", AddDays(closes, 1), ""},
         }) {
        SCOPED_TRACE(of.when);
        GoTo(of.day);
        const auto expect = [&](const Page& page) {
            for (const std::string_view line : {kOpen, kLastWeek, kLastDay})
                EXPECT_EQ(Tells(line), line == of.told) << page.Name() << ": " << line;
            career.Back();
        };
        expect(career.Open<ContractPage>(Contracts::Club));
        expect(career.Open<ContractPage>(Contracts::Transfers));
        expect(career.Open<ClubPage>());
        expect(career.Open<TalkPage>());
        career.Open<NetworkPage>();
        EXPECT_EQ(root.Find("news-window-open")->HasClass("chip--live"), !of.told.empty());
        career.Back();
        data.career.interest.clear();
        const std::string answer = GameFlow::RespondToInterest(*career.career, Follow(1, 95));
        EXPECT_NE(answer, "");
        EXPECT_EQ(answer.find("вне окна") != answer.npos, of.told != kOpen)
            << "it takes two weeks: " << answer;
    }
}

TEST_F(SuitorsTest, OffersThatHeHasLeftOnTheTableAreThere) {
    data.career.offers.pending.emplace_back().clubId = data.career.clubId;
    data.career.offers.optional = true;
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_FALSE(Tells("никто не следит"));
    ASSERT_TRUE(screen.Click("suitors-offers"));
    EXPECT_NE(root.Find("offer-0"), nullptr);
}

TEST_F(SuitorsTest, HeAnswersAClubThatMeansIt) {
    const std::string serious = Follow(1, 95), curious = Follow(2, 5);
    career.Open<ContractPage>();
    ASSERT_TRUE(Tap("Трансферное окно"));
    EXPECT_EQ(root.FindAllClass("card__move").size(), 1u);
    EXPECT_TRUE(Tells("Ждёт твоего отклика"));
    EXPECT_NE(root.Find("suitor-" + curious)->WholeText().find("Следит ещё"), std::string::npos);
    ASSERT_TRUE(screen.Click("suitor-" + serious));
    const int trust = data.career.fanTrust;
    const std::string before = root.WholeText();
    ASSERT_TRUE(screen.Click("suitor-respond"));
    screen.Wait(0.1);
    EXPECT_TRUE(InterestService::Find(data.career, serious)->responded);
    EXPECT_LE(data.career.fanTrust, trust);
    EXPECT_TRUE(Tells("Переговоры"));
    EXPECT_FALSE(Tells("Агент"));  // he has none
    const std::string told = data.career.lastReport.back().text;
    EXPECT_TRUE(Tells(told)) << "what it cost, and when the club answers";
    const size_t price = told.find("Доверие: ");
    ASSERT_NE(price, told.npos);
    EXPECT_NE(before.find(told.substr(price)), before.npos) << "he knew what it would cost";
    ASSERT_TRUE(career.Back());

    ASSERT_TRUE(screen.Click("suitor-" + curious));
    ASSERT_TRUE(screen.Click("suitor-decline"));
    EXPECT_TRUE(InterestService::Find(data.career, curious)) << "he is asked first";
    ASSERT_TRUE(screen.Click("confirm"));
    EXPECT_FALSE(InterestService::Find(data.career, curious));
}

TEST_F(SuitorsTest, AClubThatWouldRefuseHimSaysSoBeforeHeAnswers) {
    for (const float level : {95.0f, 45.0f, 5.0f}) {
        data.career.interest.clear();
        career.Open<SuitorPage>(Follow(1, level));
        EXPECT_EQ(Tells("скорее всего, откажет"), level < 50) << level;
        career.Back();
    }
}

TEST_F(SuitorsTest, AClubThatHasSaidNoWaitsForNoAnswer) {
    const std::string club = Follow(1, 95);
    data.career.interest[0].declinedSeason = data.career.season;
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_TRUE(Tells("уже отказал"));
    EXPECT_FALSE(Tells("Ждёт твоего отклика"));
    EXPECT_EQ(root.FindClass("card__move"), nullptr);
    ASSERT_TRUE(screen.Click("suitor-" + club));
    EXPECT_EQ(root.Find("suitor-decline"), nullptr);
}

TEST_F(SuitorsTest, AClubWhoseOfferIsOnTheTableLeadsToIt) {
    const std::string club = Follow(1, 95);
    data.career.interest[0].responded = true;
    ContractOffer offer;
    offer.clubId = club;
    data.career.offers.Add(offer);
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_TRUE(Tells("Предложение на столе"));
    ASSERT_TRUE(screen.Click("suitor-" + club));
    EXPECT_FALSE(Tells("Ожидаем решения"));
    EXPECT_EQ(root.Find("suitor-decline"), nullptr) << "the offer would stay";
    ASSERT_TRUE(screen.Click("suitor-offers"));
    EXPECT_EQ(career.Top()->Name(), "offers");
}

TEST_F(SuitorsTest, AClubStandsInTheDarkUntilItWantsHim) {
    struct Case {
        const char* who;
        float level;
        bool answered, offers, refused, lit;
    };
    for (const Case& of : {Case{"looks on", 20, false, false, false, false},
                           {"means it", 95, false, false, false, true},
                           {"was answered early", 20, true, false, false, true},
                           {"came with an offer all the same", 20, false, true, false, true},
                           {"has said no", 95, false, false, true, false}}) {
        SCOPED_TRACE(of.who);
        data.career.interest.clear();
        data.career.offers.pending.clear();
        const std::string club = Follow(1, of.level);
        data.career.interest[0].responded = of.answered;
        if (of.refused) data.career.interest[0].declinedSeason = data.career.season;
        if (of.offers) data.career.offers.pending.emplace_back().clubId = club;
        career.Open<SuitorPage>(club);
        EXPECT_NE(root.FindClass("shirt-back"), nullptr);
        EXPECT_EQ(root.FindClass("slab--unlit") == nullptr, of.lit);
        career.CloseAll();
        screen.Wait(0.1);
    }
}

TEST_F(SuitorsTest, ARumourLeadsToThemWhileAnybodyFollowsHim) {
    data.career.lastReport = {{.kind = LineKind::Week, .text = "Слухи", .ofInterest = true}};
    career.Open<WeekSummary>();
    EXPECT_TRUE(Tells("Слухи"));
    EXPECT_FALSE(screen.Click("week-interest"));
    const std::string club = Follow(1, 95);
    career.RefillAll();
    ASSERT_TRUE(screen.Click("week-interest"));
    EXPECT_TRUE(screen.Click("suitor-" + club));
}

TEST_F(SuitorsTest, NobodyIsCalledToAClubThatHeHasNoTimeFor) {
    Follow(1, 95);
    for (const int other : {2, 3}) {
        Follow(other, 95);
        data.career.interest.back().responded = true;
    }
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_FALSE(Tells("Рассмотреть"));
}

TEST_F(SuitorsTest, OnLoanHeIsToldWhyHeCannotAnswer) {
    const std::string club = Follow(1, 95);
    const std::string curious = data.career.loanParent.clubId = Follow(2, 10);
    career.Open<ContractPage>(Contracts::Transfers);
    EXPECT_NE(root.Find("suitor-" + curious)->WholeText().find("Следит ещё"), std::string::npos);
    EXPECT_FALSE(Tells("Рассмотреть"));
    ASSERT_TRUE(screen.Click("suitor-" + club));
    EXPECT_EQ(root.Find("suitor-respond"), nullptr);
    EXPECT_TRUE(Tells("Ты в аренде"));
    EXPECT_FALSE(Tells("Ждёт твоего отклика"));
}

TEST_F(SuitorsTest, OnLoanHeIsToldWhatFollowsOnIt) {
    constexpr std::string_view kChooses = "После аренды выберешь, где играть",
                               kEnds = "после него карьера закончится";
    const int last = career.career->content.balance.forcedRetirementAge - 1;
    data.career.loanParent.clubId = Follow(2, 95);
    struct Case {
        int age, seasonsAtHome;
        std::string_view told;
    };
    for (const Case& of :
         {Case{25, 2, ""}, {25, 1, kChooses}, {last, 1, kEnds}, {last, 2, kEnds}}) {
        SCOPED_TRACE(testing::Message() << of.age << ", " << of.seasonsAtHome);
        data.player.ageYears = of.age;
        data.career.loanParent.seasonsLeft = of.seasonsAtHome;
        const auto expect = [&](const Page& page) {
            for (const std::string_view line : {kChooses, kEnds})
                EXPECT_EQ(Tells(line), line == of.told) << page.Name() << ": " << line;
        };
        expect(career.Open<ContractPage>());
        career.Back();
        expect(career.Open<TalkPage>());
        EXPECT_EQ(Tells("когда вернёшься"), of.told.empty());
        career.Back();
        career.Open<ContractPage>(Contracts::Transfers);
        EXPECT_EQ(Tells(kEnds), of.told == kEnds);
        EXPECT_EQ(Tells("перейти можно после неё"), of.told != kEnds);
        EXPECT_EQ(Tells("откликнуться можно после аренды"), of.told != kEnds);
        career.Back();
    }
}

TEST_F(SuitorsTest, WhoLeavesInSummerIsPromisedNoBuyer) {
    data.career.hasPreContract = true;
    for (const bool listed : {false, true}) {
        data.career.transferListed = listed;
        career.Open<TalkPage>(ClubTalkService::Request::Transfer);
        EXPECT_TRUE(Tells("уже договорился с новым клубом"));
        EXPECT_FALSE(Tells("за тобой придут"));
        career.Back();
    }
}
