// Achievements as they are won: one card at a time, or one for many.
#include "UI/Screens/Shell/AchievementToasts.h"

#include "Core/L.h"
#include "UI/ScreenTest.h"

namespace {

class AchievementToastsTest : public ScreenTest {
protected:
    void Win(size_t first, size_t count) {
        std::vector<const AchievementDef*> won;
        for (size_t i = first; i < first + count; ++i)
            won.push_back(&Shipped().achievements[i]);
        toasts.Add(won);
    }
    // What the card tells; empty without one.
    std::string Next() {
        toasts.ShowNext();
        EXPECT_LE(root.FindAllClass("won").size(), 1u);
        const Element* card = root.Find("achievement-toast");
        return card ? card->WholeText() : "";
    }

    AchievementToasts toasts;
};

}  // namespace

TEST_F(AchievementToastsTest, ThreeComeOneAfterTheOther) {
    Win(0, 3);
    for (size_t i = 0; i < 3; ++i) {
        const std::string title = L::T(Shipped().achievements[i].title);
        EXPECT_NE(Next().find(title), std::string::npos);
        screen.Wait(2.5);
        EXPECT_NE(Next().find(title), std::string::npos);  // still the same
        screen.Wait(0.6);
    }
    EXPECT_EQ(Next(), "");
}

TEST_F(AchievementToastsTest, ManyShareACard) {
    Win(0, 1);
    Next();
    Win(1, 4);  // they wait behind the card that is there
    bool opened = false;
    toasts.OpenAlbum = [&] { opened = true; };
    ASSERT_TRUE(screen.Click("achievement-toast"));
    EXPECT_TRUE(opened);
    screen.Wait(0.1);
    int points = 0;
    for (size_t i = 1; i < 5; ++i)
        points += Shipped().achievements[i].Points();
    const std::string told = Next();
    EXPECT_NE(told.find("Открыто достижений: 4"), std::string::npos) << told;
    EXPECT_NE(told.find(std::to_string(points)), std::string::npos) << told;
    for (size_t i = 1; i < 5; ++i)
        EXPECT_NE(told.find(Shipped().achievements[i].title), std::string::npos) << told;
    screen.Wait(6);  // there is more to read
    EXPECT_EQ(Next(), "");
}
