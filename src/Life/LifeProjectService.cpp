#include "Life/LifeProjectService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Life/FreeTimeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeStoryService.h"
#include "Life/MoraleService.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeProjectService {

using enum LifeProject;

constexpr int kTalk = 1, kPart = 2, kDone = 3;
constexpr int kSchoolAge = 6, kGrownUp = 18;
constexpr int kSessions = 2;  // of help at the old pitch

// ---- What it is ----

std::string Title(LifeProject id) {
    const LifeProjectDefinition* project = LifeProjectCatalog::Find(id);
    return L::T(project ? project->title : "Личный проект");
}

static std::string_view ItemId(LifeProject id) {
    const LifeProjectDefinition* project = LifeProjectCatalog::Find(id);
    return project ? project->itemId : "";
}

std::optional<LifeProject> ProjectForItem(std::string_view itemId) {
    for (const LifeProjectDefinition& project : LifeProjectCatalog::All())
        if (!itemId.empty() && itemId == project.itemId) return project.id;
    return {};
}
bool IndependentItem(std::string_view itemId) {
    return ProjectForItem(itemId).has_value();
}

bool VisibleTo(const PlayerState& player, LifeProject id) {
    const LifeProjectDefinition* project = LifeProjectCatalog::Find(id);
    return project && (*project->originId == 0 || player.originId == project->originId);
}

bool TouchesParents(LifeProject id) {
    const LifeProjectDefinition* project = LifeProjectCatalog::Find(id);
    return !project || project->group == ProjectGroup::Parents || project->needsParents;
}
static bool TouchesHome(LifeProject id) {
    return LifeProjectCatalog::Find(id)->group == ProjectGroup::Family;
}

// ---- Where it stands ----

static LifeProjectState* StateOf(CareerState& career, LifeProject id) {
    return FirstOf(career.lifeProjects,
                   [id](const auto& state) { return state.id == static_cast<int>(id); });
}
const LifeProjectState* State(const CareerState& career, LifeProject id) {
    return FirstOf(career.lifeProjects,
                   [id](const auto& state) { return state.id == static_cast<int>(id); });
}

int Step(const PlayerState& player, const CareerState& career, LifeProject id) {
    // Who has built a whole sports centre there has helped the old pitch.
    const std::string_view item = ItemId(id == Hometown ? Pitch : id);
    if (LifestyleService::IsOwnedId(player, item)) return kDone;
    const LifeProjectState* state = State(career, id);
    return state ? state->step : 0;
}

// The child that a project for children is about.
static const RelationFace* ChildFor(const PlayerState& player, const CareerState& career,
                                    LifeProject id) {
    return FirstOf(player.relations.faces, [&](const RelationFace& face) {
        const int age = RelationsService::ChildAge(face, career.season);
        return face.role == RelationRole::Child && age < kGrownUp &&
               (id != School || age >= kSchoolAge);
    });
}

static std::string Participant(const PlayerState& player, const CareerState& career,
                               LifeProject id) {
    if (id == Wedding) return LifeStoryService::Partner(player);
    if (id != Childcare && id != School) return {};
    const RelationFace* child = ChildFor(player, career, id);
    return child ? child->name + "|" + std::to_string(child->sinceSeason) : "";
}

bool NeedsDiscussion(const PlayerState& player, const CareerState& career, LifeProject id) {
    const LifeProjectState* state = State(career, id);
    return state && state->step == kPart && !state->participant.empty() &&
           state->participant != Participant(player, career, id);
}

// ---- Whether it can be offered ----

static std::string ParentsBlock(const RelationsState& relations, int today) {
    if (!RelationsService::Has(relations.parents)) return L::T("Сейчас некому предложить помощь");
    return RelationsService::LineFrozen(relations, RelationsLine::Parents, today)
               ? L::T("Близким сейчас нужно время. Прогресс сохранён")
               : "";
}

static std::string FamilyBlock(const PlayerState& player, const CareerState& career, LifeProject id,
                               int today) {
    const RelationsState& relations = player.relations;
    if (!RelationsService::Has(relations.home))
        return L::T("План появится, когда в карьере сложится своя семья");
    if (RelationsService::LineFrozen(relations, RelationsLine::Home, today))
        return L::T("Семье сейчас нужно время. Прогресс сохранён");
    if ((id == School || id == Childcare) && !ChildFor(player, career, id))
        return id == School ? L::T("Когда ребёнку будет от 6 до 17 лет")
                            : L::T("Когда в семье есть ребёнок младше 18 лет");
    const bool married =
        relations.stage == RelationsStage::Married && !LifeStoryService::Partner(player).empty();
    return id == Wedding && !married
               ? L::T("Сначала — брак в истории отношений. Праздник можно устроить позже")
               : "";
}

