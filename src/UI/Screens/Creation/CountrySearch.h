// Countries as a player types them: in any of the game's languages, by their id, or nearly right.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct CountryDef;

namespace CountrySearch {

using Countries = std::vector<const CountryDef*>;

std::string LabelOf(const CountryDef& country);
Countries Matching(const Countries& countries, std::string_view query);
// Those that begin most like it, when none matches.
Countries Nearest(const Countries& countries, std::string_view query, int most);

}  // namespace CountrySearch
