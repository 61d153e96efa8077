#include "UI/Screens/Life/Family.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/SponsorEffects.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Hero/Closeness.h"
#include "Hero/OriginService.h"
#include "Life/FamilyVoices.h"
#include "Life/FreeEvening.h"
#include "Life/FreeTimeService.h"
#include "Life/RelationsService.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Records/Hall.h"
#include "Save/HallOfFame.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Life/Evenings.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

namespace {

constexpr RelationsLine kLines[] = {RelationsLine::Parents, RelationsLine::Home};

bool Talks(const Career& career, RelationsLine line) {
    return RelationsService::Speaks(career.hero, career.state, line);
}

std::string TitleOf(const RelationsState& relations, RelationsLine line) {
    if (line == RelationsLine::Parents) return L::T("Родные");
    return relations.stage == RelationsStage::Married  ? L::T("Своя семья")
           : relations.stage == RelationsStage::Dating ? L::T("Отношения")
                                                       : L::T("Дети");
}

const char* RoleOf(RelationRole role) {
    switch (role) {
        case RelationRole::Father:
            return "Отец";
        case RelationRole::Mother:
            return "Мать";
        case RelationRole::Partner:
            return "Рядом";
        case RelationRole::Child:
            return "Ребёнок";
        case RelationRole::Friend:
            break;
    }
    return "Друг";
}

RelationsLine LineOf(RelationRole role) {
    return role == RelationRole::Father || role == RelationRole::Mother ? RelationsLine::Parents
                                                                        : RelationsLine::Home;
}

// Of the father whose son he is.
const HallEntry* CareerBefore(const Career& career) {
    const FatherRecord& father = career.state.father;
    if (father.key < 1 || father.pupil) return nullptr;
    return FirstOf(HallOfFame::Read(),
                   [&father](const HallEntry& one) { return one.finishedUnixTime == father.key; });
}

// The parents of a footballer's son are known from the career before.
void PaintFace(Element& host, const Career& career, const RelationFace& face,
               Portraits::UsedFaces& used) {
    constexpr int kOlder = 30;
    const PlayerState& hero = career.hero;
    const HallEntry* father = CareerBefore(career);
    if (father && father->portraitId > 0 && face.role == RelationRole::Father)
        return Portraits::RenderPlayerPortrait(host, father->portraitId,
                                               {.age = hero.ageYears + kOlder});
    if (father && face.role == RelationRole::Mother && face.name == father->mother)
        return Portraits::RenderFamilyPortrait(host, RelationRole::Partner, face.name, face.gender,
                                               hero.portraitId, hero.ageYears);
    const int years = face.role == RelationRole::Child
                          ? RelationsService::ChildAge(face, career.state)
                          : career.state.season - face.sinceSeason;
    Portraits::RenderFamilyPortrait(host, face.role, face.name, face.gender, hero.portraitId, years,
                                    &used);
}

void AddFaces(Element& body, const Career& career, RelationsLine line) {
    Element& faces = body.New("kin");
    Portraits::UsedFaces used;  // brothers aren't twins
    for (const RelationFace& face : career.hero.relations.faces) {
        if (face.role == RelationRole::Friend || LineOf(face.role) != line) continue;
        Element& person = faces.New("kin__person");
        PaintFace(FaceTile(person, FaceSize::Large), career, face, used);
        Label(person, Type::Note, L::T(RoleOf(face.role)));
        Label(person, Type::Strong, face.name);
        if (face.role != RelationRole::Child) continue;
        const int age = RelationsService::ChildAge(face, career.state);
        Label(person, Type::Note, age > 0 ? Plural::Age(age) : L::T("Меньше года"));
    }
    if (faces.Children().empty()) faces.Remove();
}

// How near they are, and what that does for him when things go wrong.
void AddCloseness(Element& body, const Career& career, RelationsLine line) {
    const BalanceConfig& config = career.content.balance;
    const RelationsState& relations = career.hero.relations;
    const float value = RelationsService::LineValue(relations, line);
    using enum RelationsService::Closeness;
    const auto closeness = RelationsService::ClosenessOf(value, config);
    const bool low = closeness == Far, good = closeness == Near;
    const std::string state = low ? L::T("Далеко") + " — " + L::T("срывы бьют сильнее")
                              : good
                                  ? L::T("Близко") + " — " +
                                        L::F("поддержка в трудную минуту: неудачи слабее на {0:P0}",
                                             config.relationsSoften * value)
                                  : std::string(L::T("Рядом, но не близко"));
    Meter(Inset(body), TitleOf(relations, line), std::to_string(RoundToInt(value * 100)), value,
          {.tone = low    ? Tone::Bad
                   : good ? Tone::Good
                          : Tone::Warn,
           .note = state});
}

void AddReproach(Element& body, const Career& career, RelationsLine line) {
    const std::string said = RelationsService::LastReproach(career.hero, career.state,
                                                            GameFlow::PlayerOrigin(career), line);
    if (!said.empty()) NoticeLine(body, said, Tone::Warn);
}

// ---- What he can do for them ----

// Done at once: what it takes stands on the stub, and the rows around it lead somewhere.
struct Deed {
    std::string name, state, price;
    bool can = true;
};
Element& AddDeed(Element& body, const Deed& deed, Tap tap) {
    Element& row = body.New("row service");
    Element& copy = row.New("row__copy");
    copy.NewLabel("row__name fit", deed.name);
    copy.NewLabel("row__state", deed.state);
    Element& stub = Stub(row, deed.price, std::move(tap), {.enabled = deed.can});
    stub.SetSpokenName(deed.name + ": " + deed.price);
    return stub;
}

void AddVisit(Element& body, const LifeDesk& desk, RelationsLine line) {
    constexpr int64_t kOwnPlane = 50'000;  // nothing else costs as much
    const Career& career = desk.career;
    const BalanceConfig& config = career.content.balance;
    const int64_t price = RelationsService::VisitCost(career.state, config);
    const float gain = RelationsService::VisitGain(career.hero.relations, line, config);
    const std::string title =
        line == RelationsLine::Parents ? L::T("Съездить к родным") : L::T("Вывезти своих");
    const bool acrossTown = line == RelationsLine::Parents &&
                            (OriginService::IsHomeClub(career.hero, career.state.clubId) ||
                             LifestyleService::IsOwnedId(career.hero, "family_move"));
    std::string state = RelationsService::VisitBlock(career.hero, career.state, line, config);
    const bool can = state.empty();
    if (can)
        state = L::F(price < kOwnPlane || acrossTown ? "Близость +{0:0.#}"
                                                     : "Близость +{0:0.#} · своим самолётом",
                     gain * 100);
    AddDeed(body, {title, state, Money::Format(price), can}, [desk, line] {
        Career& now = desk.career;
        RelationsService::Visit(now.hero, now.state, line, now.content.balance);
        desk.Done();
    }).name = line == RelationsLine::Parents ? "visit-parents" : "visit-home";
}

void AddEvening(Element& body, const LifeDesk& desk, RelationsLine line) {
    const Career& career = desk.career;
    const BalanceConfig& config = career.content.balance;
    const FreeTimeActivity activity =
        line == RelationsLine::Parents ? FreeTimeActivity::Parents : FreeTimeActivity::Home;
    const std::string blocked =
        FreeTimeService::BlockReason(activity, career.hero, career.state, config);
    const std::string state =
        blocked.empty() ? FreeTimeService::Effects(activity, career.hero, career.state, config)
                        : blocked;
    AddDeed(body,
            {FreeTimeService::Title(activity), state, L::T("1 занятие недели"), blocked.empty()},
            [desk, activity] {
                SpendEvening(desk, activity);
                desk.Done();
            })
        .name = line == RelationsLine::Parents ? "call-parents" : "evening-home";
}

void AddFrozen(Element& body, const RelationsState& relations, RelationsLine line) {
    const bool parents = line == RelationsLine::Parents;
    const int until = parents ? relations.parentsFrozenUntilDay : relations.homeFrozenUntilDay;
    Label(Inset(body), Type::Note,
          L::F("{0}: разговора не будет до {1}.",
               parents ? L::T("Родня не звонит") : L::T("После развода"),
               SeasonDate::Of(GameCalendar::FromDay(until)).Long()));
}

void AddLine(Element& body, const LifeDesk& desk, RelationsLine line) {
    const Career& career = desk.career;
    const RelationsState& relations = career.hero.relations;
    if (!RelationsService::Has(RelationsService::LineValue(relations, line))) return;
    AddFaces(body, career, line);
    AddCloseness(body, career, line);
    AddReproach(body, career, line);
    if (!Talks(career, line)) return AddFrozen(body, relations, line);
    AddVisit(body, desk, line);
    AddEvening(body, desk, line);
}

// Each line names its own part; what counts is their mean.
void AddSupport(Element& body, const Career& career) {
    const RelationsState& relations = career.hero.relations;
    if (!RelationsService::Has(relations.parents) || !RelationsService::Has(relations.home)) return;
    const float softer = 1 + RelationsService::SoftenDrop(-1, relations, career.content.balance);
    Label(Inset(body), Type::Note,
          softer < 0 ? L::F("Все вместе: неудачи сильнее на {0:P0}.", -softer)
                     : L::F("Все вместе: неудачи слабее на {0:P0}.", softer));
}

// Where they played together; nobody follows where a friend went from there.
std::string ClubOf(const Career& career, const RelationFace& face) {
    if (face.clubId.empty()) return {};
    const std::string club = career.World().ClubName(face.clubId);
    return face.clubId == career.state.clubId ? club : L::F("Играли вместе: {0}", club);
}

void AddFriends(Element& body, const Career& career) {
    for (const RelationFace& face : career.hero.relations.faces)
        if (face.role == RelationRole::Friend)
            Row(body, L::F("Друг · {0}", face.name), {}, {.state = ClubOf(career, face)});
}

// Which evening keeps those near who drift away.
std::string ReminderText(const Career& career, bool parents, bool home) {
    std::string text =
        parents && home
            ? std::string(L::T("Близость понемногу тает без внимания. План «Время с близкими» или "
                               "«Позвонить родным» держит её сам."))
            : L::F("Близость понемногу тает без внимания. План «{0}» держит её сам.",
                   FreeTimeService::Title(home ? FreeTimeActivity::Home
                                               : FreeTimeActivity::Parents));
    if (SponsorEffects::WeeklyMorale(career.hero, career.content.sponsors) < 0)
        text += " " + std::string(L::T("Скандальная реклама отнимает больше."));
    return text;
}

// Closeness fades by itself: an evening a week that repeats keeps it, with those whom it is for.
void AddReminder(Element& body, const LifeDesk& desk) {
    constexpr float kNear = 0.8f;
    const CareerState& state = desk.career.state;
    const auto fades = [&](RelationsLine line, FreeTimeActivity evening) {
        const bool kept = state.lifePlanActive && state.lifePlanKind == static_cast<int>(evening);
        return !kept && Talks(desk.career, line) &&
               RelationsService::LineValue(desk.career.hero.relations, line) < kNear;
    };
    const bool parents = fades(RelationsLine::Parents, FreeTimeActivity::Parents),
               home = fades(RelationsLine::Home, FreeTimeActivity::Home);
    if (!parents && !home) return;
    Row(body, state.lifePlanActive ? L::T("Посмотреть план") : L::T("Поставить на план"),
        [desk] {
            desk.go({LifeTab::Today, {}, "life-plan"});
        },
        {.state = ReminderText(desk.career, parents, home)})
        .name = "life-close-plan";
}

}  // namespace

