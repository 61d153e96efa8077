// Texts, numbers, counts and money in the languages of the game.
#include <gtest/gtest.h>

#include <filesystem>

#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Core/Retelling.h"
#include "Platform/Files.h"
#include "Platform/Log.h"
#include "Platform/Preferences.h"
#include "Platform/Resources.h"

namespace {

constexpr const char* kEnglish = R"({
    "entries": [
        {"ru": "Матч окончен", "en": "Full time"},
        {"ru": "Пусто", "en": "", "tr": ""},
        {"ru": "{0} против {1}", "en": "{0} v {1"},
        {"ru": "Голов: {0}", "en": "Goals: {0}"},
        {"ru": "{0}-е место", "en": "{0:th} place"},
        {"ru": "кубок|Финал", "en": "The Final"},
        {"ru": "Финал", "en": "Final"}],
    "plurals": [
        {"ru": "гол", "one": "goal", "other": "goals"},
        {"ru": "год", "one": "year", "other": "years"},
        {"ru": "возраст|год", "one": "year old", "other": "years old"}]})";

class Texts : public testing::Test {
protected:
    ~Texts() override { Localization::ResetForTests(); }
};

std::string In(GameLanguage language, double value, std::string_view pattern) {
    return FormatNumber(value, pattern, Localization::Info(language).Numbers).value_or("malformed");
}

}  // namespace

TEST_F(Texts, AreShownInTheLanguageOfTheGame) {
    EXPECT_EQ(L::T("Матч окончен"), "Матч окончен");
    EXPECT_EQ(L::T("Лига чемпионов"), "Champions Cup");
    EXPECT_EQ(L::C("турнир", "Лига чемпионов"), "Лига чемпионов");
    Localization::UseForTests(GameLanguage::English, kEnglish);
    EXPECT_EQ(L::T("Матч окончен"), "Full time");
    EXPECT_EQ(L::T("Пусто"), "Пусто");
    EXPECT_EQ(L::T("гол"), "goal");
    EXPECT_EQ(L::C("кубок", "Финал"), "The Final");
    EXPECT_EQ(L::C("лига", "Финал"), "Final");
    EXPECT_EQ(L::T("Мат") + "!", "Мат!");
    const std::string kept = "(" + L::T("Финал") + ")";
    EXPECT_EQ(kept, "(Final)");
}

TEST_F(Texts, TakeTheirArgumentsAsTheyAre) {
    Localization::UseForTests(GameLanguage::English, kEnglish);
    EXPECT_EQ(L::F("Голов: {0}", 3), "Goals: 3");
    EXPECT_EQ(L::F("Голов: {0}", "{0}<b>"), "Goals: {0}<b>");
    // A translation that cannot be filled gives way to the Russian text.
    EXPECT_EQ(L::F("{0} против {1}", "A", "B"), "A против B");
    EXPECT_EQ(L::F("{1}, {0}, {1} {{}}", 1, 2.5), "2.5, 1, 2.5 {}");
    EXPECT_EQ(L::F("{0} и {1}", 1), "{0} и {1}");
}

TEST_F(Texts, CountPlacesInEnglish) {
    Localization::UseForTests(GameLanguage::English, kEnglish);
    for (const auto& [place, written] : {std::pair{1, "1st"},
                                         {2, "2nd"},
                                         {3, "3rd"},
                                         {4, "4th"},
                                         {10, "10th"},
                                         {11, "11th"},
                                         {13, "13th"},
                                         {21, "21st"},
                                         {112, "112th"}}) {
        EXPECT_EQ(L::F("{0}-е место", place), std::string(written) + " place");
        EXPECT_EQ(L::F("{0}-е место", std::to_string(place)), std::string(written) + " place");
    }
}

