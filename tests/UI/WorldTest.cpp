// Clubs and players of the world, as a player goes from one to the next and back again.
#include "Core/Plural.h"
#include "Records/Window.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Ways.h"
#include "UI/Screens/World/ClubDossierPage.h"
#include "UI/Screens/World/PlayerCardPage.h"
#include "UI/Screens/World/WindowTransfersPage.h"
#include "World/ScorerService.h"

namespace {

class DossierTest : public ScreenTest {
protected:
    std::string Neighbour() {
        for (const std::string& club :
             career.career->World().DivisionOfClub(data.career.clubId)->clubIds)
            if (club != data.career.clubId) return club;
        return {};
    }
    const ScorerState& PlayerOf(const std::string& club) {
        return *ScorerService::SquadOf(data.world, club).front();
    }
    std::string Top() { return std::string(career.Top()->Name()); }
    Element& Shown(std::string_view page) {
        return *root.FindAllClass("page--" + std::string(page)).back();
    }
    void Move(const ScorerState& player, const std::string& to, int64_t fee, int day) {
        TransferRecord& move = data.world.window.summerLog.emplace_back();
        move.playerId = player.id;
        move.name = player.name;
        move.fromClubId = player.clubId;
        move.toClubId = to;
        move.fee = fee;
        move.day = day;
    }
};

}  // namespace

TEST_F(DossierTest, TheWalkGoesBackStepByStepOrEndsAtOnce) {
    career.Open<TablePage>();
    const std::string club = Neighbour();
    ASSERT_TRUE(screen.Click("club-" + club));
    for (const bool atOnce : {false, true}) {
        ASSERT_TRUE(screen.Click("dossier-" + club));
        EXPECT_EQ(root.Find("dossier-back"), nullptr) << "the walk begins here";
        ASSERT_TRUE(screen.Click(*Shown("dossier").FindClass("row")));
        ASSERT_EQ(Top(), "player");
        ASSERT_TRUE(screen.Click(*Shown("player").FindClass("dossier-cloth__club")));
        ASSERT_EQ(Top(), "dossier");
        if (atOnce) {
            ASSERT_TRUE(screen.Click(*Shown("dossier").Find("dossier-close")));
        } else {
            ASSERT_TRUE(screen.Click(*Shown("dossier").Find("dossier-back")));
            EXPECT_EQ(Top(), "player");
            EXPECT_TRUE(career.Back());
            EXPECT_EQ(Top(), "dossier");
            EXPECT_TRUE(career.Back());
        }
        ASSERT_EQ(Top(), "table");
        screen.Wait(0.1);
        EXPECT_NE(root.Find("dossier-" + club), nullptr) << "the row that he had opened is closed";
    }
}

TEST_F(DossierTest, OnlyWhatHasAPageIsALink) {
    const std::string club = Neighbour();
    EXPECT_TRUE(ToClub(career, club));
    for (const std::string& none : {data.career.clubId, std::string(), std::string("esp")})
        EXPECT_FALSE(ToClub(career, none)) << none;
    EXPECT_TRUE(ToPlayer(career, PlayerOf(club).id));
    EXPECT_FALSE(ToPlayer(career, 99'999'999));
    EXPECT_FALSE(ToPlayer(career, {0, "Somebody", club}));
}

TEST_F(DossierTest, ARivalIsShownAsHeMeetsHim) {
    const ScorerState& player = PlayerOf(data.career.clubId);
    const auto shows = [&](std::string_view text) {
        return Shown("player").WholeText().find(text) != std::string::npos;
    };
    PersonMemory& memory = data.career.people.emplace_back();
    memory.playerId = player.id;
    memory.role = PersonRole::Rival;
    memory.clubId = Neighbour();
    career.Open<PlayerCardPage>(NamedPlayer{player.id, player.name, player.clubId});
    EXPECT_TRUE(shows("Бывший конкурент"));
    data.career.rival.playerId = player.id;
    data.career.rival.ovr = 93;
    career.RefillAll();
    EXPECT_TRUE(shows("Твой конкурент"));
    EXPECT_TRUE(shows("93"));
    EXPECT_FALSE(shows("Бывший конкурент"));
    EXPECT_EQ(Shown("player").FindClass("dossier-cloth__club")->kind, ElementKind::Plain)
        << "his own club is no link";
}

