// The milestones of a career as telemetry events. They go nowhere yet (Core/Telemetry.h).
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct CountryDef;
struct OriginDef;
struct PlayerState;
struct SeasonRecord;

namespace TelemetryEvents {

inline std::string Competition(bool phaseFixture, bool tie, bool continentalCup) {
    if (continentalCup && (phaseFixture || tie)) return "continental";
    return tie ? "cup" : "league";
}

inline void CareerCreated(const PlayerState&, const CountryDef*, const OriginDef*) {}
inline void FirstContract(int /*divisionTier*/, int /*countryPrestige*/) {}
inline void MatchStarted(int /*matchNumber*/, std::string_view /*competition*/) {}
inline void MatchFinished(int /*matchNumber*/, std::string_view /*competition*/, float /*rating*/) {
}
inline void WeekDone(int /*weeksLived*/) {}
inline void SeasonEnd(int /*season*/, int /*age*/, int /*ovr*/, int /*divisionTier*/) {}
inline void Continued(int /*season*/) {}
inline void Retired(const std::vector<SeasonRecord>& /*history*/) {}
inline void PacksChanged(bool /*installed*/) {}
inline void ProgressReset() {}

}  // namespace TelemetryEvents
