// Which clubs want the hero, and what they offer him.
#include <algorithm>
#include <set>

#include "Deals/AgentBriefService.h"
#include "Deals/InterestService.h"
#include "Deals/OfferWage.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/Suitors.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Flow/ShippedContent.h"
#include "Flow/SmallWorld.h"
#include "Hero/HeroFixture.h"
#include "Hero/SquadService.h"
#include "Records/World.h"
#include "Season/CalendarService.h"
#include "Season/SeasonService.h"

using Offers = std::vector<ContractOffer>;

struct OffersTest : HeroTest {
    OffersTest() {
        player.ageYears = 24;
        MoveTo("eng_b1", 66);
    }

    void MoveTo(const std::string& clubId, int ovr) {
        career.clubId = clubId;
        career.countryId = clubId.substr(0, 3);
        player.attributes.fill(ovr);
        career.rival.ovr = ovr - 5;
    }
    void PlayWell() { player.seasonTotals.matches = 30, player.seasonTotals.ratingSum = 30 * 8; }
    void Follow(const std::string& clubId, int agreedSeason = 0) {
        ClubInterest interest;
        interest.clubId = clubId;
        interest.level = 100;
        interest.agreedSeason = agreedSeason;
        career.interest.push_back(interest);
    }
    float Strength(const ContractOffer& offer) { return hero.world.Strength(offer.clubId); }
    static std::set<std::string> Clubs(const Offers& offers) {
        std::set<std::string> clubs;
        for (const ContractOffer& offer : offers)
            clubs.insert(offer.clubId);
        return clubs;
    }

    WorldDef definition = SmallWorld();
    WorldState world = SeasonService::CreateWorld(definition);
    HeroMarket hero{{&definition, &world}, player, career, &striker, nullptr, config};
};

// ---- The turn of a season ----

TEST_F(OffersTest, WhoseContractIsOverAlwaysHasSomewhereToGo) {
    for (const char* club : {"eng_a1", "eng_c24", "por_a16", "swe_b11"})
        for (int age : {17, 21, 29, 33, 37})
            for (int ovr : {40, 55, 70, 90}) {
                SCOPED_TRACE(std::string(club) + " " + std::to_string(age) + " " +
                             std::to_string(ovr));
                MoveTo(club, ovr);
                player.ageYears = age;
                const Offers offers = TransferService::GenerateOffers(hero);
                ASSERT_FALSE(offers.empty());
                EXPECT_EQ(Clubs(offers).size(), offers.size()) << "a club bids twice";
                for (const ContractOffer& offer : offers) {
                    EXPECT_EQ(offer.isRenewal, offer.clubId == club);
                    EXPECT_GE(offer.wagePerWeek, 540) << "60 % of the least that is paid";
                    EXPECT_GE(offer.seasons, 1);
                    EXPECT_GE(offer.goalBonus, 1);
                    EXPECT_FALSE(offer.note.empty());
                }
            }
}

TEST_F(OffersTest, AStarWithoutTheLegsIsOfferedOnePlaceWhereHeWouldPlay) {
    player.reputation = 700;
    const Offers offers = TransferService::GenerateOffers(hero);
    EXPECT_TRUE(std::any_of(offers.begin(), offers.end(), [&](const ContractOffer& offer) {
        return !offer.isRenewal && TransferService::FitsPlayer(Strength(offer), 66, config);
    }));
    EXPECT_TRUE(std::any_of(offers.begin(), offers.end(), [](const ContractOffer& offer) {
        return !offer.clubId.starts_with("eng");
    })) << "and one abroad";
}

TEST_F(OffersTest, AClubThatGaveItsWordBidsInTime) {
    player.reputation = 300;
    EXPECT_FALSE(Clubs(TransferService::GenerateOffers(hero)).contains("eng_c2"));
    Follow("eng_c2", career.season);
    career.wagePerWeek = 0;
    EXPECT_TRUE(Clubs(TransferService::GenerateOffers(hero)).contains("eng_c2"));
}

