// The knockout of a cup, of clubs or of nations: tie by tie to the final, with the own side in
// colour.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "UI/Kit/Parts.h"

struct CupState;
struct CupTie;
struct LeagueState;
struct WorldContext;

// Folds and unfolds the long brackets of a page. The list then shows the cup where he did it.
struct BracketFold {
    bool whole = false;
    std::string turnedAt;  // its id, at the first look after his tap
    std::function<void(const std::string& cupId)> turn;
};

namespace CupParts {

bool TookPart(const CupState& cup, const std::string& sideId);

// What a cup begins with: its name, and how far it is.
Element& Band(Element& list, std::string_view name, std::string_view note);
// A group in a line: who leads it.
void AddLeaders(Element& list, const WorldContext& world, const LeagueState& group, int number,
                int through);
// A long bracket is folded to what concerns the own side, until `fold` has turned them all.
void AddBracket(ScrollView& list, const WorldContext& world, const CupState& cup,
                const std::string& ownId, const BracketFold& fold);
void AddTie(Element& list, const WorldContext& world, const CupTie& tie, const std::string& ownId,
            bool isFinal);

}  // namespace CupParts
