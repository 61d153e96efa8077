// Packs that players bring change names and crests, and nothing else, whatever is in them.
#include <gtest/gtest.h>

#include <filesystem>

#include "Data/CrestPackService.h"
#include "Data/CrestPictures.h"
#include "Data/NamePackService.h"
#include "Data/PackFileInstaller.h"
#include "Data/PackIntake.h"
#include "Data/PackPaths.h"
#include "Data/ShippedPacks.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Preferences.h"
#include "Platform/Resources.h"
#include "Platform/Sha256.h"

namespace {

using State = PackIntake::State;

// Brings a pack in one go.
State Take(const std::string& name, const std::string& bytes, PackIntake::Count* count = nullptr) {
    PackIntake intake(name, bytes);
    State state = State::Working;
    while (state == State::Working)
        state = intake.Continue(0);
    if (count) *count = intake.Pictures();
    return state;
}

class Packs : public testing::Test {
protected:
    Packs() {
        root = (std::filesystem::temp_directory_path() / ("packs-" + std::to_string(getpid())))
                   .string();
        std::filesystem::remove_all(root);
        Files::MakeFolder(root + "/data");
        Files::UseDataFolder(root + "/data");
        Preferences::Reload();
        Reload();
    }
    ~Packs() override {
        Files::allowChange = nullptr;
        Resources::UseFolder("content");
        std::filesystem::remove_all(root);
        Preferences::Reload();
        Reload();
    }
    static void Reload() {
        NamePackService::Reload();
        CrestPackService::Reload();
    }

    // An archive as any program writes it, with nothing packed; or one that lies about its sizes.
    static std::string Archive(const std::vector<std::pair<std::string, std::string>>& files,
                               bool lies = false) {
        std::string archive, list;
        const auto number = [](size_t value, int bytes) {
            std::string text;
            for (int i = 0; i < bytes; ++i, value >>= 8)
                text += static_cast<char>(value & 255);
            return text;
        };
        for (const auto& [name, text] : files) {
            const std::string sizes = number(0, 4) + number(text.size(), 4) +
                                      number(lies ? 0 : text.size(), 4) + number(name.size(), 2) +
                                      number(0, 2);
            list += "PK\1\2" + number(0, 2) + number(0, 2) + number(0, 2) + number(0, 2) +
                    number(0, 4) + sizes + number(0, 10) + number(archive.size(), 4) + name;
            archive += "PK\3\4" + number(0, 10) + sizes + name + text;
        }
        const size_t begin = archive.size();
        return archive + list + "PK\5\6" + number(0, 4) + number(files.size(), 2) +
               number(files.size(), 2) + number(list.size(), 4) + number(begin, 4) + number(0, 2);
    }
    // A disc of one colour on nothing.
    static Picture Disc(int width, int height, uint8_t r, uint8_t g, uint8_t b) {
        Picture picture{width, height, std::vector<uint8_t>(size_t(width) * height * 4)};
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) {
                uint8_t* point = picture.Point(x, y);
                point[0] = r, point[1] = g, point[2] = b, point[3] = 255;
            }
        }
        return picture;
    }
    std::vector<std::string> Everything() const {
        std::vector<std::string> files;
        for (const auto& one : std::filesystem::recursive_directory_iterator(root))
            if (one.is_regular_file())
                files.push_back(one.path().lexically_relative(root).string());
        std::sort(files.begin(), files.end());
        return files;
    }

    std::string root;
};

}  // namespace

TEST_F(Packs, NamesComeFromThePackThatIsOn) {
    EXPECT_EQ(Take("b.json", R"({"name":"B","entries":[{"id":"club","name":"Late"}]})"),
              State::Names);
    EXPECT_EQ(Take("a.json", R"({"name":"A","entries":[{"id":"club","name":"Early",)"
                             R"("shortName":"ERL"},{"id":"same","name":"Клуб"}]})"),
              State::Names);
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Late");
    EXPECT_EQ(NamePackService::ResolveShort("club", "CLB"), "ERL");
    EXPECT_EQ(NamePackService::Resolve("other", "Другой"), "Другой");
    NamePackService::SetEnabled("b.json", false);
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Early");
    EXPECT_EQ(NamePackService::AvailablePacks().size(), 2u);

    // Edited and brought again, it takes its own place; another pack of that name gets a place too.
    Take("a.json", R"({"name":"A","entries":[{"id":"club","name":"Mine"}]})");
    Take("a (1).json", R"({"name":"A","entries":[{"id":"club","name":"Mine at last"}]})");
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Mine at last");
    Take("a.json", R"({"name":"C","entries":[{"id":"club","name":"Another"}]})");
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Another");
    EXPECT_EQ(NamePackService::AvailablePacks().size(), 3u);
}

