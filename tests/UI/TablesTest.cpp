// Tables, cups and the calendar, as a player goes through them.
#include "ScreenTest.h"
#include "Season/CupService.h"
#include "UI/Screens/Tables/TablePage.h"
#include "World/ScorerService.h"

namespace {

class TablesTest : public ScreenTest {
protected:
    // His last season, in the middle of it: every competition is under way.
    void SetUp() override {
        data = Sample(SampleDay::Twentieth);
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
    data = Sample(SampleDay::First);
    career.Open<TablePage>();
    EXPECT_EQ(Rows().front()->FindClass("table__place")->Text(), "—");
    for (Element* row : Rows())
        EXPECT_EQ(row->Classes().find("zone--"), std::string::npos);
    EXPECT_EQ(root.FindClass("standing"), nullptr);
}

TEST_F(TablesTest, NoLinePartsAHalfYearByWhatTheWholeYearDecides) {
    career.Open<TablePage>();
    EXPECT_NE(root.FindClass("table__row--cut"), nullptr);
    LeagueState& division = *data.world.FindByLeagueId(data.career.leagueId);
    division.previousStage = division.standings;
    career.RefillAll();
    EXPECT_EQ(root.FindClass("table__row--cut"), nullptr);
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
    const LeagueState& division = *career.career->World().DivisionOfClub(data.career.clubId);
    ScorerState& best = *ScorerService::TopScorers(data.world, division, 1).front();
    best.goals = data.player.seasonTotals.goals = data.player.seasonTotals.assists = 90;
    career.Open<TablePage>(TablePage::View::Scorers);
    EXPECT_FALSE(Rows().front()->HasClass("table__row--own")) << "the boot wouldn't be his";
}

// ---- Cups ----

namespace {

class CupsTest : public TablesTest {
protected:
    void SetUp() override {
        TablesTest::SetUp();
        data.world.cups.clear();
        const CountryDef& country = *career.career->World().CountryOfClub(data.career.clubId);
        cup = &data.world.cups.emplace_back();
        cup->cupId = CupService::NationalCupId(country.id);
        cup->countryId = country.id;
        for (const LeagueDef& league : country.divisions)
            for (const ClubEntry& club : league.clubs)
                if (club.id != data.career.clubId) others.push_back(club.id);
    }
    // His own tie is the first.
    void Round(StableList<CupTie>& ties, int round, size_t count, bool played) {
        for (size_t i = 0; i < count; ++i) {
            CupTie& tie = ties.emplace_back();
            tie.round = round;
            tie.homeId = i == 0 ? data.career.clubId : others[2 * i];
            tie.awayId = others[2 * i + 1];
            tie.played = played;
            tie.homeGoals = played ? 2 : 0;
        }
    }
    size_t Ties() { return root.FindAllClass("tie").size(); }

    CupState* cup = nullptr;
    std::vector<std::string> others;
};

}  // namespace

TEST_F(CupsTest, OneTieLeadsToHisNextOpponent) {
    Round(cup->ties, 2, 4, false);
    career.Open<TablePage>(TablePage::View::Cups);
    ASSERT_EQ(root.FindAllClass("tie__note--next").size(), 1u);
    Element* next = root.FindAllClass("tie")[1]->FindClass("tie__note--next");
    ASSERT_NE(next, nullptr);
    EXPECT_EQ(next->Text(), "пройдёте дальше — сыграете с победителем");  // first comes his own
    EXPECT_EQ(root.FindAllClass("bracket__pair").size(), 2u);

    cup->lateEntrants = {others.back()};  // all are drawn again when they come
    career.RefillAll();
    EXPECT_EQ(root.FindClass("tie__note--next"), nullptr);

    cup->lateEntrants.clear();
    cup->ties[0].played = true;  // and lost
    cup->ties[0].awayGoals = 1;
    career.RefillAll();
    EXPECT_EQ(root.FindClass("tie__note--next"), nullptr);
}

TEST_F(CupsTest, BeforeItsDrawACupIsInNoRound) {
    const auto says = [this](const char* text) {
        return root.WholeText().find(text) != std::string::npos;
    };
    cup->pendingEntrants = {data.career.clubId};
    career.Open<TablePage>(TablePage::View::Cups);
    EXPECT_TRUE(says("жеребьёвка впереди"));
    EXPECT_FALSE(says("раунд"));
    cup->started = true;
    career.RefillAll();
    EXPECT_FALSE(says("жеребьёвка впереди"));
}

TEST_F(CupsTest, ALongBracketIsFoldedToWhatConcernsHim) {
    Round(cup->history, 0, 12, true);
    Round(cup->ties, 1, 6, false);
    career.Open<TablePage>(TablePage::View::Cups);
    EXPECT_EQ(Ties(), 7u);
    ASSERT_TRUE(Tap("Вся сетка · пар: 18"));
    EXPECT_EQ(Ties(), 18u);
    ASSERT_TRUE(Tap("Свернуть сетку"));
    EXPECT_EQ(Ties(), 7u);
}

TEST_F(CupsTest, WithoutACupThePageSaysSo) {
    data.world.cups.clear();
    career.Open<TablePage>(TablePage::View::Cups);
    EXPECT_NE(root.FindClass("empty"), nullptr);
}
