// Agents, marketers and trainers: who offers himself, what hiring and parting cost, and who is
// credited.
#include "Data/NameBankDef.h"
#include "Deals/AgentService.h"
#include "Deals/ContractVoiceService.h"
#include "Deals/MarketRoll.h"
#include "Deals/MarketerService.h"
#include "Deals/PeopleResults.h"
#include "Deals/TrainerService.h"
#include "Hero/HeroFixture.h"
#include "Hero/VoiceService.h"

namespace {

class StaffTest : public HeroTest {
protected:
    template <class Person>
    void CheckOffers(const std::vector<Person>& offers) {
        EXPECT_GE(offers.size(), 3u);
        EXPECT_LE(offers.size(), 5u);
        for (const Person& person : offers) {
            EXPECT_LE(person.tier, offers.front().tier) << "the best come first";
            EXPECT_TRUE(person.tier > 2 || !person.hasSecond) << "the weak are good at one thing";
            EXPECT_GE(person.commission, 0.02f);
            EXPECT_LE(person.commission, 0.2f);
            EXPECT_GE(person.hireFee, config.startWagePerWeek);
            EXPECT_EQ(person.promiseSpread > 0, person.yearsInTrade < config.staffVeteranYears);
        }
    }

    const NameBankDef names{.firstNames = {"Ada", "Bo"}, .lastNames = {"Lind", "Moss"}};
    const StaffMarket market{names, random, config};
};

}  // namespace

TEST_F(StaffTest, WhoOffersHimselfIsWorthHisPriceAndNoContradiction) {
    for (int roll = 0; roll < 200; ++roll) {
        player.reputation = roll * 5;
        AgentService::RollRoster(career, player, market);
        CheckOffers(career.agentOffers);
        for (const AgentState& agent : career.agentOffers) {
            const auto has = [&](AgentSpeciality speciality) {
                return agent.first == speciality || (agent.hasSecond && agent.second == speciality);
            };
            EXPECT_FALSE(agent.flaw == AgentFlaw::Greedy && has(AgentSpeciality::Cheap));
            EXPECT_FALSE(agent.flaw == AgentFlaw::OneClub && has(AgentSpeciality::Closer));
            EXPECT_GE(agent.interestNewChanceBonus, 0) << "alone he is found more often";
            EXPECT_TRUE(agent.negotiationBonus >= 0 || agent.flaw == AgentFlaw::Mumbler);
        }
        MarketerService::RollRoster(career, player, market);
        CheckOffers(career.marketerOffers);
        for (const MarketerState& marketer : career.marketerOffers)
            EXPECT_TRUE(marketer.sponsorFeeMultiplier >= 1 ||
                        marketer.flaw == MarketerFlaw::BadHaggler);
    }
}

TEST_F(StaffTest, NewTrainersTakeThePlaceOfTheOldOnesAndCostWhatTheyAsk) {
    TrainerService::RollRoster(career, player, market);
    const size_t offers = career.trainerOffers.size();
    TrainerService::RollRoster(career, player, market);
    EXPECT_EQ(career.trainerOffers.size(), offers);
    const auto wage = [&](float appetite) {
        config.trainerAppetiteMin = config.trainerAppetiteMax = appetite;
        random = Random(7);
        return TrainerService::Create(2, 1, market).wagePerWeek;
    };
    EXPECT_GT(wage(1.2f), wage(0.8f));
}

TEST_F(StaffTest, WhoTrainsTheYoungLeavesAGrownMan) {
    career.personalCoach = TrainerState{.name = "Bo Moss", .trait = TrainerTrait::Youth};
    for (const bool grown : {false, true}) {
        player.ageYears = grown ? 30 : 29;
        EXPECT_EQ(TrainerService::YouthOutgrown(career, player).empty(), !grown);
        EXPECT_EQ(career.personalCoach.has_value(), !grown);
    }
}