TEST_F(OffersTest, APoorSeasonOrHisAgeEndsItAtTheClub) {
    EXPECT_FALSE(TransferService::KeyPlayer(hero)) << "he has hardly played";
    PlayWell();
    EXPECT_TRUE(TransferService::KeyPlayer(hero));
    EXPECT_TRUE(TransferService::ClubWillRenew(hero));
    career.demand.lastVerdict = DemandVerdict::Poor;
    EXPECT_FALSE(TransferService::ClubWillRenew(hero));
    career.demand.lastVerdict = DemandVerdict::Fine;
    player.seasonTotals = {};
    player.ageYears = 30;
    EXPECT_FALSE(TransferService::ClubWillRenew(hero));
    career.challengeId = "one_club";
    career.challengeStartClubId = career.clubId;
    EXPECT_TRUE(TransferService::ClubWillRenew(hero)) << "his challenge would be lost without him";
}

TEST_F(OffersTest, ClubsWantAnOldManLess) {
    const float young = TransferService::Appeal(player, &striker, config);
    player.ageYears = 35;
    EXPECT_LT(TransferService::Appeal(player, &striker, config), young);
}

TEST_F(OffersTest, AGreatSeasonBringsClubsThatWereOutOfReach) {
    EXPECT_EQ(TransferService::BreakoutReach(hero), 0);
    PlayWell();
    player.seasonTotals.goals = 30;
    EXPECT_GT(TransferService::BreakoutReach(hero), 0);
}

TEST_F(OffersTest, BordersOpenWithHisAgeAndName) {
    struct Row {
        const char *from, *to;
        int age, reputation;
        bool open;
    };
    for (const Row& row : {Row{"esp_a1", "ita_a1", 17, 900, true},
                           {"esp_a1", "eng_a1", 17, 900, false},
                           {"eng_b1", "esp_a1", 17, 900, false},
                           {"eng_b1", "esp_a1", 18, 900, true},
                           {"eng_b1", "esp_a1", 25, 224, false},  // 45 for a point of prestige
                           {"eng_b1", "esp_a1", 25, 225, true},
                           {"eng_b1", "eng_a1", 17, 0, true}}) {
        SCOPED_TRACE(std::string(row.from) + " to " + row.to);
        MoveTo(row.from, 66);
        player.ageYears = row.age;
        player.reputation = row.reputation;
        EXPECT_EQ(TransferService::ClubOpenToPlayer(hero, row.to), row.open) << row.reputation;
    }
    MoveTo("esp_a1", 66);
    career.countryId = "eng";
    player.ageYears = 17;
    EXPECT_TRUE(TransferService::ClubOpenToPlayer(hero, "eng_a1")) << "he may always go home";
}

TEST_F(OffersTest, HisAgentLooksForWhatMattersToHim) {
    career.agent.emplace();
    const auto strong = [&](AgentBriefPriority priority) {
        career.agentBrief.priority = priority;
        int found = 0;
        for (int seed = 0; seed < 20; ++seed) {
            Random draw(seed);
            found += AgentBriefService::Pick(hero, {"eng_c1", "eng_a1"}, draw) == "eng_a1";
        }
        return found;
    };
    EXPECT_GT(strong(AgentBriefPriority::Stronger), strong(AgentBriefPriority::None));
}

TEST_F(OffersTest, NobodyCallsHimAbroadForLess) {
    MoveTo("eng_b1", 72);
    player.reputation = 300;
    Follow("ned_b1");
    career.transferListed = true;
    config.transferListedOfferChance = 1;
    for (const bool rich : {false, true}) {
        career.wagePerWeek = rich ? 1'000'000 : 1;
        for (const Offers& offers : {TransferService::GenerateOffers(hero),
                                     TransferService::GenerateWindowOffers(hero, random)})
            EXPECT_EQ(
                std::all_of(offers.begin(), offers.end(),
                            [](const auto& offer) { return offer.clubId.starts_with("eng"); }),
                rich);
    }
}

// ---- Who follows him ----

