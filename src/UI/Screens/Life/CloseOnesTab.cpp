#include "UI/Screens/Life/CloseOnesTab.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Life/LifeContext.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Life/ChroniclePage.h"
#include "UI/Screens/Life/Family.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Life/LifeNews.h"
#include "UI/Screens/Life/ProjectsPage.h"
#include "UI/Screens/Life/Tale.h"

using namespace Parts;

static void AddProjects(Element& body, const LifeDesk& desk) {
    const size_t news = LifeNews::Projects(desk.career).size();
    Element& row = Row(body, L::T("Личные проекты"), [desk] { desk.screen.Open<ProjectsPage>(); },
                       {.state = HasOwnProjects(desk.career) ? L::T("прошлое, семья, город")
                                                             : L::T("семья и родной город"),
                        .end = news > 0 ? L::F("новое: {0}", news) + " ›" : "",
                        .tone = Tone::Now});
    row.name = "life-projects";
}

void CloseOnesTab::Fill(Element& body, const LifeDesk& desk) {
    AddProjects(body, desk);
    // Whoever is neglected comes before any story.
    const bool neglected = Family::IsNeglected(desk.career);
    if (neglected) Family::Add(body, desk);
    AddStory(body, desk);
    if (!neglected) Family::Add(body, desk);
    Row(body, L::T("Прошлые решения · хроника"), [desk] {
        desk.screen.Open<ChroniclePage>();
    }).name = "life-story-history";
}

// ---- The story that is told ----

// What he has decided stands there until it goes on.
static std::string BodyOf(const Career& career, const LifeStoryDef& story,
                          const LifeStoryState* state) {
    const bool waits = state && state->step > 0 && state->step < story.Parts() &&
                       GameCalendar::TodayOf(&career.state) < state->readyDay;
    return waits ? L::F("Твой выбор: «{0}».", L::T(state->result))
                 : LifeStoryService::Body(career.hero, career.state, story);
}

// How it ended can be read for the rest of the week.
static void AddEnding(Element& body, const Career& career) {
    const LifeStoryDef* story = LifeStoryDirector::JustOver(career.state, career.content.tales);
    if (!story) {
        if (Family::CanMeetSomebody(career))
            Label(Inset(body), Type::Note,
                  L::T("Сейчас новых историй нет. Можно просто провести время с близкими."));
        return;
    }
    const std::string text = LifeStoryService::Body(career.hero, career.state, *story);
    AddTale(body,
            {L::T("На память"), L::T(story->title), text,
             LifeStoryService::State(career.state, story->number)->finalChoice},
            {story->id, story->picture, career.hero.portraitId})
        .name = "life-story-over";
}

void CloseOnesTab::AddAnswers(Element& tale, const LifeDesk& desk, const LifeStoryDef& story,
                              int step) {
    Career& career = desk.career;
    Element& card = Card(tale);
    Element& facts = CardFacts(card);
    const StoryPart& part = story.parts[static_cast<size_t>(step)];
    for (const int choice : {0, 1})
        Pick(facts, L::T(part.answers[static_cast<size_t>(choice)]),
             [this, desk, &story, step, choice] {
                 answer = {story.number, step, choice};
                 desk.go({.tab = LifeTab::People, .anchor = "life-story-confirm", .unfolds = true});
             },
             {.note = LifeStoryService::Effects(career.hero, story, career.content.balance, choice),
              .on = answer && answer->choice == choice});
    if (!answer) return;
    Label(facts, Type::Note,
          LifeStoryService::Opens(career.content.tales, story, step, answer->choice));
    if (const LifeProjectDef* project =
            LifeProjectService::OpenedBy(GameFlow::LifeOf(career), story, step, answer->choice))
        Label(facts, Type::Note, L::F("Откроет проект «{0}».", L::T(project->title)));
    Move(card, L::F("Выбрать · {0}", L::T(part.answers[static_cast<size_t>(answer->choice)])),
         [this, desk, &story, step] {
             Career& now = desk.career;
             LifeStoryService::Choose(now.hero, now.state, now.content.balance, story, step,
                                      answer->choice);
             answer.reset();
             desk.Done();
         })
        .name = "life-story-confirm";
}

void CloseOnesTab::AddStory(Element& body, const LifeDesk& desk) {
    Career& career = desk.career;
    const LifeTales& tales = career.content.tales;
    const LifeStoryDef* story = LifeStoryDirector::Visible(career.hero, career.state, tales);
    if (!story) return AddEnding(body, career);
    const LifeStoryState* state = LifeStoryService::State(career.state, story->number);
    const int step = state ? state->step : 0;
    if (answer && (answer->story != story->number || answer->step != step)) answer.reset();
    const std::string badge = L::F("Личная история · {0} из {1}", step + 1, story->Parts());
    const std::string text = BodyOf(career, *story, state);
    Element& tale = AddTale(body, {badge, L::T(story->title), text},
                            {story->id, story->picture, career.hero.portraitId});
    tale.name = "life-story";

    const std::string blocked = LifeStoryService::BlockReason(career.hero, career.state, *story);
    if (!blocked.empty()) {
        answer.reset();
        Label(Inset(tale), Type::Note, blocked);
    } else {
        AddAnswers(tale, desk, *story, step);
    }
    Element& skip = Inset(tale);
    Button(skip, L::T("Пропустить без продолжения"),
           [this, desk, story] {
               LifeStoryDirector::Dismiss(desk.career.state, story->number);
               answer.reset();
               desk.Done();
           },
           {.link = true});
    Label(skip, Type::Note,
          L::T("Без штрафа — свободное время недели не потратится. История больше не вернётся."));
}
