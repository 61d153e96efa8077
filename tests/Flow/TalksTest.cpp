// Contracts in a career: talks with clubs and with his own, and deals that must not trip over each
// other.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Data/Content.h"
#include "Deals/TeamBonusService.h"
#include "Deals/TransferService.h"
#include "Flow/Club/Events.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/People.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/National/Matches.h"
#include "Flow/News/News.h"
#include "Flow/SampleDays.h"
#include "Flow/SeasonEnd/Close.h"
#include "Flow/Start/NewCareer.h"
#include "Hero/ClubIntroService.h"
#include "Hero/RivalService.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Players/Bargainer.h"
#include "Press/HeroPostService.h"
#include "Season/CalendarService.h"
#include "Season/SeasonService.h"
#include "World/CoachService.h"

using ContractTalkService::TalkOutcome;

class Talks : public SampleDayTest {
protected:
    Talks() {
        hero.attributes.fill(60);
        hero.ageYears = 23;
        hero.money = 1'000'000;
        state.contractSeasonsLeft = 2;
        state.coachTrust = 70;
    }
    std::string OtherClub(size_t number = 0) {
        for (const std::string& club : PlayerLeague().clubIds)
            if (club != state.clubId && number-- == 0) return club;
        return {};
    }
    const LeagueState& PlayerLeague() { return *career.World().DivisionOfClub(state.clubId); }
    void Offer(const std::string& clubId) {
        state.offers.pending.push_back(
            TransferService::BuildClubOffer(GameFlow::MarketOf(career), clubId));
        state.offers.optional = true;
    }
};

