// What the hero's family says to him.
#include <iterator>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Hero/OriginVoices.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RelationsService {

constexpr float kBottom = 0.15f, kCold = 0.35f, kWarm = 0.8f;
constexpr int kSchoolAge = 6, kGrownUp = 18;

// What a father says who hasn't seen his son for long. Origins add their own.
constexpr const char* kForgotten[] = {
    "мы не виделись год. Ты хоть помнишь дорогу сюда?",
    "мать всё ставит третью тарелку. Я мою её чистой.",
    "в телефоне ты между сантехником и такси. Они приезжают.",
    "ключ под ковриком заржавел. Я положил новый.",
    "твою комнату мать трогать не даёт. Картошку я держу там.",
    "хотел взять у тебя автограф. Сказали, запись до мая.",
    "соседка спросила, как ты живёшь. Я показал ей газету.",
    "мать знает расписание твоих самолётов. Над домом ни один не летит.",
};

// What is said at home of a child, from an age on. No word tells a daughter from a son.
struct ChildLine {
    int age;
    const char* text;
};
constexpr ChildLine kChildLines[] = {
    {0, "{0} ночью не спит. Я тоже."},
    {1, "{0} уже говорит «мяч» и «дай». «Папа» пока в запасе."},
    {3, "{0} рисует нас троих. Ты внутри телевизора."},
    {kSchoolAge, "{0} спрашивает, придёшь ли на школьный праздник."},
    {10, "{0} просит высаживать за углом от школы. Говорит, так надо."},
    {14, "{0} теперь выше меня. Мерились на кухне."},
    {kGrownUp, "{0} звонит по воскресеньям и спрашивает, как варить суп."},
};
static const char* LineOfAge(int age) {
    const char* line = kChildLines[0].text;
    for (const ChildLine& said : kChildLines)
        if (age >= said.age) line = said.text;
    return line;
}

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
    const auto say = [&](std::string text, int priority) {
        voices.push_back(
            {NameOr(player.relations, RelationRole::Father, "отец"), std::move(text), priority});
    };
    const auto own = [&](OriginVoices::ParentsBand band, const char* usual) {
        return Own(OriginVoices::ParentsLine(origin, band, turn), usual);
    };
    if (line < kBottom) {
        // Every third time he speaks as only this father would.
        const char* usual = kForgotten[static_cast<size_t>(turn) % std::size(kForgotten)];
        say(turn % 3 == 0 ? own(Bottom, usual) : std::string(L::T(usual)), VoiceService::Ultimatum);
    } else if (line < kCold) {
        say(own(Cold, "мать спрашивает, когда приедешь. Я не знаю, что отвечать."),
            VoiceService::Low);
    } else if (line > kWarm) {
        say(own(Warm, "смотрели твой матч всей улицей."), VoiceService::Ordinary);
    }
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
        say(L::F(LineOfAge(ChildAge(*child, career.season)), child->name), VoiceService::Ordinary);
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
    const int age = child ? ChildAge(*child, season) : 0;
    if (age >= kSchoolAge && age < kGrownUp)
        return Voice{
            speaker,
            L::F(abroad ? "{0} здесь в школе, и друзья здесь. Там всё будет заново."
                        : "{0} знает в школе всех. Переезд — это опять чужие дети во дворе.",
                 child->name),
            abroad ? VoiceService::Ultimatum : VoiceService::Stage};
    if (!abroad) return {};
    return Voice{speaker,
                 Own(OriginVoices::MoveLine(origin, true),
                     "другая страна — это другой язык и никого знакомого. Ты уверен?"),
                 VoiceService::Low};
}

}  // namespace RelationsService