bool Family::IsNeglected(const Career& career) {
    return std::any_of(std::begin(kLines), std::end(kLines), [&career](RelationsLine line) {
        return RelationsService::IsNeglected(career.hero, career.state, line);
    });
}

// One evening for all of them, and a visit to each. After a quarrel nobody talks to him.
bool Family::CanMeetSomebody(const Career& career) {
    return std::any_of(std::begin(kLines), std::end(kLines), [&career](RelationsLine line) {
        return (Talks(career, line) && !FreeTimeService::Used(career.state)) ||
               RelationsService::CanVisit(career.hero, career.state, line, career.content.balance);
    });
}

void Family::Add(Element& body, const LifeDesk& desk) {
    const Career& career = desk.career;
    const RelationsState& relations = career.hero.relations;
    SectionHead(body, L::T("Те, кто рядом")).name = "life-relations";
    if (!RelationsService::Has(RelationsService::Average(relations))) {
        Label(Inset(body), Type::Note,
              L::T("Близких пока нет. Они приходят сами — событиями между матчами, а не покупкой. "
                   "Пока дома никого, срывы бьют в полную силу."));
    } else {
        for (const RelationsLine line : kLines)
            AddLine(body, desk, line);
        AddSupport(body, career);
        if (!RelationsService::Has(relations.home) && Talks(career, RelationsLine::Parents))
            Label(Inset(body), Type::Note,
                  L::T("Партнёра нет, детей нет. Срывы смягчает только родня — держи с ней "
                       "связь."));
    }
    AddFriends(body, career);
    AddReminder(body, desk);
}
