// He may stop on any evening: what he has played and won until then is his.
#include <gtest/gtest.h>

#include "Context/GameCalendar.h"
#include "Data/BalanceConfig.h"
#include "Deals/SponsorService.h"
#include "Deals/TransferService.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Due.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/Honours/Trophies.h"
#include "Flow/National/Tournaments.h"
#include "Flow/SampleDays.h"
#include "Flow/SeasonEnd/Awards.h"
#include "Flow/SeasonEnd/Close.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/SeasonEnd/Remembered.h"
#include "Flow/Start/OpenCareer.h"
#include "Flow/Week/EndWeek.h"
#include "Honours/AchievementService.h"
#include "Honours/ChallengeService.h"
#include "Honours/LateChapterService.h"
#include "Honours/MonthlyAwardService.h"
#include "Platform/Lists.h"
#include "Save/HallOfFame.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationsService.h"
#include "Season/SuperCupFormat.h"
#include "World/PeopleMemory.h"
#include "World/ScorerService.h"

class LastSeason : public SampleDayTest {
protected:
    LastSeason() : SampleDayTest(SampleDay::Twentieth) { state.interruptCooldown = 30; }

    // Of his country's cups.
    CupState& Cup(std::string (*id)(const std::string&)) {
        return *career.data.world.FindCup(id(career.World().CountryOfClub(state.clubId)->id));
    }
    void Win(CupState& cup, int week = 20) {
        cup.finished = true;
        cup.winnerId = state.clubId;
        cup.lastStepWeek = week;
    }
    int Achieved(AchievementMetric metric) {
        return AchievementService::Value(metric, GameFlow::AchievementsOf(career));
    }
    size_t Seasons() const { return state.history.size(); }
};

TEST_F(LastSeason, ACupThatHeHasJustWonIsToldEverywhere) {
    const int cups = Achieved(AchievementMetric::NationalCups);
    const size_t seasons = Seasons();
    state.father.key = 1;
    state.father.goals = state.father.caps = state.father.ballonDors = 10'000;
    state.father.trophies = CareerVerdict::Collect(hero, state, {}).Trophies();
    GameFlow::ChooseLateGoal(career, LateGoal::LastTrophy);
    Win(Cup(CupService::NationalCupId));
    data->national.calledUp = true;
    state.trophyBonus = 1'000;
    const int64_t money = hero.money;
    GameFlow::Retire(career);

    EXPECT_FALSE(data->national.calledUp);
    ASSERT_EQ(Seasons(), seasons + 1);
    const SeasonRecord& last = state.history.back();
    EXPECT_EQ(last.season, state.season);
    EXPECT_EQ(last.matches, 18);
    EXPECT_TRUE(last.nationalCup);
    EXPECT_EQ(last.place, 0) << "the league goes on without him";
    EXPECT_FALSE(last.champion);
    EXPECT_GT(last.ovr, 0);
    EXPECT_EQ(Achieved(AchievementMetric::NationalCups), cups + 1);
    EXPECT_EQ(HallOfFame::EntryOf(*data, {GameFlow::VerdictOf(career)}).nationalCups, cups + 1);
    ASSERT_TRUE(LateChapterService::LastDone(state));
    EXPECT_EQ(LateChapterService::LastDone(state)->closedSeason, state.season);
    EXPECT_FALSE(LateChapterService::Active(state));
    ASSERT_EQ(state.lastReport.size(), 3u);
    EXPECT_TRUE(state.lastReport[1].text.starts_with("Премия за трофей по контракту"));
    EXPECT_GT(hero.money, money);
    EXPECT_TRUE(state.lastReport.back().text.starts_with("Ты обогнал отца по трофеям"));

    GameFlow::Retire(career);
    EXPECT_EQ(Seasons(), seasons + 1);
}

