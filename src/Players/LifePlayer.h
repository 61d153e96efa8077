// How a program lives beside football: not at all, with care, or beyond its means.
#pragma once

struct Career;

// What he makes of his money, his evenings and those close to him.
enum class Living {
    Ignores,
    Cares,     // saves for a better home, calls his parents, ends what he begins
    Prodigal,  // spends all he has on whatever is dearest, until he is old enough to know better
};

namespace LifePlayer {

void LiveWeek(Career& career, Living living);

}  // namespace LifePlayer
