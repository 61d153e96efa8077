#include "Hero/OriginVoices.h"

#include <numeric>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Hero/OriginLines.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace OriginVoices {

namespace {

using Lines = OriginLines::Pair OriginLines::*;

std::string Say(std::string_view originId, Lines lines, int turn) {
    const OriginLines* own = OriginLines::Of(originId);
    return own ? L::T((own->*lines)[static_cast<size_t>(((turn % 2) + 2) % 2)]) : "";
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

std::string ParentsLine(std::string_view originId, ParentsBand band, int week) {
    return Say(originId,
               band == ParentsBand::Bottom ? &OriginLines::parentsBottom
               : band == ParentsBand::Cold ? &OriginLines::parentsCold
                                           : &OriginLines::parentsWarm,
               week);
}
std::string PartnerLine(std::string_view originId, PartnerBand band, int week) {
    return Say(
        originId,
        band == PartnerBand::Bottom ? &OriginLines::partnerBottom : &OriginLines::partnerCold,
        week);
}
std::string MoveLine(std::string_view originId, bool abroad) {
    return Say(originId, &OriginLines::move, abroad);
}
std::string InjuryLine(std::string_view originId, int week) {
    return Say(originId, &OriginLines::injury, week);
}
std::string BigMatchLine(std::string_view originId, int week) {
    return Say(originId, &OriginLines::bigMatch, week);
}

void ParentsOnCue(VoiceCue cue, const PlayerState& player, const CareerState& career, bool bigMatch,
                  std::vector<Voice>& voices) {
    const RelationsState& relations = player.relations;
    if (!RelationsService::Speaks(relations, RelationsLine::Parents,
                                  GameCalendar::TodayOf(&career)))
        return;
    std::string line;
    if (cue == VoiceCue::Billboard && bigMatch) line = BigMatchLine(player.originId, career.week);
    if (cue == VoiceCue::Injured && player.injuryWeeksLeft > 0)
        line = InjuryLine(player.originId, career.week);
    if (!line.empty())
        voices.push_back({RelationsService::NameOr(relations, RelationRole::Father, "отец"),
                          std::move(line), VoiceService::Ordinary});
}

void CoachVoices(const PlayerState& player, const CareerState& career, std::vector<Voice>& voices) {
    if (!career.coach.Exists()) return;
    const bool welcome = CoachIsNewToHim(career);
    const Lines lines = welcome                                 ? &OriginLines::coachWelcome
                        : career.benchWeeksInRow >= kBenchWeeks ? &OriginLines::coachBench
                        : InForm(player)                        ? &OriginLines::coachForm
                                                                : nullptr;
    if (!lines) return;
    const std::string line = Say(player.originId, lines, career.week);
    if (!line.empty())
        voices.push_back({L::F("Тренер {0}", career.coach.name), line,
                          welcome ? VoiceService::Stage : VoiceService::Ordinary});
}

}  // namespace OriginVoices