TEST_F(LastSeason, HeLedHisTeamToTheEndThoughHeMovesInSummer) {
    const std::string own = state.clubId;
    hero.ageYears = 31;
    state.captainOfferDue = true;
    GameFlow::ChooseLateGoal(career, LateGoal::Captain);
    state.captain = state.hasPreContract = true;
    state.contractSeasonsLeft = 1;
    state.preContract = TransferService::BuildClubOffer(
        GameFlow::MarketOf(career), career.World().DivisionOfClub(own)->clubIds.back());
    GameFlow::CloseSeason(career);
    ASSERT_NE(state.clubId, own);
    EXPECT_FALSE(state.captain);
    EXPECT_TRUE(LateChapterService::LastDone(state));
    EXPECT_TRUE(FirstOf(state.thisWeek.lines, [](const ReportLine& line) {
        return line.text.starts_with("Можно начать последнюю главу");
    })) << "a career can hold several";
}

TEST_F(LastSeason, NobodyWaitsForAnArmbandThatIsGivenInSummer) {
    hero.ageYears = 31;
    state.coachTrust = state.teamTrust = state.fanTrust = 90;
    for (const bool summer : {true, false}) {
        state.offseasonWeeksLeft = summer ? 4 : 0;
        EXPECT_EQ(Contains(GameFlow::LateGoalsAvailable(career), LateGoal::Captain), summer);
    }
}

TEST_F(LastSeason, HeIsToldWhenAgeTakesASkillOutOfHisMatches) {
    hero.ageYears = 33;
    hero.attributes.fill(75);  // five places, and one less below that
    hero.benchedPerkIds.clear();
    hero.unlockedPerkIds = {"first_touch", "sharp_eye", "shoulder", "reader", "focus"};
    GameFlow::CloseSeason(career);
    EXPECT_TRUE(FirstOf(state.thisWeek.lines, [](const ReportLine& line) {
        return line.text.starts_with("Навыков больше, чем мест");
    }));
}

TEST_F(LastSeason, NobodyWaitsForATournamentThatHisCountryHasMissed) {
    const auto& finals = *NationalCampaigns::TournamentsOfSeason(state.season).front();
    const auto groups =
        NationalCampaigns::TablesOf(data->world, finals, state.season, state.season);
    ASSERT_TRUE(NationalCampaigns::Finished(groups)) << "since November";
    const LeagueService::Table group = LeagueService::SortedTable(career.World(), *groups.front());
    data->national = {.everCalledUp = true};
    hero.ageYears = 31;
    for (const bool through : {true, false}) {
        state.countryId = through ? group.front().clubId : group.back().clubId;
        EXPECT_EQ(Contains(GameFlow::LateGoalsAvailable(career), LateGoal::LastTournament),
                  through);
    }
    state.countryId = group.front().clubId;
    data->national.tournamentId = "nt_afcon";
    EXPECT_FALSE(Contains(GameFlow::LateGoalsAvailable(career), LateGoal::LastTournament))
        << "this summer's would count as the next one";
}

// America's own tournament has no qualifying: it invites.
TEST_F(LastSeason, ATournamentWithoutHimIsToldAsItIs) {
    constexpr int kWithAmericasCup = 22;
    const auto told = [&](const char* country, bool saidGoodbye) {
        state.countryId = country;
        data->national = {.retiredFromNational = saidGoodbye};
        const auto lines = GameFlow::ResolveNationalTournaments(career, kWithAmericasCup);
        return lines.empty() ? std::string() : lines.front().text;
    };
    EXPECT_NE(told("bra", false).find("Тебя не вызвали"), std::string::npos);
    EXPECT_TRUE(told("bra", true).ends_with("июня.")) << told("bra", true);
    EXPECT_TRUE(told("cub", false).ends_with("июня.")) << told("cub", false);
}

// He has never left the club that he retires at, and the last page names its people all the same.
TEST_F(LastSeason, RemembersThePeopleOfHisLastClub) {
    state.people.clear();
    state.coach.name = "Орлов";
    GameFlow::Retire(career);
    const std::vector<std::string> lines = PeopleMemory::EpilogueLines(
        state, [](const std::string& club) { return club; }, 3);
    ASSERT_GE(lines.size(), 2u) << "a team-mate, his rival, his coach";
    EXPECT_TRUE(lines.back().starts_with("Орлов")) << lines.back();
}

