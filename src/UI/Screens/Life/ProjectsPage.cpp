#include "UI/Screens/Life/ProjectsPage.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Hero/Closeness.h"
#include "Life/EffectLine.h"
#include "Life/LifeContext.h"
#include "Life/LifeNewsService.h"
#include "Life/LifeProjectService.h"
#include "Life/RelationsService.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Life/ChroniclePage.h"
#include "UI/Screens/Life/Costs.h"
#include "UI/Screens/Life/LifeNews.h"
#include "UI/Screens/Life/Town.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

const char* NameOf(ProjectGroup group) {
    switch (group) {
        case ProjectGroup::Parents:
            return "Родные";
        case ProjectGroup::Family:
            return "Своя семья";
        case ProjectGroup::Hometown:
            return "Родной город";
        case ProjectGroup::Origin:
            break;
    }
    return "Своё прошлое";
}

std::string StageOf(const LifeContext& life, const LifeProjectDef& project) {
    const LifeProjectState* state = LifeProjectService::State(life.career, project);
    const int step = LifeProjectService::Step(life.player, life.career, project);
    static constexpr const char* kStages[] = {"Идея", "Подготовка", "Твой вклад"};
    if (step >= LifeProjectService::Done) return L::T("Завершено");
    return L::T(state && state->paused ? "На паузе" : kStages[step]);
}

// What has become of it; what he sold since no longer works for him.
std::string ResultOf(const LifeContext& life, const LifeProjectDef& project) {
    const LifeProjectState* state = LifeProjectService::State(life.career, project);
    if (!project.itemId.empty() && !LifestyleService::IsOwnedId(life.player, project.itemId))
        return L::T("Проект остался в хронике. Это больше не твоё: бонусы и расходы закончились.");
    return L::T(state && !state->result.empty()
                    ? std::string_view(state->result)
                    : "Уже сделано в этой карьере. Покупка и её эффекты сохранены.");
}

}  // namespace

bool HasOwnProjects(const Career& career) {
    const auto& projects = career.content.tales.projects;
    return std::any_of(projects.begin(), projects.end(), [&](const LifeProjectDef& project) {
        return project.group == ProjectGroup::Origin &&
               LifeProjectService::VisibleTo(career.hero, project);
    });
}

bool ProjectsPage::StepBack() {
    if (!open) return false;
    open = nullptr;
    Refill();
    return true;
}

void ProjectsPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const LifeDesk desk{Desk(*this), [this](const LifePlace& place) { OpenLife(Screen(), place); }};
    Element& head = PageHead(page, L::T("Личные проекты"),
                             {.back = [this] { Screen().Back(); },
                              .value = Money::Format(career.hero.money),
                              .aside = L::T("На счету")});
    if (open) head.name = "head-" + open->id;  // a quick thumb goes back one step
    AddHelp(head, "life.path");
    if (!open) return AddAll(page, desk);
    group = open->group;
    Element& body = Body(page, "project");
    AddTown(body, career, *group);
    AddProject(body, desk, *open);
}

// ---- All of a group ----

// Something waits for him there.
static bool Calls(Career& career, ProjectGroup group) {
    const auto waiting = LifeNews::Projects(career);
    return FirstOf(waiting, [group](const auto* project) { return project->group == group; });
}

void ProjectsPage::AddAll(Element& page, const LifeDesk& desk) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    std::vector<ProjectGroup> groups = {ProjectGroup::Parents, ProjectGroup::Family,
                                        ProjectGroup::Hometown};
    if (HasOwnProjects(desk.career)) groups.insert(groups.begin(), ProjectGroup::Origin);
    const auto calls = [&](ProjectGroup one) { return Calls(desk.career, one); };
    if (!group) {
        const ProjectGroup* first = FirstOf(groups, calls);
        group = first ? *first : groups.front();
    }
    Choices names;
    for (const ProjectGroup one : groups)
        names.emplace_back(L::T(NameOf(one)), one != *group && calls(one));
    const auto chosen = std::find(groups.begin(), groups.end(), *group) - groups.begin();
    Switch(page, names, static_cast<int>(chosen), [this, groups](int to) {
        group = groups[static_cast<size_t>(to)];
        laterOpen = doneOpen = {};
        Refill();
    });

    Element& body = Body(page, "projects-" + std::to_string(static_cast<int>(*group)));
    AddTown(body, desk.career, *group);
    std::vector<const LifeProjectDef*> now, later, done;
    for (const LifeProjectDef& project : life.tales.projects) {
        if (project.group != *group || !LifeProjectService::VisibleTo(life.player, project))
            continue;
        const int step = LifeProjectService::Step(life.player, life.career, project);
        const bool waits = step == 0 && !LifeProjectService::Unavailable(life, project).empty();
        (step >= LifeProjectService::Done ? done : waits ? later : now).push_back(&project);
    }
    if (now.empty() && !later.empty())
        Label(Inset(body), Type::Note,
              L::T("Сейчас нет новых планов в этом разделе. Можно вернуться позже."));
    for (const LifeProjectDef* project : now) {
        AddRow(body, *project);
        if (LifeNewsService::RememberOne(life, project->itemId)) desk.career.SaveSoon();
    }
    // Once there is nothing left to begin, what he has done is what the page tells.
    const bool allDone = now.empty() && later.empty();
    const auto fold = [&](const char* title, const auto& projects, std::optional<bool>& isOpen) {
        if (projects.empty()) return;
        Foldout& list = Fold(body, L::T(title) + " · " + std::to_string(projects.size()));
        list.SetOpen(isOpen.value_or(allDone));
        list.OnToggle([&isOpen](bool opened) { isOpen = opened; });
        for (const LifeProjectDef* project : projects)
            AddRow(list.Content(), *project);
    };
    fold("Будущие планы", later, laterOpen);
    fold("Завершённые проекты", done, doneOpen);
    Row(body, L::T("Хроника проектов"), [this] { Screen().Open<ChroniclePage>(); }).name =
        "life-project-history";
}

