// What a career was worth: its honours counted, and a rank with the reason for it.
#pragma once

#include <string>

struct CareerState;
struct NationalState;
struct PlayerState;

enum class CareerRank { Unfulfilled, Professional, NationalName, Star, Legend };

namespace CareerVerdict {

constexpr int ProfessionalMatches = 150, NationalCaps = 25, StarReputation = 600;

struct Tally {
    int ballonDors = 0;
    int titles = 0, nationalCups = 0, continentalCups = 0, leagueCups = 0, superCups = 0;
    int promotions = 0;
    int withCountry = 0;     // tournaments and nations leagues won
    int topThree = 0;        // seasons among the three best of the world
    int bestWorldPlace = 0;  // 0 when he was in none of its votes
    int matches = 0, caps = 0;
    int reputation = 0;  // the highest he ever had
    int challengeMedal = 0;

    int Trophies() const {  // with clubs
        return titles + nationalCups + continentalCups + leagueCups + superCups;
    }
};
Tally Collect(const PlayerState& player, const CareerState& career, const NationalState& national);

struct Result {
    CareerRank rank = CareerRank::Unfulfilled;
    std::string title, reason;
};
Result Of(const Tally& tally);
std::string TitleOf(CareerRank rank, int challengeMedal);

}  // namespace CareerVerdict
