#include "Life/OriginVoices.h"

#include <algorithm>
#include <numeric>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Hero/VoiceService.h"
#include "Life/FamilyVoices.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "World/PeopleMemory.h"

namespace OriginVoices {

namespace {

constexpr int kWelcomeDays = 28, kLongestHoliday = 70, kBenchWeeks = 3, kFormMatches = 3;
constexpr float kFormRating = 7.5f, kGoodMatch = 7;

// Whom the club signs in its holiday it meets when it is back.
int FirstDayAtClub(const CareerState& career) {
    const int back = GameCalendar::ToDay(
        GameCalendar::OffseasonSaturday(career.season, GameCalendar::PreseasonWeeks));
    const int waits = back - career.clubArrivalDay;
    return career.clubArrivalDay + (waits < kLongestHoliday ? std::max(0, waits) : 0);
}

// What a coach who doesn't know him begins with: one of them is new at the club.
std::vector<std::string> CoachLines::*GreetingOf(const CareerState& career) {
    const int today = GameCalendar::TodayOf(&career);
    const CoachState& coach = career.coach;
    if (PeopleMemory::KnowsCoach(career, coach.name)) return nullptr;
    // Who takes over in summer counts from the season's first week, and is silent until then.
    const auto lately = [&](int day) { return today >= day && today - day < kWelcomeDays; };
    if (career.clubArrivalDay > 0 && lately(FirstDayAtClub(career))) return &CoachLines::welcome;
    const bool tookOver =
        coach.sinceWeek > 0 &&
        lately(GameCalendar::ToDay(GameCalendar::Saturday(coach.sinceSeason, coach.sinceWeek)));
    return tookOver ? &CoachLines::takeover : nullptr;
}

// While the last match is still talked of, and was a good one as well.
bool InForm(const PlayerState& player, const CareerState& career) {
    constexpr int kTalkedOfDays = 7;
    const auto& ratings = player.recentRatings;
    if (career.thisWeek.seen.benched || ratings.size() < kFormMatches ||
        ratings.back() < kGoodMatch ||
        GameCalendar::TodayOf(&career) - career.lastMatchDay > kTalkedOfDays)
        return false;
    return std::accumulate(ratings.end() - kFormMatches, ratings.end(), 0.0f) >=
           kFormRating * kFormMatches;
}

}  // namespace

void ParentsOnCue(VoiceCue cue, const PlayerState& player, const CareerState& career,
                  const OriginDef* origin, bool bigMatch, std::vector<Voice>& voices) {
    const RelationsState& relations = player.relations;
    if (!origin || !RelationsService::IsClose(player, career, RelationsLine::Parents)) return;
    const std::string* line = nullptr;
    if (cue == VoiceCue::Billboard && bigMatch)
        line = VoiceService::Next(origin->lines.bigMatch, career);
    if (cue == VoiceCue::Injured && InjuryService::IsInjured(player))
        line = VoiceService::Next(origin->lines.injury, career);
    if (line)
        voices.push_back({RelationsService::SpeakerOf(relations, RelationsLine::Parents),
                          std::string(L::T(*line)), VoiceService::Ordinary});
}

void FindOtherWords(CareerState& career, const OriginDef& origin, VoiceCue cue) {
    const OriginLines::Lines& lines =
        cue == VoiceCue::Injured ? origin.lines.injury : origin.lines.bigMatch;
    if (const std::string* said = VoiceService::Next(lines, career))
        VoiceService::Hear(career, std::string(*said));
}

static const CoachLines& LinesOf(const OriginLines& lines, CoachBias bias) {
    switch (bias) {
        case CoachBias::Worker:
            return lines.workerCoach;
        case CoachBias::Builder:
            return lines.builderCoach;
        case CoachBias::Demanding:
            return lines.demandingCoach;
        case CoachBias::Easygoing:
            return lines.easygoingCoach;
        case CoachBias::Result:
            break;
    }
    return lines.resultCoach;
}

// Where he comes from is no news of a man whom everybody has known for years.
static OriginLines::Lines Sayable(const OriginDef& origin, const CareerState& career,
                                  OriginLines::Lines CoachLines::*cue) {
    constexpr size_t kKnownSeasons = 6;
    OriginLines::Lines lines = LinesOf(origin.lines, career.coach.bias).*cue;
    if (career.history.size() >= kKnownSeasons)
        std::erase_if(lines, [&](const std::string& line) {
            return Contains(origin.lines.coach.*cue, line) ||
                   Contains(origin.lines.coach.welcome, line);  // who takes over says these, too
        });
    return lines;
}

void CoachVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                 std::vector<Voice>& voices) {
    // His words are about running and playing.
    if (!origin || !career.coach.Exists() || InjuryService::IsInjured(player) ||
        GameCalendar::IsVacationWeek(career.offseasonWeeksLeft))
        return;
    const auto greeting = GreetingOf(career);
    const auto cue = greeting                                ? greeting
                     : career.benchWeeksInRow >= kBenchWeeks ? &CoachLines::bench
                     : InForm(player, career)                ? &CoachLines::form
                                                             : nullptr;
    if (!cue) return;
    const OriginLines::Lines lines = Sayable(*origin, career, cue);
    if (const std::string* text = VoiceService::Next(lines, career))
        voices.push_back({L::F("Тренер {0}", career.coach.name), std::string(L::T(*text)),
                          greeting ? VoiceService::Stage : VoiceService::Ordinary, false, *text});
}

}  // namespace OriginVoices