TEST_F(Talks, HisClubTalksAboutOneNewContractAndNoWorseOne) {
    EXPECT_EQ(GameFlow::OpenRenewalTalk(career), -1);
    state.offers.pendingRaise = true;
    state.wagePerWeek = 90'000;
    state.releaseFee = 7'000'000;
    state.contractSeasonsLeft = 4;
    const int index = GameFlow::OpenRenewalTalk(career);
    EXPECT_EQ(index, 0);
    EXPECT_EQ(GameFlow::OpenRenewalTalk(career), index);
    ASSERT_EQ(state.offers.pending.size(), 1u);
    const ContractOffer& offer = state.offers.pending[0];
    EXPECT_TRUE(state.offers.optional);
    EXPECT_GE(offer.wagePerWeek + TeamBonusService::WageCut(offer, ShippedContent().balance),
              90'000);
    EXPECT_GE(offer.seasons, 4);
    EXPECT_GE(offer.releaseFee, 7'000'000);
    GameFlow::DeclineOffers(career);
    EXPECT_EQ(GameFlow::OpenRenewalTalk(career), -1) << "he has turned it down";
}

TEST_F(Talks, HisHomeClubAsksMoreForHim) {
    hero.originId = "hometown";
    const auto worth = [&] {
        return TransferService::RenewalOffer(GameFlow::MarketOf(career)).releaseValueRef;
    };
    hero.homeClubId = "another";
    const int64_t elsewhere = worth();
    hero.homeClubId = state.clubId;
    EXPECT_GT(worth(), elsewhere);
}

TEST_F(Talks, WhoKeepsHisOldContractHasTurnedNobodyElseDown) {
    state.offers.pending = {TransferService::RenewalOffer(GameFlow::MarketOf(career))};
    state.offers.optional = true;
    GameFlow::DeclineOffers(career);
    EXPECT_EQ(state.lastReport.front().text,
              "Ты остался на прежних условиях — контракт не пересматривали.");
}

// Of the pay that he keeps from earlier talks, nothing is offered again.
TEST_F(Talks, ANewContractEverySeasonWinsNoMoreThanOneGoodTalk) {
    for (Bargaining way : {Bargaining::Fair, Bargaining::Greedy, Bargaining::Repeating}) {
        int64_t worth = 0;
        state.wagePerWeek = 1'000;
        for (int season = 0; season < 12; ++season, ++state.season, state.weeksLived += 44) {
            const ContractOffer fresh = TransferService::RenewalOffer(GameFlow::MarketOf(career));
            worth = std::max(worth, fresh.wagePerWeek +
                                        TeamBonusService::WageCut(fresh, ShippedContent().balance));
            state.offers.pendingRaise = true;
            const int index = GameFlow::OpenRenewalTalk(career);
            ASSERT_GE(index, 0);
            if (Bargainer::Talk(career, index, way)) GameFlow::AcceptOffer(career, index);
            EXPECT_TRUE(state.offers.pending.empty());
            EXPECT_LE(state.wagePerWeek, worth * 1.6) << static_cast<int>(way);
        }
    }
}

TEST_F(Talks, ABonusThatHeAsksForEverySeasonIsWonOnce) {
    const auto before = CopyOf(*data);
    for (const TalkItem item : {TalkItem::GoalBonus, TalkItem::MatchBonus}) {
        *data = *before;
        int64_t mostGoals = 0, mostWage = 0;
        for (int season = 0; season < 8; ++season, ++state.season, state.weeksLived += 44) {
            state.offers.pendingRaise = true;
            const int index = GameFlow::OpenRenewalTalk(career);
            GameFlow::BeginTalk(career, index);
            GameFlow::SetTalk(career, index, item, 1'000'000'000);
            GameFlow::SendTalk(career, index);
            GameFlow::AcceptTalk(career, index, item);
            GameFlow::AcceptOffer(career, index);
            if (season == 0) mostGoals = 2 * state.goalBonus, mostWage = 2 * state.wagePerWeek;
            EXPECT_LE(state.goalBonus, mostGoals);
            EXPECT_LE(state.wagePerWeek, mostWage);
        }
    }
}

TEST_F(Talks, AClubThatHasHadEnoughIsGoneForThisWindow) {
    state.lastWindowSeason = state.season;
    state.lastWindowKind = 1;
    Offer(OtherClub());
    state.offers.pendingRaise = true;
    ASSERT_EQ(GameFlow::OpenRenewalTalk(career), 1);
    for (int index : {1, 0}) {
        GameFlow::BeginTalk(career, index)->negotiationBudget = 0;
        TalkOutcome outcome = TalkOutcome::Answered;
        for (int answer = 0; answer < 2; ++answer) {
            GameFlow::SetTalk(career, index, TalkItem::Wage, 1'000'000'000);
            GameFlow::SetTalk(career, index, TalkItem::SigningBonus, 1'000'000'000);
            outcome = GameFlow::SendTalk(career, index);
        }
        EXPECT_EQ(outcome, TalkOutcome::Withdrawn);
    }
    EXPECT_TRUE(state.offers.pending.empty());
    EXPECT_FALSE(state.offers.optional);
    EXPECT_EQ(GameFlow::OpenRenewalTalk(career), -1) << "his own club won't talk again either";
    EXPECT_TRUE(Contains(state.windowDeclinedClubs, OtherClub()));
}

TEST_F(Talks, WhoeverCompetesWithHimAtHisNewClubWasThereBefore) {
    Offer(OtherClub());
    GameFlow::AcceptOffer(career, 0);
    ASSERT_TRUE(state.rival.Exists());
    EXPECT_FALSE(RivalService::IsNewcomer(state.rival, ShippedContent().balance));
}

// It would stand there as the new club's, and as a team-mate's whom he has left.
TEST_F(Talks, WhatHisOldClubAskedOfHimDoesNotFollowHim) {
    hero.social.messages = {};
    for (const auto kind : {SocialMessageKind::ClubCharity, SocialMessageKind::MateTraining,
                            SocialMessageKind::AgentRumor, SocialMessageKind::HometownKit})
        hero.social.messages.push_back({.kind = kind, .week = state.weeksLived});
    state.pendingEventId.clear();
    ASSERT_TRUE(GameFlow::RaiseDirectedEvent(career, "captain_armband_offer"));
    const std::string armband = state.pendingEventId;
    state.lastMatchDay = GameCalendar::TodayOf(&state);
    career.data.world.heroPress.lastMatch = {.day = state.lastMatchDay, .opponentId = OtherClub(1)};
    ASSERT_TRUE(GameFlow::PlayerPostFactsNow(career));
    Offer(OtherClub());
    GameFlow::AcceptOffer(career, 0);
    ASSERT_EQ(hero.social.messages.size(), 1u);
    EXPECT_EQ(hero.social.messages[0].kind, SocialMessageKind::HometownKit);
    EXPECT_NE(state.pendingEventId, armband) << "the new club has a captain";
    EXPECT_FALSE(GameFlow::PlayerPostFactsNow(career)) << "nobody here has played in it";
}

// His armband keeps the team's trust from falling, so that it isn't the team which gives him up.
TEST_F(Talks, ACaptainWhomTheTeamFollowsLosesTheArmbandToHisCoach) {
    const auto lost = [&](int teamTrust) {
        state.captain = true;
        state.coachTrust = state.fanTrust = 0;
        state.teamTrust = teamTrust;
        state.lastTransferSeason = state.season;
        return GameFlow::CaptainWeek(career);
    };
    EXPECT_NE(lost(ShippedContent().balance.captainTeamFloor).find("тренер"), std::string::npos);
    EXPECT_NE(lost(20).find("раздевалка"), std::string::npos);
}

TEST_F(Talks, TwoClubsHearOfEachOtherOnceAtMost) {
    Offer(OtherClub(0));
    Offer(OtherClub(1));
    state.offers.pending[0].wagePerWeek = state.offers.pending[0].baseWage = 2'000;
    state.offers.pending[1].wagePerWeek = state.offers.pending[1].baseWage = 2'100;
    int told = 0;
    while (Bargainer::PlayAgainstEachOther(career))
        ++told;
    EXPECT_GE(told, 1);
    EXPECT_LE(told, 2);
    for (const ContractOffer& offer : state.offers.pending)
        EXPECT_LE(offer.wagePerWeek, 2'100 * 1.6);
}

TEST_F(Talks, OnceASeasonHeMayAskHisClub) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    EXPECT_TRUE(GameFlow::TalkToClub(career, Request::Loan, Tone::Agent).empty()) << "he has none";
    state.transferListed = true;
    EXPECT_TRUE(GameFlow::TalkToClub(career, Request::Transfer, Tone::Ask).empty())
        << "it sells him already";
    state.transferListed = false;
    EXPECT_TRUE(GameFlow::CanTalkToClub(career));
    EXPECT_FALSE(GameFlow::TalkToClub(career, Request::Transfer, Tone::Ask).empty());
    EXPECT_FALSE(GameFlow::CanTalkToClub(career));
    EXPECT_TRUE(GameFlow::TalkToClub(career, Request::Loan, Tone::Ask).empty());
}

// Else he would sign, and wait in vain for the offers.
TEST_F(Talks, WhomHisClubLetsGoItDoesntAskToStay) {
    state.rival = {};  // nobody else for his place
    const auto before = CopyOf(*data);
    for (const auto& [sold, lent] : {std::pair{false, false}, {true, false}, {false, true}}) {
        *data = *before;
        state.transferListed = sold;
        state.loanApproved = lent;
        GameFlow::CloseSeason(career);
        EXPECT_EQ(state.offers.pending.empty(), sold || lent);
    }
}

TEST_F(Talks, NobodyIsPromisedAMoveThatCantComeBeforeHisContractEnds) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    struct Case {
        int seasonsLeft, week;
        bool hears;
    };
    for (const Case& of : {Case{1, 10, true}, {1, 35, false}, {2, 35, true}})
        for (const Request request : {Request::Loan, Request::Transfer}) {
            SCOPED_TRACE(testing::Message() << of.seasonsLeft << " " << of.week);
            state.lastRequestSeason = 0;
            state.loanApproved = state.transferListed = false;
            state.contractSeasonsLeft = of.seasonsLeft;
            state.week = state.matchWeek = of.week;
            EXPECT_EQ(GameFlow::TalkToClub(career, request, Tone::Ask).empty(), !of.hears);
            EXPECT_EQ(GameFlow::CanTalkToClub(career), !of.hears) << "he may ask for a contract";
        }
}

TEST_F(Talks, InHisLastSeasonNobodyBuysWhoHasMovedInIt) {
    using ClubTalkService::Request;
    hero.ageYears = career.content.balance.forcedRetirementAge - 1;
    for (const bool moved : {false, true}) {
        state.lastTransferSeason = moved ? state.season : 0;
        EXPECT_EQ(GameFlow::StateOfRequest(career, Request::Loan), RequestState::Open);
        EXPECT_EQ(GameFlow::StateOfRequest(career, Request::Transfer),
                  moved ? RequestState::TooLate : RequestState::Open);
    }
}

// The clubs of a window have come when its last days begin.
TEST_F(Talks, InAWindowsLastDaysHeIsSentToTheNextOne) {
    state.squadRole = SquadRole::Bench;
    state.benchWeeksInRow = 3;
    for (state.week = 24; state.week < 29; ++state.week) {
        const Date saturday = GameFlow::TodaySaturday(career);
        SCOPED_TRACE(SeasonDate::Of(saturday).ToString());
        if (!CalendarService::TransferWindowOpen(saturday)) continue;
        state.calendarDay = GameCalendar::ToDay(saturday) - 7;  // the day of his last match
        const bool last = CalendarService::IsDeadlineWeek(saturday);
        state.lastTransferSeason = state.season;
        EXPECT_EQ(GameFlow::LoanHintDue(career), !last);
        EXPECT_EQ(ClubTalkService::LoanLine(state).ends_with("в следующее окно."), last);
        state.lastTransferSeason = 0;
        const std::string sold = ClubTalkService::ListedLine(state, hero);
        EXPECT_EQ(sold.find("в следующее окно") != sold.npos, last) << sold;
    }
}

TEST_F(Talks, ARefusalTakesWhatHeWasTold) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    state.agent.emplace();
    for (const Tone tone : {Tone::Ask, Tone::Push, Tone::Agent}) {
        hero.morale = 0.8f;
        const float cost = ClubTalkService::RefusalMoraleCost(tone, hero, ShippedContent().balance);
        const std::string trust =
            ClubTalkService::RefusalTrustCost(tone, state, ShippedContent().balance);
        const int before = state.coachTrust;
        const std::string answer =
            ClubTalkService::Apply(Request::Loan, GameFlow::MarketOf(career), tone, 1);
        EXPECT_EQ(trust, TrustService::Describe({.coach = state.coachTrust - before}));
        EXPECT_TRUE(answer.ends_with(trust)) << answer;
        EXPECT_EQ(hero.morale, 0.8f - cost);
        EXPECT_EQ(answer.find("Настрой −") != answer.npos, tone != Tone::Agent) << answer;
    }
}

TEST_F(Talks, HeMayTalkToANewClubThoughHeHasTalkedToTheOldOne) {
    GameFlow::TalkToClub(career, ClubTalkService::Request::Transfer, ClubTalkService::Tone::Ask);
    ASSERT_FALSE(GameFlow::CanTalkToClub(career));
    GameFlow::SignContract(
        career, TransferService::BuildClubOffer(GameFlow::MarketOf(career), OtherClub()));
    EXPECT_TRUE(GameFlow::CanTalkToClub(career));
}

TEST_F(Talks, AClubThatGivesHimANewContractDoesNotSellHim) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    state.transferListed = true;
    ClubTalkService::Apply(Request::Contract, GameFlow::MarketOf(career), Tone::Ask, 0);
    EXPECT_FALSE(state.transferListed);

    state.role = RolePromise::Regular;
    state.promise.available = state.promise.starts = 10;
    state.coachTrust = 10;
    hero.ageYears = 26;
    ASSERT_TRUE(state.offers.pendingRaise);
    EXPECT_TRUE(GameFlow::JudgePromise(career, false, DemandVerdict::None).empty());
    EXPECT_FALSE(state.transferListed);
}

TEST_F(Talks, AClubKeepsWhomItWantedToSellOnceHeHasProvedHimself) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    ClubTalkService::Apply(Request::Contract, GameFlow::MarketOf(career), Tone::Ask, 0);
    state.offers.pendingRaise = false;  // signed: who asks for that doesn't want to go
    state.role = RolePromise::Regular;
    hero.ageYears = 26;
    for (const bool may : {false, true}) {
        state.promise.available = state.promise.starts = 10;
        state.coachTrust = may ? 80 : 10;
        const std::string told = GameFlow::JudgePromise(career, may, DemandVerdict::None);
        EXPECT_TRUE(told.starts_with(may ? "Ты оправдал" : "Тренер тебе не доверяет")) << told;
        EXPECT_EQ(state.transferListed, !may);
    }
}

