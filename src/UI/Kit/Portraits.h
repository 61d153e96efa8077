// Who shows which face. It follows from an id or a name, so that everybody keeps his own on every
// page. The host is any element; what stood in it goes.
//
//     Portraits::RenderPlayerPortrait(row.New("face"), hero.portraitId, {.shirt = club});
#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "UI/Art/Faces/Face.h"

class Random;
struct PlayerState;
struct WorldContext;
enum class PeopleRole;
enum class RelationRole;

struct NamedPlayer {
    int id = 0;  // of the world; 0 for whoever is only a name
    std::string name, clubId;
};

namespace Portraits {

constexpr int PortraitCount = 32;  // of players; their ids start at 1

// The hero, or whoever has a portrait id. Without a valid one a glyph stands in its place.
void RenderPlayerPortrait(Element& host, int portraitId, const FaceLook& look = {});
// At the age that he has: a boy has no beard yet.
void RenderHero(Element& host, const PlayerState& hero, const ClubIdentity& shirt);
// One page hands one set to all whom it shows: then no two of them share a face while there are
// others.
using UsedFaces = std::set<int>;

// A player of the world, as old as he is: on every page he has the same face.
void RenderNamedPlayer(Element& host, const WorldContext& world, const NamedPlayer& player,
                       int heroPortraitId, const FaceLook& look = {}, UsedFaces* used = nullptr);

// Agents, marketers and coaches. Where several are shown, their places are asked for beforehand,
// always in the same order: then nobody's face changes when a list is sorted.
int StaffPlace(PeopleRole role, std::string_view name, UsedFaces* used = nullptr);
void RenderStaffPortrait(Element& host, PeopleRole role, int place, int age = 0);
void RenderManagerPortrait(Element& host, std::string_view name);

// The hero's parents and children take after him. The gender is that of `RelationFace`; the years
// are a child's age, or those that have passed since he knows the others.
void RenderFamilyPortrait(Element& host, RelationRole role, std::string_view name, int gender,
                          int heroPortraitId, int years = 0, UsedFaces* used = nullptr);

void RenderBramvikPortrait(Element& host);  // the reporter who knows of every transfer

// ---- The choice ----

uint32_t PortraitHash(int playerId, std::string_view name);
const std::vector<int>& FacesFor(std::string_view countryId);  // portrait ids
int RegionPortrait(std::string_view countryId, Random& random);
// Of a player of the world; never the hero's.
int PlayerPortraitId(int playerId, std::string_view name, int heroPortraitId,
                     std::string_view countryId);
// This one, or another that neither the hero nor anybody else on the page has, if there is one of
// his country.
int UnusedPortraitId(int portraitId, int heroPortraitId, UsedFaces& used,
                     std::string_view countryId = {});
bool LooksFemaleChildName(std::string_view name);

}  // namespace Portraits
