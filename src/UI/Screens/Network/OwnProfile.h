// The head of his own page in the network: who he is there, how many follow him, season by season,
// and his posts by what they are about.
#pragma once

#include <functional>

class Element;
struct Career;
struct SocialProfileData;
enum class SocialHighlight;

void AddOwnProfile(Element& body, const Career& career, const SocialProfileData& profile,
                   SocialHighlight chosen, const std::function<void(SocialHighlight)>& choose);
