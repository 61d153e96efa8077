// The talks on an offer, as a player leads them: what he asks, what he is told, and what he signs.
#include "UI/Screens/Deals/ContractTalkPage.h"

#include "Core/Money.h"
#include "Deals/OfferItems.h"
#include "Deals/TransferService.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Deals/Contracts.h"

namespace {

class ContractTalkTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        data.player.ageYears = 23;
        data.player.attributes.fill(62);
        for (size_t i = 1; i <= 2; ++i)
            data.career.offers.pending.push_back(TransferService::BuildClubOffer(
                GameFlow::MarketOf(*career.career),
                career.career->World().DivisionOfClub(data.career.clubId)->clubIds[i]));
        data.career.offers.optional = true;
    }
    ContractOffer& Offer(size_t place) { return data.career.offers.pending[place]; }
    void Talk(int place) { ContractTalkPage::Open(career, place); }
    static std::string Named(const char* what, TalkItem item) {
        return std::string(what) + "-" + std::to_string(static_cast<int>(item));
    }
    int64_t Asked(size_t place, TalkItem item) { return Offer(place).talk.Find(item)->asked; }
    bool Type(TalkItem item, std::string_view text) {
        auto* field = static_cast<TextField*>(root.Find(Named("amount", item)));
        if (field) screen.Type(*field, text);
        return field;
    }
    // Takes whatever the club says, step by step, as long as it says something.
    void TakeAll() {
        for (const TalkItem item : ContractTalkService::Items())
            screen.Click(Named("take", item));
    }
};

}  // namespace

TEST_F(ContractTalkTest, WhatHeSignsIsWhatStoodThere) {
    Talk(0);
    for (int i = 0; i < 4; ++i)
        ASSERT_TRUE(screen.Click(Named("more", TalkItem::Wage)));
    ASSERT_TRUE(screen.Click("talk-next"));
    for (int i = 0; i < 6; ++i)
        ASSERT_TRUE(screen.Click(Named("more", TalkItem::SigningBonus)));
    ASSERT_TRUE(screen.Click("talk-compare"));
    ASSERT_NE(root.WholeText().find("Ещё не отправлено"), std::string::npos);
    EXPECT_NE(root.WholeText().find("Если согласятся"), std::string::npos);
    ASSERT_TRUE(screen.Click("talk-send"));
    EXPECT_EQ(Offer(0).talk.round, 1);
    TakeAll();
    EXPECT_EQ(root.Find("talk-send"), nullptr) << "nothing is left to send";
    EXPECT_EQ(root.WholeText().find("Если согласятся"), std::string::npos) << "the club has agreed";
    EXPECT_NE(root.WholeText().find("За эти условия"), std::string::npos);

    const ContractOffer shown = GameFlow::Agreed(*career.career, Offer(0));
    EXPECT_NE(root.WholeText().find(Money::Format(shown.wagePerWeek)), std::string::npos);
    ASSERT_TRUE(screen.Click("talk-sign"));
    EXPECT_EQ(data.career.offers.pending.size(), 2u) << "not before he has signed";
    DrawSignature();
    ASSERT_TRUE(screen.Click("signature-done"));
    const CareerState& state = data.career;
    EXPECT_EQ(state.clubId, shown.clubId);
    EXPECT_EQ(state.wagePerWeek, shown.wagePerWeek);
    EXPECT_EQ(state.goalBonus, shown.goalBonus);
    EXPECT_EQ(state.matchBonus, shown.matchBonus);
    EXPECT_EQ(state.trophyBonus, shown.trophyBonus);
    EXPECT_EQ(state.releaseFee, shown.releaseFee);
    EXPECT_EQ(state.role, shown.role);
    size_t clauses = 0;
    for (const BonusClause& clause : shown.clauses)
        if (clause.amount > 0) {
            EXPECT_EQ(state.clauses.at(clauses++).amount, clause.amount);
        }
    EXPECT_EQ(state.clauses.size(), clauses);
}

TEST_F(ContractTalkTest, WhoAsksForLittleIsNotToldThatHeAsksForNothing) {
    const auto toldNothing = [this] {
        return root.WholeText().find("Ничего не просишь") != std::string::npos;
    };
    Talk(0);
    ASSERT_TRUE(screen.Click("talk-next"));
    EXPECT_TRUE(toldNothing());
    ASSERT_TRUE(screen.Click(Named("more", TalkItem::SigningBonus)));
    EXPECT_FALSE(toldNothing());
    GameFlow::SetTalk(*career.career, 0, TalkItem::SigningBonus, Offer(0).signingBonus);
    GameFlow::SetTalk(*career.career, 0, TalkItem::Demand, 1);
    career.RefillAll();
    EXPECT_TRUE(toldNothing()) << "to be asked for more is no wish";
    ASSERT_TRUE(screen.Click(Named("more", TalkItem::CapBonus)));
    EXPECT_FALSE(toldNothing()) << "his country doesn't call him, but he asks";
}

