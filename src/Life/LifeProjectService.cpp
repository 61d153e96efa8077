#include "Life/LifeProjectService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/Closeness.h"
#include "Hero/MoraleService.h"
#include "Life/FreeEvening.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeStories.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeProjectService {

constexpr int kTalk = 1, kPart = 2;
constexpr int kSessions = 2;  // of help at the old pitch

// ---- What it is ----

// The old pitch has no price of its own: he gives money for balls, or two evenings.
static bool IsOldPitch(const LifeProjectDef& project) {
    return project.id == "hometown";
}
bool TakesHelp(const LifeProjectDef& project) {
    return IsOldPitch(project);
}

int64_t Price(const LifeContext& life, const LifeProjectDef& project) {
    if (IsOldPitch(project)) return life.config.lifePitchContribution;
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, project.itemId);
    return item ? LifestyleService::BuyPrice(*item, life.origin) : 0;
}

bool VisibleTo(const PlayerState& player, const LifeProjectDef& project) {
    return project.originId.empty() || player.originId == project.originId;
}

bool TouchesParents(const LifeProjectDef& project) {
    return project.group == ProjectGroup::Parents || project.needsParents;
}
static bool TouchesHome(const LifeProjectDef& project) {
    return project.group == ProjectGroup::Family;
}

// ---- Where it stands ----

static LifeProjectState* StateOf(CareerState& career, const LifeProjectDef& project) {
    return FirstOf(career.lifeProjects,
                   [&](const auto& state) { return state.id == project.number; });
}
const LifeProjectState* State(const CareerState& career, const LifeProjectDef& project) {
    return FirstOf(career.lifeProjects,
                   [&](const auto& state) { return state.id == project.number; });
}

int Step(const PlayerState& player, const CareerState& career, const LifeProjectDef& project) {
    // Who has built a whole sports centre there has helped the old pitch.
    const std::string item = IsOldPitch(project) ? "life_home_pitch" : project.itemId;
    if (LifestyleService::IsOwnedId(player, item)) return Done;
    const LifeProjectState* state = State(career, project);
    return state ? state->step : 0;
}

static constexpr std::string_view kWedding = "wedding", kChildcare = "childcare",
                                  kSchool = "school";

static bool IsForChild(const LifeProjectDef& project) {
    return project.id == kChildcare || project.id == kSchool;
}

// The child that a project for children is about.
static const RelationFace* ChildFor(const PlayerState& player, const CareerState& career,
                                    std::string_view project) {
    return FirstOf(player.relations.faces, [&](const RelationFace& face) {
        const int age = RelationsService::ChildAge(face, career);
        return face.role == RelationRole::Child && age < RelationsService::GrownUp &&
               (project != kSchool || age >= RelationsService::SchoolAge);
    });
}

static std::string Participant(const PlayerState& player, const CareerState& career,
                               const LifeProjectDef& project) {
    if (project.id == kWedding) return LifeStoryService::Partner(player);
    if (!IsForChild(project)) return {};
    const RelationFace* child = ChildFor(player, career, project.id);
    return child ? child->name + "|" + std::to_string(child->sinceSeason) : "";
}

bool NeedsDiscussion(const PlayerState& player, const CareerState& career,
                     const LifeProjectDef& project) {
    const LifeProjectState* state = State(career, project);
    return state && state->step == kPart && !state->participant.empty() &&
           state->participant != Participant(player, career, project);
}

// ---- Whether it can be offered ----

static std::string ParentsBlock(const RelationsState& relations, int today) {
    if (!RelationsService::Has(relations.parents)) return L::T("Сейчас некому предложить помощь");
    return RelationsService::LineFrozen(relations, RelationsLine::Parents, today)
               ? L::T("Близким сейчас нужно время. Прогресс сохранён")
               : "";
}

static std::string FamilyBlock(const PlayerState& player, const CareerState& career,
                               const LifeProjectDef& project, int today) {
    const RelationsState& relations = player.relations;
    if (!RelationsService::Has(relations.home))
        return L::T("План появится, когда в карьере сложится своя семья");
    if (RelationsService::LineFrozen(relations, RelationsLine::Home, today))
        return L::T("Семье сейчас нужно время. Прогресс сохранён");
    if (IsForChild(project) && !ChildFor(player, career, project.id))
        return project.id == kSchool ? L::T("Когда ребёнку будет от 6 до 17 лет")
                                     : L::T("Когда в семье есть ребёнок младше 18 лет");
    const bool married =
        relations.stage == RelationsStage::Married && !LifeStoryService::Partner(player).empty();
    return project.id == kWedding && !married
               ? L::T("Сначала — брак в истории отношений. Праздник можно устроить позже")
               : "";
}

// Stories that end so take him to the old pitch.
static bool LeadsToOldPitch(std::string_view story, int lastAnswer) {
    return story == "hometown_session" || (story == "old_friend" && lastAnswer == 0);
}