// In his first season he has no time for the old pitch, unless a story has taken him there.
static bool TooEarlyForHometown(const CareerState& career) {
    if (State(career, Hometown) || career.season > 1) return false;
    const auto ended = [&](LifeStory story) {
        const LifeStoryState* state = LifeStoryService::State(career, story);
        return state && state->step >= 2 && !state->closed ? state : nullptr;
    };
    const LifeStoryState* friendship = ended(LifeStory::OldFriend);
    return !(friendship && friendship->finalChoice == 0) && !ended(LifeStory::HometownSession);
}

std::string Unavailable(const PlayerState& player, const CareerState& career, LifeProject id) {
    if (!VisibleTo(player, id)) return L::T("Проект недоступен");
    const int today = GameCalendar::TodayOf(&career);
    if (TouchesParents(id))
        if (std::string reason = ParentsBlock(player.relations, today); !reason.empty())
            return reason;
    if (TouchesHome(id))
        if (std::string reason = FamilyBlock(player, career, id, today); !reason.empty())
            return reason;
    const LifeProject before = LifeProjectCatalog::Find(id)->prerequisite;
    if (before != LifeProject{} && Step(player, career, before) < kDone)
        return L::F("Сначала заверши проект «{0}»", Title(before));
    return id == Hometown && TooEarlyForHometown(career)
               ? L::T("Со второго сезона или после истории о помощи старому другу")
               : "";
}

// ---- Beginning, waiting, planning anew ----

bool Start(const PlayerState& player, CareerState& career, LifeProject id) {
    if (!Unavailable(player, career, id).empty() || Step(player, career, id) != 0) return false;
    career.lifeProjects.push_back({static_cast<int>(id), kTalk});
    return true;
}

bool Pause(const PlayerState& player, CareerState& career, LifeProject id, bool paused) {
    LifeProjectState* state = StateOf(career, id);
    if (!state || Step(player, career, id) >= kDone || state->paused == paused) return false;
    state->paused = paused;
    return true;
}

bool Replan(const PlayerState& player, CareerState& career, LifeProject id) {
    LifeProjectState* state = StateOf(career, id);
    if (!NeedsDiscussion(player, career, id) || !Unavailable(player, career, id).empty() ||
        state->paused || state->spent != 0)
        return false;
    state->step = kTalk;
    state->participant.clear();
    state->result.clear();
    state->readyDay = 0;
    return true;
}

// ---- Its steps ----

static std::string PriceBlock(const LifeContext& life, LifeProject id) {
    if (id == Hometown) {
        const int64_t missing = life.config.lifePitchContribution - life.player.money;
        return missing > 0 ? L::F("Не хватает {0}", Money::Format(missing)) : "";
    }
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, ItemId(id));
    return item ? LifestyleService::BlockReason(life.player, life.pool, *item)
                : std::string(L::T("Нет данных о стоимости проекта"));
}

std::string BlockReason(const LifeContext& life, const Move& move) {
    const auto& [player, career, pool, config] = life;
    if (std::string reason = Unavailable(player, career, move.id); !reason.empty()) return reason;
    const LifeProjectState* state = State(career, move.id);
    if (!state || state->step != move.step || Step(player, career, move.id) >= kDone)
        return L::T("Этот этап уже изменился");
    if (state->paused) return L::T("Проект на паузе");
    if (NeedsDiscussion(player, career, move.id))
        return L::T("Обстоятельства изменились. Обсуди план заново");
    if (move.id == FamilyMove &&
        !LifestyleService::Active(player, pool, LifestyleCategory::Housing))
        return L::T("Сначала обзаведись собственным жильём в «Комфорте»");
    if (GameCalendar::TodayOf(&career) < state->readyDay)
        return L::T("Следующий этап — со следующей недели");
    if (move.step == kPart && move.pays) return PriceBlock(life, move.id);
    if (move.step == kPart && move.id != Hometown) return L::T("Для этого этапа нужна оплата");
    return FreeTimeService::Used(career) ? L::T("Свободное время на этой неделе уже занято") : "";
}

