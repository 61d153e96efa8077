#include "Life/FamilyVoices.h"

#include "Core/L.h"
#include "Data/OriginDef.h"
#include "Life/FreeEvening.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RelationsService {

constexpr float kBottom = 0.15f, kCold = 0.35f, kWarm = 0.8f;

using Texts = std::vector<std::string>;

// ---- Who is neglected ----

bool IsNeglected(const PlayerState& player, const CareerState& career, RelationsLine line) {
    return Speaks(player, career, line) && LineValue(player.relations, line) < kCold;
}
bool IsClose(const PlayerState& player, const CareerState& career, RelationsLine line) {
    return Speaks(player, career, line) && !IsNeglected(player, career, line);
}

// Nobody asks where he is when he has just come or called.
static bool HasJustMet(const CareerState& career, RelationsLine line) {
    return Visited(career, line) || FreeTimeService::WasWith(career, line);
}

static const Texts& ReproachesOf(const RelationsState& relations, const OriginLines& lines,
                                 RelationsLine line) {
    const bool bottom = LineValue(relations, line) < kBottom;
    if (line == RelationsLine::Parents) return bottom ? lines.parentsBottom : lines.parentsCold;
    return bottom ? lines.partnerBottom : lines.partnerCold;
}

std::string SpeakerOf(const RelationsState& relations, RelationsLine line) {
    return line == RelationsLine::Parents
               ? std::string(L::T("Отец"))
               : NameOr(relations, RelationRole::Partner, L::C("семья", "дома"));
}

// After a divorce nobody at home is left to say it.
static bool HasSpeaker(const RelationsState& relations, RelationsLine line) {
    return line == RelationsLine::Parents || FaceOf(relations, RelationRole::Partner);
}

std::string LastReproach(const PlayerState& player, const CareerState& career,
                         const OriginDef* origin, RelationsLine line) {
    const bool visitedLastWeek =
        line == RelationsLine::Home ? career.visitedHomeLastWeek : career.visitedParentsLastWeek;
    if (!origin || !IsNeglected(player, career, line) || HasJustMet(career, line) ||
        visitedLastWeek || !HasSpeaker(player.relations, line))
        return {};
    const std::string* text =
        VoiceService::Latest(ReproachesOf(player.relations, origin->lines, line), career);
    return text ? SpeakerOf(player.relations, line) + ": " + L::T(*text) : "";
}

// ---- What is said of a child ----

static std::string_view TextOf(const ChildLine& line, const RelationFace& child) {
    const bool ofDaughter = child.gender == RelationFace::Daughter && !line.ofDaughter.empty();
    return ofDaughter ? line.ofDaughter : line.text;
}

static Texts TextsOf(const RelationFace& child, const std::vector<ChildLine>& lines, int age) {
    Texts texts;
    int from = 0;
    for (const ChildLine& line : lines) {
        if (line.age > age) break;
        if (line.age > from) texts.clear();
        from = line.age;
        texts.emplace_back(TextOf(line, child));
    }
    return texts;
}

// ---- The week ----

// The bars below which they reproach him. Whether they have begun to is kept with what he has
// heard.
struct Fall {
    RelationsLine line;
    float below;
    const char* told;
};
constexpr Fall kFalls[] = {{RelationsLine::Parents, kBottom, "parents, bottom"},
                           {RelationsLine::Parents, kCold, "parents, cold"},
                           {RelationsLine::Home, kBottom, "home, bottom"},
                           {RelationsLine::Home, kCold, "home, cold"}};

static const Fall& FallOf(const RelationsState& relations, RelationsLine line) {
    return *FirstOf(kFalls, [&](const Fall& one) {
        return one.line == line && LineValue(relations, line) < one.below;
    });
}

// The first reproach after a fall is always heard. Those who go on for years let others speak, too.
static int UrgencyOf(const RelationsState& relations, const CareerState& career,
                     RelationsLine line) {
    const Fall& fall = FallOf(relations, line);
    if (career.voiceQuietWeeks > 0 && VoiceService::HasHeard(career, fall.told))
        return VoiceService::Ordinary;
    return fall.below == kBottom ? VoiceService::Ultimatum : VoiceService::Low;
}

static std::optional<Voice> VoiceOf(const PlayerState& player, const CareerState& career,
                                    const OriginLines& lines, RelationsLine line) {
    const RelationsState& relations = player.relations;
    std::string speaker = SpeakerOf(relations, line);
    if (IsNeglected(player, career, line)) {
        if (HasJustMet(career, line)) return {};
        auto reproach = VoiceService::InTurn(ReproachesOf(relations, lines, line), career,
                                             UrgencyOf(relations, career, line), speaker);
        if (reproach) reproach->ofFamily = true;
        return reproach;
    }
    const bool proud =
        line == RelationsLine::Parents && relations.parents > kWarm && career.thisWeek.seen.played;
    return proud ? VoiceService::InTurn(lines.parentsWarm, career, VoiceService::Ordinary, speaker)
                 : std::nullopt;
}

