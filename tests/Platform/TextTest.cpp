#include "Platform/Text.h"

#include <gtest/gtest.h>

#include "Platform/Hash.h"
#include "Platform/Random.h"

TEST(Text, ChangesCaseOfEveryAlphabetInUse) {
    const std::pair<const char*, const char*> cases[] = {{"miro çalğan", "MIRO ÇALĞAN"},
                                                         {"ёжик їжак ґанок", "ЁЖИК ЇЖАК ҐАНОК"},
                                                         {"žluťoučký øæ", "ŽLUŤOUČKÝ ØÆ"},
                                                         {"łódź", "ŁÓDŹ"}};
    for (const auto& [small, capital] : cases) {
        EXPECT_EQ(Text::Upper(small), capital);
        EXPECT_EQ(Text::Lower(capital), small);
        EXPECT_TRUE(Text::EqualsIgnoreCase(small, capital));
    }
    EXPECT_EQ(Text::UpperTurkish("ilgı"), "İLGI");
    EXPECT_EQ(Text::LowerTurkish("İLGI"), "ilgı");
    EXPECT_EQ(Text::UpperFirst("ещё гол"), "Ещё гол");
}

TEST(Text, FindsAndSortsAsAReaderWould) {
    EXPECT_TRUE(Text::ContainsIgnoreCaseAndAccents("Берёзово", "БЕРЕЗ"));
    EXPECT_TRUE(Text::ContainsIgnoreCaseAndAccents("Simon Kjær", "kjaer"));
    EXPECT_FALSE(Text::ContainsIgnoreCaseAndAccents("Шура", "с")) << "though it is \"sh\" in Latin";
    EXPECT_FALSE(Text::ContainsIgnoreCase("Берёзово", "берез"));
    EXPECT_LT(Text::CompareForReader("ёлка", "жук"), 0);
    EXPECT_LT(Text::CompareForReader("ель", "ёль"), 0);
    EXPECT_GT(Text::CompareForReader("Zola", "abel"), 0);
}

TEST(Text, BrokenBytesDoNoHarm) {
    EXPECT_EQ(Text::Length("\xD0"), 1u);
    EXPECT_EQ(Text::Length("a\xFF\xD0z"), 4u);
    EXPECT_EQ(Text::First("Жук", 2), "Жу");
}

// Saves hold what was rolled from these.
TEST(Hash, IsTheSameForever) {
    EXPECT_EQ(Hash::Fnv1a("foobar"), 0xBF9CF968u);
    EXPECT_EQ(Hash::Polynomial("ab", 17, 31), (17u * 31 + 'a') * 31 + 'b');
    EXPECT_NE(Hash::Fnv1a("Ж"), Hash::Fnv1a("Д"));
}

TEST(Random, IsTheSameForeverAndStaysInRange) {
    Random random(42);
    const int first[] = {random.Next(1000), random.Next(1000), random.Next(1000)};
    Random again(42);
    for (int value : first)
        EXPECT_EQ(again.Next(1000), value);
    double sum = 0;
    for (int i = 0; i < 10'000; ++i) {
        const double value = random.NextDouble();
        ASSERT_TRUE(value >= 0 && value < 1);
        sum += value;
        const int whole = random.Next(-3, 4);
        ASSERT_TRUE(whole >= -3 && whole < 4);
    }
    EXPECT_NEAR(sum / 10'000, 0.5, 0.02);
    EXPECT_EQ(random.Next(0), 0);
    EXPECT_EQ(random.Next(5, 5), 5);
}

TEST(Random, DrawsByWeight) {
    Random random(7);
    const int weights[] = {0, 1, 3, 0};
    const auto own = [](int weight) { return weight; };
    int drawn[4] = {}, nobody = 0;
    for (int i = 0; i < 10'000; ++i) {
        ++drawn[random.ByWeight(weights, own) - weights];
        nobody += !random.ByWeight(weights, own, 8);
    }
    EXPECT_EQ(drawn[0] + drawn[3], 0);
    EXPECT_NEAR(drawn[2], 7500, 200);
    EXPECT_NEAR(nobody, 5000, 200);
    EXPECT_FALSE(random.ByWeight(weights, [](int) { return 0; }));
}