TEST_F(LastSeason, WhatHeHasInvestedComesBack) {
    hero.deposits = {{.stake = 1'000'000,
                      .weeksLeft = 30,
                      .totalWeeks = 30,
                      .successReturn = 1'500'000,
                      .outcomeLocked = true}};
    const int64_t money = hero.money;
    GameFlow::Retire(career);
    EXPECT_TRUE(hero.deposits.empty());
    EXPECT_EQ(hero.money, money + 1'500'000);
}

TEST_F(LastSeason, EndsWhereHeHasPlayedLast) {
    for (const int week : {0, 12}) {  // still in summer, or on the bench since
        SCOPED_TRACE(week);
        *data = Sample(SampleDay::Twentieth);
        const std::string last = state.clubId;
        GameFlow::CloseSeason(career);
        state.clubId = career.World().DivisionOfClub(last)->clubIds.back();  // signed in summer
        ASSERT_NE(state.clubId, last);
        if (week > 0) {
            state.offseasonWeeksLeft = 0;
            state.week = state.matchWeek = week;
        }
        GameFlow::Retire(career);
        GameFlow::ContinueCareer(career);
        EXPECT_EQ(state.clubId, last);
        EXPECT_EQ(state.wagePerWeek, 0) << "the other club's";
    }
}

TEST_F(LastSeason, CountsOnceWheneverHeStops) {
    struct Case {
        const char* when;
        std::function<void()> comes;
        int more;
    };
    const Case cases[] = {
        {"in mid-season", [] {}, 1},
        {"before his first match",
         [&] {
             hero.seasonTotals = {};
             hero.seasonBook = {};
         },
         0},
        {"after a cup match alone",
         [&] {
             hero.seasonTotals = {};
             hero.seasonBook = {};
             hero.seasonBook.Of(StatScope::Cup).matches = 1;
         },
         1},
        {"right after the season's close", [&] { GameFlow::CloseSeason(career); }, 1},
        {"in the summer, back from a tournament",
         [&] {
             GameFlow::CloseSeason(career);
             state.offseasonWeeksLeft = 3;
             hero.seasonBook.Of(StatScope::National).matches = 7;
         },
         1},
    };
    for (const auto& [when, comes, more] : cases)
        for (const bool byChallenge : {false, true}) {
            SCOPED_TRACE(std::string(when) + (byChallenge ? ", by his challenge" : ""));
            *data = Sample(SampleDay::Twentieth);
            const size_t seasons = Seasons();
            state.challengeId = byChallenge ? "scorer" : "";
            state.challengeStatus = static_cast<int>(ChallengeStatus::Done);
            comes();
            byChallenge ? GameFlow::ChallengeFinishCareer(career) : GameFlow::Retire(career);
            EXPECT_TRUE(hero.retired);
            EXPECT_EQ(Seasons(), seasons + static_cast<size_t>(more));
        }
}

TEST_F(LastSeason, WhatIsDecidedCountsThoughTheSeasonGoesOn) {
    // His final on the first of two midweek games.
    CupState& cup = Cup(CupService::NationalCupId);
    cup.clubIds = {state.clubId, "other"};
    cup.lateEntrants.clear();
    cup.inQualifyingRound = false;
    cup.ties.clear();
    cup.ties.push_back({.homeId = "other", .awayId = state.clubId, .awayGoals = 1, .played = true});
    // His league ends before others do.
    LeagueState& division = *career.World().DivisionOfClub(state.clubId);
    while (!LeagueService::SeasonOver(division)) {
        for (Fixture& fixture : division.fixtures)
            if (fixture.round == division.round && !fixture.played)
                LeagueService::ApplyResult(division, fixture,
                                           fixture.homeId == state.clubId ? 3 : 0,
                                           fixture.awayId == state.clubId ? 3 : 0);
        ++division.round;
    }
    GameFlow::Retire(career);
    EXPECT_TRUE(state.history.back().nationalCup);
    EXPECT_EQ(state.history.back().place,
              LeagueService::PositionOf(career.World(), division, state.clubId));
    EXPECT_GT(state.history.back().place, 0);
}

