// The club's page and the trust behind it.
#include "UI/ScreenTest.h"
#include "UI/Screens/Club/ClubPage.h"

TEST_F(ScreenTest, TheClubStandsInTheMiddleOfItsNeighbours) {
    LeagueState& league = *career.career->World().DivisionOfClub(data.career.clubId);
    const auto places = [&] {
        std::vector<int> own;
        int row = 0;
        for (Element* one : root.FindAllClass("table__row")) {
            if (one->HasClass("table__row--own")) own.push_back(row);
            ++row;
        }
        own.push_back(row);
        return own;
    };
    const auto stand = [&](int points) {
        for (ClubStanding& row : league.standings) {
            row.played = 1;
            row.points = row.clubId == data.career.clubId ? points : 5;
        }
        career.RefillAll();
        return places();
    };
    career.Open<ClubPage>();
    EXPECT_EQ(stand(9), (std::vector{0, 3}));
    EXPECT_EQ(stand(0), (std::vector{2, 3}));
}

TEST_F(ScreenTest, TrustIsToldInWordsAndColours) {
    data.career.coachTrust = 90;
    data.career.teamTrust = 50;
    data.career.fanTrust = 10;
    career.Open<ClubPage>();
    const auto bonds = root.FindAllClass("bonds__one");
    ASSERT_EQ(bonds.size(), 3u);
    EXPECT_NE(bonds[0]->FindClass("is-good"), nullptr);
    EXPECT_EQ(bonds[1]->FindClass("is-good"), nullptr);
    EXPECT_NE(bonds[2]->FindClass("is-bad"), nullptr);

    ASSERT_TRUE(screen.Click(*bonds[0]));
    EXPECT_EQ(career.Top()->Name(), "trust");
    EXPECT_NE(root.WholeText().find("полное доверие"), std::string::npos);
    EXPECT_TRUE(career.Back());
    ASSERT_TRUE(Tap("Сборная"));
    EXPECT_EQ(root.FindAllClass("bond").size(), 4u);
    EXPECT_TRUE(career.Back());
    ASSERT_TRUE(Tap("Открыть контракт"));
    EXPECT_EQ(career.Top()->Name(), "contract");
    ASSERT_TRUE(Tap("Обсудить с клубом"));
    EXPECT_EQ(career.Top()->Name(), "talk");
}

TEST_F(ScreenTest, TheClubTellsHowFarEachTaskIs) {
    DemandState& demand = data.career.demand;
    demand.level = DemandLevel::Starter;
    demand.setSeason = 1;
    demand.tally.matches = 9;
    demand.tally.goals = 4;
    demand.tasks = {
        {.kind = DemandTaskKind::Goals, .bar = 12},
        {.kind = DemandTaskKind::LeaguePlace, .bar = 4},
        {.kind = DemandTaskKind::Matches, .bar = 10, .status = DemandTaskStatus::Done},
        {.kind = DemandTaskKind::Tackles, .bar = 30, .status = DemandTaskStatus::Waived},
    };
    career.Open<ClubPage>();
    const auto tasks = root.FindAllClass("task");
    ASSERT_EQ(tasks.size(), 4u);
    EXPECT_NE(tasks[0]->WholeText().find("Сейчас: 4"), std::string::npos);
    EXPECT_NE(tasks[1]->WholeText().find("решится в мае"), std::string::npos);
    EXPECT_TRUE(tasks[2]->HasClass("task--done"));
    EXPECT_NE(root.WholeText().find("ВЗЯТО 1 ИЗ 3"), std::string::npos);  // one was taken back

    demand.lastVerdict = DemandVerdict::Poor;
    career.RefillAll();
    EXPECT_NE(root.WholeText().find("Прошлый год: с задачами"), std::string::npos);
    demand.tasks.clear();
    career.RefillAll();
    EXPECT_NE(root.WholeText().find("ИТОГ ГОДА"), std::string::npos);
}
