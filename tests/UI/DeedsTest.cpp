// What he did in a season adds up, whoever asks.
#include "UI/Screens/World/Deeds.h"

#include "Flow/Hero.h"
#include "Records/History.h"
#include "UI/ScreenTest.h"

TEST_F(ScreenTest, DeedsOfAllCompetitionsAddUp) {
    StatBook& book = data.player.seasonBook;
    book.Of(StatScope::League) = {.matches = 9, .minutes = 800, .goals = 4, .tackles = 3};
    book.Of(StatScope::National) = {.matches = 2, .minutes = 170, .goals = 1, .tackles = 1};
    const Career& open = *career.career;
    for (const StatKind kind : {StatKind::Goals, StatKind::Tackles, StatKind::Duels}) {
        int sum = 0;
        for (int scope = 0; scope < StatBook::Scopes; ++scope)
            sum += DeedsIn(open, static_cast<StatScope>(scope)).Get(kind);
        EXPECT_EQ(DeedsIn(open).Get(kind), sum);
    }
    // Years later the season tells the same.
    SeasonRecord past;
    past.book = book;
    past.ovr = GameFlow::HeroOvr(open);
    EXPECT_EQ(DeedsIn(open, past).values, DeedsIn(open).values);

    AddPastDeeds(root, open, past);
    EXPECT_NE(root.WholeText().find("Лига"), std::string::npos);
    EXPECT_EQ(root.WholeText().find("Еврокубок"), std::string::npos) << "he never played there";
}
