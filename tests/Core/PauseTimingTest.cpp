#include "Core/PauseTiming.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <regex>

#include "Platform/Files.h"

namespace {

class Pause : public testing::Test {
protected:
    Pause() {
        Files::MakeFolder(folder);
        Files::UseDataFolder(folder);
    }
    ~Pause() override {
        PauseTiming::On = false;
        Files::UseDataFolder(".");
        std::filesystem::remove_all(folder);
    }
    std::string Written() const { return Files::Read(path).value_or(""); }

    const std::string folder =
        std::filesystem::temp_directory_path() / ("pause-" + std::to_string(getpid()));
    const std::string path = folder + "/" + std::string(PauseTiming::LogFileName);
};

}  // namespace

TEST_F(Pause, WritesARoundWithItsSteps) {
    int steps = 0;
    const auto pause = [&] {
        PauseTiming::Begin("paused");
        PauseTiming::Step("save", [&] { ++steps; });
        PauseTiming::Close("done");
    };
    pause();
    EXPECT_EQ(steps, 1) << "the game must save whether it is timed or not";
    EXPECT_EQ(Written(), "");

    PauseTiming::On = true;
    pause();
    EXPECT_EQ(steps, 2);
    const std::regex round(
        R"(\d{4}-\d\d-\d\d \d\d:\d\d:\d\dZ
\[PauseTiming\] === round #1 ===
\[PauseTiming\] \+ {1,5}\d+ ms  > paused
\[PauseTiming\] \+ {1,5}\d+ ms  save = \d+\.\d ms
\[PauseTiming\] === round #1 closed \(done\) after \d+ ms \| .+ ===

)");
    EXPECT_TRUE(std::regex_match(Written(), round)) << Written();
}

TEST_F(Pause, BeginsAFileAnewThatHasGrownTooLong) {
    PauseTiming::On = true;
    const auto length = static_cast<size_t>(PauseTiming::LogFileLimitBytes);
    for (const size_t size : {length, length + 1}) {
        Files::Write(path, std::string(size, '.'));
        PauseTiming::Begin("paused");
        PauseTiming::Close("done");
        EXPECT_EQ(Written().starts_with('.'), size == length);
    }
}