// She has something to tell of each child of theirs; what he hasn't heard for longest is heard.
static void AddChildren(const PlayerState& player, const CareerState& career,
                        const OriginLines& lines, std::vector<Voice>& voices) {
    const RelationsState& relations = player.relations;
    if (IsNeglected(player, career, RelationsLine::Home)) return;
    int ofOthers = ChildCount(relations) - ChildrenTogether(relations);  // they came first
    for (const RelationFace& child : relations.faces) {
        if (child.role != RelationRole::Child || ofOthers-- > 0) continue;
        const auto voice = VoiceService::InTurn(
            TextsOf(child, lines.child, ChildAge(child, career)), career, VoiceService::Ordinary,
            SpeakerOf(relations, RelationsLine::Home), child.name);
        if (voice) voices.push_back(*voice);
    }
}

// Else each of them would reproach him for a year before the other does.
static void TakeTurns(const RelationsState& relations, const CareerState& career,
                      std::vector<Voice>& family) {
    if (family.size() < 2 || !family[0].ofFamily || !family[1].ofFamily ||
        family[0].priority != family[1].priority)
        return;
    const Texts told = {FallOf(relations, RelationsLine::Parents).told,
                        FallOf(relations, RelationsLine::Home).told};
    family.erase(family.begin() + (VoiceService::Next(told, career) == &told[0]));
}

void WeeklyVoices(const PlayerState& player, const CareerState& career, const OriginDef* origin,
                  std::vector<Voice>& voices) {
    if (!origin) return;
    std::vector<Voice> family;
    const auto speaks = [&](RelationsLine line) {
        return HasSpeaker(player.relations, line) && Speaks(player, career, line);
    };
    for (const RelationsLine line : {RelationsLine::Parents, RelationsLine::Home})
        if (speaks(line))
            if (const auto voice = VoiceOf(player, career, origin->lines, line))
                family.push_back(*voice);
    TakeTurns(player.relations, career, family);
    if (speaks(RelationsLine::Home)) AddChildren(player, career, origin->lines, family);
    voices.insert(voices.end(), family.begin(), family.end());
}

void NoteReproach(const PlayerState& player, CareerState& career, const Voice* heard) {
    const RelationsState& relations = player.relations;
    for (const Fall& fall : kFalls) {
        if (!IsNeglected(player, career, fall.line) ||
            LineValue(relations, fall.line) >= fall.below)
            VoiceService::Forget(career, fall.told);
        else if (heard && heard->ofFamily && heard->speaker == SpeakerOf(relations, fall.line))
            VoiceService::Hear(career, fall.told);
    }
}

// ---- Before a move ----

static const char* SchoolLine(const RelationFace& child, int age, bool abroad) {
    const bool daughter = child.gender == RelationFace::Daughter;
    if (!abroad)
        return daughter ? "{0} привыкла к школе. Переезд — это опять чужие дети во дворе."
                        : "{0} привык к школе. Переезд — это опять чужие дети во дворе.";
    if (age > SchoolAge) return "{0} здесь в школе, и друзья здесь. Там всё будет заново.";
    return daughter ? "{0} только пошла в школу. Там всё будет заново."
                    : "{0} только пошёл в школу. Там всё будет заново.";
}

std::optional<Voice> VoiceOnMove(const PlayerState& player, const CareerState& career, bool abroad,
                                 bool homeward, const OriginDef* origin) {
    if (!Speaks(player, career, RelationsLine::Home)) return {};
    const RelationsState& relations = player.relations;
    const std::string speaker = SpeakerOf(relations, RelationsLine::Home);
    const RelationFace* pupil = FirstOf(relations.faces, [&](const RelationFace& face) {
        const int age = ChildAge(face, career);
        return face.role == RelationRole::Child && age >= SchoolAge && age < GrownUp;
    });
    if (pupil)
        return Voice{speaker,
                     L::F(SchoolLine(*pupil, ChildAge(*pupil, career), abroad), pupil->name),
                     abroad ? VoiceService::Ultimatum : VoiceService::Stage};
    if (!abroad || homeward) return {};
    std::string line = origin ? L::T(origin->lines.move[abroad]) : "";
    if (line.empty()) line = L::T("другая страна — это другой язык и никого знакомого. Ты уверен?");
    return Voice{speaker, std::move(line), VoiceService::Low};
}

}  // namespace RelationsService