TEST_F(Texts, WriteNumbersByPattern) {
    const struct {
        double value;
        const char* pattern;
        const char* russian;
        const char* english;
    } cases[] = {
        {12.5, "0.#", "12,5", "12.5"},
        {12.0, "0.#", "12", "12"},
        {7.25, "F1", "7,2", "7.2"},
        {0.456, "P0", "46%", "46%"},
        {0.4567, "P1", "45,7%", "45.7%"},
        {1234567, "N0", "1\u00A0234\u00A0567", "1,234,567"},
        {-0.04, "+0.0;−0.0;0.0", "0,0", "0.0"},
        {-0.04, "+0.0;−0.0", "+0,0", "+0.0"},
        {-1.26, "+0.0;−0.0;0.0", "−1,3", "−1.3"},
        {0.035, "+0.0%;−0.0%;0%", "+3,5%", "+3.5%"},
        {-3, "+0;-0;0", "-3", "-3"},
        {1.5, "0.00'×'", "1,50×", "1.50×"},
        {7, "00", "07", "07"},
        {7, "D2", "07", "07"},
        {0.5, "F0", "0", "0"},
        {-2.5, "0.0", "-2,5", "-2.5"},
        {0.12345, "0.####", "0,1234", "0.1234"},
        {1, "text", "malformed", "malformed"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(In(GameLanguage::Russian, c.value, c.pattern), c.russian) << c.pattern;
        EXPECT_EQ(In(GameLanguage::English, c.value, c.pattern), c.english) << c.pattern;
    }
    EXPECT_EQ(In(GameLanguage::Turkish, -0.5, "P0"), "-%50");
    EXPECT_EQ(In(GameLanguage::Turkish, -0.025, "+0.0%;−0.0%"), "−%2,5");
}

TEST_F(Texts, CountInTheRightNumber) {
    const struct {
        int count;
        const char* russian;
    } cases[] = {{1, "1 гол"},     {2, "2 гола"},      {5, "5 голов"},   {0, "0 голов"},
                 {11, "11 голов"}, {21, "21 гол"},     {34, "34 гола"},  {101, "101 гол"},
                 {-1, "-1 гол"},   {112, "112 голов"}, {-22, "-22 гола"}};
    for (const auto& c : cases)
        EXPECT_EQ(Plural::Goals(c.count), c.russian);
    EXPECT_EQ(Plural::Age(17), "17 лет");

    Localization::UseForTests(GameLanguage::English, kEnglish);
    EXPECT_EQ(Plural::Goals(0), "0 goals");
    EXPECT_EQ(Plural::Goals(21), "21 goals");
    EXPECT_EQ(Plural::Age(17), "17 years old");
    EXPECT_EQ(Plural::Matches(2), "2 матча");
    Localization::UseForTests(GameLanguage::PortugueseBrazil, kEnglish);
    EXPECT_EQ(Plural::Goals(0), "0 goal");
}

TEST_F(Texts, CountAnewWhatNobodyHasCountedSinceTheStart) {
    Localization::UseForTests(
        GameLanguage::English,
        R"({"plurals": [{"ru": "запись", "one": "record", "other": "records"}]})");
    EXPECT_EQ(Retelling(GameLanguage::Russian).Tell("5 записей"), "5 records");
}

TEST_F(Texts, WriteMoney) {
    const struct {
        int64_t amount;
        const char* russian;
    } cases[] = {
        {0, "\u2060$0"},
        {12'500, "\u2060$12\u00A0500"},
        {999'999, "\u2060$999\u00A0999"},
        {1'000'000, "\u2060$1\u00A0млн"},
        {1'250'000, "\u2060$1,3\u00A0млн"},
        {99'960'000, "\u2060$100\u00A0млн"},
        {123'456'789, "\u2060$123\u00A0млн"},
        {1'234'567'890, "\u2060$1235\u00A0млн"},
        {-2'500'000, "−\u2060$2,5\u00A0млн"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(Money::Format(c.amount), c.russian);
    EXPECT_EQ(Money::Signed(5), "+\u2060$5");
    for (const auto& [amount, price] : {std::pair{0, 0}, {20, 100}, {149, 100}, {150, 200}})
        EXPECT_EQ(Money::InSteps(amount, 100), price) << amount;
    EXPECT_EQ(Money::Signed(0), "\u2060$0");
    Localization::UseForTests(GameLanguage::English, kEnglish);
    EXPECT_EQ(Money::Format(1'500'000), "\u2060$1.5M");
}

TEST_F(Texts, ReadSumsAsTheyAreTypedInALanguage) {
    const struct {
        GameLanguage language;
        const char* typed;
        std::optional<int64_t> sum;
    } cases[] = {
        {GameLanguage::Russian, " 1 250\u00A0000 ", 1'250'000},
        {GameLanguage::Russian, "12\u2009500", 12'500},
        {GameLanguage::Russian, "12,500", {}},
        {GameLanguage::English, "12,500", 12'500},
        {GameLanguage::English, "12.500", {}},
        {GameLanguage::English, "0", 0},
        {GameLanguage::English, "-5", {}},
        {GameLanguage::English, "+5", {}},
        {GameLanguage::English, "5k", {}},
        {GameLanguage::English, " ", {}},
        {GameLanguage::English, "99999999999999999999", {}},
        {GameLanguage::PortugueseBrazil, "12.500", 12'500},
    };
    for (const auto& c : cases) {
        Localization::UseForTests(c.language, kEnglish);
        EXPECT_EQ(Money::Read(c.typed), c.sum) << c.typed;
    }
}

TEST_F(Texts, FollowTurkishLetters) {
    EXPECT_EQ(L::ToUpperGame("istanbul"), "ISTANBUL");
    Localization::UseForTests(GameLanguage::Turkish, "{}");
    EXPECT_EQ(L::ToUpperGame("istanbul"), "İSTANBUL");
    EXPECT_EQ(L::ToLowerGame("IĞDIR"), "ığdır");
}

TEST_F(Texts, AreInTheLanguageThatTheDeviceNames) {
    const std::pair<const char*, GameLanguage> cases[] = {
        {"ru_RU.UTF-8", GameLanguage::Russian},
        {"be", GameLanguage::Russian},
        {"tr", GameLanguage::Turkish},
        {"tr.UTF-8", GameLanguage::Turkish},
        {"uk_UA@euro", GameLanguage::Ukrainian},
        {"es-ES", GameLanguage::SpanishLatam},
        {"PT-br", GameLanguage::PortugueseBrazil},
        {"bem-ZM", GameLanguage::English},
        {"C.UTF-8", GameLanguage::English},
        {"", GameLanguage::English},
    };
    for (const auto& [named, language] : cases)
        EXPECT_EQ(Localization::FromSystem(named), language) << named;
    // A page has answered already, in the game's own words.
    for (const LanguageInfo& info : Localization::Languages())
        EXPECT_EQ(Localization::FromSystem(info.Code), info.Id) << info.Code;
}

TEST_F(Texts, KeepTheChosenLanguage) {
    const std::string folder = testing::TempDir() + "brisola_languages";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder + "/translations/en");
    std::filesystem::create_directories(folder + "/translations/tr");
    ASSERT_TRUE(Files::Write(folder + "/translations/en/match.json", kEnglish));
    ASSERT_TRUE(Files::Write(folder + "/translations/tr/match.json",
                             R"({"entries": [{"ru": "Финал", "en": "Final", "tr": "Finali"}]})"));
    Resources::UseFolder(folder);
    Files::UseDataFolder(folder);
    Preferences::Reload();

    int changes = 0;
    const int number = Localization::Changed().Add([&] { ++changes; });
    Localization::Set(GameLanguage::Russian);  // as it is
    Localization::Set(static_cast<GameLanguage>(17));
    EXPECT_EQ(changes, 0);
    Localization::Set(GameLanguage::Turkish);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(L::T("Финал"), "Finali");
    Localization::Changed().Remove(number);

    Localization::ResetForTests();
    Preferences::Reload();
    Localization::Load();
    EXPECT_EQ(Localization::Current(), GameLanguage::Turkish);
    EXPECT_EQ(Localization::TIn(GameLanguage::English, "Матч окончен"), "Full time");
    const std::vector<std::string> keys = {"Матч окончен", "Финал"};
    EXPECT_EQ(Localization::KeyOf("Final", keys), "Финал");
    EXPECT_EQ(Localization::KeyOf("Финал", keys), "Финал");
    EXPECT_EQ(Localization::KeyOf("Half-time", keys), std::nullopt);
    Resources::UseFolder(CONTENT_FOLDER);
}

TEST_F(Texts, ReportWhatHasNoTranslation) {
    std::vector<std::string> lines;
    const int number = Log::Subscribe(
        [&](Log::Level, std::string_view text, std::string_view) { lines.emplace_back(text); });
    Localization::UseForTests(GameLanguage::English, kEnglish);
    Localization::ReportMissing(true);
    Localization::MarkTranslated("Клуб «Заря» wins");
    for (const char* text : {"Новый текст", "Новый текст", "Финал", "Клуб «Заря» wins", "GOAL"})
        L::T(text);
    Localization::ReportMissing(false);
    Log::Unsubscribe(number);
    EXPECT_EQ(lines, std::vector<std::string>{"[Localization] нет перевода: Новый текст"});
}
