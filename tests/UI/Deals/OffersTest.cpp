// Offers: when he may stay, when he has to choose, and what signing does.
#include "UI/Screens/Deals/OffersPage.h"

#include <map>

#include "Core/Money.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "UI/ScreenTest.h"

namespace {

class OffersTest : public ScreenTest {
protected:
    void Offer(const ClubEntry& club, bool optional) {
        ContractOffer& offer = data.career.offers.pending.emplace_back();
        offer.clubId = club.id;
        offer.leagueId = League().id;
        offer.wagePerWeek = offer.baseWage = 5400;
        offer.seasons = 3;
        data.career.offers.optional = optional;
        if (!optional) data.career.contractSeasonsLeft = 0;
    }
    static const LeagueDef& League() { return Shipped().world.countries.front().divisions.front(); }
};

}  // namespace

TEST_F(OffersTest, ARunningContractLetsHimStay) {
    Offer(League().clubs[0], true);
    const std::string own = data.career.clubId;
    career.Open<OffersPage>();
    ASSERT_TRUE(Tap("Остаться в клубе"));
    EXPECT_TRUE(data.career.offers.pending.empty());
    EXPECT_EQ(data.career.clubId, own);
    EXPECT_EQ(career.Top(), nullptr);
}

TEST_F(OffersTest, HisFirstExplainThemselvesUntilHeHasRead) {
    Offer(League().clubs[0], true);
    data.career.contractsSigned = 1;
    career.Open<OffersPage>();
    ASSERT_TRUE(screen.Click("offers-tip"));
    EXPECT_EQ(career.Top()->Name(), "help");
    career.CloseAll();
    career.Open<OffersPage>();
    EXPECT_FALSE(root.Find("offers-tip"));
    EXPECT_TRUE(screen.Click("profile.contracts.transfers"));  // what a release clause is
    HelpSeen::ResetAll();
}

TEST_F(OffersTest, WithoutAContractHeSignsOneOfThem) {
    Offer(League().clubs[0], false);
    Offer(League().clubs[1], false);
    career.Open<OffersPage>();
    EXPECT_FALSE(Tap("Остаться в клубе"));
    ASSERT_TRUE(screen.Click("talk-1"));
    ASSERT_TRUE(screen.Click("talk-compare"));
    ASSERT_TRUE(screen.Click("talk-sign"));
    EXPECT_FALSE(data.career.offers.pending.empty());  // not before he has signed
    EXPECT_TRUE(career.Back());                        // he thinks better of it
    ASSERT_TRUE(screen.Click("talk-sign"));
    DrawSignature();
    EXPECT_TRUE(career.Back());  // a gesture from the edge, while he signs
    ASSERT_TRUE(screen.Click("signature-done"));
    EXPECT_EQ(data.career.clubId, League().clubs[1].id);
    EXPECT_EQ(data.career.wagePerWeek, 5400);
    ASSERT_FALSE(data.player.signatures.empty());
    EXPECT_EQ(data.player.signatures.back().clubId, League().clubs[1].id);
}

TEST_F(OffersTest, WhatAMoveAbroadTakesFromHisFamilyIsNamedBeforeAndAfter) {
    const CountryDef* home = career.career->World().CountryOfClub(data.career.clubId);
    const CountryDef& abroad = Shipped().world.countries[home == &Shipped().world.countries[0]];
    for (const CountryDef* country : {home, &abroad})
        Offer(country->divisions.front().clubs[3], false);
    data.player.relations.parents = data.player.relations.home = 0.8f;
    const auto says = [this](const char* place, const char* what) {
        return root.Find(place)->WholeText().find(what) != std::string::npos;
    };
    career.Open<OffersPage>();
    EXPECT_FALSE(says("offer-0", "Близость −10"));
    EXPECT_TRUE(says("offer-1", "Близость −10 · Близость с родными −6"));
    ASSERT_TRUE(screen.Click("talk-1"));
    ASSERT_TRUE(screen.Click("talk-compare"));
    ASSERT_TRUE(screen.Click("talk-sign"));
    DrawSignature();
    ASSERT_TRUE(screen.Click("signature-done"));
    EXPECT_FLOAT_EQ(data.player.relations.home, 0.7f);
    EXPECT_NE(root.WholeText().find("Близость −10 · Близость с родными −6"), std::string::npos);
}

TEST_F(OffersTest, AVeteranWithoutAContractMayEndHisCareerThere) {
    Offer(League().clubs[0], false);
    career.Open<OffersPage>();
    EXPECT_FALSE(Tap("Завершить карьеру"));
    career.CloseAll();
    data.player.ageYears = 36;
    career.Open<OffersPage>();
    ASSERT_TRUE(Tap("Завершить карьеру"));
    ASSERT_TRUE(screen.Click("confirm"));
    EXPECT_TRUE(data.player.retired);
    EXPECT_TRUE(data.career.offers.pending.empty());
}

