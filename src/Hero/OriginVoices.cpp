#include "Hero/OriginVoices.h"

#include <numeric>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace OriginVoices {

namespace {

using Lines = OriginLines::Pair OriginLines::*;

std::string Say(const OriginDef* origin, Lines lines, int turn) {
    return origin ? L::T((origin->lines.*lines)[static_cast<size_t>(((turn % 2) + 2) % 2)]) : "";
}

constexpr int kWelcomeDays = 28, kBenchWeeks = 3, kFormMatches = 3;
constexpr float kFormRating = 7.5f;

bool CoachIsNewToHim(const CareerState& career) {
    const int today = GameCalendar::TodayOf(&career);
    const CoachState& coach = career.coach;
    const auto lately = [&](int day) { return today - day < kWelcomeDays; };
    return (career.clubArrivalDay > 0 && lately(career.clubArrivalDay)) ||
           (coach.sinceWeek > 0 && lately(GameCalendar::ToDay(GameCalendar::Saturday(
                                       coach.sinceSeason, coach.sinceWeek))));
}

bool InForm(const PlayerState& player) {
    const auto& ratings = player.recentRatings;
    if (ratings.size() < kFormMatches) return false;
    return std::accumulate(ratings.end() - kFormMatches, ratings.end(), 0.0f) >=
           kFormRating * kFormMatches;
}

}  // namespace

std::string ParentsLine(const OriginDef* origin, ParentsBand band, int week) {
    return Say(origin,
               band == ParentsBand::Bottom ? &OriginLines::parentsBottom
               : band == ParentsBand::Cold ? &OriginLines::parentsCold
                                           : &OriginLines::parentsWarm,
               week);
}
std::string PartnerLine(const OriginDef* origin, PartnerBand band, int week) {
    return Say(
        origin,
        band == PartnerBand::Bottom ? &OriginLines::partnerBottom : &OriginLines::partnerCold,
        week);
}
std::string MoveLine(const OriginDef* origin, bool abroad) {
    return Say(origin, &OriginLines::move, abroad);
}
std::string InjuryLine(const OriginDef* origin, int week) {
    return Say(origin, &OriginLines::injury, week);
}
std::string BigMatchLine(const OriginDef* origin, int week) {
    return Say(origin, &OriginLines::bigMatch, week);
}

void ParentsOnCue(VoiceCue cue, const PlayerState& player, const CareerState& career,
                  const OriginDef* origin, bool bigMatch, std::vector<Voice>& voices) {
    const RelationsState& relations = player.relations;
    if (!RelationsService::Speaks(relations, RelationsLine::Parents,
                                  GameCalendar::TodayOf(&career)))
        return;
    std::string line;
    if (cue == VoiceCue::Billboard && bigMatch) line = BigMatchLine(origin, career.week);
    if (cue == VoiceCue::Injured && player.injuryWeeksLeft > 0)
        line = InjuryLine(origin, career.week);
    if (!line.empty())
        voices.push_back({RelationsService::NameOr(relations, RelationRole::Father, "отец"),
                          std::move(line), VoiceService::Ordinary});
}

void CoachVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                 std::vector<Voice>& voices) {
    if (!career.coach.Exists()) return;
    const bool welcome = CoachIsNewToHim(career);
    const Lines lines = welcome                                 ? &OriginLines::coachWelcome
                        : career.benchWeeksInRow >= kBenchWeeks ? &OriginLines::coachBench
                        : InForm(player)                        ? &OriginLines::coachForm
                                                                : nullptr;
    if (!lines) return;
    const std::string line = Say(origin, lines, career.week);
    if (!line.empty())
        voices.push_back({L::F("Тренер {0}", career.coach.name), line,
                          welcome ? VoiceService::Stage : VoiceService::Ordinary});
}

}  // namespace OriginVoices