TEST_F(Talks, AnOfferNamesTheCoachWhomHeThenMeets) {
    for (const char* caller : {"", "Reuben Lane"}) {
        state.coachCall = {.clubId = OtherClub(), .name = caller, .season = state.season};
        const ContractOffer offer =
            TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub());
        const auto terms = GameFlow::SummaryOf(career, offer).terms;
        const auto* row = FirstOf(terms, [](const auto& one) { return one.title == "Тренер"; });
        ASSERT_TRUE(row);
        GameFlow::SignContract(career, offer);
        EXPECT_TRUE(row->text.starts_with(state.coach.name)) << row->text;
        EXPECT_TRUE(state.coach.name.starts_with(caller));
        GameFlow::ReturnFromLoan(career);
    }
}

TEST_F(Talks, ACoachWhomHeSawSackedIsNotBackAfterALoan) {
    for (size_t club = 0; club < 6; ++club) {
        GameFlow::SignContract(
            career, TransferService::BuildClubOffer(GameFlow::MarketOf(career), OtherClub(club)));
        const std::string first = state.coach.name;
        CoachService::Sack(state, hero, ShippedContent().nameBank, career.random, "", state.season);
        const std::string next = state.coach.name;
        GameFlow::SignContract(
            career, TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub()));
        GameFlow::ReturnFromLoan(career);
        EXPECT_EQ(state.coach.name, next) << first << " had been sacked";
    }
}

TEST_F(Talks, AMoveForTheSummerNamesTheCoachOfThatSeason) {
    for (size_t club = 0; club < 6; ++club) {
        ContractOffer offer =
            TransferService::BuildClubOffer(GameFlow::MarketOf(career), OtherClub(club));
        offer.isPreContract = true;
        const auto terms = GameFlow::SummaryOf(career, offer).terms;
        const auto* row = FirstOf(terms, [](const auto& one) { return one.title == "Тренер"; });
        ASSERT_TRUE(row);
        ++state.season;
        GameFlow::SignContract(career, offer);
        EXPECT_TRUE(row->text.starts_with(state.coach.name)) << row->text;
    }
}

TEST_F(Talks, AnOfferThatOutlastsHisCareerSaysSo) {
    const auto says = [&](int age, bool inSummer) {
        hero.ageYears = age;
        ContractOffer offer =
            TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub());
        offer.isLoan = false;
        offer.seasons = 2;
        offer.isPreContract = inSummer;
        const auto terms = GameFlow::SummaryOf(career, offer).terms;
        return FirstOf(terms, [](const auto& one) { return one.title == "Доиграешь"; }) != nullptr;
    };
    EXPECT_FALSE(says(38, false));
    EXPECT_TRUE(says(38, true)) << "he is forty a year before it ends";
    EXPECT_FALSE(says(37, true));
}

