#include "World/PlayerPast.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "Platform/Text.h"
#include "Records/World.h"

namespace WorldPlayersService {

constexpr size_t TrailLimit = 4;

bool IsNotable(const ScorerState& player) {
    return player.balls > 0 || player.top3 > 0 || player.boots > 0 || player.pots > 0 ||
           player.cGoals >= 150;
}

void Archive(WorldState& world, RetiredStar star) {
    auto& stars = world.retiredStars;
    stars.push_back(std::move(star));
    if (stars.size() <= ArchiveLimit) return;
    // The earliest to retire is forgotten first, but a player of the year last of all.
    const auto forgotten = std::min_element(
        stars.begin(), stars.end(), [](const RetiredStar& a, const RetiredStar& b) {
            const auto order = [](const RetiredStar& of) {
                return std::pair(of.player.balls > 0, of.player.balls > 0 ? 0 : of.season);
            };
            return order(a) < order(b);
        });
    stars.erase(forgotten);
}

void AddTrail(ScorerState& player, const std::string& clubId) {
    if (clubId.empty()) return;
    std::vector<std::string> clubs;
    if (!player.trail.empty()) clubs = Text::Split(player.trail, ';');
    clubs.push_back(clubId);
    if (clubs.size() > TrailLimit)
        clubs.erase(clubs.begin(), clubs.end() - static_cast<std::ptrdiff_t>(TrailLimit));
    player.trail = Text::Join(clubs, ";");
}

}  // namespace WorldPlayersService
