// A career begins: the hero, his world, the first offers, and the contract that he signs.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Records/Hero.h"

struct Career;
struct ChallengeDef;
struct Content;
struct CountryDef;
struct HeirStart;
struct OriginDef;
struct PositionDef;
namespace StartOffersService {
struct Offer;
}

namespace GameFlow {

struct NewHero {
    std::string firstName, lastName;
    int shirtNumber = 0;
    const PositionDef* position = nullptr;
    const CountryDef* country = nullptr;
    const OriginDef* origin = nullptr;
    std::optional<Foot> foot;                 // none: as his position has it
    const ChallengeDef* challenge = nullptr;  // a task for this career
    const HeirStart* heir = nullptr;          // of a finished one; not in a challenge
};
const std::vector<StartOffersService::Offer>& BeginCareer(Career& career, const NewHero& wanted);
const std::vector<StartOffersService::Offer>& PendingStartOffers(Career& career);
bool StartsAtOnce(Career& career, const StartOffersService::Offer& offer);  // in its first match
bool SignFirstContract(Career& career, int index);  // false for an offer that there isn't
void RecordSignature(Career& career, SignatureDrawing drawing);

}  // namespace GameFlow