TEST_F(Talks, GoalsFromOneLeagueWinNothingInAnother) {
    const WorldContext world = career.World();
    const auto sign = [&](bool sameLeague) {
        const LeagueState* own = world.DivisionOfClub(state.clubId);
        for (const LeagueState& division : career.data.world.divisions) {
            if ((&division == own) != sameLeague) continue;
            for (const std::string& club : division.clubIds) {
                if (club == state.clubId) continue;
                GameFlow::SignContract(
                    career, TransferService::BuildLoanOffer(GameFlow::MarketOf(career), club));
                return;
            }
        }
    };
    hero.seasonTotals = {.matches = 18, .goals = 18};
    sign(true);
    EXPECT_EQ(hero.LeagueTotals().goals, 18);
    sign(false);
    EXPECT_EQ(hero.LeagueTotals().goals, 0);
    hero.seasonTotals.goals += 3;
    EXPECT_EQ(hero.LeagueTotals().goals, 3);
    GameFlow::CloseSeason(career);
    EXPECT_EQ(state.history.back().goals, 21) << "they all are his";
    EXPECT_EQ(hero.LeagueTotals().goals, 0);
}

TEST_F(Talks, BackFromLoanHeIsToldWhereHisClubPlaysNow) {
    using enum SeasonService::ClubMove;
    std::map<std::string, std::string> before;
    for (const LeagueState& division : data->world.divisions)
        for (const std::string& club : division.clubIds)
            before[club] = division.leagueId;
    const auto moveOf = [&](const std::string& club) {
        return SeasonService::MoveBetween(before[club], GameFlow::LeagueIdOfClub(career, club));
    };
    GameFlow::CloseSeason(career);
    std::map<SeasonService::ClubMove, std::string> homes;
    for (const auto& [club, league] : before)
        if (club != state.clubId) homes.emplace(moveOf(club), club);
    ASSERT_EQ(homes.size(), 3u);
    for (const auto& [move, home] : homes) {
        *data = Sample(SampleDay::Second);
        career.random = Random(7);
        state.loanParent.clubId = home;
        state.loanParent.seasonsLeft = 3;
        GameFlow::CloseSeason(career);
        ASSERT_EQ(moveOf(home), move);
        std::string report;
        for (const SeasonReport::Block& block : state.seasonReport->blocks)
            for (const SeasonReport::Entry& entry : block.entries)
                report += entry.text + "\n";
        EXPECT_NE(report.find("Тренер здесь новый"), report.npos) << "whom he has never met";
        EXPECT_EQ(report.find("Твой клуб теперь дивизионом выше") != report.npos, move == Promoted);
        EXPECT_EQ(report.find("Твой клуб теперь дивизионом ниже") != report.npos,
                  move == Relegated);
    }
}

TEST_F(Talks, OnlyAClubWithAContractKeepsHimFromWhoeverHadHimOnLoan) {
    const auto before = CopyOf(*data);
    for (const int left : {1, 2}) {
        *data = *before;
        hero.attributes.fill(95);  // nobody at home is as good
        state.demand.tally = {.matches = 30, .ratingSum = 30 * 9.0f};
        state.loanParent.clubId = OtherClub();
        state.loanParent.seasonsLeft = left;
        GameFlow::CloseSeason(career);
        std::string report;
        for (const SeasonReport::Block& block : state.seasonReport->blocks)
            for (const SeasonReport::Entry& entry : block.entries)
                report += entry.text + "\n";
        EXPECT_EQ(report.find("не отпустил: ты нужен здесь") != report.npos, left > 1) << report;
    }
}

TEST_F(Talks, AnAgentWhoMumblesIsShownToLose) {
    state.agent.emplace().negotiationBonus = -2;
    const std::vector<PersonEffect> effects =
        GameFlow::EffectsOf(career, {}, *GameFlow::HiredPerson(career, PeopleRole::Agent));
    const PersonEffect& talks = effects[1];
    EXPECT_EQ(talks.name, "Уступки на переговорах");
    EXPECT_EQ(talks.before, "0");
    EXPECT_EQ(talks.after, "−2");
    EXPECT_EQ(talks.better, -1);
}

TEST_F(Talks, NobodyOnTheMarketsSharesHisSurname) {
    for (int season = 0; season < 10; ++season) {
        GameFlow::RollAgentRoster(career);
        GameFlow::RollMarketerRoster(career);
        GameFlow::RollTrainerRoster(career);
        std::set<std::string> surnames;
        const auto add = [&](const auto& offers) {
            for (const auto& person : offers)
                EXPECT_TRUE(surnames.insert(Text::Surname(person.name)).second) << person.name;
        };
        add(state.agentOffers);
        add(state.marketerOffers);
        add(state.trainerOffers);
    }
}

// The year that needs no new contract is the one after which he has to stop.
TEST_F(Talks, AClubThatEntersTheCupLaterIsAskedForACupRun) {
    for (CupState& cup : data->world.cups) {
        if (cup.countryId != state.countryId || !Contains(cup.clubIds, state.clubId)) continue;
        std::erase(cup.clubIds, state.clubId);
        cup.directQualified.push_back(state.clubId);
        cup.inQualifyingRound = true;
        cup.preliminaryRounds = 1;
    }
    std::set<float> rounds;
    for (int roll = 0; roll < 60; ++roll) {
        state.demand = {};
        GameFlow::RollDemandSet(career);
        for (const DemandTask& task : state.demand.tasks)
            if (task.kind == DemandTaskKind::CupRound) rounds.insert(task.bar);
    }
    ASSERT_EQ(rounds.size(), 1u);
    EXPECT_GT(*rounds.begin(), 2) << "it is through the first one already";
}

TEST_F(Talks, AClubInTheQuarterFinalAsksItsNewManForACupRun) {
    std::vector<std::string> left = career.World().DivisionOfClub(state.clubId)->clubIds;
    std::erase(left, state.clubId);
    left.resize(7);
    left.push_back(state.clubId);
    for (CupState& cup : data->world.cups) {
        if (cup.countryId != state.countryId || !Contains(cup.clubIds, state.clubId)) continue;
        cup.clubIds = left;
        cup.round = 3;
        cup.directQualified.clear();
        cup.lateEntrants.clear();
        cup.inQualifyingRound = false;
    }
    bool asked = false;
    for (int roll = 0; roll < 60; ++roll) {
        state.demand = {};
        GameFlow::RollDemandSet(career);
        for (const DemandTask& task : state.demand.tasks)
            asked |= task.kind == DemandTaskKind::CupRound;
    }
    EXPECT_TRUE(asked);
}

