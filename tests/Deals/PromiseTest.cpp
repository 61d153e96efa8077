// The place that a contract has promised him.
#include "Deals/SquadPromiseService.h"
#include "Hero/HeroFixture.h"

struct PromiseTest : HeroTest {};

TEST_F(PromiseTest, BothSidesOfAPromiseAreJudged) {
    using enum PromiseVerdict;
    struct Case {
        int trust, starts, available, benched;
        bool seasonEnd;
        DemandVerdict tasks;
        PromiseVerdict verdict;
    };
    constexpr auto kFine = DemandVerdict::Fine;
    for (const Case& one : {
             Case{50, 0, 5, 0, false, kFine, NotApplicable},  // too early
             Case{40, 6, 6, 4, false, kFine, PlayerFailed},
             Case{40, 6, 6, 5, false, kFine, Kept},
             Case{50, 3, 7, 0, false, kFine, ClubBroke},
             Case{50, 7, 7, 0, true, DemandVerdict::Poor, TasksFailed},
             Case{40, 7, 7, 0, true, DemandVerdict::Poor, PlayerFailed},
             Case{50, 7, 7, 0, true, kFine, Kept},
         }) {
        SCOPED_TRACE(static_cast<int>(one.verdict));
        career.role = RolePromise::Regular;
        career.promise = {};
        career.coachTrust = one.trust;
        career.promise.starts = one.starts;
        career.promise.available = one.available;
        career.promise.benchWeeks = one.benched;
        EXPECT_EQ(SquadPromiseService::Judge(career, one.seasonEnd, one.tasks, config),
                  one.verdict);
        EXPECT_EQ(career.promise.breachPending, one.verdict == ClubBroke);
        EXPECT_EQ(career.promise.downgradeRenewal,
                  one.seasonEnd && (one.verdict == PlayerFailed || one.verdict == TasksFailed));
        EXPECT_EQ(career.promise.available, one.verdict == NotApplicable ? 5 : 0);
    }
}

TEST_F(PromiseTest, AClubMovesHimOnOnceASeasonAndRenewsForLess) {
    using enum SquadPromiseService::Reaction;
    EXPECT_EQ(SquadPromiseService::ClubMovesOn(career, 23), LoanApproved);
    EXPECT_EQ(SquadPromiseService::ClubMovesOn(career, 23), None);
    ++career.season;
    EXPECT_EQ(SquadPromiseService::ClubMovesOn(career, 24), TransferListed);

    ContractOffer renewal;
    renewal.role = RolePromise::Key;
    renewal.wagePerWeek = renewal.baseWage = 1000;
    renewal.matchBonus = 50;
    career.promise.lastShare = 0.3f;
    career.promise.downgradeRenewal = true;
    for (int again = 0; again < 2; ++again) {
        SquadPromiseService::Downgrade(renewal, career, config);
        EXPECT_EQ(renewal.role, RolePromise::Rotation);
        EXPECT_EQ(renewal.wagePerWeek, 850);
        EXPECT_EQ(renewal.matchBonus, 0);
    }
}

TEST_F(PromiseTest, ABrokenPromiseIsPaidForOnce) {
    career.promise.breachPending = true;
    EXPECT_EQ(SquadPromiseService::Compensate(career, config),
              career.wagePerWeek * config.rolePromiseCompensationWeeks);
    EXPECT_FALSE(career.promise.breachPending);
    EXPECT_EQ(SquadPromiseService::Compensate(career, config), 0);
    career.promise.breachPending = true;
    SquadPromiseService::Leave(career);
    EXPECT_FALSE(career.promise.breachPending) << "he has answered";
}
