// The hero's own page in the network: his figures, his best post, and his posts by what they are
// about.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

struct SaveData;
struct SocialState;
enum class HeroPostKind;

enum class SocialHighlight { All, Trophies, Goals, National, Transfers, Awards };

struct SocialProfileData {
    int posts = 0, followers = 0, following = 0;
    std::vector<SocialHighlight> highlights;  // that he has posts for
    int pinned = -1;                          // the post that was liked most, by its place
    int pinnedLikes = 0;
    int64_t totalLikes = 0;
    std::vector<int> seasons, seasonFollowers;  // the running season last
};

namespace SocialProfile {

SocialProfileData Build(const SaveData& data, const std::function<int(size_t post)>& likes);
SocialHighlight Of(HeroPostKind kind);  // All for none
// The places of his posts, the newest first.
std::vector<size_t> Filter(const SocialState& social, SocialHighlight highlight);

}  // namespace SocialProfile
