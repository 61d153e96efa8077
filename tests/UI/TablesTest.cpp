// Tables, cups and the calendar, as a player goes through them.
#include "ScreenTest.h"
#include "UI/Screens/Tables/TablePage.h"

namespace {

class TablesTest : public ScreenTest {
protected:
    // His last season, in the middle of it: every competition is under way.
    static const SaveData& MidSeason() {
        static const auto day = MakeSampleCareer(Shipped(), SampleDay::Twentieth);
        return *day;
    }
    void SetUp() override {
        data = MidSeason();
        ScreenTest::SetUp();
    }

    Element* Button(std::string_view text) {
        for (const char* kind : {"tab", "chip", "tswitch__item", "row", "button"})
            for (Element* button : root.FindAllClass(kind))
                if (button->WholeText().find(text) != std::string::npos) return button;
        return nullptr;
    }
    bool Press(std::string_view text) {
        Element* button = Button(text);
        return button && screen.Click(*button);
    }
    std::vector<Element*> Rows() { return root.FindAllClass("table__row"); }
};

}  // namespace

TEST_F(TablesTest, TheHerosRowIsOpenAndEveryOtherOpensAtATap) {
    career.Open<TablePage>();
    Element& own = *root.FindClass("table__row--own");
    EXPECT_EQ(own.name, "club-" + data.career.clubId);
    const LeagueState& division = *career.career->World().DivisionOfClub(data.career.clubId);
    EXPECT_EQ(Rows().size(), division.clubIds.size());
    EXPECT_EQ(root.FindAllClass("standing").size(), 1u);
    EXPECT_EQ(root.FindAllClass("standing__result").size(), 5u);

    Element& other = *Rows().back();
    ASSERT_TRUE(screen.Click(other));
    EXPECT_EQ(root.FindAllClass("standing").size(), 2u);
    ASSERT_TRUE(screen.Click(other));
    EXPECT_EQ(root.FindAllClass("standing").size(), 1u);
}

TEST_F(TablesTest, BeforeTheFirstRoundNobodyHasAPlaceOrAZone) {
    data = FirstDay();
    career.Open<TablePage>();
    EXPECT_EQ(Rows().front()->FindClass("table__place")->Text(), "—");
    for (Element* row : Rows())
        EXPECT_EQ(row->Classes().find("zone--"), std::string::npos);
    EXPECT_EQ(root.FindClass("standing"), nullptr);
}

TEST_F(TablesTest, AnotherLeagueIsFoundByItsCountryAndLeftAgain) {
    career.Open<TablePage>();
    ASSERT_TRUE(Press("Выбрать чемпионат"));
    auto& search = *root.FindKind<TextField>();
    screen.Type(search, "  мАврикий ");
    EXPECT_NE(root.FindClass("empty"), nullptr);
    screen.Type(search, " бразил");
    const Element& found = *root.FindClass("long-list");
    EXPECT_EQ(found.Children().size(), 2u);
    ASSERT_TRUE(screen.Click(*found.Child(1)));
    EXPECT_EQ(career.Top()->Name(), "table");
    EXPECT_EQ(root.FindClass("table__row--own"), nullptr);
    EXPECT_EQ(Button("Мой клуб"), nullptr);
    EXPECT_NE(root.FindClass("chip--on")->WholeText().find("Бразилии"), std::string::npos);

    ASSERT_TRUE(Press("Моя лига"));
    EXPECT_NE(root.FindClass("table__row--own"), nullptr);
}

TEST_F(TablesTest, TheHeroStandsAmongTheScorersWhateverHisPlace) {
    struct Case {
        int goals;
        size_t rows;
        bool outside;
    };
    for (const Case& given : {Case{90, 15, false}, Case{0, 16, true}}) {
        data.player.seasonTotals.goals = given.goals;
        data.player.seasonTotals.assists = 0;
        TablePage& page = career.Open<TablePage>(TablePage::View::Scorers);
        EXPECT_EQ(Rows().size(), given.rows);
        EXPECT_EQ(root.FindClass("table__gap") != nullptr, given.outside);
        const Element& own = *root.FindClass("table__row--own");
        EXPECT_NE(own.WholeText().find("Alexandropolsky"), std::string::npos);
        EXPECT_EQ(Rows().front() == &own, !given.outside);
        ASSERT_TRUE(Press("Ассисты"));
        EXPECT_EQ(career.Top(), &page);
        career.CloseAll();
    }
}