TEST_F(Talks, ClubsAskForNoMoreMatchesThanTheyPlay) {
    const auto matchesAhead = [&](const char* countryId) {
        const CountryDef& country = *career.content.world.FindCountry(countryId);
        state.clubId = country.divisions.front().clubs.front().id;
        state.demand = {};
        GameFlow::RollDemandSet(career);
        return state.demand.matchesAhead;
    };
    EXPECT_EQ(matchesAhead("bra"), GameFlow::SeasonWeeks(career));
    EXPECT_EQ(matchesAhead("nor"), 28);  // 26 in the league, and a cup

    // Who comes in January isn't asked for all that is left, and told that it is easy.
    // Their row may begin anew in winter.
    for (Fixture& match : career.World().DivisionOfClub(state.clubId)->fixtures)
        match.played = match.round < 15;
    for (int roll = 0; roll < 60; ++roll) {
        EXPECT_EQ(matchesAhead("nor"), 13);
        for (const DemandTask& task : state.demand.tasks)
            if (task.kind == DemandTaskKind::Matches && task.difficulty == DemandDifficulty::Easy)
                EXPECT_LT(task.bar, 11);
    }
}

TEST_F(Talks, OnlyWhoCanBeAmongTheDivisionsBestIsAskedForIt) {
    struct Case {
        const char* who;
        int place;  // in last season's vote
        bool stayed;
        DemandLevel level;
        bool asked;
    };
    const int top = career.content.balance.demandRankingTop;
    for (const Case& one :
         {Case{"was just among them", top, true, DemandLevel::Squad, true},
          Case{"just missed it, though he leads", top + 1, true, DemandLevel::Leader, false},
          Case{"was among them with another club", 1, false, DemandLevel::Starter, false},
          Case{"comes to lead", 90, false, DemandLevel::Leader, true},
          Case{"leads, and was hurt for a season", 0, true, DemandLevel::Leader, true},
          Case{"was hurt for a season", 0, true, DemandLevel::Starter, false}}) {
        SCOPED_TRACE(one.who);
        state.history.clear();
        SeasonRecord& last = state.history.emplace_back();
        last.clubId = one.stayed ? state.clubId : OtherClub();
        last.leagueId = state.leagueId;
        last.divisionPlace = one.place;
        bool asked = false;
        for (int roll = 0; roll < 80; ++roll) {
            state.demand = {.level = one.level};
            GameFlow::RollDemandSet(career);
            for (const DemandTask& task : state.demand.tasks)
                asked |= task.kind == DemandTaskKind::SeasonRanking;
        }
        EXPECT_EQ(asked, one.asked);
    }
}

TEST_F(Talks, OnlyWhoPlaysForHisCountryIsAskedForMatchesOfIt) {
    struct Case {
        const char* who;
        bool calledUp;
        int seasonsAgo;  // when he last played for it
        bool asked;
        int week = 2;
    };
    NationalState& national = data->national;
    national.everCalledUp = true;
    state.season = 9;
    for (const Case& one : {Case{"called up now", true, 0, true},
                            {"played the season before last", false, 2, true},
                            {"played long ago", false, 3, false},
                            {"signs in winter: two matches are left", true, 0, false, 24}}) {
        SCOPED_TRACE(one.who);
        national.calledUp = one.calledUp;
        state.week = one.week;
        GameFlow::EnsureNationalPlan(career);
        hero.seasonBook = {};
        state.history.clear();
        SeasonRecord& record = state.history.emplace_back();
        record.season = state.season - one.seasonsAgo;
        if (one.seasonsAgo > 0) record.book.Of(StatScope::National).matches = 5;
        bool asked = false;
        for (int roll = 0; roll < 80; ++roll) {
            state.demand = {};
            GameFlow::RollDemandSet(career);
            for (const DemandTask& task : state.demand.tasks)
                asked |= task.kind == DemandTaskKind::NationalCaps;
        }
        EXPECT_EQ(asked, one.asked);
    }
}

TEST_F(Talks, WhatHeHasLearntSinceHisLastMatchCountsForHisClubsTasks) {
    DemandState& demand = state.demand;
    demand.tasks = {{.kind = DemandTaskKind::OvrGrowth, .bar = 1}};
    demand.setSeason = state.season;
    demand.startOvr = demand.currentOvr = GameFlow::HeroOvr(career);
    demand.tally.matches = 30;
    hero.attributes.fill(62);
    GameFlow::CloseSeason(career);
    EXPECT_EQ(demand.lastTasks.at(0).status, DemandTaskStatus::Done);
}

TEST_F(Talks, TheBenchIsBlamedOnlyForWhatHeWasntGivenTheTimeFor) {
    const int club = 90 * (GameFlow::PlayerDivision(career)->round = 20);
    for (const auto& [minutes, hurtFor] :
         {std::pair(club / 5, 0), std::pair(club / 5, 8), std::pair(club, 0)}) {
        hero.injuryWeeksLeft = hurtFor;
        state.demand.tasks = {{.kind = DemandTaskKind::Matches, .bar = 30}};
        hero.seasonTotals = {.matches = 20, .minutes = minutes};
        const ReportLines told = GameFlow::ReviewDemands(career);
        ASSERT_FALSE(told.empty());
        EXPECT_EQ(told.back().text.ends_with("играть тебе не давали."),
                  minutes < club && hurtFor == 0);
    }
}