// Of next season only those are told who play in it.
TEST_F(LastSeason, IsAnnouncedAndAnnouncesNothing) {
    const int last = career.content.balance.forcedRetirementAge - 1;
    const auto toldAt = [&](int age, const char* challenge = "") {
        *data = Sample(SampleDay::Twentieth);
        hero.ageYears = age;
        state.challengeId = challenge;
        if (*challenge) state.history.clear();  // he has won nothing
        GameFlow::CloseSeason(career);
        std::string told;
        for (const SeasonReport::Block& block : GameFlow::PendingSeasonReport(career)->blocks)
            for (const SeasonReport::Entry& entry : block.entries)
                told += entry.text + "\n";
        return told;
    };
    const std::string before = toldAt(last - 1), end = toldAt(last);
    EXPECT_NE(before.find("для тебя последний"), before.npos) << before;
    EXPECT_NE(end.find("пора заканчивать"), end.npos) << end;
    for (const char* ofNextSeason : {"Церемония Золотого мяча", "Межсезонье: "}) {
        EXPECT_NE(before.find(ofNextSeason), before.npos) << ofNextSeason;
        EXPECT_EQ(end.find(ofNextSeason), end.npos) << ofNextSeason;
    }
    EXPECT_EQ(end.find("жеребьёвк"), end.npos) << end;
    EXPECT_NE(before.find("карьеру теперь можно"), before.npos) << "he is told each summer";
    const std::string lost = toldAt(33, "legionnaire");
    EXPECT_EQ(lost.find("Межсезонье: "), lost.npos) << "his challenge ends his career";

    *data = Sample(SampleDay::Twentieth);
    data->national.everCalledUp = true;
    data->world.nationQualifying.clear();  // nobody has missed a tournament yet
    for (const int age : {last - 1, last}) {
        hero.ageYears = age;
        const auto goals = GameFlow::LateGoalsAvailable(career);
        EXPECT_EQ(Contains(goals, LateGoal::LastTournament), age < last) << "in summer he is gone";
        int longest = 0;
        for (int tries = 0; tries < 5000; ++tries) {
            state.interruptCooldown = 0;
            GameFlow::RollSponsor(career);
            if (const SponsorDef* brand = GameFlow::PendingSponsor(career))
                longest = std::max(longest, SponsorService::Years(*brand, state));
            state.pendingSponsorId.clear();
        }
        EXPECT_EQ(longest > 1, age < last) << "nobody signs him for years that he won't play";
    }
}

TEST_F(LastSeason, WhoWantsToGoHomeMayWhenHisContractIsOver) {
    hero.ageYears = 31;
    hero.homeClubId = data->world.FindByLeagueId("league_eng_d3")->clubIds.back();
    state.contractSeasonsLeft = 3;
    EXPECT_FALSE(Contains(GameFlow::LateGoalsAvailable(career), LateGoal::HomeComeback))
        << "his contract outlasts the goal";
    state.contractSeasonsLeft = 2;
    GameFlow::ChooseLateGoal(career, LateGoal::HomeComeback);
    GameFlow::CloseSeason(career);
    state.offers = {};
    GameFlow::CloseSeason(career);
    const ContractOffer* home = FirstOf(state.offers.pending, [&](const ContractOffer& offer) {
        return offer.clubId == hero.homeClubId;
    });
    ASSERT_TRUE(home);
    GameFlow::SignContract(career, *home);
    state.contractSeasonsLeft = 1;
    GameFlow::CloseSeason(career);
    EXPECT_TRUE(LateChapterService::LastDone(state));
    for (const ContractOffer& offer : state.offers.pending)
        EXPECT_EQ(offer.isRenewal, offer.clubId == hero.homeClubId) << "he is there already";
}

