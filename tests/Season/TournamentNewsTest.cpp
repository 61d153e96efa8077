#include "Season/TournamentNews.h"

#include <gtest/gtest.h>

#include "Records/SaveData.h"
#include "Season/FinishedSeason.h"

namespace {

// A knockout of four clubs; eng_a1 is the strongest, eng_a12 the weakest.
struct News : testing::Test {
    FinishedSeason world{{SmallCountry("eng", {12})}};
    SaveData save;
    CupState* cup = nullptr;
    int day = 100;

    News() {
        save.career.clubId = "eng_a3";
        cup = &save.world.cups.emplace_back();
        cup->cupId = "champions_league";
        cup->displayName = "Кубок";
        cup->started = true;
        cup->clubIds = {"eng_a1", "eng_a12", "eng_a2", "eng_a3"};
        Scan();
    }
    WorldContext Ctx() { return {&world.definition, &save.world}; }
    void Scan() { TournamentNews::Scan(save, Ctx(), day += 7); }
    void Play(const char* home, int goals, int against, const char* away) {
        CupTie tie;
        tie.homeId = home;
        tie.awayId = away;
        tie.homeGoals = goals;
        tie.awayGoals = against;
        tie.played = true;
        cup->history.push_back(tie);
        std::erase(cup->clubIds, tie.LoserId());
    }
    std::vector<std::string> Lines() {
        std::vector<std::string> lines;
        for (const TourEvent& event : save.world.tournamentNews.events)
            if (event.day == day) lines.push_back(TournamentNews::TextOf(event, Ctx()));
        return lines;
    }
};

using Texts = std::vector<std::string>;

}  // namespace

TEST_F(News, TellsUpsetsRoutsAndWhoIsLeft) {
    EXPECT_TRUE(Lines().empty()) << "a first look has nothing to compare";
    Play("eng_a1", 0, 1, "eng_a12");
    Play("eng_a2", 5, 1, "eng_a3");
    Scan();
    EXPECT_EQ(Lines(), (Texts{"Кубок: сенсация — Club eng_a12 1:0 Club eng_a1.",
                              "Кубок: разгром — Club eng_a2 5:1 Club eng_a3.",
                              "Кубок: клубы страны «eng» — дальше прошли 2 из 4.",
                              "Кубок: в финале сыграют Club eng_a12 — Club eng_a2."}));
    Scan();
    EXPECT_TRUE(Lines().empty()) << "old news";

    Play("eng_a2", 8, 0, "eng_a12");
    cup->history.back().twoLegs = true;
    Scan();
    ASSERT_FALSE(Lines().empty());
    EXPECT_EQ(Lines().front(),
              "Кубок: разгром по сумме двух матчей — Club eng_a2 8:0 Club eng_a12.");

    Play("eng_a2", 2, 1, "eng_a12");
    cup->finished = true;
    cup->winnerId = "eng_a2";
    Scan();
    EXPECT_EQ(Lines().back(),
              "Кубок: победитель — Club eng_a2! Финал: Club eng_a2 2:1 Club eng_a12.");
}

TEST_F(News, ALevelFinalWasWonOnPenalties) {
    Play("eng_a2", 2, 1, "eng_a12");
    cup->history.back().homeShootoutGoal = true;  // the second
    cup->finished = true;
    cup->winnerId = "eng_a2";
    Scan();
    EXPECT_EQ(Lines().back(),
              "Кубок: победитель — Club eng_a2! Финал: Club eng_a2 1:1 Club eng_a12, по пенальти.");
}

TEST_F(News, ACupThatBeginsAnewIsNoNews) {
    Play("eng_a1", 0, 9, "eng_a12");
    cup->season = 2;
    Scan();
    EXPECT_TRUE(Lines().empty());
}

TEST_F(News, TellsOfTheHerosCountry) {
    save.career.countryId = "eng";
    CupState& nations = save.world.nationCups.emplace_back();
    nations.cupId = "nt_euro";
    nations.displayName = "Турнир";
    nations.inGroupStage = true;
    nations.groupSize = 4;
    nations.clubIds = {"eng", "x"};
    LeagueState& group =
        nations.groups.push_back(LeagueService::CreateSeason("nt_euro_g0", {"eng", "x"}, 1));
    Scan();
    LeagueService::ApplyResult(group, group.fixtures[0], 2, 2);
    group.round = 1;
    nations.inGroupStage = false;
    Scan();
    const Texts lines = Lines();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_TRUE(lines[0].starts_with("Турнир: eng — x 2:2")) << lines[0];
    EXPECT_EQ(lines[1], "Турнир: выход из группы — eng.");
}
