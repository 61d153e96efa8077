#include "Platform/Files.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "Platform/Gzip.h"
#include "Platform/Preferences.h"
#include "Platform/Random.h"
#include "Platform/Sha256.h"

namespace {

class Disk : public testing::Test {
protected:
    Disk() {
        std::filesystem::remove_all(folder);
        Files::MakeFolder(folder);
        Files::UseDataFolder(folder);
        Preferences::Reload();
    }
    ~Disk() override {
        Files::allowChange = nullptr;
        std::filesystem::remove_all(folder);
        Files::UseDataFolder(".");
        Preferences::Reload();
    }
    std::string At(const std::string& name) const { return folder + "/" + name; }

    const std::string folder =
        std::filesystem::temp_directory_path() / ("files-" + std::to_string(getpid()));
};

using Names = std::vector<std::string>;

TEST_F(Disk, KeepsFilesWithTheirTimes) {
    EXPECT_FALSE(Files::Read(At("career")));
    ASSERT_TRUE(Files::Write(At("career"), std::string("\0Ёлка", 9)));
    ASSERT_TRUE(Files::Append(At("career"), "!"));
    EXPECT_EQ(Files::Read(At("career")), std::string("\0Ёлка!", 10));
    EXPECT_EQ(Files::Size(At("career")), 10);
    Files::SetWrittenAt(At("career"), 1'000'000'000);
    EXPECT_EQ(Files::WrittenAt(At("career")), 1'000'000'000);

    ASSERT_TRUE(Files::Copy(At("career"), At("career.bak")));
    ASSERT_TRUE(Files::Write(At("new"), "2"));
    ASSERT_TRUE(Files::Move(At("new"), At("career")));
    EXPECT_EQ(Files::Read(At("career")), "2");
    Files::MakeFolder(At("packs/one"));
    Files::MakeFolder(At("packs/Two"));
    EXPECT_EQ(Files::List(folder, "career"), (Names{"career", "career.bak"}));
    EXPECT_EQ(Files::Folders(At("packs")), (Names{"Two", "one"}));
    EXPECT_EQ(Files::List(At("nowhere"), ""), Names{});
    EXPECT_TRUE(Files::Delete(At("career")));
    EXPECT_FALSE(Files::Delete(At("career")));
}

// Each change may be the one that the storage refuses.
TEST_F(Disk, TellsWhatCouldNotBeChanged) {
    Files::Write(At("career"), "old");
    Files::allowChange = [](const std::string& path) { return path.ends_with(".tmp"); };
    EXPECT_TRUE(Files::Write(At("career.tmp"), "new"));
    EXPECT_FALSE(Files::Move(At("career.tmp"), At("career")));
    EXPECT_FALSE(Files::Write(At("career"), "new"));
    EXPECT_FALSE(Files::Delete(At("career")));
    EXPECT_EQ(Files::Read(At("career")), "old");
}

TEST_F(Disk, PreferencesOutliveTheGame) {
    Preferences::SetInt("motion", 0);
    Preferences::SetFloat("audio.music", 0.35f);
    Preferences::SetText("name", "Ян \"Гол\"\n");
    Preferences::SetText("gone", "x");
    Preferences::Delete("gone");
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("motion", 1), 0);
    EXPECT_EQ(Preferences::GetFloat("audio.music"), 0.35f);
    EXPECT_EQ(Preferences::GetText("name"), "Ян \"Гол\"\n");
    EXPECT_EQ(Preferences::GetText("gone", "none"), "none");
}

}  // namespace

TEST(Gzip, GivesBackWhatItPacked) {
    std::string save;
    Random random(7);
    for (int i = 0; i < 50'000; ++i)
        save += "{\"clubId\":\"club" + std::to_string(random.Next(500)) + "\"},";
    for (const std::string& text : {std::string(), std::string("{}"), std::string(3, '\0'), save}) {
        const std::string packed = Gzip::Pack(text);
        EXPECT_EQ(Gzip::Unpack(packed), text);
        EXPECT_EQ(packed.substr(0, 2), "\x1F\x8B");
    }
    EXPECT_LT(Gzip::Pack(save).size(), save.size() / 5);
}

TEST(Gzip, RefusesWhatIsDamaged) {
    const std::string text = "Медленно, но верно, но верно, но верно";
    const std::string packed = Gzip::Pack(text);
    EXPECT_FALSE(Gzip::Unpack(""));
    EXPECT_FALSE(Gzip::Unpack("{\"version\":1}"));
    for (size_t length = 1; length < packed.size(); ++length)
        EXPECT_FALSE(Gzip::Unpack(packed.substr(0, length))) << length;
    for (size_t at = 10; at < packed.size(); ++at) {  // after the header
        std::string damaged = packed;
        damaged[at] ^= 0x10;
        EXPECT_EQ(Gzip::Unpack(damaged).value_or(text), text) << at;
    }
}

TEST(Sha256, IsWhatEveryoneElseComputes) {
    EXPECT_EQ(Sha256(""), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    EXPECT_EQ(Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(Sha256(std::string(1'000'000, 'a')),
              "cdc76e5c9914fb9281a1c7e284d73e67f1809a48a497200e046d39ccc7112cd0");
    // Around the length at which the end no longer fits into the last block.
    EXPECT_EQ(Sha256(std::string(55, 'a')),
              "9f4390f8d30c2dd92ec9f095b65e2b9ae9b0a925a5258e241c9f1e910f734318");
    EXPECT_EQ(Sha256(std::string(56, 'a')),
              "b35439a4ac6f0948b6d6f9e3c6af0f5f590ce20f1bde7090ef7970686ec6738a");
}