TEST_F(LastSeason, WhoHasSignedElsewhereByAugustHasNotGoneHome) {
    hero.homeClubId = data->world.FindByLeagueId("league_eng_d3")->clubIds.back();
    LateChapterService::Choose(state, data->national, LateGoal::HomeComeback);
    state.lateGoalDeadline = state.season - 1;
    state.offseasonWeeksLeft = 1;
    GameFlow::EndWeek(career, {.playsClubFootball = false});
    EXPECT_EQ(state.lateGoal, LateGoal::None) << "he may choose another";
    EXPECT_FALSE(LateChapterService::LastDone(state));
}

TEST_F(LastSeason, TheTournamentHeStayedForIsSettledWhenItsSummerIsOver) {
    for (const bool played : {false, true}) {
        LateChapterService::Choose(state, data->national, LateGoal::LastTournament);
        state.lateGoalSeason = state.season - 1;
        data->national.tournamentsPlayed += played;
        state.offseasonWeeksLeft = 1;
        GameFlow::EndWeek(career, {.playsClubFootball = false});
        EXPECT_EQ(state.lateGoal, LateGoal::None) << "this summer is over";
        EXPECT_EQ(LateChapterService::LastDone(state) != nullptr, played);
    }
}

TEST_F(LastSeason, ThePrizeOfAMonthIsKeptInTheWeekThatTellsOfIt) {
    const Date lastMonth = AddDays(GameCalendar::FromDay(GameCalendar::TodayOf(&state)), -31);
    hero.unlockedAchievementIds.clear();
    state.monthlyAwards = {};
    state.monthlyAwards.performances.push_back({.month = MonthlyAwardService::Month(lastMonth),
                                                .leagueId = state.leagueId,
                                                .clubId = state.clubId,
                                                .isPlayer = true,
                                                .matches = 5,
                                                .ratingSum = 45});
    GameFlow::EndWeek(career, {});
    EXPECT_TRUE(Contains(hero.unlockedAchievementIds, "month_1"));
}

TEST_F(LastSeason, TheBestOfTheDivisionIsNamedThoughHeHardlyPlayed) {
    hero.seasonTotals = {};
    const LeagueState& division = *career.World().DivisionOfClub(state.clubId);
    SeasonRecord record;
    const SeasonAwards awards = GameFlow::ResolveAwards(career, division, record);
    EXPECT_EQ(record.divisionPlace, 0);
    ASSERT_FALSE(awards.leagueRace.empty());
    ASSERT_FALSE(awards.others.empty());
    EXPECT_NE(awards.others[0].find("игрок сезона — " + awards.leagueRace[0].name),
              std::string::npos);
}

TEST_F(LastSeason, NobodyIsTheBestFromTheBench) {
    ScorerState& rival = *ScorerService::SquadOf(data->world, state.clubId).front();
    state.rival.playerId = rival.id;
    rival.goals = 99;
    const auto best = [&](int heroMinutes) {
        hero.seasonTotals = {.matches = 38, .minutes = heroMinutes, .ratingSum = 38 * 6.0f};
        SeasonRecord record = GameFlow::RecordOfToday(career);
        return GameFlow::ResolveAwards(career, *career.World().DivisionOfClub(state.clubId), record)
            .leagueRace.front()
            .playerId;
    };
    EXPECT_EQ(best(38), rival.id);
    EXPECT_NE(best(38 * 90), rival.id) << "the hero has his place";
    state.clubsBefore = {"another"};
    state.demand.tally = {};
    EXPECT_EQ(best(38 * 90), rival.id) << "he had it at another club";
}

// Whether he belongs to the team in May says nothing of last summer.
TEST_F(LastSeason, TheVoteKnowsWhoHasWonATitleWithHisCountry) {
    CupState& finals = data->world.nationCups.emplace_back();
    finals.finished = true;
    finals.winnerId = state.countryId;
    hero.seasonTotals = {.matches = 38, .minutes = 3420, .goals = 10, .ratingSum = 38 * 8.0f};
    NationalState& national = data->national;
    const auto placeOf = [&](bool won) {
        national.calledUp = !won;
        national.tournamentHistory = {{.season = state.season - 1, .won = won}};
        SeasonRecord record = GameFlow::RecordOfToday(career);
        GameFlow::ResolveAwards(career, *career.World().DivisionOfClub(state.clubId), record);
        return record.divisionPlace;
    };
    EXPECT_LT(placeOf(true), placeOf(false));
}