TEST_F(OffersTest, AClubThatHoldsHimLeavesNothingToSign) {
    Offer(League().clubs[0], true);
    ContractOffer& offer = data.career.offers.pending.front();
    offer.transferFee = 1000;
    offer.homeClubRefuses = true;
    data.career.releaseFee = 5'000'000;
    career.Open<OffersPage>();
    EXPECT_EQ(root.Find("talk-0"), nullptr);
    EXPECT_NE(root.WholeText().find("не отпустит"), std::string::npos);
}

TEST_F(OffersTest, AClubAnswersOnItsCardWhatAnotherPays) {
    int stayed = 0, left = 0;
    for (int week = 1; week <= 60 && (stayed == 0 || left == 0); ++week) {
        data.career.weeksLived = week;  // each has luck of its own
        data.career.offers.pending.clear();
        Offer(League().clubs[0], true);
        Offer(League().clubs[1], true);
        data.career.offers.pending.back().wagePerWeek = 9000;
        career.Open<OffersPage>();
        ASSERT_TRUE(screen.Click("leverage-0"));
        EXPECT_EQ(root.Find("leverage-0"), nullptr);
        const bool gone = data.career.offers.pending.size() < 2;
        ++(gone ? left : stayed);
        EXPECT_EQ(root.Find("offer-gone") != nullptr, gone) << "where its card was";
        career.RefillAll();
        EXPECT_EQ(root.Find("offer-gone"), nullptr) << "it is told once";
        if (!gone) {
            const std::string card = root.Find("offer-0")->WholeText();
            EXPECT_TRUE(card.find("другом предложении") != std::string::npos) << card;
        }
        career.CloseAll();
    }
    EXPECT_GT(stayed, 0);
    EXPECT_GT(left, 0);
}

TEST_F(OffersTest, WhatAClubHasAgreedToStandsOnItsOffer) {
    Offer(League().clubs[0], true);
    TalkTerm& wage = *GameFlow::BeginTalk(*career.career, 0)->talk.Find(TalkItem::Wage);
    wage.asked = 5500;
    wage.status = TalkStatus::Agreed;
    career.Open<OffersPage>();
    EXPECT_NE(root.WholeText().find(Money::Format(5500)), std::string::npos);
}

TEST_F(OffersTest, OnlyWhoHasAContractCanStayAfterALoan) {
    for (const bool mayStay : {true, false}) {
        data.career.offers.pending.clear();
        Offer(League().clubs[0], mayStay);
        data.career.offers.pending.back().isLoanBuyout = true;
        career.Open<OffersPage>();
        EXPECT_EQ(root.WholeText().find("останешься в") != std::string::npos, mayStay);
        EXPECT_EQ(root.Find("offers-stay") != nullptr, mayStay);
        career.CloseAll();
    }
}

TEST_F(OffersTest, TheCardSaysWhatTheClubOfHisLoanPaysForHim) {
    Offer(League().clubs[0], true);
    ContractOffer& offer = data.career.offers.pending.front();
    offer.isLoanBuyout = true;
    offer.transferFee = 1'200'000;
    career.Open<OffersPage>();
    EXPECT_NE(root.Find("offer-0")->WholeText().find(Money::Format(offer.transferFee)),
              std::string::npos);
}

TEST_F(OffersTest, WhatHisPositionIsPaidForStandsFirst) {
    Offer(League().clubs[0], true);
    ContractOffer& offer = data.career.offers.pending.front();
    offer.goalBonus = 100;
    offer.assistBonus = 200;
    offer.clauses = {{.kind = BonusKind::KeyPasses, .amount = 300}};
    const std::string goal = Money::Format(100), assist = Money::Format(200),
                      passes = Money::Format(300);
    for (const auto& [position, order] : std::map<std::string, std::vector<std::string>>{
             {"st", {goal, passes, assist}}, {"cm", {assist, passes, goal}}}) {
        data.player.positionId = position;
        std::vector<std::string> sums;
        for (const OfferSummary::Row& row : GameFlow::SummaryOf(*career.career, offer).bonuses)
            sums.push_back(row.title.substr(0, row.title.find(' ')));
        EXPECT_EQ(sums, order) << position;
    }
}

TEST_F(OffersTest, TheHeadPromisesNoPlaceThatACardDenies) {
    const std::vector<std::string> clubs = career.career->World().StrongestFirst(
        career.career->World().DivisionOfClub(data.career.clubId)->clubIds);
    data.career.squadRole = SquadRole::Bench;
    for (const bool starts : {true, false}) {
        data.player.attributes.fill(starts ? 90 : 30);
        data.career.offers.Lay({{.clubId = clubs.back(), .isLoan = true}}, true);
        career.Open<OffersPage>();
        EXPECT_EQ(root.WholeText().find("ждут игроком основы") != std::string::npos, starts);
        career.CloseAll();
    }
}

TEST_F(OffersTest, WithoutOffersTheWayBackIsOpen) {
    career.Open<OffersPage>();
    ASSERT_TRUE(Tap("Вернуться к карьере"));
    EXPECT_EQ(career.Top(), nullptr);
}
