// Hiring, parting and telling people what to look for.
#include "Flow/Deals/People.h"

#include "Data/BalanceConfig.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Staff.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/People/BriefSheet.h"
#include "UI/Screens/People/ComparePage.h"
#include "UI/Screens/People/PersonPage.h"

namespace {

class PeopleTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        data.player.reputation = 900;
        data.player.money = 10'000'000;
        GameFlow::RollAgentRoster(*career.career);
        GameFlow::RollMarketerRoster(*career.career);
        GameFlow::RollTrainerRoster(*career.career);
    }
    std::vector<Specialist> Offered(PeopleRole role) {
        return GameFlow::Candidates(*career.career, role);
    }
    void Hire(PeopleRole role) {
        ASSERT_TRUE(GameFlow::Hire(*career.career, role, Offered(role).front().id));
        state.agentHiredSeason = state.marketerHiredSeason = -1;
    }
    std::string Top() { return std::string(career.Top()->Name()); }
    Element& Move() { return *root.FindAllClass("card__move").back(); }

    CareerState& state = data.career;
};

}  // namespace

TEST_F(PeopleTest, OfEachTradeOneIsHiredAndReplacedForWhatTheTicketSays) {
    for (const PeopleRole role : {PeopleRole::Agent, PeopleRole::Marketer, PeopleRole::Coach}) {
        for (const bool replaces : {false, true}) {
            const Specialist person = Offered(role).back();
            const int64_t price = person.fee + GameFlow::BreakFee(*career.career, role);
            const int64_t money = data.player.money;
            career.Open<ComparePage>(role, person.id);
            EXPECT_TRUE(Move().WholeText().starts_with(replaces ? "Заменить" : "Нанять"));
            EXPECT_EQ(root.WholeText().find("заменит прежнего") != std::string::npos,
                      replaces && role == PeopleRole::Coach);
            ASSERT_TRUE(screen.Click("people-hire"));
            EXPECT_EQ(career.Top(), nullptr);
            EXPECT_EQ(GameFlow::HiredPerson(*career.career, role)->id, person.id);
            EXPECT_EQ(data.player.money, money - price);
            state.agentHiredSeason = state.marketerHiredSeason = -1;
        }
    }
}

TEST_F(PeopleTest, WhatBrandsStillMissInHimIsReadBeforeHeHiresAnybodyToFindThem) {
    const std::string lack = "Для новых брендов: не хватает ";
    state.marketerOffers.resize(1);
    MarketerState& marketer = state.marketerOffers.front();
    marketer.minReputation = 0;
    marketer.promiseSpread = 0;
    marketer.sponsorReputationCut = 5;
    data.player.reputation = career.career->content.balance.sponsorMinReputation - 6;
    career.Open<ComparePage>(PeopleRole::Marketer, marketer.id);
    const std::string before = root.WholeText();
    ASSERT_NE(before.find(lack), before.npos);
    ASSERT_TRUE(screen.Click("people-hire"));
    career.Open<PersonPage>(PeopleRole::Marketer);
    const std::string after = root.WholeText();
    const size_t told = after.find(lack);
    ASSERT_NE(told, after.npos);
    EXPECT_NE(before.find(after.substr(told, lack.size() + 12)), before.npos);
}

TEST_F(PeopleTest, WhoTakesNothingIsHiredForFree) {
    TrainerState& trainer = state.trainerOffers.front();
    for (const int64_t fee : {0, 500}) {
        trainer.hireFee = fee;
        career.Open<ComparePage>(PeopleRole::Coach, trainer.id);
        EXPECT_EQ(Move().WholeText().starts_with("Нанять бесплатно"), fee == 0);
        career.Back();
    }
}

TEST_F(PeopleTest, APriceThatHasChangedIsShownBeforeItIsPaid) {
    Hire(PeopleRole::Agent);
    const std::string before = state.agent->id;
    career.Open<ComparePage>(PeopleRole::Agent, Offered(PeopleRole::Agent).front().id);
    state.wagePerWeek *= 10;  // and with it what his agent is paid off with
    ASSERT_TRUE(screen.Click("people-hire"));
    EXPECT_EQ(state.agent->id, before);
    ASSERT_TRUE(screen.Click("people-hire"));
    EXPECT_NE(state.agent->id, before);
}

TEST_F(PeopleTest, PartingCostsWhatIsSaidAndWaitsForTheMoney) {
    Hire(PeopleRole::Agent);
    state.agent->commission = 0.1f;
    state.wagePerWeek = 100'000;
    const int64_t fee = GameFlow::BreakFee(*career.career, PeopleRole::Agent);
    ASSERT_GT(fee, 0);
    data.player.money = fee - 1;
    career.Open<CareerPages>();
    career.Open<ContractPage>(Contracts::Transfers);
    ASSERT_TRUE(screen.Click("suitors-agent"));
    ASSERT_TRUE(screen.Click("people-dismiss"));
    EXPECT_FALSE(screen.Click("people-part"));
    ASSERT_TRUE(screen.Click("people-keep"));
    EXPECT_EQ(Top(), "person");
    data.player.money = fee;
    ASSERT_TRUE(screen.Click("people-dismiss"));
    EXPECT_FALSE(root.Find("people-part")->HasClass("card__move")) << "his thumb is there already";
    ASSERT_TRUE(screen.Click("people-part"));
    EXPECT_FALSE(state.agent);
    EXPECT_EQ(data.player.money, 0);
    EXPECT_EQ(Top(), "career") << "where others wait to work for him";
}

