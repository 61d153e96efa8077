// The hero's own page: what it counts, and what it asks before it is too late.
#include "UI/Screens/Hero/ProfilePage.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Context/WorldContext.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Hero/StatisticsPage.h"

namespace {

class ProfileTest : public ScreenTest {
protected:
    std::string Figure(std::string_view label) {
        for (Element* figure : root.FindAllClass("figure"))
            if (figure->FindClass("figure__label")->Text() == label)
                return figure->FindClass("figure__value")->Text();
        return {};
    }
    SeasonRecord& Season(const std::string& clubId) {
        SeasonRecord& record = data.career.history.emplace_back();
        record.season = static_cast<int>(data.career.history.size());
        record.clubId = clubId;
        data.career.season = record.season + 1;
        return record;
    }
    static std::string OtherClub() {
        return Shipped().world.countries.front().divisions.front().clubs.front().id;
    }

    PlayerState& hero = data.player;
};

}  // namespace

TEST_F(ProfileTest, FiguresAreOfTheViewThatHasMatches) {
    hero.totals = {.matches = 12, .goals = 5, .assists = 4, .ratingSum = 84};
    career.Open<ProfilePage>();
    EXPECT_EQ(Figure("Матчи"), "12");  // the season has not begun
    EXPECT_EQ(Figure("Средний рейтинг"), "7,0");
    EXPECT_EQ(Figure("Гол+пас за матч"), "0,75");
    Tap("Этот сезон");
    EXPECT_EQ(Figure("Матчи"), "0");
    EXPECT_EQ(Figure("Средний рейтинг"), "—");
    hero.seasonTotals.matches = 1;
    career.RefillAll();
    EXPECT_EQ(Figure("Матчи"), "1");
}

TEST_F(ProfileTest, WhatWasWrittenInMayLeadsToFiguresInJune) {
    hero.totals.matches = 12;
    career.Open<StatisticsPage>(StatScope::League);
    EXPECT_EQ(Figure("Матчи"), "12");
}

TEST_F(ProfileTest, HonoursAreCountedAndLeadToHisPast) {
    career.Open<ProfilePage>();
    EXPECT_NE(root.FindClass("honours--none"), nullptr);
    SeasonRecord& season = Season(data.career.clubId);
    season.nationalCup = season.continentalCup = true;
    season.champion = season.ballonDor = true;
    career.RefillAll();
    EXPECT_NE(root.FindClass("honours")->WholeText().find("ещё 1"), std::string::npos);
    ASSERT_TRUE(screen.Click(*root.FindClass("honours")));
    const auto shelf = root.FindAllClass("shelf__item");
    ASSERT_EQ(shelf.size(), 3u);
    EXPECT_EQ(shelf.back()->WholeText(), "×2кубок");
    data.career.trophies = {{ClubTrophy::SuperCup, data.career.clubId}};  // won this season
    career.RefillAll();
    EXPECT_EQ(root.FindAllClass("shelf__item").back()->WholeText(), "×3кубок");
    EXPECT_TRUE(career.Back());  // to the player
    EXPECT_NE(root.FindClass("hero-card"), nullptr);
    EXPECT_FALSE(career.Back());
}

TEST_F(ProfileTest, ClubsOfHisWayStandOnceForEveryStay) {
    const std::string now = data.career.clubId, other = OtherClub();
    for (const std::string& club : {now, other, other, now})
        Season(club);
    career.Open<ProfilePage>();
    const auto clubs = root.FindClass("slabs")->FindAllClass("slab--row");
    ASSERT_EQ(clubs.size(), 3u);
    EXPECT_NE(clubs[0]->WholeText().find("Сейчас"), std::string::npos);
    EXPECT_NE(clubs[1]->WholeText().find("2027/28–2028/29"), std::string::npos)
        << clubs[1]->WholeText();
}

TEST_F(ProfileTest, AClubThatHeLeftInMidSeasonKeepsItsRow) {
    CareerState& state = data.career;
    career.Open<ProfilePage>();
    const auto clubs = [&] {
        career.RefillAll();
        return root.FindClass("slabs")->FindAllClass("slab--row").size();
    };
    EXPECT_EQ(clubs(), 1u);
    state.clubsBefore = {OtherClub()};
    EXPECT_EQ(clubs(), 2u);
    Season(state.clubId).clubsBefore = state.clubsBefore;
    state.season = state.history.back().season;
    hero.retired = true;
    EXPECT_EQ(clubs(), 2u) << "he ended his career in that season";
    ++state.season;
    state.clubsBefore.clear();
    hero.retired = false;
    EXPECT_EQ(clubs(), 2u);
}

TEST_F(ProfileTest, AClubThatHadLentHimPaidForHimOnce) {
    Season(data.career.clubId).joinFee = data.career.joinFee = 400'000;
    SeasonRecord& between = Season(OtherClub());
    career.Open<ProfilePage>();
    const auto prices = [&] {
        career.RefillAll();
        const std::string clubs = root.FindClass("slabs")->WholeText();
        return std::count(clubs.begin(), clubs.end(), '$');
    };
    EXPECT_EQ(prices(), 1);
    between.joinFee = 500'000;
    EXPECT_EQ(prices(), 3) << "it had sold him, and paid the same again";
}

TEST_F(ProfileTest, ATrophyFromBeforeAMoveNamesItsClub) {
    Season(data.career.clubId).Take({{ClubTrophy::Title, OtherClub()}});
    career.Open<ProfilePage>();
    Tap("Карьера");
    const Element* year = root.FindClass("year");
    ASSERT_TRUE(year);
    EXPECT_NE(year->WholeText().find("ЧЕМПИОН"), std::string::npos);
    EXPECT_NE(year->WholeText().find(career.career->World().ClubName(OtherClub())),
              std::string::npos);
}

