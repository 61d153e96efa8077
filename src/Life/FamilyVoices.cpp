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

constexpr int kTurnWeeks = 16, kParentsTurn = 2, kHomeTurn = 10;

// In the words of his origin, or in those that anybody would use.
struct Words {
    std::string own;
    const char* usual;
};
static Voice ReproachOf(std::string speaker, Words words, float closeness) {
    return {std::move(speaker), Own(std::move(words.own), words.usual),
            closeness < kBottom ? VoiceService::Ultimatum : VoiceService::Low, true};
}

static Words WordsOfParents(const PlayerState& player, const OriginDef* origin, int turn) {
    using enum OriginVoices::ParentsBand;
    // Every third time he speaks as only this father would.
    if (player.relations.parents < kBottom)
        return {turn % 3 == 0 ? OriginVoices::ParentsLine(origin, Bottom, turn) : "",
                kForgotten[static_cast<size_t>(turn) % std::size(kForgotten)]};
    return {OriginVoices::ParentsLine(origin, Cold, turn),
            "мать спрашивает, когда приедешь. Я не знаю, что отвечать."};
}
static Words WordsAtHome(const PlayerState& player, const OriginDef* origin, int turn) {
    using enum OriginVoices::PartnerBand;
    if (player.relations.home < kBottom)
        return {OriginVoices::PartnerLine(origin, Bottom, turn),
                "так дальше нельзя, и ты это знаешь."};
    return {OriginVoices::PartnerLine(origin, Cold, turn), "ты дома третью неделю только ночуешь."};
}

std::optional<Voice> Reproach(const PlayerState& player, const CareerState& career,
                              const OriginDef* origin, RelationsLine line) {
    if (!Speaks(player.relations, line, GameCalendar::TodayOf(&career)) ||
        LineValue(player.relations, line) >= kCold)
        return {};
    const int turn = career.weeksLived / kTurnWeeks;  // another line every time
    const RelationsState& relations = player.relations;
    return line == RelationsLine::Parents
               ? ReproachOf(NameOr(relations, RelationRole::Father, "отец"),
                            WordsOfParents(player, origin, turn), relations.parents)
               : ReproachOf(NameOr(relations, RelationRole::Partner, "дома"),
                            WordsAtHome(player, origin, turn), relations.home);
}

static std::optional<Voice> GoodNewsOfParents(const PlayerState& player, const OriginDef* origin,
                                              int week) {
    if (player.relations.parents <= kWarm) return {};
    return Voice{NameOr(player.relations, RelationRole::Father, "отец"),
                 Own(OriginVoices::ParentsLine(origin, OriginVoices::ParentsBand::Warm, week),
                     "смотрели твой матч всей улицей."),
                 VoiceService::Ordinary};
}

static std::optional<Voice> NewsOfChild(const PlayerState& player, int season) {
    const RelationFace* child = FaceOf(player.relations, RelationRole::Child);
    if (!child) return {};
    return Voice{NameOr(player.relations, RelationRole::Partner, "дома"),
                 L::F(LineOfAge(ChildAge(*child, season)), child->name), VoiceService::Ordinary};
}

// Who is neglected would say it every week, and silence everybody else: parents and home take
// turns, one week in eight.
void WeeklyVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                  std::vector<Voice>& voices) {
    const int today = GameCalendar::TodayOf(&career), week = career.weeksLived;
    const struct {
        RelationsLine line;
        int turn;
        std::optional<Voice> news;
    } kLines[] = {{RelationsLine::Parents, kParentsTurn, GoodNewsOfParents(player, origin, week)},
                  {RelationsLine::Home, kHomeTurn, NewsOfChild(player, career.season)}};
    for (const auto& [line, turn, news] : kLines) {
        if (!Speaks(player.relations, line, today)) continue;
        const auto reproach = Reproach(player, career, origin, line);
        const auto& said = reproach ? reproach : news;
        if (said && (!reproach || week % kTurnWeeks == turn)) voices.push_back(*said);
    }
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
