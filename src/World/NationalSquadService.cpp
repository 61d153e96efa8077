#include "World/NationalSquadService.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/SquadLayout.h"

namespace NationalSquadService {

namespace {

bool CanBeCalled(const ScorerState& player) {
    return player.id > 0 && !player.nat.empty() && !player.name.empty();
}

// Two men of the same name would be taken for one: the second place gets its next best.
Squad BestOf(const Squad& countrymen, const SquadLayout& layout) {
    std::vector<Squad> places(static_cast<size_t>(layout.Count()));
    for (ScorerState* player : countrymen)
        places[static_cast<size_t>(layout.SlotOf(player->share))].push_back(player);
    Squad squad;
    for (Squad& place : places) {
        std::stable_sort(place.begin(), place.end(),
                         [](const ScorerState* a, const ScorerState* b) {
                             return a->ovr != b->ovr ? a->ovr > b->ovr : a->id < b->id;
                         });
        const auto best = std::find_if(place.begin(), place.end(), [&](const ScorerState* player) {
            return std::none_of(squad.begin(), squad.end(), [&](const ScorerState* other) {
                return other && other->name == player->name;
            });
        });
        squad.push_back(best == place.end() ? nullptr : *best);
    }
    return squad;
}

}  // namespace

Squad SquadOf(WorldState& world, const std::string& countryId) {
    Squad countrymen;
    if (world.livingPlayers)
        for (ScorerState& player : world.scorers)
            if (player.nat == countryId && CanBeCalled(player)) countrymen.push_back(&player);
    return BestOf(countrymen, SquadLayout::Of(&world));
}

std::unordered_map<std::string, Squad> AllSquads(WorldState& world) {
    std::unordered_map<std::string, Squad> squads;
    if (world.livingPlayers)
        for (ScorerState& player : world.scorers)
            if (CanBeCalled(player)) squads[player.nat].push_back(&player);
    for (auto& [country, squad] : squads)
        squad = BestOf(squad, SquadLayout::Of(&world));
    return squads;
}

const ScorerState* PlaceRival(WorldState& world, const std::string& countryId,
                              const std::string& positionId) {
    const int slot = SquadLayout::Of(&world).SlotForHero(positionId);
    return SquadOf(world, countryId)[static_cast<size_t>(slot)];
}

// ---- What is told ----

// It opens the card of the one whom it names.
static ReportLine About(const ScorerState* player, std::string text) {
    return {LineKind::National, LineTone::Plain, std::move(text), player ? player->id : 0};
}

// Those with whom he shares a past come first, the latest of them; then men of his club.
static void TellOfFamiliarFaces(ReportLines& lines, const CareerState& career, const Squad& squad,
                                const ClubName& clubName) {
    constexpr size_t kMost = 2;
    std::vector<std::string> faces;
    Squad named;
    const auto add = [&](const char* text, ScorerState* player, const std::string& clubId) {
        if (faces.size() == kMost || Contains(named, player)) return;
        named.push_back(player);
        faces.push_back(L::F(text, player->name, clubName(clubId)));
    };
    for (size_t i = career.people.size(); i > 0; --i) {
        const PersonMemory& person = career.people[i - 1];
        if (person.role != PersonRole::Rival && person.role != PersonRole::Teammate) continue;
        for (ScorerState* player : squad)
            if (player && person.playerId == player->id)
                add("{0} — вы вместе играли в клубе «{1}»", player, person.clubId);
    }
    for (ScorerState* player : squad)
        if (player && player->clubId == career.clubId)
            add("{0} — твой одноклубник по «{1}»", player, career.clubId);
    if (faces.empty()) return;
    const std::string text = L::F("В составе знакомые: {0}.", Text::Join(faces, ", "));
    lines.push_back(About(named.size() == 1 ? named.front() : nullptr, text));
}

ReportLines CallUpNotes(const CareerState& career, WorldState& world, const std::string& countryId,
                        const std::string& positionId, const ClubName& clubName) {
    Squad squad = SquadOf(world, countryId);
    const int slot = SquadLayout::Of(&world).SlotForHero(positionId);
    ReportLines lines;
    if (const ScorerState* rival = std::exchange(squad[static_cast<size_t>(slot)], nullptr))
        lines.push_back(
            About(rival, L::F("На твоей позиции в заявке и {0} — место в старте придётся отбирать.",
                              rival->name)));
    TellOfFamiliarFaces(lines, career, squad, clubName);
    return lines;
}

ReportLines DroppedNote(WorldState& world, const std::string& countryId,
                        const std::string& positionId, int besideHimId) {
    const ScorerState* rival = PlaceRival(world, countryId, positionId);
    if (!rival) return {};
    return {About(rival, L::F(rival->id == besideHimId ? "На твоей позиции остался {0} (OVR {1})."
                                                       : "На твою позицию вызван {0} (OVR {1}).",
                              rival->name, rival->ovr))};
}

}  // namespace NationalSquadService