TEST_F(OffersTest, WhatAClubThinksOfHimIsToldOnce) {
    config.interestMaxClubs = 0;  // nobody else comes
    Follow("eng_b3");
    const auto told = [&] { return InterestService::Tick(hero, random).size(); };
    EXPECT_EQ(told(), 1u) << "it is serious";
    EXPECT_EQ(told(), 0u);
    career.interest[0].level = 0;
    EXPECT_EQ(told(), 1u) << "it has lost interest";
    EXPECT_EQ(told(), 0u);
    EXPECT_TRUE(career.interest.empty());

    config.interestBenchPenalty = ShippedContent().balance.interestBenchPenalty;
    Follow("eng_b3");
    career.interest[0].level = static_cast<float>(config.interestStartLevel);
    career.thisWeek.seen.benched = true;
    ReportLines farewell;
    while (!career.interest.empty())
        farewell = InterestService::Tick(hero, random);
    ASSERT_EQ(farewell.size(), 1u);
    EXPECT_NE(farewell[0].text.find("ты не играешь"), std::string::npos) << farewell[0].text;
}

TEST_F(OffersTest, AClubKeepsItsWordOnceAndSaysNoOnceASeason) {
    Follow("eng_b3", career.season);
    Follow("eng_a1");  // far too strong for him
    ASSERT_FALSE(InterestService::Respond(hero, "eng_a1", true).empty());
    size_t offers = 0, refusals = 0;
    for (int week = 0; week < 6; ++week) {
        const auto answer = InterestService::ResolveAgentWork(hero, random, true);
        offers += answer.offered.size();
        refusals += answer.news.size();
    }
    EXPECT_EQ(offers, 1u);
    EXPECT_EQ(refusals, 1u);
    EXPECT_EQ(InterestService::RespondedCount(career), 0) << "he may turn to another one";
    EXPECT_FALSE(InterestService::RespondBlocker(career, "eng_a1", config).empty());
    ++career.season;
    EXPECT_TRUE(InterestService::RespondBlocker(career, "eng_a1", config).empty());
}

TEST_F(OffersTest, WhomHeTurnsDownStaysAwayUntilTheNextWindowOrUntilHeMayLeave) {
    const auto turnDown = [&](const char* club, int window) {
        career.lastWindowSeason = career.season;
        career.lastWindowKind = window;
        Follow(club);
        ContractOffer offer;
        offer.clubId = club;
        InterestService::TurnDownOffer(career, offer);
        EXPECT_FALSE(InterestService::Find(career, club));
        EXPECT_TRUE(InterestService::HasTurnedDown(career, club));
    };
    turnDown("eng_b3", CalendarService::SummerWindow);
    turnDown("eng_b4", CalendarService::WinterWindow);
    EXPECT_FALSE(InterestService::HasTurnedDown(career, "eng_b3"));
    InterestService::AllowLoan(career);
    EXPECT_TRUE(TransferService::LoanWindowFor(hero));
    EXPECT_FALSE(InterestService::HasTurnedDown(career, "eng_b4"));
}

// ---- A window ----

TEST_F(OffersTest, AYoungReserveIsLentWhereHeCanPlay) {
    MoveTo("eng_a1", 60);
    player.ageYears = 20;
    player.reputation = 900;
    career.rival.ovr = 80;
    const Offers loans = TransferService::GenerateWindowOffers(hero, random);
    ASSERT_EQ(loans.size(), 2u);
    for (const ContractOffer& loan : loans) {
        EXPECT_TRUE(loan.isLoan);
        EXPECT_TRUE(loan.clubId.starts_with("eng")) << "his own country first";
        EXPECT_LE(Strength(loan) - config.rivalStrengthOffset, 60) << "nobody there is better";
        EXPECT_EQ(loan.wagePerWeek, career.wagePerWeek);
        EXPECT_EQ(loan.seasons + loan.signingBonus + loan.releaseFee, 0);
        EXPECT_EQ(loan.role, RolePromise::None);
    }
    player.ageYears = 24;
    EXPECT_FALSE(TransferService::LoanWindowFor(hero));
    EXPECT_TRUE(TransferService::ClubListsUnwanted(hero));
    EXPECT_TRUE(TransferService::OffersToListed(hero).empty());
    career.transferListed = true;
    EXPECT_FALSE(TransferService::OffersToListed(hero).empty());
    career.transferListed = false;
    career.loanApproved = true;
    EXPECT_TRUE(TransferService::LoanWindowFor(hero));
    EXPECT_FALSE(TransferService::ClubListsUnwanted(hero));
    career.loanParent.clubId = "eng_a2";
    EXPECT_TRUE(TransferService::GenerateWindowOffers(hero, random).empty()) << "on loan already";
}

