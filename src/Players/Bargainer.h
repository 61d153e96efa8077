// How a program bargains over an offer that it means to sign. All ways but the first two look for a
// trick: `./measure career` shows that none pays.
#pragma once

struct Career;

enum class Bargaining {
    None,
    Fair,        // as much as his agent thinks the club can give
    Greedy,      // everything at once
    Repeating,   // one thing, again and again; and a new contract every season
    Leveraging,  // plays the clubs against each other first
};

namespace Bargainer {

// Talks about an offer that waits. False when its club has had enough and is gone.
bool Talk(Career& career, int index, Bargaining way);
// Tells each club what another one pays. True when something has come of it.
bool PlayAgainstEachOther(Career& career);

}  // namespace Bargainer
