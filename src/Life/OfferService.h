// Situations that offer the hero an investment: whether he could pay for it, and putting it off.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct CareerState;
struct EventDef;
struct LifestyleItemDef;
class Random;

namespace OfferService {

int64_t OfferedPrice(const EventDef& def, const std::vector<LifestyleItemDef>& pool);
bool Affordable(const EventDef& def, const std::vector<LifestyleItemDef>& pool, int64_t weeklyNet,
                int64_t money);
bool WasPutOff(const CareerState& career, const std::string& eventId);   // ever
bool IsDeferred(const CareerState& career, const std::string& eventId);  // and it isn't time yet
// The week of his career from which it may come again: weeks of a season start anew.
int Defer(CareerState& career, const std::string& eventId, Random& random);

}  // namespace OfferService
