#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "Platform/FloatBits.h"
#include "Platform/Json.h"
#include "Platform/Random.h"

namespace records_in_test {  // a nameless one holds no records for the web's compiler

enum class Mood { Calm, Angry = 4 };
ENUM_NAMES(Mood, Calm, Angry)

struct Row {
    std::string club;
    int points = 3;
    RECORD(Row, club, points)
};

struct Wage {
    int64_t amount = 0;
    int weeksLate = 0;
    RECORD_PART(Wage, "wage, wageWeeksLate", amount, weeksLate)
};

struct Season {
    int64_t money = 0;
    float form = 0.7f;
    Mood mood = Mood::Calm;
    std::array<int, 3> attributes{};
    std::vector<Row> rows;
    StableList<Row> seats;
    std::optional<Row> agent;
    std::vector<std::string> names;
    bool open = false;
    Wage wage;
    Transient<int> cache;
    RECORD_WITH_CACHE(Season, cache, money, form, mood, attributes, rows, seats, agent, names, open,
                      wage)
};

struct Packed {
    std::string packed;
    std::vector<int> values;  // kept in `packed` when saved
    RECORD(Packed, packed, values)
    void BeforeWrite() {
        for (int value : values)
            packed += std::to_string(value) + ";";
        values.clear();
    }
    void AfterRead() { values.push_back(static_cast<int>(packed.size())); }
};

struct One {
    float value = 0.5f;
    RECORD(One, value)
};

}  // namespace records_in_test
using namespace records_in_test;

TEST(Record, ReadsWhatItWrote) {
    Season season;
    season.money = 9'007'199'254'740'993;
    season.mood = Mood::Angry;
    season.attributes = {1, 2, 3};
    season.rows = {{"Мирный \"А\"\n", 5}};
    season.seats.push_back({"b", 1});
    season.names = {"", "x"};
    season.agent = Row{"agent", 0};
    const std::string text = WriteJson(season);
    EXPECT_TRUE(
        text.starts_with(R"({"money":9007199254740993,"form":0.7,"mood":4,"attributes":[1,2,3])"));

    for (const std::string& form : {text, WriteJson(season, Json::Style::Indented)}) {
        Season read;
        std::vector<std::string> problems;
        ASSERT_TRUE(ReadJson(form, read, &problems));
        EXPECT_TRUE(problems.empty());
        EXPECT_TRUE(SameRecord(season, read));
    }
}

TEST(Record, AnAbsentRecordIsAbsentAgain) {
    Season read;
    read.agent = Row{"left over", 1};
    ASSERT_TRUE(ReadJson(WriteJson(Season{}), read));
    EXPECT_FALSE(read.agent);
}

TEST(Record, ReadsTolerantlyAndTellsWhatItPassedOver) {
    const char* text = R"({"mony":{"deep":[1,{}]},"form":"fast","mood":"Angry","attributes":[7,8],
        "rows":[{"club":"a"},{"club":1,"points":2.5}],"names":null,"money":12,
        "mood":3,"form":1e300})";
    Season season;
    std::vector<std::string> problems;
    ASSERT_TRUE(ReadJson(text, season, &problems));
    EXPECT_EQ(season.money, 12);
    EXPECT_EQ(season.form, 0.7f);
    EXPECT_EQ(season.mood, Mood::Angry);
    EXPECT_EQ(season.attributes, (std::array<int, 3>{7, 8, 0}));
    EXPECT_EQ(season.rows[0].points, 3);
    EXPECT_EQ(problems, (std::vector<std::string>{
                            "the file: unknown key \"mony\"",
                            "form: a text is not expected here",
                            "attributes: the list must have 3 values",
                            "rows[1].club: a number is not expected here",
                            "rows[1].points: a whole number is expected",
                            "names: null is not expected here",
                            "mood: there is no value 3",
                            "form: the number is out of range",
                        }));
}

TEST(Record, ABrokenTextChangesNothing) {
    Season season;
    season.money = 5;
    for (const char* text : {"", "{", R"({"money":1)", "[]", "null", R"({"money":1}x)"}) {
        EXPECT_FALSE(ReadJson(text, season)) << text;
        EXPECT_EQ(season.money, 5) << text;
    }
}

TEST(Record, EveryFloatSurvives) {
    Random random(1);
    for (int i = 0; i < 20'000; ++i) {
        const One one{FloatOf(static_cast<uint32_t>(random.Next()) * 2 + random.Next(2))};
        if (!std::isfinite(one.value)) continue;
        One read;
        ASSERT_TRUE(ReadJson(WriteJson(one), read));
        ASSERT_EQ(BitsOf(read.value), BitsOf(one.value)) << WriteJson(one);
    }
    EXPECT_EQ(WriteJson(One{std::numeric_limits<float>::infinity()}), R"({"value":0.5})");
}

TEST(Record, HooksWorkOnTheWrittenCopy) {
    Packed packed{"", {10, 20}};
    EXPECT_EQ(WriteJson(packed), R"({"packed":"10;20;","values":[]})");
    EXPECT_TRUE(packed.packed.empty());
    Packed read;
    ASSERT_TRUE(ReadJson(WriteJson(packed), read));
    EXPECT_EQ(read.values, std::vector<int>{6});
}

TEST(Record, WritesInSlices) {
    Season season;
    season.rows.resize(1000);
    Json::Writer writer(Reflect::RecordTypeOf<Season>(), &season);
    int slices = 1;
    while (!writer.Continue(1000))
        ++slices;
    EXPECT_GT(slices, 10);
    EXPECT_EQ(writer.TakeText(), WriteJson(season));
}

TEST(Record, KeepsTheFieldsOfAPartAmongItsOwn) {
    Season season;
    season.wage = {900, 2};
    const std::string json = WriteJson(season);
    EXPECT_NE(json.find("\"wage\":900,\"wageWeeksLate\":2"), json.npos) << json;
    Season read;
    ASSERT_TRUE(ReadJson(json, read));
    EXPECT_TRUE(SameRecord(season, read));
}
