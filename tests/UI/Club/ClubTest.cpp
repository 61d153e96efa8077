// The club's page and the trust behind it.
#include "Season/LeagueService.h"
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
    ASSERT_TRUE(Tap("Открыть контракт"));
    EXPECT_EQ(career.Top()->Name(), "contract");
}
