// What the end of a career tells: true of a legend, of a man whom nobody wrote about, and of a boy
// who had to stop.
#include "Records/Hall.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Hero/ProfilePage.h"
#include "UI/Screens/Honours/EpiloguePage.h"
#include "UI/Screens/Honours/FinishedCareer.h"
#include "UI/Screens/Honours/HallPage.h"
#include "UI/Screens/Honours/PosterPage.h"

namespace {

class LastWhistle : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        data.player.firstName = "Luka";
        data.player.lastName = "Veresov";
        data.player.retired = true;
    }

    SeasonRecord& Live(int seasons, const char* clubId) {
        for (int season = 0; season < seasons; ++season) {
            SeasonRecord& record = data.career.history.emplace_back();
            record.season = static_cast<int>(data.career.history.size());
            record.clubId = clubId;
            record.matches = 30;
            data.player.totals.matches += 30;
            ++data.player.ageYears;
        }
        data.career.clubId = clubId;
        return data.career.history.back();
    }

    std::string WholeEpilogue() {
        std::string told;
        career.CloseAll();
        career.Open<EpiloguePage>();
        for (int step = 0; step < 6; ++step) {
            told += root.WholeText() + "\n";
            screen.Click("epilogue-next");
        }
        return told;
    }
};

}  // namespace

TEST_F(LastWhistle, ALegendHasEverythingToldOfHim) {
    Live(9, "manchester1").ballonDor = true;
    data.career.history.back().worldPlace = 1;
    Live(8, "barcelona1").continentalCup = true;
    data.career.captain = true;
    data.national.caps = 88;
    data.national.goals = 31;
    data.national.tournamentsWon = 3;  // the first before careers kept which
    for (int season : {4, 8})
        data.national.tournamentHistory.push_back({.tournamentId = "nt_world",
                                                   .displayName = "Чемпионат мира",
                                                   .season = season,
                                                   .won = true});
    const std::string told = WholeEpilogue();
    for (const char* text :
         {"17 сезонов", "провожал тебя стоя", "За сборную: 88 матчей, 31 гол", "Золотой мяч",
          "Еврокубок", "Чемпионат мира 2034: золото", "#1", "Лучший сезон: 1-е место в мире.",
          "Легенда", "мирового футбола", "Тренер"})
        EXPECT_NE(told.find(text), told.npos) << text;

    const std::string text = TextOf(Summary(*career.career));
    EXPECT_NE(text.find("Трофеи: Золотой мяч, Чемпионат мира ×2, Турнир со сборной, Еврокубок"),
              text.npos)
        << text;
    EXPECT_NE(text.find("Luka Veresov (ST)"), text.npos) << text;
}

TEST_F(LastWhistle, AnHonestManIsToldNoLies) {
    Live(14, "manchester1").promoted = true;
    const std::string told = WholeEpilogue();
    for (const char* text : {"За сборную сыграть не позвали.", "Повышений в классе: 1",
                             "В мировой гонке ты не бывал", "Крепкий", "профессионал"})
        EXPECT_NE(told.find(text), told.npos) << text;
    data.career.history.back().promoted = false;
    data.career.history.back().worldPlace = 34;
    const std::string bare = WholeEpilogue();
    EXPECT_NE(bare.find("Полка пуста. Так бывает"), bare.npos);
    EXPECT_NE(bare.find("Лучший сезон: 34-е место в мире."), bare.npos);
}

TEST_F(LastWhistle, AMedalStandsAmongHisCupsAsAMedal) {
    Live(3, "manchester1").leagueCup = true;
    data.career.challengeId = "scorer";
    data.career.challengeMedal = 1;
    career.Open<PosterPage>();
    EXPECT_EQ(root.FindAllClass("poster__trophy").size(), 2u);
    EXPECT_EQ(root.FindAllClass("season-trophy").size(), 1u);
    EXPECT_EQ(root.FindAllClass("medal").size(), 1u);
}