namespace {

// What he pays; none when he can't.
std::optional<int64_t> BuyItem(const LifeContext& life, LifeProjectState& state, LifeProject id) {
    const LifestyleItemDef& item = *LifestyleService::Find(life.pool, ItemId(id));
    const int64_t cost = LifestyleService::BuyPrice(life.player, item);
    if (!LifestyleService::TryBuy(life.player, life.pool, item,
                                  {life.career.season, life.career.week}, false))
        return {};
    const float closer = RelationsService::JoyOf(cost);
    RelationsService::Shift(life.player.relations, GameCalendar::TodayOf(&life.career),
                            TouchesParents(id) ? closer : 0, TouchesHome(id) ? closer : 0);
    state.step = kDone;
    state.result = LifeProjectCatalog::Find(id)->result;
    return cost;
}

void FinishHometown(const LifeContext& life, LifeProjectState& state, const char* result) {
    state.step = kDone;
    state.result = result;
    MoraleService::Apply(life.player, life.config.lifeRestMorale, life.config);
}

int64_t PayHometown(const LifeContext& life, LifeProjectState& state) {
    const int64_t cost = life.config.lifePitchContribution;
    life.player.money -= cost;
    FinishHometown(life, state,
                   "На площадку доставили мячи и манишки. Местный тренер провёл первое занятие.");
    return cost;
}

void HelpHometown(const LifeContext& life, LifeProjectState& state) {
    if (++state.sessions >= kSessions)
        FinishHometown(life, state,
                       "Ты помог подготовить площадку и организовать два занятия. Местный тренер "
                       "продолжит работу.");
    else
        state.result = "Первое занятие организовано. Осталось помочь со вторым.";
}

void Discuss(const LifeContext& life, LifeProjectState& state, LifeProject id) {
    state.step = kPart;
    state.participant = Participant(life.player, life.career, id);
    state.result = LifeProjectCatalog::Find(id)->preparation;
}

}  // namespace

bool Advance(const LifeContext& life, const Move& move) {
    if (!BlockReason(life, move).empty()) return false;
    CareerState& career = life.career;
    LifeProjectState& state = *StateOf(career, move.id);
    const bool evening = move.step == kTalk || !move.pays;
    int64_t cost = 0;
    if (move.step == kTalk) {
        Discuss(life, state, move.id);
    } else if (evening) {
        HelpHometown(life, state);
    } else if (move.id == Hometown) {
        cost = PayHometown(life, state);
    } else {
        const auto paid = BuyItem(life, state, move.id);
        if (!paid) return false;
        cost = *paid;
    }
    state.spent += cost;
    state.readyDay = GameCalendar::TodayOf(&career) + 7;
    if (evening)
        FreeTimeService::Spend(career, FreeTimeActivity::Project,
                               Title(move.id) + ". " + std::string(L::T(state.result)));
    // What he bought has its own line there.
    if (move.id == Hometown || state.step < kDone)
        LifeChronicle::Add(
            life.player, {career.season, career.week, LifeRecordKind::Personal, "",
                          LifeChronicle::Compose(
                              "{0}: {1}", {LifeProjectCatalog::Find(move.id)->title, state.result}),
                          -cost, true});
    return true;
}

bool IsReady(const LifeContext& life, LifeProject id) {
    const LifeProjectState* state = State(life.career, id);
    if (!state || state->paused || Step(life.player, life.career, id) >= kDone) return false;
    const bool part = state->step == kPart;
    return BlockReason(life, {id, state->step, part}).empty() ||
           (id == Hometown && BlockReason(life, {id, state->step, false}).empty());
}

std::optional<LifeProject> Ready(const LifeContext& life) {
    std::optional<LifeProject> first;
    for (const LifeProjectDefinition& project : LifeProjectCatalog::All()) {
        if (!IsReady(life, project.id)) continue;
        if (project.group == ProjectGroup::Origin) return project.id;
        if (!first || project.id < *first) first = project.id;
    }
    return first;
}

// ---- Evenings ----

std::string EveningMemory(const PlayerState& player, const CareerState& career,
                          FreeTimeActivity activity) {
    const auto owns = [&](LifeProject id) {
        return LifestyleService::IsOwnedId(player, ItemId(id));
    };
    const LifeProjectState* wedding = State(career, Wedding);
    const struct {
        FreeTimeActivity activity;
        bool fits;
        const char* text;
    } kMemories[] = {
        {FreeTimeActivity::Home, owns(School) && ChildFor(player, career, School),
         "За ужином выслушали рассказы детей об учёбе."},
        {FreeTimeActivity::Home, owns(Childcare) && ChildFor(player, career, Childcare),
         "Обсудили домашние дела и оставили вечер для общения с детьми."},
        {FreeTimeActivity::Home,
         owns(Wedding) && wedding && !wedding->participant.empty() &&
             wedding->participant == LifeStoryService::Partner(player),
         "Пересмотрели фотографии семейного праздника."},
        {FreeTimeActivity::Home, owns(Seaside),
         "Вспомнили семейное место у моря и обсудили будущий отдых."},
        {FreeTimeActivity::Parents, owns(FamilyHome),
         "Родные рассказали, как обустроились в новом доме."},
        {FreeTimeActivity::Parents, owns(FamilyMove),
         "Вместе вспомнили переезд и обсудили планы на ближайшие выходные."}};
    std::vector<const char*> memories;
    for (const auto& memory : kMemories)
        if (memory.activity == activity && memory.fits) memories.push_back(memory.text);
    if (memories.empty()) return {};
    const uint32_t pick = static_cast<uint32_t>(career.lifeStorySeed) ^
                          static_cast<uint32_t>(GameCalendar::TodayOf(&career));
    return L::T(memories[pick % memories.size()]);
}

}  // namespace LifeProjectService