TEST_F(OffersTest, ClubsThatFollowHimBidOnceASeason) {
    Follow("eng_a20");
    Follow("eng_a1");  // far too strong for him
    career.transferListed = true;
    config.transferListedOfferChance = 1;
    const Offers offers = TransferService::GenerateWindowOffers(hero, random);
    ASSERT_EQ(Clubs(offers), std::set<std::string>{"eng_a20"});
    career.lastTransferSeason = career.season;
    EXPECT_TRUE(TransferService::GenerateWindowOffers(hero, random).empty());
}

TEST_F(OffersTest, TheBestOfALeagueSellEachOtherNothing) {
    using TransferService::IsDirectRival;
    EXPECT_TRUE(IsDirectRival(hero.world, "eng_a1", "eng_a3"));
    EXPECT_FALSE(IsDirectRival(hero.world, "eng_a1", "eng_a4"));
    EXPECT_FALSE(IsDirectRival(hero.world, "eng_a4", "eng_a1"));
    EXPECT_FALSE(IsDirectRival(hero.world, "eng_a1", "eng_b1"));
    EXPECT_FALSE(IsDirectRival(hero.world, "eng_a1", "eng_a1"));
    MoveTo("eng_a1", 86);
    career.transferListed = true;
    const Offers offers = TransferService::OffersToListed(hero);
    ASSERT_FALSE(offers.empty());
    for (const ContractOffer& offer : offers)
        EXPECT_FALSE(IsDirectRival(hero.world, "eng_a1", offer.clubId)) << offer.clubId;
}

// ---- One offer ----

TEST_F(OffersTest, OnlyWhoIsTooGoodForAClubIsOfferedAWayOut) {
    for (const int ovr : {66, 80}) {
        player.attributes.fill(ovr);
        ContractOffer offer = TransferService::BuildClubOffer(hero, "eng_b2");
        ReleaseFeeService::EnsureOpening(offer, 1'000'000, config);  // he signs
        EXPECT_EQ(offer.releaseFee > 0, ovr == 80);
    }
}

TEST_F(OffersTest, ACrisisFreezesHisWage) {
    const ContractOffer usual = TransferService::RenewalOffer(hero);
    EXPECT_FALSE(usual.wageFrozen);
    ClubFinance crisis;
    crisis.clubId = career.clubId;
    crisis.level = ClubFinanceLevel::Crisis;
    world.clubFinances.push_back(crisis);
    career.wagePerWeek = 2000;
    ASSERT_LT(career.wagePerWeek, usual.wagePerWeek);
    const ContractOffer frozen = TransferService::RenewalOffer(hero);
    EXPECT_TRUE(frozen.wageFrozen);
    EXPECT_LT(frozen.wagePerWeek, usual.wagePerWeek);
    EXPECT_NE(TransferService::NoteText(frozen, hero.world, career, player.ageYears,
                                        SquadService::Outlook::Starter),
              frozen.note);
}

TEST_F(OffersTest, WhatAClubPaysFollowsItsLeagueItsCountryAndHisPlace) {
    const auto wage = [&](const char* clubId) {
        return TransferService::WageEstimate(hero, clubId);
    };
    EXPECT_GT(wage("eng_b1"), wage("eng_c1"));
    EXPECT_GT(wage("eng_b10"), wage("ned_b8"));
    career.countryId = "ned";
    const int64_t toARicherCountry = wage("eng_b10"), atHome = wage("ned_b8");
    career.countryId = "eng";
    EXPECT_GT(toARicherCountry, wage("eng_b10"));
    EXPECT_LT(wage("ned_b8"), atHome) << "a poorer one pays him less";
    EXPECT_LT(TransferService::RoleWageShare(SquadService::Outlook::Bench, config),
              TransferService::RoleWageShare(SquadService::Outlook::Contested, config));
}

