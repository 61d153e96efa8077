// Clubs over the years: how far results and money move them, and what one reads of it.
#include <gtest/gtest.h>

#include "Records/Career.h"
#include "Season/FinishedSeason.h"
#include "World/ClubFinanceService.h"
#include "World/ClubFortuneService.h"

using enum ClubFinanceLevel;
using Reason = ClubFinanceReason;

namespace {

struct League : FinishedSeason {
    explicit League(int clubs) : FinishedSeason({SmallCountry("por", {clubs, 8})}) {
        for (LeagueState& division : world.divisions)
            for (ClubStanding& row : division.standings)
                row.played = division.round;
    }
    // The table from the best down: the club's number in the order of strength.
    void Finish(const std::string& clubId, size_t place) {
        auto& rows = world.divisions[0].standings;
        const auto row = std::find_if(rows.begin(), rows.end(), [&](const ClubStanding& one) {
            return one.clubId == clubId;
        });
        const ClubStanding moved = *row;
        rows.erase(row);
        rows.insert(rows.begin() + static_cast<std::ptrdiff_t>(place), moved);
        int points = 3 * static_cast<int>(rows.size());
        for (ClubStanding& one : rows)
            one.points = points -= 3;
    }
    void Be(const std::string& clubId, ClubFinanceLevel level,
            const ClubFinanceService::Change& why) {
        ClubFinanceService::Set(world, clubId, level, why);
    }
    ClubFinanceLevel LevelOf(const std::string& clubId) {
        return ClubFinanceService::Level(world, clubId);
    }
};

}  // namespace

TEST(ClubFortune, ResultsMoveAClubWithinBounds) {
    const BalanceConfig config;
    struct Case {
        const char* what;
        ClubFortuneService::Club club;
        ClubFortuneService::Season season;
        float change;
    };
    const Case cases[] = {
        {"as expected it fades", {70, 10}, {5, 5, 20, 1, 0}, 9},
        {"a surprise lifts", {70, 0}, {19, 0, 20, 1.2f, 0}, 1.8f},
        {"chance alone", {70, 0}, {5, 5, 20, 1, -1}, -2.5f},
        {"near the ceiling only in part", {93, 0}, {19, 0, 20, 1, 0}, 0.75f},
        {"never above it", {95, 1}, {19, 0, 20, 1, 1}, 0.9f},
        {"never below the floor", {16, 0}, {0, 19, 20, 1, -1}, -1},
        {"nor further than the limit", {60, -12}, {0, 19, 20, 1, -1}, -12},
    };
    for (const Case& of : cases)
        EXPECT_NEAR(ClubFortuneService::Next(of.club, of.season, config), of.change, 0.001f)
            << of.what;
}

TEST(ClubFortune, StrikesOnlyGreatLeaguesAndAlwaysTheSame) {
    for (const int clubs : {7, 8}) {
        League one(clubs), other(clubs);
        size_t strokes = 0, rises = 0;
        for (int season = 2; season < 200; ++season) {
            for (League* league : {&one, &other})
                ClubFortuneService::Apply(league->Ctx(), league->config, league->random, season);
            EXPECT_EQ(one.Ctx().FormDelta("por_a1"), other.Ctx().FormDelta("por_a1"));
            for (const ClubFortune& fortune : one.world.clubFortunes) {
                EXPECT_EQ(fortune.season, season);
                ++strokes;
                rises += ClubFortuneService::IsRise(fortune.kind);
            }
        }
        EXPECT_EQ(strokes > 10, clubs == 8);
        EXPECT_EQ(rises > 5 && rises < strokes, clubs == 8);
    }
}

TEST(ClubFinance, MovesForReasons) {
    constexpr int kNext = 5;
    struct Case {
        const char* what;
        ClubFinanceLevel before;
        ClubFinanceService::Change since;
        size_t place;  // of the twelfth strongest of twelve
        ClubFinanceLevel after;
        Reason reason;
    };
    const Case cases[] = {
        {"the champion whom nobody expected", Normal, {}, 0, Rich, Reason::Champion},
        {"a champion in a crisis", Crisis, {Reason::Crisis, kNext}, 0, Modest, Reason::Champion},
        {"an owner leaves",
         NewOwner,
         {Reason::OwnerArrived, 3, kNext},
         11,
         Modest,
         Reason::OwnerLeft},
        {"an owner who stays",
         NewOwner,
         {Reason::OwnerArrived, 4, kNext + 1},
         0,
         NewOwner,
         Reason::OwnerArrived},
    };
    for (const Case& of : cases) {
        SCOPED_TRACE(of.what);
        League league(12);
        const std::string club = "por_a12";
        league.Be(club, of.before, of.since);
        league.Finish(club, of.place);
        ClubFinanceService::BeforeFortune(league.Ctx(), kNext);
        ASSERT_EQ(league.LevelOf(club), of.after);
        EXPECT_EQ(ClubFinanceService::Find(league.world, club)->reason, of.reason);
    }
}