// He has read that the title is theirs.
TEST_F(LastSeason, ATitleIsHisOnceNobodyCanCatchUp) {
    LeagueState& division = *career.World().DivisionOfClub(state.clubId);
    ASSERT_FALSE(LeagueService::SeasonOver(division));
    LeagueService::FindStanding(division, state.clubId).points = 1'000;
    GameFlow::SettleTrophies(career);  // he signs a new contract before the last round
    GameFlow::Retire(career);
    EXPECT_EQ(state.history.back().Won(ClubTrophy::Title), 1);
    EXPECT_EQ(state.history.back().place, 1);
}

// In August, when he played elsewhere.
TEST_F(LastSeason, ASuperCupFromBeforeHisTimeIsNotHis) {
    const auto wonIn = [&](int week) {
        Win(Cup(SuperCupService::CupId), week);
        return GameFlow::RecordOfToday(career).superCup;
    };
    state.clubArrivalDay = GameCalendar::ToDay(GameCalendar::Saturday(state.season, 10));
    EXPECT_FALSE(wonIn(2));
    EXPECT_TRUE(wonIn(12));
    state.clubArrivalDay = 0;
    EXPECT_TRUE(wonIn(2)) << "an old career knows no such day";
}

// Half a year after he has won it, the table tells of another championship.
TEST_F(LastSeason, EitherOfTwoChampionshipsAYearIsATitle) {
    LeagueState& division = *career.World().DivisionOfClub(state.clubId);
    division.stageSplitRound = LeagueService::RoundsPerSeason(division) / 2;
    LeagueService::FindStanding(division, state.clubId).points = 0;
    const auto wonBy = [&](const std::string& club) {
        division.stageChampionIds = {club};
        return GameFlow::RecordOfToday(career).champion;
    };
    EXPECT_TRUE(wonBy(state.clubId));
    EXPECT_FALSE(wonBy("other"));
    state.clubArrivalDay = GameCalendar::ToDay(GameCalendar::Saturday(state.season, 40));
    EXPECT_FALSE(wonBy(state.clubId)) << "before his time";
}

// It is settled before its last round, and he signs a new contract.
TEST_F(LastSeason, OneOfTwoChampionshipsAYearIsOneTitle) {
    LeagueState& division = *career.World().DivisionOfClub(state.clubId);
    division.stageSplitRound = LeagueService::RoundsPerSeason(division) / 2;
    division.round = division.stageSplitRound - 1;
    ClubStanding& own = LeagueService::FindStanding(division, state.clubId);
    own.points = 1'000;
    GameFlow::SettleTrophies(career);
    EXPECT_EQ(GameFlow::RecordOfToday(career).Won(ClubTrophy::Title), 1);
    division.stageChampionIds = {state.clubId};
    own.points = 0;  // the table begins anew
    EXPECT_EQ(GameFlow::RecordOfToday(career).Won(ClubTrophy::Title), 1);
}

// ---- Two clubs in one season ----