// A mark that nobody sees before the text, and blanks that slip in while he types.
TEST_F(Packs, WhatAnEditorLeavesIsNoPartOfAName) {
    EXPECT_EQ(Take("a.json",
                   "\xEF\xBB\xBF"
                   R"({"entries":[{"id":"club","name":" Mine "},{"id":"x","name":" "}]})"),
              State::Names);
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Mine");
    EXPECT_EQ(NamePackService::Resolve("x", "Икс"), "Икс");
}

TEST_F(Packs, HostileOnesTouchNothing) {
    const std::string picture = PngOf(Disc(20, 20, 200, 0, 0));
    const struct {
        const char* what;
        std::string bytes;
        State result;
    } cases[] = {
        {"nothing", "", State::NotAPack},
        {"no names", "{\"name\":\"x\"}", State::NotAPack},
        {"fifty megabytes", "{\"entries\":[" + std::string(50 << 20, ' ') + "]}", State::NotAPack},
        {"a cut archive", Archive({{"pack.json", "{}"}}).substr(0, 40), State::NotAPack},
        {"an archive without a list", Archive({{"a.png", picture}}), State::NotAPack},
        {"a list larger than it says",
         Archive({{"pack.json", R"({"entries":[{"id":"c","file":"a.png"}],"x":")" +
                                    std::string(5 << 20, 'x') + "\"}"}},
                 true),
         State::NotAPack},
        {"a way out",
         Archive({{"pack.json", R"({"entries":[{"id":"c","file":"../../save_1.json"},)"
                                R"({"id":"d","file":"/etc/a.png"},{"id":"e","file":"run.sh"}]})"},
                  {"../../save_1.json", "{}"},
                  {"/etc/a.png", picture},
                  {"run.sh", "rm"}}),
         State::Crests},
    };
    for (const auto& [what, bytes, result] : cases)
        EXPECT_EQ(Take("../../evil", bytes), result) << what;
    for (const std::string& file : Everything())
        EXPECT_TRUE(file.ends_with("pack.json") || file.ends_with("pictures") ||
                    file.find("settings") != file.npos || file.find("pref") != file.npos)
            << file;
    EXPECT_EQ(CrestPackService::Resolve("c"), "");
    for (const char* path : {"", "/a", "a/../b", "a\\b", "c:a", "a//b", "./a"})
        EXPECT_FALSE(PackPaths::IsInside(path)) << path;
    std::string longest;
    for (int i = 0; i < 99; ++i)
        longest += "я";
    EXPECT_LE(PackPaths::SafeName(longest).size() * 3, 200u) << "no folder takes it";
}

TEST_F(Packs, ACrestReplacesTheDrawnOneAndLendsItsColours) {
    const std::string list = R"({"name":"Mine","entries":[{"id":"c1","file":"art/1.png"},)"
                             R"({"id":"c2","file":"gone.png"},{"id":"c3","file":"bad.png"},)"
                             R"({"id":"c4","file":"wide.png"}]})";
    PackIntake::Count count;
    ASSERT_EQ(Take("mine.zip",
                   Archive({{"mine/pack.json", list},
                            {"mine/art/1.png", PngOf(Disc(60, 40, 220, 20, 20))},
                            {"mine/bad.png", "no picture"},
                            {"mine/wide.png", PngOf(Disc(2100, 9, 1, 1, 1))}}),
                   &count),
              State::Crests);
    EXPECT_EQ(count.listed, 4);
    EXPECT_EQ(count.taken, 1) << "the player is told how many can be seen";
    EXPECT_TRUE(CrestPackService::Resolve("c1").starts_with("url(\"data:image/png"));
    for (const char* id : {"c2", "c3", "c4", ""})
        EXPECT_EQ(CrestPackService::Resolve(id), "") << id;
    Rgba primary, secondary;
    ASSERT_TRUE(CrestPackService::TryGetPalette("c1", primary, secondary));
    EXPECT_GT(primary.r, 0.8f);
    EXPECT_FALSE(CrestPackService::TryGetPalette("c3", primary, secondary));
    CrestPackService::SetEnabled("mine", false);
    CrestPackService::Reload();
    EXPECT_EQ(CrestPackService::Resolve("c1"), "");
    PackIntake::RemoveCrests("mine");
    EXPECT_TRUE(CrestPackService::AvailablePacks().empty());
}