// In his first season he has no time for the old pitch, unless a story has taken him there.
static bool TooEarlyForOldPitch(const LifeContext& life, const LifeProjectDef& project) {
    if (State(life.career, project) || life.career.season > 1) return false;
    return std::none_of(life.tales.stories.begin(), life.tales.stories.end(),
                        [&](const LifeStoryDef& story) {
                            const auto* state = LifeStoryService::State(life.career, story.number);
                            return LifeStoryService::IsOver(state, story) &&
                                   LeadsToOldPitch(story.id, state->finalChoice);
                        });
}

const LifeProjectDef* OpenedBy(const LifeContext& life, const LifeStoryDef& story, int step,
                               int choice) {
    if (step != story.Parts() - 1 || !LeadsToOldPitch(story.id, choice)) return nullptr;
    const LifeProjectDef* pitch = FirstOf(life.tales.projects, IsOldPitch);
    return pitch && TooEarlyForOldPitch(life, *pitch) ? pitch : nullptr;
}

std::string Unavailable(const LifeContext& life, const LifeProjectDef& project) {
    const PlayerState& player = life.player;
    const CareerState& career = life.career;
    if (!VisibleTo(player, project)) return L::T("Проект недоступен");
    const int today = GameCalendar::TodayOf(&career);
    if (TouchesParents(project))
        if (std::string reason = ParentsBlock(player.relations, today); !reason.empty())
            return reason;
    if (TouchesHome(project))
        if (std::string reason = FamilyBlock(player, career, project, today); !reason.empty())
            return reason;
    if (project.before && Step(player, career, *project.before) < Done)
        return L::F("Сначала заверши проект «{0}»", L::T(project.before->title));
    return IsOldPitch(project) && TooEarlyForOldPitch(life, project)
               ? L::T("Со второго сезона или после истории о помощи старому другу")
               : "";
}

// ---- Beginning, waiting, planning anew ----

bool Start(const LifeContext& life, const LifeProjectDef& project) {
    if (!Unavailable(life, project).empty() || Step(life.player, life.career, project) != 0)
        return false;
    life.career.lifeProjects.push_back({project.number, kTalk});
    return true;
}

bool Pause(const PlayerState& player, CareerState& career, const LifeProjectDef& project,
           bool paused) {
    LifeProjectState* state = StateOf(career, project);
    if (!state || Step(player, career, project) >= Done || state->paused == paused) return false;
    state->paused = paused;
    return true;
}

bool Replan(const LifeContext& life, const LifeProjectDef& project) {
    LifeProjectState* state = StateOf(life.career, project);
    if (!NeedsDiscussion(life.player, life.career, project) ||
        !Unavailable(life, project).empty() || state->paused || state->spent != 0)
        return false;
    state->step = kTalk;
    state->participant.clear();
    state->result.clear();
    state->readyDay = 0;
    return true;
}

// ---- Its steps ----

static std::string PriceBlock(const LifeContext& life, const LifeProjectDef& project) {
    if (IsOldPitch(project))
        return Gate::Money(life.config.lifePitchContribution, life.player.money);
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, project.itemId);
    return item ? LifestyleService::BlockReason(life, *item)
                : std::string(L::T("Нет данных о стоимости проекта"));
}

std::string BlockReason(const LifeContext& life, const Move& move) {
    const PlayerState& player = life.player;
    const CareerState& career = life.career;
    if (std::string reason = Unavailable(life, move.project); !reason.empty()) return reason;
    const LifeProjectState* state = State(career, move.project);
    if (!state || state->step != move.step || Step(player, career, move.project) >= Done)
        return L::T("Этот этап уже изменился");
    if (state->paused) return L::T("Проект на паузе");
    if (NeedsDiscussion(player, career, move.project))
        return L::T("Обстоятельства изменились. Обсуди план заново");
    if (move.project.id == "family_move" &&
        !LifestyleService::Active(player, life.pool, LifestyleCategory::Housing))
        return L::T("Сначала обзаведись собственным жильём в «Комфорте»");
    if (GameCalendar::TodayOf(&career) < state->readyDay)
        return L::T("Следующий этап — со следующей недели");
    if (move.step == kPart && move.pays) return PriceBlock(life, move.project);
    if (move.step == kPart && !IsOldPitch(move.project))
        return L::T("Для этого этапа нужна оплата");
    return FreeTimeService::Used(career) ? L::T("Свободное время на этой неделе уже занято") : "";
}

