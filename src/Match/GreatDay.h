// A day that he will remember. It has its name before the match, while it begins and when it is
// over.
#pragma once

#include <optional>
#include <string>

struct GreatDay {
    enum class Kind {
        None,
        Opening,   // his country's first match at the finals of a tournament
        Knockout,  // of such finals: whoever loses flies home
        Tie,       // of a cup
        Final,
        // Where his club plays next season, or as what: in a league match that may settle it, or in
        // the play-offs.
        Title,
        Promotion,
        Survival,
    };
    Kind kind = Kind::None;
    std::string name;     // "Чемпионат мира 2034, полуфинал"
    std::string meaning;  // a sentence for the kick-off; often none
    bool last = false;    // tie of the play-offs: nobody goes on from it

    bool Exists() const { return kind != Kind::None; }
    // What came of a tie, when today has decided it.
    std::string End(std::optional<bool> won) const;
};