TEST_F(Packs, OneThatCannotBeTakenLeavesTheOldOne) {
    const std::string list = R"({"name":"Mine","entries":[{"id":"c1","file":"1.png"}]})";
    const auto bring = [&](uint8_t red) {
        const std::string picture = PngOf(Disc(40, 40, red, 20, 20));
        return Take("mine.zip", Archive({{"pack.json", list}, {"1.png", picture}}));
    };
    ASSERT_EQ(bring(220), State::Crests);
    const std::string old = CrestPackService::Resolve("c1");
    const auto before = Everything();
    for (const char* refused : {"pictures", "pack.json"}) {
        Files::allowChange = [&](const std::string& path) {
            return path.find(refused) == path.npos;
        };
        EXPECT_EQ(bring(20), State::Refused) << refused;
        Files::allowChange = nullptr;
        CrestPackService::Reload();
        EXPECT_EQ(CrestPackService::Resolve("c1"), old) << refused;
    }
    const std::string empty = Archive({{"pack.json", list}, {"1.png", ""}});
    EXPECT_EQ(Take("mine.zip", empty), State::NotAPack) << "no picture came out";
    CrestPackService::Reload();
    EXPECT_EQ(CrestPackService::Resolve("c1"), old);
    EXPECT_EQ(bring(20), State::Crests);
    EXPECT_NE(CrestPackService::Resolve("c1"), old);
    EXPECT_EQ(Everything().size(), before.size()) << "the old pictures went";
}

TEST_F(Packs, AnyPictureBecomesASquareCrest) {
    const Picture fitted = CrestPictures::FitToSquare(Disc(100, 50, 0, 0, 0));
    EXPECT_EQ(fitted.width, 110);
    EXPECT_EQ(fitted.height, 110);
    EXPECT_EQ(fitted.Point(5, 30)[3], 255);
    EXPECT_EQ(fitted.Point(4, 30)[3], 0);
    Picture dark = fitted;
    EXPECT_TRUE(CrestPictures::IsDark(dark));
    CrestPictures::AddLightRim(dark);
    EXPECT_EQ(dark.Point(4, 30)[0], 238) << "seen on dark ground";
    EXPECT_FALSE(CrestPictures::IsDark(Disc(10, 10, 250, 250, 250)));
    const Picture small = CrestPictures::ShrinkTo(Disc(400, 400, 9, 90, 200), 192);
    EXPECT_EQ(small.width, 192);
    EXPECT_EQ(small.Point(100, 100)[1], 90);
}

// ---- The pack that comes with the game ----

namespace {

class Shipped : public Packs {
protected:
    Shipped() { Resources::UseFolder(root + "/game"); }

    void Ship(const std::vector<std::pair<std::string, std::string>>& files) {
        PackFileInstaller::Catalog catalog;
        for (const auto& [path, text] : files) {
            const std::string at = root + "/game/packs/" + path;
            Files::MakeFolder(at.substr(0, at.rfind('/')));
            Files::Write(at, text);
            catalog.files.push_back({path, Sha256(text)});
        }
        Files::Write(root + "/game/ShippedPackCatalog.json", WriteJson(catalog));
    }
    static void Install(bool setAside = false) {
        bool ended = false;
        ShippedPacks::InstallAsync(setAside, [&] { ended = true; });
        EXPECT_TRUE(ended);
    }
    static std::string Names(const std::string& name) {
        return R"({"name":"World","entries":[{"id":"club","name":")" + name + "\"}]}";
    }
    std::string At(const std::string& path) const { return root + "/data/namepacks/" + path; }
};

}  // namespace

TEST_F(Shipped, InstallsUpdatesAndLeavesNothingButWhatIsTheirs) {
    EXPECT_FALSE(ShippedPacks::Available());
    Ship({{"namepacks/world.json", Names("One")}, {"namepacks/old.json", Names("Zero")}});
    ASSERT_TRUE(ShippedPacks::Available());
    Install();
    EXPECT_TRUE(ShippedPacks::Installed());
    EXPECT_EQ(ShippedPacks::LastError(), "");
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "One");
    EXPECT_EQ(ShippedPacks::NameCount(), 2);
    EXPECT_FALSE(ShippedPacks::UpdateAvailable());

    Ship({{"namepacks/world.json", Names("Two")}});
    EXPECT_TRUE(ShippedPacks::UpdateAvailable());
    ShippedPacks::SetNamesOn(false);
    Install();
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Two");
    EXPECT_FALSE(Files::Exists(At("old.json")));

    Files::Write(At("mine.json"), Names("Mine"));
    ShippedPacks::Remove();
    EXPECT_FALSE(ShippedPacks::Installed());
    EXPECT_FALSE(Files::Exists(At("world.json")));
    EXPECT_TRUE(Files::Exists(At("mine.json")));
}