namespace {

// What he pays; none when he can't.
std::optional<int64_t> BuyItem(const LifeContext& life, LifeProjectState& state,
                               const LifeProjectDef& project) {
    const LifestyleItemDef& item = *LifestyleService::Find(life.pool, project.itemId);
    const int64_t cost = LifestyleService::BuyPrice(item, life.origin);
    if (!LifestyleService::TryBuy(life, item, false)) return {};
    const float closer = RelationsService::JoyOf(cost);
    RelationsService::Shift(life.player.relations, GameCalendar::TodayOf(&life.career),
                            TouchesParents(project) ? closer : 0,
                            TouchesHome(project) ? closer : 0);
    state.step = Done;
    state.result = project.result;
    return cost;
}

void FinishOldPitch(const LifeContext& life, LifeProjectState& state, const char* result) {
    state.step = Done;
    state.result = result;
    MoraleService::Apply(life.player, life.config.lifeRestMorale, life.config);
}

int64_t PayOldPitch(const LifeContext& life, LifeProjectState& state) {
    const int64_t cost = life.config.lifePitchContribution;
    life.player.money -= cost;
    FinishOldPitch(life, state,
                   "На площадку доставили мячи и манишки. Местный тренер провёл первое занятие.");
    return cost;
}

void HelpOldPitch(const LifeContext& life, LifeProjectState& state) {
    if (++state.sessions >= kSessions)
        FinishOldPitch(life, state,
                       "Ты помог подготовить площадку и организовать два занятия. Местный тренер "
                       "продолжит работу.");
    else
        state.result = "Первое занятие организовано. Осталось помочь со вторым.";
}

void Discuss(const LifeContext& life, LifeProjectState& state, const LifeProjectDef& project) {
    state.step = kPart;
    state.participant = Participant(life.player, life.career, project);
    state.result = project.preparation;
}

}  // namespace

bool Advance(const LifeContext& life, const Move& move) {
    if (!BlockReason(life, move).empty()) return false;
    CareerState& career = life.career;
    LifeProjectState& state = *StateOf(career, move.project);
    const bool evening = move.step == kTalk || !move.pays;
    int64_t cost = 0;
    if (move.step == kTalk) {
        Discuss(life, state, move.project);
    } else if (evening) {
        HelpOldPitch(life, state);
    } else if (IsOldPitch(move.project)) {
        cost = PayOldPitch(life, state);
    } else {
        const auto paid = BuyItem(life, state, move.project);
        if (!paid) return false;
        cost = *paid;
    }
    state.spent += cost;
    state.readyDay = GameCalendar::TodayOf(&career) + 7;
    if (evening)
        FreeTimeService::Spend(career, FreeTimeActivity::Project,
                               L::T(move.project.title) + ". " + std::string(L::T(state.result)));
    // What he bought has its own line there.
    if (IsOldPitch(move.project) || state.step < Done)
        LifeChronicle::Add(life.player, LifeChronicle::Now(career), LifeRecordKind::Personal,
                           LifeChronicle::Compose("{0}: {1}", {move.project.title, state.result}),
                           -cost);
    return true;
}

bool IsReady(const LifeContext& life, const LifeProjectDef& project) {
    const LifeProjectState* state = State(life.career, project);
    if (!state || state->paused || Step(life.player, life.career, project) >= Done) return false;
    const bool part = state->step == kPart;
    return BlockReason(life, {project, state->step, part}).empty() ||
           (IsOldPitch(project) && BlockReason(life, {project, state->step, false}).empty());
}

const LifeProjectDef* Ready(const LifeContext& life) {
    const LifeProjectDef* first = nullptr;
    for (const LifeProjectDef& project : life.tales.projects) {
        if (!IsReady(life, project)) continue;
        if (project.group == ProjectGroup::Origin) return &project;
        if (!first || project.number < first->number) first = &project;
    }
    return first;
}

// ---- Evenings ----

static constexpr int kWeddingNumber = 5;  // as saves know it

std::string EveningMemory(const PlayerState& player, const CareerState& career,
                          FreeTimeActivity activity) {
    const auto owns = [&](std::string_view item) {
        return LifestyleService::IsOwnedId(player, item);
    };
    const LifeProjectState* wedding =
        FirstOf(career.lifeProjects, [](const auto& state) { return state.id == kWeddingNumber; });
    const struct {
        FreeTimeActivity activity;
        bool fits;
        const char* text;
    } kMemories[] = {
        {FreeTimeActivity::Home, owns("school_kids") && ChildFor(player, career, kSchool),
         "За ужином выслушали рассказы детей об учёбе."},
        {FreeTimeActivity::Home, owns("nanny") && ChildFor(player, career, kChildcare),
         "Обсудили домашние дела и оставили вечер для общения с детьми."},
        {FreeTimeActivity::Home,
         owns("life_wedding") && wedding && !wedding->participant.empty() &&
             wedding->participant == LifeStoryService::Partner(player),
         "Пересмотрели фотографии семейного праздника."},
        {FreeTimeActivity::Home, owns("family_seaside"),
         "Вспомнили семейное место у моря и обсудили будущий отдых."},
        {FreeTimeActivity::Parents, owns("life_family_home"),
         "Родные рассказали, как обустроились в новом доме."},
        {FreeTimeActivity::Parents, owns("family_move"),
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