TEST_F(StaffTest, ATrainerWhoWasAThingOnceWorksOnAsAMan) {
    player.ownedLifestyle = {{.id = "tech_coach"}, {.id = "mentor"}, {.id = "bike"}};
    TrainerService::AdoptFromLifestyle(player, career, market);
    ASSERT_TRUE(career.personalCoach);
    EXPECT_EQ(career.personalCoach->tier, 3);
    EXPECT_EQ(player.ownedLifestyle.size(), 1u);
    TrainerService::Fire(player, career);
    TrainerService::AdoptFromLifestyle(player, career, market);
    EXPECT_FALSE(career.personalCoach) << "he was sent away";
}

TEST_F(StaffTest, ANewAgentCostsHisFeeAndTheOldOnesPenaltyOnceASeason) {
    career.wagePerWeek = 1'000;
    player.money = 1'700;
    career.agent = AgentState{.id = "old", .commission = 0.06f};
    career.agentOffers = {{.id = "new", .hireFee = 501}, {.id = "other"}};
    career.agentOffers[0].promiseSpread = 0.3f;
    career.interest.emplace_back().responded = true;
    EXPECT_EQ(AgentService::BreakFee(career, config), 1'200);
    EXPECT_TRUE(AgentService::Hire(career.agentOffers[0], player, career, config).empty());
    EXPECT_EQ(player.money, 1'700) << "a coin is missing";
    career.agentOffers[0].hireFee = 500;
    EXPECT_FALSE(AgentService::Hire(career.agentOffers[0], player, career, config).empty());
    EXPECT_EQ(player.money, 0);
    EXPECT_EQ(career.agentPaidTotal, 1'700);
    ASSERT_EQ(career.peopleResults.size(), 2u);
    EXPECT_EQ(career.peopleResults[0].paid, 1'200);
    EXPECT_EQ(career.peopleResults[1].paid, 500);
    EXPECT_FALSE(AgentService::IsPromise(*career.agent)) << "now he shows what he can do";
    EXPECT_FALSE(career.interest[0].responded);

    ASSERT_EQ(career.agentOffers.size(), 1u);
    const AgentState other = career.agentOffers[0];
    EXPECT_FALSE(AgentService::HireBlocker(other, player, career, config).empty());
    ++career.season;
    player.money = 1'200;
    EXPECT_TRUE(AgentService::HireBlocker(other, player, career, config).empty());
    career.agent->flaw = AgentFlaw::Costly;
    EXPECT_TRUE(AgentService::Fire(player, career, config).empty()) << "he can't pay it twice";
}

TEST_F(StaffTest, WhoWorksForHimGetsOlderToo) {
    career.agent = AgentState{.ageYears = 29, .yearsInTrade = 5};
    AgentService::Grow(career, config);
    EXPECT_EQ(career.agent->ageYears, 30);
    EXPECT_EQ(career.agent->yearsInTrade, 6);
}

TEST_F(StaffTest, AWeekWithoutBrandsBelongsToThisSeason) {
    career.marketer = MarketerState{.id = "her", .commission = 0.1f};
    PeopleResults::Endorsement(1'000, nullptr, config, career);
    EXPECT_EQ(PeopleResults::Read(career, PeopleRole::Marketer)->paid, 100);
    ++career.season;
    EXPECT_TRUE(PeopleResults::ReadForDisplay(career, PeopleRole::Marketer).previous);
    PeopleResults::Endorsement(0, nullptr, config, career);
    const auto shown = PeopleResults::ReadForDisplay(career, PeopleRole::Marketer);
    EXPECT_FALSE(shown.previous);
    EXPECT_EQ(shown.result->paid, 0);
}

TEST_F(StaffTest, NobodySpeaksOfWhatComesAfterTheLastContract) {
    career.agent.emplace();
    career.contractSeasonsLeft = career.week = 1;
    for (const bool isLast : {false, true}) {
        player.ageYears = config.forcedRetirementAge - (isLast ? 1 : 2);
        std::vector<Voice> voices;
        ContractVoiceService::Weekly(player, career, config, voices);
        EXPECT_EQ(voices.empty(), isLast);
    }
}
