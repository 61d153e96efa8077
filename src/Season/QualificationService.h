// Who plays in the continental cups of clubs: the places of each country, and who has earned them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/Confederation.h"

struct CountryDef;
struct EuroSlot;
struct WorldContext;
struct WorldState;

namespace QualificationService {

std::vector<int> SlotsFor(const CountryDef* country);  // places by cup tier
int DirectSlots(const CountryDef* country, int tier);
int CupWinnerSlot(Confederation confederation, const std::vector<int>& tiers);

// The places of a country as its tables stand; a cup's winner has his from the final on.
std::vector<EuroSlot> PlacesOf(const WorldContext& ctx, const CountryDef& country, bool byStrength);
void CaptureSlots(const WorldContext& ctx, bool byStrength);
void AddTitleHolders(const WorldContext& ctx, std::vector<EuroSlot>& slots);
// Why the club has its place, in the player's language. The slot keeps the Russian text and, behind
// a "|", its number; older saves hold finished texts.
std::string ReasonText(const EuroSlot& slot);
std::vector<std::string> TableOrder(const WorldContext& ctx, const CountryDef& country);
std::string NationalCupWinner(const WorldState& world, const CountryDef& country);
std::string LeagueCupWinner(const WorldState& world, const CountryDef& country);

// The place that a club has earned for next season, or none.
const EuroSlot* SlotOf(const WorldState& world, std::string_view clubId);
bool SlotsMarked(const WorldState& world);
std::vector<std::string> EntrantsOf(const WorldState& world, std::string_view cupId);
std::vector<std::string> DirectEntrantsOf(const WorldState& world, std::string_view cupId);
std::vector<std::string> ChampionEntrantsOf(const WorldState& world, std::string_view cupId);

}  // namespace QualificationService