TEST_F(ProfileTest, OnlyAVeteranMayEndItAndIsAskedFirst) {
    career.Open<ProfilePage>();
    Tap("Карьера");
    EXPECT_FALSE(Tap("Завершить карьеру"));
    hero.ageYears = 36;
    career.RefillAll();
    ASSERT_TRUE(Tap("Завершить карьеру"));
    EXPECT_FALSE(hero.retired);
    ASSERT_TRUE(Tap("Завершить"));
    EXPECT_TRUE(hero.retired);
}

TEST_F(ProfileTest, TheContractTellsWhatBindsHim) {
    CareerState& state = data.career;
    state.contractSeasonsLeft = 3;
    career.Open<ProfilePage>();
    Tap("Контракт");
    EXPECT_EQ(root.FindAllClass("strip__cell").size(), 3u);
    state.loanParent.clubId = OtherClub();
    for (const int left : {3, 1}) {
        state.loanParent.seasonsLeft = left;
        career.RefillAll();
        EXPECT_EQ(root.FindClass("strip"), nullptr);
        const std::string text = root.WholeText();
        const auto shows = [&](const std::string& words) { return text.find(words) != text.npos; };
        EXPECT_TRUE(
            shows("Родной клуб: " + career.career->World().ClubName(state.loanParent.clubId)));
        const Date end = GameCalendar::ContractEnd(state.season, left);
        EXPECT_TRUE(shows(SeasonDate::Of(end).Long()));
        EXPECT_EQ(shows("выберешь, где играть"), left == 1);
    }
}

TEST_F(ProfileTest, EverySeasonTellsItsPlaceItsTrophiesAndOpens) {
    SeasonRecord& first = Season(data.career.clubId);
    first.place = 0;
    SeasonRecord& last = Season(data.career.clubId);
    last.place = 1;
    last.champion = last.nationalCup = last.goldenBoot = last.promoted = true;
    career.Open<ProfilePage>(ProfilePage::Past);
    const auto years = root.FindAllClass("year");
    ASSERT_EQ(years.size(), 2u);
    EXPECT_NE(years[0]->WholeText().find("1-е место · повышение"), std::string::npos);
    EXPECT_NE(years[0]->WholeText().find("ЧЕМПИОН +2"), std::string::npos);
    EXPECT_NE(years[1]->WholeText().find("без таблицы"), std::string::npos);
    EXPECT_EQ(years[1]->FindClass("year__pin"), nullptr);
    ASSERT_TRUE(screen.Click(*years[0]));
    EXPECT_EQ(career.Top()->Name(), "season-report");
    EXPECT_TRUE(career.Back());
    EXPECT_EQ(career.Top()->Name(), "profile");
}

TEST_F(ProfileTest, ChartsStepThroughHisSeasons) {
    Season(data.career.clubId).ovr = 61;
    career.Open<ProfilePage>(ProfilePage::Past);
    const auto told = [&] { return root.FindClass("peak__told")->WholeText(); };
    EXPECT_NE(told().find("Сейчас"), std::string::npos);
    EXPECT_FALSE(screen.Click("chart-next"));
    ASSERT_TRUE(screen.Click("chart-previous"));
    EXPECT_TRUE(told().starts_with("61"));
    EXPECT_FALSE(screen.Click("chart-previous"));
    ASSERT_TRUE(Tap("Голы / передачи"));
    EXPECT_TRUE(told().starts_with("0 / 0")) << "the season stays chosen";
}

TEST_F(ProfileTest, AVeteranChoosesWhatHeStaysFor) {
    career.Open<ProfilePage>(ProfilePage::Past);
    EXPECT_EQ(root.FindClass("last"), nullptr);
    hero.ageYears = 35;
    career.RefillAll();
    ASSERT_TRUE(Tap("Последний трофей"));
    EXPECT_EQ(data.career.lateGoal, LateGoal::None);
    ASSERT_TRUE(Tap("Взять цель"));
    EXPECT_EQ(data.career.lateGoal, LateGoal::LastTrophy);
    EXPECT_NE(root.Find("late-goal-active"), nullptr);
    EXPECT_FALSE(Tap("Повести за собой"));
}

TEST_F(ProfileTest, HisTournamentsStandWithTheirPrizes) {
    NationalState& national = data.national;
    career.Open<ProfilePage>(ProfilePage::Past);
    const auto shows = [&](std::string_view text) {
        return root.WholeText().find(text) != std::string::npos;
    };
    EXPECT_TRUE(shows("Вызова пока не было"));
    national.calledUp = true;
    career.RefillAll();
    EXPECT_TRUE(shows("Ты в составе"));
    national.caps = 9;
    national.tournamentsPlayed = national.tournamentsWon = 1;
    NationalTournamentRecord& cup = national.tournamentHistory.emplace_back();
    cup.displayName = "Cup";
    cup.won = true;
    cup.topScorer = AwardCandidate{.name = "Ervin Dalgor", .goals = 5};
    career.RefillAll();
    EXPECT_TRUE(shows("выиграно 1"));
    EXPECT_FALSE(shows("Ervin Dalgor")) << "the prizes are not decided yet";
    cup.awardsResolved = true;
    career.RefillAll();
    EXPECT_TRUE(shows("Ervin Dalgor"));
}