TEST_F(LastWhistle, HisProfilePromisesNothingMore) {
    Live(14, "manchester1");
    data.career.season = 15;
    data.national.calledUp = true;
    for (const ProfilePage::Tab tab : {ProfilePage::Player, ProfilePage::Past}) {
        career.CloseAll();
        career.Open<ProfilePage>(tab);
        const std::string told = root.WholeText();
        for (const char* text : {"впереди", "пока", "ещё не было", "Сейчас", "2040/41"})
            EXPECT_EQ(told.find(text), told.npos) << text << " in " << told;
        EXPECT_NE(told.find("За сборную сыграть не позвали."), told.npos);
    }
    EXPECT_TRUE(screen.Click("profile-share"));  // it had gone with the epilogue
    EXPECT_EQ(career.Top()->Name(), "poster");
    data.career.history.clear();  // his challenge ended before his first match
    career.CloseAll();
    career.Open<ProfilePage>(ProfilePage::Past);
    EXPECT_EQ(root.WholeText().find("когда завершится"), std::string::npos);
}

TEST_F(LastWhistle, WhoeverStoppedYoungHasOneAge) {
    const auto faces = [&] {
        career.CloseAll();
        career.Open<PosterPage>();
        return root.FindAllClass("poster__face").size();
    };
    data.player.ageYears = 17;
    Live(5, "manchester1");
    EXPECT_EQ(faces(), 1u);
    Live(12, "manchester1");
    EXPECT_EQ(faces(), 2u);
    data.player.portraitId = 0;
    EXPECT_EQ(faces(), 0u);
    EXPECT_TRUE(root.FindClass("poster__shirt"));
}

TEST_F(LastWhistle, TheCleanFrameHoldsNothingButThePoster) {
    career.Open<PosterPage>();
    EXPECT_TRUE(screen.Click("poster-send"));
    EXPECT_NE(root.WholeText().find("Скопировано"), std::string::npos);
    EXPECT_TRUE(screen.Click("poster-clean"));
    EXPECT_FALSE(root.Find("poster-close"));
    screen.Press(*root.FindClass("poster"), {100, 100});
    EXPECT_TRUE(screen.Click("poster-close"));
    EXPECT_FALSE(career.Top());
}

TEST_F(LastWhistle, TheHallKnowsWhoFollowsWhom) {
    HallEntry father;
    father.lastName = "Calden";
    father.countryId = "esp";
    father.rank = 9;  // of a game to come
    father.rankTitle = "Бог футбола";
    father.clubIds = {"rio1", "manchester1"};
    father.mainClubId = "rio1";
    father.clubId = "manchester1";
    father.continentalCups = 1;
    father.tournamentsWon = 1;
    HallEntry lost;
    lost.lastName = "Young";
    lost.countryId = "esp";
    lost.challengeId = "scorer";
    lost.challengeMedal = -1;
    lost.heirOfKey = 7;
    lost.heirOfName = "Jan Calden";
    lost.generation = 2;
    career.Open<HallPage>(std::vector{father, lost});
    const auto cards = root.FindAllClass("hall__card");
    ASSERT_EQ(cards.size(), 2u);
    const std::string first = cards[0]->WholeText(), second = cards[1]->WholeText();
    EXPECT_NE(first.find("Бог футбола"), first.npos);
    EXPECT_NE(first.find("Континентальный кубок"), first.npos)
        << "nobody there wins a European one";
    EXPECT_NE(first.find("Турнир со сборной"), first.npos);
    EXPECT_NE(first.find("Продолжить династию"), first.npos);
    EXPECT_NE(first.find("Закончил карьеру в «Манчестер Альбион»"), first.npos);
    EXPECT_NE(TextOf(Summary(father, Shipped().world)).find("Calden · Рио Гуанабара"), first.npos)
        << "as on his poster";
    EXPECT_NE(second.find("Отец — Jan Calden · поколение 2"), second.npos);
    EXPECT_NE(second.find("не пройдено"), second.npos);
    EXPECT_EQ(second.find("Продолжить династию"), second.npos);
}