TEST_F(Talks, AContractThatHasRunOutIsRenewedForNoLessThanItPaid) {
    state.contractSeasonsLeft = 1;
    state.wagePerWeek = 90'000;
    state.rival = {};  // nobody else for his place: the club wants him
    GameFlow::CloseSeason(career);
    const auto renewal = std::find_if(state.offers.pending.begin(), state.offers.pending.end(),
                                      [](const ContractOffer& offer) { return offer.isRenewal; });
    ASSERT_NE(renewal, state.offers.pending.end());
    EXPECT_GE(renewal->wagePerWeek + TeamBonusService::WageCut(*renewal, ShippedContent().balance),
              90'000);
}

// But for a club that has no money: it said so, and paid as before.
TEST_F(Talks, AClubInCrisisRenewsForWhatItCanPay) {
    state.contractSeasonsLeft = 1;
    state.wagePerWeek = 90'000;
    state.rival = {};
    data->world.clubFinances = {{.clubId = state.clubId, .level = ClubFinanceLevel::Crisis}};
    GameFlow::CloseSeason(career);
    const ContractOffer* renewal =
        FirstOf(state.offers.pending, [](const auto& offer) { return offer.isRenewal; });
    ASSERT_TRUE(renewal && renewal->wageFrozen);
    EXPECT_LT(renewal->wagePerWeek, 45'000);
}

TEST_F(Talks, TheClubIsNotBlamedForWhatHeGaveAway) {
    state.offers.pendingRaise = true;
    const int index = GameFlow::OpenRenewalTalk(career);
    const ContractOffer& offer = *GameFlow::BeginTalk(career, index);
    state.wagePerWeek = offer.wagePerWeek;
    GameFlow::SetTalk(career, index, TalkItem::Wage, offer.wagePerWeek * 3 / 4);
    GameFlow::SendTalk(career, index);
    const ContractOffer agreed = GameFlow::Agreed(career, offer);
    ASSERT_LT(agreed.wagePerWeek, state.wagePerWeek);
    EXPECT_FALSE(GameFlow::LowerWage(career, agreed));
    state.wagePerWeek += TeamBonusService::WageCut(agreed, ShippedContent().balance) + 100;
    EXPECT_TRUE(GameFlow::LowerWage(career, agreed));
    EXPECT_FALSE(GameFlow::LowerWage(career, agreed, true)) << "he bargains already";
}

TEST_F(Talks, AClubInACrisisHoldsNobody) {
    using ClubTalkService::Request, ClubTalkService::Tone;
    state.squadRole = SquadRole::Starter;
    ASSERT_TRUE(
        ClubTalkService::LikelyRefuses(GameFlow::TalkChance(career, Request::Transfer, Tone::Ask)));
    career.data.world.clubFinances.push_back({state.clubId, ClubFinanceLevel::Crisis});
    EXPECT_FALSE(
        ClubTalkService::LikelyRefuses(GameFlow::TalkChance(career, Request::Transfer, Tone::Ask)));
    for (const auto& factor : GameFlow::TalkFactors(career, Request::Transfer))
        EXPECT_TRUE(factor.helps) << factor.text;
}

TEST_F(Talks, WithoutAContractHeChoosesAnOfferAndAsksForNothing) {
    state.contractSeasonsLeft = 0;
    EXPECT_FALSE(GameFlow::CanTalkToClub(career));
    EXPECT_TRUE(GameFlow::TalkToClub(career, ClubTalkService::Request::Contract,
                                     ClubTalkService::Tone::Push)
                    .empty());
}

TEST_F(Talks, WhoseContractRunsOutChoosesAClubUntilHeIsTooOldToPlay) {
    hero.ageYears = ShippedContent().balance.forcedRetirementAge - 2;
    state.contractSeasonsLeft = 1;
    GameFlow::CloseSeason(career);
    EXPECT_FALSE(hero.retired);
    ASSERT_TRUE(GameFlow::MustChoose(career));
    GameFlow::AcceptOffer(career, 0);
    EXPECT_GT(state.contractSeasonsLeft, 0);

    state.contractSeasonsLeft = 1;
    GameFlow::CloseSeason(career);
    EXPECT_TRUE(hero.retired);
    EXPECT_TRUE(state.offers.pending.empty());
}

TEST_F(Talks, AChallengeOfOneClubIsNotLostWithoutHim) {
    state.challengeId = "one_club";
    state.challengeStartClubId = state.clubId;
    hero.ageYears = 24;
    state.contractSeasonsLeft = 1;
    GameFlow::CloseSeason(career);
    const auto& offers = GameFlow::PendingOffers(career);
    const auto own = std::find_if(offers.begin(), offers.end(),
                                  [&](const auto& offer) { return offer.clubId == state.clubId; });
    ASSERT_NE(own, offers.end());
    ASSERT_GT(offers.size(), 1u);
    ContractOffer& other = state.offers.pending[own == offers.begin()];
    other.wagePerWeek = own->wagePerWeek * 2;
    const int place = static_cast<int>(own - offers.begin());
    ASSERT_TRUE(GameFlow::LeverageAvailable(career, place));
    EXPECT_EQ(GameFlow::LeverageOdds(career, place).withdraw, 0);
    state.challengeId.clear();
    EXPECT_GT(GameFlow::LeverageOdds(career, place).withdraw, 0);
}

// ---- Deals that cross each other ----

TEST_F(Talks, ANewContractEndsAPromisedMove) {
    state.contractSeasonsLeft = 1;
    Offer(OtherClub());
    state.offers.pending[0].isPreContract = true;
    GameFlow::AcceptOffer(career, 0);
    EXPECT_TRUE(state.hasPreContract);
    state.offers.pendingRaise = true;
    GameFlow::AcceptOffer(career, GameFlow::OpenRenewalTalk(career));
    EXPECT_FALSE(state.hasPreContract);
    EXPECT_TRUE(state.preContract.clubId.empty());
}

TEST_F(Talks, WhoComesInWinterIsToldWhenASeasonsEndBeginsToPay) {
    const auto before = CopyOf(*data);
    for (const bool winter : {false, true}) {
        *data = *before;
        state.week = state.matchWeek = winter ? 28 : 3;
        Offer(OtherClub());
        ContractOffer& offer = state.offers.pending[0];
        offer.clauses = {{BonusKind::Place, 9'000, 12}};
        EXPECT_EQ(GameFlow::SummaryOf(career, offer).seasonNote.empty(), !winter);
        hero.ageYears = career.content.balance.forcedRetirementAge - 1;
        EXPECT_EQ(GameFlow::SummaryOf(career, offer).seasonNote.ends_with("карьера закончится."),
                  winter)
            << "there won't be another";
        GameFlow::AcceptOffer(career, 0);
        EXPECT_EQ(state.seasonBonusSkip, winter);
        state.offers.pendingRaise = true;
        GameFlow::AcceptOffer(career, GameFlow::OpenRenewalTalk(career));
        EXPECT_EQ(state.seasonBonusSkip, winter) << "a new contract in spring changes nothing";
    }
}

// The season that he has played elsewhere is still open on the day on which he comes.
TEST_F(Talks, WhoHasPromisedToComeBringsNoMatchesAlong) {
    state.contractSeasonsLeft = 1;
    hero.seasonBook.Of(StatScope::League) = {.matches = 34, .goals = 12};
    Offer(OtherClub());
    state.offers.pending[0].isPreContract = true;
    const std::string club = state.offers.pending[0].clubId;
    GameFlow::AcceptOffer(career, 0);
    GameFlow::CloseSeason(career);
    ASSERT_EQ(state.clubId, club);
    hero.seasonBook.Of(StatScope::League) = {.matches = 40, .goals = 9};
    hero.social.queued = {};
    HeroPostService::OnLeftClub(*data, club);
    ASSERT_EQ(hero.social.queued.size(), 1u);
    EXPECT_EQ(hero.social.queued[0].a, 40);
    EXPECT_EQ(hero.social.queued[0].b, 9);
}

// A man without a contract can neither stay for it nor be put up for sale.
TEST_F(Talks, ABrokenPromiseAsksForNoAnswerOnTheDayTheContractEnds) {
    const auto before = CopyOf(*data);
    for (const int seasonsLeft : {2, 1}) {
        *data = *before;
        state.contractSeasonsLeft = seasonsLeft;
        state.role = RolePromise::Key;
        state.promise = {.available = 30, .benchWeeks = 30};
        GameFlow::CloseSeason(career);
        EXPECT_EQ(GameFlow::PromiseBreachPending(career), seasonsLeft > 1);
        EXPECT_EQ(state.promise.compensated, seasonsLeft == 1);
    }
}

TEST_F(Talks, WhoMovesAsTheSeasonClosesGetsHisTasksInTheCamp) {
    state.contractSeasonsLeft = 1;
    state.hasPreContract = true;
    state.preContract = TransferService::BuildClubOffer(GameFlow::MarketOf(career), OtherClub());
    GameFlow::CloseSeason(career);
    EXPECT_TRUE(state.demand.tasks.empty());
    state.offseasonWeeksLeft = 4;
    EXPECT_FALSE(GameFlow::RollDemandSet(career).empty());
}

TEST_F(Talks, ARaiseThatWasAgreedStaysWithTheOldClub) {
    state.offers.pendingRaise = true;
    state.offers.ownerRaiseSeason = state.season;
    Offer(OtherClub());
    GameFlow::AcceptOffer(career, 0);
    EXPECT_FALSE(state.offers.pendingRaise);
    EXPECT_EQ(state.offers.ownerRaiseSeason, 0);
    EXPECT_EQ(GameFlow::OpenRenewalTalk(career), -1);
}

TEST_F(Talks, WhoLeavesReadsThatHisClubHasPaidWhatItHeldBack) {
    for (const int64_t owed : {0, 9'000}) {
        state.deferredWage = owed;
        const auto told = GameFlow::SignContract(
            career, TransferService::BuildClubOffer(GameFlow::MarketOf(career), OtherClub()));
        EXPECT_EQ(std::count_if(told.begin(), told.end(),
                                [](const auto& line) {
                                    return line.starts_with("Клуб вернул задержанную зарплату");
                                }),
                  owed > 0);
    }
}

TEST_F(Talks, ALoanLeavesTheBonusesOfHisContractBehind) {
    state.clauses = {{BonusKind::TeamWin, 500}};
    state.contractStarts = 7;
    ContractOffer loan = TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub());
    GameFlow::SignContract(career, loan);
    EXPECT_TRUE(state.clauses.empty());
    EXPECT_EQ(state.contractStarts, 7);
    GameFlow::ReturnFromLoan(career);
    EXPECT_EQ(state.clauses.size(), 1u);
}

TEST_F(Talks, ALoanPaysHimAsMuchByTheMatchAsHisOwnClub) {
    state.matchBonus = 4'000;
    for (size_t club = 0; club < 6; ++club)
        EXPECT_GE(
            TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub(club)).matchBonus,
            4'000);
}

TEST_F(Talks, WhoseContractEndsWithALoanIsNotToldThatHeComesBack) {
    for (const int seasonsLeft : {2, 1}) {
        state.contractSeasonsLeft = seasonsLeft;
        const auto told = GameFlow::SignContract(
            career, TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub()));
        EXPECT_EQ(told.front().find("вернёшься") != told.front().npos, seasonsLeft > 1);
        GameFlow::ReturnFromLoan(career);
    }
}

TEST_F(Talks, TasksThatHeHasRaisedHimselfPayAfterALoanToo) {
    for (const int64_t premium : {0, 6'000}) {
        state.demand.level = DemandLevel::Leader;
        state.demand.premiumPerTask = premium;
        GameFlow::SignContract(
            career, TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub()));
        EXPECT_EQ(state.demand.premiumPerTask, 0);
        GameFlow::ReturnFromLoan(career);
        EXPECT_EQ(state.demand.premiumPerTask, premium);
        EXPECT_EQ(state.demand.level, premium > 0 ? DemandLevel::Leader : DemandLevel::None)
            << "else his club judges him anew";
    }
}

TEST_F(Talks, ClubsThatHeLeavesInMidSeasonAreRememberedOnceHeHasPlayed) {
    const std::string home = state.clubId, next = OtherClub(0), lent = OtherClub(1);
    for (const int matches : {0, 1}) {
        state.clubId = home;
        hero.seasonBook.Of(StatScope::League).matches = matches;
        const HeroMarket market = GameFlow::MarketOf(career);
        GameFlow::SignContract(career, TransferService::BuildClubOffer(market, next));
        GameFlow::SignContract(career, TransferService::BuildLoanOffer(market, lent));
        EXPECT_EQ(state.clubsBefore.size(), matches > 0 ? 2u : 0u);
        GameFlow::ReturnFromLoan(career);
    }
    EXPECT_EQ(state.clubsBefore, (std::vector{home, next}));
}

TEST_F(Talks, BrandsPayAfterALoanWhatTheyPaidBefore) {
    for (const SponsorDef& brand : ShippedContent().sponsors)
        if (brand.tier == 1) hero.sponsors.push_back({.sponsorId = brand.id});
    const float own = career.World().Strength(state.clubId);
    std::string weaker;
    for (const LeagueState& division : data->world.divisions)
        for (const std::string& club : division.clubIds)
            if (const float gap = own - career.World().Strength(club); gap > 8 && gap < 12)
                weaker = club;
    const auto before = static_cast<double>(GameFlow::BrandWeekly(career));
    for (int loan = 0; loan < 3; ++loan) {
        GameFlow::SignContract(career,
                               TransferService::BuildLoanOffer(GameFlow::MarketOf(career), weaker));
        EXPECT_LT(static_cast<double>(GameFlow::BrandWeekly(career)), before * 0.9);
        EXPECT_GT(GameFlow::ReturnFromLoan(career).size(), 1u) << "he is told";
        EXPECT_NEAR(static_cast<double>(GameFlow::BrandWeekly(career)), before, before * 0.03);
    }
}

TEST_F(Talks, NoBrandFilmsHimBetweenTwoMatchesOfATournament) {
    const SponsorDef& brand = *FirstOf(ShippedContent().sponsors, [](const SponsorDef& one) {
        return one.shootChancePerWeek > 0;
    });
    for (const bool away : {false, true}) {
        data->national.tournamentId = away ? "nt_world" : "";
        hero.energy = 1;
        for (int week = 0; week < 100; ++week) {
            hero.sponsors = {{.sponsorId = brand.id, .endDay = 100'000}};
            GameFlow::SponsorWeek(career, 10'000);
        }
        EXPECT_EQ(hero.energy < 1, !away);
    }
}

TEST_F(Talks, BrandsPayForACupThatHeWillPlayIn) {
    hero.sponsors.push_back({.sponsorId = ShippedContent().sponsors.front().id});
    const std::string own = state.clubId;
    const auto before = CopyOf(*data);
    const auto paid = [&] {
        for (const SeasonReport::Block& block : state.seasonReport->blocks)
            for (const SeasonReport::Entry& entry : block.entries)
                if (entry.text.find("доплачивает за") != entry.text.npos) return true;
        return false;
    };
    GameFlow::CloseSeason(career);
    const std::string there = data->world.euroSlots.front().clubId;
    for (const bool lent : {false, true}) {
        *data = *before;
        state.clubId = there;
        if (lent) state.loanParent.clubId = own;
        GameFlow::CloseSeason(career);
        EXPECT_EQ(paid(), !lent);
    }
}

TEST_F(Talks, ABrandThatIsGoneAsksForNoRenewal) {
    const SponsorDef& brand = ShippedContent().sponsors.front();
    hero.sponsors.push_back({.sponsorId = brand.id});
    state.pendingSponsorId = brand.id;
    state.pendingSponsorIsRenewal = true;
    state.calendarDecisionDay = 1;  // its day has come
    EXPECT_EQ(GameFlow::NextDue(career), Due::Sponsor);
    EXPECT_TRUE(GameFlow::BreakSponsor(career, brand.id));
    EXPECT_EQ(GameFlow::NextDue(career), Due::Hub);
    EXPECT_FALSE(GameFlow::HasPendingInterrupt(career)) << "the career would stand still for ever";
}

TEST_F(Talks, ANewChapterWaitsForNoBrand) {
    state.pendingSponsorId = ShippedContent().sponsors.front().id;
    ASSERT_EQ(GameFlow::NextDue(career), Due::Hub) << "the brand has a later day";
    Offer(OtherClub());
    GameFlow::AcceptOffer(career, 0);
    EXPECT_EQ(GameFlow::NextDue(career), Due::TransferNotice);
}

TEST_F(Talks, ANewClubWelcomesHimBeforeHisFirstMatchUnlessHeIsOnHoliday) {
    for (const int weeksLeft : {GameCalendar::PreseasonWeeks + 1, 0}) {
        state.offseasonWeeksLeft = weeksLeft;
        Offer(OtherClub());
        GameFlow::AcceptOffer(career, 0);
        EXPECT_EQ(state.pendingEventId.starts_with("club_intro"), weeksLeft == 0);
    }
}

TEST_F(Talks, ANewClubWelcomesHimByWhereHeComesFrom) {
    const WorldContext world = career.World();
    const auto clubsOf = [&](const char* countryId) {  // the strongest first
        std::vector<std::string> clubs;
        for (const ClubEntry& club : world.def->FindCountry(countryId)->divisions.front().clubs)
            clubs.push_back(club.id);
        return world.StrongestFirst(std::move(clubs));
    };
    const std::vector<std::string> english = clubsOf("eng");
    state.countryId = "bra";
    state.clubId = english.back();
    state.history = {{.season = 1, .clubId = state.clubId, .countryId = "eng"}};
    const auto welcome = [&](const std::string& clubId, int64_t fee) {
        return ClubIntroService::KindOf(hero, state, world, clubId, fee);
    };
    EXPECT_EQ(welcome(english.front(), 0), ClubIntroKind::Big) << "a leap is news at any price";
    EXPECT_EQ(welcome(english.end()[-2], 0), ClubIntroKind::Free);
    EXPECT_EQ(welcome(english.end()[-2], 100'000), ClubIntroKind::Normal);
    for (const char* country : {"ger", "usa"})
        EXPECT_EQ(welcome(clubsOf(country).front(), 0), ClubIntroKind::Abroad) << country;
    EXPECT_NE(welcome(clubsOf("bra").front(), 0), ClubIntroKind::Abroad) << "he comes home";
}

TEST_F(Talks, HeIsToldWhatLeavingTheClubOfHisTownCosts) {
    hero.originId = "hometown";
    hero.homeClubId = state.clubId;
    hero.morale = 0.8f;
    EXPECT_EQ(GameFlow::DistanceOfMove(career, state.clubId), "");
    for (const ClubEntry& club : career.World().CountryOfClub(state.clubId)->divisions[0].clubs)
        if (club.id != state.clubId)
            EXPECT_EQ(GameFlow::DistanceOfMove(career, club.id), "Переезд: Настрой −25%.");
}

TEST_F(Talks, WhoComesHomeFromAbroadGoesFarFromNobody) {
    const auto clubOf = [&](const char* countryId) {
        return career.World().def->FindCountry(countryId)->divisions.front().clubs.front().id;
    };
    state.countryId = "bra";
    hero.relations.parents = 0.5f;
    EXPECT_NE(GameFlow::DistanceOfMove(career, clubOf("esp")), "");
    EXPECT_EQ(GameFlow::DistanceOfMove(career, clubOf("bra")), "");
    Offer(clubOf("bra"));
    GameFlow::AcceptOffer(career, 0);
    EXPECT_GT(hero.relations.parents, 0.48f);
}

TEST_F(Talks, WhatAnotherClubThoughtOfHimIsNoRiseOrFallHere) {
    const auto change = [&] {
        return std::abs(TrustService::RecentShift(state, state.coachTrust, state.coachTrustLastWeek)
                            .value_or(0));
    };
    TrustService::Shift(state, {.coach = 25});
    GameFlow::SignContract(
        career, TransferService::BuildLoanOffer(GameFlow::MarketOf(career), OtherClub()));
    EXPECT_EQ(change(), 0);
    TrustService::Shift(state, {.coach = 40});
    GameFlow::ReturnFromLoan(career);
    EXPECT_EQ(change(), 0);
}

TEST_F(Talks, EachNewRivalIsASituation) {
    std::set<std::string> met;
    for (int count = 0; count < 3; ++count) {
        state.pendingEventId.clear();
        EXPECT_TRUE(GameFlow::RaiseDirectedEvent(career, "rival_new"));
        met.insert(state.pendingEventId);
    }
    EXPECT_EQ(met.size(), 3u) << "another one each time";
}

TEST_F(Talks, HisSignatureRemembersTheClubThatHeSignedFor) {
    SignatureDrawing drawing;
    drawing.strokes.emplace_back().points = {{0.1f, 0.1f}, {0.5f, 0.5f}};
    Offer(OtherClub());
    state.offers.pending[0].isPreContract = true;
    const ContractOffer offer = state.offers.pending[0];
    GameFlow::AcceptOffer(career, 0);
    GameFlow::RecordSignature(career, drawing);
    ASSERT_EQ(hero.signatures.size(), 1u);
    EXPECT_EQ(hero.signatures.back().clubId, offer.clubId);
    EXPECT_EQ(hero.signatures.back().wagePerWeek, offer.wagePerWeek);
}