TEST_F(ContractTalkTest, WhoLetsTheClubExpectMoreReadsWhatItPays) {
    Offer(0).demandLevel = DemandLevel::Squad;
    Talk(0);
    Offer(0).talk.step = 2;
    GameFlow::SetTalk(*career.career, 0, TalkItem::Demand, 1);
    career.RefillAll();
    const std::string read = root.WholeText();
    GameFlow::SendTalk(*career.career, 0);
    GameFlow::AcceptOffer(*career.career, 0);
    const int64_t premium = data.career.demand.premiumPerTask;
    ASSERT_GT(premium, 0);
    EXPECT_NE(read.find(Money::Format(premium)), std::string::npos);
}

TEST_F(ContractTalkTest, HeLeavesAndGoesOnWhereHeWasWithTheSameClub) {
    Talk(1);
    ASSERT_TRUE(screen.Click("talk-next"));
    ASSERT_TRUE(screen.Click(Named("more", TalkItem::MatchBonus)));
    const int64_t asked = Asked(1, TalkItem::MatchBonus);
    const std::string club = Offer(1).clubId;
    data.career.offers.pending.erase(0);  // another club has had enough
    ASSERT_TRUE(screen.Click(Named("more", TalkItem::MatchBonus)));
    EXPECT_GT(Asked(0, TalkItem::MatchBonus), asked);
    EXPECT_EQ(Offer(0).clubId, club);

    const std::unique_ptr<SaveData> saved = CopyOf(data);
    career.CloseAll();
    screen.Wait(0.1);
    career.career.reset(new Career{Shipped(), *saved, Random(7)});
    Talk(0);
    EXPECT_NE(root.Find(Named("term", TalkItem::MatchBonus)), nullptr) << "on the same step";
    EXPECT_EQ(saved->career.offers.pending[0].talk.Find(TalkItem::MatchBonus)->asked,
              Asked(0, TalkItem::MatchBonus));
}

TEST_F(ContractTalkTest, ASumCanBeTypedAndIsKeptWithinReason) {
    Talk(0);
    const int64_t wage = Asked(0, TalkItem::Wage);
    ASSERT_TRUE(Type(TalkItem::Wage, "много"));
    EXPECT_EQ(Asked(0, TalkItem::Wage), wage);
    EXPECT_NE(root.WholeText().find("введи целое число"), std::string::npos);
    ASSERT_TRUE(Type(TalkItem::Wage, "999 999 999"));
    const int64_t most = ContractTalkService::Max(TalkItem::Wage, Offer(0), Shipped().balance);
    EXPECT_EQ(Asked(0, TalkItem::Wage), most);
    EXPECT_NE(root.WholeText().find("Допустимо"), std::string::npos);
    ASSERT_TRUE(Type(TalkItem::Wage, std::to_string(wage + 1)));
    EXPECT_EQ(Asked(0, TalkItem::Wage), wage + 1);
    EXPECT_EQ(root.WholeText().find("Допустимо"), std::string::npos);
}

TEST_F(ContractTalkTest, WhereNobodyRisesOrFallsNobodyTalksOfIt) {
    Talk(0);
    Offer(0).talk.step = 2;
    const auto shown = [&](TalkItem item, float chance) {
        Offer(0).expPromotion = Offer(0).expRelegation = chance;
        career.RefillAll();
        return root.Find(Named("term", item)) != nullptr;
    };
    for (const TalkItem item : {TalkItem::PromotionRaise, TalkItem::RelegationCut}) {
        EXPECT_TRUE(shown(item, 0.1f));
        EXPECT_FALSE(shown(item, 0));
    }
}

TEST_F(ContractTalkTest, InItsLastWeeksAContractStillHasItsBonuses) {
    data.career.contractSeasonsLeft = 0;
    data.career.matchBonus = 7'770;
    Talk(0);
    ASSERT_TRUE(screen.Click("talk-compare"));
    EXPECT_NE(root.WholeText().find(Money::Format(7'770)), std::string::npos);
}

TEST_F(ContractTalkTest, AClubThatHasHadEnoughIsGone) {
    Talk(0);
    Offer(0).negotiationBudget = 0;
    for (int round = 0; round < 2 && root.Find("talk-compare"); ++round) {
        for (const TalkItem item : {TalkItem::Wage, TalkItem::SigningBonus, TalkItem::AwardBonus})
            GameFlow::SetTalk(*career.career, 0, item, 1'000'000'000);
        career.RefillAll();
        screen.Click("talk-compare");
        ASSERT_TRUE(screen.Click("talk-send"));
        Offer(0).talk.step = 0;
        career.RefillAll();
    }
    EXPECT_EQ(data.career.offers.pending.size(), 1u);
    EXPECT_NE(root.WholeText().find("забрал предложение"), std::string::npos);
    EXPECT_EQ(root.FindClass("page--contract-talk"), nullptr);
}

TEST_F(ContractTalkTest, HisContractSaysHowOftenItPaysForTrophies) {
    data.career.offers = {};
    data.career.trophyBonus = 5'000;
    career.Open<ContractPage>(Contracts::Club);
    EXPECT_NE(root.WholeText().find("За трофей платят раз в сезон"), std::string::npos);
}