TEST_F(DossierTest, AClubThatHeLeftInWinterWasHis) {
    const std::string club = Neighbour();
    const auto played = [&](int seasons) {
        return root.WholeText().find("Ты играл здесь: " + Plural::Seasons(seasons)) !=
               std::string::npos;
    };
    data.career.clubsBefore = {club};
    career.Open<ClubDossierPage>(club);
    EXPECT_TRUE(played(1));
    data.career.history.emplace_back().clubsBefore = {club};
    career.RefillAll();
    EXPECT_TRUE(played(2));
}

TEST_F(DossierTest, TheHeroStandsInHisOwnSquadOnly) {
    const auto stands = [&](const std::string& club) {
        career.Open<ClubDossierPage>(club);
        const std::string page = Shown("dossier").WholeText();
        career.CloseAll();
        return page.find(data.player.FullName()) != std::string::npos;
    };
    EXPECT_TRUE(stands(data.career.clubId));
    EXPECT_FALSE(stands(Neighbour()));
}

TEST_F(DossierTest, WhomHeFindsAtHisClubAgainIsNoFormerRival) {
    const std::string& own = data.career.clubId;
    const ScorerState& rival = PlayerOf(own);
    data.career.people.push_back(
        {.name = rival.name, .role = PersonRole::Rival, .clubId = own, .playerId = rival.id});
    career.Open<ClubDossierPage>(own);
    EXPECT_EQ(root.WholeText().find("бывший конкурент"), std::string::npos);
}

TEST_F(DossierTest, InSummerNobodyHasASeason) {
    const ScorerState& player = PlayerOf(Neighbour());
    career.Open<PlayerCardPage>(NamedPlayer{player.id, player.name, player.clubId});
    for (const int weeks : {0, 8}) {
        data.career.offseasonWeeksLeft = weeks;
        career.RefillAll();
        EXPECT_EQ(root.WholeText().find("Этот сезон") == std::string::npos, weeks > 0);
    }
}

TEST_F(DossierTest, WhoeverIsUnknownHasANameAndAClub) {
    career.Open<PlayerCardPage>(NamedPlayer{0, "No Body", Neighbour()});
    EXPECT_NE(Shown("player").WholeText().find("Body"), std::string::npos);
    EXPECT_EQ(Shown("player").FindClass("scale"), nullptr);
    EXPECT_EQ(Shown("player").FindClass("figures"), nullptr);
}

TEST_F(DossierTest, MovesAreShownFortyAtATimeAndFoundByNameOrClub) {
    const std::string club = Neighbour();
    for (int i = 0; i < 41; ++i)
        Move(PlayerOf(data.career.clubId), club, i, 1000 - i);
    data.world.window.summerLog.back().name = "Ёжи Новак";
    data.world.window.summerLog.back().playerId = 0;
    career.Open<WindowTransfersPage>();
    const auto moves = [&] { return root.FindAllClass("move").size(); };
    EXPECT_EQ(moves(), 40u);
    ASSERT_TRUE(screen.Click("window-more"));
    EXPECT_EQ(moves(), 41u);
    EXPECT_EQ(root.Find("window-more"), nullptr);

    auto& search = *root.FindKind<TextField>();
    screen.Type(search, "  ежи ");
    ASSERT_EQ(moves(), 1u);
    EXPECT_EQ(root.FindClass("move")->kind, ElementKind::Plain) << "nobody knows him";
    EXPECT_EQ(root.Find("window-count")->Text(), "Найдено: 1");
    ASSERT_TRUE(Tap("Зима"));  // the search stays
    EXPECT_EQ(moves(), 0u);
    ASSERT_TRUE(screen.Click("window-reset"));
    EXPECT_NE(root.WholeText().find("Переходов пока нет"), std::string::npos);
    ASSERT_TRUE(Tap("Лето"));
    ASSERT_TRUE(Tap("По сумме"));
    EXPECT_NE(root.FindClass("move")->WholeText().find("Новак"), std::string::npos);
    ASSERT_TRUE(screen.Click("window-more"));
    ASSERT_TRUE(screen.Click(*root.FindAllClass("move").back()));
    EXPECT_EQ(Top(), "player");
    EXPECT_TRUE(career.Back());
    screen.Wait(0.1);
    EXPECT_EQ(moves(), 41u) << "the place in the list is lost";
}
