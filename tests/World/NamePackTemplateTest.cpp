#include "World/NamePackTemplate.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "Data/WorldDef.h"
#include "Platform/Files.h"
#include "Platform/Text.h"

TEST(NamePackTemplate, ListsEveryNameAndKeepsWhatThePlayerChanged) {
    const std::string folder = testing::TempDir() + "brisola_names";
    std::filesystem::remove_all(folder);
    Files::UseDataFolder(folder);
    CountryDef country{.id = "aut", .displayName = "Австрия", .nationalTeamName = "Австрия"};
    country.divisions = {{.id = "league_aut_top",
                          .displayName = "Лига",
                          .clubs = {{.id = "a1", .clubName = "A \"One\"", .shortName = "ONE"},
                                    {.id = "a2", .clubName = "A Two"}}}};
    WorldDef world;
    world.countries = {country};

    const int names = NamePackTemplate::Write(&world);
    std::string text = Files::Read(NamePackTemplate::FilePath()).value();
    EXPECT_NE(text.find(R"({"id": "a1", "name": "A \"One\"", "shortName": "ONE"},)"), text.npos);
    EXPECT_NE(text.find(R"({"id": "a2", "name": "A Two"},)"), text.npos);
    EXPECT_NE(text.find(R"({"id": "cup_aut", "name": "Кубок страны: Австрия"},)"), text.npos);
    EXPECT_EQ(text.find("scup_aut"), text.npos);
    EXPECT_TRUE(text.ends_with("\"}\n  ]\n}\n"));

    ASSERT_TRUE(Files::Write(NamePackTemplate::FilePath(), Text::Replace(text, "A Two", "Mine")));
    EXPECT_EQ(NamePackTemplate::Write(&world), names);
    text = Files::Read(NamePackTemplate::FilePath()).value();
    EXPECT_NE(text.find(R"("name": "Mine")"), text.npos);

    ASSERT_TRUE(Files::Write(NamePackTemplate::FilePath(), "not a pack"));
    EXPECT_EQ(NamePackTemplate::Write(&world), names);
    EXPECT_EQ(Files::Read(NamePackTemplate::FilePath() + ".broken"), "not a pack");
    EXPECT_EQ(NamePackTemplate::Write(nullptr), 0);
}
