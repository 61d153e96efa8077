// What the hero's family says to him.
#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Hero/OriginVoices.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RelationsService {

constexpr float kBottom = 0.15f, kCold = 0.35f, kWarm = 0.8f;
constexpr int kSchoolAge = 6;

// The origin's own words, or what anybody would say.
static std::string Own(std::string line, const char* usual) {
    return line.empty() ? std::string(L::T(usual)) : line;
}

// Who is neglected would say it every week, and silence everybody else: parents and home take
// turns, one week in eight.
constexpr int kTurnWeeks = 16, kParentsTurn = 2, kHomeTurn = 10;

static bool HoldsBack(float closeness, int week, int turn) {
    return closeness < kCold && week % kTurnWeeks != turn;
}

static void AddParents(const PlayerState& player, const OriginDef* origin, int week,
                       std::vector<Voice>& voices) {
    using enum OriginVoices::ParentsBand;
    const float line = player.relations.parents;
    if (HoldsBack(line, week, kParentsTurn)) return;
    const int turn = line < kCold ? week / kTurnWeeks : week;  // another line every time
    const auto say = [&](OriginVoices::ParentsBand band, const char* usual, int priority) {
        voices.push_back({NameOr(player.relations, RelationRole::Father, "отец"),
                          Own(OriginVoices::ParentsLine(origin, band, turn), usual), priority});
    };
    if (line < kBottom)
        say(Bottom, "мы не виделись год. Ты хоть помнишь дорогу сюда?", VoiceService::Ultimatum);
    else if (line < kCold)
        say(Cold, "мать спрашивает, когда приедешь. Я не знаю, что отвечать.", VoiceService::Low);
    else if (line > kWarm)
        say(Warm, "смотрели твой матч всей улицей.", VoiceService::Ordinary);
}

static void AddHome(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                    std::vector<Voice>& voices) {
    using enum OriginVoices::PartnerBand;
    const RelationsState& relations = player.relations;
    if (HoldsBack(relations.home, career.weeksLived, kHomeTurn)) return;
    const int turn = career.weeksLived / kTurnWeeks;
    const auto say = [&](std::string line, int priority) {
        voices.push_back(
            {NameOr(relations, RelationRole::Partner, "дома"), std::move(line), priority});
    };
    if (relations.home < kBottom)
        return say(Own(OriginVoices::PartnerLine(origin, Bottom, turn),
                       "так дальше нельзя, и ты это знаешь."),
                   VoiceService::Ultimatum);
    if (relations.home < kCold)
        return say(Own(OriginVoices::PartnerLine(origin, Cold, turn),
                       "ты дома третью неделю только ночуешь."),
                   VoiceService::Low);
    const RelationFace* child = FaceOf(relations, RelationRole::Child);
    if (child)
        say(L::F(ChildAge(*child, career.season) < kSchoolAge
                     ? "{0} сегодня сказал новое слово."
                     : "{0} спрашивает, придёшь ли на школьный праздник.",
                 child->name),
            VoiceService::Ordinary);
}

void WeeklyVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                  std::vector<Voice>& voices) {
    const int today = GameCalendar::TodayOf(&career);
    if (Speaks(player.relations, RelationsLine::Parents, today))
        AddParents(player, origin, career.weeksLived, voices);
    if (Speaks(player.relations, RelationsLine::Home, today))
        AddHome(player, career, origin, voices);
}

std::optional<Voice> VoiceOnMove(const RelationsState& relations, bool abroad, int season,
                                 int today, const OriginDef* origin) {
    if (!Speaks(relations, RelationsLine::Home, today)) return {};
    const std::string speaker = NameOr(relations, RelationRole::Partner, "дома");
    const RelationFace* child = FaceOf(relations, RelationRole::Child);
    if (child && ChildAge(*child, season) >= kSchoolAge)
        return Voice{speaker,
                     L::F(abroad ? "{0} только пошёл в школу. Там всё будет заново."
                                 : "{0} привык к школе. Переезд — это опять чужие дети во дворе.",
                          child->name),
                     abroad ? VoiceService::Ultimatum : VoiceService::Stage};
    if (!abroad) return {};
    return Voice{speaker,
                 Own(OriginVoices::MoveLine(origin, true),
                     "другая страна — это другой язык и никого знакомого. Ты уверен?"),
                 VoiceService::Low};
}

}  // namespace RelationsService
