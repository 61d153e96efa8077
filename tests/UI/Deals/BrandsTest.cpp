// Brands: an offer with its price, the deals he has, and the way out of them.
#include "UI/Screens/Deals/Brands.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/SponsorService.h"
#include "Flow/Money.h"
#include "Flow/Week/EndWeek.h"
#include "UI/Kit/UiMotion.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Deals/BrandOffer.h"
#include "UI/Screens/Deals/Brands.h"
#include "UI/Screens/Deals/Contracts.h"

namespace {

class BrandsTest : public ScreenTest {
protected:
    static const SponsorDef& Brand(int tier, SponsorCategory category) {
        for (const SponsorDef& brand : Shipped().sponsors)
            if (brand.tier == tier && brand.category == category && !brand.scandalous) return brand;
        throw std::runtime_error("no such brand");
    }
    void Offer(const SponsorDef& brand) {
        data.career.pendingSponsorId = brand.id;
        career.CloseAll();
        career.Open<BrandOfferPage>();
    }
    bool Answer(const std::string& name) {
        const bool clicked = screen.Click(name);
        screen.Wait(UiMotion::TapMs / 1000.0 + 0.1);
        return clicked;
    }
};

}  // namespace

TEST_F(BrandsTest, AnOfferIsSignedOrDeclinedButNeverPassedOver) {
    const SponsorDef& brand = Brand(1, SponsorCategory::Kit);
    Offer(brand);
    EXPECT_TRUE(career.Back());
    ASSERT_NE(root.Find("brand-sign"), nullptr) << "the back key is no answer";
    ASSERT_TRUE(Answer("brand-decline"));
    EXPECT_TRUE(data.player.sponsors.empty());
    EXPECT_TRUE(data.career.pendingSponsorId.empty());
    Offer(brand);
    ASSERT_TRUE(Answer("brand-sign"));
    EXPECT_EQ(data.player.sponsors.size(), 1u);
}

TEST_F(BrandsTest, WhatHeIsPaidIsWhatTheOfferSaid) {
    const SponsorDef& brand = Brand(2, SponsorCategory::Kit);
    ASSERT_GT(brand.goalBonus, 0);
    data.player.originId = "topclub";  // brands pay more for him
    data.career.marketer.emplace().sponsorFeeMultiplier = 1.3f;
    data.career.marketer->sponsorBonusMultiplier = 1.5f;
    Offer(brand);
    const std::string offer = root.WholeText();
    ASSERT_TRUE(Answer("brand-sign"));
    const int64_t fee = GameFlow::BrandWeekly(*career.career);
    EXPECT_GT(fee, brand.weeklyFee);
    for (const int64_t paid : {fee, GameFlow::BrandMatchMoney(*career.career, 1)})
        EXPECT_NE(offer.find(Money::Format(paid)), offer.npos) << paid << " in " << offer;

    career.CloseAll();
    career.Open<BrandPage>(brand.id);
    EXPECT_EQ(root.WholeText().find("пересмотрено"), offer.npos) << "nothing has changed yet";
    data.player.sponsors[0].feeMultiplier *= 2;
    career.RefillAll();
    EXPECT_NE(root.WholeText().find("пересмотрено"), offer.npos);
}

TEST_F(BrandsTest, WhatAScandalousOneTakesAtHomeIsToldBeforeAndAfter) {
    const SponsorDef& brand = *std::find_if(Shipped().sponsors.begin(), Shipped().sponsors.end(),
                                            [](const SponsorDef& one) { return one.scandalous; });
    Offer(brand);
    EXPECT_NE(root.WholeText().find("с родными падает на 2"), std::string::npos);
    EXPECT_EQ(root.WholeText().find("близость дома"), std::string::npos) << "nobody is there";
    data.player.relations.home = 0.5f;
    career.RefillAll();
    EXPECT_NE(root.WholeText().find("лизость дома падает на 4"), std::string::npos);
    ASSERT_TRUE(Answer("brand-sign"));
    career.CloseAll();
    career.Open<BrandPage>(brand.id);
    EXPECT_NE(root.WholeText().find("с родными на 2"), std::string::npos);
    const auto together = [this] {
        return root.WholeText().find("за все такие бренды вместе") != std::string::npos;
    };
    EXPECT_FALSE(together());
    const SponsorDef& another =
        *std::find_if(Shipped().sponsors.begin(), Shipped().sponsors.end(),
                      [&](const SponsorDef& one) { return one.scandalous && one.id != brand.id; });
    SponsorContract& second = data.player.sponsors.emplace_back();
    second = data.player.sponsors.front();
    second.sponsorId = another.id;
    career.RefillAll();
    EXPECT_TRUE(together());
    const auto tells = [this](float parents) {
        data.player.relations.parents = parents;
        GameFlow::EndWeek(*career.career);
        const auto& report = data.career.lastReport;
        return std::any_of(report.begin(), report.end(), [](const ReportLine& line) {
            return line.text.find("Близость с родными −2") != std::string::npos;
        });
    };
    EXPECT_FALSE(tells(0.5f)) << "nor each week";
    EXPECT_TRUE(tells(Shipped().balance.relationsLow + 0.01f));
}

