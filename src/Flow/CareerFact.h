// Facts about contracts and matches, for measurements: CareerView::Hear receives them.
#pragma once

struct Career;
struct ContractOffer;
struct MatchResult;

struct CareerFact {
    enum class Kind {
        Signed,    // `offer` binds him now
        Week,      // of his club, and it has passed
        Match,     // for his club: `result`, `league`, `started`
        Bench,     // a match that he only watched: `league`
        Round,     // of his place in the team: `available`, `started`
        Cap,       // a match for his country
        Awards,    // as many `units` of the bonus that his contract pays for them
        Trophies,  // a season that brought some
        Tasks,     // of a season, as its end has judged them
    };
    Kind kind;
    const ContractOffer* offer = nullptr;
    const MatchResult* result = nullptr;
    bool league = false, available = false, started = false;
    int units = 0;
};

namespace GameFlow {

void Note(const Career& career, const CareerFact& fact);

}  // namespace GameFlow
