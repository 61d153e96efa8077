// Who shows which face. It follows from an id or a name, so that everybody keeps his own on every
// page. The host is any element; what stood in it goes.
//
//     Portraits::RenderPlayerPortrait(row.New("face"), hero.portraitId, {.shirt = club});
#pragma once

#include <cstdint>
#include <set>
#include <string_view>
#include <vector>

#include "UI/Art/Faces/Face.h"

class Random;
struct PlayerState;
enum class PeopleRole;
enum class RelationRole;

namespace Portraits {

constexpr int PortraitCount = 32;  // of players; their ids start at 1

// The hero, or whoever has a portrait id. Without a valid one a glyph stands in its place.
void RenderPlayerPortrait(Element& host, int portraitId, const FaceLook& look = {});
// At the age that he has: a boy has no beard yet.
void RenderHero(Element& host, const PlayerState& hero, const ClubIdentity& shirt);
// One page hands one set to all whom it shows: then no two of them share a face while there are
// others.
using UsedFaces = std::set<int>;

// Agents, marketers and coaches.
void RenderStaffPortrait(Element& host, PeopleRole role, std::string_view id, std::string_view name,
                         UsedFaces* used = nullptr);
void RenderManagerPortrait(Element& host, std::string_view name);

// The hero's parents and children take after him. The gender is that of `RelationFace`.
void RenderFamilyPortrait(Element& host, RelationRole role, std::string_view name, int gender,
                          int heroPortraitId);

void RenderBramvikPortrait(Element& host);  // the reporter who knows of every transfer

// ---- The choice ----

uint32_t PortraitHash(int playerId, std::string_view name);
const std::vector<int>& FacesFor(std::string_view countryId);  // portrait ids
int RegionPortrait(std::string_view countryId, Random& random);
// Of a player of the world, by his account's key or his name; never the hero's.
int NamedPortraitId(std::string_view keyOrName, int heroPortraitId);
int RivalPortraitId(int playerId, std::string_view name, int heroPortraitId,
                    std::string_view countryId);
// This one, or the next that neither the hero nor anybody else on the page has.
int UnusedPortraitId(int portraitId, int heroPortraitId, UsedFaces& used);
bool LooksFemaleChildName(std::string_view name);

}  // namespace Portraits
