// What a challenge or a father's career has decided about a new hero, and how the steps of creation
// say it. Whatever they leave open is his own choice.
#pragma once

#include <string>
#include <string_view>

struct Beginning;
struct CountryDef;
struct OriginDef;
struct PositionDef;
struct WorldDef;

namespace Presets {

enum Step { Origin, Player, Position, Country, Club, Summary };  // of creation, in their order

bool Allow(const Beginning& beginning, const OriginDef& origin);
bool Allow(const Beginning& beginning, const PositionDef& position);
bool Allow(const Beginning& beginning, const CountryDef& country, const WorldDef& world);
std::string_view PositionOf(const Beginning& beginning);  // empty: he chooses it
bool LastNameIsFree(const Beginning& beginning);

std::string_view Eyebrow(const Beginning& beginning);
// Takes the place of what a step says of itself; empty when it has nothing to add.
std::string Note(const Beginning& beginning, Step step, const WorldDef& world);

}  // namespace Presets
