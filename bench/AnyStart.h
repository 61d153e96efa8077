// Who is measured: every position, origin and country in its turn, half of them in England.
#pragma once

#include "Data/Content.h"
#include "Players/CareerPlayer.h"

// The origin stays the same for `sameOrigin` seeds, so that it meets every way to play.
inline CareerPlayer::Start AnyStart(const Content& content, int seed, size_t sameOrigin) {
    const auto number = static_cast<size_t>(seed);
    const CountryDef& country =
        content.world.countries[number * 7 % content.world.countries.size()];
    CareerPlayer::Start start{seed};
    start.positionId = content.positions[number % content.positions.size()].id;
    start.originId = content.origins[number / sameOrigin % content.origins.size()].id;
    if (seed % 2 == 0 && country.HasLeagues()) start.countryId = country.id;
    return start;
}