TEST_F(OffersTest, ARenewalTakesOnlyNewBonusesOutOfHisWage) {
    constexpr int64_t kWage = 100'000;  // more than the club would pay him today
    const auto renewedFor = [&](bool offersWins, std::vector<BonusClause> has) {
        career.wagePerWeek = kWage;
        career.clauses = std::move(has);
        ContractOffer offer = TransferService::RenewalOffer(hero);
        offer.clauses.clear();
        if (offersWins) offer.clauses = {{BonusKind::TeamWin, 10'000, 0, 0.5f}};
        TransferService::KeepPresentPay(offer, career, config);
        EXPECT_EQ(offer.baseWage, offer.wagePerWeek);
        return offer.wagePerWeek;
    };
    const BonusClause wins{BonusKind::TeamWin, 10'000, 0, 0.5f};
    const BonusClause raise{BonusKind::StartsRaise, 10'000, 5, 0.6f};
    const int64_t withNewBonus = renewedFor(true, {});
    EXPECT_LT(withNewBonus, kWage);
    EXPECT_EQ(renewedFor(true, {wins}), kWage) << "his wage has paid for it already";
    EXPECT_EQ(renewedFor(false, {wins}), kWage);
    EXPECT_GT(renewedFor(true, {raise}), withNewBonus) << "one makes room for the other";
    career.startsRaisePaid = true;
    EXPECT_EQ(renewedFor(true, {raise}), withNewBonus) << "that raise is in his wage";
}

// From one year to the next clubs change how they pay.
TEST_F(OffersTest, PayByTheMatchIsNeitherLostInARenewalNorGivenTwice) {
    career.wagePerWeek = 100'000;  // more than the club would pay him today
    career.matchBonus = 10'000;
    int64_t wage = 0;
    for (const int64_t offered : {0, 10'000, 0}) {
        ContractOffer offer = TransferService::RenewalOffer(hero);
        offer.clauses.clear();
        offer.matchBonus = offered;
        TransferService::KeepPresentPay(offer, career, config);
        EXPECT_EQ(offer.matchBonus, 0);
        if (wage == 0) wage = offer.wagePerWeek;
        EXPECT_GT(wage, 100'000);
        EXPECT_EQ(offer.wagePerWeek, wage);
        career.wagePerWeek = offer.wagePerWeek;
        career.matchBonus = offer.matchBonus;
    }
}

// ---- Fees ----

TEST_F(OffersTest, AClubThatCantPayWithdraws) {
    const auto offer = [](const char* clubId) {
        ContractOffer made;
        made.clubId = clubId;
        return made;
    };
    Offers offers = {offer("eng_a1"), offer("eng_c24"), offer("eng_b1"), offer("eng_a2")};
    offers[2].isRenewal = true;
    config.transferFeeSpread = 0;
    const auto strength = [&](const std::string& clubId) { return hero.world.Strength(clubId); };
    const TransferFeeService::Sale sale{10'000'000, 3, 0, career.clubId};
    const Offers withdrawn =
        TransferFeeService::Apply(offers, sale, strength, world, random, config);
    EXPECT_EQ(Clubs(withdrawn), std::set<std::string>{"eng_c24"});
    ASSERT_EQ(offers.size(), 3u);
    EXPECT_EQ(offers[0].transferFee, 12'000'000) << "11.5 million, to two digits";
    EXPECT_EQ(offers[1].transferFee, 0) << "a renewal costs nothing";
    EXPECT_EQ(offers[2].clubId, "eng_a2");
    TransferFeeService::Apply(offers, {10'000'000, 1, 5'000'000, career.clubId}, strength, world,
                              random, config);
    EXPECT_EQ(offers[0].transferFee, 5'000'000) << "for the release fee he must be let go";
}

TEST(TransferWindow, LendsNobodyWhoHasJustComeUnlessHeAsked) {
    struct Case {
        bool firstSummer, moved, asked;
        size_t loans;
    };
    for (const Case& one : {Case{false, false, false, 1}, Case{true, false, false, 0},
                            Case{false, true, false, 0}, Case{true, false, true, 1}}) {
        CareerState career;
        career.season = 2;
        career.lastTransferSeason = one.moved ? 2 : 0;
        career.loanApproved = one.asked;
        std::vector<ContractOffer> offers(1);
        offers[0].isLoan = true;
        TransferService::DropNewSigningLoans(offers, career, one.firstSummer);
        EXPECT_EQ(offers.size(), one.loans) << one.firstSummer << one.moved << one.asked;
    }
}