class TwoClubs : public LastSeason {
protected:
    // In January he leaves the winner of the first championship and of the super cup.
    void Leave(bool onLoan) {
        *data = Sample(SampleDay::Twentieth);
        state.clubArrivalDay = 0;
        for (CupState& cup : data->world.cups)
            cup.winnerId.clear();  // that his world has played
        old = state.history.back().clubId = state.clubId;
        LeagueState& division = *career.World().DivisionOfClub(old);
        division.stageSplitRound = LeagueService::RoundsPerSeason(division) / 2;
        division.stageChampionIds = {old};
        LeagueService::FindStanding(division, old).points = 0;  // of the second one
        Win(Cup(SuperCupService::CupId), 2);
        state.week = state.matchWeek = 28;
        state.trophyBonus = 1'000;
        for (const std::string& club : division.clubIds)
            if (club != old) fresh = club;
        const HeroMarket market = GameFlow::MarketOf(career);
        ContractOffer offer = onLoan ? TransferService::BuildLoanOffer(market, fresh)
                                     : TransferService::BuildClubOffer(market, fresh);
        offer.trophyBonus = 5'000;
        told = GameFlow::SignContract(career, offer);
    }
    static int Bonuses(const std::vector<std::string>& lines) {
        return static_cast<int>(std::count_if(lines.begin(), lines.end(), [](const auto& line) {
            return line.starts_with("Премия за трофей по контракту");
        }));
    }
    std::vector<TrophyWon> Won() { return GameFlow::RecordOfToday(career).trophies; }

    std::string old, fresh;
    std::vector<std::string> told;
};

TEST_F(TwoClubs, WhatHeHasWonWithEitherIsHis) {
    for (const bool onLoan : {false, true}) {
        SCOPED_TRACE(onLoan ? "on loan" : "sold");
        Leave(onLoan);
        const int titles = Achieved(AchievementMetric::Titles);
        EXPECT_EQ(Bonuses(told), 1) << "by the contract under which he won it";
        Win(Cup(CupService::LeagueCupId), 20);  // his new club's, without him
        Win(Cup(CupService::NationalCupId), 38);
        ASSERT_EQ(Won().size(), 3u);
        EXPECT_EQ(Won()[0].clubId, old);
        EXPECT_EQ(Won()[2], (TrophyWon{ClubTrophy::NationalCup, fresh, state.countryId}));

        GameFlow::CloseSeason(career);
        const SeasonRecord& last = state.history.back();
        EXPECT_TRUE(last.champion && last.superCup && last.nationalCup);
        EXPECT_FALSE(last.leagueCup);
        EXPECT_EQ(last.trophies.size(), 3u);
        EXPECT_EQ(Achieved(AchievementMetric::Titles), titles + 1);
        EXPECT_TRUE(state.trophies.empty()) << "the next season begins without any";
        std::string report;
        for (const SeasonReport::Block& block : state.seasonReport->blocks)
            for (const SeasonReport::Entry& entry : block.entries)
                report += entry.text + "\n";
        EXPECT_NE(report.find(career.World().ClubName(old) + "»: Чемпион Апертуры"), report.npos);
        EXPECT_NE(report.find("Премия за трофей"), report.npos) << "the new contract pays, too";
    }
}

TEST_F(TwoClubs, ABonusIsPaidOnceWhateverHeSignsNext) {
    Leave(false);
    hero.deposits.clear();  // they are paid out, too
    const int64_t money = hero.money;
    EXPECT_EQ(GameFlow::SettleTrophies(career), "");
    GameFlow::Retire(career);
    EXPECT_EQ(hero.money, money);
    EXPECT_TRUE(state.history.back().champion) << "though he has signed elsewhere";
}

TEST_F(TwoClubs, WhoStopsOnTheDayOfAMoveEndsWhereHeHasPlayed) {
    for (const bool hasPlayedThere : {false, true}) {
        Leave(false);
        career.data.world.heroPress.lastMatch.minutes = hasPlayedThere ? 90 : 0;
        GameFlow::Retire(career);
        EXPECT_EQ(state.history.back().clubId, hasPlayedThere ? fresh : old);
        EXPECT_EQ(state.clubId, state.history.back().clubId);
    }
    Leave(false);
    hero.seasonTotals = {};  // in August, before his first match of the season
    hero.seasonBook = {};
    GameFlow::Retire(career);
    EXPECT_EQ(state.clubId, old);
}

TEST_F(TwoClubs, WhoSignsAtHomeAndStopsHasNotComeHome) {
    Leave(false);
    hero.homeClubId = fresh;
    LateChapterService::Choose(state, data->national, LateGoal::HomeComeback);
    GameFlow::Retire(career);
    ASSERT_FALSE(state.lateChapters.empty());
    EXPECT_FALSE(state.lateChapters.back().done) << "he never played there";
}