void ProjectsPage::AddRow(Element& body, const LifeProjectDef& project) {
    const LifeContext life = GameFlow::LifeOf(OpenCareer());
    const LifeProjectState* state = LifeProjectService::State(life.career, project);
    const int step = LifeProjectService::Step(life.player, life.career, project);
    const std::string unavailable = LifeProjectService::Unavailable(life, project);
    const bool done = step >= LifeProjectService::Done;
    Row(body, L::T(project.title),
        [this, &project] {
            open = &project;
            Refill();
        },
        {.state = done                                ? ResultOf(life, project)
                  : step == 0 && !unavailable.empty() ? unavailable
                                                      : std::string(L::T(project.description)),
         .end = done && state && state->spent > 0 ? Money::Format(state->spent)
                                                  : StageOf(life, project),
         .tone = step > 0 && !done ? Tone::Now : Tone::Quiet,
         .leads = true})
        .name = "project-" + project.id;
}

// ---- One of them ----

void ProjectsPage::AddProject(Element& body, const LifeDesk& desk, const LifeProjectDef& project) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    if (LifeProjectService::Unavailable(life, project).empty() &&
        LifeNewsService::RememberOne(life, project.itemId))
        desk.career.SaveSoon();
    const int step = LifeProjectService::Step(life.player, life.career, project);
    Element& copy = body.New("tale__copy");
    Label(copy, Type::Title, L::T(project.title));
    Label(copy, Type::Body,
          step >= LifeProjectService::Done ? ResultOf(life, project)
                                           : std::string(L::T(project.description)));
    Steps(body, {L::T("Подготовка"), L::T("Твой вклад"), L::T("Завершено")}, step - 1);
    if (step < LifeProjectService::Done) return AddPlan(body, desk, project);
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, project.itemId);
    if (item && LifestyleService::IsOwned(life.player, *item))
        Label(Inset(body), Type::Note,
              EffectsOf(desk.career, *item, {.ofProject = true, .withUpkeep = true}));
    if (const auto* state = LifeProjectService::State(life.career, project);
        state && state->spent > 0)
        Label(Inset(body), Type::Note, L::F("Вложено {0}", Money::Format(state->spent)));
}

// How much closer it brings those whom it is for.
static void AddJoy(EffectLine& effects, const LifeContext& life, const LifeProjectDef& project) {
    const RelationsState& relations = life.player.relations;
    const float joy = RelationsService::JoyOf(LifeProjectService::Price(life, project));
    if (LifeProjectService::TouchesParents(project) && RelationsService::Has(relations.parents))
        effects.AddShare("Близость с родными {0}", RoomFor(joy, relations.parents), "");
    if (project.group == ProjectGroup::Family && RelationsService::Has(relations.home))
        effects.AddShare("Близость {0}", RoomFor(joy, relations.home), "");
}

// What it takes and what comes of it.
static void AddTerms(Element& facts, const Career& career, const LifeContext& life,
                     const LifeProjectDef& project) {
    const std::string price = Money::Format(LifeProjectService::Price(life, project));
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, project.itemId);
    Fact(facts, L::T("Подготовка"), L::T("1 занятие недели"), {.words = true});
    Fact(facts, L::T("Твой вклад"),
         LifeProjectService::TakesHelp(project) ? L::F("{0} или 2 занятия в разные недели", price)
                                                : price,
         {.words = LifeProjectService::TakesHelp(project)});
    if (item) {
        EffectLine effects;
        effects.Add(EffectsOf(career, *item, {.ofProject = true, .withUpkeep = true}));
        AddJoy(effects, life, project);
        if (item->weeklyUpkeep < 1) effects.Add(L::T("без содержания"));
        Label(facts, Type::Note, L::F("Результат: {0}", effects.Text()));
    } else {
        const float morale = RoomFor(life.config.lifeRestMorale, life.player.morale);
        Label(facts, Type::Note,
              L::F("Результат: поддержка площадки и настрой +{0} один раз. Без дохода и "
                   "содержания.",
                   L::Num(static_cast<double>(morale), "P0")));
    }
    if (item &&
        (LifeProjectService::TouchesParents(project) || project.group == ProjectGroup::Family))
        Label(facts, Type::Note,
              L::T("Завершение проекта укрепляет отношения с близкими, если они готовы к "
                   "общению."));
}