TEST_F(Shipped, AFileOfThePlayersIsOnlyPutAsideWithHisWord) {
    Ship({{"namepacks/a.json", Names("A")}, {"namepacks/world.json", Names("One")}});
    Files::MakeFolder(root + "/data/namepacks");
    Files::Write(At("world.json"), "his own");
    Install();
    EXPECT_TRUE(ShippedPacks::BlockedByForeignFile());
    EXPECT_NE(ShippedPacks::LastError().find("world.json"), std::string::npos);
    EXPECT_FALSE(Files::Exists(At("a.json"))) << "nothing was touched";
    Install(true);
    EXPECT_TRUE(ShippedPacks::Installed());
    EXPECT_EQ(Files::Read(At("world.json.old")), "his own");
}

// He has brought it himself, or his settings were lost.
TEST_F(Shipped, WhatHeHadBeforeIsSwitchedLikeTheRest) {
    const std::pair<std::string, std::string> files[] = {
        {"namepacks/world.json", Names("One")},
        {"crestpacks/world/a.png", PngOf(Disc(20, 20, 200, 0, 0))},
        {"crestpacks/world/pack.json", R"({"entries":[{"id":"club","file":"a.png"}]})"}};
    Ship({std::begin(files), std::end(files)});
    for (const auto& [path, text] : files) {
        const std::string at = root + "/data/" + path;
        Files::MakeFolder(at.substr(0, at.rfind('/')));
        Files::Write(at, text);
    }
    Install();
    EXPECT_EQ(ShippedPacks::NameCount(), 1);
    EXPECT_EQ(ShippedPacks::CrestCount(), 1);
    ShippedPacks::SetNamesOn(false);
    EXPECT_EQ(NamePackService::Resolve("club", "Клуб"), "Клуб");
    ShippedPacks::Remove();
    EXPECT_TRUE(Files::Exists(At("world.json"))) << "it is still his";
}

TEST_F(Shipped, WhatIsDamagedOrStrangeIsRefused) {
    Ship({{"namepacks/world.json", Names("One")}});
    Files::Write(root + "/game/packs/namepacks/world.json", "changed on its way");
    Install();
    EXPECT_FALSE(ShippedPacks::Installed());
    EXPECT_NE(ShippedPacks::LastError(), "");
    Ship({{"../save_1.json", "{}"}});
    Install();
    EXPECT_FALSE(ShippedPacks::Installed());
    EXPECT_FALSE(Files::Exists(root + "/save_1.json"));
}

TEST_F(Shipped, CrestsThatABackupLeftOutAreFetchedAgain) {
    const std::string picture = "crestpacks/world/a.png", crests = root + "/data/crestpacks";
    Ship({{picture, PngOf(Disc(20, 20, 200, 0, 0))}, {"crestpacks/world/pack.json", "{}"}});
    Install();
    std::filesystem::remove_all(crests);
    ShippedPacks::ReinstallWhatIsLost();
    EXPECT_TRUE(Files::Exists(root + "/data/" + picture));
    std::filesystem::remove_all(crests);
    Files::Delete(root + "/game/packs/" + picture);  // no network
    ShippedPacks::ReinstallWhatIsLost();
    EXPECT_FALSE(ShippedPacks::Installed()) << "he can install it by hand";
}

TEST_F(Shipped, AnInstallThatBrokeOffKnowsItsFiles) {
    Ship({{"namepacks/world.json", Names("One")}});
    // The page goes before the receipt is kept.
    const PackFileInstaller::Entry entry{"namepacks/world.json", Sha256(Names("One"))};
    Files::MakeFolder(root + "/data/namepacks");
    Files::Write(At("world.json"), Names("One"));
    Files::Write(root + "/data/" + PackFileInstaller::PendingFile,
                 WriteJson(PackFileInstaller::Catalog{{entry}}));
    ShippedPacks::Remove();
    EXPECT_FALSE(Files::Exists(At("world.json")));
    EXPECT_FALSE(Files::Exists(root + "/data/" + PackFileInstaller::PendingFile));
    Files::Write(root + "/data/" + PackFileInstaller::PendingFile, "broken");
    Install();
    EXPECT_TRUE(ShippedPacks::Installed()) << "a broken journal counts as none";
}