TEST_F(BrandsTest, FansTakeAsMuchOfTheirTrustAsTheOfferSaid) {
    data.career.fanTrust = 25;
    Offer(*std::find_if(Shipped().sponsors.begin(), Shipped().sponsors.end(),
                        [](const SponsorDef& one) { return one.scandalous; }));
    const std::string offer = root.WholeText();
    ASSERT_TRUE(Answer("brand-sign"));
    const std::string lost = std::to_string(25 - data.career.fanTrust);
    EXPECT_NE(offer.find("падает на " + lost + " сразу"), offer.npos) << lost << " in " << offer;
}

TEST_F(BrandsTest, ADealEndsInTheWeekOfTheDayThatItNames) {
    Offer(Brand(1, SponsorCategory::Kit));
    ASSERT_TRUE(Answer("brand-sign"));
    data.player.sponsors[0].endDay = GameCalendar::TodayOf(&data.career) + 7;
    GameFlow::EndWeek(*career.career);
    EXPECT_EQ(data.player.sponsors.size(), 1u) << "a Saturday too early";
    GameFlow::EndWeek(*career.career);
    EXPECT_TRUE(data.player.sponsors.empty());
}

TEST_F(BrandsTest, AThirdBrandOfTheWorldCostsHimOneOfTheOthers) {
    const SponsorDef &kit = Brand(4, SponsorCategory::Kit),
                     &drink = Brand(4, SponsorCategory::Drink);
    for (const SponsorDef* brand : {&kit, &drink}) {
        Offer(*brand);
        ASSERT_TRUE(Answer("brand-sign"));
    }
    Offer(Brand(4, SponsorCategory::Tech));
    EXPECT_EQ(root.Find("brand-sign"), nullptr);
    ASSERT_TRUE(Answer("brand-sign-" + drink.id));
    EXPECT_EQ(data.player.sponsors.size(), 2u);
    EXPECT_FALSE(SponsorService::ContractIn(data.player, Shipped().sponsors, drink.category));
}

TEST_F(BrandsTest, ARenewalPromisesMoreMoneyOnlyIfItPaysMore) {
    const SponsorDef& brand = Brand(1, SponsorCategory::Kit);
    data.player.attributes.fill(50);  // its level
    Offer(brand);
    ASSERT_TRUE(Answer("brand-sign"));
    data.career.pendingSponsorIsRenewal = true;
    for (const float marketer : {1.0f, 0.8f}) {
        data.career.marketer.emplace().sponsorFeeMultiplier = marketer;
        Offer(brand);
        EXPECT_EQ(root.WholeText().find("Больше денег") != std::string::npos, marketer == 1);
    }
}

TEST_F(BrandsTest, ASmallOneThatKeepsBiggerOnesOutIsNamed) {
    data.player.attributes.fill(75);
    data.player.reputation = 400;
    data.career.marketer.emplace();
    const auto warned = [this] {
        return root.WholeText().find("бренды крупнее не напишут") != std::string::npos;
    };
    const auto praised = [this] {
        return !root.Find("brand-sign")->WholeText().ends_with("Меньше, чем ты стоишь");
    };
    Offer(Brand(1, SponsorCategory::Kit));
    EXPECT_TRUE(warned());
    EXPECT_FALSE(praised());
    ASSERT_TRUE(Answer("brand-sign"));
    data.career.pendingSponsorIsRenewal = true;
    Offer(Brand(1, SponsorCategory::Kit));
    EXPECT_TRUE(warned());
    EXPECT_FALSE(praised());
    career.CloseAll();
    career.Open<ContractPage>(Contracts::Brands);
    EXPECT_TRUE(warned());
    data.player.ageYears = 39;
    career.RefillAll();
    EXPECT_FALSE(warned()) << "in his last season hardly any write";
    data.player.ageYears = 25;
    data.player.reputation = 60;
    career.RefillAll();
    EXPECT_FALSE(warned()) << "none of them would have him";
}

TEST_F(BrandsTest, ADealIsBrokenForItsPriceOnly) {
    const SponsorDef& brand = Brand(1, SponsorCategory::Kit);
    Offer(brand);
    ASSERT_TRUE(Answer("brand-sign"));
    career.CloseAll();
    data.player.money = brand.BreakFee() - 1;
    career.Open<ContractPage>(Contracts::Brands);
    EXPECT_EQ(root.FindAllClass("board--free").size(), 3u);
    ASSERT_TRUE(screen.Click("brand-" + brand.id));
    EXPECT_EQ(root.Find("brand-break"), nullptr);
    EXPECT_NE(root.WholeText().find("На разрыв не хватает"), std::string::npos);
    ++data.player.money;
    career.RefillAll();
    ASSERT_TRUE(screen.Click("brand-break"));
    ASSERT_TRUE(screen.Click("confirm"));
    EXPECT_TRUE(data.player.sponsors.empty());
    EXPECT_EQ(data.player.money, 0);
}
