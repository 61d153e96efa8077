// Super cups: last season's champion against the cup winner, four clubs in some countries, and the
// two best continental cup winners against each other.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Season/WeekSet.h"

struct CupState;
struct WorldContext;
struct WorldState;

namespace SuperCupService {

inline constexpr std::string_view Prefix = "scup_";
inline constexpr std::string_view ContinentalId = "scup_uefa";

struct Format {
    bool exists = true;
    bool four = false;       // two semi-finals and a final
    bool extraTime = false;  // before penalties
    int month = 0, day = 0;  // of the first round; 0 for no fixed date
};
Format FormatOf(std::string_view countryId);

std::string CupId(const std::string& countryId);
bool IsSuperCup(const CupState* cup);
bool IsContinental(const CupState* cup);
bool PlaysExtraTime(const CupState* cup);

void Capture(const WorldContext& ctx);
std::vector<std::string> Pick(const std::vector<std::string>& table,
                              const std::vector<std::string>& wanted);
std::string Finalist(const CupState* cup);
void CreateAll(const WorldContext& ctx, int season);
std::string CountryName(const WorldContext& ctx, const std::string& countryId);

int RoundWeek(const CupState& cup, int round, int seasonWeeks, const WeekSet& continental,
              const WorldState* world, int season);
int EuropeanWeek(const CupState& cup, int seasonWeeks, const WeekSet& continental,
                 const WorldState* world, int season);

}  // namespace SuperCupService
