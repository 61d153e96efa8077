// Whatever a player does, in whatever order: some things are always true of his career.
#include <gtest/gtest.h>

#include "Flow/ShippedContent.h"
#include "Players/RestlessPlayer.h"

// Thousands of seasons, on all cores: ./measure orders
class AnyOrder : public testing::TestWithParam<int> {};

TEST_P(AnyOrder, ACareerStaysTrue) {
    constexpr int kSeasons = 2;
    RestlessPlayer player(ShippedContent(), GetParam());
    player.Live(kSeasons);
    for (const Complaint& one : player.Complaints())
        ADD_FAILURE() << "seed " << GetParam() << ": " << one.what << " (" << one.detail << ")\n  "
                      << one.moment;
}

INSTANTIATE_TEST_SUITE_P(Seeds, AnyOrder, testing::Range(1, 9));
