// Whether a career stays true in whatever order its player does things: [CAREERS] [SEASONS] [FIRST SEED]
#include <fmt/format.h>

#include <cstdlib>
#include <cstring>
#include <map>

#include "GameContent.h"
#include "OnAllCores.h"
#include "Players/RestlessPlayer.h"

namespace {

struct Told {
    int seed;
    char what[70], detail[180], moment[220];
};

template <size_t Size>
void Copy(char (&to)[Size], const std::string& text) {
    std::strncpy(to, text.c_str(), Size - 1);
}

}  // namespace

int main(int count, char** values) {
    const auto given = [&](int place, int usual) {
        return count > place ? std::atoi(values[place]) : usual;
    };
    const int careers = given(1, 64), seasons = given(2, 10), first = given(3, 1);
    const std::unique_ptr<const Content> content = GameContent();
    std::map<std::string, std::vector<Told>> faults;
    const int failed = OnAllCores<Told>(
        careers,
        [&](int job, const auto& tell) {
            RestlessPlayer player(*content, first + job);
            player.Live(seasons);
            for (const RestlessPlayer::Complaint& one : player.Complaints()) {
                Told told{.seed = first + job};
                Copy(told.what, one.what);
                Copy(told.detail, one.detail);
                Copy(told.moment, one.moment);
                tell(told);
            }
        },
        [&](const Told& told) { faults[told.what].push_back(told); });
    for (const auto& [what, met] : faults) {
        constexpr size_t kShown = 3;
        fmt::print("{:4} careers: {}\n", met.size(), what);
        for (size_t i = 0; i < std::min(kShown, met.size()); ++i)
            fmt::print("       seed {}: {}\n         {}\n", met[i].seed, met[i].detail,
                       met[i].moment);
    }
    fmt::print("{} careers of {} seasons: {} kinds of faults, {} broke off\n", careers, seasons,
               faults.size(), failed);
    return !faults.empty() || failed > 0;
}
