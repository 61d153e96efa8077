// What the hero's family says to him.
#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Hero/OriginVoices.h"
#include "Hero/VoiceService.h"
#include "Life/RelationsService.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RelationsService {

constexpr float kBottom = 0.15f, kCold = 0.35f, kWarm = 0.8f;

constexpr int kTurnWeeks = 16, kParentsTurn = 2, kHomeTurn = 10;

static std::optional<Voice> ReproachOf(std::string speaker, std::string line, float closeness) {
    if (line.empty()) return {};
    return Voice{std::move(speaker), std::move(line),
                 closeness < kBottom ? VoiceService::Ultimatum : VoiceService::Low, true};
}

std::optional<Voice> Reproach(const PlayerState& player, const CareerState& career,
                              const OriginDef* origin, RelationsLine line) {
    if (!Speaks(player.relations, line, GameCalendar::TodayOf(&career)) ||
        LineValue(player.relations, line) >= kCold)
        return {};
    using enum OriginVoices::ParentsBand;
    using OriginVoices::PartnerBand;
    const int turn = career.weeksLived / kTurnWeeks;  // another line every time
    const RelationsState& relations = player.relations;
    if (line == RelationsLine::Parents)
        return ReproachOf(
            NameOr(relations, RelationRole::Father, "отец"),
            OriginVoices::ParentsLine(origin, relations.parents < kBottom ? Bottom : Cold, turn),
            relations.parents);
    const PartnerBand band = relations.home < kBottom ? PartnerBand::Bottom : PartnerBand::Cold;
    return ReproachOf(NameOr(relations, RelationRole::Partner, "дома"),
                      OriginVoices::PartnerLine(origin, band, turn), relations.home);
}

static std::optional<Voice> GoodNewsOfParents(const PlayerState& player, const CareerState& career,
                                              const OriginDef& origin) {
    if (player.relations.parents <= kWarm) return {};
    const std::string* text =
        VoiceService::Unheard(origin.lines.parentsWarm, career, career.weeksLived);
    if (!text) return {};
    return Voice{NameOr(player.relations, RelationRole::Father, "отец"), std::string(L::T(*text)),
                 VoiceService::Ordinary, false, *text};
}

// What is said of a child of that age. No word tells a daughter from a son.
static std::vector<std::string> LinesOfAge(const std::vector<ChildLine>& lines, int age) {
    std::vector<std::string> texts;
    int from = 0;
    for (const ChildLine& line : lines) {
        if (line.age > age) break;
        if (line.age > from) texts.clear();
        from = line.age;
        texts.push_back(line.text);
    }
    return texts;
}

// Of the child, as long as there is news of it, else of the two of them.
static std::optional<Voice> NewsOfHome(const PlayerState& player, const CareerState& career,
                                       const OriginDef& origin) {
    const RelationsState& relations = player.relations;
    const std::string speaker = NameOr(relations, RelationRole::Partner, "дома");
    if (const RelationFace* child = FaceOf(relations, RelationRole::Child)) {
        const auto texts = LinesOfAge(origin.lines.child, ChildAge(*child, career.season));
        if (const std::string* text = VoiceService::Unheard(texts, career, career.weeksLived))
            return Voice{speaker, L::F(*text, child->name), VoiceService::Ordinary, false, *text};
    }
    const std::string* text =
        relations.home > kWarm
            ? VoiceService::Unheard(origin.lines.partnerWarm, career, career.weeksLived)
            : nullptr;
    if (!text) return {};
    return Voice{speaker, std::string(L::T(*text)), VoiceService::Ordinary, false, *text};
}

// Who is neglected would say it every week, and silence everybody else: parents and home take
// turns, one week in eight.
void WeeklyVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                  std::vector<Voice>& voices) {
    if (!origin) return;
    const int today = GameCalendar::TodayOf(&career), week = career.weeksLived;
    const struct {
        RelationsLine line;
        int turn;
        std::optional<Voice> news;
    } kLines[] = {
        {RelationsLine::Parents, kParentsTurn, GoodNewsOfParents(player, career, *origin)},
        {RelationsLine::Home, kHomeTurn, NewsOfHome(player, career, *origin)}};
    for (const auto& [line, turn, news] : kLines) {
        if (!Speaks(player.relations, line, today)) continue;
        const auto reproach = Reproach(player, career, origin, line);
        const auto& said = reproach ? reproach : news;
        if (said && (!reproach || week % kTurnWeeks == turn)) voices.push_back(*said);
    }
}

std::optional<Voice> VoiceOnMove(const RelationsState& relations, bool abroad, bool homeward,
                                 int season, int today, const OriginDef* origin) {
    if (!Speaks(relations, RelationsLine::Home, today)) return {};
    const std::string speaker = NameOr(relations, RelationRole::Partner, "дома");
    const RelationFace* child = FaceOf(relations, RelationRole::Child);
    const int age = child ? ChildAge(*child, season) : 0;
    if (age >= SchoolAge && age < GrownUp)
        return Voice{
            speaker,
            L::F(abroad ? "{0} здесь в школе, и друзья здесь. Там всё будет заново."
                        : "{0} знает в школе всех. Переезд — это опять чужие дети во дворе.",
                 child->name),
            abroad ? VoiceService::Ultimatum : VoiceService::Stage};
    if (!abroad || homeward) return {};
    std::string line = OriginVoices::MoveLine(origin, true);
    if (line.empty()) line = L::T("другая страна — это другой язык и никого знакомого. Ты уверен?");
    return Voice{speaker, std::move(line), VoiceService::Low};
}

}  // namespace RelationsService