// It knows whom he has left this season, and since when he had been there.
TEST_F(TwoClubs, ACareerFromBeforeTheyWereKeptGetsBackWhatItProves) {
    Leave(false);
    const std::vector<TrophyWon> won = std::exchange(state.trophies, {});
    for (int opened = 0; opened < 2; ++opened) {
        GameFlow::ContinueCareer(career);
        EXPECT_EQ(state.trophies, won);
    }
    state.trophies.clear();
    state.people.push_back({.name = "Another", .clubId = "other", .toSeason = state.season});
    GameFlow::ContinueCareer(career);
    EXPECT_TRUE(state.trophies.empty()) << "with which of two clubs he won, nobody knows";
}

// Ten years at one club are over in May, and a move agreed for the summer comes after them.
TEST_F(LastSeason, OnlyAMoveThatEndsHisChallengeIsSaidToEndIt) {
    for (const int year : {9, 10}) {
        SCOPED_TRACE(year);
        *data = Sample(SampleDay::Twentieth);
        state.challengeId = "one_club";
        state.challengeStartClubId = state.clubId;
        state.challengeStartSeason = state.season + 1 - year;
        for (SeasonRecord& season : state.history)
            season.clubId = state.clubId;
        state.history.back().champion = true;
        const auto& clubs = career.World().DivisionOfClub(state.clubId)->clubIds;
        ContractOffer& summer = state.preContract;
        summer = TransferService::BuildClubOffer(GameFlow::MarketOf(career),
                                                 clubs[clubs.front() == state.clubId ? 1 : 0]);
        EXPECT_NE(GameFlow::BreakLine(career, summer), "") << "he would go today";
        summer.isPreContract = state.hasPreContract = true;
        state.contractSeasonsLeft = 1;
        const bool warned = !GameFlow::BreakLine(career, summer).empty();
        GameFlow::CloseSeason(career);
        EXPECT_EQ(static_cast<ChallengeStatus>(state.challengeStatus),
                  warned ? ChallengeStatus::Failed : ChallengeStatus::Done);
        EXPECT_EQ(warned, year < 10);
    }
}

// A season without a tournament before its end could not be won.
TEST_F(LastSeason, AChallengeOfSummersEndsWithTheLastOne) {
    const auto afterSummerAt = [&](int age, int won) {
        *data = Sample(SampleDay::Twentieth);
        hero.ageYears = age;
        state.challengeId = "small_nation";
        state.offseasonWeeksLeft = 1;
        career.data.national.tournamentsWon = won;
        GameFlow::EndWeek(career, {.playsClubFootball = false});
        EXPECT_EQ(state.offseasonWeeksLeft, 0);
        return static_cast<ChallengeStatus>(state.challengeStatus);
    };
    EXPECT_EQ(afterSummerAt(32, 0), ChallengeStatus::Running);
    EXPECT_EQ(afterSummerAt(33, 0), ChallengeStatus::Failed);
    EXPECT_EQ(afterSummerAt(33, 1), ChallengeStatus::Done);
}

// Nothing keeps him until August.
TEST_F(LastSeason, AChallengeOfSummersEndsInMayWhenHisCountryStaysAtHome) {
    const auto& finals = *NationalCampaigns::TournamentsOfSeason(state.season).front();
    const LeagueService::Table group = LeagueService::SortedTable(
        career.World(),
        *NationalCampaigns::TablesOf(data->world, finals, state.season, state.season).front());
    for (const bool through : {true, false}) {
        *data = Sample(SampleDay::Twentieth);
        state.countryId = through ? group.front().clubId : group.back().clubId;
        hero.ageYears = 32;
        state.challengeId = "small_nation";
        GameFlow::CloseSeason(career);
        EXPECT_EQ(static_cast<ChallengeStatus>(state.challengeStatus),
                  through ? ChallengeStatus::Running : ChallengeStatus::Failed);
    }
}
