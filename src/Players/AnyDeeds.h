// What a player may do on any evening, and what may happen to him: each as his pages or his weeks
// would bring it. Whoever gives the pages something new to do adds it to the table.
#pragma once

#include <span>

struct Career;
class Random;

struct AnyDeed {
    const char* name;  // "he … "
    int oneIn;         // evenings
    void (*happens)(Career& career, Random& dice);
};
std::span<const AnyDeed> AnyDeeds();
