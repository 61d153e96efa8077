#include "Hero/OriginVoices.h"

#include <array>
#include <numeric>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace OriginVoices {

namespace {

using Lines = std::array<const char*, 2>;  // they take turns, week by week

struct Set {
    const char* originId;
    Lines parentsBottom, parentsCold, parentsWarm;
    Lines partnerBottom, partnerCold;
    Lines move;  // within the country, and abroad
    Lines injury, bigMatch;
    Lines coachWelcome, coachBench, coachForm;
};

constexpr Set kSets[] = {
    {"academy",
     {"мы отдали тебя в интернат в девять. Думали, хоть взрослым вернёшься.",
      "в академии тебя учили режиму. Про нас там не учили?"},
     {"мать опять пересматривает твои детские грамоты из академии. Позвони ей.",
      "в интернат ты писал нам каждую неделю. Теперь реже, чем тогда."},
     {"в академии повесили твою фотографию у входа. Мать ездила посмотреть.",
      "твой первый тренер из академии звонил. Говорит, гордится."},
     {"ты живёшь по расписанию, как в интернате. Меня в этом расписании нет.",
      "так дальше нельзя. Я не воспитанник академии, со мной так не выйдет."},
     {"режим, сборы, разборы. Я тебя вижу только спящим.", "ты опять ужинаешь по часам и молча."},
     {"ты с девяти лет живёшь по чужим городам. Может, хватит?",
      "опять новый город. Ты хоть раз жил где-то дольше интерната?"},
     {"в академии тебя учили слушать врачей. Слушай.",
      "не торопись. В интернате ты тоже рвался раньше времени."},
     {"вся академия будет смотреть. Покажи, чему учили.",
      "мать достала шарф академии. Говорит, на удачу."},
     {"воспитанник академии — значит, схемы объяснять не надо. Покажи, чему научили.",
      "академию видно по первому касанию. Посмотрим, видно ли по характеру."},
     {"в академии тебя учили ждать. Жди и работай.",
      "схему ты знаешь лучше других. Место заработаешь не схемой."},
     {"вот теперь видно, откуда ты. Так и держи.",
      "академия тобой гордилась бы. Я — пока доволен."}},
};

std::string Say(std::string_view originId, Lines Set::*lines, int turn) {
    for (const Set& set : kSets)
        if (originId == set.originId)
            return L::T((set.*lines)[static_cast<size_t>(((turn % 2) + 2) % 2)]);
    return {};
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
               band == ParentsBand::Bottom ? &Set::parentsBottom
               : band == ParentsBand::Cold ? &Set::parentsCold
                                           : &Set::parentsWarm,
               week);
}
std::string PartnerLine(std::string_view originId, PartnerBand band, int week) {
    return Say(originId, band == PartnerBand::Bottom ? &Set::partnerBottom : &Set::partnerCold,
               week);
}
std::string MoveLine(std::string_view originId, bool abroad) {
    return Say(originId, &Set::move, abroad);
}
std::string InjuryLine(std::string_view originId, int week) {
    return Say(originId, &Set::injury, week);
}
std::string BigMatchLine(std::string_view originId, int week) {
    return Say(originId, &Set::bigMatch, week);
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
    Lines Set::*lines = welcome                                 ? &Set::coachWelcome
                        : career.benchWeeksInRow >= kBenchWeeks ? &Set::coachBench
                        : InForm(player)                        ? &Set::coachForm
                                                                : nullptr;
    if (!lines) return;
    const std::string line = Say(player.originId, lines, career.week);
    if (!line.empty())
        voices.push_back({L::F("Тренер {0}", career.coach.name), line,
                          welcome ? VoiceService::Stage : VoiceService::Ordinary});
}

}  // namespace OriginVoices
