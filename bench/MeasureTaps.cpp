// Whether pages hold what they say, whatever is tapped on them: [CAREERS] [TAPS] [FIRST SEED]
#include <cstdlib>
#include <filesystem>

#include "AnyStart.h"
#include "Dev/Taps/TappingPlayer.h"
#include "GameContent.h"
#include "ManyComplaints.h"
#include "Platform/Files.h"
#include "Platform/Preferences.h"

namespace {

// Each player has his own: what he has liked or switched off is nothing to the next one.
class Phone {
public:
    explicit Phone(int seed)
        : folder(std::filesystem::temp_directory_path() /
                 ("taps-" + std::to_string(getpid()) + "-" + std::to_string(seed))) {
        std::filesystem::create_directories(folder);
        Files::UseDataFolder(folder.string());
        Preferences::Reload();
    }
    ~Phone() { std::filesystem::remove_all(folder); }

private:
    std::filesystem::path folder;
};

}  // namespace

int main(int count, char** values) {
    const auto given = [&](int place, int usual) {
        return count > place ? std::atoi(values[place]) : usual;
    };
    const int careers = given(1, 64), taps = given(2, 1000), first = given(3, 1);
    constexpr int kLongest = 16;  // seasons that he has behind him
    const std::unique_ptr<const Content> content = GameContent();
    const std::span<const WayToPlay> ways = WaysToPlay();
    return ManyComplaints(careers, first, [&](int seed) {
        const Phone phone(seed);
        CareerPlayer grown(*content, ways[static_cast<size_t>(seed) % ways.size()],
                           AnyStart(*content, seed, 1));
        grown.LiveSeasons(seed % kLongest);
        TappingPlayer player(*content, CopyOf(grown.Open().data), seed);
        player.Tap(taps);
        return player.Complaints();
    });
}