TEST_F(PeopleTest, WhoLooksForAnotherSeesTheCandidates) {
    Hire(PeopleRole::Marketer);
    career.Open<CareerPages>();
    career.Open<ContractPage>(Contracts::Brands);
    ASSERT_TRUE(screen.Click("brands-marketer"));
    ASSERT_TRUE(screen.Click("people-replace"));
    EXPECT_EQ(Top(), "career");
    EXPECT_NE(root.Find("people-compare-" + Offered(PeopleRole::Marketer).front().id), nullptr);
}

TEST_F(PeopleTest, ANewcomerHidesWhatHeCanDoUntilItIsRevealed) {
    AgentState& agent = state.agentOffers.front();
    agent.promiseSpread = 0.3f;
    agent.minReputation = 0;
    const std::string reveal = "people-reveal-" + agent.id;
    career.Open<ProfilePage>(ProfilePage::People);
    const auto hidden = [&] {
        const auto effects =
            GameFlow::EffectsOf(*career.career, {}, Offered(PeopleRole::Agent).front());
        EXPECT_NE(effects.front().after, "После найма") << "his commission is known";
        return effects[1].after == "После найма";
    };
    EXPECT_TRUE(hidden());
    ASSERT_TRUE(screen.Click(reveal));
    EXPECT_FALSE(hidden());
    EXPECT_EQ(root.Find(reveal), nullptr);
}

TEST_F(PeopleTest, WhomHeCanHireStandsFirst) {
    state.agentOffers.resize(3);
    for (size_t i = 0; i < 3; ++i) {
        state.agentOffers[i].hireFee = static_cast<int64_t>(3 - i) * 100;
        state.agentOffers[i].minReputation = i == 0 ? 1000 : 0;
    }
    state.agentOffers[1].value = 1;
    state.agentOffers[2].value = 9;
    career.Open<ProfilePage>(ProfilePage::People);
    const auto order = [&] {
        std::string ids;
        for (Element* card : root.FindAllClass("candidate"))
            for (size_t i = 0; i < 3; ++i)
                if (card->Find("people-compare-" + state.agentOffers[i].id))
                    ids += std::to_string(i);
        return ids;
    };
    EXPECT_EQ(order(), "210");
    data.player.money = 250;  // enough for the cheapest two
    ASSERT_TRUE(Tap("Цена"));
    EXPECT_EQ(order(), "210");
    data.player.money = 150;
    ASSERT_TRUE(Tap("Сначала доступные"));
    EXPECT_EQ(order().substr(0, 1), "2");
}

TEST_F(PeopleTest, TheAgentOfAManWhoLeavesInSummerLooksForNoClub) {
    Hire(PeopleRole::Agent);
    career.Open<PersonPage>(PeopleRole::Agent);
    for (const bool leaves : {false, true}) {
        state.hasPreContract = leaves;
        career.RefillAll();
        for (const char* words : {"Ищет подходящие клубы", "Скажи ему, каким клубом заняться"})
            EXPECT_EQ(root.WholeText().find(words) == std::string::npos, leaves) << words;
    }
}

TEST_F(PeopleTest, TheAgentGoesWhereHeIsSent) {
    Hire(PeopleRole::Agent);
    career.Open<PersonPage>(PeopleRole::Agent);
    ASSERT_TRUE(screen.Click("brief-0"));
    ASSERT_EQ(Top(), "brief");
    const auto options = AgentBriefService::WhereOptions(career.career->World(), state);
    const auto counts = AgentBriefService::Fitting(GameFlow::MarketOf(*career.career), options);
    EXPECT_EQ(root.FindAllClass("depart").size(), options.size());
    EXPECT_EQ(root.FindAllClass("flaps").size(), options.size() - 1) << "anywhere isn't counted";
    const size_t last = options.size() - 1;
    EXPECT_EQ(root.Find("where-" + std::to_string(last))->FindClass("flaps")->Spoken()->name,
              std::to_string(counts[last]));
    ASSERT_TRUE(screen.Click("where-" + std::to_string(last)));
    EXPECT_EQ(Top(), "person");
    EXPECT_TRUE(AgentBriefService::IsChosen(state.agentBrief, options[last]));
    screen.Wait(0.1);
    EXPECT_NE(root.Find("brief-0")->WholeText().find(options[last].title), std::string::npos);
}

// There he plays now, and the list calls it "Here".
TEST_F(PeopleTest, AnOrderThatHasComeTrueStillNamesItsCountry) {
    Hire(PeopleRole::Agent);
    state.agentBrief = {.where = AgentBriefWhere::Country, .countryId = "esp"};
    state.clubId = Shipped().world.FindCountry("esp")->divisions.front().clubs[10].id;
    data.player.reputation = 900;
    data.player.ageYears = 25;
    career.Open<PersonPage>(PeopleRole::Agent);
    EXPECT_NE(root.Find("brief-0")->WholeText().find("Испания"), std::string::npos);
    EXPECT_EQ(root.WholeText().find("будет искать там впустую"), std::string::npos);
}
