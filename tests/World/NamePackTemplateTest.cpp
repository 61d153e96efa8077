#include "World/NamePackTemplate.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "Data/CrestPackService.h"
#include "Data/PackIntake.h"
#include "Data/WorldDef.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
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
    country.superCup.exists = false;
    WorldDef world;
    world.countries = {country};

    const auto names = NamePackTemplate::OwnNames(world);
    const std::string text = NamePackTemplate::Write(names);
    EXPECT_NE(text.find(R"({"id": "a1", "name": "A \"One\"", "shortName": "ONE"},)"), text.npos);
    EXPECT_NE(text.find(R"({"id": "a2", "name": "A Two"},)"), text.npos);
    EXPECT_NE(text.find(R"({"id": "cup_aut", "name": "Кубок страны: Австрия"},)"), text.npos);
    EXPECT_EQ(text.find("scup_aut"), text.npos);
    EXPECT_TRUE(text.ends_with("\"}\n  ]\n}\n"));

    // Brought back, only what he changed is his; the next file has it, too.
    PackIntake("all.json", Text::Replace(text, "A Two", "Mine"), {NamePackTemplate::Title(), names})
        .Continue(0);
    EXPECT_EQ(NamePackService::AvailablePacks().front().entries, 1);
    EXPECT_EQ(NamePackService::AvailablePacks().front().title, "all") << "he gave it no other";
    EXPECT_NE(NamePackTemplate::Write(names).find(R"("name": "Mine")"), text.npos);
    NamePackService::SetEnabled("all.json", false);

    CrestPackService::PackFile crests;
    ASSERT_TRUE(ReadJson(NamePackTemplate::WriteCrestList(world), crests));
    ASSERT_EQ(crests.entries.size(), 3u);
    EXPECT_EQ(crests.entries[0].file, "aut.png");
    EXPECT_EQ(crests.entries[2].id, "a2");
}
