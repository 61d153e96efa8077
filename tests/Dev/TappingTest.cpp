// Whatever a player taps, on whatever page: it does something, and what he is told is true.
#include <gtest/gtest.h>

#include "Dev/Taps/TappingPlayer.h"
#include "Flow/ShippedContent.h"
#include "Players/CareerPlayer.h"

// Hundreds of careers, on all cores: ./measure taps
TEST(Tapping, PagesHoldWhatTheySay) {
    constexpr int kPlayers = 4, kTaps = 100;
    CareerPlayer grown(ShippedContent(), WaysToPlay().front(), {.seed = 5});
    grown.LiveSeasons(1);
    for (int seed = 1; seed <= kPlayers; ++seed) {
        TappingPlayer player(ShippedContent(), CopyOf(grown.Open().data), seed);
        player.Tap(kTaps);
        for (const Complaint& one : player.Complaints())
            ADD_FAILURE() << "seed " << seed << ": " << one.what << " (" << one.detail << ")\n  "
                          << one.moment;
    }
}
