// What the feed of a match says beside the match itself.
#pragma once

#include <string>
#include <vector>

struct KnownMatch;
struct MatchSetup;

namespace FeedWords {

std::vector<std::string> Opening(const MatchSetup& setup);
// `lead` counts the first leg, too. Empty when he keeps silent.
std::string CoachShout(const KnownMatch& match, int lead, bool discouraged, bool first,
                       std::vector<std::string>& told);

}  // namespace FeedWords