TEST(ClubFinance, FollowsRelegationAndTellsOfIt) {
    League league(12);
    league.Be("por_a3", Rich, {Reason::Champion, 5});
    const auto year = ClubFinanceService::BeforeFortune(league.Ctx(), 5);
    league.world.clubFortunes = {{"por_a4", ClubFortuneService::Kind::FinancialCrisis, 5}};
    ClubFinanceService::AfterFortune(league.Ctx(), year);
    const auto swap = [&](size_t up, size_t down) {
        std::swap(league.world.divisions[0].clubIds[up], league.world.divisions[1].clubIds[down]);
        std::swap(league.world.divisions[0].standings[up].clubId,
                  league.world.divisions[1].standings[down].clubId);
    };
    swap(2, 0);
    swap(11, 1);
    ClubFinanceService::AfterRollOver(league.Ctx(), year, league.config);
    EXPECT_EQ(league.LevelOf("por_a3"), Normal);
    EXPECT_EQ(league.LevelOf("por_a4"), Crisis);
    EXPECT_GE(static_cast<int>(league.LevelOf("por_a12")), 1);

    std::map<std::string, std::string> told;
    for (const ClubFinance& change : league.world.financeChanges)
        EXPECT_TRUE(told.try_emplace(change.clubId,
                                     ClubFinanceService::ChangeLine(change, league.Ctx(), ""))
                        .second);
    EXPECT_EQ(told["por_a3"], "Бюджет «Club por_a3» вернулся к обычному.");
    EXPECT_EQ(told["por_a4"],
              "«Club por_a4» в финансовом кризисе: денег не хватает даже на зарплаты.");
    EXPECT_EQ(told["por_a12"], "«Club por_a12» после вылета урезает бюджет.");
}

TEST(ClubFinance, TheHerosSaleSavesHisClub) {
    League league(12);
    const std::string club = "por_a2";
    ClubFinanceService::HeroSale sale{25, 100, 4, false};
    EXPECT_FALSE(ClubFinanceService::NoteHeroSale(league.world, club, sale)) << "it needs no help";
    league.Be(club, Modest, {Reason::Relegated, 4});
    sale.fee = 24;
    EXPECT_FALSE(ClubFinanceService::NoteHeroSale(league.world, club, sale)) << "too little";
    sale.fee = 25;
    EXPECT_TRUE(ClubFinanceService::NoteHeroSale(league.world, club, sale));
    EXPECT_EQ(league.LevelOf(club), Modest) << "until the season ends";
    const auto year = ClubFinanceService::BeforeFortune(league.Ctx(), 5);
    ClubFinanceService::AfterRollOver(league.Ctx(), year, league.config);
    EXPECT_EQ(league.LevelOf(club), Normal);
    const auto change =
        std::find_if(league.world.financeChanges.begin(), league.world.financeChanges.end(),
                     [&](const ClubFinance& one) { return one.clubId == club; });
    ASSERT_NE(change, league.world.financeChanges.end());
    EXPECT_EQ(ClubFinanceService::ChangeLine(*change, league.Ctx(), "Герой"),
              "Герой продан, и это выручило «Club por_a2»: финансы клуба поправились.");
}

TEST(ClubFinance, NewOwnersInviteTheHeroOnce) {
    League league(12);
    CareerState career;
    career.season = 5;
    career.clubId = "por_a2";
    career.contractSeasonsLeft = 2;
    league.Be("por_a2", NewOwner, {Reason::OwnerArrived, 5, 8});
    const auto told = [&] {
        return ClubFinanceService::SeasonStartForHero(career, league.world, career.clubId, "X");
    };
    EXPECT_EQ(told(),
              "У «X» новые хозяева: они обещают вложения и сами зовут пересмотреть твой "
              "контракт.");
    EXPECT_TRUE(career.offers.pendingRaise);
    EXPECT_EQ(career.offers.ownerRaiseSeason, 5);
    EXPECT_EQ(told(), "У «X» новые хозяева: они обещают большие вложения в состав.");
    career.season = 6;
    EXPECT_EQ(told(), "");
}
