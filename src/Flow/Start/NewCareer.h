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
struct NameBankDef;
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

// The names of a country's people, of those at a club, and of those around the hero.
const NameBankDef& NameBankOf(const Content& content, const CountryDef* country);
const NameBankDef& NameBankOfClub(const Career& career, const std::string& clubId);
const NameBankDef& HomeNameBank(const Career& career);
std::string LeagueIdOfClub(const Career& career, const std::string& clubId);

struct RandomName {
    std::string first, last;
};
RandomName RandomPlayerName(const Content& content, const CountryDef* country);

}  // namespace GameFlow
