// Talks on an offer: what may be asked, what the club gives, and that no trick gets more out of it.
#include <functional>
#include <map>
#include <tuple>

#include "Deals/ContractTalkService.h"
#include "Deals/ContractValueService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferItems.h"
#include "Deals/OfferLeverageService.h"
#include "Hero/HeroFixture.h"

using namespace ContractTalkService;

class TalkTest : public HeroTest {
protected:
    TalkTest() {
        player.ageYears = 24;
        player.reputation = 200;
        offer.clubId = "eng_b1";
        offer.seasons = 3;
        offer.wagePerWeek = offer.baseWage = 10'000;
        offer.goalBonus = 2'500;
        offer.expPlayShare = 0.6f;
        offer.expGoals = 12;
        offer.expAssists = 4;
        offer.expMatches = 30;
        offer.expTrophies = 0.12f;
        offer.playerAge = 24;
        offer.usesRole = true;
        offer.role = RolePromise::Regular;
        offer.demandLevel = DemandLevel::Starter;
        offer.negotiationBudget = 10;
        offer.releaseValueRef = 4'000'000;
        offer.releaseOpening = 10'000'000;
        offer.clauses = {{BonusKind::Brace, 5'000, 0, 0.056f},
                         {BonusKind::TeamWin, 1'000, 0, 0.591f}};
    }

    void Start(int seed = 5) { Begin(talk, seed); }
    void StartOnLoan() {
        offer.isLoan = offer.guaranteeAvailable = true;
        offer.usesRole = false;
        offer.seasons = 1;
        offer.clauses.clear();
        offer.negotiationBudget = 5;
        Start();
        offer.talk.wageHeadroomPercent = 0;
    }
    static int64_t MatchBonusWorth(double money) {
        return static_cast<int64_t>(money / 36.3);  // he would play 36 times
    }
    TalkTerm& Term(TalkItem item) { return *offer.talk.Find(item); }
    ContractOffer Signed() {
        ContractOffer copy = offer;
        ApplyAgreed({copy, player, career, config});
        return copy;
    }

    ContractOffer offer;
    ContractTalk talk{offer, player, career, config};
};

TEST_F(TalkTest, WhoAsksForNothingIsAgreedWithAndBoresTheClub) {
    Start();
    EXPECT_EQ(Respond(talk, true), TalkOutcome::AllAgreed);
    EXPECT_EQ(offer.talk.patience, 80);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::AllAgreed);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::FinalWord);
    SetAsked(talk, TalkItem::Wage, 12'000);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::FinalWord);
    const ContractOffer agreed = Signed();
    EXPECT_EQ(agreed.wagePerWeek, 10'000);
    EXPECT_EQ(agreed.clauses[0].amount, 5'000);
    EXPECT_EQ(agreed.releaseFee, 10'000'000);
}

TEST_F(TalkTest, HeSignsForTheYearsThatWereAgreed) {
    Start();
    SetAsked(talk, TalkItem::Seasons, 2);
    ASSERT_EQ(Respond(talk, true), TalkOutcome::AllAgreed);
    EXPECT_EQ(Signed().seasons, 2);
}

TEST_F(TalkTest, OnlyWhatHeAskedForIsWon) {
    offer.signingBonus = 9'000;
    offer.matchBonus = 4'500;
    offer.releaseOpening = 0;  // the club offers no such clause
    EXPECT_EQ(NegotiationService::Summary(offer), "");
    Start();
    EXPECT_EQ(NegotiationService::Summary(Signed()), "");
    for (const auto& [item, value, word] : {std::tuple{TalkItem::Release, 10'000'000, "выкуп"},
                                            {TalkItem::MatchBonus, 4'600, "матч"}}) {
        SetAsked(talk, item, value);
        Respond(talk, true);
        EXPECT_NE(NegotiationService::Summary(Signed()).find(word), std::string::npos) << word;
    }
    EXPECT_EQ(NegotiationService::Summary(Signed()).find("подпись"), std::string::npos);
}

TEST_F(TalkTest, WhatBreaksARuleIsRefusedWithItsReason) {
    using enum TalkItem;
    struct Row {
        TalkItem item;
        int64_t asked;
        bool loan, allowed;
    };
    for (const Row& row : {Row{Wage, 12'000, false, true},
                           {Wage, 5'999, false, false},
                           {Wage, 12'000, true, false},
                           {Wage, 10'000, true, true},
                           {Seasons, 2, false, true},
                           {Seasons, 4, false, false},
                           {WageRise, 5, false, true},
                           {WageRise, 7, false, false},
                           {WageRise, 5, true, false},
                           {Guarantee, 1, false, false},
                           {Guarantee, 1, true, true},
                           {Release, 0, false, true},
                           {Release, 3'999'999, false, false},
                           {Release, 4'000'000, false, true},
                           {Demand, 1, false, true},
                           {Clause1, 9'000, false, true},
                           {Clause3, 1, false, false},
                           {MatchBonus, 500, true, true}}) {
        offer.isLoan = row.loan;
        offer.usesRole = !row.loan;
        offer.guaranteeAvailable = true;
        if (row.loan) offer.releaseOpening = 0;
        EXPECT_EQ(Refusal(row.item, row.asked, talk).empty(), row.allowed)
            << static_cast<int>(row.item) << " " << row.asked << (row.loan ? " on loan" : "");
        offer.releaseOpening = 10'000'000;
    }
    offer.isLoan = false;
    offer.seasons = 2;
    EXPECT_TRUE(Refusal(Seasons, Max(Seasons, offer, config), talk).empty());
    offer.demandLevel = DemandLevel::Leader;
    EXPECT_FALSE(Refusal(Demand, 1, talk).empty());
    offer.demandLevel = DemandLevel::Rotation;
    EXPECT_FALSE(Refusal(Demand, -1, talk).empty());
    offer.wageFrozen = true;
    EXPECT_FALSE(Refusal(Wage, 10'001, talk).empty());
    EXPECT_TRUE(Refusal(Wage, 9'000, talk).empty());
    EXPECT_TRUE(Refusal(SigningBonus, 9'000, talk).empty());
}

TEST_F(TalkTest, ARuleOnceBrokenIsClosedForGood) {
    Start();
    SetAsked(talk, TalkItem::WageRise, 7);
    EXPECT_EQ(Hint(talk, TalkItem::WageRise), TalkHint::Closed);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::Answered);
    SetAsked(talk, TalkItem::WageRise, 5);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::Answered);
    EXPECT_EQ(Signed().wageRisePercent, 0);
}

TEST_F(TalkTest, TheClubCutsExtrasFirstAndTheWageLast) {
    Start();
    const double limit = Limit(offer, config);
    SetAsked(talk, TalkItem::Wage, 11'500);  // 180,000 over three seasons
    SetAsked(talk, TalkItem::TrophyBonus, 900'000);
    ASSERT_GT(limit, 180'000);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::Answered);
    EXPECT_EQ(Term(TalkItem::Wage).status, TalkStatus::Agreed);
    ASSERT_EQ(Term(TalkItem::TrophyBonus).status, TalkStatus::Counter);
    EXPECT_EQ(Signed().trophyBonus, 0) << "he has not accepted it";
    EXPECT_TRUE(Accept(talk, TalkItem::TrophyBonus));
    EXPECT_FALSE(Accept(talk, TalkItem::TrophyBonus));
    EXPECT_GT(Signed().trophyBonus, 0);
    EXPECT_LT(Signed().trophyBonus, 900'000);
}

TEST_F(TalkTest, ACounterIsARoundSumWorthItsTap) {
    for (int seed = 0; seed < 400; ++seed) {
        offer.talk = {};
        offer.negotiationBudget = random.Next(0, 20);
        Start(seed);
        for (TalkItem item : {TalkItem::Wage, TalkItem::GoalBonus, TalkItem::SigningBonus,
                              TalkItem::LoyaltyBonus, TalkItem::Clause1, TalkItem::Release})
            SetAsked(talk, item,
                     item == TalkItem::Release
                         ? 4'000'000
                         : static_cast<int64_t>(random.NextDouble() *
                                                static_cast<double>(Max(item, offer, config))) +
                               Opening(item, offer));
        Respond(talk, false);
        for (const TalkTerm& term : offer.talk.terms) {
            const int64_t opening = Opening(term.item, offer);
            const Range range = RangeOf(term.item, offer, config);
            if (term.status == TalkStatus::Refused) {
                EXPECT_FALSE(term.reason.empty());
                EXPECT_EQ(term.locked, false) << "he may ask for less";
                EXPECT_EQ(term.asked, opening);
            }
            if (term.status != TalkStatus::Counter) continue;
            EXPECT_EQ(term.counter % range.RoundUnit(), 0) << term.counter;
            EXPECT_GE(std::abs(term.counter - opening), range.step) << term.counter;
        }
    }
}

TEST_F(TalkTest, WhatHeGivesTheClubIsNeverTooMuch) {
    offer.expRelegation = 0.15f;
    Start();
    SetAsked(talk, TalkItem::Wage, 16'000);
    SetAsked(talk, TalkItem::RelegationCut, 1);
    SetAsked(talk, TalkItem::MatchBonus, 0);
    EXPECT_EQ(Hint(talk, TalkItem::Wage), TalkHint::Over);
    EXPECT_EQ(Hint(talk, TalkItem::RelegationCut), TalkHint::Fits);
    Respond(talk, true);
    EXPECT_EQ(Term(TalkItem::RelegationCut).status, TalkStatus::Agreed);
}

TEST_F(TalkTest, TwoOutrageousAsksEndTheTalks) {
    for (bool canWithdraw : {true, false}) {
        offer.talk = {};
        Start();
        const auto outrage = [&] {
            SetAsked(talk, TalkItem::Wage, 16'000);
            SetAsked(talk, TalkItem::SigningBonus, 160'000);
            return Respond(talk, canWithdraw);
        };
        EXPECT_EQ(outrage(), TalkOutcome::Answered);
        EXPECT_LE(offer.talk.patience, 29);
        EXPECT_GE(offer.talk.patience, 1);
        EXPECT_EQ(outrage(), canWithdraw ? TalkOutcome::Withdrawn : TalkOutcome::FinalWord);
    }
}

TEST_F(TalkTest, ALoanClubTradesAPlaceForABonus) {
    StartOnLoan();
    const int64_t bonus = MatchBonusWorth(Limit(offer, config) * 0.9);
    SetAsked(talk, TalkItem::Guarantee, 1);
    SetAsked(talk, TalkItem::MatchBonus, bonus);
    Respond(talk, false);
    ASSERT_EQ(Term(TalkItem::Guarantee).status, TalkStatus::Link);
    EXPECT_EQ(Term(TalkItem::Guarantee).linkItem, TalkItem::MatchBonus);
    EXPECT_EQ(Signed().guaranteeWeeks, 0);
    EXPECT_EQ(Signed().matchBonus, bonus);
    EXPECT_TRUE(Accept(talk, TalkItem::Guarantee));
    EXPECT_EQ(Signed().guaranteeWeeks, config.starterGuaranteeWeeks);
    EXPECT_EQ(Signed().matchBonus, 0);
}

// ---- Tricks ----

TEST_F(TalkTest, WhatHeGaveForAPlaceIsSettledWithIt) {
    StartOnLoan();
    const double gift = -ContractValueService::Delta(TalkItem::Demand, 1, offer, config);
    SetAsked(talk, TalkItem::Demand, 1);
    SetAsked(talk, TalkItem::Guarantee, 1);
    SetAsked(talk, TalkItem::MatchBonus, MatchBonusWorth((Limit(offer, config) + gift) * 0.9));
    Respond(talk, false);
    ASSERT_EQ(Term(TalkItem::Guarantee).status, TalkStatus::Link);
    ASSERT_TRUE(Accept(talk, TalkItem::Guarantee));
    SetAsked(talk, TalkItem::Demand, 0);
    EXPECT_TRUE(Signed().demandRaised);
    EXPECT_GT(Signed().guaranteeWeeks, 0);
}

TEST_F(TalkTest, WhatHeGaveUpInExchangeHeCantTakeBack) {
    Start();
    const auto most = static_cast<int64_t>(Limit(offer, config) / 0.85);
    SetAsked(talk, TalkItem::Wage, 6'000);
    SetAsked(talk, TalkItem::SigningBonus, most + 300'000);
    EXPECT_EQ(Respond(talk, true), TalkOutcome::AllAgreed);
    EXPECT_EQ(Signed().signingBonus, most + 300'000);
    SetAsked(talk, TalkItem::Wage, 10'000);
    EXPECT_EQ(Signed().wagePerWeek, 10'000);
    EXPECT_NEAR(static_cast<double>(Signed().signingBonus), static_cast<double>(most), 2);
}

// Whatever he asks, takes back and accepts, in whatever order: no contract costs the club more than
// it can spend. Only softer demands have no price in money.
TEST_F(TalkTest, NoWayOfAskingGetsMoreThanTheClubHas) {
    const ContractOffer opening = offer;
    for (int seed = 0; seed < 400; ++seed) {
        offer = opening;
        offer.negotiationBudget = random.Next(0, 20);
        offer.isLoan = random.Happens(0.2);
        offer.usesRole = !offer.isLoan;
        offer.guaranteeAvailable = true;
        if (offer.isLoan) offer.clauses.clear();
        Start(seed);
        const ContractOffer before = offer;
        const double limit = Limit(offer, config);
        std::vector<TalkItem> items(Items().begin(), Items().end());
        while (items.size() > 5)  // he comes back to the same few
            items.erase(items.begin() + random.Next(static_cast<int>(items.size())));
        for (int step = 0; step < 40; ++step) {
            const TalkItem item = random.OneOf(items);
            const double what = random.NextDouble();
            if (what < 0.1) {
                if (Respond(talk, true) == TalkOutcome::Withdrawn) break;
            } else if (what < 0.3) {
                Accept(talk, item);
            } else {
                const int64_t least = Min(item, offer, config), most = Max(item, offer, config);
                SetAsked(talk, item,
                         least + static_cast<int64_t>(static_cast<double>(most - least) *
                                                      random.NextDouble()));
            }
            const ContractOffer agreed = Signed();
            const std::map<TalkItem, int64_t> won = {
                {TalkItem::Wage, agreed.wagePerWeek},
                {TalkItem::GoalBonus, agreed.goalBonus},
                {TalkItem::Seasons, agreed.seasons},
                {TalkItem::SigningBonus, agreed.signingBonus},
                {TalkItem::MatchBonus, agreed.matchBonus},
                {TalkItem::TrophyBonus, agreed.trophyBonus},
                {TalkItem::Guarantee, agreed.guaranteeWeeks > 0},
                {TalkItem::Release, agreed.releaseFee},
                {TalkItem::Role, static_cast<int64_t>(agreed.role)},
                {TalkItem::WageRise, agreed.wageRisePercent},
                {TalkItem::PromotionRaise, agreed.promotionRaise},
                {TalkItem::RelegationCut, agreed.relegationCut},
                {TalkItem::AssistBonus, agreed.assistBonus},
                {TalkItem::CapBonus, agreed.capBonus},
                {TalkItem::LoyaltyBonus, agreed.loyaltyBonus},
                {TalkItem::AwardBonus, agreed.awardBonus},
                {TalkItem::Clause1, ContractTalkService::Opening(TalkItem::Clause1, agreed)},
                {TalkItem::Clause2, ContractTalkService::Opening(TalkItem::Clause2, agreed)}};
            double cost = 0;
            for (const auto& [item, value] : won)
                cost += ContractValueService::Delta(item, value, before, config);
            const double demands = agreed.demandRaised ? -ContractValueService::Delta(
                                                             TalkItem::Demand, 1, before, config)
                                                       : 0;
            ASSERT_LE(cost, limit + demands + 20) << "seed " << seed << ", step " << step;
        }
    }
}

TEST_F(TalkTest, ABonusTurnedIntoWagesIsWorthLessAndOnlyOnce) {
    Start();
    SetAsked(talk, TalkItem::Clause2, 1'100);
    ASSERT_EQ(Respond(talk, true), TalkOutcome::AllAgreed);
    const double limit = Limit(offer, config);
    const int64_t more = CashOutWage(offer, TalkItem::Clause2, config);
    EXPECT_NEAR(static_cast<double>(more), 0.8 * 1'000 * 0.591 * 30 / 40, 1);
    EXPECT_FALSE(CashOutClause(offer, TalkItem::Clause1, config)) << "his own bonuses stay";
    EXPECT_TRUE(CashOutClause(offer, TalkItem::Clause2, config));
    EXPECT_FALSE(CashOutClause(offer, TalkItem::Clause2, config));
    EXPECT_EQ(Signed().wagePerWeek, 10'000 + more);
    EXPECT_EQ(Signed().clauses[1].amount, 0);
    EXPECT_DOUBLE_EQ(Limit(offer, config), limit);
}

TEST_F(TalkTest, ABonusTurnedIntoWagesTakesNothingThatWasAgreed) {
    offer.clauses[1].amount = 20'000;
    Start();
    SetAsked(talk, TalkItem::Role, static_cast<int64_t>(RolePromise::Key));
    SetAsked(talk, TalkItem::SigningBonus, 900'000);
    Respond(talk, true);
    ASSERT_TRUE(Accept(talk, TalkItem::SigningBonus));
    const ContractOffer before = Signed();
    ASSERT_GT(before.signingBonus, 0);
    ASSERT_EQ(before.role, RolePromise::Key);
    ASSERT_TRUE(CashOutClause(offer, TalkItem::Clause2, config));
    EXPECT_EQ(Signed().signingBonus, before.signingBonus);
    EXPECT_EQ(Signed().role, RolePromise::Key);
    EXPECT_GT(Signed().wagePerWeek, before.wagePerWeek);
}

TEST_F(TalkTest, WhatHeGaveForAnAcceptedCounterIsSettledWithIt) {
    Start();
    SetAsked(talk, TalkItem::Wage, 8'000);
    SetAsked(talk, TalkItem::SigningBonus, 2'000'000);
    Respond(talk, true);
    ASSERT_TRUE(Accept(talk, TalkItem::SigningBonus));
    const int64_t bonus = Signed().signingBonus;
    SetAsked(talk, TalkItem::Wage, 10'000);
    EXPECT_EQ(Signed().wagePerWeek, 8'000);
    EXPECT_EQ(Signed().signingBonus, bonus);
}

// The club has named its sum with his gift in mind. He may take that back in more than one way.
TEST_F(TalkTest, WhoTakesBackAGiftHasToAskAgain) {
    using enum TalkItem;
    offer.clauses = {{BonusKind::Rating, 40'000, 75, 0.294f},
                     {BonusKind::TeamWin, 20'000, 0, 0.591f}};
    const ContractOffer fresh = offer;
    struct Way {
        TalkItem gift;
        int64_t given;
        std::function<void()> takeBack;
    };
    for (const Way& way :
         {Way{Wage, 7'000, [&] { SetAsked(talk, Wage, 10'000); }},
          {Clause1, 0, [&] { ASSERT_TRUE(SwapClause(talk, Clause1, BonusKind::Brace)); }},
          {Clause2, 1, [&] { ASSERT_TRUE(CashOutClause(offer, Clause2, config)); }}}) {
        SCOPED_TRACE(static_cast<int>(way.gift));
        offer = fresh;
        Start();
        SetAsked(talk, way.gift, way.given);
        SetAsked(talk, SigningBonus, 4'000'000);
        Respond(talk, true);
        ASSERT_EQ(Term(way.gift).status, TalkStatus::Agreed);
        ASSERT_EQ(Term(SigningBonus).status, TalkStatus::Counter);
        way.takeBack();
        EXPECT_FALSE(Accept(talk, SigningBonus));
        EXPECT_EQ(Signed().signingBonus, 0);
    }
}

TEST_F(TalkTest, ABonusIsSwappedForOneOfTheSameWorth) {
    offer.clauses[0] = {BonusKind::Rating, 1'000, 75, 0.294f};
    Start();
    EXPECT_FALSE(SwapClause(talk, TalkItem::Clause1, BonusKind::Goal));
    EXPECT_FALSE(SwapClause(talk, TalkItem::Clause1, BonusKind::CleanSheet));
    EXPECT_FALSE(SwapClause(talk, TalkItem::Clause2, BonusKind::Brace));
    EXPECT_TRUE(SwapClause(talk, TalkItem::Clause1, BonusKind::Brace));
    EXPECT_EQ(offer.clauses[0].kind, BonusKind::Brace);
    EXPECT_EQ(Term(TalkItem::Clause1).asked, offer.clauses[0].amount);
    EXPECT_NEAR(static_cast<double>(Signed().clauses[0].amount * offer.clauses[0].rate), 294, 1);
}

TEST_F(TalkTest, AnotherOfferIsToldOnceAndBeforeAnyTalks) {
    ContractOffer rich = offer;
    rich.clubId = "eng_b2";
    rich.wagePerWeek = 20'000;
    StableList<ContractOffer> offers = {offer, rich};
    EXPECT_TRUE(OfferLeverageService::Available(offers[0], offers));
    EXPECT_FALSE(OfferLeverageService::Available(offers[1], offers)) << "the other one pays less";
    const OfferLeverageService::Case both{offers[1], career, 60, true, config};
    const OfferLeverageService::Case last{offers[1], career, 60, false, config};
    EXPECT_FLOAT_EQ(OfferLeverageService::Chances(offers[0], both).raise, 0.85f);
    EXPECT_FLOAT_EQ(OfferLeverageService::Chances(offers[0], both).withdraw, 0.03f);
    EXPECT_FLOAT_EQ(OfferLeverageService::Chances(offers[0], last).withdraw, 0);

    Begin({offers[0], player, career, config}, 5);
    offers[0].talk.wageHeadroomPercent = 18;
    const double before = Limit(offers[0], config);
    int32_t seed = 0;  // one that brings a raise
    while (Random(seed).NextDouble() > 0.8)
        ++seed;
    EXPECT_EQ(OfferLeverageService::Resolve(offers[0], both, seed), LeverageOutcome::Raised);
    EXPECT_EQ(offers[0].wagePerWeek, 11'500);
    EXPECT_EQ(offers[0].talk.wageHeadroomPercent, 6);
    EXPECT_FALSE(OfferLeverageService::Available(offers[0], offers));
    const double wonByIt = 1'500 * 40 * 3;
    EXPECT_LT(Limit(offers[0], config) + wonByIt, before + 0.06 * 10'000 * 40 * 3 + 30'000);
}

TEST_F(TalkTest, ALoanIsNoBetterOfferAndAFrozenWageDoesntMove) {
    ContractOffer rich = offer;
    rich.wagePerWeek = 20'000;
    StableList<ContractOffer> offers = {offer, rich};
    offers[1].isLoan = true;
    EXPECT_FALSE(OfferLeverageService::Available(offers[0], offers)) << "his own club pays it";
    offers[1].isLoan = false;
    EXPECT_TRUE(OfferLeverageService::Available(offers[0], offers));
    offers[0].wageFrozen = true;
    EXPECT_FALSE(OfferLeverageService::Available(offers[0], offers));
}
