// With a club, a season or a week ends whatever belongs to it, and nothing of it follows him.
#include <gtest/gtest.h>

#include <functional>
#include <set>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Deals/DemandService.h"
#include "Deals/TransferService.h"
#include "Flow/Club/Events.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/Marks.h"
#include "Flow/MatchDay/AfterMatch.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchInPlay.h"
#include "Flow/SampleDays.h"
#include "Flow/SeasonEnd/Close.h"
#include "Flow/Week/EndWeek.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"

namespace {

class Endings : public SampleDayTest {
protected:
    // What still tells two careers apart that have lived through the same: one was marked before.
    std::string Left(const std::function<void(Career&)>& change, std::string_view ofHisCareer,
                     std::string_view ofHim = "") {
        const std::unique_ptr<SaveData> marked = CopyOf(*data);
        Mark(marked->career, ofHisCareer);
        Mark(marked->player, ofHim);
        Career other{ShippedContent(), *marked, career.random};
        change(career);
        change(other);
        return Differing(state, marked->career, ofHisCareer) +
               Differing(hero, marked->player, ofHim);
    }
    const std::string& AnotherClub() {
        return *FirstOf(GameFlow::PlayerDivision(career)->clubIds,
                        [&](const std::string& id) { return id != state.clubId; });
    }
};

const std::string kOfHisPlace =
    "coachTrust, teamTrust, fanTrust, trustSnapshotWeek, coachTroubleWeeks, rival, squadRole, "
    "benchWeeksInRow, captain, captainSince, captainOfferDue, captainOfferSeason, "
    "captainRaiseTaken, pendingInterviewId, interestDeclined, ";
const std::string kOfHisContract =
    "wagePerWeek, goalBonus, matchBonus, trophyBonus, clauses, negotiatedExtras, releaseClause, "
    "releaseFee, role, wageRisePercent, promotionRaise, relegationCut, assistBonus, capBonus, "
    "loyaltyBonus, awardBonus, starterGuaranteeWeeksLeft, promise, ";

}  // namespace

TEST_F(Endings, NothingOfHisOldClubFollowsHim) {
    const ContractOffer offer =
        TransferService::BuildClubOffer(GameFlow::MarketOf(career), AnotherClub());
    EXPECT_EQ(Left([&](Career& one) { GameFlow::SignContract(one, offer); },
                   kOfHisPlace + kOfHisContract +
                       "contractStarts, contractCaps, startsRaisePaid, capsRaisePaid, "
                       "seasonTargetHits, seasonBonusSkip, hasPreContract, preContract, "
                       "pendingOffers, offersOptional, pendingRaise, ownerRaiseSeason, interest, "
                       "transferListed, loanApproved, lastRequestSeason, deferredWage, "
                       "deferredWeeks, joinFee, priceKind, priceMatchesLeft, priceMatchesPlayed, "
                       "priceRatingSum, priceFee, lastTransferSeason"),
              "");
}

TEST_F(Endings, NothingOfALoanFollowsHimHome) {
    const ContractOffer loan =
        TransferService::BuildLoanOffer(GameFlow::MarketOf(career), AnotherClub());
    EXPECT_EQ(Left([&](Career& one) { GameFlow::SignContract(one, loan); },
                   "transferListed, loanApproved, priceMatchesLeft, releaseFee"),
              "");
    EXPECT_EQ(Left(GameFlow::ReturnFromLoan, kOfHisPlace + kOfHisContract), "");
}

TEST_F(Endings, EachSeasonIsCountedFromNothing) {
    data->world.scorers[0].goals = data->world.scorers[1].assists = 30;
    EXPECT_EQ(Left(GameFlow::CloseSeason,
                   "week, matchWeek, midweekPlayed, trophies, clubsBefore, seasonTargetHits, "
                   "seasonBonusSkip, playoffActive, playoffOpponentId, playoffStage, "
                   "playoffOtherWinnerId",
                   "seasonTotals, totalsElsewhere, seasonBook, seasonBest, seasonYellowCards, "
                   "cupYellowCards, leagueCupYellowCards, nationalYellowCards, "
                   "continentalYellowCards, continentalYellowBan"),
              "");
    for (const ScorerState& player : data->world.scorers)
        EXPECT_EQ(player.SeasonGoals() + player.SeasonAssists(), 0) << player.name;
    EXPECT_EQ(state.monthlyAwards.closedThrough % 100, 5) << "May has its player, too";
    state.offseasonWeeksLeft = 1;
    EXPECT_EQ(Left([](Career& one) { GameFlow::EndWeek(one, {}); }, "week, interestDeclined"), "");
}

