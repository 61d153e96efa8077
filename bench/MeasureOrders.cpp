// Whether a career stays true in whatever order its player does things: [CAREERS] [SEASONS] [FIRST
// SEED]
#include <cstdlib>

#include "GameContent.h"
#include "ManyComplaints.h"
#include "Players/RestlessPlayer.h"

int main(int count, char** values) {
    const auto given = [&](int place, int usual) {
        return count > place ? std::atoi(values[place]) : usual;
    };
    const int careers = given(1, 64), seasons = given(2, 10), first = given(3, 1);
    const std::unique_ptr<const Content> content = GameContent();
    return ManyComplaints(careers, first, [&](int seed) {
        RestlessPlayer player(*content, seed);
        player.Live(seasons);
        return player.Complaints();
    });
}
