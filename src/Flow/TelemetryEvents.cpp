#include "Flow/TelemetryEvents.h"

#include <algorithm>
#include <string>

#include "Context/LeagueIds.h"
#include "Core/Localization.h"
#include "Core/Telemetry.h"
#include "Data/WorldDef.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Honours/ChallengeService.h"
#include "Match/MatchResult.h"
#include "Platform/Rounding.h"
#include "Season/ContinentalCups.h"

namespace TelemetryEvents {

static std::string CareersBucket(int careers) {
    return careers < 4 ? std::to_string(careers) : careers < 6 ? "4-5" : "6+";
}

static std::string Competition(const MatchInPlay& match) {
    if (match.ForCountry()) return "national";
    if (match.cupId.empty()) return "league";
    return QualificationService::FindCup(match.cupId) ? "continental" : "cup";
}

void CareerCreated(const Career& career) {
    const int number = TelemetryConsent::NextCareerNumber();
    Telemetry::SetUserProperty("careers_started", CareersBucket(number));
    const std::string language(Localization::Code(Localization::Current()));
    Telemetry::Event("career_created", {{"origin", career.hero.originId},
                                        {"position", career.hero.positionId},
                                        {"country", career.state.countryId},
                                        {"language", language},
                                        {"career_number", int64_t{number}}});
    const CountryDef* country = career.content.world.FindCountry(career.state.countryId);
    Telemetry::Event("first_contract_signed",
                     {{"division_tier", int64_t{SeasonService::Tier(career.state.leagueId)}},
                      {"country_prestige", int64_t{country ? country->prestige : 0}}});
}

void Continued(const Career& career) {
    Telemetry::Event("career_continued", {{"season_number", int64_t{career.state.season}}});
}

void MatchStarted(const Career& career, const MatchInPlay& match) {
    if (match.Preseason()) return;
    Telemetry::Event("match_started", {{"match_number", int64_t{career.hero.totals.matches + 1}},
                                       {"competition", Competition(match)}});
    Telemetry::Screen("match");
}

void MatchFinished(const Career& career, const MatchInPlay& match, const MatchResult& result) {
    if (match.Preseason()) return;
    Telemetry::CountMatch();
    const double rating = RoundToInt(result.rating * 10) / 10.0;
    Telemetry::Event("match_finished", {{"match_number", int64_t{career.hero.totals.matches + 1}},
                                        {"competition", Competition(match)},
                                        {"rating", rating}});
}

void WeekDone(const Career& career) {
    Telemetry::CountWeek();
    if (career.state.weeksLived == 1) Telemetry::Event("first_week_done");
}

void SeasonEnd(const Career& career) {
    Telemetry::Event("season_end",
                     {{"season_number", int64_t{career.state.season}},
                      {"age", int64_t{career.hero.ageYears}},
                      {"ovr", int64_t{GameFlow::HeroOvr(career)}},
                      {"division_tier", int64_t{SeasonService::Tier(career.state.leagueId)}}});
}

void Retired(const Career& career) {
    int64_t peak = 0, trophies = 0, ballonDors = 0;
    for (const SeasonRecord& season : career.state.history) {
        peak = std::max<int64_t>(peak, season.ovr);
        trophies += static_cast<int>(season.Trophies().size());
        ballonDors += season.ballonDor;
    }
    Telemetry::Event("career_retired", {{"seasons", int64_t(career.state.history.size())},
                                        {"peak_ovr", peak},
                                        {"trophies", trophies},
                                        {"ballon_dor", ballonDors}});
}

void ChallengeStarted(const Career& career) {
    Telemetry::Event("challenge_started", {{"id", career.state.challengeId}});
}

void ChallengeFinished(const Career& career, bool seasonBoundary) {
    const CareerState& state = career.state;
    const bool done = state.challengeStatus == static_cast<int>(ChallengeStatus::Done);
    const int running = !seasonBoundary;  // this season counts, too
    Telemetry::Event("challenge_finished",
                     {{"id", state.challengeId},
                      {"result", std::string(done ? "done" : "failed")},
                      {"medal", int64_t{state.challengeMedal}},
                      {"seasons", int64_t{ChallengeService::SeasonsPlayed(state) + running}}});
}

void Rewarded(std::string_view place) {
    Telemetry::Event("ad_rewarded",
                     {{"place", std::string(place)}, {"result", std::string("granted")}});
}

}  // namespace TelemetryEvents