void ProjectsPage::AddPlan(Element& body, const LifeDesk& desk, const LifeProjectDef& project) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    const LifeProjectState* state = LifeProjectService::State(life.career, project);
    AddStep(body, desk, project);
    if (!state) return;
    Element& pause = Inset(body);
    Button(pause, state->paused ? L::T("Продолжить проект") : L::T("Поставить на паузу"),
           [desk, &project, paused = state->paused] {
               LifeProjectService::Pause(desk.career.hero, desk.career.state, project, !paused);
               desk.Done();
           },
           {.link = true});
    Label(pause, Type::Note, L::T("Прогресс не пропадёт, денег за паузу не списывают."));
}

void ProjectsPage::AddStep(Element& body, const LifeDesk& desk, const LifeProjectDef& project) {
    const LifeContext life = GameFlow::LifeOf(desk.career);
    const LifeProjectState* state = LifeProjectService::State(life.career, project);
    Element& card = Card(body);
    Element& facts = CardFacts(card);
    AddTerms(facts, desk.career, life, project);
    const std::string unavailable = LifeProjectService::Unavailable(life, project);
    if (!unavailable.empty()) {
        Label(facts, Type::Body, unavailable, Tone::Warn);
        return;
    }
    if (!state) {
        Move(card, L::T("Начать проект · бесплатно"), [desk, &project] {
            LifeProjectService::Start(GameFlow::LifeOf(desk.career), project);
            desk.Done();
        });
        return;
    }
    if (state->paused) return;
    if (!state->result.empty()) Label(facts, Type::Body, L::T(state->result), Tone::Good);
    if (LifeProjectService::NeedsDiscussion(life.player, life.career, project)) {
        Label(facts, Type::Body, L::T("Обстоятельства изменились. План нужно обсудить заново."));
        Move(card, L::T("Вернуться к обсуждению"), [desk, &project] {
            LifeProjectService::Replan(GameFlow::LifeOf(desk.career), project);
            desk.Done();
        });
        return;
    }
    const bool pays = state->step == 2;
    const std::string blocked = LifeProjectService::BlockReason(life, {project, state->step, pays});
    if (pays && LifeProjectService::TakesHelp(project)) {
        const std::string busy = LifeProjectService::BlockReason(life, {project, 2, false});
        const std::string help = L::F("Помочь с занятием · {0} из 2", state->sessions + 1);
        if (busy.empty())
            CardAside(card, help, [this, desk, &project] { Advance(desk, project, false); });
        else
            Label(facts, Type::Note, help + ": " + busy);
    }
    if (!pays) Label(facts, Type::Note, L::T("Займёт свободное время этой недели. Бесплатно."));
    if (!blocked.empty()) Label(facts, Type::Note, blocked, Tone::Warn);
    const bool atHome =
        LifeProjectService::TouchesParents(project) || project.group == ProjectGroup::Family;
    const std::string price = Money::Format(LifeProjectService::Price(life, project));
    Move(card,
         pays     ? L::T("Оплатить проект") + " · " + price
         : atHome ? std::string(L::T("Обсудить план с семьёй"))
                  : std::string(L::T("Согласовать план с организаторами")),
         [this, desk, &project, pays] { Advance(desk, project, pays); },
         {.enabled = blocked.empty()});
}

// What a week leaves him once it is paid.
static std::string Outlook(const Career& career, const LifeContext& life,
                           const LifeProjectDef& project, int64_t price) {
    const LifestyleItemDef* item = LifestyleService::Find(life.pool, project.itemId);
    const int64_t later = GameFlow::WeeklySurplus(career) - (item ? item->weeklyUpkeep : 0);
    const int64_t money = life.player.money - price;
    return L::F("Разовая оплата {0}. Останется {1}. Занятие недели не расходуется.",
                Money::Format(price), Money::Format(money)) +
           " " +
           (later < 0
                ? L::F("После проекта. {0}", DeficitNote(money, later))
                : L::F("После проекта в неделю будет оставаться {0}, если доходы не изменятся.",
                       Money::Format(later)));
}

void ProjectsPage::Advance(const LifeDesk& desk, const LifeProjectDef& project, bool pays) {
    const auto go = [desk, &project, pays] {
        const LifeContext life = GameFlow::LifeOf(desk.career);
        const LifeProjectState* state = LifeProjectService::State(life.career, project);
        if (!state || !LifeProjectService::Advance(life, {project, state->step, pays}))
            return desk.Refill();
        const int step = LifeProjectService::Step(life.player, life.career, project);
        desk.Done(L::T(project.title) + " · " +
                  (step < LifeProjectService::Done ? std::to_string(step) + " / 3"
                                                   : std::string(L::T("Завершено"))));
    };
    if (!pays) return go();
    const LifeContext life = GameFlow::LifeOf(desk.career);
    Ask(desk, L::T(project.title),
        Outlook(desk.career, life, project, LifeProjectService::Price(life, project)),
        L::T("Подтвердить оплату"), go, L::T("Вернуться без оплаты"));
}
