// What a developer does to an open career to see how the game takes it. Each command tells in a
// line what it did; Apply then shows the career as it is now.
#pragma once

#include <cstdint>
#include <string>

struct Career;
enum class AttributeType;

namespace DevCommands {

std::string SetAllAttributes(Career& career, int value);
std::string SetAttribute(Career& career, AttributeType attribute, int value);
std::string SetOvr(Career& career, int target);  // as near as equal attributes come to it
std::string SetRival(Career& career, int ovr);

std::string AddXp(Career& career, int amount);
std::string AddMoney(Career& career, int64_t amount);
std::string SetEnergy(Career& career, float share);
std::string SetMorale(Career& career, float share);
std::string SetReputation(Career& career, int value);

std::string SetTrust(Career& career, int coach, int team, int fans);
std::string SetNationalTrust(Career& career, int value);

std::string UnlockAllPerks(Career& career);  // of his position
std::string LockAllPerks(Career& career);

std::string AgeOneYear(Career& career);
std::string Injure(Career& career, int weeks);  // 0 heals him
std::string SetContractSeasons(Career& career, int seasons);
std::string OfferFromClub(Career& career, float strength);  // the club nearest to it

void Apply(Career& career, const std::string& line);

}  // namespace DevCommands