// Whoever wins each match goes up or stays up, and meets nobody twice.
TEST_F(Endings, PlayoffsAreOverOnceHisClubIsThroughOrOut) {
    const PlayoffRun& playoff = state.playoff;
    int playoffs = 0;
    for (const LeagueState& division : data->world.divisions)
        for (const std::string& club : division.clubIds) {
            SCOPED_TRACE(club);
            state.clubId = club;
            state.leagueId = division.leagueId;
            GameFlow::ClearPlayoff(career);
            if (!GameFlow::BeginPlayoffForPlayer(career)) continue;
            const bool wins = ++playoffs % 3 > 0;
            std::set<std::string> opponents = {club};
            size_t ties = 0;
            while (playoff.active && ties < 5) {
                opponents.insert(playoff.opponentId);
                ties += GameFlow::BookPlayoffLeg(career, {wins ? 3 : 0, wins ? 0 : 3}, "") == wins;
            }
            EXPECT_TRUE(playoff.resolved && !playoff.active);
            EXPECT_EQ(opponents.size(), 1 + ties);
            EXPECT_FALSE(opponents.contains(""));
            EXPECT_TRUE(playoff.relegatedId != club || !wins);
            EXPECT_TRUE(playoff.promotedId != club || wins);
        }
    EXPECT_GT(playoffs, 30);
}

TEST_F(Endings, AWeekIsOverWhenTheNextBegins) {
    EXPECT_EQ(Left([](Career& one) { GameFlow::EndWeek(one, {}); },
                   "thisWeek, drinksThisWeek, recoveredDays, visitedParentsThisWeek, "
                   "visitedHomeThisWeek, calendarDecisionDay, midweekDoneWeek, midweekDoneCups"),
              "");
}

TEST_F(Endings, LettersGoWithWhoeverWroteThem) {
    using enum SocialMessageKind;
    auto& letters = hero.social.messages;
    for (const SocialMessageKind kind : {AgentRumor, TeamDinner, Fan})
        letters.push_back({.kind = kind});
    hero.money = 1'000'000;
    state.agent.emplace();
    GameFlow::FireAgent(career);
    EXPECT_EQ(letters.size(), 2u);
    GameFlow::SignContract(
        career, TransferService::BuildClubOffer(GameFlow::MarketOf(career), AnotherClub()));
    ASSERT_EQ(letters.size(), 1u);
    EXPECT_EQ(letters[0].kind, Fan);
}

TEST_F(Endings, ATaskOfHisClubPaysOnce) {
    state.demand.tasks = {{.kind = DemandTaskKind::Goals, .bar = 3}};
    state.demand.tally.goals = 3;
    GameFlow::RecordDemandGrowth(career);
    const int64_t paid = hero.money;
    EXPECT_GT(paid, 0);
    GameFlow::RecordDemandGrowth(career);
    SeasonReport::Block block;
    GameFlow::JudgeDemands(career, {}, block);
    EXPECT_EQ(hero.money, paid);
}

TEST_F(Endings, WhatHeHasTurnedDownIsNotAskedAgain) {
    hero.ageYears = 28;
    hero.reputation = 1'000;
    state.coachTrust = state.teamTrust = state.fanTrust = 100;
    state.lastTransferSeason = 0;
    state.captainOfferDue = true;
    GameFlow::CaptainWeek(career);
    ASSERT_TRUE(state.pendingEventId.starts_with("captain_armband"));
    state.pendingEventId.clear();
    GameFlow::CaptainWeek(career);
    EXPECT_EQ(state.pendingEventId, "");

    const SponsorDef& brand =
        *FirstOf(career.content.sponsors, [](const auto& one) { return one.tier == 1; });
    hero.sponsors.push_back({.sponsorId = brand.id, .endDay = GameCalendar::TodayOf(&state) + 14});
    int asked = 0;
    for (int week = 0; week < 200; ++week) {
        state.interruptCooldown = 0;
        GameFlow::RollSponsorRenewal(career);
        if (!GameFlow::PendingSponsor(career)) continue;
        ++asked;
        GameFlow::DeclineSponsor(career);
    }
    EXPECT_EQ(asked, 1);
}

TEST_F(Endings, HeIsToldOnceASeasonThatTimeRunsOut) {
    state.challengeId = "scorer";
    while (GameFlow::ChallengeTimeLeft(career) > 1)
        ++hero.ageYears;
    for (int season = 0; season < 2; ++season) {
        EXPECT_TRUE(GameFlow::ChallengeWarningDue(career));
        GameFlow::MarkChallengeWarned(career);
        EXPECT_FALSE(GameFlow::ChallengeWarningDue(career));
        ++state.season;
    }
}

TEST_F(Endings, WhoPlaysSitsOnTheBenchNoMore) {
    state.captain = true;
    state.coachTrust = state.teamTrust = state.fanTrust = 100;
    state.benchWeeksInRow = career.content.balance.captainBenchWeeksLost;
    MatchResult result;
    result.minutes = 90;
    GameFlow::AfterMatch(career, {}, result, [] {});
    GameFlow::CaptainWeek(career);
    EXPECT_TRUE(state.captain);
}
