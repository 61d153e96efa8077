// Writes the saves of ten careers of three seasons into a folder, for tools/same_lives.
//   lived_saves FOLDER
#include "AnyStart.h"
#include "GameContent.h"
#include "Platform/Files.h"
#include "Platform/Json.h"

constexpr int kCareers = 10, kSeasons = 3;

int main(int count, char** values) {
    if (count < 2) return 1;
    const std::unique_ptr<const Content> content = GameContent();
    const std::span<const WayToPlay> ways = WaysToPlay();
    for (int seed = 1; seed <= kCareers; ++seed) {
        CareerPlayer player(*content, ways[static_cast<size_t>(seed) % ways.size()],
                            AnyStart(*content, seed, 1));
        player.LiveSeasons(kSeasons);
        const std::string file = std::string(values[1]) + "/" + std::to_string(seed) + ".json";
        if (!Files::Write(file, WriteJson(player.Open().data))) return 1;
    }
}
