// Runs a module's tests on the game's own content, with an empty folder for whatever they write.
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "Platform/Files.h"
#include "Platform/Resources.h"

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("brisola_tests_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    Files::UseDataFolder(folder.string());
    Resources::UseFolder(CONTENT_FOLDER);
    const int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(folder);
    return result;
}
